/*
 * Supplies the loops for copying, multiplying and reducing matrices, as templates over the matrix
 * type. They rest on storage that runs column by column: Column gives a view of one column without
 * copying, so writing through it changes the matrix, and the view lasts only as long as that
 * storage. Block operations clip what reaches past the last row or column, but expect starting
 * indices that are not negative.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

// What FltMatrix and IntMatrix do alike, whatever their elements are.
namespace math::elements {

template <typename Matrix>
auto Column(Matrix& m, int col) {
  // In a matrix of 3 rows, column 2 starts at element 6. Widening before the multiplication keeps
  // large offsets from overflowing an int.
  return std::span(m.begin() + static_cast<std::ptrdiff_t>(col) * m.rows(), static_cast<std::size_t>(m.rows()));
}

inline double Dot(std::span<const double> a, std::span<const double> b) {
  double sum = 0;
  // The length of a decides, so b must be at least as long.
  for (std::size_t i = 0; i < a.size(); ++i) sum += a[i] * b[i];
  return sum;
}

inline void AddScaled(double factor, std::span<const double> a, std::span<double> sum) {
  for (std::size_t i = 0; i < a.size(); ++i) sum[i] += factor * a[i];
}

template <typename Matrix>
Matrix Submatrix(const Matrix& m, int firstRow, int lastRow, int firstCol, int lastCol) {
  // Last indices are inclusive and may be too large: of 4 rows, first 2 and last 9 give 2 rows. A
  // last index below the first gives an empty matrix.
  const int rows = std::min(lastRow, m.rows() - 1) - firstRow + 1;
  const int cols = std::min(lastCol, m.cols() - 1) - firstCol + 1;
  if (rows <= 0 || cols <= 0) return Matrix(0, 0);
  Matrix block(rows, cols);
  for (int c = 0; c < cols; ++c) std::copy_n(&m(firstRow, firstCol + c), rows, &block(0, c));
  return block;
}

template <typename Matrix>
void Insert(Matrix& into, int row, int col, const Matrix& m) {
  const int rows = std::min(m.rows(), into.rows() - row);
  const int cols = std::min(m.cols(), into.cols() - col);
  // Without rows, &m(0, c) would name an element that does not exist; without columns the loop
  // does not run anyway.
  if (rows <= 0) return;
  for (int c = 0; c < cols; ++c) std::copy_n(&m(0, c), rows, &into(row, col + c));
}

template <typename Matrix>
void CopyRow(Matrix& m, int from, int to) {
  for (int c = 0; c < m.cols(); ++c) m(to, c) = m(from, c);
}

template <typename Matrix>
void CopyColumn(Matrix& m, int from, int to) {
  // std::ranges::copy does not allow its output to start inside its source, so copying a column
  // onto itself is skipped.
  if (from != to) std::ranges::copy(Column(m, from), Column(m, to).begin());
}

template <typename Matrix>
void SwapRows(Matrix& m, int a, int b) {
  for (int c = 0; c < m.cols(); ++c) std::swap(m(a, c), m(b, c));
}

template <typename Matrix>
void SwapColumns(Matrix& m, int a, int b) {
  if (a != b) std::ranges::swap_ranges(Column(m, a), Column(m, b));
}

template <typename Matrix>
Matrix Product(const Matrix& a, const Matrix& b) {
  Matrix product(a.rows(), b.cols());
  // The products are accumulated, so the sums must start at zero.
  std::ranges::fill(product, 0);
  for (int j = 0; j < product.cols(); ++j) {
    const auto sums = Column(product, j);
    for (int k = 0; k < b.rows(); ++k) {
      const auto factor = b(k, j);
      // Adds column k of a, weighted by b(k, j), to column j, so the inner loop runs through
      // adjacent elements. The columns of a must match the rows of b.
      std::ranges::transform(sums, Column(a, k), sums.begin(), [factor](auto sum, auto x) { return sum + x * factor; });
    }
  }
  return product;
}

template <typename Matrix>
Matrix Transposed(const Matrix& m) {
  Matrix transposed(m.cols(), m.rows());
  for (int c = 0; c < m.cols(); ++c)
    for (int r = 0; r < m.rows(); ++r) transposed(c, r) = m(r, c);
  return transposed;
}

template <typename Matrix>
Matrix Diagonal(const Matrix& m) {
  const int n = m.numel();
  // A row or column of 3 becomes a 3 x 3 diagonal matrix, while a 2 x 3 matrix yields its diagonal
  // as a column of 2. A 1 x 1 matrix takes the first way and keeps its value.
  if (n > 0 && (m.rows() == 1 || m.cols() == 1)) {
    Matrix square(n, n);
    std::ranges::fill(square, 0);
    for (int i = 0; i < n; ++i) square(i, i) = m[i];
    return square;
  }
  Matrix column(std::min(m.rows(), m.cols()), 1);
  for (int i = 0; i < column.numel(); ++i) column[i] = m(i, i);
  return column;
}

// A row of what `reduce` makes of each column; nothing when the columns are empty.
template <typename Matrix, typename Reduce>
Matrix OverColumns(const Matrix& m, Reduce reduce) {
  // The reductions from BestOf dereference an element, so empty columns must not reach them.
  if (m.rows() == 0) return Matrix(0, 0);
  Matrix row(1, m.cols());
  for (int c = 0; c < m.cols(); ++c) row[c] = reduce(Column(m, c));
  return row;
}

// Compares without sign, but Best still delivers the element itself: of 3 and -5 it picks -5.
constexpr auto largerMagnitude = [](double a, double b) { return std::abs(a) > std::abs(b); };

// The first of the best elements. Elements may be NaN, so std::max_element is no help: it needs an order, and NaN has
// none.
template <typename Elements, typename Better>
auto Best(const Elements& elements, Better better) {
  auto best = elements.begin();
  // A strict comparison keeps the first of equals. Comparisons with NaN are false, so a NaN
  // further on is passed over. Empty input returns end().
  for (auto i = elements.begin(); i != elements.end(); ++i)
    if (better(*i, *best)) best = i;
  return best;
}

template <typename Better>
auto BestOf(Better better) {
  // Captured by value, because the returned function outlives this parameter.
  return [better](auto column) { return *Best(column, better); };
}

}  // namespace math::elements
