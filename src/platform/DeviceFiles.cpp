/*
 * Wraps open, read and write for device files, repeating a call that a signal has interrupted.
 */
#include "platform/DeviceFiles.h"

#include <fcntl.h>
#include <unistd.h>

namespace platform {

int OpenDeviceFile(const std::string& path, bool readOnly) {
  // O_NOCTTY keeps a terminal line from becoming the program's controlling terminal; O_CLOEXEC
  // closes the file in programs it starts.
  return TEMP_FAILURE_RETRY(open(path.c_str(), (readOnly ? O_RDONLY : O_RDWR) | O_NONBLOCK | O_NOCTTY | O_CLOEXEC));
}

std::int64_t ReadDeviceFile(int file, std::span<std::byte> buffer) {
  return TEMP_FAILURE_RETRY(read(file, buffer.data(), buffer.size()));
}

std::int64_t WriteDeviceFile(int file, std::span<const std::byte> data) {
  return TEMP_FAILURE_RETRY(write(file, data.data(), data.size()));
}

}  // namespace platform
