#pragma once

#include <cmath>

namespace math {

inline double Square(double x) { return x * x; }
inline double Round(double x) { return std::floor(x + 0.5); }
inline double Sign(double a, double b) { return b > 0 ? a : -a; }

// sqrt(a^2 + b^2) without overflow on the way.
double Hypot(double a, double b);

// Whether a and b differ by no more than 1e-10 of their sum.
inline bool NearlyEqual(double a, double b) { return std::fabs(a + b) * 1e-10 >= std::fabs(a - b); }

// Random numbers to try a computation on: one of 0, 1/32767, ... 1, and a standard normal one. Every thread draws the
// same sequence.
double RandomFraction();
double RandomNormal();

}  // namespace math
