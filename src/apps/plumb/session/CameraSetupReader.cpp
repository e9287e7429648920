/*
 * Turns a run's initialisation document into camera setups. ReadCameraSettings goes through the
 * input devices, and ReadInputDevice hands each to the reader for its driver, which appends the
 * cameras. A camera with incomplete settings is hidden but keeps its place in the list, while a
 * fault in the elements around the cameras gives up the whole document. The limit on markers and
 * the longest pause depend on all cameras, so they are worked out last.
 */
#include "apps/plumb/session/CameraSetupReader.h"

#include <algorithm>
#include <numeric>
#include <sstream>

#include "apps/plumb/session/ElementReader.h"
#include "math/IntMatrix.h"

namespace plumb {
namespace {

constexpr std::int64_t mostMarkers = 2000;
constexpr int markersOfMirelCamera = 3;  // the server sends so many points of each, whatever it measures

// A number that is too large is cut to one that is still too large, so that a sum of several cannot overflow.
int MarkerCount(std::int64_t written) {
  // With the limit of 2000, a written 5000000 becomes 2001 and -3 becomes 0.
  return static_cast<int>(std::clamp<std::int64_t>(written, 0, mostMarkers + 1));
}

int CountMarkers(const CameraSetup& camera) {
  return std::accumulate(camera.markersOnPorts.begin(), camera.markersOnPorts.end(), 0);
}

// Without entries in markersOnPorts the camera gets no ports and adds nothing to the total of
// markers. Only the pointers are stored, so both texts have to outlive the setup, as string
// literals do.
void Hide(CameraSetup& camera, const char* reason, const char* missingElement = "") {
  camera.markersOnPorts.clear();
  camera.reasonToHide = reason;
  camera.missingElement = missingElement;
}

// The server takes the settings in any order.
class SettingsReader : public ElementReader {
 public:
  using ElementReader::ElementReader;

  // As a template this hides the base function and cannot override it, so a call through an
  // ElementReader reference would not rewind.
  void Need(const char* name, auto& value) {
    GetCursor().Rewind();
    ElementReader::Need(name, value);
  }
  void Enter(const char* name) {
    GetCursor().Rewind();
    ElementReader::Enter(name);
  }
};

void HideIfIncomplete(CameraSetup& camera, const ElementReader& in) {
  if (in.GetMissing()) Hide(camera, "its settings lack the element ", in.GetMissing());
}

void ReadCycleSettings(SettingsReader& in, CameraSetup& camera) {
  in.Enter("CycleSettings");
  in.Need("ExposurePeriod", camera.exposurePeriod_us);
  in.Need("ExposureActiveInterval", camera.exposureActiveInterval_us);
  in.Need("CyclePeriod", camera.cyclePeriod_us);
  in.Enter("PulsesToSendToStroberPort");
  // The order of the names gives the port numbers: cell0 becomes index 0 and cell4 index 4.
  for (const char* port : {"cell0", "cell1", "cell2", "cell3", "cell4"}) {
    std::int64_t markers = 0;
    in.Need(port, markers);
    camera.markersOnPorts.push_back(MarkerCount(markers));
  }
  // The first call leaves PulsesToSendToStroberPort and the second CycleSettings; only then is the
  // reader back at the level where ReadOstraCamera looks for CameraSettings.
  in.Leave();
  in.Leave();
}

void ReadOstraCamera(const xml::Cursor& element, CameraSetup& camera) {
  SettingsReader in(element);
  in.Need("Identity", camera.name);
  in.Enter("CameraSettingsArchive");
  in.Enter("ZArchiveXML");
  ReadCycleSettings(in, camera);
  in.Enter("CameraSettings");
  in.Enter("SensorSettings");
  for (const char* name : {"SensorSettings0", "SensorSettings1", "SensorSettings2"}) {
    // The entry is made before the search, so a sensor that is absent keeps its zeros and the
    // camera still has three, as the layout of the sensor rows needs.
    CameraSetup::Sensor& sensor = camera.sensors.emplace_back();
    if (!in.GetCursor().Find(name)) continue;  // the server leaves such a sensor as it is
    in.GetCursor().Enter();
    in.Need("MaxIntensitySelectedWindow", sensor.maxIntensitySelectedWindow);
    in.Need("MinPeakHeightSelectedWindow", sensor.minPeakHeightSelectedWindow);
    in.Leave();
  }
  HideIfIncomplete(camera, in);
}

std::vector<int> MarkersOnMirelPorts(const std::string& text) {
  std::istringstream stream(text);
  const math::IntMatrix markers(stream);
  // Anything but two numbers counts as no markers, and ReadMirelCamera then hides the camera
  // because the sum is not three.
  if (markers.numel() != 2) return {0, 0};
  return {MarkerCount(markers[0]), MarkerCount(markers[1])};
}

void ReadMirelCamera(const xml::Cursor& element, CameraSetup& camera) {
  SettingsReader in(element);
  std::string markers;
  CameraSetup::Sensor sensor;
  in.Need("Identity", camera.name);
  in.Enter("ExposureSequence");
  in.Need("Markers", markers);
  in.Need("ExposurePeriod_us", camera.exposurePeriod_us);
  in.Need("ExposureActiveInterval_us", camera.exposureActiveInterval_us);
  in.Leave();
  in.Enter("Localisation");
  in.Need("MinPeakHeightSelected", sensor.minPeakHeightSelectedWindow);
  in.Need("MaxIntensitySelected", sensor.maxIntensitySelectedWindow);
  camera.markersOnPorts = MarkersOnMirelPorts(markers);
  camera.sensors = {sensor, sensor};
  if (CountMarkers(camera) != markersOfMirelCamera) Hide(camera, "its settings do not give it three markers");
  // This has to follow the count: a missing Markers element also leads to a wrong sum, and the
  // reason set here, which names the element, replaces the other.
  HideIfIncomplete(camera, in);
}

bool ReadMirelCameras(xml::Cursor settings, std::vector<CameraSetup>& cameras) {
  CameraSetup common{CameraKind::Mirel};
  if (!settings.Find("Synchronisation") || !settings.Inside().Read("CyclePeriod_us", common.cyclePeriod_us))
    return false;
  // Without an external trigger this stays 0 and has no effect on the maximum that
  // ReadCameraSettings takes.
  std::int32_t triggerPeriod_us = 0;
  if (settings.Find("ExternalSynchronisation")) settings.Inside().Read("CyclePeriod_us", triggerPeriod_us);
  common.longestPause_us = triggerPeriod_us;
  while (settings.Find("RLCamera")) ReadMirelCamera(settings, cameras.emplace_back(common));
  return true;
}

bool ReadInputDevice(xml::Cursor device, std::vector<CameraSetup>& cameras) {
  std::string driver;
  device.Read("Identity", driver);
  // Devices of other drivers and disabled ones are no error; they just add no cameras.
  if ((driver != ostraDriver && driver != mirelDriver) || device.Rewind().Find("Disable")) return true;
  if (!device.Rewind().Find("Settings")) return false;
  if (driver == mirelDriver) return ReadMirelCameras(device.Inside(), cameras);
  for (xml::Cursor settings = device.Inside(); settings.Find("Camera");)
    ReadOstraCamera(settings, cameras.emplace_back());
  return true;
}

// The device that sends to the clients may hold rows back.
std::int64_t ReadSendingPause_us(xml::Cursor section) {
  // The caller's cursor stands on Input, and Output may come before it. Without an Output nothing
  // is held back.
  if (!section.Rewind().Find("Output")) return 0;
  std::int32_t longest_ms = 0;
  for (xml::Cursor device = section.Inside(); device.Find("OutputDevice");) {
    xml::Cursor settings = device.Inside();
    if (!settings.Find("Settings")) continue;
    settings.Enter();
    for (const char* name : {"DiagnosticBlockLag", "DiagnosticCyclePeriod"}) {
      std::int32_t pause_ms = 0;
      settings.Read(name, pause_ms);
      longest_ms = std::max(longest_ms, pause_ms);
    }
  }
  // Widened before it is multiplied: 3000000 ms are 3000000000 us, too many for 32 bits.
  return std::int64_t{1000} * longest_ms;
}

}  // namespace

std::optional<std::vector<CameraSetup>> ReadCameraSettings(const std::string& document) {
  xml::Document parsed;
  if (!parsed.Parse(document)) return {};
  xml::Cursor in = parsed.Top();
  if (!in.Find("Initialisation") || !in.Enter() || !in.Find("Input")) return {};
  std::vector<CameraSetup> cameras;
  for (xml::Cursor device = in.Inside(); device.Find("InputDevice");) {
    if (!ReadInputDevice(device.Inside(), cameras)) return {};
  }
  // Input devices deliver their cycles in step: the slowest sets the pace for all.
  std::int64_t markers = 0, longestPause_us = ReadSendingPause_us(in);
  for (const CameraSetup& camera : cameras) {
    markers += CountMarkers(camera);
    // Cycles of 4000 and 10000 us and a sending pause of 50 ms give 50000 us, which every camera
    // then gets.
    longestPause_us = std::max({longestPause_us, camera.longestPause_us, std::int64_t{camera.cyclePeriod_us}});
  }
  if (markers > mostMarkers) return {};
  for (CameraSetup& camera : cameras) camera.longestPause_us = longestPause_us;
  return cameras;
}

}  // namespace plumb
