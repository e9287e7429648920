#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>

#include "net/EchoMessages.h"
#include "net/FerryHelperProxy.h"
#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/NetworkConnection.h"
#include "net/SocketSet.h"

// How clients find the server: it answers those who ask the multicast group on UDP port 10002, and has packets routed
// to those who sit in another network. Whatever a stranger sends costs nobody else anything.
class ZTarnConfiguration : public ZNetworkConnection {
 public:
  explicit ZTarnConfiguration(ZSocketSet& socketSet);
  ~ZTarnConfiguration() override;

  int SetLANname(const std::string&) override { return 0; }
  int OpenSockets() override;
  void CloseSockets() override;
  int TestNetworkConnection() override;
  bool IsConnectionLost() const override { return !m_netObject || m_netObject->IsConnectionLost(); }
  int HandleConnectionReset(std::int64_t delay_ms, std::int64_t gatewayTimeout_ms) override;
  int ReactToAllPendingEvents() override;

  int ReactToEvent(const ZMessage& message);

 private:
  using Requester = std::pair<std::string, std::uint16_t>;  // address and port
  struct EchoRequest {
    std::uint16_t number = 0;
    int version = 0;
  };

  int OnEchoRequest(const ZMessageRemote2TarnConfig_echoRequest& request);
  int OnEchoRoute(const ZMessageRemote2TarnConfig_echoRoute& route);
  int OnEchoRouteVersion2(const std::string& text);
  void HandleClientRequests();
  int Answer(const std::string& address, std::uint16_t port, ZMessageTarnConfig2Remote_echoReply&& reply, int code);

  ZSocketSet& m_socketSet;
  std::unique_ptr<ZNetObjectEthernetUDP> m_netObject;
  std::unique_ptr<ZMessageEventHandler> m_eventHandler;
  std::map<Requester, EchoRequest> m_clientRequests;  // answered together, each requester once
  FerryHelperProxy m_ferryHelper;
};
