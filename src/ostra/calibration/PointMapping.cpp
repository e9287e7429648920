/*
 * Applies the virtual operations on one point to whole arrays, column by column and in place. Each
 * column is copied into a Point, changed by the mapping and written back, and its flag is stored
 * if flags are wanted.
 */
#include "ostra/calibration/PointMapping.h"

namespace {

using Point = PointMapping::Point;

Point GetColumn(const math::VectorArray& points, int j) {
  return {points(0, j), points(1, j), points(2, j), points(3, j)};
}

void ChangeColumns(math::VectorArray& columns, auto change) {
  for (int j = 0; j < columns.cols(); ++j) {
    Point column = GetColumn(columns, j);
    change(j, column);
    // Writes four values onward from row 0, so the array needs four rows, stored column after
    // column.
    std::ranges::copy(column, &columns(0, j));
  }
}

void MapColumns(math::VectorArray& points, math::IntMatrix* flags, auto map) {
  if (flags) flags->resize(points.cols(), 1);
  ChangeColumns(points, [&](int j, Point& point) {
    const PointMapping::Flag flag = map(point);
    if (flags) (*flags)[j] = flag;
  });
}

}  // namespace

void PointMapping::Map(math::VectorArray& points, math::IntMatrix* flags, double tolerance) const {
  MapColumns(points, flags, [&](Point& point) { return MapPoint(point, tolerance); });
}

void PointMapping::InverseMap(math::VectorArray& points, math::IntMatrix* flags) const {
  MapColumns(points, flags, [&](Point& point) { return InverseMapPoint(point); });
}

void PointMapping::MapDirections(const math::VectorArray& points, math::VectorArray& directions) const {
  // The loop runs over the directions, so there must be at least as many points.
  ChangeColumns(directions, [&](int j, Point& direction) { MapDirection(GetColumn(points, j), direction); });
}

void PointMapping::InverseMapDirections(const math::VectorArray& points, math::VectorArray& directions) const {
  ChangeColumns(directions, [&](int j, Point& direction) { InverseMapDirection(GetColumn(points, j), direction); });
}
