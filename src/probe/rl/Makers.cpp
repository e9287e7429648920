/*
 * Registers makers for the RL devices, and creates none of them itself. Each maker runs later with
 * a DeviceContext, and an output maker looks up the settings path only then, before it builds the
 * driver and the device around it.
 */
#include "probe/rl/Makers.h"

#include "platform/InstallationRoot.h"
#include "probe/rl/AnalogOutputDevice.h"
#include "probe/rl/ControllerFeedbackDevice.h"
#include "probe/rl/IODriver.h"
#include "probe/rl/IOTestDriver.h"

namespace {

using Context = const DeviceContext&;

// A relative path counts from the program's folder. The working folder can be any: only dumps and calibration files go
// by it.
std::string GetSettingsPath(const ServerSettings& settings) {
  // A location that is not set stays empty, and no folder is put in front of it.
  const std::string written = GetSetting(settings, "Controller settings location");
  if (written.empty()) return {};
  const std::string path = platform::LocalPath(written);
  return path.starts_with('/') ? path : platform::GetProgramDirectory() + '/' + written;
}

template <class Driver>
DeviceMaker<ZOutputDevice> AnalogOutput(const char* identity) {
  // Only the pointer is captured, so the identity must outlive the maker, as a string literal
  // does.
  return [identity](Context context) {
    return std::make_unique<ZAnalogOutputDevice>(identity, MakeIODriver<Driver>(GetSettingsPath(context.settings)));
  };
}

}  // namespace

SharedByCore<ZRLControllerFeedback> AddRLDevices(DeviceMakers& makers) {
  SharedByCore<ZRLControllerFeedback> getController([](Context) { return std::make_shared<ZRLControllerFeedback>(); });
  makers.output.push_back(AnalogOutput<ZRLIODriver>("Analog output driver for rimlog"));
  makers.output.push_back(AnalogOutput<ZRLIOTestDriver>("Analog test output driver for rimlog"));
  // Captured by value, because the maker is still in use after this function has returned.
  makers.feedback.push_back([getController](Context context) {
    return std::make_unique<ZRLControllerFeedbackDevice>(getController(context));
  });
  return getController;
}
