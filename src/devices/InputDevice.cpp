#include "devices/InputDevice.h"

#include "devices/InputDeviceErrors.h"
#include "foundation/Logger.h"

namespace {

constexpr const auto& error = inputDeviceError;
using enum InputState;

constexpr int traceId = 1040;
enum Trace {
  Describing = device_trace::Describe,
  Initialising,
  GettingInputChannel,
  Activating,
  Disabling,
  ChangingState,
  Arming,
  Starting,
  Sampling,
  Stopping,
  Disarming,
  Resuming,
  HandlingEvents,
  GettingCycle = 16
};
constexpr TraceNames names[] = {
    {traceId,
     "ZInputDevice",
     {{Describing, "Describe()"},
      {Initialising, "Initialise()"},
      {GettingInputChannel, "GetInputChannel()"},
      {Activating, "Activate()"},
      {Disabling, "Disable()"},
      {ChangingState, "ChangeState()"},
      {Arming, "Arm()"},
      {Starting, "Start()"},
      {Sampling, "Sample()"},
      {Stopping, "Stop()"},
      {Disarming, "Disarm()"},
      {Resuming, "Resume()"},
      {HandlingEvents, "HandleEvents()"},
      {GettingCycle, "GetCycle()"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "READY"}, {3, "ARMED"}, {4, "MEASURING"}, {5, "ERROR"}}},
    {1041, "ZInputDeviceState"},
    {1042, "ZInputDeviceStateArmed"},
    {1043, "ZInputDeviceStateError"},
    {1044, "ZInputDeviceStateIdle"},
    {1045, "ZInputDeviceStateInitialised"},
    {1046, "ZInputDeviceStateMeasuring"},
    {1047, "ZInputDeviceStateReady"}};

constexpr Fail noArm{error.armNotAllowed};
constexpr Fail noStart{error.startNotAllowed};
constexpr Fail noStop{error.stopNotAllowed};
constexpr Fail noDisarm{error.disarmNotAllowed};
constexpr Fail noDisable{error.disableNotAllowed};
constexpr Refuse noDescribe{error.describeNotAllowed};
constexpr Refuse noInitialise{error.initialiseNotAllowed};
constexpr Refuse noChannel{error.channelNotAllowed};
constexpr Refuse noActivate{error.activateNotAllowed};
constexpr Refuse noRemoteUpdate{error.remoteUpdateNotAllowed};
constexpr Refuse noResume{error.resumeNotAllowed};
constexpr Refuse noSample{error.sampleNotAllowed};
constexpr Refuse noCycle{error.cycleNotAllowed};

// Commands: what they do in Idle, Initialised, Ready, Armed, Measuring and Error. A measuring command that is illegal
// takes the device to Error, and succeeds.
using InputRow = Row<InputState>;
constexpr InputRow armRow{noArm, noArm, Go{Armed, error.arming}, noArm, noArm, noArm};
constexpr InputRow startRow{noStart, noStart, noStart, Go{Measuring, error.starting}, noStart, noStart};
constexpr InputRow stopRow{noStop, noStop, noStop, noStop, Go{Armed, error.stopping}, noStop};
constexpr InputRow disarmRow{noDisarm, noDisarm, noDisarm, Go{Ready, error.disarming}, noDisarm, noDisarm};
constexpr InputRow disableRow{
    Nothing{}, Go{Idle, error.disablingInitialised}, Go{Idle, error.disablingReady}, noDisable, noDisable, Own{}};

constexpr InputRow describeRow{Own{}, noDescribe, Own{}, Own{}, Own{}, noDescribe};
constexpr InputRow initialiseRow{Own{}, noInitialise, Own{}, noInitialise, noInitialise, noInitialise};
constexpr InputRow channelRow{noChannel, Own{}, noChannel, noChannel, noChannel, noChannel};
constexpr InputRow activateRow{noActivate, Own{}, noActivate, noActivate, noActivate, noActivate};
constexpr InputRow updateRow{Own{}, noRemoteUpdate, noRemoteUpdate, noRemoteUpdate, noRemoteUpdate, noRemoteUpdate};
constexpr InputRow resumeRow{noResume, noResume, noResume, noResume, noResume, Own{}};
constexpr InputRow sampleRow{noSample, noSample, Own{}, Own{}, Own{}, noSample};
constexpr InputRow cycleRow{noCycle, noCycle, Own{}, Own{}, Own{}, Own{}};

constexpr bool IsLegal(InputState from, InputState to) {
  switch (Step(from, to)) {
    case Step(Idle, Initialised):
    case Step(Initialised, Ready):
    case Step(Initialised, Idle):
    case Step(Ready, Armed):
    case Step(Ready, Initialised):
    case Step(Ready, Idle):
    case Step(Armed, Measuring):
    case Step(Armed, Ready):
    case Step(Measuring, Armed):
    case Step(Error, Ready):
    case Step(Error, Idle): return true;
    default: return to == Error;
  }
}

constexpr DeviceRules<InputState> rules{
    .traceId = traceId,
    .changeTrace = ChangingState,
    .resumeTrace = Resuming,
    .className = "ZInputDevice",
    .stateClassName = "ZInputDeviceState",
    .ownerName = "m_inputDevice",
    .stateNamePrefix = "INPUTDEVICESTATE_",
    .isLegal = IsLegal,
    .illegalTransition = error.illegalTransition,
    .changeFailed = error.changingState,
    .describe = describeRow,
    .remoteUpdate = updateRow,
    .resume = resumeRow,
    .noRemoteUpdate = error.noRemoteUpdate,
    .resumed = Ready,
    .resumeFailed = error.resuming,
};

}  // namespace

extern const Catalogue inputDeviceCatalogue{inputDeviceError, names};

const char* StateName(InputState state) {
  constexpr const char* stateNames[] = {"IDLE", "INITIALISED", "READY", "ARMED", "MEASURING", "ERROR"};
  return stateNames[static_cast<int>(state)];
}

ZInputDevice::ZInputDevice() : StatefulDevice(rules) {}

int ZInputDevice::Initialise(std::string& settings) {
  LogTrace(traceId, Initialising, this);
  m_currentTimestamp = {};
  return Command(initialiseRow, [&] { return Configure(settings); });
}

int ZInputDevice::GetInputChannel(int path, int channelNumber, ZInputChannel*& channel) {
  LogTrace(traceId, GettingInputChannel, this);
  return Command(channelRow, [&] { return CreateInputChannel(path, channelNumber, channel); });
}

// When the device cannot be activated it goes to Error, and the command fails. (Other commands succeed in that case.)
int ZInputDevice::Activate() {
  LogTrace(traceId, Activating, this);
  m_currentTimestamp = {};
  return Command(activateRow, [&] {
    const int failed = Change(Ready);
    if (!failed) return 0;
    return FallBack(Initialised, failed, error.activating) ? error.activating : Raise(error.cannotActivate, this);
  });
}

int ZInputDevice::Disable() {
  LogTrace(traceId, Disabling, this);
  m_currentTimestamp = {};
  return Command(disableRow, [&] { return Change(Idle) ? Push(error.disablingInError, this) : 0; });
}

int ZInputDevice::Arm() {
  LogTrace(traceId, Arming, this);
  return Command(armRow);
}
int ZInputDevice::Start() {
  LogTrace(traceId, Starting, this);
  return Command(startRow);
}
int ZInputDevice::Sample() {
  LogTrace(traceId, Sampling, this);
  return Command(sampleRow, [&] { return TakeSample(); });
}
int ZInputDevice::Stop() {
  LogTrace(traceId, Stopping, this);
  return Command(stopRow);
}
int ZInputDevice::Disarm() {
  LogTrace(traceId, Disarming, this);
  return Command(disarmRow);
}

bool ZInputDevice::IsCycleAvailable(int path) const {
  switch (GetCurrent()) {
    case Idle:
    case Initialised: return false;
    case Error: return true;
    default: return HasCycle(path);
  }
}

int ZInputDevice::GetCycle(int path) {
  LogTrace(traceId, GettingCycle, this, path);
  const auto timestamp = static_cast<std::int32_t>(m_currentTimestamp[static_cast<std::size_t>(path)]++);
  return Command(cycleRow, [&] { return DeliverCycle(path, timestamp); });
}

int ZInputDevice::Dump(xml::Cursor element) const {
  StatefulDevice::Dump(element);
  xml::Cursor inside = element.Inside();
  inside.Add("m_currentTimestamp");
  xml::Cursor timestamps = inside.Inside();
  timestamps.Add("long", m_currentTimestamp[0]);
  timestamps.Add("long", m_currentTimestamp[1]);
  return 0;
}
