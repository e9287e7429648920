/*
 * Listens on a UDP multicast group for devices that announce themselves, and hands each to a
 * client that wants it. OpenSockets joins the group with the router's gateway address, which
 * therefore has to be current by then. ReactToAllPendingEvents takes in the waiting messages, and
 * ReactToEvent gives each to its handler. Registrations go through Offer to the clients. Alive
 * questions of cameras, controllers and probes are collected by sender and answered at the end,
 * once a route has been added. All answers share one net object, which is turned to the receiver
 * each time.
 */
#include "ostra/network/DriverNetwork.h"

#include <utility>

#include "core/EventNotifier.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/ConfigurationNetworkErrors.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "net/Requests.h"
#include "ostra/network/Addresses.h"

namespace {

constexpr struct {
  // Pushed when the socket cannot be opened or the group cannot be joined, with the row for
  // opening on top of it. Its number lies outside the range of the others because it is reported
  // in the name of the net object, which also has its own trace number below.
  ErrorRow joining{2400, Cascade,
                   "ZNetObjectOstraConfig(): error opening socket\n \t(ZNETOBJECTOSTRACONFIG_OPENING_SOCKET)"};
  ErrorRow waiting{35101, Cascade,
                   "ZOstraDriverNetwork::WaitForReplyOnConfigConnection(): Error \n \t "
                   "(ZOSTRADRIVERNETWORK_WAITFORREPLYONCONFIGCONNECTION)"};
  ErrorRow reactingToAll{
      35102, Cascade,
      "ZOstraDriverNetwork::ReactToAllPendingEvents(): Error\n \t (ZOSTRADRIVERNETWORK_ERROR_REACTTOALLPENDINGEVENTS)"};
  ErrorRow naming{35103, Cascade, "ZOstraDriverNetwork::SetLANname(): Error \n \t(ZOSTRADRIVERNETWORK_SETLANNAME)"};
  ErrorRow updatingGateway{
      35104, Cascade,
      "ZOstraDriverNetwork::UpdateLANnetworkGateway(): Error \n \t (ZOSTRADRIVERNETWORK_UPDATELANNETWORKGATEWAY)"};
  ErrorRow opening{35105, Cascade, "ZOstraDriverNetwork::OpenSockets(): Error \n \t (ZOSTRADRIVERNETWORK_OPENSOCKETS)"};
  ErrorRow noEventHandler{35106, Root,
                          "ZOstraDriverProcess::OpenSockets(): Error \n \t Construction of ConfigMessageEventHandler "
                          "failed. (ZOSTRADRIVERPROCESS_OPENSOCKETS_CONFIGMESSAGEEVENTHANDLER)"};
  ErrorRow addressConflict{35107, Root,
                           "ZOstraDriverNetwork::VerifyIpAddress():  Error.\n\t IP address conflict detected. "
                           "(ZOSTRADRIVERNETWORK_VERIFYIPADDRESS_INVALID_IP)"};
  ErrorRow testing{
      35108, Cascade,
      "ZOstraDriverNetwork::TestNetworkConnection(): Error \n\t (ZOSTRADRIVERNETWORK_TESTNETWORKCONNECTION)"};
  ErrorRow resetting{
      35109, Cascade,
      "ZOstraDriverNetwork::HandleConnectionReset(): Error \n\t (ZOSTRADRIVERNETWORK_HANDLECONNECTIONRESET)"};
  ErrorRow addingRoute{35110, Cascade, "ZOstraDriverNetwork::AddRoute():  Error.\n\t (ZOSTRADRIVERNETWORK_ADDROUTE)"};
  ErrorRow addingCamera{35112, Cascade, "ZOstraDriverNetwork::AddCamera(): Error \n \t(ZOSTRADRIVERNETWORK_ADDCAMERA)"};
  ErrorRow addingController{35113, Cascade,
                            "ZOstraDriverNetwork::AddController(): Error \n \t(ZOSTRADRIVERNETWORK_ADDCONTROLLER)"};
  ErrorRow addingDriverProxy{35114, Cascade,
                             "ZOstraDriverNetwork::AddDriverProxy(): Error \n \t(ZOSTRADRIVERNETWORK_ADDDRIVERPROXY)"};
  ErrorRow reacting{35115, Cascade,
                    "ZOstraDriverNetwork::ReactToEvent(): Error \n \t(ZOSTRADRIVERNETWORK_REACTTOEVENT)"};
  ErrorRow sending{35116, Cascade,
                   "ZOstraDriverNetwork::GenerateEvent(): Error \n \t(ZOSTRADRIVERNETWORK_GENERATEEVENT)"};
  ErrorRow verifying{35117, Cascade,
                     "ZOstraDriverNetwork::VerifyIpAddress(): Error \n \t(ZOSTRADRIVERNETWORK_VERIFYIPADDRESS)"};
  // The rows for unwanted devices are raised in Offer and dismissed at once, so no caller gets
  // them as a result.
  ErrorRow cameraUnwanted{35118, Root,
                          "ZOstraDriverNetwork::AddCamera():  Error.\n\t No handler willing to accept camera. "
                          "(ZOSTRADRIVERNETWORK_ADDCAMERA_NOCANDIDATES)"};
  ErrorRow controllerUnwanted{35119, Root,
                              "ZOstraDriverNetwork::AddController():  Error.\n\t No handler willing to accept "
                              "controller. (ZOSTRADRIVERNETWORK_ADDCONTROLLER_NOCANDIDATES)"};
  ErrorRow driverProxyUnwanted{35120, Root,
                               "ZOstraDriverNetwork::AddDriverProxy():  Error.\n\t No handler willing to accept driver "
                               "proxy. (ZOSTRADRIVERNETWORK_ADDDRIVERPROXY_NOCANDIDATES)"};
  ErrorRow addingRoutes{35121, Cascade,
                        "ZOstraDriverNetwork::ExecuteAddRoutes(): Error \n \t(ZOSTRADRIVERNETWORK_EXECUTEADDROUTES)"};
  ErrorRow alreadyOpen{35122, Root,
                       "ZOstraDriverProcess::OpenSockets(): Error \n \t Sockets are already opened. "
                       "(ZOSTRADRIVERNETWORK_OPENSOCKETS_ALREADYOPEN)"};
  ErrorRow addingProbe{35123, Cascade, "ZOstraDriverNetwork::AddProbe(): Error \n \t(ZOSTRADRIVERNETWORK_ADDPROBE)"};
  ErrorRow probeUnwanted{35124, Root,
                         "ZOstraDriverNetwork::AddProbe():  Error.\n\t No handler willing to accept probe. "
                         "(ZOSTRADRIVERNETWORK_ADDPROBE_NOCANDIDATES)"};
  ErrorRow prototype{35125, Root,
                     "ZOstraDriverNetwork::*():  Error.\n\t Attempt to use a prototype instance. The default "
                     "constructor creates an unusable prototype instance. (ZOSTRADRIVERNETWORK_INVALIDINSTANCE)"};
} error;
constexpr auto& messages = configurationNetworkError;

constexpr std::int32_t traceId = 351, netObjectTraceId = 24;
enum Trace {
  Reacting = 1,
  Sending,
  ReactingToAll,
  Waiting,
  Opening,
  Closing,
  Naming,
  UpdatingGateway,
  Testing,
  Resetting,
  AddingRoute,
  AddingCamera,
  AddingController,
  AddingDriverProxy,
  Verifying,
  AddingRoutes,
  AddingProbe
};
constexpr TraceNames names[] = {{traceId,
                                 "ZOstraDriverNetwork",
                                 {{Reacting, "ReactToEvent()"},
                                  {Sending, "GenerateEvent()"},
                                  {ReactingToAll, "ReactToAllPendingEvents()"},
                                  {Waiting, "WaitForReplyOnConfigConnection()"},
                                  {Opening, "OpenSockets()"},
                                  {Closing, "CloseSockets()"},
                                  {Naming, "SetLANname()"},
                                  {UpdatingGateway, "UpdateLANnetworkGateway()"},
                                  {Testing, "TestNetworkConnection()"},
                                  {Resetting, "HandleConnectionReset()"},
                                  {AddingRoute, "AddRoute()"},
                                  {AddingCamera, "AddCamera()"},
                                  {AddingController, "AddController()"},
                                  {AddingDriverProxy, "AddDriverProxy()"},
                                  {Verifying, "VerifyIpAddress()"},
                                  {AddingRoutes, "ExecuteAddRoutes()"},
                                  {AddingProbe, "AddProbe()"}}},
                                {netObjectTraceId, "ZNetObjectOstraConfig"}};

constexpr std::int64_t reportPeriod_ms = 1000;

using Client = ZOstraDriverNetworkClient;

}  // namespace

// Without extern the constant would have internal linkage, and other source files could not refer
// to it.
extern const Catalogue driverNetworkCatalogue{error, names};

// Holds what differs between the kinds of device that Offer hands on: the question to the client,
// the method that adds the device, the trace number and the two error codes. A call through a
// pointer to a virtual member still reaches the override of the actual client.
template <class Info>
struct ZOstraDriverNetwork::Offering {
  bool (Client::*takes)(const Info&) const;
  int (Client::*add)(const Info&);
  Trace trace;
  int adding, unwanted;
};

ZOstraDriverNetwork::ZOstraDriverNetwork(bool simulation) : m_simulation(simulation) {
  LogConstruction(traceId, this);
  ZLogger::RegisterObjectName(&m_router, "Ferry proxy for ZOstraDriverNetwork");
}

ZOstraDriverNetwork::~ZOstraDriverNetwork() {
  // The derived part of an object is already gone when this body runs, so the call names the
  // version of this class outright.
  ZOstraDriverNetwork::CloseSockets();
  ZLogger::UnregisterObjectName(&m_router);
  ZLogger::UnregisterObjectName(this);
  LogDestruction(traceId, this);
}

int ZOstraDriverNetwork::SetLANname(const std::string& name) {
  LogTrace(traceId, Naming, this);
  return m_router.SetLANname(name) ? Push(error.naming, this) : 0;
}

int ZOstraDriverNetwork::UpdateLANnetworkGateway(std::int64_t timeout_ms) {
  LogTrace(traceId, UpdatingGateway, this);
  return m_router.UpdateLANnetworkGateway(timeout_ms) ? Push(error.updatingGateway, this) : 0;
}

int ZOstraDriverNetwork::TestNetworkConnection() {
  LogTrace(traceId, Testing, this);
  // Forgets which adapters were let through, since the gateway address that decided it may have
  // changed. Otherwise messages over the right adapter could go on being dropped.
  m_heardAdapters.clear();
  return m_router.TestNetworkConnection() ? Push(error.testing, this) : 0;
}

int ZOstraDriverNetwork::OpenSockets() {
  LogTrace(traceId, Opening, this);
  // Opening twice is refused, because the open net object would be replaced while the event
  // handler still refers to it.
  if (m_netObject) {
    Raise(error.alreadyOpen, this);
    return Push(error.opening, this);
  }
  // Stays in a local variable until the group is joined. On failure it is destroyed on return,
  // m_netObject remains empty, and OpenSockets can be tried again.
  auto netObject =
      std::make_unique<ZNetObjectEthernetUDP>(NetObjectOptions{.localPort = ostraConfigurationPort,
                                                               .sendSize = ostraConfigurationMessageSize,
                                                               .receiveSize = ostraConfigurationMessageSize});
  if (!netObject->IsOpen() || netObject->JoinMulticastGroup(ostraConfigurationGroup, m_router.GetGatewayIPaddress())) {
    Push(error.joining, this);
    return Push(error.opening, this);
  }
  m_netObject = std::move(netObject);
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  ZLogger::RegisterObjectName(m_netObject.get(), "Z-Network configuration connection");
  ZLogger::RegisterObjectName(m_eventHandler.get(), "Message handler for Z-Network configuration connection");
  return 0;
}

void ZOstraDriverNetwork::CloseSockets() {
  // Closing twice has no effect, so the destructor can call this whether or not the sockets are
  // open.
  if (!m_netObject) return;
  LogTrace(traceId, Closing, this);
  // The names are registered by address and are taken back while the objects still exist. The
  // handler goes before the net object, to which it was given a reference.
  ZLogger::UnregisterObjectName(m_eventHandler.get());
  ZLogger::UnregisterObjectName(m_netObject.get());
  m_eventHandler.reset();
  m_netObject.reset();  // which leaves the group
}

int ZOstraDriverNetwork::HandleConnectionReset(std::int64_t delay_ms, std::int64_t gatewayTimeout_ms) {
  LogTrace(traceId, Resetting, this);
  // The results are not looked at: a client whose check fails does not stop the reset.
  for (Client* client : m_clients) client->CheckAllControllers();
  CloseSockets();
  if (delay_ms > 0) SleepMilliseconds(delay_ms);
  // Each step builds on the one before: the test runs after the gateway has been updated, and the
  // sockets are opened with its address. The chain ends at the first failure, which leaves the
  // sockets closed; until they are opened, ReactToAllPendingEvents fails.
  const bool failed = UpdateLANnetworkGateway(gatewayTimeout_ms) || TestNetworkConnection() || OpenSockets();
  return failed ? Push(error.resetting, this) : 0;
}

int ZOstraDriverNetwork::ReactToAllPendingEvents() {
  if (!m_eventHandler) return Raise(error.reactingToAll, this);
  // When this fails, the questions collected so far stay in their maps, and a later call answers
  // them.
  if (m_eventHandler->ReactToAllPendingEvents()) return Push(error.reactingToAll, this);
  // The answers wait until the pending messages have been taken in, so a device that has asked
  // several times costs one route and one answer.
  ExecuteAddRoutes(m_aliveCameras, ZMessageOstraConfig2Camera_acknowledgement());
  ExecuteAddRoutes(m_aliveControllers, ZMessageOstraConfig2Controller_acknowledgement());
  ExecuteAddRoutes(m_aliveProbes, ZMessageOstraConfig2ProbeProcess_acknowledgement());
  return 0;
}

int ZOstraDriverNetwork::ReactToEvent(const ZMessage& message) {
  using Self = ZOstraDriverNetwork;
  // Joins each class of message to its handler and to the code for a failure of that handler. The
  // two acknowledgements have no code of their own, hence the 0. A new message needs a line here,
  // or it ends as notForDriverNetwork.
  static constexpr Reaction<Self> reactions[] = {
      On<&Self::OnCamera>::Or(messages.cameraRegistration.reacting),
      On<&Self::OnCameraAlive>::Or(messages.cameraAlive.reacting),
      On<&Self::OnController>::Or(messages.controllerRegistration.reacting),
      On<&Self::OnControllerAlive>::Or(messages.controllerAlive.reacting),
      On<&Self::OnAcknowledgement<ZMessageController2OstraConfig_acknowledgement>>::Or(0),
      On<&Self::OnDriverProxy>::Or(messages.proxyRegistration.reacting),
      On<&Self::OnDriverProxyAlive>::Or(messages.proxyAlive.reacting),
      On<&Self::OnProbe>::Or(messages.probeRegistration.reacting),
      On<&Self::OnProbeAlive>::Or(messages.probeAlive.reacting),
      On<&Self::OnAcknowledgement<ZMessageProbeProcess2OstraConfig_acknowledgement>>::Or(0)};
  LogTrace(traceId, Reacting, this, message.GetClassId());
  // Drops the message before a handler can act on it. The result is 0, so this does not count as a
  // fault.
  if (!IsFromCamerasOrThisHost()) return 0;
  const int failed = React(*this, message, reactions, messageError.notForDriverNetwork);
  if (!failed) return 0;
  Push(error.reacting, this);
  // A message of a class that is not in the table still makes this method fail, but it does not
  // post the event for an ignored fault.
  if (failed != messageError.notForDriverNetwork) ReportIgnoredFault();
  return error.reacting;
}

// Whoever asks here gets a route through the cameras' adapter. A forged question from another network would cut off the
// host that it names as its sender. An adapter is looked at once until the next test, so that a flood costs little.
bool ZOstraDriverNetwork::IsFromCamerasOrThisHost() {
  const ZSocketUDP& socket = *m_netObject->GetSocket();
  const auto [adapter, isNew] = m_heardAdapters.try_emplace(socket.GetArrivalAdapter());
  // try_emplace makes the entry with the value false and tells whether it is new, so the socket is
  // asked only for the first message of an adapter. Later ones get the stored answer, be it yes or
  // no, until TestNetworkConnection clears the map.
  if (isNew)
    adapter->second = socket.HasComeOver(m_router.GetGatewayIPaddress()) || socket.HasComeOver(loopbackAddress);
  return adapter->second;
}

// Reports a fault only once in a while: a refused device registers again every second, and there may be eight of them.
void ZOstraDriverNetwork::ReportIgnoredFault() {
  // Old entries have to go first, or an error once reported would stay in the map and not be told
  // again. The key is the root error, so devices refused for the same cause share an entry: eight
  // refused at 0 ms post one event, and the next can follow after more than 1000 ms.
  std::erase_if(m_reported, [](const auto& report) { return GetElapsedMilliseconds(report.second) > reportPeriod_ms; });
  if (m_reported.try_emplace(GetErrorHandler().GetRootError()).second) PostEvent<ZCoreIgnoredFaultEvent>();
}

template <class Info>
int ZOstraDriverNetwork::Offer(const Info& info, const Offering<Info>& offering) {
  LogTrace(traceId, offering.trace, this);
  for (Client* client : m_clients) {
    // The first client in the order of m_clients that takes the device gets it. The others are not
    // asked, even when adding it fails.
    if ((client->*offering.takes)(info)) return (client->*offering.add)(info) ? Push(offering.adding, this) : 0;
  }
  // That nobody wants the device does not make the message fail: with the result 0, ReactToEvent
  // has nothing to report.
  Dismiss(Raise(offering.unwanted, this), this);
  return 0;
}

int ZOstraDriverNetwork::OnCamera(const ZMessageCamera2OstraConfig_registerWithDriver& message) {
  TurnToSender();
  ZSystemInfoCamera camera = message.info;
  // An address that the camera gives itself stands; the sender's fills in only for an undefined
  // one. OnController differs: it uses the sender's in each case.
  if (camera.ipAddress == undefinedText) camera.ipAddress = m_netObject->GetSenderAddress();
  // An address of this host ends the registration before a client gets to see the camera.
  if (VerifyIpAddress(camera.ipAddress)) return Push(error.addingCamera, this);
  // A braced list takes no part in template deduction, so the type of the Offering follows from
  // the first argument alone.
  return Offer(camera,
               {&Client::TakesCamera, &Client::AddCamera, AddingCamera, error.addingCamera, error.cameraUnwanted});
}

int ZOstraDriverNetwork::OnController(const ZMessageController2OstraConfig_registerWithDriver& message) {
  TurnToSender();
  ZSystemInfoController controller = message.info;
  // Overwrites what the message says. The driver recognises a repeated registration by this
  // address, so it has to be the one the controller really sends from.
  controller.ipAddress = m_netObject->GetSenderAddress();
  if (VerifyIpAddress(controller.ipAddress)) return Push(error.addingController, this);
  return Offer(controller, {&Client::TakesController, &Client::AddController, AddingController, error.addingController,
                            error.controllerUnwanted});
}

int ZOstraDriverNetwork::OnDriverProxy(const ZMessageDriverProxy2OstraConfig_registerWithDriver& message) {
  // The info goes on as it came: a proxy gets neither the sender's address nor a check against the
  // addresses of this host.
  return Offer(message.info, {&Client::TakesDriverProxy, &Client::AddDriverProxy, AddingDriverProxy,
                              error.addingDriverProxy, error.driverProxyUnwanted});
}

int ZOstraDriverNetwork::OnProbe(const ZMessageProbeProcess2OstraConfig_registerWithDriver& message) {
  TurnToSender();
  ZSystemInfoProbe probe = message.GetInfo();
  // OnProbeAlive converts the address in the same way, so a probe is registered and answered under
  // the same one. Unlike cameras and controllers, a probe is not checked with VerifyIpAddress
  // here.
  probe.ipAddress = AsSeenFromThisHost(m_netObject->GetSenderAddress());
  return Offer(probe, {&Client::TakesProbe, &Client::AddProbe, AddingProbe, error.addingProbe, error.probeUnwanted});
}

int ZOstraDriverNetwork::OnCameraAlive(const ZMessageCamera2OstraConfig_driverAlive& message) {
  // A later question from the same sender replaces the earlier one: when a camera asks with
  // sequence number 7 and then 8 before the answers go out, only 8 is answered. The entry keeps
  // the port and the number that Acknowledge needs.
  m_aliveCameras[m_netObject->GetSenderAddress()] = GetAlive(message);
  return 0;
}

int ZOstraDriverNetwork::OnControllerAlive(const ZMessageController2OstraConfig_driverAlive& message) {
  m_aliveControllers[m_netObject->GetSenderAddress()] = GetAlive(message);
  return 0;
}

int ZOstraDriverNetwork::OnProbeAlive(const ZMessageProbeProcess2OstraConfig_driverAlive& message) {
  m_aliveProbes[AsSeenFromThisHost(m_netObject->GetSenderAddress())] = GetAlive(message);
  return 0;
}

int ZOstraDriverNetwork::OnDriverProxyAlive(const ZMessageDriverProxy2OstraConfig_driverAlive& message) {
  // A proxy is answered at once and without a route, so there is no map for it. The
  // acknowledgement is a named variable because Acknowledge takes it by reference and writes the
  // number into it.
  ZMessageOstraConfig2DriverProxy_acknowledgement acknowledgement;
  return Acknowledge(m_netObject->GetSenderAddress(), GetAlive(message), acknowledgement);
}

void ZOstraDriverNetwork::ExecuteAddRoutes(AliveMap& questions, ZMessage&& acknowledgement) {
  // exchange empties the map before the first answer goes out. The loop runs over contents of its
  // own, so a question added meanwhile is kept for the next call, and one that fails is not tried
  // again until the device asks anew.
  for (const auto& [address, question] : std::exchange(questions, {})) {
    LogTrace(traceId, AddingRoutes, this);
    // The route comes first, as the answer may depend on it; without the route no answer is sent.
    // A failure is reported and ends the turn of this device only.
    if (!AddRoute(address) && !Acknowledge(address, question, acknowledgement)) continue;
    Dismiss(Push(error.addingRoutes, this), this);
    ReportIgnoredFault();
  }
}

int ZOstraDriverNetwork::Acknowledge(const std::string& address, Alive question, ZMessage& acknowledgement) {
  // Address and port are state of the shared net object and stay as they were last set, so each
  // answer sets both before it is sent. The number is set anew as well, because ExecuteAddRoutes
  // uses one acknowledgement for all devices of a kind.
  TurnTo(address, question.port);
  acknowledgement.SetInReplyTo(question.sequenceNumber);
  return Send(acknowledgement);
}

void ZOstraDriverNetwork::TurnTo(const std::string& address, std::uint16_t port) {
  m_netObject->SetRemoteAddress(address);
  m_netObject->SetRemotePort(port);
}

int ZOstraDriverNetwork::Send(ZMessage& acknowledgement) {
  using Self = ZOstraDriverNetwork;
  static constexpr Through<Self> datagram{&Self::GetConfigNetObject, &Self::WaitForReplyOnConfigConnection};
  // Gives each acknowledgement that can be sent the code for its failure. A message of another
  // class ends as notFromDriverNetwork, so a new one needs a line here.
  static constexpr Request<Self> requests[] = {
      datagram.Send<ZMessageOstraConfig2Camera_acknowledgement>(messages.acknowledgingCamera),
      datagram.Send<ZMessageOstraConfig2Controller_acknowledgement>(messages.acknowledgingController),
      datagram.Send<ZMessageOstraConfig2DriverProxy_acknowledgement>(messages.acknowledgingProxy),
      datagram.Send<ZMessageOstraConfig2ProbeProcess_acknowledgement>(messages.toProbeAcknowledgement.sending)};
  LogTrace(traceId, Sending, this, acknowledgement.GetClassId());
  return Issue<Self>(*this, acknowledgement, requests, messageError.notFromDriverNetwork);
}

// The way in for callers with a temporary message. Inside, the parameter has a name and is an
// lvalue, so Send can bind to it. The general code for sending is added here, and Acknowledge does
// without it.
int ZOstraDriverNetwork::GenerateEvent(ZMessage&& acknowledgement) {
  return Send(acknowledgement) ? Push(error.sending, this) : 0;
}

int ZOstraDriverNetwork::WaitForReplyOnConfigConnection(std::uint16_t number, std::int64_t timeout_ms) {
  LogTrace(traceId, Waiting, this);
  // The handler exists only while the sockets are open. Without it the wait fails at once instead
  // of running into the timeout.
  if (!m_eventHandler) return Raise(error.waiting, this);
  return m_eventHandler->WaitForReply(number, timeout_ms) ? Push(error.waiting, this) : 0;
}

int ZOstraDriverNetwork::AddRoute(const std::string& address) {
  LogTrace(traceId, AddingRoute, this);
  // A device on this host is reached over loopback, which needs no route.
  if (address == loopbackAddress) return 0;
  // The address is verified first, and || stops there on a conflict, so no route is added for an
  // address of this host. The || binds more tightly than the ?:, so either failure gives
  // addingRoute.
  return VerifyIpAddress(address) || m_router.AddRoute(address) ? Push(error.addingRoute, this) : 0;
}

int ZOstraDriverNetwork::VerifyIpAddress(const std::string& address) {
  LogTrace(traceId, Verifying, this);
  // The gateway address and the first host address are taken. With m_simulation set neither
  // counts, so simulated devices can use the address of the host. The host may have no address: an
  // empty optional is unequal to any string, and then the gateway address decides alone.
  if (m_simulation || (address != m_router.GetGatewayIPaddress() && address != GetFirstHostAddress())) return 0;
  return RaiseAddressConflict(error.addressConflict, "ZOstraDriverNetwork", address, this);
}
