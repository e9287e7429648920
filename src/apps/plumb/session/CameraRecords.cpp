/*
 * Builds the ports and markers of a camera from its setup, and keeps the list of cameras behind a
 * lock. The camera's constructor makes the ports in order and each port makes its own markers, so
 * the counts come from adding up what exists. Readers take a filtered copy of the list under the
 * same lock that Replace takes.
 */
#include "apps/plumb/session/CameraRecords.h"

#include <algorithm>
#include <iterator>

namespace plumb {
namespace {

// Mirel ports 1 and 2 become "Port 1" and "Port 2", while on Ostra 0 and 1 have names of their
// own.
std::string PortName(const CameraSetup& camera, int number) {
  const bool hasProbePorts = camera.kind == CameraKind::Ostra || camera.markersOnPorts.size() != 2;
  if (hasProbePorts && number == 0) return "Port WPX";
  if (hasProbePorts && number == 1) return "Port ZWP";
  return "Port " + std::to_string(number);
}

template <class Record>
int Sum(const std::vector<Record>& records, int (Record::*count)() const) {
  int sum = 0;
  for (const Record& record : records) sum += (record.*count)();
  return sum;
}

}  // namespace

ZPortMeasurementData::ZPortMeasurementData(const CameraSetup& camera, std::size_t index, int firstMarkerNumber)
    : m_number(static_cast<int>(index) + (camera.kind == CameraKind::Mirel ? 1 : 0)),
      m_name(PortName(camera, m_number)) {
  for (int i = 0; i < camera.markersOnPorts[index]; ++i) {
    m_markers.emplace_back("marker " + std::to_string(firstMarkerNumber + i), static_cast<int>(camera.sensors.size()));
  }
  if (camera.kind == CameraKind::Mirel && !m_markers.empty()) m_markerData.emplace_back();
}

ZCameraMeasurementData::ZCameraMeasurementData(CameraSetup setup) : m_setup(std::move(setup)) {
  // The count covers just the ports made so far: with 2, 0 and 3 markers, the ports begin at 1, 3
  // and 3.
  for (std::size_t i = 0; i < m_setup.markersOnPorts.size(); ++i)
    m_ports.emplace_back(m_setup, i, GetMarkerCount() + 1);
  for (gui::Liveness* liveness : {&m_liveness, &m_sensorLiveness}) liveness->SetPeriod(m_setup.longestPause_us);
}

int ZCameraMeasurementData::GetMarkerCount() const { return Sum(m_ports, &ZPortMeasurementData::GetMarkerCount); }

int GetPortCount(const CameraRecords& cameras) { return Sum(cameras, &ZCameraMeasurementData::GetPortCount); }
int GetMarkerCount(const CameraRecords& cameras) { return Sum(cameras, &ZCameraMeasurementData::GetMarkerCount); }

void ZCameraMeasurementDataList::Replace(CameraRecords cameras) {
  const ZCriticalSectionLock lock(m_lock);
  // The old records end up in the parameter, which outlives the lock, so they are freed after its
  // release.
  m_cameras.swap(cameras);
}

CameraRecords ZCameraMeasurementDataList::GetCopy() const {
  const ZCriticalSectionLock lock(m_lock);
  CameraRecords shown;
  shown.reserve(m_cameras.size());
  std::ranges::copy_if(m_cameras, std::back_inserter(shown), &ZCameraMeasurementData::IsShown);
  return shown;
}

}  // namespace plumb
