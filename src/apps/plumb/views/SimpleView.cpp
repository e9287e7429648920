/*
 * Draws a row for each entry of the table: its label, then its discs. The cells are square and as
 * large as the view's size allows, so a resized view leads to a new cell size, label font and
 * minimum size. New records reach the window through SetTable, which repaints if something has
 * changed. Build keeps the window in m_discs for UpdateValues, which needs it to be there.
 */
#include "apps/plumb/views/SimpleView.h"

#include <wx/dcclient.h>
#include <wx/translation.h>

#include "apps/plumb/content/Discs.h"
#include "gui/Style.h"
#include "gui/Text.h"

namespace plumb {
namespace {

constexpr int largestLabel_points = 50, gap = 5;

}  // namespace

class ZPlumbSimpleView::Discs : public wxWindow {
 public:
  Discs(wxWindow* view, PlumbSimpleViewTableMarkers table) : wxWindow(view, wxID_ANY), m_table(std::move(table)) {
    SetOwnBackgroundColour(gui::FaceColour());
    ArrangeCells();
    Bind(wxEVT_PAINT, &Discs::OnPaint, this);
    // The room comes from the view, so it is the view's size event that counts, not the one of
    // this window.
    view->Bind(wxEVT_SIZE, &Discs::OnViewResized, this);
  }

  void SetTable(PlumbSimpleViewTableMarkers table) {
    if (table == m_table) return;
    m_table = std::move(table);
    Refresh();
  }

  bool AcceptsFocus() const override { return false; }

 private:
  void OnViewResized(wxSizeEvent& event) {
    if (ArrangeCells()) GetParent()->PostSizeEvent();  // it has measured its content already
    // Without Skip the view's own handling of its size would not run.
    event.Skip();
  }

  bool ArrangeCells() {
    const wxSize room = GetParent()->GetSize();
    const int cell = m_table.GetCellSize(room.x, room.y);
    // The new size is stored and compared with the old one in one step. If it was 40 and is 40
    // again, fonts need no measuring and the caller learns that nothing has changed.
    if (std::exchange(m_cell, cell) == cell) return false;
    // The search goes down from the largest size to the first at which each label fits. It ends at
    // 1 point, whether they fit or not.
    int points = largestLabel_points;
    while (points > 1 && !DoLabelsFit(gui::FontOf(points).Bold())) --points;
    m_labelFont = gui::FontOf(points).Bold();
    // With 4 columns, 3 rows and a cell of 40, the window asks for 160 by 120 pixels.
    SetMinSize(wxSize(m_table.GetColumnCount(), static_cast<int>(m_table.GetRows().size())) * cell);
    Refresh();
    return true;
  }

  bool DoLabelsFit(const wxFont& font) const {
    return std::ranges::all_of(m_table.GetRows(), [&](const auto& row) {
      wxSize size;
      GetTextExtent(FromBytes(row.label), &size.x, &size.y, nullptr, nullptr, &font);
      // The longer side counts: in a cell of 60 a label may be up to 55 wide or high.
      return std::max(size.x, size.y) <= m_cell - gap;
    });
  }

  void OnPaint(wxPaintEvent&) {
    wxPaintDC context(this);
    context.SetFont(m_labelFont);
    context.SetPen(*wxTRANSPARENT_PEN);
    // One rectangle walks over the table. With a cell of 40, the second row has its label at (0,
    // 40) and its first disc at (40, 40).
    for (wxRect cell(0, 0, m_cell, m_cell); const auto& row : m_table.GetRows()) {
      context.DrawLabel(FromBytes(row.label), cell, wxALIGN_CENTRE);
      for (const gui::Colour colour : row.discs) {
        cell.x += m_cell;
        context.SetBrush(gui::ToToolkit(colour));
        // The gap is taken off on each side, so a cell of 40 holds a disc of 30. Deflate works on
        // a copy, as cell itself must keep its size for the next step.
        context.DrawEllipse(wxRect(cell).Deflate(gap));
      }
      cell.SetPosition({0, cell.y + m_cell});
    }
  }

  PlumbSimpleViewTableMarkers m_table;
  int m_cell = 0;
  wxFont m_labelFont;
};

ZPlumbSimpleView::ZPlumbSimpleView(wxWindow* parent, const ZCameraMeasurementDataList& records)
    : MeasurementView(parent, records,
                      {_("Not in measuring state or the Z-Series network contains no markers."),
                       _("No markers can be shown."),
                       {MeasurementCode::PositionsUpdated}}) {}

wxWindow* ZPlumbSimpleView::Build(const CameraRecords& cameras) {
  return m_discs = GetMarkerCount(cameras) > 0 ? new Discs(this, PlumbSimpleViewTableMarkers(cameras)) : nullptr;
}

void ZPlumbSimpleView::UpdateValues(const CameraRecords& cameras) {
  m_discs->SetTable(PlumbSimpleViewTableMarkers(cameras));
}

}  // namespace plumb
