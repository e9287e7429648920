#include <algorithm>

#include "foundation/files/FileHandler.h"
#include "platform/InstallationRoot.h"

// The part of ZFileHandler that works on paths as texts.

bool ZFileHandler::IsAbsolutePath(const std::string& path) {
  return path.starts_with('/') || path.starts_with('\\') || path.find(':') != std::string::npos;
}

std::string ZFileHandler::ConvertSlashes(std::string path) {
  std::ranges::replace(path, '\\', '/');
  return path;
}

std::string ZFileHandler::NormalisePath(const std::string& path) {
  const std::string text = ConvertSlashes(path), root = text.starts_with('/') ? "/" : "";
  ZStringList parts, kept;
  parts.SplitPath(text);
  for (const std::string& part : parts) {
    if (part == ".") continue;
    const bool isBelow = kept.GetCount() > 0 && kept.GetAt(kept.GetCount() - 1) != std::string_view("..");
    if (part != "..") {
      kept.Append(part);
    } else if (isBelow) {
      kept.RemoveLast();
    } else if (root.empty()) {
      kept.Append(part);
    }
  }
  std::string normalised;
  if (kept.Join(0, kept.GetCount() - 1, normalised)) return root + normalised;
  return root.empty() ? text : root;
}

std::string ZFileHandler::MakeAbsolutePath(const std::string& path) {
  if (path.empty()) return GetCurrentDirectory();
  const std::string local = platform::LocalPath(path);
  return NormalisePath(IsAbsolutePath(local) ? local : GetCurrentDirectory() + '/' + local);
}

std::string ZFileHandler::MakeAbsolutePath(const std::string& base, const std::string& path) {
  return platform::LocalPath(IsAbsolutePath(path) ? path : NormalisePath(base) + '/' + path);
}

bool ZFileHandler::GetParentDirectory(const std::string& path, std::string& parent) {
  const std::string root = path.starts_with('/') || path.starts_with('\\') ? "/" : "";
  ZStringList parts;
  parts.SplitPath(path);
  std::string joined;
  if (!parts.Join(0, parts.GetCount() - 2, joined) && (root.empty() || parts.GetCount() == 0)) return false;
  parent = root + joined;
  return true;
}

bool ZFileHandler::GetDirectoryPart(const std::string& path, std::string& directory) {
  const std::size_t last = path.find_last_of("\\/");
  if (last == std::string::npos) return false;
  directory = ConvertSlashes(path.substr(0, last + 1));
  return true;
}

bool ZFileHandler::IsValidFileName(const std::string& name, bool isPlainName) {
  const auto isValid = [](const std::string& part) { return part.find_first_of("/\\:?*\"<>|") == std::string::npos; };
  if (isPlainName) return isValid(name);
  ZStringList parts;
  parts.SplitPath(name);
  const bool hasDrive =
      parts.GetCount() > 0 && parts.begin()->size() == 2 && parts.begin()->find(':') != std::string::npos;
  return std::all_of(parts.begin() + hasDrive, parts.end(), isValid);
}
