#include "math/Numeric.h"

#include <cstdint>
#include <random>

namespace math {

double Hypot(double a, double b) {
  a = std::fabs(a);
  b = std::fabs(b);
  if (b < a) return a * std::sqrt(1 + Square(b / a));
  return b == 0 ? 0 : b * std::sqrt(1 + Square(a / b));
}

double RandomNormal() {
  thread_local std::minstd_rand generator;
  thread_local double kept = 0;
  thread_local bool isKept = false;
  if (isKept) {
    isKept = false;
    return kept;
  }
  // Marsaglia's polar method, over numbers of 15 bits.
  const auto draw = [] { return 2 * static_cast<double>(generator() >> 16) / 32767 - 1; };
  double u, v, s;
  do {
    u = draw();
    v = draw();
    s = u * u + v * v;
  } while (s >= 1);
  const double f = std::sqrt(-2 * std::log(s) / s);
  kept = f * u;
  isKept = true;
  return f * v;
}

}  // namespace math
