/*
 * Does arithmetic on 32-bit integer matrices by running standard algorithms or the shared element
 * templates over their storage. Compound operators change the left matrix in place, and the free
 * operators call them on an operand taken by value. The two sizes and the element vector must
 * agree, so resize and swap change them together. Floating-point values come in through one
 * rounding helper, which also catches results that do not fit.
 */
#include "math/IntMatrix.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <functional>
#include <numeric>
#include <utility>

#include "math/Elements.h"
#include "math/FltMatrix.h"
#include "math/Numeric.h"

namespace math {
namespace {

// Writes the result over a. b may be a itself, as each pair is read before its place is written.
template <typename F>
IntMatrix& Combine(IntMatrix& a, const IntMatrix& b, F f) {
  assert(a.rows() == b.rows() && a.cols() == b.cols());
  std::transform(a.begin(), a.end(), b.begin(), a.begin(), f);
  return a;
}

template <typename F>
IntMatrix Mapped(IntMatrix m, F f) {
  std::transform(m.begin(), m.end(), m.begin(), f);
  return m;
}

// What an integer cannot hold, such as NaN, becomes the smallest one.
std::int32_t RoundDown(double x) {
  // Rounding before the range test lets 2147483647.9 through as 2147483647. Negative values go
  // down too: -0.5 becomes -1.
  x = std::floor(x);
  constexpr double limit = 2147483648.0;
  return x >= -limit && x < limit ? static_cast<std::int32_t>(x) : INT32_MIN;
}

}  // namespace

IntMatrix::IntMatrix(const IntMatrix& m, int col) : IntMatrix(m.m_rows, 1) {
  std::ranges::copy(elements::Column(m, col), begin());
}

IntMatrix::IntMatrix(const FltMatrix& m, int col) : IntMatrix(m.submatrix(0, m.rows() - 1, col, col)) {}

// The old elements go to m and are freed with it.
IntMatrix& IntMatrix::operator=(IntMatrix&& m) noexcept {
  swap(m);
  return *this;
}

IntMatrix& IntMatrix::operator=(const FltMatrix& m) {
  resize(m.rows(), m.cols());
  std::transform(m.begin(), m.end(), begin(), RoundDown);
  return *this;
}

void IntMatrix::swap(IntMatrix& m) noexcept {
  std::swap(m_rows, m.m_rows);
  std::swap(m_cols, m.m_cols);
  m_elements.swap(m.m_elements);
}

// Elements keep their place in storage, not their row and column, and new ones are 0. A 2 x 2
// matrix stored as 1, 2, 3, 4 becomes the columns (1, 2, 3) and (4, 0, 0) as 3 x 2.
void IntMatrix::resize(int rows, int cols) {
  m_elements.resize(static_cast<std::size_t>(rows) * static_cast<std::size_t>(cols));
  m_rows = rows;
  m_cols = cols;
}

IntMatrix IntMatrix::submatrix(int firstRow, int lastRow, int firstCol, int lastCol) const {
  return numel() == 0 ? *this : elements::Submatrix(*this, firstRow, lastRow, firstCol, lastCol);
}

void IntMatrix::insert(int row, int col, const IntMatrix& m) { elements::Insert(*this, row, col, m); }
void IntMatrix::moverow(int from, int to) { elements::CopyRow(*this, from, to); }
void IntMatrix::movecol(int from, int to) { elements::CopyColumn(*this, from, to); }
void IntMatrix::swaprow(int a, int b) { elements::SwapRows(*this, a, b); }
void IntMatrix::swapcol(int a, int b) { elements::SwapColumns(*this, a, b); }

IntMatrix& IntMatrix::operator+=(const IntMatrix& m) { return Combine(*this, m, std::plus()); }
IntMatrix& IntMatrix::operator-=(const IntMatrix& m) { return Combine(*this, m, std::minus()); }
IntMatrix& IntMatrix::operator*=(int x) {
  for (auto& element : *this) element *= x;
  return *this;
}
// Integer division drops the fraction towards 0, so -7 / 2 is -3, where the conversion from
// floating point would give -4. x must not be 0.
IntMatrix& IntMatrix::operator/=(int x) {
  for (auto& element : *this) element /= x;
  return *this;
}
// The product is a new matrix before it is assigned, so m may be this matrix and the size may
// change.
IntMatrix& IntMatrix::operator*=(const IntMatrix& m) { return *this = elements::Product(*this, m); }

IntMatrix operator+(IntMatrix m) { return m; }
IntMatrix operator-(IntMatrix m) { return Mapped(std::move(m), std::negate()); }
// The compound operator returns a reference, which would be copied without the move.
IntMatrix operator+(IntMatrix a, const IntMatrix& b) { return std::move(a += b); }
IntMatrix operator-(IntMatrix a, const IntMatrix& b) { return std::move(a -= b); }
IntMatrix operator*(IntMatrix m, int x) { return std::move(m *= x); }
IntMatrix operator*(int x, IntMatrix m) { return std::move(m *= x); }
IntMatrix operator/(IntMatrix m, int x) { return std::move(m /= x); }

IntMatrix Product(const IntMatrix& a, const IntMatrix& b) { return elements::Product(a, b); }
IntMatrix Transpose(const IntMatrix& m) { return elements::Transposed(m); }
IntMatrix Diag(const IntMatrix& m) { return elements::Diagonal(m); }
IntMatrix Abs(IntMatrix m) {
  return Mapped(std::move(m), [](int x) { return std::abs(x); });
}
// Squares as a double because an int overflows from 46341 on; such results become the smallest
// integer.
IntMatrix Square(IntMatrix m) {
  return Mapped(std::move(m), [](int x) { return RoundDown(Square(static_cast<double>(x))); });
}
IntMatrix Times(IntMatrix a, const IntMatrix& b) { return std::move(Combine(a, b, std::multiplies())); }

// Adds up in an int, so each column's running total has to fit one.
IntMatrix ColSum(const IntMatrix& m) {
  return elements::OverColumns(m, [](auto column) { return std::accumulate(column.begin(), column.end(), 0); });
}
IntMatrix ColMax(const IntMatrix& m) { return elements::OverColumns(m, elements::BestOf(std::greater())); }
IntMatrix ColMin(const IntMatrix& m) { return elements::OverColumns(m, elements::BestOf(std::less())); }

// Sorts all elements as one list in storage order, not each column: [3,1;2,0] becomes [0,2;1,3].
IntMatrix Sort(IntMatrix m) {
  std::ranges::sort(m);
  return m;
}

// The end is included when a step lands on it: 1, 3, 9 gives 1, 4, 7. The difference is taken in
// 64 bits since it may not fit an int. A step of 0 gives no elements.
IntMatrix Range(int start, int step, int end) {
  const std::int64_t last = step == 0 ? -1 : (std::int64_t{end} - start) / step;
  IntMatrix range(static_cast<int>(std::max<std::int64_t>(last, -1) + 1));
  for (int i = 0; i < range.numel(); ++i) range[i] = start + i * step;
  return range;
}

}  // namespace math
