/*
 * Simulates a camera driver on one thread, which runs Play: in each round it answers searches,
 * admits clients, obeys their requests and streams the cycles that are due, then sleeps until a
 * socket or the next cycle wakes it. The public methods come from other threads and share its
 * state through m_lock; the private ones that touch this state expect the lock to be held. The
 * callbacks in the options run under the lock too, so they must not call a public method of the
 * driver, which would deadlock.
 */
#include "peers/legacy/Driver.h"

#include <arpa/inet.h>
#include <net/if.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>

#include "peers/Ports.h"

namespace peers {
namespace {

using namespace std::chrono_literals;

// Names without a number count on from the one before, so GetDevicesAndStatus is 281 and Done 294.
// A name put in between shifts those after it. 295 and 296 are in use in DriverClient.cpp.
enum ClassId : unsigned {
  InitialiseSystem = 270,
  InitialiseDriver,
  Exit,
  StartMeasuring,
  StopMeasuring,
  StartStream,
  StopStream,
  ShutDown,
  Resume,
  NextCycle,
  CyclesReceived,
  GetDevicesAndStatus,
  Acknowledgement = 284,
  DeviceSettings = 290,
  ErrorReport,
  ConnectedDevices,
  ServerId,
  Done,
  Status = 297,
  DriverIsHere = 340,
  DriverAlive = 342,
  GetLastError = 1290
};

constexpr std::size_t mostRequests = 1000;
constexpr std::size_t mostMarkers = 880;  // whose positions and centroids fit into a frame
// Also the floor for a period of 0, with which the loop in StreamDueCycles would never end.
constexpr std::chrono::microseconds shortestPeriod = 100us;

bool IsReadable(int socket) {
  pollfd readable{socket, POLLIN, 0};
  return poll(&readable, 1, 0) > 0;
}

// A membership holds for one interface only, hence one request for each. The list ends with an
// index of 0, and a join that fails is passed over.
void JoinOnEveryInterface(int socket) {
  struct if_nameindex* const interfaces = if_nameindex();
  for (const auto* interface = interfaces; interface && interface->if_index; ++interface) {
    const ip_mreqn request{{inet_addr("225.0.0.37")}, {}, static_cast<int>(interface->if_index)};
    setsockopt(socket, IPPROTO_IP, IP_ADD_MEMBERSHIP, &request, sizeof request);
  }
  if (interfaces) if_freenameindex(interfaces);
}

}  // namespace

Driver::Socket::Socket(int type, std::uint16_t port)
    : handle(type == SOCK_STREAM ? ListeningSocket("0.0.0.0", port) : BoundSocket(type, "0.0.0.0", port)) {}

Driver::Socket::~Socket() { close(handle); }

Driver::Driver(DriverOptions options)
    : m_options(std::move(options)),
      m_searches(SOCK_DGRAM, 10000),
      m_commands(SOCK_STREAM, 50010),
      m_data(SOCK_STREAM, 50011),
      m_state(m_options.isMeasuring ? Stream : Idle),
      m_settings(SettingsBody(m_options.settings)) {
  JoinOnEveryInterface(m_searches.handle);
  // Started last, since Play uses the other members at once.
  m_thread = std::jthread([this](const std::stop_token& stop) { Play(stop); });
}

// m_thread is declared last and so destroyed first: it is asked to stop and is joined while the
// sockets and clients still exist. Play notices after its current sleep, 20 ms at most.
Driver::~Driver() = default;

void Driver::ListControllers(std::vector<int> controllers) {
  const std::scoped_lock lock(m_lock);
  m_controllers = std::move(controllers);
  ReportToAll(ConnectedDevices, DevicesBody(m_controllers));
  ReportToAll(Status, StatusBody());
  ReportToAll(DeviceSettings, m_settings);
}

void Driver::Fail(const std::string& report) {
  const std::scoped_lock lock(m_lock);
  EnterError(report);
}

void Driver::Report(unsigned classId, std::string_view body) {
  const std::scoped_lock lock(m_lock);
  ReportToAll(classId, body);
}

// Clients without a data connection are included: their bytes wait in the client until it has one.
void Driver::SendData(std::string_view frames) {
  const std::scoped_lock lock(m_lock);
  for (DriverClient& client : m_clients) client.SendData(frames);
}

std::vector<DriverRequest> Driver::GetRequests(unsigned classId) {
  const std::scoped_lock lock(m_lock);
  std::vector<DriverRequest> found;
  std::ranges::copy_if(m_requests, std::back_inserter(found), [&](const auto& one) { return one.classId == classId; });
  return found;
}

std::int64_t Driver::CountSentCycles() {
  const std::scoped_lock lock(m_lock);
  return m_sent;
}

std::int64_t Driver::CountHeldBackCycles() {
  const std::scoped_lock lock(m_lock);
  return m_heldBack;
}

void Driver::Play(const std::stop_token& stop) {
  while (!stop.stop_requested()) {
    std::unique_lock lock(m_lock);
    AnswerSearches();
    Admit();
    m_clients.remove_if([this](DriverClient& client) { return !Serve(client); });
    StreamDueCycles();

    // A cycle due in 35 ms gives 20 ms, an overdue one 0. The upper limit also bounds how long a
    // stop request goes unnoticed.
    Clock::duration wait = m_state == Stream ? std::clamp<Clock::duration>(m_due - Clock::now(), 0ms, 20ms) : 20ms;
    std::vector<pollfd> sockets{
        {m_searches.handle, POLLIN, 0}, {m_commands.handle, POLLIN, 0}, {m_data.handle, POLLIN, 0}};
    for (DriverClient& client : m_clients) {
      sockets.push_back({client.GetCommandSocket(), POLLIN, 0});
      // The poll does not watch for room to write, so unsent bytes are tried again after a
      // millisecond.
      if (!client.Flush()) wait = std::min<Clock::duration>(wait, 1ms);
    }
    // Other threads get their turn during the sleep. The polled handles stay valid meanwhile, as
    // only this thread removes clients.
    lock.unlock();
    const timespec timeout{0, std::chrono::nanoseconds(wait).count()};
    ppoll(sockets.data(), sockets.size(), &timeout, nullptr);
  }
}

// Called in each round whether or not somebody asks, so the socket must not block. No datagram
// gives an empty question, whose class reads as 0 and is ignored.
void Driver::AnswerSearches() {
  char bytes[256];
  sockaddr_in sender{};
  socklen_t size = sizeof sender;
  const auto count = recvfrom(m_searches.handle, bytes, sizeof bytes, 0, reinterpret_cast<sockaddr*>(&sender), &size);
  const std::string_view question(bytes, count > 0 ? static_cast<std::size_t>(count) : 0);
  if (U16At(question, 2) != DriverAlive) return;
  const std::string answer = Frame(DriverIsHere, {}, 2, U16At(question, 4));
  sendto(m_searches.handle, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&sender), size);
}

// Nothing tells whose a data connection is, but the order in which they come.
void Driver::Admit() {
  while (IsReadable(m_commands.handle)) m_clients.emplace_back(Listener{m_commands.handle}).settings = m_settings;
  if (!IsReadable(m_data.handle)) return;
  // Clients stand in order of arrival, so if two are waiting, the older one gets this connection.
  const auto client = std::ranges::find(m_clients, false, &DriverClient::HasDataConnection);
  // Accepted and dropped at once; left in the queue, it would wake every poll.
  if (client == m_clients.end()) return static_cast<void>(Connection(Listener{m_data.handle}));
  client->AcceptData({m_data.handle});
  client->Report(ServerId, U16(++m_lastServerId));
  Say("Client " + std::to_string(m_lastServerId) + " has connected.");
}

// Requests that arrived before the client left are still obeyed; then false makes Play remove it.
bool Driver::Serve(DriverClient& client) {
  std::vector<DriverRequest> requests;
  const bool isThere = client.Receive(requests);
  for (const DriverRequest& request : requests) {
    m_requests.push_back(request);
    if (m_requests.size() > mostRequests) m_requests.pop_front();
    Obey(client, request);
  }
  return isThere;
}

// A case that returns sends no Done; one that breaks, or a class not listed, is confirmed with it
// under the number of the request.
void Driver::Obey(DriverClient& client, const DriverRequest& request) {
  switch (request.classId) {
    // The first two bytes are not part of the settings. A shorter body gives empty ones instead of
    // an exception from substr. They count for this client alone until InitialiseSystem hands them
    // to the driver.
    case InitialiseDriver: client.settings = request.body.substr(std::min<std::size_t>(2, request.body.size())); return;
    case Exit: return Say("Client " + std::to_string(U16At(request.body, 0)) + " has left.");
    case CyclesReceived: return client.Acknowledge(U16At(request.body, 0));
    case Acknowledgement: return;
    case GetLastError:
      if (m_state == Error) return client.Report(ErrorReport, Text(m_error), request.number);
      break;
    case GetDevicesAndStatus:
      client.Report(ConnectedDevices, DevicesBody(m_controllers));
      client.Report(Status, StatusBody());
      client.Report(DeviceSettings, m_settings);
      break;
    case InitialiseSystem: Initialise(client); break;
    case StartMeasuring: Enter(Stream); break;
    // Outside a measurement this keeps the state and merely repeats the status.
    case StopMeasuring: Enter(m_state == Stream ? Ready : m_state); break;
    case Resume: Enter(m_options.measuresOn ? Stream : Idle); break;
    case StartStream: client.StartStream(); break;
    case StopStream: client.EndStream(); break;
    // Works in any state and takes a cycle number of its own, but does not count among the sent
    // cycles.
    case NextCycle: client.SendCycle(Measure(), m_controllers.size()); break;
  }
  client.Report(Done, {}, request.number);
  if (request.classId == ShutDown && m_options.onShutDown) m_options.onShutDown();
}

void Driver::Initialise(DriverClient& client) {
  if (CycleSettings(client.settings).markers > mostMarkers) {
    // The escape \xA7 takes in hexadecimal digits that follow it, so the text after it must not
    // begin with one, such as A to F.
    return EnterError("1\xA7The simulated controller has at most " + std::to_string(mostMarkers) + " markers.");
  }
  m_settings = client.settings;
  Enter(Ready);
  ReportToAll(DeviceSettings, m_settings);  // after the state: a client that is idle ignores them
}

// A change of state ends the streams, and clients must ask for them again. Entering the present
// state leaves them running and only repeats the status.
void Driver::Enter(State state) {
  if (state != m_state) {
    Say(state == Stream ? "Measuring." : state == Ready ? "Ready." : state == Idle ? "Idle." : "Error.");
    for (DriverClient& client : m_clients) client.EndStream();
    m_due = Clock::now();
  }
  m_state = state;
  ReportToAll(Status, StatusBody());
}

void Driver::EnterError(const std::string& report) {
  m_error = report;
  ReportToAll(ErrorReport, Text(report));
  Enter(Error);
}

void Driver::ReportToAll(unsigned classId, std::string_view body) {
  for (DriverClient& client : m_clients) {
    if (client.HasDataConnection()) client.Report(classId, body);
  }
}

std::string Driver::StatusBody() const {
  std::string body = U16(m_controllers.size());
  // One controller that is streaming gives 1, 8, 8.
  for (std::size_t i = 0; i < m_controllers.size(); ++i) body += U16(m_state) + U16(m_state);
  return body;
}

// Each call uses up a number, even if the cycle is then skipped or held back, so clients see a
// gap. After 65535 comes 0.
Cycle Driver::Measure() {
  const CycleSettings settings(m_settings);
  Cycle cycle{
      .number = ++m_cycleNumber, .timeStamp = settings.period_us, .markers = std::vector<Point>(settings.markers)};
  ShowRigidBody(std::chrono::duration<double>(Clock::now() - m_start).count(), cycle.markers);
  if (m_options.shape) m_options.shape(cycle);
  return cycle;
}

// What it has missed while the machine was busy with others does not come in a burst that no client could foresee.
void Driver::StreamDueCycles() {
  if (m_state != Stream) return;
  const auto period = std::max(std::chrono::microseconds(CycleSettings(m_settings).period_us), shortestPeriod);
  const Clock::time_point now = Clock::now();
  // With a period of 5 ms and a cycle overdue by 60 ms, m_due moves to 20 ms ago; five cycles
  // follow, and the next is due in 5 ms.
  for (m_due = std::max(m_due, now - 20ms); m_due <= now; m_due += period) {
    const Cycle cycle = Measure();
    for (DriverClient& client : m_clients) {
      if (!client.IsStreaming() || client.IsBuffered() || cycle.skipped) continue;
      if (client.IsWindowFull()) {
        // Lost to this client, not queued. Both counters go by client, so one cycle to two clients
        // counts twice.
        ++m_heldBack;
      } else {
        client.SendCycle(cycle, m_controllers.size());
        ++m_sent;
      }
    }
  }
}

void Driver::Say(const std::string& line) const {
  if (m_options.say) m_options.say(line);
}

}  // namespace peers
