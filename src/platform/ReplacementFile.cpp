#include "platform/ReplacementFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/sendfile.h>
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
  const bool exists = stat(m_path.c_str(), &old) == 0;
  if (exists) {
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
    m_file = open(m_temporary.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, newFileMode);
  } while (m_file < 0 && errno == EEXIST);  // a crash has left a file of that name
  if (m_file < 0 && errno == EACCES && exists) {
    m_temporary.clear();
    m_file = memfd_create("contents", MFD_CLOEXEC);
  }
  if (m_file < 0) Fail();
}

ReplacementFile::~ReplacementFile() {
  if (m_file < 0) return;
  close(m_file);
  if (!m_temporary.empty()) unlink(m_temporary.c_str());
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

void ReplacementFile::Overwrite() {
  const off_t size = lseek(m_file, 0, SEEK_END);
  const int old = open(m_path.c_str(), O_WRONLY | O_CLOEXEC);
  if (old < 0) return Fail();
  // Room is taken first, so that a full disk costs nothing.
  if (size > 0 && fallocate(old, FALLOC_FL_KEEP_SIZE, 0, size) != 0 && errno != EOPNOTSUPP) Fail();
  for (off_t copied = 0; !m_error && copied < size;) {
    if (sendfile(old, m_file, &copied, static_cast<std::size_t>(size - copied)) < 0 && errno != EINTR) Fail();
  }
  if (!m_error && (ftruncate(old, size) != 0 || fsync(old) != 0)) Fail();
  close(old);
}

std::error_code ReplacementFile::Commit() {
  if (!m_error && m_temporary.empty()) Overwrite();
  if (m_error || m_temporary.empty()) return m_error;
  struct stat old;
  if (stat(m_path.c_str(), &old) == 0) {
    // Only the administrator can give a file away; for others a file of somebody else becomes their own. It stays in a
    // group that they belong to.
    if (fchown(m_file, static_cast<uid_t>(-1), old.st_gid) != 0 ||
        fchown(m_file, old.st_uid, static_cast<gid_t>(-1)) != 0) {
      errno = 0;
    }
    if (fchmod(m_file, old.st_mode & 07777) != 0) Fail();
  }
  if (!m_error && fsync(m_file) != 0) Fail();
  if (m_error) return m_error;
  if (rename(m_temporary.c_str(), m_path.c_str()) != 0) {
    if (errno == EPERM) {  // in a folder with the sticky bit only its owner may replace a file
      Overwrite();
    } else {
      Fail();
    }
    return m_error;
  }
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
