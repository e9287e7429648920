/*
 * Builds tables from separate grids and one-line labels, joined by nested sizers so that they look
 * like one. The callers then fill the grids through the setters, without rebuilding the layout.
 */
#include "gui/diagnostics/Sheets.h"

#include <wx/sizer.h>

#include "gui/Style.h"

namespace gui {

GridFrame::GridFrame(wxWindow* parent, wxOrientation orientation)
    : wxPanel(parent), m_parts(new wxBoxSizer(orientation)) {
  // The frame's own lines are nothing but this colour, seen through the border of one pixel that
  // the outer sizer leaves at the left and top.
  SetOwnBackgroundColour(ToToolkit(grey));
  SetSizer(new wxBoxSizer(wxVERTICAL));
  GetSizer()->Add(m_parts, wxSizerFlags().Border(wxLEFT | wxTOP, 1));
}

void GridFrame::Add(wxWindow* part) { m_parts->Add(part, wxSizerFlags().Expand()); }

void GridFrame::Add(wxSizer* parts) { m_parts->Add(parts, wxSizerFlags().Expand()); }

MarkerTable::MarkerTable(wxWindow* parent, const Ids& ids, const std::vector<GridColumn>& columns)
    : GridFrame(parent),
      m_devices(new DisplayGrid(this, ids.devices, {GridColumn()})),
      m_ports(new DisplayGrid(this, ids.ports, {GridColumn()})),
      m_markers(new DisplayGrid(this, ids.markers, columns)) {
  for (DisplayGrid* grid : {m_devices, m_ports, m_markers}) Add(grid);
}

void MarkerTable::SetSpans(const std::vector<Span>& devices, const std::vector<Span>& ports) {
  m_devices->SetSpans(devices);
  m_ports->SetSpans(ports);
}

SensorSheet::SensorSheet(wxWindow* parent, const std::vector<wxString>& headings, int sensorCount, int width)
    : wxPanel(parent) {
  SetSizer(new wxBoxSizer(wxVERTICAL));
  for (const wxString& heading : headings) {
    // The order of the headings is the index that SetHeading takes, which is not checked there.
    GetSizer()->Add(m_headings.emplace_back(new ZOneLabelGrid(this, heading)), wxSizerFlags().Expand());
  }
  std::vector<GridColumn> columns;
  // The columns share the width in whole pixels: 420 for 4 sensors gives 105 each, and a remainder
  // is dropped. With no sensors the loop does not run, so nothing is divided by zero.
  for (int i = 1; i <= sensorCount; ++i)
    columns.push_back({"CCD " + std::to_string(i), width / sensorCount, wxALIGN_LEFT});
  m_grid = new DisplayGrid(this, wxID_ANY, columns);
  GetSizer()->Add(m_grid, wxSizerFlags(1).Expand());
}

}  // namespace gui
