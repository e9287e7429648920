#pragma once

#include <wx/grid.h>

#include <unordered_set>

#include "gui/content/Cells.h"

namespace gui {

struct GridColumn {
  wxString heading{};
  int width = 0;  // at least, with the usual font
  wxAlignment alignment = wxALIGN_CENTRE;
};

// A grid that only shows: nothing in it can be chosen, edited or dragged, and it leaves scrolling to the view around
// it. It asks its sizer for the room that its texts need, and its columns share what it gets beyond that. Rows and
// headings have the same height in all grids, so that neighbours line up.
class DisplayGrid : public wxGrid {
 public:
  // The headings take the height of `headingBands` one-line headings.
  DisplayGrid(wxWindow* parent, wxWindowID id, const std::vector<GridColumn>& columns, int headingBands = 1);

  // As many rows as there are, each with a cell for every column. It is painted again only when something differs.
  void SetCells(Cells cells);
  void SetSpans(const std::vector<Span>& spans);  // for a grid of one column: labels for the rows of its neighbour
  const Cells& GetCells() const { return m_cells; }
  void SetHeading(int column, const wxString& heading);

  bool AcceptsFocus() const override { return false; }
  bool AcceptsFocusRecursively() const override { return false; }

 private:
  class Renderer;
  struct Column {
    int width;
    wxAlignment alignment;
    std::unordered_set<std::string> measured{};
  };

  void IgnoreInput();
  bool Widen(Column& column, const wxString& text, bool isBold);
  bool WidenForCells();
  void AskForRoom();
  void ShareWidth();
  void DrawColLabel(wxDC& context, int column) override;
  void PaintCell(wxDC& context, const wxRect& rectangle, int row, int column) const;
  void PaintText(wxDC& context, wxRect rectangle, const Cell& cell, wxAlignment alignment) const;

  const wxFont m_boldFont;
  std::vector<Column> m_columns;
  Cells m_cells;
};

}  // namespace gui

// A heading above grids, that looks like theirs.
class ZOneLabelGrid : public gui::DisplayGrid {
 public:
  ZOneLabelGrid(wxWindow* parent, const wxString& label) : DisplayGrid(parent, wxID_ANY, {{label}}) {}

  void SetLabel(const wxString& label) override { SetHeading(0, label); }
  wxString GetLabel() const override { return GetColLabelValue(0); }
};
