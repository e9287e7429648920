/*
 * Runs the root of the tree: its state, its controllers and the question whether the shown values
 * are current. Controllers are named, given an observer and announced when they are added, and
 * emptied before they are destroyed. The state before an error is remembered so that UpdateState
 * can return to it. Each new cycle renews the liveness, and CheckLiveness ends it.
 */
#include "legacy/tree/NetworkData.h"

namespace legacy {

ZOstraNetworkData::ZOstraNetworkData() : Registered(NodeType::Network) { ZOstraNodeData::SetState(LookingForDriver); }

void ZOstraNetworkData::SetState(int state) {
  if (state != InError) {
    m_resumeState = state;
  } else if (GetState() != InError) {
    // Only the step into an error saves the state. Measuring followed by InError twice still
    // leaves Measuring here, as the second call finds the network in error already.
    m_resumeState = GetState();
  }
  // A state can only end liveness, not start it; that takes a cycle in NotifyNewCycle.
  m_isLive = m_isLive && state == Measuring;
  ZOstraNodeData::SetState(state);
}

void ZOstraNetworkData::UpdateState() {
  const ZOstraControllerData* const first = m_controllers.At(0);
  if (!first) return SetState(LookingForDevices);
  if (first->IsMeasuring()) return SetState(Measuring);
  if (IsErrorState(first->GetDeviceState())) return;
  // The first controller is known not to measure here, so a remembered Measuring would be untrue
  // and becomes Idle. A remembered Ready is restored as it is.
  SetState(m_resumeState == Measuring ? Idle : m_resumeState);
}

ZOstraControllerData* ZOstraNetworkData::AddController(const ZSystemInfoController& info) {
  // The count is taken before the controller is added, so the first gets index 0 and the second
  // gets 1.
  auto& controller = m_controllers.Add(std::make_unique<ZOstraControllerData>(this, &info, GetNumberOfControllers()));
  controller.SetName(NameDevice("Controller", info.serialNumber), false);
  PassObserverTo(controller);
  // The ports were built in the constructor, before there was an observer to pass on. They get it
  // here, ahead of their own NodeAdded.
  for (ZOstraPortData& port : controller.GetPorts()) PassObserverTo(port);
  controller.Announce(NodeAdded);
  for (ZOstraPortData& port : controller.GetPorts()) port.Announce(NodeAdded);
  Announce(CompositionChanged);
  return &controller;
}

void ZOstraNetworkData::RemoveController(ZOstraControllerData* controller) {
  if (!m_controllers.Contains(controller)) return;
  // Markers and cameras are taken out while the controller is still in the tree, so observers hear
  // of each camera leaving before the controller does.
  for (ZOstraPortData& port : controller->GetPorts()) port.RemoveAllMarkers(false);
  while (ZOstraCameraData* const camera = controller->GetCameras().At(0)) controller->RemoveCamera(camera);
  controller->Announce(NodeLeaving);
  // Remove returns the old position, where the next controller now stands. If the second of three
  // goes, that is 1, and only the former third one is rebuilt.
  for (int i = m_controllers.Remove(*controller); i < GetNumberOfControllers(); ++i) m_controllers.At(i)->BuildPorts();
  Announce(CompositionChanged);
}

void ZOstraNetworkData::RemoveAllControllers() {
  while (ZOstraControllerData* const first = m_controllers.At(0)) RemoveController(first);
}

ZOstraControllerData* ZOstraNetworkData::FindControllerBySerial(const std::string& serialNumber) const {
  for (const auto& controller : m_controllers) {
    // The info is not null: AddController supplies it, and the setter cannot clear it.
    if (controller->GetSystemInfo()->serialNumber == serialNumber) return controller.get();
  }
  return nullptr;
}

int ZOstraNetworkData::GetNumberOfMarkers() const {
  int count = 0;
  for (const auto& controller : m_controllers) count += controller->GetNumberOfMarkers();
  return count;
}

int ZOstraNetworkData::GetNumberOfCameras() const {
  int count = 0;
  for (const auto& controller : m_controllers) count += controller->GetNumberOfCameras();
  return count;
}

void ZOstraNetworkData::SetDriverInfo(const ZSystemInfoDriver* info) {
  if (info) m_driverInfo = *info;
}

void ZOstraNetworkData::NotifyNewCycle() {
  if (const ZOstraControllerData* first = m_controllers.At(0)) {
    // The first controller's cycle period sets the pace for the whole network.
    m_liveness.SetPeriod(first->GetCycleSettings().cyclePeriod);
  }
  m_liveness.OnValue();
  // A cycle that arrives in another state is still announced, but its values do not count as live.
  m_isLive = GetState() == Measuring;
  Announce(NewCycle);
}

void ZOstraNetworkData::CheckLiveness() {
  // Once liveness has been lost this returns early, so CyclesCeased is announced once for each
  // time that the cycles stop.
  if (!m_isLive || m_liveness.IsLive()) return;
  m_isLive = false;
  Announce(CyclesCeased);
}

// Searches the network's own name and those of its controllers, cameras, ports and markers for an
// exact match.
bool ZOstraNetworkData::NameExists(const std::string& name) const {
  const auto bearsIt = [&](const auto& node) { return node->GetName() == name; };
  const auto isInPort = [&](const ZOstraPortData& port) {
    return bearsIt(&port) || std::ranges::any_of(port.GetMarkers(), bearsIt);
  };
  return bearsIt(this) || std::ranges::any_of(m_controllers, [&](const auto& controller) {
           return bearsIt(controller) || std::ranges::any_of(controller->GetCameras(), bearsIt) ||
                  std::ranges::any_of(controller->GetPorts(), isInPort);
         });
}

bool IsLeadingCamera(const ZOstraNodeData& node) {
  // The type is tested first, so the parent is looked at only for a camera, whose parent must then
  // be set.
  return node.GetType() == NodeType::Camera && node.GetIndex() == 0 && node.GetParent()->GetIndex() == 0;
}

}  // namespace legacy
