#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace xml {

// The number at the front of a text, after white space, in any locale; 0 when there is none. What follows it is
// ignored. An integer beyond 64 bits becomes the nearest one.
std::int64_t ToInteger(std::string_view text);
double ToNumber(std::string_view text);

// The number that a text is, for what people write: nothing but white space may surround it, so that "4,9" is not taken
// for 4.
std::optional<double> ParseNumber(std::string_view text);

// A bool is no number here: files write it in words.
template <typename T>
concept Integer = std::integral<T> && !std::same_as<T, bool>;
std::string Decimal(std::int64_t number);

// The same for a whole number, "10" or "10.0". There is none either when it does not fit the type.
template <Integer Number>
std::optional<Number> ParseInteger(std::string_view text) {
  using Limits = std::numeric_limits<Number>;
  const std::optional<double> number = ParseNumber(text);
  const bool fits = number && *number == std::trunc(*number) && *number >= static_cast<double>(Limits::min()) &&
                    *number < static_cast<double>(Limits::max()) + 1;
  return fits ? std::optional(static_cast<Number>(*number)) : std::nullopt;
}

}  // namespace xml
