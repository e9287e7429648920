/*
 * Wraps the system's file calls so that callers get error codes or plain answers. Reading and
 * copying take their data block by block from Source, and new contents go through a
 * ReplacementFile, whose Commit gives the final result. Moving tries a rename first and falls back
 * on copying and removing.
 */
#include "platform/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <filesystem>

#include "platform/IgnoreCase.h"
#include "platform/ReplacementFile.h"

namespace platform {
namespace {

// Takes the reason from errno, so nothing that could change errno may come between the failed call
// and this one.
std::error_code Result(int answer) { return {answer == 0 ? 0 : errno, std::generic_category()}; }

// A file open for reading, block by block. Devices and pipes are refused: reading one might never end, or never begin.
class Source {
 public:
  // O_NONBLOCK keeps open from waiting for a writer when the path is a pipe, which is then refused
  // below. A failure is kept and answered by the first Read.
  explicit Source(const std::string& path)
      : m_file(open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK)), m_error(Result(m_file < 0)) {
    struct stat status;
    // Folders pass here; reading one then fails with the system's own error.
    if (!m_error && fstat(m_file, &status) == 0 && !S_ISREG(status.st_mode) && !S_ISDIR(status.st_mode)) {
      m_error = std::make_error_code(std::errc::invalid_argument);
    }
  }
  ~Source() {
    if (m_file >= 0) close(m_file);
  }
  Source(const Source&) = delete;
  Source& operator=(const Source&) = delete;

  unsigned Mode() const {
    struct stat status;
    // Permission bits only. If they cannot be found out, the owner alone may read and write.
    return fstat(m_file, &status) == 0 ? status.st_mode & 0777 : 0600;
  }

  // An empty block is the end.
  std::error_code Read(std::string& block) {
    if (m_error) return m_error;
    block.resize(blockSize);
    ssize_t size = 0;
    do size = read(m_file, block.data(), blockSize);
    while (size < 0 && errno == EINTR);
    block.resize(static_cast<std::size_t>(std::max<ssize_t>(size, 0)));
    return Result(size < 0);
  }

 private:
  static constexpr std::size_t blockSize = 65536;
  int m_file;
  std::error_code m_error;  // why it could not be opened
};

}  // namespace

bool GetFileInfo(const std::string& path, FileInfo& info) {
  struct stat status;
  if (stat(path.c_str(), &status) != 0) return false;
  info = {S_ISDIR(status.st_mode), status.st_size, status.st_mtim.tv_sec};
  return true;
}

bool IsFile(const std::string& path) {
  FileInfo info;
  return GetFileInfo(path, info) && !info.isDirectory;
}

bool IsDirectory(const std::string& path) {
  FileInfo info;
  return GetFileInfo(path, info) && info.isDirectory;
}

bool MayAccess(const std::string& path, int mode) {
  // Callers may pass these values as plain numbers; 0 asks only whether the path exists.
  static_assert(R_OK == 4 && W_OK == 2 && X_OK == 1 && F_OK == 0);
  return access(path.c_str(), mode) == 0;
}

std::vector<DirectoryEntry> ListDirectory(const std::string& path) {
  std::vector<DirectoryEntry> entries;
  std::error_code error, unknown;
  // An error ends the listing, and the entries found so far are still sorted and answered.
  for (std::filesystem::directory_iterator entry(path, error), end; !error && entry != end; entry.increment(error)) {
    entries.push_back({entry->path().filename(), entry->is_directory(unknown), entry->is_symlink(unknown)});
  }
  // Names that differ only in case are ordered by their bytes, so the order does not depend on how
  // the disk lists them.
  std::ranges::sort(entries, [](const DirectoryEntry& a, const DirectoryEntry& b) {
    const auto order = CompareIgnoringCase(a.name, b.name);
    return order == 0 ? a.name < b.name : order < 0;
  });
  return entries;
}

bool GetDiskSpace(const std::string& path, DiskSpace& space) {
  struct statvfs status;
  if (statvfs(path.c_str(), &status) != 0) return false;
  // Counts the free blocks open to ordinary users, without those reserved for root. Widening comes
  // first, so that the product has 64 bits.
  space = {std::uint64_t{status.f_bavail} * status.f_frsize, std::uint64_t{status.f_blocks} * status.f_frsize};
  return true;
}

std::string GetCurrentDirectory() {
  std::error_code error;
  return std::filesystem::current_path(error);
}

std::error_code ChangeDirectory(const std::string& path) { return Result(chdir(path.c_str())); }

bool IsOnUnknownDrive(std::string_view path) {
  return path.size() > 1 && path[1] == ':' && std::isalpha(static_cast<unsigned char>(path[0]));
}

std::error_code CreateDirectories(const std::string& path) {
  // Otherwise "D:/data" would create a folder named "D:" in the current directory.
  if (IsOnUnknownDrive(path)) return std::make_error_code(std::errc::no_such_device);
  std::error_code error;
  std::filesystem::create_directories(path, error);
  return error;
}

std::error_code RemoveDirectory(std::string path) {
  // A link to a folder passes this test, but remove_all then removes the link and not the folder.
  if (!IsDirectory(path)) return std::make_error_code(std::errc::not_a_directory);
  while (path.size() > 1 && path.ends_with('/')) path.pop_back();  // "link/" would mean the folder it leads to
  std::error_code error;
  std::filesystem::remove_all(path, error);
  return error;
}

std::error_code RemoveFile(const std::string& path) { return Result(unlink(path.c_str())); }

std::error_code RenameToNew(const std::string& from, const std::string& to) {
  if (renameat2(AT_FDCWD, from.c_str(), AT_FDCWD, to.c_str(), RENAME_NOREPLACE) == 0) return {};
  // EINVAL can mean that the file system does not support RENAME_NOREPLACE. Other reasons, such as
  // a target that exists, are final.
  if (errno != EINVAL) return Result(-1);
  // Some network disks cannot rename and refuse to replace in one step.
  if (MayAccess(to, 0)) return std::make_error_code(std::errc::file_exists);
  return Result(rename(from.c_str(), to.c_str()));
}

std::error_code MoveOver(const std::string& from, const std::string& to) {
  const std::error_code error = Result(rename(from.c_str(), to.c_str()));
  // rename works only within one file system. Across two, the source is removed only after the
  // copy has succeeded; if removing fails, both files remain.
  if (error != std::errc::cross_device_link) return error;
  if (const std::error_code copyError = CopyFile(from, to)) return copyError;
  return RemoveFile(from);
}

std::error_code ReadFile(const std::string& path, std::string& contents) {
  contents.clear();
  Source source(path);
  for (std::string block;; contents += block) {
    // After an error, contents holds the blocks read so far.
    if (const std::error_code error = source.Read(block)) return error;
    if (block.empty()) return {};
  }
}

std::error_code ReplaceFile(const std::string& path, std::string_view contents) {
  ReplacementFile file(path);
  file.Write(contents);
  return file.Commit();
}

std::error_code CopyFile(const std::string& from, const std::string& to,
                         const std::function<void(std::string& block)>& change) {
  Source source(from);
  std::string block;
  // Comes before the target is begun, so a source that cannot be read ends the copy here. An empty
  // source skips the loop and commits an empty target.
  if (const std::error_code error = source.Read(block)) return error;
  ReplacementFile target(to, source.Mode());
  while (!block.empty()) {
    // The function may change the block's length, because Read sizes it anew. It gets at most
    // 65536 bytes at a time, so a piece of text can be split between two calls.
    if (change) change(block);
    target.Write(block);
    if (const std::error_code error = source.Read(block)) return error;
  }
  return target.Commit();
}

}  // namespace platform
