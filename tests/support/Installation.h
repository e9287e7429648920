#pragma once

#include <filesystem>

#include "support/Program.h"

namespace support {

// An installation of the test's own, for programs that write into theirs.
class Installation : public TemporaryFolder {
 public:
  explicit Installation(std::initializer_list<const char*> programs) {
    std::filesystem::create_directory(*this / "bin");
    for (const char* program : programs) std::filesystem::copy(Installed("bin/") + program, *this / "bin");
    std::filesystem::copy(Installed("settings"), *this / "settings", std::filesystem::copy_options::recursive);
  }
};

}  // namespace support
