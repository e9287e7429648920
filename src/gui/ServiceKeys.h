#pragma once

#include <wx/event.h>

namespace gui {

// The hidden commands of all programs are keys with Ctrl and Alt held. Answers the key's code; WXK_NONE without them.
inline int GetServiceKey(const wxKeyEvent& event) {
  if (!event.ControlDown() || !event.AltDown()) return WXK_NONE;
  // The keyboard's map makes "switch to console n" of these function keys, which the toolkit does not know.
  constexpr wxUint32 firstConsole = 0x1008FE01, consoles = 12;
  if (const wxUint32 n = event.GetRawKeyCode() - firstConsole; n < consoles) return WXK_F1 + static_cast<int>(n);
  return event.GetKeyCode() == WXK_NUMPAD_ENTER ? WXK_RETURN : event.GetKeyCode();
}

}  // namespace gui
