#pragma once

#include <cassert>
#include <cstddef>
#include <cstdio>
#include <iosfwd>
#include <memory>
#include <string>

namespace math {

class IntMatrix;

// A dense matrix of doubles, stored column by column. Up to 16 elements live inside the object, so that vectors,
// frames and the values that carry them never touch the heap. A matrix without elements is 0 x 0.
// Sizes and indices are the caller's duty; debug builds assert them. Any operand may be the matrix itself.
class FltMatrix {
 public:
  FltMatrix() = default;
  FltMatrix(int rows, int cols) { resize(rows, cols); }  // contents undefined
  FltMatrix(const FltMatrix& m) { *this = m; }
  FltMatrix(FltMatrix&& m) noexcept { *this = std::move(m); }
  explicit FltMatrix(const IntMatrix& m);
  explicit FltMatrix(std::istream& is);
  virtual ~FltMatrix() = default;

  FltMatrix& operator=(const FltMatrix& m);
  FltMatrix& operator=(FltMatrix&& m) noexcept;  // leaves m 0 x 0
  FltMatrix& operator=(const IntMatrix& m);
  void swap(FltMatrix& m) noexcept;

  int rows() const { return m_rows; }
  int cols() const { return m_cols; }
  int numel() const { return m_rows * m_cols; }
  double* data() { return m_heap ? m_heap.get() : m_inside; }
  const double* data() const { return m_heap ? m_heap.get() : m_inside; }
  double* begin() { return data(); }
  double* end() { return data() + numel(); }
  const double* begin() const { return data(); }
  const double* end() const { return data() + numel(); }

  double& operator()(int row, int col) { return data()[index(row, col)]; }
  const double& operator()(int row, int col) const { return data()[index(row, col)]; }
  double& operator[](int n) { return data()[index(n)]; }
  const double& operator[](int n) const { return data()[index(n)]; }

  // Keeps the contents when the size stays; otherwise they are undefined.
  FltMatrix& resize(int rows, int cols);
  FltMatrix& resize(const FltMatrix& m) { return resize(m.m_rows, m.m_cols); }

  // Blocks. Last rows and columns are inclusive; what lies beyond the matrix is left out.
  FltMatrix submatrix(int firstRow, int lastRow, int firstCol, int lastCol) const;
  void setsubmatrix(int row, int col, const FltMatrix& m);
  void setcolumn(int col, const FltMatrix& m) { setsubmatrix(0, col, m); }
  void moverow(int from, int to);
  void movecol(int from, int to);
  void swaprow(int a, int b);
  void swapcol(int a, int b);
  void negaterow(int row);
  void negatecol(int col);

  FltMatrix& fill(double x);
  FltMatrix& zeros() { return fill(0); }
  FltMatrix& zeros(int rows, int cols) { return resize(rows, cols).zeros(); }
  FltMatrix& ones(int rows, int cols) { return resize(rows, cols).fill(1); }
  FltMatrix& eye();
  FltMatrix& eye(int rows, int cols) { return resize(rows, cols).eye(); }
  FltMatrix& randn();
  FltMatrix& randn(int rows, int cols) { return resize(rows, cols).randn(); }

  // Element by element: this becomes f(m) or f(a, b); without the first operand, f of itself.
  FltMatrix& abs(const FltMatrix& m);
  FltMatrix& negate(const FltMatrix& m);
  FltMatrix& floor(const FltMatrix& m);
  FltMatrix& ceil(const FltMatrix& m);
  FltMatrix& round(const FltMatrix& m);
  FltMatrix& square(const FltMatrix& m);
  FltMatrix& sqrt(const FltMatrix& m);
  FltMatrix& scale(const FltMatrix& m, double x);
  FltMatrix& times(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& rdivide(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& plus(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& minus(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& max(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& min(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& absmax(const FltMatrix& a, const FltMatrix& b);  // the one of larger magnitude, with its sign

  FltMatrix& abs() { return abs(*this); }
  FltMatrix& negate() { return negate(*this); }
  FltMatrix& floor() { return floor(*this); }
  FltMatrix& ceil() { return ceil(*this); }
  FltMatrix& round() { return round(*this); }
  FltMatrix& square() { return square(*this); }
  FltMatrix& sqrt() { return sqrt(*this); }
  FltMatrix& times(const FltMatrix& b) { return times(*this, b); }
  FltMatrix& rdivide(const FltMatrix& b) { return rdivide(*this, b); }
  FltMatrix& operator+=(const FltMatrix& b);
  FltMatrix& operator-=(const FltMatrix& b);
  FltMatrix& operator*=(double x);
  FltMatrix& operator/=(double x);

  // Products, and quotients by the pseudo-inverse: a b, b / a (solves x a = b) and a \ b (solves a x = b).
  FltMatrix& mtimes(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& mrdivide(const FltMatrix& b, const FltMatrix& a);
  FltMatrix& mldivide(const FltMatrix& a, const FltMatrix& b);
  FltMatrix& mldivide(const FltMatrix& b) { return mldivide(*this, b); }
  FltMatrix& operator*=(const FltMatrix& m);
  FltMatrix& operator/=(const FltMatrix& a);
  FltMatrix solve(const FltMatrix& b) const;  // this \ b

  FltMatrix& transpose(const FltMatrix& m);
  FltMatrix& transpose() { return transpose(*this); }
  // A vector becomes a diagonal matrix, any other matrix the column of its diagonal.
  FltMatrix& diag(const FltMatrix& m);
  FltMatrix& diag() { return diag(*this); }

  // Over all elements. Deviations are those of the whole population: divided by n, not by n - 1.
  double sum() const;
  double mean() const;
  double std() const;
  double rms() const;
  double norm() const;
  double trace() const;

  // Over each column: a row of results. Of equal elements the first is taken.
  FltMatrix& colsum(const FltMatrix& m);
  FltMatrix& colmax(const FltMatrix& m);
  FltMatrix& colmin(const FltMatrix& m);
  FltMatrix& colabsmax(const FltMatrix& m);
  FltMatrix& colmean(const FltMatrix& m);
  FltMatrix& colstd(const FltMatrix& m);
  FltMatrix& colrms(const FltMatrix& m);
  FltMatrix& colsum() { return colsum(*this); }
  FltMatrix& colmax() { return colmax(*this); }
  FltMatrix& colmin() { return colmin(*this); }
  FltMatrix& colabsmax() { return colabsmax(*this); }
  FltMatrix& colmean() { return colmean(*this); }
  FltMatrix& colstd() { return colstd(*this); }
  FltMatrix& colrms() { return colrms(*this); }

  bool operator==(const FltMatrix& m) const;  // bit by bit: 0 and -0 differ, a NaN equals itself
  bool equals(const FltMatrix& m, double tolerance) const;

  // "[1, 2; 3, 4]", with the stream's width, precision and format. False and failbit when the text is no matrix; it
  // then holds the complete rows that were read.
  bool read(std::istream& is);
  void print(std::ostream& os) const;

  // One record of a Level 4 MAT-file.
  bool savemat(std::FILE* file, const char* name) const;
  bool loadmat(std::FILE* file, std::string& name);

 protected:
  // Another shape of the same elements. Only so can a matrix without elements be other than 0 x 0.
  void reshape(int rows, int cols) {
    assert(rows * cols == numel());
    m_rows = rows;
    m_cols = cols;
  }

 private:
  static constexpr std::size_t inside = 16;

  void allocate(std::size_t count);
  std::size_t index(int n) const {
    assert(n >= 0 && n < numel());
    return static_cast<std::size_t>(n);
  }
  std::size_t index(int row, int col) const {
    assert(row >= 0 && row < m_rows && col >= 0 && col < m_cols);
    return static_cast<std::size_t>(col) * static_cast<std::size_t>(m_rows) + static_cast<std::size_t>(row);
  }

  int m_rows = 0;
  int m_cols = 0;
  std::unique_ptr<double[]> m_heap;  // set when there are more elements than fit inside
  double m_inside[inside];
};

// A name for the results of functions. They are moved, not copied.
using ReturnFltMatrix = FltMatrix;

inline FltMatrix& FltMatrix::resize(int rows, int cols) {
  assert(rows >= 0 && cols >= 0);
  if (rows == m_rows && cols == m_cols) return *this;
  const std::size_t count = static_cast<std::size_t>(rows) * static_cast<std::size_t>(cols);
  if (m_heap || count > inside) allocate(count);
  m_rows = count ? rows : 0;
  m_cols = count ? cols : 0;
  return *this;
}

inline void swap(FltMatrix& a, FltMatrix& b) noexcept { a.swap(b); }

std::istream& operator>>(std::istream& is, FltMatrix& m);
std::ostream& operator<<(std::ostream& os, const FltMatrix& m);

FltMatrix Zeros(int rows, int cols);
FltMatrix Ones(int rows, int cols);
FltMatrix Eye(int rows, int cols);
FltMatrix Randn(int rows, int cols);

FltMatrix Abs(FltMatrix m);
FltMatrix Floor(FltMatrix m);
FltMatrix Ceil(FltMatrix m);
FltMatrix Round(FltMatrix m);
FltMatrix Square(FltMatrix m);
FltMatrix Sqrt(FltMatrix m);
FltMatrix Times(FltMatrix a, const FltMatrix& b);
FltMatrix RDivide(FltMatrix a, const FltMatrix& b);

FltMatrix operator+(FltMatrix m);
FltMatrix operator-(FltMatrix m);
FltMatrix operator+(FltMatrix a, const FltMatrix& b);
FltMatrix operator-(FltMatrix a, const FltMatrix& b);
FltMatrix operator*(FltMatrix m, double x);
FltMatrix operator*(double x, FltMatrix m);
FltMatrix operator/(FltMatrix m, double x);
FltMatrix operator*(const FltMatrix& a, const FltMatrix& b);
FltMatrix operator/(const FltMatrix& b, const FltMatrix& a);

FltMatrix Transpose(const FltMatrix& m);
FltMatrix Diag(const FltMatrix& m);
FltMatrix ColSum(const FltMatrix& m);
FltMatrix ColMax(const FltMatrix& m);
FltMatrix ColMin(const FltMatrix& m);
FltMatrix ColAbsMax(const FltMatrix& m);
FltMatrix ColMean(const FltMatrix& m);
FltMatrix ColStd(const FltMatrix& m);
FltMatrix ColRms(const FltMatrix& m);

}  // namespace math
