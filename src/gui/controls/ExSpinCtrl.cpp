#include "gui/controls/ExSpinCtrl.h"

#include <wx/sizer.h>
#include <wx/spinbutt.h>
#include <wx/textctrl.h>
#include <wx/valtext.h>

#include <charconv>

#include "gui/Style.h"

wxExSpinCtrl::wxExSpinCtrl(wxWindow* parent, wxWindowID id, const wxPoint& position, const wxSize& size, int minimum,
                           int maximum, int initialValue)
    : wxControl(parent, id, position, size, wxBORDER_NONE | wxTAB_TRAVERSAL, wxDefaultValidator, "control") {
  m_text = new wxTextCtrl(this, wxID_ANY, std::to_string(initialValue), wxDefaultPosition, wxDefaultSize,
                          wxTE_PROCESS_ENTER, wxTextValidator(wxFILTER_NUMERIC), "text");
  const auto widthOf = [&](int number) { return m_text->GetSizeFromText(std::to_string(number)).x; };
  m_text->SetMinSize({std::max(widthOf(minimum), widthOf(maximum)), wxDefaultCoord});
  m_spin = new wxSpinButton(this, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxSP_VERTICAL | wxSP_ARROW_KEYS);
  m_spin->SetRange(minimum, maximum);
  m_spin->SetValue(initialValue);

  auto* row = new wxBoxSizer(wxHORIZONTAL);
  row->Add(m_text, wxSizerFlags(1).Expand());
  row->Add(m_spin, wxSizerFlags().Expand().Border(wxLEFT, 1));
  SetSizer(row);
  wxSize least = row->GetMinSize();
  least.IncTo(size);
  SetInitialSize(least);

  m_text->Bind(wxEVT_TEXT, &wxExSpinCtrl::OnText, this);
  m_spin->Bind(wxEVT_SPIN, [this](wxSpinEvent& event) {
    Write(event.GetPosition());
    event.Skip();
  });
}

int wxExSpinCtrl::GetValue() const { return m_spin->GetValue(); }

void wxExSpinCtrl::SetValue(int value) {
  m_spin->SetValue(value);
  Write(value);
}

void wxExSpinCtrl::SetEditable(bool isEditable) {
  m_spin->Enable(isEditable);
  m_text->SetEditable(isEditable);
  gui::SetGround(*this, isEditable ? *wxWHITE : gui::FaceColour());
}

bool wxExSpinCtrl::Enable(bool isEnabled) {
  m_text->Enable(isEnabled);
  m_spin->Enable(isEnabled);
  return true;
}

bool wxExSpinCtrl::SetBackgroundColour(const wxColour& colour) {
  m_text->SetBackgroundColour(colour);
  m_text->Refresh();
  return true;
}

bool wxExSpinCtrl::SetForegroundColour(const wxColour& colour) { return m_text->SetForegroundColour(colour); }

void wxExSpinCtrl::Write(int value) {
  m_isWriting = true;
  m_text->SetValue(std::to_string(value));
  m_isWriting = false;
}

void wxExSpinCtrl::OnText(wxCommandEvent& event) {
  if (!m_isWriting) {
    const std::string text = m_text->GetValue().utf8_string();
    int value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    m_spin->SetValue(value);
  }
  event.SetId(GetId());
  event.Skip();
}
