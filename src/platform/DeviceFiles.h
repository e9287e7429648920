#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>

// The files through which a driver of the system offers its hardware. They never block, are waited for and closed like
// sockets, and a negative answer is a failure with its reason in errno.
namespace platform {

int OpenDeviceFile(const std::string& path, bool readOnly);
std::int64_t ReadDeviceFile(int file, std::span<std::byte> buffer);  // EAGAIN while it has nothing
std::int64_t WriteDeviceFile(int file, std::span<const std::byte> data);

}  // namespace platform
