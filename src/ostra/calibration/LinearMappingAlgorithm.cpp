/*
 * Applies an affine matrix to points in either direction; the constructor works out the inverse
 * once, so that mapping a point costs just one multiplication.
 */
#include "ostra/calibration/LinearMappingAlgorithm.h"

#include "math/Decompositions.h"

ZLinearMappingAlgorithm::ZLinearMappingAlgorithm(const math::FltMatrix& matrix) : m_matrix(matrix) {
  int rank = 0;
  m_inverse = math::PseudoInverse(matrix, rank, 0);
  // Sets the last row to exactly 0 0 0 1, whatever the pseudo-inverse gave.
  for (int j = 0; j < 4; ++j) m_inverse(3, j) = j == 3;
  m_isRegular = rank == 4;
}

PointMapping::Flag ZLinearMappingAlgorithm::MapPoint(Point& point, double) const {
  point = Transformed(m_matrix, point);
  return Inside;
}

PointMapping::Flag ZLinearMappingAlgorithm::InverseMapPoint(Point& point) const {
  point = Transformed(m_inverse, point);
  return Inside;
}

bool IsFinite(const math::FltMatrix& matrix) {
  return std::ranges::all_of(matrix, [](double element) { return std::isfinite(element); });
}
