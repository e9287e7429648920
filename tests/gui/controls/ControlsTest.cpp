/*
 * Builds a radio box, a spin control, a grid table of doubles and a link, and reads back their
 * values, child windows and events. Real pointer clicks go through support::Operate; their effects
 * arrive later, so such tests poll with Until.
 */
#include <wx/frame.h>
#include <wx/radiobut.h>
#include <wx/spinbutt.h>
#include <wx/textctrl.h>

#include "gui/controls/ExRadioBox.h"
#include "gui/controls/ExSpinCtrl.h"
#include "gui/controls/GridFloatTable.h"
#include "gui/controls/HyperLink.h"
#include "support/Screen.h"
#include "support/toolkit/WindowTest.h"

namespace {

using Controls = support::WindowTest;

// The index counts in the parent's list of children. A child of another class throws
// std::bad_cast, so a changed layout fails the test at once.
template <class Child>
Child& ChildOf(const wxWindow& parent, std::size_t index) {
  return dynamic_cast<Child&>(*parent.GetChildren()[index]);
}

}  // namespace

TEST_F(Controls, ARadioBoxTellsOfAChoiceAndKnowsOnlyItsItems) {
  auto* box = wxDynamicCast(wxCreateDynamicObject("wxExRadioBox"), wxExRadioBox);
  ASSERT_TRUE(box->Create(frame, 7, "Settings", wxDefaultPosition, wxDefaultSize, wxSplit("New,Current", ',')));
  // Two items have the indices 0 and 1, so 2 is out of range and leaves "New" selected.
  box->SetSelection(2);
  EXPECT_EQ(box->GetStringSelection(), "New");
  EXPECT_EQ(box->GetString(-1), "");
  EXPECT_EQ(box->FindString("Current"), 1);
  EXPECT_EQ(box->FindString("Old"), -1);

  int chosen = -1;
  frame->Bind(
      wxEVT_RADIOBOX, [&](wxCommandEvent& event) { chosen = event.GetSelection(); }, 7);
  frame->Show();
  // Each poll asks for the position anew and clicks again, since the window may not be in place at
  // the first try.
  EXPECT_TRUE(Until([&] {
    const wxPoint place = ChildOf<wxRadioButton>(*box, 1).GetScreenPosition() + wxPoint(10, 10);
    support::Operate("mousemove " + std::to_string(place.x) + ' ' + std::to_string(place.y) + " click 1");
    return chosen == 1;
  }));
}

TEST_F(Controls, ASpinControlTellsOnceOfEachChange) {
  auto* control = new wxExSpinCtrl(frame, 7, wxDefaultPosition, {50, 20}, 0, 255, 12);
  auto& text = ChildOf<wxTextCtrl>(*control, 0);
  auto& spin = ChildOf<wxSpinButton>(*control, 1);
  wxString changes;
  frame->Bind(
      wxEVT_TEXT, [&](wxCommandEvent& event) { changes << event.GetString() << '=' << control->GetValue() << ' '; }, 7);
  // The empty text counts as 0, and 999 is held at the upper limit of 255 while the event still
  // carries the text as typed.
  for (const char* typed : {"34", "", "999"}) text.SetValue(typed);
  control->SetValue(5);
  // Setting the button from code sends no spin event, so the one a person's click would cause is
  // made by hand below.
  spin.SetValue(6);
  wxSpinEvent spun(wxEVT_SPIN, spin.GetId());
  spun.SetPosition(6);
  spin.ProcessWindowEvent(spun);
  EXPECT_EQ(changes, "34=34 =0 999=255 5=5 6=6 ");

  control->SetEditable(false);
  EXPECT_FALSE(text.IsEditable());
  EXPECT_FALSE(spin.IsEnabled());
}

TEST_F(Controls, ATableOfNumbersKeepsItsFormatAndItsSize) {
  const struct {
    int width, precision;
    const char* text;
  } cases[] = {{-1, 2, "1.500000"}, {8, -1, "       2"}, {8, 2, "    1.50"}, {2, 2, "1.50"}};
  // A width or precision of -1 is left out of the format. The width is only a minimum: "1.50"
  // keeps its four characters in a width of 2.
  for (const auto& [width, precision, text] : cases) {
    wxGridFloatTable table(2, 3, width, precision);
    table.SetValueAsDouble(1, 2, 1.5);
    EXPECT_EQ(table.GetValue(1, 2), text);
    // The numbers lie row by row, so row 1, column 2 of three columns is element 1 * 3 + 2 = 5.
    EXPECT_EQ((*static_cast<double**>(table.GetValueAsCustom(0, 0, "")))[5], 1.5);
  }
  auto* grid = new wxGrid(frame, wxID_ANY);
  grid->AssignTable(new wxGridFloatTable(2, 3));
  grid->AppendRows(1);
  EXPECT_EQ(grid->GetNumberRows(), 3);
  EXPECT_EQ(grid->GetTable()->GetNumberRows(), 2);
  EXPECT_EQ(grid->GetCellValue(2, 2), "0.000000");
}

TEST_F(Controls, ALinkHandsItsAddressOverAsItIs) {
  const support::TemporaryFolder folder;
  std::filesystem::permissions(folder.Write("xdg-open", "#!/bin/sh\necho \"$#:$1\" >>\"$0.calls\"\n"),
                               std::filesystem::perms::owner_all);
  wxSetEnv("PATH", folder / "" + ":" + getenv("PATH"));
  auto* link = new wxHyperLink(new wxWindow(frame, wxID_ANY), wxID_ANY, "http://a/b c;$(d)");
  link->SetURL("/bin/true");
  frame->Move(0, 0);
  frame->Show();
  EXPECT_TRUE(Until([&] {
    return link->GetForegroundColour() == link->GetVisitedColour() || !support::Operate("mousemove 20 8 click 1");
  }));
  link->SetURL("");
  support::Operate("click 1");
  EXPECT_TRUE(Until([&] { return folder.Read("xdg-open.calls").starts_with("1:http://a/b c;$(d)\n"); }));
}
