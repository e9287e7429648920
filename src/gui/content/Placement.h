#pragma once

#include <cstdint>

namespace gui {

// Where a window is, as profiles keep it. The rectangle is the one that it has while it is not maximised.
struct Placement {
  std::int32_t x = 0, y = 0, width = 0, height = 0;
  bool isMaximized = false;
  bool operator==(const Placement&) const = default;
};

// Nobody would find it there: it has no size, or does not even touch the screen.
constexpr bool IsLost(const Placement& window, const Placement& screen) {
  const auto misses = [](std::int64_t start, std::int64_t length, std::int64_t first, std::int64_t extent) {
    return length <= 0 || first > start + length || first + extent < start;
  };
  return misses(window.x, window.width, screen.x, screen.width) ||
         misses(window.y, window.height, screen.y, screen.height);
}

constexpr Placement PlaceAfresh(const Placement& screen) {
  return {screen.x, screen.y, screen.width * 3 / 4, screen.height * 3 / 4};
}

}  // namespace gui
