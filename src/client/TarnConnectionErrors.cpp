/*
 * Joins what the connection reports, its error rows and the names of its traced methods, into one
 * catalogue. The rows come from connectionError in the header. The names are given here against
 * the numbers of connection_trace, which TarnDispatcher also passes to LogTrace(). Code that
 * reports an error or a trace thus deals in numbers, and the readable text stays in the tables.
 */
#include "client/TarnConnectionErrors.h"
#include "client/ConnectionTrace.h"

namespace {

using namespace connection_trace;
// The single entry holds the number of the class, its name, and a list that pairs method numbers
// with texts. Each pair names its enumerator, so a text keeps its method when the enumeration is
// reordered; a newly traced method needs a pair of its own. The texts do not always match the
// code: TarnDispatcher::OnStateChange() traces as OnCoreStateChange, and operations of
// ZTarnMeasurementHandle, such as EmitMessage(), stand under ZTarnConnection too.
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

// A const object at namespace scope is otherwise visible in its own file alone; extern gives it
// external linkage, so that other files can refer to it. The names above stay private to this
// file, while connectionError is an inline constant, and so the same object wherever its header is
// included.
extern const Catalogue tarnConnectionCatalogue{connectionError, names};
