#pragma once

#include <array>
#include <optional>
#include <string>

#include "apps/plumb/session/CameraRecords.h"

namespace plumb {

// What the settings view shows of one camera.
struct SettingsTexts {
  explicit SettingsTexts(const ZCameraMeasurementData& camera);

  struct Timing {
    std::string frequency_Hz, period_us;
  };
  std::array<std::optional<std::string>, 5> markersOnPorts;  // by port number; none for a port that it lacks
  Timing cycle, marker;
  std::string onTime_us;
};

}  // namespace plumb
