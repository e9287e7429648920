#pragma once

#include <wx/bitmap.h>

#include <memory>

class wxDC;
class wxFont;
class wxWindow;

// What the faces of buttons are made of. An icon may be transparent by a mask or by alpha; what is made here is so by
// alpha.

bool PointInRect(wxPoint point, const wxRect& rectangle);
bool IsMouseInWindow(const wxWindow& window);

wxColour GreyOfColour(const wxColour& colour);
wxBitmap CreateGreyBitmap(const wxBitmap& bitmap);  // what was transparent stays so
wxBitmap CopyBitmap(const wxBitmap& source);        // without its mask
void FillBitmap(wxBitmap& bitmap, const wxColour& colour);
std::unique_ptr<wxMask> CopyMask(const wxBitmap& bitmap);  // null when it has none

// The icon's outline, embossed. An icon without anything transparent has none: false, and the target is its copy.
bool CreateDisabledBitmap(wxBitmap& target, const wxBitmap& icon);

// The character behind the first "&" is underlined.
void DrawTextWithMnemonic(wxDC& context, const wxString& text, int x, int y);

// Icon and label on a transparent ground. Either may be empty.
enum class LabelLayout { Right, Below };
wxBitmap CreateLabelBitmap(const wxBitmap& icon, const wxString& label, const wxFont& font, const wxColour& textColour,
                           LabelLayout layout = LabelLayout::Right, wxSize gap = {});
wxBitmap CreateLabelBitmap(const wxBitmap& icon, const wxString& label, const wxFont& font,
                           LabelLayout layout = LabelLayout::Right, wxSize gap = {});  // in the colour of all texts
