#include "server/TarnConfiguration.h"

#include "foundation/Logger.h"
#include "net/EchoMessageErrors.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "server/ServerErrors.h"
#include "server/ServerTrace.h"
#include "xml/Document.h"

namespace {

constexpr const auto& error = serverError.discovery;
constexpr char requestGroup[] = "225.0.0.39", replyGroup[] = "225.0.0.40";

}  // namespace

ZTarnConfiguration::ZTarnConfiguration(ZSocketSet& socketSet) : m_socketSet(socketSet) {
  ZLogger::RegisterObjectName(this, "Tarn UDP configuration connection");
}

ZTarnConfiguration::~ZTarnConfiguration() { ZLogger::UnregisterObjectName(this); }

int ZTarnConfiguration::OpenSockets() {
  LogTrace(discovery_trace::id, discovery_trace::OpenSockets, this);
  if (m_netObject) return Raise(error.alreadyOpen, this);
  m_netObject = std::make_unique<ZNetObjectEthernetUDP>(
      NetObjectOptions{.localPort = 10002, .sendSize = 256, .receiveSize = 256});
  const bool joined = m_netObject->IsOpen() && !m_netObject->JoinMulticastGroup(requestGroup, "");
  if (!joined) {
    Push(error.openingSocket, m_netObject.get());
    m_netObject.reset();
    return Push(error.opening, this);
  }
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  return m_socketSet.Insert(*m_netObject, nullptr);
}

void ZTarnConfiguration::CloseSockets() {
  LogTrace(discovery_trace::id, discovery_trace::CloseSockets, this);
  m_eventHandler.reset();
  m_netObject.reset();
}

// Interfaces come and go: the group is joined on those there are now.
int ZTarnConfiguration::TestNetworkConnection() {
  LogTrace(discovery_trace::id, discovery_trace::TestNetworkConnection, this);
  return m_netObject->JoinMulticastGroup(requestGroup, "") ? Push(error.testingNetwork, this) : 0;
}

int ZTarnConfiguration::HandleConnectionReset(std::int64_t, std::int64_t) {
  LogTrace(discovery_trace::id, discovery_trace::HandleConnectionReset, this);
  CloseSockets();
  return OpenSockets() ? Push(error.handlingReset, this) : 0;
}

int ZTarnConfiguration::ReactToAllPendingEvents() {
  if (!m_eventHandler) return Raise(error.noConnection, this);
  if (m_eventHandler->ReactToAllPendingEvents()) return Push(error.reactingToPending, this);
  HandleClientRequests();
  return 0;
}

int ZTarnConfiguration::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<ZTarnConfiguration> reactions[] = {
      On<&ZTarnConfiguration::OnEchoRequest>::Or(echoError.reactingToRequest),
      On<&ZTarnConfiguration::OnEchoRoute>::Or(echoError.reactingToRoute)};
  LogTrace(discovery_trace::id, discovery_trace::ReactToEvent, this, message.GetClassId());
  return React(*this, message, reactions, messageError.notForConfiguration) ? Push(error.reacting, this) : 0;
}

int ZTarnConfiguration::OnEchoRequest(const ZMessageRemote2TarnConfig_echoRequest& request) {
  const int version = ReadEchoVersion(request.text);
  if (version == 0) return Raise(error.malformedRequest, this);
  m_clientRequests[{m_netObject->GetSenderAddress(), m_netObject->GetSenderPort()}] = {request.GetSequenceNumber(),
                                                                                       version};
  return 0;
}

void ZTarnConfiguration::HandleClientRequests() {
  for (const auto& [requester, request] : std::exchange(m_clientRequests, {})) {
    const auto& [address, port] = requester;
    int failed = 0;
    if (request.version == 1) {
      failed = Answer(address, port, ZMessageTarnConfig2Remote_echoReply({}, request.number), error.answeringVersion1);
    } else if (request.version == 2) {
      const std::string text = ZMessageTarnConfig2Remote_echoReply::Version2(address);
      failed =
          Answer(replyGroup, port, ZMessageTarnConfig2Remote_echoReply(text, request.number), error.answeringVersion2);
    } else {
      LogTrace(discovery_trace::id, discovery_trace::UnsupportedVersion, this, request.version);
    }
    if (failed) Dismiss(failed, this);
  }
}

int ZTarnConfiguration::Answer(const std::string& address, std::uint16_t port,
                               ZMessageTarnConfig2Remote_echoReply&& reply, int code) {
  m_netObject->SetRemoteAddress(address);
  m_netObject->SetRemotePort(port);
  if (!m_netObject->Send(reply)) return 0;
  Push(echoError.sendingReply, &reply);
  return Push(code, this);
}

int ZTarnConfiguration::OnEchoRoute(const ZMessageRemote2TarnConfig_echoRoute& route) {
  const int version = ReadEchoVersion(route.text);
  if (version == 0) return Raise(error.malformedRoute, this);
  if (version != 2) return Raise(error.unsupportedRouteVersion, this);
  return OnEchoRouteVersion2(route.text) ? Push(error.reactingToRoute, this) : 0;
}

int ZTarnConfiguration::OnEchoRouteVersion2(const std::string& text) {
  xml::Document document;
  document.Parse(text);
  xml::Cursor root = document.Top();
  root.Next();
  xml::Cursor part = root.Inside();
  std::string remote, config;
  part.Read("IpAddressRemote", remote);
  part.Read("IpAddressConfig", config);
  // They end up in the routing table of this machine, where a wrong route cuts a host off: each asks for itself.
  if (remote != m_netObject->GetSenderAddress() || ZSocket::IsValidIpAddress(config))
    return Raise(error.malformedRouteVersion2, this);
  if (!m_ferryHelper.RequestRoute(remote, config)) return 0;
  Push(error.addingRoute, this);
  return Push(error.routingVersion2, this);
}
