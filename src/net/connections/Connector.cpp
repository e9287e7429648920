/*
 * Runs the search for a server as a state machine: Go performs the one step that belongs to
 * m_state and returns. Open prepares the UDP socket, Scan asks the group, ReceiveReply hands a
 * fitting answer to the derived class, which may call Connect, and ReceiveAccept settles the
 * handshake. An attempt that fails leaves a state from which a later Go can try again, and one
 * shared pause paces the questions.
 */
#include "net/connections/Connector.h"

#include <utility>

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

// A switch that forwards multicast only to members needs a moment to learn of a new one: it would drop the answers to a
// question that is asked at once.
constexpr std::int64_t membership_ms = 100;

}  // namespace

ZConnector::ZConnector(Options options, const Codes& codes) : m_options(std::move(options)), m_codes(codes) {
  LogConstruction(m_codes.traceId, this);
}

ZConnector::~ZConnector() {
  Stop();
  LogDestruction(m_codes.traceId, this);
}

void ZConnector::Start() {
  if (m_state != IDLE) return;
  m_refusal.clear();
  // Without this, a pause left over from an earlier run could delay the first attempt.
  Pause(0);
  ChangeState(OPENING);
}

void ZConnector::Stop() { ChangeState(IDLE); }

// Whatever the new state does not need is closed.
void ZConnector::ChangeState(State state) {
  // The comparisons rest on the order of the enumerators: OPENING keeps neither object, SCANNING
  // and CONNECTING keep the UDP socket alone, NEGOTIATING keeps both.
  if (state < NEGOTIATING) m_connection.reset();
  if (state < SCANNING) m_udpNetObject.reset();
  if (std::exchange(m_state, state) != state) LogStateChange(m_codes.traceId, state, this);
}

void ZConnector::Pause(std::int64_t pause_ms) {
  m_pauseWatch.Start();
  m_pause_ms = pause_ms;
}

int ZConnector::Go() {
  switch (m_state) {
    case IDLE: return 0;
    case OPENING: return Open();
    case SCANNING: return Scan();
    case CONNECTING: return ReceiveReply();
    case NEGOTIATING: return ReceiveAccept();
  }
  return 0;
}

int ZConnector::Open() {
  if (!IsPauseOver()) return 0;
  // Set before the attempt, so that a failure below, which leaves the state at OPENING, is
  // followed by a full period of rest.
  Pause(m_options.scanPeriod_ms);
  auto socket = std::make_unique<ZNetObjectEthernetUDP>(NetObjectOptions{.sendSize = 256, .receiveSize = 256});
  if (!socket->IsOpen() || socket->JoinMulticastGroup(m_options.replyGroup, "")) {
    Push(m_codes.openingSocket, this);
    return Push(m_codes.changingState, this);
  }
  m_udpNetObject = std::move(socket);
  Pause(membership_ms);
  ChangeState(SCANNING);
  return 0;
}

// Always to the whole group: whoever answered last time may not be the one that is wanted. It is joined again for the
// adapters that have come since.
int ZConnector::Scan() {
  if (!IsPauseOver()) return 0;
  // One pause serves both outcomes: it is the time in which answers are collected, and after a
  // failure the wait before Open tries again.
  Pause(m_options.scanPeriod_ms);
  if (m_udpNetObject->JoinMulticastGroup(m_options.replyGroup, "") ||
      SendDatagram(m_options.requestGroup, m_options.requestPort, m_echoRequest)) {
    Push(m_codes.scanning, this);
    ChangeState(OPENING);
    return Push(m_codes.going, this);
  }
  ChangeState(CONNECTING);
  return 0;
}

int ZConnector::SendDatagram(const std::string& address, std::uint16_t port, ZMessage& message) {
  m_udpNetObject->SetRemoteAddress(address);
  m_udpNetObject->SetRemotePort(port);
  return m_udpNetObject->Send(message);
}

int ZConnector::ReceiveReply() {
  std::unique_ptr<ZMessage> message;
  if (m_udpNetObject->Receive(message)) {
    ChangeState(OPENING);
    return Push(m_codes.going, this);
  }
  if (!message) {
    if (IsPauseOver()) ChangeState(SCANNING);
    return 0;
  }
  // Answers to an earlier question are dropped: if the last one was number 8, a reply to 7 is
  // ignored.
  if (message->GetInReplyTo() != m_echoRequest.GetSequenceNumber()) return 0;
  return OnAnswer(GetServerAddress(), *message) ? Push(m_codes.going, this) : 0;
}

int ZConnector::SendRoute(const std::string& ownAddress) {
  using Route = ZMessageRemote2TarnConfig_echoRoute;
  Route route(Route::Version2(ownAddress, GetServerAddress()), m_echoRequest.GetSequenceNumber());
  return SendDatagram(GetServerAddress(), m_udpNetObject->GetSenderPort(), route);
}

// A failure leaves the state at CONNECTING and drops the new connection, so other answers to the
// same question can still be tried.
int ZConnector::Connect(ZMessageConnector2Acceptor_manifest& manifest) {
  NetObjectOptions options = m_options.connection;
  options.peerAddress = GetServerAddress();
  auto connection = std::make_unique<ZNetObjectEthernetTCP>(options);
  if (!connection->IsOpen() || connection->Send(manifest)) return Push(m_codes.connecting, this);
  m_connection = std::move(connection);
  m_negotiationTimer.Start();
  ChangeState(NEGOTIATING);
  return 0;
}

int ZConnector::ReceiveAccept() {
  std::unique_ptr<ZMessage> message;
  const int failed = m_connection->Receive(message);
  const bool isLate = m_negotiationTimer.GetElapsedMilliseconds() > m_options.negotiation_ms;
  // Lateness counts only while nothing has come: with a negotiation_ms of 3000, a message found
  // after 3100 ms is still handled, but silence then ends the attempt.
  if (!failed && !message && !isLate) return 0;

  // Moved out first, because the change to CONNECTING destroys what m_connection holds. A return
  // before OnAccepted closes the connection.
  Connection connection = std::move(m_connection);
  ChangeState(CONNECTING);  // the connector goes on from here, unless it is accepted
  if (failed) return Push(m_codes.going, this);
  if (!message) return 0;
  const auto* accept = dynamic_cast<const ZMessageAcceptor2Connector_accept*>(message.get());
  if (!accept) return Raise(m_codes.badHandshake, this);
  if (!accept->error.empty()) {
    GetErrorHandler().SetErrorString(accept->error);
    Dismiss(Push(m_codes.going, this), this);
    m_refusal = GetErrorHandler().GetErrorString();
    return 0;
  }
  const std::string serverAddress = GetServerAddress();  // a copy: OnAccepted may stop this connector
  if (OnAccepted(serverAddress, *accept, std::move(connection))) return Push(m_codes.going, this);
  ChangeState(IDLE);
  return 0;
}
