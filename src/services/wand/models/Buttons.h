/*
 * Holds, for each button that the communicator counts, a state and a stopwatch that measures how
 * long it is held. The link and the communicator are kept by reference, so both must outlive the
 * object.
 */
#pragma once

#include <vector>

#include "foundation/Stopwatch.h"
#include "services/wand/line/Communicator.h"
#include "services/wand/models/ProbeLink.h"

// Tells short presses from long ones.
class ZProbeButtons {
 public:
  // The count is asked for here, so the communicator must already know its number of buttons.
  ZProbeButtons(ZConnectionToProbeLink& link, ZProbeCommunicator& commands)
      : m_link(link), m_commands(commands), m_buttons(commands.GetNumberOfButtons()) {}

  int Go();
  void SetButtonPressDelay(std::int32_t delay_ms) { m_pressDelay_ms = delay_ms; }

 private:
  struct ZProbeButton {
    enum { Released, Pressed, LongPressed } state = Released;
    ZStopwatch held;
  };
  int Step(int number, bool isDown);

  ZConnectionToProbeLink& m_link;
  ZProbeCommunicator& m_commands;
  std::vector<ZProbeButton> m_buttons;
  std::int32_t m_pressDelay_ms = 1500;
};
