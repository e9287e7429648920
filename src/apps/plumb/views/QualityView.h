#pragma once

#include <vector>

#include "apps/plumb/views/MeasurementView.h"

class wxButton;

namespace plumb {

class ZPlumbQualitySheet;
class ZPlumbUIProfile;

// How well each marker is seen, in a sheet for each camera. "Advanced" adds what each sensor says about it.
class ZPlumbQualityView : public MeasurementView {
 public:
  ZPlumbQualityView(wxWindow* parent, const ZCameraMeasurementDataList& records, ZPlumbUIProfile& profile);

 private:
  wxWindow* Build(const CameraRecords& cameras) override;
  void UpdateValues(const CameraRecords& cameras) override;
  void OnAdvanced(wxCommandEvent& event);
  void ArrangeSheets();

  ZPlumbUIProfile& m_profile;
  wxButton* m_advanced = nullptr;
  std::vector<ZPlumbQualitySheet*> m_sheets;
};

}  // namespace plumb
