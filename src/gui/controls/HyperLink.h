/*
 * Holds the address, colours, cursor and state of a text that acts as a link. The setters of the
 * link and visited colours repaint at once, while a new cursor is used from the next time the
 * pointer comes onto the text.
 */
#pragma once

#include <wx/cursor.h>
#include <wx/stattext.h>

// A text that looks like a link, and opens a web page or a new mail when it is clicked.
class wxHyperLink : public wxStaticText {
 public:
  // Makes no window yet: Create must follow. The toolkit's run-time class creation needs this
  // form.
  wxHyperLink() = default;
  wxHyperLink(wxWindow* parent, wxWindowID id, const wxString& label) { Create(parent, id, label); }
  bool Create(wxWindow* parent, wxWindowID id, const wxString& label, const wxPoint& position = wxDefaultPosition,
              const wxSize& size = wxDefaultSize, int style = 0, const wxString& name = "staticText");

  void SetURL(const wxString& address) { m_address = address; }  // without one, the label is the address
  const wxString& GetURL() const { return m_address; }
  void SetLinkColour(const wxColour& colour);
  const wxColour& GetLinkColour() const { return m_linkColour; }
  void SetVisitedColour(const wxColour& colour);
  const wxColour& GetVisitedColour() const { return m_visitedColour; }
  void SetHoverColour(const wxColour& colour) { m_hoverColour = colour; }
  const wxColour& GetHoverColour() const { return m_hoverColour; }
  void SetLinkCursor(const wxCursor& cursor) { m_linkCursor = cursor; }
  const wxCursor& GetLinkCursor() const { return m_linkCursor; }

 private:
  void OnPointerAbove(wxMouseEvent& event);
  void OnPointerBeside(wxMouseEvent& event);
  void OnClick(wxMouseEvent& event);
  void Recolour();

  wxString m_address;
  wxColour m_linkColour{"BLUE"}, m_visitedColour{"PURPLE"}, m_hoverColour{"DARK GREY"};
  wxCursor m_linkCursor{wxCURSOR_HAND};
  // The first click sets the visited flag, and nothing clears it, not even a new address.
  bool m_isVisited = false, m_isHovered = false;

  wxDECLARE_DYNAMIC_CLASS(wxHyperLink);
};
