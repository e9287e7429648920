#pragma once

#include <string>

namespace platform {

// An empty file among the system's temporary ones that only this user can read, removed with this object.
class TemporaryFile {
 public:
  TemporaryFile();
  ~TemporaryFile();
  TemporaryFile(const TemporaryFile&) = delete;
  TemporaryFile& operator=(const TemporaryFile&) = delete;

  const std::string& GetPath() const { return m_path; }  // empty when none could be made

 private:
  std::string m_path;
};

}  // namespace platform
