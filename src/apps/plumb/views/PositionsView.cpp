/*
 * Shows marker positions, or probe poses, in one grid. Build derives a PositionTable from the
 * records and sets up the grid's columns and spans; UpdateValues derives a new table and replaces
 * the cells alone, so it needs a Build that has returned a grid.
 */
#include "apps/plumb/views/PositionsView.h"

#include <wx/translation.h>

#include "apps/plumb/content/Positions.h"
#include "apps/plumb/views/Ids.h"
#include "gui/Text.h"
#include "gui/diagnostics/Sheets.h"

namespace plumb {
namespace {

constexpr int numberWidth = 100, statusWidth = 200;

std::vector<gui::GridColumn> ListColumns(bool showsPoses) {
  if (showsPoses) return {{_("Probe")}, {_("Position"), numberWidth}, {_("Status"), statusWidth}};
  return {{_("Marker")}, {"X", numberWidth}, {"Y", numberWidth}, {"Z", numberWidth}};
}

}  // namespace

ZPlumbPositionsView::ZPlumbPositionsView(wxWindow* parent, const ZCameraMeasurementDataList& records)
    : MeasurementView(parent, records,
                      {_("Not in measuring state or the Z-Series network contains no markers."),
                       _("No positions can be shown."),
                       {MeasurementCode::PositionsUpdated}}) {}

wxWindow* ZPlumbPositionsView::Build(const CameraRecords& cameras) {
  if (GetMarkerCount(cameras) == 0) return nullptr;
  const PositionTable table(cameras, TranslateToBytes);
  // The columns are fixed here: three for poses, four for markers. Cells that are set later have
  // to be of the same kind.
  m_table = new gui::MarkerTable(this, {id::CameraGrid, id::PortGrid, id::MarkerGrid}, ListColumns(table.showsPoses));
  m_table->SetSpans(table.cameras, table.ports);
  return m_table;
}

void ZPlumbPositionsView::UpdateValues(const CameraRecords& cameras) {
  m_table->SetCells(PositionTable(cameras, TranslateToBytes).cells);
}

}  // namespace plumb
