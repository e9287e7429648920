#pragma once

#include <algorithm>
#include <cstdint>
#include <span>

#include "values/ValueCycle.h"

// One cycle of each camera, in the order in which the cameras connected.
using CycleSet = std::span<const ZValueCycle>;

// What a camera sends, by the path of the core that it is meant for.
enum class CycleKind : int { RealTime = 0, Diagnostic = 2 };

// Rows wait for a camera that has fallen silent. So many cycles or triggers of this period come in 10 s; more than at
// 1,000 Hz are not kept, for the sake of memory.
constexpr int CountWhileWaiting(std::int64_t period_us) {
  constexpr std::int64_t wait_us = 10'000'000, fewest = 20, most = 10000;
  return static_cast<int>(std::clamp(wait_us / std::max<std::int64_t>(period_us, 1), fewest, most));
}

// Receives the cameras' cycles, in sets with the same cycle number.
class ZMirelDriverClient {
 public:
  virtual ~ZMirelDriverClient() = default;
  virtual int OnAlignedCycle(CycleKind kind, CycleSet cycles) = 0;
};
