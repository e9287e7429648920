/*
 * Shows the marker positions in a table, below a button that calls the handler for the 3-D view.
 * The base class decides when to draw: it calls Arrange to set the spans of controllers and ports,
 * then UpdateValues to fill the cells. While ExplainNoPositions gives a reason, it calls neither
 * and shows a notice instead.
 */
#include "apps/plumbclassic/views/PositionsView.h"

#include <wx/button.h>
#include <wx/sizer.h>
#include <wx/translation.h>

#include "apps/plumbclassic/content/Tables.h"
#include "apps/plumbclassic/views/Ids.h"
#include "gui/diagnostics/Sheets.h"

namespace classic {
namespace {

constexpr int largestThrottleFactor = 10, numberWidth = 100, gap = 20;

}  // namespace

ZPlumbClassicPositionsView::ZPlumbClassicPositionsView(wxWindow* parent, const legacy::ZOstraNetworkData& network,
                                                       std::function<void()> on3DView)
    : NetworkView(parent, network, {ExplainNoPositions, _("No positions can be shown."), largestThrottleFactor}) {
  // Button and table are children of one panel, which SetContent takes as the whole content.
  auto* page = new wxPanel(this);
  auto* button = new wxButton(page, id::View3D, _("3D View ..."));
  button->Bind(wxEVT_BUTTON, [start = std::move(on3DView)](wxCommandEvent&) { start(); });
  m_table = new gui::MarkerTable(page, {id::ControllerGrid, id::PortGrid, id::MarkerGrid},
                                 {{_("Marker")}, {"X", numberWidth}, {"Y", numberWidth}, {"Z", numberWidth}});
  page->SetSizer(new wxBoxSizer(wxVERTICAL));
  page->GetSizer()->Add(button);
  page->GetSizer()->Add(m_table, wxSizerFlags().Border(wxTOP, gap));
  SetContent(page);
}

void ZPlumbClassicPositionsView::Arrange() {
  m_table->SetSpans(ListControllerSpans(m_network), ListPortSpans(m_network));
}

void ZPlumbClassicPositionsView::UpdateValues() { m_table->SetCells(ListPositions(m_network)); }

}  // namespace classic
