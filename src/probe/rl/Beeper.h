#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Stopwatch.h"

// Plays a pattern of on and off round and round. Its owner calls Step often, and does what it answers.
class ZBeeper {
 public:
  enum class Action { Nothing, SwitchOn, SwitchOff };
  struct Phase {
    bool isOn;
    std::int32_t duration_ms;  // a first phase of 0 holds until Stop or Start
  };

  void Start(std::uint32_t totalDuration_ms, std::vector<Phase> pattern);  // 0: without end
  Action Step(SteadyTime now = {});
  Action Stop();

 private:
  enum class State { Idle, Starting, Running };
  Action EnterPhase(std::size_t index);

  State m_state = State::Idle;
  std::vector<Phase> m_pattern;
  std::size_t m_index = 0;
  SteadyTime m_start;
  std::int64_t m_totalDuration_ms = 0, m_nextPhase_ms = 0;  // since the start
};
