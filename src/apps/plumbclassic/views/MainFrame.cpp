/*
 * Assembles the main window: a command bar above a workspace with the tree, the log and four
 * views, framed by menus and a status bar. The constructor makes the views before the menus,
 * because the workspace supplies the entries of the View menu, and restores the stored layout just
 * before the window is shown. Later, node changes come in through OnNodeChanged, which hands them
 * to the tree and the views; a change of the network's own state also adapts commands, menus and
 * status text. StoreLayout writes to the profile what RestoreLayout reads from it.
 */
#include "apps/plumbclassic/views/MainFrame.h"

#include <wx/menu.h>
#include <wx/sizer.h>
#include <wx/statusbr.h>

#include "apps/plumbclassic/content/UIProfile.h"
#include "apps/plumbclassic/views/CommandBar.h"
#include "apps/plumbclassic/views/Ids.h"
#include "apps/plumbclassic/views/PositionsView.h"
#include "apps/plumbclassic/views/PropertiesView.h"
#include "apps/plumbclassic/views/QualityView.h"
#include "apps/plumbclassic/views/SettingsView.h"
#include "apps/plumbclassic/views/TreeView.h"
#include "foundation/BuildTime.h"
#include "gui/AboutBox.h"
#include "gui/Style.h"
#include "gui/diagnostics/MessageLog.h"
#include "gui/diagnostics/Workspace.h"

namespace classic {
namespace {

using gui::Pane;

// Where both panes occur, the tree comes before the log. The tree's splitter is the secondary one,
// in line with secondarySashPosition in the profile.
constexpr gui::Workspace::Ids workspaceIds{.splitters = {id::SecondarySplitter, id::PrimarySplitter},
                                           .bar = {id::ViewBar, id::FirstTab, {id::TreeToggle, id::LogToggle}},
                                           .paneItems = {id::TreeItem, id::LogItem},
                                           .firstViewItem = id::FirstViewItem};
constexpr int smallestPane = 40, smallestHeight = 240;
// Negative widths are proportions to wxWidgets: the fields share the bar as 4:1:2:1, so of 800
// pixels the state field gets about 200.
constexpr int statusWidths[] = {-4, -1, -2, -1},
              stateField = 2;  // as parts of the whole: the first field has the hints

wxString Title() { return wxString::Format(_("Plumb v%s"), ostraVersion); }
// Joins the build to the version with a point: version 1.2 and build 3 would give "Plumb v1.2.3".
wxString FullVersion() { return Title() + "." + ostraBuild; }

}  // namespace

ZPlumbClassicMainFrame::ZPlumbClassicMainFrame(ZPlumbClassicUIProfile& profile, legacy::ZOstraNetworkData& network,
                                               const Actions& actions)
    : wxFrame(nullptr, wxID_ANY, Title() + _(" - Halden")),
      m_profile(profile),
      m_commandBar(new ZPlumbClassicCommandBar(this, actions.command)) {
  SetIcon(gui::ProgramIcon(gui::Picture::PlumbClassic));
  CreateStatusBar(std::size(statusWidths))->SetStatusWidths(std::size(statusWidths), statusWidths);
  CreateViews(network, actions);
  CreateMenus();
  auto* all = new wxBoxSizer(wxVERTICAL);
  all->Add(m_commandBar, wxSizerFlags().Expand());
  all->Add(m_workspace, wxSizerFlags(1).Expand());
  SetSizer(all);
  SetMinSize({m_commandBar->GetBestSize().x, gui::Scaled(*this, smallestHeight)});

  // Log needs the message log from CreateViews, and FollowState the menu bar from CreateMenus, so
  // neither call can move above those two.
  Log("Halden " + FullVersion());
  FollowState(network.GetState());
  RestoreLayout();
  Show();
}

void ZPlumbClassicMainFrame::CreateViews(legacy::ZOstraNetworkData& network, const Actions& actions) {
  m_workspace = new gui::Workspace(*this, workspaceIds, smallestPane);
  // An explicit zero is what the sizer takes as the minimum, in place of the workspace's best
  // size.
  m_workspace->SetMinSize({0, 0});
  // A percentage in whole numbers: at an extent of 1000 the tree's sash opens at 300 and the one
  // above the log at 700, which leaves the log about 300.
  m_workspace->sashAtOpening = [](Pane pane, int extent) { return extent * (pane == Pane::Tree ? 30 : 70) / 100; };

  m_propertiesView = new ZPlumbClassicPropertiesView(m_workspace->GetViewParent());
  m_settingsView = new ZPlumbClassicSettingsView(m_workspace->GetViewParent());
  m_positionsView = new ZPlumbClassicPositionsView(m_workspace->GetViewParent(), network, actions.start3DView);
  m_qualityView = new ZPlumbClassicQualityView(m_workspace->GetViewParent(), network, m_profile);
  // The tree view is given a reference to the properties view, so that one has to exist already.
  m_treeView = new ZPlumbClassicTreeView(*m_workspace, network, *m_propertiesView, actions.complain);
  // The callback hides the log's pane by way of the workspace. It binds the plain pointer, so
  // m_workspace has to be set before this line.
  m_log =
      new gui::MessageLog(m_workspace->GetPaneParent(Pane::Log), {id::LogPane, id::LogText, id::CloseLog, id::LogTimer},
                          std::bind_front(&gui::Workspace::ShowPane, m_workspace, Pane::Log, false));
  m_workspace->TakeOver({m_treeView, m_log}, {m_propertiesView, m_settingsView, m_positionsView, m_qualityView});
}

void ZPlumbClassicMainFrame::CreateMenus() {
  SetMenuBar(new wxMenuBar);
  // The menu bar owns each menu appended to it, so the reference returned stays good for as long
  // as the bar keeps the menu.
  const auto addMenu = [this](const wxString& title) -> wxMenu& {
    auto* menu = new wxMenu;
    GetMenuBar()->Append(menu, title);
    return *menu;
  };
  addMenu(_("&File")).Append(id::ExitItem, _("E&xit\tAlt-X"), _("Quit this program"));
  m_workspace->AppendMenuItems(addMenu(_("&View")), _("Show tree view of the Halden network"));
  addMenu(_("&Help")).Append(id::AboutItem, _("&About Plumb ...\tCtrl-A"), _("Show about dialog"));

  // Bound without an id, this handler sees every menu command that reaches it. Skip passes the
  // event on, so that handlers of other entries still get their turn.
  Bind(wxEVT_MENU, [this](wxCommandEvent& event) {
    if (event.GetId() == id::ExitItem) Close();
    if (event.GetId() == id::AboutItem) ShowAbout();
    event.Skip();
  });
}

void ZPlumbClassicMainFrame::RestoreLayout() {
  const ZPlumbClassicUIProfile& p = m_profile;
  // Each tuple ties a pane to its own flag and sash position; swapping the two positions would
  // exchange the panes' sizes. Any flag other than 0 counts as shown.
  for (const auto& [pane, isShown, sash] : {std::tuple(Pane::Tree, p.treeShown, p.secondarySashPosition),
                                            {Pane::Log, p.outputShown, p.primarySashPosition}}) {
    m_workspace->ShowPane(pane, isShown != 0);
    m_workspace->SetSash(pane, sash);
  }
  m_workspace->SelectStoredView(p.viewShown);
  m_geometry.Set({p.mainFramePosX, p.mainFramePosY, p.mainFrameSizeX, p.mainFrameSizeY, p.isMaximized != 0});
}

void ZPlumbClassicMainFrame::StoreLayout() {
  ZPlumbClassicUIProfile& p = m_profile;
  const auto [x, y, width, height, isMaximized] = m_geometry.Get();
  // The five values are matched by position alone, so both sides have to keep the same order,
  // which is also the one that RestoreLayout passes to Set.
  std::tie(p.mainFramePosX, p.mainFramePosY, p.mainFrameSizeX, p.mainFrameSizeY, p.isMaximized) =
      std::tie(x, y, width, height, isMaximized);
  p.treeShown = m_workspace->IsPaneShown(Pane::Tree);
  p.secondarySashPosition = m_workspace->GetSash(Pane::Tree);
  p.outputShown = m_workspace->IsPaneShown(Pane::Log);
  p.primarySashPosition = m_workspace->GetSash(Pane::Log);
  p.viewShown = m_workspace->GetStoredView();
}

void ZPlumbClassicMainFrame::Log(const wxString& line) { m_log->AddLine(line); }

// The tree comes first: when a node goes, it makes the properties view forget that node.
void ZPlumbClassicMainFrame::OnNodeChanged(legacy::ZOstraNodeData& node, legacy::NodeChange change) {
  m_treeView->OnNotify(node, change);
  m_settingsView->OnNotify(node, change);
  m_positionsView->OnNotify(change);
  m_qualityView->OnNotify(change);
  m_propertiesView->OnNotify(change);
  // Only the root's state counts here: when a controller changes its state, the views above are
  // told, but commands, menus and status text stay as they are.
  if (change == legacy::StateChanged && node.GetType() == legacy::NodeType::Network) FollowState(node.GetState());
}

void ZPlumbClassicMainFrame::ShowRootNode() { m_treeView->SetRootNode(); }
void ZPlumbClassicMainFrame::ResetViews() { m_treeView->Clear(); }

const ZOstraCycleSettings* ZPlumbClassicMainFrame::GetNewSettings() const { return m_settingsView->GetNewSettings(); }

void ZPlumbClassicMainFrame::SetControllerSettings(const ZOstraCycleSettings& settings) {
  m_settingsView->SetNewSettings(settings);
}

void ZPlumbClassicMainFrame::FollowState(int state) {
  m_commandBar->FollowState(state);
  // Whole menus are switched, not single entries, and all by the same answer for this state.
  for (std::size_t menu = 0; menu < GetMenuBar()->GetMenuCount(); ++menu)
    GetMenuBar()->EnableTop(menu, AreMenusOffered(state));
  SetStatusText(GetNetworkStateName(state), stateField);
}

void ZPlumbClassicMainFrame::ShowAbout() {
  const wxString text = FullVersion() + "\n" + _("Build date: ") + GetBuildDate() + ", " + GetBuildTime();
  // The box is a temporary that lives until ShowModal returns, so nobody has to destroy it.
  gui::AboutBox(this, {id::AboutBox, id::AboutButton}, _("About Plumb"), gui::Picture::OstraLogo, text).ShowModal();
}

}  // namespace classic
