/*
 * Sends the proxy's messages to its controller and turns what the controller says into the proxy's
 * state. Send looks a message up in a table that tells whether to wait for an answer, and how
 * long. ReactToEvent settles the bookkeeping of an open offer or stop first, and then hands the
 * message to the handler of its class. The handlers mostly store values in members, from which the
 * methods that asked can read them afterwards, and tell the observers of changes in state and
 * camera.
 */
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "net/Requests.h"
#include "ostra/network/ControllerProxy.h"
#include "ostra/network/ControllerProxyErrors.h"
#include "ostra/wire/messages/ControllerMessageErrors.h"

// What a proxy may send to its controller, and what it does with the controller's messages.

using namespace controller_proxy;

namespace {

constexpr auto& error = controllerProxyError;
constexpr auto& messages = controllerMessageError;

// Stopping a measurement is given five times as long as an ordinary command, 45 s against 9 s, and
// the unit tests get 30 s.
constexpr std::int64_t answer_ms = 9000, stop_ms = 45000, unitTests_ms = 30000;
constexpr std::int64_t cameraTransferStart_ms = 1000;  // until a camera that has answered listens for the transfer

}  // namespace

// Ask rows wait for the answer within the given time, and Send rows do not. The answers to
// AddCamera and stopStream are recognised later in ReactToEvent, by the message number kept in
// m_offer and m_stop.
int ZOstraControllerProxy::Send(ZMessage& message) {
  using Link = ZOstraControllerNetwork;
  // For messages that must not set off reactions on their way. The confirmation of cycles is sent
  // in the middle of reading one: a status handled at that point would let OnStatus invalidate the
  // cycle that has just been read.
  static constexpr Through<Link> atOnce{&Link::GetCommandConnection, &Link::WaitForReply};
  static constexpr Through<Link> upToDate{&Link::GetCommandConnection, &Link::WaitForReply,
                                          &Link::ReactToAllPendingEvents};
  static constexpr Request<Link> requests[] = {
      atOnce.Send<ZMessageApplicationPC2Controller_CycleDataReceived>(messages.confirming),
      atOnce.Send<ZMessageApplicationPC2Controller_getLifeTick>(messages.lifeTick.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_shutdown>(answer_ms, messages.shutdown.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_initialise>(answer_ms, messages.initialise.sending),
      upToDate.Send<ZMessageApplicationPC2Controller_AddCamera>(messages.addCamera.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_startMeasuring>(answer_ms, messages.startMeasuring.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_stopMeasuring>(stop_ms, messages.stopMeasuring.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_startStream>(answer_ms, messages.startStream.sending),
      upToDate.Send<ZMessageApplicationPC2Controller_stopStream>(messages.stopStream.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_getLastCycleData>(answer_ms, messages.getLastCycle.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_resume>(answer_ms, messages.resume.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_fileTransferCamera>(answer_ms,
                                                                        messages.fileTransfer.sendingToCamera),
      upToDate.Ask<ZMessageApplicationPC2Controller_fileTransfer>(answer_ms, messages.fileTransfer.sending),
      atOnce.Ask<ZMessageApplicationPC2Controller_RunUnitTests>(unitTests_ms, messages.unitTests.sending),
      atOnce.Ask<ZMessageApplicationPC2Controller_getBufferedCycleData>(answer_ms, messages.getBufferedCycles.sending),
      upToDate.Ask<ZMessageApplicationPC2Controller_RequestNumberOfBufferedCycles>(
          answer_ms, messages.countBufferedCycles.sending)};
  LogTrace(traceId, Sending, this, message.GetClassId());
  const int failed = Issue<Link>(*this, message, requests, messageError.notFromControllerProxy);
  return failed ? Push(error.sending, this) : 0;
}

int ZOstraControllerProxy::ReactToEvent(const ZMessage& message) {
  using Self = ZOstraControllerProxy;
  static constexpr Reaction<Self> reactions[] = {
      On<&Self::OnAnswer<ZMessageController2ApplicationPC_acknowledgement>>::Or(0),
      On<&Self::OnTransferReply>::Or(0),
      On<&Self::OnAnswer<ZMessageController2ApplicationPC_lifeTick>>::Or(0),
      On<&Self::OnStatus>::Or(0),
      On<&Self::OnError>::Or(messages.report.received),
      On<&Self::OnClearReceiveBuffer>::Or(messages.clearReceiveBuffer.reacting),
      On<&Self::OnRefusal>::Or(0),
      On<&Self::OnConnectedCameras>::Or(messages.connectedCameras.reacting),
      On<&Self::OnCameraTransferReply>::Or(0),
      On<&Self::OnBufferSize>::Or(0),
      On<&Self::OnNumberOfBufferedCycles>::Or(0)};
  LogTrace(traceId, Reacting, this, message.GetClassId());
  // Any message proves that the controller is alive, so this comes before the reaction, whether
  // that succeeds or not.
  m_lifeTickPending.reset();
  // While an offer is open, an Error report counts as its answer whatever number it replies to.
  // The result is kept because the offer is gone by the time it is needed again below.
  const bool isAboutOffer =
      !GetOfferedCamera().empty() && (message.GetInReplyTo() == m_offer->number ||
                                      message.GetClassId() == ZMessageController2ApplicationPC_Error::classId);
  if (isAboutOffer) m_offer.reset();
  if (m_stop && m_stop->number == message.GetInReplyTo()) {
    // Measured before since is restarted below, and only for the first answer, so that a later
    // message with the same number does not change the time.
    if (!m_stop->isAnswered) m_stopAnswer_ms = GetElapsedMilliseconds(m_stop->since);
    m_stop->isAnswered = true;
    m_stop->since = {};
  }
  if (!React(*this, message, reactions, messageError.notForControllerProxy)) return 0;
  const int failed = Push(error.reacting, this);
  if (!isAboutOffer) return failed;
  Dismiss(failed, this);  // another controller may take the camera
  return 0;
}

int ZOstraControllerProxy::OnStatus(const ZMessageController2ApplicationPC_status& status) {
  LogTrace(traceId, ChangingCameraState, this, static_cast<int>(status.cameraState));
  LogStateChange(traceId, static_cast<int>(status.controllerState), this);
  m_cameraState = status.cameraState;
  m_state = status.controllerState;
  m_statusByte = status.statusByte;
  // The last cycle belongs to the time before this report, and must not pass for a current one.
  // There is no cycle before the first initialisation.
  if (OstraCycle* const cycle = GetCycle()) cycle->Invalidate();
  // The states are stored before the observers are told, so that they find the new ones in the
  // proxy.
  if (Tell(OstraHint::StateReported)) Dismiss(Push(error.changingState, this), this);
  return 0;
}

// Puts the controller's own text in the error handler and returns the report's row instead of 0,
// so that ReactToEvent treats the message as a failure.
int ZOstraControllerProxy::OnError(const ZMessageController2ApplicationPC_Error& report) {
  GetErrorHandler().SetRootError(0, {});
  GetErrorHandler().SetErrorString(report.text);
  return messages.report.received;
}

int ZOstraControllerProxy::OnClearReceiveBuffer(const ZMessageController2ApplicationPC_clearReceiveBuffer& last) {
  if (!m_cycleObserver) return 0;
  // Suppose the state has left MeasureStream, no stop is noted, and the message replies to number
  // 12 with value 500: the stop becomes number 12, already answered, with 500 as its last cycle.
  // In a running stream without a stop the message changes nothing.
  if (!m_stop && m_state != OstraState::MeasureStream) m_stop = {last.GetInReplyTo(), true};  // the answer came first
  if (m_stop) m_stop->lastCycle = last.value;
  return 0;
}

// Nobody waits for the answer to an offer, which may come when the next one has been made.
int ZOstraControllerProxy::OnRefusal(const ZMessageController2ApplicationPC_Nacknowledgement& refusal) {
  const int refused = Raise(messages.refusal.received, this);
  const std::uint16_t number = refusal.GetInReplyTo();
  // Only a refusal of the awaited command or of the stop is a failure. If offer 7 is refused while
  // command 8 waits, the refusal is dismissed and the wait for 8 goes on.
  if (IsAwaited(number) || (m_stop && m_stop->number == number)) return refused;
  Dismiss(refused, this);
  return 0;
}

int ZOstraControllerProxy::OnConnectedCameras(const ZMessageController2ApplicationPC_ConnectedCameras& report) {
  LogTrace(traceId, SettingCameras, this, report.info.connectedCameras);
  // The registration may have named a camera of which the observers have not been told yet.
  const bool hadCamera = m_systemInfo.GetCamera() != nullptr;
  m_systemInfo = report.info;
  // The report replaces the whole record, so the address is set again from the connection itself.
  m_systemInfo.ipAddress = GetPeerAddress();
  const bool hasCamera = m_systemInfo.GetCamera() != nullptr;
  if (!HasItsCamera()) m_cameraHasSettings = false;
  // A camera is announced once, and its loss only if there was one before. If one camera directly
  // replaces another, nobody is told, but the check above has already marked the settings as
  // missing.
  if (hasCamera ? m_cameraConnected : !hadCamera) return 0;
  m_cameraConnected = hasCamera;
  return Tell(hasCamera ? OstraHint::CameraConnected : OstraHint::CameraDisconnected) ? Push(error.settingCameras, this)
                                                                                      : 0;
}

// A refusal by the device is stored and not returned, so the message counts as handled and the
// reason stays in m_transferResult.
int ZOstraControllerProxy::OnTransferReply(const ZMessageController2ApplicationPC_fileTransferReply& reply) {
  m_transferResult = reply.result;
  return 0;
}

int ZOstraControllerProxy::OnCameraTransferReply(
    const ZMessageController2ApplicationPC_fileTransferCameraReply& reply) {
  m_transferResult = reply.result;
  // Holds up the whole reaction for a second, and with it the caller that waits for this answer. A
  // refused transfer has nothing to wait for.
  if (m_transferResult == 0) SleepMilliseconds(cameraTransferStart_ms);
  return 0;
}

int ZOstraControllerProxy::OnBufferSize(const ZMessageController2ApplicationPC_bufferSize& size) {
  m_bufferSize = static_cast<std::int32_t>(size.value);
  return 0;
}

int ZOstraControllerProxy::OnNumberOfBufferedCycles(
    const ZMessageController2ApplicationPC_numberOfBufferedCycles& number) {
  m_numberOfBufferedCycles = static_cast<std::int32_t>(number.value);
  return 0;
}
