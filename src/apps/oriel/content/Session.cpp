#include "apps/oriel/content/Session.h"

#include "foundation/ErrorHandler.h"
#include "legacy/proxy/DriverMessageErrors.h"

namespace oriel {

using namespace legacy;

Session::Session(ZOstraNetworkData& network) : DriverSession(network, "", {.first_ms = 2000, .period_ms = 2000}) {}

// An error of the driver shows in the states of its devices, and ends with them. While there is no camera, none of what
// is sent here can succeed.
void Session::OnFailure() {
  const bool isReported = GetErrorHandler().ContainsError(driverMessageError.driverReported);
  if (!isReported && m_network.GetState() != LookingForDevices) DriverSession::OnFailure();
}

void Session::InitialiseDriver() {
  Do([this] { SendSettings(); });
}

// A driver may answer settings with settings: the same ones again would go to and fro for ever.
void Session::SendSettings() {
  Sent wanted{m_proxy.GetDeviceCycleSettings(), m_proxy.GetDeviceCameraSettings(), m_proxy.GetNumberOfControllers()};
  wanted.cycle.thingsToObserve = static_cast<std::uint16_t>(Observed::Positions);
  if (m_sent && m_sent->cycle.IsEqual(wanted.cycle) && m_sent->camera.IsEqual(wanted.camera) &&
      m_sent->controllers == wanted.controllers) {
    return;
  }
  m_sent.reset();
  if (m_proxy.InitialiseDriver(&wanted.cycle, &wanted.camera)) return OnFailure();
  m_sent = wanted;
}

// A driver that is already measuring reports its state before its settings. Oriel has to send its own settings before
// the stream starts all the same. Otherwise the first cycles would hold what another program has asked for: perhaps
// poses, which cannot be read as positions.
void Session::StartStream() {
  Do([this] {
    if (m_network.GetNumberOfMarkers() > 0) SendSettings();
    if (m_network.GetState() != InError && m_proxy.StartStream()) OnFailure();
  });
}

ZOrielObserver::ZOrielObserver(ZOstraNetworkData& network, Session& session, Listener listener)
    : m_network(network), m_session(session), m_listener(std::move(listener)) {
  network.Attach(this);
}

int ZOrielObserver::Update(ZAnyObject* subject) {
  const auto& node = static_cast<const ZOstraNodeData&>(*subject);
  const auto change = static_cast<NodeChange>(node.HasChanged());
  m_listener(node, change);
  if (change == StateChanged) OnStateChange(node);
  if (change == SettingsChanged && node.GetType() == NodeType::Controller) m_session.InitialiseDriver();
  return 0;
}

void ZOrielObserver::OnStateChange(const ZOstraNodeData& node) {
  const OstraState state = node.GetDeviceState();
  if (node.GetType() == NodeType::Controller) {
    if (IsErrorState(state)) {
      m_network.SetState(InError);
    } else if (m_network.GetState() == InError) {
      m_network.UpdateState();  // nobody can acknowledge an error here
    }
  }
  if (!IsLeadingCamera(node)) return;
  if (state == OstraState::Idle) m_network.SetState(Idle);
  if (state == OstraState::Ready) m_network.SetState(Ready);
  if (state == OstraState::MeasureStream && m_network.GetState() != InError) {
    m_network.SetState(Measuring);
    m_session.StartStream();
  }
}

}  // namespace oriel
