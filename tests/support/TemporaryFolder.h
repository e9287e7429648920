#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

namespace support {

// A folder of the test's own, gone with everything in it when the test ends.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string name = testing::TempDir() + "zcamera-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("no temporary folder");
    m_path = std::filesystem::canonical(name);
  }
  ~TemporaryFolder() { std::filesystem::remove_all(m_path); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  std::string operator/(const std::string& name) const { return m_path / name; }

  // Answers the file's path.
  std::string Write(const std::string& name, const std::string& contents = "") const {
    std::ofstream(m_path / name, std::ios::binary) << contents;
    return m_path / name;
  }
  std::string Read(const std::string& name) const {
    std::ostringstream contents;
    contents << std::ifstream(m_path / name, std::ios::binary).rdbuf();
    return contents.str();
  }

 private:
  std::filesystem::path m_path;
};

}  // namespace support
