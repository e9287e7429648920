/*
 * Fills a camera's data and keeps its list of marker records at the wanted length, which starts as
 * the controller's marker count at that moment.
 */
#include "legacy/tree/CameraData.h"

#include "legacy/tree/ControllerData.h"

namespace legacy {

ZOstraCameraData::ZOstraCameraData(ZOstraControllerData* controller, const ZSystemInfoCamera* info, std::uint16_t index)
    : Registered(NodeType::Camera, controller, index) {
  SetSystemInfo(info);
  if (controller) SetNumberOfMarkers(controller->GetNumberOfMarkers());
}

void ZOstraCameraData::SetNumberOfMarkers(int count) {
  if (!m_errorTexts) m_errorTexts = LoadExposureErrors();
  const ZOstraSensorQuality unseen(m_errorTexts);
  // Only records beyond the old length become unseen. The others keep their contents, and a
  // smaller count drops records from the end.
  m_records.resize(count, {unseen, unseen, unseen});
}

void ZOstraCameraData::SetCameraSettings(const ZOstraCameraSettings* settings) {
  if (!settings) return;
  m_settings.CopyFrom(settings);
  Announce(SettingsChanged);
}

void ZOstraCameraData::SetSystemInfo(const ZSystemInfoCamera* info) {
  if (info) m_info = *info;
}

}  // namespace legacy
