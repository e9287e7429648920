/*
 * Turns the time into switching actions: Start stores a pattern, the first Step after it fixes the
 * time origin, and later Steps move through the phases until the total duration is over.
 */
#include "probe/rl/Beeper.h"

#include <utility>

void ZBeeper::Start(std::uint32_t totalDuration_ms, std::vector<Phase> pattern) {
  m_pattern = std::move(pattern);
  m_totalDuration_ms = totalDuration_ms;
  m_nextPhase_ms = 0;
  m_state = State::Starting;
}

ZBeeper::Action ZBeeper::Step(SteadyTime now) {
  if (m_state == State::Idle) return Action::Nothing;
  if (m_pattern.empty()) return Stop();
  if (m_state == State::Starting) {
    m_start = now;
    m_state = m_pattern.front().duration_ms == 0 ? State::Idle : State::Running;
    return EnterPhase(0);
  }
  const std::int64_t elapsed_ms = now.milliseconds - m_start.milliseconds;
  if (m_totalDuration_ms != 0 && elapsed_ms >= m_totalDuration_ms) return Stop();
  return elapsed_ms < m_nextPhase_ms ? Action::Nothing : EnterPhase((m_index + 1) % m_pattern.size());
}

ZBeeper::Action ZBeeper::EnterPhase(std::size_t index) {
  m_index = index;
  // Added to the previous deadline, not to the current time, so late Steps cause no drift: phases
  // of 250 and 750 ms change at 250, 1000 and 1250.
  m_nextPhase_ms += m_pattern[index].duration_ms;
  return m_pattern[index].isOn ? Action::SwitchOn : Action::SwitchOff;
}

ZBeeper::Action ZBeeper::Stop() {
  *this = {};
  return Action::SwitchOff;
}
