/*
 * Keeps the server's end of the link to one probe service. ConnectToClient gives it a transport
 * and a message handler; from then on, repeated calls of HandleEvents take in what has arrived,
 * watch for silence, send waiting commands and tear the link down when it has to end. ReactToEvent
 * hands each message from the service to the method for its type, which updates the state or tells
 * the driver. The setters for lights and beeper only leave a command in m_pending, one slot for
 * each kind, to be sent in a later round.
 */
#include "probe/devices/Connection.h"

#include <sstream>
#include <utility>

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/Reactions.h"
#include "net/Requests.h"
#include "probe/devices/ConnectionErrors.h"
#include "probe/devices/Driver.h"
#include "probe/devices/Reports.h"
#include "probe/wire/MessageErrors.h"
#include "xml/Dump.h"

namespace {

constexpr const auto& error = probeConnectionError;
constexpr const auto& messages = probeMessageError;

constexpr int traceId = 1503;
// Each number needs its text in the table of names below.
enum Trace {
  Connecting = 1,
  Closing,
  TakingRequest,
  SettingMonitors,
  TakingAlarm,
  TakingTemperature,
  TakingButton,
  TakingTip,
  LosingProbe,
  SettingBeeper,
  SettingColour,
  Activating,
  SettingLed,
  Initialising,
  TakingProbe,
  SendingDumpLog,
  TakingLifetick
};
constexpr TraceNames names[] = {{traceId,
                                 "ZProbeConnection",
                                 {{Connecting, "ConnectToClient()"},
                                  {Closing, "CloseConnection()"},
                                  {TakingRequest, "OnSystemInfoProbe()"},
                                  {SettingMonitors, "SetTemperatureMonitors()"},
                                  {TakingAlarm, "OnProbeAlarm()"},
                                  {TakingTemperature, "OnTemperatureEvent()"},
                                  {TakingButton, "OnButtonEvent()"},
                                  {TakingTip, "OnNewTipNumber()"},
                                  {LosingProbe, "OnProbeDisconnected()"},
                                  {SettingBeeper, "SetBeeper()"},
                                  {SettingColour, "SetThreeColouredFeedbackLed()"},
                                  {Activating, "ActivateThreeColouredFeedbackLed()"},
                                  {SettingLed, "SetFeedbackLed()"},
                                  {Initialising, "Initialise()"},
                                  {TakingProbe, "OnProbeConnected()"},
                                  {SendingDumpLog, "SendDumpLog()"},
                                  {TakingLifetick, "OnLifeTick()"}}}};

// The server's own limits; those of the settings are the service's.
constexpr std::int64_t askLifetickAfter_ms = 10000, lifetickTimeout_ms = 20000;

}  // namespace

// A constant at namespace scope is visible in its own file only, unless it is declared extern.
extern const Catalogue probeConnectionCatalogue{probeConnectionError, names};

ZProbeConnection::ZProbeConnection(ZProbeDriver& driver, const ZSystemInfoProbe& registration)
    : m_driver(driver), m_serialNumber(registration.probeSerialNumber), m_ipAddress(registration.ipAddress) {
  LogConstruction(traceId, this);
}

int ZProbeConnection::ConnectToClient(std::unique_ptr<ZNetObject> transport) {
  LogTrace(traceId, Connecting, this);
  // The present link stays as it is; the new transport is destroyed with the parameter.
  if (m_transport) return Raise(error.alreadyConnected, this);
  m_transport = std::move(transport);
  m_messageHandler.emplace(*this, *m_transport);
  m_state = State::ClientConnected;
  return 0;
}

// Does not tell the driver about a probe that is still present. HandleEvents therefore calls
// ForgetProbe first.
void ZProbeConnection::CloseConnection() {
  LogTrace(traceId, Closing, this);
  // The handler was built on the transport, so it has to go before it.
  m_messageHandler.reset();
  m_transport.reset();
  m_systemInfoProbe.reset();
  m_state = State::Idle;
}

// One round of work, to be called again and again. It returns a failure only while the link goes
// on; when the link ends, the failure is dismissed here and the answer is 0.
int ZProbeConnection::HandleEvents() {
  if (m_state == State::Idle) return 0;
  int failed = Check();
  // A service that is about to be cut off gets no more commands.
  if (!failed && !m_delayedDisconnectFlag) failed = SendPending(Settings);
  // The flag is read and cleared in one step. It stands first because the later conditions are
  // skipped once one is true, and a flag left set would end the next link at once.
  const bool ends =
      std::exchange(m_delayedDisconnectFlag, false) || m_transport->IsConnectionLost() || (failed && IsStranger());
  if (!ends) return failed ? Push(error.polling, this) : 0;

  // A service that has gone is no fault of the server's, and neither is what a stranger sends.
  if (failed) Dismiss(failed, this);
  // This must come before CloseConnection, which empties m_systemInfoProbe: the other way round
  // the driver would never learn that the probe is gone.
  ForgetProbe();
  CloseConnection();
  return 0;
}

// Takes in all that has arrived, then judges the silence since the last message. After 12 s one
// question goes out, and no second one while it is unanswered; beyond 20 s the link is given up.
int ZProbeConnection::Check() {
  if (m_messageHandler->ReactToAllPendingEvents()) return Push(error.checking, this);
  const std::int64_t silence_ms = GetElapsedMilliseconds(m_messageHandler->GetLastMessageTime());
  if (silence_ms > lifetickTimeout_ms) {
    // HandleEvents sees the flag in the same round, closes the link and dismisses the error raised
    // here.
    m_delayedDisconnectFlag = true;
    return Raise(error.silence, this);
  }
  if (silence_ms <= askLifetickAfter_ms || m_lifetickOutstanding) return 0;
  ZMessageApplicationPC2ProbeProcess_getLifetick question;
  if (GenerateEvent(question)) return Push(error.checking, this);
  // Set only when the question has gone out, so that one that could not be sent is asked again in
  // the next round.
  m_lifetickOutstanding = true;
  return 0;
}

// Sends the waiting commands up to and including the given kind. Their order is that of the kinds,
// not the order in which they were set.
int ZProbeConnection::SendPending(Command last) {
  for (int kind = 0; kind <= last; ++kind) {
    // Moving the command out empties its slot before it is sent. One that fails is therefore
    // dropped and not repeated, while the kinds behind it go on waiting.
    const std::unique_ptr<ZMessage> command = std::move(m_pending[kind]);
    if (const int failed = command ? GenerateEvent(*command) : 0) return failed;
  }
  return 0;
}

// Sends a message at once, past m_pending. The table pairs each type that may leave here with the
// error for its failure; a type that is not in it is refused with notFromProbeConnection, so a new
// one needs an entry.
int ZProbeConnection::GenerateEvent(ZMessage& message) {
  static constexpr Through<ZProbeConnection> link{&ZProbeConnection::GetNetObject};
  static constexpr Request<ZProbeConnection> requests[] = {
      link.Send<ZMessageApplicationPC2ProbeProcess_setBeeper>(messages.sendingBeeper),
      link.Send<ZMessageApplicationPC2ProbeProcess_setFeedbackLed>(messages.sendingLed),
      link.Send<ZMessageApplicationPC2ProbeProcess_activateThreeColouredFeedbackLed>(messages.sendingActivation),
      link.Send<ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed>(messages.sendingColour),
      link.Send<ZMessageApplicationPC2ProbeProcess_setSettings>(messages.sendingSettings),
      link.Send<ZMessageApplicationPC2ProbeProcess_dumpLog>(messages.sendingDumpLog),
      link.Send<ZMessageApplicationPC2ProbeProcess_getLifetick>(messages.askingService),
      link.Send<ZMessageApplicationPC2ProbeProcess_lifetick>(messages.sendingServerLifetick),
      link.Send<ZMessageApplicationPC2ProbeProcess_replyToRequestConnection>(messages.sendingReply)};
  return Issue(*this, message, requests, messageError.notFromProbeConnection);
}

int ZProbeConnection::ReactToEvent(const ZMessage& message) {
  using Self = ZProbeConnection;
  // The methods with a 0 either always return 0 or, like OnErrorMessage, push an error of their
  // own.
  static constexpr Reaction<Self> reactions[] = {On<&Self::RequestConnection>::Or(messages.takingRequest),
                                                 On<&Self::OnProbeConnected>::Or(0),
                                                 On<&Self::OnProbeDisconnected>::Or(0),
                                                 On<&Self::OnButtonEvent>::Or(0),
                                                 On<&Self::OnNewTipNumber>::Or(0),
                                                 On<&Self::OnProbeAlarm>::Or(0),
                                                 On<&Self::OnTemperatureEvent>::Or(messages.takingTemperature),
                                                 On<&Self::OnLifeTick>::Or(0),
                                                 On<&Self::OnGetLifeTick>::Or(messages.answeringService),
                                                 On<&Self::OnErrorMessage>::Or(0)};
  if (m_delayedDisconnectFlag) return 0;  // a refused service must not replace a connected probe
  return React(*this, message, reactions, messageError.notForProbeConnection) ? Push(error.reacting, this) : 0;
}

int ZProbeConnection::RequestConnection(const ZMessageProbeProcess2ApplicationPC_requestConnection& message) {
  LogTrace(traceId, TakingRequest, this);
  // The state leaves ClientConnected with the first probe and does not return to it when that
  // probe goes, so a request is taken only before any probe has been reported on this link.
  if (m_state != State::ClientConnected) return Raise(error.unexpectedRequest, this);
  const auto [serialNumber, protocolVersion] = message.GetContent();
  // A service with the wrong serial number still gets its answer below; HandleEvents closes the
  // link afterwards.
  m_delayedDisconnectFlag = serialNumber != m_serialNumber;
  using Reply = ZMessageApplicationPC2ProbeProcess_replyToRequestConnection;
  // A service with an older protocol than the server's is accepted, one with a newer protocol is
  // not. The protocol alone does not end the link: it leaves m_isAccepted false and the flag as it
  // is.
  const Reply::Content verdict{.protocolOk = protocolVersion <= probeProtocolVersion,
                               .serialNumberOk = !m_delayedDisconnectFlag};
  m_isAccepted = verdict.protocolOk && verdict.serialNumberOk;
  // The reply carries the sequence number of the request, so that the service can tell what is
  // being answered.
  Reply reply(verdict, message.GetSequenceNumber());
  return GenerateEvent(reply) ? Push(error.replying, this) : 0;
}

int ZProbeConnection::OnProbeConnected(const ZMessageProbeProcess2ApplicationPC_probeConnected& message) {
  LogTrace(traceId, TakingProbe, this);
  // This report shows as well as a lifetick would that the service is alive.
  m_lifetickOutstanding = false;
  if (m_systemInfoProbe) {
    // The first probe stays in place. Returning 0 keeps a superfluous report from counting as a
    // failure of the link.
    Dismiss(Raise(error.secondProbe, this), this);
    return 0;
  }
  m_systemInfoProbe = message.GetInfo();
  // The address from the registration counts, whatever the message says.
  m_systemInfoProbe->ipAddress = m_ipAddress;
  m_state = State::ProbeConnected;
  // The driver is told last, because it is handed this connection and may use it at once:
  // Initialise, for one, fails without m_systemInfoProbe.
  m_driver.OnProbeConnected(m_systemInfoProbe->probeSerialNumber, *this);
  return 0;
}

int ZProbeConnection::OnProbeDisconnected(const ZMessageProbeProcess2ApplicationPC_probeDisconnected&) {
  LogTrace(traceId, LosingProbe, this);
  // Only the probe has gone. The link and m_state stay as they are, so another probe can be
  // reported and SendDumpLog still sends.
  ForgetProbe();
  return 0;
}

void ZProbeConnection::ForgetProbe() {
  // The member is emptied before the driver is told, so a second call does nothing. That happens
  // when the service reports the loss and the link ends later.
  if (const auto probe = std::exchange(m_systemInfoProbe, std::nullopt))
    m_driver.OnProbeDisconnected(probe->probeSerialNumber);
}

int ZProbeConnection::OnButtonEvent(const ZMessageProbeProcess2ApplicationPC_buttonEvent& message) {
  LogTrace(traceId, TakingButton, this, message.button);
  // A failure in the driver is dismissed here, since it is no fault of the link and must not make
  // the polling fail.
  if (m_systemInfoProbe && m_driver.OnButtonEvent(m_systemInfoProbe->probeSerialNumber, message.button, message.event))
    Dismiss(Push(error.takingButton, this), this);
  return 0;
}

int ZProbeConnection::OnNewTipNumber(const ZMessageProbeProcess2ApplicationPC_newTipNumber& message) {
  LogTrace(traceId, TakingTip, this, message.value);
  if (!m_systemInfoProbe) return 0;
  // Kept up to date because Initialise compares it with the tip that the settings ask for.
  m_systemInfoProbe->tipNumber = static_cast<std::int16_t>(message.value);
  m_driver.OnNewTipNumber();
  return 0;
}

int ZProbeConnection::OnProbeAlarm(const ZMessageProbeProcess2ApplicationPC_probeAlarm& message) {
  LogTrace(traceId, TakingAlarm, this);
  if (m_systemInfoProbe) m_driver.OnProbeAlarm(message.GetContent());
  return 0;
}

int ZProbeConnection::OnTemperatureEvent(const ZMessageProbeProcess2ApplicationPC_temperatureEvent& message) {
  LogTrace(traceId, TakingTemperature, this, message.value);
  // Readings of a sensor without a monitor are ignored, which is true of all sensors while no
  // monitors are set.
  if (message.sensor >= m_temperatureMonitors.size()) return 0;
  const double reading = message.value;
  bool isRaised = false;
  std::vector<ZTemperatureMonitor::Alarm> alarms;
  // Each monitor watches a single sensor, so it gets a span of one value. One reading can bring
  // several alarms or none.
  if (m_temperatureMonitors[message.sensor].Update({&reading, 1}, isRaised, alarms))
    return Push(error.takingTemperature, this);
  for (const auto& alarm : alarms) PostTemperatureAlarm(alarm.kind, message.sensor);
  return 0;
}

int ZProbeConnection::OnLifeTick(const ZMessageProbeProcess2ApplicationPC_lifetick&) {
  LogTrace(traceId, TakingLifetick, this);
  m_lifetickOutstanding = false;
  return 0;
}

int ZProbeConnection::OnGetLifeTick(const ZMessageProbeProcess2ApplicationPC_getLifetick&) {
  // The question about life goes both ways. This answer is sent at once and does not wait for the
  // pending commands.
  ZMessageApplicationPC2ProbeProcess_lifetick answer;
  return GenerateEvent(answer);
}

int ZProbeConnection::OnErrorMessage(const ZMessageProbeProcess2ApplicationPC_error& message) {
  // The service's own text has to be in place before the error that reports it is pushed.
  GetErrorHandler().SetErrorString(message.text);
  return Push(messages.serviceFailed, this);
}

// Success means that the settings are waiting in m_pending, not that the service has them. The
// monitors are replaced first, so they are in force even if this then fails for want of a probe or
// because of the wrong tip.
int ZProbeConnection::Initialise(const ZProbeSettingsRecord& settings) {
  LogTrace(traceId, Initialising, this);
  if (SetTemperatureMonitors(settings.temperatureParameters, settings.alarmRefreshPeriod))
    return Push(error.initialising, this);
  if (!m_systemInfoProbe) return Raise(error.noProbe, this);
  // A setting of anyTip accepts whatever tip is mounted.
  if (settings.tip != settings.anyTip && settings.tip != m_systemInfoProbe->tipNumber)
    return Raise(error.wrongTip, this);
  m_pending[Settings] = std::make_unique<ZMessageApplicationPC2ProbeProcess_setSettings>(settings.service);
  return 0;
}

int ZProbeConnection::SetTemperatureMonitors(const math::FltMatrix& parameters, std::int32_t alarmRefreshPeriod) {
  LogTrace(traceId, SettingMonitors, this);
  // The old monitors go first, and with them what they remembered. If a sensor's parameters are
  // refused, those before it keep their new monitors and the rest have none.
  m_temperatureMonitors.clear();
  // Each column belongs to one sensor: three columns give monitors 0 to 2, and the sensor number
  // in a temperature event picks among them.
  for (int sensor = 0; sensor < parameters.cols(); ++sensor) {
    ZTemperatureMonitor monitor(1);
    if (monitor.SetParameters(parameters.submatrix(0, parameters.rows() - 1, sensor, sensor),
                              static_cast<std::uint32_t>(alarmRefreshPeriod)))
      return Push(error.settingMonitors, this);
    m_temperatureMonitors.push_back(std::move(monitor));
  }
  return 0;
}

void ZProbeConnection::SetThreeColouredFeedbackLed(ProbeColour colour) {
  LogTrace(traceId, SettingColour, this);
  // While a colour is waiting, only red can replace it. Red and another colour set in the same
  // round send red, whichever came first; of two others, the first one is sent.
  if (m_pending[Colour] && colour != ProbeColour::Red) return;
  m_pending[Colour] = std::make_unique<ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed>(colour);
}

void ZProbeConnection::ActivateThreeColouredFeedbackLed(bool isActive) {
  LogTrace(traceId, Activating, this, isActive);
  // Unlike the colour, the newest value wins here: on and then off before the next round sends
  // only off.
  m_pending[Activation] =
      std::make_unique<ZMessageApplicationPC2ProbeProcess_activateThreeColouredFeedbackLed>(isActive);
}

void ZProbeConnection::SetFeedbackLed(ProbeLed led, const ProbeBlinking& blinking) {
  LogTrace(traceId, SettingLed, this);
  // Each light has its own slot, so a command for one does not displace a waiting command for the
  // other.
  m_pending[led == ProbeLed::Acquisition ? AcquisitionLed : ExteriorButtonLed] =
      std::make_unique<ZMessageApplicationPC2ProbeProcess_setFeedbackLed>(led, blinking);
}

void ZProbeConnection::SetBeeper(ProbeTune tune) {
  LogTrace(traceId, SettingBeeper, this);
  m_pending[Beeper] = std::make_unique<ZMessageApplicationPC2ProbeProcess_setBeeper>(std::move(tune));
}

// Goes through the setters, so it takes the place of beeper, light and activation commands that
// are still waiting.
int ZProbeConnection::ResetFeedback() {
  SetBeeper({.totalTime = -1, .steps = {{.tone = 0, .time = -1}}});
  for (const ProbeLed led : {ProbeLed::ExteriorButton, ProbeLed::Acquisition})
    SetFeedbackLed(led, {.activeTime = -1, .offTime = -1, .onTime = 0});
  ActivateThreeColouredFeedbackLed(false);
  // Sent now and not in the next round, which needs an open link. Waiting commands of other kinds
  // up to Activation go out with them; those of later kinds stay.
  return SendPending(Activation) ? Push(error.resettingFeedback, this) : 0;
}

int ZProbeConnection::SendDumpLog() {
  LogTrace(traceId, SendingDumpLog, this);
  // Before the first probe of a link, or when the link is about to end, nothing is sent, and that
  // counts as success.
  if (m_state != State::ProbeConnected || m_delayedDisconnectFlag) return 0;
  ZMessageApplicationPC2ProbeProcess_dumpLog request;
  return GenerateEvent(request) ? Push(error.sendingDumpLog, this) : 0;
}

void ZProbeConnection::Dump(xml::Cursor element) const {
  std::ostringstream probe;
  if (m_systemInfoProbe) m_systemInfoProbe->Print(probe);
  xml::Cursor inside = BeginDump(element, "ZProbeConnection", this);
  inside.Add("m_state", static_cast<int>(m_state));
  inside.Add("m_systemInfoProbe", m_systemInfoProbe ? probe.str() : "NULL");
  inside.Add("m_delayedDisconnectFlag", int{m_delayedDisconnectFlag});
}
