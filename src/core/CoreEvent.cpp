/*
 * Gives core events their texts for people and cuts down bodies that are too large. A text starts
 * with the local time at which its event was built. Fault events also keep the error handler's
 * errors from that moment, so they have to be built before those errors are dismissed.
 */
#include "core/CoreEvent.h"

#include <ctime>

#include "foundation/ErrorHandler.h"
#include "foundation/Fields.h"
#include "foundation/NanosecondTime.h"

std::string InterfaceName(InterfaceKind kind) {
  switch (kind) {
    case InterfaceKind::Input: return "Input interface";
    case InterfaceKind::Output: return "Output interface";
    case InterfaceKind::Control: return "Control interface";
    case InterfaceKind::Feedback: return "Feedback interface";
    default: return "Unspecified interface";
  }
}

ZCoreEvent::ZCoreEvent() : m_time(static_cast<std::uint32_t>(std::time(nullptr))) {}

std::string ZCoreEvent::GetTimeText() const { return FormatLocalTime("%H:%M:%S", m_time); }

std::string ZCoreEvent::GetText() const { return GetTimeText() + "\n"; }

void ZCoreEvent::LimitSize() {
  for (std::size_t size = GetEncodedSize(); size > maximumSize; size = GetEncodedSize()) {
    std::string& text = *LongestText();
    // With 100 bytes too many and a text of 300, the cut is sought at 200 and falls where the view
    // from LetterAt starts. A text shorter than the excess is emptied, and the next round takes
    // the one that is longest then.
    const std::string_view firstLeftOut = LetterAt(text, text.size() - std::min(text.size(), size - maximumSize));
    text.resize(static_cast<std::size_t>(firstLeftOut.data() - text.data()));
  }
}

ZCoreFaultEvent::ZCoreFaultEvent() : m_errors(GetErrorHandler().GetErrors()) {}

std::string ZCoreFaultEvent::GetErrorText() const { return GetErrorHandler().GetErrorReport(m_errors, -1); }

// The call of GetText has to stay qualified: the overrides call this method, and a virtual call
// would recurse without end.
std::string ZCoreFaultEvent::FaultText(std::string_view lastLine) const {
  return ZCoreEvent::GetText().append(GetErrorText()).append("\n").append(lastLine).append("\n");
}

std::string ZCoreErrorStateEvent::GoneText(std::string_view source, std::string_view consequence) const {
  return ZCoreEvent::GetText().append(source).append(" has gone to Error state.\n\n").append(consequence).append("\n");
}

std::string ZCoreCascadingDeviceErrorStateEvent::GetText() const {
  std::string follower = InterfaceName(m_interfaceKind);
  // Each name begins with an ASCII capital, so the shift works: "Output interface" becomes "output
  // interface".
  follower[0] = static_cast<char>(follower[0] - 'A' + 'a');
  return GoneText("Device " + GetSourceName(), "Followed by " + follower + ".");
}
