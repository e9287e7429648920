#include "gui/content/Cells.h"

#include <charconv>
#include <limits>

namespace gui {

std::string Fixed(double number, int decimals) {
  std::string text(std::numeric_limits<double>::max_exponent10 + 4 + decimals, ' ');
  const auto written =
      std::to_chars(text.data(), text.data() + text.size(), number, std::chars_format::fixed, decimals);
  return {text.data(), written.ptr};
}

std::string FixedWithSignPlace(double number, int decimals) {
  const std::string text = Fixed(number, decimals);
  return text.starts_with('-') ? text : ' ' + text;
}

}  // namespace gui
