/*
 * Feeds camera cycles and trigger times into the interpolation buffer and checks the rows it gives
 * back at the trigger times. The values follow t * t, so the expected results can be worked out by
 * hand: linear interpolation is off by a known amount, quadratic interpolation is exact. The
 * buffer answers through its client, which collects the rows; triggers may be held back until
 * later ones arrive or FinishProcessing flushes them.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "mirel/resampling/ExternalSyncSettings.h"
#include "mirel/resampling/InterpolationBuffer.h"

namespace {

// Doubles of this size are 256 apart, so times must be subtracted as integers before they become
// floating point.
constexpr std::int64_t start = 1'700'000'000'000'000'001;  // no double holds it
constexpr int notMeasured = 29005;
constexpr int period = 10;  // of the cameras, which may skip some cycles

// One camera. At the time t its scalar and the x of its point and pose are t * t, and it has turned by t / 20 about z.
struct Resampler : ZInterpolationBufferClient {
  explicit Resampler(bool quadratic, int latency = 0) : buffer(*this, quadratic, latency, 1000) {
    buffer.Initialise(1, period, ZValueCycle(1, 0, 1, 0));
  }
  int OnResampledCycle(CycleKind, CycleSet cycles) override { return rows.push_back(cycles[0]), 0; }
  std::uint64_t GetCameraTime(std::uint64_t localTime) override { return start + localTime; }

  // A timeError shifts only the time stamp; the values remain those of the true time.
  void Cycle(int time, int status = 0, std::int64_t timeError = 0) {
    ZValueCycle cycle(1, 1, 1, 0);
    cycle.time = start + time + timeError;
    math::Frame pose;
    pose.setrollpitchyaw(0, 0, time / 20.0);
    cycle.poses[0].SetFrame(pose);
    // Element 12 is the x translation of the column-major matrix. It is set after SetFrame, which
    // would otherwise overwrite it.
    cycle.poses[0].data()[12] = cycle.points[0].data()[0] = time * time;
    cycle.scalars[0].SetValue(time * time);
    cycle.scalars[0].SetStatus(status);
    ASSERT_EQ(buffer.OnAlignedCycle(CycleKind::RealTime, {&cycle, 1}), 0);
  }

  ZInterpolationBuffer buffer;
  std::vector<ZValueCycle> rows;
};

TEST(Resampling, GivesTheValuesAtTheTrigger) {
  // Linear example: 25 lies a quarter of the way from 20 to 40, so 400 + 0.25 * 1200 = 700. A gap
  // between neighbours may be 50, five periods, but not 51, and the same limit holds for reaching
  // back before the first cycle: 200 to 150 works, 200 to 149 does not.
  const struct {
    bool quadratic;
    std::vector<int> cycles;
    unsigned trigger;
    std::optional<double> value;  // none: a fake cycle
  } cases[] = {
      {false, {0, 20, 40, 60}, 25, 700},
      {false, {0, 20, 40}, 20, 400},
      {false, {20, 40}, 10, -200},         // backwards
      {false, {0, 20, 70, 80}, 45, 2650},  // four were skipped
      {false, {0, 20, 71, 81}, 45, {}},
      {true, {0, 20, 71, 81}, 22, {}},
      {false, {200, 220}, 150, 19000},
      {false, {200, 220}, 149, {}},
      {true, {200, 220, 240}, 149, {}},
      {false, {50, 70}, 55, 3100},  // through half a turn, where quaternions change their sign
      {false, {20, 40}, 40, {}},    // no later cycle has come
      {false, {20, 20}, 10, {}},
      {true, {0, 20, 40, 60}, 25, 625},
      {true, {0, 20, 60}, 20, 400},  // one was skipped
      {true, {0, 20, 60}, 35, 1225},
      {true, {40, 60, 80}, 70, {}},  // on a tie the later one is the middle
      {true, {0, 20, 40}, 5, {}},    // too early
      {true, {20, 40, 60}, 10, 100},
      {true, {0, 20, 15}, 12, {}},
  };
  for (const auto& [quadratic, cycles, trigger, value] : cases) {
    SCOPED_TRACE(testing::PrintToString(cycles) + " at " + std::to_string(trigger));
    Resampler resampler(quadratic);
    for (const int time : cycles) resampler.Cycle(time);
    ASSERT_EQ(resampler.buffer.OnTrigger(trigger), 0);
    ASSERT_EQ(resampler.buffer.FinishProcessing(), 0);
    ASSERT_EQ(resampler.rows.size(), 1u);
    const ZValueCycle& row = resampler.rows[0];
    // Even a fake cycle carries the time of its trigger.
    EXPECT_EQ(row.time, start + trigger);
    EXPECT_EQ(row.scalars[0].GetStatus(), value ? 0 : notMeasured);
    if (!value) continue;
    EXPECT_NEAR(row.scalars[0].GetValue(), *value, 1e-9);
    EXPECT_NEAR(row.points[0].data()[0], *value, 1e-9);
    EXPECT_NEAR(row.poses[0].data()[12], *value, 1e-9);
    EXPECT_NEAR(row.poses[0].data()[0], std::cos(trigger / 20.0), 1e-9);
    EXPECT_NEAR(row.poses[0].data()[1], std::sin(trigger / 20.0), 1e-9);
  }
}

// The triggers come between the cycles, some time before them.
TEST(Resampling, OneCycleWithAWrongTimeCostsOnlyTheTriggersNextToIt) {
  constexpr std::int64_t hour = 3'600'000'000'000;
  for (const bool quadratic : {false, true}) {
    for (const std::int64_t timeError : {hour, -hour, std::int64_t{15}, std::int64_t{-15}}) {
      for (const int latency : {0, 10}) {
        SCOPED_TRACE(std::to_string(timeError) + (quadratic ? ", quadratic, " : ", linear, ") +
                     std::to_string(latency));
        Resampler resampler(quadratic, latency);
        for (int time = 0; time <= 1000; time += period) {
          // The cycle at 500 keeps its value of 250000 but claims another time.
          resampler.Cycle(time, 0, time == 500 ? timeError : 0);
          resampler.buffer.OnTrigger(static_cast<unsigned>(time + 35));
        }
        resampler.buffer.FinishProcessing();
        ASSERT_EQ(resampler.rows.size(), 101u);
        for (const ZValueCycle& row : resampler.rows) {
          const auto time = static_cast<double>(row.time - start);
          // Leaves out the end, where later cycles are missing, and the triggers at 485, 495, 505
          // and 515, which may have used the wrong cycle.
          if (time > 1000 - period || std::abs(time - 500) < 2 * period) continue;
          EXPECT_EQ(row.scalars[0].GetStatus(), 0) << time;
          // Halfway between cycles 10 apart, a straight line lies 5 * 5 = 25 above t * t, hence
          // 26.
          EXPECT_NEAR(row.scalars[0].GetValue(), time * time, 26) << time;
        }
      }
    }
  }
}

TEST(Resampling, HoldsBackTheNewestTriggersAndKeepsTheWorstStatus) {
  Resampler resampler(false, 2);
  resampler.Cycle(0);
  resampler.Cycle(20);
  resampler.Cycle(40, 7);
  // With a latency of 2 the triggers at 30 and 50 wait, and only the one at 10 gives a row at
  // once. The one at 30 lies between a good cycle and one of status 7 and takes the 7; no cycle
  // follows 50.
  for (const unsigned trigger : {10, 30, 50}) resampler.buffer.OnTrigger(trigger);
  EXPECT_EQ(resampler.rows.size(), 1u);
  resampler.buffer.FinishProcessing();
  std::vector<int> statuses;
  for (const ZValueCycle& row : resampler.rows) statuses.push_back(row.scalars[0].GetStatus());
  EXPECT_EQ(statuses, (std::vector{0, 7, notMeasured}));
}

TEST(Resampling, ARareTriggerGetsItsOwnCycles) {
  Resampler resampler(false);
  resampler.Cycle(0);
  resampler.buffer.OnTrigger(1);
  // The trigger at 1 needs the cycles at 0 and 2, which must outlast the 1498 that come after
  // them. The row is then (0 + 4) / 2 = 2.
  for (int time = 2; time < 3000; time += 2) resampler.Cycle(time);
  resampler.buffer.OnTrigger(3001);
  ASSERT_EQ(resampler.rows.size(), 1u);
  EXPECT_EQ(resampler.rows[0].scalars[0].GetValue(), 2);
}

TEST(Resampling, HoldsTriggersBackForAsLongAsItMay) {
  // Chosen so that 100 waiting triggers span mostCyclesHeldBack camera cycles.
  constexpr int latency = 100, triggerPeriod = ExternalSyncSettings::mostCyclesHeldBack * period / latency;
  for (const bool quadratic : {false, true}) {
    Resampler resampler(quadratic, latency);
    for (int time = 0; time < 3 * latency * triggerPeriod; time += period) {
      resampler.Cycle(time);
      if (time > 0 && time % triggerPeriod == 0) resampler.buffer.OnTrigger(static_cast<unsigned>(time + 1));
    }
    // Of 299 triggers the newest 100 are still held back, as nothing flushes them here.
    ASSERT_EQ(resampler.rows.size(), 199u);
    for (const ZValueCycle& row : resampler.rows) {
      const auto time = static_cast<double>(row.time - start);
      EXPECT_NEAR(row.scalars[0].GetValue(), time * time, 26) << time;
    }
  }
}

TEST(Resampling, RefusesAnotherNumberOfCameras) {
  const ZValueCycle two[2];
  EXPECT_EQ(Resampler(false).buffer.OnAlignedCycle(CycleKind::RealTime, two), 205304);
}

}  // namespace
