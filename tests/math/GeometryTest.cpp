/*
 * Checks vectors, frames and axes in homogeneous coordinates. A vector is a column of four, whose
 * last element is 1 for a point and 0 for a direction, and this decides whether a frame's origin
 * is added to it. Frames are 4 by 4 matrices built from a rotation and an origin, and axes join a
 * direction with a point. Results that involve angles or roots are compared by the norm of the
 * difference, exact ones with == or as printed text.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <numbers>
#include <sstream>

#include "Allocations.h"
#include "Text.h"
#include "math/Axis.h"
#include "math/Frame.h"
#include "math/RandomVectors.h"
#include "math/Rotation.h"
#include "math/fits/GeometrySets.h"

namespace math {
namespace {

constexpr double pi = std::numbers::pi;
constexpr double nan = std::numeric_limits<double>::quiet_NaN();

// The explicit 0 makes these directions; vectors written with three coordinates below are points
// and get 1.
const Vector x(1, 0, 0, 0), y(0, 1, 0, 0), z(0, 0, 1, 0), none(0, 0, 0, 0);

// The root of the summed squares over all elements, so the fourth coordinates have to agree as
// well.
double Difference(const FltMatrix& a, const FltMatrix& b) { return (a - b).norm(); }

TEST(VectorArray, ComputesWithCoordinatesAndKeepsTheFourth) {
  // Vectors are the columns of the text: a holds the point (1, 3, 5) and the direction (2, 4, 6).
  const auto a = From<VectorArray>("[1, 2; 3, 4; 5, 6; 1, 0]"), b = From<VectorArray>("[1, 1; 1, 1; 1, 1; 0, 1]");
  // The fourth row comes from the left operand and is neither added nor, on the next line, scaled
  // or negated.
  EXPECT_EQ(Print(a + b), "[2, 3;\n 4, 5;\n 6, 7;\n 1, 0]");
  EXPECT_EQ(Print(2 * -a / 4), "[-0.5, -1;\n -1.5, -2;\n -2.5, -3;\n 1, 0]");
  EXPECT_EQ(Print(Cross(a, b)), "[-2, -2;\n 4, 4;\n -2, -2;\n 0, 0]");
  EXPECT_EQ(Dot(a, b)[1], 12);
  EXPECT_EQ(Centroid(a), Vector(1.5, 3.5, 5.5, 1));
  // No vectors at all still give a point, the origin.
  EXPECT_EQ(Centroid(VectorArray()), Vector(0, 0, 0, 1));
  EXPECT_EQ(a.subarray(1, 9), VectorArray(Vector(2, 4, 6, 0)));
}

TEST(VectorArray, NormalizesWhatHasALength) {
  auto a = From<VectorArray>("[3, 0; 4, 0; 0, 0; 1, 1]");
  // One vector without length makes the result false, but the others are scaled all the same: (3,
  // 4, 0) is divided by 5. The fourth row stays.
  EXPECT_FALSE(a.normalize());
  EXPECT_EQ(Print(a), "[0.6, 0;\n 0.8, 0;\n 0, 0;\n 1, 1]");
}

TEST(VectorArray, AnglesAreThoseBetweenTheDirections) {
  EXPECT_DOUBLE_EQ(Angle(x, -x), pi);
  EXPECT_EQ(Angle(x, none), 0);
  EXPECT_TRUE(std::isnan(Angle(x, Vector(nan, nan, nan))));  // a marker that was not seen has no angle
  // Turning is counted about the first argument, from the second to the third.
  EXPECT_DOUBLE_EQ(SignedAngle(z, x, y), pi / 2);
  // Parts along the axis do not count and neither does its length: x + 5z is seen as x, and from
  // there to x - y it is an eighth of a turn backwards.
  EXPECT_DOUBLE_EQ(SignedAngle(3 * z, x + 5 * z, x - y), -pi / 4);
  // A vector along the axis leaves nothing to measure from, which gives 0 instead of NaN.
  EXPECT_EQ(SignedAngle(z, x, z), 0);
}

TEST(VectorArray, ReadsVectorsByColumnAndByRow) {
  // result is what read() returns and good is the stream's state afterwards. They differ for [],
  // which is well formed but holds no vectors. The five rows of four are not four high, so they
  // are read as one vector per row, which their last column of 0 and 1 allows. A fourth coordinate
  // of 0.5 fails although the elements are kept.
  const struct {
    const char *text, *vectors;
    bool result, good;
  } cases[] = {{"[1, 2; 3, 4; 5, 6; 1, 0]", "[1, 2;\n 3, 4;\n 5, 6;\n 1, 0]", true, true},
               {"[1,2,3,1; 4,5,6,1; 7,8,9,1; 1,1,1,1; 0,0,1,0]",
                "[1, 4, 7, 1, 0;\n 2, 5, 8, 1, 0;\n 3, 6, 9, 1, 1;\n 1, 1, 1, 1, 0]", true, true},
               {"[]", "[]", false, true},
               {"[1; 2; 3; 0.5]", "[1;\n 2;\n 3;\n 0.5]", false, false},
               {"[1, 2; 3, 4]", "[]", false, false}};
  for (const auto& [text, vectors, result, good] : cases) {
    std::istringstream stream(text);
    VectorArray a;
    EXPECT_EQ(a.read(stream), result) << text;
    EXPECT_EQ(stream.good(), good) << text;
    EXPECT_EQ(Print(a), vectors);
    // Four rows remain even without any vector.
    EXPECT_EQ(a.rows(), 4);
  }
}

TEST(VectorArraySet, RefusesElementsThatAreNoVectors) {
  VectorArraySet set;
  // The good set mixes a single column, an empty element and five vectors given by row. In the bad
  // one the row ends in 4, which is neither 0 nor 1.
  std::istringstream good("[[1; 2; 3; 1]; []; [1,0,0,1; 2,0,0,1; 3,0,0,1; 4,0,0,1; 5,0,0,1]]"), bad("[[1, 2, 3, 4]]");
  EXPECT_TRUE(set.read(good));
  EXPECT_EQ(set.count(), 3);
  EXPECT_EQ(Vector(set(2), 4), Vector(5, 0, 0, 1));
  EXPECT_FALSE(set.read(bad));
  EXPECT_TRUE(bad.fail());
  // The count from the first reading outlasts the refused one.
  EXPECT_EQ(set.count(), 3);
}

TEST(Frame, MovesPointsAndTurnsDirections) {
  // A quarter turn about z takes (1, 2, 3) to (-2, 1, 3). The point is then shifted to (8, 21,
  // 33), the direction is not.
  const Frame f(FrameFromRollPitchYaw(0, 0, pi / 2).rotation(), Vector(10, 20, 30));
  const VectorArray a = From<VectorArray>("[1, 1; 2, 2; 3, 3; 1, 0]");
  EXPECT_LT(Difference(f * a, From<VectorArray>("[8, -2; 21, 1; 33, 3; 1, 0]")), 1e-14);
  EXPECT_LT(Difference(f.backtransform(f * a), a), 1e-14);
  // The origin is weighted with the fourth coordinate, so 2 adds it twice.
  EXPECT_EQ(Frame(Eye(3, 3), Vector(1, 2, 3)) * Vector(0, 0, 0, 2), Vector(2, 4, 6, 2));
  EXPECT_LT(Difference(f.backtransform(f), Frame()), 1e-14);
  EXPECT_LT(Difference(f / f, Frame()), 1e-14);

  Frame derivative = f;
  // With 0 in the corner the frame has no position to undo: the inverse's origin is zero
  // throughout, and points transformed back end in 0.
  derivative(3, 3) = 0;
  EXPECT_EQ(Inverse(derivative).origin(), none);
  EXPECT_EQ(derivative.backtransform(Vector(0, 1, 0, 1))[3], 0);
}

TEST(Frame, ATranslationLeavesDirectionsAlone) {
  const Translation t(1, 2, 3);
  const VectorArray a = From<VectorArray>("[1, 1; 1, 1; 1, 1; 1, 0]");
  EXPECT_EQ(Print(t * a), "[2, 1;\n 3, 1;\n 4, 1;\n 1, 0]");
  EXPECT_EQ(t.backtransform(t * a), a);
  // The right-hand frame has its origin at zero, so the product's origin is the translation
  // itself.
  EXPECT_EQ((t * FrameFromRollPitchYaw(1, 2, 3)).origin(), Vector(1, 2, 3));
}

TEST(Frame, ReadsOnlyWhatIsAlmostARotation) {
  // Small errors are accepted and corrected: 1.05 on the diagonal reads as the identity, while 1.2
  // is too far off. The bottom row has to be 0, 0, 0, 1 and the closing bracket must be there.
  const struct {
    const char* text;
    bool result;
  } cases[] = {{"[1.05,0,0,7; 0,1,0,8; 0,0,1,9; 0,0,0,1]", true}, {"[1.2,0,0,7; 0,1,0,8; 0,0,1,9; 0,0,0,1]", false},
               {"[1,0,0,7; 0,1,0,8; 0,0,1,9; 0,0,1,1]", false},   {"[1,0; 0,1; 0,0; 0,0]", false},
               {"[1,0,0,7; 0,1,0,8; 0,0,1,9; 0,0,0,1; 2", false}, {"[]", false}};
  for (const auto& [text, result] : cases) {
    std::istringstream stream(text);
    Frame f;
    EXPECT_EQ(f.read(stream), result) << text;
    EXPECT_EQ(stream.fail(), !result) << text;
    // After a failure the frame equals a default one, with nothing of the text left in it.
    EXPECT_LT(Difference(f, result ? Frame(Eye(3, 3), Vector(7, 8, 9)) : Frame()), 1e-15) << text;
  }
  // Elements that are not finite are let through and come back unchanged, so a frame that is
  // unknown can be stored and read.
  const char* unknown = "[nan, 0, 0, inf;\n 0, 1, 0, 8;\n 0, 0, 1, 9;\n 0, 0, 0, 1]";
  EXPECT_EQ(Print(From<Frame>(unknown)), unknown);
}

TEST(Frame, OrthonormalizeFindsTheNearestRotation) {
  const Frame rotation = FrameFromRollPitchYaw(1, 0.3, -2);
  // Scaling the axes by positive factors does not change which rotation is nearest, not even at
  // 0.01. The origin changes too, but only the rotations are compared.
  Frame stretched = rotation * Frame(Diag(From<FltMatrix>("[1.1; 0.9; 0.01]")), Vector(1, 2, 3));
  EXPECT_TRUE(stretched.orthonormalize());
  EXPECT_LT(Difference(stretched.rotation(), rotation.rotation()), 1e-13);

  // Both are mirror images. The second has a determinant of only -0.000008, so its sign matters
  // and not its size.
  const char* refused[] = {"[1, 0, 0; 0, 1, 0; 0, 0, -1]", "[0.02, 0, 0; 0, 0.02, 0; 0, 0, -0.02]"};
  for (const char* text : refused) {
    const Frame reflection(From<FltMatrix>(text), Vector(0, 0, 0));
    Frame f = reflection;
    EXPECT_FALSE(f.orthonormalize()) << text;
    // A refused frame keeps its elements bit for bit.
    EXPECT_EQ(f, reflection);
  }
  Frame unseen;
  unseen(0, 0) = nan;
  EXPECT_FALSE(unseen.orthonormalize());
}

TEST(Frame, ChecksWhatItIs) {
  EXPECT_TRUE(Frame().isvalid());
  EXPECT_FALSE(Frame(2 * Eye(3, 3), Vector(0, 0, 0)).isvalid());
  EXPECT_FALSE(Frame(Eye(3, 3), none).isvalid());
  // The first limit is for the distance of the origin, which may be reached exactly, the second
  // for the angle in radians.
  EXPECT_TRUE(Frame(FrameFromScrew(0.01 * x).rotation(), Vector(0, 1, 0)).isnearidentity(1, 0.02));
  EXPECT_FALSE(FrameFromScrew(0.1 * x).isnearidentity(1, 0.02));
  // The sine of a half turn is almost 0, so a check of the sine alone would take it for no turn.
  EXPECT_FALSE(FrameFromScrew(pi * x).isnearidentity(1, 0.02));
  EXPECT_FALSE(Translation(0, 2, 0).isnearidentity(1, 0.02));
}

TEST(Frame, MovesAndTurnsAlongTheAxesOfAnother) {
  const Frame tool(FrameFromScrew(0.5 * pi * x).rotation(), Vector(1, 2, 3));  // its y axis is z, its z axis -y
  Frame f;
  f.translatealong(tool, 1, 5);
  EXPECT_LT(Difference(f.origin(), Vector(0, 0, 5)), 1e-14);
  EXPECT_NEAR(AxisDistance(Frame(), f, tool, 1), 5, 1e-15);

  // Seen from (1, 0, 0) the origin (0, 0, 5) is at (-1, 0, 5). A quarter turn about -y takes that
  // to (-5, 0, -1), and adding the point again gives (-4, 0, -1).
  f.rotatearound(Vector(1, 0, 0), tool, 2, pi / 2);
  EXPECT_LT(Difference(f.origin(), Vector(-4, 0, -1)), 1e-14);
  EXPECT_NEAR(AxisAngle(Frame(), 0, f, 0, tool, 2), pi / 2, 1e-15);
  // Measured about the x axis, the x axis of the first frame has no part across it, so the angle
  // is 0.
  EXPECT_EQ(AxisAngle(Frame(), 0, f, 0, Frame(), 0), 0);
}

TEST(Frame, NeitherVectorsNorFramesTakeMemory) {
  const int before = Allocations();
  Frame f = RandomFrame(10);
  Vector v(1, 2, 3);
  for (int i = 0; i < 10; ++i) {
    v = f * v + 0.5 * Cross(v, f.origin());
    f = f * Inverse(FrameFromScrew(f.backtransform(v) / Norm(v)));
    f.orthonormalize();
  }
  EXPECT_EQ(Allocations(), before);
}

// The lines were intersected with GNU Octave.
TEST(Axis, DistancesAndIntersections) {
  const TAxis lines[] = {{Vector(1, 2, 2, 0), Vector(10, 0, 5)},
                         {Vector(2, -3, 6, 0), Vector(-3, 8, 1)},
                         {Vector(-4, 4, 7, 0), Vector(2, 2, 20)}};
  TAxisSet set(3);
  for (int i = 0; i < 3; ++i) set(i) = lines[i];
  Vector point;
  // The lines pass each other without meeting, so the point is a compromise between them. For two
  // lines, as further down, it is the middle of their shortest connection.
  EXPECT_TRUE(Intersection(set, point));
  EXPECT_LT(Difference(point, Vector(6.11244094488189, 0.563832020997364, 11.0008923884514)), 1e-12);
  EXPECT_EQ(MeanAxis(set).point(), point);
  EXPECT_LT(Difference(Intersection(lines[0], lines[1]), Vector(5.62068965517241, 2.42970822281168, 8.90185676392573)),
            1e-12);
  EXPECT_NEAR(Distance(lines[0], lines[1], 1e-6), 11.4335816982662, 1e-12);

  const TAxis perpendicular = CommonPerpendicular(lines[0], lines[1], 1e-6);
  EXPECT_NEAR(Distance(perpendicular, lines[0], 1e-6), 0, 1e-13);
  EXPECT_NEAR(Distance(perpendicular, lines[1], 1e-6), 0, 1e-13);
  // The direction leads from the first axis to the second, so swapping the arguments would turn it
  // round.
  EXPECT_GT(Dot(perpendicular.direction(), lines[1].point() - lines[0].point()), 0);

  EXPECT_FALSE(Intersection(TAxisSet(), point));
  // Without axes the point is still set, to the origin, and not left at its earlier value.
  EXPECT_EQ(point, Vector(0, 0, 0));
}

TEST(Axis, ParallelAxesHaveAPerpendicularToo) {
  const TAxis a(x, Vector(0, 0, 0)), skewed(Vector(1, 2, 3, 0), Vector(4, 5, 6));
  // The 7 along the common direction does not count, only the 2 across it.
  EXPECT_EQ(Distance(a, TAxis(x, Vector(7, 0, 2)), 1e-6), 2);
  EXPECT_EQ(CommonPerpendicular(a, TAxis(x, Vector(0, 3, 0)), 1e-6), TAxis(y, Vector(0, 0, 0)));
  // Identical axes leave the perpendicular open; y is the one chosen for x.
  EXPECT_EQ(CommonPerpendicular(a, a, 1e-6), TAxis(y, Vector(0, 0, 0)));
  // The same line through another of its points: rounding must not pass for a direction.
  const TAxis same(skewed.direction(), skewed.point() + 70 * skewed.direction());
  EXPECT_NEAR(Dot(CommonPerpendicular(skewed, same, 1e-6).direction(), skewed.direction()), 0, 1e-14);
}

TEST(Axis, ItsFrameHasItAsZAxis) {
  // One fixed helper direction for building the other two axes would fail where it is parallel to
  // the axis, hence both senses of each coordinate axis and one direction a hair away from -z.
  for (const Vector& direction : {x, y, z, -x, -y, -z, Vector(1, -2, -3, 0), Vector(1e-9, 0, -1, 0)}) {
    const TAxis axis(direction, Vector(4, 5, 6));
    const Frame f = axis.frame();
    EXPECT_TRUE(f.isvalid());
    // For (1, -2, -3) this holds only because an axis keeps its direction at length one, as the
    // columns of a rotation are.
    EXPECT_LT(Difference(ZAxis(f), axis), 1e-14) << Print(f);
    EXPECT_LT(Difference(f.rotation() * Transpose(f.rotation()), Eye(3, 3)), 1e-14);
  }
  const TAxis axis(z, Vector(0, 0, 5));
  EXPECT_EQ(axis.project(Vector(1, 2, 3)), Vector(0, 0, 3));
  // The plane is the one through the axis's point, perpendicular to its direction, so only z
  // changes, to 5.
  EXPECT_EQ(axis.projectonplane(Vector(1, 2, 3)), Vector(1, 2, 5));
}

}  // namespace
}  // namespace math
