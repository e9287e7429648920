#include "client/DoubleConnectionConnector.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "foundation/Catalogue.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"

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
using enum ZConnector::State;
constexpr TraceNames names[] = {{traceId,
                                 "ZDoubleConnectionConnector",
                                 {},
                                 {{IDLE, "IDLE"},
                                  {OPENING, "OPENING"},
                                  {SCANNING, "SCANNING"},
                                  {CONNECTING, "CONNECTINGPRIMARY"},
                                  {NEGOTIATING, "CONNECTINGSECONDARY"}}}};

}  // namespace

extern const Catalogue doubleConnectionConnectorCatalogue{error, names};

ZDoubleConnectionConnector::ZDoubleConnectionConnector(Options options, NetObjectOptions secondary)
    : ZConnector(std::move(options), {.traceId = traceId,
                                      .going = error.going,
                                      .badHandshake = error.badHandshake,
                                      .changingState = error.changingState,
                                      .scanning = error.scanning,
                                      .openingSocket = error.openingSocket,
                                      .connecting = error.connectingPrimary}),
      m_secondaryOptions(std::move(secondary)) {}

int ZDoubleConnectionConnector::OnAnswer(const std::string& serverAddress, const ZMessage& answer) {
  static constexpr Reaction<ZDoubleConnectionConnector> reactions[] = {
      On<&ZDoubleConnectionConnector::OnEchoReply>::Or(error.reactingToReply)};
  bool suitable = false;
  ZMessageConnector2Acceptor_manifest manifest;
  if (const int failed = IsSuitable(serverAddress, suitable, manifest)) return failed;
  if (!suitable) return 0;
  const int failed = React(*this, answer, reactions, messageError.notForRecipient);
  return failed ? failed : Connect(manifest);
}

int ZDoubleConnectionConnector::OnEchoReply(const ZMessageTarnConfig2Remote_echoReply& reply) {
  const int version = ReadEchoVersion(reply.text);
  if (version == 0) return Raise(error.malformedReply, this);
  if (version == 1) return 0;  // says nothing more
  if (version != 2) return Raise(error.unsupportedVersion, this);
  return OnEchoReplyVersion2(ReadEchoAddresses(reply.text).remote) ? Push(error.readingReply, this) : 0;
}

// Both sides get a route to each other: this host to the server, and the server to this host. Both use the address
// under which the server sees this host.
int ZDoubleConnectionConnector::OnEchoReplyVersion2(const std::string& ipAddressRemote) {
  // The address comes from the network and ends up in the routing tables of both machines, so it must be a valid one.
  if (!ZSocket::IsValidIpAddress(ipAddressRemote)) return Raise(error.malformedReplyVersion2, this);
  const std::string& serverAddress = GetServerAddress();
  std::vector<std::string> hostAddresses;
  if (ZSocket::GetHostIpAddresses(hostAddresses)) return Push(error.readingReplyVersion2, this);
  if (std::ranges::find(hostAddresses, serverAddress) != hostAddresses.end()) return 0;
  // A computer with several adapters hears the answer to one of them on the others too. A route may only lead through
  // the adapter over which this answer has come.
  if (!HasComeOver(ipAddressRemote)) return Raise(error.malformedReplyVersion2, this);

  // Where there is no other way to the server, nothing can be sent before the route is there.
  if (const int failed = m_routerProxy.AddRoute(serverAddress, ipAddressRemote)) Dismiss(failed, this);
  return SendRoute(ipAddressRemote) ? Push(error.readingReplyVersion2, this) : 0;
}

int ZDoubleConnectionConnector::OnAccepted(const std::string& serverAddress,
                                           const ZMessageAcceptor2Connector_accept& accept, Connection primary) {
  NetObjectOptions options = m_secondaryOptions;
  options.peerAddress = serverAddress;
  auto secondary = std::make_unique<ZNetObjectEthernetTCP>(options);
  ZMessageConnector2Acceptor_token proof(accept.token);
  if (!secondary->IsOpen() || secondary->Send(proof)) return Push(error.connectingSecondary, this);
  return TransferDoubleConnection(serverAddress, std::move(primary), std::move(secondary));
}
