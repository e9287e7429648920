#pragma once

#include <wx/event.h>

#include "gui/content/Placement.h"

class wxTopLevelWindow;

namespace gui {

Placement GetVirtualScreen();  // the rectangle around all monitors

// Puts a window in its place, and knows where it is, or was before it was maximised. A member of that window.
//
// The size does not include the window manager's border, whose width is unknown until the window is on the screen. The
// window manager carries out a request some time later, and reports that a window is maximised only when it already is.
class NormalGeometry : public wxEvtHandler {
 public:
  explicit NormalGeometry(wxTopLevelWindow& window);

  void Set(Placement placement);  // one that is lost, or larger than the screen, is mended
  const Placement& Get() const { return m_placement; }

 private:
  void OnChange(wxEvent& event);
  void GiveRectangle(const Placement& placement);
  wxSize GetBorder() const;

  wxTopLevelWindow& m_window;
  Placement m_placement;
  bool m_isOnItsWay = false;     // to being maximised, or back, because Set asked for it
  bool m_owesRectangle = false;  // to the window, which could take none while it was maximised
};

}  // namespace gui
