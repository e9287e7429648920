#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace xml {

// The form in which bytes stand in our files: the text starts with CR LF, and CR LF follows every 64 characters, and
// the last group when it was padded.
std::string EncodeBase64(std::string_view bytes);

// Skips white space. Nothing when the text holds other characters or was cut off.
std::optional<std::string> DecodeBase64(std::string_view text);

}  // namespace xml
