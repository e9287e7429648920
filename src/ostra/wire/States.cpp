/*
 * Turns the state of a controller or camera into its name or its readable text. The four getters
 * share one table through WordsOf, which also catches numbers that are no state.
 */
#include "ostra/wire/States.h"

#include <algorithm>

namespace {

// The rows are found by position, so they must stand in the order of OstraState, one for each
// value. A state added to the enumeration without its row here would shift the words of those
// after it and let Undefined index past the end. The texts of controller and camera differ in the
// two error rows, so one column cannot stand in for the other.
constexpr struct Words {
  const char *controllerName, *controllerText, *cameraName, *cameraText;
} words[] = {{"ControllerProcessState_boot", "Booting", "OstraCameraProcessState_boot", "Booting"},
             {"ControllerProcessState_network", "Network", "OstraCameraProcessState_network", "Network"},
             {"ControllerProcessState_running", "Running", "OstraCameraProcessState_running", "Running"},
             {"ControllerProcessState_error", "Network Error", "OstraCameraProcessState_error", "Network-Error"},
             {"ControllerProcessState_undefined", "Undefined", "OstraCameraProcessState_undefined", "Undefined"},
             {"ControllerState_idle", "Running-Idle", "OstraCameraState_idle", "Running-Idle"},
             {"ControllerState_ready", "Running-Ready", "OstraCameraState_ready", "Running-Ready"},
             {"ControllerState_measure", "Running-Measure", "OstraCameraState_measure", "Running-Measure"},
             {"ControllerState_measureStream", "Running-Stream", "OstraCameraState_measureStream", "Running-Stream"},
             {"ControllerState_error", "Running-Error", "OstraCameraState_error", "Running-Camera Error"},
             {"ControllerState_unitTest", "Running-Unit Test", "OstraCameraState_unitTest", "Running-Unit Test"},
             {"ControllerState_undefined", "Running-Undefined", "OstraCameraState_undefined", "Running-Undefined"}};

// Limits the number to the last row before it is used as an index. Measure is 7 and gets
// "Running-Measure"; a received 40 becomes 11, the row of Undefined. The enumeration is unsigned,
// so there is no lower bound to check.
const Words& WordsOf(OstraState state) { return words[static_cast<int>(std::min(state, OstraState::Undefined))]; }

}  // namespace

// The getters return string literals, which last as long as the program: the result is never null
// and must not be freed.
const char* GetControllerStateName(OstraState state) { return WordsOf(state).controllerName; }
const char* GetControllerStateText(OstraState state) { return WordsOf(state).controllerText; }
const char* GetCameraStateName(OstraState state) { return WordsOf(state).cameraName; }
const char* GetCameraStateText(OstraState state) { return WordsOf(state).cameraText; }
