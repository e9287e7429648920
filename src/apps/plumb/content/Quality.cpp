/*
 * Prepares the tables of one camera in a single pass over its ports and markers. Each marker adds
 * one row to all three tables, so the same row index means the same marker in each.
 */
#include "apps/plumb/content/Quality.h"

#include <algorithm>

namespace plumb {
namespace {

// The bar is never full, and its minimum always below its maximum.
gui::Bar MakeBar(const ZMarkerStatistics& marker, int sensor, CameraKind kind, bool isLive) {
  const double fullScale = kind == CameraKind::Ostra ? 4096 : 16384;
  // For an Ostra camera a maximum of 5000 becomes 4095, and a minimum of 4800 then becomes 4094.
  const double maximum = std::min<double>(marker.GetMaxIntensity(sensor), fullScale - 1);
  // A maximum of 0 is handled apart, as the minimum would otherwise become -1.
  const double minimum = maximum == 0 ? 0 : std::min<double>(marker.GetMinIntensity(sensor), maximum - 1);
  const bool isSeenWell =
      marker.GetImageQuality(sensor) != ZPoint3D::unknown && marker.GetStatusCode(sensor) == sensorStatus::good;
  return {ColourIfLive(isLive, isSeenWell ? gui::green : gui::red), minimum / fullScale, maximum / fullScale};
}

}  // namespace

QualityTables::QualityTables(const ZCameraMeasurementData& camera) {
  const bool isLive = camera.HasSensorStatus();
  for (const ZPortMeasurementData& port : camera.GetPorts()) {
    // The span relies on the marker count being the number of markers that the loop below visits.
    ports.push_back({port.GetName(), port.GetMarkerCount()});
    for (const ZMarkerStatistics& marker : port.GetMarkers()) {
      markers.push_back({{marker.GetName()}, {gui::Fixed(marker.GetDeviation(), 3)}});
      // The row is added before the sensors are visited, so it exists even for a camera without
      // sensors.
      bars.emplace_back();
      errors.emplace_back();
      for (int sensor = 0; sensor < camera.GetSensorCount(); ++sensor) {
        bars.back().push_back({.bar = MakeBar(marker, sensor, camera.GetKind(), isLive)});
        errors.back().push_back({marker.GetStatusText(sensor)});
      }
    }
  }
}

}  // namespace plumb
