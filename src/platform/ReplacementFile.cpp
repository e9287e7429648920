#include "platform/ReplacementFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <filesystem>

#include "platform/Files.h"

namespace platform {
namespace {

std::filesystem::path FollowLinks(std::filesystem::path path) {
  std::error_code error;
  for (int links = 0; links < 40 && std::filesystem::is_symlink(path, error); ++links) {
    path = path.parent_path() / std::filesystem::read_symlink(path, error);
  }
  return path;
}

std::string TemporaryName() {
  static std::atomic<unsigned> counter = 0;
  return ".new-" + std::to_string(getpid()) + "-" + std::to_string(counter++);
}

}  // namespace

ReplacementFile::ReplacementFile(const std::string& path, unsigned newFileMode) {
  if (IsOnUnknownDrive(path)) {
    m_error = std::make_error_code(std::errc::no_such_device);
    return;
  }
  const std::filesystem::path target = FollowLinks(path);
  m_path = target;
  struct stat old;
  if (stat(m_path.c_str(), &old) == 0) {
    if (!S_ISREG(old.st_mode)) {
      m_error = std::make_error_code(std::errc::invalid_argument);
      return;
    }
    if (access(m_path.c_str(), W_OK) != 0) {
      Fail();
      return;
    }
  }
  do {
    m_temporary = target.parent_path() / TemporaryName();
    m_file = open(m_temporary.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, newFileMode);
  } while (m_file < 0 && errno == EEXIST);  // a crash has left a file of that name
  if (m_file < 0) Fail();
}

ReplacementFile::~ReplacementFile() {
  if (m_file < 0) return;
  close(m_file);
  unlink(m_temporary.c_str());
}

void ReplacementFile::Fail() {
  if (!m_error) m_error.assign(errno, std::generic_category());
}

void ReplacementFile::Write(std::string_view bytes) {
  while (!m_error && !bytes.empty()) {
    const ssize_t written = write(m_file, bytes.data(), bytes.size());
    if (written >= 0) {
      bytes.remove_prefix(static_cast<std::size_t>(written));
    } else if (errno != EINTR) {
      Fail();
    }
  }
}

std::error_code ReplacementFile::Commit() {
  if (m_error) return m_error;
  struct stat old;
  if (stat(m_path.c_str(), &old) == 0) {
    // Only the administrator can give a file away; for others a file of somebody else becomes their own.
    if (fchown(m_file, old.st_uid, old.st_gid) != 0) errno = 0;
    if (fchmod(m_file, old.st_mode & 07777) != 0) Fail();
  }
  if (!m_error && (fsync(m_file) != 0 || rename(m_temporary.c_str(), m_path.c_str()) != 0)) Fail();
  if (m_error) return m_error;
  close(m_file);
  m_file = -1;

  // Without this a power cut can bring the old file back.
  const std::string directory = std::filesystem::path(m_path).parent_path();
  const int folder = open(directory.empty() ? "." : directory.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder >= 0) {
    fsync(folder);
    close(folder);
  }
  return {};
}

}  // namespace platform
