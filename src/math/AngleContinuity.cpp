/*
 * Moves three angles to the equivalent values nearest to the previous sample. The Continuous
 * functions first choose between the two Euler solutions, then divide the free angle in gimbal
 * lock, and last add whole turns to each angle. Unwrapping has to be last, because the earlier
 * steps can leave an angle a turn away from its reference.
 */
#include "math/AngleContinuity.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "math/Numeric.h"
#include "math/VectorArray.h"

namespace math {
namespace {

constexpr double pi = std::numbers::pi;

// Rounds the distance to half turns and tests for an odd number: 3 rad gives 1, so true; 6 rad
// gives 2, so false.
bool IsHalfTurnAway(double a, double p) { return std::fmod(std::floor(std::abs(a - p) / pi + 0.5), 2) == 1; }

void UnwrapAngles(double a, double b, double c, double& p, double& q, double& r) {
  UnwrapAngle(a, p, 2 * pi);
  UnwrapAngle(b, q, 2 * pi);
  UnwrapAngle(c, r, 2 * pi);
}

}  // namespace

void UnwrapAngle(double reference, double& angle, double period) {
  // With period 360, reference 350 and angle 10, the quotient 0.94 rounds to 1 and the angle
  // becomes 370.
  angle += period * Round((reference - angle) / period);
}

void FlipEulerSolution(double a, double& p, double& q, double& r) {
  if (!IsHalfTurnAway(a, p)) return;
  p += pi;
  q = pi - q;
  r += pi;
}

void FlipEulerSolutionZyz(double a, double& p, double& q, double& r) {
  if (!IsHalfTurnAway(a, p)) return;
  p += pi;
  q = -q;
  r += pi;
}

void ShareGimbalAngle(double g, double a, double b, double& p, double& r) {
  // Written as a negation so that a NaN also returns here.
  if (!(std::abs(std::remainder(g, pi)) < 0.001)) return;
  // d is 1 or -1. The rotation fixes p + d r, which the updates below preserve; only p - d r may
  // move. For d = 1, p = 1, r = 0 and a = b = 0.5, share is -0.5 and both angles become 0.5.
  const double d = Round(std::cos(g));
  double free = p - d * r;
  UnwrapAngle(a - d * b, free, 2 * pi);
  const double share = (a - d * b - free) / 2;
  p += share;
  r -= d * share;
}

void ContinuousRollPitchYaw(double a, double b, double c, double& p, double& q, double& r) {
  FlipEulerSolution(a, p, q, r);
  // Lock occurs at q = -pi/2 and pi/2; the shift turns these into 0 and pi, which give the right
  // sign of d.
  ShareGimbalAngle(q + pi / 2, a, c, p, r);
  UnwrapAngles(a, b, c, p, q, r);
}

void ContinuousZyzEuler(double a, double b, double c, double& p, double& q, double& r) {
  FlipEulerSolutionZyz(a, p, q, r);
  ShareGimbalAngle(q, a, c, p, r);
  UnwrapAngles(a, b, c, p, q, r);
}

void ContinuousCardan(double a, double b, double c, double& p, double& q, double& r) {
  FlipEulerSolution(a, p, q, r);
  ShareGimbalAngle(pi / 2 - q, a, c, p, r);
  UnwrapAngles(a, b, c, p, q, r);
}

void ContinuousAbcKrc(double a, double b, double c, double& p, double& q, double& r) {
  ContinuousRollPitchYaw(c, b, a, r, q, p);
}

void ContinuousAbcRcm(double a, double b, double c, double& p, double& q, double& r) {
  // Only the middle angle has the opposite sign, so it is negated on the way in and out, and its
  // reference with it.
  q = -q;
  ContinuousAbcKrc(a, -b, c, p, q, r);
  q = -q;
}

void AlignQuaternion(const FltArray& reference, FltArray& q) {
  double dot = 0;
  for (int i = 0; i < 4; ++i) dot += reference[i] * q[i];
  if (dot < 0) q.negate();
}

void AlignScrew(const Vector& reference, Vector& r) {
  Vector axis = r;
  axis.normalize();
  // A whole turn is 2 pi along the rotation vector's own axis, so only the part of the difference
  // along that axis counts.
  r += 2 * pi * Round(Dot(reference - r, axis) / (2 * pi)) * axis;
}

}  // namespace math
