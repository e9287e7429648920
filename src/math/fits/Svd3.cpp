#include "math/fits/Svd3.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace math {
namespace {

constexpr double epsilon = std::numeric_limits<double>::epsilon();
constexpr double identity[9] = {1, 0, 0, 0, 1, 0, 0, 0, 1};

double Dot3(const double* a, const double* b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }

void Cross3(const double* a, const double* b, double* out) {
  out[0] = a[1] * b[2] - a[2] * b[1];
  out[1] = a[2] * b[0] - a[0] * b[2];
  out[2] = a[0] * b[1] - a[1] * b[0];
}

void RotateColumns(double* p, double* q, double c, double s) {
  for (int i = 0; i < 3; ++i) {
    const double x = p[i], y = q[i];
    p[i] = c * x - s * y;
    q[i] = s * x + c * y;
  }
}

// One-sided Jacobi: turns columns p and q of the working matrix until they are perpendicular.
bool MakePerpendicular(double* w, double* v, int p, int q) {
  double *a = w + 3 * p, *b = w + 3 * q;
  const double aa = Dot3(a, a), bb = Dot3(b, b), ab = Dot3(a, b);
  if (std::abs(ab) <= 4 * epsilon * std::sqrt(aa * bb)) return false;
  const double zeta = (bb - aa) / (2 * ab);
  const double t = std::copysign(1 / (std::abs(zeta) + std::sqrt(1 + zeta * zeta)), zeta);
  const double c = 1 / std::sqrt(1 + t * t);
  RotateColumns(a, b, c, c * t);
  RotateColumns(v + 3 * p, v + 3 * q, c, c * t);
  return true;
}

void SwapColumns(double* m, int p, int q) { std::swap_ranges(m + 3 * p, m + 3 * p + 3, m + 3 * q); }

// The image of v2 under the shortest turn that brings v1 onto u1.
void CompleteSecond(const double* v1, const double* v2, const double* u1, double* u2) {
  const double cosine = Dot3(u1, v1);
  const double k = cosine > -0.9999999 ? Dot3(u1, v2) / (1 + cosine) : 0;
  for (int i = 0; i < 3; ++i) u2[i] = v2[i] - k * (u1[i] + v1[i]);
  // Near a half turn the quotient is inexact.
  const double along = Dot3(u1, u2);
  for (int i = 0; i < 3; ++i) u2[i] -= along * u1[i];
  const double length = std::sqrt(Dot3(u2, u2));
  for (int i = 0; i < 3; ++i) u2[i] /= length;
}

}  // namespace

bool Svd3::Decompose(const double* a) {
  std::copy_n(identity, 9, u);
  std::copy_n(identity, 9, v);
  std::fill_n(s, 3, 0.0);
  double largest = 0;
  for (int i = 0; i < 9; ++i) {
    if (!std::isfinite(a[i])) return false;
    largest = std::max(largest, std::abs(a[i]));
  }
  if (largest == 0) return true;

  // Squares of the scaled elements neither overflow nor vanish.
  double w[9];
  for (int i = 0; i < 9; ++i) w[i] = a[i] / largest;
  for (int sweep = 0; sweep < 30; ++sweep) {
    const bool turned01 = MakePerpendicular(w, v, 0, 1);
    const bool turned02 = MakePerpendicular(w, v, 0, 2);
    const bool turned12 = MakePerpendicular(w, v, 1, 2);
    if (!turned01 && !turned02 && !turned12) break;
  }
  for (int i = 0; i < 3; ++i) s[i] = std::sqrt(Dot3(w + 3 * i, w + 3 * i));
  for (const auto& [p, q] : {std::pair{0, 1}, std::pair{0, 2}, std::pair{1, 2}}) {
    if (s[p] >= s[q]) continue;
    std::swap(s[p], s[q]);
    SwapColumns(w, p, q);
    SwapColumns(v, p, q);
  }

  // Where a singular value is only a rounding error, its column of w is one too: the column of U is made from the
  // others.
  const double nothing = 8 * epsilon * s[0];
  for (int i = 0; i < 3; ++i) u[i] = w[i] / s[0];
  if (s[1] > nothing) {
    for (int i = 0; i < 3; ++i) u[3 + i] = w[3 + i] / s[1];
  } else {
    CompleteSecond(v, v + 3, u, u + 3);
  }
  if (s[2] > nothing) {
    for (int i = 0; i < 3; ++i) u[6 + i] = w[6 + i] / s[2];
  } else {
    Cross3(u, u + 3, u + 6);
  }
  for (double& value : s) value *= largest;
  return true;
}

void Svd3::NearestRotation(double* r) const {
  double u3[3], v3[3];
  Cross3(u, u + 3, u3);
  Cross3(v, v + 3, v3);
  for (int column = 0; column < 3; ++column) {
    for (int row = 0; row < 3; ++row) {
      r[3 * column + row] = u[row] * v[column] + u[3 + row] * v[3 + column] + u3[row] * v3[column];
    }
  }
}

}  // namespace math
