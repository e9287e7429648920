#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ClientErrors {
  ErrorRow changingState{134400, Cascade,
                         "ZTarnConnectionClient::ChangeState() Error  \n\t (ZTARNCONNECTIONCLIENT_CHANGESTATE)"};
  ErrorRow handlingEvents{134401, Cascade,
                          "ZTarnConnectionClient::HandleEvents() Error  \n\t (ZTARNCONNECTIONCLIENT_HANDLEEVENTS)"};
  ErrorRow connecting{134404, Cascade,
                      "ZTarnConnectionClient::ConnectToServer() Error  \n\t (ZTARNCONNECTIONCLIENT_CONNECTTOSERVER)"};
  ErrorRow alreadyConnected{134405, Root,
                            "ZTarnConnectionClient::ConnectToServer() Error  \n\t Already connected. "
                            "(ZTARNCONNECTIONCLIENT_CONNECTTOSERVER_ALREADYCONNECTED)"};
  ErrorRow verifying{134406, Cascade,
                     "ZTarnConnectionClient::VerifyConnection() Error  \n\t (ZTARNCONNECTIONCLIENT_VERIFYCONNECTION)"};
  ErrorRow nothingToVerify{134407, Root,
                           "ZTarnConnectionClient::VerifyConnection() Error  \n\t Not connected to a Tarn server. "
                           "(ZTARNCONNECTIONCLIENT_VERIFYCONNECTION_NOCONNECTION)"};
  ErrorRow disconnecting{
      134408, Cascade,
      "ZTarnConnectionClient::DisconnectFromServer() Error  \n\t (ZTARNCONNECTIONCLIENT_DISCONNECTFROMSERVER)"};
  ErrorRow waitingForServer{134409, Cascade,
                            "ZTarnConnectionClient::WaitForReplyOnConfigConnection() Error  \n\t "
                            "(ZTARNCONNECTIONCLIENT_WAITFORREPLYONCONFIGCONNECTION)"};
  ErrorRow noServerReplied{
      134410, Root,
      "ZTarnConnectionClient::WaitForReplyOnConfigConnection() Error  \n\t Timeout waiting for reply from Tarn "
      "connection server. (ZTARNCONNECTIONCLIENT_WAITFORREPLYONCONFIGCONNECTION_TIMEOUT)"};
  ErrorRow reacting{134411, Cascade,
                    "ZTarnConnectionClient::ReactToEvent() Error  \n\t (ZTARNCONNECTIONCLIENT_REACTTOEVENT)"};
  ErrorRow subscribingToNotifications{
      134413, Cascade,
      "ZTarnConnectionClient::SubscribeToNotifications() Error  \n\t (ZTARNCONNECTIONCLIENT_SUBSCRIBETONOTIFICATIONS)"};
  ErrorRow emittingMessage{134414, Cascade,
                           "ZTarnConnectionClient::EmitMessage() Error  \n\t (ZTARNCONNECTIONCLIENT_EMITMESSAGE)"};
  ErrorRow queueingAction{134415, Cascade,
                          "ZTarnConnectionClient::QueueAction*() Error  \n\t (ZTARNCONNECTIONCLIENT_QUEUEACTION)"};
  ErrorRow joining{
      134416, Cascade,
      "ZTarnConnectionClient::JoinMeasurementRun() Error  \n\t (ZTARNCONNECTIONCLIENT_JOINMEASUREMENTRUN)"};
  ErrorRow subscribingToGroup{134417, Cascade,
                              "ZTarnConnectionClient::SubscribeToOutputChannelGroup() Error  \n\t "
                              "(ZTARNCONNECTIONCLIENT_SUBSCRIBETOOUTPUTCHANNELGROUP)"};
  ErrorRow unsubscribingFromGroup{134418, Cascade,
                                  "ZTarnConnectionClient::UnsubscribeFromOutputChannelGroup() Error  \n\t "
                                  "(ZTARNCONNECTIONCLIENT_UNSUBSCRIBEFROMOUTPUTCHANNELGROUP)"};
  ErrorRow subscribingToFeedback{134419, Cascade,
                                 "ZTarnConnectionClient::SubscribeToFeedbackChannel() Error  \n\t "
                                 "(ZTARNCONNECTIONCLIENT_SUBSCRIBETOFEEDBACKCHANNEL)"};
  ErrorRow unsubscribingFromFeedback{134420, Cascade,
                                     "ZTarnConnectionClient::UnsubscribeFromFeedbackChannel() Error  \n\t "
                                     "(ZTARNCONNECTIONCLIENT_UNSUBSCRIBEFROMFEEDBACKCHANNEL)"};
  ErrorRow dumpingLogs{134421, Cascade,
                       "ZTarnConnectionClient::DumpCoreLogs() Error  \n\t (ZTARNCONNECTIONCLIENT_DUMPCORELOGS)"};
  ErrorRow notConnected{
      134422, Root,
      "ZTarnConnectionClient::*() Error  \n\t Not connected to a Tarn server. (ZTARNCONNECTIONCLIENT_NOTCONNECTED)"};
  ErrorRow notConnecting{134423, Root,
                         "ZTarnConnectionClient::*() Error  \n\t Not connected to the Tarn configuration connection. "
                         "(ZTARNCONNECTIONCLIENT_NOTCONNECTING)"};
  ErrorRow negotiating{
      134424, Cascade,
      "ZTarnConnectionClient::NegotiateConnection() Error  \n\t (ZTARNCONNECTIONCLIENT_NEGOTIATECONNECTION)"};
  ErrorRow establishing{
      134425, Cascade,
      "ZTarnConnectionClient::OnConnectionEstablished() Error  \n\t (ZTARNCONNECTIONCLIENT_ONCONNECTIONESTABLISHED)"};
  ErrorRow timedOut{134426, Root,
                    "ZTarnConnectionClient::ConnectToServer() Error  \n\t Timeout connecting to server. "
                    "(ZTARNCONNECTIONCLIENT_CONNECTTOSERVER_TIMEOUT)"};
  ErrorRow illegalTransition{134500, Root,
                             "ZTarnConnectionClientState::TransitionTo() Error  \n\t State transition illegal. "
                             "(ZTARNCONNECTIONCLIENTSTATE_ILLEGALTRANSITION)"};
  ErrorRow openingDiscovery{134501, Cascade,
                            "ZTarnConnectionClientState::OpenConfigurationConnection() Error  \n\t "
                            "(ZTARNCONNECTIONCLIENTSTATE_OPENCONFIGURATIONCONNECTION)"};
  ErrorRow openingConnection{134502, Cascade,
                             "ZTarnConnectionClientState::OpenClientServerConnection() Error  \n\t "
                             "(ZTARNCONNECTIONCLIENTSTATE_OPENCLIENTSERVERCONNECTION)"};
  ErrorRow reactingToPending{
      134503, Cascade,
      "ZTarnConnectionClientState::ReactToAllPendingEventsOnClientServerConnection() Error  \n\t "
      "(ZTARNCONNECTIONCLIENTSTATE_REACTTOALLPENDINGEVENTSONCLIENTSERVERCONNECTION)"};
  ErrorRow handlingEventsWhileConnecting{134700, Cascade,
                                         "ZTarnConnectionClientStateConnecting::HandleEvents() Error  \n\t "
                                         "(ZTARNCONNECTIONCLIENTSTATECONNECTING_HANDLEEVENTS)"};
  ErrorRow handlingEventsWhileConnected{134800, Cascade,
                                        "ZTarnConnectionClientStateConnected::HandleEvents() Error  \n\t "
                                        "(ZTARNCONNECTIONCLIENTSTATECONNECTED_HANDLEEVENTS)"};
} clientError;
