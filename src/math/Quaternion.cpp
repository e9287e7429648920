/*
 * Measures, converts and interpolates quaternions. Slerp blends two of them by weights from the
 * angle between them and normalizes the sum; SquadInterpolate nests three Slerp calls to pass
 * through three orientations.
 */
#include "math/Quaternion.h"

#include <algorithm>
#include <cmath>

namespace math {
namespace {

double Dot4(const ZQuaternion& a, const ZQuaternion& b) {
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3];
}

}  // namespace

double ZQuaternion::norm() const { return std::sqrt(Dot4(*this, *this)); }

void ZQuaternion::normalize() {
  const double length = norm();
  if (length < 1e-10) {
    *this = ZQuaternion();
  } else {
    *this /= length;
  }
}

void QuaternionLog(const ZQuaternion& q, FltMatrix& r) {
  const double s = std::sqrt(q[0] * q[0] + q[1] * q[1] + q[2] * q[2]);
  // atan2 also gives the half angle where q[3] is 0 or negative.
  const double f = s == 0 ? 0 : std::atan2(s, q[3]) / s;
  for (int i = 0; i < 3; ++i) r[i] = f * q[i];
}

void QuaternionExp(const FltMatrix& r, ZQuaternion& q) {
  const double angle = std::sqrt(r[2] * r[2] + (r[0] * r[0] + r[1] * r[1]));
  if (angle < 1e-10) {
    q = ZQuaternion();
    return;
  }
  const double f = std::sin(angle) / angle;
  q = ZQuaternion(f * r[0], f * r[1], f * r[2], std::cos(angle));
}

void Slerp(const ZQuaternion& q1, const ZQuaternion& q2, double t, ZQuaternion& out) {
  const double d = Dot4(q1, q2);
  double weight1 = 1 - t, weight2 = t;
  // Near d = 1 the sine is too small a divisor; the weights 1 - t and t stay, and normalize()
  // restores the length.
  if (!(d > 0.95)) {
    const double theta = std::acos(std::clamp(d, -1.0, 1.0)), sine = std::sin(theta);
    // Opposite quaternions are the same orientation.
    weight1 = sine < 1e-7 ? 1 : std::sin((1 - t) * theta) / sine;
    weight2 = sine < 1e-7 ? 0 : std::sin(t * theta) / sine;
  }
  // A local result lets out be q1 or q2.
  ZQuaternion result;
  for (int i = 0; i < 4; ++i) result[i] = weight1 * q1[i] + weight2 * q2[i];
  result.normalize();
  out = result;
}

void SquadInterpolate(const ZQuaternion& q0, const ZQuaternion& q1, const ZQuaternion& q2, double t, ZQuaternion& out) {
  ZQuaternion a, b;
  // At t = 0 both a and b are q1. At t = -1 the last weight is 0 and leaves a = q0, at t = 1 it is
  // 1 and leaves b = q2.
  Slerp(q0, q1, t + 1, a);
  Slerp(q1, q2, t, b);
  Slerp(a, b, (t + 1) / 2, out);
}

}  // namespace math
