#include "gui/controls/ExRadioBox.h"

#include <wx/gbsizer.h>
#include <wx/radiobut.h>

wxIMPLEMENT_DYNAMIC_CLASS(wxExRadioBox, wxControl);

bool wxExRadioBox::Create(wxWindow* parent, wxWindowID id, const wxString& title, const wxPoint& position,
                          const wxSize& size, const wxArrayString& items, int majorDimension, int style,
                          const wxValidator& validator, const wxString& name) {
  if (!wxControl::Create(parent, id, position, size, wxBORDER_NONE | wxTAB_TRAVERSAL, validator, name)) return false;
  SetLabel(title);
  const int major = majorDimension > 0 ? majorDimension : static_cast<int>(items.size());
  auto* grid = new wxGridBagSizer;
  for (const wxString& item : items) {
    const int along = GetCount() % major, across = GetCount() / major;
    m_buttons.push_back(
        new wxRadioButton(this, wxID_ANY, item, wxDefaultPosition, wxDefaultSize, m_buttons.empty() ? wxRB_GROUP : 0));
    grid->Add(m_buttons.back(), style & wxRA_SPECIFY_ROWS ? wxGBPosition(along, across) : wxGBPosition(across, along));
  }
  SetSizer(grid);
  SetInitialSize(size);
  SetSelection(0);
  Bind(wxEVT_RADIOBUTTON, [this](wxCommandEvent&) { TellOfChoice(); });
  return true;
}

int wxExRadioBox::GetSelection() const {
  for (int item = 0; item < GetCount(); ++item) {
    if (m_buttons[item]->GetValue()) return item;
  }
  return wxNOT_FOUND;
}

void wxExRadioBox::SetSelection(int item) {
  if (Has(item)) m_buttons[item]->SetValue(true);
}

wxString wxExRadioBox::GetString(int item) const { return Has(item) ? m_buttons[item]->GetLabel() : wxString(); }

void wxExRadioBox::SetString(int item, const wxString& text) {
  if (!Has(item)) return;
  m_buttons[item]->SetLabel(text);
  Layout();
}

int wxExRadioBox::FindString(const wxString& text) const {
  for (int item = 0; item < GetCount(); ++item) {
    if (GetString(item) == text) return item;
  }
  return wxNOT_FOUND;
}

bool wxExRadioBox::Enable(int item, bool isEnabled) { return Has(item) && m_buttons[item]->Enable(isEnabled); }

bool wxExRadioBox::Show(int item, bool isShown) { return Has(item) && m_buttons[item]->Show(isShown); }

bool wxExRadioBox::SetFont(const wxFont& font) {
  for (wxRadioButton* button : m_buttons) button->SetFont(font);
  return wxControl::SetFont(font);
}

void wxExRadioBox::TellOfChoice() {
  wxCommandEvent choice(wxEVT_RADIOBOX, GetId());
  choice.SetEventObject(this);
  choice.SetInt(GetSelection());
  choice.SetString(GetStringSelection());
  ProcessWindowEvent(choice);
}
