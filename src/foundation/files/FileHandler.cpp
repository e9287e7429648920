#include "foundation/files/FileHandler.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "platform/Files.h"
#include "platform/IgnoreCase.h"
#include "platform/InstallationRoot.h"

using platform::LocalPath;

namespace {

constexpr struct {
  ErrorRow noPermission{1900, Root,
                        "ZFileHandler::CheckPermissions() Error \n\t Incorrect permissions on file. "
                        "(ZFILEHANDLER_CHECKPERMISSIONS_FALSE)"};
  ErrorRow cannotRename{
      1901, Root, "ZFileHandler::Rename() Error \n\t Renaming resource failed. (ZFILEHANDLER_RENAME_RENAMEFAILED)"};
  ErrorRow cannotDelete{
      1902, Root,
      "ZFileHandler::DeleteFile() Error \n\t Removing the file failed. (ZFILEHANDLER_DELETEFILE_REMOVEFAILED)"};
} error;
constexpr TraceNames names[] = {{19, "ZFileHandler"}};

// "*" stands for any text, and nothing else is special.
bool Matches(std::string_view name, std::string_view pattern) {
  std::size_t n = 0, p = 0, afterStar = 0, retry = 0;
  while (n < name.size()) {
    if (p < pattern.size() && pattern[p] == '*') {
      afterStar = ++p;
      retry = n;
    } else if (p < pattern.size() && platform::ToUpper(pattern[p]) == platform::ToUpper(name[n])) {
      ++p;
      ++n;
    } else if (afterStar > 0) {
      p = afterStar;
      n = ++retry;
    } else {
      return false;
    }
  }
  return pattern.find_first_not_of('*', p) == std::string_view::npos;
}

std::string Join(const std::string& directory, const std::string& name) {
  return directory.ends_with('/') ? directory + name : directory + '/' + name;
}

int List(const std::string& directory, ZStringList& list, ZFileHandler::Kind kind, const std::string& pattern) {
  using enum ZFileHandler::Kind;
  if (pattern.empty() || pattern.find_first_of("\\/") != std::string::npos) return 0;
  const std::string folder = ZFileHandler::MakeAbsolutePath(directory);
  const int before = list.GetCount();
  for (const auto& entry : platform::ListDirectory(folder)) {
    if (kind != Both && (kind == Directories) != entry.isDirectory) continue;
    if (Matches(entry.name, pattern)) list.Append(Join(folder, entry.name));
  }
  return list.GetCount() - before;
}

bool FindFile(const std::string& path, platform::FileInfo& info) {
  if (GetFileInfo(LocalPath(path), info)) return !info.isDirectory;
  const std::string text = ZFileHandler::ConvertSlashes(path);
  const std::size_t name = text.rfind('/') + 1;
  ZStringList files;
  return text.find('*', name) != std::string::npos &&
         ZFileHandler::ListFiles(text.substr(0, name), files, text.substr(name)) > 0 &&
         GetFileInfo(files.GetAt(0), info);
}

bool MayReplace(const std::string& from, const std::string& to, bool onlyIfNewer) {
  platform::FileInfo source, target;
  if (!GetFileInfo(from, source) || source.isDirectory) return false;
  return !onlyIfNewer || !GetFileInfo(to, target) || target.modified < source.modified;
}

bool GetSpace(const std::string& path, std::uint64_t platform::DiskSpace::*which, std::uint64_t& bytes) {
  platform::DiskSpace space;
  const bool isKnown = GetDiskSpace(LocalPath(path), space);
  bytes = space.*which;
  return isKnown;
}

bool HasSpace(const std::string& path, std::int64_t bytes) {
  std::uint64_t free = 0;
  return ZFileHandler::GetDiskFreeSpace(path, free) && free >= static_cast<std::uint64_t>(bytes);
}

// `convert` appends what becomes of a character, knowing the one before it.
bool ConvertFile(const std::string& file, void (*convert)(char last, char c, std::string& converted)) {
  char last = 0;
  return !platform::CopyFile(file, file, [&](std::string& block) {
    std::string converted;
    for (const char c : block) {
      convert(last, c, converted);
      last = c;
    }
    block = std::move(converted);
  });
}

}  // namespace

extern const Catalogue fileHandlerCatalogue{error, names};

int ZFileHandler::CheckPermissions(const std::string& path, int mode) {
  return platform::MayAccess(LocalPath(path), mode & 6) ? 0 : Raise(error.noPermission);
}

int ZFileHandler::Rename(const std::string& from, const std::string& to) {
  return platform::RenameToNew(LocalPath(from), LocalPath(to)) ? Raise(error.cannotRename) : 0;
}

int ZFileHandler::DeleteFile(const std::string& path) {
  return platform::RemoveFile(LocalPath(path)) ? Raise(error.cannotDelete) : 0;
}

std::string ZFileHandler::GetCurrentDirectory() { return platform::GetCurrentDirectory(); }
std::string ZFileHandler::GetProgramDirectory() { return platform::GetProgramDirectory(); }

bool ZFileHandler::ChangeDirectory(const std::string& path) {
  return !platform::ChangeDirectory(MakeAbsolutePath(path));
}

bool ZFileHandler::ChangeToProgramDirectory() { return !platform::ChangeDirectory(GetProgramDirectory()); }

bool ZFileHandler::DirectoryExists(const std::string& path) {
  const std::string folder = MakeAbsolutePath(path);
  return platform::IsDirectory(folder) && platform::MayAccess(folder, 1);
}

bool ZFileHandler::CreateDirectory(const std::string& path) { return !platform::CreateDirectories(LocalPath(path)); }
bool ZFileHandler::RemoveDirectory(const std::string& path) { return !platform::RemoveDirectory(LocalPath(path)); }

bool ZFileHandler::FileExists(const std::string& path) {
  platform::FileInfo info;
  return FindFile(path, info);
}

std::int64_t ZFileHandler::GetFileSize(const std::string& path) {
  platform::FileInfo info;
  return FindFile(path, info) ? info.size : 0;
}

std::int64_t ZFileHandler::GetModificationTime(const std::string& path) {
  platform::FileInfo info;
  return FindFile(path, info) ? info.modified : -1;
}

int ZFileHandler::ListFiles(const std::string& directory, ZStringList& list, const std::string& pattern) {
  return List(directory, list, Kind::Files, pattern);
}

int ZFileHandler::ListDirectories(const std::string& directory, ZStringList& list, const std::string& pattern) {
  return List(directory, list, Kind::Directories, pattern);
}

int ZFileHandler::ListRecursively(const std::string& directory, ZStringList& list, Kind kind,
                                  const std::string& pattern) {
  int count = List(directory, list, kind, pattern);
  const std::string folder = MakeAbsolutePath(directory);
  for (const auto& entry : platform::ListDirectory(folder)) {
    // A link may lead back to where we come from.
    if (entry.isDirectory && !entry.isLink) count += ListRecursively(Join(folder, entry.name), list, kind, pattern);
  }
  return count;
}

bool ZFileHandler::CopyFile(const std::string& from, const std::string& to, bool onlyIfNewer) {
  const std::string source = LocalPath(from), target = LocalPath(to);
  return MayReplace(source, target, onlyIfNewer) && !platform::CopyFile(source, target);
}

bool ZFileHandler::MoveFile(const std::string& from, const std::string& to, bool onlyIfNewer) {
  const std::string source = LocalPath(from), target = LocalPath(to);
  return MayReplace(source, target, onlyIfNewer) && !platform::MoveOver(source, target);
}

bool ZFileHandler::RenameFile(const std::string& from, const std::string& to) {
  const std::string source = LocalPath(from);
  return platform::IsFile(source) && !platform::RenameToNew(source, LocalPath(to));
}

bool ZFileHandler::RemoveFile(const std::string& path) { return !platform::RemoveFile(LocalPath(path)); }
bool ZFileHandler::Remove(const std::string& path) { return RemoveFile(path) || RemoveDirectory(path); }

bool ZFileHandler::GetDiskFreeSpace(const std::string& path, std::uint64_t& bytes) {
  return GetSpace(path, &platform::DiskSpace::free, bytes);
}

bool ZFileHandler::GetDiskSize(const std::string& path, std::uint64_t& bytes) {
  return GetSpace(path, &platform::DiskSpace::size, bytes);
}

bool ZFileHandler::ConvertUnixToDos(const std::string& path) {
  const std::string file = LocalPath(path);
  return platform::IsFile(file) && HasSpace(file, GetFileSize(file) / 100 * 120) &&
         ConvertFile(file, [](char last, char c, std::string& converted) {
           if (c == '\n' && last != '\r') converted += '\r';
           converted += c;
         });
}

bool ZFileHandler::ConvertDosToUnix(const std::string& path) {
  const std::string file = LocalPath(path);
  return platform::IsFile(file) && HasSpace(file, GetFileSize(file)) &&
         ConvertFile(file, [](char last, char c, std::string& converted) {
           if (c == '\n' && last == '\r') return;
           converted += c == '\r' ? '\n' : c;
         });
}
