/*
 * Builds the camera records from the result of a join, fills them from the cycles, and marks them
 * when the server stops or fails. Changes to the list are followed by a notice to the frontend.
 * Two flags remember whether the records hold values or a fault, so that a state that is reported
 * in every pass is acted on only once.
 */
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
  // The result is passed on before the records change. After a failure the old setups and records
  // stay.
  m_onJoinResult(cameras.has_value());
  if (!cameras) return;
  m_setups = *cameras;
  for (const CameraSetup& camera : m_setups) {
    if (!camera.reasonToHide) continue;
    const Translate& translate = m_frontend.translate;
    m_frontend.Log(translate("Camera ") + camera.name + translate(" cannot be shown: ") +
                   translate(camera.reasonToHide) + camera.missingElement);
  }
  BuildRecords(false);
}

void ZPlumbMeasurementListener::BuildRecords(bool hasFailed) {
  CameraRecords cameras(m_setups.begin(), m_setups.end());
  if (hasFailed) std::ranges::for_each(cameras, &ZCameraMeasurementData::NoteFault);
  m_cameraList.Replace(std::move(cameras));
  m_hasFailed = hasFailed;
  m_hasValues = false;
  Post(MeasurementCode::RecordsBuilt);
}

void ZPlumbMeasurementListener::OnCycle(int group, CycleValues row) {
  // Other groups are dropped here, before the number is cast to the enumeration.
  if (std::ranges::find(cameraGroups, group) == std::end(cameraGroups)) return;
  const bool fits = m_cameraList.Update(
      [&](CameraRecords& cameras) { return TakeRow(static_cast<CameraGroup>(group), row, cameras); });
  // A row that does not fit leaves both flags alone and posts nothing.
  if (!fits) return m_onRowThatDoesNotFit();
  m_hasValues = true;
  m_hasFailed = false;
  const bool hasPositions = group == OstraPositions || group == MirelPositions;
  Post(hasPositions ? MeasurementCode::PositionsUpdated : MeasurementCode::SensorsUpdated);
}

void ZPlumbMeasurementListener::OnServerState(TarnState state) {
  if (state == TarnState::Error) {  // else a dead camera would seem to see its markers
    // New records without values replace the old ones, once for each fault, until a cycle clears
    // the flag.
    if (!m_hasFailed && !m_setups.empty()) BuildRecords(true);
  } else if (state != TarnState::Measuring && m_hasValues) {
    m_cameraList.Update(
        [](CameraRecords& cameras) { std::ranges::for_each(cameras, &ZCameraMeasurementData::NoteEnd); });
    // A late cycle sets this again, and the next pass then ends those values too.
    m_hasValues = false;
    Post(MeasurementCode::ValuesEnded);
  }
}

void ZPlumbMeasurementListener::ClearMeasurementData() {
  m_setups.clear();
  m_hasValues = m_hasFailed = false;
  m_cameraList.Clear();
  Post(MeasurementCode::RecordsCleared);
}

}  // namespace plumb
