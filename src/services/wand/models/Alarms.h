#pragma once

#include <map>
#include <string>

#include "services/wand/models/Time.h"

// When an alarm is to be told. The probe raises one that lasts again as soon as it has been reset: it is told at once,
// and then repeated after a period only.
class ZProbeAlarms {
 public:
  void SetRefreshPeriod(std::int32_t period_ms) { m_period_ms = period_ms; }
  void Forget() { m_alarms.clear(); }  // for a server that has heard of none

  bool IsDue(const std::string& alarm) {
    const auto [found, isNew] = m_alarms.try_emplace(alarm);
    Alarm& known = found->second;
    const bool lasts = !isNew && !IsOver(known.sinceRaised, longestPause_ms);
    known.sinceRaised.Start();
    if (lasts && !IsOver(known.sinceTold, m_period_ms)) return false;
    known.sinceTold.Start();
    return true;
  }

 private:
  static constexpr std::int32_t longestPause_ms = 2000;  // after a longer one it is a new one

  struct Alarm {
    ZStopwatch sinceRaised, sinceTold;
  };
  std::map<std::string, Alarm> m_alarms;
  std::int32_t m_period_ms = 5000;
};
