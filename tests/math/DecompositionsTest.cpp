/*
 * Checks the singular value decomposition and what goes with it: rank, norm, pseudo-inverse,
 * division from either side and small determinants. One table holds matrices with results from GNU
 * Octave. Random and degenerate matrices are tested by the properties of their factors instead,
 * above all that u, s and the transposed v multiply back to the matrix. Input that is not finite
 * must end in a reported failure or NaN, not in a plausible number.
 */
#include "math/Decompositions.h"

#include <gtest/gtest.h>

#include <cmath>

#include "Text.h"
#include "math/FltArray.h"

namespace math {
namespace {

FltMatrix M(const char* text) { return From<FltMatrix>(text); }

void ExpectNear(const FltMatrix& actual, const FltMatrix& expected) {
  // The bound scales with the expected matrix. The added 1e-200 keeps it above zero when zeros are
  // expected, and is still far below the inverses of about 1e-150 in the table.
  EXPECT_TRUE(actual.equals(expected, 1e-9 * (expected.norm() + 1e-200))) << Print(actual, 15) << "\ninstead of\n"
                                                                          << Print(expected, 15);
}

// Computed by GNU Octave: svd, pinv, and pinv(a) * b with b = [1; 4; 9; ...].
constexpr struct {
  const char *a, *values, *inverse, *solution;
  int rank;
} references[] = {
    {"[2, -1, 0.5; 3, 4, -2; 1, 0, 7]", "[7.42599626900382, 4.97621799611164, 2.08370676149884]",
     "[0.363636363636364, 0.0909090909090923, 0; -0.298701298701299, 0.175324675324674, 0.071428571428571;"
     "-0.051948051948052, -0.0129870129870132, 0.142857142857143]",
     "[0.727272727272738; 1.04545454545454; 1.18181818181818]", 3},
    {"[1, 2; 3, 4; 5, 6; 7, 8.5]", "[14.5589626659279, 0.535356042384853]",
     "[-1.29629629629629, -0.481481481481477, 0.333333333333333, 0.296296296296294;"
     "1.06172839506172, 0.41975308641975, -0.222222222222222, -0.172839506172837]",
     "[4.5185185185185; -2.02469135802467]", 2},
    {"[4, -2, 1, 3; 0.5, 6, -1, 2]", "[6.56894181826458, 5.30084930820098]",
     "[0.138144329896907, 0.0288659793814433; -0.0432989690721649, 0.14020618556701;"
     "0.0298969072164949, -0.0206185567010309; 0.110309278350515, 0.0618556701030928]",
     "[0.25360824742268; 0.517525773195876; -0.0525773195876289; 0.357731958762887]", 2},
    {"[1, 2, 3; 2, 4, 6; 1, 0, 1]", "[8.43544851578705, 0.918263762492078, 0]",
     "[-0.0333333333333338, -0.0666666666666666, 0.833333333333334;"
     "0.0666666666666671, 0.133333333333333, -0.666666666666667;"
     "0.0333333333333332, 0.0666666666666666, 0.166666666666667]",
     "[7.2; -5.4; 1.8]", 2},
    {"[1, 0, 0; 0, 1, 0; 0, 0, 1e-13]", "[1, 1, 1e-13]", "[1, 0, 0; 0, 1, 0; 0, 0, 0]", "[1; 4; 0]", 2},
    {"[0, 0; 0, 0]", "[0, 0]", "[0, 0; 0, 0]", "[0; 0]", 0},
    {"[1e150, 2e150; 3e150, 4e150]", "[5.46498570421904e+150, 3.65966190626257e+149]",
     "[-2e-150, 1e-150; 1.5e-150, -0.5e-150]", "[2e-150; -0.5e-150]", 2},
    {"[1331, 1210, 1100, 1000; 1728, 1440, 1200, 1000; 2197, 1690, 1300, 1000; 2744, 1960, 1400, 1000;"
     "3375, 2250, 1500, 1000; 4913, 2890, 1700, 1000]",
     "[9607.18947378631, 1195.27596518014, 72.8491522515803, 1.66818719089874]",
     "[-0.0326086956521748, 0.036231884057969, 0.0326086956521775, -0.0072463768115887, -0.0471014492753703,"
     "0.0181159420289872; 0.142908902691516, -0.152173913043471, -0.140527950310575, 0.0256728778467679,"
     "0.194254658385128, -0.070134575569366; -0.207070393374749, 0.20957556935817, 0.198975155279527,"
     "-0.0285817805382707, -0.262805383022825, 0.0899068322981482; 0.099204968944104, -0.0944658385093138,"
     "-0.0923478260869683, 0.00995031055899195, 0.116819875776422, -0.0381614906832354]",
     "[-0.235507246376837; 1.01174948240177; -1.36878881987595; 0.596099378882071]", 4}};

TEST(Decompositions, AgreeWithOctave) {
  for (const auto& reference : references) {
    SCOPED_TRACE(reference.a);
    const FltMatrix a = M(reference.a);
    FltMatrix u, s, v;
    ASSERT_TRUE(Svd(a, u, s, v, false));
    ExpectNear(Diag(s), Transpose(M(reference.values)));
    // Tolerance 0 asks for a built-in limit, not for none: with the values 1, 1 and 1e-13 the last
    // counts as zero, so the rank is 2 and the pseudo-inverse holds 0 there instead of 1e13.
    EXPECT_EQ(rank(a, 0), reference.rank);
    EXPECT_NEAR(Norm2(a), M(reference.values)[0], 1e-9 * Norm2(a));

    int inverseRank;
    ExpectNear(PseudoInverse(a, inverseRank, 0), M(reference.inverse));
    EXPECT_EQ(inverseRank, reference.rank);

    // Division from the left needs a column with one element per row of a, division from the right
    // a row with one element per column.
    const FltMatrix b = Square(Range(1, 1, a.rows())), c = Square(Transpose(Range(1, 1, a.cols())));
    ExpectNear(a.solve(b), M(reference.solution));
    ExpectNear(FltMatrix().mldivide(a, b), M(reference.solution));
    ExpectNear(c / a, c * M(reference.inverse));
  }
}

TEST(Decompositions, GiveOrthogonalFactorsOfTheAskedSize) {
  const struct {
    int rows, cols;
    bool full;
    // A 4 by 2 matrix gives u 4 by 4 and s 4 by 2 when full, otherwise u 4 by 2 and s 2 by 2. The
    // size of v is cols by cols either way.
    int uCols, sRows;
  } cases[] = {{4, 2, true, 4, 4},  {4, 2, false, 2, 2},     {2, 4, true, 2, 2},
               {2, 4, false, 2, 2}, {30, 20, false, 20, 20}, {20, 20, true, 20, 20}};
  for (const auto& [rows, cols, full, uCols, sRows] : cases) {
    // A column times a row has rank 1 and the zero matrix rank 0. They do not fix all the columns
    // of u and v, which must come out orthonormal all the same.
    for (const FltMatrix& a : {Randn(rows, cols), Randn(rows, 1) * Randn(1, cols), Zeros(rows, cols)}) {
      FltMatrix u, s, v;
      ASSERT_TRUE(Svd(a, u, s, v, full));
      EXPECT_EQ(u.rows(), rows);
      EXPECT_EQ(s.rows(), sRows);
      EXPECT_EQ(s.cols(), cols);
      ExpectNear(Transpose(u) * u, Eye(uCols, uCols));
      ExpectNear(Transpose(v) * v, Eye(cols, cols));
      ExpectNear(u * s * Transpose(v), a);
    }
  }
}

// Positions that were not measured are NaN. What is computed from them must say so.
TEST(Decompositions, OfWhatIsNotFiniteHaveNoResult) {
  // The last matrix has only finite elements, but 1e308 + 1e308 is beyond the largest double,
  // about 1.8e308, so it has no result either.
  for (const char* text :
       {"[nan, 1; 2, 3; 4, 5]", "[1, 2; inf, 3; 4, 5]", "[0, 0; 0, nan; 0, 0]", "[1e308, 1e308; 1e308, 0; 1, 1]"}) {
    const FltMatrix a = M(text), b = Ones(3, 1);
    FltMatrix u, s, v, x;
    EXPECT_FALSE(Svd(a, u, s, v, false)) << text;
    EXPECT_FALSE(LeftDivide(a, b, x, 0));
    EXPECT_TRUE(std::isnan(x[0]) && std::isnan(x[1])) << x;
    EXPECT_TRUE(std::isnan(Norm2(a)));
    EXPECT_TRUE(std::isnan(PseudoInverse(a, 0)[0]));
    EXPECT_EQ(rank(a, 0), 0);
    // LeftDivide has filled x with NaN on failure, while RightDivide leaves its result as it was;
    // x needs a known value to show that.
    x = b;
    EXPECT_FALSE(RightDivide(Ones(1, 2), a, x, 0));
    EXPECT_EQ(x, b);
  }
}

TEST(Decompositions, CountSingularValuesAboveTheTolerance) {
  const FltMatrix s = M("[3, 0, 0; 0, 1, 0; 0, 0, 2]");
  // The count stops at the first value that is not above the tolerance: 3 passes, 1 does not
  // exceed 1, and the 2 behind it no longer counts. The function rank decomposes s first, meets 3,
  // 2, 1 in falling order and finds two.
  EXPECT_EQ(SingularValueRank(s, 1), 1);
  EXPECT_EQ(SingularValueRank(s, 0.5), 3);
  EXPECT_EQ(rank(s, 1), 2);
  EXPECT_EQ(rank(FltMatrix(), 0), 0);
  // Tolerance 3 drops the 2 and turns the 4 into 1/4; the result has the transposed shape.
  EXPECT_EQ(InvertSingularValues(M("[2, 0, 0; 0, 4, 0]"), 3), M("[0, 0; 0, 0.25; 0, 0]"));
}

TEST(Decompositions, DeterminantsReadTheUpperLeftBlock) {
  EXPECT_EQ(Det2(M("[1, 2, 9; 3, 4, 9]")), -2);
  // The block gives 56 + 23 - 2 = 77; the nines around it must not matter.
  EXPECT_EQ(Det3(M("[2, -1, 0.5, 9; 3, 4, -2, 9; 1, 0, 7, 9; 9, 9, 9, 9]")), 77);
  EXPECT_EQ(Norm2(M("[3, 4]")), 5);
  EXPECT_EQ(Norm2(M("[3; 4]")), 5);
}

}  // namespace
}  // namespace math
