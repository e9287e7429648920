#pragma once

#include <algorithm>
#include <optional>

#include "foundation/Stopwatch.h"

// How long the server waits for devices. A network can be away for seconds, and TCP then repeats what was lost ever
// later. So who owes cycles is waited for, and what the others measure meanwhile waits with him. After `cycles_ms` he
// is given up, which costs him alone. Who has no trigger owes nothing, as long as he answers.
//
// A command waits too, but nobody serves the clients meanwhile, and they give the server up after ten seconds. So all
// that is out of reach between two passes shares one time: see IsOver. Who can be reached is busy with the command, and
// has the time that it may take.
class Patience {
 public:
  static constexpr std::int64_t cycles_ms = 10000;
  static constexpr std::int64_t room_ms = cycles_ms * 4 / 3;  // there is room for what the others measure for so long

  // So many cycles of this period come until a silent device has been given up. More than those of 1,000 Hz are not
  // kept, for the sake of memory.
  static constexpr int CountCycles(std::int64_t period_us) {
    constexpr std::int64_t fewest = 20, most = 10000;
    return static_cast<int>(std::clamp(cycles_ms * 1000 / std::max<std::int64_t>(period_us, 1), fewest, most));
  }

  void Renew() { *this = {}; }  // in each pass

  // After a failure nobody has asked for the wait, and other devices measure on: who is late after this time is given
  // up.
  void Halt(std::int64_t longest_ms) {
    Renew();
    m_halt_ms = longest_ms;
  }
  bool IsHalting() const { return m_halt_ms.has_value(); }

  // Whose machine has said nothing for so long is out of reach: see ZSocket::GetPeerSilence_ms. After an outage of up
  // to three seconds, TCP has repeated what was lost by then. A command that has taken long already cannot wait for
  // that.
  bool IsGone(std::int64_t silence_ms) const { return silence_ms > (IsUsedUp() ? 2500 : 3300); }

  // In a command: whether a device with such a machine is waited for no longer.
  bool IsOver(std::int64_t silence_ms) const { return (IsHalting() || IsGone(silence_ms)) && IsUsedUp(); }
  bool IsUsedUp() const {
    constexpr std::int64_t longestCommand_ms = 7400;  // after an outage of 3 to 6 s, TCP repeats a packet after 7 s
    return GetElapsedMilliseconds(m_lastPass) > m_halt_ms.value_or(longestCommand_ms);
  }

 private:
  SteadyTime m_lastPass;
  std::optional<std::int64_t> m_halt_ms;
};
