#pragma once

#include <wx/grid.h>

#include <vector>

// A fixed rectangle of numbers for a grid to show. A cell outside it reads as 0, and cannot be written.
class wxGridFloatTable : public wxGridTableBase {
 public:
  // The width and precision of printf, but with a width of -1 there are six decimals whatever the precision, and with a
  // precision of -1 there are none.
  wxGridFloatTable(int rows, int columns, int width = -1, int precision = -1);

  int GetNumberRows() override { return m_rows; }
  int GetNumberCols() override { return m_columns; }
  bool IsEmptyCell(int, int) override { return false; }
  wxString GetValue(int row, int column) override;
  bool CanGetValueAs(int, int, const wxString& type) override { return type == wxGRID_VALUE_FLOAT; }
  double GetValueAsDouble(int row, int column) override;
  void SetValueAsDouble(int row, int column, double value) override;
  void* GetValueAsCustom(int, int, const wxString&) override { return &m_first; }  // a double**: all, row by row

  // These only tell the grid that it has more or fewer rows; the table keeps its size.
  bool AppendRows(std::size_t count) override;
  bool DeleteRows(std::size_t position, std::size_t count) override;

  void SetValue(int, int, const wxString&) override {}
  void Clear() override {}
  void SetRowLabelValue(int, const wxString&) override {}
  void SetColLabelValue(int, const wxString&) override {}

 private:
  bool Has(int row, int column) const { return row >= 0 && row < m_rows && column >= 0 && column < m_columns; }
  bool Tell(wxGridTableMessage message);

  int m_rows, m_columns, m_width, m_decimals;
  std::vector<double> m_cells;
  double* m_first = m_cells.data();
};
