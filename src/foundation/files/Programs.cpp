#include "foundation/files/Programs.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "foundation/files/FileHandler.h"
#include "platform/InstallationRoot.h"

namespace {

std::vector<std::string> SplitArguments(std::string_view text) {
  std::vector<std::string> arguments;
  bool isQuoted = false, isInside = false;
  for (const char c : text) {
    if (c == '"') isQuoted = !isQuoted;
    const bool isBlank = !isQuoted && (c == ' ' || c == '\t');
    if (!isBlank && !isInside) arguments.emplace_back();
    isInside = !isBlank;
    if (isInside && c != '"') arguments.back() += c;
  }
  return arguments;
}

}  // namespace

bool RunProgram(const std::string& program, std::string_view arguments, platform::Process& process,
                const std::string& directory) {
  if (arguments.size() > 250) return false;
  return !StartProcess(platform::LocalProgramPath(program), SplitArguments(arguments), platform::LocalPath(directory),
                       process);
}

int SpawnProgram(const std::string& program, const std::string& argument, SpawnMode mode) {
  platform::Process process;
  if (StartProcess(platform::LocalProgramPath(program), {argument}, {}, process)) return -1;
  if (mode == SpawnMode::NoWait) return process.id;
  WaitForProcess(process, std::numeric_limits<std::int64_t>::max());
  return process.exitCode;
}

int ExecuteCommandLine(std::string_view line) {
  constexpr std::size_t mostParts = 15;
  std::vector<std::string> parts = SplitArguments(line);
  if (parts.empty()) return -1;
  parts.resize(std::min(parts.size(), mostParts));
  const std::string program = platform::LocalProgramPath(parts.front());
  parts.erase(parts.begin());
  (void)platform::ReplaceProgram(program, parts);
  return -1;
}

std::string ResolveProgramPath(std::string_view path, std::string_view base) {
  std::string rest = ZFileHandler::ConvertSlashes(std::string(path));
  std::string folder = base.empty() ? platform::GetProgramDirectory() : ZFileHandler::ConvertSlashes(std::string(base));
  if (folder.ends_with('/')) folder.pop_back();
  bool isRelative = false;
  for (;; isRelative = true) {
    if (rest.starts_with("./")) {
      rest.erase(0, 2);
    } else if (rest == ".." || rest.starts_with("../")) {
      rest.erase(0, 3);
      if (folder.empty()) continue;  // above the root is the root
      const std::size_t parent = folder.rfind('/');
      if (parent == std::string::npos) return rest;
      folder.resize(parent);
    } else {
      break;
    }
  }
  return platform::LocalPath(isRelative ? folder + '/' + rest : rest);
}
