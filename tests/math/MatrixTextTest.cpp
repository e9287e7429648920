/*
 * Checks how matrices, sets of them and vectors are read from text and printed, and the token and
 * comment functions for streams. Reading accepts comments, blanks and a trailing ' for a
 * transposed matrix; an error makes read() return false and the stream fail. Two settings shared
 * by the whole process are changed here, reportsFormatErrors and the global locale, and both are
 * put back before the test ends.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <locale>

#include "Text.h"
#include "math/FltMatrix.h"
#include "math/IntMatrix.h"
#include "math/MatrixSet.h"
#include "math/MatrixText.h"
#include "math/StreamToken.h"
#include "math/VectorArray.h"

namespace math {
namespace {

TEST(MatrixText, IsReadWithItsErrors) {
  // On an error the floating-point matrix keeps the rows completed before it, while the integer
  // matrix ends up empty. For [1, 2; 3] that is [1, 2] against [].
  const struct {
    const char* text;
    bool isComplete;
    const char *floating, *integers;
  } cases[] = {
      {"[]", true, "[]", "[]"},
      {"[ /* none */ ]", true, "[]", "[]"},
      {"[1, 2, 3]", true, "[1, 2, 3]", "[1,2,3]"},
      {"[1, 2, 3]'", true, "[1;\n 2;\n 3]", "[1;\n 2;\n 3]"},
      {"[1, 2; 3, 4] // turned\n '", true, "[1, 3;\n 2, 4]", "[1,3;\n 2,4]"},
      {"// a comment\n[+1 /* and */ , -2]", true, "[1, -2]", "[1,-2]"},
      {"[1, 2; 3]", false, "[1, 2]", "[]"},
      {"[1, 2; 3, 4, 5]", false, "[1, 2]", "[]"},
      {"[1, 2; 3, 4", false, "[1, 2]", "[]"},
      {"[1 2]", false, "[]", "[]"},
      {"[1, 2", false, "[]", "[]"},
      {"[1, 2x]", false, "[]", "[]"},
      {"[1, 2; 3, ]", false, "[1, 2]", "[]"},
      {"1, 2]", false, "[]", "[]"},
      {"[1 /* open", false, "[]", "[]"},
  };
  for (const auto& [text, isComplete, floating, integers] : cases) {
    SCOPED_TRACE(text);
    std::istringstream stream(text);
    // Starts with elements, so that leftovers from before would show.
    FltMatrix m(2, 2);
    EXPECT_EQ(m.read(stream), isComplete);
    // Looking for a ' after the bracket may run into the end of the text, yet the stream must
    // still be good.
    EXPECT_EQ(stream.good(), isComplete);
    EXPECT_EQ(Print(m), floating);

    std::istringstream again(text);
    IntMatrix whole(2, 2);
    EXPECT_EQ(whole.read(again), isComplete);
    EXPECT_EQ(again.good(), isComplete);
    EXPECT_EQ(Print(whole), integers);
  }
}

TEST(MatrixText, TellsOlderProgramsWhatIsWrong) {
  reportsFormatErrors = true;
  // Where a complete row was kept, a second message follows: [1, 2; 3] leaves one row of two,
  // which is not four high either. With nothing kept only the first appears.
  const std::pair<const char*, const char*> cases[] = {
      {"[1, x]", "Floating point number expected\n"},
      {"[1 2]", ", or ; or ] expected\n"},
      {"[1, 2; 3]", "',' expected\nVectorArray should have be 4 by m dimension\n"},
      {"[1, 2; 3, 4, 5]", "; or ] expected\nVectorArray should have be 4 by m dimension\n"},
      {"[1, 2]", "VectorArray should have be 4 by m dimension\n"},
      {"[1; 2; 3; 4]", "VectorArray should have 0 or 1 on bottom row\n"},
      {"[1; 2; 3; 1]", ""}};
  for (const auto& [text, expected] : cases) {
    testing::internal::CaptureStderr();
    std::istringstream stream(text);
    VectorArray().read(stream);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), expected) << text;
  }
  // Other tests in the same process expect reading to stay silent.
  reportsFormatErrors = false;
}

TEST(MatrixText, GivesBackEveryNumber) {
  using Limits = std::numeric_limits<double>;
  FltMatrix m = Randn(9, 90);
  // Values that a plain number format easily loses: NaN, infinities, both ends of the range, the
  // sign of zero, and 0.1, which has no exact binary form.
  const double special[] = {NAN, -Limits::infinity(), Limits::infinity(), Limits::max(), Limits::denorm_min(), -0.0,
                            0.1};
  std::copy(std::begin(special), std::end(special), m.begin());
  for (const FltMatrix& original : {m, Transpose(m), FltMatrix()}) {
    // Seventeen significant digits are enough to tell any two doubles apart; with fifteen some
    // would come back changed.
    const std::string text = Print(original, 17);
    EXPECT_EQ(From<FltMatrix>(text), original);
  }
  EXPECT_EQ(Print(From<FltMatrix>("[1523.4567]"), 15), "[1523.4567]");
}

// Writes 12345.5 as 12.345,5. The "\3" is the number three as a character and asks for groups of
// three digits.
struct Comma : std::numpunct<char> {
  char do_decimal_point() const override { return ','; }
  char do_thousands_sep() const override { return '.'; }
  std::string do_grouping() const override { return "\3"; }
};

TEST(MatrixText, IsTheSameInEveryLanguage) {
  // The locale takes ownership of the facet, so it is not deleted here. Streams created from now
  // on start with this locale.
  const std::locale before = std::locale::global(std::locale(std::locale::classic(), new Comma));
  const FltMatrix m = From<FltMatrix>("[12345.5, 0.5]");
  const std::string text = Print(m, 15), whole = Print(IntMatrix(m));
  // Put back before the first expectation, so that the test's own output is not affected.
  std::locale::global(before);
  EXPECT_EQ(m[0], 12345.5);
  EXPECT_EQ(text, "[12345.5, 0.5]");
  EXPECT_EQ(whole, "[12345,0]");
}

TEST(MatrixText, TurnsLinesThatAreTooLong) {
  // The last argument is the width each number is padded to.
  EXPECT_EQ(Print(From<FltMatrix>("[1, 2; 3, 4]"), 6, 3), "[  1,   2;\n   3,   4]");
  // Turned means printed transposed with a ' at the end, which is what the text is checked for. It
  // happens when 78 columns are too many and the matrix has fewer rows than columns: 78 by 78
  // would gain nothing and stays. At width 2 the line is full sooner, and 26 columns already turn.
  const auto isTurned = [](int rows, int cols, int width) { return Print(Ones(rows, cols), 6, width).ends_with('\''); };
  EXPECT_FALSE(isTurned(1, 77, 0));
  EXPECT_TRUE(isTurned(1, 78, 0));
  EXPECT_TRUE(isTurned(77, 78, 0));
  EXPECT_FALSE(isTurned(78, 78, 0));
  EXPECT_TRUE(isTurned(1, 26, 2));
}

TEST(MatrixText, IsBounded) {
  // The closing "0]" adds an element, so the result has count + 1 of them.
  const auto repeated = [](int count, const std::string& element) {
    std::string text = "[";
    for (int i = 0; i < count; ++i) text += element;
    return text + "0]";
  };
  EXPECT_EQ(From<FltMatrix>(repeated(1048447, "0,")).cols(), 1048448);
  // One column more than the longest row allowed, and nothing is read.
  EXPECT_EQ(From<FltMatrix>(repeated(1048448, "0,")).cols(), 0);
  // The text has one row more than this. Reading fails at the extra one and keeps the 2113407 rows
  // before it.
  constexpr int rows = 129 * 16383;
  std::istringstream stream(repeated(rows, "0;"));
  FltMatrix m;
  EXPECT_FALSE(m.read(stream));
  EXPECT_EQ(m.rows(), rows);
}

TEST(StreamToken, MatchesBlanksAndCaseAsAsked) {
  // A blank in the token stands for any run of blanks and comments, also for none, so "a b"
  // matches "ab". Case counts unless the second argument is 0. \xA7 is negative where char is
  // signed, and must still equal the byte taken from the stream.
  const struct {
    StreamToken token;
    const char* text;
    bool matches;
  } cases[] = {
      {"end", " /* the */ end", true},
      {"end", "End", false},
      {{"end", 0}, "eNd", true},
      {"a b", "a  // x\n b", true},
      {"a b", "a/**/b", true},
      {"a b", "ab", true},
      {"a b", "a", false},
      {"\xA7", "\xA7", true},
      {']', "]", true},
  };
  for (const auto& [token, text, matches] : cases) {
    std::istringstream stream(text);
    EXPECT_EQ(LookAhead(stream, token), matches) << text;
    EXPECT_TRUE(stream.good());
    // Looking ahead has to leave the position alone, or the extraction below would start in the
    // wrong place. Extraction does consume, and fails the stream if the token is not there.
    EXPECT_EQ(stream.tellg(), 0);
    stream >> token;
    EXPECT_EQ(stream.good(), matches) << text;
  }
}

TEST(StreamToken, IsFoundFurtherOn) {
  std::istringstream stream("aab /* ab */ aabc ] rest");
  // The match begins inside "aabc": after "aa" does not continue as "ab", the search must resume
  // at the second a.
  EXPECT_TRUE(FindAhead(stream, "abc"));
  EXPECT_FALSE(FindAhead(stream, "abd"));
  EXPECT_TRUE(stream.good());
  std::string next;
  SkipPast(stream, "abc") >> next;
  EXPECT_EQ(next, "]");
  // The only ] was just read into next, so the search runs to the end and the stream fails.
  SkipPast(stream, "]");
  EXPECT_TRUE(stream.fail());
}

TEST(StreamToken, CommentsAreSkipped) {
  const struct {
    void (*skip)(std::istream& is);
    const char *text, *rest;
  } cases[] = {
      {SkipWhitespace, " \t\n\x1A /", "/"},
      {SkipLine, "a line\n b", " b"},
      {SkipBlockComment, " ** / **/b", "b"},
      {SkipWhitespaceAndPercentComments, " % a\n %b\n /", "/"},
      {SkipWhitespaceAndBlockComments, " /*a*/ /*/ b*/ %", "%"},
      {SkipWhitespaceAndComments, " // a\n /* b */ %", "%"},
      {SkipWhitespaceAndComments, " /b", "b"},
  };
  for (const auto& [skip, text, rest] : cases) {
    std::istringstream stream(text);
    skip(stream);
    std::string left;
    std::getline(stream, left);
    EXPECT_EQ(left, rest) << text;
  }
  std::istringstream open("/* never closed");
  SkipWhitespaceAndComments(open);
  EXPECT_TRUE(open.fail());
}

TEST(MatrixSet, IsReadWithItsErrors) {
  // An integer set is empty after an error. A floating-point set still counts two when only the ;
  // between two matrices is missing.
  const struct {
    const char* text;
    bool isComplete;
    int matrices, integerMatrices;
  } cases[] = {
      {"[]", true, 0, 0},
      {"[[1, 2]; [3]' ; [] ]", true, 3, 3},
      {"[[1, 2]] // last", true, 1, 1},
      {"[[1] [2]]", false, 2, 0},
      {"[[1], [2]]", false, 0, 0},
      {"[[1]; [2]", false, 0, 0},
      {"[[1]; [2", false, 0, 0},
      {"[[1 2]]", false, 0, 0},
      {"[1, 2]", false, 0, 0},
  };
  for (const auto& [text, isComplete, matrices, integerMatrices] : cases) {
    SCOPED_TRACE(text);
    std::istringstream stream(text), again(text);
    FltMatrixSet set(2);
    EXPECT_EQ(set.read(stream), isComplete);
    EXPECT_EQ(set.count(), matrices);
    IntMatrixSet integers(2);
    EXPECT_EQ(integers.read(again), isComplete);
    EXPECT_EQ(integers.count(), integerMatrices);
  }
}

TEST(MatrixSet, PrintsWhatItReads) {
  const std::string text = "[[1, 2];\n [3;\n 4]]";
  EXPECT_EQ(Print(From<FltMatrixSet>(text)), text);
  EXPECT_EQ(Print(From<IntMatrixSet>(text)), "[[1,2];\n [3;\n 4]]");
  // Each matrix here is empty; 1792 of them can be read back, and with one more the result has
  // none.
  EXPECT_EQ(From<FltMatrixSet>(Print(FltMatrixSet(1792))).count(), 1792);
  EXPECT_EQ(From<FltMatrixSet>(Print(FltMatrixSet(1793))).count(), 0);
}

TEST(MatrixSet, TakesColumnsAndMatricesThatFit) {
  FltMatrixSet set(3, 2, 2);
  // Sets the elements that disperse() leaves alone, since the comparison below covers them too.
  for (int i = 0; i < 3; ++i) set(i).zeros();
  // Column i of the argument goes to column 1 of matrix i, so (3, 6) lands in the third matrix. It
  // needs one column per matrix and a target column that exists, which the two refusals check.
  EXPECT_TRUE(set.disperse(From<FltMatrix>("[1, 2, 3; 4, 5, 6]"), 1));
  EXPECT_EQ(set(2), From<FltMatrix>("[0, 3; 0, 6]"));
  EXPECT_FALSE(set.disperse(Ones(2, 2), 1));
  EXPECT_FALSE(set.disperse(Ones(2, 3), 2));

  // Captured over all three calls, so the text also shows that the successful one prints nothing.
  testing::internal::CaptureStderr();
  EXPECT_TRUE(set.SetMatrix(Eye(2, 2), 0));
  EXPECT_FALSE(set.SetMatrix(Eye(2, 2), 3));
  EXPECT_FALSE(set.SetMatrix(Eye(3, 3), 0));
  EXPECT_EQ(set(0), Eye(2, 2));
  EXPECT_EQ(testing::internal::GetCapturedStderr(),
            "elemIndex=3\n"
            "Error FltMatrixSet::SetMatrix(const FltMatrix& A, LONGI int elemIndex) : illegal argument elemIndex\n"
            "Error FltMatrixSet::SetMatrix(const FltMatrix& A, LONGI int elemIndex) : illegal size for argument A\n");
}

}  // namespace
}  // namespace math
