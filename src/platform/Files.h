#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

// Files and folders by paths of this machine. A path from a person, a setting or another program goes through LocalPath
// (InstallationRoot.h) first. Links are followed.
namespace platform {

struct FileInfo {
  bool isDirectory = false;
  std::int64_t size = 0;
  std::int64_t modified = 0;  // seconds since 1970
};
bool GetFileInfo(const std::string& path, FileInfo& info);  // false: there is nothing of that name
bool IsFile(const std::string& path);                       // anything but a folder
bool IsDirectory(const std::string& path);
bool MayAccess(const std::string& path, int mode);  // 4 read, 2 write, 1 execute or enter, 0 exists

struct DirectoryEntry {
  std::string name;
  bool isDirectory, isLink;
};
// Sorted without regard to case, "." and ".." left out; empty for a folder that cannot be read.
std::vector<DirectoryEntry> ListDirectory(const std::string& path);

struct DiskSpace {
  std::uint64_t free = 0, size = 0;  // bytes
};
bool GetDiskSpace(const std::string& path, DiskSpace& space);

// "D:/Data" is meant for a drive that this machine does not have, not for a folder "D:": nothing is made there.
bool IsOnUnknownDrive(std::string_view path);

std::string GetCurrentDirectory();
std::error_code ChangeDirectory(const std::string& path);
std::error_code CreateDirectories(const std::string& path);  // with its parents; one that exists is fine
std::error_code RemoveDirectory(std::string path);           // with all that is in it

std::error_code RemoveFile(const std::string& path);
std::error_code RenameToNew(const std::string& from, const std::string& to);  // never replaces what is there
std::error_code MoveOver(const std::string& from, const std::string& to);     // replaces a file, also on another disk

std::error_code ReadFile(const std::string& path, std::string& contents);

// Afterwards the file is wholly new or untouched, whatever happened on the way (see ReplacementFile, which writes piece
// by piece).
std::error_code ReplaceFile(const std::string& path, std::string_view contents);

// Copies block by block; `change` may rewrite each block on its way. The target is replaced once all is written: a copy
// that fails leaves it as it was, and a file can be copied onto itself.
std::error_code CopyFile(const std::string& from, const std::string& to,
                         const std::function<void(std::string& block)>& change = nullptr);

}  // namespace platform
