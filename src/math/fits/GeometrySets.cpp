/*
 * Reads a set of plain matrices and turns each into an array with four rows.
 */
#include "math/fits/GeometrySets.h"

#include <istream>

namespace math {

bool VectorArraySet::read(std::istream& is) {
  FltMatrixSet matrices;
  if (!matrices.read(is)) return false;
  VectorArraySet result(matrices.count());
  for (int i = 0; i < matrices.count(); ++i) {
    FltMatrix& m = matrices(i);
    if (m.cols() == 4 && m.rows() > 4) m.transpose();
    // An empty matrix passes and becomes an array without columns.
    if (m.rows() != 4 && m.numel() > 0) {
      is.setstate(std::ios::failbit);
      return false;
    }
    result(i) = VectorArray(m);
  }
  *this = result;
  return true;
}

}  // namespace math
