#pragma once

#include <wx/panel.h>

#include <array>
#include <functional>

class wxFrame;
class wxRookButton;

namespace gui {

// What a diagnostics window holds: two panes that can be closed, and one of four views.
enum class Pane { Tree, Log };
constexpr Pane panes[] = {Pane::Tree, Pane::Log};
enum class View { Properties, Settings, Positions, Quality };
constexpr View views[] = {View::Properties, View::Settings, View::Positions, View::Quality};

template <class T>
struct ByPane {
  T tree{}, log{};
  T& operator[](Pane pane) { return pane == Pane::Tree ? tree : log; }
  const T& operator[](Pane pane) const { return pane == Pane::Tree ? tree : log; }
};

// The strip above the views: a toggle for each pane, which explains itself in the frame's status bar, and a tab for
// each view.
class ViewBar : public wxPanel {
 public:
  struct Ids {
    wxWindowID bar, firstTab;
    ByPane<wxWindowID> toggles;
  };
  ViewBar(wxWindow* parent, const Ids& ids, wxFrame& frame, const std::function<void(Pane, bool show)>& onToggle,
          const std::function<void(View)>& onTab);

  void SelectTab(View view);
  wxRookButton& GetToggleButton(Pane pane) const { return *m_toggles[pane]; }

 private:
  void OnPaint(wxPaintEvent& event);

  ByPane<wxRookButton*> m_toggles;
  std::array<wxRookButton*, std::size(views)> m_tabs{};
};

}  // namespace gui
