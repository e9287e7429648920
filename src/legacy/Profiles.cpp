/*
 * Reads and writes one named object in an XML settings file, and works out from the user's access
 * rights whether saving can succeed.
 */
#include "legacy/Profiles.h"

#include <filesystem>

#include "archive/ArchiveXML.h"
#include "foundation/files/FileHandler.h"
#include "foundation/files/Programs.h"
#include "legacy/tree/Translate.h"
#include "platform/Files.h"

namespace legacy {
namespace {
// These are bits: 4 | 2 = 6 asks for both rights at once, and 0 asks only whether the file exists.
constexpr int toRead = 4, toWrite = 2;
}

bool LoadProfile(const std::string& path, const std::string& name, ZAnyObject& profile) {
  ZArchiveXML archive(ResolveProgramPath(path));
  return !archive.Open(true) && !archive.ReadObject(name, profile);
}

bool SaveProfile(const std::string& path, const std::string& name, ZAnyObject& profile) {
  const std::string file = ResolveProgramPath(path);
  ZArchiveXML archive(file);
  // Opening can fail for want of rights or because of the content. If both rights are there, the
  // content is to blame: the file is moved away and a second Open starts afresh.
  if (archive.Open(false)) {
    const bool isDamaged = platform::MayAccess(file, toRead | toWrite);
    if (!isDamaged || !ZFileHandler::MoveFile(file, file + ".damaged") || archive.Open(false)) return false;
  }
  return !archive.WriteObject(name, profile) && !archive.Close();
}

std::string ExplainLoss(const std::string& path) {
  const std::filesystem::path file = ResolveProgramPath(path);
  const bool exists = platform::MayAccess(file, 0);
  const bool mayRead = !exists || platform::MayAccess(file, toRead);
  // A missing file is judged by its folder: if that is writable, the answer is empty.
  if (mayRead && platform::MayAccess(exists ? file : file.parent_path(), toWrite)) return "";
  return Translate(mayRead ? "No right to write '" : "No right to read '") + path +
         Translate("': nothing will be saved there.");
}

}  // namespace legacy
