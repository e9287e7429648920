/*
 * Checks the integer matrix through texts parsed and compared as a whole: its arithmetic, its
 * conversion from and to floating point, and the text form in which save() and load() keep it.
 * Unlike FltMatrix it remembers its dimensions when it has no elements, which the saved form has
 * to preserve as well.
 */
#include "math/IntMatrix.h"

#include <gtest/gtest.h>

#include <cmath>

#include "Text.h"
#include "math/FltArray.h"

namespace math {
namespace {

IntMatrix I(const char* text) { return From<IntMatrix>(text); }

TEST(IntMatrix, KeepsItsSizeWithoutElements) {
  const IntMatrix empty(0, 3);
  // A block of an empty matrix comes back with all 3 columns, not with the 2 asked for.
  EXPECT_EQ(empty.submatrix(0, 1, 0, 1).cols(), 3);
  EXPECT_EQ(Diag(empty), IntMatrix(0, 1));
  EXPECT_EQ(Range(5, 1, 4), IntMatrix(0, 1));
  EXPECT_EQ(IntMatrix(FltMatrix()), IntMatrix());
}

TEST(IntMatrix, Computes) {
  const IntMatrix a = I("[1, -2; 3, 4]"), b = I("[2, 0; 1, 5]");
  // Division by an integer drops the fraction towards zero, so -3 / 2 is -1 and -1 / 2 is 0.
  const struct {
    IntMatrix result;
    const char* expected;
  } cases[] = {
      {a + b, "[3, -2; 4, 9]"},
      {a - b, "[-1, -2; 2, -1]"},
      {-a, "[-1, 2; -3, -4]"},
      {3 * a, "[3, -6; 9, 12]"},
      {I("[-3, 3; 4, -1]") / 2, "[-1, 1; 2, 0]"},
      {Product(a, b), "[0, -10; 10, 20]"},
      {Times(a, b), "[2, 0; 3, 20]"},
      {Transpose(a), "[1, 3; -2, 4]"},
      {Diag(a), "[1; 4]"},
      {Abs(a), "[1, 2; 3, 4]"},
      {Square(a), "[1, 4; 9, 16]"},
      {ColSum(a), "[4, 2]"},
      {ColMax(a), "[3, 4]"},
      {ColMin(a), "[1, -2]"},
      {Sort(a), "[-2, 3; 1, 4]"},
      {Range(0, 2, 5), "[0; 2; 4]"},
      {Range(0, 3, -2), "[0]"},
      {IntMatrix(a, 1), "[-2; 4]"},
  };
  for (const auto& [result, expected] : cases) EXPECT_EQ(result, I(expected));
  IntMatrix m = a;
  // The matrix product with itself: the first element is 1*1 - 2*3 = -5, which must not be stored
  // before the old 1 has served its other uses.
  m *= m;
  EXPECT_EQ(m, I("[-5, -10; 15, 10]"));
  // Row 0 of b lands in row 1; its second row no longer fits and is dropped.
  m.insert(1, b);
  EXPECT_EQ(m, I("[-5, -10; 2, 0]"));
}

TEST(IntMatrix, RoundsDownWhatItIsGiven) {
  const FltMatrix m = From<FltMatrix>("[-1.5, 2.9; nan, 1e10]");
  // Conversion rounds down, -1.5 to -2, unlike the division above. NaN and values out of range
  // become the smallest integer.
  EXPECT_EQ(IntMatrix(m), I("[-2, 2; -2147483648, -2147483648]"));
  EXPECT_EQ(FltMatrix(I("[1, 2; 3, 4]")), From<FltMatrix>("[1, 2; 3, 4]"));
  EXPECT_EQ(FltArray(I("[1, 2; 3, 4]"), 1), From<FltMatrix>("[2; 4]"));
}

TEST(IntMatrix, IsSavedWithItsSize) {
  const IntMatrix m = I("[1, 2; 3, 4]");
  std::ostringstream saved;
  EXPECT_TRUE(m.save(saved));
  // Both dimensions come first, then the elements row by row.
  EXPECT_EQ(saved.str(), "[2 2 \n1\n2\n3\n4\n]");

  // The dimensions are not to be believed before the elements are there: 40000 by 40000 still fits
  // an int but would take gigabytes, and -1 by -1 multiplies to a plausible single element.
  const struct {
    std::string text;
    bool isComplete;
  } cases[] = {{saved.str(), true},
               {"[0 3 \n]", true},
               {"[2 2 \n1\n2\n3\n]", false},
               {"[2000000000 2000000000 \n1\n]", false},
               {"[40000 40000 \n1\n]", false},
               {"[-1 -1 \n1\n]", false}};
  for (const auto& [text, isComplete] : cases) {
    std::istringstream stream(text);
    IntMatrix loaded(1, 1);
    EXPECT_EQ(loaded.load(stream), isComplete) << text;
    EXPECT_EQ(stream.good(), isComplete);
    // A failed load leaves no columns, not the 1 by 1 matrix from before.
    EXPECT_EQ(loaded.cols(), text == saved.str() ? 2 : isComplete ? 3 : 0);
  }
}

}  // namespace
}  // namespace math
