#pragma once

#include <cstddef>

// What the processor fetches at a time. A cycle goes through thousands of objects, and waits for them longer than it
// works on them: those that begin at a cache line, with what each cycle needs first, take the fewest fetches.
inline constexpr std::size_t cacheLine = 64;
