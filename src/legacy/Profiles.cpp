#include "legacy/Profiles.h"

#include "archive/ArchiveXML.h"
#include "foundation/files/FileHandler.h"
#include "foundation/files/Programs.h"

namespace legacy {

bool LoadProfile(const std::string& path, const std::string& name, ZAnyObject& profile) {
  ZArchiveXML archive(ResolveProgramPath(path));
  return !archive.Open(true) && !archive.ReadObject(name, profile);
}

bool SaveProfile(const std::string& path, const std::string& name, ZAnyObject& profile) {
  const std::string file = ResolveProgramPath(path);
  ZArchiveXML archive(file);
  const bool isOpen = !archive.Open(false) || (ZFileHandler::MoveFile(file, file + ".damaged") && !archive.Open(false));
  return isOpen && !archive.WriteObject(name, profile) && !archive.Close();
}

}  // namespace legacy
