/*
 * Lays out labels and read-only fields in a box, and builds the box of timing values from them.
 * Labels and fields become children of the static box and reach the inner grid through Put, which
 * fixes their row and column. The timing box only shows the texts it is given; the ids let its
 * caller reach the fields afterwards.
 */
#include "gui/diagnostics/FieldBox.h"

#include <wx/statbmp.h>
#include <wx/statbox.h>
#include <wx/stattext.h>

#include "gui/Pictures.h"
#include "gui/Style.h"
#include "gui/Text.h"

namespace gui {
namespace {

constexpr int gap = 6, border = 12;

}  // namespace

FieldBox::FieldBox(wxWindow* page, const wxString& title)
    : wxStaticBoxSizer(wxVERTICAL, page, title), m_grid(new wxGridBagSizer(gap, gap)) {
  Add(m_grid, wxSizerFlags().Border(wxALL, border));
}

void FieldBox::AddLabel(wxGBPosition place, const wxString& text) {
  Put(place, new wxStaticText(GetStaticBox(), wxID_ANY, text));
}

wxTextCtrl* FieldBox::AddField(wxGBPosition place, wxWindowID id, const std::string& text,
                               const wxString& widestUsual) {
  auto* field = new wxTextCtrl(GetStaticBox(), id, text, wxDefaultPosition, wxDefaultSize, wxTE_READONLY);
  field->SetBackgroundColour(FaceColour());
  // The longer of the two texts, by number of characters, sets the least width. With a usual text
  // of 00000.00, a value of 7 still gets room for eight characters, and a longer value gets its
  // own.
  field->SetMinSize(field->GetSizeFromText(text.size() > widestUsual.size() ? wxString(text) : widestUsual));
  Put(place, field, wxEXPAND);
  return field;
}

void FieldBox::Put(wxGBPosition place, wxWindow* window, int flags) {
  m_grid->Add(window, place, wxDefaultSpan, flags);
}

// Applies to columns without any item, which would otherwise take the sizer's default width.
void FieldBox::KeepEmptyColumns(int width) { m_grid->SetEmptyCellSize({Scaled(*GetStaticBox(), width), 0}); }

wxString GetPortLabel(int port) {
  // The macro only marks the names for the translation catalogue. They are looked up at each call,
  // and so follow the language in use then.
  constexpr const char* labels[] = {wxTRANSLATE("Wand"), wxTRANSLATE("Port 1"), wxTRANSLATE("Port 2"),
                                    wxTRANSLATE("Port 3"), wxTRANSLATE("Port 4")};
  return wxGetTranslation(labels[port]);
}

FieldBox* CreateTimingBox(wxWindow* page, const TimingFields& fields) {
  // The order here is the order on the page from left to right, and the values are the sizer's
  // column numbers.
  enum Column { Name, Frequency, Hertz, Link, Period, Microseconds };
  const wxString usual = "00000.00";
  auto* box = new FieldBox(page, "");
  const auto addPeriod = [&](int row, const wxString& name, const TimingFields::Field& period) {
    box->AddLabel({row, Name}, name);
    box->AddField({row, Period}, period.id, period.text, usual);
    box->AddLabel({row, Microseconds}, FromBytes("\xB5s"));
  };
  const auto addFrequency = [&](int row, const TimingFields::Field& frequency) {
    box->AddField({row, Frequency}, frequency.id, frequency.text, usual);
    box->AddLabel({row, Hertz}, _("Hz"));
    // The picture sits between the two values of a row and ties them together. The row for the ON
    // time has no frequency, and so no picture.
    box->Put({row, Link}, new wxStaticBitmap(box->GetStaticBox(), wxID_ANY, Draw(Picture::Link, Scaled(*page, 16))));
  };

  box->AddLabel({0, Frequency}, _("frequency"));
  box->AddLabel({0, Period}, _("period"));
  addFrequency(1, fields.cycleFrequency);
  addPeriod(1, _("Cycle"), fields.cyclePeriod);
  addFrequency(2, fields.markerFrequency);
  addPeriod(2, _("Marker"), fields.markerPeriod);
  addPeriod(3, _("Marker ON time"), fields.markerOnTime);
  return box;
}

}  // namespace gui
