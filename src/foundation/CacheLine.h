#pragma once

#include <cstddef>

// What the processor fetches at a time.
inline constexpr std::size_t cacheLine = 64;

// Memory for objects of which each cycle visits thousands: to fetch one takes longer than the work on it. Each begins
// at a cache line, and those of one size lie side by side, so that the processor fetches the next ones ahead.
void* TakeCacheLines(std::size_t size);
void GiveCacheLines(void* memory, std::size_t size) noexcept;

// Base of classes whose objects live in such memory. Such a class declares first the members that each cycle needs, so
// that they share its first cache lines.
struct alignas(cacheLine) InCacheLines {
  static void* operator new(std::size_t size) { return TakeCacheLines(size); }
  static void operator delete(void* object, std::size_t size) noexcept { GiveCacheLines(object, size); }
};
