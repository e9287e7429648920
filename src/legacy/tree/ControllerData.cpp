/*
 * Builds a controller's fixed set of ports, and adds and removes its cameras. Changes are
 * announced to observers from here, so the order of the steps decides what an observer finds when
 * it is told. Cycle settings are passed on to the ports as marker counts, and the controller's own
 * marker count is summed from the ports when asked for.
 */
#include "legacy/tree/ControllerData.h"

#include "archive/Archive.h"

namespace legacy {
namespace {

// The port with index 3 is stored as "port3". Archives are read by these names, so changing them
// makes older ones unreadable.
std::string ElementOf(const ZOstraPortData& port) { return "port" + std::to_string(port.GetIndex()); }

}  // namespace

ZOstraControllerData::ZOstraControllerData(ZOstraNodeData* network, const ZSystemInfoController* info,
                                           std::uint16_t index)
    : Registered(NodeType::Controller, network, index) {
  SetSystemInfo(info);
  BuildPorts();
}

ZOstraCameraData* ZOstraControllerData::AddCamera(const ZSystemInfoCamera& info, std::uint16_t index) {
  ZOstraCameraData& camera = m_cameras.Add(std::make_unique<ZOstraCameraData>(this, &info, index));
  camera.SetName(NameDevice("Camera", info.serialNumber), false);
  // The name is set and the observer attached before the announcement. An observer attached later
  // would miss NodeAdded.
  PassObserverTo(camera);
  camera.Announce(NodeAdded);
  Announce(CamerasChanged);
  return &camera;
}

void ZOstraControllerData::RemoveCamera(ZOstraCameraData* camera) {
  if (!HasCamera(camera)) return;
  // This has to come before Remove, which destroys the camera.
  camera->Announce(NodeLeaving);
  m_cameras.Remove(*camera);
  Announce(CamerasChanged);
}

int ZOstraControllerData::GetNumberOfMarkers() const {
  int count = 0;
  for (const ZOstraPortData& port : m_ports) count += port.GetNumberOfMarkers();
  return count;
}

void ZOstraControllerData::BuildPorts() {
  using enum NodeType;
  constexpr NodeType types[numberOfPorts] = {WandPort, SmartPort, SmartPort, StandardPort, StandardPort};
  for (std::uint16_t index = 0; ZOstraPortData & port : m_ports) {
    // Parent, type and index are set before the label is read, because the names follow the port's
    // place.
    port.SetParent(this);
    port.SetType(types[index]);
    port.SetIndex(index++);
    port.SetName("Port " + port.GetLabel(), false);
    const int markers = port.GetNumberOfMarkers();
    // The markers are replaced by as many new ones, so that their names fit the port's present
    // place. What the old marker objects held is lost.
    port.RemoveAllMarkers(false);
    port.AddMarkers(markers, false);
  }
  Announce(CompositionChanged);
}

bool ZOstraControllerData::IsMeasuring() const {
  return GetDeviceState() == OstraState::Measure || GetDeviceState() == OstraState::MeasureStream;
}

void ZOstraControllerData::SetCycleSettings(const ZOstraCycleSettings* settings) {
  if (!settings) return;
  m_settings = *settings;
  Announce(SettingsChanged);
  // The entry at a port's index is its number of markers. The ports change after SettingsChanged
  // has been announced.
  for (ZOstraPortData& port : m_ports) port.SetNumberOfMarkers(m_settings.pulsesToSendToStroberPort[port.GetIndex()]);
}

void ZOstraControllerData::SetSystemInfo(const ZSystemInfoController* info) {
  if (info) m_info = *info;
}

int ZOstraControllerData::ReadObject(ZArchive& archive) {
  ZOstraNodeData::ReadObject(archive);
  for (ZOstraPortData& port : m_ports) archive.ReadObject(ElementOf(port), port);
  return 0;
}

int ZOstraControllerData::WriteObject(ZArchive& archive) {
  ZOstraNodeData::WriteObject(archive);
  for (ZOstraPortData& port : m_ports) archive.WriteObject(ElementOf(port), port);
  return 0;
}

}  // namespace legacy
