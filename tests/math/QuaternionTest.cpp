/*
 * Checks quaternions against the rotations they stand for, mostly by converting both to frames.
 * Exponential and logarithm turn half a rotation vector into a unit quaternion and back, and the
 * two interpolations are checked at their end points and samples, Slerp also at one point in
 * between.
 */
#include "math/Quaternion.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

#include "math/Rotation.h"

namespace math {
namespace {

double Difference(const FltMatrix& a, const FltMatrix& b) { return (a - b).norm(); }

// The scalar part comes last, so this is the identity.
const ZQuaternion none(0, 0, 0, 1);

TEST(Quaternion, LogarithmAndExponentialAreHalfTheRotationVector) {
  FltArray r(3);
  ZQuaternion q;
  // The vectors have half the angle as their length. With 2 the full turn is 4 radians, more than
  // half a circle, and the logarithm must still give back 2; 1e-9 is small but must not vanish.
  for (const Vector& half : {Vector(0, 0, 0.5), Vector(0.3, -1, 0.7), Vector(0, 2, 0), Vector(1e-9, 0, 0)}) {
    QuaternionExp(half, q);
    EXPECT_NEAR(q.norm(), 1, 1e-15);
    EXPECT_LT(Difference(FrameFromQuaternion(q), FrameFromScrew(2 * half)), 1e-14);
    QuaternionLog(q, r);
    EXPECT_LT(Difference(r, half.submatrix(0, 2, 0, 0)), 1e-15);
  }
  // Below some length the exponential gives exactly the identity, which avoids dividing by a
  // length near zero.
  QuaternionExp(Vector(0, 1e-11, 0), q);
  EXPECT_EQ(q, none);
  QuaternionLog(none, r);
  EXPECT_EQ(r.norm(), 0);
}

// The point at 0.3 was computed with GNU Octave from the matrix logarithm.
TEST(Quaternion, SlerpTurnsEvenly) {
  const ZQuaternion q1(FrameFromScrew(Vector(0.3, -0.2, 0.5)).quaternion());
  const ZQuaternion q2(FrameFromScrew(Vector(-1.0, 0.9, 1.2)).quaternion());
  const double expected[] = {0.728966820657775,  0.67059999519302,  -0.137488257052071,
                             -0.679450680249955, 0.733261024797496, -0.0259815823382625,
                             0.0833915312724774, 0.112356201253192, 0.990162580868407};
  ZQuaternion q;
  FltArray rotation;
  Slerp(q1, q2, 0.3, q);
  FrameFromQuaternion(q).getrotation(9, rotation);
  for (int i = 0; i < 9; ++i) EXPECT_NEAR(rotation[i], expected[i], 1e-14);

  // With equal ends the angle between them is 0 and so is its sine, which must not end up as a
  // divisor. Parameters outside 0 to 1 are allowed.
  for (const double t : {-1.0, 0.0, 0.5, 3.0}) {
    Slerp(q1, q1, t, q);
    EXPECT_LT(Difference(q, q1), 1e-15);
  }
  // Opposite quaternions are the same orientation, and so is all between them.
  Slerp(q1, ZQuaternion(-q1), 0.5, q);
  // Compared as frames, because the result may carry either sign.
  EXPECT_LT(Difference(FrameFromQuaternion(q), FrameFromQuaternion(q1)), 1e-14);
}

TEST(Quaternion, SquadInterpolatePassesThroughItsSamples) {
  const ZQuaternion samples[] = {ZQuaternion(FrameFromScrew(Vector(0.1, 0, 0.2)).quaternion()),
                                 ZQuaternion(FrameFromScrew(Vector(0.4, 0.3, 0)).quaternion()),
                                 ZQuaternion(FrameFromScrew(Vector(0.9, 0.8, -0.7)).quaternion())};
  for (int i = 0; i < 3; ++i) {
    ZQuaternion q;
    // The parameter counts from the middle sample: -1, 0 and 1 give the first, second and third.
    SquadInterpolate(samples[0], samples[1], samples[2], i - 1, q);
    EXPECT_LT(Difference(q, samples[i]), 1e-15) << i;
  }
}

}  // namespace
}  // namespace math
