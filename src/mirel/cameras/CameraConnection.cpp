/*
 * Runs the server's end of one camera over two connections: commands and their answers use one,
 * measured cycles arrive on the other. The owner calls HandleEvents again and again. Each call may
 * ask for a lifetick, reads up to five cycles, lets the event handler pass other messages to
 * ReactToEvent, and then checks whether the camera has left or fallen silent. Results and cycles
 * go on to the listener. Close ends both connections for good. A failure of HandleEvents need not
 * mean that the camera is lost, so the caller must look at IsConnected.
 */
#include "mirel/cameras/CameraConnection.h"

#include <algorithm>
#include <cmath>

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "mirel/wire/MessageErrors.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"

namespace {

// Root rows are raised where a fault is first found. Cascade rows are pushed after a failure that
// a called function has already reported.
constexpr struct {
  ErrorRow polling{
      210400, Cascade,
      "ZMirelCameraConnectionClient::HandleEvents() Error  \n\t (ZMIRELCAMERACONNECTIONCLIENT_HANDLEEVENTS)"};
  ErrorRow reactingToAll{210401, Cascade,
                         "ZMirelCameraConnectionClient::ReactToAllPendingEvents() Error  \n\t "
                         "(ZMIRELCAMERACONNECTIONCLIENT_REACTTOALLPENDINGEVENTS)"};
  ErrorRow reactingToSome{210402, Cascade,
                          "ZMirelCameraConnectionClient::ReactToSomePendingEvents() Error  \n\t "
                          "(ZMIRELCAMERACONNECTIONCLIENT_REACTTOSOMEPENDINGEVENTS)"};
  ErrorRow reacting{
      210403, Cascade,
      "ZMirelCameraConnectionClient::ReactToEvent() Error  \n\t (ZMIRELCAMERACONNECTIONCLIENT_REACTTOEVENT)"};
  ErrorRow changingState{
      210404, Cascade,
      "ZMirelCameraConnectionClient::ChangeState() Error  \n\t (ZMIRELCAMERACONNECTIONCLIENT_CHANGESTATE)"};
  ErrorRow disconnecting{
      210405, Cascade,
      "ZMirelCameraConnectionClient::Disconnect() Error  \n\t (ZMIRELCAMERACONNECTIONCLIENT_DISCONNECT)"};
  ErrorRow notConnected{210406, Root,
                        "ZMirelCameraConnectionClient::*() Error  \n\t Not connected to a Tarn server. \n \t "
                        "(ZMIRELCAMERACONNECTIONCLIENT_NOTCONNECTED)"};
  ErrorRow queueing{
      210407, Cascade,
      "ZMirelCameraConnectionClient::QueueAction*() Error  \n\t (ZMIRELCAMERACONNECTIONCLIENT_QUEUEACTION)"};
  ErrorRow lifetickTimeout{210409, Root,
                           "ZMirelCameraConnectionClient::HandleEvents() Error  \n\t Time-out waiting for a lifetick "
                           "from the camera. \n \t (ZMIRELCAMERACONNECTIONCLIENT_HANDLEEVENTS_LIFETICK_TIMEOUT)"};
} error;

constexpr std::int32_t traceId = 2104;
// States of the connection, for the trace log only; what the camera itself reports is a
// CameraState.
enum State { Idle, Connected };
constexpr TraceNames names[] = {
    {traceId, "ZMirelCameraConnectionClient", {}, {{Idle, "IDLE"}, {Connected, "CONNECTED"}}}};

constexpr std::int64_t silenceBeforeAsking_ms = 5002, longestSilence_ms = 10021;
constexpr int cyclesPerStep = 5;  // then the other cameras have their turn

using Camera = ZMirelCameraConnectionClient;

// NaN with status 0 becomes invalid, but NaN with status 120 keeps its 120, so that the reason is
// not lost.
constexpr std::int32_t worstUsableStatus = 100;  // a higher one is the camera's reason why there is no value

bool IsFinite(const ZValue& value) { return std::isfinite(value.GetValue()); }
// One bad element among the sixteen is enough to spoil the whole pose.
bool IsFinite(const ZValue6D& pose) {
  return std::all_of(pose.data(), pose.data() + 16, [](double element) { return std::isfinite(element); });
}

// Marks NaN and infinite values as invalid. Resampling could make an ordinary number of them, which would pass for a
// measured one: with the mark, the result is invalid too.
void InvalidateWhatIsNotFinite(ZValueCycle& cycle) {
  const auto judge = [](auto& values) {
    for (auto& value : values) {
      if (!IsFinite(value) && value.GetStatus() <= worstUsableStatus) value.SetStatus(ZValue::invalid);
    }
  };
  judge(cycle.scalars);
  judge(cycle.points);
  judge(cycle.poses);
  judge(cycle.centroids);
}

}  // namespace

// A const at namespace scope is local to its source file unless it is declared extern.
extern const Catalogue cameraConnectionCatalogue{error, names};

// Both connections must be non-null, as they are used at once. Failures here are dismissed, so the
// object counts as connected in any case; a dead connection shows up later, in HandleEvents.
Camera::ZMirelCameraConnectionClient(ZMirelCameraListener& listener, ZMirelCameraNodeInfo nodeInfo, Connection command,
                                     Connection data, ZSocketSet& socketSet)
    : m_listener(listener), m_nodeInfo(std::move(nodeInfo)), m_command(std::move(command)), m_data(std::move(data)) {
  if (const int failed = m_command->GetSocket()->SetKeepAlive()) Dismiss(failed, this);
  if (const int failed = socketSet.Insert(*m_data, nullptr)) Dismiss(failed, this);
  m_eventHandler.emplace(*this, *m_command);
  LogStateChange(traceId, Connected, this);
}

// Closes even when the goodbye cannot be sent. A second call does nothing.
void Camera::Disconnect() {
  if (!IsConnected()) return;
  if (const int failed = Send(ZMessageMirelCameraClient2MirelCameraServer_disconnect())) Dismiss(failed, this);
  Close();
}

// The event handler was built on the command connection, so it must go first. Without m_command,
// IsConnected is false from here on.
void Camera::Close() {
  m_eventHandler.reset();
  m_command.reset();
  m_data.reset();
  m_cameraState = CameraState::Unknown;
  LogStateChange(traceId, Idle, this);
}

int Camera::QueueInitialise(const std::string& settings, std::uint16_t request) {
  ZMessageMirelCameraClient2MirelCameraServer_initialise command(request);
  command.settings = settings;
  return Queue(std::move(command));
}

int Camera::QueueStart(std::uint32_t measurementRun, std::uint64_t startTime, std::uint16_t request) {
  ZMessageMirelCameraClient2MirelCameraServer_start command(request);
  command.measurementRun = measurementRun;
  command.startTime = startTime;
  return Queue(std::move(command));
}

int Camera::QueueStop(std::uint16_t request) {
  return Queue(ZMessageMirelCameraClient2MirelCameraServer_stop(request));
}

int Camera::QueueDisable(std::uint16_t request) {
  return Queue(ZMessageMirelCameraClient2MirelCameraServer_disable(request));
}

int Camera::QueueResume(std::uint16_t request) {
  return Queue(ZMessageMirelCameraClient2MirelCameraServer_resume(request));
}

int Camera::QueueShutdown(std::uint16_t request) {
  return Queue(ZMessageMirelCameraClient2MirelCameraServer_shutdown(request));
}

int Camera::DumpLogs(const std::string& path, std::uint16_t request) {
  ZMessageMirelCameraClient2MirelCameraServer_dumpLog command(request);
  command.path = path;
  return Queue(std::move(command));
}

// On a lost camera this raises notConnected and sends nothing. When sending fails, queueing comes
// on top of the error that Send has pushed.
int Camera::Queue(ZMessage&& command) {
  if (!IsConnected()) return Raise(error.notConnected, this);
  return Send(std::move(command)) ? Push(error.queueing, this) : 0;
}

int Camera::Send(ZMessage&& message) {
  return m_command->Send(message) ? Push(SendingError(message.GetClassId()), this) : 0;
}

// Whether something has come is not reported: HandleEvents finds out by reading. Without a
// connection this returns at once, without waiting.
void Camera::WaitForMessage(std::int64_t timeout_ms) {
  bool ready = false;
  if (const int failed = IsConnected() ? m_command->WaitForIncomingData(timeout_ms, ready) : 0) Dismiss(failed, this);
}

int Camera::HandleEvents(bool& more) {
  if (!IsConnected()) return 0;
  // Only messages on the command connection count here, so a camera that sends nothing but cycles
  // is asked as well.
  const bool isQuiet = GetElapsedMilliseconds(m_eventHandler->GetLastMessageTime()) > silenceBeforeAsking_ms;
  // When the question cannot be sent, nothing is read in this step.
  if ((isQuiet && AskForLifetick()) || ReactToSomePendingEvents(more)) {
    // Other failures, such as one from the listener, leave the connection open.
    if (m_disconnectRequested || m_command->IsConnectionLost() || m_data->IsConnectionLost()) Close();
    return Push(error.polling, this);
  }
  // A goodbye counts as a failure even though all went well, because that is how the caller learns
  // that the camera has gone.
  if (m_disconnectRequested) {
    Close();
    Raise(error.notConnected, this);
    return Push(error.polling, this);
  }
  if (!HasFallenSilent()) return 0;
  Close();
  return Raise(error.lifetickTimeout, this);
}

// One question at a time: while it is unanswered, further calls send nothing and keep the time of
// the first. Otherwise repeated calls would put off the time-out for ever.
int Camera::AskForLifetick() {
  if (m_lifetickRequested) return 0;
  if (const int failed = Send(ZMessageMirelCameraClient2MirelCameraServer_getLifetick())) return failed;
  m_lifetickRequested.emplace();
  return 0;
}

// The time since the question counts too: when the server was too busy to ask in time, the camera still has its full
// time to answer. Any message is one. Cycles alone are signs of life too, but not for ever.
bool Camera::HasFallenSilent() const {
  if (!m_lifetickRequested) return false;
  const std::int64_t unanswered_ms = GetElapsedMilliseconds(*m_lifetickRequested);
  return unanswered_ms > 2 * longestSilence_ms ||
         (GetSilence_ms() > longestSilence_ms && unanswered_ms > longestSilence_ms - silenceBeforeAsking_ms);
}

// The more recent of the two counts. It needs the event handler, so it must not be called after
// Close.
std::int64_t Camera::GetSilence_ms() const {
  return std::min(GetElapsedMilliseconds(m_lastCycleTime),
                  GetElapsedMilliseconds(m_eventHandler->GetLastMessageTime()));
}

// One live connection is enough: with 40 ms on one and 900 ms on the other, the answer is 40.
std::int64_t Camera::GetPeerSilence_ms() const {
  return IsConnected() ? std::min(m_command->GetSocket()->GetPeerSilence_ms(), m_data->GetSocket()->GetPeerSilence_ms())
                       : 0;
}

bool Camera::IsCommandOnItsWay() const {
  constexpr std::int64_t longest_ms = 3300;  // then TCP has repeated it after an outage of three seconds
  if (!IsConnected()) return false;
  const ZSocket& socket = *m_command->GetSocket();
  return !socket.HasPeerReceived() && socket.GetPeerSilence_ms() < longest_ms;
}

// The flag is only ever set here, not cleared, because one flag serves all cameras of a round.
int Camera::ReactToSomePendingEvents(bool& more) {
  ZMessage* const prepared[] = {&m_realTimeCycle, &m_diagnosticCycle};
  int count = 0;
  for (ZMessage* received = nullptr; count < cyclesPerStep; ++count) {
    // A cycle is received into one of the two prepared messages; a null pointer means that none is
    // waiting.
    if (m_data->Receive(prepared, received)) return Push(error.reactingToSome, this);
    if (!received) break;
    if (ReactToCycle(*received)) return Push(error.reactingToSome, this);
  }
  if (count > 0) m_lastCycleTime = {};
  // If exactly five were waiting, this is set although none is left, and the next round finds
  // nothing.
  if (count == cyclesPerStep) more = true;
  // Done in every step, so that a steady stream of cycles cannot hold up results or a goodbye.
  return m_eventHandler->ReactToAllPendingEvents() ? Push(error.reactingToSome, this) : 0;
}

// The address tells the kind, which works because only the two prepared messages come here. The
// open question for a lifetick stays open: a cycle does not answer it.
int Camera::ReactToCycle(const ZMessage& message) {
  m_isSilent = false;
  if (&message == &m_realTimeCycle) {
    InvalidateWhatIsNotFinite(m_realTimeCycle.cycle);
    const bool failed = m_listener.OnCycle(m_cameraIndex, CycleKind::RealTime, m_realTimeCycle.cycle);
    return failed ? Push(mirelMessageError.realTimeCycle.reacting, this) : 0;
  }
  InvalidateWhatIsNotFinite(m_diagnosticCycle.cycle);
  const bool failed = m_listener.OnCycle(m_cameraIndex, CycleKind::Diagnostic, m_diagnosticCycle.cycle);
  return failed ? Push(mirelMessageError.diagnosticCycle.reacting, this) : 0;
}

int Camera::ReactToEvent(const ZMessage& message) {
  m_isSilent = false;
  // Done before the message is handled, whatever its type, which is why OnLifetick has nothing
  // left to do.
  m_lifetickRequested.reset();
  static constexpr Reaction<Camera> reactions[] = {
      On<&Camera::OnDisconnectMessage>::Or(mirelMessageError.cameraDisconnect.reacting),
      On<&Camera::OnLifetick>::Or(mirelMessageError.cameraLifetick.reacting),
      On<&Camera::OnGetLifetick>::Or(mirelMessageError.cameraGetLifetick.reacting),
      On<&Camera::OnResultMessage>::Or(mirelMessageError.result.reacting),
      On<&Camera::OnStateChangeMessage>::Or(mirelMessageError.stateChange.reacting),
      On<&Camera::OnErrorMessage>::Or(0)};
  return React(*this, message, reactions, messageError.notForRecipient) ? Push(error.reacting, this) : 0;
}

// Only notes the goodbye. Closing here would destroy the event handler while it is still working;
// HandleEvents closes once it has returned.
int Camera::OnDisconnectMessage(const ZMessageMirelCameraServer2MirelCameraClient_disconnect&) {
  m_disconnectRequested = true;
  return 0;
}

// The answer carries the sequence number of the question.
int Camera::OnGetLifetick(const ZMessageMirelCameraServer2MirelCameraClient_getLifetick& question) {
  return Send(ZMessageMirelCameraClient2MirelCameraServer_lifetick(question.GetSequenceNumber()));
}

// The value is the number of the request. A refused command does not itself make this fail: the
// listener gets a nonzero result, and its answer decides.
int Camera::OnResultMessage(const ZMessageMirelCameraServer2MirelCameraClient_result& result) {
  if (result.error.empty()) return m_listener.OnResult(*this, result.value, 0);
  PushCameraErrors(result.error, mirelMessageError.negativeResult);
  return m_listener.OnResult(*this, result.value, mirelMessageError.result.reacting);
}

// Numbers without a name in CameraState are kept as they are.
int Camera::OnStateChangeMessage(const ZMessageMirelCameraServer2MirelCameraClient_stateChange& change) {
  m_cameraState = CameraState{change.value};
  return 0;
}

int Camera::OnErrorMessage(const ZMessageMirelCameraServer2MirelCameraClient_error& message) {
  return PushCameraErrors(message.text, mirelMessageError.cameraError);
}

// The camera's own errors go to the error handler first, so that the code pushed next follows them
// and adds which camera it was.
int Camera::PushCameraErrors(const std::string& errors, int code) {
  GetErrorHandler().SetErrorString(errors);
  return Push(code, this, {{"cameraSerial", m_nodeInfo.cameraSerialNumber}});
}
