// Puts one program in the place of another. The exit code is all that a script needs to know.

#include <chrono>
#include <cstdio>
#include <string>
#include <thread>

#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/Processes.h"
#include "platform/RunningPrograms.h"

namespace {

enum ExitCode { Done, WrongUse, NoProgram, CannotExecute, NoShell };

constexpr int longestEnd_s = 30;  // a server first stops its measurement and tells its clients

// Answers the process when it still runs after that time. Its successor may have the same name, and must not be taken
// for one that runs already.
std::int32_t End(const std::string& name) {
  const std::int32_t process = platform::FindRunningProgram(name);
  platform::AskToEnd(process);
  const auto start = std::chrono::steady_clock::now();
  while (process != 0 && platform::FindRunningProgram(name) == process) {
    if (std::chrono::steady_clock::now() - start > std::chrono::seconds(longestEnd_s)) return process;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
  return 0;
}

ExitCode Launch(const std::string& path, std::int32_t endless) {
  const std::string name = path.substr(path.find_last_of("\\/") + 1);
  if (const std::int32_t running = platform::FindRunningProgram(name)) {
    if (running != endless) return Done;
    std::printf("Failed to execute %s\n", path.c_str());
    return CannotExecute;
  }

  const std::string here = platform::LocalProgramPath("./" + path);
  platform::Process process;
  const std::error_code error = platform::StartProcess(
      name == path && platform::IsFile(here) ? here : platform::LocalProgramPath(path), {}, {}, process);
  if (!error) return Done;
  using enum std::errc;
  for (const std::errc reason :
       {no_such_file_or_directory, not_a_directory, permission_denied, executable_format_error}) {
    if (error != reason) continue;
    std::printf("The specified file %s could not be launched\n\n", path.c_str());
    return NoProgram;
  }
  std::printf("Failed to execute %s\n", path.c_str());
  return CannotExecute;
}

// Whether the command itself fails does not matter.
ExitCode RunInShell(const std::string& command) {
  platform::Process shell;
  if (platform::StartProcess("/bin/sh", {"-c", command}, {}, shell)) return NoShell;
  while (!platform::WaitForProcess(shell, 60000)) continue;
  return Done;
}

}  // namespace

int main(int argumentCount, char** arguments) {
  if (argumentCount < 3 || argumentCount > 4) {
    std::puts("Usage: TarnSwitcher <quitProgram.exe> <path to launch program.exe> [<extra shell command>]");
    return WrongUse;
  }
  const std::int32_t endless = End(arguments[1]);
  if (const ExitCode failed = Launch(arguments[2], endless)) return failed;
  return argumentCount == 4 ? RunInShell(arguments[3]) : Done;
}
