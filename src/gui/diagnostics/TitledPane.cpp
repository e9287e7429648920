/*
 * Stacks a heading row with a close button above one content window. The pane does not close
 * itself: it passes the click to the callback, and its owner does the hiding.
 */
#include "gui/diagnostics/TitledPane.h"

#include <wx/sizer.h>
#include <wx/stattext.h>

#include "gui/Pictures.h"
#include "gui/Style.h"
#include "gui/controls/RookButton.h"

namespace gui {
namespace {

constexpr int fewestLines = 5;

}  // namespace

TitledPane::TitledPane(wxWindow* parent, wxWindowID id, const wxString& title, wxWindowID closeId,
                       std::function<void()> onClose)
    : wxPanel(parent, id) {
  auto* heading = new wxStaticText(this, wxID_ANY, title);
  heading->SetFont(FontOf(11).Bold());
  const wxBitmap icon = Draw(Picture::Close, Scaled(*this, 16)).GetBitmap(wxDefaultSize);
  const wxSize size = icon.GetSize() + wxSize(4, 4);
  auto* close = new wxRookButton(this, closeId, icon, wxDefaultPosition, size, FlatFace);
  close->SetHoverEnabled(true);
  // The button's event travels up to this pane, where the id picks it out. As it is not skipped,
  // it goes no further up.
  Bind(
      wxEVT_BUTTON, [onClose = std::move(onClose)](wxCommandEvent&) { onClose(); }, closeId);

  auto* top = new wxBoxSizer(wxHORIZONTAL);
  top->AddSpacer(size.x);  // the title stands in the middle of the whole
  top->AddStretchSpacer();
  top->Add(heading, wxSizerFlags().Centre());
  top->AddStretchSpacer();
  top->Add(close, wxSizerFlags().Centre());
  SetSizer(new wxBoxSizer(wxVERTICAL));
  GetSizer()->Add(top, wxSizerFlags().Expand().Border(wxALL, 5));
}

void TitledPane::SetContent(wxWindow* content) {
  // A width of 0 lets the pane become narrow, while the height holds five lines of text.
  content->SetMinSize({0, fewestLines * GetCharHeight()});
  GetSizer()->Add(content, wxSizerFlags(1).Expand().Border(wxLEFT | wxRIGHT | wxBOTTOM, 3));
  // The pane's own minimum is taken after the content has been added, so that it covers heading,
  // borders and content together.
  SetMinSize(GetSizer()->GetMinSize());
}

}  // namespace gui
