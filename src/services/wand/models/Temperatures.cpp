/*
 * Reads the probe's temperature sensors, either at once for a caller or periodically to report
 * changes through the link. ReadTemperature puts noReading where a sensor gives no value, while Go
 * ends its round there. Go alone updates m_reported, the values that later readings are compared
 * with.
 */
#include "services/wand/models/Temperatures.h"

#include <cmath>

#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "services/wand/line/TimingBoardErrors.h"

namespace {

constexpr struct {
  ErrorRow reading{42000, Cascade,
                   "ZProbeTemperatures::ReadTemperature(): Error \n \t (ZPROBETEMPERATURES_READTEMPERATURE)"};
  ErrorRow watching{42001, Cascade, "ZProbeTemperatures::Go(): Error \n \t (ZPROBETEMPERATURES_GO)"};
} error;
constexpr TraceNames names[] = {{420, "ZProbeTemperatures"}};

constexpr std::int64_t period_ms = 6000;

}  // namespace

extern const Catalogue temperaturesCatalogue{error, names};

int ZProbeTemperatures::ReadTemperature(std::vector<double>& temperatures) {
  temperatures.assign(m_reported.size(), ZProbeCommunicator::noReading);
  for (int sensor = 0; sensor < std::ssize(temperatures); ++sensor) {
    std::optional<double> temperature;
    if (m_commands.GetTemperature(sensor, temperature)) return Push(error.reading, this);
    temperatures[sensor] = temperature.value_or(ZProbeCommunicator::noReading);
  }
  return 0;
}

int ZProbeTemperatures::Go() {
  if (m_sinceReading.GetElapsedMilliseconds() <= period_ms) return 0;
  // Restarted before the sensors are read, so a round that fails also waits a full period before
  // the next.
  m_sinceReading.Start();
  for (int sensor = 0; sensor < std::ssize(m_reported); ++sensor) {
    std::optional<double> temperature;
    if (const int failed = m_commands.GetTemperature(sensor, temperature)) {
      // A probe that does not answer is no failure here: the error is dismissed and the remaining
      // sensors wait for the next round. Any other root error goes to the caller.
      if (GetErrorHandler().GetRootError() != timingBoardError.nothingReceived) return Push(error.watching, this);
      Dismiss(failed, this);
      return 0;
    }
    if (!temperature) return 0;  // nothing is known of the sensor, not even that it has failed
    // With a threshold of 5 and 20.0 reported, 25.0 is passed over and 25.1 is reported as 25. A
    // slow drift still gets reported, since m_reported does not move with the readings that are
    // passed over.
    if (std::abs(*temperature - m_reported[sensor]) <= m_threshold) continue;
    m_reported[sensor] = *temperature;
    if (m_link.OnTemperatureEvent(static_cast<int>(*temperature), sensor)) return Push(error.watching, this);
  }
  return 0;
}
