/*
 * Checks elapsed time on the steady clock and the formatting of calendar times in a fixed time
 * zone.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "foundation/NanosecondTime.h"
#include "foundation/Stopwatch.h"

TEST(SteadyTime, CountsFromTheMoment) {
  SteadyTime past, future;
  past.milliseconds -= 1500;
  future.milliseconds += 60'000;
  EXPECT_GE(GetElapsedMilliseconds(past), 1500);
  // A moment still to come counts as 0, not as a negative time.
  EXPECT_EQ(GetElapsedMilliseconds(future), 0);
}

TEST(NanosecondTime, ReadsAsLocalTime) {
  // In POSIX notation "UTC-1" lies one hour east, so 11:33:03 UTC reads as 12:33:03.
  setenv("TZ", "UTC-1", 1);
  tzset();
  EXPECT_EQ(FormatNanoseconds(1231327983'123000000), "07 Jan 2009 12:33:03.123000000");
  EXPECT_EQ(FormatNanoseconds(0), "01 Jan 1970 01:00:00.000000000");
  // Rounds down to the second before, leaving 999999999 nanoseconds.
  EXPECT_EQ(FormatNanoseconds(-1), "01 Jan 1970 00:59:59.999999999");
  EXPECT_EQ(FormatCalendarTime(1231327983), "Wed Jan 07 12:33:03 2009");
  EXPECT_EQ(FormatLocalTime("%Y%m%d-%H%M.log", 1231327983), "20090107-1233.log");
  unsetenv("TZ");
  tzset();
}
