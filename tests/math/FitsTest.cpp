/*
 * Checks the fits that find the motion between two sets of points, axes or frames, mostly by
 * moving a set with a known Frame and asking for that Frame back; for measured points the expected
 * results come from GNU Octave. The returned number tells how far the motion is determined:
 * FitFrame gives the rank of the points plus 3, or 0 if it refuses the input. The tests check that
 * number along with the Frame, which is the identity when nothing could be fitted.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <numbers>
#include <vector>

#include "Allocations.h"
#include "Text.h"
#include "math/Decompositions.h"
#include "math/Numeric.h"
#include "math/RandomVectors.h"
#include "math/Rotation.h"
#include "math/fits/PointFits.h"
#include "math/fits/SetFits.h"

namespace math {
namespace {

constexpr double pi = std::numbers::pi;

double Difference(const FltMatrix& a, const FltMatrix& b) { return (a - b).norm(); }

VectorArray Points(const std::vector<double>& xyz) {
  const int n = static_cast<int>(xyz.size()) / 3;
  VectorArray points(n, 1);
  PackedToVectorArray(xyz.data(), n, points);
  return points;
}

FltMatrix Matrix(int rows, const std::vector<double>& elements) {
  FltMatrix m(rows, static_cast<int>(elements.size()) / rows);
  // The elements fill the matrix column by column, so the first three numbers of a rotation in the
  // table below are its first column.
  std::copy(elements.begin(), elements.end(), m.begin());
  return m;
}

// Measured points b and the motion that GNU Octave fitted to them.
struct {
  // A proper rotation cannot turn a set into its mirror image, so that case keeps a residual of
  // 59.3 where the others stay below 0.2. The flat set has 0 as its third singular value and
  // therefore rank 2.
  const char* name;
  std::vector<double> a, b, rotation, translation, singularValues;
  double largestResidual;
  int rank;
} const references[] = {
    {"noisy points",
     {0, 5, 0, 100, 0, 10, 10, 80, -5, -20, -10, 60, 50, 40, 30},
     {1196.83, -297.18, 2497.38, 1138.38, -293.92, 2579.27, 1146.3, -249.94, 2466.43, 1185.92, -357.44, 2475.61,
      1130.54, -295.04, 2512.64},
     {-0.563239195205947, 0.141753537374712, 0.814043944529724, -0.634407128162175, 0.557035086220022,
      -0.535947300074246, -0.529423464459952, -0.81830180701353, -0.223814539111319},
     {1200.01510723824, -299.937171696295, 2500.05203369799},
     {9407.18623006613, 6461.00020202345, 1518.21032209206},
     0.110431425191774,
     3},
    {"a half turn",
     {0, 5, 0, 100, 0, 10, 10, 80, -5, -20, -10, 60, 50, 40, 30},
     {1198.85, -303.17, 2496.41, 1121.3, -331.77, 2553.76, 1169.54, -349.45, 2443.82, 1248.4, -332.71, 2525.85, 1163.05,
      -359.46, 2509.09},
     {-0.836850417532957, -0.244678613372846, 0.489707825986942, -0.244568854428916, -0.633215290113383,
      -0.734319053143763, 0.489762650799592, -0.734282488232264, 0.470065711743784},
     {1199.9794049776, -299.945679876539, 2500.03227057154},
     {9380.35497872668, 6473.28141831661, 1513.38387488261},
     0.174733829047577,
     3},
    {"a mirror image",
     {0, 5, 0, 100, 0, 10, 10, 80, -5, -20, -10, 60, 50, 40, 30},
     {1196.82, -297.22, 2497.32, 1149.11, -277.52, 2583.69, 1140.9, -258.18, 2464.18, 1249.37, -259.29, 2502.36,
      1162.38, -246.05, 2525.96},
     {-0.589976660399512, -0.207142372927619, 0.780397064014052, -0.706910321364923, -0.334499302830089,
      -0.623207841698037, 0.39013502499978, -0.919348820494212, 0.0509157001751051},
     {1205.08171840758, -236.690902003545, 2506.21726426333},
     {9394.78633687996, 6465.66999156723, 1519.10508718803},
     59.3284772022999,
     3},
    {"a flat set",
     {0, 5, 0, 100, 0, 0, 10, 80, 0, -20, -10, 0, 50, 40, 0},
     {1196.81, -297.28, 2497.19, 1143.73, -285.72, 2581.46, 1143.51, -254.11, 2465.39, 1217.47, -308.45, 2489.04,
      1146.51, -270.62, 2519.3},
     {-0.561451459072153, 0.14302109528646, 0.815056578041556, -0.635140211615073, 0.556884725606004,
      -0.535234821341331, -0.53044242919973, -0.818183578843885, -0.221825293000825},
     {1199.93486572117, -300.048939356959, 2499.96481670569},
     {9093.7795324996, 5459.70845635474, 0},
     0.112046224669523,
     2},
    {"almost a line",
     {0, 0, 0, 10.5, 20, -20, 19.5, 40.3, -40, 30.5, 60, -60, 40, 80, -80},
     {1200.02, -299.99, 2500, 1191.99, -271, 2502.27, 1184.62, -242.05, 2503.15, 1176.51, -213.15, 2506.01, 1169.06,
      -184.31, 2507.45},
     {-0.557998338802712, 0.143721256592413, 0.817301691113455, -0.638316274963225, 0.555013100143542,
      -0.533397405117542, -0.530273690664064, -0.81933183696995, -0.217956770752737},
     {1200.0157689584, -299.995895528056, 2499.99786522752},
     {8999.0623122442, 0.741124958888346, 0.0117766305210794},
     0.0138037566615754,
     3}};

TEST(PointFits, AgreeWithAnEstablishedTool) {
  for (const auto& reference : references) {
    SCOPED_TRACE(reference.name);
    const VectorArray a = Points(reference.a), b = Points(reference.b);
    Frame f;
    FltMatrix values;
    // The flat set, for example, has rank 2 and must return 5.
    EXPECT_EQ(FitFrame(a, b, f, &values), reference.rank + 3);
    EXPECT_LT(Difference(f.rotation(), Matrix(3, reference.rotation)), 1e-10);
    EXPECT_LT(Difference(f.origin(), Vector(Points(reference.translation))), 1e-8);
    EXPECT_LT(Difference(values, Matrix(3, reference.singularValues)), 1e-8);
    EXPECT_NEAR(FitResiduals(a, b, f).max(), reference.largestResidual, 1e-9);

    FltMatrix sameValues;
    EXPECT_EQ(FitFrameMixed(a, b, f, &sameValues), reference.rank + 3);
    EXPECT_LT(Difference(f.rotation(), Matrix(3, reference.rotation)), 1e-10);
  }
}

// Sets of every shape, down to a line and a point, moved by random motions and half turns.
TEST(PointFits, AlwaysFindAProperRotationThatMovesTheSet) {
  for (int i = 0; i < 3000; ++i) {
    Frame motion = RandomFrame(1000);
    // Every second motion turns by pi about one of its own three axes, the angle at which a turn
    // and its reverse are the same.
    if (i % 2) motion = Frame(FrameFromScrew(pi * Vector(motion, i % 3)).rotation(), motion.origin());
    // The factor thin runs from 1 down to 1e-12 and thinner from 1 down to 1e-16. As 13 and 17
    // have no common factor, 221 rounds go through all the pairings.
    const double thin = std::pow(10, -(i % 13)), thinner = std::pow(10, -(i % 17));
    const Frame shape = RandomRotationFrame() * Frame(Diag(Matrix(3, {1, thin, thin * thinner})), Vector(0, 0, 0));
    const VectorArray a = 100 * (shape * RandomVectorArray(5, 1)), b = motion * a;
    Frame f;
    const int rank = FitFrame(a, b, f) - 3;
    ASSERT_GE(rank, 1);
    ASSERT_NEAR(Det3(f), 1, 1e-13);
    ASSERT_LT(FitResiduals(a, b, f).max(), 1e-4) << thin << " " << thinner;  // the covariance holds half the digits
    // A set close to a line says little about the turn around that line, so the rotation itself is
    // compared only while the set is wide enough.
    if (thin > 1e-3) {
      ASSERT_LT(Difference(f.rotation(), motion.rotation()), 1e-9);
    }
  }
}

TEST(PointFits, SayWhenTheyAreNotDetermined) {
  const VectorArray one = Points({1, 2, 3, 1, 2, 3, 1, 2, 3}), line = Points({0, 0, 0, 1, 1, 1, 3, 3, 3});
  const double nan = std::numeric_limits<double>::quiet_NaN();
  const VectorArray unseen = Points({0, 0, 0, 1, nan, 1, 3, 3, 3});
  Frame f;
  // A line has rank 1, hence 1 + 3 = 4. Three equal points have rank 0, which leaves the rotation
  // at the identity.
  EXPECT_EQ(FitFrame(line, line, f), 4);
  EXPECT_EQ(FitFrame(one, line, f), 3);
  EXPECT_EQ(f.rotation(), Eye(3, 3));
  EXPECT_EQ(FitFrame(VectorArray(), VectorArray(), f), 3);
  EXPECT_EQ(f, Frame());

  FltMatrix values = Eye(3, 3);
  for (const auto fit : {FitFrame, FitRotation, FitFrameMixed}) {
    for (const VectorArray& b : {unseen, Points({1, 2, 3})}) {
      // The random start shows that a refused fit resets f and does not just leave it alone. The
      // input is refused for a NaN in it or for unequal numbers of points, 3 against 1.
      f = RandomFrame(1);
      EXPECT_EQ(fit(line, b, f, &values, 0), 0);
      EXPECT_EQ(f, Frame());
    }
  }
  EXPECT_EQ(values.numel(), 0);
}

TEST(PointFits, DirectionsAndPointsTogetherNeedFewerOfEach) {
  const Frame motion = RandomFrame(100);
  // Each column is x, y, z, w: two points with w = 1 and one direction with w = 0.
  const VectorArray mixed = From<VectorArray>("[1, 4, 0; 2, 5, 0; 3, 7, 1; 1, 1, 0]"),
                    directions = mixed.subarray(2, 2);
  Frame f;
  EXPECT_EQ(FitFrameMixed(mixed, motion * mixed, f), 5);
  EXPECT_LT(Difference(f, motion), 1e-12);
  // Directions alone say nothing about the place, so the 3 for the translation is missing from the
  // result and the origin stays at zero.
  EXPECT_EQ(FitFrameMixed(directions, motion * directions, f), 1);
  EXPECT_EQ(f.origin(), Vector(0, 0, 0));
}

TEST(PointFits, TheEnginesFitTakesNoMemory) {
  const VectorArray a = RandomVectorArray(30, 1), b = RandomFrame(10) * a;
  Frame f;
  // Read after the inputs are built, so that only what the fit itself takes from the heap can
  // change the number.
  const int before = Allocations();
  FitFrame(a, b, f);
  EXPECT_EQ(Allocations(), before);
}

// The covariance and its axes were computed with GNU Octave.
TEST(PointFits, PrincipalAxesFollowTheSpread) {
  const VectorArray a = Points(references[0].a);
  const Vector centre = Centroid(a);
  FltMatrix m, spread;
  Covariance(a, centre, m);
  // Covariance divides by the number of points: x has the mean 28 and squared deviations of 9080
  // in all, and 9080 / 5 = 1816.
  EXPECT_LT(Difference(m, Matrix(3, {1816, -44, -282, -44, 1096, -397, -282, -397, 564})), 1e-11);
  Frame f;
  int rank;
  PrincipalAxesFrame(centre, m, f, spread, &rank);
  EXPECT_EQ(rank, 3);
  EXPECT_TRUE(f.isvalid());
  EXPECT_EQ(f.origin(), centre);
  EXPECT_LT(Difference(spread, Matrix(3, {1879.02482868362, 1293.16265289426, 303.812518422127})), 1e-10);
  // An axis may point either way, so only the size of the product is compared.
  EXPECT_NEAR(std::abs(Dot(Vector(f, 0), Vector(-0.972104378715006, -0.0602966062786192, 0.226665824848815))), 1,
              1e-14);
  EXPECT_NEAR(std::abs(Dot(Vector(f, 2), Vector(0.176426296263449, 0.448818390635283, 0.876034139868028))), 1, 1e-14);
}

TEST(SetFits, PairPointsWithTheirReference) {
  const VectorArray reference = Points({0, 0, 0, 10, 0, 0, 20, 0, 0});
  FltArray indices;
  // Each index names the measured point that belongs to the reference point in that place.
  // Searching in order, 0 is met by point 1, 10 by point 2 and 20 by point 4, while those at 5 and
  // 11 are passed over.
  EXPECT_TRUE(MatchInOrder(Points({5, 0, 0, 0, 0, 0.5, 10, 0, 0, 11, 0, 0, 20, 0, 0}), reference, indices, 1));
  EXPECT_EQ(Print(indices), "[1;\n 2;\n 4]");
  // In reverse order the first reference point is met only by the last measured one, and nothing
  // is left for the others.
  EXPECT_FALSE(MatchInOrder(Points({20, 0, 0, 10, 0, 0, 0, 0, 0}), reference, indices, 1));
  EXPECT_EQ(Print(indices), "[2]");
  // A distance equal to the limit is no match.
  EXPECT_FALSE(MatchInOrder(Points({1, 0, 0}), reference, indices, 1));
  EXPECT_EQ(indices.numel(), 0);

  const double nan = std::numeric_limits<double>::quiet_NaN();
  // The point with the NaN is not chosen. For 10 the points at 9 and 11 are equally near and the
  // earlier one wins; 20 gets the one at 11, however far.
  NearestIndices(Points({nan, 0, 0, 9, 0, 0, 11, 0, 0, 1, 0, 0}), reference, indices);
  EXPECT_EQ(Print(indices), "[3;\n 1;\n 2]");
  NearestIndices(VectorArray(), reference, indices);
  EXPECT_EQ(indices.numel(), 0);
}

TEST(SetFits, FindTheTurnInAPlane) {
  const Frame turn = FrameFromScrew(Vector(0, 0, pi / 6));
  // The two points of line lie on one line through the origin, which gives rank 1 but still fixes
  // a turn in the plane.
  const VectorArray points = Points({1, 2, 0, -3, 1, 0, 2, 5, 0}), line = Points({1, 2, 0, 2, 4, 0});
  Frame f;
  EXPECT_EQ(FitRotation2D(points, turn * points, f), 2);
  EXPECT_LT(Difference(f, turn), 1e-15);
  EXPECT_EQ(FitRotation2D(line, turn * line, f), 1);
  EXPECT_LT(Difference(f, turn), 1e-15);
  // The turn is multiplied from the right here, so it mixes the columns of points instead of their
  // coordinates.
  EXPECT_EQ(FitRotation2DBlock(points, points * turn.submatrix(0, 2, 0, 2), f), 2);
  EXPECT_LT(Difference(f, turn), 1e-15);
  EXPECT_EQ(FitRotation2D(VectorArray(), VectorArray(), f), 0);
  EXPECT_EQ(f, Frame());
}

TEST(SetFits, FindTheMotionOfAxesAndFrames) {
  const Frame motion = RandomFrame(100);
  TAxisSet axes(4), movedAxes(4);
  FrameSet frames(3), movedFrames(3);
  for (int i = 0; i < 4; ++i) {
    axes(i) = ZAxis(RandomFrame(10));
    movedAxes(i) = TAxis(motion * axes(i).direction(), motion * axes(i).point());
  }
  for (int i = 0; i < 3; ++i) movedFrames(i) = motion * (frames(i) = RandomFrame(10));
  Frame f;
  EXPECT_EQ(FitAxisSets(axes, movedAxes, f), 4);
  EXPECT_LT(Difference(f, motion), 1e-10);
  for (int i = 0; i < 4; ++i) {  // all through one point
    // With one point in common, the rotation can come only from the directions.
    axes(i) = TAxis(axes(i).direction(), Vector(10, 20, 30));
    movedAxes(i) = TAxis(motion * axes(i).direction(), motion * axes(i).point());
  }
  EXPECT_EQ(FitAxisSets(axes, movedAxes, f), 4);
  EXPECT_LT(Difference(f, motion), 1e-10);
  EXPECT_EQ(FitFrameSets(frames, movedFrames, f), 6);
  EXPECT_LT(Difference(f, motion), 1e-10);
  // Sets of 3 and 2 frames cannot be paired, so nothing is fitted.
  EXPECT_EQ(FitFrameSets(frames, FrameSet(2), f), 0);
}

// Three views of the same points: each pair shares some of them, listed from either side.
TEST(SetFits, BringViewsTogether) {
  const Frame views[] = {Frame(), RandomFrame(50), RandomFrame(50)};
  std::vector<VectorArray> p(9), q(9);
  for (const auto& [r, j] : {std::pair{0, 1}, {1, 2}, {2, 0}, {1, 0}, {0, 2}}) {
    const VectorArray common = 100 * RandomVectorArray(4, 1);
    // Slot 3 * r + j holds the shared points as view r sees them in p and as view j sees them in
    // q; the pair 1, 2 goes to slot 5. The slots of pairs that are not listed stay empty.
    p[3 * r + j] = views[r].backtransform(common);
    q[3 * r + j] = views[j].backtransform(common);
  }
  Frame frames[3];
  EXPECT_TRUE(AlignViews(p, q, frames));
  for (int v = 0; v < 3; ++v) EXPECT_LT(Difference(frames[v], views[v]), 1e-6) << v;
  // The first view stays exactly at the identity, and the others are placed relative to it.
  EXPECT_EQ(frames[0], Frame());
}

}  // namespace
}  // namespace math
