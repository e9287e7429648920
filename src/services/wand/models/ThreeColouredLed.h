#pragma once

#include "foundation/Stopwatch.h"
#include "services/wand/line/Communicator.h"

// Green while it is activated. Orange and red stay for a while after they were last asked for, so that a person sees
// them; when both are due, red is shown.
class ZProbeThreeColouredFeedbackLed {
 public:
  explicit ZProbeThreeColouredFeedbackLed(ZProbeCommunicator& commands) : m_commands(commands) {}

  int Activate(bool on);
  int SetLed(LedColour colour);  // orange or red; any other is ignored
  void SetHoldTime(std::uint32_t time_ms) { m_holdTime_ms = time_ms; }
  int Go();

 private:
  int ChangeState(LedColour colour);
  std::int64_t Now() const { return m_clock.GetElapsedMilliseconds(); }

  ZProbeCommunicator& m_commands;
  LedColour m_colour = LedColour::Off;
  ZStopwatch m_clock;
  std::int64_t m_holdTime_ms = 1000, m_orangeUntil = -1, m_redUntil = -1;
};
