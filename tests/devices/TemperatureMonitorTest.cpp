/*
 * Tests a monitor that holds the readings of several channels against warning limits, failure
 * limits and a drift limit. Each test describes its channels as rows of numbers, passes them to
 * SetParameters with a refresh period and feeds readings through a helper, which returns the
 * monitor's code and collects the alarms.
 */
#include "devices/TemperatureMonitor.h"

#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

namespace {

using enum ZTemperatureMonitor::AlarmKind;
using Alarms = std::vector<ZTemperatureMonitor::Alarm>;

// A line for each channel.
math::FltMatrix Channels(const std::string& lines) {
  // The apostrophe transposes the matrix, so the line written for a channel becomes a column.
  std::istringstream text("[" + lines + "]'");
  return math::FltMatrix(text);
}

int Update(ZTemperatureMonitor& monitor, std::vector<double> readings, Alarms& alarms) {
  SleepMilliseconds(2);  // even without a refresh period, a channel is quiet for a millisecond
  alarms.clear();
  // Starts as true, so that the monitor must also reset it when there is no alarm.
  bool raised = true;
  const int failed = monitor.Update(readings, raised, alarms);
  EXPECT_EQ(raised, !alarms.empty());
  return failed;
}

}  // namespace

TEST(TemperatureMonitor, RefusesParametersThatMakeNoSense) {
  // A channel needs at least seven numbers: eight pass, six give 115902, and so do two channels
  // for a monitor of one. The limits must nest in the order 0, 10, 40, 50, so 11, 41 or 39 out of
  // place gives 115903.
  const std::pair<const char*, int> cases[] = {
      {"10,40,0,50,0,1000000,0,7", 0},    {"10,40,0,50,0,0", 115902},    {"10,40,0,50,0,0,1;1,2,0,3,0,0,1", 115902},
      {"10,40,11,50,0,0,1", 115903},      {"41,40,0,50,0,0,1", 115903},  {"10,40,0,39,0,0,1", 115903},
      {"10,40,0,50,0,2.5,1", 115903},     {"10,40,0,50,-1,0,1", 115903}, {"10,40,0,50,0,0,-1", 115903},
      {"10,40,0,50,0,1000001,1", 115903}, {"10,nan,0,50,0,0,1", 115903}};
  for (const auto& [channel, code] : cases)
    EXPECT_EQ(ZTemperatureMonitor(1).SetParameters(Channels(channel), 0), code) << channel;
}

TEST(TemperatureMonitor, WarnsBeforeItFails) {
  ZTemperatureMonitor monitor(2);
  ASSERT_EQ(monitor.SetParameters(Channels("10,40,0,50,0,0,1; 15,30,5,35,0,0,1"), 0), 0);
  // A limit is reached when it is met exactly: 10 and 30 warn, 0 and 35 fail. NaN raises nothing.
  const std::tuple<std::vector<double>, Alarms, int> cases[] = {{{39, NAN}, {}, 0},
                                                                {{10, 30}, {{TooLow, 0}, {TooHigh, 1}}, 0},
                                                                {{20, 35}, {{TooHigh, 1}}, 115901},
                                                                {{0, 35}, {{TooLow, 0}, {TooHigh, 1}}, 115900}};
  for (const auto& [readings, expected, code] : cases) {
    Alarms alarms;
    EXPECT_EQ(Update(monitor, readings, alarms), code);
    EXPECT_EQ(alarms, expected);
  }
}

TEST(TemperatureMonitor, FindsDriftOnceItsHistoryIsFull) {
  ZTemperatureMonitor monitor(3);
  // With a history of 4 and a limit of 3, the fourth reading is the first to be judged: 20 to 23
  // rises by 3, 50 to 44 falls by 6. The 3600000 keeps the third channel silent, though it rises
  // like the first.
  ASSERT_EQ(monitor.SetParameters(Channels("0,90,0,90,0,4,3; 0,90,0,90,0,4,3; 0,90,0,90,3600000,2,0.1"), 0), 0);
  for (double i = 0; i < 6; ++i) {
    Alarms alarms;
    EXPECT_EQ(Update(monitor, {20 + i, 50 - 2 * i, 20 + i}, alarms), 0);
    EXPECT_EQ(alarms, (i < 3 ? Alarms{} : Alarms{{DriftUp, 0}, {DriftDown, 1}})) << i;
  }
}

TEST(TemperatureMonitor, KeepsQuietForTheRefreshPeriodButStillKnows) {
  ZTemperatureMonitor monitor(1);
  ASSERT_EQ(monitor.SetParameters(Channels("10,40,0,50,0,0,1"), 3600000), 0);
  Alarms alarms;
  // 45 is above the warning limit of 40, yet the period holds back even the first alarm. The
  // failure at 50 is not held back.
  EXPECT_EQ(Update(monitor, {45}, alarms), 0);
  EXPECT_EQ(alarms, Alarms{});
  EXPECT_TRUE(monitor.IsAtWarningLevel(std::array{45.0}));
  EXPECT_EQ(Update(monitor, {50}, alarms), 115901);
}
