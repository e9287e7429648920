/*
 * Builds a row of picture buttons beside the logo, one for each command, and enables them to suit
 * the state of the network. A command's number is both its offset from the first command id and
 * the index of its label, so the table of faces has to keep the order of the Command enumeration.
 */
#include "apps/plumbclassic/views/CommandBar.h"

#include <wx/translation.h>

#include "apps/plumbclassic/views/Ids.h"
#include "gui/Style.h"
#include "gui/controls/BitmapEffects.h"
#include "gui/controls/RookButton.h"

namespace classic {
namespace {

constexpr struct {
  const char* label;
  gui::Picture picture;
} faces[] = {{wxTRANSLATE("Init"), gui::Picture::Init},
             {wxTRANSLATE("Start"), gui::Picture::Start},
             {wxTRANSLATE("Stop"), gui::Picture::Stop},
             {wxTRANSLATE("Acknowledge"), gui::Picture::Acknowledge}};

int IdOf(Command command) { return id::FirstCommand + static_cast<int>(command); }

}  // namespace

ZPlumbClassicCommandBar::ZPlumbClassicCommandBar(wxWindow* parent, const std::function<void(Command)>& onCommand)
    : LogoStrip(parent, gui::Picture::HaldenLogo) {
  constexpr int iconSize = 20, gap = 6, margins = 20, height = 35;
  std::vector<wxBitmap> labels;
  wxSize size(0, gui::Scaled(*this, height));
  // All labels are drawn before the first button is made, since the buttons share the width of the
  // widest: a label 70 wide gives 70 + 20 = 90 for each.
  for (const auto& [label, picture] : faces) {
    const wxBitmap icon = Draw(picture, gui::Scaled(*this, iconSize)).GetBitmap(wxDefaultSize);
    labels.push_back(
        CreateLabelBitmap(icon, wxGetTranslation(label), gui::FontOf(12).Bold(), LabelLayout::Right, {gap, 0}));
    size.x = std::max(size.x, labels.back().GetWidth() + margins);
  }
  for (const Command command : commands) {
    auto* button = new wxRookButton(this, IdOf(command), labels[static_cast<int>(command)], wxDefaultPosition, size);
    button->Bind(wxEVT_BUTTON, [onCommand, command](wxCommandEvent&) { onCommand(command); });
    AddCommand(button);
  }
}

void ZPlumbClassicCommandBar::FollowState(int networkState) {
  for (const Command command : commands) FindWindow(IdOf(command))->Enable(IsOffered(command, networkState));
}

}  // namespace classic
