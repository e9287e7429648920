#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>

#include "foundation/Stopwatch.h"
#include "gui/content/Cells.h"

namespace gui {

// Tells whether values are those of now. Only then do the windows show by colours what is seen: old ones would pass for
// new ones.
class Liveness {
 public:
  void SetPeriod(std::int64_t period_us) { m_patience_ms = std::max(shortestPatience_ms, 3 * period_us / 1000); }
  void OnValue(SteadyTime now = {}) { m_last = now; }
  void OnEnd() { m_last.reset(); }  // of the measurement, or of the connection

  bool IsLive(SteadyTime now = {}) const { return GetTimeLeft_ms(now) > 0; }
  // Until the values are old, if no more come; 0 when they are not live.
  std::int64_t GetTimeLeft_ms(SteadyTime now = {}) const {
    return m_last ? std::max<std::int64_t>(m_last->milliseconds + m_patience_ms - now.milliseconds, 0) : 0;
  }

 private:
  static constexpr std::int64_t shortestPatience_ms = 3000;

  std::int64_t m_patience_ms = shortestPatience_ms;
  std::optional<SteadyTime> m_last;
};

// The colour of what is not measured now: neither seen nor missed.
constexpr Colour neutral = grey;
constexpr Colour ColourIfLive(bool isLive, Colour colour) { return isLive ? colour : neutral; }

}  // namespace gui
