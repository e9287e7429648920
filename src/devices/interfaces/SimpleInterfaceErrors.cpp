/*
 * Joins the error rows of the simple interfaces with the names of their traced methods and states
 * in one catalogue. The table of names stays private to this source, and the catalogue is what
 * other sources link to.
 */
#include "devices/interfaces/SimpleInterfaceErrors.h"

#include "devices/interfaces/InterfaceTrace.h"

namespace {

// The bare numbers are the error codes without their last two digits: 102304 / 100 = 1023, the
// idle state. Those entries give a class name only.
constexpr TraceNames names[] = {
    {simple_trace::id,
     "ZSimpleInterface",
     {{simple_trace::ChangeState, "ChangeState()"},
      {simple_trace::StartRemoteUpdate, "StartRemoteUpdate()"},
      {interface_trace::Resume, "Resume()"},
      {interface_trace::Enumerate, "Enumerate()"},
      {interface_trace::Describe, "Describe()"},
      {interface_trace::Initialise, "Initialise()"},
      {simple_trace::Activate, "Activate()"},
      {simple_trace::Disable, "Disable()"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "RUNNING"}, {3, "ERROR"}}},
    {output_trace::id,
     "ZOutputInterface",
     {{output_trace::HandleEvents, "HandleEvents()"},
      {output_trace::DefineImplicitOutputChannel, "DefineImplicitOutputChannel()"},
      {output_trace::GetOutputChannel, "GetOutputChannel()"}}},
    {control_trace::id,
     "ZControlInterface",
     {{control_trace::HandleEvents, "HandleEvents()"}, {control_trace::GetControlDevice, "GetControlDevice()"}}},
    {feedback_trace::id,
     "ZFeedbackInterface",
     {{feedback_trace::HandleEvents, "HandleEvents()"}, {feedback_trace::GetFeedbackChannel, "GetFeedbackChannel()"}}},
    {1022, "ZSimpleInterfaceState"},
    {1023, "ZSimpleInterfaceStateIdle"},
    {1024, "ZSimpleInterfaceStateInitialised"},
    {1025, "ZSimpleInterfaceStateRunning"},
    {1026, "ZSimpleInterfaceStateError"}};

}  // namespace

// A const at namespace scope is private to its source unless it is declared extern.
extern const Catalogue simpleInterfaceCatalogue{simpleInterfaceError, names};
