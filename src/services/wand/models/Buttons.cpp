/*
 * Turns the polled states of the buttons into events for the link. Each Go reads all buttons as
 * the bits of one byte and passes each bit to Step, which compares it with the state kept for that
 * button. A press is reported at once, and again as a long one if it lasts.
 */
#include "services/wand/models/Buttons.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "services/wand/models/Time.h"

namespace {

constexpr struct {
  ErrorRow reading{41700, Cascade, "ZProbeButtons::ReadButtonStates(): Error \n \t (ZPROBEBUTTONS_READBUTTONSTATES)"};
  ErrorRow polling{41701, Cascade, "ZProbeButtons::Go(): Error \n \t (ZPROBEBUTTONS_GO)"};
  ErrorRow reporting{41702, Cascade, "ZProbeButtons::OnButtonEvent(): Error \n \t (ZPROBEBUTTONS_ONBUTTONEVENT)"};
  ErrorRow stepping{41800, Cascade, "ZProbeButton::Go(): Error \n \t (ZPROBEBUTTON_GO)"};
} error;
constexpr TraceNames names[] = {{417, "ZProbeButtons"}, {418, "ZProbeButton"}};

}  // namespace

extern const Catalogue buttonsCatalogue{error, names};

int ZProbeButtons::Go() {
  std::optional<std::uint8_t> pressed;
  if (m_commands.GetButtonStates(pressed)) return Push(error.polling, this);
  // Without a reading, the buttons keep their states.
  for (int number = 0; pressed && number < std::ssize(m_buttons); ++number) {
    // Bit 0 belongs to button 0: the value 4 means that only button 2 is down.
    if (Step(number, *pressed >> number & 1)) return Push(error.polling, this);
  }
  return 0;
}

int ZProbeButtons::Step(int number, bool isDown) {
  ZProbeButton& button = m_buttons[number];
  const auto report = [&](ProbeButtonEvent event, auto next) {
    const bool failed = m_link.OnButtonEvent(event, number) && Push(error.reporting, this);
    // After a failed report the button counts as released, so one still held is reported as
    // pressed anew.
    button.state = failed ? ZProbeButton::Released : next;
    return failed ? Push(error.stepping, &button) : 0;
  };
  switch (button.state) {
    case ZProbeButton::Released:
      // Restarted at each poll while the button is up, so the time counts from the poll that sees
      // the press.
      button.held.Start();
      return isDown ? report(ProbeButtonEvent::ShortPressed, ZProbeButton::Pressed) : 0;
    case ZProbeButton::Pressed:
      if (!isDown) return report(ProbeButtonEvent::ShortReleased, ZProbeButton::Released);
      return IsOver(button.held, m_pressDelay_ms) ? report(ProbeButtonEvent::LongPressed, ZProbeButton::LongPressed)
                                                  : 0;
    default: return isDown ? 0 : report(ProbeButtonEvent::LongReleased, ZProbeButton::Released);
  }
}
