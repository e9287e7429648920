#include "apps/plumb/views/MeasurementView.h"

#include <algorithm>
#include <limits>

#include "apps/plumb/content/Markers.h"

namespace plumb {

MeasurementView::MeasurementView(wxWindow* parent, const ZCameraMeasurementDataList& records, Manner manner)
    : ScrolledView(parent),
      m_records(records),
      m_manner(std::move(manner)),
      m_throttle(m_manner.largestThrottleFactor) {
  ShowNotice(m_manner.reason, m_manner.consequence);
  Bind(
      wxEVT_TIMER, [this](wxTimerEvent&) { Follow(); }, m_ageing.GetId());
}

void MeasurementView::Notify(MeasurementCode code) {
  if (code == MeasurementCode::RecordsBuilt) Rebuild(m_records.GetCopy(), m_manner.reasonDuringRun);
  if (code == MeasurementCode::RecordsCleared) Rebuild({}, m_manner.reason);
  if (!IsShown()) return;
  if (code == MeasurementCode::ValuesEnded) Follow();
  if (std::ranges::count(m_manner.follows, code)) m_throttle.RunIfDue([this] { Follow(); });
}

// It never comes up with the values that it had when it was hidden.
bool MeasurementView::Show(bool show) {
  if (show && !IsShown()) Follow();
  return ScrolledView::Show(show);
}

void MeasurementView::Rebuild(CameraRecords cameras, const wxString& reasonToBeEmpty) {
  m_builtFor.clear();
  SetContent(nullptr);
  wxWindow* content = cameras.empty() ? nullptr : Build(cameras);
  if (!content) return ShowNotice(reasonToBeEmpty, m_manner.consequence);
  ShowValues(cameras);
  m_builtFor = std::move(cameras);
  SetContent(content);
  ShowContent();
}

// The records may already be those of another run. Then the notice of that is on its way, and leads to Rebuild.
void MeasurementView::Follow() {
  if (m_builtFor.empty()) return;
  if (const CameraRecords cameras = m_records.GetCopy(); HaveSameShape(cameras, m_builtFor)) ShowValues(cameras);
}

// No notice comes when the values get old: a timer has to show them as such.
void MeasurementView::ShowValues(const CameraRecords& cameras) {
  UpdateValues(cameras);
  if (m_manner.follows.empty()) return;
  constexpr std::int64_t never = std::numeric_limits<int>::max();
  std::int64_t next_ms = never;
  for (const ZCameraMeasurementData& camera : cameras) {
    if (const std::int64_t left_ms = camera.GetTimeLeft_ms()) next_ms = std::min(next_ms, left_ms);
  }
  if (next_ms < never) m_ageing.StartOnce(static_cast<int>(next_ms));
}

}  // namespace plumb
