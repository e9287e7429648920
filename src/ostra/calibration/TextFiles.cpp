/*
 * Opens, checks and searches for files by name, and tells on request what went wrong. Failures
 * pass through Fail, which prints if asked and answers false, so that callers can return its
 * result directly. A reader calls OpenForReading, parses, and then calls FinishReading, which
 * turns the state of the stream into an answer and a place in the text.
 */
#include "ostra/calibration/TextFiles.h"

#include <algorithm>
#include <iostream>

#include "foundation/Fields.h"
#include "foundation/files/FileHandler.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace calibration {
namespace {

constexpr char separators[] = "\\/";

bool Fail(int report, const std::string& message) {
  if (report > 0) std::cout << message << std::endl;
  return false;
}

bool Open(auto& file, const std::string& name, int report) {
  // Binary mode keeps line ends as they are, so stream positions count the bytes of the file.
  file.open(platform::LocalPath(name), std::ios::binary);
  return file.is_open() || Fail(report, "Error Opening " + name);
}

std::string Cut(std::string& text, std::size_t length) {
  std::string front = text.substr(0, length);
  text.erase(0, length);
  return front;
}

std::string DescribePlace(const std::string& path, std::size_t position) {
  std::string text;
  platform::ReadFile(path, text);
  const std::string_view before = std::string_view(text).substr(0, position);
  // Without a line break before the position, rfind gives npos and adding 1 wraps to 0, the start
  // of the text. For "ab\ncd" and position 4 the line starts at 3, which gives Ln 2, Col 2.
  const std::size_t lineStart = before.rfind('\n') + 1, column = before.size() - lineStart;
  std::string_view rest = std::string_view(text).substr(lineStart);
  return "in " + path + " at Ln " + std::to_string(std::ranges::count(before, '\n') + 1) + ", Col " +
         std::to_string(column + 1) + "\n" + std::string(TakeLine(rest)) + "\n" + std::string(column, ' ') + "^";
}

}  // namespace

std::string ReplacePathParts(std::string path, const PathParts& parts) {
  const std::string drive = Cut(path, path.size() > 1 && path[1] == ':' ? 2 : 0);
  // The directory goes before the name is split, so a dot in it is not taken for an extension.
  // "C:/a.b/c.grd" gives "C:", "/a.b/", "c" and leaves ".grd" in path.
  const std::string directory = Cut(path, path.find_last_of(separators) + 1);
  const std::string name = Cut(path, path.rfind('.'));
  return parts.drive.value_or(drive) + parts.directory.value_or(directory) + parts.name.value_or(name) +
         parts.extension.value_or(path);
}

bool OpenForReading(std::ifstream& file, const std::string& name, int report) { return Open(file, name, report); }
bool OpenForWriting(std::ofstream& file, const std::string& name, int report) { return Open(file, name, report); }

bool FinishReading(std::ifstream& file, const std::string& name, int report) {
  // The state is saved first, because clear wipes it and tellg gives -1 on a failed stream.
  const bool failed = file.fail(), ended = file.eof();
  file.clear();
  const auto position = static_cast<std::size_t>(file.tellg());
  file.close();
  if (!failed) return true;
  const std::string path = ZFileHandler::MakeAbsolutePath(platform::LocalPath(name));
  return Fail(report, ended ? "Unexpected end of file in " + path : DescribePlace(path, position));
}

bool Exists(const std::string& name, int report) {
  const std::string path = platform::LocalPath(name);
  if (platform::IsFile(path) && platform::MayAccess(path, 4)) return true;
  const bool isBare = name.find_first_of(":\\/") == std::string::npos;
  return Fail(report, name + " does not exist" +
                          (isBare ? " in current working directory " + ZFileHandler::GetCurrentDirectory() : ""));
}

bool FindOnSearchPath(std::string& name, const std::string& directories, int report) {
  if (name.find_first_of(separators) != std::string::npos && Exists(name, 0)) return true;
  for (std::string_view rest = directories; !rest.empty();) {
    std::string candidate(TakeField(rest, ';'));
    // An entry "." becomes empty and gets no slash, so the name is tried as it stands; ".."
    // becomes "../".
    if (candidate.ends_with('.') && !candidate.ends_with("..")) candidate.pop_back();
    if (candidate.find_last_of(separators) + 1 != candidate.size()) candidate += '/';
    candidate += name;
    if (!Exists(candidate, 0)) continue;
    name = candidate;
    return true;
  }
  return Fail(report, "File " + name + " does not exist in search path [" + directories + "]");
}

}  // namespace calibration
