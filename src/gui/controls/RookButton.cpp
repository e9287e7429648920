/*
 * Keeps a bitmap for each state, released and pressed in, and gives the toolkit the set that fits
 * the present one. Changes of the bitmaps, of hovering and of the pressed state all end in
 * ApplyBitmaps. A click passes OnClick first, which flips a toggle and then lets the event go on
 * to the parent.
 */
#include "gui/controls/RookButton.h"

#include <algorithm>

#include "gui/controls/BitmapEffects.h"

wxRookButton::wxRookButton(wxWindow* parent, wxWindowID id, const wxBitmap& icon, const wxPoint& position,
                           const wxSize& size, int style, const wxValidator& validator, const wxString& name,
                           bool acceptsFocus)
    : wxBitmapButton(parent, id, icon, position, size, wxBORDER_NONE, validator, name), m_acceptsFocus(acceptsFocus) {
#ifdef __WXGTK3__
  // The theme's own padding, border and least size would otherwise be added around the picture.
  GTKApplyCssStyle("* { padding: 0; border: 0; min-width: 0; min-height: 0; background: none; box-shadow: none }");
#endif
  SetCanFocus(acceptsFocus);
  // With OwnFaces the bitmaps come later from the derived constructor, as in wxTabButton.
  if (!(style & OwnFaces)) SetButtonBitmap(icon, size, style);
  Bind(wxEVT_BUTTON, &wxRookButton::OnClick, this);
}

void wxRookButton::SetStateBitmap(const wxBitmap& bitmap, ButtonState state, bool isDown) {
  m_bitmaps[StateIndex(state, isDown)] = CopyBitmap(bitmap);
  ApplyBitmaps();
}

void wxRookButton::SetStateBitmaps(const StateBitmaps& bitmaps) {
  std::ranges::transform(bitmaps, m_bitmaps.begin(), CopyBitmap);
  ApplyBitmaps();
}

void wxRookButton::SetButtonBitmap(const wxBitmap& icon, const wxSize& size, int style) {
  SetStateBitmaps(CreateButtonStateBitmaps(size, icon, style));
}

void wxRookButton::SetPressed(bool isPressed) {
  // Only a real change hands the bitmaps over again.
  if (std::exchange(m_isPressed, isPressed) != isPressed) ApplyBitmaps();
}

void wxRookButton::SetToggleMode(bool isToggle) {
  m_isToggle = isToggle;
  if (!isToggle) SetPressed(false);
}

void wxRookButton::SetHoverEnabled(bool hasHover) {
  m_hasHover = hasHover;
  ApplyBitmaps();
}

void wxRookButton::OnClick(wxCommandEvent& event) {
  // The lock holds only a toggle that is already in: a locked one that is out still goes in with a
  // click, and then stays.
  if (m_isToggle && !(m_isPressed && m_isLocked)) SetPressed(!m_isPressed);
  event.Skip();
}

// The toolkit knows where the pointer is, and chooses among them.
void wxRookButton::ApplyBitmaps() {
  const auto of = [&](ButtonState state) { return GetStateBitmap(state, m_isPressed); };
  // Bitmaps can be set one at a time, so nothing is shown until the normal one for the present
  // pressed state is there.
  if (!of(ButtonState::Normal).IsOk()) return;
  SetBitmapLabel(of(ButtonState::Normal));
  SetBitmapCurrent(of(m_hasHover ? ButtonState::Hover : ButtonState::Normal));
  SetBitmapPressed(of(ButtonState::Selected));
  SetBitmapDisabled(of(ButtonState::Disabled));
  // The least size follows the picture, so that a sizer does not cut it off.
  SetMinSize(of(ButtonState::Normal).GetSize());
}

wxTabButton::wxTabButton(wxWindow* parent, wxWindowID id, const wxString& label, const wxFont& font,
                         const wxPoint& position, const wxSize& size)
    : wxRookButton(parent, id, {}, position, size, OwnFaces) {
  SetStateBitmaps(CreateTabStateBitmaps(size, label, font));
}
