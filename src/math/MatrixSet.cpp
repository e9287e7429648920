/*
 * Fills, reads and prints sets of matrices for both element types. The template bodies stand here
 * and not in the header, so the set works for just the two types instantiated below. Reading
 * gathers the matrices in a local vector and hands them over at the end, with the state of the
 * stream carrying errors from step to step.
 */
#include "math/MatrixSet.h"

#include <iostream>
#include <type_traits>
#include <utility>

#include "math/Elements.h"
#include "math/StreamToken.h"

namespace math {

// Needs one column of m for each matrix. Sizes are checked as the loop goes, so matrices before
// the one that does not fit have already been changed.
template <typename Matrix>
bool MatrixSet<Matrix>::disperse(const Matrix& m, int col) {
  if (count() != m.cols()) return false;
  for (int i = 0; i < count(); ++i) {
    Matrix& matrix = (*this)(i);
    if (matrix.rows() != m.rows() || col < 0 || col >= matrix.cols()) return false;
    std::ranges::copy(elements::Column(m, i), elements::Column(matrix, col).begin());
  }
  return true;
}

template <typename Matrix>
bool MatrixSet<Matrix>::read(std::istream& is) {
  // The largest sets that other programs read from the same files.
  constexpr bool isFloating = std::is_same_v<Matrix, FltMatrix>;
  constexpr std::size_t limit = isFloating ? 1792 : 10'000'000;

  // A stream that is already bad leaves the set as it was; a failure after this point leaves it
  // empty.
  if (!is.good()) return false;
  clear();
  std::vector<Matrix> matrices;
  bool isWellFormed = true;
  is >> StreamToken('[');
  // Looking for the closing bracket first lets "[]" be read as an empty set.
  for (bool more = !LookAhead(is, ']'); more && is.good();) {
    matrices.emplace_back(is);
    if (matrices.size() > limit) is.setstate(std::ios::failbit);
    if (!is.good()) break;
    more = LookAhead(is, ';');
    if (more) {
      is >> StreamToken(';');
    } else if (!LookAhead(is, ']')) {
      // Floating-point matrices without a ";" between them are still read, though the answer is false.
      isWellFormed = false;
      // Goes on to the next matrix as if the ";" had been there; for integers the fail bit ends
      // the loop.
      more = isFloating;
      if (!isFloating) is.setstate(std::ios::failbit);
    }
  }
  is >> StreamToken(']');
  if (!is.good()) return false;
  // Also reached when a ";" was missing between floating-point matrices, so a false answer can
  // come with a filled set.
  m_matrices = std::move(matrices);
  return isWellFormed;
}

template <typename Matrix>
void MatrixSet<Matrix>::print(std::ostream& os) const {
  // A width holds for the next output only and would be spent on the bracket, so it is taken off
  // and set again for each matrix.
  const auto width = os.width(0);
  os << '[';
  for (int i = 0; i < count(); ++i) {
    if (i > 0) os << ";\n ";
    os.width(width);
    os << (*this)(i);
  }
  os << ']';
}

// Another matrix type needs a line of its own here, or its users will not link.
template class MatrixSet<FltMatrix>;
template class MatrixSet<IntMatrix>;

bool FltMatrixSet::SetMatrix(const FltMatrix& a, int elemIndex) {
  constexpr auto name = "Error FltMatrixSet::SetMatrix(const FltMatrix& A, LONGI int elemIndex) : ";
  if (elemIndex < 0 || elemIndex >= count()) {
    std::cerr << "elemIndex=" << elemIndex << '\n' << name << "illegal argument elemIndex\n";
    return false;
  }
  FltMatrix& matrix = (*this)(elemIndex);
  // Compares the sizes before the assignment, so that matrices in the set keep their shape.
  if (a.rows() != matrix.rows() || a.cols() != matrix.cols()) {
    std::cerr << name << "illegal size for argument A\n";
    return false;
  }
  matrix = a;
  return true;
}

// Drops the answer of read: a missing ";" does not show in the stream here, though it does for
// integer sets.
std::istream& operator>>(std::istream& is, MatrixSet<FltMatrix>& set) {
  set.read(is);
  return is;
}

std::istream& operator>>(std::istream& is, IntMatrixSet& set) {
  set.read(is);
  return is;
}

std::ostream& operator<<(std::ostream& os, const MatrixSet<FltMatrix>& set) {
  set.print(os);
  return os;
}

std::ostream& operator<<(std::ostream& os, const IntMatrixSet& set) {
  set.print(os);
  return os;
}

}  // namespace math
