#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "foundation/Stopwatch.h"
#include "math/FltMatrix.h"

// Watches temperatures: warns of one that is too low, too high or drifts, and fails for one at a fault level.
class ZTemperatureMonitor {
 public:
  // The rows of the parameters; each channel has a column. A reading that equals a level has reached it.
  enum Parameter { LowWarning, HighWarning, LowFault, HighFault, DriftInterval_ms, DriftSamples, DriftLimit, rows };
  enum AlarmKind { TooLow, TooHigh, DriftUp, DriftDown };
  struct Alarm {
    AlarmKind kind;
    int channel;
    bool operator==(const Alarm&) const = default;
  };

  explicit ZTemperatureMonitor(int channels);  // without any limit

  // After an alarm, a channel is quiet for the refresh period. Parameters that are refused leave the former ones.
  int SetParameters(const math::FltMatrix& parameters, std::uint32_t alarmRefreshPeriod_ms);

  // One reading for each channel; NaN is none. Alarms are appended, also when it fails.
  int Update(std::span<const double> readings, bool& alarmRaised, std::vector<Alarm>& alarms);

  bool IsAtWarningLevel(std::span<const double> readings) const;  // whether or not their channels are quiet

 private:
  struct Channel {
    std::vector<double> history;
    std::size_t position = 0;  // of the oldest sample
    ZStopwatch sinceSample{}, sinceAlarm{};
  };
  double SampleDrift(int channel, double reading);  // NaN while none is known, or no sample is due

  std::uint32_t m_alarmRefreshPeriod_ms = 0;
  math::FltMatrix m_parameters;
  std::vector<Channel> m_channels;
};
