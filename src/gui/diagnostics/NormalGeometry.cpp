#include "gui/diagnostics/NormalGeometry.h"

#include <wx/display.h>
#include <wx/toplevel.h>

#include <algorithm>
#include <utility>

namespace gui {

Placement GetVirtualScreen() {
  wxRect all;
  for (unsigned i = 0; i < wxDisplay::GetCount(); ++i) all.Union(wxDisplay(i).GetGeometry());
  return {all.x, all.y, all.width, all.height};
}

NormalGeometry::NormalGeometry(wxTopLevelWindow& window) : m_window(window) {
  window.Bind(wxEVT_MOVE, &NormalGeometry::OnChange, this);
  window.Bind(wxEVT_SIZE, &NormalGeometry::OnChange, this);
  window.Bind(wxEVT_MAXIMIZE, &NormalGeometry::OnChange, this);
}

void NormalGeometry::Set(Placement placement) {
  const Placement screen = GetVirtualScreen();
  placement.width = std::min(placement.width, screen.width);
  placement.height = std::min(placement.height, screen.height);
  if (IsLost(placement, screen)) placement = PlaceAfresh(screen);

  // A large font can ask for a larger window than was saved, and even for more than the screen has.
  wxSize smallest = m_window.GetMinSize();
  smallest.DecTo({screen.width, screen.height});
  m_window.SetMinSize(smallest);
  if (placement.width < smallest.x) {
    placement.width = smallest.x;
    placement.x = std::min(placement.x, screen.x + screen.width - smallest.x);
  }

  m_placement = placement;
  m_isOnItsWay = true;
  m_owesRectangle = m_window.IsMaximized();
  if (!m_owesRectangle) GiveRectangle(placement);
  m_placement = placement;  // OnChange may have stored a place from the middle of the move
  m_window.Maximize(placement.isMaximized);
}

void NormalGeometry::GiveRectangle(const Placement& placement) {
  const wxSize size = wxSize(placement.width, placement.height) + GetBorder();
  m_window.SetSize(placement.x, placement.y, size.x, size.y, wxSIZE_ALLOW_MINUS_ONE);
  // Without this the toolkit does not show the window until it knows the border, and forgets its place meanwhile.
  if (!m_window.IsShown()) m_window.SetClientSize(m_window.GetClientSize());
}

wxSize NormalGeometry::GetBorder() const {
  const auto& border = m_window.m_decorSize;
  return {border.left + border.right, border.top + border.bottom};
}

void NormalGeometry::OnChange(wxEvent& event) {
  event.Skip();
  if (!m_window.IsShown() || m_window.IsIconized()) return;
  if (m_isOnItsWay && m_window.IsMaximized() != m_placement.isMaximized) return;
  m_isOnItsWay = false;
  m_placement.isMaximized = m_window.IsMaximized();
  if (m_placement.isMaximized) return;
  if (std::exchange(m_owesRectangle, false)) {
    CallAfter([this, owed = m_placement] { Set(owed); });
  } else {
    const wxRect now(m_window.GetPosition(), m_window.GetSize() - GetBorder());
    m_placement = {now.x, now.y, now.width, now.height};
  }
}

}  // namespace gui
