#pragma once

#include <string>

namespace legacy {

// How a fixed text becomes the user's. A program with windows puts its language catalogue here.
inline std::string (*Translate)(const char* text) = [](const char* text) { return std::string(text); };

}  // namespace legacy
