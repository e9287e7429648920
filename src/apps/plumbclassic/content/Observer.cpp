/*
 * Reacts to each change that a node of the device tree reports. Update takes the change code from
 * the node, logs it, stores a new name in the profile, tells the window, puts stored names back on
 * nodes that have appeared, and last lets state changes act on the network and the session. Names
 * thus travel both ways: from the tree to the profile after a renaming, and back when a device or
 * its markers turn up. The leading camera's state sets that of the network and, compared with the
 * network's state before, makes the session join or leave a measurement.
 */
#include "apps/plumbclassic/content/Observer.h"

#include "apps/plumbclassic/content/States.h"
#include "foundation/ErrorHandler.h"
#include "legacy/tree/Translate.h"

namespace classic {
namespace {

using namespace legacy;

// Empty for a change that is not worth a line.
std::string Describe(const ZOstraNodeData& node, NodeChange change) {
  const bool isController = node.GetType() == NodeType::Controller;
  const bool isDevice = isController || node.GetType() == NodeType::Camera;
  const std::string& name = node.GetName();
  switch (change) {
    case NodeAdded: return isDevice ? name + Translate(" connected to ") + node.GetParent()->GetName() : "";
    case NodeLeaving: return isDevice ? name + Translate(" disconnected from ") + node.GetParent()->GetName() : "";
    case MarkersChanged:
      return name + Translate(" modified: number of markers changed to ") +
             std::to_string(static_cast<const ZOstraPortData&>(node).GetNumberOfMarkers());
    case SettingsChanged: return isController ? Translate("New device settings received") : "";
    case StateChanged: return name + Translate(" changes state to '") + GetStateName(node) + "'";
    default: return "";
  }
}

// Of a controller itself, of a port or of a marker.
const ZOstraControllerData& ControllerOf(const ZOstraNodeData& node) {
  // Climbs the parents until it meets a controller, so the network itself must not be passed;
  // StoreName returns early for it.
  return node.GetType() == NodeType::Controller ? static_cast<const ZOstraControllerData&>(node)
                                                : ControllerOf(*node.GetParent());
}

// The node of the profile that stands in the same place; null for a marker that it lacks.
ZOstraNodeData* FindCounterpart(const ZOstraNodeData& node, ZOstraControllerData& profile) {
  if (node.IsPort()) return &profile.GetPort(node.GetIndex());
  if (node.GetType() == NodeType::Marker)
    return profile.GetPort(node.GetParent()->GetIndex()).GetMarker(node.GetIndex());
  return &profile;
}

// What ports and markers are called by themselves tells the place of their controller, which may have changed.
bool IsGivenByUser(std::string_view name) {
  // A name counts as automatic if it starts with the kind, has a hyphen, and holds nothing but
  // digits, hyphens, S and P after the kind. "Port 1-2" is automatic, while "Port 7" (no hyphen)
  // and "Port A-1" (a letter A) are the user's.
  for (const std::string_view kind : {"Port ", "marker "}) {
    const bool isOfKind = name.starts_with(kind) && name.find('-') != name.npos;
    if (isOfKind && name.find_first_not_of("0123456789-SP", kind.size()) == name.npos) return false;
  }
  return !name.empty();
}

// Markers with empty names are added until the profile's port reaches the node's index, so the
// second lookup finds one. A stored name that the user gave is kept; another, also an empty one,
// gives way to the node's present name.
void StoreUnlessGiven(const ZOstraNodeData& node, ZOstraControllerData& profile) {
  while (!FindCounterpart(node, profile)) profile.GetPort(node.GetParent()->GetIndex()).AddMarker("", false);
  ZOstraNodeData& stored = *FindCounterpart(node, profile);
  if (!IsGivenByUser(stored.GetName())) stored.SetName(node.GetName(), false);
}

}  // namespace

ZPlumbClassicObserver::ZPlumbClassicObserver(ZOstraNetworkData& network, ZNetworkProfile& profile, Session& session,
                                             Frontend& frontend)
    : m_network(network), m_profile(profile), m_session(session), m_frontend(frontend) {
  network.Attach(this);
}

int ZPlumbClassicObserver::Update(ZAnyObject* subject) {
  auto& node = static_cast<ZOstraNodeData&>(*subject);
  const auto change = static_cast<NodeChange>(node.HasChanged());
  LogNotification(node, change);
  if (change == NameChanged) StoreName(node);
  // The profile already holds a new name when the window hears of it, and stored names are put
  // back only after the window has heard of the node.
  m_frontend.OnNodeChanged(node, change);
  if (change == NodeAdded) ApplyStoredNames(node);
  if (change == MarkersChanged) ApplyMarkerNames(static_cast<ZOstraPortData&>(node));
  if (change == CompositionChanged && node.GetType() == NodeType::Controller) {
    for (ZOstraPortData& port : static_cast<ZOstraControllerData&>(node).GetPorts()) ApplyStoredNames(port);
  }
  if (change == StateChanged) OnStateChange(node);
  return 0;
}

void ZPlumbClassicObserver::LogNotification(const ZOstraNodeData& node, NodeChange change) {
  if (change == StateChanged && &node == &m_network) {
    m_frontend.AppendLog(Translate("[Plumb] ") + Translate("Plumb changes state to '") + GetStateName(node) + "'");
  } else if (const std::string line = Describe(node, change); !line.empty()) {
    m_frontend.AppendLog(Translate("[Halden network] ") + line);
  }
}

void ZPlumbClassicObserver::OnStateChange(const ZOstraNodeData& node) {
  if (&node == &m_network) return OnNetworkState(node.GetState());
  if (node.GetType() == NodeType::Controller && IsErrorState(node.GetDeviceState())) m_network.SetState(InError);
  if (IsLeadingCamera(node)) OnLeadingCameraState(node.GetDeviceState());
}

void ZPlumbClassicObserver::OnNetworkState(int state) {
  // m_previousState starts as LookingForDriver, so the root node is also shown on the first state
  // reported, whatever it is.
  if (std::exchange(m_previousState, state) == LookingForDriver) m_frontend.ShowRootNode();
  if (state == LookingForDriver) m_frontend.ResetViews();
  if (state == InError && GetErrorHandler().GetRootError() != 0) {
    m_frontend.AppendLog(Translate("Error: ") + "\n" + GetErrorHandler().GetErrorReport(-1) + "\n");
  }
}

void ZPlumbClassicObserver::OnLeadingCameraState(OstraState state) {
  // Read before SetState, since afterwards it could not be told whether a measurement has just
  // ended.
  const int before = m_network.GetState();
  if (state == OstraState::Idle || state == OstraState::Ready) {
    m_network.SetState(state == OstraState::Idle ? Idle : Ready);
    if (before == Measuring) m_session.LeaveMeasurement();
  } else if (state == OstraState::MeasureStream && before != Measuring && before != InError) {
    // The session starts a stream after initialising only if the network is Measuring, so the
    // state must be set before it joins.
    m_network.SetState(Measuring);
    m_session.JoinMeasurement();
  } else if (state == OstraState::Undefined) {
    m_network.SetState(Undefined);
  }
}

void ZPlumbClassicObserver::StoreName(const ZOstraNodeData& node) {
  if (&node == &m_network) return;
  if (const auto* camera = dynamic_cast<const ZOstraCameraData*>(&node)) {
    // An existing entry survives AddCameraName, so the assignment below is what replaces an older
    // name.
    m_profile.AddCameraName(*camera);
    *m_profile.GetCameraName(camera->GetSystemInfo()->serialNumber) = node.GetName();
    return;
  }
  // Older versions of this program take every name from the file, also those that nobody has given.
  const ZOstraControllerData& controller = ControllerOf(node);
  ZOstraControllerData& profile = *m_profile.AddControllerProfile(controller);
  // Fills in the whole controller first, which also makes sure that a renamed marker has a
  // counterpart for the last line. That line overwrites even a name that the user gave, since this
  // one is newer.
  StoreUnlessGiven(controller, profile);
  for (const ZOstraPortData& port : controller.GetPorts()) {
    StoreUnlessGiven(port, profile);
    for (const auto& marker : port.GetMarkers()) StoreUnlessGiven(*marker, profile);
  }
  FindCounterpart(node, profile)->SetName(node.GetName(), false);
}

void ZPlumbClassicObserver::ApplyStoredNames(ZOstraNodeData& node) {
  if (const auto* camera = dynamic_cast<const ZOstraCameraData*>(&node)) {
    if (const std::string* name = m_profile.GetCameraName(camera->GetSystemInfo()->serialNumber))
      node.SetName(*name, true);
  } else if (auto* profile = m_profile.GetControllerProfile(ControllerOf(node).GetSystemInfo()->serialNumber)) {
    const ZOstraNodeData* const stored = FindCounterpart(node, *profile);
    if (stored && IsGivenByUser(stored->GetName())) node.SetName(stored->GetName(), true);
  }
}

void ZPlumbClassicObserver::ApplyMarkerNames(const ZOstraPortData& port) {
  for (const auto& marker : port.GetMarkers()) ApplyStoredNames(*marker);
}

}  // namespace classic
