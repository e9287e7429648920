#pragma once

#include "math/Frame.h"
#include "math/MatrixSet.h"

namespace math {

// A line in space: its direction (w = 0, of length 1) and a point on it (w = 1).
class TAxis : public VectorArray {
 public:
  TAxis() : VectorArray(2, 1) { (*this)(3, 0) = 0; }  // x, y and z undefined
  TAxis(const Vector& direction, const Vector& point);

  Vector direction() const { return {*this, 0}; }
  Vector point() const { return {*this, 1}; }

  Frame frame() const;                                          // its z axis is this axis
  VectorArray project(const VectorArray& points) const;         // onto the axis
  VectorArray projectonplane(const VectorArray& points) const;  // onto the plane through its point
};

using TAxisSet = MatrixSet<TAxis>;

TAxis ZAxis(const Frame& f);

double Angle(const TAxis& a, const TAxis& b);
// Of the direction of c about a, measured from b.
double SignedAngle(const TAxis& a, const TAxis& b, const TAxis& c);

// Axes whose directions have a cross product no longer than the tolerance are parallel.
double Distance(const TAxis& a, const TAxis& b, double tolerance);
TAxis CommonPerpendicular(const TAxis& a, const TAxis& b, double tolerance);  // from a to b, its point on a

// The point nearest to all axes. False, and the origin, when no axis has a point.
Vector Intersection(const TAxis& a, const TAxis& b);
bool Intersection(const TAxisSet& axes, Vector& point);
TAxis MeanAxis(const TAxisSet& axes);

}  // namespace math
