/*
 * Judges markers by their position status and compares the structure of two sets of records.
 */
#include "apps/plumb/content/Markers.h"

#include <algorithm>

namespace plumb {

gui::Colour GetStatusColour(const ZMarkerStatistics& marker) {
  // Status codes are compared as an ordered scale, so a new code has to fit into that order.
  if (!marker.HasPosition() || marker.GetPositionStatus() >= positionStatus::outsideVolume) return gui::red;
  return marker.GetPositionStatus() <= positionStatus::good ? gui::green : gui::orange;
}

bool HaveSameShape(const CameraRecords& one, const CameraRecords& other) {
  return std::ranges::equal(one, other, [](const ZCameraMeasurementData& a, const ZCameraMeasurementData& b) {
    constexpr auto count = &ZPortMeasurementData::GetMarkerCount;
    // Ports count as alike by marker count alone, in order. Ranges of different length are
    // unequal, so an additional port or camera changes the shape.
    return a.GetKind() == b.GetKind() && a.GetName() == b.GetName() && a.GetSensorCount() == b.GetSensorCount() &&
           std::ranges::equal(a.GetPorts(), b.GetPorts(), {}, count, count);
  });
}

}  // namespace plumb
