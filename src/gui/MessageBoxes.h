#pragma once

#include <wx/string.h>

#include "gui/Pictures.h"

namespace gui {

// What the program asks or tells a person. A box stays on top until it is answered; the rest of the program goes on.
class MessageBoxes {
 public:
  explicit MessageBoxes(Picture icon) : m_icon(icon) {}

  // Each answers when the box has closed. `patience_s` closes it when nobody does; 0 waits for ever.
  bool Ask(const wxString& caption, const wxString& text, bool isRisky = false);
  void Inform(const wxString& caption, const wxString& text, int patience_s = 0);
  bool Warn(const wxString& caption, const wxString& text);  // false: it was closed, not confirmed
  void Alarm(const wxString& caption, const wxString& text, int patience_s = 0);

  bool IsOpen() const { return m_openCount > 0; }

 private:
  int Show(const wxString& caption, const wxString& text, long style, int patience_s = 0);

  Picture m_icon;
  int m_openCount = 0;
};

}  // namespace gui
