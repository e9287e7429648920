#pragma once

#include <string>

namespace gui {

// Breaks lines that are longer than `width` bytes at blanks. A word that is longer than that, such as a path or a list
// of error codes, is broken behind a slash or a colon, if it has one.
std::string Wrap(std::string text, std::size_t width);

}  // namespace gui
