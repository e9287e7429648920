#include "apps/plumb/session/CameraSetupReader.h"

#include <algorithm>
#include <sstream>

#include "apps/plumb/session/ElementReader.h"
#include "math/IntMatrix.h"

namespace plumb {
namespace {

constexpr std::int64_t mostMarkers = 2000;

// However large the number, it stays one that is too large, and a sum of such does not overflow.
int MarkerCount(std::int64_t written) {
  return static_cast<int>(std::clamp<std::int64_t>(written, 0, mostMarkers + 1));
}

void ReadCycleSettings(ElementReader& in, CameraSetup& camera) {
  in.Enter("CycleSettings");
  in.Need("ExposurePeriod", camera.exposurePeriod_us);
  in.Need("ExposureActiveInterval", camera.exposureActiveInterval_us);
  in.Need("CyclePeriod", camera.cyclePeriod_us);
  in.Enter("PulsesToSendToStroberPort");
  for (const char* port : {"cell0", "cell1", "cell2", "cell3", "cell4"}) {
    std::int64_t markers = 0;
    in.Need(port, markers);
    camera.markersOnPorts.push_back(MarkerCount(markers));
  }
  in.Leave();
  in.Leave();
}

bool ReadOstraCamera(const xml::Cursor& element, CameraSetup& camera) {
  ElementReader in(element);
  in.Need("Identity", camera.name);
  in.Enter("CameraSettingsArchive");
  in.Enter("ZArchiveXML");
  ReadCycleSettings(in, camera);
  in.Enter("CameraSettings");
  in.Enter("SensorSettings");
  for (const char* name : {"SensorSettings0", "SensorSettings1", "SensorSettings2"}) {
    CameraSetup::Sensor& sensor = camera.sensors.emplace_back();
    if (!in.GetCursor().Find(name)) continue;  // the server leaves such a sensor as it is
    in.GetCursor().Enter();
    in.Need("MaxIntensitySelectedWindow", sensor.maxIntensitySelectedWindow);
    in.Need("MinPeakHeightSelectedWindow", sensor.minPeakHeightSelectedWindow);
    in.Leave();
  }
  return !in.GetMissing();
}

bool ReadOstraCameras(xml::Cursor settings, std::vector<CameraSetup>& cameras) {
  while (settings.Find("Camera")) {
    if (!ReadOstraCamera(settings, cameras.emplace_back())) return false;
  }
  return true;
}

std::vector<int> MarkersOnMirelPorts(const std::string& text) {
  std::istringstream stream(text);
  const math::IntMatrix markers(stream);
  if (markers.numel() != 2) return {0, 0};
  return {MarkerCount(markers[0]), MarkerCount(markers[1])};
}

// Inside the two sections the order is free.
bool ReadMirelCamera(const xml::Cursor& element, CameraSetup& camera) {
  ElementReader in(element);
  const auto needAnywhere = [&](const char* name, auto& value) {
    in.GetCursor().Rewind();
    in.Need(name, value);
  };
  std::string markers;
  CameraSetup::Sensor sensor;
  in.Need("Identity", camera.name);
  in.Enter("ExposureSequence");
  needAnywhere("Markers", markers);
  needAnywhere("ExposurePeriod_us", camera.exposurePeriod_us);
  needAnywhere("ExposureActiveInterval_us", camera.exposureActiveInterval_us);
  in.Leave();
  in.Enter("Localisation");
  needAnywhere("MinPeakHeightSelected", sensor.minPeakHeightSelectedWindow);
  needAnywhere("MaxIntensitySelected", sensor.maxIntensitySelectedWindow);
  camera.markersOnPorts = MarkersOnMirelPorts(markers);
  camera.sensors = {sensor, sensor};
  return !in.GetMissing();
}

bool ReadMirelCameras(xml::Cursor settings, std::vector<CameraSetup>& cameras) {
  CameraSetup common{CameraKind::Mirel};
  if (!settings.Find("Synchronisation") || !settings.Inside().Read("CyclePeriod_us", common.cyclePeriod_us))
    return false;
  while (settings.Find("RLCamera")) {
    if (!ReadMirelCamera(settings, cameras.emplace_back(common))) return false;
  }
  return true;
}

bool ReadInputDevice(xml::Cursor device, std::vector<CameraSetup>& cameras) {
  std::string driver;
  device.Read("Identity", driver);
  if ((driver != ostraDriver && driver != mirelDriver) || device.Rewind().Find("Disable")) return true;
  if (!device.Rewind().Find("Settings")) return false;
  return driver == ostraDriver ? ReadOstraCameras(device.Inside(), cameras)
                               : ReadMirelCameras(device.Inside(), cameras);
}

std::int64_t CountMarkers(const std::vector<CameraSetup>& cameras) {
  std::int64_t count = 0;
  for (const CameraSetup& camera : cameras) {
    for (const int markers : camera.markersOnPorts) count += markers;
  }
  return count;
}

}  // namespace

std::optional<std::vector<CameraSetup>> ReadCameraSettings(const std::string& document) {
  xml::Document parsed;
  if (!parsed.Parse(document)) return {};
  xml::Cursor in = parsed.Top();
  if (!in.Find("Initialisation") || !in.Enter() || !in.Find("Input") || !in.Enter()) return {};
  std::vector<CameraSetup> cameras;
  while (in.Find("InputDevice")) {
    if (!ReadInputDevice(in.Inside(), cameras)) return {};
  }
  if (CountMarkers(cameras) > mostMarkers) return {};
  return cameras;
}

}  // namespace plumb
