#pragma once

#include "math/VectorArray.h"

// Points with normally distributed errors, to try a computation on.
namespace math {

VectorArray RandomVectorArray(int n, double w);
VectorArray NoisyLinePoints(const FltArray& heights, double sigma);                  // on the z axis
VectorArray NoisyCirclePoints(double radius, const FltArray& angles, double sigma);  // about it

}  // namespace math
