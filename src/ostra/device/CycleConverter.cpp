/*
 * Turns one cycle of raw camera data, one record per camera, into channel values and queues them.
 * Convert lets ConvertCamera fill the shared buffers m_positions and m_diagnostics camera by
 * camera, then adds the time stamp and pushes both through their subsamplers. Within a camera,
 * Compensate must run before SetPosition, which reads the corrected coordinates and the
 * calibration status it left in buffers that the next camera reuses. Temperatures are handled
 * first, because an alarm raises the status of the camera's markers. A failure in a camera returns
 * before anything is queued.
 */
#include "ostra/device/CycleConverter.h"

#include "core/CalibrationLibrary.h"
#include "core/EventNotifier.h"
#include "core/HardwareEvent.h"
#include "foundation/CommonErrors.h"
#include "ostra/calibration/PointMapping.h"
#include "ostra/device/DeviceTrace.h"
#include "ostra/device/InputDeviceErrors.h"
#include "ostra/device/MarkerStatus.h"

namespace {

constexpr const auto& error = ostraDeviceError;
namespace trace = ostra_device_trace;

// PostAlarms uses the kind of an alarm as index here, so the order must follow the kinds of the
// temperature monitor.
constexpr int alarmCodes[] = {hardwareAlarm.camera.tooLow, hardwareAlarm.camera.tooHigh, hardwareAlarm.camera.rising,
                              hardwareAlarm.camera.falling};

bool IsComplete(const OstraCycle& cycle) {
  return cycle.GetCycleData() && cycle.GetCentroids() && cycle.GetTemperatures();
}

// A single coordinate may happen to equal invalidMeasurement; a marker counts as invisible only
// when all three do, or when one is not finite.
bool IsVisible(const double* point) {
  return std::all_of(point, point + 3, [](double c) { return std::isfinite(c); }) &&
         std::any_of(point, point + 3, [](double c) { return c != invalidMeasurement; });
}

std::int32_t GetExposureStatus(const ZOstraExposureCentroid& exposure) {
  std::int32_t status = marker_status::good;
  // The greatest status of the sensors wins, which relies on the status values growing with
  // severity.
  for (const auto& sensor : exposure.sensors)
    status = std::max(status, marker_status::FromSensorCode(sensor.errorCode));
  return status;
}

bool IsMeasured(float degrees) { return std::isfinite(degrees) && degrees != ZOstraCameraTemperature::noValue; }

void Set(ZValue1D& value, double number, std::int32_t status) {
  value.SetValue(number);
  value.SetStatus(status);
}

// Unlike the other values, a centroid has the status 1 when it was seen, and 0 when it was not.
void SetSensorValues(ZValue1D* value, const ZOstraExposureCentroid& exposure) {
  // Writes three values per sensor, in the order of the channel numbers. The sensors must fill
  // exactly the sensorValuesPerMarker places of one marker, or the values would run into those of
  // the next.
  for (const auto& sensor : exposure.sensors) {
    Set(*value++, sensor.minIntensity, sensor.errorCode);
    Set(*value++, sensor.maxIntensity, sensor.errorCode);
    Set(*value, sensor.centroid, sensor.errorCode == 0 && std::isfinite(sensor.centroid));
    value++->SetQuality(sensor.centroidStd);
  }
}

OstraCycle MakeNotMeasured(const ZOstraCycleSettings& settings) {
  OstraCycle cycle(settings, true);
  MakeStandIn(cycle);
  return cycle;
}

std::unique_ptr<ZSubsampler> MakePositionSubsampler(const OstraDeviceSettings& settings, ChannelFifo& channels) {
  if (!settings.filter) return std::make_unique<ZTrivialSubsampler>(channels);
  return std::make_unique<ZFilteredLinearSubsampler>(*settings.filter, channels, settings.variationLimits);
}

}  // namespace

// The initialisers read m_settings because the parameter has been moved from. Settings must
// therefore be declared before the members built from them, and m_channels before the subsamplers,
// which are given its queues. At least one entry in cycleSettings is needed for back().
OstraCycleConverter::OstraCycleConverter(OstraDeviceSettings settings, std::string deviceName)
    : m_settings(std::move(settings)),
      m_deviceName(std::move(deviceName)),
      m_channels(m_settings.GetLayout(), m_settings.bufferSize, m_settings.GetFilterLag()),
      m_positionSubsampler(MakePositionSubsampler(m_settings, m_channels.GetPositions())),
      m_diagnosticSubsampler(m_channels.GetDiagnostics()),
      m_alarmStopwatch(m_settings.cameras.size()),
      m_notMeasured(MakeNotMeasured(m_settings.cycleSettings.back())),
      m_positions(m_channels.GetLayout().MakePositions()),
      m_diagnostics(m_channels.GetLayout().MakeDiagnostics()),
      m_positionBuffer(m_channels.GetLayout().markersPerCamera, 1),
      m_statusBuffer(m_positionBuffer.cols()) {}

void OstraCycleConverter::Restart() {
  // The filter can hold back positions whose diagnostic values are queued already. Once it is
  // cleared, those positions will not come, so the surplus is cut off to keep the fronts of both
  // queues in step. Complete cycles go on waiting.
  m_positionSubsampler->Clear();
  m_channels.DropLead();
}

int OstraCycleConverter::Convert(std::span<const OstraCycle> cycles, ZTimestampPacer& pacer) {
  if (cycles.size() != m_settings.cameras.size()) return Raise(error.otherControllerCount, this);
  if (!std::ranges::all_of(cycles, IsComplete)) {
    // An incomplete cycle is reported but skipped without failing, so the conversion can go on
    // with the next one.
    Dismiss(Raise(error.incompleteCycle, this), this);
    return 0;
  }
  for (int camera = 0; const OstraCycle& cycle : cycles) {
    if (const int failed = ConvertCamera(camera++, cycle)) return failed;
  }

  // The first camera alone provides the time and the cycle number for all of them.
  const double relativeTimestamp = GetRelativeTimestamp(*cycles.front().GetCentroids());
  const double timestamp = pacer.NextTimestamp(cycles.front().GetCycleNumber(), relativeTimestamp);
  ZValue1D& time = m_diagnostics.scalars[OstraChannels::Layout::timestampPlace];
  Set(time, timestamp, std::isnan(timestamp) ? ZValue::invalid : 0);
  time.SetQuality(0);

  // Copied before either push, so that the diagnostic channels show the positions as they were
  // before the filter.
  m_diagnostics.points = m_positions.points;
  m_positionSubsampler->PushToChannels(relativeTimestamp, m_positions);
  m_diagnosticSubsampler.PushToChannels(relativeTimestamp, m_diagnostics);
  // Tested after the push, so the cycle is in the queue even when this fails. With a capacity of
  // 10, nine cycles may wait and the tenth raises the overflow.
  return m_channels.CountCycles() >= m_channels.GetCapacity() ? Raise(error.overflow, this) : 0;
}

int OstraCycleConverter::ConvertCamera(int camera, const OstraCycle& cycle) {
  const OstraChannels::Layout& layout = m_channels.GetLayout();
  const bool isValid = cycle.GetCycleData()->IsValid();  // an invalid cycle may hold anything
  bool isAlarmed = false;
  // Readings of an invalid cycle must not reach the monitor, where they could set off an alarm.
  if (isValid && HandleTemperatureData(camera, *cycle.GetTemperatures(), isAlarmed))
    return Push(error.converting, this);
  const auto* markers = dynamic_cast<const ZCycleXYZ*>(cycle.GetCycleData());
  if (!markers) return Raise(commonError.notImplemented, this);
  const ZOstraCycleCentroid& centroids = *cycle.GetCentroids();
  const bool hasOtherMarkers = markers->GetNumberOfMarkers() != layout.markersPerCamera;
  const bool hasOtherExposures = centroids.GetNumberOfExposures() != layout.markersPerCamera;
  // An invalid cycle with the wrong counts is replaced by m_notMeasured, so that the camera still
  // fills its places and no values of the previous cycle remain there. m_notMeasured must itself
  // match the layout in both counts for this call to succeed. In a valid cycle, wrong counts are
  // an error.
  if (!isValid && (hasOtherMarkers || hasOtherExposures)) return ConvertCamera(camera, m_notMeasured);
  if (hasOtherMarkers) return Raise(error.otherMarkerCount, this);
  if (hasOtherExposures) return Raise(error.otherExposureCount, this);
  if (Compensate(camera, *markers)) return Push(error.converting, this);

  for (int m = 0; m < layout.markersPerCamera; ++m) {
    // With 3 markers per camera, marker 2 of camera 1 is k = 5.
    const int k = camera * layout.markersPerCamera + m;
    const ZOstraExposureCentroid& exposure = centroids.GetExposure(m);
    // An alarm sets a lower bound for the status; a worse exposure status still prevails.
    const std::int32_t least = isAlarmed ? marker_status::temperatureAlarm : marker_status::good;
    SetPosition(m_positions.points[k], m, std::max(least, GetExposureStatus(exposure)));
    SetSensorValues(&m_diagnostics.scalars[layout.GetSensorPlace(k)], exposure);
  }
  ZValue1D* temperature = &m_diagnostics.scalars[layout.GetTemperaturePlace(camera)];
  // The number is stored even when it was not measured; only the status tells clients to ignore
  // it.
  for (const float degrees : cycle.GetTemperatures()->temperatures)
    Set(*temperature++, degrees, isValid && IsMeasured(degrees) ? marker_status::good : ZValue::invalid);
  return 0;
}

// An invisible marker has a special number in place of its coordinates. The calibration changes that number like any
// other position, so it is written again afterwards.
int OstraCycleConverter::Compensate(int camera, const ZCycleXYZ& markers) {
  const int count = markers.GetNumberOfMarkers();
  for (int m = 0; m < count; ++m) {
    const auto& [x, y, z, w] = markers.GetMarker(m).position;
    m_positionBuffer.setcolumn(m, math::Vector(x, y, z));
    // A marker for which the compensator sets no status thus counts as outside the calibrated
    // space.
    m_statusBuffer[m] = PointMapping::Outside;
  }
  if (const int failed = m_settings.cameras[camera].compensator->Compensate(m_positionBuffer, &m_statusBuffer, nullptr))
    return failed;
  for (int m = 0; m < count; ++m) {
    // Visibility is judged by the raw marker, since the calibration has changed the special number
    // in the buffer. Filling three values from the first one relies on a column lying contiguously
    // in memory.
    if (!IsVisible(markers.GetMarker(m).position.data())) std::fill_n(&m_positionBuffer(0, m), 3, invalidMeasurement);
  }
  return 0;
}

void OstraCycleConverter::SetPosition(ZValue3D& position, int marker, std::int32_t status) const {
  const auto set = [&](const double* point, double quality, std::int32_t leastStatus) {
    std::copy_n(point, 3, position.data());
    position.SetQuality(quality);
    // The worse of the two statuses counts: a marker in the margin of the calibration keeps a
    // temperature alarm if that is the greater value.
    position.SetStatus(std::max(status, leastStatus));
  };
  constexpr double nowhere[3] = {};
  const double* point = &m_positionBuffer(0, marker);
  // Clients get zeros instead of the special number, so they must look at the status or at the
  // infinite quality to know that there is no position.
  if (!IsVisible(point)) return set(nowhere, HUGE_VAL, marker_status::invisible);
  // The quality grows as the calibration becomes less reliable, so a smaller number is better.
  switch (m_statusBuffer[marker]) {
    case PointMapping::Inside: return set(point, 0.01, marker_status::good);
    case PointMapping::InMargin: return set(point, 0.02, marker_status::inMargin);
    default: return set(point, 0.03, marker_status::uncalibrated);
  }
}

// An exposure that is on time comes one period after the start of its cycle.
double OstraCycleConverter::GetRelativeTimestamp(const ZOstraCycleCentroid& centroids) const {
  if (centroids.GetNumberOfExposures() == 0) return relative_time::none;
  const std::uint32_t exposed_us = centroids.GetExposure(0).exposureTimeStamp;
  if (exposed_us == ZOstraExposureCentroid::noTimeStamp) return relative_time::none;
  const double period_us = m_settings.GetCyclePeriod();
  // In periods, 0 is on time. With a period of 1000 us, an exposure at 1250 gives 0.25 and one at
  // 400 gives -0.6; 2000 still gives 1, but 2001 is too late.
  const double relative = exposed_us > 2 * period_us ? relative_time::tooLate : exposed_us / period_us - 1;
  LogTrace(trace::id, trace::Timestamp, this, static_cast<std::int32_t>(relative));
  return relative;
}

// The monitor reports at most once in a millisecond; every cycle of a camera that is too warm must say so.
int OstraCycleConverter::HandleTemperatureData(int camera, const ZOstraCameraTemperature& record, bool& isAlarmed) {
  // Without a single reading the monitor is left alone, and isAlarmed keeps the false that the
  // caller set.
  if (std::ranges::max(record.temperatures) == ZOstraCameraTemperature::noValue) return 0;
  std::array<double, ZOstraCameraTemperature::numberOfSensors> readings;
  std::ranges::copy(record.temperatures, readings.begin());
  ZTemperatureMonitor& monitor = m_settings.cameras[camera].temperatureMonitor;
  // The list is shared by all cameras, so alarms of the previous one must not be posted under this
  // serial number.
  m_alarms.clear();
  if (monitor.Update(readings, isAlarmed, m_alarms))
    return Push(error.watchingTemperatures, this, {{"cameraSerial", m_settings.cameras[camera].serialNumber}});
  // Posting comes before the warning level is added. A cycle that is merely still warm has no new
  // alarms, and posting its empty list would restart the stopwatch and hold back the next real
  // alarm.
  if (isAlarmed) PostAlarms(camera);
  isAlarmed = isAlarmed || monitor.IsAtWarningLevel(readings);
  return 0;
}

void OstraCycleConverter::PostAlarms(int camera) {
  std::optional<ZStopwatch>& sinceEvent = m_alarmStopwatch[camera];
  // The stopwatch is empty until the first alarm, which is therefore posted at once. Each camera
  // has its own, so one cannot silence another. Alarms that come too early are dropped, not kept
  // for later.
  if (sinceEvent && sinceEvent->GetElapsedMilliseconds() <= m_settings.alarmRefreshPeriod_ms) return;
  for (const auto& [kind, sensor] : m_alarms)
    PostEvent<ZCoreDeviceHardwareAlarmEventTemperature>(m_deviceName, alarmCodes[kind], sensor,
                                                        m_settings.cameras[camera].serialNumber);
  // Started once for the whole list, so that all alarms of one report are posted together.
  sinceEvent.emplace();
}
