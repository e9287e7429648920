/*
 * Decides what to do with the answers of servers for a client that needs one connection.
 * OnAnswer() first lets the reaction table deal with an echo reply, then asks the subclass through
 * IsSuitable(), and connects with the manifest filled in there if the server is wanted. An echo
 * reply of version 2 also yields an address, for which a route is sent on the way. The accepted
 * connection ends up in the subclass's TransferSingleConnection().
 */
#include "mirel/sync/SingleConnectionConnector.h"

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"

namespace {

// Rows of kind Root are raised here where a failure starts, those of kind Cascade are pushed on
// top of a failure that a called method has returned.
constexpr struct {
  ErrorRow going{141900, Cascade, "ZSingleConnectionConnector::Go(): Error \n\t (ZSINGLECONNECTIONCONNECTOR_GO)"};
  ErrorRow badHandshake{141901, Root,
                        "ZSingleConnectionConnector::Go(): Error \n\t Violation of metaprotocol. "
                        "(ZSINGLECONNECTIONCONNECTOR_GO_METAPROTOCOL)"};
  ErrorRow changingState{
      141902, Cascade,
      "ZSingleConnectionConnector::ChangeState(): Error \n\t (ZSINGLECONNECTIONCONNECTOR_CHANGESTATE)"};
  ErrorRow badTransition{141903, Root,
                         "ZSingleConnectionConnector::ChangeState(): Error \n\t Bug. "
                         "(ZSINGLECONNECTIONCONNECTOR_CHANGESTATE_BADTRANSITION)"};
  ErrorRow scanning{141904, Cascade,
                    "ZSingleConnectionConnector::Scan(): Error \n\t (ZSINGLECONNECTIONCONNECTOR_SCAN)"};
  ErrorRow openingSocket{
      141905, Cascade,
      "ZSingleConnectionConnector::OpenUDPSocket(): Error \n\t (ZSINGLECONNECTIONCONNECTOR_OPENUDPSOCKET)"};
  ErrorRow alreadyOpen{141906, Root,
                       "ZSingleConnectionConnector::OpenUDPSocket(): Error \n\t Socket is already open. "
                       "(ZSINGLECONNECTIONCONNECTOR_OPENUDPSOCKET_ALREADYOPEN)"};
  ErrorRow connecting{141907, Cascade,
                      "ZSingleConnectionConnector::Connect(): Error \n\t (ZSINGLECONNECTIONCONNECTOR_CONNECT)"};
  // This row and the three after it have no text, so whoever prints a row has to expect a null
  // pointer.
  ErrorRow addingRoute{141908, Cascade, nullptr};
  ErrorRow malformedReply{141909, Root, nullptr};
  ErrorRow sendingRoute{141910, Cascade, nullptr};
  ErrorRow noRemoteAddress{141911, Root, nullptr};
} error;

constexpr std::int32_t traceId = 1419;
enum Trace { AddingRoute = 1, UnsupportedVersion };
using enum ZConnector::State;
constexpr TraceNames names[] = {
    {traceId,
     "ZSingleConnectionConnector",
     {{AddingRoute, "AddRoute()"}, {UnsupportedVersion, "OnEchoReply(): ignored unsupported version"}},
     {{IDLE, "IDLE"},
      {OPENING, "OPENING"},
      {SCANNING, "SCANNING"},
      {CONNECTING, "CONNECTING"},
      {NEGOTIATING, "NEGOTIATING"}}}};

}  // namespace

extern const Catalogue singleConnectionConnectorCatalogue{error, names};

// The base class is given its error rows and trace id from here, so that what it reports can be
// found in this class's catalogue.
ZSingleConnectionConnector::ZSingleConnectionConnector(Options options)
    : ZConnector(std::move(options), {.traceId = traceId,
                                      .going = error.going,
                                      .badHandshake = error.badHandshake,
                                      .changingState = error.changingState,
                                      .scanning = error.scanning,
                                      .openingSocket = error.openingSocket,
                                      .connecting = error.connecting}) {}

int ZSingleConnectionConnector::OnAnswer(const std::string& serverAddress, const ZMessage& answer) {
  static constexpr Reaction<ZSingleConnectionConnector> reactions[] = {
      On<&ZSingleConnectionConnector::OnEchoReply>::Or(0)};
  // Success does not end the matter: an echo reply that has been dealt with still goes on to
  // IsSuitable(), while a failed reaction keeps the server from being considered.
  if (const int failed = React(*this, answer, reactions, messageError.notForRecipient)) return failed;
  // It starts as false, so a subclass that sets nothing declines the server, and the answer counts
  // as handled.
  bool suitable = false;
  ZMessageConnector2Acceptor_manifest manifest;
  if (const int failed = IsSuitable(serverAddress, suitable, manifest)) return failed;
  return suitable ? Connect(manifest) : 0;
}

int ZSingleConnectionConnector::OnEchoReply(const ZMessageTarnConfig2Remote_echoReply& reply) {
  // Version 0 is treated as malformed and fails the whole answer. A version without a case of its
  // own, such as 3, is merely traced and returns 0, so that the server can still be chosen.
  switch (const int version = ReadEchoVersion(reply.text)) {
    case 0: return Raise(error.malformedReply, this);
    case 1: return 0;  // such a reply holds no addresses
    case 2: return AddRoute(reply.text) ? Push(error.addingRoute, this) : 0;
    default: LogTrace(traceId, UnsupportedVersion, this, version); return 0;
  }
}

int ZSingleConnectionConnector::AddRoute(const std::string& reply) {
  LogTrace(traceId, AddingRoute, this);
  const std::string ownAddress = ReadEchoAddresses(reply).remote;
  // Without an address there is nothing to route, so this fails before SendRoute() is called.
  if (ownAddress.empty()) return Raise(error.noRemoteAddress, this);
  return SendRoute(ownAddress) ? Push(error.sendingRoute, this) : 0;
}
