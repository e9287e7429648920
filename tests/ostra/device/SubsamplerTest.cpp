/*
 * Pushes known series through the filter and the interpolation, one cycle at a time, and compares
 * what comes out with values that can be worked out by hand. What a push gives out belongs to the
 * cycle 10 pushes earlier, moved by that cycle's own offset. The fixture empties its output before
 * each push, so a result may be read only after a push that returned true.
 */
#include <gtest/gtest.h>

#include "ostra/device/FilteredLinearSubsampler.h"

namespace {

// 19 coefficients: what comes out is 10 cycles old.
const ZKaiserFilter::Design design{1e6 / 66666, 2, 2, 40};
constexpr int lag = 10;

// One number and one point, both x.
class Filtered {
 public:
  // Limits of 1e30 keep the variation from marking anything; tests that need the usual limits pass
  // VariationLimits{} instead.
  explicit Filtered(const VariationLimits& limits = {0.9, 1e30, 1e30})
      : m_subsampler(ZKaiserFilter(design), m_out, limits) {}

  bool Push(double x, double relativeTimestamp = 0, int status = 0) {
    ChannelValues cycle{std::vector<ZValue1D>(1), std::vector<ZValue3D>(1)};
    cycle.scalars[0].SetValue(x);
    cycle.scalars[0].SetStatus(status);
    cycle.points[0].SetVector({x, 0, 0});
    cycle.points[0].SetStatus(status);
    m_out.Clear();
    return m_subsampler.PushToChannels(relativeTimestamp, cycle);
  }
  const ZValue3D& Point() { return m_out.Front()->points[0]; }
  const ZValue1D& Number() { return m_out.Front()->scalars[0]; }

 private:
  // Declared before the subsampler, which is constructed with it.
  ChannelFifo m_out{1};
  ZFilteredLinearSubsampler m_subsampler;
};

}  // namespace

TEST(KaiserFilter, IsDesignedAsInTheTextbook) {
  const ZKaiserFilter filter(design);
  ASSERT_EQ(filter.GetLength(), 19);
  EXPECT_NEAR(filter.GetCoefficient(9), 0.400637, 1e-6);
  double gain = 0;
  for (const double c : filter.GetCoefficients()) gain += c * c;
  EXPECT_NEAR(gain, 0.366941, 1e-6);
  EXPECT_EQ(ZKaiserFilter({100, 10, 10, 1}).GetCoefficient(0), 1);
}

// A ramp passes a symmetric filter unchanged, so each offset must show as just that part of a cycle.
TEST(FilteredSubsampler, InterpolatesToTheTimeOfEachCycle) {
  const double offsets[] = {0, -1, 1, -0.25, 0.75};
  Filtered filtered;
  for (int cycle = 0; cycle < 60; ++cycle) {
    ASSERT_EQ(filtered.Push(cycle - 2000, offsets[cycle % 5]), cycle >= lag);
    // Cycle 21 gives out cycle 11, whose window of 19 lies within the cycles pushed, as do those
    // of its neighbours. For cycle 23 the offset is number 13 % 5 = 3, so -1987 - 0.25 is
    // expected.
    if (cycle < 2 * lag + 1) continue;
    const double expected = cycle - lag - 2000 + offsets[(cycle - lag) % 5];
    EXPECT_NEAR(filtered.Point().data()[0], expected, 1e-9) << cycle;
    EXPECT_NEAR(filtered.Number().GetValue(), expected, 1e-9) << cycle;
    EXPECT_NEAR(filtered.Point().GetQuality(), 0, 1e-9);
  }
}

TEST(FilteredSubsampler, NoBadValueEntersAGoodOne) {
  for (const double offset : {-0.5, 0.0, 0.5}) {
    Filtered filtered;
    int spoilt = 0;
    for (int cycle = 0; cycle < 60; ++cycle) {
      if (!(cycle == 25 ? filtered.Push(0, offset, 22222) : filtered.Push(-2000, offset))) continue;
      if (filtered.Point().GetStatus() == 22222) {
        ++spoilt;
      } else {
        EXPECT_NEAR(filtered.Point().data()[0], -2000, 1e-9) << offset << " " << cycle;
      }
    }
    // The bad cycle lies under the 19 coefficients for 19 pushes; interpolation between neighbours
    // adds one more, and an offset forwards another.
    EXPECT_EQ(spoilt, offset > 0 ? 21 : 20);
  }
}

TEST(FilteredSubsampler, CyclesWithoutTheirTimeHaveNoPosition) {
  Filtered filtered;
  // Push 11 would give out the first cycle, whose 999 leaves nothing to give; push 12 gives out
  // the one with 666, marked 30061, and push 13 a good one.
  for (const double relativeTimestamp : {999, 666, 0, 0, 0, 0, 0, 0, 0, 0, 0})
    EXPECT_FALSE(filtered.Push(5, relativeTimestamp));
  ASSERT_TRUE(filtered.Push(5));
  EXPECT_EQ(filtered.Point().GetStatus(), 30061);
  EXPECT_EQ(filtered.Point().GetValue(), 0);
  EXPECT_EQ(filtered.Point().GetQuality(), HUGE_VAL);
  ASSERT_TRUE(filtered.Push(5));
  EXPECT_EQ(filtered.Point().GetStatus(), 0);
}

TEST(FilteredSubsampler, AMarkerThatMovesIsGoodFromTheFirstCycleOnWhereverItIs) {
  for (const double place : {0, -2000, 5000}) {
    Filtered filtered(VariationLimits{});
    for (int cycle = 0; cycle < 60; ++cycle) {
      const bool isThere = filtered.Push(place + 5 * cycle);
      EXPECT_TRUE(!isThere || filtered.Point().GetStatus() == 0) << place << " " << cycle;
    }
  }
}

// Values of a and -a in turn give a variation of about 0.367 a^2 in each cycle, which adds up to ten times that.
TEST(FilteredSubsampler, MarksWhatVariesTooMuch) {
  // By that rule the sums are about 3300, 7400 and 13200: below both limits, between them and
  // above both.
  const std::pair<double, int> cases[] = {{30, 0}, {45, 55}, {60, 30041}};
  for (const auto& [amplitude, status] : cases) {
    Filtered filtered(VariationLimits{});
    for (int cycle = 0; cycle < 100; ++cycle) filtered.Push(cycle % 2 ? amplitude : -amplitude);
    EXPECT_EQ(filtered.Point().GetStatus(), status) << amplitude;
    EXPECT_EQ(filtered.Number().GetStatus(), status) << amplitude;
    for (int cycle = 0; cycle < 100; ++cycle) filtered.Push(3000);
    EXPECT_EQ(filtered.Point().GetStatus(), 0);
  }
}
