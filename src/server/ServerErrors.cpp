// What can go wrong in the server, and the names under which the log shows it.

#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {132000, Cascade, "ZTarnServer::AddClient() Error  \n\t  (ZTARNSERVER_ADDCLIENT)"},
    {132003, Cascade, "ZTarnServer::ReplyToRequest() Error  \n\t  (ZTARNSERVER_REPLYTOREQUEST)"},
    {132004, Cascade, "ZTarnServer::EmitMessage() Error  \n\t  (ZTARNSERVER_EMITMESSAGE)"},
    {132005, Root,
     "ZTarnServer::EmitMessage() Error  \n\t Invalid measurement handle. (ZTARNSERVER_EMITMESSAGE_INVALIDHANDLE)"},
    {132006, Cascade, "ZTarnServer::QueueAction*() Error  \n\t  (ZTARNSERVER_QUEUEACTION)"},
    {132007, Root,
     "ZTarnServer::QueueAction*() Error  \n\t Invalid measurement handle. (ZTARNSERVER_QUEUEACTION_INVALIDHANDLE)"},
    {132008, Cascade, "ZTarnServer::HandleEvents() Error  \n\t  (ZTARNSERVER_HANDLEEVENTS)"},
    {132011, Cascade,
     "ZTarnServer::OnOutputChannelGroupCycleBlock() Error  \n\t  (ZTARNSERVER_ONOUTPUTCHANNELGROUPCYCLEBLOCK)"},
    {132012, Root,
     "ZTarnServer::OnFeedbackMessage() Error  \n\t No measurement run in progress. "
     "(ZTARNSERVER_ONFEEDBACKMESSAGE_NOMEASUREMENTID)"},
    {132013, Cascade, "ZTarnServer::GrantMeasurementHandle() Error  \n\t  (ZTARNSERVER_GRANTMEASUREMENTHANDLE)"},
    {132014, Cascade, "ZTarnServer::RevokeMeasurementHandle() Error  \n\t  (ZTARNSERVER_REVOKEMEASUREMENTHANDLE)"},
    {132015, Cascade,
     "ZTarnServer::GrantMeasurementHandle() Error  \n\t No measurement run in progress, or Tarn control driver not "
     "enabled in current measurement run. (ZTARNSERVER_GRANTMEASUREMENTHANDLE_NOMEASUREMENTID)"},
    {132016, Root,
     "ZTarnServer::JoinMeasurementRun() Error  \n\t Cannot join measurement run. No measurement run in progress, "
     "measurement run not started through Tarn interface, or Tarn control driver not enabled. "
     "(ZTARNSERVER_JOINMEASUREMENTRUN_NORUN)"},
    {132017, Cascade, "ZTarnServer::JoinMeasurementRun() Error  \n\t  (ZTARNSERVER_JOINMEASUREMENTRUN)"},
    {132019, Root,
     "ZTarnServer::SubscribeToOutputChannelGroup() Error  \n\t Format descriptor not supported. "
     "(ZTARNSERVER_SUBSCRIBETOOUTPUTCHANNELGROUP_FORMAT)"},
    {132020, Root,
     "ZTarnServer::SubscribeToOutputChannelGroup() Error  \n\t Client is already subscribed to this output channel "
     "group for this measurement run. (ZTARNSERVER_SUBSCRIBETOOUTPUTCHANNELGROUP_ALREADYSUBSCRIBED)"},
    {132021, Root,
     "ZTarnServer::UnsubscribeFromOutputChannelGroup() Error  \n\t Client is not subscribed to this output channel "
     "group for this measurement run. (ZTARNSERVER_UNSUBSCRIBEFROMOUTPUTCHANNELGROUP_NOTSUBSCRIBED)"},
    {132022, Root,
     "ZTarnServer::SubscribeToFeedbackChannel() Error  \n\t Client is already subscribed to this feedback channel for "
     "this measurement run. (ZTARNSERVER_SUBSCRIBETOFEEDBACKCHANNEL_ALREADYSUBSCRIBED)"},
    {132023, Root,
     "ZTarnServer::UnsubscribeFromFeedbackChannel() Error  \n\t Client is not subscribed to this feedback channel for "
     "this measurement run. (ZTARNSERVER_UNSUBSCRIBEFROMFEEDBACKCHANNEL_NOTSUBSCRIBED)"},
    {132026, Cascade, "ZTarnServer::ConnectAll() Error  \n\t  (ZTARNSERVER_CONNECTALL)"},
    {132027, Root,
     "ZTarnServer::ConnectAll() Error  \n\t A control device has already registered. "
     "(ZTARNSERVER_CONNECTALL_ALREADYREGISTERED)"},
    {132028, Root, "ZTarnServer::*() Error  \n\t Tarn control driver not available. (ZTARNSERVER_NOCONTROLDEVICE)"},
    {132029, Root,
     "ZTarnServer::IsAcceptable() Error  \n\t Protocol version not supported. "
     "(ZTARNSERVER_ISACCEPTABLE_UNSUPPORTEDPROTOCOLVERSION)"},
    {132030, Cascade, "ZTarnServer::IsAcceptable() Error  \n\t Intent. (ZTARNSERVER_ISACCEPTABLE_INTENT)"},
    {135112, Cascade, "ZTarnAcceptor::CheckAcceptable() Error  \n\t (ZTARNACCEPTOR_CHECKACCEPTABLE)"},

    {132100, Cascade, "ZTarnConfiguration::ReactToEvent(): Error  \n\t (ZTARNCONFIGURATION_REACTTOEVENT)"},
    {132101, Cascade, "ZTarnConfiguration::GenerateEvent(): Error  \n\t (ZTARNCONFIGURATION_GENERATEEVENT)"},
    {132102, Cascade,
     "ZTarnConfiguration::ReactToAllPendingEvents(): Error  \n\t (ZTARNCONFIGURATION_ERROR_REACTTOALLPENDINGEVENTS)"},
    {132103, Cascade,
     "ZTarnConfiguration::WaitForReplyOnConfigConnection(): Error  \n\t "
     "(ZTARNCONFIGURATION_WAITFORREPLYONCONFIGCONNECTION)"},
    {132104, Cascade,
     "ZTarnConfiguration::TestNetworkConnection(): Error  \n\t (ZTARNCONFIGURATION_TESTNETWORKCONNECTION)"},
    {132105, Cascade,
     "ZTarnConfiguration::HandleConnectionReset(): Error  \n\t (ZTARNCONFIGURATION_HANDLECONNECTIONRESET)"},
    {132109, Root,
     "ZTarnConfiguration::OpenSockets(): Error  \n\t Sockets are already opened. "
     "(ZTARNCONFIGURATION_OPENSOCKETS_ALREADYOPEN)"},
    {132110, Root,
     "ZTarnConfiguration::OpenSockets(): Error  \n\t Construction of config connection failed. "
     "(ZTARNCONFIGURATION_OPENSOCKETS_CONFIGCONNECTION)"},
    {132111, Cascade,
     "ZTarnConfiguration::OpenSockets(): Error  \n\t (ZTARNCONFIGURATION_OPENSOCKETS_CONFIGCONNECTION_NOK)"},
    {132112, Root,
     "ZTarnConfiguration::OpenSockets(): Error  \n\t Construction of configuration MessageEventHandler failed. "
     "(ZOSTRADRIVERPROCESS_OPENSOCKETS_CONFIGMESSAGEEVENTHANDLER)"},
    {132113, Root,
     "ZTarnConfiguration::ReactToAllPendingEvents(): Error  \n\t No connection. "
     "(ZTARNCONFIGURATION_REACTTOALLPENDINGEVENTS_NOCONNECTION)"},
    {132114, Cascade,
     "ZTarnConfiguration::HandleClientRequests(): Error  \n\t (ZTARNCONFIGURATION_HANDLECLIENTREQUESTS)"},
    {132115, Cascade,
     "ZTarnConfiguration::HandleClientRequestVersion1(): Error  \n\t (ZTARNCONFIGURATION_HANDLECLIENTREQUESTVERSION1)"},
    {132116, Cascade,
     "ZTarnConfiguration::HandleClientRequestVersion2(): Error  \n\t (ZTARNCONFIGURATION_HANDLECLIENTREQUESTVERSION2)"},
    {132117, Root,
     "ZTarnConfiguration::OnEchoRequest(): Error  \n\t The XML in the EchoRequest message is incorrect. "
     "(ZTARNCONFIGURATION_ONECHOREQUEST_MALFORMEDECHOREQUEST)"},
    {132118, Cascade, "ZTarnConfiguration::OnEchoRequest(): Error  \n\t (ZTARNCONFIGURATION_ONECHOREQUEST)"},
    {132119, Root,
     "ZTarnConfiguration::OnEchoRoute(): Error  \n\t The XML in the EchoRoute message is incorrect. "
     "(ZTARNCONFIGURATION_ONECHOROUTE_MALFORMEDECHOROUTE)"},
    {132120, Cascade, "ZTarnConfiguration::OnEchoRoute(): Error  \n\t (ZTARNCONFIGURATION_ONECHOROUTE)"},
    {132121, Root,
     "ZTarnConfiguration::OnEchoRoute(): Error  \n\t The version advertised in the EchoRoute message is not supported. "
     "(ZTARNCONFIGURATION_ONECHOROUTE_UNSUPPORTEDVERSION)"},
    {132122, Cascade,
     "ZTarnConfiguration::OnEchoRouteVersion2(): Error  \n\t (ZTARNCONFIGURATION_ONECHOROUTEVERSION2)"},
    {132123, Root,
     "ZTarnConfiguration::OnEchoRouteVersion2(): Error  \n\t The XML in the EchoRoute message is incorrect. "
     "(ZTARNCONFIGURATION_ONECHOROUTEVERSION2_MALFORMEDXML)"},
    {132124, Cascade, "ZTarnConfiguration::AddRoute(): Error  \n\t (ZTARNCONFIGURATION_ADDROUTE)"},
    {134200, Cascade,
     "ZNetObjectTarnConfig::ZNetObjectTarnConfig(): Error  \n\t (ZNETOBJECTTARNCONFIG_OPENING_SOCKET)"},

    {134300, Cascade, "ZTarnConnectionServer::HandleEvents(): Error \n \t (ZTARNCONNECTIONSERVER_HANDLEEVENTS)"},
    {134301, Root,
     "ZTarnConnectionServer::ConnectToClient(): Error \n \t Server is already connected. "
     "(ZTARNCONNECTIONSERVER_CONNECTTOCLIENT_ALREADYCONNECTED)"},
    {134302, Root,
     "ZTarnConnectionServer::ConnectToClient(): Error \n \t No sockets to accept connection on. "
     "(ZTARNCONNECTIONSERVER_CONNECTTOCLIENT_NOSOCKETS)"},
    {134306, Cascade,
     "ZTarnConnectionServer::DisconnectFromClient(): Error \n \t (ZTARNCONNECTIONSERVER_DISCONNECTFROMCLIENT)"},
    {134307, Cascade, "ZTarnConnectionServer::SendStateChange(): Error \n \t (ZTARNCONNECTIONSERVER_SENDSTATECHANGE)"},
    {134308, Cascade,
     "ZTarnConnectionServer::SendEventNotification(): Error \n \t (ZTARNCONNECTIONSERVER_SENDEVENTNOTIFICATION)"},
    {134309, Cascade,
     "ZTarnConnectionServer::SendOutputChannelGroupCycleBlock(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_SENDOUTPUTCHANNELGROUPCYCLEBLOCK)"},
    {134310, Cascade,
     "ZTarnConnectionServer::SendFeedbackMessage(): Error \n \t (ZTARNCONNECTIONSERVER_SENDFEEDBACKMESSAGE)"},
    {134311, Cascade,
     "ZTarnConnectionServer::GrantMeasurementHandle(): Error \n \t (ZTARNCONNECTIONSERVER_GRANTMEASUREMENTHANDLE)"},
    {134312, Cascade,
     "ZTarnConnectionServer::RevokeMeasurementHandle(): Error \n \t (ZTARNCONNECTIONSERVER_REVOKEMEASUREMENTHANDLE)"},
    {134313, Cascade, "ZTarnConnectionServer::ReplyToRequest(): Error \n \t (ZTARNCONNECTIONSERVER_REPLYTOREQUEST)"},
    {134314, Root,
     "ZTarnConnectionServer::ReplyToRequest(): Error \n \t Duplicate request id detected. "
     "(ZTARNCONNECTIONSERVER_REPLYTOREQUEST_DUPLICATEREQUESTID)"},
    {134315, Cascade, "ZTarnConnectionServer::ReactToEvent(): Error \n \t (ZTARNCONNECTIONSERVER_REACTTOEVENT)"},
    {134316, Cascade,
     "ZTarnConnectionServer::OnDisconnectMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONDISCONNECTMESSAGE)"},
    {134317, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionEnumerateMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONENUMERATEMESSAGE)"},
    {134318, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionDescribeMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONDESCRIBEMESSAGE)"},
    {134319, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionInitialiseMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONINITIALISEMESSAGE)"},
    {134320, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionResumeMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONRESUMEMESSAGE)"},
    {134321, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionDisableMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONDISABLEMESSAGE)"},
    {134322, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionShutdownMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONSHUTDOWNMESSAGE)"},
    {134336, Cascade,
     "ZTarnConnectionServer::OnQueueGlobalActionKillMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEGLOBALACTIONKILLMESSAGE)"},
    {134323, Cascade,
     "ZTarnConnectionServer::OnQueueInputActionArmMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONARMMESSAGE)"},
    {134324, Cascade,
     "ZTarnConnectionServer::OnQueueInputActionStartMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONSTARTMESSAGE)"},
    {134325, Cascade,
     "ZTarnConnectionServer::OnQueueInputActionSampleMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONSAMPLEMESSAGE)"},
    {134326, Cascade,
     "ZTarnConnectionServer::OnQueueInputActionStopMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONSTOPMESSAGE)"},
    {134327, Cascade,
     "ZTarnConnectionServer::OnQueueInputActionDisarmMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEINPUTACTIONDISARMMESSAGE)"},
    {134328, Cascade,
     "ZTarnConnectionServer::OnQueueOutputActionStartMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEOUTPUTACTIONSTARTMESSAGE)"},
    {134329, Cascade,
     "ZTarnConnectionServer::OnQueueOutputActionSampleMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEOUTPUTACTIONSAMPLEMESSAGE)"},
    {134330, Cascade,
     "ZTarnConnectionServer::OnQueueOutputActionStopMessageMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONQUEUEOUTPUTACTIONSTOPMESSAGE)"},
    {134331, Cascade, "ZTarnConnectionServer::EmitMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONCONTROLMESSAGE)"},
    {134332, Cascade,
     "ZTarnConnectionServer::OnJoinMeasurementMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONJOINMEASUREMENTRUNMESSAGE)"},
    {134333, Cascade,
     "ZTarnConnectionServer::OnSubscribeToOutputChannelGroupMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONSUBSCRIBETOOUTPUTCHANNELGROUPMESSAGE)"},
    {134334, Cascade,
     "ZTarnConnectionServer::OnSubscribeToFeedbackChannelMessage(): Error \n \t "
     "(ZTARNCONNECTIONSERVER_ONSUBSCRIBETOFEEDBACKCHANNELMESSAGE)"},
    {134335, Cascade,
     "ZTarnConnectionServer::OnDumpLogMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONDUMPLOGMESSAGE)"},
    {134337, Cascade,
     "ZTarnConnectionServer::OnLaunchFtToolMessage(): Error \n \t (ZTARNCONNECTIONSERVER_ONLAUNCHFTTOOLMESSAGE)"},

    {132400, Cascade, "ZPrivateControlDevice::QueueAction*() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_QUEUEACTION)"},
    {132401, Root,
     "ZPrivateControlDevice::QueueAction*() Error  \n\t Duplicate request id. "
     "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_DUPLICATEREQUESTID)"},
    {132402, Root,
     "ZPrivateControlDevice::QueueAction*() Error  \n\t Cannot instantiate action. "
     "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_NEW)"},
    {132403, Root,
     "ZPrivateControlDevice::QueueAction*() Error  \n\t Action is unavailable in this control device state. "
     "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_UNAVAILABLE)"},
    {132404, Root,
     "ZPrivateControlDevice::QueueAction*() Error  \n\t Cannot initiate action. "
     "(ZCOREPRIVATECONTROLDEVICE_QUEUEACTION_INITIATE)"},
    {132405, Cascade, "ZPrivateControlDevice::Update() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_UPDATE)"},
    {132406, Cascade, "ZPrivateControlDevice::EmitMessage() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_EMITMESSAGE)"},
    {132407, Cascade,
     "ZPrivateControlDevice::CommonHandleEvents() Error  \n\t (ZCOREPRIVATECONTROLDEVICE_COMMONHANDLEEVENTS)"},
    {132600, Cascade,
     "ZPrivateControlDeviceStateIdle::Initialise() Error  \n\t (ZCOREPRIVATECONTROLDEVICESTATEIDLE_INITIALISE)"},
    {132800, Cascade,
     "ZPrivateControlDeviceStateRunning::Initialise() Error  \n\t (ZCOREPRIVATECONTROLDEVICESTATERUNNING_INITIALISE)"},
    {132900, Root,
     "ZPrivateControlDeviceStateError::TransitionTo(ZPrivateControlDeviceStateRunning*) Error  \n\t Not initialised. "
     "(ZCOREPRIVATECONTROLDEVICESTATEERROR_TRANSITIONTO_RUNNING)"},
    {133600, Cascade,
     "ZPrivateFeedbackDevice::SendFeedbackMessage() Error  \n\t  (ZCOREPRIVATEFEEDBACKDEVICE_SENDFEEDBACKMESSAGE)"},
    {133700, Cascade,
     "ZPrivateFeedbackDeviceStateIdle::Initialise() Error  \n\t  (ZCOREPRIVATEFEEDBACKDEVICESTATEIDLE_INITIALISE)"},
    {133900, Cascade,
     "ZPrivateFeedbackDeviceStateRunning::Initialise() Error  \n\t  "
     "(ZCOREPRIVATEFEEDBACKDEVICESTATERUNNING_INITIALISE)"},

    {133000, Root,
     "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Implicit channel group number is illegal. "
     "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ILLEGALGROUP)"},
    {133001, Root,
     "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Data type is illegal for given implicit channel group. "
     "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ILLEGALDATATYPE)"},
    {133002, Root,
     "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Implicit channel number is illegal. "
     "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ILLEGALNUMBER)"},
    {133003, Root,
     "ZPrivateOutputDevice::DefineImplicitOutputChannel() \n\t Channel number is already defined. "
     "(ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_ALREADYDEFINED)"},
    {133004, Root,
     "ZPrivateOutputDevice::GetOutputChannel() \n\t Channel number is illegal. "
     "(ZCOREPRIVATEOUTPUTDEVICE_GETOUTPUTCHANNEL_CHANNELNOTFOUND)"},
    {133005, Root,
     "ZPrivateOutputDevice::GetvalueDataType() \n\t Channel number is illegal. "
     "(ZCOREPRIVATEOUTPUTDEVICE_GETVALUEDATATYPE_CHANNELNOTFOUND)"},
    {133006, Cascade, "ZPrivateOutputDevice::SendValue() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICE_SENDVALUE)"},
    {133007, Root,
     "ZPrivateOutputDevice::SendValue() \n\t Channel number is illegal. "
     "(ZCOREPRIVATEOUTPUTDEVICE_SENDVALUE_CHANNELNOTFOUND)"},
    {133008, Root,
     "ZPrivateOutputDevice::SendValue() \n\t Value type is inconsistent with channel type. "
     "(ZCOREPRIVATEOUTPUTDEVICE_SENDVALUE_INVALIDCHANNELTYPE)"},
    {133009, Cascade,
     "ZPrivateOutputDevice::InitialiseSettings() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE)"},
    {133010, Root,
     "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Settings XML is malformed. "
     "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_MALFORMEDXML)"},
    {133011, Root,
     "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Mandatory XML element is missing in settings. "
     "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_MISSINGELEMENT)"},
    {133012, Root,
     "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Invalid content in settings. "
     "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_INVALIDDATA)"},
    {133013, Root,
     "ZPrivateOutputDevice::CommonInitialise() Error  \n\t Duplicate channel number. "
     "(ZCOREPRIVATEOUTPUTDEVICE_COMMONINITIALISE_DUPLICATECHANNELNUMBER)"},
    {133014, Cascade,
     "ZPrivateOutputDevice::SendChannelGroupCycleBlock() Error  \n\t "
     "(ZCOREPRIVATEOUTPUTDEVICE_SENDCHANNELGROUPCYCLEBLOCK)"},
    {133015, Root,
     "ZPrivateOutputDevice::DefineImplicitOutputChannel() Error  \n\t Device is disabled in the current "
     "initialisation. (ZCOREPRIVATEOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_DISABLED)"},
    {133200, Cascade,
     "ZPrivateOutputDeviceStateIdle::Initialise() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICESTATEIDLE_INITIALISE)"},
    {133201, Cascade,
     "ZPrivateOutputDeviceStateIdle::TransitionTo(Initialised*) Error  \n\t "
     "(ZCOREPRIVATEOUTPUTDEVICESTATEIDLE_TRANSITIONTO_INITIALISED)"},
    {133300, Cascade,
     "ZPrivateOutputDeviceStateInitialised::TransitionTo(Running*) Error  \n\t "
     "(ZCOREPRIVATEOUTPUTDEVICESTATEINITIALISED_TRANSITIONTO_RUNNING)"},
    {133400, Cascade,
     "ZPrivateOutputDeviceStateRunning::Initialise() Error  \n\t (ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_INITIALISE)"},
    {133401, Cascade,
     "ZPrivateOutputDeviceStateRunning::HandleEvents() Error  \n\t "
     "(ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_HANDLEEVENTS)"},
    {133402, Cascade,
     "ZPrivateOutputDeviceStateRunning::TransitionTo(Idle*) Error  \n\t "
     "(ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_TRANSITIONTO_IDLE)"},
    {133403, Cascade,
     "ZPrivateOutputDeviceStateRunning::TransitionTo(Initialised*) Error  \n\t "
     "(ZCOREPRIVATEOUTPUTDEVICESTATERUNNING_TRANSITIONTO_INITIALISED)"}};

constexpr TraceNames names[] = {{1320,
                                 "ZTarnServer",
                                 {{3, "CancelSubscriptions()"},
                                  {4, "GrantMeasurementHandle()"},
                                  {6, "ConnectAll()"},
                                  {7, "AddClient()"},
                                  {9, "ReplyToRequest()"},
                                  {12, "OnMeasurementRunEnd()"},
                                  {30, "SubscribeToNotifications()"},
                                  {31, "SubscribeToOutputChannelGroup()"},
                                  {33, "SubscribeToFeedbackChannel()"},
                                  {36, "JoinMeasurementRun()"}}},
                                {1321,
                                 "ZTarnConfiguration",
                                 {{1, "ReactToEvent()"},
                                  {5, "OpenSockets()"},
                                  {6, "CloseSockets()"},
                                  {9, "TestNetworkConnection()"},
                                  {10, "HandleConnectionReset()"},
                                  {17, "HandleClientRequests(): ignoring unsupported version"}}},
                                {1324, "ZPrivateControlDevice"},
                                {1326, "ZPrivateControlDeviceStateIdle"},
                                {1328, "ZPrivateControlDeviceStateRunning"},
                                {1329, "ZPrivateControlDeviceStateError"},
                                {1330,
                                 "ZPrivateOutputDevice",
                                 {{1, "ClearSettings()"},
                                  {2, "CommonInitialise()"},
                                  {3, "SendChannelGroupCycleBlock()"},
                                  {4, "GetOutputChannel()"},
                                  {6, "DefineImplicitOutputChannel()"}}},
                                {1332, "ZPrivateOutputDeviceStateIdle"},
                                {1333, "ZPrivateOutputDeviceStateInitialised"},
                                {1334, "ZPrivateOutputDeviceStateRunning"},
                                {1336, "ZPrivateFeedbackDevice"},
                                {1337, "ZPrivateFeedbackDeviceStateIdle"},
                                {1339, "ZPrivateFeedbackDeviceStateRunning"},
                                {1342, "ZNetObjectTarnConfig"},
                                {1343, "ZTarnConnectionServer", {{5, "ReactToEvent()"}, {6, "ReplyToRequest()"}}},
                                {1351, "ZTarnAcceptor", {{9, "CheckAcceptable()"}}}};

}  // namespace

extern const Catalogue serverCatalogue{errors, names};
