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

// Sets the background of a field, and a colour in which its text can be read on that in every theme.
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

// Turns a length that suits the usual font into one that suits the window's font. It grows with the font, and never
// gets smaller than it was.
inline int Scaled(const wxWindow& window, int pixels) {
  constexpr int usualLineHeight = 18;
  return std::max(pixels, pixels * window.GetCharHeight() / usualLineHeight);
}

}  // namespace gui
