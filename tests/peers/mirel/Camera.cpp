/*
 * Plays one camera towards a server. Connect introduces it and, once accepted, opens the data
 * connection with the token it was given; after that, repeated calls of Step act out the faults
 * that are set, send the cycles due and obey commands. A set m_run means that the camera measures.
 * Cycles follow from the start and number of a Run that the caller passes in, so cameras that
 * share it agree on both. Say only queues frames, which the next Step sends.
 */
#include "peers/mirel/Camera.h"

#include <netinet/tcp.h>

#include <cmath>
#include <utility>

#include "peers/mirel/World.h"

namespace peers::mirel {
namespace {

enum State : unsigned { Idle = 1, Ready, Measuring };

// A list of equal values, each between the number of its kind and a good status.
std::string Values(int count, std::uint8_t kind, const std::string& value) {
  // The count comes first, so a count of 0 leaves just that number.
  std::string bytes = I32(count);
  for (int i = 0; i < count; ++i) bytes += Packed(kind) + value + I32(0);
  return bytes;
}

std::unique_ptr<Connection> Open(in_addr server, std::uint16_t port) {
  auto connection = std::make_unique<Connection>(server, port);
  const int yes = 1;
  setsockopt(connection->GetSocket(), IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
  return connection;
}

}  // namespace

std::string CameraIdentity::GetDescription() const {
  const std::string lensUnit = Tagged("PCBHardwareVersion", "B") + Tagged("PCBSerialNumber", serialNumber + "-L") +
                               Tagged("DSPImageName", "dsp-1") + Tagged("CPLDImageName", "cpld-1");
  const std::string fields =
      Tagged("IpAddress", "127.0.0.1") + Tagged("CameraSerialNumber", serialNumber) +
      Tagged("MaximumFrequency", "1000") + Tagged("CameraSoftwareVersion", "1.0.0") + Tagged("CameraModelName", model) +
      Tagged("FirmwareImageName", "firmware-1") + Tagged("SyncServerIpAddress", "127.0.0.1") +
      Tagged("SyncConnectorNumber", std::to_string(connector)) + Tagged("NumberOfLensUnits", "1") +
      Tagged("LensUnit", Tagged("LensUnit0", lensUnit, " classID=\"2107\""));
  return Tagged("ZArchiveXML", Tagged("NodeInfo", fields, " classID=\"" + std::to_string(classId) + "\""),
                " version=\"2.0\"");
}

// May be tried again after a failure: until the server accepts, the connection is local and closes
// on return, and m_command stays null.
void Camera::Connect(in_addr server) {
  auto command = Open(server, 50030);
  if (!command->IsOpen()) return;
  command->Send(Frame(Manifest, I32(2) + I32(m_identity.nodeType) + Text(m_identity.version) +
                                    Text(m_identity.GetDescription()) + Text("")));
  const ReceivedFrame answer(ReceiveFrame(*command));
  if (answer.classId != Accept) return;
  diary.Add(answer);
  if (const std::string refusal = answer.Text(0); !refusal.empty()) {
    // The code is what stands before 0xA7, or the whole text without one. Only a code other than
    // the last is reported, so repeated attempts do not repeat the message.
    const std::string code = refusal.substr(0, refusal.find('\xA7'));
    if (std::exchange(m_lastRefusal, code) != code)
      m_report(m_identity.serialNumber + " is refused with error " + code + ".");
    return;
  }
  m_data = Open(server, 50031);
  // The token follows two texts, each with a length of two bytes. The first is empty here, so the
  // token is at 2 + 2 + the size of the second.
  m_data->Send(Frame(Token, U16(answer.Number(4 + answer.Text(2).size()))));
  // Only now, since Step takes a set m_command to mean that both connections exist.
  m_command = std::move(command);
  ChangeState(Idle);
  isConnected = true;
  m_lastRefusal.clear();
  m_report(m_identity.serialNumber + " is connected.");
}

void Camera::Close() {
  m_command.reset();
  m_data.reset();
  m_run.reset();
  isConnected = false;
  m_report(m_identity.serialNumber + " is disconnected.");
}

void Camera::Say(unsigned classId, const std::string& body) {
  const std::lock_guard guard(m_lock);
  m_unsaid += Frame(classId, body, 41);
}

void Camera::ChangeState(unsigned state) { m_command->Send(Frame(StateChange, U16(state))); }

void Camera::Step(Run& run) {
  if (!m_command) return;
  if (isOff) return Close();
  // The cable is touched only when the switch has changed. While it is pulled or the camera is
  // busy, commands stay unread in the socket.
  if (isUnplugged != m_isCablePulled) {
    m_isCablePulled = isUnplugged;
    for (const auto* connection : {&m_command, &m_data}) PullCable((*connection)->GetSocket(), m_isCablePulled);
  }
  if (m_isCablePulled || isBusy) return;
  if (!isMute) SendDueCycles();
  while (const auto command = TakeMessage(*m_command)) {
    diary.Add(*command);
    if (command->classId == 0 || command->classId == Dismissal) return Close();
    // A mute camera still notes commands in the diary and hangs up when told to, but answers
    // nothing, not even a lifetick.
    if (!isMute) Obey(*command, run);
  }
  // The lock is held from the check through the exchange, so nothing that Say adds in between gets
  // lost.
  if (const std::lock_guard guard(m_lock); !m_unsaid.empty()) m_command->Send(std::exchange(m_unsaid, {}));
  if (!saysGoodbye) return;
  m_command->Send(Frame(Goodbye));
  m_run.reset();  // it is for the server to hang up
}

void Camera::Obey(const ReceivedFrame& command, Run& run) {
  if (command.classId == GetLifetick) m_command->Send(Frame(CameraLifetick, {}, 2, command.number));
  if (command.classId < Initialise || command.classId > DumpLog) return;
  const auto answer = [&](const char* errors) {
    m_command->Send(Frame(Result, U16(command.Number(0)) + Text(errors)));
  };
  if (command.classId == refuses) return answer("999\xA7The camera does not want to.");

  // What came due before this command still goes out, as the next line may end the run.
  SendDueCycles();
  if (command.classId != DumpLog) m_run.reset();
  if (command.classId == Initialise) {
    m_period_ns = 1000 * NumberInElement(command.Text(2), "CyclePeriod_us");
    // The run has ended by now, but the state is not reported as changed.
    if (m_period_ns <= 0) return answer("998\xA7The settings name no cycle period.");
  } else if (command.classId == Start) {
    // The first camera to be started with a new number sets the start for all that share the Run;
    // the others with that number adopt it.
    if (const auto number = command.Number<std::uint32_t>(2); number != run.number) run = {number, LocalTime()};
    m_run = run;
    m_cycle = 0;
  }
  switch (command.classId) {
    case Initialise:
    case Stop: ChangeState(Ready); break;
    case Start: ChangeState(Measuring); break;
    case Disable:
    case Resume: ChangeState(Idle); break;
  }
  answer("");
}

void Camera::SendDueCycles() {
  if (!m_run || m_period_ns <= 0) return;
  std::string frames;
  const std::int64_t elapsed_ns = LocalTime() - m_run->start - std::int64_t{1'000'000} * lag_ms;
  // With a period of 20 ms and 105 ms elapsed, five cycles are due; a lag of 30 ms leaves 75 ms
  // and so three. The lag delays only the sending, not the time stamps.
  for (const std::int64_t due = elapsed_ns / m_period_ns; m_cycle < due;) {
    ++m_cycle;
    if (cyclesToSkip > 0) {
      // A skipped cycle keeps its number, so the server sees a gap.
      --cyclesToSkip;
    } else {
      frames += Frame(RealTimeCycle, Cycle(false)) + (sendsDiagnostics ? Frame(DiagnosticCycle, Cycle(true)) : "");
    }
  }
  m_data->Send(frames);
}

std::string Camera::Cycle(bool isDiagnostic) const {
  constexpr unsigned withValueAndStatus = 5;
  // Reckoned from the cycle number, not from the clock, so a late cycle still bears its proper
  // time.
  const std::int64_t time = RemoteTime(m_run->start + m_cycle * m_period_ns);
  const std::string header = U16(withValueAndStatus) + Packed(m_run->number, m_cycle, time);
  if (!sendsValues) return header + I32(0) + I32(0) + I32(0) + I32(0);

  const auto [place, angle] = SightAt(time, m_identity.connector);
  const double c = std::cos(angle), s = std::sin(angle), number = m_cycle + error;
  // The lists always come in this order, empty ones included. The nine numbers after the position
  // are a rotation about the third axis; at angle 0 and without error they are 1 0 0, 0 1 0, 0 0
  // 1.
  return header + Values(1, 1, Packed(isDiagnostic ? number : place[1] + error)) +
         Values(isDiagnostic ? 3 : 0, 2, Packed(number, 0.0, 0.0)) +
         Values(1, 3, Packed(place[0], place[1], place[2], c, s, 0.0, -s, c, 0.0, 0.0, 0.0, 1 + error)) +
         Values(isDiagnostic ? 6 : 0, 5, Packed(number, 0.5) + U16(10) + U16(200));
}

}  // namespace peers::mirel
