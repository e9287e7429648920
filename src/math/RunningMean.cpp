#include "math/RunningMean.h"

#include <algorithm>
#include <cmath>

namespace math {

RunningMean::RunningMean(std::size_t windowSize) : m_window(std::max<std::size_t>(windowSize, 1)) {}

// mean += (new - old) / n. While the window fills, the mean itself stands for the sample that leaves.
void RunningMean::Add(const Point& point) {
  if (!std::ranges::all_of(point, [](double coordinate) { return std::isfinite(coordinate); })) return;
  const bool isFull = m_count == m_window.size();
  const Sample old = isFull ? m_window[m_next] : Sample{m_mean, m_deviation};
  if (!isFull) ++m_count;
  const auto n = static_cast<double>(m_count);

  for (std::size_t i = 0; i < point.size(); ++i) m_mean[i] += (point[i] - old.point[i]) / n;
  const double distance = std::hypot(point[0] - m_mean[0], point[1] - m_mean[1], point[2] - m_mean[2]);
  m_deviation += (distance - old.distance) / n;

  m_window[m_next] = {point, distance};
  m_next = (m_next + 1) % m_window.size();
}

}  // namespace math
