#pragma once

#include <cstdint>

// The state of a controller or of a camera. Up to ProcessUndefined it is that of its software, which is coming up.
enum class OstraState : std::uint16_t {
  Boot,
  Network,
  Running,
  ProcessError,
  ProcessUndefined,
  Idle,
  Ready,
  Measure,
  MeasureStream,
  Error,
  UnitTest,
  Undefined
};

constexpr bool IsErrorState(OstraState state) {
  return state == OstraState::Error || state == OstraState::ProcessError;
}

// Names stand in documents, texts are for people. A number that is no state counts as Undefined.
const char* GetControllerStateName(OstraState state);  // "ControllerState_ready"
const char* GetControllerStateText(OstraState state);  // "Running-Ready"
const char* GetCameraStateName(OstraState state);      // "OstraCameraState_ready"
const char* GetCameraStateText(OstraState state);
