/*
 * Shows a static text as an underlined link and hands its address to xdg-open on a click. Create
 * sets the look and binds the handlers, so nothing reacts before it has succeeded. Motion over the
 * text and over its parent together keep one hover flag, and the parent's cursor is touched only
 * when that flag flips.
 */
#include "gui/controls/HyperLink.h"

#include <utility>

#include "platform/Processes.h"

wxIMPLEMENT_DYNAMIC_CLASS(wxHyperLink, wxStaticText);

namespace {

void Open(const std::string& address) {
  if (!address.starts_with("http://") && !address.starts_with("ftp://") && !address.starts_with("mailto:")) return;
  platform::Process opener;
  (void)StartProcess("xdg-open", {address}, {}, opener);
}

}  // namespace

bool wxHyperLink::Create(wxWindow* parent, wxWindowID id, const wxString& label, const wxPoint& position,
                         const wxSize& size, int style, const wxString& name) {
  if (!wxStaticText::Create(parent, id, label, position, size, style, name)) return false;
  SetFont(GetFont().Underlined());
  Recolour();
  Bind(wxEVT_LEFT_DOWN, &wxHyperLink::OnClick, this);
  // The second press of a quick pair arrives as a double click and not as a press, so it needs its
  // own binding.
  Bind(wxEVT_LEFT_DCLICK, &wxHyperLink::OnClick, this);
  // A static text is only paint on its parent: no pointer enters it, and it has no cursor of its own.
  Bind(wxEVT_MOTION, &wxHyperLink::OnPointerAbove, this);
  // Motion that reaches the parent means that the pointer has left the text. The leave event
  // covers a pointer that goes straight from the text out of the parent.
  parent->Bind(wxEVT_MOTION, &wxHyperLink::OnPointerBeside, this);
  parent->Bind(wxEVT_LEAVE_WINDOW, &wxHyperLink::OnPointerBeside, this);
  return true;
}

void wxHyperLink::SetLinkColour(const wxColour& colour) {
  m_linkColour = colour;
  Recolour();
}

void wxHyperLink::SetVisitedColour(const wxColour& colour) {
  m_visitedColour = colour;
  Recolour();
}

void wxHyperLink::OnPointerAbove(wxMouseEvent& event) {
  if (!std::exchange(m_isHovered, true)) GetParent()->SetCursor(m_linkCursor);
  event.Skip();
}

void wxHyperLink::OnPointerBeside(wxMouseEvent& event) {
  // The null cursor puts the parent back to its default one.
  if (std::exchange(m_isHovered, false)) GetParent()->SetCursor(wxNullCursor);
  event.Skip();
}

void wxHyperLink::OnClick(wxMouseEvent&) {
  m_isVisited = true;
  Recolour();
  Open((m_address.empty() ? GetLabel() : m_address).utf8_string());
}

void wxHyperLink::Recolour() {
  SetForegroundColour(m_isVisited ? m_visitedColour : m_linkColour);
  Refresh();
}
