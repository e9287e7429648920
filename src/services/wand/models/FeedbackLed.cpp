/*
 * Works out from elapsed time whether a blinking light is on, off or finished. Set stores the
 * times and raises m_begins; the next Go starts the watches and lights up. A later Go makes at
 * most one change, so the blinking is as exact as the calls are frequent.
 */
#include "services/wand/models/FeedbackLed.h"

#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "services/wand/models/Time.h"

namespace {

using enum ZProbeFeedbackLed::State;

constexpr int traceId = 412;
constexpr TraceNames names[] = {
    {traceId, "ZProbeFeedbackLed", {}, {{NotActive, "NOTACTIVE"}, {ActiveOff, "ACTIVEOFF"}, {ActiveOn, "ACTIVEON"}}}};

}  // namespace

extern const Catalogue feedbackLedCatalogue{{}, names};

void ZProbeFeedbackLed::Set(std::int32_t total_ms, std::int32_t period_ms, std::int32_t on_ms) {
  m_total_ms = total_ms;
  m_period_ms = period_ms;
  m_on_ms = on_ms;
  m_begins = total_ms != 0 && on_ms != 0;
  if (!m_begins) ChangeState(NotActive);
}

ZProbeFeedbackLed::State ZProbeFeedbackLed::Go() {
  if (std::exchange(m_begins, false)) {
    m_totalWatch.Start();
    ChangeState(ActiveOn);
  } else if (m_state != NotActive && IsOver(m_totalWatch, m_total_ms)) {
    ChangeState(NotActive);
  } else if (m_state == ActiveOn && IsOver(m_sinceLit, m_on_ms)) {
    // With a period of 1000 and 300 for `on`, the light goes off at the first Go past 300 ms and
    // on again at the first past 1000 ms, both counted from m_sinceLit.
    ChangeState(ActiveOff);
  } else if (m_state == ActiveOff && IsOver(m_sinceLit, m_period_ms)) {
    ChangeState(ActiveOn);
  }
  return m_state;
}

void ZProbeFeedbackLed::ChangeState(State state) {
  LogStateChange(traceId, state, this);
  if (state == ActiveOn) m_sinceLit.Start();
  m_state = state;
}
