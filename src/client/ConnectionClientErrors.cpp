#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {134400, Cascade, "ZTarnConnectionClient::ChangeState() Error  \n\t (ZTARNCONNECTIONCLIENT_CHANGESTATE)"},
    {134401, Cascade, "ZTarnConnectionClient::HandleEvents() Error  \n\t (ZTARNCONNECTIONCLIENT_HANDLEEVENTS)"},
    {134404, Cascade, "ZTarnConnectionClient::ConnectToServer() Error  \n\t (ZTARNCONNECTIONCLIENT_CONNECTTOSERVER)"},
    {134405, Root,
     "ZTarnConnectionClient::ConnectToServer() Error  \n\t Already connected. "
     "(ZTARNCONNECTIONCLIENT_CONNECTTOSERVER_ALREADYCONNECTED)"},
    {134406, Cascade, "ZTarnConnectionClient::VerifyConnection() Error  \n\t (ZTARNCONNECTIONCLIENT_VERIFYCONNECTION)"},
    {134407, Root,
     "ZTarnConnectionClient::VerifyConnection() Error  \n\t Not connected to a Tarn server. "
     "(ZTARNCONNECTIONCLIENT_VERIFYCONNECTION_NOCONNECTION)"},
    {134408, Cascade,
     "ZTarnConnectionClient::DisconnectFromServer() Error  \n\t (ZTARNCONNECTIONCLIENT_DISCONNECTFROMSERVER)"},
    {134409, Cascade,
     "ZTarnConnectionClient::WaitForReplyOnConfigConnection() Error  \n\t "
     "(ZTARNCONNECTIONCLIENT_WAITFORREPLYONCONFIGCONNECTION)"},
    {134410, Root,
     "ZTarnConnectionClient::WaitForReplyOnConfigConnection() Error  \n\t Timeout waiting for reply from Tarn "
     "connection server. (ZTARNCONNECTIONCLIENT_WAITFORREPLYONCONFIGCONNECTION_TIMEOUT)"},
    {134411, Cascade, "ZTarnConnectionClient::ReactToEvent() Error  \n\t (ZTARNCONNECTIONCLIENT_REACTTOEVENT)"},
    {134413, Cascade,
     "ZTarnConnectionClient::SubscribeToNotifications() Error  \n\t (ZTARNCONNECTIONCLIENT_SUBSCRIBETONOTIFICATIONS)"},
    {134414, Cascade, "ZTarnConnectionClient::EmitMessage() Error  \n\t (ZTARNCONNECTIONCLIENT_EMITMESSAGE)"},
    {134415, Cascade, "ZTarnConnectionClient::QueueAction*() Error  \n\t (ZTARNCONNECTIONCLIENT_QUEUEACTION)"},
    {134416, Cascade,
     "ZTarnConnectionClient::JoinMeasurementRun() Error  \n\t (ZTARNCONNECTIONCLIENT_JOINMEASUREMENTRUN)"},
    {134417, Cascade,
     "ZTarnConnectionClient::SubscribeToOutputChannelGroup() Error  \n\t "
     "(ZTARNCONNECTIONCLIENT_SUBSCRIBETOOUTPUTCHANNELGROUP)"},
    {134418, Cascade,
     "ZTarnConnectionClient::UnsubscribeFromOutputChannelGroup() Error  \n\t "
     "(ZTARNCONNECTIONCLIENT_UNSUBSCRIBEFROMOUTPUTCHANNELGROUP)"},
    {134419, Cascade,
     "ZTarnConnectionClient::SubscribeToFeedbackChannel() Error  \n\t "
     "(ZTARNCONNECTIONCLIENT_SUBSCRIBETOFEEDBACKCHANNEL)"},
    {134420, Cascade,
     "ZTarnConnectionClient::UnsubscribeFromFeedbackChannel() Error  \n\t "
     "(ZTARNCONNECTIONCLIENT_UNSUBSCRIBEFROMFEEDBACKCHANNEL)"},
    {134421, Cascade, "ZTarnConnectionClient::DumpCoreLogs() Error  \n\t (ZTARNCONNECTIONCLIENT_DUMPCORELOGS)"},
    {134422, Root,
     "ZTarnConnectionClient::*() Error  \n\t Not connected to a Tarn server. (ZTARNCONNECTIONCLIENT_NOTCONNECTED)"},
    {134423, Root,
     "ZTarnConnectionClient::*() Error  \n\t Not connected to the Tarn configuration connection. "
     "(ZTARNCONNECTIONCLIENT_NOTCONNECTING)"},
    {134424, Cascade,
     "ZTarnConnectionClient::NegotiateConnection() Error  \n\t (ZTARNCONNECTIONCLIENT_NEGOTIATECONNECTION)"},
    {134425, Cascade,
     "ZTarnConnectionClient::OnConnectionEstablished() Error  \n\t (ZTARNCONNECTIONCLIENT_ONCONNECTIONESTABLISHED)"},
    {134426, Root,
     "ZTarnConnectionClient::ConnectToServer() Error  \n\t Timeout connecting to server. "
     "(ZTARNCONNECTIONCLIENT_CONNECTTOSERVER_TIMEOUT)"},
    {134500, Root,
     "ZTarnConnectionClientState::TransitionTo() Error  \n\t State transition illegal. "
     "(ZTARNCONNECTIONCLIENTSTATE_ILLEGALTRANSITION)"},
    {134501, Cascade,
     "ZTarnConnectionClientState::OpenConfigurationConnection() Error  \n\t "
     "(ZTARNCONNECTIONCLIENTSTATE_OPENCONFIGURATIONCONNECTION)"},
    {134502, Cascade,
     "ZTarnConnectionClientState::OpenClientServerConnection() Error  \n\t "
     "(ZTARNCONNECTIONCLIENTSTATE_OPENCLIENTSERVERCONNECTION)"},
    {134503, Cascade,
     "ZTarnConnectionClientState::ReactToAllPendingEventsOnClientServerConnection() Error  \n\t "
     "(ZTARNCONNECTIONCLIENTSTATE_REACTTOALLPENDINGEVENTSONCLIENTSERVERCONNECTION)"},
    {134700, Cascade,
     "ZTarnConnectionClientStateConnecting::HandleEvents() Error  \n\t "
     "(ZTARNCONNECTIONCLIENTSTATECONNECTING_HANDLEEVENTS)"},
    {134800, Cascade,
     "ZTarnConnectionClientStateConnected::HandleEvents() Error  \n\t "
     "(ZTARNCONNECTIONCLIENTSTATECONNECTED_HANDLEEVENTS)"}};

constexpr TraceNames names[] = {{1344, "ZTarnConnectionClient", {}, {{0, "IDLE"}, {1, "CONNECTING"}, {2, "CONNECTED"}}},
                                {1345, "ZTarnConnectionClientState"},
                                {1347, "ZTarnConnectionClientStateConnecting"},
                                {1348, "ZTarnConnectionClientStateConnected"}};

}  // namespace

extern const Catalogue connectionClientCatalogue{errors, names};
