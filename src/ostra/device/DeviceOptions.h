#pragma once

#include <string>

#include "core/ServerSettings.h"

class ZCalibrationLibrary;

// What the people who run a server decide for its Ostra cameras.
struct OstraDeviceOptions {
  explicit OstraDeviceOptions(const ServerSettings& settings);

  std::string calibrationPath;  // absolute
  std::string networkName;      // of the adapter
  bool simulation;              // a device may have the server's own address
  bool allowUncalibrated;
};

// Gives each camera that has a file in the folder its compensator, and tells how that went on the standard output.
void PreloadCalibrations(const std::string& calibrationPath, ZCalibrationLibrary& library);
