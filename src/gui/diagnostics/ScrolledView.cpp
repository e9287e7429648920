/*
 * Paints rows of label and value straight onto a scrolled window, or lets a child window take
 * their place. Each change of either ends in Refit, which shows or hides the child, measures the
 * rows and gives their extent to a spacer in the sizer, from which the scroll range follows.
 * OnDraw lays the stored rows out again by itself, so both must use the same fonts, offsets and
 * row step.
 */
#include "gui/diagnostics/ScrolledView.h"

#include <wx/dc.h>
#include <wx/sizer.h>

#include "gui/Style.h"
#include "gui/Text.h"

namespace gui {
namespace {

constexpr int scrollStep = 20, margin = 20, shortestScrollBar = 64;
constexpr int firstRowX = 40, firstRowY = 20, smallestRowStep = 18;

wxSize Measure(const wxWindow& window, const wxString& text, const wxFont& font) {
  wxSize size;
  window.GetTextExtent(text, &size.x, &size.y, nullptr, nullptr, &font);
  return size;
}

}  // namespace

ScrolledView::ScrolledView(wxWindow* parent)
    : wxScrolledWindow(parent), m_valueFont(FontOf(10)), m_labelFont(m_valueFont.Bold()) {
  SetOwnBackgroundColour(FaceColour());
  SetScrollRate(scrollStep, scrollStep);
  SetMinSize({0, 0});
  SetSizer(new wxBoxSizer(wxVERTICAL));
  m_roomForRows = GetSizer()->AddSpacer(0);  // scroll bars follow the sizer's items, not its minimum size
}

void ScrolledView::SetContent(wxWindow* content) {
  // Destroying a child also takes it out of the sizer, which leaves just the spacer before the new
  // one is added.
  if (m_content) m_content->Destroy();
  m_content = content;
  if (content) GetSizer()->Add(content, wxSizerFlags().Border(wxALL, margin));
  // While rows are stored the new content stays hidden until ShowContent clears them.
  Refit(m_rows.empty());
}

void ScrolledView::ShowContent() {
  m_rows.clear();
  Refit(true);
}

void ScrolledView::ShowRows(std::vector<LabelledValue> rows) {
  m_rows = std::move(rows);
  Refit(false);
}

void ScrolledView::ShowNotice(const wxString& first, const wxString& second) {
  ShowRows({{.value = first.utf8_string()}, {.value = second.utf8_string()}});
}

// The toolkit complains of scroll bars for which there is no room, as when a sash is pushed to the edge.
wxSize ScrolledView::GetBestVirtualSize() const {
  // The outer size is compared, as the client size shrinks once a bar appears. At 300 by 63 the
  // virtual size is empty and no bar is wanted; at 300 by 64 the real one counts.
  const bool hasRoom = std::min(GetSize().x, GetSize().y) >= shortestScrollBar;
  return hasRoom ? wxScrolledWindow::GetBestVirtualSize() : wxSize();
}

void ScrolledView::OnDraw(wxDC& context) {
  int y = firstRowY;
  context.SetTextForeground(GetForegroundColour());
  for (const LabelledValue& row : m_rows) {
    context.SetFont(m_labelFont);
    context.DrawText(FromBytes(row.label), firstRowX, y);
    context.SetFont(m_valueFont);
    context.DrawText(FromBytes(row.value), firstRowX + MeasureLabel(row), y);
    y += GetRowStep();
  }
}

int ScrolledView::GetRowStep() const { return std::max(smallestRowStep, Measure(*this, "X", m_labelFont).y + 2); }

int ScrolledView::MeasureLabel(const LabelledValue& row) const {
  return Measure(*this, FromBytes(row.label), m_labelFont).x;
}

void ScrolledView::Refit(bool showsContent) {
  if (m_content) m_content->Show(showsContent);
  // Three rows at the smallest step need 20 + 3 * 18 = 74 pixels. Each value starts right behind
  // its own label, not in a common column, so the widest sum of the two decides the width.
  wxSize room(0, firstRowY + static_cast<int>(m_rows.size()) * GetRowStep());
  for (const LabelledValue& row : m_rows) {
    room.x = std::max(room.x, firstRowX + MeasureLabel(row) + Measure(*this, FromBytes(row.value), m_valueFont).x);
  }
  // FitInside reads the sizer, so the spacer must have its new size first. It is empty beside
  // content, which then sets the scroll range alone.
  m_roomForRows->AssignSpacer(showsContent ? wxSize() : room);
  FitInside();
  Layout();
  Refresh();
}

}  // namespace gui
