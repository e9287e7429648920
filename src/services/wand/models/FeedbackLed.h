#pragma once

#include <cstdint>

#include "foundation/Stopwatch.h"

// When a light of one colour is to be lit. It blinks for the total time, beginning lit; the period counts from one
// start of its light to the next. However short it is, its light is on from one Go to the next.
class ZProbeFeedbackLed {
 public:
  enum State { NotActive, ActiveOff, ActiveOn };

  void Set(std::int32_t total_ms, std::int32_t period_ms, std::int32_t on_ms);  // 0 for the total or `on` ends it
  State Go();

 private:
  void ChangeState(State state);

  State m_state = NotActive;
  bool m_begins = false;
  std::int32_t m_total_ms = 0, m_period_ms = 0, m_on_ms = 0;
  ZStopwatch m_totalWatch, m_sinceLit;
};
