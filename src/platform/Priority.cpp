/*
 * Puts the calling thread under round-robin real-time scheduling and limits the processor time it
 * may use without blocking. When that runs out, the kernel sends SIGXCPU, and LowerPriority
 * returns the thread noted in raisedThread to ordinary scheduling; hence the id and the handler
 * are in place before the policy changes.
 */
#include "platform/Priority.h"

#include <sched.h>
#include <sys/resource.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <string_view>

#include "platform/Clock.h"

namespace platform {
namespace {

constexpr int priority = 10;  // above every ordinary thread, below those that serve the machine's devices

std::atomic<pid_t> raisedThread = 0;

std::error_code SetPolicy(pid_t thread, int policy, int level) {
  const sched_param parameters{.sched_priority = level};
  if (sched_setscheduler(thread, policy | SCHED_RESET_ON_FORK, &parameters) == 0) return {};
  return {errno, std::generic_category()};
}

void LowerPriority(int) {
  constexpr std::string_view message = "A thread that never waits has lost its priority.\n";
  const int previous = errno;
  if (!SetPolicy(raisedThread, SCHED_OTHER, 0)) [[maybe_unused]]
    const auto written = write(STDERR_FILENO, message.data(), message.size());
  errno = previous;
}

}  // namespace

std::error_code RaiseThreadPriority(std::int64_t longest_ms) {
  raisedThread = static_cast<pid_t>(ThreadId());
  struct sigaction action {};
  action.sa_handler = LowerPriority;
  action.sa_flags = SA_RESTART;
  sigaction(SIGXCPU, &action, nullptr);

  rlimit limit;
  getrlimit(RLIMIT_RTTIME, &limit);
  // The limit counts microseconds, so 200 ms become 200000; a soft limit above the hard one would
  // be refused.
  limit.rlim_cur = std::min<rlim_t>(static_cast<rlim_t>(longest_ms) * 1000, limit.rlim_max);
  setrlimit(RLIMIT_RTTIME, &limit);
  return SetPolicy(0, SCHED_RR, priority);
}

}  // namespace platform
