#pragma once

#include "core/Action.h"

// By these numbers the log knows the classes of the server and what they do; ServerErrors.cpp names them.

namespace server_trace {
inline constexpr int id = 1320;
enum Method {
  CancelSubscriptions = 3,
  GrantMeasurementHandle,
  RevokeMeasurementHandle,
  ConnectAll,
  AddClient,
  ReplyToRequest = 9,
  OnCoreStateChange,
  OnMeasurementRunStart,
  OnMeasurementRunEnd,
  OnEventNotification,
  OnOutputChannelGroupCycleBlock,
  OnFeedbackMessage,
  QueueGlobalActionEnumerate,
  QueueGlobalActionDescribe,
  QueueGlobalActionInitialise,
  QueueGlobalActionResume,
  QueueGlobalActionDisable,
  QueueGlobalActionShutdown,
  QueueInputActionArm,
  QueueInputActionStart,
  QueueInputActionSample,
  QueueInputActionStop,
  QueueInputActionDisarm,
  QueueOutputActionStart,
  QueueOutputActionSample,
  QueueOutputActionStop,
  SubscribeToNotifications,
  SubscribeToOutputChannelGroup,
  UnsubscribeFromOutputChannelGroup,
  SubscribeToFeedbackChannel,
  UnsubscribeFromFeedbackChannel,
  EmitMessage,
  JoinMeasurementRun,
  DoCoreDump,
  QueueGlobalActionKill = 39,
  QueueGlobalActionRemoteUpdate
};
}  // namespace server_trace

namespace discovery_trace {
inline constexpr int id = 1321;  // its points are those of echo_trace
}  // namespace discovery_trace

namespace output_device_trace {
inline constexpr int id = 1330;
enum Method {
  ClearSettings = 1,
  CommonInitialise,
  SendChannelGroupCycleBlock,
  GetOutputChannel,
  DefineImplicitOutputChannel = 6
};
}  // namespace output_device_trace

namespace session_trace {
inline constexpr int id = 1343;
enum Method {
  CloseConnection = 1,
  ConnectToClient,
  GrantMeasurementHandle = 4,
  ReactToEvent,
  ReplyToRequest,
  RevokeMeasurementHandle,
  SendEventNotification,
  SendFeedbackMessage,
  SendOutputChannelGroupCycleBlock,
  SendStateChange,
  OnControlMessage = 51,
  OnDisconnectMessage,
  OnJoinMeasurementRunMessage,
  OnQueueGlobalActionDescribeMessage,
  OnQueueGlobalActionDisableMessage,
  OnQueueGlobalActionEnumerateMessage,
  OnQueueGlobalActionInitialiseMessage,
  OnQueueGlobalActionResumeMessage,
  OnQueueGlobalActionShutdownMessage,
  OnQueueInputActionArmMessage,
  OnQueueInputActionDisarmMessage,
  OnQueueInputActionSampleMessage,
  OnQueueInputActionStartMessage,
  OnQueueInputActionStopMessage,
  OnQueueOutputActionSampleMessage,
  OnQueueOutputActionStartMessage,
  OnQueueOutputActionStopMessage,
  OnSubscribeToFeedbackChannelMessage,
  OnSubscribeToNotificationsMessage,
  OnSubscribeToOutputChannelGroupMessage,
  OnDumpLogMessage,
  OnQueueGlobalActionKillMessage,
  OnLaunchFtToolMessage
};
}  // namespace session_trace

namespace acceptor_trace {
inline constexpr int id = 1351;
enum Method { CheckAcceptable = 9 };
}  // namespace acceptor_trace

// What the server and the session log of a client's request for an action.
struct ActionTrace {
  server_trace::Method server;
  session_trace::Method session;
};
constexpr ActionTrace TraceOf(ActionKind kind) {
  switch (kind) {
    case ActionKind::Enumerate:
      return {server_trace::QueueGlobalActionEnumerate, session_trace::OnQueueGlobalActionEnumerateMessage};
    case ActionKind::Describe:
      return {server_trace::QueueGlobalActionDescribe, session_trace::OnQueueGlobalActionDescribeMessage};
    case ActionKind::Initialise:
      return {server_trace::QueueGlobalActionInitialise, session_trace::OnQueueGlobalActionInitialiseMessage};
    case ActionKind::Resume:
      return {server_trace::QueueGlobalActionResume, session_trace::OnQueueGlobalActionResumeMessage};
    case ActionKind::Disable:
      return {server_trace::QueueGlobalActionDisable, session_trace::OnQueueGlobalActionDisableMessage};
    case ActionKind::Shutdown:
      return {server_trace::QueueGlobalActionShutdown, session_trace::OnQueueGlobalActionShutdownMessage};
    case ActionKind::Kill: return {server_trace::QueueGlobalActionKill, session_trace::OnQueueGlobalActionKillMessage};
    case ActionKind::Arm: return {server_trace::QueueInputActionArm, session_trace::OnQueueInputActionArmMessage};
    case ActionKind::Start: return {server_trace::QueueInputActionStart, session_trace::OnQueueInputActionStartMessage};
    case ActionKind::Sample:
      return {server_trace::QueueInputActionSample, session_trace::OnQueueInputActionSampleMessage};
    case ActionKind::Stop: return {server_trace::QueueInputActionStop, session_trace::OnQueueInputActionStopMessage};
    case ActionKind::Disarm:
      return {server_trace::QueueInputActionDisarm, session_trace::OnQueueInputActionDisarmMessage};
    case ActionKind::GroupStart:
      return {server_trace::QueueOutputActionStart, session_trace::OnQueueOutputActionStartMessage};
    case ActionKind::GroupSample:
      return {server_trace::QueueOutputActionSample, session_trace::OnQueueOutputActionSampleMessage};
    case ActionKind::GroupStop:
      return {server_trace::QueueOutputActionStop, session_trace::OnQueueOutputActionStopMessage};
    default: return {server_trace::QueueGlobalActionRemoteUpdate, session_trace::OnLaunchFtToolMessage};
  }
}
