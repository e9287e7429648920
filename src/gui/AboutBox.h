#pragma once

#include <wx/dialog.h>

#include "gui/Pictures.h"

namespace gui {

// Shows the program's name, version and picture.
class AboutBox : public wxDialog {
 public:
  struct Ids {
    wxWindowID box = wxID_ANY, button = wxID_OK;
  };
  AboutBox(wxWindow* parent, const Ids& ids, const wxString& title, Picture picture, const wxString& text);

  int ShowModal() override;  // the program's output has the text too

 private:
  wxString m_text;
};

wxString WithLegalNotice(const wxString& heading);

}  // namespace gui
