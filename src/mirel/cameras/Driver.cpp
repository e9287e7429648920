// Which cameras there are, and what they send.

#include "mirel/cameras/Driver.h"

#include <algorithm>

#include "core/IgnoreFault.h"
#include "mirel/cameras/CameraDescription.h"
#include "mirel/cameras/DriverErrors.h"

namespace {

using enum InputState;
constexpr const auto& error = mirelDriverError;

constexpr std::int32_t traceId = 2168;
enum Trace { ReportedState = 1, ExpectedState };
constexpr TraceNames names[] = {
    {traceId,
     "ZMirelDriver",
     {{ReportedState, "VerifyCameraStates(): reported"}, {ExpectedState, "VerifyCameraStates(): expected"}}}};

constexpr char protocolVersion[] = "1.0";
constexpr int roundsPerPass = 10;  // then the rest of the server has its turn
constexpr int usualLag = 10;       // cycles by which a camera may be behind the others at any moment

}  // namespace

extern const Catalogue mirelDriverCatalogue{mirelDriverError, names};

ZMirelDriver::ZMirelDriver(ZInputDevice& device, std::function<void()> onChange, ZInputIODriverInterface* controller,
                           ZSocketSet& socketSet, ZMirelDriverClient& client)
    : m_device(device),
      m_onChange(std::move(onChange)),
      m_controller(controller),
      m_socketSet(socketSet),
      m_client(client) {}

ZMirelDriver::~ZMirelDriver() {
  for (const auto& camera : m_cameras) camera->Disconnect();
}

bool ZMirelDriver::IsDeviceIn(std::initializer_list<InputState> states) const {
  return std::ranges::find(states, m_device.GetState()) != states.end();
}

int ZMirelDriver::IsAcceptable(MirelNodeType type, const std::string& version, const ZMirelNodeInfo& node) {
  if (type != MirelNodeType::Camera) return Raise(error.unsupportedNodeType, this);
  const auto* newcomer = dynamic_cast<const ZMirelCameraNodeInfo*>(&node);
  if (!newcomer) return Raise(error.notACamera, this);
  if (!version.starts_with(protocolVersion)) return Raise(error.unsupportedVersion, this);
  return MakeRoomFor(newcomer->cameraSerialNumber);
}

// A camera that connects again replaces its own lost connection. While the old connection is alive, it is refused; the
// answer to a question shows whether that is so, before the camera tries it again.
int ZMirelDriver::MakeRoomFor(const std::string& serialNumber) {
  const auto namesake = std::ranges::find(m_cameras, serialNumber,
                                          [](const auto& camera) { return camera->GetNodeInfo().cameraSerialNumber; });
  if (namesake == m_cameras.end()) return 0;
  if ((*namesake)->IsConnected()) {
    if (const int failed = (*namesake)->AskForLifetick()) Dismiss(failed, this);
    return Raise(error.alreadyConnected, this);
  }
  m_cameras.erase(namesake);
  OnHardwareConfigurationChange();
  return 0;
}

int ZMirelDriver::AddNode(const ZMirelNodeInfo& node, ZMirelAcceptorClient::Connection command,
                          ZMirelAcceptorClient::Connection data) {
  const auto* info = dynamic_cast<const ZMirelCameraNodeInfo*>(&node);
  if (!info) return Raise(error.addedNoCamera, this);
  if (const int refused = MakeRoomFor(info->cameraSerialNumber)) return refused;  // two may have been admitted at once
  ZMirelCameraListener& listener = *this;
  m_cameras.push_back(std::make_unique<Camera>(listener, *info, std::move(command), std::move(data), m_socketSet));
  OnHardwareConfigurationChange();
  if (m_controller && info->syncConnectorNumber >= 0) m_controller->OnCameraConnected(info->syncConnectorNumber);
  return 0;
}

void ZMirelDriver::RemoveDisconnectedNodes() {
  const auto removed = std::erase_if(m_cameras, [&](const auto& camera) {
    if (camera->IsConnected()) return false;
    if (m_controller) m_controller->OnCameraRemoved(camera->GetNodeInfo().syncConnectorNumber);
    return true;
  });
  if (removed > 0) OnHardwareConfigurationChange();
}

void ZMirelDriver::OnHardwareConfigurationChange() {
  m_configurationChanged = true;
  m_onChange();
}

std::vector<std::string> ZMirelDriver::GetSerialNumbers() const {
  std::vector<std::string> numbers;
  numbers.reserve(m_cameras.size());
  for (const auto& camera : m_cameras) numbers.push_back(camera->GetNodeInfo().cameraSerialNumber);
  return numbers;
}

std::string ZMirelDriver::GetHardwareConfiguration() const {
  std::string text;
  for (const auto& camera : m_cameras) text += DescribeCamera(camera->GetNodeInfo());
  return text;
}

// A silent camera that was told to go to Idle does so when the network reaches it again.
bool ZMirelDriver::VerifyCameraStates(CameraState expected) const {
  return std::ranges::all_of(m_cameras, [&](const auto& camera) {
    const CameraState state = camera->GetCameraState();
    if (state == expected || (expected == CameraState::Idle && camera->IsSilent()) ||
        (state == CameraState::Unknown && IsDeviceIn({Ready, Armed, Measuring})))
      return true;
    LogTrace(traceId, ReportedState, camera.get(), static_cast<std::int32_t>(state));
    LogTrace(traceId, ExpectedState, camera.get(), static_cast<std::int32_t>(expected));
    return false;
  });
}

// Several cameras must all be wired to a sync connector. A single one has no others to be synchronised with.
int ZMirelDriver::VerifyCameraConnectorSync() const {
  const auto isWired = [](const auto& camera) { return camera->GetNodeInfo().syncConnectorNumber >= 0; };
  return m_cameras.size() == 1 || std::ranges::all_of(m_cameras, isWired) ? 0 : Raise(error.notSynchronised, this);
}

int ZMirelDriver::HandleEvents() {
  bool more = true;
  for (int round = 0; more && round < roundsPerPass; ++round) {
    more = false;
    if (PollCameras(more)) return Push(error.polling, this);
  }
  // While the device is in use, lost cameras stay in the list: a camera's place in it decides which channels it has.
  if (IsDeviceIn({Idle, Error})) RemoveDisconnectedNodes();
  return 0;
}

int ZMirelDriver::PollCameras(bool& more) {
  for (const auto& camera : m_cameras) {
    const int failed = camera->HandleEvents(more);
    if (const int fatal = failed ? OnCameraFailure(*camera, failed) : 0) return fatal;
  }
  return 0;
}

// Answers 0 where the failure costs only this camera.
int ZMirelDriver::OnCameraFailure(Camera& camera, int failed) {
  const bool isInUse = !IsDeviceIn({Idle, Error});
  const std::int32_t connector = camera.GetNodeInfo().syncConnectorNumber;
  if (isInUse && m_controller && connector >= 0) m_controller->OnCameraFailed(connector);
  const auto goesOn = [&](const auto& other) {
    return other.get() != &camera && other->IsConnected() && !m_leftOut.contains(other->GetCameraIndex());
  };
  if (isInUse ? std::ranges::none_of(m_cameras, goesOn) : camera.IsConnected()) return failed;

  IgnoreFault(failed, this);
  if (!isInUse) return 0;
  LeaveOut(camera);
  const int refused = HandOnSets(CycleKind::RealTime);  // the sets that lacked only this camera
  return refused ? refused : HandOnSets(CycleKind::Diagnostic);
}

void ZMirelDriver::LeaveOut(const Camera& camera) {
  m_leftOut.insert(camera.GetCameraIndex());
  for (auto* path : {&m_realTime, &m_diagnostic}) {
    if (*path) (*path)->buffer.DisableGroup(camera.GetCameraIndex());
  }
}

// Whether some cameras wait for the real-time cycles of others. Diagnostic ones do not count: a camera that only lacks
// those has not fallen silent.
bool ZMirelDriver::IsHeldUp() const {
  if (!WantsCycles() || !m_realTime) return false;
  const std::vector<ZValueCycle>& last = m_realTime->alignedSet;
  const bool isOfThisRun = !last.empty() && last.front().id == m_run;
  return std::int64_t{m_newestCycle} - (isOfThisRun ? last.front().timestamp : 0) > usualLag;
}

int ZMirelDriver::LeaveOutSilentCameras() {
  if (!IsHeldUp()) return 0;
  const auto isWaitedFor = [&](Camera& camera) { return m_realTime->buffer.IsWaitingFor(camera.GetCameraIndex()); };
  return LeaveOutAsSilent(isWaitedFor, alignmentError.overflow);
}

int ZMirelDriver::LeaveOutAsSilent(const std::function<bool(Camera&)>& isSilent, int reason) {
  std::vector<Camera*> silent;
  bool goesOn = false;
  for (const auto& camera : m_cameras) {
    if (isSilent(*camera)) {
      silent.push_back(camera.get());
    } else if (!m_leftOut.contains(camera->GetCameraIndex())) {
      goesOn = true;
    }
  }
  if (!goesOn) return 0;  // without them there would be none
  for (Camera* camera : silent) {
    camera->SetSilent(true);
    if (const int fatal = OnCameraFailure(*camera, Raise(reason, camera))) return fatal;
  }
  return 0;
}

bool ZMirelDriver::WantsCycles() const { return m_run != noRun && IsDeviceIn({Armed, Measuring}); }

int ZMirelDriver::OnCycle(int cameraIndex, CycleKind kind, const ZValueCycle& cycle) {
  std::optional<Path>& path = PathOf(kind);
  if (!WantsCycles() || cycle.id != m_run || !path) return 0;
  if (kind == CycleKind::RealTime) m_newestCycle = cycle.timestamp;
  if (path->buffer.IsGroupFull(cameraIndex)) {
    if (kind == CycleKind::Diagnostic) return 0;  // it is lost: no camera is left out for the sake of these
    if (LeaveOutSilentCameras()) return Push(error.takingCycle, this);
  }
  if (path->buffer.PushBack(cameraIndex, cycle)) {
    IgnoreCycles();
    return Push(error.takingCycle, this);
  }
  return HandOnSets(kind) ? Push(error.takingCycle, this) : 0;
}

int ZMirelDriver::HandOnLastCycles() {
  for (const auto& camera : m_cameras) {
    const int group = camera->GetCameraIndex();
    if (m_realTime && m_realTime->buffer.IsWaitingFor(group)) m_realTime->buffer.DisableGroup(group);
  }
  return HandOnSets(CycleKind::RealTime);
}

int ZMirelDriver::HandOnSets(CycleKind kind) {
  std::optional<Path>& path = PathOf(kind);
  while (path && WantsCycles() && path->buffer.GetAlignedCycle(path->alignedSet)) {
    if (const int failed = m_client.OnAlignedCycle(kind, path->alignedSet)) return failed;
  }
  return 0;
}
