#pragma once

#include <map>
#include <memory>
#include <vector>

#include "net/connections/NetworkConnection.h"
#include "net/ferry/FerryHelperProxy.h"
#include "ostra/network/NetworkClient.h"
#include "ostra/wire/messages/ConfigurationMessages.h"

// The server's end of the configuration network, driven by a ZZNetworkStateMachine. It has the router service add a
// route to whoever asks whether a server is there, answers him, and offers registrations to its clients.
//
// Anybody can send here, so what goes wrong with one sender costs only him: it is told in a ZCoreIgnoredFaultEvent, and
// the pass goes on.
class ZOstraDriverNetwork : public ZNetworkConnection {
 public:
  explicit ZOstraDriverNetwork(bool simulation);  // in a simulation a device may have the server's own address
  ~ZOstraDriverNetwork() override;

  void AddNetworkClient(ZOstraDriverNetworkClient& client) { m_clients.push_back(&client); }  // not owned

  int SetLANname(const std::string& name) override;
  int OpenSockets() override;
  void CloseSockets() override;
  int TestNetworkConnection() override;
  bool IsConnectionLost() const override { return !m_netObject || m_netObject->IsConnectionLost(); }
  int HandleConnectionReset(std::int64_t delay_ms, std::int64_t gatewayTimeout_ms) override;
  int ReactToAllPendingEvents() override;

  int ReactToEvent(const ZMessage& message);
  int GenerateEvent(ZMessage&& acknowledgement);  // to whoever has last registered or been answered
  int WaitForReplyOnConfigConnection(std::uint16_t number, std::int64_t timeout_ms);

 private:
  struct Alive {  // a question that is still to be answered
    std::uint16_t port, sequenceNumber;
  };
  using AliveMap = std::map<std::string, Alive>;  // by address: only the last one counts

  template <class Info>
  struct Offering;
  template <class Info>
  int Offer(const Info& info, const Offering<Info>& offering);

  int OnCamera(const ZMessageCamera2OstraConfig_registerWithDriver& message);
  int OnController(const ZMessageController2OstraConfig_registerWithDriver& message);
  int OnDriverProxy(const ZMessageDriverProxy2OstraConfig_registerWithDriver& message);
  int OnProbe(const ZMessageProbeProcess2OstraConfig_registerWithDriver& message);
  int OnCameraAlive(const ZMessageCamera2OstraConfig_driverAlive& message);
  int OnControllerAlive(const ZMessageController2OstraConfig_driverAlive& message);
  int OnDriverProxyAlive(const ZMessageDriverProxy2OstraConfig_driverAlive& message);
  int OnProbeAlive(const ZMessageProbeProcess2OstraConfig_driverAlive& message);
  template <class Acknowledgement>
  int OnAcknowledgement(const Acknowledgement&) {
    return 0;
  }

  bool IsFromCamerasOrThisHost();
  Alive GetAlive(const ZMessage& message) const { return {m_netObject->GetSenderPort(), message.GetSequenceNumber()}; }
  void ExecuteAddRoutes(AliveMap& questions, ZMessage&& acknowledgement);
  int Acknowledge(const std::string& address, Alive question, ZMessage& acknowledgement);
  void TurnToSender() { TurnTo(m_netObject->GetSenderAddress(), m_netObject->GetSenderPort()); }
  void TurnTo(const std::string& address, std::uint16_t port);
  int Send(ZMessage& acknowledgement);
  ZNetObject* GetConfigNetObject() const { return m_netObject.get(); }
  int UpdateLANnetworkGateway(std::int64_t timeout_ms);
  int AddRoute(const std::string& address);
  int VerifyIpAddress(const std::string& address);
  void ReportIgnoredFault();

  const bool m_simulation;
  FerryHelperProxy m_router;
  std::unique_ptr<ZNetObjectEthernetUDP> m_netObject;
  std::unique_ptr<ZMessageEventHandler> m_eventHandler;
  std::map<int, bool> m_heardAdapters;  // since the last test: whether messages from there are taken
  std::vector<ZOstraDriverNetworkClient*> m_clients;
  AliveMap m_aliveCameras, m_aliveControllers, m_aliveProbes;
  std::map<int, SteadyTime> m_reported;  // when each fault was reported, by its root code
};
