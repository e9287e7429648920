/*
 * Splits start tags into names and attributes, and turns text into markup and back, with functions
 * over string views that keep no state. The scanners take a place and answer the next one, so
 * calls chain: FindAttribute steps through a tag by NextAttribute, which goes by SkipSpace and
 * NameEnd. Decode and FindUnknownReference share ReadReference, and so agree on which references
 * are known. Escaping and IsPlain share FindSpecial, and so agree on which bytes may stand as they
 * are.
 */
#include "xml/Syntax.h"

#include <bit>
#include <charconv>
#include <cstdint>

namespace xml {
namespace {

constexpr bool IsNameStart(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == ':' ||
         static_cast<unsigned char>(c) > 127;
}

constexpr bool IsNameByte(char c) { return IsNameStart(c) || (c >= '0' && c <= '9') || c == '-' || c == '.'; }

// Leaves out 0xD800 to 0xDFFF, the UTF-16 surrogates, which are no characters by themselves.
constexpr bool IsCharacter(std::uint32_t code) {
  return code != 0 && code <= 0x10FFFF && (code < 0xD800 || code >= 0xE000);
}

// Texts here have one byte for a character, so a small number is that byte. A larger one has no byte: it becomes UTF-8.
void AppendCharacter(std::uint32_t code, std::string& out) {
  // Six bits for each following byte: 0x20AC becomes E2, then 82 from shift 6, then AC from shift
  // 0.
  const auto tail = [&](int shift) { out += static_cast<char>(0x80 | ((code >> shift) & 0x3F)); };
  if (code < 0x100) {
    out += static_cast<char>(code);
  } else if (code < 0x800) {
    out += static_cast<char>(0xC0 | (code >> 6));
    tail(0);
  } else if (code < 0x10000) {
    out += static_cast<char>(0xE0 | (code >> 12));
    tail(6), tail(0);
  } else {
    out += static_cast<char>(0xF0 | (code >> 18));
    tail(12), tail(6), tail(0);
  }
}

bool AppendNumbered(std::string_view digits, std::string& out) {
  const bool hexadecimal = digits.starts_with('x');
  if (hexadecimal) digits.remove_prefix(1);
  std::uint32_t code = 0;
  const auto end = digits.data() + digits.size();
  const auto read = std::from_chars(digits.data(), end, code, hexadecimal ? 16 : 10);
  // No digits, or a number beyond 32 bits, sets ec. Anything behind the digits, as in "12a",
  // leaves ptr short of the end.
  if (read.ec != std::errc() || read.ptr != end) return false;
  if (!IsCharacter(code)) return false;
  AppendCharacter(code, out);
  return true;
}

// Appends what the reference at the start of a text means, and answers its length; 0 when it is not known.
std::size_t ReadReference(std::string_view text, std::string& out) {
  static constexpr struct {
    std::string_view name;
    char character;
  } known[] = {{"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};
  for (const auto& [name, character] : known) {
    if (!text.starts_with(name)) continue;
    out += character;
    return name.size();
  }
  // Looking at 16 bytes at most keeps a lone "&" in a long text from costing a search through the
  // rest. For "&#65;" end is 4, the digits are the two bytes from 2 on, and the length is 5.
  const std::size_t end = text.substr(0, 16).find(';');
  if (!text.starts_with("&#") || end == text.npos) return 0;
  return AppendNumbered(text.substr(2, end - 2), out) ? end + 1 : 0;
}

// The length of the character that begins a text, if it may stand in a document as it is; else 0. Beyond ASCII that has
// to be UTF-8, which other readers expect.
std::size_t PlainLength(std::string_view text) {
  const auto first = static_cast<unsigned char>(text.front());
  if (first < 0x80) return first >= ' ' || IsSpace(text.front()) ? 1 : 0;
  // The leading one bits of the first byte give the length: 0xE2 has three. A continuation byte
  // has one, so a text that begins in the middle of a character is refused.
  const auto length = static_cast<std::size_t>(std::countl_one(first));
  if (length < 2 || length > 4 || length > text.size()) return 0;
  std::uint32_t code = first & (0x7FU >> length);
  for (const char c : text.substr(1, length - 1)) {
    if ((c & 0xC0) != 0x80) return 0;
    code = code << 6 | (c & 0x3FU);
  }
  constexpr std::uint32_t least[] = {0x80, 0x800, 0x10000};  // of two, three and four bytes
  const bool isLast = code == 0xFFFE || code == 0xFFFF;      // which are no characters
  // The lower bound refuses overlong forms: C0 80 decodes to 0, which is below 0x80.
  return code >= least[length - 2] && IsCharacter(code) && !isLast ? length : 0;
}

std::string EscapeByte(char byte) {
  switch (byte) {
    case '<': return "&lt;";
    case '>': return "&gt;";
    case '&': return "&amp;";
    case '"': return "&quot;";
    case '\'': return "&apos;";
    default: break;
  }
  // Without the cast a byte above 127 could be negative and pass for a control character. 0xE9
  // becomes "&#233;", which AppendCharacter turns back into that one byte.
  const int code = static_cast<unsigned char>(byte);
  return code < ' ' ? "?" : "&#" + std::to_string(code) + ";";  // XML has no way to write a control character
}

// The first place where something cannot stand as it is, or is special.
std::size_t FindSpecial(std::string_view text, std::size_t at, std::string_view special) {
  while (at < text.size() && special.find(text[at]) == special.npos) {
    const std::size_t length = PlainLength(text.substr(at));
    if (length == 0) break;
    at += length;
  }
  return at;
}

std::string Escape(std::string text, std::string_view special) {
  std::size_t at = FindSpecial(text, 0, special);
  if (at == text.size()) return text;
  std::string escaped;
  escaped.reserve(text.size() + text.size() / 8 + 8);
  std::size_t done = 0;
  for (; at < text.size(); at = FindSpecial(text, done, special)) {
    // For "a<b" this appends "a" and "&lt;" and sets done to 2; the "b" follows after the loop.
    // Only one byte is passed over, so what follows a broken UTF-8 start is judged afresh.
    escaped.append(text, done, at - done).append(EscapeByte(text[at]));
    done = at + 1;
  }
  return escaped.append(text, done);
}

}  // namespace

std::size_t SkipSpace(std::string_view text, std::size_t at) {
  while (at < text.size() && IsSpace(text[at])) ++at;
  return at;
}

std::size_t NameEnd(std::string_view text, std::size_t at) {
  if (at >= text.size() || !IsNameStart(text[at])) return at;
  while (at < text.size() && IsNameByte(text[at])) ++at;
  return at;
}

std::optional<AttributePlace> NextAttribute(std::string_view tag, std::size_t at) {
  const std::size_t name = SkipSpace(tag, at);
  const std::size_t nameEnd = NameEnd(tag, name);
  // An unchanged place means that no white space came first, as in a="1"b="2" behind the first
  // value.
  if (name == at || nameEnd == name) return {};
  const std::size_t equals = SkipSpace(tag, nameEnd);
  if (equals >= tag.size() || tag[equals] != '=') return {};
  const std::size_t quote = SkipSpace(tag, equals + 1);
  if (quote >= tag.size() || (tag[quote] != '"' && tag[quote] != '\'')) return {};
  const std::size_t value = quote + 1, valueEnd = tag.find(tag[quote], value);
  if (valueEnd == tag.npos) return {};
  // For the tag part ' a="1"' from 0, valueAt is 4 and end is 6, behind the closing quote. The
  // views point into the tag and last no longer than it.
  return AttributePlace{tag.substr(name, nameEnd - name), tag.substr(value, valueEnd - value), value, valueEnd + 1};
}

std::optional<AttributePlace> FindAttribute(std::string_view tag, std::string_view name) {
  // The tag begins with its "<", so its name starts at 1. The search ends at the first thing that
  // is no well-formed attribute, even if the name stands further on.
  auto attribute = NextAttribute(tag, NameEnd(tag, 1));
  while (attribute && attribute->name != name) attribute = NextAttribute(tag, attribute->end);
  return attribute;
}

std::string Decode(std::string_view raw) {
  std::size_t at = raw.find('&');
  if (at == raw.npos) return std::string(raw);
  std::string text;
  text.reserve(raw.size());
  std::size_t done = 0;
  for (; at != raw.npos; at = raw.find('&', at)) {
    text += raw.substr(done, at - done);
    // An unknown reference leaves done at its "&", so the next piece copied includes it. In
    // "a&b&lt;" the first "&" gives length 0, then "&b" is copied and "<" appended.
    done = at;
    const std::size_t length = ReadReference(raw.substr(at), text);
    done += length;
    at = length ? done : at + 1;
  }
  return text += raw.substr(done);
}

std::size_t FindUnknownReference(std::string_view raw) {
  std::string ignored;
  // One step on is enough even behind a known reference, since none contains a second "&".
  for (std::size_t at = raw.find('&'); at != raw.npos; at = raw.find('&', at + 1)) {
    ignored.clear();
    if (!ReadReference(raw.substr(at), ignored)) return at;
  }
  return raw.npos;
}

bool IsPlain(std::string_view text) { return FindSpecial(text, 0, {}) == text.size(); }
std::string EscapeText(std::string text) { return Escape(std::move(text), "<>&"); }
std::string EscapeAttribute(std::string text) { return Escape(std::move(text), "<>&\"'"); }
// NameEnd answers 0 for an empty text, which is also its size, hence the separate test.
bool IsName(std::string_view text) { return !text.empty() && NameEnd(text, 0) == text.size(); }

}  // namespace xml
