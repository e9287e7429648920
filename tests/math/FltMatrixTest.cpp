/*
 * Checks the matrix type and the functions around it by comparing results with matrices parsed
 * from short texts. Most expectations use ==, which compares shape and bytes, so the inputs are
 * chosen to come out exact; where rounding enters, equals() or a near comparison takes a
 * tolerance. Two storage forms matter throughout: up to sixteen elements need no allocation,
 * larger ones do, and several cases sit on both sides of that limit. Indices count from zero and
 * elements lie column by column.
 */
#include "math/FltMatrix.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "Allocations.h"
#include "Text.h"
#include "math/Decompositions.h"
#include "math/FltArray.h"

namespace math {
namespace {

// A() below goes through this one too and keeps the shape, so a row in the text stays a row as an
// array.
FltMatrix M(const char* text) { return From<FltMatrix>(text); }
FltArray A(const char* text) { return M(text); }

TEST(FltMatrix, WithoutElementsIsAlwaysZeroByZero) {
  FltMatrix resized(2, 3);
  // A matrix that had elements has to drop both dimensions as well: asking for 0 by 4 leaves 0 by
  // 0, not 0 by 4.
  resized.resize(0, 4);
  for (const FltMatrix& m : {FltMatrix(0, 5), FltMatrix(3, 0), FltMatrix(FltArray(0)), resized}) {
    EXPECT_EQ(m.rows(), 0);
    EXPECT_EQ(m.cols(), 0);
  }
}

TEST(FltMatrix, ResizingToTheSameSizeKeepsTheElements) {
  // Six elements and seventeen, one on each side of the sixteen-element limit.
  for (const char* text : {"[1, 2, 3; 4, 5, 6]", "[1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17]"}) {
    FltMatrix m = M(text);
    m.resize(m.rows(), m.cols());
    EXPECT_EQ(m, M(text));
  }
}

// Small ones live inside the object, large ones on the heap, and every way of passing them on goes between the two.
TEST(FltMatrix, IsPassedOnWhole) {
  // Element counts 0, 4, 16, 20 and 17, so the pairs below cover each change between empty, inside
  // and heap storage, including both neighbours of the limit.
  const FltMatrix values[] = {M("[]"), M("[1, 2; 3, 4]"), Eye(4, 4), Randn(5, 4), Randn(17, 1)};
  for (const FltMatrix& a : values) {
    for (const FltMatrix& b : values) {
      FltMatrix target = a;
      target = b;
      EXPECT_EQ(target, b);

      FltMatrix source = b;
      target = a;
      target = std::move(source);
      EXPECT_EQ(target, b);
      // A matrix that was moved from is empty, not merely unspecified, whichever storage it had.
      EXPECT_TRUE(source == FltMatrix());  // NOLINT(bugprone-use-after-move, clang-analyzer-cplusplus.Move)

      FltMatrix other = a;
      swap(target, other);
      EXPECT_EQ(target, a);
      EXPECT_EQ(other, b);
    }
    FltMatrix same = a;
    // Source and target are the same object here; an assignment that released or resized its
    // target before copying would lose the elements.
    const FltMatrix& alias = same;
    same = alias;
    EXPECT_EQ(same, a);
  }
}

TEST(FltMatrix, TakesNoMemoryForUpToSixteenElements) {
  const FltMatrix a = Randn(4, 4), b = Randn(4, 4);
  // Counted only after a and b exist, and compared before any other expectation runs, so that just
  // the computations between the two readings are measured.
  const int before = Allocations();
  // The inner Diag takes the diagonal out as a column, the outer one builds a 4 by 4 matrix from
  // it again. No intermediate result exceeds sixteen elements.
  const FltMatrix c = (a * b + Transpose(a) * 2.0) / b - Diag(Diag(a));
  FltMatrix u, s, v;
  const bool converged = Svd(c, u, s, v, true);
  const FltArray sorted = Sort(PseudoInverse(c, 0));
  EXPECT_EQ(Allocations(), before);
  EXPECT_TRUE(converged);
  EXPECT_EQ(sorted.numel(), 16);
}

TEST(FltMatrix, BlocksAreCutAtItsEdges) {
  const FltMatrix m = M("[1, 2; 3, 4; 5, 6]");
  // The arguments are first row, last row, first column, last column, with the last ones included.
  // Ends beyond the matrix are cut back, here 99 to row 2 and column 1, while a start beyond it or
  // after the end gives an empty matrix.
  EXPECT_EQ(m.submatrix(1, 99, 0, 99), M("[3, 4; 5, 6]"));
  EXPECT_EQ(m.submatrix(2, 1, 0, 0), FltMatrix());
  EXPECT_EQ(m.submatrix(3, 9, 0, 0), FltMatrix());
  EXPECT_EQ(FltMatrix().submatrix(0, 3, 0, 3), FltMatrix());
  EXPECT_EQ(FltArray(m, 1), M("[2; 4; 6]"));

  FltMatrix into = Zeros(3, 3);
  // Only the upper left 2 by 2 part fits below and right of (1, 1); the rest is dropped and the
  // target keeps its size.
  into.setsubmatrix(1, 1, M("[1, 2, 3; 4, 5, 6; 7, 8, 9]"));
  EXPECT_EQ(into, M("[0, 0, 0; 0, 1, 2; 0, 4, 5]"));
  into.setsubmatrix(3, 0, m);
  EXPECT_EQ(into, M("[0, 0, 0; 0, 1, 2; 0, 4, 5]"));
}

TEST(FltMatrix, RowsAndColumnsMoveAsAWhole) {
  // The source comes first and the target second. Moving copies: after moverow(0, 2) row 0 is
  // still there and old row 2 is gone.
  const struct {
    void (*change)(FltMatrix& m);
    const char* result;
  } cases[] = {
      {[](FltMatrix& m) { m.moverow(0, 2); }, "[1, 2, 3; 4, 5, 6; 1, 2, 3]"},
      {[](FltMatrix& m) { m.movecol(0, 2); }, "[1, 2, 1; 4, 5, 4; 7, 8, 7]"},
      {[](FltMatrix& m) { m.swaprow(0, 2); }, "[7, 8, 9; 4, 5, 6; 1, 2, 3]"},
      {[](FltMatrix& m) { m.swapcol(0, 1); }, "[2, 1, 3; 5, 4, 6; 8, 7, 9]"},
      {[](FltMatrix& m) { m.negaterow(1); }, "[1, 2, 3; -4, -5, -6; 7, 8, 9]"},
      {[](FltMatrix& m) { m.negatecol(2); }, "[1, 2, -3; 4, 5, -6; 7, 8, -9]"},
  };
  for (const auto& [change, result] : cases) {
    FltMatrix m = M("[1, 2, 3; 4, 5, 6; 7, 8, 9]");
    change(m);
    EXPECT_EQ(m, M(result));
  }
}

TEST(FltMatrix, ComputesElementByElement) {
  // The halves show how ties are rounded: Round goes up, so -1.5 becomes -1 and 2.5 becomes 3.
  // absmax keeps the sign of the larger magnitude, and for 2.5 against -2.5 it gives the second
  // operand.
  const FltMatrix a = M("[-1.5, 2.5; 4, -9]"), b = M("[2, -2.5; 4, 3]");
  const struct {
    FltMatrix result;
    const char* expected;
  } cases[] = {
      {Abs(a), "[1.5, 2.5; 4, 9]"},
      {Floor(a), "[-2, 2; 4, -9]"},
      {Ceil(a), "[-1, 3; 4, -9]"},
      {Round(a), "[-1, 3; 4, -9]"},
      {Square(a), "[2.25, 6.25; 16, 81]"},
      {Sqrt(Square(a)), "[1.5, 2.5; 4, 9]"},
      {Times(a, b), "[-3, -6.25; 16, -27]"},
      {RDivide(a, b), "[-0.75, -1; 1, -3]"},
      {a + b, "[0.5, 0; 8, -6]"},
      {a - b, "[-3.5, 5; 0, -12]"},
      {-a, "[1.5, -2.5; -4, 9]"},
      {2 * a, "[-3, 5; 8, -18]"},
      {a / 2, "[-0.75, 1.25; 2, -4.5]"},
      {FltMatrix().max(a, b), "[2, 2.5; 4, 3]"},
      {FltMatrix().min(a, b), "[-1.5, -2.5; 4, -9]"},
      {FltMatrix().absmax(a, b), "[2, -2.5; 4, -9]"},
  };
  for (const auto& [result, expected] : cases) EXPECT_EQ(result, M(expected));
}

TEST(FltMatrix, AnyOperandMayBeTheResult) {
  const FltMatrix a = M("[1, 2; 3, 4]"), b = M("[2, 0; 1, 5]");
  FltMatrix m = a;
  // Writing straight into an operand would spoil what is still to be read: element (0, 1) is 1*2 +
  // 2*4 = 10, but with the 7 already stored at (0, 0) it would be 7*2 + 2*4 = 22.
  EXPECT_EQ(m.mtimes(m, m), M("[7, 10; 15, 22]"));
  m = b;
  EXPECT_EQ(m.minus(a, m), a - b);
  m = M("[1, 2, 3; 4, 5, 6]");
  // The shape changes from 2 by 3 to 3 by 2 in place, and the column sums on the next line depend
  // on it.
  EXPECT_EQ(m.transpose(m), M("[1, 4; 2, 5; 3, 6]"));
  EXPECT_EQ(m.colsum(), M("[6, 15]"));
  m = b;
  EXPECT_TRUE(m.mrdivide(a, m).equals(a * PseudoInverse(b, 0), 1e-12));
}

TEST(FltMatrix, DiagonalsGoBothWays) {
  // A row or column becomes a square matrix, anything else gives its main diagonal as a column, as
  // long as the shorter side. A single element is both and stays as it is.
  const struct {
    const char *m, *diagonal;
  } cases[] = {{"[1, 2]", "[1, 0; 0, 2]"},
               {"[1; 2]", "[1, 0; 0, 2]"},
               {"[3]", "[3]"},
               {"[1, 2, 3; 4, 5, 6]", "[1; 5]"},
               {"[]", "[]"}};
  for (const auto& [m, diagonal] : cases) {
    EXPECT_EQ(Diag(M(m)), M(diagonal));
    EXPECT_EQ(M(m).diag(), M(diagonal));
  }
  EXPECT_EQ(Eye(2, 3), M("[1, 0, 0; 0, 1, 0]"));
  EXPECT_EQ(Eye(3, 2), M("[1, 0; 0, 1; 0, 0]"));
  EXPECT_EQ(M("[1, 2; 3, 4; 5, 6]").trace(), 5);
}

TEST(FltMatrix, StatisticsAgreeWithOctave) {
  const FltMatrix m = M("[2, -1, 0.5; 3, 4, -2; 1, 0, 7; -4, -4, 0]");
  // Deviations are divided by the number of rows, not by one less: the first column has mean 0.5
  // and squared deviations adding up to 29, and sqrt(29 / 4) is 2.6926.
  EXPECT_TRUE(ColStd(m).equals(M("[2.69258240356725, 2.8613807855649, 3.37962645864894]"), 1e-13));
  EXPECT_TRUE(ColRms(m).equals(M("[2.73861278752583, 2.87228132326901, 3.64862987983161]"), 1e-13));
  EXPECT_EQ(ColMean(m), M("[0.5, -0.25, 1.375]"));
  EXPECT_EQ(ColSum(m), M("[2, -1, 5.5]"));
  EXPECT_EQ(ColMax(m), M("[3, 4, 7]"));
  EXPECT_EQ(ColMin(m), M("[-4, -4, -2]"));
  // The sign survives, and of the equal magnitudes 4 and -4 in the second column the first one is
  // given.
  EXPECT_EQ(ColAbsMax(m), M("[-4, 4, 7]"));
  EXPECT_NEAR(m.std(), 3.06497915526717, 1e-13);
  EXPECT_NEAR(m.mean(), 0.541666666666667, 1e-13);
  EXPECT_NEAR(m.rms(), 3.11247489949718, 1e-13);
  EXPECT_NEAR(m.norm(), 10.7819293264239, 1e-13);
  EXPECT_EQ(ColMax(FltMatrix()), FltMatrix());
}

TEST(FltMatrix, EqualMeansTheSameBytesInTheSameShape) {
  const FltMatrix nan = M("[nan]"), zero = M("[0]");
  EXPECT_EQ(nan, nan);
  EXPECT_NE(zero, M("[-0]"));
  EXPECT_NE(M("[1, 2]"), M("[1; 2]"));
  // The tolerance is a strict bound: a difference of 0 is not below 0, and a NaN difference is
  // below nothing. So equals() can refuse what == accepts.
  EXPECT_TRUE(zero.equals(M("[0.1]"), 0.11));
  EXPECT_FALSE(zero.equals(zero, 0));
  EXPECT_FALSE(nan.equals(nan, 1));
}

TEST(FltArray, FindsTheFirstOfEqualExtremes) {
  int position;
  EXPECT_EQ(A("[3, 7, 7]").max(position), 7);
  EXPECT_EQ(position, 1);
  EXPECT_EQ(A("[3, 7, 3]").min(position), 3);
  EXPECT_EQ(position, 0);
  EXPECT_EQ(A("[2, -5, 5]").absmax(position), -5);
  EXPECT_EQ(position, 1);
  // Without elements there is no extreme, which the NaN and the position -1 both tell.
  EXPECT_TRUE(std::isnan(FltArray().max(position)));
  EXPECT_EQ(position, -1);
}

TEST(FltArray, RangeEndsAtOrBeforeItsEnd) {
  // The next step would give 6, past the end 5, so the range stops at 4. A negative step counts
  // down.
  EXPECT_EQ(Range(0, 2, 5), M("[0; 2; 4]"));
  EXPECT_EQ(Range(1, -0.5, 0), M("[1; 0.5; 0]"));
  EXPECT_EQ(Range(0, 0.1, 1)[3], 0 + 3 * 0.1);
  // A step of zero, a step leading away from the end and a NaN start give an empty range instead
  // of an endless one. Zero is refused even where start and end coincide.
  for (const FltArray& range : {Range(1, 0, 5), Range(5, 1, 0), Range(1, 0, 1), Range(NAN, 1, 5)})
    EXPECT_EQ(range, FltMatrix());
}

TEST(FltArray, SortsMarkersThatWereNotSeen) {
  // The matrix is sorted as one sequence, not each column by itself: 1, 2, 3, 4 are then laid out
  // column by column.
  EXPECT_EQ(Sort(M("[4, 3; 2, 1]")), M("[1, 3; 2, 4]"));
  FltMatrix m = Randn(1, 1000);
  // Every third element from 0 to 999 makes 334 NaNs with alternating sign bits, leaving 666
  // numbers.
  for (int i = 0; i < m.numel(); i += 3) m[i] = std::copysign(NAN, i % 2 - 0.5);  // 0/0 has its sign bit set
  const FltArray sorted = Sort(m);
  EXPECT_TRUE(std::is_sorted(sorted.begin(), sorted.begin() + 666));
  // Needed beside the check above, since comparisons with NaN are false and could let one pass as
  // sorted. If the last 334 elements are all NaN, none is left among the first 666.
  EXPECT_TRUE(std::all_of(sorted.begin() + 666, sorted.end(), [](double x) { return std::isnan(x); }));
}

TEST(FltArray, TakesPartsAlongItsLength) {
  // Both positions are included, and an end beyond the length is cut back.
  EXPECT_EQ(A("[1; 2; 3; 4]").subarray(1, 2), M("[2; 3]"));
  EXPECT_EQ(A("[1, 2, 3, 4]").subarray(2, 9), M("[3, 4]"));
}

}  // namespace
}  // namespace math
