#pragma once

#include <utility>

#include "math/FltMatrix.h"

namespace math {

// A column of doubles. It also holds whatever other shape is assigned to it.
class FltArray : public FltMatrix {
 public:
  FltArray() = default;
  explicit FltArray(int n) : FltMatrix(n, 1) {}
  FltArray(const FltMatrix& m) : FltMatrix(m) {}
  FltArray(FltMatrix&& m) noexcept : FltMatrix(std::move(m)) {}
  FltArray(const FltMatrix& m, int col) : FltMatrix(m.submatrix(0, m.rows() - 1, col, col)) {}
  FltArray(const IntMatrix& m, int col);

  using FltMatrix::operator=;

  using FltMatrix::resize;
  FltArray& resize(int n) {
    FltMatrix::resize(n, 1);
    return *this;
  }
  void setsubarray(int n, const FltMatrix& m) { setsubmatrix(n, 0, m); }
  FltArray subarray(int first, int last) const;  // of a column, or of a row when there are not fewer columns than rows

  // The first of equal ones, and where it stands; NaN at -1 when there are no elements.
  using FltMatrix::absmax;
  using FltMatrix::max;
  using FltMatrix::min;
  double max() const;
  double max(int& position) const;
  double min() const;
  double min(int& position) const;
  double absmax() const;  // with its sign
  double absmax(int& position) const;
};

using ReturnFltArray = FltArray;

FltArray Range(double start, double step, double end);
FltArray Sort(FltMatrix m);  // keeps the shape; NaNs come last

}  // namespace math
