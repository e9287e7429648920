#pragma once

#include "apps/plumb/views/MeasurementView.h"

namespace plumb {

// One look tells whether every marker is seen: each is a disc in the colour of its status.
class ZPlumbSimpleView : public MeasurementView {
 public:
  ZPlumbSimpleView(wxWindow* parent, const ZCameraMeasurementDataList& records);

 private:
  class Discs;

  wxWindow* Build(const CameraRecords& cameras) override;
  void UpdateValues(const CameraRecords& cameras) override;

  Discs* m_discs = nullptr;
};

}  // namespace plumb
