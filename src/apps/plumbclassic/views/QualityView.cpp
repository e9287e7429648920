/*
 * Shows how well the markers are seen, with one sheet for each controller: deviations first, then
 * the image quality of each camera and, if wanted, its error codes. Arrange discards all sheets
 * and builds new ones; UpdateValues then fills them by position. The sheet at an index belongs to
 * the controller at that index, and the same goes for cameras within a sheet, so both steps have
 * to see the same devices in the same order.
 */
#include "apps/plumbclassic/views/QualityView.h"

#include <wx/button.h>
#include <wx/sizer.h>

#include "apps/plumbclassic/content/Tables.h"
#include "apps/plumbclassic/content/UIProfile.h"
#include "apps/plumbclassic/views/Ids.h"
#include "gui/Text.h"
#include "gui/diagnostics/Sheets.h"

namespace classic {
namespace {

constexpr int largestThrottleFactor = 5;
constexpr int bandsAboveMarkers = 3;  // the headings: what is shown, the camera, and the sensor
constexpr int labelWidth = 90, gap = 20;

}  // namespace

// For a controller with the cameras that it has now.
class ZPlumbClassicQualitySheet : public gui::GridFrame {
 public:
  ZPlumbClassicQualitySheet(wxWindow* parent, const legacy::ZOstraControllerData& controller, bool showsErrors)
      : GridFrame(parent, wxVERTICAL) {
    // Both grids get the same number of bands above their rows, so that the spans of the ports
    // line up with the markers.
    auto* ports = new gui::DisplayGrid(this, wxID_ANY, {{"", labelWidth}}, bandsAboveMarkers);
    ports->SetSpans(ListPortSpans(controller));
    m_markers = new gui::DisplayGrid(
        this, wxID_ANY, {{_("Marker"), labelWidth}, {_("XYZ \nStdDev \n(mm)"), labelWidth}}, bandsAboveMarkers);

    auto* columns = new wxBoxSizer(wxHORIZONTAL);
    columns->Add(ports);
    columns->Add(m_markers);
    // Without centroids a label stands in for the camera sheets. A controller that has them but no
    // cameras gets neither. In both cases m_bars and m_errors stay empty, and UpdateValues fills
    // in only the deviations.
    if (!controller.GetCycleSettings().Observes(Observed::Centroids)) {
      columns->Add(new ZOneLabelGrid(this, _("(no centroid data available)")));
    } else if (controller.GetNumberOfCameras() > 0) {
      columns->Add(CreateCameraSheets(controller, _("Marker image quality"), gui::SensorSheet::barsWidth, m_bars));
      if (showsErrors)
        columns->Add(CreateCameraSheets(controller, _("Marker error codes"), gui::SensorSheet::errorsWidth, m_errors));
    }
    Add(new ZOneLabelGrid(this, FromBytes(controller.GetName())));
    Add(columns);
  }

  void UpdateValues(const legacy::ZOstraControllerData& controller, bool isLive) {
    m_markers->SetCells(ListDeviations(controller));
    // The index follows the order in which CreateCameraSheets appended the sheets, one for each
    // camera. When error codes are not shown, m_errors is empty and the second loop does nothing.
    for (int i = 0; gui::SensorSheet * sheet : m_bars)
      sheet->SetCells(ListBars(*controller.GetCameras().At(i++), isLive));
    for (int i = 0; gui::SensorSheet * sheet : m_errors)
      sheet->SetCells(ListErrorTexts(*controller.GetCameras().At(i++)));
  }

 private:
  // Side by side under one heading.
  wxSizer* CreateCameraSheets(const legacy::ZOstraControllerData& controller, const wxString& heading, int width,
                              std::vector<gui::SensorSheet*>& sheets) {
    auto *all = new wxBoxSizer(wxVERTICAL), *row = new wxBoxSizer(wxHORIZONTAL);
    for (const auto& camera : controller.GetCameras()) {
      sheets.push_back(new gui::SensorSheet(this, {FromBytes(camera->GetName())}, sensorsPerCamera, width));
      row->Add(sheets.back(), wxSizerFlags(1));
    }
    all->Add(new ZOneLabelGrid(this, heading), wxSizerFlags().Expand());
    all->Add(row, wxSizerFlags().Expand());
    return all;
  }

  gui::DisplayGrid* m_markers;
  std::vector<gui::SensorSheet*> m_bars, m_errors;
};

ZPlumbClassicQualityView::ZPlumbClassicQualityView(wxWindow* parent, const legacy::ZOstraNetworkData& network,
                                                   ZPlumbClassicUIProfile& profile)
    : NetworkView(parent, network, {ExplainNoQuality, _("No quality info can be shown."), largestThrottleFactor}),
      m_profile(profile),
      m_page(new wxPanel(this)),
      m_advanced(new wxButton(m_page, id::Advanced)) {
  // The flag lives in the profile, where Arrange reads it. Error sheets are created only along
  // with the whole sheet, so a click has to rebuild and cannot just show or hide them.
  m_advanced->Bind(wxEVT_BUTTON, [this](wxCommandEvent&) {
    m_profile.expandErrorCodes = !m_profile.expandErrorCodes;
    Rebuild();
  });
  m_page->SetSizer(new wxBoxSizer(wxVERTICAL));
  m_page->GetSizer()->Add(m_advanced);
  SetContent(m_page);
}

void ZPlumbClassicQualityView::Arrange() {
  m_advanced->SetLabel(m_profile.expandErrorCodes ? _("Advanced <<") : _("Advanced >>"));
  // The exchange empties m_sheets before the first sheet goes, so no pointer to a destroyed window
  // is left there. A window that is destroyed also leaves its sizer.
  for (wxWindow* sheet : std::exchange(m_sheets, {})) sheet->Destroy();
  for (const auto& controller : m_network.GetControllers()) {
    m_sheets.push_back(new ZPlumbClassicQualitySheet(m_page, *controller, m_profile.expandErrorCodes != 0));
    m_page->GetSizer()->Add(m_sheets.back(), wxSizerFlags().Border(wxTOP, gap));
  }
}

void ZPlumbClassicQualityView::UpdateValues() {
  for (std::size_t i = 0; const auto& controller : m_network.GetControllers())
    m_sheets[i++]->UpdateValues(*controller, m_network.IsLive());
}

}  // namespace classic
