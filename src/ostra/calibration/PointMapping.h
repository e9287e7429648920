#pragma once

#include <array>

#include "math/IntMatrix.h"
#include "math/VectorArray.h"

// A way from the coordinates that a camera reports to true ones, and back. Each subclass says what it does to one
// point; whole arrays are mapped in place, without any allocation. This class itself changes nothing.
class PointMapping {
 public:
  using Point = std::array<double, 4>;  // x, y, z, w

  // Where a point lies in the calibrated volume. One that is outside keeps its coordinates.
  enum Flag : std::int32_t { InMargin = -1, Outside = 0, Inside = 1 };
  static constexpr double margin = 0.5;  // in cells of a grid

  virtual ~PointMapping() = default;

  // If `flags` is not null, it gets a flag for each point.
  void Map(math::VectorArray& points, math::IntMatrix* flags, double tolerance = margin) const;
  void InverseMap(math::VectorArray& points, math::IntMatrix* flags) const;
  void Map(math::VectorArray& result, const math::VectorArray& points, math::IntMatrix* flags) const {
    Map(result = points, flags);
  }
  void InverseMap(math::VectorArray& result, const math::VectorArray& points, math::IntMatrix* flags) const {
    InverseMap(result = points, flags);
  }

  // Each direction is attached to the point in the same column.
  void MapDirections(const math::VectorArray& points, math::VectorArray& directions) const;
  void InverseMapDirections(const math::VectorArray& points, math::VectorArray& directions) const;

  virtual Flag MapPoint(Point& /*point*/, double /*tolerance*/) const { return Inside; }
  virtual Flag InverseMapPoint(Point& /*point*/) const { return Inside; }
  virtual void MapDirection(const Point& /*point*/, Point& /*direction*/) const {}
  virtual void InverseMapDirection(const Point& /*point*/, Point& /*direction*/) const {}
};

// A 4 x 4 matrix times a point.
inline PointMapping::Point Transformed(const math::FltMatrix& matrix, const PointMapping::Point& point) {
  const double* m = matrix.data();
  PointMapping::Point result;
  for (std::size_t i = 0; i < 4; ++i)
    result[i] = m[i] * point[0] + m[4 + i] * point[1] + m[8 + i] * point[2] + m[12 + i] * point[3];
  return result;
}
