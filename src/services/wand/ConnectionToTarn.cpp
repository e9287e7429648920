/*
 * Runs the service's link to the server as three states, which Go moves on by one step in each
 * tick. In Connecting a UDP call goes out, the sender of an answer is noted, and a later tick
 * shakes hands with it over TCP. In Connected the commands that come in go to m_probe, and the
 * probe's events leave through Report. Failures gather in the shared error handler: Go offers them
 * to the server, but those of a lost connection are dismissed and lead back to Connecting. Several
 * methods use m_command or m_identity unchecked and rely on the state and on the order of steps in
 * ShakeHands.
 */
#include "services/wand/ConnectionToTarn.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <utility>

#include "archive/LoggerDump.h"
#include "foundation/BuildTime.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/ConfigurationNetworkErrors.h"
#include "net/NetObjectEthernetErrors.h"
#include "net/Reactions.h"
#include "net/sockets/SocketErrors.h"
#include "platform/InstallationRoot.h"
#include "probe/wire/MessageErrors.h"
#include "services/wand/ConnectionToTarnErrors.h"
#include "xml/Document.h"

namespace {

using enum ZConnectionToTarn::State;

constexpr const auto& error = tarnLinkError;

constexpr int traceId = 424;
// The values tie the LogTrace calls to the texts in names below, so a new step needs an entry in
// both.
enum Trace {
  ReportingLoss = 1,
  ReportingProbe,
  NotingServer,
  Reacting = 6,
  OpeningCommandConnection,
  ResettingCommandConnection,
  OpeningConfigConnection = 10,
  ClosingConfigConnection
};
// The last list of the first entry names the values of State, which LogStateChange reports under
// the same traceId.
constexpr TraceNames names[] = {{traceId,
                                 "ZConnectionToTarn",
                                 {{ReportingLoss, "OnProbeDisconnected()"},
                                  {ReportingProbe, "OnProbeConnected()"},
                                  {NotingServer, "OnDriverAliveReply()"},
                                  {Reacting, "ReactToEvent()"},
                                  {OpeningCommandConnection, "OpenCommandConnection()"},
                                  {ResettingCommandConnection, "ResetCommandConnection()"},
                                  {OpeningConfigConnection, "OpenConfigConnection()"},
                                  {ClosingConfigConnection, "CloseConfigConnection()"}},
                                 {{Idle, "ZConnectionToTarnStateIdle"},
                                  {Connecting, "ZConnectionToTarnStateConnecting"},
                                  {Connected, "ZConnectionToTarnStateConnected"}}},
                                {425, "ZConnectionToTarnState"},
                                {426, "ZConnectionToTarnStateIdle"},
                                {427, "ZConnectionToTarnStateConnected"},
                                {428, "ZConnectionToTarnStateConnecting"}};

// reply_ms holds up the tick: Go does not return while RequestConnection waits for the server.
constexpr std::int64_t callPeriod_ms = 2000, reply_ms = 2000;
constexpr std::int64_t listening_ms = 1000, betweenAttempts_ms = 50;  // for a server that begins to listen

// For the technician who has started the service by hand, and for the system's log.
void Say(const std::string& line) {
  // The flush brings the line out at once when stdout is a pipe or a file, and before DumpLog ends
  // the process with _Exit, which need not flush it.
  std::puts(line.c_str());
  std::fflush(stdout);
}

}  // namespace

// A const object at namespace scope is local to its file by default; extern lets other files link
// to this one.
extern const Catalogue connectionToTarnCatalogue{tarnLinkError, names};

// Leaving Idle uses up the tick, so the search begins in the next one. After a failed step the
// result hangs on OnError alone, which drops the report unless the state is Connected: a failed
// search or handshake therefore still gives 0.
int ZConnectionToTarn::Go() {
  if (m_state == Idle) {
    if (m_probe->IsConnected()) ChangeState(Connecting);
    return 0;
  }
  if (!(m_state == Connecting ? Search() : Serve())) return 0;
  return OnError() ? Push(error.going, this) : 0;
}

// Entering Connected keeps the command channel, because m_state is still Connecting at the test.
// The flags are cleared for the next connection: a leftover m_isLost would end it in its first
// Serve, and a leftover m_isLifetickRequested would keep Check from asking the server for a sign.
void ZConnectionToTarn::ChangeState(State state) {
  if (m_state == Connected) {
    LogTrace(traceId, ResettingCommandConnection, this);
    m_command.reset();
    Say("The connection to Tarn is lost.");
  }
  m_serverAddress.clear();
  m_isLost = m_isLifetickRequested = false;
  m_state = state;
  LogStateChange(traceId, state, this);
}

// Judges by the errors at hand, so it has to be asked before Dismiss. One of three signs is
// enough: the root error is in the list, closedByPeer is among the errors, or the open connection
// itself says so.
bool ZConnectionToTarn::IsConnectionLost() const {
  constexpr int roots[] = {socketError.badDescriptor, socketError.notASocket,        socketError.addressInUse,
                           socketError.networkDown,   socketError.connectionAborted, socketError.connectionReset,
                           socketError.notConnected,  socketError.brokenPipe};
  const ZErrorHandler& errors = GetErrorHandler();
  return std::ranges::count(roots, errors.GetRootError()) > 0 || errors.ContainsError(ethernetError.closedByPeer) ||
         (m_command && m_command->connection.IsConnectionLost());
}

// Whatever fails, the service calls for a server again after callPeriod_ms.
int ZConnectionToTarn::Search() {
  if (!m_probe->IsConnected()) {
    ChangeState(Idle);
    return 0;
  }
  // The handshake runs here and not in OnDriverAliveReply, because it destroys m_config, whose
  // handler is still at work there.
  if (!m_serverAddress.empty()) {
    if (!ShakeHands()) return 0;
    // Without these two lines the same server would be tried again in the very next tick. The
    // stopwatch now has to pass 2000 ms before another call goes out.
    m_serverAddress.clear();
    m_sinceCall.Start();
    Push(error.connecting.shakingHands, this);
    Push(error.changingState, this);
    return Push(error.connecting.going, this);
  }
  if (m_sinceCall.GetElapsedMilliseconds() > callPeriod_ms) {
    m_sinceCall.Start();
    if (ConnectToTarn()) return Push(error.connecting.going, this);
  }
  // Answers are read in the ticks between two calls as well. m_config is empty when its socket did
  // not open, or when a handshake got past the registration and then failed.
  return m_config && m_config->handler.ReactToAllPendingEvents() ? Push(error.connecting.going, this) : 0;
}

// On a new socket each time: the computer may have got another network since.
int ZConnectionToTarn::ConnectToTarn() {
  LogTrace(traceId, OpeningConfigConnection, this);
  m_config.emplace(*this, NetObjectOptions{.peerAddress = ostraConfigurationGroup,
                                           .peerPort = ostraConfigurationPort,
                                           .sendSize = ostraConfigurationMessageSize,
                                           .receiveSize = ostraConfigurationMessageSize});
  ZMessageProbeProcess2OstraConfig_driverAlive call;
  // A channel that did not open is thrown away, so that Search does not read from it; after a
  // failed Send it stays until the next call. Both failures reach the Push at the end, and only a
  // call that was sent returns 0.
  if (!m_config->connection.IsOpen()) {
    m_config.reset();
    Raise(error.noConfigConnection, this);
  } else if (m_config->connection.Send(call)) {
    Push(configurationNetworkError.probeAlive.sending, &call);
  } else {
    return 0;
  }
  return Push(error.connecting.searching, this);
}

// Takes the address from the sender of the datagram, not from the message. If several servers
// answer before the next handshake, each overwrites the one before, and the last is tried.
int ZConnectionToTarn::OnDriverAliveReply(const ZMessageOstraConfig2ProbeProcess_acknowledgement&) {
  LogTrace(traceId, NotingServer, this);
  if (m_state == Connecting && m_config) m_serverAddress = m_config->connection.GetSenderAddress();
  return 0;
}

// The command connection is opened first, because the server looks for it when the registration comes. An older server
// begins to listen only then: for that one it is opened after the registration.
int ZConnectionToTarn::ShakeHands() {
  // A failure here does not end the handshake yet; it only sends the code into the loop after the
  // registration.
  const bool isOpen = OpenCommandConnection() == 0;
  if (const int failed = RegisterWithDriver()) return failed;
  // The first new attempt follows the registration at once, the others after pauses of 50 ms. The
  // time is checked only after a failed attempt: if each is refused immediately, about 20 fit into
  // the 1000 ms, but a slow one can run past that limit, since connectTimeout_ms is 10000.
  for (const ZStopwatch watch; !isOpen; SleepMilliseconds(betweenAttempts_ms)) {
    const int failed = OpenCommandConnection();
    if (!failed) break;
    if (watch.GetElapsedMilliseconds() <= listening_ms) continue;
    Say("failed");
    return failed;
  }
  // The configuration channel has to go before the request. While m_config exists, ReactToEvent
  // takes a message in Connecting for a datagram and would not admit the server's reply to the
  // request.
  LogTrace(traceId, ClosingConfigConnection, this);
  m_config.reset();
  if (const int failed = RequestConnection()) return failed;
  if (!m_identity) return Raise(error.notAccepted, this);  // a command that came meanwhile has found the probe gone
  // Goes out by Send, because Report drops everything until the state is Connected. The identity
  // includes the tip that OnNewTipNumber stored last, even if no server was there to hear of it.
  ZMessageProbeProcess2ApplicationPC_probeConnected introduction(*m_identity, m_protocolVersion);
  if (const int failed = Send(std::move(introduction), probeMessageError.sendingConnected)) return failed;
  // The order counts: ChangeState clears m_serverAddress, so the line is printed before it, and
  // Report would drop the repeated alarms if they came before the change.
  Say("Connected to Tarn on " + m_serverAddress + ".");
  ChangeState(Connected);
  m_probe->RepeatAlarms();
  return 0;
}

int ZConnectionToTarn::OpenCommandConnection() {
  LogTrace(traceId, OpeningCommandConnection, this);
  // Each connection starts with the defaults of 10000 and 20000 ms again, not with what
  // SetSettings took from the former server.
  m_patience = {};
  // This also replaces a channel left over from a failed handshake, since ChangeState frees it
  // only on leaving Connected.
  m_command.emplace(*this, NetObjectOptions{.peerAddress = m_serverAddress,
                                            .peerPort = probeServerPort,
                                            .sendSize = 40000,
                                            .receiveSize = 40000,
                                            .noDelay = true,
                                            .connectTimeout_ms = 10000,
                                            .sendTimeout_ms = 1000});
  if (m_command->connection.IsOpen()) return 0;
  m_command.reset();
  return Raise(error.noCommandConnection, this);
}

// Needs m_config and m_identity, so it runs before ShakeHands drops the channel. No answer is
// awaited: 0 means only that the registration was sent.
int ZConnectionToTarn::RegisterWithDriver() {
  xml::Document document;
  xml::Cursor probe = document.Top();
  probe.Add("Probe");
  xml::Cursor part = probe.Inside();
  part.Add("SerialNumber", m_identity->probeSerialNumber);
  part.Add("SoftwareVersion", m_identity->softwareVersion);
  ZMessageProbeProcess2OstraConfig_registerWithDriver registration(document.Markup());
  return m_config->connection.Send(registration) ? Push(configurationNetworkError.probeRegistration.sending, this) : 0;
}

// Waits only if the request could be sent. The reply is matched by sequence number, and its
// content is judged in HandleReplyToRequestConnection.
int ZConnectionToTarn::RequestConnection() {
  ZMessageProbeProcess2ApplicationPC_requestConnection request(m_protocolVersion, m_identity->probeSerialNumber);
  const bool failed =
      m_command->connection.Send(request) || m_command->handler.WaitForReply(request.GetSequenceNumber(), reply_ms);
  return failed ? Push(error.requestingConnection, this) : 0;
}

// A refused protocol fails this handshake, but the next one offers a version lower by one: after 3
// is refused, 2 is tried, and so on down to 0. The number is not raised again, and the
// introduction of the probe uses it too. A refused serial number alone leaves it as it is.
int ZConnectionToTarn::HandleReplyToRequestConnection(
    const ZMessageApplicationPC2ProbeProcess_replyToRequestConnection& reply) {
  const auto [protocolOk, serialNumberOk] = reply.GetContent();
  if (!protocolOk && m_protocolVersion > 0) --m_protocolVersion;
  return protocolOk && serialNumberOk ? 0 : Raise(error.notAccepted, this);
}

int ZConnectionToTarn::Serve() {
  // Report can set m_isLost between two ticks or during Check itself. Either way the state changes
  // below, once the handler has returned.
  if (const int failed = m_isLost ? 0 : Check()) {
    // Silence and a lost connection are dismissed and start a new search. Other failures leave the
    // connection open and return to Go, which reports them over it. Both questions are answered
    // from the error tree, so they come before Dismiss.
    const bool isSilent = GetErrorHandler().GetRootError() == error.connected.serverSilent;
    if (!isSilent && !IsConnectionLost()) return Push(error.connected.going, this);
    Dismiss(failed, this);
    m_isLost = true;
  }
  if (m_isLost) ChangeState(Connecting);
  return 0;
}

// Pending messages are handled first, so that one that has just arrived ends the silence before it
// is measured. With the defaults, a server last heard at 0 ms is asked for a sign once 10000 ms
// are exceeded, and given up once 20000 ms are. If the settings make request_ms as long as
// silence_ms or longer, it is given up without being asked.
int ZConnectionToTarn::Check() {
  if (m_command->handler.ReactToAllPendingEvents()) return Push(error.connected.checking, this);
  const std::int64_t silence_ms = GetElapsedMilliseconds(m_command->handler.GetLastMessageTime());
  if (silence_ms > m_patience.silence_ms) return Raise(error.connected.serverSilent, this);
  // The exchange is reached only after request_ms, and lets one request through; later ticks find
  // the flag set until OnLifetick or ChangeState clears it.
  if (silence_ms <= m_patience.request_ms || std::exchange(m_isLifetickRequested, true)) return 0;
  const int failed = Send(ZMessageProbeProcess2ApplicationPC_getLifetick(), probeMessageError.askingServer);
  return failed ? Push(error.connected.checking, this) : 0;
}

int ZConnectionToTarn::Send(ZMessage&& message, int code) {
  return m_command->connection.Send(message) ? Push(code, &message) : 0;
}

// An event that is dropped, or that finds the connection lost, counts as success, so the probe's
// side does not fail for want of a server. Only a failed Send on a living connection is passed on,
// with the row of the state pushed before that of the whole link.
int ZConnectionToTarn::Report(ZMessage&& message, int messageCode, int stateCode, int code) {
  if (m_state != Connected || m_isLost || !Send(std::move(message), messageCode)) return 0;
  m_isLost = IsConnectionLost();
  if (m_isLost) {
    Dismiss(messageCode, this);
    return 0;
  }
  Push(stateCode, this);
  return Push(code, this);
}

// The error string is made before anything is sent, so it tells of the original failure and not of
// one in reporting it.
int ZConnectionToTarn::OnError() {
  return Report(ZMessageProbeProcess2ApplicationPC_error(GetErrorHandler().GetErrorString()),
                probeMessageError.sendingError, error.connected.reportingError, error.reportingError);
}

int ZConnectionToTarn::OnProbeAlarm(const std::string& document) {
  return Report(ZMessageProbeProcess2ApplicationPC_probeAlarm(document), probeMessageError.sendingAlarm,
                error.connected.reportingAlarm, error.reportingAlarm);
}

int ZConnectionToTarn::OnButtonEvent(ProbeButtonEvent event, int button) {
  return Report(ZMessageProbeProcess2ApplicationPC_buttonEvent(static_cast<std::uint16_t>(button), event),
                probeMessageError.sendingButton, error.connected.reportingButton, error.reportingButton);
}

// The tip is stored even when the report is dropped, so that a server found later learns it from
// the introduction.
int ZConnectionToTarn::OnNewTipNumber(int tip) {
  if (m_identity) m_identity->tipNumber = static_cast<std::int16_t>(tip);
  return Report(ZMessageProbeProcess2ApplicationPC_newTipNumber(static_cast<std::uint16_t>(tip)),
                probeMessageError.sendingTip, error.connected.reportingTip, error.reportingTip);
}

// The message takes the sensor before the temperature, the reverse of the parameters here.
int ZConnectionToTarn::OnTemperatureEvent(int temperature, int sensor) {
  return Report(ZMessageProbeProcess2ApplicationPC_temperatureEvent(static_cast<std::uint16_t>(sensor),
                                                                    static_cast<std::int16_t>(temperature)),
                probeMessageError.sendingTemperature, error.connected.reportingTemperature, error.reportingTemperature);
}

// Without a server the report is dropped, and ShakeHands introduces the probe from m_identity
// later. It goes out at once when a probe comes back while the state is still Connected.
int ZConnectionToTarn::OnProbeConnected(const ZSystemInfoProbe& identity) {
  LogTrace(traceId, ReportingProbe, this);
  Say("Probe " + identity.probeSerialNumber + " is connected.");
  m_identity = identity;
  return Report(ZMessageProbeProcess2ApplicationPC_probeConnected(identity, m_protocolVersion),
                probeMessageError.sendingConnected, error.connected.reportingProbe, error.reportingProbe);
}

// An empty m_identity is how ShakeHands notices that the probe went away while it waited. The
// state stays as it is: a server connection outlives the probe.
int ZConnectionToTarn::OnProbeDisconnected() {
  LogTrace(traceId, ReportingLoss, this);
  Say("The probe is disconnected.");
  m_identity.reset();
  return Report(ZMessageProbeProcess2ApplicationPC_probeDisconnected(), probeMessageError.sendingDisconnected,
                error.connected.reportingLoss, error.reportingLoss);
}

int ZConnectionToTarn::ReactToEvent(const ZMessage& message) {
  using L = ZConnectionToTarn;
  // OnDriverAliveReply has to stay first, because the table is split by position below: datagrams
  // get the first entry, the command connection the rest. OnLifetick needs no error code, as it
  // returns 0 in every case.
  static constexpr Reaction<L> reactions[] = {
      On<&L::OnDriverAliveReply>::Or(configurationNetworkError.toProbeAcknowledgement.reacting),
      On<&L::HandleReplyToRequestConnection>::Or(probeMessageError.takingReply),
      On<&L::ActivateThreeColouredFeedbackLed>::Or(probeMessageError.takingActivation),
      On<&L::SetThreeColouredFeedbackLed>::Or(probeMessageError.takingColour),
      On<&L::SetFeedbackLed>::Or(probeMessageError.takingLed),
      On<&L::SetBeeper>::Or(probeMessageError.takingBeeper),
      On<&L::SetSettings>::Or(probeMessageError.takingSettings),
      On<&L::DumpLog>::Or(probeMessageError.takingDumpLog),
      On<&L::OnGetLifetick>::Or(probeMessageError.answeringServer),
      On<&L::OnLifetick>::Or(0)};
  LogTrace(traceId, Reacting, this, message.GetClassId());
  // Anybody can send a datagram; commands come over the connection alone.
  const bool isDatagram = m_config.has_value() && m_state == Connecting;
  const auto allowed = isDatagram ? std::span(reactions).first(1) : std::span(reactions).subspan(1);
  return React(*this, message, allowed, error.notForThisLink) ? Push(error.reacting, this) : 0;
}

int ZConnectionToTarn::ActivateThreeColouredFeedbackLed(
    const ZMessageApplicationPC2ProbeProcess_activateThreeColouredFeedbackLed& command) {
  return m_probe->ActivateThreeColouredFeedbackLed(command.value != 0) ? Push(error.activatingColours, this) : 0;
}

int ZConnectionToTarn::SetThreeColouredFeedbackLed(
    const ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed& command) {
  return m_probe->SetThreeColouredFeedbackLed(command.colour) ? Push(error.settingColour, this) : 0;
}

int ZConnectionToTarn::SetFeedbackLed(const ZMessageApplicationPC2ProbeProcess_setFeedbackLed& command) {
  return m_probe->SetFeedbackLed(command.led, command.blinking) ? Push(error.settingLed, this) : 0;
}

int ZConnectionToTarn::SetBeeper(const ZMessageApplicationPC2ProbeProcess_setBeeper& command) {
  return m_probe->SetBeeper(command.tune) ? Push(error.settingBeeper, this) : 0;
}

int ZConnectionToTarn::SetSettings(const ZMessageApplicationPC2ProbeProcess_setSettings& command) {
  if (m_probe->SetSettings(command.settings)) return Push(error.applyingSettings, this);
  // Reached only if the probe's side took the settings without failure; Check uses the new times
  // from its next call on.
  m_patience = {command.settings.timeToAskLifetickFromTarn_ms, command.settings.lifetickTimeout_ms};
  return 0;
}

// The service runs as root, so the folder that the server names is ignored: else whoever answers the search for a
// server could have files written anywhere. Whoever has started the service starts it again.
int ZConnectionToTarn::DumpLog(const ZMessageApplicationPC2ProbeProcess_dumpLog&) {
  const std::string path = platform::GetProgramDirectory() + "/ProbeProcess.log";
  if (WriteBinary(path, "ProbeProcess", GetBuildStamp())) Say(path + " cannot be written.");
  // Ends the process without destructors or exit handlers, so neither the state nor the server
  // connection is wound up by this class.
  std::_Exit(0);
}

int ZConnectionToTarn::OnGetLifetick(const ZMessageApplicationPC2ProbeProcess_getLifetick&) {
  return Send(ZMessageProbeProcess2ApplicationPC_lifetick(), probeMessageError.sendingServiceLifetick);
}

int ZConnectionToTarn::OnLifetick(const ZMessageApplicationPC2ProbeProcess_lifetick&) {
  m_isLifetickRequested = false;
  return 0;
}
