/*
 * Prints a message to standard output as a single line with local time and kind.
 */
#include "apps/tarn/Journal.h"

#include <cstdio>
#include <ctime>

namespace tarn {

void Journal(const char* kind, const std::string& text) {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  char time[32] = "";
  localtime_r(&now, &local);
  std::strftime(time, sizeof time, "%Y-%m-%d %H:%M:%S", &local);
  std::string line;  // error texts have blanks around their line ends
  for (const char c : text) {
    const bool isBlank = c == ' ' || c == '\t';
    // Turns "Error \n \t (X)" into "Error|(X)". If only blanks precede the break, npos + 1 is 0
    // and the line becomes empty.
    if (c == '\n') line.resize(line.find_last_not_of(' ') + 1);
    if (!isBlank || !line.ends_with('|')) line += c == '\n' ? '|' : c;
  }
  std::printf("%s %s: %s\n", time, kind, line.c_str());
  std::fflush(stdout);
}

}  // namespace tarn
