#pragma once

#include "apps/plumb/views/MeasurementView.h"

namespace plumb {

// How the run has set up each camera, on a page of its own. Nothing can be changed here.
class ZPlumbSettingsView : public MeasurementView {
 public:
  ZPlumbSettingsView(wxWindow* parent, const ZCameraMeasurementDataList& records);

 private:
  wxWindow* Build(const CameraRecords& cameras) override;
};

}  // namespace plumb
