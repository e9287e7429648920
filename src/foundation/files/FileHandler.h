#pragma once

#include <cstdint>
#include <string>

#include "foundation/StringList.h"

// Files and folders by the paths that people, settings and clients write (see platform::LocalPath). Paths are answered
// with "/". Nothing but ChangeDirectory and ChangeToProgramDirectory changes the current folder: it belongs to every
// thread. Where a function answers a bool, false leaves its results as they were.
class ZFileHandler {
 public:
  // These answer 0 or the code of the error that they raise.
  static int CheckPermissions(const std::string& path, int mode);     // 4 read, 2 write, 0 existence
  static int Rename(const std::string& from, const std::string& to);  // never replaces a file
  static int DeleteFile(const std::string& path);

  // Paths as texts.
  static bool IsAbsolutePath(const std::string& path);
  static std::string ConvertSlashes(std::string path);
  static std::string NormalisePath(const std::string& path);  // without "." and, as far as it can be, ".."
  static std::string MakeAbsolutePath(const std::string& path);
  static std::string MakeAbsolutePath(const std::string& base, const std::string& path);
  static bool GetParentDirectory(const std::string& path, std::string& parent);
  static bool GetDirectoryPart(const std::string& path, std::string& directory);  // up to and with the last separator
  static bool IsValidFileName(const std::string& name, bool isPlainName);         // also valid for other systems

  static std::string GetCurrentDirectory();
  static std::string GetProgramDirectory();
  static bool ChangeDirectory(const std::string& path);
  static bool ChangeToProgramDirectory();
  static bool DirectoryExists(const std::string& path);
  static bool CreateDirectory(const std::string& path);  // with its parents
  static bool RemoveDirectory(const std::string& path);  // with all that is in it

  // The last component may hold "*" and then stands for any file that matches.
  static bool FileExists(const std::string& path);
  static std::int64_t GetFileSize(const std::string& path);          // 0 when there is none
  static std::int64_t GetModificationTime(const std::string& path);  // seconds since 1970, -1 when there is none

  // Each appends the full paths of what matches the pattern, sorted without regard to case, and answers their number.
  // In a pattern "*" stands for any text, and case does not matter.
  enum class Kind { Files, Directories, Both };
  static int ListFiles(const std::string& directory, ZStringList& list, const std::string& pattern = "*");
  static int ListDirectories(const std::string& directory, ZStringList& list, const std::string& pattern = "*");
  static int ListRecursively(const std::string& directory, ZStringList& list, Kind kind, const std::string& pattern);

  // A target that exists is replaced; with `onlyIfNewer` only when it is older than the source.
  static bool CopyFile(const std::string& from, const std::string& to, bool onlyIfNewer = false);
  static bool MoveFile(const std::string& from, const std::string& to, bool onlyIfNewer = false);
  static bool RenameFile(const std::string& from, const std::string& to);  // never replaces a file
  static bool RemoveFile(const std::string& path);
  static bool Remove(const std::string& path);  // a file or a folder

  // In bytes, of the disk that holds an existing file or folder; else 0 and false.
  static bool GetDiskFreeSpace(const std::string& path, std::uint64_t& bytes);
  static bool GetDiskSize(const std::string& path, std::uint64_t& bytes);

  static bool ConvertUnixToDos(const std::string& path);
  static bool ConvertDosToUnix(const std::string& path);

  // Turns "dir/log.txt" into "dir/log03.txt": a name that is free, above the numbers in use and not below the minimum.
  // 0 digits count as 2.
  static bool GetNextNumberedFileName(std::string& path, int digits, int minimum);
  // Turns "dir/run" and the suffix "_a.txt" into "dir/run03_a.txt", and answers the number. Numbers begin with 0.
  static bool GetNextNumberedFileName(std::string& path, const std::string& suffix, int digits, int& number,
                                      int minimum);
};
