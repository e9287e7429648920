/*
 * Paints texts and bars in a grid that takes no input. SetCells stores the cells, fits the number
 * of rows, widens columns where needed and asks the view around the grid for a new layout.
 * Painting then goes through Renderer to PaintCell, which reads the stored cells and not the
 * grid's own table. Each column has a least width that only grows, and ShareWidth spreads what is
 * left over. Each row of cells must have an entry for every column, since measuring and painting
 * index it by column.
 */
#include "gui/diagnostics/DisplayGrid.h"

#include <wx/dc.h>

#include <algorithm>

#include "gui/Style.h"
#include "gui/Text.h"
#include "gui/diagnostics/ScrolledView.h"

namespace gui {
namespace {

constexpr int rowHeight = 25, bandHeight = 32, padding = 10;

void Fill(wxDC& context, const wxColour& colour, const wxRect& rectangle) {
  // A bar's part of 0 ends here, as its rectangle has no width.
  if (rectangle.IsEmpty()) return;
  context.SetPen(*wxTRANSPARENT_PEN);
  context.SetBrush(colour);
  context.DrawRectangle(rectangle);
}

// From the left: grey up to the minimum, white and narrower up to the maximum, black beyond.
void PaintBar(wxDC& context, const wxRect& cell, const Bar& bar) {
  const wxRect scale = cell.Deflate(6, 4);
  // Parts are fractions of the scale's width. On a scale 100 wide, a minimum of 0.25 and a maximum
  // of 0.75 give grey up to 25, white up to 75 and black from there. Each colour starts at the
  // left and covers the one before, so the order of the fills matters.
  const auto upTo = [](wxRect whole, double part) {
    whole.width = static_cast<int>(part * whole.width);
    return whole;
  };
  Fill(context, ToToolkit(bar.frame), cell);
  Fill(context, ToToolkit(black), scale);
  Fill(context, ToToolkit(white), upTo(scale.Deflate(0, 4), bar.maximum));
  Fill(context, ToToolkit(grey), upTo(scale, bar.minimum));
}

// Texts of the same shape are equally wide, as all digits are: only the first of them is measured, which takes long.
std::string ShapeOf(const Cell& cell) {
  std::string shape = cell.text;
  std::ranges::replace_if(
      shape, [](char c) { return c >= '1' && c <= '9'; }, '0');
  // Bold digits can have another width, so weight is part of the shape: 1.25 and 9.80 both become
  // 0.00n, but a bold 1.25 becomes 0.00b.
  return shape + (cell.isBold ? 'b' : 'n');
}

// Gives null when no such view is around the window, which callers have to check.
ScrolledView* FindViewAround(wxWindow* window) {
  while (window && !dynamic_cast<ScrolledView*>(window)) window = window->GetParent();
  return static_cast<ScrolledView*>(window);
}

}  // namespace

class DisplayGrid::Renderer : public wxGridCellRenderer {
  // The cast holds because only a DisplayGrid installs this renderer.
  void Draw(wxGrid& grid, wxGridCellAttr&, wxDC& context, const wxRect& rectangle, int row, int column, bool) override {
    static_cast<DisplayGrid&>(grid).PaintCell(context, rectangle, row, column);
  }
  wxSize GetBestSize(wxGrid& grid, wxGridCellAttr&, wxDC&, int row, int column) override {
    return {grid.GetColSize(column), grid.GetRowSize(row)};
  }
  wxGridCellRenderer* Clone() const override { return new Renderer; }
};

DisplayGrid::DisplayGrid(wxWindow* parent, wxWindowID id, const std::vector<GridColumn>& columns, int headingBands)
    : wxGrid(parent, id, wxDefaultPosition, wxDefaultSize, wxBORDER_NONE), m_boldFont(GetFont().Bold()) {
  CreateGrid(0, static_cast<int>(columns.size()), wxGridSelectNone);
  SetDefaultRenderer(new Renderer);
  SetDefaultCellOverflow(false);
  SetDefaultCellBackgroundColour(FaceColour());
  SetGridLineColour(ToToolkit(grey));
  SetDefaultRowSize(Scaled(*this, rowHeight));
  SetColLabelSize(headingBands * Scaled(*this, bandHeight));
  HideRowLabels();
  IgnoreInput();
  for (const GridColumn& column : columns) {
    // The size before the new column is added is that column's index.
    SetColLabelValue(static_cast<int>(m_columns.size()), column.heading);
    Widen(m_columns.emplace_back(Column{Scaled(*this, column.width), column.alignment}), column.heading, true);
  }
  AskForRoom();
  Bind(wxEVT_SIZE, [this](wxSizeEvent& event) {
    ShareWidth();
    event.Skip();
  });
}

// A disabled grid would be painted grey.
void DisplayGrid::IgnoreInput() {
  EnableEditing(false);
  SetCellHighlightPenWidth(0);
  SetCellHighlightROPenWidth(0);
  ShowScrollbars(wxSHOW_SB_NEVER, wxSHOW_SB_NEVER);
  SetCanFocus(false);
  // The mouse acts on the grid's inner windows, so each gets its own handlers. As these do not
  // skip the events, the grid's own selecting and dragging never see them.
  for (wxWindow* part : GetChildren()) {
    part->SetCanFocus(false);
    for (const auto& kind : {wxEVT_LEFT_DOWN, wxEVT_LEFT_DCLICK, wxEVT_LEFT_UP, wxEVT_MOTION}) {
      part->Bind(kind, [](wxMouseEvent&) {});
    }
    part->Bind(wxEVT_MOUSEWHEEL, [this](wxMouseEvent& turn) {
      ScrolledView* view = FindViewAround(this);
      if (!view) return;
      // Turning the wheel away from the user is positive but means up, hence the minus: a rotation
      // of 120 with a delta of 120 and 3 lines per action gives -3. Sideways, positive already
      // means right, so the sign is turned back below.
      const int steps = -turn.GetWheelRotation() * turn.GetLinesPerAction() / turn.GetWheelDelta();
      view->Scroll(view->GetViewStart() +
                   (turn.GetWheelAxis() == wxMOUSE_WHEEL_VERTICAL ? wxPoint(0, steps) : wxPoint(-steps, 0)));
    });
  }
}

void DisplayGrid::SetCells(Cells cells) {
  if (cells == m_cells) return;
  m_cells = std::move(cells);
  // Going from 5 rows to 3 gives -2, so two rows are deleted from position 3, the end of the grid.
  const int more = static_cast<int>(m_cells.size()) - GetNumberRows();
  if (more > 0) AppendRows(more);
  if (more < 0) DeleteRows(GetNumberRows() + more, -more);
  // WidenForCells stands first because it must run even when the number of rows has changed.
  if (WidenForCells() || more != 0) AskForRoom();
  // The background need not be erased, as PaintCell fills the whole cell.
  GetGridWindow()->Refresh(false);
}

void DisplayGrid::SetSpans(const std::vector<Span>& spans) {
  Cells labels;
  std::vector<int> heights;
  for (const Span& span : spans) {
    // A span without rows gets neither label nor height, so both lists keep the same indices.
    if (span.rows == 0) continue;
    labels.push_back({{.text = span.label, .isBold = true}});
    heights.push_back(span.rows * GetDefaultRowSize());
  }
  SetCells(std::move(labels));
  // This runs even when SetCells found the labels unchanged, since the same labels can span other
  // numbers of rows. A span of 3 gets three usual row heights and so ends level with its
  // neighbour.
  for (int row = 0; row < GetNumberRows(); ++row) SetRowSize(row, heights[row]);
  AskForRoom();
}

void DisplayGrid::SetHeading(int column, const wxString& heading) {
  SetColLabelValue(column, heading);
  if (Widen(m_columns[column], heading, true)) AskForRoom();
}

// A column never gets narrower again: it would twitch with every value.
bool DisplayGrid::Widen(Column& column, const wxString& text, bool isBold) {
  const int before = column.width;
  for (const wxString& line : wxSplit(text, '\n', '\0')) {
    int width = 0;
    GetTextExtent(line, &width, nullptr, nullptr, nullptr, isBold ? &m_boldFont : nullptr);
    // PaintText takes the same padding off again at both sides.
    column.width = std::max(column.width, width + 2 * padding);
  }
  return column.width > before;
}

bool DisplayGrid::WidenForCells() {
  bool isWider = false;
  for (const std::vector<Cell>& row : m_cells) {
    for (std::size_t i = 0; i < m_columns.size(); ++i) {
      // The insertion succeeds only for a shape that this column has not had yet, so repeated
      // shapes cost a lookup and no measuring.
      const bool isNew = m_columns[i].measured.insert(ShapeOf(row[i])).second;
      if (isNew) isWider |= Widen(m_columns[i], FromBytes(row[i].text), row[i].isBold);
    }
  }
  return isWider;
}

void DisplayGrid::AskForRoom() {
  wxSize size(0, GetColLabelSize() + (GetNumberRows() > 0 ? GetRowBottom(GetNumberRows() - 1) : 0));
  for (const Column& column : m_columns) size.x += column.width;
  // ShareWidth reads this minimum back, so it has to be set first.
  SetMinSize(size);
  ShareWidth();
  if (ScrolledView* view = FindViewAround(this)) view->PostSizeEvent();
}

void DisplayGrid::ShareWidth() {
  const int spare = std::max(GetSize().x - GetMinWidth(), 0), count = GetNumberCols();
  // The remainder goes to the first column: 11 spare pixels over three columns add 5, 3 and 3.
  // With less room than the minimum nothing is spare, and the columns keep their least widths.
  for (int i = 0; i < count; ++i) SetColSize(i, m_columns[i].width + spare / count + (i == 0 ? spare % count : 0));
}

void DisplayGrid::DrawColLabel(wxDC& context, int column) {
  const wxRect whole(GetColLeft(column), 0, GetColWidth(column), GetColLabelSize());
  // One pixel stays free at the right and at the bottom, where the line colour below shows through
  // as the grid's lines.
  const wxRect inside(whole.GetPosition(), whole.GetSize() - wxSize(1, 1));
  Fill(context, GetGridLineColour(), whole);
  const wxColour face = FaceColour();
  // Headings stand out slightly from the face: a light one is darkened, a dark one lightened.
  Fill(context, face.ChangeLightness(face.GetLuminance() > 0.5 ? 93 : 107), inside);
  context.SetFont(m_boldFont);
  context.SetTextForeground(GetLabelTextColour());
  context.DrawLabel(GetColLabelValue(column), inside, wxALIGN_CENTRE);
}

void DisplayGrid::PaintCell(wxDC& context, const wxRect& rectangle, int row, int column) const {
  // SetCells stores the new cells before it deletes rows, so the grid can briefly have more rows
  // than there are cells.
  if (row >= std::ssize(m_cells)) return;
  const Cell& cell = m_cells[row][column];
  if (cell.bar) return PaintBar(context, rectangle, *cell.bar);
  Fill(context, cell.ground ? ToToolkit(*cell.ground) : GetDefaultCellBackgroundColour(), rectangle);
  PaintText(context, rectangle, cell, m_columns[column].alignment);
}

void DisplayGrid::PaintText(wxDC& context, wxRect rectangle, const Cell& cell, wxAlignment alignment) const {
  context.SetFont(cell.isBold ? m_boldFont : GetFont());
  context.SetTextForeground(cell.ground ? ToToolkit(white) : GetDefaultCellTextColour());
  context.DrawLabel(FromBytes(cell.text), rectangle.Deflate(padding, 0), alignment | wxALIGN_CENTRE_VERTICAL);
}

}  // namespace gui
