/*
 * Checks a row of values from the server against the cameras of one line and, if it fits, writes
 * it into their records. TakeRow runs Walk twice over the same layout functions, first to compare
 * and then to store. Walk goes through the cameras in list order and picks the layout by channel
 * group, while RowWalk keeps the place in the row and remembers a mismatch. Position rows and
 * sensor rows both write a marker's status codes, so TakePosition and TakeImageStatus each leave
 * some codes alone.
 */
#include "apps/plumb/session/CameraRows.h"

#include <algorithm>

namespace plumb {
namespace {

// Hands out the values of a row one after the other. Each layout is written down once, in a function that is called
// twice: first it only finds out whether the row fits, and then it takes the values.
class RowWalk {
 public:
  RowWalk(CycleValues row, bool isTaking) : m_row(row), m_isTaking(isTaking) {}

  template <class Value>
  void Next(auto&& take) {
    Require(NextIf<Value>(take));
  }
  template <class Value>
  bool NextIf(auto&& take) {  // a value of another kind is passed over
    // Past the end there is no value, but the place still moves on, so HasFitted fails for a row
    // that is too short just as for one with values left over.
    const Value* value = m_next < m_row.size() ? ValueAs<Value>(m_row[m_next].get()) : nullptr;
    ++m_next;
    if (value && m_isTaking) take(*value);
    return value != nullptr;
  }
  void Require(bool condition) { m_fits = m_fits && condition; }
  void Skip(std::size_t count) { m_next += count; }

  bool IsTaking() const { return m_isTaking; }
  std::size_t GetPlace() const { return m_next; }
  std::size_t GetSize() const { return m_row.size(); }
  bool HasFitted() const { return m_fits && m_next == m_row.size(); }

 private:
  const CycleValues m_row;
  const bool m_isTaking;
  std::size_t m_next = 0;
  bool m_fits = true;
};

bool IsAboutVolume(std::uint16_t code) {
  return code == sensorStatus::outsideVolume || code == sensorStatus::atEdgeOfVolume;
}

// What a position says about the sensors that have no complaint of their own.
void TakePosition(const ZValue3D& point, CameraKind line, ZMarkerStatistics& marker) {
  const std::int32_t status = point.GetStatus();
  marker.SetPosition({point.data()[0], point.data()[1], point.data()[2]}, status);
  for (int sensor = 0; sensor < marker.GetSensorCount(); ++sensor) {
    const std::uint16_t code = marker.GetStatusCode(sensor);
    // Any other code is a complaint of the sensor itself, which a position must not overwrite.
    if (code != sensorStatus::good && !IsAboutVolume(code)) continue;
    if (status == positionStatus::good) marker.SetStatusCode(sensor, sensorStatus::good);
    if (status == positionStatus::outsideVolume) marker.SetStatusCode(sensor, sensorStatus::outsideVolume);
    if (status == positionStatus::atEdgeOfVolume) marker.SetStatusCode(sensor, sensorStatus::atEdgeOfVolume);
    if (status > positionStatus::missing && line == CameraKind::Ostra)
      marker.SetStatusCode(sensor, sensorStatus::peakTooLow);
  }
}

// A good image does not bring a marker back into the calibrated volume.
void TakeImageStatus(const ZValue& image, int sensor, ZMarkerStatistics& marker) {
  if (image.GetStatus() == sensorStatus::good && IsAboutVolume(marker.GetStatusCode(sensor))) return;
  marker.SetStatusCode(sensor, static_cast<std::uint16_t>(image.GetStatus()));
}

std::uint16_t Intensity(const ZValue1D& value) {  // one that nobody has set is not a number
  // The comparison is false for NaN, which gives 0, as do negative numbers. The cap comes before
  // the cast, since 70000 would not fit into 16 bits.
  return value.GetValue() > 0 ? static_cast<std::uint16_t>(std::min(value.GetValue(), 65535.0)) : std::uint16_t{0};
}

void WalkPoints(RowWalk& row, ZCameraMeasurementData& camera) {
  for (ZPortMeasurementData& port : camera.GetPorts()) {
    for (ZMarkerStatistics& marker : port.GetMarkers()) {
      row.Next<ZValue3D>([&](const ZValue3D& point) { TakePosition(point, camera.GetKind(), marker); });
    }
  }
}

void WalkOstraSensors(RowWalk& row, ZMarkerStatistics& marker) {
  for (int sensor = 0; sensor < marker.GetSensorCount(); ++sensor) {
    // The status of the image is taken from the first of the three values alone. A marker with
    // three sensors uses up nine values.
    row.Next<ZValue1D>([&](const ZValue1D& least) {
      marker.SetMinIntensity(sensor, Intensity(least));
      TakeImageStatus(least, sensor, marker);
    });
    row.Next<ZValue1D>([&](const ZValue1D& greatest) { marker.SetMaxIntensity(sensor, Intensity(greatest)); });
    row.Next<ZValue1D>(
        [&](const ZValue1D& quality) { marker.SetImageQuality(sensor, static_cast<float>(quality.GetValue())); });
  }
}

void WalkOstraSensors(RowWalk& row, ZCameraMeasurementData& camera) {
  for (ZPortMeasurementData& port : camera.GetPorts()) {
    for (ZMarkerStatistics& marker : port.GetMarkers()) WalkOstraSensors(row, marker);
  }
}

void WalkMirelPositions(RowWalk& row, ZCameraMeasurementData& camera) {
  constexpr std::size_t valuesOfCamera = 5;
  const auto forPoses = [&](auto&& change) {
    for (ZPortMeasurementData& port : camera.GetPorts()) std::ranges::for_each(port.GetMarkerData(), change);
  };
  // A place of 0, 5 or 10 is the start of a camera's block; one in between means that what came
  // before did not fill whole blocks.
  row.Require(row.GetPlace() % valuesOfCamera == 0);
  row.Next<ZValue6D>([&](const ZValue6D& pose) { forPoses([&](ZMarkerData& data) { data.SetPosition(pose); }); });
  // A scalar of another kind leaves the old value but still uses up its place, so pose, scalar and
  // three points make five.
  row.NextIf<ZValue1D>([&](const ZValue1D& value) { forPoses([&](ZMarkerData& data) { data.SetValue(value); }); });
  WalkPoints(row, camera);
}

void TakeCentroid(const ZValueCentroid& centroid, int sensor, ZMarkerStatistics& marker) {
  marker.SetMinIntensity(sensor, centroid.GetMinIntensity());
  marker.SetMaxIntensity(sensor, centroid.GetMaxIntensity());
  marker.SetImageQuality(sensor, static_cast<float>(centroid.GetValue()));
  TakeImageStatus(centroid, sensor, marker);
}

void WalkMirelSensors(RowWalk& row, ZCameraMeasurementData& camera) {
  for (ZPortMeasurementData& port : camera.GetPorts()) {
    // Here the sensors come before the markers: two of each give sensor 0 with both markers, then
    // sensor 1 with both.
    for (int sensor = 0; sensor < camera.GetSensorCount(); ++sensor) {
      for (ZMarkerStatistics& marker : port.GetMarkers()) {
        row.Next<ZValueCentroid>([&](const ZValueCentroid& centroid) { TakeCentroid(centroid, sensor, marker); });
      }
    }
  }
}

bool Walk(CameraGroup group, RowWalk row, CameraRecords& cameras) {
  const bool isOfSensors = group == OstraSensors || group == MirelSensors;
  const CameraKind line = group == OstraPositions || group == OstraSensors ? CameraKind::Ostra : CameraKind::Mirel;
  // Nobody knows how many markers a hidden camera has, but the server sends equally many values of each.
  const std::ptrdiff_t camerasOfLine = std::ranges::count(cameras, line, &ZCameraMeasurementData::GetKind);
  // Ten values for two cameras give five to skip. The lower bound of 1 prevents a division by zero
  // when the line has no camera.
  const std::size_t valuesOfHidden = row.GetSize() / std::max<std::ptrdiff_t>(camerasOfLine, 1);
  for (ZCameraMeasurementData& camera : cameras) {
    if (camera.GetKind() != line) continue;
    if (!camera.IsShown()) {
      row.Skip(valuesOfHidden);
      continue;
    }
    // Only the second pass does this, so a row that does not fit neither counts as a sign of life
    // nor clears a fault.
    if (row.IsTaking()) isOfSensors ? camera.NoteSensorValues() : camera.NoteValues();
    switch (group) {
      case OstraPositions: WalkPoints(row, camera); break;
      case OstraSensors: WalkOstraSensors(row, camera); break;
      case MirelPositions: WalkMirelPositions(row, camera); break;
      case MirelSensors: WalkMirelSensors(row, camera); break;
    }
  }
  return row.HasFitted();
}

}  // namespace

bool TakeRow(CameraGroup group, CycleValues row, CameraRecords& cameras) {
  // The second walk starts only if the first has succeeded. Each gets a RowWalk of its own, so
  // both begin at the first value.
  return Walk(group, RowWalk(row, false), cameras) && Walk(group, RowWalk(row, true), cameras);
}

}  // namespace plumb
