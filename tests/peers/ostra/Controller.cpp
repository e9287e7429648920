/*
 * Plays one controller as a state machine fed by its sockets. Serve accepts the two connections,
 * announces the controller while the command one is missing, cuts the received bytes into frames
 * and has each answered. Answers and cycles are queued per link, and Flush sends as much as the
 * sockets take. When the command connection ends, CloseLinks puts the controller back to where it
 * began.
 */
#include "peers/ostra/Controller.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <unistd.h>

#include <utility>

#include "peers/Connection.h"
#include "peers/Fields.h"
#include "peers/Ports.h"

namespace peers {
namespace {

enum Message : unsigned {
  ShutDown = 230,
  Initialise,
  AddCamera,
  StartMeasuring,
  StopMeasuring,
  StartStream,
  StopStream,
  GetLastCycle,
  CyclesReceived,
  Resume,
  TransferToCamera,
  Transfer,
  GetLifeTick,
  Done = 250,
  Status = 252,
  LastCycle = 258,
  Refused,
  Cameras,
  TransferReply = 262,
  CameraTransferReply,
  LifeTick = 265,
  RegisterCamera = 306,
  ServerIsThere = 310,
  RegisterController,
  IsServerThere = 313
};

constexpr std::size_t headerSize = ReceivedFrame::headerSize;
constexpr std::chrono::seconds announcementPeriod(1);

}  // namespace

// The options are kept by reference, so they must outlive the controller.
Controller::Controller(int number, const ControllerOptions& options)
    : m_number(number),
      m_options(options),
      m_announcer(ControllerAddress(number)),
      m_commands{ListeningSocket(ControllerAddress(number), 50005)},
      m_data{ListeningSocket(ControllerAddress(number), 50006)},
      m_hasCamera(options.registersWithCamera) {}

Controller::~Controller() {
  for (const int socket : {m_commands.listener, m_commands.socket, m_data.listener, m_data.socket}) close(socket);
}

void Controller::Say(const std::string& line) const {
  if (m_options.say) m_options.say("Controller " + std::to_string(m_number) + ": " + line);
}

// Lists only what can matter in the present state. Room for writing is watched only while cycles
// wait to be sent; an idle socket is nearly always writable and would end every poll at once.
void Controller::AddSockets(std::vector<pollfd>& sockets) const {
  sockets.push_back({m_announcer.GetSocket(), POLLIN, 0});
  sockets.push_back({m_commands.socket < 0 ? m_commands.listener : m_commands.socket, POLLIN, 0});
  if (m_commands.socket >= 0 && m_data.socket < 0) sockets.push_back({m_data.listener, POLLIN, 0});
  if (IsBehind()) sockets.push_back({m_data.socket, POLLOUT, 0});
}

void Controller::Announce() {
  // Read even while connected, when the answer is ignored: a datagram left in the socket would
  // keep waking the poll.
  const std::string answer = m_announcer.Receive(0);
  if (m_commands.socket >= 0) return;
  if (ReceivedFrame(answer).classId == ServerIsThere) {
    m_announcer.Send(Frame(RegisterCamera, CameraInfo(m_number)));
    m_announcer.Send(Frame(RegisterController, ControllerInfo(m_number, m_hasCamera, m_options.version)));
  }
  if (const auto now = std::chrono::steady_clock::now(); now >= m_nextAnnouncement) {
    m_announcer.Send(Frame(IsServerThere, {}, ++m_sequenceNumber));
    m_nextAnnouncement = now + announcementPeriod;
  }
}

void Controller::Accept(Link& link) {
  if (link.socket >= 0) return;
  link.socket = accept4(link.listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
  if (link.socket < 0) return;
  const int on = 1;
  setsockopt(link.socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  // The server counts as connected once the data link stands too; only then is the first state
  // reported.
  if (&link != &m_data) return;
  Say("the server has connected");
  Report(Idle);
}

// Forgets everything that belonged to this server, including half a frame and unsent bytes, which
// would garble the next connection. The sequence number runs on. The next announcement waits a
// full period.
void Controller::CloseLinks() {
  if (m_data.socket >= 0) Say("the links are closed");
  for (Link* link : {&m_commands, &m_data}) {
    close(std::exchange(link->socket, -1));
    link->unsent.clear();
  }
  m_received.clear();
  m_state = Idle;
  m_settings = {};
  m_hasCamera = m_options.registersWithCamera;
  m_nextAnnouncement = std::chrono::steady_clock::now() + announcementPeriod;
}

void Controller::PullCable(bool isPulled) const {
  for (const int socket : {m_commands.socket, m_data.socket}) peers::PullCable(socket, isPulled);
}

std::vector<Request> Controller::Serve(Moment nextCycle) {
  Accept(m_commands);
  Announce();
  if (m_commands.socket < 0) return {};
  Accept(m_data);

  char bytes[4096];
  const ssize_t count = recv(m_commands.socket, bytes, sizeof bytes, 0);
  // A count of 0 means that the server has hung up, while EAGAIN only means that nothing has come
  // yet. After CloseLinks m_received is empty, so the loop below does not run.
  if (count == 0 || (count < 0 && errno != EAGAIN)) CloseLinks();
  if (count > 0) m_received.append(bytes, static_cast<std::size_t>(count));

  std::vector<Request> requests;
  // One read may bring part of a frame or several. Each frame begins with its own length, and an
  // incomplete one stays in m_received until the rest has come.
  while (m_received.size() >= headerSize && m_received.size() >= NumberAt(m_received, 0)) {
    // A stated length below the header size is raised to it. With a length of 0 nothing would be
    // erased, and the loop would never end.
    const std::size_t length = std::max<std::size_t>(NumberAt(m_received, 0), headerSize);
    const ReceivedFrame frame(std::string_view(m_received).substr(0, length));
    requests.push_back({frame.classId, frame.number, frame.body});
    m_received.erase(0, length);
    Answer(requests.back(), nextCycle);
  }
  return requests;
}

void Controller::Answer(const Request& request, Moment nextCycle) {
  // The hook comes first and can replace any answer, even to requests that otherwise get none.
  if (m_options.answer && m_options.answer(*this, request)) return;
  const std::string nothingToTransfer = I32(0) + I32(0);
  switch (request.classId) {
    case CyclesReceived: return;
    case GetLifeTick: return Send(LifeTick, {}, request.sequenceNumber);
    case Transfer: return Send(TransferReply, nothingToTransfer, request.sequenceNumber);
    case TransferToCamera: return Send(CameraTransferReply, nothingToTransfer + Text(""), request.sequenceNumber);
    default: return Send(Obey(request, nextCycle) ? Done : Refused, {}, request.sequenceNumber);
  }
}

// The new state is reported before the answer: the server looks at it as soon as that is there.
bool Controller::Obey(const Request& request, Moment nextCycle) {
  // Reports the new state only if the change is allowed, and returns whether it was, which Answer
  // turns into Done or Refused.
  const auto change = [&](bool may, State to) {
    if (may) Report(to);
    return may;
  };
  switch (request.classId) {
    case AddCamera:
      if (request.body != Text(CameraAddress(m_number))) return false;
      ReportCamera(true);
      return true;
    case Initialise:
      // Relies on the order of the states: this refuses Measure, Stream and Error.
      if (m_state > Ready) return false;
      m_settings = CycleSettings(request.body);
      return change(m_settings.period_us > 0, Ready);
    case StartMeasuring: return change(m_state == Ready, Measure);
    case StartStream: return change(m_state == Measure, Stream);
    case StopStream:
      if (m_state != Stream) return false;
      // The stream ends with one more cycle, sent even if the shape hook marks it as skipped.
      // SendCycle sets m_cycle.number, so it must come before the message that reports this
      // number.
      SendCycle(nextCycle, true);
      Send(LastCycle, U16(m_cycle.number));
      return change(true, Measure);
    // An error outlasts this command; among those handled here, only Resume leads out of it.
    case StopMeasuring: return change(m_state != Idle, m_state == Error ? Error : Ready);
    case Resume: return change(true, m_settings.period_us > 0 ? Ready : Idle);
    case GetLastCycle:
      // Single cycles are counted by m_samples, apart from the numbers of the stream, but show the
      // body at the stream's time.
      if (m_state == Measure) SendCycle({m_samples++, nextCycle.seconds}, true);
      return m_state == Measure;
    default: return request.classId == ShutDown;
  }
}

void Controller::Send(unsigned classId, std::string_view body, unsigned inReplyTo) {
  m_commands.unsent += Frame(classId, body, ++m_sequenceNumber, inReplyTo);
  Flush();
}

void Controller::SendData(std::string_view bytes) {
  m_data.unsent += bytes;
  Flush();
}

void Controller::Report(State state) {
  m_state = state;
  Send(Status, U16(state) + '\0' + U16(state));
}

void Controller::ReportCamera(bool isAttached) {
  m_hasCamera = isAttached;
  Send(Cameras, ControllerInfo(m_number, isAttached, m_options.version));
  Say("camera " + CameraSerial(m_number) + (isAttached ? " is attached" : " is gone"));
}

// Only queues the cycle; a later Flush sends it. m_cycle is reused, so the flags are reset lest a
// change by the shape hook last into the next cycle. The hook runs after all else is filled in and
// can therefore override it. A skipped cycle leaves a gap in the numbers, as its number is used up
// all the same.
void Controller::SendCycle(Moment moment, bool isAskedFor) {
  m_cycle.number = moment.number;
  m_cycle.timeStamp = m_settings.period_us;
  m_cycle.markers.resize(m_settings.markers);
  m_cycle.temperatures.fill(25);
  m_cycle.invalid = m_cycle.skipped = false;
  ShowRigidBody(moment.seconds, m_cycle.markers);
  if (m_options.shape) m_options.shape(m_number, m_cycle);
  if (isAskedFor || !m_cycle.skipped) AppendCycle(m_data.unsent, m_cycle, m_settings, m_hasCamera);
}

// Sends what the sockets take now and keeps the rest: if 600 of 1000 bytes go out, 400 stay
// queued, and on the data link IsBehind holds until they are gone. Data goes first, so that a
// cycle is offered before the message that speaks of it. MSG_NOSIGNAL turns a broken connection
// into an error instead of a signal that would end the process.
void Controller::Flush() {
  for (Link* link : {&m_data, &m_commands}) {
    if (link->unsent.empty()) continue;
    const ssize_t sent = send(link->socket, link->unsent.data(), link->unsent.size(), MSG_NOSIGNAL);
    if (sent >= 0) link->unsent.erase(0, static_cast<std::size_t>(sent));
    if (sent < 0 && errno != EAGAIN) link->unsent.clear();  // the command connection will tell
  }
}

}  // namespace peers
