/*
 * Plays through a working day in which one program after another is killed and started again.
 * After each restart the client must be able to measure anew without gaps and to take a touch with
 * the probe.
 */
#include "apps/plumb/program/PlumbProgram.h"
#include "client/Module.h"
#include "system/day/WorkingDay.h"

using enum WorkingDay::Name;

void StartTestedModules() { StartModules({&clientModule}); }

TEST(WorkingDay, GoesOnWhicheverProgramIsKilledAndStartedAgain) {
  WorkingDay day;
  const auto measuresAndTouches = [&] {
    ASSERT_TRUE(day.client.MeasureAnew()) << day.GetOutputs();
    ASSERT_TRUE(day.Touch()) << day.GetOutputs();
    // The newest touch must lie between -2200 and -1800.
    EXPECT_NEAR(day.client.touchedDepths.back(), -2000, 200);
    EXPECT_EQ(day.client.gaps, 0);
  };
  const auto plumbShowsAll = [&](int times) {
    for (const char* device : {"Controller CTL-SIM01 connected", "Camera OSC-SIM01 connected", "Sensor MRL-1 connected",
                               "WPX-2001 connected"}) {
      EXPECT_TRUE(day.client.PollUntil([&] { return Count(day.Get(Plumb).GetOutput(), device) >= times; }))
          << device << day.GetOutputs();
    }
  };
  ASSERT_NO_FATAL_FAILURE(measuresAndTouches());
  plumbShowsAll(1);

  for (const WorkingDay::Name name : {Controller, Mirel, Wand, Ferry, Tarn}) {
    SCOPED_TRACE(WorkingDay::names[name]);
    // Start also kills: it replaces the Program object, whose destructor ends the running process.
    day.Start(name);
    ASSERT_NO_FATAL_FAILURE(measuresAndTouches());
  }
  plumbShowsAll(3);
  for (const WorkingDay::Name name : {Plumb, Wand, Tarn, Ferry}) EXPECT_EQ(day.Get(name).End(), 0) << day.GetOutputs();
}
