#pragma once

#include <bit>
#include <cstdint>

// Since 1970, of a value of channel 0.
inline std::int64_t ToNanoseconds(double timestamp) {
  const auto bits = std::bit_cast<std::int64_t>(timestamp);
  return (bits & 0xFFFFFFFF) * 1'000'000'000 + (bits >> 32);
}
