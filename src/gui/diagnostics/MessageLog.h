#pragma once

#include <wx/timer.h>

#include "gui/diagnostics/TitledPane.h"

class wxTextCtrl;

namespace gui {

// The pane that keeps what has happened since the program started: the last 100,000 lines of it.
class MessageLog : public TitledPane {
 public:
  struct Ids {
    wxWindowID pane, text, close, timer;
  };
  MessageLog(wxWindow* parent, const Ids& ids, std::function<void()> onClose);

  // The program's output has it at once. The pane takes what has come four times a second, and scrolls to its end.
  void AddLine(const wxString& line);
  wxTextCtrl& GetTextCtrl() const { return *m_text; }

 private:
  void ShowPending();

  wxTextCtrl* m_text;
  wxString m_pending;
  wxTimer m_timer;
};

}  // namespace gui
