/*
 * Drives the probe's light: green while activated, orange or red for a hold time after a request.
 * SetLed shows the colour at once unless red is lit, and moves that colour's deadline; Go compares
 * the deadlines with the clock and takes red before orange before green. Both, like Activate,
 * change the light through ChangeState, which sends the command and falls back to Off when it
 * fails. Go has to be called regularly, because no other method lets a colour run out.
 */
#include "services/wand/models/ThreeColouredLed.h"

#include <algorithm>
#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

using enum LedColour;

// A failed change in SetLed or Go is pushed from the inside out: the row for the pair of colours,
// changingState, leavingState, the row of the colour that was left, and last the row of the public
// method. Activate adds its own row directly after changingState.
constexpr struct {
  ErrorRow stepping{40600, Cascade,
                    "ZProbeThreeColouredFeedbackLed::Go(): Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLED_GO)"};
  ErrorRow setting{40601, Cascade,
                   "ZProbeThreeColouredFeedbackLed::SetLed(): Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLED_SETLED)"};
  ErrorRow activating{
      40602, Cascade,
      "ZProbeThreeColouredFeedbackLed::Activate(): Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLED_ACTIVATE)"};
  ErrorRow changingState{
      40603, Cascade,
      "ZProbeThreeColouredFeedbackLed::ChangeState(): Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLED_CHANGESTATE)"};
  ErrorRow resetting{40604, Cascade,
                     "ZProbeThreeColouredFeedbackLed::Reset(): Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLED_RESET)"};
  ErrorRow leavingState{40700, Cascade,
                        "ZProbeThreeColouredFeedbackLedState::ChangeState(): Error \n \t "
                        "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATE_CHANGESTATE)"};
  ErrorRow sendingColour{40701, Cascade,
                         "ZProbeThreeColouredFeedbackLedState::SendMessageToChangeLedColour(): Error \n \t "
                         "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATE_SENDMESSAGETOCHANGELEDCOLOUR)"};
  // The rows are grouped by the colour that is left, because the one to push depends on both ends
  // of the change.
  struct {
    ErrorRow toOrange{40800, Cascade,
                      "ZProbeThreeColouredFeedbackLedStateActiveGreen::TransitionTo(ZProbeFeedbackLedStateActiveOrange)"
                      ": Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEGREEN_TRANSITIONTOORANGE)"};
    ErrorRow toRed{40801, Cascade,
                   "ZProbeThreeColouredFeedbackLedStateActiveGreen::TransitionTo(ZProbeFeedbackLedStateActiveRed): "
                   "Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEGREEN_TRANSITIONTORED)"};
    ErrorRow setting{40802, Cascade,
                     "ZProbeThreeColouredFeedbackLedStateActiveGreen::SetLed(): Error \n \t "
                     "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEGREEN_SETLED)"};
    ErrorRow toOff{40803, Cascade,
                   "ZProbeThreeColouredFeedbackLedStateActiveGreen::TransitionTo(ZProbeFeedbackLedStateNotActive): "
                   "Error \n\t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEGREEN_TRANSITIONTONOTACTIVE)"};
  } green;
  struct {
    ErrorRow toGreen{40900, Cascade,
                     "ZProbeThreeColouredFeedbackLedStateActiveOrange::TransitionTo(ZProbeFeedbackLedStateActiveGreen):"
                     " Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEORANGE_TRANSITIONTOGREEN)"};
    ErrorRow toRed{40901, Cascade,
                   "ZProbeThreeColouredFeedbackLedStateActiveOrange::TransitionTo(ZProbeFeedbackLedStateActiveRed): "
                   "Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEORANGE_TRANSITIONTOGREEN)"};
    ErrorRow setting{40902, Cascade,
                     "ZProbeThreeColouredFeedbackLedStateActiveOrange::SetLed()): Error \n \t "
                     "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEORANGE_SETLED)"};
    ErrorRow stepping{40903, Cascade,
                      "ZProbeThreeColouredFeedbackLedStateActiveOrange::Go(): Error \n \t "
                      "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEORANGE_GO)"};
    ErrorRow toOff{40904, Cascade,
                   "ZProbeThreeColouredFeedbackLedStateActiveOrange::TransitionTo(ZProbeFeedbackLedStateNotActive): "
                   "Error \n\t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVEORANGE_TRANSITIONTONOTACTIVE)"};
  } orange;
  struct {
    ErrorRow toGreen{
        41000, Cascade,
        "ZProbeThreeColouredFeedbackLedStateActiveRed::TransitionTo(ZProbeThreeColouredFeedbackLedStateActiveGreen): "
        "Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVERED_TRANSITIONTOGREEN)"};
    ErrorRow toOrange{
        41001, Cascade,
        "ZProbeThreeColouredFeedbackLedStateActiveRed::TransitionTo(ZProbeThreeColouredFeedbackLedStateActiveOrange): "
        "Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVERED_TRANSITIONTOORANGE)"};
    ErrorRow setting{41002, Cascade,
                     "ZProbeThreeColouredFeedbackLedStateActiveRed::SetLed(): Error \n \t "
                     "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVERED_SETLED)"};
    ErrorRow stepping{41003, Cascade,
                      "ZProbeThreeColouredFeedbackLedStateActiveRed::Go(): Error \n \t "
                      "(ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVERED_GO)"};
    ErrorRow toOff{41004, Cascade,
                   "ZProbeThreeColouredFeedbackLedStateActiveRed::TransitionTo(ZProbeFeedbackLedStateNotActive): Error "
                   "\n\t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATEACTIVERED_TRANSITIONTONOTACTIVE)"};
  } red;
  // Green is the one way out of Off: it is what Activate asks for, and SetLed and Go return at
  // once while the light is off.
  struct {
    ErrorRow toGreen{
        41100, Cascade,
        "ZProbeThreeColouredFeedbackLedStateNotActive::TransitionTo(ZProbeThreeColouredFeedbackLedStateActiveGreen): "
        "Error \n \t (ZPROBETHREECOLOUREDFEEDBACKLEDSTATENOTACTIVE_TRANSITIONTOGREEN)"};
  } off;
} error;

// From orange, red, green and off to each of them.
constexpr int changeErrors[4][4] = {{0, error.orange.toRed, error.orange.toGreen, error.orange.toOff},
                                    {error.red.toOrange, 0, error.red.toGreen, error.red.toOff},
                                    {error.green.toOrange, error.green.toRed, 0, error.green.toOff},
                                    {0, 0, error.off.toGreen, 0}};

constexpr int traceId = 406;
enum LoggedState { NotActive, ActiveGreen, ActiveOrange, ActiveRed };
// Indexed by the value of LedColour. Like changeErrors, it relies on the order orange, red, green,
// off, so a change of that order must be made in both tables. The log counts differently: orange
// has index 0 here and is logged as 2.
constexpr LoggedState loggedStates[] = {ActiveOrange, ActiveRed, ActiveGreen, NotActive};
constexpr TraceNames names[] = {{traceId,
                                 "ZProbeThreeColouredFeedbackLed",
                                 {},
                                 {{NotActive, "ZProbeThreeColouredFeedbackLedStateNotActive"},
                                  {ActiveGreen, "ZProbeThreeColouredFeedbackLedStateActiveGreen"},
                                  {ActiveOrange, "ZProbeThreeColouredFeedbackLedStateActiveOrange"},
                                  {ActiveRed, "ZProbeThreeColouredFeedbackLedStateActiveRed"}}}};

}  // namespace

extern const Catalogue threeColouredLedCatalogue{error, names};

int ZProbeThreeColouredFeedbackLed::Activate(bool on) {
  // Any colour but Off counts as activated, so a second Activate(true) does not cut short an
  // orange or red that is showing.
  if (on == (m_colour != Off)) return 0;
  // The clock runs on while the light is off, so a deadline left from before could bring its
  // colour back at the first Go. -1 lies before any time the clock can show.
  m_orangeUntil = m_redUntil = -1;
  return ChangeState(on ? Green : Off) ? Push(error.activating, this) : 0;
}

int ZProbeThreeColouredFeedbackLed::SetLed(LedColour colour) {
  // A request while the light is off is dropped with success, and is not remembered for the next
  // activation.
  if (m_colour == Off || (colour != Orange && colour != Red)) return 0;
  // Chosen before ChangeState overwrites m_colour. While red is lit this takes orange's row too,
  // but it is not pushed then, as no change is tried.
  const int setting = m_colour == Green ? error.green.setting : error.orange.setting;
  // Red is not replaced here. Orange asked for meanwhile just gets its deadline, and Go shows it
  // after red if that time has not passed by then.
  if (m_colour != Red && ChangeState(colour)) {
    Push(error.leavingState, this);
    Push(setting, this);
    return Push(error.setting, this);
  }
  std::int64_t& until = colour == Red ? m_redUntil : m_orangeUntil;
  // The time is taken after the command, so sending it does not shorten the hold. With a hold time
  // of 1000, a request at 200 lasts until 1200 and another at 900 until 1900. Had the hold time
  // been cut to 100 in between, the second would give 1000, and 1200 stays.
  until = std::max(until, Now() + m_holdTime_ms);
  return 0;
}

int ZProbeThreeColouredFeedbackLed::Go() {
  if (m_colour == Off || m_colour == Green) return 0;
  // Only red and orange get this far. The row must be picked now, since ChangeState replaces
  // m_colour even when it fails.
  const int stepping = m_colour == Red ? error.red.stepping : error.orange.stepping;
  // Read once, so that both deadlines are compared with the same moment.
  const std::int64_t now = Now();
  // With red due until 1500 and orange until 2000, red shows up to and including 1500, orange from
  // 1501 to 2000, and green from 2001.
  if (!ChangeState(m_redUntil >= now ? Red : m_orangeUntil >= now ? Orange : Green)) return 0;
  Push(error.leavingState, this);
  Push(stepping, this);
  return Push(error.stepping, this);
}

// When a colour cannot be shown, the former one must not stay lit.
int ZProbeThreeColouredFeedbackLed::ChangeState(LedColour colour) {
  const LedColour before = std::exchange(m_colour, colour);
  // Nothing is sent or logged for the colour already shown, so Go can be called at any rate
  // without loading the line.
  if (before == colour) return 0;
  LogStateChange(traceId, loggedStates[static_cast<int>(colour)], this);
  if (!m_commands.SetThreeColouredFeedbackLed(colour)) return 0;
  Push(changeErrors[static_cast<int>(before)][static_cast<int>(colour)], this);
  // From now on SetLed and Go do nothing, until Activate(true) tries green again.
  m_colour = Off;
  // The answer is ignored: the caller gets the first failure, whether or not this command gets
  // through. Coming from Off, there is no former colour to put out.
  if (before != Off) m_commands.SetThreeColouredFeedbackLed(Off);
  return Push(error.changingState, this);
}
