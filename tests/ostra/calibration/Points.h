/*
 * Lets the calibration tests write matrices and points as short texts and compare them within a
 * tolerance.
 */
#pragma once

#include <gtest/gtest.h>

#include <sstream>

#include "math/VectorArray.h"

inline math::FltMatrix Matrix(const std::string& text) {
  std::istringstream stream(text);
  return math::FltMatrix(stream);
}

// From "x, y, z; x, y, z".
inline math::VectorArray Points(const std::string& text, double w = 1) {
  // The closing quote transposes, so each point written as a row becomes a column; w fills the
  // fourth row.
  const math::FltMatrix coordinates = Matrix("[" + text + "]'");
  math::VectorArray points(coordinates.cols(), w);
  points.setsubmatrix(0, 0, coordinates);
  return points;
}

inline testing::AssertionResult Near(const math::FltMatrix& a, const math::FltMatrix& b, double tolerance = 1e-9) {
  // Sizes are compared before subtracting. A NaN makes the comparison false, so it counts as
  // different.
  if (a.rows() == b.rows() && a.cols() == b.cols() && (a - b).norm() <= tolerance) return testing::AssertionSuccess();
  std::ostringstream text;
  text.precision(12);
  text << a << "\nis not\n" << b;
  return testing::AssertionFailure() << text.str();
}
