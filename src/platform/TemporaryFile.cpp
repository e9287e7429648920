/*
 * Has mkstemp create a uniquely named file, closes it at once and keeps only its path, which the
 * destructor unlinks if there is one.
 */
#include "platform/TemporaryFile.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace platform {

TemporaryFile::TemporaryFile() {
  std::error_code error;
  std::string path = std::filesystem::temp_directory_path(error) / "ZCamera-XXXXXX";
  if (const int file = error ? -1 : mkstemp(path.data()); file >= 0) {
    close(file);
    m_path = std::move(path);
  }
}

TemporaryFile::~TemporaryFile() {
  if (!m_path.empty()) unlink(m_path.c_str());
}

}  // namespace platform
