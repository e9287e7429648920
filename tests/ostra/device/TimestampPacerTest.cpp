#include "ostra/device/TimestampPacer.h"

#include <gtest/gtest.h>

#include <cmath>

#include "foundation/NanosecondTime.h"
#include "foundation/Stopwatch.h"
#include "ostra/device/Timestamp.h"

TEST(TimestampPacer, StepsAsTheTimingClockDoes) {
  const std::pair<std::uint32_t, std::int64_t> periods_us[] = {
      {1000, 1000}, {10000, 10000}, {16667, 16666}, {33333, 33319}, {66666, 66652}};
  for (const auto& [asked, run] : periods_us) {
    ZTimestampPacer pacer;
    pacer.Arm(asked);
    const std::int64_t first = ToNanoseconds(pacer.NextTimestamp(65534, 0));
    EXPECT_TRUE(std::isnan(pacer.NextTimestamp(65535, 999)));
    EXPECT_TRUE(std::isnan(pacer.NextTimestamp(0, 666)));
    EXPECT_EQ(ToNanoseconds(pacer.NextTimestamp(2, 0)) - first, 4 * run * 1000);
    EXPECT_EQ(ToNanoseconds(pacer.NextTimestamp(60002, 0)) - first, 60004 * run * 1000);
  }
}

TEST(TimestampPacer, JitterDoesNotAddUp) {
  ZTimestampPacer pacer;
  pacer.Arm(10000);
  const std::int64_t first = ToNanoseconds(pacer.NextTimestamp(0, 0));
  for (std::int64_t cycle = 1; cycle < 100000; ++cycle) {
    const std::int64_t exposed_us = cycle * 7919 % 20001;
    const double timestamp = pacer.NextTimestamp(static_cast<std::uint16_t>(cycle), exposed_us / 10000.0 - 1);
    ASSERT_EQ(ToNanoseconds(timestamp) - first, (cycle * 10000 + exposed_us - 10000) * 1000) << cycle;
  }
}

TEST(TimestampPacer, DatesTheFirstCycleBackByHalfTheTimeThatTheStartTook) {
  ZTimestampPacer pacer;
  const std::int64_t beforeArm = GetTimeNanoseconds();
  pacer.Arm(10000);
  SleepMilliseconds(42);
  pacer.Mark();
  const std::int64_t first = ToNanoseconds(pacer.NextTimestamp(7, 0)), after = GetTimeNanoseconds();
  EXPECT_GE(first, beforeArm + 20'000'000);
  EXPECT_LE(first, after - 20'000'000);
}
