#pragma once

#include <wx/string.h>

#include <vector>

class wxDialog;

namespace tarn {

// What the program asks or tells a person. A box stays on top until it is answered; the rest of the program goes on.
class MessageBoxes {
 public:
  // Each answers when the box has closed. `patience_s` closes it when nobody does; 0 waits for ever.
  bool Ask(const wxString& caption, const wxString& text, bool isRisky = false);
  void Inform(const wxString& caption, const wxString& text, int patience_s = 0);
  void Alarm(const wxString& caption, const wxString& text);

  // Nobody need answer any more.
  void CloseAll();

 private:
  int Show(const wxString& caption, const wxString& text, long style, int patience_s = 0);

  std::vector<wxDialog*> m_open;
};

}  // namespace tarn
