/*
 * Turns the text of a feedback message into commands for one probe connection. ApplyFeedbackText
 * picks the reader by channel; each reader looks for its keywords and, for blinking and tunes,
 * takes numbers from behind the commas. Those two readers give the connection nothing until the
 * whole text has been read, so a refused text changes nothing.
 */
#include "probe/devices/FeedbackText.h"

#include "net/NetObjectEthernet.h"
#include "probe/devices/Connection.h"
#include "xml/Numbers.h"

namespace {

bool Contains(std::string_view text, std::string_view word) { return text.find(word) != text.npos; }

// Moves the view past the next comma, so repeated calls walk through the fields. Without a comma
// the view stays as it is.
bool CutAfterComma(std::string_view& text) {
  const std::size_t comma = text.find(',');
  if (comma == text.npos) return false;
  text.remove_prefix(comma + 1);
  return true;
}

bool ReadNextNumber(std::string_view& text, std::int32_t& number) {
  if (!CutAfterComma(text)) return false;
  number = static_cast<std::int32_t>(xml::ToInteger(text));
  return true;
}

bool ApplyColours(ZProbeConnection& connection, std::string_view text) {
  const bool orange = Contains(text, "ORANGE"), red = Contains(text, "RED");
  const std::optional<bool> activation = ReadActivation(ThreeColouredLedChannel, text);
  // RED wins when both colours are named. A colour may come without an activation, and the other
  // way round.
  if (orange || red) connection.SetThreeColouredFeedbackLed(red ? ProbeColour::Red : ProbeColour::Orange);
  if (activation) connection.ActivateThreeColouredFeedbackLed(*activation);
  return orange || red || activation;
}

bool ApplyBlinking(ZProbeConnection& connection, std::string_view text) {
  if (!Contains(text, "LED") || !CutAfterComma(text)) return false;
  const bool isExterior = Contains(text, "EXTERIORBUTTON");
  if (!isExterior && !Contains(text, "ACQUISITION")) return false;
  ProbeBlinking blinking;
  // The order is that of the text: LED,ACQUISITION,500,100,200 gives activeTime 500, offTime 100
  // and onTime 200. What follows the third number is ignored.
  for (std::int32_t* time : {&blinking.activeTime, &blinking.offTime, &blinking.onTime}) {
    if (!ReadNextNumber(text, *time)) return false;
  }
  connection.SetFeedbackLed(isExterior ? ProbeLed::ExteriorButton : ProbeLed::Acquisition, blinking);
  return true;
}

// A tune that is too long would fail when it is sent, and take the device to Error.
bool FitsIntoMessage(const ProbeTune& tune) {
  ByteMeasure measure;
  measure(tune);
  return FrameHeader::size + measure.Size() <= ZProbeConnection::longestMessage;
}

bool ApplyTune(ZProbeConnection& connection, std::string_view text) {
  ProbeTune tune;
  if (!Contains(text, "BEEP") || !ReadNextNumber(text, tune.totalTime)) return false;
  // BEEP,1000,440,200 gives totalTime 1000 and one step of tone 440 and time 200. A tone without a
  // time refuses the text, while a tune without steps is accepted.
  for (ProbeTune::Step step; ReadNextNumber(text, step.tone); tune.steps.push_back(step)) {
    if (!ReadNextNumber(text, step.time)) return false;
  }
  if (!FitsIntoMessage(tune)) return false;
  connection.SetBeeper(std::move(tune));
  return true;
}

}  // namespace

std::optional<bool> ReadActivation(int channel, std::string_view text) {
  if (channel != ThreeColouredLedChannel || !Contains(text, "ACTIVATE")) return {};
  // DEACTIVATE contains ACTIVATE, so the longer word decides.
  return !Contains(text, "DEACTIVATE");
}

bool ApplyFeedbackText(ZProbeConnection& connection, int channel, std::string_view text) {
  switch (channel) {
    case ThreeColouredLedChannel: return ApplyColours(connection, text);
    case LedChannel: return ApplyBlinking(connection, text);
    case BeeperChannel: return ApplyTune(connection, text);
    default: return true;
  }
}
