/*
 * Gives the failures of the connection's operations a number, a kind and a text, gathered in one
 * constant object whose members the code names when it reports. A Cascade row names only the
 * operation that failed, and goes on top of the error that caused it. A Root row begins a report,
 * and therefore has a sentence that tells the cause. TarnDispatcher gives its Root rows to
 * Raise(), and the source file puts all rows into the catalogue.
 */
#pragma once

#include "foundation/Catalogue.h"

/* A row can stand where an int is wanted: TarnDispatcher passes noResultPending and
   unexpectedResult as int parameters, and picks one of them later. Callers get these numbers as
   return values, so two rows must not share one. From 134902 to 134942 they follow the order of
   the rows without a gap. */
inline constexpr struct ConnectionErrors {
  ErrorRow handlingEvents{134900, Cascade,
                          "ZTarnConnection::HandleEvents() Error  \n\t (ZTARNCONNECTION_HANDLEEVENTS)"};
  ErrorRow connecting{134902, Cascade, "ZTarnConnection::ConnectToTarn() Error  \n\t (ZTARNCONNECTION_CONNECTTOTARN)"};
  ErrorRow disconnecting{134903, Cascade,
                         "ZTarnConnection::DisconnectFromTarn() Error  \n\t (ZTARNCONNECTION_DISCONNECTFROMTARN)"};
  /* What the text calls a function pointer is the pointer to a handler object that the registering
     methods take. The same holds for the other handler rows. */
  ErrorRow stateHandlerTwice{
      134904, Root,
      "ZTarnConnection::RegisterStateChangeHandler() Error  \n\t Function pointer is already registered. "
      "(ZTARNCONNECTION_REGISTERSTATECHANGEHANDLER_ALREADYREGISTERED)"};
  ErrorRow noStateHandler{
      134905, Root,
      "ZTarnConnection::UnregisterStateChangeHandler() Error  \n\t Function pointer is not registered. "
      "(ZTARNCONNECTION_UNREGISTERSTATECHANGEHANDLER_NOTFOUND)"};
  ErrorRow eventHandlerTwice{
      134906, Root,
      "ZTarnConnection::RegisterEventNotificationHandler() Error  \n\t Function pointer is already registered. "
      "(ZTARNCONNECTION_REGISTEREVENTNOTIFICATIONHANDLER_ALREADYREGISTERED)"};
  ErrorRow noEventHandler{
      134907, Root,
      "ZTarnConnection::UnregisterEventNotificationHandler() Error  \n\t Function pointer is not registered. "
      "(ZTARNCONNECTION_UNREGISTEREVENTNOTIFICATIONHANDLER_NOTFOUND)"};
  ErrorRow feedbackHandlerTwice{
      134908, Root,
      "ZTarnConnection::RegisterFeedbackMessageHandler() Error  \n\t Function pointer is already registered. "
      "(ZTARNCONNECTION_REGISTERFEEDBACKMESSAGEHANDLER_ALREADYREGISTERED)"};
  ErrorRow noFeedbackHandler{
      134909, Root,
      "ZTarnConnection::UnregisterFeedbackMessageHandler() Error  \n\t Function pointer is not registered. "
      "(ZTARNCONNECTION_UNREGISTERFEEDBACKMESSAGEHANDLER_NOTFOUND)"};
  /* The dispatcher keeps cycle handlers by measurement handle and group, so a registration belongs
     to one such pair and not to the handler alone. */
  ErrorRow cycleHandlerTwice{
      134910, Root,
      "ZTarnConnection::RegisterCycleHandler() Error  \n\t Function pointer is already registered. "
      "(ZTARNCONNECTION_REGISTERCYCLEHANDLER_ALREADYREGISTERED)"};
  ErrorRow noCycleHandler{134911, Root,
                          "ZTarnConnection::UnregisterCycleHandler() Error  \n\t Function pointer is not registered. "
                          "(ZTARNCONNECTION_UNREGISTERCYCLEHANDLER_NOTFOUND)"};
  ErrorRow subscribingToNotifications{
      134912, Cascade,
      "ZTarnConnection::SubscribeToNotifications() Error  \n\t (ZTARNCONNECTION_SUBSCRIBETONOTIFICATIONS)"};
  /* The queueing rows are for requests that could not be handed over. A request that the server
     carries out without success is reported later, through the failed argument of its result
     handler. */
  ErrorRow queueingEnumerate{134913, Cascade,
                             "ZTarnConnection::QueueEnumerate() Error  \n\t (ZTARNCONNECTION_QUEUEENUMERATE)"};
  ErrorRow queueingDescribe{134914, Cascade,
                            "ZTarnConnection::QueueDescribe() Error  \n\t (ZTARNCONNECTION_QUEUEDESCRIBE)"};
  ErrorRow queueingInitialise{134915, Cascade,
                              "ZTarnConnection::QueueInitialise() Error  \n\t (ZTARNCONNECTION_QUEUEINITIALISE)"};
  ErrorRow queueingResume{134916, Cascade, "ZTarnConnection::QueueResume() Error  \n\t (ZTARNCONNECTION_QUEUERESUME)"};
  ErrorRow queueingDisable{134917, Cascade,
                           "ZTarnConnection::QueueDisable() Error  \n\t (ZTARNCONNECTION_QUEUEDISABLE)"};
  ErrorRow queueingShutdown{134918, Cascade,
                            "ZTarnConnection::QueueShutdown() Error  \n\t (ZTARNCONNECTION_QUEUESHUTDOWN)"};
  ErrorRow queueingArm{134919, Cascade, "ZTarnConnection::QueueInputArm() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTARM)"};
  /* Start, sample and stop exist twice: the rows without Group in their names belong to the
     QueueInput methods, those with Group to the QueueOutput methods, which work on an evaluation
     group. */
  ErrorRow queueingStart{134920, Cascade,
                         "ZTarnConnection::QueueInputStart() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTSTART)"};
  ErrorRow queueingSample{134921, Cascade,
                          "ZTarnConnection::QueueInputSample() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTSAMPLE)"};
  ErrorRow queueingStop{134922, Cascade,
                        "ZTarnConnection::QueueInputStop() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTSTOP)"};
  ErrorRow queueingDisarm{134923, Cascade,
                          "ZTarnConnection::QueueInputDisarm() Error  \n\t (ZTARNCONNECTION_QUEUEINPUTDISARM)"};
  ErrorRow queueingGroupStart{134924, Cascade,
                              "ZTarnConnection::QueueOutputStart() Error  \n\t (ZTARNCONNECTION_QUEUEOUTPUTSTART)"};
  ErrorRow queueingGroupSample{134925, Cascade,
                               "ZTarnConnection::QueueOutputSample() Error  \n\t (ZTARNCONNECTION_QUEUEOUTPUTSAMPLE)"};
  ErrorRow queueingGroupStop{134926, Cascade,
                             "ZTarnConnection::QueueOutputStop() Error  \n\t (ZTARNCONNECTION_QUEUEOUTPUTSTOP)"};
  /* Raised when a result arrives and the list of waiting requests is empty. */
  ErrorRow noResultPending{134927, Root,
                           "ZTarnConnection::OnResult() Error  \n\t No requests are currently pending. "
                           "(ZTARNCONNECTION_ONRESULT_NOPENDINGREQUESTS)"};
  /* Raised when requests are waiting, but the oldest has another id. With 7 and 8 waiting, a
     result for 8 ends here, and both stay in the list. */
  ErrorRow unexpectedResult{
      134928, Root,
      "ZTarnConnection::OnResult() Error  \n\t Received result does not have the expected request id. "
      "(ZTARNCONNECTION_ONRESULT_UNEXPECTED)"};
  /* A join that is still waiting does not prevent this one: a document that does not answer the
     oldest join is looked for among the other document requests, and their list may be empty. */
  ErrorRow noDocumentPending{134929, Root,
                             "ZTarnConnection::OnResultDocument() Error  \n\t No requests are currently pending. "
                             "(ZTARNCONNECTION_ONRESULTDOCUMENT_NOPENDINGREQUESTS)"};
  ErrorRow unexpectedDocument{
      134930, Root,
      "ZTarnConnection::OnResultDocument() Error  \n\t Received result does not have the expected request id. "
      "(ZTARNCONNECTION_ONRESULTDOCUMENT_UNEXPECTED)"};
  ErrorRow joining{
      134931, Cascade,
      "ZTarnConnection::JoinCurrentMeasurementRun() Error  \n\t (ZTARNCONNECTION_JOINCURRENTMEASUREMENTRUN)"};
  /* Taking part in a run rules out joining it; ForgetMeasurementHandle() lifts that without
     telling the server. */
  ErrorRow alreadyJoined{
      134932, Root,
      "ZTarnConnection::JoinCurrentMeasurementRun() Error  \n\t Connection already has a valid measurement handle. "
      "(ZTARNCONNECTION_JOINCURRENTMEASUREMENTRUN_ALREADYJOINED)"};
  ErrorRow emittingMessage{134933, Cascade, "ZTarnConnection::EmitMessage() Error  \n\t (ZTARNCONNECTION_EMITMESSAGE)"};
  /* The dispatcher holds a handle from the server's grant until it is revoked or the connection
     ends. */
  ErrorRow noRun{134934, Root,
                 "ZTarnConnection::CreateMeasurementHandle() Error  \n\t No measurement run in progress. "
                 "(ZTARNCONNECTION_CREATEMEASUREMENTHANDLE_NOMEASUREMENT)"};
  /* Subscribing is called on a ZTarnMeasurementHandle, but its failures carry the name of
     ZTarnConnection, as do those of the other operations of a run. */
  ErrorRow subscribingToGroup{
      134935, Cascade,
      "ZTarnConnection::SubscribeToOutputChannelGroup() Error  \n\t (ZTARNCONNECTION_SUBSCRIBETOOUTPUTCHANNELGROUP)"};
  ErrorRow unsubscribingFromGroup{134936, Cascade,
                                  "ZTarnConnection::UnsubscribeFromOutputChannelGroup() Error  \n\t "
                                  "(ZTARNCONNECTION_UNSUBSCRIBEFROMOUTPUTCHANNELGROUP)"};
  ErrorRow subscribingToFeedback{
      134937, Cascade,
      "ZTarnConnection::SubscribeToFeedbackChannel() Error  \n\t (ZTARNCONNECTION_SUBSCRIBETOFEEDBACKCHANNEL)"};
  ErrorRow unsubscribingFromFeedback{
      134938, Cascade,
      "ZTarnConnection::UnsubscribeFromFeedbackChannel() Error  \n\t (ZTARNCONNECTION_UNSUBSCRIBEFROMFEEDBACKCHANNEL)"};
  /* Covers the request alone: the server sends no answer, so a failure on its side does not show
     up here. */
  ErrorRow dumpingLogs{134939, Cascade, "ZTarnConnection::DumpCoreLogs() Error  \n\t (ZTARNCONNECTION_DUMPCORELOGS)"};
  ErrorRow queueingKill{134940, Cascade, "ZTarnConnection::QueueKill() Error  \n\t (ZTARNCONNECTION_QUEUEKILL)"};
  ErrorRow queueingRemoteUpdate{134941, Cascade,
                                "ZTarnConnection::QueueRemoteUpdate() Error \n\t (TARNCONNECTION_QUEUEREMOTEUPDATE)"};
  /* A cause of its own, hence Root, whereas connecting above is the Cascade row for the same
     method. */
  ErrorRow alreadyConnected{134942, Root,
                            "ZTarnConnection::ConnectToTarn() Error  \n\t Already connected. "
                            "(ZTARNCONNECTION_CONNECTTOTARN_ALREADYCONNECTED)"};
} connectionError;
