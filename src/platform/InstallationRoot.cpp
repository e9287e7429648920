/*
 * Turns a path as people or settings write it into one for this machine. LocalPath unifies the
 * slashes, exchanges the fixed prefix for the installation root and has FindIgnoringCase correct
 * the case from the disk; LocalProgramPath builds on it. The root lies two levels above the
 * running program's file, whose path is read once and kept.
 */
#include "platform/InstallationRoot.h"

#include <algorithm>
#include <filesystem>

#include "platform/Files.h"
#include "platform/IgnoreCase.h"

namespace platform {
namespace {

// Where a name in the path exists only in another case, answers it as it stands on the disk.
std::string FindIgnoringCase(const std::string& path) {
  if (path.empty() || MayAccess(path, 0)) return path;
  // Without a slash, npos + 1 gives 0 and the whole path is the name. For "/Tmp" it gives 1, and
  // the recursion stops at "/".
  const std::size_t name = path.rfind('/') + 1;
  const std::string directory = name > 1 ? FindIgnoringCase(path.substr(0, name - 1)) + '/' : path.substr(0, name);
  for (const DirectoryEntry& entry : ListDirectory(directory.empty() ? "." : directory)) {
    if (EqualsIgnoringCase(entry.name, std::string_view(path).substr(name))) return directory + entry.name;
  }
  return directory + path.substr(name);
}

std::string ReadProgramPath() {
  std::error_code error;
  std::string path = std::filesystem::read_symlink("/proc/self/exe", error);
  constexpr std::string_view replaced = " (deleted)";  // by an update while the program runs
  if (path.ends_with(replaced)) path.resize(path.size() - replaced.size());
  return path;
}

}  // namespace

const std::string& GetProgramPath() {
  static const std::string path = ReadProgramPath();
  return path;
}

std::string GetProgramDirectory() { return std::filesystem::path(GetProgramPath()).parent_path(); }

std::string GetInstallationRoot() { return std::filesystem::path(GetProgramDirectory()).parent_path(); }

std::string LocalPath(std::string_view written) {
  constexpr std::string_view root = "C:/ZCamera";
  std::string path(written);
  std::ranges::replace(path, '\\', '/');
  // The slash test keeps "C:/ZCamera2/a" out: its character at index 10 is '2'.
  if (EqualsIgnoringCase(path.substr(0, root.size()), root) &&
      (path.size() == root.size() || path[root.size()] == '/')) {
    path.replace(0, root.size(), GetInstallationRoot());
  }
  return FindIgnoringCase(path);
}

std::string LocalProgramPath(std::string_view written) {
  constexpr std::string_view extension = ".exe";
  const bool isName = written.find_first_of("/\\") == std::string_view::npos;
  std::string path = LocalPath(isName ? GetProgramDirectory() + '/' + std::string(written) : written);
  const std::size_t stem = path.size() - std::min(path.size(), extension.size());
  // For "Plumb.exe" the stem is 5, and "Plumb" is looked up afresh, as its case may differ too.
  if (!IsFile(path) && EqualsIgnoringCase(path.substr(stem), extension)) path = LocalPath(path.substr(0, stem));
  return isName && !IsFile(path) ? std::string(written) : path;
}

}  // namespace platform
