#include "values/ArchiveNumbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

template <class T>
auto& NumberIn(T& value) {
  if constexpr (std::is_arithmetic_v<T>) {
    return value;
  } else {
    return value.value;
  }
}

// A byte may have been written with or without a sign.
template <class T>
bool Fits(double number) {
  using Limits = std::numeric_limits<T>;
  if constexpr (std::floating_point<T>) return true;
  const double least = sizeof(T) == 1 ? -128 : static_cast<double>(Limits::min());
  const double most = sizeof(T) == 1 ? 255 : static_cast<double>(Limits::max());
  return number >= least && number <= most && number == std::trunc(number);
}

}  // namespace

bool WantsNumbers(ArchiveValues::Target values) {
  return std::visit([]<class T>(std::span<T>) { return isArchiveNumber<T>; }, values);
}

bool StoreNumbers(std::span<const double> numbers, ArchiveValues::Target values) {
  const auto store = [&]<class T>(std::span<T> list) {
    if constexpr (isArchiveNumber<T>) {
      using Number = std::remove_reference_t<decltype(NumberIn(list.front()))>;
      if (numbers.size() != list.size() || !std::ranges::all_of(numbers, Fits<Number>)) return false;
      for (std::size_t i = 0; i < list.size(); ++i) NumberIn(list[i]) = static_cast<Number>(numbers[i]);
    }
    return isArchiveNumber<T>;
  };
  return std::visit(store, values);
}
