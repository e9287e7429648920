#pragma once

#include <algorithm>
#include <cstdint>

#include "foundation/Stopwatch.h"

namespace gui {

// Keeps a view from using up the processor: the longer an update took, the later comes the next one.
class Throttle {
 public:
  explicit Throttle(int largestFactor) : m_largestFactor(largestFactor) {}

  // One that comes too soon is dropped.
  void RunIfDue(const auto& update) {
    if (!IsDue(SteadyTime())) return;
    const SteadyTime start;
    update();
    NoteUpdate(start, SteadyTime());
  }

  bool IsDue(SteadyTime now) const { return now.milliseconds - m_lastEnd.milliseconds >= m_factor * step_ms; }
  void NoteUpdate(SteadyTime start, SteadyTime end) {
    m_factor = std::clamp<std::int64_t>((end.milliseconds - start.milliseconds) / costOfStep_ms, 1, m_largestFactor);
    m_lastEnd = end;
  }

 private:
  static constexpr std::int64_t step_ms = 100, costOfStep_ms = 3;

  std::int64_t m_largestFactor, m_factor = 1;
  SteadyTime m_lastEnd;
};

}  // namespace gui
