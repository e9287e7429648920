/*
 * Builds the window around a workspace and keeps its layout in the profile. The tree, the log and
 * the views are created once; a change of mode shows or hides them and refills the View menu. It
 * first stores the layout under the old mode, then applies the placement of the new one.
 * Measurement notices go to four views, while the tree is rebuilt by a call of its own.
 */
#include "apps/plumb/views/MainFrame.h"

#include <wx/menu.h>
#include <wx/sizer.h>
#include <wx/statusbr.h>

#include "apps/plumb/views/Ids.h"
#include "apps/plumb/views/PositionsView.h"
#include "apps/plumb/views/PropertiesView.h"
#include "apps/plumb/views/QualityView.h"
#include "apps/plumb/views/SettingsView.h"
#include "apps/plumb/views/SimpleView.h"
#include "apps/plumb/views/TreeView.h"
#include "gui/AboutBox.h"
#include "gui/Style.h"
#include "gui/diagnostics/LogoStrip.h"
#include "gui/diagnostics/MessageLog.h"
#include "gui/diagnostics/Workspace.h"

namespace plumb {
namespace {

using gui::Pane;

constexpr gui::Workspace::Ids workspaceIds{{id::SecondarySplitter, id::PrimarySplitter},
                                           {id::ViewBar, id::FirstTab, {id::TreeToggle, id::LogToggle}},
                                           {id::TreeItem, id::LogItem},
                                           id::FirstViewItem};
constexpr int smallestPane = 1, smallestWidth = 200, smallestHeight = 105;
// Of 800 pixels the first field gets about 500 and each of the others about 100.
constexpr int statusWidths[] = {-5, -1, -1, -1};  // as parts of the whole: the first field has the hints

}  // namespace

// The menus, the status bar and the workspace have to exist before SetMode, which uses all three.
// Log needs m_log, so it too has to wait for CreateViews.
ZPlumbMainFrame::ZPlumbMainFrame(ZPlumbUIProfile& profile, const wxString& title, const PlumbTreeViewDataHolder& tree,
                                 const ZCameraMeasurementDataList& records)
    : wxFrame(nullptr, wxID_ANY, title), m_profile(profile) {
  SetIcon(gui::ProgramIcon(gui::Picture::Plumb));
  CreateMenus();
  CreateStatusBar(std::size(statusWidths))->SetStatusWidths(std::size(statusWidths), statusWidths);
  SetSizer(new wxBoxSizer(wxVERTICAL));
  GetSizer()->Add(new gui::LogoStrip(this, gui::Picture::CorvexLogo), wxSizerFlags().Expand());
  CreateViews(tree, records);
  GetSizer()->Add(m_workspace, wxSizerFlags(1).Expand());
  SetMinSize({gui::Scaled(*this, smallestWidth), gui::Scaled(*this, smallestHeight)});

  Log("Corvex " + title);
  RestorePanes();
  // Not through ToggleMode, which would first store the layout of the unplaced window over the
  // profile's placement and then switch to the other mode.
  SetMode(profile.GetMode());
  Show();
}

void ZPlumbMainFrame::CreateMenus() {
  auto *file = new wxMenu, *help = new wxMenu;
  m_viewMenu = new wxMenu;
  file->Append(id::ExitItem, _("E&xit\tAlt-X"), _("Quit this program"));
  m_viewMenu->AppendCheckItem(id::ExpertItem, _("&Expert View\tCtrl-E"), _("Toggle expert view mode"));
  help->Append(id::AboutItem, _("&About Plumb ...\tCtrl-A"), _("Show about dialog"));
  auto* bar = new wxMenuBar;
  bar->Append(file, _("&File"));
  bar->Append(m_viewMenu, _("&View"));
  bar->Append(help, _("&Help"));
  SetMenuBar(bar);

  const auto on = [this](int item, auto action) {
    // The handler keeps its own copy of the action, because it runs after this function has
    // returned.
    Bind(
        wxEVT_MENU, [action](wxCommandEvent&) { action(); }, item);
  };
  on(id::ExitItem, [this] { Close(); });
  on(id::ExpertItem, [this] { ToggleMode(); });
  on(id::AboutItem, [this] { ShowAbout(); });
}

void ZPlumbMainFrame::CreateViews(const PlumbTreeViewDataHolder& tree, const ZCameraMeasurementDataList& records) {
  m_workspace = new gui::Workspace(*this, workspaceIds, smallestPane);
  m_workspace->SetMinSize({0, 0});
  wxWindow* area = m_workspace->GetViewParent();
  auto* properties = new ZPlumbPropertiesView(area);
  auto* settings = new ZPlumbSettingsView(area, records);
  auto* positions = new ZPlumbPositionsView(area, records);
  auto* quality = new ZPlumbQualityView(area, records, m_profile);
  m_simpleView = new ZPlumbSimpleView(area, records);
  m_simpleView->Hide();
  // The properties view gets no records and no measurement notices; the tree view is given a
  // reference to it instead.
  m_measurementViews = {m_simpleView, positions, quality, settings};
  m_treeView = new ZPlumbTreeView(*m_workspace, tree, *properties);
  m_log =
      new gui::MessageLog(m_workspace->GetPaneParent(Pane::Log), {id::LogPane, id::LogText, id::CloseLog, id::LogTimer},
                          [this] { m_workspace->ShowPane(Pane::Log, false); });
  // The simple view is left out, since SetMode hands it to the workspace through ShowAlone.
  m_workspace->TakeOver({m_treeView, m_log}, {properties, settings, positions, quality});
}

void ZPlumbMainFrame::Log(const wxString& line) { m_log->AddLine(line); }

void ZPlumbMainFrame::RefreshTreeAndProperties() { m_treeView->Rebuild(); }

void ZPlumbMainFrame::NotifyViews(MeasurementCode code) {
  // Hidden views are told too: they have to rebuild when records are built or cleared, or they
  // would come up later with the content of another run.
  for (MeasurementView* view : m_measurementViews) view->Notify(code);
}

void ZPlumbMainFrame::RestorePanes() {
  m_workspace->SelectStoredView(m_profile.viewShown);
  m_workspace->SetSash(Pane::Tree, m_profile.secondarySashPosition);
  m_workspace->SetSash(Pane::Log, m_profile.primarySashPosition);
  m_workspace->ShowPane(Pane::Tree, m_profile.treeShown != 0);
  m_workspace->ShowPane(Pane::Log, m_profile.outputShown != 0);
}

void ZPlumbMainFrame::StoreLayout() {
  // The placement is kept for each mode, but the view, the sashes and the panes below are stored
  // once for both.
  m_profile.SetPlacement(m_profile.GetMode(), m_geometry.Get());
  m_profile.viewShown = m_workspace->GetStoredView();
  m_profile.secondarySashPosition = m_workspace->GetSash(Pane::Tree);
  m_profile.primarySashPosition = m_workspace->GetSash(Pane::Log);
  m_profile.treeShown = m_workspace->IsPaneShown(Pane::Tree);
  m_profile.outputShown = m_workspace->IsPaneShown(Pane::Log);
}

void ZPlumbMainFrame::ToggleMode() {
  // Has to come before SetMode, or the position used in the old mode would be stored as that of
  // the new one.
  StoreLayout();
  SetMode(m_profile.GetMode() == Mode::Expert ? Mode::Simple : Mode::Expert);
}

void ZPlumbMainFrame::SetMode(Mode mode) {
  const bool isExpert = mode == Mode::Expert;
  m_profile.SetMode(mode);
  // The Expert item stays at position 0. The loop then removes everything behind it, so that a
  // second call for expert mode does not add the workspace's items twice.
  m_viewMenu->Check(id::ExpertItem, isExpert);
  while (m_viewMenu->GetMenuItemCount() > 1) m_viewMenu->Destroy(m_viewMenu->FindItemByPosition(1));
  if (isExpert) {
    m_viewMenu->AppendSeparator();
    m_workspace->AppendMenuItems(*m_viewMenu, _("Show tree view of the Z-Series network"));
  }
  GetStatusBar()->Show(isExpert);
  m_workspace->ShowAlone(isExpert ? nullptr : m_simpleView);
  m_geometry.Set(m_profile.GetPlacement(mode));
  // Showing or hiding the status bar changes the room for the sizer, even if the new placement has
  // the same size as the old. This event makes it lay out again.
  SendSizeEvent();
}

void ZPlumbMainFrame::ShowAbout() {
  // ShowModal returns when the box is closed, so a temporary object lasts long enough.
  gui::AboutBox(this, {id::AboutBox, id::AboutButton}, _("About Plumb"), gui::Picture::Plumb,
                gui::WithLegalNotice(GetTitle()))
      .ShowModal();
}

}  // namespace plumb
