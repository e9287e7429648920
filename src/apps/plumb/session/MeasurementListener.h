#pragma once

#include <functional>
#include <string>
#include <vector>

#include "apps/plumb/session/CameraRecords.h"
#include "apps/plumb/session/CameraRows.h"
#include "apps/plumb/session/Frontend.h"
#include "client/TarnConnection.h"

namespace plumb {

// Keeps the camera records in step with the run: builds them from the result of a join, and fills them from its cycles.
class ZPlumbMeasurementListener : public ZResultDocumentCallbackHandler, public ZCycleHandler {
 public:
  ZPlumbMeasurementListener(ZCameraMeasurementDataList& records, const Frontend& frontend,
                            std::function<void(bool success)> onJoinResult, std::function<void()> onRowThatDoesNotFit);

  void OnResultDocument(int failed, const std::string& document) override;
  void OnCycle(int group, CycleValues row) override;
  // When the server has stopped measuring, the values count as old; after a fault they are dropped. This has to be
  // called in every pass, because cycles can still come after the news that the server has stopped.
  void OnServerState(TarnState state);
  void ClearMeasurementData();

 private:
  void BuildRecords(bool hasFailed);
  void Post(MeasurementCode code) const { m_frontend.post({.kind = Notice::Measurement, .code = code}); }

  ZCameraMeasurementDataList& m_cameraList;
  const Frontend& m_frontend;
  const std::function<void(bool)> m_onJoinResult;
  const std::function<void()> m_onRowThatDoesNotFit;
  std::vector<CameraSetup> m_setups;
  bool m_hasValues = false, m_hasFailed = false;  // what the records have heard last
};

}  // namespace plumb
