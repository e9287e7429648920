/*
 * Reads the camera options from a server's settings, with defaults for what is absent, and loads
 * the calibrations found in a folder. The file names there yield the serial numbers; each gets one
 * compensator, which goes to the library once it has been initialised.
 */
#include "ostra/device/DeviceOptions.h"

#include <iostream>
#include <set>

#include "core/IgnoreFault.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"
#include "ostra/calibration/CalibrationCompensators.h"
#include "platform/IgnoreCase.h"
#include "platform/InstallationRoot.h"

namespace {

constexpr std::size_t serialNumberLength = 9, endingLength = 4;  // "OSC-12345", ".grd"

bool IsOn(const ServerSettings& settings, const std::string& name) {
  const auto found = settings.find(name);
  if (found == settings.end()) return false;
  bool isOn = false;
  // The last "on" or "off" decides: "on", "x" gives true, "on", "off" gives false. Case matters.
  for (const std::string& text : found->second) isOn = text == "on" || (isOn && text != "off");
  return isOn;
}

using SerialNumbers = std::set<std::string, platform::LessIgnoringCase>;

SerialNumbers ListCalibrationSerials(const std::string& calibrationPath) {
  ZStringList files;
  for (const char* pattern : {"OSC-*.vsg", "OSC-*.grd"}) ZFileHandler::ListFiles(calibrationPath, files, pattern);
  // A set, so that a camera with both a .vsg and a .grd file is loaded once.
  SerialNumbers serials;
  for (const std::string& path : files) {
    const std::string name = path.substr(path.rfind('/') + 1);
    // "OSC-1.grd" fits the pattern but has only 9 characters of the 13 needed, so it is skipped.
    if (name.size() >= serialNumberLength + endingLength) serials.insert(name.substr(0, serialNumberLength));
  }
  return serials;
}

}  // namespace

OstraDeviceOptions::OstraDeviceOptions(const ServerSettings& settings)
    : calibrationPath(ZFileHandler::MakeAbsolutePath(
          platform::LocalPath(GetSetting(settings, "Z-Network driver calibration file path", ".")))),
      networkName(GetSetting(settings, "Z-Network name", "Z-Network")),
      simulation(IsOn(settings, "Z-Network simulation")),
      allowUncalibrated(IsOn(settings, "Z-Network driver allow uncalibrated")) {}

void PreloadCalibrations(const std::string& calibrationPath, ZCalibrationLibrary& library) {
  for (const std::string& serial : ListCalibrationSerials(calibrationPath)) {
    std::cout << "Loading calibration model for camera " << serial << "..." << std::flush;
    auto compensator = std::make_unique<ZOstraCalibrationCompensator>(serial, calibrationPath);
    const int unreadable = compensator->Initialise();
    // An unreadable compensator is not handed over; it is destroyed at the end of this pass.
    const int failed = unreadable ? unreadable : library.Register(serial, std::move(compensator));
    std::cout << (unreadable ? " failed." : failed ? " ignored." : " done.") << std::endl;
    if (!failed) continue;
    // The fault ends here, so the other cameras are still loaded.
    IgnoreFault(failed);
  }
}
