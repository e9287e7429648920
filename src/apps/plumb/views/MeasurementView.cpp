#include "apps/plumb/views/MeasurementView.h"

#include "apps/plumb/content/Markers.h"

namespace plumb {

MeasurementView::MeasurementView(wxWindow* parent, const ZCameraMeasurementDataList& records, Manner manner)
    : ScrolledView(parent),
      m_records(records),
      m_manner(std::move(manner)),
      m_throttle(m_manner.largestThrottleFactor) {
  ShowNotice(m_manner.reason, m_manner.consequence);
}

void MeasurementView::Notify(MeasurementCode code) {
  if (code == MeasurementCode::RecordsBuilt) Rebuild(m_records.GetCopy());
  if (code == MeasurementCode::RecordsCleared) Rebuild({});
  if (code == m_manner.follows && IsShown()) m_throttle.RunIfDue([this] { Follow(); });
}

// It never comes up with the values that it had when it was hidden.
bool MeasurementView::Show(bool show) {
  if (show && !IsShown()) Follow();
  return ScrolledView::Show(show);
}

void MeasurementView::Rebuild(CameraRecords cameras) {
  m_builtFor.clear();
  SetContent(nullptr);
  wxWindow* content = cameras.empty() ? nullptr : Build(cameras);
  if (!content) return ShowNotice(m_manner.reason, m_manner.consequence);
  UpdateValues(cameras);
  m_builtFor = std::move(cameras);
  SetContent(content);
  ShowContent();
}

// The records may be those of another run already; then the word of that is on its way.
void MeasurementView::Follow() {
  if (m_builtFor.empty()) return;
  if (const CameraRecords cameras = m_records.GetCopy(); HaveSameShape(cameras, m_builtFor)) UpdateValues(cameras);
}

}  // namespace plumb
