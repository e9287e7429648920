#include "client/DoubleConnectionConnector.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "xml/Document.h"

namespace {

constexpr struct {
  ErrorRow reactingToReply{136102, Cascade,
                           "ZMessageTarnConfig2Remote_echoReply::ReactToEvent(): Error. \n \t "
                           "(ZMESSAGETARNCONFIG2TARNCLIENT_ECHOREPLY_REACTTOEVENT)"};
  ErrorRow going{142100, Cascade, "ZDoubleConnectionConnector::Go(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_GO)"};
  ErrorRow badHandshake{142101, Root,
                        "ZDoubleConnectionConnector::Go(): Error \n\t Violation of metaprotocol. "
                        "(ZDOUBLECONNECTIONCONNECTOR_GO_METAPROTOCOL)"};
  ErrorRow changingState{
      142102, Cascade,
      "ZDoubleConnectionConnector::ChangeState(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_CHANGESTATE)"};
  ErrorRow badTransition{142103, Root,
                         "ZDoubleConnectionConnector::ChangeState(): Error \n\t Bug. "
                         "(ZDOUBLECONNECTIONCONNECTOR_CHANGESTATE_BADTRANSITION)"};
  ErrorRow scanning{142104, Cascade,
                    "ZDoubleConnectionConnector::Scan(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_SCAN)"};
  ErrorRow openingSocket{
      142105, Cascade,
      "ZDoubleConnectionConnector::OpenUDPSocket(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_OPENUDPSOCKET)"};
  ErrorRow alreadyOpen{142106, Root,
                       "ZDoubleConnectionConnector::OpenUDPSocket(): Error \n\t Socket is already open. "
                       "(ZDOUBLECONNECTIONCONNECTOR_OPENUDPSOCKET_ALREADYOPEN)"};
  ErrorRow connectingPrimary{
      142107, Cascade,
      "ZDoubleConnectionConnector::ConnectPrimary(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_CONNECTPRIMARY)"};
  ErrorRow connectingSecondary{
      142108, Cascade,
      "ZDoubleConnectionConnector::ConnectSecondary(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_CONNECTSECONDARY)"};
  ErrorRow readingReplyVersion2{
      142109, Cascade,
      "ZDoubleConnectionConnector::OnEchoReplyVersion2(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_ONECHOREPLYVERSION2)"};
  ErrorRow malformedReplyVersion2{142110, Root,
                                  "ZDoubleConnectionConnector::OnEchoReplyVersion2(): Error \n\t XML is incorrect. "
                                  "(ZDOUBLECONNECTIONCONNECTOR_ONECHOREPLYVERSION2_MALFORMEDXML)"};
  ErrorRow readingReply{
      142111, Cascade,
      "ZDoubleConnectionConnector::OnEchoReply(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_ONECHOREPLY)"};
  ErrorRow malformedReply{
      142112, Root,
      "ZDoubleConnectionConnector::OnEchoReply(): Error \n\t The EchoReply message contains an incorrect XML. "
      "(ZDOUBLECONNECTIONCONNECTOR_ONECHOREPLY_MALFORMEDECHOREPLY)"};
  ErrorRow unsupportedVersion{
      142113, Root,
      "ZDoubleConnectionConnector::OnEchoReply(): Error \n\t The version of the EchoReply is not supported. "
      "(ZDOUBLECONNECTIONCONNECTOR_ONECHOREPLY_UNSUPPORTEDVERSION)"};
  ErrorRow addingRoute{142114, Cascade,
                       "ZDoubleConnectionConnector::AddRoute(): Error \n\t (ZDOUBLECONNECTIONCONNECTOR_ADDROUTE)"};
  ErrorRow wrongSerialNumber{
      142115, Root,
      "ZDoubleConnectionConnector::OnEchoReply(): Error \n\t The serial number of the EchoReply does not match the "
      "serial number from the scan message.. (ZDOUBLECONNECTIONCONNECTOR_ONECHOREPLY_INVALIDSERIALNUMBER)"};
} error;

constexpr int traceId = 1421;
using enum ZDoubleConnectionConnector::State;
constexpr TraceNames names[] = {{traceId,
                                 "ZDoubleConnectionConnector",
                                 {},
                                 {{IDLE, "IDLE"},
                                  {OPENING, "OPENING"},
                                  {SCANNING, "SCANNING"},
                                  {CONNECTINGPRIMARY, "CONNECTINGPRIMARY"},
                                  {CONNECTINGSECONDARY, "CONNECTINGSECONDARY"}}}};

constexpr int primaryAttempts = 4;

}  // namespace

extern const Catalogue doubleConnectionConnectorCatalogue{error, names};

ZDoubleConnectionConnector::ZDoubleConnectionConnector(const ConnectorOptions& options) : m_options(options) {
  LogConstruction(traceId, this);
}

ZDoubleConnectionConnector::~ZDoubleConnectionConnector() {
  Stop();
  LogDestruction(traceId, this);
}

void ZDoubleConnectionConnector::Start() {
  if (m_state != IDLE) return;
  m_refusal.clear();
  ChangeState(OPENING);
}

void ZDoubleConnectionConnector::Stop() { ChangeState(IDLE); }

// Whatever the new state does not need is closed.
void ZDoubleConnectionConnector::ChangeState(State state) {
  if (state < CONNECTINGSECONDARY) m_primaryConnection.reset();
  if (state < SCANNING) m_udpNetObject.reset();
  if (std::exchange(m_state, state) != state) LogStateChange(traceId, state, this);
}

int ZDoubleConnectionConnector::Go() {
  switch (m_state) {
    case IDLE: return 0;
    case OPENING: return Open();
    case SCANNING: return Scan();
    case CONNECTINGPRIMARY: return ReceiveReply();
    case CONNECTINGSECONDARY: return ReceiveAccept();
  }
  return 0;
}

int ZDoubleConnectionConnector::Open() {
  if (m_openTimer.GetElapsedMilliseconds() <= m_options.openPeriod_ms) return 0;
  m_openTimer.Start();
  if (OpenUDPSocket()) return Push(error.changingState, this);
  ChangeState(SCANNING);
  return 0;
}

int ZDoubleConnectionConnector::OpenUDPSocket() {
  m_udpNetObject = std::make_unique<ZNetObjectEthernetUDP>(NetObjectOptions{
      .peerAddress = m_options.requestGroup, .peerPort = m_options.requestPort, .sendSize = 256, .receiveSize = 256});
  if (m_udpNetObject->IsOpen()) return 0;
  m_udpNetObject.reset();
  return Push(error.openingSocket, this);
}

int ZDoubleConnectionConnector::Scan() {
  if (m_scanTimer.GetElapsedMilliseconds() <= m_options.scanPeriod_ms) return 0;
  m_scanTimer.Start();
  if (m_udpNetObject->JoinMulticastGroup(m_options.replyGroup, "") || m_udpNetObject->Send(m_echoRequest)) {
    Push(error.scanning, this);
    ChangeState(OPENING);
    return Push(error.going, this);
  }
  ChangeState(CONNECTINGPRIMARY);
  return 0;
}

int ZDoubleConnectionConnector::ReceiveReply() {
  std::unique_ptr<ZMessage> message;
  if (m_udpNetObject->Receive(message)) {
    ChangeState(OPENING);
    return Push(error.going, this);
  }
  if (!message) {
    const std::int64_t patience_ms = std::max(m_options.connectTimeout_ms, m_options.scanPeriod_ms);
    if (m_scanTimer.GetElapsedMilliseconds() > patience_ms) ChangeState(SCANNING);
    return 0;
  }
  if (message->GetInReplyTo() != m_echoRequest.GetSequenceNumber()) return 0;

  const std::string serverAddress = m_udpNetObject->GetSenderAddress();
  bool suitable = false;
  ZMessageConnector2Acceptor_manifest manifest;
  if (IsSuitable(serverAddress, suitable, manifest)) return Push(error.going, this);
  if (!suitable) return 0;
  if (ReactToEvent(*message) || ConnectPrimary(serverAddress, manifest)) return Push(error.going, this);
  m_connectTimer.Start();
  ChangeState(CONNECTINGSECONDARY);
  return 0;
}

int ZDoubleConnectionConnector::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<ZDoubleConnectionConnector> reactions[] = {
      On<&ZDoubleConnectionConnector::OnEchoReply>::Or(error.reactingToReply)};
  return React(*this, message, reactions, messageError.notForRecipient);
}

int ZDoubleConnectionConnector::OnEchoReply(const ZMessageTarnConfig2Remote_echoReply& reply) {
  const int version = ReadEchoVersion(reply.text);
  if (version == 0) return Raise(error.malformedReply, this);
  if (version == 1) return 0;  // says nothing more
  if (version != 2) return Raise(error.unsupportedVersion, this);

  xml::Document document;
  document.Parse(reply.text);
  xml::Cursor root = document.Top();
  root.Next();
  std::string ipAddressRemote;
  root.Inside().Read("IpAddressRemote", ipAddressRemote);
  return OnEchoReplyVersion2(ipAddressRemote) ? Push(error.readingReply, this) : 0;
}

// The server is told how it can reach this client, and this host how to reach the server, through the address under
// which the server sees it.
int ZDoubleConnectionConnector::OnEchoReplyVersion2(const std::string& ipAddressRemote) {
  // It ends up in the routing tables of both machines.
  if (ZSocket::IsValidIpAddress(ipAddressRemote)) return Raise(error.malformedReplyVersion2, this);
  const std::string serverAddress = m_udpNetObject->GetSenderAddress();
  std::vector<std::string> hostAddresses;
  if (ZSocket::GetHostIpAddresses(hostAddresses)) return Push(error.readingReplyVersion2, this);
  if (std::ranges::find(hostAddresses, serverAddress) != hostAddresses.end()) return 0;

  if (m_routerProxy.RequestRoute(serverAddress, ipAddressRemote)) {
    Push(error.addingRoute, this);
    return Push(error.readingReplyVersion2, this);
  }
  m_udpNetObject->SetRemoteAddress(serverAddress);
  m_udpNetObject->SetRemotePort(m_udpNetObject->GetSenderPort());
  ZMessageRemote2TarnConfig_echoRoute route(
      ZMessageRemote2TarnConfig_echoRoute::Version2(ipAddressRemote, serverAddress), m_echoRequest.GetSequenceNumber());
  return m_udpNetObject->Send(route) ? Push(error.readingReplyVersion2, this) : 0;
}

int ZDoubleConnectionConnector::ConnectPrimary(const std::string& serverAddress,
                                               ZMessageConnector2Acceptor_manifest& manifest) {
  NetObjectOptions options = m_options.primary;
  options.peerAddress = serverAddress;
  Connection connection;
  for (int i = 0; i < primaryAttempts && !(connection && connection->IsOpen()); ++i) {
    connection = std::make_unique<ZNetObjectEthernetTCP>(options);
  }
  if (!connection->IsOpen() || connection->Send(manifest)) return Push(error.connectingPrimary, this);
  m_primaryConnection = std::move(connection);
  return 0;
}

int ZDoubleConnectionConnector::ReceiveAccept() {
  std::unique_ptr<ZMessage> message;
  const int failed = m_primaryConnection->Receive(message);
  const bool isLate = m_connectTimer.GetElapsedMilliseconds() > m_options.connectTimeout_ms;
  if (!failed && !message && !isLate) return 0;

  Connection primary = std::move(m_primaryConnection), secondary;
  ChangeState(CONNECTINGPRIMARY);  // where it goes on, unless all is well
  if (failed) return Push(error.going, this);
  if (!message) return 0;
  const auto* accept = dynamic_cast<const ZMessageAcceptor2Connector_accept*>(message.get());
  if (!accept) return Raise(error.badHandshake, this);
  if (!accept->error.empty()) {
    GetErrorHandler().SetErrorString(accept->error);
    Dismiss(Push(error.going, this), this);
    m_refusal = GetErrorHandler().GetErrorString();
    return 0;
  }
  const std::string serverAddress = m_udpNetObject->GetSenderAddress();
  if (ConnectSecondary(serverAddress, accept->token, secondary) ||
      TransferDoubleConnection(serverAddress, std::move(primary), std::move(secondary))) {
    return Push(error.going, this);
  }
  ChangeState(IDLE);
  return 0;
}

int ZDoubleConnectionConnector::ConnectSecondary(const std::string& serverAddress, std::uint16_t token,
                                                 Connection& secondary) {
  NetObjectOptions options = m_options.secondary;
  options.peerAddress = serverAddress;
  secondary = std::make_unique<ZNetObjectEthernetTCP>(options);
  ZMessageConnector2Acceptor_token proof(token);
  return !secondary->IsOpen() || secondary->Send(proof) ? Push(error.connectingSecondary, this) : 0;
}
