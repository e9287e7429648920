#pragma once

#include <cstdint>

#include "foundation/Stopwatch.h"

// Times come from the server in milliseconds; -1 stands for one that never ends.
inline bool IsOver(const ZStopwatch& watch, std::int32_t time_ms) {
  return time_ms >= 0 && watch.GetElapsedMilliseconds() > time_ms;
}
