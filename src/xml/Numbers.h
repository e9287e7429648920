#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace xml {

// The number at the front of a text, after white space, in any locale; 0 when there is none. What follows it is
// ignored. An integer beyond 64 bits becomes the nearest one.
std::int64_t ToInteger(std::string_view text);
double ToNumber(std::string_view text);

// A bool is no number here: files write it in words.
template <typename T>
concept Integer = std::integral<T> && !std::same_as<T, bool>;
std::string Decimal(std::int64_t number);

}  // namespace xml
