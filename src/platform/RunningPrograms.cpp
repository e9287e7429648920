/*
 * Finds a program by going through the numbered folders of /proc and comparing the file name
 * behind the exe link, and asks a process to end with SIGTERM.
 */
#include "platform/RunningPrograms.h"

#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <csignal>
#include <filesystem>

#include "platform/Files.h"
#include "platform/IgnoreCase.h"

namespace platform {
namespace {

std::string_view Without(std::string_view name, std::string_view end) {
  const std::size_t stem = name.size() - std::min(name.size(), end.size());
  return EqualsIgnoringCase(name.substr(stem), end) ? name.substr(0, stem) : name;
}

// "Plumb.exe (deleted)" loses its endings from the outside in and equals "plumb".
bool Runs(const std::string& process, std::string_view name) {
  struct stat folder;
  if (stat(process.c_str(), &folder) != 0 || folder.st_uid != geteuid()) return false;
  std::error_code error;
  const std::string file = std::filesystem::read_symlink(process + "/exe", error).filename();
  // The system adds " (deleted)" when the program's file was replaced while it runs, as by an update.
  return !error && EqualsIgnoringCase(Without(Without(file, " (deleted)"), ".exe"), Without(name, ".exe"));
}

}  // namespace

std::int32_t FindRunningProgram(std::string_view name) {
  std::int32_t first = 0;
  for (const DirectoryEntry& entry : ListDirectory("/proc")) {
    std::int32_t id = 0;
    std::from_chars(entry.name.data(), entry.name.data() + entry.name.size(), id);
    // The listing is sorted as text, "1000" before "999", so the lowest id is found by comparing
    // numbers.
    if (id > 0 && id != getpid() && (first == 0 || id < first) && Runs("/proc/" + entry.name, name)) first = id;
  }
  return first;
}

void AskToEnd(std::int32_t process) {
  // kill takes 0 and negative numbers for groups of processes, and 0 is what a search without a
  // result answers.
  if (process > 0) kill(process, SIGTERM);
}

}  // namespace platform
