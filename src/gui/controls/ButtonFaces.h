#pragma once

#include <wx/bitmap.h>
#include <wx/colour.h>

#include <array>

class wxFont;

// The pictures of a button: one for each of its states, released and pressed in.

enum class ButtonState { Normal, Selected, Disabled, Hover };  // selected: while the mouse button is held on it
using StateBitmaps = std::array<wxBitmap, 8>;
constexpr std::size_t StateIndex(ButtonState state, bool isDown) {
  return 2 * static_cast<std::size_t>(state) + isDown;
}

enum ButtonStyle {
  OwnFaces = 1,  // whoever makes the button gives it its pictures
  RaisedFace = 2,
  FlatFace = 4,
  GreyAtRest = 8,  // the icon of a flat button is grey until the pointer is on it
};

struct FacePalette {
  wxColour outerTopLeft, innerTopLeft, fill, innerBottomRight, outerBottomRight;
};
wxBitmap DrawButtonFace(wxSize size, const FacePalette& palette, const wxBitmap& icon, wxPoint offset = {});

// The default size is that of the icon, or of the label. A style that is neither raised nor flat gives no pictures.
StateBitmaps CreateButtonStateBitmaps(wxSize size, const wxBitmap& icon, int style);

// Of the lit edges of tabs, and of the line on which they stand.
wxColour GetTabEdgeColour();
StateBitmaps CreateTabStateBitmaps(wxSize size, const wxString& label, const wxFont& font);
