/*
 * Lays out a strip whose stretching spacer pushes the logo to the right edge.
 */
#include "gui/diagnostics/LogoStrip.h"

#include <wx/sizer.h>
#include <wx/statbmp.h>

#include "gui/Style.h"

namespace gui {

LogoStrip::LogoStrip(wxWindow* parent, Picture logo)
    : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxTAB_TRAVERSAL | wxBORDER_THEME) {
  SetSizer(new wxBoxSizer(wxHORIZONTAL));
  GetSizer()->AddStretchSpacer();
  GetSizer()->Add(new wxStaticBitmap(this, wxID_ANY, Draw(logo, Scaled(*this, 35))), wxSizerFlags().Centre());
}

void LogoStrip::AddCommand(wxWindow* button) {
  constexpr int spaceAndLogo = 2;
  // The spacer and the logo stay last: the first command goes in at 0, the next at 1, in the order
  // of the calls.
  GetSizer()->Insert(GetSizer()->GetItemCount() - spaceAndLogo, button, wxSizerFlags().Centre());
}

}  // namespace gui
