// What the cameras are told: all of them under one request number, and each has to answer.

#include <algorithm>

#include "core/IgnoreFault.h"
#include "foundation/NanosecondTime.h"
#include "foundation/Patience.h"
#include "mirel/cameras/Driver.h"
#include "mirel/cameras/DriverErrors.h"
#include "xml/Document.h"

namespace {

using enum InputState;

constexpr const auto& error = mirelDriverError;

constexpr int leastDiagnosticCapacity = 50;
constexpr std::int64_t replyTimeout_ms = 4000;

bool ReadCyclePeriod(const std::string& synchronisation, std::int64_t& period_us) {
  xml::Document document;
  document.Parse(synchronisation);
  xml::Cursor root = document.Top();
  return root.Next() && root.Inside().Read("CyclePeriod_us", period_us);
}

// Puts the synchronisation, which is the same for all cameras, in front of the camera's own settings.
std::string Combine(const std::string& cameraSettings, const std::string& synchronisation) {
  xml::Document document;
  document.Parse(cameraSettings);
  xml::Cursor root = document.Top();
  return root.Find("RLCamera") && root.Inside().InsertMarkup(synchronisation) ? document.Markup() : cameraSettings;
}

}  // namespace

int ZMirelDriver::Initialise(const std::string& synchronisation, const CameraSettings& settings) {
  std::int64_t period_us = 0;
  if (!ReadCyclePeriod(synchronisation, period_us)) return Raise(error.missingElement, this);
  m_realTime.reset();
  m_diagnostic.reset();
  m_leftOut.clear();
  if (m_controller) m_controller->OnCamerasReset();
  ForgetConfigurationChange();

  int count = 0;
  const auto queue = [&](Camera& camera) {
    camera.SetCameraIndex(count++);
    camera.SetSilent(false);  // all of them have to answer
    const auto own = settings.find(camera.GetNodeInfo().cameraSerialNumber);
    return camera.QueueInitialise(own == settings.end() ? "" : Combine(own->second, synchronisation), m_request);
  };
  if (const int failed = Command([](Camera&) { return true; }, queue, error.initialising)) return failed;
  const int realTimeCapacity = Patience::CountCycles(period_us);
  m_realTime.emplace(Buffer(count, realTimeCapacity));
  // Diagnostic ones are worth half a second: that is enough for a packet that had to be repeated.
  m_diagnostic.emplace(Buffer(count, std::max(realTimeCapacity / 20, leastDiagnosticCapacity)));
  return 0;
}

int ZMirelDriver::Start(std::uint16_t run) {
  for (auto* path : {&m_realTime, &m_diagnostic}) {
    if (*path) (*path)->buffer.Reset();
  }
  m_leftOut.clear();
  m_newestCycle = 0;
  m_run = run;
  const auto time = static_cast<std::uint64_t>(GetTimeNanoseconds());
  return CommandWorking([&](Camera& camera) { return camera.QueueStart(run, time, m_request); }, error.starting);
}

int ZMirelDriver::Stop() {
  return CommandWorking([&](Camera& camera) { return camera.QueueStop(m_request); }, error.stopping);
}

int ZMirelDriver::Disable() {
  return CommandWorking([&](Camera& camera) { return camera.QueueDisable(m_request); }, error.disabling);
}

int ZMirelDriver::Resume() {
  if (m_controller) m_controller->OnCamerasReset();
  RemoveDisconnectedNodes();
  return Command([](Camera& camera) { return camera.GetCameraState() == CameraState::Error; },
                 [&](Camera& camera) { return camera.QueueResume(m_request); }, error.resuming);
}

void ZMirelDriver::DumpLog() const {
  for (const auto& camera : m_cameras) {
    const std::string path = "/logs/" + camera->GetNodeInfo().cameraSerialNumber + "_dependent_dump";
    if (const int failed = camera->IsConnected() ? camera->DumpLogs(path, m_request) : 0) Dismiss(failed, this);
  }
}

// Commands only the cameras that work. The others are left out, so that nothing waits for their results or cycles.
int ZMirelDriver::CommandWorking(const std::function<int(Camera&)>& queue, int code) {
  const auto works = [&](Camera& camera) {
    const CameraState state = camera.GetCameraState();
    if (state != CameraState::Unknown && state != CameraState::Error) return true;
    LeaveOut(camera);
    return false;
  };
  return Command(works, queue, code);
}

// A camera that has fallen silent is commanded too, and obeys when the network reaches it again. Nobody waits for that.
int ZMirelDriver::Command(const std::function<bool(Camera&)>& isAddressed, const std::function<int(Camera&)>& queue,
                          int code) {
  ++m_request;
  bool failed = false;
  for (const auto& camera : m_cameras) {
    if (!isAddressed(*camera)) continue;
    const int notSent = queue(*camera);
    if (!camera->IsSilent()) {
      failed = failed || notSent;
      m_awaited.emplace(camera.get(), SteadyTime());
    } else if (notSent) {
      Dismiss(notSent, this);
    }
  }
  failed = failed || WaitForAllReplies();
  m_awaited.clear();
  return failed ? Push(code, this) : 0;
}

// The cycles that were sent before the results are read too: after a stop they are the last of their run. A camera that
// refuses fails the command; one that was not asked, or is lost meanwhile, costs only itself. So does one that does not
// answer once the cameras run, unless all of them are late.
int ZMirelDriver::WaitForAllReplies() {
  if (m_awaited.empty()) return 0;
  const ZStopwatch watch;
  const auto isSpared = [&](Camera& camera) {
    const std::int64_t elapsed_ms = watch.GetElapsedMilliseconds(), before_ms = camera.GetPeerSilence_ms() - elapsed_ms;
    return m_awaited.contains(&camera) && IsLate(camera, m_patience.IsGone(std::max(elapsed_ms, before_ms)));
  };
  for (;;) {
    bool more = false;
    for (const auto& camera : m_cameras) {
      const bool isAwaited = m_awaited.contains(camera.get());
      const int failed = camera->HandleEvents(more);
      if (!failed) continue;
      if ((isAwaited && camera->IsConnected()) || OnCameraFailure(*camera, failed)) return Push(error.waiting, this);
      m_awaited.erase(camera.get());
    }
    // Who has sent more than could be read yet would be taken for one that is there again.
    if (!more || watch.GetElapsedMilliseconds() > replyTimeout_ms) {
      // Asked first: whose time runs out only after this is left out in the next round.
      const bool isLate =
          std::ranges::any_of(m_awaited, [&](const auto& entry) { return IsLate(*entry.first, false); });
      if (IsDeviceIn({Armed, Measuring}) && LeaveOutAsSilent(isSpared, error.replyTimeout))
        return Push(error.waiting, this);
      const bool isAnyLeftOut = std::erase_if(m_awaited, [](const auto& entry) { return entry.first->IsSilent(); }) > 0;
      if (m_awaited.empty()) return 0;
      if (isLate && !isAnyLeftOut) {
        for (const auto& [camera, since] : m_awaited) camera->SetSilent(true);  // the next commands do not wait
        return Raise(error.replyTimeout, this);
      }
    }
    m_socketSet.ReadAhead();
    if (!more) m_awaited.begin()->first->WaitForMessage(1);  // only 1 ms: the other cameras' cycles must be read too
  }
}

// A camera has its time for the answer from when the network has brought it the command. Until then it is waited for as
// long as an Ostra controller. One that can be spared is waited for only until TCP would have repeated the command, and
// not at all if it was out of reach before.
bool ZMirelDriver::IsLate(Camera& camera, bool isSpared) {
  const std::int64_t silence_ms = camera.GetPeerSilence_ms();
  const bool isGone = m_patience.IsGone(silence_ms);
  SteadyTime& since = m_awaited[&camera];
  if (isGone || (camera.IsCommandOnItsWay() && !m_patience.IsUsedUp())) since = {};
  return isGone ? isSpared || m_patience.IsOver(silence_ms) : GetElapsedMilliseconds(since) > replyTimeout_ms;
}

int ZMirelDriver::OnResult(Camera& camera, std::uint16_t request, int result) {
  const bool isAwaited = request == m_request && m_awaited.erase(&camera) > 0;
  if (!result) return 0;
  if (isAwaited) return Push(error.takingResult, this);
  IgnoreFault(result, this);
  return 0;
}
