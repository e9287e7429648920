/*
 * Manages the storage of a dense matrix and computes on it. Element by element operations run
 * through Map, which sizes the target and then writes straight into it. Products, transposes and
 * column results are instead built by the elements helpers and assigned afterwards. The same span
 * reductions serve whole matrices and single columns, so both follow one definition. Storage moves
 * between the inside buffer and the heap, and the element count alone decides which is in use.
 */
#include "math/FltMatrix.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>
#include <numeric>
#include <span>
#include <utility>

#include "math/Elements.h"
#include "math/IntMatrix.h"
#include "math/Numeric.h"

namespace math {
namespace {

template <typename F>
FltMatrix& Map(FltMatrix& result, const FltMatrix& m, F f) {
  // When result is m itself the resize changes nothing, and transform may write over the element
  // it has just read, so in-place calls need no copy.
  result.resize(m);
  std::transform(m.begin(), m.end(), result.begin(), f);
  return result;
}

template <typename F>
FltMatrix& Map(FltMatrix& result, const FltMatrix& a, const FltMatrix& b, F f) {
  // Equal shapes also make aliasing work: a result that is a or b already has the right size, so
  // resize leaves its contents alone.
  assert(a.rows() == b.rows() && a.cols() == b.cols());
  result.resize(a);
  std::transform(a.begin(), a.end(), b.begin(), result.begin(), f);
  return result;
}

double Sum(std::span<const double> x) { return std::accumulate(x.begin(), x.end(), 0.0); }
// No elements give 0 / 0, a NaN, while their Sum is 0.
double Mean(std::span<const double> x) { return Sum(x) / static_cast<double>(x.size()); }

double SumOfSquares(std::span<const double> x, double mean = 0) {
  double sum = 0;
  for (const double element : x) sum += Square(element - mean);
  return sum;
}

double Rms(std::span<const double> x) { return std::sqrt(SumOfSquares(x) / static_cast<double>(x.size())); }
// For 1 and 3 the mean is 2, the squared deviations add up to 2, and the result is sqrt(2 / 2) =
// 1.
double Std(std::span<const double> x) { return std::sqrt(SumOfSquares(x, Mean(x)) / static_cast<double>(x.size())); }

}  // namespace

FltMatrix::FltMatrix(const IntMatrix& m) { *this = m; }
FltMatrix::FltMatrix(std::istream& is) { read(is); }

FltMatrix& FltMatrix::operator=(const FltMatrix& m) {
  if (this == &m) return *this;
  resize(m);
  // resize turns an empty shape into 0 x 0; this restores one such as 0 x 3, and changes nothing
  // when there are elements.
  reshape(m.m_rows, m.m_cols);
  std::copy(m.begin(), m.end(), begin());
  return *this;
}

FltMatrix& FltMatrix::operator=(FltMatrix&& m) noexcept {
  if (this == &m) return *this;
  m_rows = std::exchange(m.m_rows, 0);
  m_cols = std::exchange(m.m_cols, 0);
  m_heap = std::move(m.m_heap);
  // numel() must already be the new count here. Without a heap block the elements lie in m itself
  // and have to be copied; a heap block just changes owner.
  if (!m_heap) std::copy_n(m.m_inside, numel(), m_inside);
  return *this;
}

FltMatrix& FltMatrix::operator=(const IntMatrix& m) {
  resize(m.rows(), m.cols());
  std::ranges::copy(m, begin());
  return *this;
}

void FltMatrix::swap(FltMatrix& m) noexcept {
  FltMatrix other = std::move(m);
  m = std::move(*this);
  *this = std::move(other);
}

// Must run before resize stores the new sizes, because numel() here is the old count. A heap block
// is kept when the count is the same, so going from 4 x 6 to 6 x 4 keeps the contents; at 16 or
// fewer the block is dropped and nothing is copied back.
void FltMatrix::allocate(std::size_t count) {
  if (count <= inside)
    m_heap.reset();
  else if (count != static_cast<std::size_t>(numel()))
    m_heap = std::make_unique_for_overwrite<double[]>(count);
}

FltMatrix FltMatrix::submatrix(int firstRow, int lastRow, int firstCol, int lastCol) const {
  return elements::Submatrix(*this, firstRow, lastRow, firstCol, lastCol);
}

void FltMatrix::setsubmatrix(int row, int col, const FltMatrix& m) { elements::Insert(*this, row, col, m); }
void FltMatrix::moverow(int from, int to) { elements::CopyRow(*this, from, to); }
void FltMatrix::movecol(int from, int to) { elements::CopyColumn(*this, from, to); }
void FltMatrix::swaprow(int a, int b) { elements::SwapRows(*this, a, b); }
void FltMatrix::swapcol(int a, int b) { elements::SwapColumns(*this, a, b); }

void FltMatrix::negaterow(int row) {
  // Zeros change sign too: 0 becomes -0, which operator== tells apart.
  for (int c = 0; c < m_cols; ++c) (*this)(row, c) = -(*this)(row, c);
}

void FltMatrix::negatecol(int col) {
  for (double& x : elements::Column(*this, col)) x = -x;
}

FltMatrix& FltMatrix::fill(double x) {
  std::fill(begin(), end(), x);
  return *this;
}

FltMatrix& FltMatrix::eye() {
  zeros();
  for (int i = 0; i < std::min(m_rows, m_cols); ++i) (*this)(i, i) = 1;
  return *this;
}

FltMatrix& FltMatrix::randn() {
  std::generate(begin(), end(), RandomNormal);
  return *this;
}

FltMatrix& FltMatrix::abs(const FltMatrix& m) {
  return Map(*this, m, [](double x) { return std::fabs(x); });
}
FltMatrix& FltMatrix::negate(const FltMatrix& m) { return Map(*this, m, std::negate()); }
FltMatrix& FltMatrix::floor(const FltMatrix& m) {
  return Map(*this, m, [](double x) { return std::floor(x); });
}
FltMatrix& FltMatrix::ceil(const FltMatrix& m) {
  return Map(*this, m, [](double x) { return std::ceil(x); });
}
FltMatrix& FltMatrix::round(const FltMatrix& m) {
  return Map(*this, m, [](double x) { return math::Round(x); });
}
FltMatrix& FltMatrix::square(const FltMatrix& m) {
  return Map(*this, m, [](double x) { return x * x; });
}
FltMatrix& FltMatrix::sqrt(const FltMatrix& m) {
  return Map(*this, m, [](double x) { return std::sqrt(x); });
}
FltMatrix& FltMatrix::scale(const FltMatrix& m, double x) {
  return Map(*this, m, [x](double element) { return x * element; });
}
FltMatrix& FltMatrix::times(const FltMatrix& a, const FltMatrix& b) { return Map(*this, a, b, std::multiplies()); }
FltMatrix& FltMatrix::rdivide(const FltMatrix& a, const FltMatrix& b) { return Map(*this, a, b, std::divides()); }
FltMatrix& FltMatrix::plus(const FltMatrix& a, const FltMatrix& b) { return Map(*this, a, b, std::plus()); }
FltMatrix& FltMatrix::minus(const FltMatrix& a, const FltMatrix& b) { return Map(*this, a, b, std::minus()); }
FltMatrix& FltMatrix::max(const FltMatrix& a, const FltMatrix& b) {
  // A tie or a NaN on either side makes the test false and leaves the element of a: a NaN in a
  // stays, one in b is passed over.
  return Map(*this, a, b, [](double x, double y) { return y > x ? y : x; });
}
FltMatrix& FltMatrix::min(const FltMatrix& a, const FltMatrix& b) {
  return Map(*this, a, b, [](double x, double y) { return y < x ? y : x; });
}
FltMatrix& FltMatrix::absmax(const FltMatrix& a, const FltMatrix& b) {
  // Here a tie or a NaN takes the element of b: -2 and 2 give 2, while -3 and 2 give -3.
  return Map(*this, a, b, [](double x, double y) { return std::fabs(y) < std::fabs(x) ? x : y; });
}

FltMatrix& FltMatrix::operator+=(const FltMatrix& b) { return plus(*this, b); }
FltMatrix& FltMatrix::operator-=(const FltMatrix& b) { return minus(*this, b); }
FltMatrix& FltMatrix::operator*=(double x) { return scale(*this, x); }
FltMatrix& FltMatrix::operator/=(double x) {
  for (double& element : *this) element /= x;
  return *this;
}
FltMatrix& FltMatrix::operator*=(const FltMatrix& m) { return mtimes(*this, m); }

FltMatrix& FltMatrix::mtimes(const FltMatrix& a, const FltMatrix& b) { return *this = elements::Product(a, b); }

FltMatrix& FltMatrix::transpose(const FltMatrix& m) {
  // A vector's elements lie in the same order as a row or as a column, so in place only the counts
  // change: 1 x 5 becomes 5 x 1.
  if (this == &m && (m_rows == 1 || m_cols == 1))
    std::swap(m_rows, m_cols);
  else
    *this = elements::Transposed(m);
  return *this;
}

FltMatrix& FltMatrix::diag(const FltMatrix& m) { return *this = elements::Diagonal(m); }

double FltMatrix::sum() const { return Sum(*this); }
double FltMatrix::mean() const { return Mean(*this); }
double FltMatrix::std() const { return Std(*this); }
double FltMatrix::rms() const { return Rms(*this); }
double FltMatrix::norm() const { return std::sqrt(SumOfSquares(*this)); }

double FltMatrix::trace() const {
  double sum = 0;
  for (int i = 0; i < std::min(m_rows, m_cols); ++i) sum += (*this)(i, i);
  return sum;
}

FltMatrix& FltMatrix::colsum(const FltMatrix& m) { return *this = elements::OverColumns(m, Sum); }
FltMatrix& FltMatrix::colmean(const FltMatrix& m) { return *this = elements::OverColumns(m, Mean); }
FltMatrix& FltMatrix::colstd(const FltMatrix& m) { return *this = elements::OverColumns(m, Std); }
FltMatrix& FltMatrix::colrms(const FltMatrix& m) { return *this = elements::OverColumns(m, Rms); }
FltMatrix& FltMatrix::colmax(const FltMatrix& m) {
  return *this = elements::OverColumns(m, elements::BestOf(std::greater()));
}
FltMatrix& FltMatrix::colmin(const FltMatrix& m) {
  return *this = elements::OverColumns(m, elements::BestOf(std::less()));
}
FltMatrix& FltMatrix::colabsmax(const FltMatrix& m) {
  return *this = elements::OverColumns(m, elements::BestOf(elements::largerMagnitude));
}

bool FltMatrix::operator==(const FltMatrix& m) const {
  // Shapes are compared first, so that memcmp does not read past the smaller matrix.
  return m_rows == m.m_rows && m_cols == m.m_cols &&
         std::memcmp(data(), m.data(), sizeof(double) * static_cast<std::size_t>(numel())) == 0;
}

bool FltMatrix::equals(const FltMatrix& m, double tolerance) const {
  // The test is strict: a tolerance of 0 rejects even identical elements, and a NaN is never
  // within tolerance.
  return m_rows == m.m_rows && m_cols == m.m_cols &&
         std::equal(begin(), end(), m.begin(), [=](double a, double b) { return std::fabs(a - b) < tolerance; });
}

}  // namespace math
