/*
 * Turns the measurement data of one camera into ready texts for display.
 */
#include "apps/plumb/content/CameraSettings.h"

#include "gui/content/Cells.h"

namespace plumb {
namespace {

SettingsTexts::Timing TimingOf(std::int32_t period_us) {
  // A period of 0 has no frequency and gives a dash; 20000 gives 1e6 / 20000 = 50.
  return {period_us == 0 ? "-" : gui::Fixed(1e6 / period_us, 2), std::to_string(period_us)};
}

}  // namespace

SettingsTexts::SettingsTexts(const ZCameraMeasurementData& camera)
    : cycle(TimingOf(camera.GetCyclePeriod())),
      marker(TimingOf(camera.GetExposurePeriod())),
      onTime_us(std::to_string(camera.GetExposureActiveInterval())) {
  for (const ZPortMeasurementData& port : camera.GetPorts()) {
    const auto number = static_cast<std::size_t>(port.GetPortNumber());
    // A negative number becomes huge as size_t, so this one test drops it too.
    if (number < markersOnPorts.size()) markersOnPorts[number] = std::to_string(port.GetMarkerCount());
  }
}

}  // namespace plumb
