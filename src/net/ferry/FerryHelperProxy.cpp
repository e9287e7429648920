#include "net/ferry/FerryHelperProxy.h"

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "net/Requests.h"
#include "net/ferry/FerryHelperProxyErrors.h"
#include "xml/Dump.h"

namespace {

constexpr const auto& error = ferryProxyError;
constexpr int traceId = 933, errorTraceId = ZMessageFromRouter_Error::classId;
enum Trace {
  OpeningSockets = 1,
  ClosingSockets,
  SettingLanName,
  UpdatingGateway,
  SettingNetworkStatus,
  AddingRoute,
  DeletingRoute,
  TestingNetworkConnection,
  WaitingForReply,
  ReactingToPending,
  ReactingToEvent,
  DeletingRoutes = 13,
  AddingRouteWithInterface
};
enum ErrorTrace { SendingAnError = 1, ReactingToAnError };
constexpr TraceNames names[] = {{traceId,
                                 "FerryHelperProxy",
                                 {{OpeningSockets, "OpenSockets()"},
                                  {ClosingSockets, "CloseSockets()"},
                                  {SettingLanName, "SetLANname()"},
                                  {UpdatingGateway, "UpdateLANnetworkGateway()"},
                                  {SettingNetworkStatus, "SetNetworkStatus()"},
                                  {AddingRoute, "AddRoute()"},
                                  {DeletingRoute, "DeleteRoute()"},
                                  {TestingNetworkConnection, "TestNetworkConnection()"},
                                  {WaitingForReply, "WaitForReplyOnNetworkConnection()"},
                                  {ReactingToPending, "ReactToAllPendingEventsOnNetworkConnection()"},
                                  {ReactingToEvent, "ReactToEvent()"},
                                  {DeletingRoutes, "DeleteRoutes()"},
                                  {AddingRouteWithInterface, "AddRoute(): with destination and interface"}}},
                                {errorTraceId,
                                 "ZMessageFromRouter_Error",
                                 {{SendingAnError, "GenerateEvent()"}, {ReactingToAnError, "ReactToEvent()"}}}};

constexpr std::int64_t answer_ms = 2003;

}  // namespace

extern const Catalogue ferryHelperProxyCatalogue{ferryProxyError, names};

FerryHelperProxy::FerryHelperProxy() { LogConstruction(traceId, this); }

FerryHelperProxy::~FerryHelperProxy() {
  CloseSockets();
  LogDestruction(traceId, this);
}

int FerryHelperProxy::SetLANname(const std::string& name) {
  LogTrace(traceId, SettingLanName, this);
  FerryHelperBase::SetLANname(name);
  return Ask(ZMessage2RouterSetLANname(name), error.settingLanName);
}

int FerryHelperProxy::UpdateLANnetworkGateway(std::int64_t timeout_ms) {
  LogTrace(traceId, UpdatingGateway, this);
  const int failed = Ask(ZMessage2RouterUpdateLANnetworkGateway(), error.updatingGateway, timeout_ms);
  // A router service that has been restarted no longer knows the name of the network, and would look for the wrong
  // adapter for ever: it is told the name again.
  if (failed && GetErrorHandler().ContainsError(error.errorReceived) && !GetLANname().empty()) {
    ZMessage2RouterSetLANname reminder(GetLANname());
    m_netObject->Send(reminder);
  }
  return failed;
}

int FerryHelperProxy::TestNetworkConnection() {
  LogTrace(traceId, TestingNetworkConnection, this);
  if (const int failed = Ask(ZMessage2RouterGetNetworkStatus(), error.testingNetwork)) return failed;
  return m_networkUp ? 0 : Raise(error.networkDown, this);
}

int FerryHelperProxy::AddRoute(const std::string& destination, const std::string& interface) {
  LogTrace(traceId, AddingRouteWithInterface, this);
  return Ask(ZMessage2RouterAddIPAddressWithInterface(destination, interface), error.addingRoute);
}

int FerryHelperProxy::AddRoute(const std::string& destination) {
  LogTrace(traceId, AddingRoute, this);
  return Ask(ZMessage2RouterAddIPAddress(destination), error.addingRoute);
}

int FerryHelperProxy::DeleteRoute(const std::string& destination) {
  LogTrace(traceId, DeletingRoute, this);
  return Ask(ZMessage2RouterDeleteIPAddress(destination), error.deletingRoute);
}

int FerryHelperProxy::DeleteRoutes() {
  LogTrace(traceId, DeletingRoutes, this);
  return Ask(ZMessage2RouterDeleteRoutes(), error.deletingRoutes);
}

int FerryHelperProxy::RequestRoute(const std::string& destination, const std::string& interface) {
  LogTrace(traceId, AddingRouteWithInterface, this);
  ZMessage2RouterAddIPAddressWithInterface request(destination, interface);
  return Prepare() || m_netObject->Send(request) ? Push(error.addingRoute, this) : 0;
}

int FerryHelperProxy::OpenSockets() {
  LogTrace(traceId, OpeningSockets, this);
  m_netObject = std::make_unique<ZNetObjectEthernetUDP>(
      NetObjectOptions{.peerAddress = "127.0.0.1", .peerPort = 22022, .sendSize = 256, .receiveSize = 256});
  if (!m_netObject->IsOpen() || m_netObject->ConnectToPeer()) {
    m_netObject.reset();
    return Push(error.openingSockets, this);
  }
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  ZLogger::RegisterObjectName(m_netObject.get(), "Connection for router helper proxy 0x" + AddressText(this));
  ZLogger::RegisterObjectName(m_eventHandler.get(),
                              "Message handler for router helper proxy 0x" + AddressText(m_netObject.get()));
  return 0;
}

void FerryHelperProxy::CloseSockets() {
  if (!m_netObject) return;
  LogTrace(traceId, ClosingSockets, this);
  ZLogger::UnregisterObjectName(m_eventHandler.get());
  ZLogger::UnregisterObjectName(m_netObject.get());
  m_eventHandler.reset();
  m_netObject.reset();
}

// Opens the sockets if they are closed. Otherwise handles answers that came after their request had timed out.
int FerryHelperProxy::Prepare() {
  if (m_netObject && m_netObject->IsConnectionLost()) CloseSockets();
  if (!m_netObject) return OpenSockets();
  if (const int failed = ReactToAllPendingEventsOnNetworkConnection()) Dismiss(failed, this);
  return 0;
}

int FerryHelperProxy::Ask(ZMessage&& request, int code, std::int64_t timeout_ms) {
  return Prepare() || GenerateEvent(request, timeout_ms) ? Push(code, this) : 0;
}

int FerryHelperProxy::GenerateEvent(ZMessage& message, std::int64_t timeout_ms) {
  static constexpr Through<FerryHelperProxy> service{&FerryHelperProxy::GetNetObject,
                                                     &FerryHelperProxy::WaitForReplyOnNetworkConnection};
  static constexpr Request<FerryHelperProxy> requests[] = {
      service.Ask<ZMessage2RouterGetNetworkStatus>(answer_ms, error.sending.getStatus),
      service.Ask<ZMessage2RouterAddIPAddress>(answer_ms, error.sending.addAddress),
      service.Ask<ZMessage2RouterDeleteIPAddress>(answer_ms, error.sending.deleteAddress),
      service.Ask<ZMessage2RouterSetLANname>(answer_ms, error.sending.setLanName),
      service.Ask<ZMessage2RouterUpdateLANnetworkGateway>(answer_ms, error.sending.updateGateway),
      service.Ask<ZMessage2RouterDeleteRoutes>(answer_ms, error.sending.deleteRoutes),
      service.Ask<ZMessage2RouterAddIPAddressWithInterface>(answer_ms, error.sending.addAddressWithInterface)};
  return Issue(*this, message, requests, messageError.notFromFerryProxy, timeout_ms);
}

int FerryHelperProxy::WaitForReplyOnNetworkConnection(std::uint16_t number, std::int64_t timeout_ms) {
  LogTrace(traceId, WaitingForReply, this);
  return m_eventHandler->WaitForReply(number, timeout_ms) ? Push(error.waitingForReply, this) : 0;
}

int FerryHelperProxy::ReactToAllPendingEventsOnNetworkConnection() {
  LogTrace(traceId, ReactingToPending, this);
  const bool failed = (!m_netObject && OpenSockets()) || m_eventHandler->ReactToAllPendingEvents();
  return failed ? Push(error.reactingToPending, this) : 0;
}

int FerryHelperProxy::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<FerryHelperProxy> reactions[] = {
      On<&FerryHelperProxy::OnNetworkStatus>::Or(0), On<&FerryHelperProxy::OnGateway>::Or(0),
      On<&FerryHelperProxy::OnAcknowledgement>::Or(0), On<&FerryHelperProxy::OnError>::Or(error.errorReceived)};
  LogTrace(traceId, ReactingToEvent, this, message.GetClassId());
  return React(*this, message, reactions, messageError.notForFerryProxy) ? Push(error.reacting, this) : 0;
}

int FerryHelperProxy::OnNetworkStatus(const ZMessageFromRouter_NetworkStatus& status) {
  m_networkUp = status.value == ZMessageFromRouter_NetworkStatus::up;
  LogTrace(traceId, SettingNetworkStatus, this, m_networkUp);
  return 0;
}

int FerryHelperProxy::OnGateway(const ZMessageFromRouter_gatewayIPaddress& gateway) {
  SetGatewayIPaddress(gateway.text);
  return 0;
}

int FerryHelperProxy::OnError(const ZMessageFromRouter_Error& report) {
  GetErrorHandler().SetRootError(0, {});
  GetErrorHandler().SetErrorString(report.text);
  LogTrace(errorTraceId, ReactingToAnError, &report, GetErrorHandler().GetRootError());
  return error.errorReceived;
}
