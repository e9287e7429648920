#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/codecs/BlowfishCipher.h"

// The keys that all installations share, from settings/Keys.cfg: a file written under one opens only with the same one.
struct Keys {
  std::string archive;  // for whoever names no key of his own
  std::string logger;   // for the names in logger dumps
};

// Null when the file is missing or incomplete; the error tree then says so.
const Keys* GetKeys();
int ReadKeys(const std::string& path, Keys& keys);

// A cipher for a key, where an empty one stands for the archive key. None when that is missing, as above.
std::optional<BlowfishCipher> MakeCipher(std::string_view key);
