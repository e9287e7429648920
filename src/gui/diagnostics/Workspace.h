#pragma once

#include <wx/splitter.h>

#include "gui/diagnostics/ViewBar.h"

class wxMenu;

namespace gui {

// All of a diagnostics window between its logo and its status bar: the tree at the left, the log below, and one of four
// views under the view bar. It answers the bar and its items of the frame's menu, and keeps both in step.
//
// Make it, make the panes and views as children of the windows that it names, and hand them over.
class Workspace : public wxSplitterWindow {
 public:
  struct Ids {
    ByPane<wxWindowID> splitters;
    ViewBar::Ids bar;
    ByPane<int> paneItems;  // of the menu
    int firstViewItem;
  };
  Workspace(wxFrame& frame, const Ids& ids, int smallestPane);

  wxWindow* GetPaneParent(Pane pane) const { return m_splitters[pane]; }
  wxWindow* GetViewParent() const { return m_viewArea; }
  void TakeOver(ByPane<wxWindow*> paneWindows, std::array<wxWindow*, std::size(views)> viewWindows);  // panes closed

  // Those of the panes, a separator, those of the views. The frame may remove them again.
  void AppendMenuItems(wxMenu& menu, const wxString& treeHelp);

  void SelectView(View view);
  View GetView() const { return m_view; }
  // Profiles count the views from 1. Any other number stands for the first.
  void SelectStoredView(int number);
  int GetStoredView() const { return static_cast<int>(m_view) + 1; }

  void ShowPane(Pane pane, bool show);
  bool IsPaneShown(Pane pane) const { return m_isShown[pane]; }

  // The position at which the program or a person last put the sash. While the window is too small for that, the sash
  // stands as near to it as possible.
  int GetSash(Pane pane) const { return m_sashes[pane]; }
  void SetSash(Pane pane, int position);
  // Chooses where the sash of a pane stands when it opens; `extent` is the width or height that it divides. Without
  // this function the sash returns to where it was.
  std::function<int(Pane, int extent)> sashAtOpening;

  // Shows this window, a further child of the views' parent, in place of all panes and views. Null brings those back.
  void ShowAlone(wxWindow* window);

 private:
  void WatchSash(Pane pane);
  void ArrangePane(Pane pane);
  void Arrange();
  void UpdateControls();
  void KeepKeyboard(wxIdleEvent& event);

  wxFrame& m_frame;
  const Ids m_ids;
  ByPane<wxSplitterWindow*> m_splitters;
  wxWindow* m_viewArea;
  ViewBar* m_bar;
  ByPane<wxWindow*> m_panes;
  std::array<wxWindow*, std::size(views)> m_views{};
  wxWindow* m_alone = nullptr;

  ByPane<bool> m_isShown;
  ByPane<int> m_sashes;
  View m_view = View::Properties;
};

}  // namespace gui
