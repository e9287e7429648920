#include "platform/Processes.h"

#include <fcntl.h>
#include <linux/close_range.h>
#include <poll.h>
#include <spawn.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <mutex>
#include <utility>

#include "platform/Clock.h"
#include "platform/Files.h"

namespace platform {
namespace {

constexpr int firstInherited = 3;  // behind the standard streams

// The form in which the system takes arguments: the program's name first, null last.
std::vector<char*> ArgumentList(const std::string& program, const std::vector<std::string>& arguments) {
  std::vector<char*> list{const_cast<char*>(program.c_str())};
  for (const std::string& argument : arguments) list.push_back(const_cast<char*>(argument.c_str()));
  list.push_back(nullptr);
  return list;
}

// Children that were still running when their Process object was destroyed. Once they have ended, waitpid must be
// called for them all the same, or the system keeps their ids.
class Orphans {
 public:
  void Add(pid_t id) {
    const std::lock_guard lock(m_lock);
    m_ids.push_back(id);
  }
  void Bury() {
    const std::lock_guard lock(m_lock);
    std::erase_if(m_ids, [](pid_t id) { return waitpid(id, nullptr, WNOHANG) != 0; });
  }

 private:
  std::mutex m_lock;
  std::vector<pid_t> m_ids;
};

Orphans& GetOrphans() {
  static Orphans orphans;
  return orphans;
}

// What a child is started with: no signal blocked or ignored, whatever this program does with signals.
class SpawnSettings {
 public:
  explicit SpawnSettings(const std::string& directory) {
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addclosefrom_np(&actions, firstInherited);
    if (!directory.empty()) posix_spawn_file_actions_addchdir_np(&actions, directory.c_str());

    sigset_t signals;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSIGDEF | POSIX_SPAWN_SETSIGMASK);
    sigemptyset(&signals);
    posix_spawnattr_setsigmask(&attributes, &signals);
    sigfillset(&signals);
    posix_spawnattr_setsigdefault(&attributes, &signals);
  }
  ~SpawnSettings() {
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&actions);
  }
  SpawnSettings(const SpawnSettings&) = delete;
  SpawnSettings& operator=(const SpawnSettings&) = delete;

  posix_spawn_file_actions_t actions;
  posix_spawnattr_t attributes;
};

// Answers whether the child has ended; then its id is free for others and must not be used again.
bool Reap(Process& process, int options) {
  int status = 0;
  pid_t ended = 0;
  do ended = waitpid(process.id, &status, options);
  while (ended < 0 && errno == EINTR);
  if (ended == 0) return false;
  process.id = 0;
  process.exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
  return true;
}

}  // namespace

Process::~Process() {
  if (IsProcessRunning(*this)) GetOrphans().Add(id);
}

Process& Process::operator=(Process&& other) noexcept {
  std::swap(id, other.id);
  std::swap(exitCode, other.exitCode);
  return *this;
}

std::error_code StartProcess(const std::string& program, const std::vector<std::string>& arguments,
                             const std::string& directory, Process& process) {
  GetOrphans().Bury();
  // The child changes its folder before it looks for the program.
  const bool isRelative = program.find('/') != std::string::npos && program[0] != '/';
  const std::string path = isRelative ? GetCurrentDirectory() + '/' + program : program;
  const SpawnSettings settings(directory);
  Process started;
  const int error = posix_spawnp(&started.id, path.c_str(), &settings.actions, &settings.attributes,
                                 ArgumentList(program, arguments).data(), environ);
  if (error != 0) {
    started.id = 0;
    return {error, std::generic_category()};
  }
  process = std::move(started);
  return {};
}

bool IsProcessRunning(Process& process) { return process.id != 0 && !Reap(process, WNOHANG); }

bool WaitForProcess(Process& process, std::int64_t milliseconds) {
  const std::int64_t start = PerformanceCounter();
  while (IsProcessRunning(process)) {
    const std::int64_t left = milliseconds - (PerformanceCounter() - start) / (performanceFrequency / 1000);
    if (left <= 0) return false;
    pollfd end{static_cast<int>(syscall(SYS_pidfd_open, process.id, 0)), POLLIN, 0};
    const std::int64_t longest = end.fd < 0 ? 10 : 60'000;  // some containers do not tell when a process ends
    poll(&end, 1, static_cast<int>(std::min(left, longest)));
    close(end.fd);
  }
  return true;
}

void KillProcess(Process& process) {
  if (process.id == 0) return;
  kill(process.id, SIGKILL);
  Reap(process, 0);
}

std::error_code ReplaceProgram(const std::string& program, const std::vector<std::string>& arguments) {
  close_range(firstInherited, ~0U, CLOSE_RANGE_CLOEXEC);
  execvp(program.c_str(), ArgumentList(program, arguments).data());
  return {errno, std::generic_category()};
}

}  // namespace platform
