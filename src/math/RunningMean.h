#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace math {

// Where a point has been during its last few samples, and how much it scatters. The deviation is the average, over the
// same samples, of each one's distance from the mean as that stood just after the sample was added.
class RunningMean {
 public:
  using Point = std::array<double, 3>;

  explicit RunningMean(std::size_t windowSize = 10);  // at least 1

  // Allocates nothing. A point that is not finite does not count: it could never be taken out of the sums again.
  void Add(const Point& point);

  const Point& GetMean() const { return m_mean; }
  double GetDeviation() const { return m_deviation > 0 ? m_deviation : 0; }  // rounding can leave a trace below 0

 private:
  struct Sample {
    Point point{};
    double distance = 0;
  };

  std::vector<Sample> m_window;
  std::size_t m_count = 0, m_next = 0;
  Point m_mean{};
  double m_deviation = 0;
};

}  // namespace math
