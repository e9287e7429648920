/*
 * Computes a hypotenuse and draws random numbers, with the generator and a spare value kept per
 * thread.
 */
#include "math/Numeric.h"

#include <cstdint>
#include <random>

namespace math {

double Hypot(double a, double b) {
  a = std::fabs(a);
  b = std::fabs(b);
  // Neither ratio exceeds 1, so its square cannot overflow: 3 and 4 give 4 * sqrt(1 + 0.5625) = 5.
  if (b < a) return a * std::sqrt(1 + Square(b / a));
  return b == 0 ? 0 : b * std::sqrt(1 + Square(a / b));
}

double RandomFraction() {
  thread_local std::minstd_rand generator;
  return static_cast<double>(generator() >> 16) / 32767;
}

double RandomNormal() {
  thread_local double kept = 0;
  thread_local bool isKept = false;
  if (isKept) {
    isKept = false;
    return kept;
  }
  // Marsaglia's polar method. A sum of 0 cannot be: no fraction is one half.
  double u, v, s;
  do {
    u = 2 * RandomFraction() - 1;
    v = 2 * RandomFraction() - 1;
    s = u * u + v * v;
  } while (s >= 1);
  // One accepted pair yields two values; the next call returns f * u without drawing.
  const double f = std::sqrt(-2 * std::log(s) / s);
  kept = f * u;
  isKept = true;
  return f * v;
}

}  // namespace math
