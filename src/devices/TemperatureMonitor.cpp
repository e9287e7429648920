/*
 * Compares one reading per channel with that channel's column of limits, and keeps a ring of past
 * samples to measure drift. SetParameters replaces the limits and starts the rings afresh; Update
 * samples the drift, appends alarms for channels that are not quiet, and looks for fault levels
 * last. A missing reading and an unknown drift are both NaN, which fails every comparison with a
 * limit, so they cause neither alarm nor fault.
 */
#include "devices/TemperatureMonitor.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow tooCold{115900, Root,
                   "ZTemperatureMonitor::Update() Error  \n\t Hardware fault: temperature lower than lower fault "
                   "level. (ZCORETEMPERATUREMONITOR_LOWTEMPERATUREFAULT)"};
  ErrorRow tooHot{115901, Root,
                  "ZTemperatureMonitor::Update() Error  \n\t Hardware fault: temperature higher than upper fault "
                  "level. (ZCORETEMPERATUREMONITOR_HIGHTEMPERATUREFAULT)"};
  ErrorRow wrongSize{115902, Root,
                     "ZTemperatureMonitor::SetParameters() Error  \n\t Parameter matrix has wrong dimensions. "
                     "(ZCORETEMPERATUREMONITOR_SETPARAMETERS_ILLEGALSIZE)"};
  ErrorRow illegalParameters{115903, Root,
                             "ZTemperatureMonitor::SetParameters() Error  \n\t Illegal parameters. "
                             "(ZCORETEMPERATUREMONITOR_SETPARAMETERS_ILLEGAL)"};
} error;

constexpr int traceId = 1159;
constexpr TraceNames names[] = {{traceId, "ZTemperatureMonitor"}};

using enum ZTemperatureMonitor::Parameter;
constexpr double largest = std::numeric_limits<double>::max(), unknown = std::numeric_limits<double>::quiet_NaN();
constexpr double longestHistory = 1'000'000;

// Accepts 0 and 3, but not 2.5, -1 or NaN.
bool IsCount(double number) { return number >= 0 && number == std::floor(number); }

// The column must be contiguous, since its rows are indexed from the first element. Neighbouring
// levels may be equal: 5, 10, 60, 60 passes as low fault, low warning, high warning and high
// fault. A NaN in any row makes its comparison false and so refuses the column.
bool AreLegal(const double* column) {
  return column[LowFault] <= column[LowWarning] && column[LowWarning] <= column[HighWarning] &&
         column[HighWarning] <= column[HighFault] && IsCount(column[DriftInterval_ms]) &&
         IsCount(column[DriftSamples]) && column[DriftSamples] <= longestHistory && column[DriftLimit] >= 0;
}

}  // namespace

extern const Catalogue temperatureMonitorCatalogue{error, names};

ZTemperatureMonitor::ZTemperatureMonitor(int channels)
    : m_parameters(rows, channels), m_channels(static_cast<std::size_t>(channels)) {
  // The values stand in the order of Parameter. With 0 samples the history stays empty, and
  // SampleDrift then knows no drift.
  constexpr double noLimits[rows] = {-largest, largest, -largest, largest, 0, 0, largest};
  for (int i = 0; i < channels; ++i) std::ranges::copy(noLimits, &m_parameters(0, i));
  LogConstruction(traceId, this);
}

int ZTemperatureMonitor::SetParameters(const math::FltMatrix& parameters, std::uint32_t alarmRefreshPeriod_ms) {
  m_alarmRefreshPeriod_ms = alarmRefreshPeriod_ms;
  if (parameters.rows() < rows || parameters.cols() != m_parameters.cols()) return Raise(error.wrongSize, this);
  // Every column is checked before any is taken over, so one bad column leaves the former limits
  // and histories in place.
  for (int i = 0; i < parameters.cols(); ++i) {
    if (!AreLegal(&parameters(0, i))) return Raise(error.illegalParameters, this);
  }
  m_parameters = parameters;
  // This also resets the position and both stopwatches. The NaN filling keeps the drift unknown
  // until the history is full.
  for (int i = 0; i < parameters.cols(); ++i)
    m_channels[i] = {std::vector(static_cast<std::size_t>(parameters(DriftSamples, i)), unknown)};
  return 0;
}

int ZTemperatureMonitor::Update(std::span<const double> readings, bool& alarmRaised, std::vector<Alarm>& alarms) {
  alarmRaised = false;
  for (int i = 0; i < m_parameters.cols(); ++i) {
    const double* limit = &m_parameters(0, i);
    // Taken before the quiet check, so that the history goes on during a quiet period.
    const double drift = SampleDrift(i, readings[i]);
    // The order is that of AlarmKind, whose values index this array below.
    const bool isReached[] = {readings[i] <= limit[LowWarning], readings[i] >= limit[HighWarning],
                              drift >= limit[DriftLimit], -drift >= limit[DriftLimit]};
    ZStopwatch& sinceAlarm = m_channels[i].sinceAlarm;
    if (std::ranges::count(isReached, true) == 0 || sinceAlarm.GetElapsedMilliseconds() <= m_alarmRefreshPeriod_ms)
      continue;
    for (const AlarmKind kind : {TooLow, TooHigh, DriftUp, DriftDown}) {
      if (isReached[kind]) alarms.push_back({kind, i});
    }
    alarmRaised = true;
    sinceAlarm.Start();
  }
  // This loop is separate because it returns at the first fault; by then the alarms of all
  // channels are appended.
  for (int i = 0; i < m_parameters.cols(); ++i) {
    if (readings[i] <= m_parameters(LowFault, i)) return Raise(error.tooCold, this);
    if (readings[i] >= m_parameters(HighFault, i)) return Raise(error.tooHot, this);
  }
  return 0;
}

bool ZTemperatureMonitor::IsAtWarningLevel(std::span<const double> readings) const {
  for (int i = 0; i < m_parameters.cols(); ++i) {
    if (readings[i] <= m_parameters(LowWarning, i) || readings[i] >= m_parameters(HighWarning, i)) return true;
  }
  return false;
}

double ZTemperatureMonitor::SampleDrift(int channel, double reading) {
  auto& [history, position, sinceSample, sinceAlarm] = m_channels[channel];
  if (history.empty()) return unknown;
  if (static_cast<double>(sinceSample.GetElapsedMilliseconds()) < m_parameters(DriftInterval_ms, channel))
    return unknown;
  sinceSample.Start();
  history[position] = reading;
  // The step leaves the position on the oldest sample. With 3 samples and readings 20, 21 and 23,
  // the first two calls find NaN there; the third finds 20 and answers 3, the change over two
  // intervals.
  position = (position + 1) % history.size();
  return reading - history[position];
}
