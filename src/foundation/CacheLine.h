#pragma once

#include <cstddef>

// What the processor fetches at a time.
inline constexpr std::size_t cacheLine = 64;

// Memory for what each cycle goes through by the thousand, and waits for longer than it works on it. It begins at a
// cache line, and pieces of one size lie side by side, so that the processor fetches the next ones ahead.
void* TakeCacheLines(std::size_t size);
void GiveCacheLines(void* memory, std::size_t size) noexcept;

// Base of classes whose objects live in such memory. What a cycle needs of them stands first.
struct alignas(cacheLine) InCacheLines {
  static void* operator new(std::size_t size) { return TakeCacheLines(size); }
  static void operator delete(void* object, std::size_t size) noexcept { GiveCacheLines(object, size); }
};
