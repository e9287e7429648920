/*
 * Shows the settings of the cameras in a notebook with a page for each of them. Build turns each
 * record into SettingsTexts, from which the page fills its two boxes as it is made. This class
 * does not override UpdateValues, so the fields keep the texts they got at that time.
 */
#include "apps/plumb/views/SettingsView.h"

#include <wx/notebook.h>
#include <wx/panel.h>

#include "apps/plumb/content/CameraSettings.h"
#include "apps/plumb/views/Ids.h"
#include "gui/Text.h"
#include "gui/diagnostics/FieldBox.h"

namespace plumb {
namespace {

using gui::FieldBox;

constexpr int gap = 6, portWidth = 60;

class ZPlumbSettingsPage : public wxPanel {
 public:
  ZPlumbSettingsPage(wxWindow* notebook, const SettingsTexts& settings) : wxPanel(notebook) {
    SetSizer(new wxBoxSizer(wxVERTICAL));
    GetSizer()->AddSpacer(gap);
    // A braced list is evaluated from left to right, so the markers box is created before the
    // timing box and also comes first in the tab order.
    for (FieldBox* box : {CreateMarkersBox(settings), CreateTimingBox(settings)}) {
      GetSizer()->Add(box, wxSizerFlags().Expand().Border(wxALL, gap));
    }
  }

  // The toolkit hands the keyboard to each page that it selects, even in a view that is hidden, where keys get lost.
  void SetFocus() override {
    // The page takes the keyboard if the notebook itself has it at that moment; otherwise the call
    // does nothing.
    if (GetParent()->HasFocus()) wxPanel::SetFocus();
  }

 private:
  FieldBox* CreateMarkersBox(const SettingsTexts& settings) {
    auto* box = new FieldBox(this, "# markers:");
    box->KeepEmptyColumns(portWidth);
    for (int port = 0; port < std::ssize(settings.markersOnPorts); ++port) {
      // A port without a text is skipped, but the column remains the port's index. With texts for
      // ports 0 and 2, the fields stand in columns 0 and 2 and column 1 stays empty, which is why
      // empty columns are kept.
      if (!settings.markersOnPorts[port]) continue;
      box->AddLabel({0, port}, gui::GetPortLabel(port));
      box->AddField({1, port}, wxID_ANY, *settings.markersOnPorts[port], "00000");
    }
    return box;
  }

  FieldBox* CreateTimingBox(const SettingsTexts& settings) {
    // The gui:: is needed: without it the name would mean this method, which hides the function
    // outside the class.
    return gui::CreateTimingBox(this, {{id::CyclePeriod, settings.cycle.period_us},
                                       {id::CycleFrequency, settings.cycle.frequency_Hz},
                                       {id::MarkerPeriod, settings.marker.period_us},
                                       {id::MarkerFrequency, settings.marker.frequency_Hz},
                                       {id::MarkerOnTime, settings.onTime_us}});
  }
};

// When another page is selected, no window around it hears of that, and the keyboard stays where it is.
class ZPlumbNoteBook : public wxNotebook {
 public:
  explicit ZPlumbNoteBook(wxWindow* parent) : wxNotebook(parent, wxID_ANY) {
    // A handler that does not call Skip ends the event here, so that it does not climb to the
    // parent windows.
    Bind(wxEVT_NOTEBOOK_PAGE_CHANGED, [](wxBookCtrlEvent&) {});
  }
};

}  // namespace

ZPlumbSettingsView::ZPlumbSettingsView(wxWindow* parent, const ZCameraMeasurementDataList& records)
    : MeasurementView(parent, records,
                      {.reason = _("The Z-Series network is not measuring."),
                       .consequence = _("No settings can be shown."),
                       .reasonDuringRun = _("This run has no camera that can be shown.")}) {}

wxWindow* ZPlumbSettingsView::Build(const CameraRecords& cameras) {
  auto* notebook = new ZPlumbNoteBook(this);
  for (const ZCameraMeasurementData& camera : cameras) {
    // Escaping doubles each ampersand, so that a camera named "A&B" shows its name as it is and
    // does not turn the B into a shortcut.
    notebook->AddPage(new ZPlumbSettingsPage(notebook, SettingsTexts(camera)),
                      wxControl::EscapeMnemonics(FromBytes(camera.GetName())));
  }
  return notebook;
}

}  // namespace plumb
