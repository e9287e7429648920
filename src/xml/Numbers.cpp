#include "xml/Numbers.h"

#include <algorithm>
#include <charconv>
#include <limits>

namespace xml {
namespace {

constexpr std::string_view whiteSpace = " \t\r\n\v\f";

// from_chars takes neither leading white space nor a plus sign.
std::string_view AtNumber(std::string_view text) {
  text.remove_prefix(std::min(text.find_first_not_of(whiteSpace), text.size()));
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  return text;
}

}  // namespace

std::int64_t ToInteger(std::string_view text) {
  text = AtNumber(text);
  std::int64_t value = 0;
  if (std::from_chars(text.data(), text.data() + text.size(), value).ec != std::errc::result_out_of_range) return value;
  using Limits = std::numeric_limits<std::int64_t>;
  return text.starts_with('-') ? Limits::min() : Limits::max();
}

double ToNumber(std::string_view text) {
  text = AtNumber(text);
  const char *begin = text.data(), *end = begin + text.size();
  double value = 0;
  if (std::from_chars(begin, end, value).ec != std::errc::result_out_of_range) return value;
  long double wide = 0;  // tells too large, which becomes infinite, from too small, which becomes 0
  std::from_chars(begin, end, wide);
  return static_cast<double>(wide);
}

std::optional<double> ParseNumber(std::string_view text) {
  text = AtNumber(text);
  text = text.substr(0, text.find_last_not_of(whiteSpace) + 1);
  double value = 0;
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (failure != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

std::string Decimal(std::int64_t number) {
  char digits[24];
  return {digits, std::to_chars(digits, digits + sizeof(digits), number).ptr};
}

}  // namespace xml
