// What the device does with its cameras, its clock and its triggers when it changes from one state to another.

#include <algorithm>

#include "devices/InitialisationMediator.h"
#include "mirel/device/InputDevice.h"
#include "mirel/device/InputDeviceErrors.h"
#include "mirel/device/InputDeviceTrace.h"
#include "platform/WallClock.h"

namespace {

using enum InputState;
namespace trace = mirel_device_trace;
constexpr const auto& error = mirelDeviceError;

// What the sync server is asked for: while the cameras run, its time must not jump.
constexpr std::uint16_t continuityWhileArmed = 100, noContinuity = 0;

constexpr std::int64_t recently_ms = 5000;  // for a refusal of a camera

}  // namespace

int ZMirelInputDevice::Configure(std::string& settings) {
  const int code = GetState() == Idle ? error.idle.initialising : error.ready.initialising;
  m_initialisationXML = settings;
  if (!Change(Initialised)) return 0;
  settings = m_initialisationXML;
  return Push(code, this);
}

int ZMirelInputDevice::Transit(InputState from, InputState to) {
  switch (Step(from, to)) {
    case Step(Idle, Initialised): return CommonInitialise();
    case Step(Initialised, Ready): return LeaveInitialisedForReady();
    case Step(Initialised, Idle): ClearSettings(); return 0;
    case Step(Ready, Armed): return LeaveReadyForArmed();
    case Step(Ready, Initialised):
      return ReleaseCameras() ? CommonInitialise() : Push(error.ready.releasingCameras, this);
    case Step(Ready, Idle):
      if (!ReleaseCameras()) return Push(error.ready.disabling, this);
      ClearSettings();
      return 0;
    case Step(Armed, Measuring): return m_externalSync.EnableInternalOnOff() ? Push(error.armed.starting, this) : 0;
    case Step(Armed, Ready): return LeaveArmedForReady();
    case Step(Measuring, Armed): return LeaveMeasuringForArmed();
    case Step(Error, Ready): return LeaveErrorForReady();
    case Step(Error, Idle): return LeaveErrorForIdle();
    default: return LeaveForError(from);
  }
}

int ZMirelInputDevice::CommonInitialise() {
  LogTrace(trace::id, trace::CommonInitialise, this);
  if (!ZInitialisationMediator::GetInstance()) return Raise(error.noInitialisation, this);
  xml::Document document;
  if (!document.Parse(m_initialisationXML)) return Raise(error.malformedSettings, this);
  const int failed = ApplySettings(document.Top());
  if (failed) m_initialisationXML = document.Markup();
  return failed;
}

int ZMirelInputDevice::ApplySettings(xml::Cursor top) {
  MirelSettings settings;
  if (const int failed = settings.Read(top)) return failed;
  AwaitCameras(settings.identities);
  std::vector<int> positions;
  if (const int failed = FindPositions(settings.identities, positions)) return failed;
  if (InitialiseTriggers(settings) || m_driver.VerifyCameraConnectorSync()) {
    return Push(error.initialising, this);
  }
  ClearSettings();
  m_synchronisation = std::move(settings.synchronisation);
  m_cameraSettings = std::move(settings.cameras);
  m_layout.Build(std::move(positions), m_externalSync.GetTriggerCapacity());
  m_privilegedBypass.Announce(m_layout.GetBypassMapping());
  return 0;
}

void ZMirelInputDevice::ForgetOldRefusals() {
  std::erase_if(m_refusedCameras, [](const auto& one) { return GetElapsedMilliseconds(one.second) > recently_ms; });
}

// Whether all that are missing have been refused just now: they go on trying.
bool ZMirelInputDevice::AreOnTheirWay(const std::vector<std::string>& identities) const {
  const std::vector<std::string> present = m_driver.GetSerialNumbers();
  const auto isMissing = [&](const std::string& camera) { return std::ranges::count(present, camera) == 0; };
  return std::ranges::any_of(identities, isMissing) && std::ranges::all_of(identities, [&](const std::string& camera) {
           return !isMissing(camera) || m_refusedCameras.contains(camera);
         });
}

// One that was without power while the device was in use could not come back until now.
void ZMirelInputDevice::AwaitCameras(const std::vector<std::string>& identities) {
  constexpr std::int64_t longest_ms = 2000, look_ms = 10;
  ForgetOldRefusals();
  m_awaitedCameras = identities;
  for (const ZStopwatch watch; AreOnTheirWay(identities) && watch.GetElapsedMilliseconds() < longest_ms;) {
    if (const int failed = CommonHandleEvents()) Dismiss(failed, this);
    SleepMilliseconds(look_ms);
  }
  m_awaitedCameras.clear();
}

// The settings have to name exactly the cameras that are there.
int ZMirelInputDevice::FindPositions(const std::vector<std::string>& identities, std::vector<int>& positions) const {
  const std::vector<std::string> present = m_driver.GetSerialNumbers();
  if (present.empty() || !std::ranges::is_permutation(present, identities)) return Raise(error.otherCameras, this);
  for (const std::string& camera : present) {
    positions.push_back(static_cast<int>(std::ranges::find(identities, camera) - identities.begin()));
  }
  return 0;
}

// Looks for a sync server once more, as one may have started in the meantime. If there is none, the clock model that an
// earlier server has given must not be used any longer.
int ZMirelInputDevice::InitialiseTriggers(const MirelSettings& settings) {
  ExternalSyncSettings triggers;
  if (const int failed = triggers.Read(settings.externalSynchronisation)) return failed;
  if (!m_syncClient.WaitForModel()) m_externalSync.SetClockSyncer(nullptr);
  ZValueCycle templateCycle;
  templateCycle.Add1D();
  templateCycle.Add6D();
  return m_externalSync.Initialise(triggers, settings.cameraPeriod_us, static_cast<int>(settings.identities.size()),
                                   templateCycle);
}

void ZMirelInputDevice::ClearSettings() {
  LogTrace(trace::id, trace::ClearSettings, this);
  m_initialisationXML.clear();
  m_cameraSettings.clear();
  m_privilegedBypass.Disable();
  m_layout.Clear();
}

// The first number comes from the time of day. If every start of the server began with the same number, cycles that a
// camera still sends for the previous start would be taken for new ones.
std::uint16_t ZMirelInputDevice::GetNextMeasurementRun(std::uint16_t last) {
  constexpr int highest = 65535;
  const auto before = last != 0 ? last : static_cast<std::uint16_t>(platform::ReadWallClock().seconds);
  return static_cast<std::uint16_t>(before % highest + 1);
}

// The new number is set only after the cameras have started. While a measurement is being stopped, the device still
// takes cycles with the old number: those of the new run must not get into that measurement.
int ZMirelInputDevice::StartNextRun() {
  const std::uint16_t run = GetNextMeasurementRun(m_measurementRun);
  if (const int failed = m_driver.Start(run)) return failed;
  m_measurementRun = run;
  return 0;
}

bool ZMirelInputDevice::ReleaseCameras() { return !m_driver.Disable() && !m_driver.Resume(); }

int ZMirelInputDevice::LeaveInitialisedForReady() {
  if (m_privilegedBypass.Initialise(m_layout.GetBypassMapping()) ||
      m_driver.Initialise(m_synchronisation, m_cameraSettings)) {
    return Push(error.initialised.activating, this);
  }
  return m_driver.VerifyCameraStates(CameraState::Ready) ? 0 : Raise(error.initialised.camerasNotReady, this);
}

int ZMirelInputDevice::LeaveReadyForArmed() {
  const bool failed =
      m_syncClient.RequireContinuity(continuityWhileArmed) || m_externalSync.EnableInternalClock() || StartNextRun();
  return failed ? Push(error.ready.arming, this) : 0;
}

int ZMirelInputDevice::LeaveArmedForReady() {
  const bool failed = m_driver.Stop() || m_syncClient.RequireContinuity(noContinuity) || m_externalSync.Disable();
  return failed ? Push(error.armed.disarming, this) : 0;
}

// During this work the state is still Measuring, so the cycles for the last triggers still reach the channels.
int ZMirelInputDevice::LeaveMeasuringForArmed() {
  const bool failed = m_externalSync.DisableInternalOnOff() || m_externalSync.GetAllTriggers() || m_driver.Stop() ||
                      m_driver.HandleEvents() || m_driver.HandOnLastCycles() || m_externalSync.FinishProcessing() ||
                      StartNextRun();
  m_layout.GetPath(UnbufferedPath).ForgetLoss();  // see ZExternalSyncDriver::GetAllTriggers
  return failed ? Push(error.measuring.stopping, this) : 0;
}

int ZMirelInputDevice::LeaveForError(InputState from) {
  m_externalSync.Abort();
  m_layout.DropCycles();
  m_driver.IgnoreCycles();
  m_driver.ForgetConfigurationChange();
  return from == Armed || from == Measuring ? m_driver.Stop() : 0;
}

int ZMirelInputDevice::LeaveErrorForReady() {
  if (m_syncClient.RequireContinuity(noContinuity) || m_externalSync.Disable())
    return Push(error.failed.resuming, this);
  if (m_driver.HasConfigurationChanged()) return Raise(error.failed.camerasChanged, this);
  m_layout.DropCycles();
  return m_driver.VerifyCameraStates(CameraState::Ready) ? 0 : Raise(error.failed.camerasNotReady, this);
}

int ZMirelInputDevice::LeaveErrorForIdle() {
  ClearSettings();
  if (const int failed = m_syncClient.RequireContinuity(noContinuity)) Dismiss(failed, this);
  if (m_externalSync.Disable() || !ReleaseCameras()) return Push(error.failed.disabling, this);
  return m_driver.VerifyCameraStates(CameraState::Idle) ? 0 : Raise(error.failed.camerasNotIdle, this);
}
