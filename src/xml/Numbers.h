#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace xml {

// The number at the front of a text, after white space, in any locale; 0 when there is none. What follows it is
// ignored. An integer beyond 64 bits becomes the nearest one.
std::int64_t ToInteger(std::string_view text);
double ToNumber(std::string_view text);

// The number that a text is, for what people write: nothing but white space may surround it, so that "4,9" is not taken
// for 4. An integer may be written "10.0"; one that is too large becomes a very large one.
std::optional<double> ParseNumber(std::string_view text);
std::optional<std::int64_t> ParseInteger(std::string_view text);

// A bool is no number here: files write it in words.
template <typename T>
concept Integer = std::integral<T> && !std::same_as<T, bool>;
std::string Decimal(std::int64_t number);

}  // namespace xml
