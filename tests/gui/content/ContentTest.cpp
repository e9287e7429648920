/*
 * Checks the parts of the display logic that need no window: how often to update, when values are
 * too old, where a window may lie, and how numbers and long lines are laid out. Times are passed
 * in as plain values, so nothing waits and the limits can be tested to the millisecond.
 */
#include <gtest/gtest.h>

#include "gui/content/Cells.h"
#include "gui/content/Liveness.h"
#include "gui/content/Placement.h"
#include "gui/content/Throttle.h"
#include "gui/content/Wrap.h"

using namespace gui;

TEST(Throttle, TheLongerAnUpdateTookTheLaterComesTheNext) {
  // The pause grows in steps of 100 ms, at most largestFactor of them: with 10, updates of 30 and
  // 40 ms both give 1000 ms; with 5, 30 ms gives 500.
  const struct {
    int largestFactor, duration_ms, pause_ms;
  } cases[] = {{10, 0, 100}, {10, 5, 100}, {10, 6, 200}, {10, 30, 1000}, {10, 40, 1000}, {5, 30, 500}};
  for (const auto& [largestFactor, duration_ms, pause_ms] : cases) {
    Throttle throttle(largestFactor);
    throttle.NoteUpdate({0}, {duration_ms});
    // The pause runs from the end of the update: one of 6 ms is followed by the next at 206, not
    // at 205.
    EXPECT_FALSE(throttle.IsDue({duration_ms + pause_ms - 1})) << duration_ms;
    EXPECT_TRUE(throttle.IsDue({duration_ms + pause_ms})) << duration_ms;
  }
}

TEST(Liveness, ValuesAreOldAfterThreeSecondsOrThreePeriods) {
  Liveness values;
  EXPECT_FALSE(values.IsLive({0}));
  // The patience is the larger of 3000 ms and three periods: 2 s give 6000 ms, 10 ms still 3000. A
  // value is old as soon as its age reaches it.
  const std::pair<std::int64_t, std::int64_t> cases[] = {{10'000, 3000}, {1'000'000, 3000}, {2'000'000, 6000}};
  for (const auto& [period_us, patience_ms] : cases) {
    values.SetPeriod(period_us);
    values.OnValue({100});
    EXPECT_TRUE(values.IsLive({100 + patience_ms - 1})) << period_us;
    EXPECT_FALSE(values.IsLive({100 + patience_ms})) << period_us;
  }
  values.OnValue({9000});
  // The end makes values old at once, however recent the last one is.
  values.OnEnd();
  EXPECT_FALSE(values.IsLive({9000}));
}

TEST(Placement, AWindowIsLostWithoutASizeOrBesideTheScreen) {
  // The screen reaches from -1000 to 2000 across. A window that just touches an edge is not lost:
  // -1500 + 500 is -1000, while -1501 falls one short. The width INT32_MAX needs a sum wider than
  // 32 bits.
  constexpr Placement screen{-1000, 0, 3000, 1000};
  const std::pair<Placement, bool> cases[] = {{{12, 9, 1000, 700}, false},  {{-1500, 0, 500, 100}, false},
                                              {{-1501, 0, 500, 100}, true}, {{2000, 1000, 9, 9}, false},
                                              {{2001, 0, 9, 9}, true},      {{0, 1001, 9, 9}, true},
                                              {{0, -101, 100, 100}, true},  {{12, 9, -1000, 700}, true},
                                              {{12, 9, 1000, 0}, true},     {{12, 9, INT32_MAX, 9}, false}};
  for (const auto& [window, isLost] : cases) EXPECT_EQ(IsLost(window, screen), isLost) << window.x << ' ' << window.y;
  // A fresh window starts at the screen's corner with three quarters of its size.
  EXPECT_EQ(PlaceAfresh(screen), (Placement{-1000, 0, 2250, 750}));
}

TEST(Numbers, ReadAsThoseOfPrintf) {
  for (const double number : {0.0, -0.0004, 1.0005, -99999.0, -1.7e308}) {
    // The largest number has 309 digits before the point, so the buffer must be this long.
    char text[400];
    std::snprintf(text, sizeof text, "% .3f", number);
    EXPECT_EQ(FixedWithSignPlace(number, 3), text);
  }
}

TEST(Wrap, BreaksLongLinesWhereItDoesLeastHarm) {
  // Exactly 10 characters still fit. Lines break at spaces or after colons, existing breaks are
  // kept, and a longer word gets a line of its own without being cut.
  const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                       {"ten is ten", "ten is ten"},
                                                       {"one two three four five", "one two\nthree four\nfive"},
                                                       {"one\ntwo three\n\nfour", "one\ntwo three\n\nfour"},
                                                       {"1104:61101:61100", "1104:\n61101:\n61100"},
                                                       {"unbreakable word", "unbreakable\nword"},
                                                       {"a unbreakable", "a\nunbreakable"}};
  for (const auto& [text, wrapped] : cases) EXPECT_EQ(Wrap(text, 10), wrapped);
}
