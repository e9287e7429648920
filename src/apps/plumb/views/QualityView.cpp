/*
 * Lays out a sheet for each camera below a button that shows or hides the sensors' error codes.
 * Build makes the page and its sheets, and UpdateValues hands the record at the same index to each
 * sheet. The choice made with the button lives in the profile, so it outlasts a page that is built
 * anew. ArrangeSheets carries that choice over to the button's label and to the sheets.
 */
#include "apps/plumb/views/QualityView.h"

#include <wx/button.h>
#include <wx/sizer.h>
#include <wx/translation.h>

#include "apps/plumb/content/Quality.h"
#include "apps/plumb/content/UIProfile.h"
#include "apps/plumb/views/Ids.h"
#include "gui/Text.h"
#include "gui/diagnostics/Sheets.h"

namespace plumb {
namespace {

constexpr int largestThrottleFactor = 5;
constexpr int headingBands = 3;  // above the bars: what is shown, the camera, and the sensor
constexpr int portWidth = 100, markerWidth = 90, sheetGap = 20;

}  // namespace

class ZPlumbQualitySheet : public gui::GridFrame {
 public:
  ZPlumbQualitySheet(wxWindow* parent, const ZCameraMeasurementData& camera)
      : GridFrame(parent),
        m_ports(new gui::DisplayGrid(this, wxID_ANY, {{"", portWidth}}, headingBands)),
        m_markers(new gui::DisplayGrid(
            this, wxID_ANY, {{_("Marker"), markerWidth}, {_("XYZ \nStdDev \n(mm)"), markerWidth}}, headingBands)),
        m_bars(CreateSensorSheet(_("Marker image quality"), camera, gui::SensorSheet::barsWidth)),
        m_errors(CreateSensorSheet(_("Marker error codes"), camera, gui::SensorSheet::errorsWidth)) {
    for (wxWindow* part : std::initializer_list<wxWindow*>{m_ports, m_markers, m_bars, m_errors}) Add(part);
    // The spans are set once, because UpdateValues replaces the cells of the other three parts and
    // leaves the ports alone.
    m_ports->SetSpans(QualityTables(camera).ports);
  }

  void UpdateValues(const ZCameraMeasurementData& camera) {
    // One calculation serves three parts. Its cells are moved out, so tables must not be read
    // again after these lines.
    QualityTables tables(camera);
    m_markers->SetCells(std::move(tables.markers));
    m_bars->SetCells(std::move(tables.bars));
    m_errors->SetCells(std::move(tables.errors));
  }

  void ShowErrors(bool show) { m_errors->Show(show); }

 private:
  gui::SensorSheet* CreateSensorSheet(const wxString& heading, const ZCameraMeasurementData& camera, int width) {
    return new gui::SensorSheet(this, {heading, FromBytes(camera.GetName())}, camera.GetSensorCount(), width);
  }

  gui::DisplayGrid *m_ports, *m_markers;
  gui::SensorSheet *m_bars, *m_errors;
};

ZPlumbQualityView::ZPlumbQualityView(wxWindow* parent, const ZCameraMeasurementDataList& records,
                                     ZPlumbUIProfile& profile)
    : MeasurementView(parent, records,
                      {_("No quality info can be shown"),
                       _("The Z-Series network contains no markers."),
                       {MeasurementCode::SensorsUpdated, MeasurementCode::PositionsUpdated},
                       largestThrottleFactor}),
      m_profile(profile) {
  // A button's event climbs from the page to this view. Bound here by its id, the handler also
  // serves the buttons of later pages.
  Bind(wxEVT_BUTTON, &ZPlumbQualityView::OnAdvanced, this, id::Advanced);
}

wxWindow* ZPlumbQualityView::Build(const CameraRecords& cameras) {
  if (GetMarkerCount(cameras) == 0) return nullptr;
  auto* page = new wxPanel(this);
  page->SetSizer(new wxBoxSizer(wxVERTICAL));
  page->GetSizer()->Add(m_advanced = new wxButton(page, id::Advanced));
  // The sheets belong to the page as its child windows. The vector just points to them, so it must
  // be emptied before those of a new page go in.
  m_sheets.clear();
  for (const ZCameraMeasurementData& camera : cameras) {
    m_sheets.push_back(new ZPlumbQualitySheet(page, camera));
    page->GetSizer()->Add(m_sheets.back(), wxSizerFlags().Border(wxTOP, sheetGap));
  }
  ArrangeSheets();
  return page;
}

void ZPlumbQualityView::UpdateValues(const CameraRecords& cameras) {
  // Sheet i shows camera i, as Build has ordered them. The records must therefore hold at least as
  // many cameras as at the last Build, in the same order.
  for (std::size_t i = 0; i < m_sheets.size(); ++i) m_sheets[i]->UpdateValues(cameras[i]);
}

void ZPlumbQualityView::OnAdvanced(wxCommandEvent&) {
  // The profile has to change first, since ArrangeSheets reads the new choice from it.
  m_profile.SetQualityAdvanced(!m_profile.IsQualityAdvanced());
  ArrangeSheets();
  ShowContent();
}

void ZPlumbQualityView::ArrangeSheets() {
  m_advanced->SetLabel(m_profile.IsQualityAdvanced() ? _("Advanced <<") : _("Advanced >>"));
  for (ZPlumbQualitySheet* sheet : m_sheets) sheet->ShowErrors(m_profile.IsQualityAdvanced());
}

}  // namespace plumb
