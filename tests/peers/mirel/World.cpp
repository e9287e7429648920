/*
 * Derives remote time and the pose of the body from the time alone, with no stored state.
 */
#include "peers/mirel/World.h"

#include <chrono>
#include <cmath>

namespace peers::mirel {
namespace {

constexpr std::int64_t remoteStart = 1'700'000'000'000'000'000;

}  // namespace

std::int64_t LocalTime() {
  return std::chrono::nanoseconds(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Whole numbers keep this exact to the nanosecond: each local second gains 50000 ns.
std::int64_t RemoteTime(std::int64_t localTime) { return remoteStart + localTime + localTime / 20000; }

Sight SightAt(std::int64_t remoteTime, int connector) {
  // Subtracted before the conversion, since doubles near 1.7e18 lie 256 ns apart.
  const double angle = static_cast<double>(remoteTime - remoteStart) * 1e-9;
  return {{1000 * std::cos(angle), 1000 * std::sin(angle), 100.0 * connector}, angle};
}

}  // namespace peers::mirel
