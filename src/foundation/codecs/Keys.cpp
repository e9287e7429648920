#include "foundation/codecs/Keys.h"

#include <mutex>

#include "foundation/Catalogue.h"
#include "foundation/Fields.h"
#include "foundation/Raise.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace {

constexpr struct {
  ErrorRow noKeys{5, Root, "GetKeys() Error \n\t The key file ${filepath} is missing or lacks a key. (KEYS_MISSING)"};
} error;

}  // namespace

extern const Catalogue keysCatalogue{error};

int ReadKeys(const std::string& path, Keys& keys) {
  std::string text;
  if (!platform::ReadFile(path, text)) keys = {FindValue(text, "archive"), FindValue(text, "logger")};
  return keys.archive.empty() || keys.logger.empty() ? Raise(error.noKeys, nullptr, {{"filepath", path}}) : 0;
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
