/*
 * Plays the probe's side of a conversation with the server. FindServer and Register send datagrams
 * to a group, while everything from Request on travels over the connection that Connect opens, so
 * Send and Receive need Connect first. InWords turns incoming frames into phrases, and Join
 * decides by comparing such a phrase, so their wording matters to the code. FindServer and Send
 * draw their message numbers from the same m_number.
 */
#include "peers/probe/ProbeService.h"

#include <algorithm>

#include "peers/Fields.h"

namespace peers {
namespace {

// Names without a value count on from the one before: SetSettings is 440, DriverIsAlive 446 and
// ServerAsksLifetick 447.
enum : unsigned {
  Activate = 436,
  SetColour,
  SetLed,
  SetBeeper,
  SetSettings,
  DumpLog = 442,
  RegisterWithDriver,
  DriverAlive = 445,
  DriverIsAlive,
  ServerAsksLifetick,
  ServerLifetick = 450,
  Reply = 454
};

// Reads a body from front to back; what is not there is 0.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : m_rest(bytes) {}
  unsigned Short() { return Take<std::uint16_t>(); }
  std::string Long() { return std::to_string(Take<std::int32_t>()); }
  // Searches what is left instead of reading on, so the order of the flags does not matter. A flag
  // that is missing counts as refused.
  std::string Flag(const std::string& name) const {
    return m_rest.find(Tagged(name, "1")) == m_rest.npos ? "refused" : "accepted";
  }

 private:
  template <class Number>
  Number Take() {
    const auto number = NumberAt<Number>(m_rest, 0);
    // remove_prefix must not go past the end, so a remainder shorter than the number is dropped
    // whole.
    m_rest.remove_prefix(std::min(sizeof number, m_rest.size()));
    return number;
  }
  std::string_view m_rest;
};

// Each label, and behind it the next number.
std::string Labelled(Reader& body, std::initializer_list<const char*> labels) {
  std::string text;
  for (const char* label : labels) text += label + body.Long();
  return text;
}

std::string BeeperInWords(Reader& body) {
  std::string text = Labelled(body, {"beeper for "});
  // A body of 500, two steps, and then 1, 100, 2 and 50 gives "beeper for 500, tone 1 for 100,
  // tone 2 for 50".
  for (unsigned steps = body.Short(); steps > 0; --steps) text += Labelled(body, {", tone ", " for "});
  return text;
}

std::string InWords(const ReceivedFrame& frame) {
  Reader body(frame.body);
  switch (frame.classId) {
    case Activate: return body.Short() ? "coloured LED on" : "coloured LED off";
    case SetColour: return body.Short() == 1 ? "red" : "orange";
    case SetLed: return Labelled(body, {"LED ", ": active ", ", off ", ", on "});
    case SetBeeper: return BeeperInWords(body);
    case SetSettings:
      return Labelled(body, {"settings: volume ", ", long press ", ", colour held ", ", error refresh ",
                             ", temperature step ", ", lifetick ", ", time-out "});
    case DumpLog: return "dump the log";
    case ServerAsksLifetick: return "are you there";
    case ServerLifetick: return "lifetick";
    case Reply:
      return "serial number " + body.Flag("SerialNumberOk") + ", protocol " + body.Flag("ProtocolOk") +
             ", in reply to " + std::to_string(frame.inReplyTo);
    default: return "unknown message " + std::to_string(frame.classId);
  }
}

}  // namespace

bool ProbeService::Join() {
  if (!FindServer() || !Connect()) return false;
  Register();
  Request(m_serialNumber);
  // The reply has to be the very next message; any other fails the attempt. Only the beginning is
  // compared, because the number of the request follows it.
  if (!Receive(5000).starts_with("serial number accepted, protocol accepted")) return false;
  PlugIn();
  return true;
}

bool ProbeService::FindServer() {
  for (const in_addr address : HostAddresses()) {
    // Stays set after a success, so that Register goes out through the interface on which the
    // server answered.
    m_interface = address;
    // Runs from 1 to 65535 and then starts again at 1, leaving out 0.
    m_number = m_number % 65535 + 1;
    SendToGroup(Frame(DriverAlive, {}, m_number));
    for (std::string answer; !(answer = m_configuration.Receive(500)).empty();) {
      const ReceivedFrame frame(answer);
      // A late answer to the question on an earlier interface carries an older number and is
      // passed over here.
      if (frame.classId != DriverIsAlive || frame.inReplyTo != m_number) continue;
      m_server = m_configuration.GetSender().sin_addr;
      return true;
    }
  }
  return false;
}

void ProbeService::SendToGroup(const std::string& frame) {
  m_configuration.Send("225.0.0.37", 10000, frame, m_interface);
}

// emplace destroys the former connection first, so references from GetConnection do not outlast a
// new attempt.
bool ProbeService::Connect() { return m_connection.emplace(m_server, 50012).IsOpen(); }

void ProbeService::Register() {
  SendToGroup(Frame(RegisterWithDriver, Text(Tagged("Probe", Tagged("SerialNumber", m_serialNumber) +
                                                                 Tagged("SoftwareVersion", "2.7.61")))));
}

unsigned ProbeService::Request(const std::string& serialNumber, int protocol) {
  return Send(RequestConnection,
              Text(Tagged("SerialNumber", serialNumber) + Tagged("ProtocolVersion", std::to_string(protocol))));
}

void ProbeService::PlugIn(int tip) {
  const std::pair<const char*, std::string> identity[] = {{"ProtocolVersion", "1"},
                                                          {"SoftwareBuildDate", "Jan  7 2009"},
                                                          {"IPAddress", "0.0.0.0"},
                                                          {"ProbeType", m_serialNumber.starts_with("ZWP") ? "1" : "0"},
                                                          {"PortNumber", "65535"},
                                                          {"SerialNumber", m_serialNumber},
                                                          {"ProbeSoftwareVersion", "simulated"},
                                                          {"ProbeProcessSoftwareVersion", "2.7.61"},
                                                          {"TipNumber", std::to_string(tip)},
                                                          {"NumberOfMarkers", "9"},
                                                          {"MarkerOffset", "4"}};
  std::string elements;
  for (const auto& [name, content] : identity) elements += Tagged(name, content);
  Send(ProbeConnected, Text(Tagged("Probe", elements)));
}

// The further elements go inside the alarm as they are, so they must be tagged already.
void ProbeService::SendAlarm(const std::string& condition, const std::string& furtherElements) {
  Send(Alarm, Text(Tagged("Alarm", Tagged("ProbeSerialNumber", m_serialNumber) + Tagged("Condition", condition) +
                                       furtherElements)));
}

// The number that it returns is the one to look for behind "in reply to" in the server's answer.
unsigned ProbeService::Send(unsigned classId, std::string_view body) {
  m_number = m_number % 65535 + 1;
  m_connection->Send(Frame(classId, body, m_number));
  return m_number;
}

std::string ProbeService::Receive(int timeout_ms) {
  const std::string bytes = ReceiveFrame(*m_connection, timeout_ms);
  if (bytes.empty()) return {};
  const ReceivedFrame frame(bytes);
  // The question is answered before the caller hears of it, and is still returned as "are you
  // there".
  if (frame.classId == ServerAsksLifetick && answersLifeticks) Send(Lifetick);
  return InWords(frame);
}

}  // namespace peers
