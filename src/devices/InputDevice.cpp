#include "devices/InputDevice.h"

#include "core/EventNotifier.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

using enum InputState;

constexpr ErrorRow errors[] = {
    {104000, Cascade, "ZInputDevice::ChangeState() Error  \n\t (ZCOREINPUTDEVICE_CHANGESTATE)"},
    {104100, Cascade, "ZInputDeviceState::Arm() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_ARM)"},
    {104101, Cascade, "ZInputDeviceState::Start() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_START)"},
    {104102, Root,
     "ZInputDeviceState::Sample() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_SAMPLE)"},
    {104103, Root,
     "ZInputDeviceState::GetCycle() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_GETCYCLE)"},
    {104104, Cascade, "ZInputDeviceState::Stop() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_STOP)"},
    {104105, Cascade, "ZInputDeviceState::Disarm() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_DISARM)"},
    {104106, Root,
     "ZInputDeviceState::Resume() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_RESUME)"},
    {104108, Root,
     "ZInputDeviceState::Describe() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_DESCRIBE)"},
    {104109, Root,
     "ZInputDeviceState::Initialise() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_INITIALISE)"},
    {104110, Root,
     "ZInputDeviceState::GetInputChannel() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_GETINPUTCHANNEL)"},
    {104111, Root,
     "ZInputDeviceState::Activate() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_ACTIVATE)"},
    {104112, Cascade, "ZInputDeviceState::Disable() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_DISABLE)"},
    {104113, Root,
     "ZInputDeviceState::HandleEvents() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_HANDLEEVENTS)"},
    {104114, Root,
     "ZInputDeviceState::TransitionTo() Error  \n\t State transition illegal. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALTRANSITION)"},
    {104115, Root,
     "ZInputDeviceState::StartRemoteUpdate() Error  \n\t Command illegal in current state. "
     "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_STARTREMOTEUPDATE)"},
    {104200, Cascade, "ZInputDeviceStateArmed::Disarm() Error  \n\t (ZCOREINPUTDEVICESTATEARMED_DISARM)"},
    {104201, Cascade, "ZInputDeviceStateArmed::Start() Error  \n\t (ZCOREINPUTDEVICESTATEARMED_START)"},
    {104300, Cascade, "ZInputDeviceStateError::Resume() Error  \n\t (ZCOREINPUTDEVICESTATEERROR_RESUME)"},
    {104301, Cascade, "ZInputDeviceStateError::Disable() Error  \n\t (ZCOREINPUTDEVICESTATEERROR_DISABLE)"},
    {104400, Root,
     "ZInputDeviceStateIdle::StartRemoteUpdate() Error  \n\t This device does not support remote update. "
     "(ZCOREINPUTDEVICESTATEIDLE_STARTREMOTEUPDATE_NOTSUPPORTED)"},
    {104500, Cascade,
     "ZInputDeviceStateInitialised::Activate() Error  \n\t (ZCOREINPUTDEVICESTATEINITIALISED_ACTIVATE)"},
    {104501, Cascade, "ZInputDeviceStateInitialised::Disable() Error  \n\t (ZCOREINPUTDEVICESTATEINITIALISED_DISABLE)"},
    {104502, Root,
     "ZInputDeviceStateInitialised::Activate() Error  \n\t Cannot activate device. "
     "(ZCOREINPUTDEVICESTATEINITIALISED_ACTIVATE_FAILED)"},
    {104600, Cascade, "ZInputDeviceStateMeasuring::Stop() Error  \n\t (ZCOREINPUTDEVICESTATEMEASURING_STOP)"},
    {104700, Cascade, "ZInputDeviceStateReady::Arm() Error  \n\t (ZCOREINPUTDEVICESTATEREADY_ARM)"},
    {104701, Cascade, "ZInputDeviceStateReady::Disable() Error  \n\t (ZCOREINPUTDEVICESTATEREADY_DISABLE)"},
};

constexpr int traceId = 1040;
constexpr TraceNames names[] = {
    {traceId,
     "ZInputDevice",
     {{2, "Describe()"},
      {3, "Initialise()"},
      {4, "GetInputChannel()"},
      {5, "Activate()"},
      {6, "Disable()"},
      {7, "ChangeState()"},
      {8, "Arm()"},
      {9, "Start()"},
      {10, "Sample()"},
      {11, "Stop()"},
      {12, "Disarm()"},
      {13, "Resume()"},
      {14, "HandleEvents()"},
      {16, "GetCycle()"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "READY"}, {3, "ARMED"}, {4, "MEASURING"}, {5, "ERROR"}}},
    {1041, "ZInputDeviceState"},
    {1042, "ZInputDeviceStateArmed"},
    {1043, "ZInputDeviceStateError"},
    {1044, "ZInputDeviceStateIdle"},
    {1045, "ZInputDeviceStateInitialised"},
    {1046, "ZInputDeviceStateMeasuring"},
    {1047, "ZInputDeviceStateReady"}};

// Commands: what they do in Idle, Initialised, Ready, Armed, Measuring and Error. A measuring command that is illegal
// takes the device to Error, and succeeds.
using InputRow = Row<InputState>;
constexpr InputRow armRow{Fail{104100}, Fail{104100}, Go{Armed, 104700}, Fail{104100}, Fail{104100}, Fail{104100}};
constexpr InputRow startRow{Fail{104101},          Fail{104101}, Fail{104101},
                            Go{Measuring, 104201}, Fail{104101}, Fail{104101}};
constexpr InputRow stopRow{Fail{104104}, Fail{104104}, Fail{104104}, Fail{104104}, Go{Armed, 104600}, Fail{104104}};
constexpr InputRow disarmRow{Fail{104105}, Fail{104105}, Fail{104105}, Go{Ready, 104200}, Fail{104105}, Fail{104105}};
constexpr InputRow disableRow{Nothing{}, Go{Idle, 104501}, Go{Idle, 104701}, Fail{104112}, Fail{104112}, Own{}};

constexpr InputRow describeRow{Own{}, Refuse{104108}, Own{}, Refuse{104108}, Refuse{104108}, Refuse{104108}};
constexpr InputRow initialiseRow{Own{}, Refuse{104109}, Own{}, Refuse{104109}, Refuse{104109}, Refuse{104109}};
constexpr InputRow channelRow{Refuse{104110}, Own{}, Refuse{104110}, Refuse{104110}, Refuse{104110}, Refuse{104110}};
constexpr InputRow activateRow{Refuse{104111}, Own{}, Refuse{104111}, Refuse{104111}, Refuse{104111}, Refuse{104111}};
constexpr InputRow updateRow{Own{}, Refuse{104115}, Refuse{104115}, Refuse{104115}, Refuse{104115}, Refuse{104115}};
constexpr InputRow resumeRow{Refuse{104106}, Refuse{104106}, Refuse{104106}, Refuse{104106}, Refuse{104106}, Own{}};
constexpr InputRow sampleRow{Refuse{104102}, Refuse{104102}, Own{}, Own{}, Own{}, Refuse{104102}};
constexpr InputRow cycleRow{Refuse{104103}, Refuse{104103}, Own{}, Own{}, Own{}, Own{}};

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

}  // namespace

extern const Catalogue inputDeviceCatalogue{errors, names};

const char* StateName(InputState state) {
  constexpr const char* stateNames[] = {"IDLE", "INITIALISED", "READY", "ARMED", "MEASURING", "ERROR"};
  return stateNames[static_cast<int>(state)];
}

ZInputDevice::ZInputDevice() : StateMachine(104000, 0) {}

std::string ZInputDevice::GetStateName() const { return StateName(GetState()); }

int ZInputDevice::Describe(std::string& description) {
  LogTrace(traceId, 2, this);
  return Command(describeRow, [&] { return GetDescription(description); });
}

int ZInputDevice::Initialise(std::string& settings) {
  LogTrace(traceId, 3, this);
  m_currentTimestamp = {};
  return Command(initialiseRow, [&] { return Configure(settings); });
}

int ZInputDevice::GetInputChannel(int path, int channelNumber, ZInputChannel*& channel) {
  LogTrace(traceId, 4, this);
  return Command(channelRow, [&] { return CreateInputChannel(path, channelNumber, channel); });
}

// A device that cannot be activated fails the command even though it reaches Error.
int ZInputDevice::Activate() {
  LogTrace(traceId, 5, this);
  m_currentTimestamp = {};
  return Command(activateRow, [&] {
    const int failed = Change(Ready);
    if (!failed) return 0;
    return FallBack(Initialised, failed, 104500) ? 104500 : Raise(104502, this);
  });
}

int ZInputDevice::Disable() {
  LogTrace(traceId, 6, this);
  m_currentTimestamp = {};
  return Command(disableRow, [&] { return Change(Idle) ? Push(104301, this) : 0; });
}

int ZInputDevice::Arm() {
  LogTrace(traceId, 8, this);
  return Command(armRow);
}
int ZInputDevice::Start() {
  LogTrace(traceId, 9, this);
  return Command(startRow);
}
int ZInputDevice::Sample() {
  LogTrace(traceId, 10, this);
  return Command(sampleRow, [&] { return TakeSample(); });
}
int ZInputDevice::Stop() {
  LogTrace(traceId, 11, this);
  return Command(stopRow);
}
int ZInputDevice::Disarm() {
  LogTrace(traceId, 12, this);
  return Command(disarmRow);
}

int ZInputDevice::Resume() {
  LogTrace(traceId, 13, this);
  return Command(resumeRow, [&] {
    const int failed = Change(Ready);
    if (!failed) return 0;
    Dismiss(failed, this);
    return Change(Idle) ? Push(104300, this) : 0;
  });
}

int ZInputDevice::StartRemoteUpdate(const std::string& serialNumber, const std::string& parameters) {
  return Command(updateRow, [&] { return UpdateRemotely(serialNumber, parameters); });
}

int ZInputDevice::UpdateRemotely(const std::string&, const std::string&) { return Raise(104400, this); }

bool ZInputDevice::IsCycleAvailable(int path) const {
  switch (GetCurrent()) {
    case Idle:
    case Initialised: return false;
    case Error: return true;
    default: return HasCycle(path);
  }
}

int ZInputDevice::GetCycle(int path) {
  LogTrace(traceId, 16, this, path);
  const auto timestamp = static_cast<std::int32_t>(m_currentTimestamp[static_cast<std::size_t>(path)]++);
  return Command(cycleRow, [&] { return DeliverCycle(path, timestamp); });
}

int ZInputDevice::Leave(InputState from, InputState to) {
  LogTrace(traceId, 7, this, static_cast<int>(to));
  if (!IsLegal(from, to)) return Raise(104114, this);
  if (const int failed = Transit(from, to)) {
    if (to != Error) return failed;
    Dismiss(failed, this);  // nothing keeps a device from saying that it has failed
  }
  LogStateChange(traceId, static_cast<int>(to), this);
  return 0;
}

void ZInputDevice::PostFault() { PostEvent<ZCoreDeviceFaultEvent>(GetIdentity()); }

int ZInputDevice::Dump(xml::Cursor element) const {
  const auto state = [](InputState one) { return std::string("INPUTDEVICESTATE_") + StateName(one); };
  xml::Cursor inside = BeginDump(element, "ZInputDevice", this);
  inside.Add("ZStateSource");
  ZStateSource::Dump(inside);
  inside.Add("m_currentState", state(GetCurrent()));
  inside.Add("m_previousState", state(GetPrevious()));
  DumpStates(inside, "ZInputDeviceState", "m_inputDevice");
  inside.Add("m_currentTimestamp");
  xml::Cursor timestamps = inside.Inside();
  timestamps.Add("long", m_currentTimestamp[0]);
  timestamps.Add("long", m_currentTimestamp[1]);
  return 0;
}
