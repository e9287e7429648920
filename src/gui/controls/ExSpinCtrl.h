#pragma once

#include <wx/control.h>

class wxSpinButton;
class wxTextCtrl;

// A whole number, typed or spun. For each change its parent gets one text event with this control's id.
class wxExSpinCtrl : public wxControl {
 public:
  // The size is a minimum: the digits of the range, and the toolkit's buttons, always have room.
  wxExSpinCtrl(wxWindow* parent, wxWindowID id, const wxPoint& position, const wxSize& size, int minimum, int maximum,
               int initialValue);

  int GetValue() const;  // within the range, whatever was typed
  void SetValue(int value);
  void SetEditable(bool isEditable);
  bool Enable(bool isEnabled = true) override;
  bool SetBackgroundColour(const wxColour& colour) override;  // these two are for the text
  bool SetForegroundColour(const wxColour& colour) override;
  bool AcceptsFocus() const override { return false; }  // its parts do

 private:
  void Write(int value);
  void OnText(wxCommandEvent& event);

  wxTextCtrl* m_text = nullptr;
  wxSpinButton* m_spin = nullptr;
  bool m_isWriting = false;
};
