/*
 * Nests two splitters: the outer one has the log below, the inner one has the tree beside the area
 * with the bar and the views. Clicks on the bar and menu commands both end in SelectView or
 * ShowPane, which change the stored state and call Arrange. Arrange brings windows, menu items and
 * buttons into line with that state, so it may be called at any time after TakeOver. Sash
 * positions are stored apart from the splitters, since the toolkit may move a sash by itself.
 */
#include "gui/diagnostics/Workspace.h"

#include <wx/frame.h>
#include <wx/menu.h>
#include <wx/sizer.h>
#include <wx/translation.h>

#include "gui/Style.h"
#include "gui/controls/RookButton.h"

namespace gui {
namespace {

constexpr struct {
  const char *text, *help;
} viewItems[] = {{wxTRANSLATE("&Properties\tCtrl-R"), wxTRANSLATE("Show info about connected devices")},
                 {wxTRANSLATE("Controller &Settings\tCtrl-S"), wxTRANSLATE("Modify controller settings")},
                 {wxTRANSLATE("&Positions\tCtrl-P"), wxTRANSLATE("Show XYZ positions of all markers")},
                 {wxTRANSLATE("&Quality\tCtrl-Q"), wxTRANSLATE("Show quality indicators of marker signals")}};

}  // namespace

// Each window is the parent of the next, so the order of the members in the class matters: inner
// splitter, view area, bar.
Workspace::Workspace(wxFrame& frame, const Ids& ids, int smallestPane)
    : wxSplitterWindow(&frame, ids.splitters.log, wxDefaultPosition, wxDefaultSize, wxSP_3D | wxSP_LIVE_UPDATE),
      m_frame(frame),
      m_ids(ids),
      m_splitters{new wxSplitterWindow(this, ids.splitters.tree, wxDefaultPosition, wxDefaultSize,
                                       wxSP_3DSASH | wxSP_LIVE_UPDATE),
                  this},
      m_viewArea(new wxPanel(m_splitters.tree)),
      m_bar(new ViewBar(m_viewArea, ids.bar, frame, std::bind_front(&Workspace::ShowPane, this),
                        std::bind_front(&Workspace::SelectView, this))) {
  m_viewArea->SetOwnBackgroundColour(ToToolkit(grey));
  m_viewArea->SetSizer(new wxBoxSizer(wxVERTICAL));
  m_viewArea->GetSizer()->Add(m_bar, wxSizerFlags().Expand());
  // Both splitters start with one window and no sash. ArrangePane adds the second when a pane
  // opens.
  m_splitters.tree->Initialize(m_viewArea);
  Initialize(m_splitters.tree);
  for (const Pane pane : panes) {
    m_splitters[pane]->SetMinimumPaneSize(smallestPane);
    WatchSash(pane);
    frame.Bind(
        wxEVT_MENU, [this, pane](wxCommandEvent&) { ShowPane(pane, !IsPaneShown(pane)); }, ids.paneItems[pane]);
  }
  for (const View view : views) {
    frame.Bind(
        wxEVT_MENU, [this, view](wxCommandEvent&) { SelectView(view); }, ids.firstViewItem + static_cast<int>(view));
  }
}

// Must come before any call that arranges, since Arrange uses every view pointer. The idle handler
// is bound last for the same reason.
void Workspace::TakeOver(ByPane<wxWindow*> paneWindows, std::array<wxWindow*, std::size(views)> viewWindows) {
  m_panes = paneWindows;
  m_views = viewWindows;
  for (const Pane pane : panes) m_panes[pane]->Hide();
  for (wxWindow* view : m_views) m_viewArea->GetSizer()->Add(view, wxSizerFlags(1).Expand());
  Arrange();
  Bind(wxEVT_IDLE, &Workspace::KeepKeyboard, this);
}

// The checks are set from the current state here, because UpdateControls reaches only items that
// are in the menu bar when it runs.
void Workspace::AppendMenuItems(wxMenu& menu, const wxString& treeHelp) {
  menu.AppendCheckItem(m_ids.paneItems.tree, _("&Tree\tCtrl-T"), treeHelp)->Check(m_isShown.tree);
  menu.AppendCheckItem(m_ids.paneItems.log, _("Message l&og\tCtrl-O"), _("Show messages"))->Check(m_isShown.log);
  menu.AppendSeparator();
  for (const View view : views) {
    const int i = static_cast<int>(view);
    menu.AppendCheckItem(m_ids.firstViewItem + i, wxGetTranslation(viewItems[i].text),
                         wxGetTranslation(viewItems[i].help))
        ->Check(view == m_view);
  }
}

void Workspace::SelectView(View view) {
  m_view = view;
  Arrange();
}

void Workspace::SelectStoredView(int number) {
  // 3 selects views[2], the positions; 0 or 9 selects the properties.
  SelectView(number >= 1 && number <= std::ssize(views) ? views[number - 1] : views[0]);
}

void Workspace::ShowPane(Pane pane, bool show) {
  // The position is asked for only when a closed pane opens. Showing an open pane again leaves its
  // sash alone.
  if (show && !m_isShown[pane] && sashAtOpening) {
    const wxSize room = m_splitters[pane]->GetSize();
    m_sashes[pane] = sashAtOpening(pane, pane == Pane::Tree ? room.x : room.y);
  }
  m_isShown[pane] = show;
  Arrange();
}

void Workspace::SetSash(Pane pane, int position) {
  // A negative position would count from the far edge, so it becomes 0, which the toolkit reads as
  // the middle.
  constexpr int beyondAnyScreen = 100000;  // the toolkit calculates with the position, which must not overflow
  m_sashes[pane] = std::clamp(position, 0, beyondAnyScreen);
  // For a closed pane the position is just kept, until ArrangePane splits with it.
  if (m_splitters[pane]->IsSplit()) m_splitters[pane]->SetSashPosition(m_sashes[pane]);
}

void Workspace::ShowAlone(wxWindow* window) {
  // The window before is hidden but not destroyed. It must still exist at this point, so replace
  // it here before destroying it.
  if (m_alone) {
    m_viewArea->GetSizer()->Detach(m_alone);
    m_alone->Hide();
  }
  m_alone = window;
  if (m_alone) {
    m_viewArea->GetSizer()->Add(m_alone, wxSizerFlags(1).Expand());
    m_alone->Show();
  }
  Arrange();
}

// The toolkit pushes a sash aside when its window is small for a moment, as at the start, and never moves it back.
void Workspace::WatchSash(Pane pane) {
  wxSplitterWindow* splitter = m_splitters[pane];
  // This event comes from dragging, so a sash that the toolkit pushes aside does not overwrite the
  // stored position. The id keeps the splitters apart, as the inner one's events can travel up to
  // the outer.
  splitter->Bind(
      wxEVT_SPLITTER_SASH_POS_CHANGING,
      [this, pane](wxSplitterEvent& drag) { m_sashes[pane] = drag.GetSashPosition(); }, splitter->GetId());
  splitter->Bind(wxEVT_SIZE, [this, pane](wxSizeEvent& event) {
    // Runs after the toolkit has dealt with the new size. If a sash meant for 300 was pushed to 80
    // in a small window, it returns to 300 when there is room again.
    CallAfter([this, pane] { SetSash(pane, m_sashes[pane]); });
    event.Skip();
  });
}

void Workspace::ArrangePane(Pane pane) {
  wxSplitterWindow& splitter = *m_splitters[pane];
  // A window shown alone closes the panes, but m_isShown keeps what was open, so they return
  // afterwards.
  const bool show = m_isShown[pane] && !m_alone;
  // Splitting a split window, or unsplitting a whole one, is skipped, which lets Arrange run
  // repeatedly without effect.
  if (show == splitter.IsSplit()) return;
  if (!show) {
    splitter.Unsplit(m_panes[pane]);
  } else if (pane == Pane::Tree) {
    splitter.SplitVertically(m_panes.tree, m_viewArea, m_sashes.tree);
  } else {
    splitter.SplitHorizontally(m_splitters.tree, m_panes.log, m_sashes.log);
  }
}

void Workspace::Arrange() {
  for (const Pane pane : panes) ArrangePane(pane);
  m_bar->Show(!m_alone);
  for (const View view : views) m_views[static_cast<int>(view)]->Show(view == m_view && !m_alone);
  // Hidden windows take no room in the sizer, so the layout has to follow all the showing and
  // hiding.
  m_viewArea->Layout();
  UpdateControls();
}

void Workspace::UpdateControls() {
  const auto check = [&](int id, bool isChecked) {
    // The item is missing while the frame has not added it or has removed it again.
    if (wxMenuItem* item = m_frame.FindItemInMenuBar(id)) item->Check(isChecked);
  };
  for (const Pane pane : panes) {
    check(m_ids.paneItems[pane], m_isShown[pane]);
    m_bar->GetToggleButton(pane).SetPressed(m_isShown[pane]);
  }
  for (const View view : views) check(m_ids.firstViewItem + static_cast<int>(view), view == m_view);
  m_bar->SelectTab(m_view);
}

// When the window that had the keyboard is hidden or destroyed, no key would reach the program any more.
void Workspace::KeepKeyboard(wxIdleEvent& event) {
  event.Skip();
  // Leaves the focus alone while another window is active or a visible window has it.
  if (!m_frame.IsActive() || (FindFocus() && FindFocus()->IsShownOnScreen())) return;
  wxWindow* view = m_alone ? m_alone : m_views[static_cast<int>(m_view)];
  view->SetCanFocus(true);  // else a view with children leaves the focus to them, even if none of them takes it
  // The qualified call passes by overrides such as that of a panel, which would hand the focus to
  // a child.
  view->wxWindow::SetFocus();
}

}  // namespace gui
