/*
 * Checks the time that the pacer gives to cycle numbers of 16 bits: steps in whole clock ticks,
 * numbers that wrap, are missing or go back, and offsets that must not accumulate. Arm comes
 * before the first number, which fixes the start of the series; later times are compared with that
 * one.
 */
#include "ostra/device/TimestampPacer.h"

#include <gtest/gtest.h>

#include <cmath>

#include "foundation/NanosecondTime.h"
#include "foundation/Stopwatch.h"
#include "ostra/device/Timestamp.h"

TEST(TimestampPacer, StepsAsTheTimingClockDoes) {
  // A period is cut to whole ticks of 1/72000 s: 300 us are 21.6 ticks and become 21, and 33333 us
  // are 2399.976 and become 2399. Over 72000 cycles that makes as many seconds as there are ticks
  // in a period.
  const std::pair<std::uint32_t, std::int64_t> periods[] = {{300, 21},     {1000, 72},    {10000, 720},
                                                            {16667, 1200}, {33333, 2399}, {66666, 4799}};
  ZTimestampPacer pacer;
  for (const auto& [asked_us, ticks] : periods) {
    pacer.Arm(asked_us);
    const std::int64_t first = ToNanoseconds(pacer.NextTimestamp(65534, 0.25));
    EXPECT_TRUE(std::isnan(pacer.NextTimestamp(65535, 999)));
    EXPECT_TRUE(std::isnan(pacer.NextTimestamp(0, 666)));
    // Number 1, which is cycle 3, is left out and must count all the same.
    for (std::int64_t cycle = 4; cycle < 72000; ++cycle) pacer.NextTimestamp(static_cast<std::uint16_t>(cycle - 2), 0);
    const double last = pacer.NextTimestamp(static_cast<std::uint16_t>(72000 - 2), 0.25);
    EXPECT_EQ(ToNanoseconds(last) - first, ticks * 1'000'000'000) << asked_us;  // the clock ticks 72000 times a second
    EXPECT_EQ(pacer.GetDuration_ms(72000), ticks * 1000) << asked_us;
  }
}

TEST(TimestampPacer, EveryNumberCountsAndAStepBackIsNoWrap) {
  constexpr std::int64_t period_ns = 10'000'000;
  ZTimestampPacer pacer;
  pacer.Arm(10000);
  const std::int64_t first = ToNanoseconds(pacer.NextTimestamp(0, 0));
  const auto periods = [&](int number, double relativeTimestamp = 0) {
    const double timestamp = pacer.NextTimestamp(static_cast<std::uint16_t>(number), relativeTimestamp);
    return static_cast<double>(ToNanoseconds(timestamp) - first) / period_ns;
  };
  for (int number = 1; number < 70000; ++number) periods(number, 999);  // a pause between triggers
  for (const int number : {70000, 69998, 70001, 69991, 70002}) EXPECT_EQ(periods(number), number);
  // Taken as an ordinary step back this would be 69500 periods, and as a wrap 135036.
  EXPECT_LT(periods(70000 - 500), 6000);  // the controller counts anew: it is a few seconds since the first cycle
}

TEST(TimestampPacer, JitterDoesNotAddUp) {
  ZTimestampPacer pacer;
  pacer.Arm(10000);
  const std::int64_t first = ToNanoseconds(pacer.NextTimestamp(0, 0));
  for (std::int64_t cycle = 1; cycle < 100000; ++cycle) {
    const std::int64_t exposed_us = cycle * 7919 % 20001;
    // In periods, from -1 to 1: cycle 3 has 3756 us, hence -0.6244, and lies 23756 us after the
    // first.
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
  // Half of 42 ms is 21; the bounds leave one to spare.
  EXPECT_GE(first, beforeArm + 20'000'000);
  EXPECT_LE(first, after - 20'000'000);

  pacer.Arm(10000);
  SleepMilliseconds(210);  // the network was away, and has repeated the command at last
  const std::int64_t beforeMark = GetTimeNanoseconds();
  pacer.Mark();
  EXPECT_GE(ToNanoseconds(pacer.NextTimestamp(7, 0)), beforeMark);
}
