#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// What stands between "<" and ">", and between tags: the few rules that reading, searching and changing share.
namespace xml {

constexpr bool IsSpace(char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; }
std::size_t SkipSpace(std::string_view text, std::size_t at);

// Behind the name that begins here; the same place when none does. Bytes above 127 count as letters.
std::size_t NameEnd(std::string_view text, std::size_t at);
bool IsName(std::string_view text);

struct AttributePlace {
  std::string_view name, value;  // the value as written, without its quotes
  std::size_t valueAt, end;
};
// The attribute that follows a place in a start tag, with white space before it.
std::optional<AttributePlace> NextAttribute(std::string_view tag, std::size_t at);
std::optional<AttributePlace> FindAttribute(std::string_view tag, std::string_view name);

// Replaces references to characters. One that is not known stays as it stands, and is told by FindUnknownReference.
std::string Decode(std::string_view raw);
std::size_t FindUnknownReference(std::string_view raw);

// Whatever the text is, the document stays well-formed. It reads back as it was, but for control characters, which XML
// cannot hold: each becomes a question mark. A text without anything to escape is handed through.
std::string EscapeText(std::string text);
std::string EscapeAttribute(std::string text);
bool IsPlain(std::string_view text);  // whether only markup in it would have to be escaped

}  // namespace xml
