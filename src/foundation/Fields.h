#pragma once

#include <algorithm>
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

// What stands behind "name=" on a line of its own.
inline std::string FindValue(std::string_view text, std::string_view name) {
  while (!text.empty()) {
    std::string_view line = TakeLine(text);
    if (TakeField(line, '=') == name) return std::string(line);
  }
  return {};
}
