#include "devices/SimpleDevice.h"

#include "devices/SimpleDeviceErrors.h"
#include "foundation/Logger.h"

namespace {

constexpr const auto& error = simpleDeviceError;
using enum SimpleState;

constexpr int traceId = 1050;
enum Trace {
  Describing = device_trace::Describe,
  Initialising,
  Activating,
  Disabling,
  ChangingState,
  Resuming = 12,
  HandlingEvents
};
constexpr TraceNames names[] = {{traceId,
                                 "ZSimpleDevice",
                                 {{Describing, "Describe()"},
                                  {Initialising, "Initialise()"},
                                  {Activating, "Activate()"},
                                  {Disabling, "Disable()"},
                                  {ChangingState, "ChangeState()"},
                                  {Resuming, "Resume()"},
                                  {HandlingEvents, "HandleEvents()"}},
                                 {{0, "IDLE"}, {1, "INITIALISED"}, {2, "RUNNING"}, {3, "ERROR"}}},
                                {1051, "ZSimpleDeviceState"},
                                {1052, "ZSimpleDeviceStateIdle"},
                                {1053, "ZSimpleDeviceStateInitialised"},
                                {1054, "ZSimpleDeviceStateRunning"},
                                {1055, "ZSimpleDeviceStateError"}};

constexpr Refuse noDescribe{error.describeNotAllowed};
constexpr Refuse noInitialise{error.initialiseNotAllowed};
constexpr Refuse noActivate{error.activateNotAllowed};
constexpr Refuse noRemoteUpdate{error.remoteUpdateNotAllowed};
constexpr Refuse noResume{error.resumeNotAllowed};

// Commands: what they do in Idle, Initialised, Running and Error.
using SimpleRow = Row<SimpleState>;
constexpr SimpleRow describeRow{Own{}, noDescribe, Own{}, noDescribe};
constexpr SimpleRow initialiseRow{Own{}, noInitialise, Own{}, noInitialise};
constexpr SimpleRow activateRow{noActivate, Own{}, noActivate, noActivate};
constexpr SimpleRow disableRow{Nothing{}, Go{Idle, error.disablingInitialised}, Go{Idle, error.disablingRunning},
                               Own{}};
constexpr SimpleRow updateRow{Own{}, noRemoteUpdate, noRemoteUpdate, noRemoteUpdate};
constexpr SimpleRow resumeRow{noResume, noResume, noResume, Own{}};

constexpr bool IsLegal(SimpleState from, SimpleState to) {
  switch (Step(from, to)) {
    case Step(Idle, Running):
    case Step(Error, Initialised): return false;
    default: return true;
  }
}

constexpr DeviceRules<SimpleState> rules{
    .traceId = traceId,
    .changeTrace = ChangingState,
    .resumeTrace = Resuming,
    .className = "ZSimpleDevice",
    .stateClassName = "ZSimpleDeviceState",
    .ownerName = "m_simpleDevice",
    .stateNamePrefix = "SIMPLEDEVICESTATE_",
    .isLegal = IsLegal,
    .illegalTransition = error.illegalTransition,
    .changeFailed = error.changingState,
    .describe = describeRow,
    .remoteUpdate = updateRow,
    .resume = resumeRow,
    .noRemoteUpdate = error.noRemoteUpdate,
    .resumed = Running,
    .resumeFailed = error.resuming,
};

}  // namespace

extern const Catalogue simpleDeviceCatalogue{simpleDeviceError, names};

const char* StateName(SimpleState state) {
  constexpr const char* stateNames[] = {"IDLE", "INITIALISED", "RUNNING", "ERROR"};
  return stateNames[static_cast<int>(state)];
}

ZSimpleDevice::ZSimpleDevice() : StatefulDevice(rules) {}

int ZSimpleDevice::Initialise(std::string& settings) {
  LogTrace(traceId, Initialising, this);
  return Command(initialiseRow, [&] { return Configure(settings); });
}

int ZSimpleDevice::Activate() {
  LogTrace(traceId, Activating, this);
  return Command(activateRow, [&] { return Change(Running) ? Push(error.activating, this) : 0; });
}

int ZSimpleDevice::Disable() {
  LogTrace(traceId, Disabling, this);
  return Command(disableRow, [&] { return Change(Idle) ? Push(error.disablingInError, this) : 0; });
}
