#pragma once

#include <wx/timer.h>

#include <vector>

#include "apps/plumb/session/CameraRecords.h"
#include "apps/plumb/session/Frontend.h"
#include "gui/content/Throttle.h"
#include "gui/diagnostics/ScrolledView.h"

namespace plumb {

// A view of the run that is followed. It is built when the run is joined, follows its values while it can be seen, and
// otherwise says why it is empty. It only ever sees copies of the records.
class MeasurementView : public gui::ScrolledView {
 public:
  void Notify(MeasurementCode code);
  bool Show(bool show = true) override;

 protected:
  struct Manner {
    wxString reason, consequence;            // the two lines of an empty view
    std::vector<MeasurementCode> follows{};  // what brings new values
    int largestThrottleFactor = 10;
    wxString reasonDuringRun = reason;  // when a run is followed that gives nothing to show
  };
  MeasurementView(wxWindow* parent, const ZCameraMeasurementDataList& records, Manner manner);

  // The content, as a child of this view; null when such records give nothing to show. The one before is gone.
  virtual wxWindow* Build(const CameraRecords& cameras) = 0;
  // Only while there is a content, and with records of the shape that it was built for.
  virtual void UpdateValues(const CameraRecords& /*cameras*/) {}

 private:
  void Rebuild(CameraRecords cameras, const wxString& reasonToBeEmpty);
  void Follow();
  void ShowValues(const CameraRecords& cameras);

  const ZCameraMeasurementDataList& m_records;
  const Manner m_manner;
  gui::Throttle m_throttle;
  CameraRecords m_builtFor;  // empty without a content
  wxTimer m_ageing{this};    // runs out when the values that are shown get old
};

}  // namespace plumb
