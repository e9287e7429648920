/*
 * Checks the hypotenuse at extreme sizes and the normal distribution of the random numbers by
 * their moments.
 */
#include "math/Numeric.h"

#include <gtest/gtest.h>

#include "math/FltMatrix.h"

namespace math {

TEST(Numeric, HypotDoesNotOverflow) {
  EXPECT_EQ(Hypot(0, 0), 0);
  // Squaring 3e200 directly would exceed the range of a double.
  EXPECT_DOUBLE_EQ(Hypot(3e200, -4e200), 5e200);
}

TEST(Numeric, RandomNumbersAreStandardNormal) {
  constexpr int count = 100000;
  double sum = 0, squares = 0;
  int withinOne = 0;
  for (int i = 0; i < count; ++i) {
    const double x = RandomNormal();
    sum += x;
    squares += x * x;
    withinOne += std::fabs(x) < 1;
  }
  // The mean of 100000 samples scatters by about 0.003, so 0.02 leaves ample room.
  EXPECT_NEAR(sum / count, 0, 0.02);
  EXPECT_NEAR(squares / count, 1, 0.02);
  EXPECT_NEAR(static_cast<double>(withinOne) / count, 0.6827, 0.01);
}

}  // namespace math
