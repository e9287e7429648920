#pragma once

#include <string>
#include <string_view>
#include <system_error>

namespace platform {

// A file that is written beside the one it replaces and takes its place when it is complete. Whatever happens before, a
// full disk, a missing right or a crash, the old file is untouched. The new file keeps the old one's mode, group and
// owner. Where the path is a link, the file that it leads to is replaced, and the link stays. Where the folder takes no
// new file, Commit writes into the old one.
class ReplacementFile {
 public:
  explicit ReplacementFile(const std::string& path, unsigned newFileMode = 0666);
  ~ReplacementFile();
  ReplacementFile(const ReplacementFile&) = delete;
  ReplacementFile& operator=(const ReplacementFile&) = delete;

  void Write(std::string_view bytes);
  std::error_code Commit();  // the first thing that failed, or none: the file is in place, and on the disk

 private:
  void Fail();  // keeps the first errno
  void Overwrite();

  std::string m_path, m_temporary;  // the second is empty where the folder takes no new file
  int m_file = -1;
  std::error_code m_error;
};

}  // namespace platform
