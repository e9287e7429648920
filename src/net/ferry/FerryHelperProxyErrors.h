#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct FerryProxyErrors {
  ErrorRow addingRoute{93300, Cascade, "FerryHelperProxy::AddRoute(): Error. \n \t (FERRYHELPERPROXY_ADDROUTE)"};
  ErrorRow deletingRoute{93301, Cascade,
                         "FerryHelperProxy::DeleteRoute(): Error. \n \t (FERRYHELPERPROXY_DELETEROUTE)"};
  ErrorRow testingNetwork{
      93302, Cascade,
      "FerryHelperProxy::TestNetworkConnection(): Error. \n \t (FERRYHELPERPROXY_TESTNETWORKCONNECTION)"};
  ErrorRow networkDown{93303, Root,
                       "FerryHelperProxy::TestNetworkConnection(): Error. \n \t The Z-Network is down. "
                       "(FERRYHELPERPROXY_TESTNETWORKCONNECTION_NOK)"};
  ErrorRow waitingForReply{93304, Cascade,
                           "FerryHelperProxy::WaitForReplyOnNetworkConnection(): Error. \n \t "
                           "(FERRYHELPERPROXY_WAITFORREPLYONNETWORKCONNECTION)"};
  ErrorRow updatingGateway{
      93305, Cascade,
      "FerryHelperProxy::UpdateLANnetworkGateway(): Error. \n \t (FERRYHELPERPROXY_UPDATELANNETWORKGATEWAY)"};
  ErrorRow reacting{93306, Cascade, "FerryHelperProxy::ReactToEvent(): Error. \n \t (FERRYHELPERPROXY_REACTTOEVENT)"};
  ErrorRow reactingToPending{93307, Cascade,
                             "FerryHelperProxy::ReactToAllPendingEventsOnNetworkConnection(): Error. \n \t "
                             "(FERRYHELPERPROXY_REACTTOALLPENDINGEVENTSONNETWORKCONNECTION)"};
  ErrorRow openingSockets{93308, Cascade,
                          "FerryHelperProxy::OpenSockets(): Error. \n \t (FERRYHELPERPROXY_OPENSOCKETS)"};
  ErrorRow noEventHandler{93309, Root,
                          "FerryHelperProxy::OpenSockets(): Error. \n \t Failed to create MessageEventHandler. "
                          "(FERRYHELPERPROXY_OPENSOCKETS_MSGEVENTHANDLER)"};
  ErrorRow settingLanName{93310, Cascade, "FerryHelperProxy::SetLANname(): Error. \n \t (FERRYHELPERPROXY_SETLANNAME)"};
  ErrorRow notResponding{
      93311, Root,
      "FerryHelperProxy: Error. \n \t The Ferry Service is not responding. Verify if the service is installed and "
      "started. (FERRYHELPERPROXY_FERRYSERVICE_NOTRESPONDING)"};
  ErrorRow deletingRoutes{93312, Cascade, nullptr};
  ErrorRow errorReceived{
      94301, Cascade,
      "ZMessageFromRouter_Error::ReactToEvent(): Error. \n \t (ZMESSAGEFROMROUTER_ERROR_REACTTOEVENT_ERRORRECEIVED)"};

  struct {
    ErrorRow getStatus{93401, Cascade,
                       "ZMessage2RouterGetNetworkStatus::GenerateEvent(): Error. \n \t "
                       "(ZMESSAGE2ROUTERGETNETWORKSTATUS_GENERATEEVENT)"};
    ErrorRow addAddress{
        93701, Cascade,
        "ZMessage2RouterAddIPAddress::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERADDIPADDRESS_GENERATEEVENT)"};
    ErrorRow deleteAddress{
        93801, Cascade,
        "ZMessage2RouterDeleteIPAddress::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERDELETEIPADDRESS_GENERATEEVENT)"};
    ErrorRow setLanName{
        93901, Cascade,
        "ZMessage2RouterSetLANname::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERSETLANNAME_GENERATEEVENT)"};
    ErrorRow updateGateway{94101, Cascade,
                           "ZMessage2RouterUpdateLANnetworkGateway::GenerateEvent(): Error. \n \t "
                           "(ZMESSAGE2ROUTERUPDATELANNETWORKGATEWAY_GENERATEEVENT)"};
    ErrorRow deleteRoutes{
        94201, Cascade,
        "ZMessage2RouterDeleteRoutes::GenerateEvent(): Error. \n \t (ZMESSAGE2ROUTERDELETEROUTES_GENERATEEVENT)"};
    ErrorRow addAddressWithInterface{94401, Cascade,
                                     "ZMessage2RouterAddIPAddressWithInterface::GenerateEvent(): Error. \n \t "
                                     "(ZMESSAGE2ROUTERADDIPADDRESSWITHINTERFACE_GENERATEEVENT)"};
  } sending;
} ferryProxyError;
