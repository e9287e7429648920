/*
 * Serves a grid with doubles from one flat vector, kept row by row, and turns each into text when
 * the grid asks for it. Reads and writes go through the same bounds check before the index is
 * computed.
 */
#include "gui/controls/GridFloatTable.h"

#include <algorithm>

#include "gui/content/Cells.h"

namespace {

constexpr int usualDecimals = 6;

}  // namespace

wxGridFloatTable::wxGridFloatTable(int rows, int columns, int width, int precision)
    : m_rows(rows),
      m_columns(columns),
      m_width(width),
      m_decimals(width == -1 ? usualDecimals : std::max(precision, 0)),
      m_cells(static_cast<std::size_t>(rows) * columns) {}

wxString wxGridFloatTable::GetValue(int row, int column) {
  wxString text = gui::Fixed(GetValueAsDouble(row, column), m_decimals);
  // Spaces go in front, so that numbers line up at the right: a width of 8 and the text 3.50 give
  // four spaces first. A text that is already wider stays whole.
  return text.Pad(std::max(m_width - static_cast<int>(text.size()), 0), ' ', false);
}

double wxGridFloatTable::GetValueAsDouble(int row, int column) {
  return Has(row, column) ? m_cells[row * m_columns + column] : 0;
}

void wxGridFloatTable::SetValueAsDouble(int row, int column, double value) {
  if (Has(row, column)) m_cells[row * m_columns + column] = value;
}

bool wxGridFloatTable::AppendRows(std::size_t count) {
  return Tell({this, wxGRIDTABLE_NOTIFY_ROWS_APPENDED, static_cast<int>(count)});
}

bool wxGridFloatTable::DeleteRows(std::size_t position, std::size_t count) {
  return Tell({this, wxGRIDTABLE_NOTIFY_ROWS_DELETED, static_cast<int>(position), static_cast<int>(count)});
}

bool wxGridFloatTable::Tell(wxGridTableMessage message) {
  // Before the table is given to a grid there is no view to tell.
  if (GetView()) GetView()->ProcessTableMessage(message);
  return true;
}
