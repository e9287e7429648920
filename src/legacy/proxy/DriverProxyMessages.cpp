/*
 * Carries the proxy's conversation with the driver over the command connection. Outgoing requests
 * pass through Send(), whose table decides whether an answer is awaited and for how long. Incoming
 * messages reach ReactToEvent(), which picks a handler; the handlers store what was reported in
 * members and partly announce it to observers. The two directions meet where a device list is
 * acknowledged, and where sending a request first lets pending events be handled.
 */
#include "foundation/ErrorHandler.h"
#include "legacy/proxy/DriverMessageErrors.h"
#include "legacy/proxy/DriverProxy.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "legacy/proxy/Requests.h"
#include "net/Reactions.h"
#include "net/Requests.h"

namespace legacy {

// Issue() finds the row for the request's type and uses the members named there to get the
// connection and, for rows made with Ask, to wait for the reply. A new request type needs a row
// here and a descriptor in Module.cpp.
int ZOstraDriverProxy::Send(ZMessage& request) {
  using Proxy = ZOstraDriverProxy;
  // Stopping a measurement or a stream may take up to 50000 ms, five times as long as the other
  // answers.
  constexpr std::int64_t answer_ms = 10000, stopping_ms = 50000;
  constexpr auto& error = driverMessageError.sending;
  // For requests that must leave pending events alone. The acknowledgement is one of them: it is
  // sent from within a reaction, where handling further events would nest reactions inside each
  // other.
  static constexpr Through<Proxy> atOnce{&Proxy::GetCommandConnection, &Proxy::WaitForReply};
  // Also names ReactToAllPendingEvents(), so that such a request is not issued on the basis of an
  // outdated state. These requests can therefore change members such as m_driverInfo and m_states.
  static constexpr Through<Proxy> upToDate{&Proxy::GetCommandConnection, &Proxy::WaitForReply,
                                           &Proxy::ReactToAllPendingEvents};
  static constexpr Request<Proxy> requests[] = {
      atOnce.Ask<ZMessageDriverProxy2Driver_Initialise>(answer_ms, error.initialise),
      atOnce.Send<ZMessageDriverProxy2Driver_InitialiseDriver>(error.initialiseDriver),
      atOnce.Send<ZMessageDriverProxy2Driver_exit>(error.exit),
      upToDate.Ask<ZMessageDriverProxy2Driver_startMeasuring>(answer_ms, error.startMeasuring),
      upToDate.Ask<ZMessageDriverProxy2Driver_stopMeasuring>(stopping_ms, error.stopMeasuring),
      upToDate.Ask<ZMessageDriverProxy2Driver_startStream>(answer_ms, error.startStream),
      upToDate.Ask<ZMessageDriverProxy2Driver_stopStream>(stopping_ms, error.stopStream),
      upToDate.Ask<ZMessageDriverProxy2Driver_shutdown>(answer_ms, error.shutdown),
      upToDate.Ask<ZMessageDriverProxy2Driver_resume>(answer_ms, error.resume),
      upToDate.Ask<ZMessageDriverProxy2Driver_nextCycle>(answer_ms, error.nextCycle),
      upToDate.Send<ZMessageDriverProxy2Driver_CycleDataReceived>(error.cyclesReceived),
      atOnce.Ask<ZMessageDriverProxy2Driver_getDevicesAndStatus>(answer_ms, error.getDevices),
      upToDate.Ask<ZMessageDriverProxy2Driver_fileTransferController>(answer_ms, error.transferController),
      upToDate.Ask<ZMessageDriverProxy2Driver_fileTransferCamera>(answer_ms, error.transferCamera),
      atOnce.Send<ZMessageDriverProxy2Driver_acknowledgement>(error.acknowledgement),
      atOnce.Ask<ZMessageDriverProxy2Driver_RunUnitTests>(answer_ms, error.runUnitTests),
      upToDate.Ask<ZMessageDriverProxy2Driver_RequestNumberOfBufferedCycles>(answer_ms, error.countBufferedCycles),
      atOnce.Ask<ZMessageDriverProxy2Driver_getBufferedCycleData>(answer_ms, error.getBufferedCycles),
      atOnce.Ask<ZMessageDriverProxy2Driver_enableBufferedCyclesDownload>(answer_ms, error.enableDownload),
      atOnce.Ask<ZMessageDriverProxy2Driver_getLastError>(answer_ms, error.getLastError)};
  return Issue(*this, request, requests, messageError.notFromDriverProxy);
}

int ZOstraDriverProxy::GenerateEvent(ZMessage& message) { return Send(message) ? Push(proxyError.sending, this) : 0; }

// Each row takes its message class from the parameter of its handler, so changing that parameter
// changes which message the handler gets. The value in Or() is the error that goes with a failing
// handler; it is 0 for handlers that cannot fail and for OnError(), which pushes its own.
int ZOstraDriverProxy::ReactToEvent(const ZMessage& message) {
  using Proxy = ZOstraDriverProxy;
  static constexpr Reaction<Proxy> reactions[] = {
      On<&Proxy::OnCycleData>::Or(driverMessageError.takingCycle),
      On<&Proxy::UpdateDeviceSettings>::Or(0),
      On<&Proxy::OnError>::Or(0),
      On<&Proxy::UpdateConnectedDevices>::Or(driverMessageError.takingDevices),
      On<&Proxy::OnServerId>::Or(0),
      On<&Proxy::OnAcknowledgement>::Or(0),
      On<&Proxy::OnClearReceiveBuffer>::Or(driverMessageError.clearing),
      On<&Proxy::UpdateStatus>::Or(0),
      On<&Proxy::SetBufferSize>::Or(0),
      On<&Proxy::SetNumberOfBufferedCycles>::Or(0),
      On<&Proxy::OnBlock>::Or(0)};
  return React(*this, message, reactions, messageError.notForDriverProxy) ? Push(proxyError.reacting, this) : 0;
}

int ZOstraDriverProxy::ReactToAllPendingEvents() {
  if (!m_commandHandler) return Raise(proxyError.noHandlerToReact, this);
  if (!m_commandHandler->ReactToAllPendingEvents()) return 0;
  const ZErrorHandler& errors = GetErrorHandler();
  const bool isReported = errors.ContainsError(driverMessageError.driverReported);  // of a device, not of this stream
  // A reset connection ends the stream, but only if it is this connection. A driver may report a
  // reset that it met with a device; driverReported is then among the errors and m_isStreaming
  // stays as it is.
  if (errors.GetRootError() == socketError.connectionReset && !isReported) m_isStreaming = false;
  return Push(proxyError.reactingToAll, this);
}

int ZOstraDriverProxy::WaitForReply(std::uint16_t number, std::int64_t timeout_ms) {
  if (!m_commandHandler) return Raise(proxyError.noHandlerToWait, this);
  return m_commandHandler->WaitForReply(number, timeout_ms) ? Push(proxyError.waitingForReply, this) : 0;
}

// The change is marked before observers are notified, so that they can find out what is new.
int ZOstraDriverProxy::Announce(Change change) {
  SetChanged(change);
  return Notify();
}

// Both settings are stored before the announcement, so observers already see the new pair. A
// failure of an observer does not make the message fail.
int ZOstraDriverProxy::UpdateDeviceSettings(const ZMessageDriver2DriverProxy_deviceSettings& message) {
  m_deviceCycleSettings = message.cycleSettings;
  m_deviceCameraSettings = message.cameraSettings;
  Announce(DeviceSettingsChanged);
  return 0;
}

// Stores the list, announces it and acknowledges it last, with the sequence number of the message.
// If an observer fails, the acknowledgement is not sent.
int ZOstraDriverProxy::UpdateConnectedDevices(const ZMessageDriver2DriverProxy_ConnectedDevices& message) {
  m_driverInfo = message.info;
  if (Announce(DevicesChanged)) return Push(proxyError.announcingDevices, this);
  ZMessageDriverProxy2Driver_acknowledgement acknowledgement(message.GetSequenceNumber());
  return Send(acknowledgement);
}

int ZOstraDriverProxy::UpdateStatus(const ZMessageDriver2DriverProxy_Status& message) {
  m_states = message.states;
  Announce(StatusChanged);
  // Cleared after the announcement, so observers called by it still see the previous value.
  m_isCycleInvalid = false;
  return 0;
}

// Puts the driver's error text into the error handler and adds driverReported on top. It returns a
// failure on purpose: that is how an error of the driver reaches whoever was handling events, and
// how ReactToAllPendingEvents() recognises it.
int ZOstraDriverProxy::OnError(const ZMessageDriver2DriverProxy_Error& message) {
  ParseDriverErrorString(message.text);
  return Push(driverMessageError.driverReported, this);
}

int ZOstraDriverProxy::OnServerId(const ZMessageDriver2DriverProxy_serverID& message) {
  SetServerId(message.value);
  return 0;
}

int ZOstraDriverProxy::SetBufferSize(const ZMessageDriver2DriverProxy_bufferSize& message) {
  m_bufferSize = message.value;
  return 0;
}

int ZOstraDriverProxy::SetNumberOfBufferedCycles(const ZMessageDriver2DriverProxy_numberOfBufferedCycles& message) {
  m_numberOfBufferedCycles = message.value;
  return 0;
}

DeviceStates ZOstraDriverProxy::GetStates(int controller) const {
  // The device list and the states arrive in separate messages and may differ in length. With
  // three controllers listed and two states received, index 2 gives default states instead of
  // reading past the end.
  const bool isListed = controller >= 0 && controller < GetNumberOfControllers() && controller < std::ssize(m_states);
  return isListed ? m_states[controller] : DeviceStates{};
}

OstraState ZOstraDriverProxy::GetCameraState(int controller, int camera) const {
  // States hold one camera per controller, so only camera 0 has one to show.
  return camera == 0 ? GetStates(controller).camera : OstraState::Undefined;
}

}  // namespace legacy
