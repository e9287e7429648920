#include "gui/content/Journal.h"

#include <cstdio>

#include "foundation/NanosecondTime.h"

namespace gui {

void Journal(const char* kind, const std::string& text) {
  std::string line;  // error texts have blanks around their line ends
  for (const char c : text) {
    const bool isBlank = c == ' ' || c == '\t';
    if (c == '\n') line.resize(line.find_last_not_of(' ') + 1);
    if (!isBlank || !line.ends_with('|')) line += c == '\n' ? '|' : c;
  }
  std::printf("%s %s: %s\n", FormatLocalTime("%Y-%m-%d %H:%M:%S").c_str(), kind, line.c_str());
  std::fflush(stdout);
}

}  // namespace gui
