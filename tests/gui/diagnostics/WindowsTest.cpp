/*
 * Runs the workspace with its panes and views, the message log, the frame geometry and the painted
 * sheets in a real frame. Panes builds a whole workspace, whose state its tests read from the
 * windows, the menu bar and the buttons together; the Windows tests start from a bare frame.
 * Layout, painting and the window manager do their work after a call returns, so results are
 * polled with Until, and a step that relies on an earlier one waits for it first.
 */
#include <wx/frame.h>
#include <wx/menu.h>
#include <wx/sizer.h>
#include <wx/textctrl.h>

#include "gui/controls/RookButton.h"
#include "gui/diagnostics/MessageLog.h"
#include "gui/diagnostics/NormalGeometry.h"
#include "gui/diagnostics/ScrolledView.h"
#include "gui/diagnostics/Sheets.h"
#include "gui/diagnostics/Workspace.h"
#include "support/Screen.h"
#include "support/toolkit/WindowTest.h"

using namespace gui;

namespace {

// FirstViewItem stands for the four ids 103 to 106 and FirstTab for 113 to 116, because the view's
// index is added to them. An id placed directly after either would collide with those of the other
// views.
enum Id { TreeItem = 101, LogItem, FirstViewItem, TreeToggle = 110, LogToggle, CloseLog, FirstTab };

class Panes : public support::WindowTest {
 protected:
  Panes() {
    frame->CreateStatusBar();
    log = new MessageLog(workspace->GetPaneParent(Pane::Log), {wxID_ANY, wxID_ANY, CloseLog, wxID_ANY},
                         [this] { workspace->ShowPane(Pane::Log, false); });
    for (wxWindow*& page : pages) page = new wxWindow(workspace->GetViewParent(), wxID_ANY);
    workspace->TakeOver({tree, log}, pages);
    auto* menu = new wxMenu;
    workspace->AppendMenuItems(*menu, "");
    frame->SetMenuBar(new wxMenuBar);
    frame->GetMenuBar()->Append(menu, "View");
    frame->SetSize(0, 0, 900, 700);
    frame->Show();
  }

  // Hands the event straight to the button, from where it travels up through the parents as after
  // a real click. No pointer is needed.
  void Click(int id) {
    wxCommandEvent click(wxEVT_BUTTON, id);
    frame->FindWindow(id)->ProcessWindowEvent(click);
  }

  // For the tree, the log and each view: whether it is shown, checked, and pressed in.
  std::string GetState() {
    // The three flags add up to 0 to 3. All off gives '-', all on gives 'x', and a sum of 1 or 2
    // gives '?', so any disagreement between window, menu and button shows up in the compared
    // string.
    const auto of = [&](const wxWindow* window, int item, int button) {
      const bool isPressed = static_cast<wxRookButton*>(frame->FindWindow(button))->IsPressed();
      return "-??x"[window->IsShown() + frame->GetMenuBar()->IsChecked(item) + isPressed];
    };
    std::string state{of(tree, TreeItem, TreeToggle), of(log, LogItem, LogToggle), ' '};
    for (int i = 0; i < 4; ++i) state += of(pages[i], FirstViewItem + i, FirstTab + i);
    return state;
  }

  // Must stay ahead of tree: members are initialised in the order of their declaration, and tree
  // asks the workspace for its parent.
  Workspace* workspace = new Workspace(
      *frame, {{201, 202}, {wxID_ANY, FirstTab, {TreeToggle, LogToggle}}, {TreeItem, LogItem}, FirstViewItem}, 1);
  wxWindow* tree = new wxWindow(workspace->GetPaneParent(Pane::Tree), wxID_ANY);
  MessageLog* log;
  std::array<wxWindow*, 4> pages;
};

using Windows = support::WindowTest;

}  // namespace

TEST_F(Panes, MenuBarAndWindowsStayInStep) {
  // Stored views count from 1, as the 4 for the last view at the end of this test shows. 9 names
  // none of the four, and the first is shown instead.
  workspace->SelectStoredView(9);
  EXPECT_EQ(GetState(), "-- x---");
  Click(TreeToggle);
  frame->ProcessCommand(LogItem);
  Click(FirstTab + 2);
  EXPECT_EQ(GetState(), "xx --x-");
  Click(FirstTab + 2);
  frame->ProcessCommand(FirstViewItem + 2);
  EXPECT_EQ(GetState(), "xx --x-") << "a view cannot be switched off";
  Click(CloseLog);
  frame->ProcessCommand(FirstViewItem + 3);
  EXPECT_EQ(GetState(), "x- ---x");
  EXPECT_EQ(workspace->GetStoredView(), 4);
}

TEST_F(Panes, ASashComesBackToWhereAPersonPutIt) {
  workspace->SetSash(Pane::Tree, 300);
  workspace->ShowPane(Pane::Tree, true);
  // The drag below aims at screen coordinates, so the layout must be finished and the window must
  // be on the screen before they are read.
  ASSERT_TRUE(
      Until([&] { return tree->GetSize().x == 300 && tree->GetSize().y > 500 && support::FindWindow("Test"); }));
  // Two pixels to the right of the tree's edge lies the sash. Dragging it by 200 moves it from 300
  // to 500.
  const std::string x = std::to_string(tree->GetScreenRect().GetRight() + 2);
  support::Operate("mousemove " + x + " 300 mousedown 1 mousemove_relative 200 0 mouseup 1");
  ASSERT_TRUE(Until([&] { return workspace->GetSash(Pane::Tree) == 500; })) << workspace->GetSash(Pane::Tree);

  // A frame of 400 has no room for a sash at 500, so the tree has to shrink. The chosen 500 must
  // outlast both this and the time in which another window is shown alone.
  frame->SetSize(400, 700);
  ASSERT_TRUE(Until([&] { return tree->GetSize().x < 400; }));
  workspace->ShowAlone(new wxWindow(workspace->GetViewParent(), wxID_ANY));
  EXPECT_FALSE(tree->IsShown() || pages[0]->IsShown());
  workspace->ShowAlone(nullptr);
  frame->SetSize(900, 700);
  EXPECT_TRUE(Until([&] { return tree->IsShown() && tree->GetSize().x == 500; }));

  // The function receives the extent that the pane divides, which for the log is the workspace's
  // height, and its result becomes the sash position.
  workspace->sashAtOpening = [](Pane, int extent) { return extent / 2; };
  workspace->ShowPane(Pane::Log, true);
  EXPECT_EQ(workspace->GetSash(Pane::Log), workspace->GetSize().y / 2);
}

TEST_F(Panes, TheLogKeepsWhatComesWhileItIsClosed) {
  log->AddLine("one");
  log->AddLine("two");
  EXPECT_TRUE(Until([&] { return log->GetTextCtrl().GetValue() == "one\ntwo\n"; }));
}

TEST_F(Panes, TheLogLosesItsOldestLinesWhenItHasTooMany) {
  // This makes 100002 lines: "one", "two", and 100000 from "three" to "last". Dropping the two
  // oldest leaves "three" at index 0 and "last" at 99999.
  log->AddLine("one\ntwo\nthree" + wxString('\n', 99999) + "last");
  const wxTextCtrl& text = log->GetTextCtrl();
  ASSERT_TRUE(Until([&] { return text.GetLineText(0) == "three"; })) << text.GetLineText(0);
  EXPECT_EQ(text.GetLineText(99999), "last");
}

TEST_F(Windows, AMaximisedWindowRemembersWhereItWas) {
  // Maximising is a request to the window manager, so one has to run for the whole test.
  const support::WindowManager manager;
  NormalGeometry geometry(*frame);
  // A placement joins the position of the outer frame with the size of the client area, so the two
  // are compared in this mixture.
  const auto isAt = [&](const wxRect& place) {
    return Until(
        [&] { return !frame->IsMaximized() && wxRect(frame->GetPosition(), frame->GetClientSize()) == place; });
  };
  // The flag alone could change before the size does. A width above 1000 cannot come from the
  // normal sizes used here, of which the widest is 500.
  const auto isMaximized = [&] { return Until([&] { return frame->IsMaximized() && frame->GetSize().x > 1000; }); };
  geometry.Set({30, 40, 500, 400});
  frame->Show();
  ASSERT_TRUE(Until([] { return support::FindWindow("Test").has_value(); }) && isAt({30, 40, 500, 400}));
  frame->Maximize();
  ASSERT_TRUE(isMaximized());
  EXPECT_EQ(geometry.Get(), (Placement{30, 40, 500, 400, true}));

  // Without the fifth value the placement is not maximised, so setting it also has to end the
  // maximised state.
  geometry.Set({100, 90, 300, 200});
  ASSERT_TRUE(isAt({100, 90, 300, 200}));
  // The rectangle given along with the flag is not visible yet; it must be remembered and come
  // back when the frame is restored.
  geometry.Set({30, 40, 500, 400, true});
  ASSERT_TRUE(isMaximized());
  EXPECT_EQ(geometry.Get(), (Placement{30, 40, 500, 400, true}));
  frame->Maximize(false);
  EXPECT_TRUE(isAt({30, 40, 500, 400}));
}

TEST_F(Windows, AWindowThatNeedsMoreRoomGetsAsMuchAsTheScreenHas) {
  const support::WindowManager manager;
  const Placement screen = GetVirtualScreen();
  NormalGeometry geometry(*frame);
  frame->Show();
  for (const int beyond : {-50, 50}) {
    frame->SetMinSize({screen.width + beyond, 100});
    geometry.Set({400, 40, 500, 400});
    // With -50 the minimum width is 50 less than the screen's, so the window moves left from 400
    // to 50 and just fits. With 50 it asks for more than there is and gets x = 0 and the screen's
    // width.
    const wxRect expected(std::max(-beyond, 0), 40, screen.width + std::min(beyond, 0), 400);
    EXPECT_TRUE(Until([&] { return wxRect(frame->GetPosition(), frame->GetClientSize()) == expected; }))
        << frame->GetPosition().x << ' ' << frame->GetClientSize().x;
  }
}

TEST_F(Windows, GridsPaintTheirColoursAndLineUp) {
  auto* view = new ScrolledView(frame);
  auto* table = new MarkerTable(view, {wxID_ANY, wxID_ANY, wxID_ANY}, {{"Marker"}});
  auto* sheet = new SensorSheet(table, {}, 1, 213);
  table->Add(sheet);
  view->SetContent(table);
  table->SetSpans({{"Camera", 2}}, {{"Port 2", 0}, {"Port 3", 2}});
  table->SetCells({{{"a"}}, {{"a marker with a long name", orange}}});
  sheet->SetCells({{{.bar = Bar{green}}}, {{.bar = Bar{red, 0.25, 0.75}}}});
  frame->SetSize(900, 300);
  frame->Show();

  std::vector<support::Area> names, frames, whites;
  // All three colours are taken from one screenshot, and only a picture with one area of each
  // counts, so a half-painted window is not measured.
  ASSERT_TRUE(Until([&] {
    const support::Screenshot screen;
    names = screen.FindSpots(0xFF8000, 20);
    frames = screen.FindSpots(0xFF0000);
    whites = screen.FindSpots(0xFFFFFF);
    return names.size() == 1 && frames.size() == 1 && whites.size() == 1 && frames[0].x > names[0].x;
  }));
  EXPECT_GT(names[0].width, frame->GetTextExtent("a marker with a long name").x);
  EXPECT_EQ(names[0].y, frames[0].y);
  EXPECT_EQ(names[0].height, frames[0].height);
  // The bar starts 6 pixels inside the red frame and is 200 wide: 0.25 of it is the offset of 50,
  // and the stretch from 0.25 to 0.75 is the width of 100. Above and below it 8 pixels stay free,
  // hence the 16.
  EXPECT_EQ(whites[0], (support::Area{frames[0].x + 6 + 50, frames[0].y + 8, 100, frames[0].height - 16}));

  view->ShowNotice("Nothing", "to show");
  EXPECT_TRUE(Until([] { return support::Screenshot().FindSpots(0xFF0000).empty(); }));
}

TEST_F(Windows, RowsThatDoNotFitCanBeScrolledTo) {
  auto* view = new ScrolledView(frame);
  frame->SetClientSize(300, 200);
  frame->Show();
  // A positive difference means that the content is larger than the window in that direction and
  // can be scrolled.
  const auto overflows = [&] { return view->GetVirtualSize() - view->GetClientSize(); };
  view->ShowRows(std::vector<LabelledValue>(20, {"Label: ", std::string(100, 'x')}));
  EXPECT_TRUE(Until([&] { return overflows().x > 0 && overflows().y > 0; }));
  // The short notice must also take back the large virtual size of the rows, or the view would
  // still scroll over empty space.
  view->ShowNotice("Nothing", "to show");
  EXPECT_TRUE(Until([&] { return overflows().x <= 0 && overflows().y <= 0; }));
}
