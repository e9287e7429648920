#pragma once

#include <wx/colour.h>
#include <wx/font.h>
#include <wx/settings.h>
#include <wx/window.h>

#include <algorithm>

#include "gui/content/Cells.h"

namespace gui {

inline wxColour ToToolkit(Colour colour) { return {colour.red, colour.green, colour.blue}; }
inline wxColour FaceColour() { return wxSystemSettings::GetColour(wxSYS_COLOUR_BTNFACE); }

// Of a field, whose text can then be read in every theme.
inline void SetGround(wxWindow& field, const wxColour& ground) {
  field.SetBackgroundColour(ground);
  field.SetForegroundColour(ground.GetLuminance() > 0.5 ? *wxBLACK : *wxWHITE);
}

// The desktop's font in another size.
inline wxFont FontOf(int points) {
  wxFont font = wxSystemSettings::GetFont(wxSYS_DEFAULT_GUI_FONT);
  font.SetPointSize(points);
  return font;
}

// A length that suits the usual font, for the one that the window has: it grows with it, and never shrinks.
inline int Scaled(const wxWindow& window, int pixels) {
  constexpr int usualLineHeight = 18;
  return std::max(pixels, pixels * window.GetCharHeight() / usualLineHeight);
}

}  // namespace gui
