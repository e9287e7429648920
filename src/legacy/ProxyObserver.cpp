/*
 * Carries each change that the proxy announces into the device tree. The proxy calls Update, which
 * asks it what has changed and passes control to one Apply method; that method reads the details
 * from the proxy and writes them to the nodes. Controllers are matched by serial number through
 * FindInReport, whose result is the index that the proxy's own getters expect. The device list has
 * to be applied before cycles, status or settings can reach a controller, because those methods
 * walk only the nodes that are already in the tree.
 */
#include "legacy/ProxyObserver.h"

namespace legacy {
namespace {

// A marker of which the cycle says nothing counts as not measured: its last position would look like a new one.
void ApplyPositions(ZOstraControllerData& controller, const ZCycleXYZ* cycle) {
  // Only the first three values are handed on to a marker.
  constexpr std::array unmeasured{invalidMeasurement, invalidMeasurement, invalidMeasurement, 1.0};
  // The index runs on across the ports, since the cycle numbers its markers without regard to
  // them. With ports of 3 and 2 markers, the second port takes markers 3 and 4; if the cycle holds
  // only 4 markers, the last one becomes unmeasured.
  int index = 0;
  for (const ZOstraPortData& port : controller.GetPorts()) {
    for (const auto& marker : port.GetMarkers()) {
      const auto& place =
          cycle && index < cycle->GetNumberOfMarkers() ? cycle->GetMarker(index++).position : unmeasured;
      marker->SetPosition(place[0], place[1], place[2], true);
    }
  }
}

void ApplyCentroids(ZOstraCameraData& camera, const ZOstraCycleCentroid& cycle) {
  // The tree and the cycle may disagree on the number of markers, for instance just after a change
  // of settings, so only those that both have are filled.
  for (int marker = 0; marker < std::min(camera.GetNumberOfMarkers(), cycle.GetNumberOfExposures()); ++marker) {
    for (int index = 0; ZOstraSensorQuality & quality : *camera.GetMarkerRecord(marker)) {
      const ZOstraExposureCentroid::Sensor& sensor = cycle.GetExposure(marker).sensors[index++];
      quality.SetCentroid(sensor.centroid);
      quality.SetMinIntensity(sensor.minIntensity);
      quality.SetMaxIntensity(sensor.maxIntensity);
      quality.SetErrorCode(sensor.errorCode);
    }
  }
}

}  // namespace

ZOstraDriverProxyObserver::ZOstraDriverProxyObserver(ZOstraNetworkData& root, ZOstraDriverProxy& proxy)
    : m_root(root), m_proxy(proxy) {
  // Attached last, when both references are set. The destructor detaches again, so the proxy has
  // to outlive this object; DriverSession ensures that by declaring the proxy first.
  proxy.Attach(this);
}

int ZOstraDriverProxyObserver::Update(ZAnyObject*) {
  switch (m_proxy.HasChanged()) {
    case ZOstraDriverProxy::DevicesChanged: ApplyConnectedDevices(); break;
    case ZOstraDriverProxy::CycleArrived: ApplyCycle(); break;
    case ZOstraDriverProxy::StatusChanged: ApplyStatus(); break;
    case ZOstraDriverProxy::DeviceSettingsChanged: ApplyDeviceSettings(); break;
  }
  return 0;
}

void ZOstraDriverProxyObserver::ApplyConnectedDevices() {
  const ZSystemInfoDriver& driver = m_proxy.GetSystemInfo();
  m_root.SetDriverInfo(&driver);
  if (m_root.GetState() == LookingForDriver) m_root.SetState(LookingForDevices);

  // The position advances only when a controller stays, because a removal moves the next one into
  // its place. If B goes from A, B, C, position 1 is looked at again and now holds C.
  for (int position = 0; ZOstraControllerData* const controller = m_root.GetControllers().At(position);) {
    if (const int index = FindInReport(*controller); index < 0) {
      m_root.RemoveController(controller);
    } else {
      controller->SetSystemInfo(&driver.controllers[index]);
      ++position;
    }
  }
  // Newcomers are added after the removals and before the cameras. From here on every listed
  // serial number has its node, which the next loop relies on when it dereferences the result of
  // the search.
  for (const ZSystemInfoController& info : driver.GetControllers()) {
    if (!m_root.FindControllerBySerial(info.serialNumber)) m_root.AddController(info);
  }
  for (const ZSystemInfoController& info : driver.GetControllers())
    ApplyCameras(*m_root.FindControllerBySerial(info.serialNumber));
  if (m_root.GetNumberOfCameras() == 0) m_root.SetState(LookingForDevices);
}

// A controller has one camera at the most.
void ZOstraDriverProxyObserver::ApplyCameras(ZOstraControllerData& controller) {
  const ZSystemInfoCamera* const listed = controller.GetSystemInfo()->GetCamera();
  ZOstraCameraData* const known = controller.GetCameras().At(0);
  // The same camera keeps its node, and with it whatever the node has gathered. Any other outcome,
  // including a camera that has gone, replaces or removes it.
  if (known && listed && known->GetSystemInfo()->serialNumber == listed->serialNumber) return;
  controller.RemoveCamera(known);
  if (listed) controller.AddCamera(*listed, 0)->SetCameraSettings(m_proxy.GetCameraSettings());
}

void ZOstraDriverProxyObserver::ApplyCycle() {
  const ZOstraCycleSettings* const settings = m_proxy.GetCycleSettings();
  if (!settings || m_proxy.IsCycleInvalid()) return;
  for (const auto& controller : m_root.GetControllers()) {
    const int index = FindInReport(*controller);
    const ZCycleData* const record = m_proxy.GetCycleRecord(index);
    // The cast gives null for a missing record and for one of another type, and ApplyPositions
    // then marks all the markers as not measured.
    if (!settings->Observes(Observed::Pose)) ApplyPositions(*controller, dynamic_cast<const ZCycleXYZ*>(record));
    if (!record || !settings->Observes(Observed::Centroids)) continue;
    for (const auto& camera : controller->GetCameras()) {
      const ZOstraCycleCentroid* const centroids = m_proxy.GetCentroidCycle(index, camera->GetIndex());
      // Centroids count only if they belong to the same cycle as the record. With record 120 and
      // centroids 119 the whole pass ends here and observers are not notified, though positions
      // set so far stay.
      if (!centroids || centroids->GetCycleNumber() != record->GetCycleNumber()) return;
      ApplyCentroids(*camera, *centroids);
    }
  }
  m_root.NotifyNewCycle();
}

void ZOstraDriverProxyObserver::ApplyStatus() {
  for (const auto& controller : m_root.GetControllers()) {
    const int index = FindInReport(*controller);
    controller->SetState(static_cast<int>(m_proxy.GetControllerState(index)));
    for (const auto& camera : controller->GetCameras()) {
      camera->SetState(static_cast<int>(m_proxy.GetCameraState(index, camera->GetIndex())));
    }
  }
}

void ZOstraDriverProxyObserver::ApplyDeviceSettings() {
  if (m_root.GetState() == Idle) return;
  for (const auto& controller : m_root.GetControllers()) {
    controller->SetCycleSettings(&m_proxy.GetDeviceCycleSettings());
    for (const auto& camera : controller->GetCameras()) camera->SetCameraSettings(&m_proxy.GetDeviceCameraSettings());
  }
}

// The index holds for the present report only, so it is looked up anew each time and must not be
// kept.
int ZOstraDriverProxyObserver::FindInReport(const ZOstraControllerData& controller) const {
  const auto listed = m_proxy.GetSystemInfo().GetControllers();
  const auto found = std::ranges::find(listed, controller.GetSystemInfo()->serialNumber, &ZSystemInfo::serialNumber);
  return found == listed.end() ? -1 : static_cast<int>(found - listed.begin());
}

}  // namespace legacy
