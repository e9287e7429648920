/*
 * Builds the row of buttons and keeps their look in step with the network. A button's position in
 * the list of labels is its Button value, both for onClick and for Follow, which asks GetLook what
 * is enabled and pressed. The labels must therefore keep the order of Button.
 */
#include "apps/oriel/CommandBar.h"

#include <wx/translation.h>

#include "gui/Style.h"
#include "gui/controls/BitmapEffects.h"
#include "gui/controls/RookButton.h"

namespace oriel {

ZOrielCommandBar::ZOrielCommandBar(wxWindow* parent, const std::function<void(Button)>& onClick)
    : LogoStrip(parent, gui::Picture::HaldenLogo) {
  // The width is a minimum: a face 100 wide gives a button of 130, while one of 140 gives 148 with
  // the margins.
  constexpr int firstId = 6001, width = 130, height = 35, margins = 8;
  for (const wxString& label :
       {_("Camera View"), _("Side View"), _("Rotate +90"), _("Rotate -90"), _("Exit"), wxString(" ")}) {
    const auto which = static_cast<Button>(m_buttons.size());
    const wxBitmap face = CreateLabelBitmap({}, label, gui::FontOf(12).Bold());
    auto* button = new wxRookButton(this, firstId + static_cast<int>(which), face, wxDefaultPosition,
                                    {std::max(width, face.GetWidth() + margins), gui::Scaled(*this, height)});
    button->SetHoverEnabled(true);
    button->SetToggleMode(which != Button::RotatePlus && which != Button::RotateMinus);
    button->SetLocked(button->IsToggleMode());
    button->Bind(wxEVT_BUTTON, [onClick, which](wxCommandEvent&) { onClick(which); });
    AddCommand(m_buttons.emplace_back(button));
  }
}

void ZOrielCommandBar::Follow(int networkState, bool isCameraView) {
  for (int which = 0; wxRookButton * button : m_buttons) {
    const ButtonLook look = GetLook(static_cast<Button>(which++), networkState, isCameraView);
    button->Enable(look.isEnabled);
    button->SetPressed(look.isPressed);
  }
}

}  // namespace oriel
