#pragma once

#include <cstdint>

// Turns times of the local clock (ticks of the performance counter) into those of the sync server (nanoseconds), and
// back. The model is two straight lines: segment 1 from (L1, R1) on, and in front of it segment 0, which leads there
// from where the last model stood. Earlier times are converted backwards along rate1.
struct ZClockConversionParameters {
  std::uint64_t L0 = 0, L1 = 0;
  std::uint64_t R0 = 0, R1 = 0;
  double rate0 = 0, rate1 = 0;  // remote units for each local one; a new model has no segment 0, and no rate0

  struct Line {
    std::uint64_t local, remote;
    double rate;

    std::uint64_t RemoteAt(std::uint64_t localTime) const;
    std::uint64_t LocalAt(std::uint64_t remoteTime) const;
  };

  bool IsUsable() const;  // its time goes forward
  Line GetLineAt(std::uint64_t localTime) const { return GetLine(localTime >= L1, localTime >= L0); }

  std::uint64_t LocalToRemote(std::uint64_t time) const { return GetLineAt(time).RemoteAt(time); }
  std::uint64_t RemoteToLocal(std::uint64_t time) const { return GetLine(time >= R1, time >= R0).LocalAt(time); }
  // Along rate1. What does not fit becomes the longest duration there is.
  std::uint32_t LocalDurationToRemote(std::uint32_t duration) const;
  std::uint32_t RemoteDurationToLocal(std::uint32_t duration) const;

 private:
  Line GetLine(bool isPastStart1, bool isPastStart0) const;
};

// a - b. Times are too large for a double, their differences are not.
inline double TimeBetween(std::uint64_t a, std::uint64_t b) {
  return static_cast<double>(static_cast<std::int64_t>(a - b));
}
std::uint64_t TimePlus(std::uint64_t time, double duration);  // the duration is cut toward zero
