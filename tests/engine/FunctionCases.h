#pragma once

#include <limits>

#include "engine/Calculator.h"

// What each function makes of constants.
namespace calculator {

struct Case {
  const char* function;
  std::vector<double> parameters;
  std::vector<Operand> operands;
  Value result;
};
std::vector<Case> AllCases();

inline constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();
inline constexpr double infinity = std::numeric_limits<double>::infinity();
inline constexpr int invalid = ZValue::invalid;

// Parameter lists are long, and begin alike.
inline std::vector<double> operator+(std::vector<double> a, const std::vector<double>& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

}  // namespace calculator
