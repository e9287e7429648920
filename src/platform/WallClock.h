#pragma once

#include <ctime>

#include <cstdint>

namespace platform {

// The date and time of day, for time stamps alone: it jumps whenever somebody sets the clock.
struct WallClockTime {
  std::int64_t seconds;  // since 1970, UTC
  std::uint16_t milliseconds;
};

inline WallClockTime ReadWallClock() {
  timespec now;
  clock_gettime(CLOCK_REALTIME, &now);
  return {now.tv_sec, static_cast<std::uint16_t>(now.tv_nsec / 1'000'000)};
}

}  // namespace platform
