#include "devices/SimpleDevice.h"

#include "core/EventNotifier.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

using enum SimpleState;

constexpr ErrorRow errors[] = {
    {105000, Cascade, "ZSimpleDevice::ChangeState() Error  \n\t (ZCORESIMPLEDEVICE_CHANGESTATE)"},
    {105100, Root,
     "ZSimpleDeviceState::Resume() Error  \n\t Command illegal in current state. "
     "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_RESUME)"},
    {105102, Root,
     "ZSimpleDeviceState::Describe() Error  \n\t Command illegal in current state. "
     "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_DESCRIBE)"},
    {105103, Root,
     "ZSimpleDeviceState::Initialise() Error  \n\t Command illegal in current state. "
     "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_INITIALISE)"},
    {105104, Root, "ZSimpleDeviceState::Activate() Error  \n\t (ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_ACTIVATE)"},
    {105105, Cascade, "ZSimpleDeviceState::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_DISABLE)"},
    {105106, Root,
     "ZSimpleDeviceState::HandleEvents() Error  \n\t Command illegal in current state. "
     "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_HANDLEEVENTS)"},
    {105107, Root,
     "ZSimpleDeviceState::TransitionTo() Error  \n\t State transition illegal. "
     "(ZCORESIMPLEDEVICESTATE_ILLEGALTRANSITION)"},
    {105108, Root,
     "ZSimpleDeviceState::StartRemoteUpdate() Error  \n\t "
     "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_STARTREMOTEUPDATE)"},
    {105200, Root,
     "ZSimpleDeviceStateIdle::StartRemoteUpdate() Error  \n\t This device does not support remote update. "
     "(ZCORESIMPLEDEVICESTATEIDLE_STARTREMOTEUPDATE_NOTSUPPORTED)"},
    {105300, Cascade,
     "ZSimpleDeviceStateInitialised::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATEINITIALISED_DISABLE)"},
    {105301, Cascade,
     "ZSimpleDeviceStateInitialised::Activate() Error  \n\t (ZCORESIMPLEDEVICESTATEINITIALISED_ACTIVATE)"},
    {105400, Cascade, "ZSimpleDeviceStateRunning::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATERUNNING_DISABLE)"},
    {105500, Cascade, "ZSimpleDeviceStateError::Resume() Error  \n\t (ZCORESIMPLEDEVICESTATEERROR_RESUME)"},
    {105501, Cascade, "ZSimpleDeviceStateError::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATEERROR_DISABLE)"}};

constexpr int traceId = 1050;
enum Method {
  DescribeMethod = 2,
  InitialiseMethod,
  ActivateMethod,
  DisableMethod,
  ChangeStateMethod,
  ResumeMethod = 12
};
constexpr TraceNames names[] = {{traceId,
                                 "ZSimpleDevice",
                                 {{2, "Describe()"},
                                  {3, "Initialise()"},
                                  {4, "Activate()"},
                                  {5, "Disable()"},
                                  {6, "ChangeState()"},
                                  {12, "Resume()"},
                                  {13, "HandleEvents()"}},
                                 {{0, "IDLE"}, {1, "INITIALISED"}, {2, "RUNNING"}, {3, "ERROR"}}},
                                {1051, "ZSimpleDeviceState"},
                                {1052, "ZSimpleDeviceStateIdle"},
                                {1053, "ZSimpleDeviceStateInitialised"},
                                {1054, "ZSimpleDeviceStateRunning"},
                                {1055, "ZSimpleDeviceStateError"}};

// Commands: what they do in Idle, Initialised, Running and Error.
using SimpleRow = Row<SimpleState>;
constexpr SimpleRow describeRow{Own{}, Refuse{105102}, Own{}, Refuse{105102}};
constexpr SimpleRow initialiseRow{Own{}, Refuse{105103}, Own{}, Refuse{105103}};
constexpr SimpleRow activateRow{Refuse{105104}, Own{}, Refuse{105104}, Refuse{105104}};
constexpr SimpleRow disableRow{Nothing{}, Go{Idle, 105300}, Go{Idle, 105400}, Own{}};
constexpr SimpleRow resumeRow{Refuse{105100}, Refuse{105100}, Refuse{105100}, Own{}};

constexpr bool IsLegal(SimpleState from, SimpleState to) {
  switch (Step(from, to)) {
    case Step(Idle, Running):
    case Step(Error, Initialised): return false;
    default: return true;
  }
}

}  // namespace

extern const Catalogue simpleDeviceCatalogue{errors, names};

const char* StateName(SimpleState state) {
  constexpr const char* stateNames[] = {"IDLE", "INITIALISED", "RUNNING", "ERROR"};
  return stateNames[static_cast<int>(state)];
}

ZSimpleDevice::ZSimpleDevice() : StateMachine(105000, 0) {}

std::string ZSimpleDevice::GetStateName() const { return StateName(GetState()); }

int ZSimpleDevice::Describe(std::string& description) {
  LogTrace(traceId, DescribeMethod, this);
  return Command(describeRow, [&] { return GetDescription(description); });
}

int ZSimpleDevice::Initialise(std::string& settings) {
  LogTrace(traceId, InitialiseMethod, this);
  return Command(initialiseRow, [&] { return Configure(settings); });
}

int ZSimpleDevice::Activate() {
  LogTrace(traceId, ActivateMethod, this);
  return Command(activateRow, [&] { return Change(Running) ? Push(105301, this) : 0; });
}

int ZSimpleDevice::Disable() {
  LogTrace(traceId, DisableMethod, this);
  return Command(disableRow, [&] { return Change(Idle) ? Push(105501, this) : 0; });
}

int ZSimpleDevice::Resume() {
  LogTrace(traceId, ResumeMethod, this);
  return Command(resumeRow, [&] {
    const int failed = Change(Running);
    if (!failed) return 0;
    Dismiss(failed, this);
    return Change(Idle) ? Push(105500, this) : 0;
  });
}

int ZSimpleDevice::Leave(SimpleState from, SimpleState to) {
  LogTrace(traceId, ChangeStateMethod, this, static_cast<int>(to));
  if (!IsLegal(from, to)) return Raise(105107, this);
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
