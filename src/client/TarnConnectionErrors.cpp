#include "client/ConnectionTrace.h"
#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {134900, Cascade, "ZTarnConnection::HandleEvents() Error  \n\t (ZTARNCONNECTION_HANDLEEVENTS)"},
    {134902, Cascade, "ZTarnConnection::ConnectToTarn() Error  \n\t (ZTARNCONNECTION_CONNECTTOTARN)"},
    {134903, Cascade, "ZTarnConnection::DisconnectFromTarn() Error  \n\t (ZTARNCONNECTION_DISCONNECTFROMTARN)"},
    {134904, Root,
     "ZTarnConnection::RegisterStateChangeHandler() Error  \n\t Function pointer is already registered. "
     "(ZTARNCONNECTION_REGISTERSTATECHANGEHANDLER_ALREADYREGISTERED)"},
    {134905, Root,
     "ZTarnConnection::UnregisterStateChangeHandler() Error  \n\t Function pointer is not registered. "
     "(ZTARNCONNECTION_UNREGISTERSTATECHANGEHANDLER_NOTFOUND)"},
    {134906, Root,
     "ZTarnConnection::RegisterEventNotificationHandler() Error  \n\t Function pointer is already registered. "
     "(ZTARNCONNECTION_REGISTEREVENTNOTIFICATIONHANDLER_ALREADYREGISTERED)"},
    {134907, Root,
     "ZTarnConnection::UnregisterEventNotificationHandler() Error  \n\t Function pointer is not registered. "
     "(ZTARNCONNECTION_UNREGISTEREVENTNOTIFICATIONHANDLER_NOTFOUND)"},
    {134908, Root,
     "ZTarnConnection::RegisterFeedbackMessageHandler() Error  \n\t Function pointer is already registered. "
     "(ZTARNCONNECTION_REGISTERFEEDBACKMESSAGEHANDLER_ALREADYREGISTERED)"},
    {134909, Root,
     "ZTarnConnection::UnregisterFeedbackMessageHandler() Error  \n\t Function pointer is not registered. "
     "(ZTARNCONNECTION_UNREGISTERFEEDBACKMESSAGEHANDLER_NOTFOUND)"},
    {134910, Root,
     "ZTarnConnection::RegisterCycleHandler() Error  \n\t Function pointer is already registered. "
     "(ZTARNCONNECTION_REGISTERCYCLEHANDLER_ALREADYREGISTERED)"},
    {134911, Root,
     "ZTarnConnection::UnregisterCycleHandler() Error  \n\t Function pointer is not registered. "
     "(ZTARNCONNECTION_UNREGISTERCYCLEHANDLER_NOTFOUND)"},
    {134912, Cascade,
     "ZTarnConnection::SubscribeToNotifications() Error  \n\t (ZTARNCONNECTION_SUBSCRIBETONOTIFICATIONS)"},
    {134913, Cascade, "ZTarnConnection::QueueEnumerate() Error  \n\t (ZTARNCONNECTION_QUEUEENUMERATE)"},
    {134914, Cascade, "ZTarnConnection::QueueDescribe() Error  \n\t (ZTARNCONNECTION_QUEUEDESCRIBE)"},
    {134915, Cascade, "ZTarnConnection::QueueInitialise() Error  \n\t (ZTARNCONNECTION_QUEUEINITIALISE)"},
    {134916, Cascade, "ZTarnConnection::QueueResume() Error  \n\t (ZTARNCONNECTION_QUEUERESUME)"},
    {134917, Cascade, "ZTarnConnection::QueueDisable() Error  \n\t (ZTARNCONNECTION_QUEUEDISABLE)"},
    {134918, Cascade, "ZTarnConnection::QueueShutdown() Error  \n\t (ZTARNCONNECTION_QUEUESHUTDOWN)"},
    {134919, Cascade, "ZTarnConnection::QueueInputArm() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTARM)"},
    {134920, Cascade, "ZTarnConnection::QueueInputStart() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTSTART)"},
    {134921, Cascade, "ZTarnConnection::QueueInputSample() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTSAMPLE)"},
    {134922, Cascade, "ZTarnConnection::QueueInputStop() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTSTOP)"},
    {134923, Cascade, "ZTarnConnection::QueueInputDisarm() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTDISARM)"},
    {134924, Cascade, "ZTarnConnection::QueueOutputStart() Error  \n\t (ZTARNCONNECTION_QUEUEOUTPUTSTART)"},
    {134925, Cascade, "ZTarnConnection::QueueOutputSample() Error  \n\t (ZTARNCONNECTION_QUEUEOUTPUTSAMPLE)"},
    {134926, Cascade, "ZTarnConnection::QueueOutputStop() Error  \n\t (ZTARNCONNECTION_QUEUEOUTPUTSTOP)"},
    {134927, Root,
     "ZTarnConnection::OnResult() Error  \n\t No requests are currently pending. "
     "(ZTARNCONNECTION_ONRESULT_NOPENDINGREQUESTS)"},
    {134928, Root,
     "ZTarnConnection::OnResult() Error  \n\t Received result does not have the expected request id. "
     "(ZTARNCONNECTION_ONRESULT_UNEXPECTED)"},
    {134929, Root,
     "ZTarnConnection::OnResultDocument() Error  \n\t No requests are currently pending. "
     "(ZTARNCONNECTION_ONRESULTDOCUMENT_NOPENDINGREQUESTS)"},
    {134930, Root,
     "ZTarnConnection::OnResultDocument() Error  \n\t Received result does not have the expected request id. "
     "(ZTARNCONNECTION_ONRESULTDOCUMENT_UNEXPECTED)"},
    {134931, Cascade,
     "ZTarnConnection::JoinCurrentMeasurementRun() Error  \n\t (ZTARNCONNECTION_JOINCURRENTMEASUREMENTRUN)"},
    {134932, Root,
     "ZTarnConnection::JoinCurrentMeasurementRun() Error  \n\t Connection already has a valid measurement handle. "
     "(ZTARNCONNECTION_JOINCURRENTMEASUREMENTRUN_ALREADYJOINED)"},
    {134933, Cascade, "ZTarnConnection::EmitMessage() Error  \n\t (ZTARNCONNECTION_EMITMESSAGE)"},
    {134934, Root,
     "ZTarnConnection::CreateMeasurementHandle() Error  \n\t No measurement run in progress. "
     "(ZTARNCONNECTION_CREATEMEASUREMENTHANDLE_NOMEASUREMENT)"},
    {134935, Cascade,
     "ZTarnConnection::SubscribeToOutputChannelGroup() Error  \n\t (ZTARNCONNECTION_SUBSCRIBETOOUTPUTCHANNELGROUP)"},
    {134936, Cascade,
     "ZTarnConnection::UnsubscribeFromOutputChannelGroup() Error  \n\t "
     "(ZTARNCONNECTION_UNSUBSCRIBEFROMOUTPUTCHANNELGROUP)"},
    {134937, Cascade,
     "ZTarnConnection::SubscribeToFeedbackChannel() Error  \n\t (ZTARNCONNECTION_SUBSCRIBETOFEEDBACKCHANNEL)"},
    {134938, Cascade,
     "ZTarnConnection::UnsubscribeFromFeedbackChannel() Error  \n\t (ZTARNCONNECTION_UNSUBSCRIBEFROMFEEDBACKCHANNEL)"},
    {134939, Cascade, "ZTarnConnection::DumpCoreLogs() Error  \n\t (ZTARNCONNECTION_DUMPCORELOGS)"},
    {134940, Cascade, "ZTarnConnection::QueueKill() Error  \n\t (ZTARNCONNECTION_QUEUEKILL)"},
    {134941, Cascade, "ZTarnConnection::QueueRemoteUpdate() Error \n\t (TARNCONNECTION_QUEUEREMOTEUPDATE)"},
    {134942, Root,
     "ZTarnConnection::ConnectToTarn() Error  \n\t Already connected. "
     "(ZTARNCONNECTION_CONNECTTOTARN_ALREADYCONNECTED)"}};

using namespace connection_trace;
constexpr TraceNames names[] = {{id,
                                 "ZTarnConnection",
                                 {{ConnectToTarn, "ConnectToTarn()"},
                                  {DisconnectFromTarn, "DisconnectFromTarn()"},
                                  {VerifyConnection, "VerifyConnection()"},
                                  {RegisterStateChangeHandler, "RegisterStateChangeHandler()"},
                                  {UnregisterStateChangeHandler, "UnregisterStateChangeHandler()"},
                                  {RegisterEventNotificationHandler, "RegisterEventNotificationHandler()"},
                                  {UnregisterEventNotificationHandler, "UnregisterEventNotificationHandler()"},
                                  {RegisterCycleHandler, "RegisterCycleHandler()"},
                                  {UnregisterCycleHandler, "UnregisterCycleHandler()"},
                                  {RegisterFeedbackMessageHandler, "RegisterFeedbackMessageHandler()"},
                                  {UnregisterFeedbackMessageHandler, "UnregisterFeedbackMessageHandler()"},
                                  {SubscribeToOutputChannelGroup, "SubscribeToOutputChannelGroup()"},
                                  {UnsubscribeFromOutputChannelGroup, "UnsubscribeFromOutputChannelGroup()"},
                                  {SubscribeToFeedbackChannel, "SubscribeToFeedbackChannel()"},
                                  {UnsubscribeFromFeedbackChannel, "UnsubscribeFromFeedbackChannel()"},
                                  {SubscribeToNotifications, "SubscribeToNotifications()"},
                                  {OnCoreStateChange, "OnCoreStateChange()"},
                                  {OnEventNotification, "OnEventNotification()"},
                                  {OnResult, "OnResult()"},
                                  {OnResultDocument, "OnResultDocument()"},
                                  {OnCycle, "OnCycle()"},
                                  {OnFeedbackMessage, "OnFeedbackMessage()"},
                                  {OnGrantMeasurementHandle, "OnGrantMeasurementHandle()"},
                                  {OnRevokeMeasurementHandle, "OnRevokeMeasurementHandle()"},
                                  {JoinCurrentMeasurementRun, "JoinCurrentMeasurementRun()"},
                                  {CreateMeasurementHandle, "CreateMeasurementHandle()"},
                                  {QueueEnumerate, "QueueEnumerate()"},
                                  {QueueDescribe, "QueueDescribe()"},
                                  {QueueInitialise, "QueueInitialise()"},
                                  {QueueResume, "QueueResume()"},
                                  {QueueDisable, "QueueDisable()"},
                                  {QueueShutdown, "QueueShutdown()"},
                                  {EmitMessage, "EmitMessage()"},
                                  {QueueInputArm, "QueueInputArm()"},
                                  {QueueInputStart, "QueueInputStart()"},
                                  {QueueInputSample, "QueueInputSample()"},
                                  {QueueInputStop, "QueueInputStop()"},
                                  {QueueInputDisarm, "QueueInputDisarm()"},
                                  {QueueOutputStart, "QueueOutputStart()"},
                                  {QueueOutputSample, "QueueOutputSample()"},
                                  {QueueOutputStop, "QueueOutputStop()"},
                                  {DumpCoreLogs, "DumpCoreLogs()"},
                                  {MergeHandlerLists, "MergeHandlerLists()"},
                                  {CleanUpHandlerLists, "CleanUpHandlerLists()"},
                                  {QueueKill, "QueueKill()"},
                                  {QueueRemoteUpdate, "QueueRemoteUpdate()"}}}};

}  // namespace

extern const Catalogue tarnConnectionCatalogue{errors, names};
