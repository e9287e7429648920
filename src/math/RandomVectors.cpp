/*
 * Makes test points by scaling standard normal errors by sigma and adding the exact positions to
 * them.
 */
#include "math/RandomVectors.h"

#include <cmath>

#include "math/Numeric.h"

namespace math {

VectorArray RandomVectorArray(int n, double w) {
  VectorArray a(n, w);
  for (int i = 0; i < n; ++i) {
    for (int k = 0; k < 3; ++k) a(k, i) = RandomNormal();
  }
  return a;
}

VectorArray NoisyLinePoints(const FltArray& heights, double sigma) {
  // The height is added after the scaling, so sigma acts on the errors alone.
  VectorArray points = sigma * RandomVectorArray(heights.numel(), 1);
  for (int i = 0; i < heights.numel(); ++i) points(2, i) += heights[i];
  return points;
}

VectorArray NoisyCirclePoints(double radius, const FltArray& angles, double sigma) {
  VectorArray points = sigma * RandomVectorArray(angles.numel(), 1);
  for (int i = 0; i < angles.numel(); ++i) {
    // Angle 0 adds (radius, 0); row 2 holds nothing but error.
    points(0, i) += radius * std::cos(angles[i]);
    points(1, i) += radius * std::sin(angles[i]);
  }
  return points;
}

}  // namespace math
