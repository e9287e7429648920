/*
 * Checks the event log that the whole program shares through ZLogger::Get: the names put to its
 * numbers, the file it writes, its ring under two threads, and the time format. Since the tests
 * share this one log, they look for their own texts or trace id rather than compare the whole
 * content.
 */
#include "foundation/Logger.h"

#include <gtest/gtest.h>

#include <atomic>
#include <sstream>
#include <thread>

#include "support/TemporaryFolder.h"

namespace {

std::string LogAsText() {
  std::ostringstream text;
  ZLogger::Get()->WriteEvents(text);
  return text.str();
}

}  // namespace

TEST(Logger, ShowsEventsWithTheirNames) {
  int object = 0;
  ZLogger::RegisterClassName(77, "ZThing");
  ZLogger::RegisterClassName(77, "a later name is ignored");
  ZLogger::RegisterTimingPointName(77, 2, "Open()");
  ZLogger::RegisterStateName(77, 3, "IDLE");
  ZLogger::RegisterObjectName(&object, "the thing");
  LogTrace(77, 2, &object);
  LogStateChange(77, 3, &object);
  // State 4 has no registered name, so the number itself is shown.
  LogStateChange(77, 4, &object);
  LogEvent(EventType::CascadeError, 1001, 10, 12);

  const std::string text = LogAsText();
  for (const char* expected :
       {"% Timing_point in_class ZThing at Open() for_object ", " (the thing) in_thread ",
        "% State_change to IDLE in_class ZThing at_line ", "% State_change to state 4 in_class ZThing",
        ("% Cascade_error ZAnyObject::Notify() Error -- (ZANYOBJECT_ERROR_NOTIFY) in_class ZAnyObject at_line 12 "
         "for_object 00000000 (unknown)")}) {
    EXPECT_NE(text.find(expected), std::string::npos) << expected;
  }
}

TEST(Logger, WritesAFileOrSaysThatItCannot) {
  const support::TemporaryFolder folder;
  EXPECT_EQ(ZLogger::Get()->WriteFormatted(folder / "log.txt", "Tarn", "Jan  7 2009"), 0);
  EXPECT_TRUE(folder.Read("log.txt").starts_with("ApplicationTarn\nBuildJan  7 2009\n%% Reference time: "));
  EXPECT_EQ(ZLogger::Get()->WriteFormatted("", "", ""), 120010);
  EXPECT_EQ(ZLogger::Get()->WriteFormatted(folder / "missing/log.txt", "", ""), 120011);
  // On Linux this device can be opened but refuses each write for lack of space, so the failure
  // shows only if writing or closing is checked.
  EXPECT_EQ(ZLogger::Get()->WriteFormatted("/dev/full", "", ""), 120011);
}

TEST(Logger, KeepsTheNewestEventsOfAllThreads) {
  // Together the threads log no more than ringSize events, so none may push out another; a slot
  // handed out twice would lower the count.
  constexpr int perThread = ZLogger::ringSize / 2;
  std::atomic<int> sum = 0;
  const auto log = [&] {
    for (int i = 0; i < perThread; ++i) LogEvent(EventType::Value, 1, 99, i);
    ++sum;
  };
  std::thread first(log), second(log);
  first.join();
  second.join();
  int found = 0;
  for (const ZLogger::Record& record : ZLogger::Get()->CopyRing()) found += record.traceId == 99;
  EXPECT_EQ(found, 2 * perThread);
  LogEvent(EventType::Value, 2, 99, 0);
  EXPECT_EQ(ZLogger::Get()->CopyRing()[ZLogger::Get()->NewestSlot()].value, 2);
}

TEST(Logger, WritesTimesWithoutOverflow) {
  const std::int64_t second = GetPerformanceFrequency();
  // A negative time is written as whole seconds rounded down plus a positive fraction: -0.25 is -1
  // and 0.75. Ninety days are 7776000 seconds; at a billion ticks a second, multiplying the ticks
  // by a million first would pass 64 bits.
  for (const auto& [difference, expected] : std::initializer_list<std::pair<std::int64_t, const char*>>{
           {second / 4, "0.250000"}, {-second / 4, "-1.750000"}, {90 * 86400 * second, "7776000.000000"}}) {
    std::ostringstream text;
    FormatPerformanceTime(text, difference, 0, second);
    EXPECT_EQ(text.str(), expected);
  }
}
