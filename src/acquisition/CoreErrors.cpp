/*
 * Pairs the core's error rows with the names that traces show for its methods, trace points and
 * states, and publishes both as one catalogue.
 */
#include "acquisition/CoreErrors.h"

#include "acquisition/CoreIdentity.h"

namespace {

using namespace core_trace;

constexpr TraceNames names[] = {
    {id,
     "ZCore",
     {{Go, "Go()"},
      {Enumerate, "Enumerate()"},
      {Describe, "Describe()"},
      {InitialiseActivate, "InitialiseActivate()"},
      {Resume, "Resume()"},
      {Disable, "Disable()"},
      {ChangeState, "ChangeState()"},
      {Kill, "Kill()"},
      {CommonInitialiseActivate, "CommonInitialiseActivate()"},
      {DevicesInitialised, "InitialiseActivate() - successfully initialised devices"},
      {DevicesActivated, "InitialiseActivate() - successfully activated devices"},
      {InterfacesActivated, "InitialiseActivate() - successfully activated interfaces"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "READY"}, {3, "ARMED"}, {4, "MEASURING"}, {5, "ERROR"}}},
    {1001, "ZCoreState"},
    {1002, "ZCoreStateIdle"},
    {1003, "ZCoreStateInitialised"},
    {1004, "ZCoreStateReady"},
    {1005, "ZCoreStateArmed"},
    {1006, "ZCoreStateMeasuring"},
    {1007, "ZCoreStateError"}};

}  // namespace

// The word extern gives the catalogue external linkage, which a const at namespace scope does not
// have by default; other files need it to link to this object.
extern const Catalogue coreCatalogue{coreError, names};
