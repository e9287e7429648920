#pragma once

// The numbers of the interfaces and their methods in the log. Their names stand in InputInterfaceErrors.cpp and
// SimpleInterfaceErrors.cpp.

namespace interface_trace {  // what all of them do
enum Method { Resume = 6, Enumerate, Describe, Initialise };
}

namespace input_trace {
inline constexpr int id = 1010;
enum Method {
  Arm = 1,
  Start,
  Sample,
  Stop,
  Disarm,
  Activate = 10,
  Disable,
  GetInputChannel,
  ChangeState,
  HandleEvents = 15,
  StartRemoteUpdate
};
}  // namespace input_trace

namespace simple_trace {
inline constexpr int id = 1011;
enum Method { ChangeState = 1, StartRemoteUpdate, Activate = 10, Disable };
}  // namespace simple_trace

namespace output_trace {
inline constexpr int id = 1012;
enum Method { HandleEvents = 1, DefineImplicitOutputChannel, GetOutputChannel };
}  // namespace output_trace

namespace control_trace {
inline constexpr int id = 1013;
enum Method { HandleEvents = 1, GetControlDevice };
}  // namespace control_trace

namespace feedback_trace {
inline constexpr int id = 1014;
enum Method { HandleEvents = 1, GetFeedbackChannel };
}  // namespace feedback_trace
