#include "apps/plumb/session/MeasurementListener.h"

#include <algorithm>

#include "apps/plumb/session/CameraSetupReader.h"

namespace plumb {

ZPlumbMeasurementListener::ZPlumbMeasurementListener(ZCameraMeasurementDataList& records, const Frontend& frontend,
                                                     std::function<void(bool)> onJoinResult,
                                                     std::function<void()> onRowThatDoesNotFit)
    : m_cameraList(records),
      m_frontend(frontend),
      m_onJoinResult(std::move(onJoinResult)),
      m_onRowThatDoesNotFit(std::move(onRowThatDoesNotFit)) {}

void ZPlumbMeasurementListener::OnResultDocument(int failed, const std::string& document) {
  const auto cameras = failed ? std::nullopt : ReadCameraSettings(document);
  m_onJoinResult(cameras.has_value());
  if (!cameras) return;
  m_setups = *cameras;
  BuildRecords();
}

void ZPlumbMeasurementListener::BuildRecords() {
  m_cameraList.Replace(CameraRecords(m_setups.begin(), m_setups.end()));
  m_hasValues = false;
  Post(MeasurementCode::RecordsBuilt);
}

void ZPlumbMeasurementListener::OnCycle(int group, CycleValues row) {
  if (std::ranges::find(cameraGroups, group) == std::end(cameraGroups)) return;
  const bool fits = m_cameraList.Update(
      [&](CameraRecords& cameras) { return TakeRow(static_cast<CameraGroup>(group), row, cameras); });
  if (!fits) return m_onRowThatDoesNotFit();
  m_hasValues = true;
  const bool hasPositions = group == OstraPositions || group == MirelPositions;
  Post(hasPositions ? MeasurementCode::PositionsUpdated : MeasurementCode::SensorsUpdated);
}

void ZPlumbMeasurementListener::ForgetValues() {
  if (m_hasValues) BuildRecords();
}

void ZPlumbMeasurementListener::ClearMeasurementData() {
  m_hasValues = false;
  m_cameraList.Clear();
  Post(MeasurementCode::RecordsCleared);
}

}  // namespace plumb
