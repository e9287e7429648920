// What the commands do in each state of the device, and the work of each change.

#include "core/IgnoreFault.h"
#include "foundation/CommonErrors.h"
#include "ostra/device/DeviceTrace.h"
#include "ostra/device/InputDeviceErrors.h"
#include "ostra/device/OstraInputDevice.h"

namespace {

constexpr const auto& error = ostraDeviceError;
namespace trace = ostra_device_trace;
using enum InputState;

// Trace looks an operation up in the row of the current state and logs nothing if it isn't there.
// So endingCycle, traced at the end of DeliverCycle, leaves a mark only in Measuring.
constexpr char describing[] = "Describe()", initialising[] = "Initialise()", openingChannel[] = "GetInputChannel()",
               sampling[] = "Sample()", delivering[] = "GetCycle()", beginningCycle[] = "GetCycle() -- begin",
               endingCycle[] = "GetCycle() -- end", followingDriver[] = "HandleDriverTransition()",
               converting[] = "HandleCycleData()";
// Indexed by the number of an InputState, as are names and stateErrors: all three must keep the
// order Idle, Initialised, Ready, Armed, Measuring, Error, or traces and codes would belong to
// another state.
constexpr const char* transitionTo[] = {"TransitionTo(Idle*)",  "TransitionTo(Initialised*)", "TransitionTo(Ready*)",
                                        "TransitionTo(Armed*)", "TransitionTo(Measuring*)",   "TransitionTo(Error*)"};
constexpr const char* To(InputState state) { return transitionTo[static_cast<int>(state)]; }

// clang-format off
constexpr TraceNames names[] = {
    {1151, "ZOstraInputDeviceStateIdle",
     {{1, describing}, {2, initialising}, {3, followingDriver}, {4, converting}, {5, To(Initialised)}, {6, To(Error)}}},
    {1152, "ZOstraInputDeviceStateInitialised",
     {{1, openingChannel}, {2, followingDriver}, {3, converting}, {4, To(Idle)}, {5, To(Ready)}, {6, To(Error)}}},
    {1153, "ZOstraInputDeviceStateReady",
     {{1, describing}, {2, initialising}, {3, sampling}, {4, delivering}, {5, followingDriver}, {6, To(Idle)},
      {7, To(Initialised)}, {8, To(Armed)}, {9, To(Error)}}},
    {1154, "ZOstraInputDeviceStateArmed",
     {{0, describing}, {1, sampling}, {2, delivering}, {3, followingDriver}, {4, To(Ready)}, {5, To(Measuring)},
      {6, To(Error)}}},
    {1155, "ZOstraInputDeviceStateMeasuring",
     {{0, describing}, {1, sampling}, {2, beginningCycle}, {3, endingCycle}, {4, followingDriver}, {5, To(Armed)},
      {6, To(Error)}}},
    {1156, "ZOstraInputDeviceStateError",
     {{1, delivering}, {2, followingDriver}, {3, converting}, {4, To(Idle)}, {5, To(Ready)}}}};
// clang-format on

// Each state has its own number for an operation.
void Trace(const ZInputDevice& device, const char* operation) {
  const TraceNames& state = names[static_cast<int>(device.GetState())];
  const auto point = std::ranges::find(state.timingPoints, operation, &NumberedName::name);
  if (point != state.timingPoints.end()) LogTrace(state.traceId, point->number, &device);
}

// A code of 0 marks what a state doesn't report. Error has none for following the driver, as
// CanLiveWith accepts any driver state there, and none for a missing cycle, as DeliverCycle
// doesn't look for one.
struct StateErrors {
  int polling, followingDriver = 0, noCycle = 0, delivering = 0;
};
constexpr StateErrors stateErrors[] = {
    {error.idle.polling, error.idle.followingDriver},
    {error.initialised.polling, error.initialised.followingDriver},
    {error.ready.polling, error.ready.followingDriver, error.ready.noCycle, error.ready.delivering},
    {error.armed.polling, error.armed.followingDriver, error.armed.noCycle, error.armed.delivering},
    {error.measuring.polling, error.measuring.followingDriver, error.measuring.noCycle, error.measuring.delivering},
    {.polling = error.inError.polling, .delivering = error.inError.delivering}};
const StateErrors& ErrorsOf(InputState state) { return stateErrors[static_cast<int>(state)]; }

// Tells whether the driver's state fits the device's. While Armed or Measuring, the driver passes
// through Ready, Measure and MeasureStream, so just Idle and Error are a misfit; in Idle,
// Initialised and Ready it has to rest in Idle or Ready. A driver in Measure thus suits Armed but
// not Ready.
bool CanLiveWith(InputState state, OstraState driver) {
  if (state == Error) return true;
  if (state == Armed || state == Measuring) return driver != OstraState::Idle && driver != OstraState::Error;
  return driver == OstraState::Idle || driver == OstraState::Ready;
}

}  // namespace

extern const Catalogue ostraInputDeviceStatesCatalogue{{}, names};

int ZOstraInputDevice::GetDescription(std::string& description) {
  Trace(*this, describing);
  description = CommonDescribe();
  return 0;
}

int ZOstraInputDevice::Configure(std::string& settings) {
  Trace(*this, initialising);
  // Chosen before the change, since the state may be another one afterwards.
  const int code = GetState() == Idle ? error.idle.initialising : error.ready.initialising;
  // Transit is handed only the two states, so the settings travel in this member.
  m_initialisationXML = settings;
  if (!Change(Initialised)) return 0;
  // After a failure the caller gets the text back with its marks; an empty one leaves the caller's
  // settings alone.
  if (!m_initialisationXML.empty()) settings = m_initialisationXML;
  return Push(code, this);
}

int ZOstraInputDevice::CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) {
  Trace(*this, openingChannel);
  if (path != 0) return Raise(commonError.notImplemented, this);
  OstraChannels& channels = m_converter->GetChannels();
  // A default ZValueType stands for a number without a channel. Checked first, so that a null from
  // Open can be reported as a channel opened twice.
  if (channels.GetType(channelNumber) == ZValueType{}) return Raise(error.initialised.noSuchChannel, this);
  channel = channels.Open(*this, channelNumber);
  return channel ? 0 : Raise(error.initialised.channelTwice, this);
}

int ZOstraInputDevice::Poll(InputState state) {
  const int failed = CommonHandleEvents();
  return failed ? FallBack(GetState(), failed, ErrorsOf(state).polling) : 0;
}

int ZOstraInputDevice::HandleDriverTransition() {
  // Kept from before the change: looked up after it, Error would give the code 0.
  const InputState state = GetState();
  if (CanLiveWith(state, m_driver.GetState())) return 0;
  Trace(*this, followingDriver);
  return Change(Error) ? Push(ErrorsOf(state).followingDriver, this) : 0;
}

int ZOstraInputDevice::TakeSample() {
  Trace(*this, sampling);
  // While measuring, the stream brings the cycles unasked; in other states each sample requests
  // one from the driver.
  if (GetState() == Measuring) return 0;
  LogTrace(trace::id, trace::CommonSample, this);
  return m_driver.NextCycle() ? Push(error.sampling, this) : 0;
}

int ZOstraInputDevice::DeliverCycle(int path, std::int32_t timestamp) {
  const InputState state = GetState();
  Trace(*this, state == Measuring ? beginningCycle : delivering);
  int failed = 0;
  if (state == Error) {
    // In Error, path 0 is still answered, with an empty cycle. Error can be reached from Idle,
    // where there may be no converter; then, as on other paths, nothing is announced and the call
    // succeeds.
    if (path == 0 && m_converter) failed = m_converter->GetChannels().AnnounceEmptyCycle(timestamp);
  } else {
    if (!HasCycle(path)) return Raise(ErrorsOf(state).noCycle, this);
    failed = m_converter->GetChannels().AnnounceCycle(timestamp);
  }
  Trace(*this, endingCycle);
  return failed ? Push(ErrorsOf(state).delivering, this) : 0;
}

int ZOstraInputDevice::Transit(InputState from, InputState to) {
  Trace(*this, To(to));
  // From Ready, the driver is checked before the case falls through to the shared work, so a
  // driver that isn't Ready leaves the settings as they were. A change that isn't listed, such as
  // Idle to Error, needs no work and succeeds.
  switch (Step(from, to)) {
    case Step(Ready, Initialised):
      if (const int failed = ExpectDriver(OstraState::Ready, error.ready.cannotInitialise)) return failed;
      [[fallthrough]];
    case Step(Idle, Initialised): return CommonInitialise();
    case Step(Ready, Idle):
      if (const int failed = ExpectDriver(OstraState::Ready, error.ready.cannotDisable)) return failed;
      [[fallthrough]];
    case Step(Initialised, Idle): ClearSettings(); return 0;
    case Step(Initialised, Ready): return ActivateDriver();
    case Step(Ready, Armed): return ExpectDriver(OstraState::Ready, error.ready.cannotArm);
    case Step(Armed, Ready): return ExpectDriver(OstraState::Ready, error.armed.cannotDisarm);
    case Step(Armed, Measuring): return StartDriver();
    case Step(Measuring, Armed): return StopDriver();
    case Step(Armed, Error):
    case Step(Measuring, Error): return m_driver.Halt();
    case Step(Error, Ready): return ResumeToReady();
    case Step(Error, Idle): return ResumeToIdle();
    default: return 0;
  }
}

int ZOstraInputDevice::ExpectDriver(OstraState state, int code) const {
  return m_driver.GetState() == state ? 0 : Raise(code, this);
}

int ZOstraInputDevice::ActivateDriver() {
  const OstraDeviceSettings& settings = m_converter->GetSettings();
  // The bypass comes first: if its mapping is refused, the driver isn't initialised at all.
  if (m_privilegedBypass.Initialise(m_converter->GetChannels().GetPrivilegedMapping()) ||
      m_driver.Initialise(settings.settingsIndexOfController, settings.cycleSettings, settings.cameraSettings,
                          settings.enableInitialisationCaching)) {
    return Push(error.initialised.activating, this);
  }
  // Set even if the driver turns out not to be Ready below; ResumeToReady refuses to go on without
  // it.
  m_driverHasSettings = true;
  return ExpectDriver(OstraState::Ready, error.initialised.driverNotReady);
}

int ZOstraInputDevice::StartDriver() {
  if (m_driver.StartMeasuring()) return Push(error.armed.starting, this);
  if (const int failed = ExpectDriver(OstraState::Measure, error.armed.notStarted)) return failed;
  // Converter and pacer are prepared before the stream is asked for, since cycles may follow at
  // once. Mark comes straight after, because it measures the time since Arm: a start of 12 ms
  // gives an estimated delay of 6000 microseconds.
  m_converter->Restart();
  m_timeStampPacer.Arm(m_converter->GetSettings().GetCyclePeriod());
  if (m_driver.StartStream()) return Push(error.armed.starting, this);
  m_timeStampPacer.Mark();
  if (!m_driver.IsComplete()) IgnoreFault(Raise(error.otherHardware, this), this);  // the others measure all the same
  return ExpectDriver(OstraState::MeasureStream, error.armed.notStarted);
}

// Undoes StartDriver in reverse, from MeasureStream over Measure to Ready. A failure returns at
// once and leaves the later steps undone.
int ZOstraInputDevice::StopDriver() {
  if (m_driver.StopStream()) return Push(error.measuring.stopping, this);
  if (const int failed = ExpectDriver(OstraState::Measure, error.measuring.notStopped)) return failed;
  if (m_driver.StopMeasuring()) return Push(error.measuring.stopping, this);
  return ExpectDriver(OstraState::Ready, error.measuring.notStopped);
}

// Drops all cycles that are still waiting: those that came after the fault would cause it again.
int ZOstraInputDevice::ResumeToReady() {
  if (!m_driverHasSettings) return Raise(error.noSubsampler, this);
  OstraChannels& channels = m_converter->GetChannels();
  channels.Clear();
  m_converter->Restart();
  // Runs until the driver has nothing left; what it hands out here is never converted.
  for (std::span<const OstraCycle> dropped; m_driver.HasCycleData();)
    m_driver.GetCycleData(channels.GetLayout().cameras, dropped);
  if (m_driver.Resume()) return Push(error.inError.resuming, this);
  if (const int failed = ExpectDriver(OstraState::Ready, error.inError.notResumed)) return failed;
  // Reached only when the driver is Ready again; the returns above don't start the network state
  // machine.
  m_networkStateMachine.Start();
  return 0;
}

int ZOstraInputDevice::ResumeToIdle() {
  // Comes before Resume, so it has been done even when the driver then fails to resume.
  ClearSettings();
  if (m_driver.Resume()) return Push(error.inError.disabling, this);
  if (!CanLiveWith(Idle, m_driver.GetState())) return Raise(error.inError.disabling, this);
  m_networkStateMachine.Start();
  return 0;
}
