#pragma once

#include <cstdint>
#include <vector>

#include "foundation/ByteStream.h"

// The words of the probe protocol. The server passes the numbers on as it gets them: the service gives them their
// meaning. Times are milliseconds, and -1 is a time without end.

enum class ProbeButtonEvent : std::uint16_t { ShortPressed, ShortReleased, LongPressed, LongReleased };
enum class ProbeColour : std::uint16_t { Orange, Red };  // of the three-coloured LED
enum class ProbeLed : std::int32_t { Acquisition, ExteriorButton };

struct ProbeBlinking {
  std::int32_t activeTime = 0, offTime = 0, onTime = 0;
  static void Body(auto& m, auto& io) { io(m.activeTime, m.offTime, m.onTime); }
};

// The steps are played round and round for the total time.
struct ProbeTune {
  struct Step {
    std::int32_t tone = 0, time = 0;  // tone 0 is silence
    static void Body(auto& m, auto& io) { io(m.tone, m.time); }
  };
  std::int32_t totalTime = 0;
  std::vector<Step> steps{};
  static void Body(auto& m, auto& io) { io(m.totalTime, Counted<std::uint16_t>(m.steps)); }
};

struct ProbeServiceSettings {
  std::int32_t beeperVolume = 0, longButtonPressDelay = 0, threeColouredLedHoldTime = 0;
  std::int32_t errorRefreshPeriod = 0, temperatureChangeThreshold = 0;
  std::int32_t timeToAskLifetickFromTarn_ms = 0, lifetickTimeout_ms = 0;
  static void Body(auto& m, auto& io) {
    io(m.beeperVolume, m.longButtonPressDelay, m.threeColouredLedHoldTime, m.errorRefreshPeriod,
       m.temperatureChangeThreshold, m.timeToAskLifetickFromTarn_ms, m.lifetickTimeout_ms);
  }
};
