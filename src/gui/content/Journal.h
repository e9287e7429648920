#pragma once

#include <string>

namespace gui {

// Writes a line to the program's output: all that it shows, for those who have no tray, or were not there.
void Journal(const char* kind, const std::string& text);

}  // namespace gui
