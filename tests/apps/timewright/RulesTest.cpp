/*
 * Holds tables of cases against the timing rules: the search for conflicts, the two calculations
 * of a best timing, the return to defaults and the conversion of typed text into field values. A
 * record names just the members that differ from the defaults, so the expected results rest on
 * those defaults too. The rules report through a callback whose messages are joined and compared
 * as a whole, so a missing, added or misplaced message fails the case.
 */
#include <gtest/gtest.h>

#include "apps/timewright/rules/TimingFields.h"
#include "apps/timewright/rules/TimingRules.h"

using namespace timewright;
using Record = TimingSettingsRecord;

TEST(TimingRules, FindEveryConflict) {
  // Several rows sit right at a limit. With a marker period of 500 an ON period of 475 passes and
  // 476 does not, as 25 must remain. The cycle needs 18 marker periods plus 20, or 9 when elcMode
  // is 0: 4520 is just enough in the second row, and 9019 is one short of 9020 in the third. With
  // 256 markers the product outgrows 32 bits, and the conflict must still be found. Cycles of 299
  // and 100000001 lie one beyond the permitted range.
  const std::pair<Record, const char*> cases[] = {
      {{}, "Settings are conflict-free\n"},
      {{.cyclePeriod = 4520, .markerPeriod = 500, .onPeriod = 475, .elcMode = 0}, "Settings are conflict-free\n"},
      {{.cyclePeriod = 9019, .markerPeriod = 500, .onPeriod = 476},
       "Timing conflict: reduce Marker ON Period or increase Marker Period\n"
       "Timing conflict: reduce Marker period, reduce number of LED's or increase Cycle Period\n"},
      {{.cyclePeriod = 100000000, .markerPeriod = 99999980, .markers = 256},
       "Timing conflict: reduce Marker period, reduce number of LED's or increase Cycle Period\n"},
      {{.cameraType = 0, .cyclePeriod = 299, .markerPeriod = 270, .onPeriod = 0, .markers = 1, .elcMode = 0},
       "Technical conflict: increase Marker ON period\nTechnical conflict: increase Marker Period\n"
       "Technical conflict: increase Cycle Period\n"},
      {{.cyclePeriod = 100000001, .markerPeriod = 99999981, .markers = 1, .elcMode = 0},
       "Technical conflict: decrease Marker Period\nTechnical conflict: decrease Cycle Period\n"},
      {{.cyclePeriod = 19999, .markers = 1},
       "Thermal conflict: reduce Marker ON Period, increase number of LED's or increase Cycle Period\n"}};
  for (const auto& [record, expected] : cases) {
    std::string log;
    CheckConflicts(record, [&](const std::string& line) { log += line + '\n'; });
    EXPECT_EQ(log, expected);
  }
}

TEST(TimingRules, FindTheBestTiming) {
  const std::string unable = "Unable to calculate matching settings. Reduce demands and try again.";
  // The results follow the same limits: 18 times 590 plus 20 gives 10640, and 590 less 25 gives
  // 565. A cycle locked at 10000 leaves a marker period of 554, since 555 would need 10010. Locks
  // that cannot be kept are given up with a message, so the locked 5000 ends as 10640. Where no
  // timing is found, the result is empty and the message says so.
  const struct {
    decltype(OptimiseForSpeed)* optimise;
    Record asked;
    std::optional<Record> result;
    std::string log{};
  } cases[] = {
      {OptimiseForAccuracy, {}, Record{.cyclePeriod = 10640, .markerPeriod = 590, .onPeriod = 565}},
      {OptimiseForAccuracy,
       {.ledType = 1},
       Record{.ledType = 1, .cyclePeriod = 9884, .markerPeriod = 548, .onPeriod = 523}},
      {OptimiseForAccuracy,
       {.cyclePeriod = 10000, .cycleLock = 1},
       Record{.cyclePeriod = 10000, .markerPeriod = 554, .onPeriod = 529, .cycleLock = 1, .distance = 2.84765625f}},
      {OptimiseForAccuracy,
       {.cyclePeriod = 5000, .cycleLock = 1, .onLock = 1},
       Record{.cyclePeriod = 10640, .markerPeriod = 590, .onPeriod = 565},
       "Marker ON period lock reset to resolve timing conflicts.Cycle settings lock reset to resolve timing "
       "conflicts."},
      {OptimiseForAccuracy, {.stroberType = 1}, {}, unable},
      {OptimiseForSpeed, {}, Record{.cyclePeriod = 5060, .markerPeriod = 280, .onPeriod = 255}},
      {OptimiseForSpeed,
       {.markers = 1, .onLock = 1},
       Record{.cyclePeriod = 20001, .markerPeriod = 2420, .markers = 1, .onLock = 1}},
      {OptimiseForSpeed,
       {.cyclePeriod = 1000, .cycleLock = 1},
       Record{.cyclePeriod = 1000, .markerPeriod = 280, .onPeriod = 69, .markers = 1, .cycleLock = 1},
       "Number of led's reduced to 1 to resolve timing conflict."},
      {OptimiseForSpeed,
       {.cyclePeriod = 500, .cycleLock = 1},
       Record{.cyclePeriod = 5060, .markerPeriod = 280, .onPeriod = 255},
       "Cycle settings lock reset to resolve timing conflict."},
      {OptimiseForSpeed, {.stroberType = 1}, {}, unable}};
  for (int i = 0; const auto& [optimise, asked, result, expected] : cases) {
    std::string log;
    // A failed comparison prints no records, so the number of the row tells which case it was.
    EXPECT_TRUE(optimise(asked, [&](const std::string& line) { log += line; }) == result) << i;
    EXPECT_EQ(log, expected) << i;
    ++i;
  }
  // Camera type, ON lock and distance survive; the number of markers and the cycle lock return to
  // their defaults.
  EXPECT_TRUE(RestoreDefaults({.cameraType = 0, .markers = 3, .cycleLock = 1, .onLock = 1, .distance = 5}) ==
              (Record{.cameraType = 0, .onLock = 1, .distance = 5}));
}

TEST(TimingFields, BringEveryTextIntoItsRange) {
  // Signs are dropped, and the lowest int becomes 2147483647 because its positive counterpart does
  // not exist. Text without a number counts as too small and is raised to the minimum. Period and
  // frequency are partners through 1000000: 2501.9 is cut to 2501, and 1000000 / 2501 = 399.8 is
  // cut to 399. A frequency of 0 gives the longest period instead of a division by zero. Marker
  // periods start at 461 here, so 280 is raised and its partner becomes 2169.
  const struct {
    Field field;
    const char *typed, *shown;  // the partner first
  } cases[] = {{Markers, "-4", "4 "},
               {Markers, "x", "1 "},
               {Markers, "99999999999999999999", "256 "},
               {OnPeriod, "-2147483648", "2147483647 "},
               {Distance, " +7", "6.00 "},
               {Distance, "nan", "1.50 "},
               {Distance, "2.5,1", "2.50 "},
               {CyclePeriod, "2501.9", "399.00 2501 "},
               {CyclePeriod, "1", "3333.00 300 "},
               {CyclePeriod, "2000000", "0.00 2000000 "},
               {CycleFrequency, "400", "2500 400.00 "},
               {CycleFrequency, "0", "100000000 0.00 "},
               {MarkerFrequency, "1e-30", "99999980 0.00 "},
               {MarkerFrequency, "9999", "461 2169.00 "},
               {MarkerPeriod, "280", "2169.00 461 "}};
  for (const auto& [field, typed, expected] : cases) {
    std::string shown;
    // Accept returns one text or two, depending on whether the field has a partner; each is
    // followed by a blank, which explains the blanks at the end of the expected texts.
    for (const FieldText& change : Accept(field, typed, 0)) shown += change.text + ' ';
    EXPECT_EQ(shown, expected) << typed;
  }
}
