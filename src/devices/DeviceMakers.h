#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/ServerSettings.h"
#include "devices/ControlDevice.h"
#include "devices/FeedbackDevice.h"
#include "devices/InputDevice.h"
#include "devices/OutputDevice.h"

class ZCalibrationLibrary;
class ZSocketSet;

// What a device may need when it is made; all of it outlives the device.
struct DeviceContext {
  ZActionQueue& actionQueue;
  ZCoreCommands& core;
  ZCalibrationLibrary& calibrationLibrary;
  ZSocketSet& socketSet;
  const ServerSettings& settings;
};

template <class Device>
using DeviceMaker = std::function<std::unique_ptr<Device>(const DeviceContext&)>;

// The kinds of devices that a program offers. The core knows no driver: the program hands it this list.
struct DeviceMakers {
  std::vector<DeviceMaker<ZInputDevice>> input;
  std::vector<DeviceMaker<ZOutputDevice>> output;
  std::vector<DeviceMaker<ZControlDevice>> control;
  std::vector<DeviceMaker<ZFeedbackDevice>> feedback;
};
