/*
 * Builds a row of toggles and tabs and reports clicks through two callbacks, without deciding what
 * is shown. The owner answers by setting the pressed state of the buttons, through SelectTab and
 * GetToggleButton, so menu and bar can agree. The tables of texts and the button ids are indexed
 * by the values of the enumerations, so their order must match.
 */
#include "gui/diagnostics/ViewBar.h"

#include <wx/dcclient.h>
#include <wx/frame.h>
#include <wx/sizer.h>
#include <wx/stattext.h>
#include <wx/translation.h>

#include "gui/Pictures.h"
#include "gui/Style.h"
#include "gui/controls/BitmapEffects.h"
#include "gui/controls/RookButton.h"

namespace gui {
namespace {

struct Toggle {
  Picture picture;
  const char *tooltip, *hint;
};
// wxTRANSLATE only marks a text for the catalogue. The translation is looked up when the bar is
// built, once a language has been chosen.
constexpr ByPane<Toggle> toggles{
    {Picture::TreeView, wxTRANSLATE("Tree view"), wxTRANSLATE("Open/Close the tree view")},
    {Picture::OutputView, wxTRANSLATE("Message log"), wxTRANSLATE("Open/Close the message log")}};
// In the order of View, whose values are the index.
constexpr const char* tabLabels[] = {wxTRANSLATE("Properties"), wxTRANSLATE("Settings"), wxTRANSLATE("Positions"),
                                     wxTRANSLATE("Quality")};

// Sets the hint when the pointer enters and clears it when it leaves. The events are skipped so
// that the button's own hover handling still receives them.
void ShowHintUnderPointer(wxWindow& button, wxFrame& frame, const wxString& hint) {
  const auto show = [&frame](wxMouseEvent& event, const wxString& text) {
    // The frame may have no status bar, and the toolkit objects to a text for a missing one.
    if (frame.GetStatusBar()) frame.SetStatusText(text);
    event.Skip();
  };
  button.Bind(wxEVT_ENTER_WINDOW,
              [&button, show, hint](wxMouseEvent& event) { show(event, IsMouseInWindow(button) ? hint : wxString()); });
  button.Bind(wxEVT_LEAVE_WINDOW, [show](wxMouseEvent& event) { show(event, {}); });
}

wxRookButton* CreateToggle(wxWindow& bar, wxWindowID id, const Toggle& toggle, wxFrame& frame) {
  const wxBitmap icon = Draw(toggle.picture, Scaled(bar, 16)).GetBitmap(wxDefaultSize);
  auto* button =
      new wxRookButton(&bar, id, icon, wxDefaultPosition, icon.GetSize() + wxSize(8, 8), FlatFace | GreyAtRest);
  button->SetHoverEnabled(true);
  button->SetToggleMode(true);
  button->SetToolTip(wxGetTranslation(toggle.tooltip));
  ShowHintUnderPointer(*button, frame, wxGetTranslation(toggle.hint));
  return button;
}

// One size for all tabs, so that they line up. Labels are measured in bold, which leaves room for
// either weight. Width and height grow independently: a label of 90 by 15 asks for 110 by 25,
// which makes the size 110 by 27.
wxSize MeasureTabs(const wxFont& font) {
  wxSize size(100, 27);
  for (const char* label : tabLabels) {
    size.IncTo(CreateLabelBitmap({}, wxGetTranslation(label), font.Bold()).GetSize() + wxSize(20, 10));
  }
  return size;
}

}  // namespace

ViewBar::ViewBar(wxWindow* parent, const Ids& ids, wxFrame& frame, const std::function<void(Pane, bool show)>& onToggle,
                 const std::function<void(View)>& onTab)
    : wxPanel(parent, ids.bar, wxDefaultPosition, wxDefaultSize, wxTAB_TRAVERSAL | wxFULL_REPAINT_ON_RESIZE) {
  SetOwnBackgroundColour(FaceColour());
  auto* label = new wxStaticText(this, wxID_ANY, _("Views:  "));
  label->SetFont(FontOf(11).Bold());
  auto* row = new wxBoxSizer(wxHORIZONTAL);
  row->AddStretchSpacer();
  row->Add(label, wxSizerFlags().Centre());
  for (const Pane pane : panes) {
    m_toggles[pane] = CreateToggle(*this, ids.toggles[pane], toggles[pane], frame);
    row->Add(m_toggles[pane], wxSizerFlags().Centre().Border(wxLEFT | wxRIGHT, 1));
    // The callback is copied into the handler, because the reference passed to the constructor may
    // be gone by the time of a click.
    Bind(
        wxEVT_BUTTON, [this, pane, onToggle](wxCommandEvent&) { onToggle(pane, m_toggles[pane]->IsPressed()); },
        ids.toggles[pane]);
  }
  row->AddSpacer(20);
  const wxFont font = FontOf(10);
  const wxSize size = MeasureTabs(font);
  for (const View view : views) {
    const int i = static_cast<int>(view);
    // The ids from firstTab on must be free for as many tabs as there are views.
    m_tabs[i] = new wxTabButton(this, ids.firstTab + i, wxGetTranslation(tabLabels[i]), font, wxDefaultPosition, size);
    row->Add(m_tabs[i], wxSizerFlags().Bottom().Border(wxTOP, 3));
    Bind(
        wxEVT_BUTTON, [view, onTab](wxCommandEvent&) { onTab(view); }, ids.firstTab + i);
  }
  row->AddSpacer(4);
  SetSizer(row);
  // The full width is taken once, while the label still counts. Measured later with the label
  // hidden, it would be too small, and the label would come back too early. The event is skipped
  // last, so the layout that follows already knows whether the label is there.
  Bind(wxEVT_SIZE, [label, row, whole = row->GetMinSize().x](wxSizeEvent& event) {
    row->Show(label, event.GetSize().x >= whole);  // the label is hidden before a tab would be cut off
    event.Skip();
  });
  Bind(wxEVT_PAINT, &ViewBar::OnPaint, this);
}

void ViewBar::SelectTab(View view) {
  // Releases the other tabs as well, so that one at most looks selected.
  for (const View each : views) m_tabs[static_cast<int>(each)]->SetPressed(each == view);
}

// The line on which the tabs stand.
void ViewBar::OnPaint(wxPaintEvent&) {
  wxPaintDC context(this);
  const wxSize size = GetClientSize();
  context.SetPen(GetTabEdgeColour());
  context.DrawLine(0, size.y - 1, size.x, size.y - 1);
}

}  // namespace gui
