#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// What the views of the diagnostics programs show. Texts are bytes, and translated already.
namespace gui {

struct Colour {
  std::uint8_t red = 0, green = 0, blue = 0;
  bool operator==(const Colour&) const = default;
};
constexpr Colour green{0, 192, 0}, orange{255, 128, 0}, red{255, 0, 0};
constexpr Colour black{0, 0, 0}, grey{128, 128, 128}, white{255, 255, 255};

// The light that a sensor gets from a marker, in a frame that tells whether it is of use.
struct Bar {
  Colour frame;
  double minimum = 0, maximum = 0;  // as parts of the whole length
  bool operator==(const Bar&) const = default;
};

struct Cell {
  std::string text{};
  std::optional<Colour> ground{};  // the text is white on it
  bool isBold = false;
  std::optional<Bar> bar{};  // in place of a text
  bool operator==(const Cell&) const = default;
};
using Cells = std::vector<std::vector<Cell>>;  // row by row

// A label beside the rows that belong to it. Without any it takes no room.
struct Span {
  std::string label;
  int rows = 0;
  bool operator==(const Span&) const = default;
};

struct LabelledValue {
  std::string label{}, value{};
  bool operator==(const LabelledValue&) const = default;
};

// As "%.3f" and "% .3f" write numbers, but with a point in every locale.
std::string Fixed(double number, int decimals);
std::string FixedWithSignPlace(double number, int decimals);

}  // namespace gui
