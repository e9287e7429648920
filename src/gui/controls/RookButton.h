#pragma once

#include <wx/bmpbuttn.h>

#include "gui/controls/ButtonFaces.h"

// A button that is all picture, and can stay pressed in. Each click, by mouse or key, reaches its parent as that of any
// button; a toggle has flipped by then.
class wxRookButton : public wxBitmapButton {
 public:
  wxRookButton(wxWindow* parent, wxWindowID id, const wxBitmap& icon, const wxPoint& position = wxDefaultPosition,
               const wxSize& size = wxDefaultSize, int style = RaisedFace,
               const wxValidator& validator = wxDefaultValidator, const wxString& name = "button",
               bool acceptsFocus = true);

  void SetStateBitmap(const wxBitmap& bitmap, ButtonState state, bool isDown);
  const wxBitmap& GetStateBitmap(ButtonState state, bool isDown) const { return m_bitmaps[StateIndex(state, isDown)]; }
  void SetStateBitmaps(const StateBitmaps& bitmaps);
  void SetButtonBitmap(const wxBitmap& icon, const wxSize& size, int style);

  void SetPressed(bool isPressed);
  bool IsPressed() const { return m_isPressed; }
  void SetToggleMode(bool isToggle);  // switching it off releases the button
  bool IsToggleMode() const { return m_isToggle; }
  void SetHoverEnabled(bool hasHover);
  bool IsHoverEnabled() const { return m_hasHover; }
  void SetLocked(bool isLocked) { m_isLocked = isLocked; }  // no click releases it then, only the program
  bool IsLocked() const { return m_isLocked; }
  void SetOption(bool hasOption) { m_hasOption = hasOption; }  // means nothing to the button itself
  bool HasOption() const { return m_hasOption; }

  bool AcceptsFocus() const override { return m_acceptsFocus && IsShown() && IsEnabled(); }

 private:
  void OnClick(wxCommandEvent& event);
  void ApplyBitmaps();

  StateBitmaps m_bitmaps;
  bool m_acceptsFocus;
  bool m_isPressed = false, m_isToggle = false, m_hasHover = false, m_isLocked = false, m_hasOption = false;
};

// One of a row of tabs. The one that is pressed in stands out, with a bold label.
class wxTabButton : public wxRookButton {
 public:
  wxTabButton(wxWindow* parent, wxWindowID id, const wxString& label, const wxFont& font,
              const wxPoint& position = wxDefaultPosition, const wxSize& size = wxDefaultSize);
};
