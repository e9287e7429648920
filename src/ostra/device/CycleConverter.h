#pragma once

#include <memory>
#include <optional>
#include <span>

#include "math/IntMatrix.h"
#include "ostra/device/DeviceSettings.h"
#include "ostra/device/TimestampPacer.h"
#include "ostra/wire/cycles/OstraCycle.h"

// Turns what the cameras have seen in one cycle into the values of the channels: corrected positions with their status,
// the time stamp, temperatures and sensor values. It lives from one initialisation to the next.
class OstraCycleConverter {
 public:
  OstraCycleConverter(OstraDeviceSettings settings, std::string deviceName);

  const OstraDeviceSettings& GetSettings() const { return m_settings; }
  OstraChannels& GetChannels() { return m_channels; }

  int Convert(std::span<const OstraCycle> cycles, ZTimestampPacer& pacer);  // one of each camera

  void Restart();  // the next cycles are not filtered with earlier ones; finished cycles stay in the channels

 private:
  int HandleTemperatureData(int camera, const ZOstraCameraTemperature& record, bool& isAlarmed);
  void PostAlarms(int camera);
  int Compensate(int camera, const ZCycleXYZ& markers);
  int ConvertCamera(int camera, const OstraCycle& cycle);
  void SetPosition(ZValue3D& position, int marker, std::int32_t status) const;
  double GetRelativeTimestamp(const ZOstraCycleCentroid& centroids) const;

  OstraDeviceSettings m_settings;
  const std::string m_deviceName;
  OstraChannels m_channels;
  std::unique_ptr<ZSubsampler> m_positionSubsampler;
  ZTrivialSubsampler m_diagnosticSubsampler;
  std::vector<std::optional<ZStopwatch>> m_alarmStopwatch;  // since each camera's last alarm event
  const OstraCycle m_notMeasured;                           // stands in for an invalid one that has lost its content

  // Filled anew for each cycle, or for each camera in it.
  ChannelValues m_positions, m_diagnostics;
  math::VectorArray m_positionBuffer;
  math::IntMatrix m_statusBuffer;
  std::vector<ZTemperatureMonitor::Alarm> m_alarms;
};
