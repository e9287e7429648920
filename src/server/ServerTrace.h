#pragma once

// By these numbers the log knows the classes of the server and what they do; ServerErrors.cpp names them.

namespace server_trace {
inline constexpr int id = 1320;
enum Method {
  CancelSubscriptions = 3,
  GrantMeasurementHandle,
  ConnectAll = 6,
  AddClient,
  ReplyToRequest = 9,
  OnMeasurementRunEnd = 12,
  SubscribeToNotifications = 30,
  SubscribeToOutputChannelGroup,
  SubscribeToFeedbackChannel = 33,
  JoinMeasurementRun = 36
};
}  // namespace server_trace

namespace discovery_trace {
inline constexpr int id = 1321;  // its points are those of every echo responder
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
enum Method { ReactToEvent = 5, ReplyToRequest };
}  // namespace session_trace

namespace acceptor_trace {
inline constexpr int id = 1351;
enum Method { CheckAcceptable = 9 };
}  // namespace acceptor_trace
