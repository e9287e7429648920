/*
 * Finds extreme elements, cuts out stretches, builds evenly spaced values and sorts; the searches
 * differ only in the comparison they hand to one shared helper.
 */
#include "math/FltArray.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>

#include "math/Elements.h"
#include "math/IntMatrix.h"

namespace math {
namespace {

template <typename Better>
double First(const FltArray& array, Better better, int& position) {
  position = array.numel() == 0 ? -1 : static_cast<int>(elements::Best(array, better) - array.begin());
  return position < 0 ? std::numeric_limits<double>::quiet_NaN() : array[position];
}

}  // namespace

FltArray::FltArray(const IntMatrix& m, int col) : FltMatrix(IntMatrix(m, col)) {}

FltArray FltArray::subarray(int first, int last) const {
  return cols() < rows() ? submatrix(first, last, 0, 0) : submatrix(0, 0, first, last);
}

double FltArray::max(int& position) const { return First(*this, std::greater(), position); }
double FltArray::min(int& position) const { return First(*this, std::less(), position); }
double FltArray::absmax(int& position) const { return First(*this, elements::largerMagnitude, position); }

double FltArray::max() const {
  int position;
  return max(position);
}

double FltArray::min() const {
  int position;
  return min(position);
}

double FltArray::absmax() const {
  int position;
  return absmax(position);
}

FltArray Range(double start, double step, double end) {
  const double steps = std::floor((end - start) / step);
  // A step of 0 divides to an infinity or NaN, and a step leading away from end gives a negative
  // count; both must be caught before the cast to int. Range(0, 0.25, 1) has 4 steps and so 5
  // elements.
  if (step == 0 || !(steps >= 0)) return FltArray();
  FltArray range(static_cast<int>(steps) + 1);
  // Multiplying, not adding step again and again, keeps rounding errors from piling up.
  for (int i = 0; i < range.numel(); ++i) range[i] = start + i * step;
  return range;
}

FltArray Sort(FltMatrix m) {
  // Marker positions may be NaN, which "<" does not order.
  std::ranges::sort(m, [](double a, double b) { return a < b || (std::isnan(b) && !std::isnan(a)); });
  return m;
}

}  // namespace math
