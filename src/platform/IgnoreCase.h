#pragma once

#include <compare>
#include <string_view>

namespace platform {

// File names, switches and the like are compared without regard to case, and the same way whatever the user's language.
constexpr char ToUpper(char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c; }

constexpr std::weak_ordering CompareIgnoringCase(std::string_view a, std::string_view b) {
  for (std::size_t i = 0; i < a.size() && i < b.size(); ++i) {
    const auto left = static_cast<unsigned char>(ToUpper(a[i])), right = static_cast<unsigned char>(ToUpper(b[i]));
    if (left != right) return left <=> right;
  }
  return a.size() <=> b.size();
}

constexpr bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return CompareIgnoringCase(a, b) == 0; }

// std::set<std::string, platform::LessIgnoringCase>
struct LessIgnoringCase {
  bool operator()(std::string_view a, std::string_view b) const { return CompareIgnoringCase(a, b) < 0; }
};

}  // namespace platform
