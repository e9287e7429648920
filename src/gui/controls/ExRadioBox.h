#pragma once

#include <wx/control.h>

#include <vector>

class wxRadioButton;

// A radio box without the frame and the title. A choice sends the same event as in the toolkit's own radio box.
class wxExRadioBox : public wxControl {
 public:
  wxExRadioBox() = default;
  wxExRadioBox(wxWindow* parent, wxWindowID id, const wxString& title, const wxPoint& position, const wxSize& size,
               const wxArrayString& items, int majorDimension = 0, int style = wxRA_SPECIFY_COLS) {
    Create(parent, id, title, position, size, items, majorDimension, style);
  }
  // The major dimension is the number of columns, or of rows, as the style says; 0 stands for that of the items.
  bool Create(wxWindow* parent, wxWindowID id, const wxString& title, const wxPoint& position, const wxSize& size,
              const wxArrayString& items, int majorDimension = 0, int style = wxRA_SPECIFY_COLS,
              const wxValidator& validator = wxDefaultValidator, const wxString& name = "radioBox");

  // An item that is not there changes nothing, and has no text.
  int GetCount() const { return static_cast<int>(m_buttons.size()); }
  int GetSelection() const;
  void SetSelection(int item);
  wxString GetString(int item) const;
  void SetString(int item, const wxString& text);
  int FindString(const wxString& text) const;
  wxString GetStringSelection() const { return GetString(GetSelection()); }

  using wxControl::Enable;
  using wxControl::Show;
  bool Enable(int item, bool isEnabled);
  bool Show(int item, bool isShown);
  bool SetFont(const wxFont& font) override;
  bool AcceptsFocus() const override { return false; }  // its buttons do

 private:
  bool Has(int item) const { return item >= 0 && item < GetCount(); }
  void TellOfChoice();

  std::vector<wxRadioButton*> m_buttons;

  wxDECLARE_DYNAMIC_CLASS(wxExRadioBox);
};
