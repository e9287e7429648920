#pragma once

#include <wx/event.h>

#include "gui/content/Placement.h"

class wxTopLevelWindow;

namespace gui {

Placement GetVirtualScreen();  // the rectangle around all monitors

// Puts a window in its place, and knows where it is, or was before it was maximised. A member of that window.
//
// Its size is that inside the window manager's border, which nobody knows before the window is on the screen. The
// window manager does what it is asked in its own time, and tells of a maximised window when it is so already.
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
  bool m_owesRectangle = false;  // a maximised window cannot be given one
};

}  // namespace gui
