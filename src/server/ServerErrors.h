#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ServerErrors {
  struct {
    ErrorRow addingClient{132000, Cascade, "ZTarnServer::AddClient() Error  \n\t  (ZTARNSERVER_ADDCLIENT)"};
    ErrorRow replying{132003, Cascade, "ZTarnServer::ReplyToRequest() Error  \n\t  (ZTARNSERVER_REPLYTOREQUEST)"};
    ErrorRow emittingMessage{132004, Cascade, "ZTarnServer::EmitMessage() Error  \n\t  (ZTARNSERVER_EMITMESSAGE)"};
    ErrorRow badHandleForMessage{
        132005, Root,
        "ZTarnServer::EmitMessage() Error  \n\t Invalid measurement handle. (ZTARNSERVER_EMITMESSAGE_INVALIDHANDLE)"};
    ErrorRow queueingAction{132006, Cascade, "ZTarnServer::QueueAction*() Error  \n\t  (ZTARNSERVER_QUEUEACTION)"};
    ErrorRow badHandleForAction{
        132007, Root,
        "ZTarnServer::QueueAction*() Error  \n\t Invalid measurement handle. (ZTARNSERVER_QUEUEACTION_INVALIDHANDLE)"};
    ErrorRow handlingEvents{132008, Cascade, "ZTarnServer::HandleEvents() Error  \n\t  (ZTARNSERVER_HANDLEEVENTS)"};
    ErrorRow sendingCycles{
        132011, Cascade,
        "ZTarnServer::OnOutputChannelGroupCycleBlock() Error  \n\t  (ZTARNSERVER_ONOUTPUTCHANNELGROUPCYCLEBLOCK)"};
    ErrorRow noRunForFeedback{132012, Root,
                              "ZTarnServer::OnFeedbackMessage() Error  \n\t No measurement run in progress. "
                              "(ZTARNSERVER_ONFEEDBACKMESSAGE_NOMEASUREMENTID)"};
    ErrorRow grantingHandle{132013, Cascade,
                            "ZTarnServer::GrantMeasurementHandle() Error  \n\t  (ZTARNSERVER_GRANTMEASUREMENTHANDLE)"};
    ErrorRow revokingHandle{
        132014, Cascade, "ZTarnServer::RevokeMeasurementHandle() Error  \n\t  (ZTARNSERVER_REVOKEMEASUREMENTHANDLE)"};
    ErrorRow noRunToGrant{
        132015, Cascade,
        "ZTarnServer::GrantMeasurementHandle() Error  \n\t No measurement run in progress, or Tarn control driver not "
        "enabled in current measurement run. (ZTARNSERVER_GRANTMEASUREMENTHANDLE_NOMEASUREMENTID)"};
    ErrorRow noRunToJoin{
        132016, Root,
        "ZTarnServer::JoinMeasurementRun() Error  \n\t Cannot join measurement run. No measurement run in progress, "
        "measurement run not started through Tarn interface, or Tarn control driver not enabled. "
        "(ZTARNSERVER_JOINMEASUREMENTRUN_NORUN)"};
    ErrorRow joining{132017, Cascade,
                     "ZTarnServer::JoinMeasurementRun() Error  \n\t  (ZTARNSERVER_JOINMEASUREMENTRUN)"};
    ErrorRow unsupportedFormat{
        132019, Root,
        "ZTarnServer::SubscribeToOutputChannelGroup() Error  \n\t Format descriptor not supported. "
        "(ZTARNSERVER_SUBSCRIBETOOUTPUTCHANNELGROUP_FORMAT)"};
    ErrorRow groupSubscribedTwice{
        132020, Root,
        "ZTarnServer::SubscribeToOutputChannelGroup() Error  \n\t Client is already subscribed to this output channel "
        "group for this measurement run. (ZTARNSERVER_SUBSCRIBETOOUTPUTCHANNELGROUP_ALREADYSUBSCRIBED)"};
    ErrorRow groupNotSubscribed{
        132021, Root,
        "ZTarnServer::UnsubscribeFromOutputChannelGroup() Error  \n\t Client is not subscribed to this output channel "
        "group for this measurement run. (ZTARNSERVER_UNSUBSCRIBEFROMOUTPUTCHANNELGROUP_NOTSUBSCRIBED)"};
    ErrorRow feedbackSubscribedTwice{
        132022, Root,
        "ZTarnServer::SubscribeToFeedbackChannel() Error  \n\t Client is already subscribed to this feedback channel "
        "for "
        "this measurement run. (ZTARNSERVER_SUBSCRIBETOFEEDBACKCHANNEL_ALREADYSUBSCRIBED)"};
    ErrorRow feedbackNotSubscribed{132023, Root,
                                   "ZTarnServer::UnsubscribeFromFeedbackChannel() Error  \n\t Client is not subscribed "
                                   "to this feedback channel for "
                                   "this measurement run. (ZTARNSERVER_UNSUBSCRIBEFROMFEEDBACKCHANNEL_NOTSUBSCRIBED)"};
    ErrorRow dumping{132025, Cascade, nullptr};
    ErrorRow connectingDevices{132026, Cascade, "ZTarnServer::ConnectAll() Error  \n\t  (ZTARNSERVER_CONNECTALL)"};
    ErrorRow controlDeviceTwice{132027, Root,
                                "ZTarnServer::ConnectAll() Error  \n\t A control device has already registered. "
                                "(ZTARNSERVER_CONNECTALL_ALREADYREGISTERED)"};
    ErrorRow noControlDevice{
        132028, Root, "ZTarnServer::*() Error  \n\t Tarn control driver not available. (ZTARNSERVER_NOCONTROLDEVICE)"};
    ErrorRow unsupportedProtocol{132029, Root,
                                 "ZTarnServer::IsAcceptable() Error  \n\t Protocol version not supported. "
                                 "(ZTARNSERVER_ISACCEPTABLE_UNSUPPORTEDPROTOCOLVERSION)"};
    ErrorRow judgingIntent{132030, Cascade,
                           "ZTarnServer::IsAcceptable() Error  \n\t Intent. (ZTARNSERVER_ISACCEPTABLE_INTENT)"};
  } server;

  struct {
    ErrorRow judgingClient{135112, Cascade,
                           "ZTarnAcceptor::CheckAcceptable() Error  \n\t (ZTARNACCEPTOR_CHECKACCEPTABLE)"};
  } acceptor;

  struct {
    ErrorRow reacting{132100, Cascade,
                      "ZTarnConfiguration::ReactToEvent(): Error  \n\t (ZTARNCONFIGURATION_REACTTOEVENT)"};
    ErrorRow sending{132101, Cascade,
                     "ZTarnConfiguration::GenerateEvent(): Error  \n\t (ZTARNCONFIGURATION_GENERATEEVENT)"};
    ErrorRow reactingToPending{132102, Cascade,
                               "ZTarnConfiguration::ReactToAllPendingEvents(): Error  \n\t "
                               "(ZTARNCONFIGURATION_ERROR_REACTTOALLPENDINGEVENTS)"};
    ErrorRow waitingForReply{132103, Cascade,
                             "ZTarnConfiguration::WaitForReplyOnConfigConnection(): Error  \n\t "
                             "(ZTARNCONFIGURATION_WAITFORREPLYONCONFIGCONNECTION)"};
    ErrorRow testingNetwork{
        132104, Cascade,
        "ZTarnConfiguration::TestNetworkConnection(): Error  \n\t (ZTARNCONFIGURATION_TESTNETWORKCONNECTION)"};
    ErrorRow handlingReset{
        132105, Cascade,
        "ZTarnConfiguration::HandleConnectionReset(): Error  \n\t (ZTARNCONFIGURATION_HANDLECONNECTIONRESET)"};
    ErrorRow alreadyOpen{132109, Root,
                         "ZTarnConfiguration::OpenSockets(): Error  \n\t Sockets are already opened. "
                         "(ZTARNCONFIGURATION_OPENSOCKETS_ALREADYOPEN)"};
    ErrorRow noConnectionMade{
        132110, Root,
        "ZTarnConfiguration::OpenSockets(): Error  \n\t Construction of config connection failed. "
        "(ZTARNCONFIGURATION_OPENSOCKETS_CONFIGCONNECTION)"};
    ErrorRow opening{
        132111, Cascade,
        "ZTarnConfiguration::OpenSockets(): Error  \n\t (ZTARNCONFIGURATION_OPENSOCKETS_CONFIGCONNECTION_NOK)"};
    ErrorRow noEventHandler{
        132112, Root,
        "ZTarnConfiguration::OpenSockets(): Error  \n\t Construction of configuration MessageEventHandler failed. "
        "(ZOSTRADRIVERPROCESS_OPENSOCKETS_CONFIGMESSAGEEVENTHANDLER)"};
    ErrorRow noConnection{132113, Root,
                          "ZTarnConfiguration::ReactToAllPendingEvents(): Error  \n\t No connection. "
                          "(ZTARNCONFIGURATION_REACTTOALLPENDINGEVENTS_NOCONNECTION)"};
    ErrorRow answering{
        132114, Cascade,
        "ZTarnConfiguration::HandleClientRequests(): Error  \n\t (ZTARNCONFIGURATION_HANDLECLIENTREQUESTS)"};
    ErrorRow answeringVersion1{132115, Cascade,
                               "ZTarnConfiguration::HandleClientRequestVersion1(): Error  \n\t "
                               "(ZTARNCONFIGURATION_HANDLECLIENTREQUESTVERSION1)"};
    ErrorRow answeringVersion2{132116, Cascade,
                               "ZTarnConfiguration::HandleClientRequestVersion2(): Error  \n\t "
                               "(ZTARNCONFIGURATION_HANDLECLIENTREQUESTVERSION2)"};
    ErrorRow malformedRequest{
        132117, Root,
        "ZTarnConfiguration::OnEchoRequest(): Error  \n\t The XML in the EchoRequest message is incorrect. "
        "(ZTARNCONFIGURATION_ONECHOREQUEST_MALFORMEDECHOREQUEST)"};
    ErrorRow reactingToRequest{132118, Cascade,
                               "ZTarnConfiguration::OnEchoRequest(): Error  \n\t (ZTARNCONFIGURATION_ONECHOREQUEST)"};
    ErrorRow malformedRoute{
        132119, Root,
        "ZTarnConfiguration::OnEchoRoute(): Error  \n\t The XML in the EchoRoute message is incorrect. "
        "(ZTARNCONFIGURATION_ONECHOROUTE_MALFORMEDECHOROUTE)"};
    ErrorRow reactingToRoute{132120, Cascade,
                             "ZTarnConfiguration::OnEchoRoute(): Error  \n\t (ZTARNCONFIGURATION_ONECHOROUTE)"};
    ErrorRow unsupportedRouteVersion{132121, Root,
                                     "ZTarnConfiguration::OnEchoRoute(): Error  \n\t The version advertised in the "
                                     "EchoRoute message is not supported. "
                                     "(ZTARNCONFIGURATION_ONECHOROUTE_UNSUPPORTEDVERSION)"};
    ErrorRow routingVersion2{
        132122, Cascade,
        "ZTarnConfiguration::OnEchoRouteVersion2(): Error  \n\t (ZTARNCONFIGURATION_ONECHOROUTEVERSION2)"};
    ErrorRow malformedRouteVersion2{
        132123, Root,
        "ZTarnConfiguration::OnEchoRouteVersion2(): Error  \n\t The XML in the EchoRoute message is incorrect. "
        "(ZTARNCONFIGURATION_ONECHOROUTEVERSION2_MALFORMEDXML)"};
    ErrorRow addingRoute{132124, Cascade, "ZTarnConfiguration::AddRoute(): Error  \n\t (ZTARNCONFIGURATION_ADDROUTE)"};
    ErrorRow openingSocket{
        134200, Cascade,
        "ZNetObjectTarnConfig::ZNetObjectTarnConfig(): Error  \n\t (ZNETOBJECTTARNCONFIG_OPENING_SOCKET)"};
  } discovery;

  struct {
    ErrorRow handlingEvents{134300, Cascade,
                            "ZTarnConnectionServer::HandleEvents(): Error \n \t (ZTARNCONNECTIONSERVER_HANDLEEVENTS)"};
    ErrorRow alreadyConnected{134301, Root,
                              "ZTarnConnectionServer::ConnectToClient(): Error \n \t Server is already connected. "
                              "(ZTARNCONNECTIONSERVER_CONNECTTOCLIENT_ALREADYCONNECTED)"};
    ErrorRow noSockets{134302, Root,
                       "ZTarnConnectionServer::ConnectToClient(): Error \n \t No sockets to accept connection on. "
                       "(ZTARNCONNECTIONSERVER_CONNECTTOCLIENT_NOSOCKETS)"};
    ErrorRow disconnecting{
        134306, Cascade,
        "ZTarnConnectionServer::DisconnectFromClient(): Error \n \t (ZTARNCONNECTIONSERVER_DISCONNECTFROMCLIENT)"};
    ErrorRow sendingState{
        134307, Cascade,
        "ZTarnConnectionServer::SendStateChange(): Error \n \t (ZTARNCONNECTIONSERVER_SENDSTATECHANGE)"};
    ErrorRow sendingEvent{
        134308, Cascade,
        "ZTarnConnectionServer::SendEventNotification(): Error \n \t (ZTARNCONNECTIONSERVER_SENDEVENTNOTIFICATION)"};
    ErrorRow sendingCycles{134309, Cascade,
                           "ZTarnConnectionServer::SendOutputChannelGroupCycleBlock(): Error \n \t "
                           "(ZTARNCONNECTIONSERVER_SENDOUTPUTCHANNELGROUPCYCLEBLOCK)"};
    ErrorRow sendingFeedback{
        134310, Cascade,
        "ZTarnConnectionServer::SendFeedbackMessage(): Error \n \t (ZTARNCONNECTIONSERVER_SENDFEEDBACKMESSAGE)"};
    ErrorRow grantingHandle{
        134311, Cascade,
        "ZTarnConnectionServer::GrantMeasurementHandle(): Error \n \t (ZTARNCONNECTIONSERVER_GRANTMEASUREMENTHANDLE)"};
    ErrorRow revokingHandle{134312, Cascade,
                            "ZTarnConnectionServer::RevokeMeasurementHandle(): Error \n \t "
                            "(ZTARNCONNECTIONSERVER_REVOKEMEASUREMENTHANDLE)"};
    ErrorRow replying{134313, Cascade,
                      "ZTarnConnectionServer::ReplyToRequest(): Error \n \t (ZTARNCONNECTIONSERVER_REPLYTOREQUEST)"};
    ErrorRow duplicateRequest{134314, Root,
                              "ZTarnConnectionServer::ReplyToRequest(): Error \n \t Duplicate request id detected. "
                              "(ZTARNCONNECTIONSERVER_REPLYTOREQUEST_DUPLICATEREQUESTID)"};
    ErrorRow reacting{134315, Cascade,
                      "ZTarnConnectionServer::ReactToEvent(): Error \n \t (ZTARNCONNECTIONSERVER_REACTTOEVENT)"};
    ErrorRow reactingToDisconnect{
        134316, Cascade,
        "ZTarnConnectionServer::OnDisconnectMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONDISCONNECTMESSAGE)"};
    ErrorRow queueingEnumerate{134317, Cascade,
                               "ZTarnConnectionServer::OnQueueGlobalActionEnumerateMessageMessage(): Error \n \t "
                               "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONENUMERATEMESSAGE)"};
    ErrorRow queueingDescribe{134318, Cascade,
                              "ZTarnConnectionServer::OnQueueGlobalActionDescribeMessageMessage(): Error \n \t "
                              "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONDESCRIBEMESSAGE)"};
    ErrorRow queueingInitialise{134319, Cascade,
                                "ZTarnConnectionServer::OnQueueGlobalActionInitialiseMessageMessage(): Error \n \t "
                                "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONINITIALISEMESSAGE)"};
    ErrorRow queueingResume{134320, Cascade,
                            "ZTarnConnectionServer::OnQueueGlobalActionResumeMessageMessage(): Error \n \t "
                            "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONRESUMEMESSAGE)"};
    ErrorRow queueingDisable{134321, Cascade,
                             "ZTarnConnectionServer::OnQueueGlobalActionDisableMessageMessage(): Error \n \t "
                             "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONDISABLEMESSAGE)"};
    ErrorRow queueingShutdown{134322, Cascade,
                              "ZTarnConnectionServer::OnQueueGlobalActionShutdownMessageMessage(): Error \n \t "
                              "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONSHUTDOWNMESSAGE)"};
    ErrorRow queueingKill{134336, Cascade,
                          "ZTarnConnectionServer::OnQueueGlobalActionKillMessageMessage(): Error \n \t "
                          "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONKILLMESSAGE)"};
    ErrorRow queueingArm{134323, Cascade,
                         "ZTarnConnectionServer::OnQueueInputActionArmMessageMessage(): Error \n \t "
                         "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONARMMESSAGE)"};
    ErrorRow queueingStart{134324, Cascade,
                           "ZTarnConnectionServer::OnQueueInputActionStartMessageMessage(): Error \n \t "
                           "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONSTARTMESSAGE)"};
    ErrorRow queueingSample{134325, Cascade,
                            "ZTarnConnectionServer::OnQueueInputActionSampleMessageMessage(): Error \n \t "
                            "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONSAMPLEMESSAGE)"};
    ErrorRow queueingStop{134326, Cascade,
                          "ZTarnConnectionServer::OnQueueInputActionStopMessageMessage(): Error \n \t "
                          "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONSTOPMESSAGE)"};
    ErrorRow queueingDisarm{134327, Cascade,
                            "ZTarnConnectionServer::OnQueueInputActionDisarmMessageMessage(): Error \n \t "
                            "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONDISARMMESSAGE)"};
    ErrorRow queueingGroupStart{134328, Cascade,
                                "ZTarnConnectionServer::OnQueueOutputActionStartMessageMessage(): Error \n \t "
                                "(ZTARNCONNECTIONSERVER_ONQUEUEOUTPUTACTIONSTARTMESSAGE)"};
    ErrorRow queueingGroupSample{134329, Cascade,
                                 "ZTarnConnectionServer::OnQueueOutputActionSampleMessageMessage(): Error \n \t "
                                 "(ZTARNCONNECTIONSERVER_ONQUEUEOUTPUTACTIONSAMPLEMESSAGE)"};
    ErrorRow queueingGroupStop{134330, Cascade,
                               "ZTarnConnectionServer::OnQueueOutputActionStopMessageMessage(): Error \n \t "
                               "(ZTARNCONNECTIONSERVER_ONQUEUEOUTPUTACTIONSTOPMESSAGE)"};
    ErrorRow emittingMessage{
        134331, Cascade, "ZTarnConnectionServer::EmitMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONCONTROLMESSAGE)"};
    ErrorRow joining{134332, Cascade,
                     "ZTarnConnectionServer::OnJoinMeasurementMessage(): Error \n \t "
                     "(ZTARNCONNECTIONSERVER_ONJOINMEASUREMENTRUNMESSAGE)"};
    ErrorRow subscribingToGroup{134333, Cascade,
                                "ZTarnConnectionServer::OnSubscribeToOutputChannelGroupMessage(): Error \n \t "
                                "(ZTARNCONNECTIONSERVER_ONSUBSCRIBETOOUTPUTCHANNELGROUPMESSAGE)"};
    ErrorRow subscribingToFeedback{134334, Cascade,
                                   "ZTarnConnectionServer::OnSubscribeToFeedbackChannelMessage(): Error \n \t "
                                   "(ZTARNCONNECTIONSERVER_ONSUBSCRIBETOFEEDBACKCHANNELMESSAGE)"};
    ErrorRow dumping{134335, Cascade,
                     "ZTarnConnectionServer::OnDumpLogMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONDUMPLOGMESSAGE)"};
    ErrorRow updatingRemotely{
        134337, Cascade,
        "ZTarnConnectionServer::OnLaunchFtToolMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONLAUNCHFTTOOLMESSAGE)"};
  } session;

  struct {
    ErrorRow queueingAction{
        132400, Cascade, "ZPrivateControlDevice::QueueAction*() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_QUEUEACTION)"};
    ErrorRow duplicateRequest{132401, Root,
                              "ZPrivateControlDevice::QueueAction*() Error  \n\t Duplicate request id. "
                              "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_DUPLICATEREQUESTID)"};
    ErrorRow cannotCreateAction{132402, Root,
                                "ZPrivateControlDevice::QueueAction*() Error  \n\t Cannot instantiate action. "
                                "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_NEW)"};
    ErrorRow actionUnavailable{
        132403, Root,
        "ZPrivateControlDevice::QueueAction*() Error  \n\t Action is unavailable in this control device state. "
        "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_UNAVAILABLE)"};
    ErrorRow cannotInitiate{132404, Root,
                            "ZPrivateControlDevice::QueueAction*() Error  \n\t Cannot initiate action. "
                            "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_INITIATE)"};
    ErrorRow updating{132405, Cascade,
                      "ZPrivateControlDevice::Update() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_UPDATE)"};
    ErrorRow emittingMessage{
        132406, Cascade, "ZPrivateControlDevice::EmitMessage() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_EMITMESSAGE)"};
    ErrorRow handlingEvents{
        132407, Cascade,
        "ZPrivateControlDevice::CommonHandleEvents() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_COMMONHANDLEEVENTS)"};
    ErrorRow dumping{132408, Cascade, nullptr};
    ErrorRow badDumpName{132409, Root,
                         "ZPrivateControlDevice::DoCoreDump() Error  \n\t The name of the dump is no file name. "
                         "(ZCOREPRIVATECONTROLDEVICE_DOCOREDUMP_BADNAME)"};
    ErrorRow tooManyDumps{132410, Root,
                          "ZPrivateControlDevice::DoCoreDump() Error  \n\t Too many dumps are being written. "
                          "(ZCOREPRIVATECONTROLDEVICE_DOCOREDUMP_TOOMANY)"};
    ErrorRow initialisingIdle{
        132600, Cascade,
        "ZPrivateControlDeviceStateIdle::Initialise() Error  \n\t (ZCOREPRIVATECONTROLDEVICESTATEIDLE_INITIALISE)"};
    ErrorRow initialisingRunning{132800, Cascade,
                                 "ZPrivateControlDeviceStateRunning::Initialise() Error  \n\t "
                                 "(ZCOREPRIVATECONTROLDEVICESTATERUNNING_INITIALISE)"};
    ErrorRow notInitialised{132900, Root,
                            "ZPrivateControlDeviceStateError::TransitionTo(ZPrivateControlDeviceStateRunning*) Error  "
                            "\n\t Not initialised. "
                            "(ZCOREPRIVATECONTROLDEVICESTATEERROR_TRANSITIONTO_RUNNING)"};
  } control;

  struct {
    ErrorRow sending{
        133600, Cascade,
        "ZPrivateFeedbackDevice::SendFeedbackMessage() Error  \n\t  (ZCOREPRIVATEFEEDBACKDEVICE_SENDFEEDBACKMESSAGE)"};
    ErrorRow initialisingIdle{
        133700, Cascade,
        "ZPrivateFeedbackDeviceStateIdle::Initialise() Error  \n\t  (ZCOREPRIVATEFEEDBACKDEVICESTATEIDLE_INITIALISE)"};
    ErrorRow initialisingRunning{133900, Cascade,
                                 "ZPrivateFeedbackDeviceStateRunning::Initialise() Error  \n\t  "
                                 "(ZCOREPRIVATEFEEDBACKDEVICESTATERUNNING_INITIALISE)"};
  } feedback;

  struct {
    ErrorRow illegalGroup{
        133000, Root,
        "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Implicit channel group number is illegal. "
        "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ILLEGALGROUP)"};
    ErrorRow illegalType{133001, Root,
                         "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Data type is illegal for given "
                         "implicit channel group. "
                         "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ILLEGALDATATYPE)"};
    ErrorRow illegalNumber{
        133002, Root,
        "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Implicit channel number is illegal. "
        "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ILLEGALNUMBER)"};
    ErrorRow channelTwice{133003, Root,
                          "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Channel number is already defined. "
                          "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ALREADYDEFINED)"};
    ErrorRow unknownChannel{133004, Root,
                            "ZPrivateOutputDevice::GetOutputChannel() \n\t Channel number is illegal. "
                            "(ZCOREPRIVATEOUTPUTDEVICE_GETOUTPUTCHANNEL_CHANNELNOTFOUND)"};
    ErrorRow unknownChannelForType{133005, Root,
                                   "ZPrivateOutputDevice::GetvalueDataType() \n\t Channel number is illegal. "
                                   "(ZCOREPRIVATEOUTPUTDEVICE_GETVALUEDATATYPE_CHANNELNOTFOUND)"};
    ErrorRow sendingValue{133006, Cascade,
                          "ZPrivateOutputDevice::SendValue() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICE_SENDVALUE)"};
    ErrorRow unknownChannelForValue{133007, Root,
                                    "ZPrivateOutputDevice::SendValue() \n\t Channel number is illegal. "
                                    "(ZCOREPRIVATEOUTPUTDEVICE_SENDVALUE_CHANNELNOTFOUND)"};
    ErrorRow wrongType{133008, Root,
                       "ZPrivateOutputDevice::SendValue() \n\t Value type is inconsistent with channel type. "
                       "(ZCOREPRIVATEOUTPUTDEVICE_SENDVALUE_INVALIDCHANNELTYPE)"};
    ErrorRow readingSettings{
        133009, Cascade,
        "ZPrivateOutputDevice::InitialiseSettings() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE)"};
    ErrorRow malformedSettings{133010, Root,
                               "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Settings XML is malformed. "
                               "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_MALFORMEDXML)"};
    ErrorRow missingElement{
        133011, Root,
        "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Mandatory XML element is missing in settings. "
        "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_MISSINGELEMENT)"};
    ErrorRow invalidContent{133012, Root,
                            "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Invalid content in settings. "
                            "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_INVALIDDATA)"};
    ErrorRow duplicateNumber{133013, Root,
                             "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Duplicate channel number. "
                             "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_DUPLICATECHANNELNUMBER)"};
    ErrorRow sendingCycles{133014, Cascade,
                           "ZPrivateOutputDevice::SendChannelGroupCycleBlock() Error  \n\t "
                           "(ZCOREPRIVATEOUTPUTDEVICE_SENDCHANNELGROUPCYCLEBLOCK)"};
    ErrorRow disabled{
        133015, Root,
        "ZPrivateOutputDevice::DefineImplicitOutputChannel() Error  \n\t Device is disabled in the current "
        "initialisation. (ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_DISABLED)"};
    ErrorRow initialisingIdle{
        133200, Cascade,
        "ZPrivateOutputDeviceStateIdle::Initialise() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICESTATEIDLE_INITIALISE)"};
    ErrorRow configuringIdle{133201, Cascade,
                             "ZPrivateOutputDeviceStateIdle::TransitionTo(Initialised*) Error  \n\t "
                             "(ZCOREPRIVATEOUTPUTDEVICESTATEIDLE_TRANSITIONTO_INITIALISED)"};
    ErrorRow activating{133300, Cascade,
                        "ZPrivateOutputDeviceStateInitialised::TransitionTo(Running*) Error  \n\t "
                        "(ZCOREPRIVATEOUTPUTDEVICESTATEINITIALISED_TRANSITIONTO_RUNNING)"};
    ErrorRow initialisingRunning{
        133400, Cascade,
        "ZPrivateOutputDeviceStateRunning::Initialise() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_INITIALISE)"};
    ErrorRow handlingEvents{133401, Cascade,
                            "ZPrivateOutputDeviceStateRunning::HandleEvents() Error  \n\t "
                            "(ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_HANDLEEVENTS)"};
    ErrorRow disabling{133402, Cascade,
                       "ZPrivateOutputDeviceStateRunning::TransitionTo(Idle*) Error  \n\t "
                       "(ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_TRANSITIONTO_IDLE)"};
    ErrorRow configuringRunning{133403, Cascade,
                                "ZPrivateOutputDeviceStateRunning::TransitionTo(Initialised*) Error  \n\t "
                                "(ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_TRANSITIONTO_INITIALISED)"};
  } output;
} serverError;
