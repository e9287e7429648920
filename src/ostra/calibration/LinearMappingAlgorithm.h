/*
 * Declares the linear mapping that stands alone or supplies a grid with its image matrix and
 * inverse.
 */
#pragma once

#include "ostra/calibration/PointMapping.h"

// Multiplies by a 4 x 4 matrix; backwards, by its pseudo-inverse.
class ZLinearMappingAlgorithm final : public PointMapping {
 public:
  ZLinearMappingAlgorithm() = default;
  explicit ZLinearMappingAlgorithm(const math::FltMatrix& matrix);  // of finite numbers

  const math::FltMatrix& GetMatrix() const { return m_matrix; }
  const math::FltMatrix& GetInverse() const { return m_inverse; }
  // False for a rank below 4, where GetInverse is merely a pseudo-inverse.
  bool IsRegular() const { return m_isRegular; }

  Flag MapPoint(Point& point, double tolerance) const override;
  Flag InverseMapPoint(Point& point) const override;

 private:
  // m_inverse copies m_matrix, so it must be declared after it.
  math::FltMatrix m_matrix = math::Eye(4, 4), m_inverse = m_matrix;
  bool m_isRegular = true;
};

bool IsFinite(const math::FltMatrix& matrix);
