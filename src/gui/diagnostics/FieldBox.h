#pragma once

#include <wx/gbsizer.h>
#include <wx/textctrl.h>

#include <string>

// What the pages of a controller's settings are made of.
namespace gui {

// Labels and fields in rows and columns, with a line around them. A field is read-only at first.
class FieldBox : public wxStaticBoxSizer {
 public:
  FieldBox(wxWindow* page, const wxString& title);

  void AddLabel(wxGBPosition place, const wxString& text);
  wxTextCtrl* AddField(wxGBPosition place, wxWindowID id, const std::string& text, const wxString& widestUsual);
  void Put(wxGBPosition place, wxWindow* window, int flags = wxALIGN_CENTRE_VERTICAL);  // a child of its static box
  void KeepEmptyColumns(int width);

 private:
  wxGridBagSizer* m_grid;
};

wxString GetPortLabel(int port);  // from 0, the probe's, to 4

struct TimingFields {
  struct Field {
    wxWindowID id;
    std::string text{};
  } cyclePeriod, cycleFrequency, markerPeriod, markerFrequency, markerOnTime;
};
FieldBox* CreateTimingBox(wxWindow* page, const TimingFields& fields);

}  // namespace gui
