/*
 * Joins the error rows of the input interface with the names for its trace output in one
 * catalogue. The first entry names the class, its methods and its states by number, the others
 * name the state classes.
 */
#include "devices/interfaces/InputInterfaceErrors.h"

#include "devices/interfaces/InterfaceTrace.h"

namespace {

constexpr TraceNames names[] = {
    {input_trace::id,
     "ZInputInterface",
     {{input_trace::Arm, "Arm()"},
      {input_trace::Start, "Start()"},
      {input_trace::Sample, "Sample()"},
      {input_trace::Stop, "Stop()"},
      {input_trace::Disarm, "Disarm()"},
      {interface_trace::Resume, "Resume()"},
      {interface_trace::Enumerate, "Enumerate()"},
      {interface_trace::Describe, "Describe()"},
      {interface_trace::Initialise, "Initialise()"},
      {input_trace::Activate, "Activate()"},
      {input_trace::Disable, "Disable()"},
      {input_trace::GetInputChannel, "GetInputChannel()"},
      {input_trace::ChangeState, "ChangeState()"},
      {input_trace::HandleEvents, "HandleEvents()"},
      {input_trace::StartRemoteUpdate, "LaunchFtTool()"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "READY"}, {3, "ARMED"}, {4, "MEASURING"}, {5, "ERROR"}}},
    {1015, "ZInputInterfaceState"},
    {1016, "ZInputInterfaceStateIdle"},
    {1017, "ZInputInterfaceStateInitialised"},
    {1018, "ZInputInterfaceStateReady"},
    {1019, "ZInputInterfaceStateArmed"},
    {1020, "ZInputInterfaceStateMeasuring"},
    {1021, "ZInputInterfaceStateError"}};

}  // namespace

// Without extern, a const object at this level would be visible in this source file only.
extern const Catalogue inputInterfaceCatalogue{inputInterfaceError, names};
