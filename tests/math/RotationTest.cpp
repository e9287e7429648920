/*
 * Checks the numbered rotation conventions against matrices from an established tool, then against
 * themselves, by turning frames into parameters and back. Convention 9, the matrix elements column
 * by column, is the common ground for the comparison with the tool. Where parameters are
 * ambiguous, at gimbal locks and half turns, the round trips compare frames, and a separate test
 * pins the answer that is expected. Later tests cover rates, planar and cylindrical poses, and the
 * functions that pick, among equal parameter sets, the one closest to a reference.
 */
#include "math/Rotation.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <vector>

#include "Text.h"
#include "math/AngleContinuity.h"
#include "math/Numeric.h"

namespace math {
namespace {

constexpr double pi = std::numbers::pi;

FltArray Array(const std::vector<double>& values) {
  FltArray array(static_cast<int>(values.size()));
  std::copy(values.begin(), values.end(), array.begin());
  return array;
}

// Frames, vectors and parameter lists all pass through here as matrices, so one number bounds the
// error of the whole object.
double Difference(const FltMatrix& a, const FltMatrix& b) { return (a - b).norm(); }

// Computed with GNU Octave as products of matrix exponentials; the rotations column by column.
struct {
  // The parameters must be the set that getrotation itself chooses, because the test reads them
  // back and compares. That is why convention 4 has a middle angle of +1.1 where others have -1.1:
  // the z-y-z angles (a, -b, c) and (a + pi, b, c + pi) are the same rotation. The vector of
  // convention 2 is about 1.66 long, below pi, for the same reason.
  unsigned convention;
  std::vector<double> parameters, rotation;
} const references[] = {
    {1,
     {0.27113846267302461, -0.40670769400953694, 0.81341538801907387, 0.31532236239526867},
     {-0.6541114836655515, 0.2924279256956037, 0.6975844574029855, -0.7335243213397508, -0.4703213188138236,
      -0.4906525522936616, 0.1846083338853084, -0.8326366346387797, 0.5221455713855073}},
    {2,
     {0.9, -1.2, 0.7},
     {0.2361724281389636, -0.006050154371698702, 0.9716923277555631, -0.8488035011826217, 0.4855047443423072,
      0.2093269203930404, -0.4730276953488762, -0.8742130969352897, 0.1095274421309164}},
    {3,
     {0.4, -1.1, 2.3},
     {-0.3022202190513934, 0.3382489919701975, 0.8912073600614356, -0.4556072298770018, -0.8724797072264243,
      0.1766386496831817, 0.8373081817827486, -0.3526567451633927, 0.4177896944760955}},
    {4,
     {0.4, 1.1, 2.3},
     {-0.5687545429440251, 0.5691498872454716, 0.5937900939970286, -0.05208784903775177, -0.7454012161808883,
      0.6645779735280678, 0.8208563369208728, 0.3470524928083928, 0.4535961214255773}},
    {5,
     {0.4, -1.1, 2.3},
     {-0.3548820016541395, -0.8715769526169772, -0.3382489919701975, -0.1766386496831817, 0.4177896944760955,
      -0.8912073600614354, 0.9180727380442431, -0.2565256066291908, -0.3022202190513935}},
    {6,
     {0.4, -1.1, 2.3},
     {0.4177896944760954, 0.1766386496831816, -0.8912073600614356, 0.8715769526169772, -0.3548820016541396,
      0.3382489919701976, -0.2565256066291907, -0.9180727380442431, -0.3022202190513935}},
    {7,
     {0.4, -1.1, 2.3},
     {0.4177896944760954, 0.1766386496831816, 0.8912073600614356, -0.3526567451633928, -0.8724797072264243,
      0.3382489919701976, 0.8373081817827487, -0.4556072298770018, -0.3022202190513935}},
    {8,
     {2.3, -1.1, 0.4},
     {0.4177896944760954, -0.8715769526169773, -0.2565256066291907, -0.1766386496831816, -0.3548820016541396,
      0.9180727380442431, -0.8912073600614354, -0.3382489919701976, -0.3022202190513935}},
    {11,
     {0.4, -1.1, 2.3},
     {0.4177896944760954, -0.8912073600614356, -0.1766386496831816, -0.2565256066291907, -0.3022202190513935,
      0.9180727380442431, -0.8715769526169772, -0.3382489919701976, -0.3548820016541395}},
    {12,
     {0.4, -1.1, 2.3},
     {-0.3548820016541395, -0.8715769526169772, -0.3382489919701975, -0.1766386496831817, 0.4177896944760955,
      -0.8912073600614354, 0.9180727380442431, -0.2565256066291908, -0.3022202190513935}}};

TEST(Rotation, ConventionsAgreeWithAnEstablishedTool) {
  for (const auto& [convention, parameters, rotation] : references) {
    SCOPED_TRACE(RotationConventionName(convention));
    Frame f;
    ASSERT_TRUE(f.setrotation(convention, Array(parameters)));
    FltArray read;
    ASSERT_TRUE(f.getrotation(9, read));
    EXPECT_LT(Difference(read, Array(rotation)), 1e-14);
    ASSERT_TRUE(f.getrotation(convention, read));
    EXPECT_LT(Difference(read, Array(parameters)), 1e-14);
  }
}

// Rotations where two angles or a sign are hard to tell apart, as products carry rounding errors with them.
std::vector<Frame> DifficultRotations() {
  std::vector<Frame> rotations(1);
  const Frame tilted = FrameFromScrew(Vector(0.3, -0.5, 0.2));
  // Just short of a half turn the cosine no longer helps: 1 - cos(1e-9) is about 5e-19, below the
  // resolution of a double near 1, so only the sines tell pi - 1e-9 from pi. The tiny angles
  // suffer the same loss near the identity.
  for (const double angle : {pi / 2, pi, -pi / 2, pi - 1e-9, pi / 2 - 1e-9, 1e-7, 1e-12}) {
    for (int axis = 0; axis < 3; ++axis) {
      Vector r(0, 0, 0);
      r[axis] = angle;
      const Frame turn = FrameFromScrew(r);
      rotations.push_back(turn);
      rotations.push_back(tilted.backtransform(tilted * turn));
      for (int other = 0; other < 3; ++other) {
        Vector s(0, 0, 0);
        s[other] = 0.7;
        rotations.push_back(FrameFromScrew(s) * turn);
        rotations.push_back(FrameFromScrew(s) * turn * FrameFromScrew(s));
      }
    }
  }
  for (int i = 0; i < 2000; ++i) {
    rotations.push_back(RandomRotationFrame());
    Vector axis(RandomNormal(), RandomNormal(), RandomNormal());
    axis.normalize();
    // A half turn about an axis equals the one about the opposite axis, so the sign of this vector
    // cannot be recovered from the rotation.
    rotations.push_back(FrameFromScrew(pi * axis));
  }
  return rotations;
}

TEST(Rotation, WhatAConventionReadsDescribesTheSameRotation) {
  for (const Frame& f : DifficultRotations()) {
    for (unsigned convention = 1; convention <= 12; ++convention) {
      FltArray parameters;
      ASSERT_TRUE(f.getrotation(convention, parameters));
      Frame again;
      ASSERT_TRUE(again.setrotation(convention, parameters));
      // Near a gimbal lock the smallest angle that still counts limits what can be told apart.
      ASSERT_LT(Difference(again, f), 3e-6) << RotationConventionName(convention) << Print(f, 17);
    }
    // Rotation vectors have no gimbal lock, hence a far tighter bound than for the conventions
    // above.
    ASSERT_LT(Difference(FrameFromScrew(f.screw()), f), 1e-14) << Print(f, 17);
    ASSERT_LT(Norm(f.screw()), pi + 1e-14);
  }
}

TEST(Rotation, GimbalLocksAndHalfTurnsHaveOneAnswer) {
  double a, b, c;
  // At a pitch of pi / 2, roll and yaw turn about the same axis and only their difference, 0.5 -
  // 0.2 = 0.3, can be known. It goes to the first angle and the third becomes 0.
  FrameFromRollPitchYaw(0.5, pi / 2, 0.2).getrollpitchyaw(a, b, c);
  EXPECT_LT(Difference(Vector(a, b, c), Vector(0.3, pi / 2, 0)), 1e-7);
  // Here it is the first angle that becomes 0: with a middle angle of pi only first minus third
  // counts, and 0.2 - 0 equals 0 - (-0.2).
  FrameFromZyzEuler(0.2, pi, 0).getzyzeuler(a, b, c);
  EXPECT_LT(Difference(Vector(a, b, c), Vector(0, pi, -0.2)), 1e-12);
  // No lock, but two equal answers: the angles set here and their twin of about (-2.74, 2.84,
  // -0.64), which is the one returned.
  FrameFromAlphaBetaGamma(0.4, 0.3, 2.5).getalphabetagamma(a, b, c);
  EXPECT_LT(Difference(Vector(a, b, c), Vector(0.4 - pi, pi - 0.3, 2.5 - pi)), 1e-14);

  const Frame halfTurn = FrameFromQuaternion(Array({1, 0, 0, 0}));
  EXPECT_LT(Difference(halfTurn.quaternion(), Array({-1, 0, 0, 0})), 1e-16);
  EXPECT_EQ(FrameFromQuaternion(Array({0, 0, 0, 0})), Frame());
  EXPECT_EQ(FrameFromQuaternion(Array({0, 0, 0, 2})), Frame());
  // A cosine would blur this angle: 1 - cos(1e-7) is 5e-15, some 45 rounding steps, while the
  // bound asks for about 13 correct digits.
  EXPECT_NEAR(FrameFromScrew(Vector(1e-7, 0, 0)).screw()[0], 1e-7, 1e-20);
}

TEST(Rotation, RefusesWhatIsNoConventionOrNoParameterList) {
  const Frame before = FrameFromRollPitchYaw(1, 0.5, 0.2);
  Frame f = before;
  FltArray p = Array({1, 2});
  EXPECT_FALSE(f.setrotation(0, FltArray()));
  EXPECT_FALSE(f.setrotation(1, Array({1, 2, 3})));
  EXPECT_FALSE(f.setrotation(13, Array({1, 2, 3})));
  EXPECT_EQ(f, before);
  EXPECT_FALSE(f.getrotation(13, p));
  EXPECT_EQ(p, Array({1, 2}));
  // Both reads fail but leave different things behind: 13 keeps p as it was, 0 empties it. A
  // caller cannot count on the old contents after a false.
  EXPECT_FALSE(f.getrotation(0, p));
  EXPECT_EQ(p.numel(), 0);
}

TEST(Rotation, ConventionsAreFoundByNumberAndByName) {
  for (unsigned i = 0; i <= 12; ++i) EXPECT_EQ(RotationConventionFromName(RotationConventionName(i)), i);
  EXPECT_EQ(RotationConventionFromName("Screw"), 0u);
  EXPECT_STREQ(RotationConventionName(13), "none");
  EXPECT_STREQ(RotationParameterNames(4)[2], "Zdot");
  EXPECT_STREQ(RotationParameterNames(10)[1], "r12");
  EXPECT_STREQ(RotationParameterNames(12).back(), "spin");
  EXPECT_TRUE(RotationParameterNames(0).empty());
  EXPECT_TRUE(RotationParameterNames(13).empty());
}

TEST(Rotation, QuaternionRateIsTheDerivativeOfTheRotation) {
  for (int i = 0; i < 100; ++i) {
    const FltArray q = RandomRotationFrame().quaternion();
    FltArray rate = Array({RandomNormal(), RandomNormal(), RandomNormal(), RandomNormal()});
    // Takes away the part along q: with q = (0, 0, 0, 1) a rate of (1, 2, 3, 4) becomes (1, 2, 3,
    // 0). That part would change only the length and leave no trace in the rotation, so
    // quaternionrate could not give it back below.
    rate -= (Transpose(q) * rate)[0] * q;  // a unit quaternion changes at right angles to itself
    const Frame derivative = FrameFromQuaternionRate(q, rate);
    // Central differences err by about h squared, 1e-12, plus rounding of about 1e-16 / h = 1e-10;
    // both stay below the bound of 1e-8.
    const double h = 1e-6;
    const FltMatrix before = FrameFromQuaternion(q - h * rate), after = FrameFromQuaternion(q + h * rate);
    EXPECT_LT(Difference(derivative, (after - before) / (2 * h)), 1e-8);
    EXPECT_LT(Difference(derivative.quaternionrate(q), rate), 1e-13);
  }
}

TEST(Rotation, PlanarPosesAreReadBackAsTheyWereSet) {
  // A negative a must come back negative, not as a positive one with c turned by half a circle,
  // and a = 0 must not lose c.
  for (const double a : {100.0, -100.0, 2.0, 0.0}) {
    for (const double c : {0.0, 30.0, -135.0, 179.0}) {
      Frame f;
      f.setplanar(a, 7, c);
      double readA, readB, readC;
      EXPECT_EQ(f.getplanar(readA, readB, readC, 1e-6, 1e-6), 1);
      EXPECT_LT(Difference(Vector(readA, readB, readC), Vector(a, 7, c)), 1e-10) << a << " " << c;
    }
  }
  double a, b, c;
  EXPECT_EQ(FrameFromScrew(Vector(0.1, 0, 0)).getplanar(a, b, c, 1e-6, 1e-6), 0);
}

TEST(Rotation, CylindricalPosesKeepTheLineOfTheirZAxis) {
  for (const Vector& direction : {Vector(0.1, 0.2, 1, 0), Vector(0.3, -1, 0.2, 0), Vector(-1, 0, 0, 0)}) {
    // Turns the z axis onto direction: (-y, x, 0) is at right angles to both, and dividing the
    // angle by its length makes a rotation vector. For (-1, 0, 0) that is pi / 2 about (0, -1, 0).
    // A direction along z would divide by zero.
    Frame f = FrameFromScrew(Vector(-direction[1], direction[0], 0) *
                             (std::acos(direction[2] / Norm(direction)) / std::hypot(direction[0], direction[1])));
    f.setcolumn(3, Vector(30, -20, 50));
    double azimuth, height, tilt, radius, spin;
    f.getcylindrical(azimuth, height, tilt, radius, spin, 1e-6, pi / 4);
    const Frame again = CylindricalFrame(azimuth, height, tilt, radius, spin);
    EXPECT_LT(Difference(Vector(again, 2), Vector(f, 2)), 1e-14);
    // The cross product vanishes when the origins differ only along the z axis: the frame may
    // slide on its line but not leave it.
    EXPECT_LT(Norm(Cross(again.origin() - f.origin(), Vector(f, 2))), 1e-12);
  }
}

using Continuous = void (*)(double, double, double, double&, double&, double&);

// A motion that swings through the gimbal lock: read angle by angle it jumps, made continuous it does not.
TEST(AngleContinuity, ARecordedMotionHasNoJumps) {
  const std::pair<unsigned, Continuous> conventions[] = {
      {3, ContinuousRollPitchYaw}, {4, ContinuousZyzEuler}, {5, ContinuousCardan}, {6, ContinuousAbcRcm},
      {7, ContinuousAbcKrc},       {8, ContinuousCardan},   {11, ContinuousCardan}};
  for (const auto& [convention, makeContinuous] : conventions) {
    SCOPED_TRACE(RotationConventionName(convention));
    // These are the angles set at t = 0.2, so even the first step has a proper predecessor.
    FltArray last = Array({0.5, 0.2, -0.2});
    for (double t = 0.2; t < 12; t += 0.01) {
      Frame f;
      f.setrotation(convention, Array({0.3 + t, t, -0.4 + t}));
      FltArray angles;
      f.getrotation(convention, angles);
      makeContinuous(last[0], last[1], last[2], angles[0], angles[1], angles[2]);
      ASSERT_LT(Difference(angles, last), 0.1) << t;
      Frame again;
      again.setrotation(convention, angles);
      ASSERT_LT(Difference(again, f), 0.003) << t;
      // The corrected angles become the next reference, which lets them grow past pi instead of
      // wrapping.
      last = angles;
    }
  }
}

TEST(AngleContinuity, TakesTheMiddleOfAGimbalLockFromTheReference) {
  for (const double g : {0.0005, -0.0005, pi - 0.0005, pi + 0.0005}) {
    double p = 0.3, r = 0;
    // So close to a lock only p + d * r is determined and must stay 0.3; the rest comes from the
    // reference (1, 1). Near 0 this gives p = r = 0.15, near pi it gives p = 1.15 and r = 0.85. At
    // 0.002, below, nothing is shared any more.
    ShareGimbalAngle(g, 1, 1, p, r);
    const double d = std::cos(g) > 0 ? 1 : -1;
    EXPECT_NEAR(p - d * r, 1 - d, 1e-14) << g;
    EXPECT_NEAR(p + d * r, 0.3, 1e-14) << g;
  }
  double p = 0.3, r = 0;
  ShareGimbalAngle(0.002, 1, 1, p, r);
  EXPECT_EQ(p, 0.3);
}

TEST(AngleContinuity, AlignsQuaternionsAndRotationVectors) {
  FltArray q = Array({-0.5, 0.5, 0.5, 0.5});
  // The dot product is -0.95, so q changes sign, yet it keeps its own 0.5 in the last place
  // instead of taking over the 0.4.
  AlignQuaternion(Array({0.5, -0.5, -0.5, -0.4}), q);
  EXPECT_EQ(q, Array({0.5, -0.5, -0.5, -0.5}));
  Vector r(0, 0, -3.1, 0);
  // A turn of -3.1 equals one of 2 * pi - 3.1, about 3.18, which is much closer to 3.1; the
  // aligned length may thus exceed pi.
  AlignScrew(Vector(0, 0, 3.1, 0), r);
  EXPECT_NEAR(r[2], 2 * pi - 3.1, 1e-14);
}

}  // namespace
}  // namespace math
