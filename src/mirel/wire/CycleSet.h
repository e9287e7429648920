#pragma once

#include <span>

#include "values/ValueCycle.h"

// One cycle of each camera, in the order in which the cameras connected.
using CycleSet = std::span<const ZValueCycle>;

// What a camera sends, by the path of the core that it is meant for.
enum class CycleKind : int { RealTime = 0, Diagnostic = 2 };

// Receives the cameras' cycles, in sets with the same cycle number.
class ZMirelDriverClient {
 public:
  virtual ~ZMirelDriverClient() = default;
  virtual int OnAlignedCycle(CycleKind kind, CycleSet cycles) = 0;
};
