/*
 * Answers clients that look for a server, in two phases: incoming messages reach ReactToEvent,
 * which only notes requests in m_clientRequests, and HandleClientRequests sends the replies
 * afterwards. Routes are not collected but passed on at once to OnEchoRouteVersion2. The event
 * handler works on the socket that OpenSockets creates, so that call has to succeed before events
 * can be processed.
 */
#include "net/connections/EchoResponder.h"

#include "foundation/Logger.h"
#include "net/Reactions.h"
#include "net/connections/EchoMessageErrors.h"

ZEchoResponder::ZEchoResponder(const Options& options, const Codes& codes, ZSocketSet& socketSet)
    : m_options(options), m_codes(codes), m_socketSet(socketSet) {
  ZLogger::RegisterObjectName(this, options.name);
}

ZEchoResponder::~ZEchoResponder() { ZLogger::UnregisterObjectName(this); }

int ZEchoResponder::OpenSockets() {
  LogTrace(m_codes.traceId, echo_trace::OpenSockets, this);
  if (m_netObject) return Raise(m_codes.alreadyOpen, this);
  m_netObject = std::make_unique<ZNetObjectEthernetUDP>(
      NetObjectOptions{.localPort = m_options.port, .sendSize = 256, .receiveSize = 256});
  const bool joined = m_netObject->IsOpen() && !m_netObject->JoinMulticastGroup(m_options.requestGroup, "");
  if (!joined) {
    // The error names the failed socket as its object, so the socket is destroyed only afterwards.
    // A code of 0 leaves this level out.
    if (m_codes.openingSocket) Push(m_codes.openingSocket, m_netObject.get());
    m_netObject.reset();
    return Push(m_codes.opening, this);
  }
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  return m_socketSet.Insert(*m_netObject, nullptr);
}

void ZEchoResponder::CloseSockets() {
  LogTrace(m_codes.traceId, echo_trace::CloseSockets, this);
  // The handler was built on the socket, so it goes first.
  m_eventHandler.reset();
  m_netObject.reset();
}

// Interfaces come and go: the group is joined on those there are now, if need be with a new socket.
int ZEchoResponder::TestNetworkConnection() {
  LogTrace(m_codes.traceId, echo_trace::TestNetworkConnection, this);
  // The socket is replaced only if it cannot join, and the test fails only if opening the new one
  // fails as well.
  const bool failed = m_netObject->JoinMulticastGroup(m_options.requestGroup, "") && HandleConnectionReset(0, 0);
  return failed ? Push(m_codes.testingNetwork, this) : 0;
}

int ZEchoResponder::HandleConnectionReset(std::int64_t, std::int64_t) {
  LogTrace(m_codes.traceId, echo_trace::HandleConnectionReset, this);
  CloseSockets();
  return OpenSockets() ? Push(m_codes.handlingReset, this) : 0;
}

int ZEchoResponder::ReactToAllPendingEvents() {
  if (!m_eventHandler) return Raise(m_codes.noConnection, this);
  // Requests noted before a failure stay in the map, for a later call that gets past this line.
  if (m_eventHandler->ReactToAllPendingEvents()) return Push(m_codes.reactingToPending, this);
  HandleClientRequests();
  return 0;
}

int ZEchoResponder::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<ZEchoResponder> reactions[] = {
      On<&ZEchoResponder::OnEchoRequest>::Or(echoError.reactingToRequest),
      On<&ZEchoResponder::OnEchoRoute>::Or(echoError.reactingToRoute)};
  LogTrace(m_codes.traceId, echo_trace::ReactToEvent, this, message.GetClassId());
  return React(*this, message, reactions, m_codes.notForIt) ? Push(m_codes.reacting, this) : 0;
}

int ZEchoResponder::OnEchoRequest(const ZMessageRemote2TarnConfig_echoRequest& request) {
  const int version = ReadEchoVersion(request.text);
  if (version == 0) return Raise(m_codes.malformedRequest, this);
  // A requester is known by address and port, and its newer request replaces the older: if numbers
  // 7 and 8 come from one socket in the same round, a single reply quotes 8.
  m_clientRequests[{GetSenderAddress(), m_netObject->GetSenderPort()}] = {request.GetSequenceNumber(), version};
  return 0;
}

void ZEchoResponder::HandleClientRequests() {
  using Reply = ZMessageTarnConfig2Remote_echoReply;
  for (const auto& [requester, request] : std::exchange(m_clientRequests, {})) {
    const auto& [address, port] = requester;
    int failed = 0;
    if (request.version == 1) {
      failed = Answer(address, port, Reply({}, request.number), m_codes.answeringVersion1);
    } else if (request.version == 2) {
      // This reply goes to the whole group, though on the requester's port, so the text has to
      // carry the address under which the requester was seen.
      failed = Answer(m_options.replyGroup, port, Reply(Reply::Version2(address), request.number),
                      m_codes.answeringVersion2);
    } else {
      LogTrace(m_codes.traceId, echo_trace::UnsupportedVersion, this, request.version);
    }
    // The request has already left the map, so a failed reply is not repeated, and the remaining
    // requesters still get theirs.
    if (failed) Dismiss(failed, this);
  }
}

int ZEchoResponder::Answer(const std::string& address, std::uint16_t port, ZMessageTarnConfig2Remote_echoReply&& reply,
                           int code) {
  m_netObject->SetRemoteAddress(address);
  m_netObject->SetRemotePort(port);
  if (!m_netObject->Send(reply)) return 0;
  Push(echoError.sendingReply, &reply);
  return Push(code, this);
}

int ZEchoResponder::OnEchoRoute(const ZMessageRemote2TarnConfig_echoRoute& route) {
  const int version = ReadEchoVersion(route.text);
  if (version == 0) return Raise(m_codes.malformedRoute, this);
  // An empty text counts as version 1 and therefore ends here, not as malformed.
  if (version != 2) return Raise(m_codes.unsupportedRouteVersion, this);
  const auto [remote, config] = ReadEchoAddresses(route.text);
  return OnEchoRouteVersion2(remote, config) ? Push(m_codes.reactingToRoute, this) : 0;
}
