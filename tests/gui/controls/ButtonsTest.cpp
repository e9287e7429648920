/*
 * Checks the pictures drawn for buttons and the behaviour of a real toggle button. The drawing
 * tests build bitmaps from a small red icon and read single pixels or count the visible ones. The
 * toggle test shows a frame on the screen and operates it with simulated mouse and keys, then
 * waits until the events have arrived. WindowTest supplies the frame and the waiting.
 */
#include <wx/frame.h>
#include <wx/image.h>
#include <wx/settings.h>

#include "gui/Pictures.h"
#include "gui/controls/BitmapEffects.h"
#include "gui/controls/RookButton.h"
#include "support/Screen.h"
#include "support/toolkit/WindowTest.h"

namespace {

using Buttons = support::WindowTest;

wxColour At(const wxBitmap& bitmap, int x, int y) {
  const wxImage image = bitmap.ConvertToImage();
  if (image.IsTransparent(x, y)) return wxTransparentColour;
  return {image.GetRed(x, y), image.GetGreen(x, y), image.GetBlue(x, y)};
}

std::string Of(const wxColour& colour) { return colour.GetAsString(wxC2S_HTML_SYNTAX).utf8_string(); }
// Expected colours are asked of the system, so the tests hold under different themes.
std::string Of(wxSystemColour colour) { return Of(wxSystemSettings::GetColour(colour)); }

// A red square from 2 to 5, on magenta that is transparent in one of the two ways.
wxBitmap Icon(bool byAlpha) {
  wxImage image(8, 8);
  image.SetRGB(wxRect(0, 0, 8, 8), 255, 0, 255);
  image.SetRGB(wxRect(2, 2, 4, 4), 255, 0, 0);
  image.SetMaskColour(255, 0, 255);
  // InitAlpha turns the mask into an alpha channel and removes it, so the icon has one or the
  // other.
  if (byAlpha) image.InitAlpha();
  return image;
}

// Counts the pixels that are not fully transparent. The bitmap must have an alpha channel, since
// GetAlpha gives null without one.
int CountInk(const wxBitmap& bitmap) {
  const wxImage image = bitmap.ConvertToImage();
  return static_cast<int>(std::count_if(image.GetAlpha(), image.GetAlpha() + image.GetWidth() * image.GetHeight(),
                                        [](int alpha) { return alpha > 0; }));
}

}  // namespace

TEST_F(Buttons, FacesShowTheirStateWithMasksAndWithAlpha) {
  for (const bool byAlpha : {false, true}) {
    // The 8 by 8 icon is centred at offset 4, so its red square covers 6 to 9: (8, 8) is red, and
    // (4, 4) belongs to its transparent ground.
    const StateBitmaps raised = CreateButtonStateBitmaps({16, 16}, Icon(byAlpha), RaisedFace);
    EXPECT_EQ(Of(At(raised[0], 8, 8)), "#FF0000");
    EXPECT_EQ(Of(At(raised[0], 4, 4)), Of(wxSYS_COLOUR_BTNFACE)) << "the icon's ground does not show";
    EXPECT_EQ(Of(At(raised[0], 0, 5)), Of(wxSYS_COLOUR_BTNHIGHLIGHT));
    EXPECT_EQ(Of(At(raised[0], 14, 5)), Of(wxSYS_COLOUR_BTNSHADOW));
    EXPECT_EQ(Of(At(raised[0], 5, 15)), Of(wxSYS_COLOUR_3DDKSHADOW));
    // State 1 is the pressed one: the dark edge, at the bottom in state 0, is now at the top.
    EXPECT_EQ(Of(At(raised[1], 5, 0)), Of(wxSYS_COLOUR_3DDKSHADOW));
    EXPECT_EQ(Of(At(raised[4], 5, 5)), Of(wxSYS_COLOUR_GRAYTEXT)) << "disabled";
    EXPECT_EQ(Of(At(raised[4], 9, 9)), Of(wxSYS_COLOUR_BTNHIGHLIGHT));

    const StateBitmaps flat = CreateButtonStateBitmaps({16, 16}, Icon(byAlpha), FlatFace | GreyAtRest);
    // With GreyAtRest the red turns grey in state 0 and keeps its colour in state 6.
    EXPECT_EQ(Of(At(flat[0], 8, 8)), "#939393");
    EXPECT_EQ(Of(At(flat[0], 4, 4)), Of(wxSYS_COLOUR_BTNFACE));
    EXPECT_EQ(Of(At(flat[6], 8, 8)), "#FF0000");
  }
  // GreyAtRest alone names no face to draw, so the bitmap is not valid.
  EXPECT_FALSE(CreateButtonStateBitmaps({16, 16}, Icon(true), GreyAtRest)[0].IsOk());
  EXPECT_EQ(Of(GreyOfColour(*wxWHITE)), "#FFFFFF");
}

TEST_F(Buttons, AnIconWithoutAnOutlineCannotLookDisabled) {
  wxBitmap icon = CopyBitmap(Icon(false)), disabled;
  EXPECT_TRUE(CopyMask(Icon(false)));
  // CopyBitmap leaves the mask behind, so the copy has no outline to work from.
  EXPECT_FALSE(CopyMask(icon));
  FillBitmap(icon, *wxBLUE);
  EXPECT_FALSE(CreateDisabledBitmap(disabled, icon));
  // Despite the failure the output is filled, with the unchanged blue picture.
  EXPECT_EQ(Of(At(disabled, 0, 0)), "#0000FF");
}

TEST_F(Buttons, ALabelIsWholeAndItsMnemonicUnderlined) {
  const auto ink = [&](const char* label) { return CountInk(CreateLabelBitmap({}, label, frame->GetFont())); };
  EXPECT_GT(ink("E&xit"), ink("Exit"));
  // An ampersand at the end has no letter to underline and is not drawn.
  EXPECT_EQ(ink("Exit&"), ink("Exit"));
  const wxBitmap below = CreateLabelBitmap(Icon(false), "gypsy", frame->GetFont(), LabelLayout::Below, {0, 9});
  // The letters g, y and p reach below the line, so a label cut off there would lose ink. The 16
  // are the icon's 4 by 4 red pixels.
  EXPECT_EQ(CountInk(below), ink("gypsy") + 16);
}

TEST_F(Buttons, AToggleFlipsWhenItIsClickedAndOnlyThen) {
  auto* button = new wxRookButton(new wxWindow(frame, wxID_ANY), 7, Icon(true), {0, 0}, {40, 40});
  button->SetToggleMode(true);
  std::string clicks;
  // The button sits in a child window, but command events travel up to the frame. The state is
  // read inside the handler, so it must have flipped before the event is sent.
  frame->Bind(
      wxEVT_BUTTON, [&](wxCommandEvent&) { clicks += button->IsPressed() ? "in " : "out "; }, 7);
  frame->Move(0, 0);
  frame->Show();
  // Input sent before the button is really on the screen would miss it.
  ASSERT_TRUE(Until([] { return !support::Screenshot().FindSpots(0xFF0000, 4).empty(); }));

  // The first press is let go at 90 90, outside the 40 by 40 button, and must not count; only the
  // click after it gives "in ".
  support::Operate("mousemove 20 20 mousedown 1 mousemove 90 90 mouseup 1 mousemove 20 20 click 1");
  ASSERT_TRUE(Until([&] { return !clicks.empty(); }));
  support::Operate("key space");
  ASSERT_TRUE(Until([&] { return clicks == "in out "; })) << clicks;
  button->SetLocked(true);
  support::Operate("click --repeat 2 1");
  // Once locked, the button still goes in and reports each click, but the second click does not
  // bring it out again.
  EXPECT_TRUE(Until([&] { return clicks == "in out in in "; })) << clicks;
  button->SetToggleMode(false);
  EXPECT_FALSE(button->IsPressed());
}

TEST_F(Buttons, EveryPictureCanBeSeen) {
  // The loop ends at OutputView, so a picture placed after it in the enumeration would not be
  // tested.
  for (int picture = 0; picture <= static_cast<int>(gui::Picture::OutputView); ++picture) {
    EXPECT_GT(CountInk(gui::Draw(static_cast<gui::Picture>(picture)).GetBitmap(wxDefaultSize)), 30) << picture;
  }
}
