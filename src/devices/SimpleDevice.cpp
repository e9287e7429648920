#include "devices/SimpleDevice.h"

#include "core/EventNotifier.h"
#include "devices/SimpleDeviceErrors.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

constexpr const auto& error = simpleDeviceError;
using enum SimpleState;

constexpr int traceId = 1050;
enum Trace { Describing = 2, Initialising, Activating, Disabling, ChangingState, Resuming = 12, HandlingEvents };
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
constexpr Refuse noResume{error.resumeNotAllowed};

// Commands: what they do in Idle, Initialised, Running and Error.
using SimpleRow = Row<SimpleState>;
constexpr SimpleRow describeRow{Own{}, noDescribe, Own{}, noDescribe};
constexpr SimpleRow initialiseRow{Own{}, noInitialise, Own{}, noInitialise};
constexpr SimpleRow activateRow{noActivate, Own{}, noActivate, noActivate};
constexpr SimpleRow disableRow{Nothing{}, Go{Idle, error.disablingInitialised}, Go{Idle, error.disablingRunning},
                               Own{}};
constexpr SimpleRow resumeRow{noResume, noResume, noResume, Own{}};

constexpr bool IsLegal(SimpleState from, SimpleState to) {
  switch (Step(from, to)) {
    case Step(Idle, Running):
    case Step(Error, Initialised): return false;
    default: return true;
  }
}

}  // namespace

extern const Catalogue simpleDeviceCatalogue{simpleDeviceError, names};

const char* StateName(SimpleState state) {
  constexpr const char* stateNames[] = {"IDLE", "INITIALISED", "RUNNING", "ERROR"};
  return stateNames[static_cast<int>(state)];
}

ZSimpleDevice::ZSimpleDevice() : StateMachine(error.changingState, 0) {}

std::string ZSimpleDevice::GetStateName() const { return StateName(GetState()); }

int ZSimpleDevice::Describe(std::string& description) {
  LogTrace(traceId, Describing, this);
  return Command(describeRow, [&] { return GetDescription(description); });
}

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

int ZSimpleDevice::Resume() {
  LogTrace(traceId, Resuming, this);
  return Command(resumeRow, [&] {
    const int failed = Change(Running);
    if (!failed) return 0;
    Dismiss(failed, this);
    return Change(Idle) ? Push(error.resuming, this) : 0;
  });
}

int ZSimpleDevice::Leave(SimpleState from, SimpleState to) {
  LogTrace(traceId, ChangingState, this, static_cast<int>(to));
  if (!IsLegal(from, to)) return Raise(error.illegalTransition, this);
  if (const int failed = Transit(from, to)) {
    if (to != Error) return failed;
    Dismiss(failed, this);  // nothing keeps a device from saying that it has failed
  }
  LogStateChange(traceId, static_cast<int>(to), this);
  return 0;
}

void ZSimpleDevice::PostFault() { PostEvent<ZCoreDeviceFaultEvent>(GetIdentity()); }

int ZSimpleDevice::Dump(xml::Cursor element) const {
  const auto state = [](SimpleState one) { return std::string("SIMPLEDEVICESTATE_") + StateName(one); };
  xml::Cursor inside = BeginDump(element, "ZSimpleDevice", this);
  inside.Add("ZStateSource");
  ZStateSource::Dump(inside);
  inside.Add("m_currentState", state(GetCurrent()));
  inside.Add("m_previousState", state(GetPrevious()));
  DumpStates(inside, "ZSimpleDeviceState", "m_simpleDevice");
  return 0;
}
