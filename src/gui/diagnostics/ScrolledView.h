#pragma once

#include <wx/scrolwin.h>

#include "gui/content/Cells.h"

class wxSizerItem;

namespace gui {

// A view that scrolls as a whole. It shows its content, or rows of a bold label and a value.
class ScrolledView : public wxScrolledWindow {
 public:
  explicit ScrolledView(wxWindow* parent);

  // A child of this view, or null. The one before is destroyed.
  void SetContent(wxWindow* content);
  void ShowContent();

  // These hide the content.
  void ShowRows(std::vector<LabelledValue> rows);
  void ShowNotice(const wxString& first, const wxString& second);  // why there is nothing to show
  const std::vector<LabelledValue>& GetRows() const { return m_rows; }

 protected:
  wxSize GetBestVirtualSize() const override;
  void OnDraw(wxDC& context) override;

 private:
  int GetRowStep() const;
  int MeasureLabel(const LabelledValue& row) const;
  void Refit(bool showsContent);

  const wxFont m_valueFont, m_labelFont;
  wxWindow* m_content = nullptr;
  wxSizerItem* m_roomForRows = nullptr;
  std::vector<LabelledValue> m_rows;
};

}  // namespace gui
