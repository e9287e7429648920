#pragma once

#include <cstdint>
#include <span>

#include "values/ValueCycle.h"

// Computes what a camera would have measured at an instant between its cycles.
class ZInterpolator {
 public:
  static constexpr int mostCycles = 3;
  using Window = std::span<const ZValueCycle* const>;  // of one camera, with ascending times

  virtual ~ZInterpolator() = default;
  virtual int GetRequiredCycles() const = 0;
  // Fills in the poses, points and scalars that all cycles of the window have; each gets the worst of their statuses.
  virtual void Interpolate(Window window, std::int64_t time, ZValueCycle& output) const = 0;
};

class ZLinearInterpolator : public ZInterpolator {
 public:
  int GetRequiredCycles() const override { return 2; }
  void Interpolate(Window window, std::int64_t time, ZValueCycle& output) const override;
};

class ZQuadraticInterpolator : public ZInterpolator {
 public:
  int GetRequiredCycles() const override { return 3; }
  void Interpolate(Window window, std::int64_t time, ZValueCycle& output) const override;
};
