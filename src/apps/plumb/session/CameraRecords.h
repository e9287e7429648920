#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "apps/plumb/session/MarkerRecords.h"
#include "foundation/CriticalSection.h"
#include "gui/content/Liveness.h"

// What is known of the measurement, camera by camera. Records are values: a copy shares nothing with its source.
namespace plumb {

enum class CameraKind { Ostra, Mirel };

// How a run has set a camera up.
struct CameraSetup {
  struct Sensor {
    std::int32_t maxIntensitySelectedWindow = 0, minPeakHeightSelectedWindow = 0;
  };

  CameraKind kind = CameraKind::Ostra;
  std::string name{};
  std::vector<int> markersOnPorts{};  // Ostra has five ports, which count from 0; Mirel two, which count from 1
  std::vector<Sensor> sensors{};      // Ostra has three, Mirel two
  std::int32_t cyclePeriod_us = 0, exposurePeriod_us = 0, exposureActiveInterval_us = 0;
  std::int64_t longestPause_us = 0;  // between two rows of values, as the run is set up
  // Why the camera cannot be shown; null when it can.
  const char *reasonToHide = nullptr, *missingElement = "";
};

class ZPortMeasurementData {
 public:
  ZPortMeasurementData(const CameraSetup& camera, std::size_t index, int firstMarkerNumber);

  int GetPortNumber() const { return m_number; }
  const std::string& GetName() const { return m_name; }

  std::span<ZMarkerStatistics> GetMarkers() { return m_markers; }
  std::span<const ZMarkerStatistics> GetMarkers() const { return m_markers; }
  int GetMarkerCount() const { return static_cast<int>(m_markers.size()); }

  // One for a Mirel port that has markers, else none.
  std::span<ZMarkerData> GetMarkerData() { return m_markerData; }
  std::span<const ZMarkerData> GetMarkerData() const { return m_markerData; }
  int GetMirelMarkerCount() const { return static_cast<int>(m_markerData.size()); }

 private:
  int m_number;
  std::string m_name;
  std::vector<ZMarkerStatistics> m_markers;
  std::vector<ZMarkerData> m_markerData;
};

class ZCameraMeasurementData {
 public:
  explicit ZCameraMeasurementData(CameraSetup setup);  // its markers are numbered from 1, across the ports

  CameraKind GetKind() const { return m_setup.kind; }
  const std::string& GetName() const { return m_setup.name; }
  int GetSensorCount() const { return static_cast<int>(m_setup.sensors.size()); }
  std::int32_t GetMaxIntensitySelectedWindow(int sensor) const { return At(sensor).maxIntensitySelectedWindow; }
  std::int32_t GetMinPeakHeightSelectedWindow(int sensor) const { return At(sensor).minPeakHeightSelectedWindow; }
  std::int32_t GetCyclePeriod() const { return m_setup.cyclePeriod_us; }
  std::int32_t GetExposurePeriod() const { return m_setup.exposurePeriod_us; }
  std::int32_t GetExposureActiveInterval() const { return m_setup.exposureActiveInterval_us; }

  std::span<ZPortMeasurementData> GetPorts() { return m_ports; }
  std::span<const ZPortMeasurementData> GetPorts() const { return m_ports; }
  int GetPortCount() const { return static_cast<int>(m_ports.size()); }
  int GetMarkerCount() const;
  bool IsShown() const { return !m_setup.reasonToHide; }

  // Whether the views show the markers in the colours of their status, and not in grey: while values come, but also
  // after a fault, when all markers count as not seen.
  bool HasStatus() const { return m_hasFailed || m_liveness.IsLive(); }
  // The same for what the sensors see of them. With very many markers only positions come.
  bool HasSensorStatus() const { return m_hasFailed || m_sensorLiveness.IsLive(); }
  std::int64_t GetTimeLeft_ms() const { return m_liveness.GetTimeLeft_ms(); }  // until values are old
  void NoteValues() {
    m_liveness.OnValue();
    m_hasFailed = false;
  }
  void NoteSensorValues() {
    NoteValues();
    m_sensorLiveness.OnValue();
  }
  void NoteEnd() {
    m_liveness.OnEnd();
    m_sensorLiveness.OnEnd();
  }
  void NoteFault() { m_hasFailed = true; }

 private:
  const CameraSetup::Sensor& At(int sensor) const { return m_setup.sensors.at(static_cast<std::size_t>(sensor)); }

  CameraSetup m_setup;
  std::vector<ZPortMeasurementData> m_ports;
  gui::Liveness m_liveness, m_sensorLiveness;
  bool m_hasFailed = false;
};

using CameraRecords = std::vector<ZCameraMeasurementData>;
int GetPortCount(const CameraRecords& cameras);
int GetMarkerCount(const CameraRecords& cameras);

// The records of the run that is followed: the worker thread writes them, and a view shows its own copy, so that it
// neither sees half a cycle nor keeps the worker waiting while it paints.
class ZCameraMeasurementDataList {
 public:
  void Replace(CameraRecords cameras);
  void Clear() { Replace({}); }
  auto Update(auto&& change) {
    const ZCriticalSectionLock lock(m_lock);
    return change(m_cameras);
  }

  CameraRecords GetCopy() const;  // of the cameras that can be shown

 private:
  mutable ZCriticalSection m_lock;
  CameraRecords m_cameras;
};

}  // namespace plumb
