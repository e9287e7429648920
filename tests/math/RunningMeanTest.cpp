/*
 * Feeds 35 samples through a window of 10 and compares mean and deviation with averages worked out
 * anew from the full history.
 */
#include "math/RunningMean.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

TEST(RunningMean, IsThatOfTheLastSamplesAndSkipsWhatIsNoNumber) {
  constexpr std::size_t window = 10;
  math::RunningMean statistics(window);
  std::vector<double> xs, distances;
  const auto averageOfLast = [&](const std::vector<double>& numbers) {
    const std::size_t count = std::min(window, numbers.size());
    double sum = 0;
    for (std::size_t i = numbers.size() - count; i < numbers.size(); ++i) sum += numbers[i];
    return sum / static_cast<double>(count);
  };
  for (int i = 0; i < 35; ++i) {
    const double x = xs.emplace_back(i * i % 17);
    // The sample (x, 2x, -2x) is 3|x| long, so its distance from the mean, which already includes
    // it, is three times that of x.
    distances.push_back(3 * std::abs(x - averageOfLast(xs)));
    statistics.Add({x, 2 * x, -2 * x});
    statistics.Add({0, std::numeric_limits<double>::quiet_NaN(), 0});
    EXPECT_NEAR(statistics.GetMean()[2], -2 * averageOfLast(xs), 1e-12) << i;
    EXPECT_NEAR(statistics.GetDeviation(), averageOfLast(distances), 1e-12) << i;
  }
}
