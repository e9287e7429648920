// Puts one program in the place of another. The exit code is all that a script needs to know.

#include <cstdio>
#include <string>

#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/Processes.h"
#include "platform/RunningPrograms.h"

namespace {

enum ExitCode { Done, WrongUse, NoProgram, CannotExecute, NoShell };

ExitCode Launch(const std::string& path) {
  const std::string name = path.substr(path.find_last_of("\\/") + 1);
  if (platform::FindRunningProgram(name)) return Done;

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
  platform::AskToEnd(platform::FindRunningProgram(arguments[1]));
  if (const ExitCode failed = Launch(arguments[2])) return failed;
  return argumentCount == 4 ? RunInShell(arguments[3]) : Done;
}
