#pragma once

#include <wx/bitmap.h>

#include <memory>

class wxDC;
class wxFont;
class wxWindow;

// What the faces of buttons are made of. An icon may be transparent by a mask or by an alpha channel; the transparent
// bitmaps that are made here have an alpha channel.

bool PointInRect(wxPoint point, const wxRect& rectangle);
bool IsMouseInWindow(const wxWindow& window);

wxColour GreyOfColour(const wxColour& colour);
wxBitmap CreateGreyBitmap(const wxBitmap& bitmap);  // what was transparent stays so
wxBitmap CopyBitmap(const wxBitmap& source);        // without its mask
void FillBitmap(wxBitmap& bitmap, const wxColour& colour);
std::unique_ptr<wxMask> CopyMask(const wxBitmap& bitmap);  // null when it has none

// Draws the icon's outline, embossed. An icon without a transparent part has no outline: then the target becomes a copy
// of the icon, and the function returns false.
bool CreateDisabledBitmap(wxBitmap& target, const wxBitmap& icon);

// The character behind the first "&" is underlined.
void DrawTextWithMnemonic(wxDC& context, const wxString& text, int x, int y);

// Icon and label on a transparent ground. Either may be empty.
enum class LabelLayout { Right, Below };
wxBitmap CreateLabelBitmap(const wxBitmap& icon, const wxString& label, const wxFont& font, const wxColour& textColour,
                           LabelLayout layout = LabelLayout::Right, wxSize gap = {});
wxBitmap CreateLabelBitmap(const wxBitmap& icon, const wxString& label, const wxFont& font,
                           LabelLayout layout = LabelLayout::Right, wxSize gap = {});  // in the colour of all texts
