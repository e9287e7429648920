#pragma once

// By these numbers the log knows a ZTarnConnection and what it does; TarnConnectionErrors.cpp names them.
namespace connection_trace {

inline constexpr int id = 1349;
enum Method {
  ConnectToTarn = 2,
  DisconnectFromTarn,
  VerifyConnection,
  RegisterStateChangeHandler,
  UnregisterStateChangeHandler,
  RegisterEventNotificationHandler,
  UnregisterEventNotificationHandler,
  RegisterCycleHandler,
  UnregisterCycleHandler,
  RegisterFeedbackMessageHandler,
  UnregisterFeedbackMessageHandler,
  SubscribeToOutputChannelGroup,
  UnsubscribeFromOutputChannelGroup,
  SubscribeToFeedbackChannel,
  UnsubscribeFromFeedbackChannel,
  SubscribeToNotifications,
  OnCoreStateChange,
  OnEventNotification,
  OnResult,
  OnResultDocument,
  OnCycle,
  OnFeedbackMessage,
  OnGrantMeasurementHandle,
  OnRevokeMeasurementHandle,
  JoinCurrentMeasurementRun,
  CreateMeasurementHandle,
  QueueEnumerate,
  QueueDescribe,
  QueueInitialise,
  QueueResume,
  QueueDisable,
  QueueShutdown,
  EmitMessage,
  QueueInputArm,
  QueueInputStart,
  QueueInputSample,
  QueueInputStop,
  QueueInputDisarm,
  QueueOutputStart,
  QueueOutputSample,
  QueueOutputStop,
  DumpCoreLogs,
  MergeHandlerLists,
  CleanUpHandlerLists,
  QueueKill,
  QueueRemoteUpdate
};

}  // namespace connection_trace
