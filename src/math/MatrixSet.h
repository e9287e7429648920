#pragma once

#include <iosfwd>
#include <vector>

#include "math/FltMatrix.h"
#include "math/IntMatrix.h"

namespace math {

// A fixed number of matrices, reached by index.
template <typename Matrix>
class MatrixSet {
 public:
  MatrixSet() = default;
  explicit MatrixSet(int n) : m_matrices(static_cast<std::size_t>(n)) {}
  MatrixSet(int n, int rows, int cols = 1) : m_matrices(static_cast<std::size_t>(n), Matrix(rows, cols)) {}
  explicit MatrixSet(std::istream& is) { read(is); }

  void clear() { m_matrices.clear(); }
  int count() const { return static_cast<int>(m_matrices.size()); }
  Matrix& operator()(int n) { return m_matrices[static_cast<std::size_t>(n)]; }
  const Matrix& operator()(int n) const { return m_matrices[static_cast<std::size_t>(n)]; }

  // Column i of m goes into column col of matrix i. False at the first matrix that it does not fit.
  bool disperse(const Matrix& m, int col);

  // "[[1, 2]; [3, 4]]"
  bool read(std::istream& is);
  void print(std::ostream& os) const;

 private:
  std::vector<Matrix> m_matrices;
};

using IntMatrixSet = MatrixSet<IntMatrix>;

class FltMatrixSet : public MatrixSet<FltMatrix> {
 public:
  using MatrixSet::MatrixSet;

  // Copies a into a matrix of the same size; says on standard error why it could not.
  bool SetMatrix(const FltMatrix& a, int elemIndex);
};

std::istream& operator>>(std::istream& is, MatrixSet<FltMatrix>& set);
std::istream& operator>>(std::istream& is, IntMatrixSet& set);
std::ostream& operator<<(std::ostream& os, const MatrixSet<FltMatrix>& set);
std::ostream& operator<<(std::ostream& os, const IntMatrixSet& set);

}  // namespace math
