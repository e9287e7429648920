#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "values/Value.h"

// The engine as a calculator: one function over constants, described as clients describe it.
namespace calculator {

struct Value {
  ZValueType type{};
  std::vector<double> numbers;  // 1, 3 or 16, the last column by column
  int status = 0;
  double quality = 0;
};
Value Scalar(double value, int status = 0, double quality = 0);
Value Point(double x, double y, double z, int status = 0, double quality = 0);
Value Pose(const math::Frame& frame, int status = 0, double quality = 0);

// An operand with one value, one with a window of values (the newest first), and a list of operands with one value
// each.
struct Operand {
  Operand(Value value) : sequences{{std::move(value)}} {}
  std::vector<std::vector<Value>> sequences;
  bool isList = false;
};
Operand Window(std::vector<Value> values);
Operand List(std::vector<Value> values);

struct Result {
  int refused = 0;  // 108015 for wrong parameters, 108016 for wrong operands, 108017 for a list of another length
  Value value;
  int allocations = 0;  // of one computation, once the engine runs
};
Result Calculate(const std::string& function, const std::vector<double>& parameters,
                 const std::vector<Operand>& operands);

// Within 1e-9 of the size of the numbers; NaN is near NaN.
testing::AssertionResult IsNear(const Value& value, const Value& expected);

}  // namespace calculator
