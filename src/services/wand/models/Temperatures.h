#pragma once

#include <vector>

#include "foundation/Stopwatch.h"
#include "services/wand/line/Communicator.h"
#include "services/wand/models/ProbeLink.h"

// Reports the temperature of a sensor when it has changed by more than a threshold since the last report.
class ZProbeTemperatures {
 public:
  ZProbeTemperatures(ZConnectionToProbeLink& link, ZProbeCommunicator& commands)
      : m_link(link),
        m_commands(commands),
        m_reported(commands.GetNumberOfTemperatureSensors(), ZProbeCommunicator::noReading) {}

  void SetTemperatureChangeThreshold(std::int32_t threshold) { m_threshold = threshold; }
  int ReadTemperature(std::vector<double>& temperatures);  // of every sensor, now
  int Go();

 private:
  ZConnectionToProbeLink& m_link;
  ZProbeCommunicator& m_commands;
  std::vector<double> m_reported;
  std::int32_t m_threshold = 5;
  ZStopwatch m_sinceReading;
};
