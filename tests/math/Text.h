#pragma once

#include <ostream>
#include <sstream>
#include <string>

// Tests name matrices, vectors and frames by their text.
template <typename T>
T From(const std::string& text) {
  std::istringstream stream(text);
  T value;
  stream >> value;
  return value;
}

template <typename T>
std::string Print(const T& value, int precision = 6, int width = 0) {
  std::ostringstream stream;
  stream.precision(precision);
  stream.width(width);
  stream << value;
  return stream.str();
}
