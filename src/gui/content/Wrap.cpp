#include "gui/content/Wrap.h"

#include <string_view>

namespace gui {

std::string Wrap(std::string text, std::size_t width) {
  constexpr auto none = std::string::npos;
  for (std::size_t start = 0; text.size() - start > width;) {
    const std::string_view line = std::string_view(text).substr(start, width + 1);
    std::size_t end = line.find('\n');
    if (end == none) end = line.rfind(' ');
    if (end == none) {
      end = line.substr(0, width).find_last_of("/:");
      if (end != none) text.insert(start + ++end, 1, ' ');
    }
    end = end == none ? text.find_first_of(" \n", start) : start + end;
    if (end == none) break;
    text[end] = '\n';
    start = end + 1;
  }
  return text;
}

}  // namespace gui
