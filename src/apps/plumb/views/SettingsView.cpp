#include "apps/plumb/views/SettingsView.h"

#include <wx/gbsizer.h>
#include <wx/notebook.h>
#include <wx/statbmp.h>
#include <wx/statbox.h>
#include <wx/stattext.h>
#include <wx/textctrl.h>
#include <wx/translation.h>

#include "apps/plumb/content/CameraSettings.h"
#include "apps/plumb/views/Ids.h"
#include "gui/Pictures.h"
#include "gui/Style.h"
#include "gui/Text.h"

namespace plumb {
namespace {

constexpr const char* portLabels[] = {wxTRANSLATE("Wand"), wxTRANSLATE("Port 1"), wxTRANSLATE("Port 2"),
                                      wxTRANSLATE("Port 3"), wxTRANSLATE("Port 4")};
constexpr int gap = 6, border = 12, portWidth = 60;

// Labels and read-only fields in rows and columns, with a line around them.
class FieldBox : public wxStaticBoxSizer {
 public:
  FieldBox(wxWindow* page, const wxString& title) : wxStaticBoxSizer(wxVERTICAL, page, title) {
    Add(m_grid, wxSizerFlags().Border(wxALL, border));
  }

  void AddLabel(wxGBPosition place, const wxString& text) {
    Put(place, new wxStaticText(GetStaticBox(), wxID_ANY, text));
  }

  void AddField(wxGBPosition place, wxWindowID id, const std::string& text, const wxString& widestUsual) {
    auto* field = new wxTextCtrl(GetStaticBox(), id, text, wxDefaultPosition, wxDefaultSize, wxTE_READONLY);
    field->SetBackgroundColour(gui::FaceColour());
    field->SetMinSize(field->GetSizeFromText(text.size() > widestUsual.size() ? wxString(text) : widestUsual));
    Put(place, field, wxEXPAND);
  }

  void AddLink(wxGBPosition place) {
    Put(place,
        new wxStaticBitmap(GetStaticBox(), wxID_ANY, Draw(gui::Picture::Link, gui::Scaled(*GetStaticBox(), 16))));
  }

  void KeepEmptyColumns(int width) { m_grid->SetEmptyCellSize({gui::Scaled(*GetStaticBox(), width), 0}); }

 private:
  void Put(wxGBPosition place, wxWindow* window, int flags = wxALIGN_CENTRE_VERTICAL) {
    m_grid->Add(window, place, wxDefaultSpan, flags);
  }

  wxGridBagSizer* m_grid = new wxGridBagSizer(gap, gap);
};

class ZPlumbSettingsPage : public wxPanel {
 public:
  ZPlumbSettingsPage(wxWindow* notebook, const SettingsTexts& settings) : wxPanel(notebook) {
    SetSizer(new wxBoxSizer(wxVERTICAL));
    GetSizer()->AddSpacer(gap);
    for (FieldBox* box : {CreateMarkersBox(settings), CreateTimingBox(settings)}) {
      GetSizer()->Add(box, wxSizerFlags().Expand().Border(wxALL, gap));
    }
  }

 private:
  FieldBox* CreateMarkersBox(const SettingsTexts& settings) {
    auto* box = new FieldBox(this, "# markers:");
    box->KeepEmptyColumns(portWidth);
    for (int port = 0; port < std::ssize(portLabels); ++port) {
      if (!settings.markersOnPorts[port]) continue;
      box->AddLabel({0, port}, wxGetTranslation(portLabels[port]));
      box->AddField({1, port}, wxID_ANY, *settings.markersOnPorts[port], "00000");
    }
    return box;
  }

  FieldBox* CreateTimingBox(const SettingsTexts& settings) {
    enum Column { Name, Frequency, Hertz, Link, Period, Microseconds };
    const wxString usual = "00000.00";
    auto* box = new FieldBox(this, "");
    const auto addPeriod = [&](int row, const wxString& name, wxWindowID id, const std::string& period) {
      box->AddLabel({row, Name}, name);
      box->AddField({row, Period}, id, period, usual);
      box->AddLabel({row, Microseconds}, FromBytes("\xB5s"));
    };
    const auto addFrequency = [&](int row, wxWindowID id, const std::string& frequency) {
      box->AddField({row, Frequency}, id, frequency, usual);
      box->AddLabel({row, Hertz}, _("Hz"));
      box->AddLink({row, Link});
    };
    box->AddLabel({0, Frequency}, _("frequency"));
    box->AddLabel({0, Period}, _("period"));
    addFrequency(1, id::CycleFrequency, settings.cycle.frequency_Hz);
    addPeriod(1, _("Cycle"), id::CyclePeriod, settings.cycle.period_us);
    addFrequency(2, id::MarkerFrequency, settings.marker.frequency_Hz);
    addPeriod(2, _("Marker"), id::MarkerPeriod, settings.marker.period_us);
    addPeriod(3, _("Marker ON time"), id::MarkerOnTime, settings.onTime_us);
    return box;
  }
};

// It changes its pages without a word to anybody, and leaves the keyboard where it is.
class ZPlumbNoteBook : public wxNotebook {
 public:
  explicit ZPlumbNoteBook(wxWindow* parent) : wxNotebook(parent, wxID_ANY) {
    Bind(wxEVT_NOTEBOOK_PAGE_CHANGED, [](wxBookCtrlEvent&) {});
  }
};

}  // namespace

ZPlumbSettingsView::ZPlumbSettingsView(wxWindow* parent, const ZCameraMeasurementDataList& records)
    : MeasurementView(parent, records, {_("The Z-Series network is not measuring."), _("No settings can be shown.")}) {}

wxWindow* ZPlumbSettingsView::Build(const CameraRecords& cameras) {
  auto* notebook = new ZPlumbNoteBook(this);
  for (const ZCameraMeasurementData& camera : cameras) {
    notebook->AddPage(new ZPlumbSettingsPage(notebook, SettingsTexts(camera)),
                      wxControl::EscapeMnemonics(FromBytes(camera.GetName())));
  }
  return notebook;
}

}  // namespace plumb
