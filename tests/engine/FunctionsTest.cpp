#include <gtest/gtest.h>

#include "engine/Calculator.h"

namespace {

using namespace calculator;

struct Case {
  const char* function;
  std::vector<double> parameters;
  std::vector<Operand> operands;
  Value result;
};

TEST(Functions, Compute) {
  const math::Frame turned({0, 1, 0, 0}, {-1, 0, 0, 0}, {0, 0, 1, 0}, {10, 20, 30});
  const Case cases[] = {{"Add1D", {3}, {List({Scalar(1, 0, 1), Scalar(2, 5, 2), Scalar(4, 3, 3)})}, Scalar(7, 5, 6)},
                        {"AverageValid3D",
                         {3, 2},
                         {Window({Point(0, 0, 0), Point(9, 9, 9, 200), Point(2, 4, 6, 7), Point(50, 50, 50)})},
                         Point(1, 2, 3, 7)},
                        {"RegisterTransform",
                         {4, 0.01, 100, 0.1},
                         {Scalar(0.5), List({Point(0, 0, 0), Point(1, 0, 0), Point(0, 1, 0), Point(0, 0, 1)}),
                          List({Point(10, 20, 30), Point(10, 21, 30), Point(9, 20, 30), Point(10, 20, 31)})},
                         Pose(turned)}};
  for (const Case& one : cases) {
    const Result result = Calculate(one.function, one.parameters, one.operands);
    EXPECT_EQ(result.refused, 0) << one.function;
    EXPECT_TRUE(IsNear(result.value, one.result)) << one.function;
  }
}

// In this order: the parameters, the number of operands, then each operand.
TEST(Functions, RefuseWhatTheyCannotCompute) {
  const Operand two = List({Scalar(1), Scalar(2)}), three = List({Scalar(1), Scalar(2), Scalar(3)});
  const struct {
    const char* function;
    std::vector<double> parameters;
    std::vector<Operand> operands;
    int refused;
  } cases[] = {{"Add1D", {0.9}, {two}, 108015},
               {"Add1D", {2, 2}, {two}, 108015},
               {"Add1D", {2}, {two, two}, 108016},
               {"Add1D", {2}, {Scalar(1)}, 108016},
               {"Add1D", {2}, {three}, 108017},
               {"Add1D", {2}, {List({Scalar(1), Point(1, 2, 3)})}, 108016},
               {"Add1D", {1e300}, {two}, 108017},
               {"AverageValid3D", {3, 1}, {Window({Point(1, 2, 3), Point(1, 2, 3)})}, 108016}};
  for (const auto& one : cases) {
    EXPECT_EQ(Calculate(one.function, one.parameters, one.operands).refused, one.refused) << one.function;
  }
}

}  // namespace
