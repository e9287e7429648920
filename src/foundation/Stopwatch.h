#pragma once

#include <cstdint>

#include "platform/Clock.h"

// Measures how long something takes. Runs from its construction on; like every duration here, on the steady clock.
class ZStopwatch {
 public:
  void Start() { m_start = platform::PerformanceCounter(); }
  std::int64_t GetElapsedMilliseconds() const {
    return (platform::PerformanceCounter() - m_start) / (platform::performanceFrequency / 1000);
  }

 private:
  std::int64_t m_start = platform::PerformanceCounter();
};

// A moment that silence or a time-out is measured from: when the last message came, when a request went out. It says
// nothing about the date, and setting the clock neither drops a link nor prolongs a wait.
struct SteadyTime {
  std::int64_t milliseconds = platform::PerformanceCounter() / (platform::performanceFrequency / 1000);
};

// 0 for a moment that is still to come.
inline std::int64_t GetElapsedMilliseconds(SteadyTime since) {
  const std::int64_t elapsed = SteadyTime().milliseconds - since.milliseconds;
  return elapsed > 0 ? elapsed : 0;
}

void SleepMilliseconds(std::int64_t duration);
