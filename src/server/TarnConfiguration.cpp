#include "server/TarnConfiguration.h"

#include "foundation/Logger.h"
#include "net/Reactions.h"
#include "xml/Document.h"

namespace {

constexpr int traceId = 1321;
constexpr char requestGroup[] = "225.0.0.39", replyGroup[] = "225.0.0.40";

}  // namespace

ZTarnConfiguration::ZTarnConfiguration(ZSocketSet& socketSet) : m_socketSet(socketSet) {
  ZLogger::RegisterObjectName(this, "Tarn UDP configuration connection");
}

ZTarnConfiguration::~ZTarnConfiguration() { ZLogger::UnregisterObjectName(this); }

int ZTarnConfiguration::OpenSockets() {
  LogTrace(traceId, 5, this);
  if (m_netObject) return Raise(132109, this);
  m_netObject = std::make_unique<ZNetObjectEthernetUDP>(
      NetObjectOptions{.localPort = 10002, .sendSize = 256, .receiveSize = 256});
  const bool joined = m_netObject->IsOpen() && !m_netObject->JoinMulticastGroup(requestGroup, "");
  if (!joined) {
    Push(134200, m_netObject.get());
    m_netObject.reset();
    return Push(132111, this);
  }
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  return m_socketSet.Insert(*m_netObject, nullptr);
}

void ZTarnConfiguration::CloseSockets() {
  LogTrace(traceId, 6, this);
  m_eventHandler.reset();
  m_netObject.reset();
}

// Interfaces come and go: the group is joined on those there are now.
int ZTarnConfiguration::TestNetworkConnection() {
  LogTrace(traceId, 9, this);
  return m_netObject->JoinMulticastGroup(requestGroup, "") ? Push(132104, this) : 0;
}

int ZTarnConfiguration::HandleConnectionReset(std::int64_t, std::int64_t) {
  LogTrace(traceId, 10, this);
  CloseSockets();
  return OpenSockets() ? Push(132105, this) : 0;
}

int ZTarnConfiguration::ReactToAllPendingEvents() {
  if (!m_eventHandler) return Raise(132113, this);
  if (m_eventHandler->ReactToAllPendingEvents()) return Push(132102, this);
  HandleClientRequests();
  return 0;
}

int ZTarnConfiguration::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<ZTarnConfiguration> reactions[] = {On<&ZTarnConfiguration::OnEchoRequest>::Or(136000),
                                                               On<&ZTarnConfiguration::OnEchoRoute>::Or(137700)};
  LogTrace(traceId, 1, this, message.GetClassId());
  return React(*this, message, reactions, 15031) ? Push(132100, this) : 0;
}

int ZTarnConfiguration::OnEchoRequest(const ZMessageRemote2TarnConfig_echoRequest& request) {
  const int version = ReadEchoVersion(request.text);
  if (version == 0) return Raise(132117, this);
  m_clientRequests[{m_netObject->GetSenderAddress(), m_netObject->GetSenderPort()}] = {request.GetSequenceNumber(),
                                                                                       version};
  return 0;
}

void ZTarnConfiguration::HandleClientRequests() {
  for (const auto& [requester, request] : std::exchange(m_clientRequests, {})) {
    const auto& [address, port] = requester;
    int failed = 0;
    if (request.version == 1) {
      failed = Answer(address, port, ZMessageTarnConfig2Remote_echoReply({}, request.number), 132115);
    } else if (request.version == 2) {
      const std::string text = ZMessageTarnConfig2Remote_echoReply::Version2(address);
      failed = Answer(replyGroup, port, ZMessageTarnConfig2Remote_echoReply(text, request.number), 132116);
    } else {
      LogTrace(traceId, 17, this, request.version);
    }
    if (failed) Dismiss(failed, this);
  }
}

int ZTarnConfiguration::Answer(const std::string& address, std::uint16_t port,
                               ZMessageTarnConfig2Remote_echoReply&& reply, int code) {
  m_netObject->SetRemoteAddress(address);
  m_netObject->SetRemotePort(port);
  if (!m_netObject->Send(reply)) return 0;
  Push(136100, &reply);
  return Push(code, this);
}

int ZTarnConfiguration::OnEchoRoute(const ZMessageRemote2TarnConfig_echoRoute& route) {
  const int version = ReadEchoVersion(route.text);
  if (version == 0) return Raise(132119, this);
  if (version != 2) return Raise(132121, this);
  return OnEchoRouteVersion2(route.text) ? Push(132120, this) : 0;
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
  // They end up in the routing table of this machine.
  if (ZSocket::IsValidIpAddress(remote) || ZSocket::IsValidIpAddress(config)) return Raise(132123, this);
  if (!m_ferryHelper.RequestRoute(remote, config)) return 0;
  Push(132124, this);
  return Push(132122, this);
}
