#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace xml {

// For texts that are put together by hand; documents and cursors escape and decode by themselves. A text without
// anything to escape is handed through.
std::string EscapeText(std::string text);
std::string EscapeAttribute(std::string text);

// Whether XML allows this as the name of an element or an attribute. Bytes above 127 count as letters.
bool IsName(std::string_view text);

// The number at the front of a text, after white space, in any locale; 0 when there is none. What follows it is
// ignored. An integer beyond 64 bits becomes the nearest one.
std::int64_t ToInteger(std::string_view text);
double ToNumber(std::string_view text);

// A bool is no number here: files write it in words.
template <typename T>
concept Integer = std::integral<T> && !std::same_as<T, bool>;
std::string Decimal(std::int64_t number);

}  // namespace xml
