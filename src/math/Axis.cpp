/*
 * Constructs and measures lines in space, each stored as a direction column and a point column.
 * The fourth components take part in the arithmetic: the difference of two points has w = 0, and a
 * point plus a multiple of a direction keeps w = 1. Distance and CommonPerpendicular branch on the
 * length of the cross product, which shrinks to zero as the directions become parallel. Any number
 * of axes are intersected by one least-squares solve, which also supplies the point of MeanAxis.
 */
#include "math/Axis.h"

#include <cmath>

#include "math/Decompositions.h"

namespace math {
namespace {

// The part of v that is perpendicular to the direction d, at length 1. False when that part is so short that it holds
// only rounding errors.
bool Perpendicular(const Vector& v, const Vector& d, Vector& result) {
  result = v - Dot(v, d) * d;
  const double length = Norm(result);
  result[3] = 0;
  // The division precedes the test, so after a false return the result is unusable and the caller
  // has to replace it.
  result /= length;
  // The limit is relative to v, so the unit of length does not matter. A zero v fails, since 0 > 0
  // is false.
  return length > 1e-9 * Norm(v);
}

}  // namespace

TAxis::TAxis(const Vector& direction, const Vector& point) : VectorArray(2) {
  Vector unit = direction;
  // Projections and distances below use the direction without dividing by its length, so it must
  // be 1.
  unit.normalize();
  setcolumn(0, unit);
  setcolumn(1, point);
}

Frame TAxis::frame() const {
  const Vector none(0, 0, 0, 0);
  Frame f(none, none, direction(), point());
  f.orthonormalize();
  return f;
}

VectorArray TAxis::project(const VectorArray& points) const {
  const Vector d = direction(), p = point();
  VectorArray result(points.cols(), 1);
  // For the z direction through (1, 0, 0), the point (3, 4, 5) lands on (1, 0, 5).
  for (int i = 0; i < points.cols(); ++i) result.setcolumn(i, p + Dot(Vector(points, i) - p, d) * d);
  return result;
}

VectorArray TAxis::projectonplane(const VectorArray& points) const {
  const Vector d = direction(), p = point();
  VectorArray result = points;
  for (int i = 0; i < points.cols(); ++i) {
    const Vector q(points, i);
    // Takes away only the part along the direction: with the same axis, (3, 4, 5) lands on (3, 4,
    // 0).
    result.setcolumn(i, q - Dot(q - p, d) * d);
  }
  return result;
}

TAxis ZAxis(const Frame& f) { return {Vector(f, 2), Vector(f, 3)}; }

double Angle(const TAxis& a, const TAxis& b) { return Angle(a.direction(), b.direction()); }

double SignedAngle(const TAxis& a, const TAxis& b, const TAxis& c) {
  return SignedAngle(a.direction(), b.direction(), c.direction());
}

double Distance(const TAxis& a, const TAxis& b, double tolerance) {
  const Vector between = b.point() - a.point(), normal = Cross(a.direction(), b.direction());
  const double length = Norm(normal);
  if (length > tolerance) return std::abs(Dot(between, normal)) / length;
  // For parallel axes the normal has no usable direction, so this measures what remains of the
  // connection without its part along a.
  return Norm(between - Dot(between, a.direction()) * a.direction());
}

TAxis CommonPerpendicular(const TAxis& a, const TAxis& b, double tolerance) {
  const Vector d1 = a.direction(), d2 = b.direction(), between = b.point() - a.point();
  Vector normal = Cross(d1, d2);
  const double length = Norm(normal);
  if (length > tolerance) {
    if (Dot(between, normal) < 0) normal = -normal;
    // How far along a the foot of the perpendicular lies. With d1 = x, d2 = y and between = (2, 3,
    // 5), this is 2. The normal is not of length 1, hence the two divisions.
    const double along = Dot(between, Dot(d2, d2) * d1 - Dot(d1, d2) * d2) / length / length;
    return {normal, a.point() + along * d1};
  }
  // Parallel axes have many common perpendiculars: the one towards b is preferred. If the axes
  // coincide, x is tried, and y when the axis itself runs along x.
  if (!Perpendicular(between, d1, normal) && !Perpendicular(Vector(1, 0, 0, 0), d1, normal)) {
    Perpendicular(Vector(0, 1, 0, 0), d1, normal);
  }
  return {normal, a.point()};
}

Vector Intersection(const TAxis& a, const TAxis& b) {
  TAxisSet axes(2);
  axes(0) = a;
  axes(1) = b;
  Vector point;
  Intersection(axes, point);
  return point;
}

bool Intersection(const TAxisSet& axes, Vector& point) {
  point = Vector(0, 0, 0, 1);
  int m = 0;
  // A point with w = 0 marks an axis without a point; such axes add no equations.
  for (int i = 0; i < axes.count(); ++i) m += axes(i)(3, 1) != 0;
  if (m == 0) return false;

  // The unknowns are the point x and, for each axis, how far along it (t) the foot of x lies: x - t d = p.
  FltMatrix equations = Zeros(3 * m, m + 3), points(3 * m, 1), solution;
  // Two axes give 6 equations in 5 unknowns. The index j advances only for axes that have a point,
  // which leaves no empty rows or columns.
  for (int i = 0, j = 0; i < axes.count(); ++i) {
    const TAxis& axis = axes(i);
    if (axis(3, 1) == 0) continue;
    for (int k = 0; k < 3; ++k) {
      equations(3 * j + k, k) = 1;
      equations(3 * j + k, 3 + j) = -axis(k, 0);
      points[3 * j + k] = axis(k, 1);
    }
    ++j;
  }
  const bool solved = LeftDivide(equations, points, solution, 0);
  point = Vector(solution[0], solution[1], solution[2], 1);
  return solved;
}

TAxis MeanAxis(const TAxisSet& axes) {
  Vector direction(0, 0, 0, 0), point;
  // Directions are added with their signs, so the axes should point roughly the same way: opposite
  // ones cancel. The constructor normalizes the sum.
  for (int i = 0; i < axes.count(); ++i) direction += axes(i).direction();
  Intersection(axes, point);
  return {direction, point};
}

}  // namespace math
