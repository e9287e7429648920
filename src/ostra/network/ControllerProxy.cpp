/*
 * Sends commands to one controller and keeps what it reports. m_state changes while events are
 * handled, so methods that wait for it do so in short looks that handle the pending events and ask
 * ExpectLife whether to go on. Initialise creates the observer for the cycles and has to come
 * before a stream is read. A stream ends in two phases, the answer to the Stop and then the cycles
 * still under way; m_stop exists until both are over, and StopStream can be called repeatedly to
 * go on with it. Check looks for a controller that has gone silent.
 */
#include "ostra/network/ControllerProxy.h"

#include <limits>

#include "core/IgnoreFault.h"
#include "foundation/CommonErrors.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectErrors.h"
#include "ostra/network/ControllerProxyErrors.h"
#include "ostra/wire/FTSocket.h"
#include "ostra/wire/messages/ControllerMessageErrors.h"

using namespace controller_proxy;
using enum OstraState;

namespace {

constexpr auto& error = controllerProxyError;

constexpr NumberedName Named(OstraState state, const char* name) { return {static_cast<int>(state), name}; }
constexpr TraceNames names[] = {
    {traceId,
     "ZOstraControllerProxy",
     {{Connecting, "ConnectToPeer()"},
      {Reacting, "ReactToEvent()"},
      {Sending, "GenerateEvent()"},
      {AddingCamera, "AddCamera()"},
      {SettingCameras, "SetConnectedCameras()"},
      {RemovingCamera, "RemoveCamera()"},
      {Initialising, "Initialise()"},
      {ChangingState, "ChangeState()"},
      {ChangingCameraState, "ChangeCameraState()"},
      {ShuttingDown, "ShutDown()"},
      {Resuming, "Resume()"},
      {StartingMeasuring, "StartMeasuring()"},
      {StoppingMeasuring, "StopMeasuring()"},
      {StartingStream, "StartStream()"},
      {StoppingStream, "StopStream()"},
      {FetchingCycle, "NextCycle()"},
      {Transferring, "FileTransfer()"},
      {TransferringToCamera, "FileTransferCamera()"},
      {Checking, "Check()"},
      {RunningUnitTests, "RunUnitTests()"},
      {FetchingBlock, "GetNextBuffer()"}},
     {Named(Boot, "OstraControllerProcessState_boot"), Named(Network, "OstraControllerProcessState_network"),
      Named(Running, "OstraControllerProcessState_running"), Named(ProcessError, "OstraControllerProcessState_error"),
      Named(ProcessUndefined, "OstraControllerProcessState_undefined"), Named(Idle, "OstraControllerState_idle"),
      Named(Ready, "OstraControllerState_ready"), Named(Measure, "OstraControllerState_measure"),
      Named(MeasureStream, "OstraControllerState_measureStream"), Named(Error, "OstraControllerState_error"),
      Named(UnitTest, "OstraControllerState_unitTest"), Named(Undefined, "OstraControllerState_undefined")}}};

// stop_ms bounds the wait for the answer to a Stop; lifeTick_ms is both the silence after which a
// life tick is asked for and the time allowed for its answer.
constexpr std::int64_t ready_ms = 9000, offer_ms = 9000, stop_ms = 45000, lifeTick_ms = 10000;
constexpr std::int64_t lateCycle_ms = ZOstraControllerObserverCycleData::lateCycle_ms;
constexpr std::int64_t look_ms = 2;  // in a command

}  // namespace

extern const Catalogue controllerProxyCatalogue{error, names};

ZOstraControllerProxy::ZOstraControllerProxy(const ZSystemInfoController& registration, ControllerSockets connected,
                                             ZSocketSet& sockets, const Patience& patience)
    : m_patience(patience), m_systemInfo(registration) {
  LogConstruction(traceId, this);
  LogTrace(traceId, Connecting, this);
  ZLogger::RegisterObjectName(this, "Proxy for " + registration.serialNumber);
  // Handles events already, so it has to wait until m_patience and m_systemInfo are set; calls
  // from the base reach this class, as its constructor body is running.
  m_valid = Connect(m_systemInfo.ipAddress, std::move(connected), sockets);
  if (!m_valid) Push(error.connecting, this);
}

ZOstraControllerProxy::~ZOstraControllerProxy() {
  LogDestruction(traceId, this);
  ZLogger::UnregisterObjectName(this);
}

int ZOstraControllerProxy::Initialise(const ZOstraCycleSettings& cycleSettings,
                                      const ZOstraCameraSettings& cameraSettings, bool useCache) {
  LogTrace(traceId, Initialising, this);
  if (ReactToAllPendingEvents()) return Push(error.initialising, this);
  // Has to be worked out before the members are overwritten. Each part counts: equal settings do
  // not help when the camera has none or the controller has left Ready.
  const bool isCached = useCache && m_cycleObserver && m_state == Ready && GetCameraState() == Ready &&
                        m_cameraHasSettings && m_cycleSettings.IsEqual(cycleSettings) &&
                        m_cameraSettings.IsEqual(cameraSettings);
  m_initialisedCamera = GetCameraSerialNumber();
  m_cycleSettings = cycleSettings;
  m_cameraSettings = cameraSettings;
  m_bufferedCycleObserver.reset();
  m_cycleObserver.emplace(*this, cycleSettings, m_systemInfo.GetCamera() != nullptr);
  // With cached settings nothing is sent, so no report will come from the controller and the
  // observers are told here instead.
  if (isCached ? Tell(OstraHint::StateReported) : SendSettings()) return Push(error.initialising, this);

  if (cycleSettings.IsBufferedDataExchange()) {
    m_bufferedCycleObserver.emplace(*this, ZCycleDataBuffer(*GetCycle(), cycleSettings, cameraSettings));
    if (m_bufferedCycleObserver->Initialise()) return Push(error.initialising, this);
  }
  return ReactToAllPendingEvents() ? Push(error.initialising, this) : 0;
}

int ZOstraControllerProxy::SendSettings() {
  ZMessageApplicationPC2Controller_initialise message;
  message.cycleSettings = m_cycleSettings;
  message.cameraSettings = m_cameraSettings;
  const bool failed = GenerateEvent(std::move(message)) || WaitUntilReady();
  // Only a controller that has become Ready counts as having its settings; after a failure
  // StartMeasuring sends them again.
  m_cameraHasSettings = !failed;
  return failed;
}

std::string_view ZOstraControllerProxy::GetCameraSerialNumber() const {
  const ZSystemInfoCamera* const camera = m_systemInfo.GetCamera();
  // The view points into m_systemInfo and must be copied by whoever needs it after the camera
  // changes.
  return camera ? std::string_view(camera->serialNumber) : std::string_view();
}

int ZOstraControllerProxy::ExpectLife() {
  ReadAhead();
  // Who was silent before the Stop has the same time as without it, since the other devices' cycles wait for his.
  const bool isLate = m_stop && HasLeftLifeTick();
  const std::int64_t silence_ms = GetCommandConnection()->GetSocket()->GetPeerSilence_ms();
  // The 10 s for a life tick count only during a Stop; otherwise the patience alone judges how
  // long the command socket has been silent.
  return isLate || m_patience.IsOver(silence_ms) ? Raise(error.notResponding, this) : 0;
}

bool ZOstraControllerProxy::HasLeftLifeTick() const {
  return m_lifeTickPending && GetElapsedMilliseconds(*m_lifeTickPending) > lifeTick_ms;
}

int ZOstraControllerProxy::AskForLifeTick() {
  // Set before the command goes out, since an answer handled within Command could not clear a mark
  // made later.
  m_lifeTickPending.emplace();
  return Command(Checking, ZMessageApplicationPC2Controller_getLifeTick(), error.checking);
}

int ZOstraControllerProxy::WaitUntilReady() {
  for (const SteadyTime begin; m_state != Ready;) {
    if (GetElapsedMilliseconds(begin) > ready_ms) return Raise(controllerMessageError.initialise.notReady, this);
    bool arrived = false;
    // What has arrived is handled before ExpectLife may give up, so a late report still counts.
    if (GetCommandConnection()->WaitForIncomingData(look_ms, arrived) || ReactToAllPendingEvents() || ExpectLife()) {
      return Push(controllerMessageError.initialise.sending, this);
    }
  }
  return 0;
}

int ZOstraControllerProxy::Command(int trace, ZMessage&& message, int code) {
  LogTrace(traceId, trace, this);
  return Send(message) ? Push(code, this) : 0;
}

int ZOstraControllerProxy::OfferCamera(const std::string& address) {
  LogTrace(traceId, AddingCamera, this);
  ZMessageApplicationPC2Controller_resume resume;  // in an error it takes no camera
  if (IsErrorState(m_state) && GetCommandConnection()->Send(resume)) return Push(error.resuming, this);
  ZMessageApplicationPC2Controller_AddCamera offer(address);
  if (Send(offer)) return Push(error.addingCamera, this);
  m_offer = {address, offer.GetSequenceNumber()};
  return 0;
}

std::string_view ZOstraControllerProxy::GetOfferedCamera() const {
  const bool isOpen = m_offer && GetElapsedMilliseconds(m_offer->made) <= offer_ms;
  return isOpen ? std::string_view(m_offer->address) : std::string_view();
}

int ZOstraControllerProxy::StartMeasuring() {
  // m_cameraHasSettings is false after a failed SendSettings, and a measurement must not start
  // without the settings.
  if (HasItsCamera() && !m_cameraHasSettings && SendSettings()) return Push(error.startingMeasuring, this);
  return Command(StartingMeasuring, ZMessageApplicationPC2Controller_startMeasuring(), error.startingMeasuring);
}

int ZOstraControllerProxy::StopMeasuring() {
  const int failed =
      Command(StoppingMeasuring, ZMessageApplicationPC2Controller_stopMeasuring(), error.stoppingMeasuring);
  if (failed) return failed;
  return ReactToAllPendingEvents() || SkipLateLeftovers() ? Push(error.stoppingMeasuring, this) : 0;
}

// A controller may name the last cycle of its stream after the answer.
int ZOstraControllerProxy::SkipLateLeftovers() {
  // No limit from the caller: the stop ends through the limits in GoOnStopping and SkipLeftovers.
  // Without m_stop, StopStream could send a new Stop.
  return m_stop ? StopStream(std::numeric_limits<std::int64_t>::max()) : 0;
}

int ZOstraControllerProxy::RequestStop() {
  if (m_state != Measure && m_state != MeasureStream) return 0;
  LogTrace(traceId, StoppingMeasuring, this);
  ZMessageApplicationPC2Controller_stopMeasuring command;
  // Goes straight to the connection, so that HaltMeasuring can tell all the controllers before
  // AwaitStop waits for the first.
  return GetCommandConnection()->Send(command) ? Push(error.stoppingMeasuring, this) : 0;
}

// What it has said by now counts, however late it is read.
int ZOstraControllerProxy::AwaitStop() {
  bool failed = ReactToAllPendingEvents(), arrived = false;
  while (!failed && (m_state == Measure || m_state == MeasureStream)) {
    failed = ExpectLife() || GetCommandConnection()->WaitForIncomingData(look_ms, arrived) || ReactToAllPendingEvents();
  }
  return failed || SkipLateLeftovers() ? Push(error.stoppingMeasuring, this) : 0;
}

int ZOstraControllerProxy::StartStream() {
  if (DiscardData()) return Push(error.startingStream, this);  // an old cycle would pass for the first of this stream
  m_lateSince.reset();
  // The empty value stands for now, so Check counts its pause from the start of the stream.
  m_lastCycleTime = {};
  // Until a cycle has come in this stream, SkipLeftovers does not insist on the last one.
  m_hasSentCycles = false;
  const int failed = Command(StartingStream, ZMessageApplicationPC2Controller_startStream(), error.startingStream);
  m_stop.reset();  // until then, the controller may name the last cycle of the stream before
  return failed;
}

int ZOstraControllerProxy::StopStream(std::int64_t longest_ms) {
  // Only the first call sends the Stop; while m_stop is set, further calls just go on with it.
  if (!m_stop) {
    if (ReactToAllPendingEvents()) return Push(error.stoppingStream, this);
    if (m_state != MeasureStream) return 0;
    LogTrace(traceId, StoppingStream, this);
    LetCyclesWakeCore(true);  // which also has them read ahead: it may hear nothing until they are taken
    ZMessageApplicationPC2Controller_stopStream command;
    if (Send(command)) return Push(error.stoppingStream, this);
    m_stop = {command.GetSequenceNumber()};
  }
  // The time is looked at between steps: with 0 ms there is no step, and with 1 ms a step that
  // waits its full 2 ms is the only one.
  for (const ZStopwatch watch; m_stop && watch.GetElapsedMilliseconds() < longest_ms;) {
    if (GoOnStopping()) return Push(error.stoppingStream, this);
  }
  return 0;
}

int ZOstraControllerProxy::GoOnStopping() {
  if (m_stop->isAnswered) return SkipLeftovers();
  if (GetElapsedMilliseconds(m_stop->since) > stop_ms) return Raise(error.notResponding, this);
  bool arrived = false;
  if (GetCommandConnection()->WaitForIncomingData(look_ms, arrived) || ReactToAllPendingEvents())
    return Push(controllerMessageError.stopStream.sending, this);
  return m_stop && !m_stop->isAnswered ? ExpectLife() : 0;  // an observer may have stopped it meanwhile
}

// In the next stream, the last cycles of this one would pass for new ones. Where none has come in this one, the
// controller may name one of an earlier stream, which does not come again.
int ZOstraControllerProxy::SkipLeftovers() {
  if (!m_stop->lastCycle || *m_stop->lastCycle == GetCycle()->GetCycleNumber()) {
    m_stop.reset();
    return 0;
  }
  bool read = false;
  if (m_cycleObserver->NextCycle(look_ms, read)) return Push(controllerMessageError.clearReceiveBuffer.reacting, this);
  m_hasSentCycles |= read;
  // What it has measured before the Stop belongs to the run, however late it comes.
  const auto toCome = static_cast<std::int16_t>(*m_stop->lastCycle - GetCycle()->GetCycleNumber());
  // toCome is how many cycles follow this one, and the cast carries it over a wrap of 16 bits: 5 -
  // 65534 gives 7. Three cycles of 10000 µs to come make 30000, more than an answer time of 20 ms,
  // so this cycle was measured before the Stop; with one to come, 10000 is too little and the
  // cycle is not passed on.
  const bool isOfRun = toCome * std::int64_t{m_cycleSettings.cyclePeriod} > m_stopAnswer_ms * 1000;
  if (const int failed = read && isOfRun ? Tell(OstraHint::NewCycle) : 0) Dismiss(failed, this);
  const std::int64_t waited_ms = GetElapsedMilliseconds(m_stop->since);
  // More cycles may be waiting, so the next step reads on; past this time, even a read cycle goes
  // on to the checks below.
  if (read && waited_ms < Patience::cycles_ms) return 0;
  ReadAhead();
  // The number of an invalid cycle need not be the one that the controller names.
  const bool isInvalid = m_cycleObserver->IsInvalid(), isOwed = m_hasSentCycles && !isInvalid;
  // Nothing is given up before lateCycle_ms. After that, a cycle that is owed is waited for until
  // the patience is used up, while one that is not owed is let go.
  if (waited_ms < lateCycle_ms || (isOwed && !m_patience.IsUsedUp())) return 0;

  Raise(netObjectError.nothingArrived, this);
  const int failed = Push(controllerMessageError.clearReceiveBuffer.reacting, this);
  if (isOwed) return failed;
  if (!isInvalid) IgnoreFault(failed, this);
  // No cycle came in this stream, or the last one was invalid, so the stop counts as complete.
  m_stop.reset();
  return 0;
}

int ZOstraControllerProxy::Resume() {
  if (const int failed = Command(Resuming, ZMessageApplicationPC2Controller_resume(), error.resuming)) return failed;
  // An accepted command is not enough; the controller must have left its error by now.
  return m_state == Idle || m_state == Ready ? 0 : Raise(error.notResumed, this);
}

int ZOstraControllerProxy::ShutDown(std::uint16_t argument) {
  return Command(ShuttingDown, ZMessageApplicationPC2Controller_shutdown(argument), error.shuttingDown);
}

int ZOstraControllerProxy::RunUnitTests() { return Raise(commonError.notImplemented, this); }

int ZOstraControllerProxy::NextCycle(bool& read) {
  read = false;
  if (!m_cycleObserver || (m_state != Measure && m_state != MeasureStream)) return 0;
  std::int64_t timeout_ms = 0;
  if (!IsStreaming()) {
    if (const int failed =
            Command(FetchingCycle, ZMessageApplicationPC2Controller_getLastCycleData(), error.fetchingCycle))
      return failed;
    // Outside a stream a cycle comes only on request, so it is given time to arrive; in a stream
    // only what is there already is taken.
    timeout_ms = lateCycle_ms;
  }
  const bool failed = m_cycleObserver->NextCycle(timeout_ms, read) || (read && Tell(OstraHint::NewCycle));
  if (read) {
    m_lateSince.reset();
    m_lastCycleTime = {};
    m_hasSentCycles = true;
  }
  return failed ? Push(error.fetchingCycle, this) : 0;
}

void ZOstraControllerProxy::SetLate() {
  // Only the first call sets the time, so repeated calls do not put off IsTooLate.
  if (!m_lateSince) m_lateSince.emplace();
}

bool ZOstraControllerProxy::IsTooLate() const {
  return m_lateSince && GetElapsedMilliseconds(*m_lateSince) > Patience::cycles_ms;
}

int ZOstraControllerProxy::Check() {
  // A data connection that nobody reads would keep waking the core.
  if (ReactToAllPendingEvents() || (!(IsStreaming() && m_cycleObserver) && DiscardData())) {
    return IsConnectionLost() ? Raise(error.notResponding, this) : Push(error.checking, this);
  }
  // Who has no trigger sends no cycles, but answers. For one who does neither, the other devices' cycles wait: so it is
  // asked at once, and has the same time to answer as any other.
  constexpr std::int64_t pause_ms = 200;
  const bool isQuiet = IsStreaming() && GetElapsedMilliseconds(m_lastCycleTime) > pause_ms;
  // A quiet stream is asked after 200 ms, any other controller after 10 s of silence. With 10 s
  // for the answer, a dead one is found after about 10.2 s or 20 s.
  if (!m_lifeTickPending) return GetSilence_ms() > (isQuiet ? pause_ms : lifeTick_ms) ? AskForLifeTick() : 0;
  return HasLeftLifeTick() ? Raise(error.notResponding, this) : 0;
}

int ZOstraControllerProxy::Transfer(int trace, ZMessage&& message, int code) {
  // Cleared first, so a result that is nonzero after the command belongs to this transfer.
  m_transferResult = 0;
  const int failed = Command(trace, std::move(message), code);
  if (failed || m_transferResult == 0) return failed;
  // The command itself went well, but the transfer was reported as failed, so both codes are put
  // into the error tree.
  Raise(m_transferResult, this);
  return Push(code, this);
}

int ZOstraControllerProxy::FileTransfer(const FileTransferOrder& order) {
  return Transfer(Transferring, ZMessageApplicationPC2Controller_fileTransfer(order), error.transferring);
}

int ZOstraControllerProxy::FileTransferCamera(std::uint16_t camera, const FileTransferOrder& order) {
  return Transfer(TransferringToCamera, ZMessageApplicationPC2Controller_fileTransferCamera(camera, order),
                  error.transferringToCamera);
}

int ZOstraControllerProxy::FileTransferPossible(FileTransferCommand command, const std::string& localPath,
                                                std::uint32_t* fileSize) {
  const int failed = ZOstraFTSocket().ClientFileTransferPossible(command, localPath, fileSize);
  if (failed) Push(error.checkingTransfer, this);
  return failed;
}

std::int32_t ZOstraControllerProxy::GetNumberOfBufferedCycles() {
  const int failed = GenerateEvent(ZMessageApplicationPC2Controller_RequestNumberOfBufferedCycles());
  if (failed) Dismiss(failed, this);
  // A failure looks like an empty buffer to the caller.
  return failed ? 0 : m_numberOfBufferedCycles;
}

std::size_t ZOstraControllerProxy::GetBufferElementSize() {
  // 0 until Initialise has been given settings with buffered exchange.
  return m_bufferedCycleObserver ? m_bufferedCycleObserver->GetCycleDataBuffer().GetElementSize() : 0;
}

int ZOstraControllerProxy::GetNextBuffer(std::span<std::byte> destination, bool& end) {
  LogTrace(traceId, FetchingBlock, this);
  if (!m_bufferedCycleObserver) return Raise(error.fetchingBlock, this);
  if (m_bufferedCycleObserver->GetNextBuffer()) return Push(error.fetchingBlock, this);
  // Only this step writes destination and end, so both keep their values after a failure.
  m_bufferedCycleObserver->GetCycleDataBuffer().CopyBufferedCycles(destination, end);
  return 0;
}
