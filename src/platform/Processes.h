#pragma once

#include <cstdint>
#include <string>
#include <system_error>
#include <utility>
#include <vector>

namespace platform {

// A program that this one started. It goes on running when its Process is gone.
struct Process {
  Process() = default;
  ~Process();
  Process(Process&& other) noexcept { *this = std::move(other); }
  Process& operator=(Process&& other) noexcept;

  std::int32_t id = 0;  // 0: none, or it has ended
  int exitCode = 0;     // once it has ended; 128 + the signal that ended it
};

// Starts a program without a shell: each argument arrives as it is. A name without a slash is searched as usual. The
// program inherits the standard streams and no other file or socket.
std::error_code StartProcess(const std::string& program, const std::vector<std::string>& arguments,
                             const std::string& directory, Process& process);

bool IsProcessRunning(Process& process);
bool WaitForProcess(Process& process, std::int64_t milliseconds);  // false: it is still running
void KillProcess(Process& process);                                // returns when it is gone

// Goes on as another program; returns only when that fails.
std::error_code ReplaceProgram(const std::string& program, const std::vector<std::string>& arguments);

}  // namespace platform
