#include "services/ferry/FerryService.h"

#include <array>

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/files/FileHandler.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "net/Requests.h"
#include "platform/network/Sockets.h"

namespace {

constexpr struct {
  ErrorRow opening{93007, Cascade, "CFerryService::OpenSockets(): Error. \n \t (CFERRYSERVICE_OPENSOCKETS)"};
  ErrorRow noEventHandler{93008, Root,
                          "CFerryService::OpenSockets(): Error \n \t(CFERRYSERVICE_OPENSOCKETS_CONFIGMSGEVENTHANDLER)"};
  ErrorRow draining{93009, Cascade,
                    "CFerryService::ReactToAllPendingEventsOnNetworkConnection(): Error. \n \t "
                    "(CFERRYSERVICE_REACTTOALLPENDINGEVENTSONNETWORKCONNECTION)"};
  ErrorRow reacting{93010, Cascade, "CFerryService::ReactToEvent(): Error. \n \t (CFERRYSERVICE_REACTTOEVENT)"};
  ErrorRow tellingStatus{93011, Cascade, nullptr};
  ErrorRow answeringStatus{93400, Cascade,
                           "ZMessage2RouterGetNetworkStatus::ReactToEvent(): Error. \n \t "
                           "(ZMESSAGE2ROUTERGETNETWORKSTATUS_REACTTOEVENT)"};
  ErrorRow sendingStatus{93500, Cascade,
                         "ZMessageFromRouter_NetworkStatus::GenerateEvent(): Error. \n \t "
                         "(ZMESSAGEFROMROUTER_NETWORKSTATUS_GENERATEEVENT)"};
  ErrorRow sendingAcknowledgement{93600, Cascade,
                                  "ZMessageFromRouter_acknowledgement::GenerateEvent(): Error. \n \t "
                                  "(ZMESSAGEFROMROUTER_ACKNOWLEDGEMENT_GENERATEEVENT)"};
  ErrorRow answeringAddition{
      93700, Cascade,
      "ZMessage2RouterAddIPAddress::ReactToEvent(): Error. \n \t (ZMESSAGE2ROUTERADDIPADDRESS_REACTTOEVENT)"};
  ErrorRow answeringDeletion{93800, Cascade,
                             "ZMessage2RouterDeleteIPAddress::ReactToEvent(): Error. \n \t "
                             "(ZMESSAGE2ROUTERDELETEIPADDRESS_REACTTOEVENT)"};
  ErrorRow answeringName{
      93900, Cascade,
      "ZMessage2RouterSetLANname::ReactToEvent(): Error. \n \t (ZMESSAGE2ROUTERSETLANNAME_REACTTOEVENT)"};
  ErrorRow sendingGateway{94000, Cascade,
                          "ZMessageFromRouter_gatewayIPaddress::GenerateEvent(): Error. \n \t "
                          "(ZMESSAGEFROMROUTER_GATEWAYIPADDRESS_GENERATEEVENT)"};
  ErrorRow answeringUpdate{94100, Cascade,
                           "ZMessage2RouterUpdateLANnetworkGateway::ReactToEvent(): Error. \n \t "
                           "(ZMESSAGE2ROUTERUPDATELANNETWORKGATEWAY_REACTTOEVENT)"};
  ErrorRow answeringDeletionOfAll{
      94200, Cascade,
      "ZMessage2RouterDeleteRoutes::ReactToEvent(): Error. \n \t (ZMESSAGE2ROUTERDELETEROUTES_REACTTOEVENT)"};
  ErrorRow sendingError{
      94300, Cascade,
      "ZMessageFromRouter_Error::GenerateEvent(): Error. \n \t (ZMESSAGEFROMROUTER_ERROR_GENERATEEVENT)"};
  ErrorRow answeringAdditionWithInterface{94400, Cascade,
                                          "ZMessage2RouterAddIPAddressWithInterface::ReactToEvent(): Error. \n \t "
                                          "(ZMESSAGE2ROUTERADDIPADDRESSWITHINTERFACE_REACTTOEVENT)"};
} error;

constexpr std::int32_t traceId = 930;
enum Trace { ErrorBegins = 1, ErrorGoesOn, ErrorEnds, RunBegins, RunLoops, RunEnds, DataAvailable };
constexpr TraceNames names[] = {{traceId,
                                 "CFerryService",
                                 {{ErrorBegins, "HandleError(): begin"},
                                  {ErrorGoesOn, "HandleError(): middle"},
                                  {ErrorEnds, "HandleError(): end"},
                                  {RunBegins, "Run(): begin"},
                                  {RunLoops, "Run(): loop"},
                                  {RunEnds, "Run(): end"},
                                  {DataAvailable, "OnDataAvailable()"}}}};

constexpr const char* thisMachine = "127.0.0.1";
constexpr std::uint16_t port = 22022;
constexpr std::size_t longestDatagram = 256;
constexpr std::size_t longestText = longestDatagram - FrameHeader::size - sizeof(std::uint16_t);
constexpr std::int64_t update_ms = 20000, wait_ms = 500;

// The oldest entries of the error tree, as many as a datagram holds: they tell the cause.
std::string GetErrorText() {
  const ZErrorHandler& tree = GetErrorHandler();
  ZErrorHandler told;
  std::string text;
  for (int i = 0; i < tree.GetCount(); ++i) {
    told.SetError(tree.GetErrorCode(i), tree.GetErrorText(i));
    if (told.GetErrorString().size() > longestText) break;
    text = told.GetErrorString();
  }
  return text;
}

}  // namespace

extern const Catalogue ferryServiceCatalogue{error, names};

CFerryService::CFerryService()
    : CNTService({.name = "Ferry Service",
                  .description = "Handles the Halden network configuration between Tarn and the camera system.",
                  .unit = "zcamera-ferry",
                  .catalogueFile = "FerryServiceErrorCodes.lmx"}) {}

bool CFerryService::OnInit() {
  ZFileHandler::ChangeToProgramDirectory();
  if (const int failed = m_helper.UpdateLANnetworkGateway(update_ms)) Dismiss(failed, this);
  m_adapterWatch.SetHandle(platform::OpenAdapterWatch());
  return OpenSockets() == 0 && m_sockets.Insert(&m_adapterWatch, this) == 0;
}

void CFerryService::Run() {
  LogTrace(traceId, RunBegins, this);
  while (IsRunning()) {
    if (m_netObject->IsConnectionLost() && OpenSockets()) break;
    if (const int failed = m_sockets.SelectReadable(wait_ms)) Dismiss(failed, this);
  }
  CloseSockets();
  LogTrace(traceId, RunEnds, this);
}

void CFerryService::OnStop() { WriteLog("Ferry.log"); }

int CFerryService::OpenSockets() {
  CloseSockets();
  m_netObject = std::make_unique<ZNetObjectEthernetUDP>(NetObjectOptions{.localPort = port,
                                                                         .localAddress = thisMachine,
                                                                         .sharesPort = false,
                                                                         .sendSize = longestDatagram,
                                                                         .receiveSize = longestDatagram});
  if (!m_netObject->IsOpen() || m_sockets.Insert(*m_netObject, this)) {
    TraceToDebugger("Cannot listen on %s:%d: %s", thisMachine, port, GetErrorHandler().GetRootErrorText().c_str());
    CloseSockets();
    return Push(error.opening, this);
  }
  m_requests = std::make_unique<ZMessageEventHandler>(*this, *m_netObject);
  return 0;
}

void CFerryService::CloseSockets() {
  m_requests.reset();
  m_netObject.reset();
}

int CFerryService::OnDataAvailable(ZSocket* socket) {
  LogTrace(traceId, DataAvailable, this);
  if (socket == &m_adapterWatch) {
    std::array<std::byte, 65536> changes;
    while (platform::Receive(socket->GetHandle(), changes) > 0) continue;  // what has changed is of no interest
    m_helper.RestoreRoutes();
    return 0;
  }
  if (m_requests->ReactToAllPendingEvents()) Dismiss(Push(error.draining, this), this);
  return 0;
}

int CFerryService::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<CFerryService> reactions[] = {
      On<&CFerryService::OnGetNetworkStatus>::Or(error.answeringStatus),
      On<&CFerryService::OnAddIPAddress>::Or(error.answeringAddition),
      On<&CFerryService::OnDeleteIPAddress>::Or(error.answeringDeletion),
      On<&CFerryService::OnSetLANname>::Or(error.answeringName),
      On<&CFerryService::OnUpdateLANnetworkGateway>::Or(error.answeringUpdate),
      On<&CFerryService::OnDeleteRoutes>::Or(error.answeringDeletionOfAll),
      On<&CFerryService::OnAddIPAddressWithInterface>::Or(error.answeringAdditionWithInterface)};
  if (m_netObject->GetSenderAddress() != thisMachine) return 0;
  m_netObject->SetRemoteAddress(m_netObject->GetSenderAddress());
  m_netObject->SetRemotePort(m_netObject->GetSenderPort());
  return React(*this, message, reactions, messageError.notForFerry) ? Push(error.reacting, this) : 0;
}

int CFerryService::OnGetNetworkStatus(const ZMessage2RouterGetNetworkStatus& request) {
  if (const int failed = SendNetworkStatus()) return failed;
  return Reply(request, ZMessageFromRouter_acknowledgement());
}

int CFerryService::OnAddIPAddress(const ZMessage2RouterAddIPAddress& request) {
  return Answer(request, m_helper.AddRoute(request.text));
}

int CFerryService::OnAddIPAddressWithInterface(const ZMessage2RouterAddIPAddressWithInterface& request) {
  return Answer(request, m_helper.AddRoute(request.destination, request.interface));
}

int CFerryService::OnDeleteIPAddress(const ZMessage2RouterDeleteIPAddress& request) {
  return Answer(request, m_helper.DeleteRoute(request.text));
}

int CFerryService::OnDeleteRoutes(const ZMessage2RouterDeleteRoutes& request) {
  return Answer(request, m_helper.DeleteRoutes());
}

int CFerryService::OnSetLANname(const ZMessage2RouterSetLANname& request) {
  return Answer(request, m_helper.SetLANname(request.text));
}

int CFerryService::OnUpdateLANnetworkGateway(const ZMessage2RouterUpdateLANnetworkGateway& request) {
  if (const int failed = m_helper.UpdateLANnetworkGateway(update_ms)) return Answer(request, failed);
  return Reply(request, ZMessageFromRouter_gatewayIPaddress(m_helper.GetGatewayIPaddress()));
}

int CFerryService::SendNetworkStatus() {
  const int failed = m_helper.TestNetworkConnection();
  if (failed) Dismiss(failed, this);
  ZMessageFromRouter_NetworkStatus status;
  status.value = failed ? 0 : ZMessageFromRouter_NetworkStatus::up;
  return GenerateEvent(status) ? Push(error.tellingStatus, this) : 0;
}

int CFerryService::Answer(const ZMessage& request, int failed) {
  if (!failed) return Reply(request, ZMessageFromRouter_acknowledgement());
  Dismiss(failed, this);
  return Reply(request, ZMessageFromRouter_Error(GetErrorText()));
}

int CFerryService::Reply(const ZMessage& request, ZMessage&& reply) {
  reply.SetInReplyTo(request.GetSequenceNumber());
  return GenerateEvent(reply);
}

int CFerryService::GenerateEvent(ZMessage& message) {
  static constexpr Through<CFerryService> client{&CFerryService::GetNetObject};
  static constexpr Request<CFerryService> replies[] = {
      client.Send<ZMessageFromRouter_NetworkStatus>(error.sendingStatus),
      client.Send<ZMessageFromRouter_acknowledgement>(error.sendingAcknowledgement),
      client.Send<ZMessageFromRouter_gatewayIPaddress>(error.sendingGateway),
      client.Send<ZMessageFromRouter_Error>(error.sendingError)};
  return Issue(*this, message, replies, messageError.notFromFerry);
}
