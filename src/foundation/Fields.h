#pragma once

#include <algorithm>
#include <bit>
#include <string>
#include <string_view>

// Answers what stands in front of the next mark, or all that is left, and drops it from the text with the mark.
inline std::string_view TakeField(std::string_view& text, char mark) {
  const std::string_view field = text.substr(0, text.find(mark));
  text.remove_prefix(std::min(field.size() + 1, text.size()));
  return field;
}

// The same for a line, whichever way it ends.
inline std::string_view TakeLine(std::string_view& text) {
  const std::string_view line = TakeField(text, '\n');
  return line.substr(0, line.size() - line.ends_with('\r'));
}

inline std::string_view Trimmed(std::string_view text) {
  constexpr char blanks[] = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
  return text.substr(0, text.find_last_not_of(blanks) + 1);
}

// The letter that this byte belongs to. Where the text is no UTF-8 it is the byte alone.
inline std::string_view LetterAt(std::string_view text, std::size_t place) {
  const auto follows = [](char c) { return (c & 0xC0) == 0x80; };
  std::size_t first = place;
  while (first > 0 && place - first < 3 && follows(text[first])) --first;
  const auto size = static_cast<std::size_t>(std::countl_one(static_cast<unsigned char>(text[first])));
  const std::string_view letter = text.substr(first, size);
  const bool isWhole = letter.size() == size && std::all_of(letter.begin() + (size > 0), letter.end(), follows);
  return size >= 2 && size <= 4 && first + size > place && isWhole ? letter : text.substr(place, 1);
}

// What stands behind "name=" on a line of its own. Blanks around the name and the value do not count: people write
// them, and cannot see those at the end of a line.
inline std::string FindValue(std::string_view text, std::string_view name) {
  while (!text.empty()) {
    std::string_view line = TakeLine(text);
    if (Trimmed(TakeField(line, '=')) == name) return std::string(Trimmed(line));
  }
  return {};
}
