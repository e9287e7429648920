#pragma once

#include <memory>

#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/ferry/FerryHelperBase.h"
#include "net/ferry/RouterMessages.h"

// Asks the router service of this machine. Every operation waits for the service's answer, but fails at once when the
// service does not run. The first operation opens the sockets.
class FerryHelperProxy : public FerryHelperBase {
 public:
  FerryHelperProxy();
  ~FerryHelperProxy() override;

  int SetLANname(const std::string& name) override;  // the name is kept, whatever the service answers
  int UpdateLANnetworkGateway(std::int64_t timeout_ms) override;
  int TestNetworkConnection() override;
  int AddRoute(const std::string& destination, const std::string& interface) override;
  int AddRoute(const std::string& destination) override;
  int DeleteRoute(const std::string& destination) override;
  int DeleteRoutes() override;

  // Like AddRoute, but does not wait for the answer: for callers who react to strangers, and must not be held up by
  // each of them. It succeeds even when the service does not run.
  int RequestRoute(const std::string& destination, const std::string& interface);

  int ReactToAllPendingEventsOnNetworkConnection();  // to answers that nobody waits for
  int ReactToEvent(const ZMessage& message);

 private:
  int OpenSockets();
  void CloseSockets();
  int Prepare();
  int Ask(ZMessage&& request, int code, std::int64_t timeout_ms = 0);
  int GenerateEvent(ZMessage& message, std::int64_t timeout_ms);
  ZNetObject* GetNetObject() const { return m_netObject.get(); }
  int WaitForReplyOnNetworkConnection(std::uint16_t number, std::int64_t timeout_ms);

  int OnNetworkStatus(const ZMessageFromRouter_NetworkStatus& status);
  int OnGateway(const ZMessageFromRouter_gatewayIPaddress& gateway);
  int OnAcknowledgement(const ZMessageFromRouter_acknowledgement&) { return 0; }
  int OnError(const ZMessageFromRouter_Error& error);

  bool m_networkUp = false;  // as the service last said
  std::unique_ptr<ZNetObjectEthernetUDP> m_netObject;
  std::unique_ptr<ZMessageEventHandler> m_eventHandler;
};
