#include "gui/controls/BitmapEffects.h"

#include <wx/dcmemory.h>
#include <wx/image.h>
#include <wx/settings.h>
#include <wx/utils.h>
#include <wx/window.h>

#include <algorithm>
#include <cmath>
#include <span>

namespace {

unsigned char Grey(int red, int green, int blue) {
  static const double scale = 1 / static_cast<double>(std::sqrt(3.0F));
  return static_cast<unsigned char>(std::lround(std::sqrt(red * red + green * green + blue * blue) * scale));
}

// A mask becomes alpha.
wxImage ImageWithAlpha(const wxBitmap& bitmap) {
  wxImage image = bitmap.ConvertToImage();
  if (!image.HasAlpha()) image.InitAlpha();
  return image;
}

std::span<unsigned char> AlphaOf(const wxImage& image) {
  return {image.GetAlpha(), static_cast<std::size_t>(image.GetWidth() * image.GetHeight())};
}

wxBitmap TransparentBitmap(wxSize size) {
  size.IncTo({1, 1});
  wxImage image(size);
  image.InitAlpha();
  std::ranges::fill(AlphaOf(image), wxALPHA_TRANSPARENT);
  return image;
}

wxBitmap Silhouette(const wxImage& icon, wxSystemColour systemColour) {
  const wxColour colour = wxSystemSettings::GetColour(systemColour);
  wxImage silhouette = icon.Copy();
  silhouette.SetRGB(wxRect(icon.GetSize()), colour.Red(), colour.Green(), colour.Blue());
  return silhouette;
}

wxSize MeasureLabel(wxString label, const wxFont& font) {
  wxBitmap scratch(1, 1);
  wxMemoryDC context(scratch);
  context.SetFont(font);
  label.Replace("&", "", false);
  return context.GetTextExtent(label);
}

}  // namespace

bool PointInRect(wxPoint point, const wxRect& rectangle) { return rectangle.Contains(point); }

bool IsMouseInWindow(const wxWindow& window) { return PointInRect(wxGetMousePosition(), window.GetScreenRect()); }

wxColour GreyOfColour(const wxColour& colour) {
  const unsigned char grey = Grey(colour.Red(), colour.Green(), colour.Blue());
  return {grey, grey, grey};
}

wxBitmap CreateGreyBitmap(const wxBitmap& bitmap) {
  const wxImage image = ImageWithAlpha(bitmap);
  unsigned char* pixel = image.GetData();
  for (int left = image.GetWidth() * image.GetHeight(); left > 0; --left) {
    pixel = std::fill_n(pixel, 3, Grey(pixel[0], pixel[1], pixel[2]));
  }
  return image;
}

wxBitmap CopyBitmap(const wxBitmap& source) {
  if (!source.IsOk()) return {};
  wxBitmap copy = source.GetSubBitmap(wxRect(source.GetSize()));
  copy.SetMask(nullptr);
  return copy;
}

void FillBitmap(wxBitmap& bitmap, const wxColour& colour) {
  wxMemoryDC context(bitmap);
  context.SetBackground(colour);
  context.Clear();
}

std::unique_ptr<wxMask> CopyMask(const wxBitmap& bitmap) {
  return bitmap.GetMask() ? std::make_unique<wxMask>(*bitmap.GetMask()) : nullptr;
}

bool CreateDisabledBitmap(wxBitmap& target, const wxBitmap& icon) {
  const wxImage image = ImageWithAlpha(icon);
  if (std::ranges::min(AlphaOf(image)) == wxALPHA_OPAQUE) {
    target = CopyBitmap(icon);
    return false;
  }
  target = TransparentBitmap(icon.GetSize());
  wxMemoryDC context(target);
  context.DrawBitmap(Silhouette(image, wxSYS_COLOUR_BTNHIGHLIGHT), 0, 0);
  context.DrawBitmap(Silhouette(image, wxSYS_COLOUR_GRAYTEXT), -1, -1);
  return true;
}

void DrawTextWithMnemonic(wxDC& context, const wxString& text, int x, int y) {
  wxString rest;
  const wxString before = text.BeforeFirst('&', &rest), mnemonic = rest.Left(1);
  context.DrawText(before, x, y);
  if (mnemonic.empty()) return;
  x += context.GetTextExtent(before).x;
  context.DrawText(rest.Mid(1), x + context.GetTextExtent(mnemonic).x, y);
  const wxDCFontChanger underlining(context, context.GetFont().Underlined());
  context.DrawText(mnemonic, x, y);
}

wxBitmap CreateLabelBitmap(const wxBitmap& icon, const wxString& label, const wxFont& font, const wxColour& textColour,
                           LabelLayout layout, wxSize gap) {
  const wxSize picture = icon.IsOk() ? icon.GetSize() : wxSize(), text = MeasureLabel(label, font);
  const bool isBelow = layout == LabelLayout::Below;
  const wxSize all = isBelow ? wxSize(std::max(picture.x, text.x), picture.y + gap.y + text.y)
                             : wxSize(picture.x + gap.x + text.x, std::max(picture.y, text.y));
  const auto place = [&](wxSize part, wxSize offset) {
    return isBelow ? wxPoint((all.x - part.x) / 2, offset.y) : wxPoint(offset.x, (all.y - part.y) / 2);
  };
  wxBitmap target = TransparentBitmap(all);
  wxMemoryDC context(target);
  if (icon.IsOk()) context.DrawBitmap(icon, place(picture, {}), true);
  context.SetFont(font);
  context.SetTextForeground(textColour);
  const wxPoint corner = place(text, picture + gap);
  DrawTextWithMnemonic(context, label, corner.x, corner.y);
  return target;
}

wxBitmap CreateLabelBitmap(const wxBitmap& icon, const wxString& label, const wxFont& font, LabelLayout layout,
                           wxSize gap) {
  return CreateLabelBitmap(icon, label, font, wxSystemSettings::GetColour(wxSYS_COLOUR_WINDOWTEXT), layout, gap);
}
