#include "foundation/Keys.h"

#include <mutex>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace {

constexpr ErrorRow errors[] = {
    {5, Root, "GetKeys() Error \n\t The key file ${filepath} is missing or lacks a key. (KEYS_MISSING)"}};

// What stands behind "name=" on a line of its own.
std::string FindValue(std::string_view text, std::string_view name) {
  while (!text.empty()) {
    const std::string_view line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    if (line.size() <= name.size() || !line.starts_with(name) || line[name.size()] != '=') continue;
    const std::string_view value = line.substr(name.size() + 1);
    return std::string(value.substr(0, value.find('\r')));
  }
  return {};
}

}  // namespace

extern const Catalogue keysCatalogue{errors};

int ReadKeys(const std::string& path, Keys& keys) {
  std::string text;
  if (!platform::ReadFile(path, text)) keys = {FindValue(text, "archive"), FindValue(text, "logger")};
  return keys.archive.empty() || keys.logger.empty() ? Raise(5, nullptr, {{"filepath", path}}) : 0;
}

const Keys* GetKeys() {
  static std::mutex lock;
  static Keys keys;
  static bool known = false;
  const std::lock_guard guard(lock);
  if (!known) known = ReadKeys(platform::GetInstallationRoot() + "/settings/Keys.cfg", keys) == 0;
  return known ? &keys : nullptr;
}

std::optional<BlowfishCipher> MakeCipher(std::string_view key) {
  if (!key.empty()) return BlowfishCipher(key);
  const Keys* keys = GetKeys();
  return keys ? std::optional(BlowfishCipher(keys->archive)) : std::nullopt;
}
