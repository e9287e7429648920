/*
 * Drives the main window through its commands, tree events and notices, and reads back what its
 * views display. The data are put into the holder and the records by the tests, and the window
 * learns of them separately, through RefreshTreeAndProperties or NotifyViews. This makes it
 * possible to check what is shown between a change and its notice. Results that may take a while
 * are awaited with Until.
 */
#include "apps/plumb/views/MainFrame.h"

#include <wx/menu.h>
#include <wx/treectrl.h>

#include "apps/plumb/session/CameraRecords.h"
#include "apps/plumb/session/TreeViewData.h"
#include "apps/plumb/views/Ids.h"
#include "gui/Text.h"
#include "gui/diagnostics/DisplayGrid.h"
#include "gui/diagnostics/ScrolledView.h"
#include "support/toolkit/WindowTest.h"

using namespace plumb;

namespace {

class MainFrame : public support::WindowTest {
 protected:
  template <class Window>
  Window& Find(int id) {
    // A window of another type throws here, which fails the test instead of returning something
    // unusable.
    return dynamic_cast<Window&>(*window.FindWindow(id));
  }

  // The first row of the view that is shown: nothing while that shows its content.
  std::string GetFirstValue() {
    // The views are siblings of the view bar. Hidden ones are passed over, and the text at the end
    // tells a missing view from one without rows.
    for (wxWindow* child : window.FindWindow(id::ViewBar)->GetParent()->GetChildren()) {
      auto* view = dynamic_cast<gui::ScrolledView*>(child);
      if (view && view->IsShown()) return view->GetRows().empty() ? "" : view->GetRows()[0].value;
    }
    return "no view";
  }

  // Replaces the records by those of one camera, whose markers share a position, without a word to
  // the window. With 0 markers the camera is still there.
  void Measure(int markers, double x) {
    CameraRecords cameras{ZCameraMeasurementData({CameraKind::Ostra, "O", {markers}, {{}, {}, {}}})};
    for (ZMarkerStatistics& marker : cameras[0].GetPorts()[0].GetMarkers()) marker.SetPosition({x, 0, 0}, 0);
    records.Replace(cameras);
  }

  ZPlumbUIProfile profile;
  PlumbTreeViewDataHolder holder;
  ZCameraMeasurementDataList records;
  // Comes last, because it is given the three members above and must be destroyed before them.
  ZPlumbMainFrame window{profile, "Plumb", holder, records};
};

// Menu items that bring up a view. The numbers must agree with those the main window uses.
constexpr int settingsItem = 103, positionsItem = 104, qualityItem = 105;

}  // namespace

TEST_F(MainFrame, ThePropertiesFollowTheTree) {
  auto root = std::make_unique<PlumbTreeViewNetworkData>("Tarn 3.0", "server", TranslateToBytes);
  root->AddOstraCamera(PlumbTreeViewCameraData({.name = "left"}));
  holder.Replace(std::move(root));
  window.RefreshTreeAndProperties();
  EXPECT_EQ(GetFirstValue(), "Tarn");

  auto& tree = Find<wxTreeCtrl>(id::Tree);
  tree.Collapse(tree.GetRootItem());
  // The root cannot be collapsed, so the devices below it stay within reach.
  EXPECT_TRUE(tree.IsExpanded(tree.GetRootItem()));
  // Another view is shown first, so that the double click has to bring the properties back.
  window.ProcessCommand(positionsItem);
  tree.SelectItem(tree.GetLastChild(tree.GetRootItem()));
  // Made by hand and sent through the tree's own handlers, with the camera as the selected item,
  // since it is the last child of the root.
  wxTreeEvent doubleClick(wxEVT_TREE_ITEM_ACTIVATED, &tree, tree.GetSelection());
  tree.ProcessWindowEvent(doubleClick);
  EXPECT_EQ(GetFirstValue(), "Ostra Camera");

  holder.Replace(nullptr);
  window.RefreshTreeAndProperties();
  EXPECT_TRUE(Until([&] { return tree.IsEmpty() && GetFirstValue() == "No device selected."; }));
}

TEST_F(MainFrame, AViewShowsTheRunAsItIsNowAndNoOther) {
  Measure(2, 1);
  window.NotifyViews(MeasurementCode::RecordsBuilt);
  // A second measurement of the same run, with no notice, so the view has to read it when it is
  // brought up.
  Measure(2, 2);
  window.ProcessCommand(positionsItem);
  // The x of the last marker, in the second column of the last row.
  const auto getLastX = [&] { return Find<gui::DisplayGrid>(id::MarkerGrid).GetCells().back()[1].text; };
  EXPECT_EQ(getLastX(), " 2.000") << "it was hidden while that changed";

  Measure(3, 3);  // the word of this run is still on its way
  // Going to another view and back makes the view read the records again. They have three markers
  // now, while the run it was told of had two, so it must keep the old values.
  for (const int item : {qualityItem, positionsItem}) window.ProcessCommand(item);
  EXPECT_EQ(getLastX(), " 2.000");
  window.NotifyViews(MeasurementCode::RecordsBuilt);
  EXPECT_EQ(getLastX(), " 3.000");

  // From here the content shrinks step by step, from a camera without markers to no camera and
  // then to no run, and each has its own message.
  Measure(0, 0);
  window.NotifyViews(MeasurementCode::RecordsBuilt);
  EXPECT_EQ(GetFirstValue(), "Not in measuring state or the Z-Series network contains no markers.");
  window.ProcessCommand(settingsItem);
  EXPECT_EQ(GetFirstValue(), "") << "a camera without markers has settings too";
  records.Clear();
  window.NotifyViews(MeasurementCode::RecordsBuilt);
  EXPECT_EQ(GetFirstValue(), "This run has no camera that can be shown.");
  window.NotifyViews(MeasurementCode::RecordsCleared);
  EXPECT_EQ(GetFirstValue(), "The Z-Series network is not measuring.");
}

TEST_F(MainFrame, TheScatterOfAMarkerIsThatOfNowAlsoWhereOnlyPositionsCome) {
  Measure(1, 1);
  window.NotifyViews(MeasurementCode::RecordsBuilt);
  window.ProcessCommand(qualityItem);
  // Changes the position in place, within the same run, so no new building of the records is
  // announced.
  records.Update([](CameraRecords& cameras) { cameras[0].GetPorts()[0].GetMarkers()[0].SetPosition({5, 0, 0}, 0); });
  const wxWindow& sheet = *Find<wxWindow>(id::Advanced).GetNextSibling();
  // Found by its place: the second child of the window that follows the advanced button among its
  // siblings.
  const auto& markers = dynamic_cast<const gui::DisplayGrid&>(*sheet.GetChildren()[1]);
  EXPECT_TRUE(Until([&] {
    // Told again in every try, and only of positions, so the scatter has to be renewed by this
    // notice alone.
    window.NotifyViews(MeasurementCode::PositionsUpdated);
    return markers.GetCells()[0][1].text == "1.000";
  })) << markers.GetCells()[0][1].text;
}

TEST_F(MainFrame, TheSimpleModeHasNothingToChooseButTheOther) {
  const wxMenu& menu = *window.GetMenuBar()->GetMenu(1);
  window.ProcessCommand(qualityItem);
  // The window starts in expert mode, so the first command leaves it and the second returns to it.
  window.ProcessCommand(id::ExpertItem);
  EXPECT_EQ(menu.GetMenuItemCount(), 1U);
  EXPECT_FALSE(menu.IsChecked(id::ExpertItem));
  window.ProcessCommand(id::ExpertItem);
  EXPECT_EQ(menu.GetMenuItemCount(), 9U);
  // The choices made before are back as well, including the quality view that was chosen before
  // the mode changed.
  EXPECT_TRUE(menu.IsChecked(id::ExpertItem) && menu.IsChecked(id::TreeItem) && menu.IsChecked(qualityItem));
  EXPECT_EQ(GetFirstValue(), "No quality info can be shown");
}

TEST_F(MainFrame, ANewRunLeavesTheKeyboardWhereItIs) {
  auto& tree = Find<wxTreeCtrl>(id::Tree);
  // The focus is set before the run is announced, as that is the moment when the views change and
  // could take it.
  tree.SetFocus();
  Measure(2, 1);
  window.NotifyViews(MeasurementCode::RecordsBuilt);
  EXPECT_EQ(wxWindow::FindFocus(), &tree) << "in a view that is hidden no key would reach the program";
}
