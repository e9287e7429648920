#pragma once

#include <cassert>
#include <cstddef>
#include <cstdint>
#include <iosfwd>
#include <vector>

namespace math {

class FltMatrix;

// A matrix of 32-bit integers, stored column by column. Unlike an FltMatrix it keeps its size when it has no
// elements. Sizes and indices are the caller's duty; debug builds assert them.
class IntMatrix {
 public:
  IntMatrix() = default;
  explicit IntMatrix(int n) : IntMatrix(n, 1) {}
  IntMatrix(int rows, int cols) { resize(rows, cols); }
  IntMatrix(const IntMatrix& m) = default;
  IntMatrix(IntMatrix&& m) noexcept { swap(m); }
  IntMatrix(const IntMatrix& m, int col);
  explicit IntMatrix(const FltMatrix& m) { *this = m; }  // every element is rounded down
  IntMatrix(const FltMatrix& m, int col);
  explicit IntMatrix(std::istream& is) { read(is); }

  IntMatrix& operator=(const IntMatrix& m) = default;
  IntMatrix& operator=(IntMatrix&& m) noexcept;
  IntMatrix& operator=(const FltMatrix& m);
  void swap(IntMatrix& m) noexcept;
  void resize(int rows, int cols);
  void clear() { resize(0, 0); }

  int rows() const { return m_rows; }
  int cols() const { return m_cols; }
  int numel() const { return m_rows * m_cols; }
  std::int32_t* begin() { return m_elements.data(); }
  std::int32_t* end() { return begin() + numel(); }
  const std::int32_t* begin() const { return m_elements.data(); }
  const std::int32_t* end() const { return begin() + numel(); }

  std::int32_t& operator()(int row, int col) { return m_elements[index(row, col)]; }
  const std::int32_t& operator()(int row, int col) const { return m_elements[index(row, col)]; }
  std::int32_t& operator[](int n) { return m_elements[static_cast<std::size_t>(n)]; }
  const std::int32_t& operator[](int n) const { return m_elements[static_cast<std::size_t>(n)]; }

  // Last rows and columns are inclusive; what lies beyond the matrix is left out.
  IntMatrix submatrix(int firstRow, int lastRow, int firstCol, int lastCol) const;
  IntMatrix submatrix(int first, int last) const { return submatrix(first, last, 0, 0); }
  void insert(int row, int col, const IntMatrix& m);
  void insert(int row, const IntMatrix& m) { insert(row, 0, m); }
  void moverow(int from, int to);
  void movecol(int from, int to);
  void swaprow(int a, int b);
  void swapcol(int a, int b);

  bool operator==(const IntMatrix& m) const = default;
  IntMatrix& operator+=(const IntMatrix& m);
  IntMatrix& operator-=(const IntMatrix& m);
  IntMatrix& operator*=(int x);
  IntMatrix& operator/=(int x);
  IntMatrix& operator*=(const IntMatrix& m);  // the matrix product

  // "[1,2;3,4]". False and 0 x 0 when the text is no matrix.
  bool read(std::istream& is);
  void print(std::ostream& os) const;

  // The size, then one element a line.
  bool load(std::istream& is);
  bool save(std::ostream& os) const;

 private:
  std::size_t index(int row, int col) const {
    assert(row >= 0 && row < m_rows && col >= 0 && col < m_cols);
    return static_cast<std::size_t>(col) * static_cast<std::size_t>(m_rows) + static_cast<std::size_t>(row);
  }

  int m_rows = 0;
  int m_cols = 0;
  std::vector<std::int32_t> m_elements;
};

inline void swap(IntMatrix& a, IntMatrix& b) noexcept { a.swap(b); }

std::istream& operator>>(std::istream& is, IntMatrix& m);
std::ostream& operator<<(std::ostream& os, const IntMatrix& m);

IntMatrix operator+(IntMatrix m);
IntMatrix operator-(IntMatrix m);
IntMatrix operator+(IntMatrix a, const IntMatrix& b);
IntMatrix operator-(IntMatrix a, const IntMatrix& b);
IntMatrix operator*(IntMatrix m, int x);
IntMatrix operator*(int x, IntMatrix m);
IntMatrix operator/(IntMatrix m, int x);

IntMatrix Product(const IntMatrix& a, const IntMatrix& b);
IntMatrix Transpose(const IntMatrix& m);
IntMatrix Diag(const IntMatrix& m);
IntMatrix Abs(IntMatrix m);
IntMatrix Square(IntMatrix m);
IntMatrix Times(IntMatrix a, const IntMatrix& b);
IntMatrix ColSum(const IntMatrix& m);
IntMatrix ColMax(const IntMatrix& m);
IntMatrix ColMin(const IntMatrix& m);
IntMatrix Sort(IntMatrix m);
IntMatrix Range(int start, int step, int end);

}  // namespace math
