#pragma once

#include <ctime>

#include <cstdint>

namespace platform {

inline constexpr std::int64_t performanceFrequency = 1'000'000'000;  // counts per second

// A steady counter in nanoseconds. It never jumps, whatever somebody does to the wall clock.
inline std::int64_t PerformanceCounter() {
  timespec now;
  clock_gettime(CLOCK_MONOTONIC, &now);
  return now.tv_sec * performanceFrequency + now.tv_nsec;
}

// The id under which the system knows the calling thread; asked for once for each thread.
std::uint32_t AskThreadId();
inline std::uint32_t ThreadId() {
  thread_local constinit std::uint32_t id = 0;
  if (id == 0) id = AskThreadId();
  return id;
}

}  // namespace platform
