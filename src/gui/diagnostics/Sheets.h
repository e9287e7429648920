#pragma once

#include <wx/panel.h>

#include "gui/diagnostics/DisplayGrid.h"

class wxSizer;

namespace gui {

// Grids side by side and above each other, as one table: each grid draws its right and lower lines, this frame the
// others.
class GridFrame : public wxPanel {
 public:
  explicit GridFrame(wxWindow* parent, wxOrientation orientation = wxHORIZONTAL);

  // Children of this frame, or sizers that hold some.
  void Add(wxWindow* part);
  void Add(wxSizer* parts);

 private:
  wxSizer* m_parts;
};

// A row for each marker, beside labels that span the rows of each device and of each of its ports.
class MarkerTable : public GridFrame {
 public:
  struct Ids {
    wxWindowID devices, ports, markers;
  };
  MarkerTable(wxWindow* parent, const Ids& ids, const std::vector<GridColumn>& columns);

  void SetSpans(const std::vector<Span>& devices, const std::vector<Span>& ports);
  void SetCells(Cells markers) { m_markers->SetCells(std::move(markers)); }

 private:
  DisplayGrid *m_devices, *m_ports, *m_markers;
};

// A row for each marker and a column for each line sensor of a camera, under headings.
class SensorSheet : public wxPanel {
 public:
  static constexpr int barsWidth = 240, errorsWidth = 420;  // at least, with the usual font

  SensorSheet(wxWindow* parent, const std::vector<wxString>& headings, int sensorCount, int width);

  void SetHeading(std::size_t index, const wxString& heading) { m_headings[index]->SetLabel(heading); }
  void SetCells(Cells barsOrTexts) { m_grid->SetCells(std::move(barsOrTexts)); }

 private:
  std::vector<ZOneLabelGrid*> m_headings;
  DisplayGrid* m_grid;
};

}  // namespace gui
