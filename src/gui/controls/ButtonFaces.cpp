#include "gui/controls/ButtonFaces.h"

#include <wx/dcmemory.h>
#include <wx/settings.h>

#include "gui/controls/BitmapEffects.h"

namespace {

enum Shade { Highlight, Face, Mid, Shadow, Dark };

wxColour ColourOf(Shade shade) {
  const wxColour highlight = wxSystemSettings::GetColour(wxSYS_COLOUR_BTNHIGHLIGHT);
  const wxColour face = wxSystemSettings::GetColour(wxSYS_COLOUR_BTNFACE);
  const auto mean = [](int a, int b) { return static_cast<unsigned char>((a + b) / 2); };
  switch (shade) {
    case Highlight: return highlight;
    case Face: return face;
    case Shadow: return wxSystemSettings::GetColour(wxSYS_COLOUR_BTNSHADOW);
    case Dark: return wxSystemSettings::GetColour(wxSYS_COLOUR_3DDKSHADOW);
    case Mid: break;
  }
  return {mean(highlight.Red(), face.Red()), mean(highlight.Green(), face.Green()),
          mean(highlight.Blue(), face.Blue())};
}

using Shades = std::array<Shade, 5>;  // in the order of a palette
constexpr Shades raised{Highlight, Face, Face, Shadow, Dark}, sunken{Dark, Shadow, Face, Face, Highlight},
    sunkenAndLit{Dark, Shadow, Mid, Face, Highlight};
constexpr Shades level{Face, Face, Face, Face, Face}, lifted{Highlight, Face, Face, Face, Shadow},
    dented{Shadow, Face, Face, Face, Highlight}, dentedAndLit{Shadow, Face, Mid, Face, Highlight};
constexpr Shades raisedLook[] = {raised, sunkenAndLit, sunken, sunkenAndLit, raised, sunken, raised, sunken};
constexpr Shades flatLook[] = {level, dentedAndLit, dented, dented, level, dented, lifted, dented};

// A picture that is being drawn. Its lines are upright or level, and hold both of their ends.
class Canvas {
 public:
  Canvas(wxSize size, const wxColour& ground) : m_bitmap(size, 24), m_context(m_bitmap) {
    m_context.SetPen(*wxTRANSPARENT_PEN);
    Fill(ground, {0, 0}, {size.x - 1, size.y - 1});
  }
  void Fill(const wxColour& colour, wxPoint from, wxPoint to) {
    m_context.SetBrush(colour);
    m_context.DrawRectangle(wxRect(from, to));
  }
  void Centre(const wxBitmap& icon, wxPoint offset = {}) {
    if (icon.IsOk()) m_context.DrawBitmap(icon, offset + (m_bitmap.GetSize() - icon.GetSize()) / 2, true);
  }
  wxBitmap Finish() {
    m_context.SelectObject(wxNullBitmap);
    return m_bitmap;
  }

 private:
  wxBitmap m_bitmap;
  wxMemoryDC m_context;
};

// On many desktops a highlight can hardly be told from a face. A tab has a plain outline there.
bool IsThemeFlat() { return ColourOf(Highlight).GetLuminance() - ColourOf(Face).GetLuminance() < 0.1; }

// The one that is chosen stands higher than the others, and is open to what lies below it.
wxBitmap DrawTab(wxSize size, bool isChosen, const wxBitmap& label) {
  const int top = isChosen ? 0 : 2, right = size.x - 1, bottom = size.y - 1;
  Canvas canvas(size, ColourOf(Face));
  canvas.Centre(label);
  canvas.Fill(GetTabEdgeColour(), {0, top + 2}, {0, bottom});
  canvas.Fill(GetTabEdgeColour(), {1, top + 1}, {1, top + 1});
  canvas.Fill(GetTabEdgeColour(), {2, top}, {right - 2, top});
  canvas.Fill(ColourOf(Shadow), {right - 1, top}, {right - 1, bottom});
  canvas.Fill(ColourOf(IsThemeFlat() ? Shadow : Dark), {right, top + 2}, {right, bottom});
  if (!isChosen) canvas.Fill(GetTabEdgeColour(), {0, bottom}, {right, bottom});
  return canvas.Finish();
}

}  // namespace

wxBitmap DrawButtonFace(wxSize size, const FacePalette& palette, const wxBitmap& icon, wxPoint offset) {
  Canvas canvas(size, palette.fill);
  canvas.Centre(icon, offset);
  const auto border = [&](int inset, const wxColour& topLeft, const wxColour& bottomRight) {
    const int right = size.x - 1 - inset, bottom = size.y - 1 - inset;
    canvas.Fill(topLeft, {inset, inset}, {inset, bottom});
    canvas.Fill(topLeft, {inset, inset}, {right, inset});
    canvas.Fill(bottomRight, {inset, bottom}, {right, bottom});
    canvas.Fill(bottomRight, {right, inset}, {right, bottom});
  };
  border(0, palette.outerTopLeft, palette.outerBottomRight);
  border(1, palette.innerTopLeft, palette.innerBottomRight);
  return canvas.Finish();
}

StateBitmaps CreateButtonStateBitmaps(wxSize size, const wxBitmap& icon, int style) {
  if (!(style & (RaisedFace | FlatFace))) return {};
  size.SetDefaults(icon.GetSize());
  StateBitmaps icons;
  icons.fill(icon);
  for (const bool isDown : {false, true}) CreateDisabledBitmap(icons[StateIndex(ButtonState::Disabled, isDown)], icon);
  if ((style & FlatFace) && (style & GreyAtRest))
    icons[StateIndex(ButtonState::Normal, false)] = CreateGreyBitmap(icon);

  StateBitmaps faces;
  for (std::size_t i = 0; i < faces.size(); ++i) {
    const auto [a, b, c, d, e] = style & RaisedFace ? raisedLook[i] : flatLook[i];
    faces[i] = DrawButtonFace(size, {ColourOf(a), ColourOf(b), ColourOf(c), ColourOf(d), ColourOf(e)}, icons[i]);
  }
  return faces;
}

wxColour GetTabEdgeColour() { return ColourOf(IsThemeFlat() ? Shadow : Highlight); }

StateBitmaps CreateTabStateBitmaps(wxSize size, const wxString& label, const wxFont& font) {
  const wxBitmap normal = CreateLabelBitmap({}, label, font), bold = CreateLabelBitmap({}, label, font.Bold());
  wxBitmap embossed;
  CreateDisabledBitmap(embossed, normal);
  size.SetDefaults(bold.GetSize());
  const wxBitmap tab = DrawTab(size, false, normal), chosen = DrawTab(size, true, bold);
  return {tab, chosen, tab, chosen, DrawTab(size, false, embossed), DrawTab(size, true, embossed), tab, chosen};
}
