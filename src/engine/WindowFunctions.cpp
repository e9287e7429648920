/*
 * Averages the valid points of a window and rates the mean by how many there were.
 */
#include <algorithm>

#include "engine/EngineFunction.h"

namespace engine {
namespace {

// The mean of the valid points. With fewer than asked for it bears the worst status of the window.
class AverageValid3D {
 public:
  explicit AverageValid3D(Parameters parameters) : m_minimum(Whole(parameters[1])) {}

  ZValue3D operator()(Window<ZValue3D> points) const {
    math::Vector sum(0, 0, 0);
    int count = 0, validStatus = 0, status = 0;
    for (int age = points.size() - 1; age >= 0; --age) {
      const ZValue3D& point = points[age];
      // Taken before the test for validity, so that it covers the skipped points too.
      status = std::max(status, point.GetStatus());
      if (!IsValid(point)) continue;
      // All valid points weigh the same; their quality is not read.
      sum = sum + point.GetVector();
      validStatus = std::max(validStatus, point.GetStatus());
      ++count;
    }
    ZValue3D result;
    // Without a valid point the zero vector stays, and nothing is divided by 0.
    result.SetVector(count > 0 ? sum / count : sum);
    result.SetQuality(0);
    // With a minimum of 3 and 2 valid points out of 5, the mean of the 2 is still given, but with
    // the worst status of all 5.
    result.SetStatus(count >= m_minimum ? validStatus : status);
    result.SetTimestamp(points[0].GetTimestamp());
    return result;
  }

 private:
  int m_minimum;
};

constexpr FunctionRow rows[] = {{"AverageValid3D",
                                 {"length of part to average (n)", "minimum required number of valid elements"},
                                 {"sequence (P)"},
                                 "quality-weighted average position of n latest elements of P",
                                 Compute<AverageValid3D>(),
                                 AtLeast<1, 1>}};

}  // namespace

extern const FunctionTable windowFunctions{rows};

}  // namespace engine
