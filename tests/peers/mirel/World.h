#pragma once

#include <array>
#include <cstdint>

// What the simulated cameras see, and when: everything follows from the time, so that a value can be judged by its own.
namespace peers::mirel {

std::int64_t LocalTime();  // the steady clock of this PC, in nanoseconds

// The sync server's clock runs a little fast, and its times are too large for a double.
inline constexpr double clockRate = 1.00005;
std::int64_t RemoteTime(std::int64_t localTime);

// A body goes round a circle of 1000 mm, one radian a second, and turns with it about z. Each camera sees it at a
// height of its own: 100 mm for each step of its connector number.
struct Sight {
  std::array<double, 3> place;
  double angle;
};
Sight SightAt(std::int64_t remoteTime, int connector);

}  // namespace peers::mirel
