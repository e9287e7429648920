/*
 * Plays several controllers on one thread and sends their cycles in step. Each pass of Play holds
 * the lock while Step serves requests, counts the cycles that are due and flushes; it then waits
 * without the lock for sockets, the next cycle or a wake-up. Other threads reach the controllers
 * under the same lock and call Wake, so that their changes take effect at once.
 */
#include "peers/ostra/Controllers.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <algorithm>
#include <utility>

namespace peers {
namespace {

// Must stay below one second, because Play puts the whole wait into the nanoseconds of a timespec.
constexpr std::chrono::milliseconds longestWait(100);
constexpr int longestBatch = 50;  // no controller gets further ahead of the others
constexpr std::size_t mostRequests = 1000;

bool IsStreaming(const Controller& controller) { return controller.GetState() == Controller::Stream; }

}  // namespace

Controllers::Controllers(ControllerOptions options) : m_options(std::move(options)), m_next{m_options.firstCycle} {
  // Built from the member, not the parameter, which has been moved from: the controllers keep a
  // reference to it.
  for (int i = 0; i < m_options.count; ++i) m_controllers.emplace_back(m_options.first + i, m_options);
  m_wakeUp = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
  m_thread = std::jthread([this](const std::stop_token& stop) { Play(stop); });
}

// The order matters: stop is requested before the wake-up, so the thread sees it on waking, and
// the descriptor is closed only when the thread no longer polls it.
Controllers::~Controllers() {
  m_thread.request_stop();
  Wake();
  m_thread.join();
  close(m_wakeUp);
}

void Controllers::Wake() const { eventfd_write(m_wakeUp, 1); }

void Controllers::SendCycles(int count) {
  const std::scoped_lock lock(m_lock);
  m_owed += count;
  Wake();
}

void Controllers::With(int number, const std::function<void(Controller&)>& deed) {
  const std::scoped_lock lock(m_lock);
  // The number must be that of a controller played here, since the result of the search is not
  // checked.
  deed(*std::ranges::find(m_controllers, number, &Controller::GetNumber));
  Wake();
}

bool Controllers::AreAllIn(Controller::State state) {
  const std::scoped_lock lock(m_lock);
  return std::ranges::all_of(m_controllers,
                             [&](const Controller& one) { return one.GetState() == state && one.HasCamera(); });
}

std::vector<Request> Controllers::TakeRequests(int number) {
  const std::scoped_lock lock(m_lock);
  const std::list<Request> requests = std::exchange(m_requests[number], {});
  return {requests.begin(), requests.end()};
}

void Controllers::Play(const std::stop_token& stop) {
  for (std::vector<pollfd> sockets; !stop.stop_requested();) {
    std::unique_lock lock(m_lock);
    // A cycle may have fallen due since Count looked, which makes the wait negative; it is then 0.
    const timespec wait{0, std::max<std::int64_t>(std::chrono::nanoseconds(Step()).count(), 0)};
    sockets.assign(1, {m_wakeUp, POLLIN, 0});
    for (const Controller& controller : m_controllers) controller.AddSockets(sockets);
    lock.unlock();
    m_hasNews = ppoll(sockets.data(), sockets.size(), &wait, nullptr) != 0;
    eventfd_t wakings = 0;
    // One read resets the counter, however many wake-ups it holds. Unread, it would end every
    // later wait at once.
    if (sockets.front().revents) eventfd_read(m_wakeUp, &wakings);
  }
}

Controllers::Clock::duration Controllers::Step() {
  for (Controller& controller : m_controllers) {
    if (IsStreaming(controller) && !m_hasNews) continue;  // at thousands of cycles a second, to look costs time
    std::list<Request>& requests = m_requests[controller.GetNumber()];
    for (Request& request : controller.Serve(m_next)) requests.push_back(std::move(request));
    while (requests.size() > mostRequests) requests.pop_front();
  }
  Count();
  for (Controller& controller : m_controllers) controller.Flush();
  // Comes before the test of m_owed: cycles are held back while a controller is behind, so a wait
  // of zero would spin. Room in its socket ends the wait early.
  if (std::ranges::any_of(m_controllers, &Controller::IsBehind)) return longestWait;
  if (m_owed > 0) return {};
  return m_due ? std::min<Clock::duration>(*m_due - Clock::now(), longestWait) : longestWait;
}

// The first streaming controller sets the period for all. When none streams, the clock and the
// cycles still owed are dropped.
void Controllers::Count() {
  const auto leader = std::ranges::find_if(m_controllers, IsStreaming);
  if (leader == m_controllers.end()) {
    m_due.reset();
    m_owed = 0;
    return;
  }
  const std::chrono::microseconds period(leader->GetPeriod_us());
  if (m_options.hasClock && !m_due) m_due = Clock::now() + period;
  // Makes up for late passes: with a period of 5 ms and a cycle due 12 ms ago, three are owed and
  // the next is due in 3 ms.
  for (const auto now = Clock::now(); m_due && *m_due <= now; *m_due += period) ++m_owed;
  if (std::ranges::any_of(m_controllers, &Controller::IsBehind)) return;
  // All streaming controllers get the same number and time. What exceeds the batch stays owed, and
  // Step then asks for no wait. The number wraps from 65535 to 0.
  for (int batch = 0; batch < longestBatch && m_owed > 0; ++batch, --m_owed, ++m_next.number) {
    for (Controller& controller : m_controllers) {
      if (IsStreaming(controller)) controller.SendCycle(m_next, false);
    }
    // The body moves by cycles sent, not by the clock, so a delay causes no jump.
    m_next.seconds += std::chrono::duration<double>(period).count();
  }
}

}  // namespace peers
