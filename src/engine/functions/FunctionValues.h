#pragma once

#include <algorithm>
#include <cmath>

#include "engine/EngineFunction.h"

// What functions of several themes do with their operands and results.
namespace engine {

// Where a value is: the number, the point or the origin of the pose.
inline double PlaceOf(const ZValue1D& scalar) { return scalar.GetValue(); }
inline math::Vector PlaceOf(const ZValue3D& point) { return {point.data()[0], point.data()[1], point.data()[2]}; }
inline math::Vector PlaceOf(const ZValue6D& pose) { return {pose.data()[12], pose.data()[13], pose.data()[14]}; }

inline double Distance(double a, double b) { return std::abs(a - b); }
inline double Distance(const math::Vector& a, const math::Vector& b) { return Norm(a - b); }

// The pose with another origin.
inline math::Frame MovedTo(const math::Vector& origin, const ZValue6D& pose) {
  math::Frame moved = pose.GetFrame();
  std::copy_n(origin.data(), 3, moved.data() + 12);
  return moved;
}

inline int WorstStatus(const ZValue& a, const ZValue& b) { return std::max(a.GetStatus(), b.GetStatus()); }
// Of a list or a window.
int WorstStatus(const auto& values) {
  int worst = 0;
  for (int i = 0; i < values.size(); ++i) worst = std::max(worst, values[i].GetStatus());
  return worst;
}

// The time stamp is that of an operand.
template <class T>
T Rated(T result, double quality, int status, const ZValue& operand) {
  result.SetQuality(quality);
  result.SetStatus(status);
  result.SetTimestamp(operand.GetTimestamp());
  return result;
}
inline ZValue1D Result(double value, double quality, int status, const ZValue& operand) {
  ZValue1D result;
  result.SetValue(value);
  return Rated(result, quality, status, operand);
}
inline ZValue3D Result(const math::Vector& point, double quality, int status, const ZValue& operand) {
  ZValue3D result;
  result.SetVector(point);
  return Rated(result, quality, status, operand);
}
inline ZValue6D Result(const math::Frame& pose, double quality, int status, const ZValue& operand) {
  ZValue6D result;
  result.SetFrame(pose);
  return Rated(result, quality, status, operand);
}

}  // namespace engine
