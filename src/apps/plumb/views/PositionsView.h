#pragma once

#include "apps/plumb/views/MeasurementView.h"

namespace gui {
class MarkerTable;
}

namespace plumb {

// The last position of every marker, or the pose of every wheel, by camera and port.
class ZPlumbPositionsView : public MeasurementView {
 public:
  ZPlumbPositionsView(wxWindow* parent, const ZCameraMeasurementDataList& records);

 private:
  wxWindow* Build(const CameraRecords& cameras) override;
  void UpdateValues(const CameraRecords& cameras) override;

  gui::MarkerTable* m_table = nullptr;
};

}  // namespace plumb
