#include "net/FerryHelperProxy.h"

#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/Reactions.h"
#include "net/Requests.h"
#include "xml/Dump.h"

namespace {

constexpr ErrorRow errors[] = {
    {93300, Cascade, "FerryHelperProxy::AddRoute(): Error. \n \t (FERRYHELPERPROXY_ADDROUTE)"},
    {93301, Cascade, "FerryHelperProxy::DeleteRoute(): Error. \n \t (FERRYHELPERPROXY_DELETEROUTE)"},
    {93302, Cascade,
     "FerryHelperProxy::TestNetworkConnection(): Error. \n \t (FERRYHELPERPROXY_TESTNETWORKCONNECTION)"},
    {93303, Root,
     "FerryHelperProxy::TestNetworkConnection(): Error. \n \t The Z-Network is down. "
     "(FERRYHELPERPROXY_TESTNETWORKCONNECTION_NOK)"},
    {93304, Cascade,
     "FerryHelperProxy::WaitForReplyOnNetworkConnection(): Error. \n \t "
     "(FERRYHELPERPROXY_WAITFORREPLYONNETWORKCONNECTION)"},
    {93305, Cascade,
     "FerryHelperProxy::UpdateLANnetworkGateway(): Error. \n \t (FERRYHELPERPROXY_UPDATELANNETWORKGATEWAY)"},
    {93306, Cascade, "FerryHelperProxy::ReactToEvent(): Error. \n \t (FERRYHELPERPROXY_REACTTOEVENT)"},
    {93307, Cascade,
     "FerryHelperProxy::ReactToAllPendingEventsOnNetworkConnection(): Error. \n \t "
     "(FERRYHELPERPROXY_REACTTOALLPENDINGEVENTSONNETWORKCONNECTION)"},
    {93308, Cascade, "FerryHelperProxy::OpenSockets(): Error. \n \t (FERRYHELPERPROXY_OPENSOCKETS)"},
    {93309, Root,
     "FerryHelperProxy::OpenSockets(): Error. \n \t Failed to create MessageEventHandler. "
     "(FERRYHELPERPROXY_OPENSOCKETS_MSGEVENTHANDLER)"},
    {93310, Cascade, "FerryHelperProxy::SetLANname(): Error. \n \t (FERRYHELPERPROXY_SETLANNAME)"},
    {93311, Root,
     "FerryHelperProxy: Error. \n \t The Ferry Service is not responding. Verify if the service is installed and "
     "started. (FERRYHELPERPROXY_FERRYSERVICE_NOTRESPONDING)"},
    {93401, Cascade,
     "ZMessage2RouterGetNetworkStatus::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERGETNETWORKSTATUS_GENERATEEVENT)"},
    {93701, Cascade,
     "ZMessage2RouterAddIPAddress::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERADDIPADDRESS_GENERATEEVENT)"},
    {93801, Cascade,
     "ZMessage2RouterDeleteIPAddress::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERDELETEIPADDRESS_GENERATEEVENT)"},
    {93901, Cascade,
     "ZMessage2RouterSetLANname::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERSETLANNAME_GENERATEEVENT)"},
    {94101, Cascade,
     "ZMessage2RouterUpdateLANnetworkGateway::GenerateEvent(): Error. \n \t "
     "(ZMESSAGE2ROUTERUPDATELANNETWORKGATEWAY_GENERATEEVENT)"},
    {94201, Cascade,
     "ZMessage2RouterDeleteRoutes::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERDELETEROUTES_GENERATEEVENT)"},
    {94301, Cascade,
     "ZMessageFromRouter_Error::ReactToEvent(): Error. \n \t (ZMESSAGEFROMROUTER_ERROR_REACTTOEVENT_ERRORRECEIVED)"},
    {94401, Cascade,
     "ZMessage2RouterAddIPAddressWithInterface::GenerateEvent(): Error. \n \t "
     "(ZMESSAGE2ROUTERADDIPADDRESSWITHINTERFACE_GENERATEEVENT)"}};

constexpr int traceId = 933, errorTraceId = ZMessageFromRouter_Error::classId;
constexpr TraceNames names[] = {
    {traceId,
     "FerryHelperProxy",
     {{1, "OpenSockets()"},
      {2, "CloseSockets()"},
      {3, "SetLANname()"},
      {4, "UpdateLANnetworkGateway()"},
      {5, "SetNetworkStatus()"},
      {6, "AddRoute()"},
      {7, "DeleteRoute()"},
      {8, "TestNetworkConnection()"},
      {9, "WaitForReplyOnNetworkConnection()"},
      {10, "ReactToAllPendingEventsOnNetworkConnection()"},
      {11, "ReactToEvent()"},
      {13, "DeleteRoutes()"},
      {14, "AddRoute(): with destination and interface"}}},
    {errorTraceId, "ZMessageFromRouter_Error", {{1, "GenerateEvent()"}, {2, "ReactToEvent()"}}}};

constexpr std::int64_t answer_ms = 2003;

}  // namespace

extern const Catalogue ferryHelperProxyCatalogue{errors, names};

FerryHelperProxy::FerryHelperProxy() { LogConstruction(traceId, this); }

FerryHelperProxy::~FerryHelperProxy() {
  CloseSockets();
  LogDestruction(traceId, this);
}

int FerryHelperProxy::SetLANname(const std::string& name) {
  LogTrace(traceId, 3, this);
  FerryHelperBase::SetLANname(name);
  return Ask(ZMessage2RouterSetLANname(name), 93310);
}

int FerryHelperProxy::UpdateLANnetworkGateway(std::int64_t timeout_ms) {
  LogTrace(traceId, 4, this);
  return Ask(ZMessage2RouterUpdateLANnetworkGateway(), 93305, timeout_ms);
}

int FerryHelperProxy::TestNetworkConnection() {
  LogTrace(traceId, 8, this);
  if (const int failed = Ask(ZMessage2RouterGetNetworkStatus(), 93302)) return failed;
  return m_networkUp ? 0 : Raise(93303, this);
}

int FerryHelperProxy::AddRoute(const std::string& destination, const std::string& interface) {
  LogTrace(traceId, 14, this);
  return Ask(ZMessage2RouterAddIPAddressWithInterface(destination, interface), 93300);
}

int FerryHelperProxy::AddRoute(const std::string& destination) {
  LogTrace(traceId, 6, this);
  return Ask(ZMessage2RouterAddIPAddress(destination), 93300);
}

int FerryHelperProxy::DeleteRoute(const std::string& destination) {
  LogTrace(traceId, 7, this);
  return Ask(ZMessage2RouterDeleteIPAddress(destination), 93301);
}

int FerryHelperProxy::DeleteRoutes() {
  LogTrace(traceId, 13, this);
  return Ask(ZMessage2RouterDeleteRoutes(), 93312);
}

int FerryHelperProxy::RequestRoute(const std::string& destination, const std::string& interface) {
  LogTrace(traceId, 14, this);
  ZMessage2RouterAddIPAddressWithInterface request(destination, interface);
  return Prepare() || m_netObject->Send(request) ? Push(93300, this) : 0;
}

int FerryHelperProxy::OpenSockets() {
  LogTrace(traceId, 1, this);
  m_netObject = std::make_unique<ZNetObjectEthernetUDP>(
      NetObjectOptions{.peerAddress = "127.0.0.1", .peerPort = 22022, .sendSize = 256, .receiveSize = 256});
  if (!m_netObject->IsOpen() || m_netObject->ConnectToPeer()) {
    m_netObject.reset();
    return Push(93308, this);
  }
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  ZLogger::RegisterObjectName(m_netObject.get(), "Connection for router helper proxy 0x" + AddressText(this));
  ZLogger::RegisterObjectName(m_eventHandler.get(),
                              "Message handler for router helper proxy 0x" + AddressText(m_netObject.get()));
  return 0;
}

void FerryHelperProxy::CloseSockets() {
  if (!m_netObject) return;
  LogTrace(traceId, 2, this);
  ZLogger::UnregisterObjectName(m_eventHandler.get());
  ZLogger::UnregisterObjectName(m_netObject.get());
  m_eventHandler.reset();
  m_netObject.reset();
}

// Opens what is closed, and reads what came too late for its own request.
int FerryHelperProxy::Prepare() {
  if (m_netObject && m_netObject->IsConnectionLost()) CloseSockets();
  if (!m_netObject) return OpenSockets();
  if (const int failed = m_eventHandler->ReactToAllPendingEvents()) Dismiss(failed, this);
  return 0;
}

int FerryHelperProxy::Ask(ZMessage&& request, int code, std::int64_t timeout_ms) {
  return Prepare() || GenerateEvent(request, timeout_ms) ? Push(code, this) : 0;
}

int FerryHelperProxy::GenerateEvent(ZMessage& message, std::int64_t timeout_ms) {
  static constexpr Through service{&FerryHelperProxy::GetNetObject, &FerryHelperProxy::WaitForReplyOnNetworkConnection};
  static constexpr Request<FerryHelperProxy> requests[] = {
      service.Ask<ZMessage2RouterGetNetworkStatus>(answer_ms, 93401),
      service.Ask<ZMessage2RouterAddIPAddress>(answer_ms, 93701),
      service.Ask<ZMessage2RouterDeleteIPAddress>(answer_ms, 93801),
      service.Ask<ZMessage2RouterSetLANname>(answer_ms, 93901),
      service.Ask<ZMessage2RouterUpdateLANnetworkGateway>(answer_ms, 94101),
      service.Ask<ZMessage2RouterDeleteRoutes>(answer_ms, 94201),
      service.Ask<ZMessage2RouterAddIPAddressWithInterface>(answer_ms, 94401)};
  return Issue(*this, message, requests, 15026, timeout_ms);
}

int FerryHelperProxy::WaitForReplyOnNetworkConnection(std::uint16_t number, std::int64_t timeout_ms) {
  LogTrace(traceId, 9, this);
  return m_eventHandler->WaitForReply(number, timeout_ms) ? Push(93304, this) : 0;
}

int FerryHelperProxy::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<FerryHelperProxy> reactions[] = {
      On<&FerryHelperProxy::OnNetworkStatus>::Or(0), On<&FerryHelperProxy::OnGateway>::Or(0),
      On<&FerryHelperProxy::OnAcknowledgement>::Or(0), On<&FerryHelperProxy::OnError>::Or(94301)};
  LogTrace(traceId, 11, this, message.GetClassId());
  return React(*this, message, reactions, 15027) ? Push(93306, this) : 0;
}

int FerryHelperProxy::OnNetworkStatus(const ZMessageFromRouter_NetworkStatus& status) {
  m_networkUp = status.value == ZMessageFromRouter_NetworkStatus::up;
  LogTrace(traceId, 5, this, m_networkUp);
  return 0;
}

int FerryHelperProxy::OnGateway(const ZMessageFromRouter_gatewayIPaddress& gateway) {
  SetGatewayIPaddress(gateway.text);
  return 0;
}

int FerryHelperProxy::OnError(const ZMessageFromRouter_Error& error) {
  GetErrorHandler().SetRootError(0, {});
  GetErrorHandler().SetErrorString(error.text);
  LogTrace(errorTraceId, 2, &error, GetErrorHandler().GetRootError());
  return 94301;
}
