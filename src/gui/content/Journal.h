#pragma once

#include <string>

namespace gui {

// Writes a line to the program's output. All that a program shows is written there too, for those who did not see it.
void Journal(const char* kind, const std::string& text);

}  // namespace gui
