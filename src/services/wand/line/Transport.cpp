/*
 * Identifies the probe on a port and exchanges requests and replies with it, repeating what fails.
 * The base class holds the dialogue and the rules for probes, while the derived class moves the
 * bytes over a serial port. ConfigureProbePort has to open that port first, since sending and
 * receiving on a closed one raise an error. Identification reads version, serial number and tip in
 * this order, then checks the port. The function that finds a failure raises it, and most callers
 * push a row of their own on top.
 */
#include "services/wand/line/Transport.h"

#include <algorithm>

#include "foundation/BuildTime.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "foundation/Stopwatch.h"
#include "services/wand/line/TransportErrors.h"

namespace {

using namespace probe_line;

constexpr const auto& error = transportError;

constexpr int traceId = 452, serialTraceId = 457;
enum Trace {
  SettingSettings = 1,
  CheckingPort,
  Identifying = 5,
  Resetting,
  Receiving,
  Exchanging,
  ReadingSerialNumber,
  ReadingVersion
};
enum SerialTrace { Configuring = 2, Connecting, Disconnecting, IdentifyingOnLine, SendingOnLine, ReceivingOnLine };
constexpr TraceNames names[] = {{traceId,
                                 "ZProbeMetaCommunicator",
                                 {{SettingSettings, "SetProbeProcessSettings()"},
                                  {CheckingPort, "IsProbeConnectionOk()"},
                                  {Identifying, "SetSystemInfoProbe()"},
                                  {Resetting, "ResetError()"},
                                  {Receiving, "ReceiveMessageFromProbe()"},
                                  {Exchanging, "SendAndReceive()"},
                                  {ReadingSerialNumber, "GetProbeSerialNumber()"},
                                  {ReadingVersion, "GetProbeSoftwareVersion()"}}},
                                {serialTraceId,
                                 "ZProbeMetaCommunicatorRS232",
                                 {{Configuring, "ConfigureProbePort()"},
                                  {Connecting, "ConnectToProbe()"},
                                  {Disconnecting, "DisconnectFromProbe()"},
                                  {IdentifyingOnLine, "SetSystemInfoProbe()"},
                                  {SendingOnLine, "SendMessageToProbe()"},
                                  {ReceivingOnLine, "ReceiveMessageFromProbe()"}}}};

constexpr char serviceVersion[] = "3.0.22";
constexpr int mostFailures = 5;
// The wait for each read while connecting, the wait once something has answered, and the silence
// that ends the discarding of late bytes.
constexpr std::int64_t firstAnswer_ms = 100, answer_ms = 2000, quiet_ms = 200;

}  // namespace

// Without extern, a const object at namespace scope would be visible in this source file only.
extern const Catalogue transportCatalogue{transportError, names};

int ZProbeMetaCommunicator::SendAndReceive(Request request, std::size_t replyLength, Reply& reply) {
  LogTrace(traceId, Exchanging, this, request.front());
  // A failed try counts 1 if the reconnection after it works and 2 if not. So there are five tries
  // when each reconnection works, but only three (0, 2, 4) when none does.
  for (int failures = 0; failures < mostFailures; failures += ConnectToProbe() ? 2 : 1) {
    // Success may also be an alarm without data, so the caller has to look at the status and at
    // isWhole before it uses the data.
    if (!SendMessageToProbe(request) && !ReceiveMessageFromProbe(replyLength, reply)) return 0;
  }
  return Push(error.exchanging, this);
}

// Asks without repeating. ConnectToProbe gets here through GetProbeSerialNumber, so a call of
// SendAndReceive, which reconnects after a failure, would lead back into itself.
int ZProbeMetaCommunicator::AskOnce(std::uint8_t command, Reply& reply) {
  if (const int failed = SendMessageToProbe({&command, 1})) return failed;
  if (const int failed = ReceiveMessageFromProbe(1, reply)) return failed;
  // Of the answers without their data byte, only that of a silent wireless link is accepted, and
  // the callers test for it before they read the data. With another alarm, the missing byte would
  // be taken for a value.
  return reply.isWhole || reply.status == WirelessNotResponding ? 0 : Raise(error.serial.noReply, this);
}

int ZProbeMetaCommunicator::GiveUpOnWireless(int code) {
  LogTrace(traceId, Resetting, this);
  const std::uint8_t command = ResetError;
  // A failure to send the reset is dismissed, so that the caller learns the given code, the reason
  // for giving up.
  if (SendMessageToProbe({&command, 1})) Dismiss(Push(error.resetting, this), this);
  return Raise(code, this);
}

int ZProbeMetaCommunicator::GetProbeSerialNumber(std::uint16_t& serialNumber) {
  LogTrace(traceId, ReadingSerialNumber, this);
  serialNumber = 0;
  Reply low, high;
  if (AskOnce(SerialNumberLow, low)) return Push(error.readingSerialNumber, this);
  // For a known probe this returns 0 and leaves the serial number at 0, so success does not prove
  // that a number was read. ConnectToProbe ignores the number, and SetSystemInfoProbe forgets the
  // known probe beforehand.
  if (low.status == WirelessNotResponding) {  // a probe that is known may be out of reach for a while
    return m_serialText.empty() ? GiveUpOnWireless(error.noWirelessForSerialNumber) : 0;
  }
  if (AskOnce(SerialNumberHigh, high)) return Push(error.readingSerialNumber, this);
  if (high.status == WirelessNotResponding) return GiveUpOnWireless(error.noWirelessForSerialNumber);
  // The bytes 0xD2 (low) and 0x07 (high) give 0x07D2, which is 2002.
  serialNumber = static_cast<std::uint16_t>(high.data[0] << 8 | low.data[0]);
  return 0;
}

int ZProbeMetaCommunicator::GetProbeSoftwareVersion(ProbeVersion& version) {
  LogTrace(traceId, ReadingVersion, this);
  for (const auto& [command, number] : {std::pair{MajorVersion, &version.first}, {MinorVersion, &version.second}}) {
    Reply reply;
    if (AskOnce(command, reply)) return Push(error.readingVersion, this);
    if (reply.status == WirelessNotResponding) return GiveUpOnWireless(error.noWirelessForVersion);
    *number = static_cast<std::int8_t>(reply.data[0]);  // NOLINT(bugprone-signed-char-misuse): it is signed
  }
  return 0;
}

int ZProbeMetaCommunicator::SetSystemInfoProbe(ZSystemInfoProbe& info, ZProbeCommunicator*& commands) {
  LogTrace(traceId, Identifying, this);
  // From here on the pointer that an earlier call handed out is invalid, even if this
  // identification fails.
  m_commands.reset();
  // Must be empty before the serial number is read; otherwise a silent wireless link would pass as
  // success with the number 0.
  m_serialText.clear();
  ProbeVersion version;
  std::uint16_t serialNumber = 0;
  if (GetProbeSoftwareVersion(version) || GetProbeSerialNumber(serialNumber)) return Push(error.identifying, this);
  // Numbers from 1000 to 1999 are Tessel probes and those from 2000 to 3999 wands: 1500 becomes
  // ZWP-1500 with 20 markers, 2002 becomes WPX-2002 with 9.
  if (serialNumber < 1000 || serialNumber > 3999) return Raise(error.unknownSerialNumber, this);

  const bool isWand = serialNumber >= 2000;
  info.buildDate = GetBuildDate();
  info.softwareVersion = serviceVersion;
  info.ipAddress.clear();
  info.portNumber = m_probePort == WandPort ? 0 : 1;
  info.probeSoftwareVersion = std::to_string(version.first) + '.' + std::to_string(version.second);
  info.probeType = isWand ? ZSystemInfoProbe::Wand : ZSystemInfoProbe::TesselProbe;
  info.numberOfMarkers = isWand ? 9 : 20;
  info.probeSerialNumber = (isWand ? "WPX-" : "ZWP-") + std::to_string(serialNumber);

  // Needed before the tip can be asked for. If a later step fails the object stays, but the
  // caller's pointer is not set.
  m_commands = std::make_unique<ZProbeCommunicator>(*this, isWand, version, info.probeSerialNumber);
  int tip = 0;
  if (m_commands->GetProbeTipNumber(tip)) return Push(error.identifying, this);
  info.tipNumber = static_cast<std::int16_t>(tip);
  // Needs the tip number, because the tip can turn a wand into a Tessel probe.
  if (const int refused = CheckPort(info)) return refused;
  // Set last, so that only a probe that has passed all the checks counts as known.
  m_serialText = info.probeSerialNumber;
  commands = m_commands.get();
  return 0;
}

int ZProbeMetaCommunicator::CheckPort(ZSystemInfoProbe& info) {
  if (info.probeType == ZSystemInfoProbe::TesselProbe) {
    return m_probePort == TesselPort ? 0 : Raise(error.tesselOnWandPort, this);
  }
  if (info.tipNumber != tesselTip) return m_probePort == WandPort ? 0 : Raise(error.wandOnTesselPort, this);
  // A wand with this tip is accepted on either port. Only the type changes: the number of markers
  // and the prefix of the serial number remain those of a wand.
  info.probeType = ZSystemInfoProbe::TesselProbe;
  return 0;
}

int ZProbeMetaCommunicatorRS232::ConfigureProbePort() {
  LogTrace(serialTraceId, Configuring, this);
  ZProbeSerialSettings settings;
  settings.Load();
  // Kept so that LeaveFormerPort can tell whether the settings have since moved to another port.
  m_portName = FindComPort(settings.comPort);
  return OpenComPort(settings, m_port) ? 0 : Raise(error.serial.cannotOpen, this);
}

int ZProbeMetaCommunicatorRS232::ConnectToProbe() {
  LogTrace(serialTraceId, Connecting, this);
  // The short wait stays in force after a failure, until a later connection succeeds.
  m_readTimeout_ms = firstAnswer_ms;
  std::uint16_t serialNumber = 0;
  if (GetProbeSerialNumber(serialNumber)) {
    LeaveFormerPort();
    return Push(error.serial.connecting, this);
  }
  m_readTimeout_ms = answer_ms;
  return 0;
}

// Closes the port when the settings name another one by now. Otherwise the service would stay for ever on a port on
// which nothing answers.
void ZProbeMetaCommunicatorRS232::LeaveFormerPort() {
  ZProbeSerialSettings settings;
  settings.Load();
  // Once closed, the port is opened again only by ConfigureProbePort; until then each request
  // fails with closedToSend.
  if (FindComPort(settings.comPort) != m_portName) m_port.Close();
}

int ZProbeMetaCommunicatorRS232::DisconnectFromProbe() {
  LogTrace(serialTraceId, Disconnecting, this);
  m_port.Close();
  return 0;
}

int ZProbeMetaCommunicatorRS232::SetSystemInfoProbe(ZSystemInfoProbe& info, ZProbeCommunicator*& commands) {
  LogTrace(serialTraceId, IdentifyingOnLine, this);
  return ZProbeMetaCommunicator::SetSystemInfoProbe(info, commands) ? Push(error.serial.identifying, this) : 0;
}

int ZProbeMetaCommunicatorRS232::SendMessageToProbe(Request request) {
  if (!m_port.IsOpen()) return Raise(error.serial.closedToSend, this);
  // The flag is cleared as it is read, so the line is drained once for each missing answer.
  if (std::exchange(m_isAnswerMissing, false)) LetLineFallQuiet();
  return WriteComPort(m_port, request) ? 0 : Raise(error.serial.cannotWrite, this);
}

// An answer that comes too late would pass for that of the next request: the byte of a serial number for pressed
// buttons.
void ZProbeMetaCommunicatorRS232::LetLineFallQuiet() {
  std::array<std::uint8_t, 64> late;
  // Ends at the first read that brings nothing within 200 ms. The limit of 2000 ms keeps a line
  // that never stops sending from holding up the request.
  for (const ZStopwatch watch; m_port.Read(late, quiet_ms) > 0 && watch.GetElapsedMilliseconds() < answer_ms;) continue;
}

// A byte that the line has lost must not pass for 0: that would be another probe, no tip, or a released button. Only an
// answer with an alarm may consist of its status alone.
int ZProbeMetaCommunicatorRS232::ReceiveMessageFromProbe(std::size_t length, Reply& reply) {
  if (!m_port.IsOpen()) return Raise(error.serial.closedToReceive, this);
  reply = {};
  // Set before the first read, so that the early return for a silent line leaves it set. Only a
  // whole answer clears it.
  m_isAnswerMissing = true;
  if (m_port.Read({&reply.status, 1}, m_readTimeout_ms) == 0) return Raise(error.serial.noReply, this);
  // The status comes first and the data after it. The length must not exceed the size of the data
  // array, as first() requires.
  reply.isWhole = m_port.Read(std::span(reply.data).first(length), m_readTimeout_ms) == length;
  m_isAnswerMissing = !reply.isWhole;
  return reply.isWhole || reply.status != NoAlarm ? 0 : Raise(error.serial.noReply, this);
}
