#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>

#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/connections/EchoMessages.h"
#include "net/connections/NetworkConnection.h"
#include "net/sockets/SocketSet.h"

namespace echo_trace {
enum Point {
  ReactToEvent = 1,
  OpenSockets = 5,
  CloseSockets,
  TestNetworkConnection = 9,
  HandleConnectionReset,
  UnsupportedVersion = 17
};
}  // namespace echo_trace

// How a server is found: it answers those who ask a multicast group on a UDP port. Whatever a stranger sends costs
// nobody else anything.
class ZEchoResponder : public ZNetworkConnection {
 public:
  ~ZEchoResponder() override;

  int SetLANname(const std::string&) override { return 0; }
  int OpenSockets() override;
  void CloseSockets() override;
  int TestNetworkConnection() override;
  bool IsConnectionLost() const override { return !m_netObject || m_netObject->IsConnectionLost(); }
  int HandleConnectionReset(std::int64_t delay_ms, std::int64_t gatewayTimeout_ms) override;
  int ReactToAllPendingEvents() override;

  int ReactToEvent(const ZMessage& message);

 protected:
  struct Options {
    const char* name;  // in the log
    std::uint16_t port;
    const char *requestGroup, *replyGroup;
  };
  // The error codes that each kind of responder uses for the failures that all of them share.
  struct Codes {
    std::int32_t traceId;
    int alreadyOpen, openingSocket, opening, testingNetwork, handlingReset;  // openingSocket may be 0
    int noConnection, reactingToPending, reacting, notForIt;
    int malformedRequest, answeringVersion1, answeringVersion2;
    int malformedRoute, unsupportedRouteVersion, reactingToRoute;

    // From an error table whose rows have these names.
    static constexpr Codes Of(const auto& e, std::int32_t traceId, int openingSocket, int notForIt) {
      return {traceId,
              e.alreadyOpen,
              openingSocket,
              e.opening,
              e.testingNetwork,
              e.handlingReset,
              e.noConnection,
              e.reactingToPending,
              e.reacting,
              notForIt,
              e.malformedRequest,
              e.answeringVersion1,
              e.answeringVersion2,
              e.malformedRoute,
              e.unsupportedRouteVersion,
              e.reactingToRoute};
    }
  };

  ZEchoResponder(const Options& options, const Codes& codes, ZSocketSet& socketSet);

  // A client asks that packets for `remoteAddress` are routed through the adapter with `configAddress`. Both texts come
  // from a stranger: they may be empty or no addresses at all.
  virtual int OnEchoRouteVersion2(const std::string& remoteAddress, const std::string& configAddress) = 0;
  // Only for use during a reaction: they concern the message that is being handled. HasComeOver is explained in
  // ZSocketUDP.
  const std::string& GetSenderAddress() const { return m_netObject->GetSenderAddress(); }
  bool HasComeOver(const std::string& address) const { return m_netObject->GetSocket()->HasComeOver(address); }

 private:
  using Requester = std::pair<std::string, std::uint16_t>;  // address and port
  struct EchoRequest {
    std::uint16_t number = 0;
    int version = 0;
  };

  int OnEchoRequest(const ZMessageRemote2TarnConfig_echoRequest& request);
  int OnEchoRoute(const ZMessageRemote2TarnConfig_echoRoute& route);
  void HandleClientRequests();
  int Answer(const std::string& address, std::uint16_t port, ZMessageTarnConfig2Remote_echoReply&& reply, int code);

  const Options m_options;
  const Codes m_codes;
  ZSocketSet& m_socketSet;
  std::unique_ptr<ZNetObjectEthernetUDP> m_netObject;
  std::unique_ptr<ZMessageEventHandler> m_eventHandler;
  std::map<Requester, EchoRequest> m_clientRequests;  // answered together, each requester once
};
