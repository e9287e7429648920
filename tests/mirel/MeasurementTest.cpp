/*
 * Measures with simulated cameras and checks what reaches the recorder: one row per trigger,
 * evenly spaced, with poses that fit the cameras' known motion. The tests then disturb cameras,
 * network or server and check that a failing camera costs only itself, that short outages cost
 * nothing and that a later run starts clean. Commands go through rig.Do, which blocks, so
 * disturbances that must fall within a command come from a second thread. Values are looked up by
 * channel and row; rows go on counting across runs, so a test remembers where its part begins.
 */
#include <cmath>

#include "mirel/MirelRig.h"

namespace {

using enum Commander::Command;

const Identities twoCameras{{0}, {1}};

// Times are in nanoseconds and on the cameras' clock, the one that Now converts to, so the two may
// be compared. Channel 0 has to hold times, as the cast is not checked.
std::int64_t TimeOf(MirelRig& rig, std::size_t row) {
  return ValueAs<ZValueTime>(rig.recorder->values[0][row].get())->GetTime();
}

// The pose channels are 1, 3 and so on, as MirelSetup wires them; position is the place in the
// settings, not the connector. A row that does not exist makes at throw.
const ZValue6D& PoseOf(MirelRig& rig, std::size_t row, int position) {
  return *ValueAs<ZValue6D>(rig.recorder->values[1 + 2 * position].at(row).get());
}

bool IsSeenByBoth(MirelRig& rig, std::size_t row) {
  return PoseOf(rig, row, 0).GetStatus() == 0 && PoseOf(rig, row, 1).GetStatus() == 0;
}

// Between cycles 20 ms apart a straight line misses the circle by up to 0.05 mm, a parabola by 0.0005 mm. Before the
// first cycle of a run either can only guess. Answers how far the pose is off.
double ExpectSight(MirelRig& rig, std::size_t row, int position, int connector, double tolerance) {
  SCOPED_TRACE("row " + std::to_string(row) + " of the camera at " + std::to_string(position));
  const auto [place, angle] = sim::SightAt(TimeOf(rig, row), connector);
  // The matrix lies column by column: elements 0 and 1 are the x axis, which gives the angle about
  // z, and 12 to 14 are the place.
  const double* pose = PoseOf(rig, row, position).data();
  const double miss = std::hypot(pose[12] - place[0], pose[13] - place[1], pose[14] - place[2]);
  EXPECT_EQ(PoseOf(rig, row, position).GetStatus(), 0);
  EXPECT_LT(miss, tolerance);
  EXPECT_LT(std::hypot(pose[0] - std::cos(angle), pose[1] - std::sin(angle)), tolerance / 1000);
  // The single value of the camera is the y coordinate of the same sight, so both of its channels
  // are checked against one truth.
  EXPECT_NEAR(rig.recorder->values[2 + 2 * position].at(row)->GetValue(), place[1], tolerance);
  // Handed back so that a caller can also demand a smallest error, by which linear resampling is
  // told from quadratic.
  return miss;
}

std::int64_t Now() { return sim::RemoteTime(sim::LocalTime()); }

struct Resampling {
  const char* name;
  // The worst miss must lie between the two. A straight line that came closer than 0.02 mm would
  // not be a straight line, so too good a result fails as well.
  double leastMiss, mostMiss;
};
void PrintTo(const Resampling& resampling, std::ostream* text) { *text << resampling.name; }
class EveryTrigger : public testing::TestWithParam<Resampling> {};
INSTANTIATE_TEST_SUITE_P(Measurement, EveryTrigger,
                         testing::Values(Resampling{"linear", 0.02, 0.06}, Resampling{"quadratic", 0, 0.001}));

TEST_P(EveryTrigger, GivesOneRowInTheOrderOfTheSettings) {
  MirelRig rig(twoCameras);
  // Named in the reverse order of their connectors, so that a mix-up of position and connector
  // shows in the poses.
  const MirelSetup setup{.cameras = {"MRL-2", "MRL-1"}, .resampling = GetParam().name};
  const double period = setup.triggerPeriod_us * 1000;
  rig.Initialise(setup.Document());
  rig.Do({Arm});
  // The second run follows the first without disarming, the third after Disarm and Arm.
  for (const int run : {1, 2, 3}) {
    SCOPED_TRACE("run " + std::to_string(run));
    if (run == 3) {
      SleepMilliseconds(50);  // ticks that nobody looks at
      rig.Do({Disarm, Arm});
    }
    const std::size_t first = rig.Rows();
    // Start is bracketed by two readings of the clock: the first row must be later than the one
    // before and at most a period and a microsecond later than the one after.
    const std::int64_t beforeStart = Now();
    rig.Do({Start});
    const std::int64_t afterStart = Now();
    rig.AwaitRows(100);
    SleepMilliseconds(50);  // the last ones come with the stop
    const std::int64_t beforeStop = Now();
    rig.Do({Stop});
    // Rows still come after the stop, so last may only be taken once the device has none left.
    rig.Until([&] { return !rig.device->IsCycleAvailable(0); });
    ASSERT_EQ(rig.core.GetStateName(), "ARMED") << rig.faults;

    const std::size_t last = rig.Rows() - 1;
    EXPECT_GT(TimeOf(rig, first), beforeStart);
    EXPECT_LT(TimeOf(rig, first) - afterStart, period + 1000);
    EXPECT_LT(beforeStop - TimeOf(rig, last), period + 1000);
    EXPECT_LT(TimeOf(rig, last), Now());
    double worstMiss = 0;
    for (std::size_t row = first + 1; row <= last; ++row) {
      ASSERT_NEAR(static_cast<double>(TimeOf(rig, row) - TimeOf(rig, row - 1)), period, 1000) << row;
      // The timestamp counts rows on through all runs, so a row lost or doubled between two runs
      // would show here.
      ASSERT_EQ(PoseOf(rig, row, 1).GetTimestamp(), static_cast<int>(row));
      // Skips the first 40 rows of a run, about half a second, and among the last six those that a
      // camera no longer saw. Written as row + 6 > last because last - 6 could wrap around for
      // unsigned numbers.
      if (row < first + 40 || (row + 6 > last && !IsSeenByBoth(rig, row))) continue;
      worstMiss = std::max({worstMiss, ExpectSight(rig, row, 0, 1, GetParam().mostMiss),
                            ExpectSight(rig, row, 1, 0, GetParam().mostMiss)});
    }
    EXPECT_GT(worstMiss, GetParam().leastMiss);
  }
  EXPECT_EQ(rig.faults, "");

  const auto starts = rig.cameras[0].diary.Get(sim::Start);
  // The remainder makes the number wrap from 65535 to 1 and leaves out 0: 65534 gives 65535, and
  // 65535 gives 0 + 1.
  EXPECT_EQ(starts[1].Number<std::uint32_t>(2), starts[0].Number<std::uint32_t>(2) % 65535 + 1);
  EXPECT_EQ(starts[0].body, rig.cameras[1].diary.Get(sim::Start)[0].body);
  std::vector<int> continuities;
  for (const auto& request : rig.syncServer->diary.Get(sim::ContinuityRequest))
    continuities.push_back(request.Number(0));
  // These match the test's arm, disarm and arm; the second run brings no request of its own.
  EXPECT_EQ(continuities, (std::vector{100, 0, 100}));
}

TEST(Measurement, DiagnosticValuesOfARowBelongToOneCycle) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-2", "MRL-1"}});
  auto& values = rig.recorder->values;
  rig.Until([&] { return values[-50000].size() >= 5; });
  // One camera leaves out two cycles, so the numbers jump by 3, once. The jump must show in the
  // rows of both cameras, as a row with values of different cycles would be wrong.
  rig.cameras[1].cyclesToSkip = 2;
  rig.Until([&] { return rig.cameras[1].cyclesToSkip == 0; });
  rig.AwaitRows(30);
  rig.Do({Stop});

  // Eleven channels for each of the two cameras: -50000 to -50010 and -50121 to -50131.
  ASSERT_EQ(rig.recorder->implicit.size(), 22u);
  std::vector<double> steps;
  for (std::size_t row = 0; row < values[-50000].size(); ++row) {
    const double cycle = values[-50001][row]->GetValue();
    if (row > 0 && cycle != values[-50001][row - 1]->GetValue() + 1)
      steps.push_back(cycle - values[-50001][row - 1]->GetValue());
    for (const auto& [first, height] : {std::pair{-50000, 100}, {-50121, 0}}) {
      EXPECT_EQ(ValueAs<ZValue6D>(values[first].at(row).get())->data()[14], height);
      for (int i = 1; i < 11; ++i) {
        // The cameras send the cycle number in all ten of these values, so equality with the row's
        // number proves that they belong together.
        ASSERT_EQ(values[first - i].at(row)->GetValue(), cycle) << "channel " << first - i;
        ASSERT_EQ(rig.recorder->implicit.at(first - i).first, i < 5 ? -4 : -6);
      }
    }
  }
  EXPECT_EQ(steps, std::vector{3.0});
}

struct Mishap {
  const char* name;
  // A plain function pointer, so the lambdas below must not capture anything.
  void (*happen)(sim::Camera&);
  // The complete text of all faults, not a part of it. An empty one stands for a camera that is
  // lost without a fault, and then the controller must not note a failure either.
  const char* fault;
};
void PrintTo(const Mishap& mishap, std::ostream* text) { *text << mishap.name; }
class OneOfTwoCameras : public testing::TestWithParam<Mishap> {};
INSTANTIATE_TEST_SUITE_P(
    Measurement, OneOfTwoCameras,
    testing::Values(Mishap{"SaysGoodbye", [](sim::Camera& camera) { camera.saysGoodbye = true; },
                           "ZCoreIgnoredFaultEvent 210400:210406\n"},
                    Mishap{"SendsNoValues", [](sim::Camera& camera) { camera.sendsValues = false; }, ""},
                    Mishap{"ReportsAnError",
                           [](sim::Camera& camera) { camera.Say(sim::CameraError, peers::Text("999\xA7Too hot.")); },
                           "ZCoreIgnoredFaultEvent 210400:210402:17000:17004:210403:213701:999\n"}));

TEST_P(OneOfTwoCameras, CostsOnlyItself) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}});
  rig.AwaitRows(40);
  GetParam().happen(rig.cameras[0]);
  // Rows before this point may still hold good values of the first camera, so the strict checks
  // begin with the next one.
  rig.Until([&] { return PoseOf(rig, rig.Rows() - 1, 0).GetStatus() != 0; });
  const std::size_t first = rig.Rows();
  rig.AwaitRows(100);  // more than the diagnostic buffer holds

  for (std::size_t row = first; row < rig.Rows(); ++row) {
    ExpectSight(rig, row, 1, 1, 0.06);
    EXPECT_EQ(PoseOf(rig, row, 0).GetStatus(), ZValue::invalid);
    EXPECT_EQ(rig.recorder->values[2][row]->GetStatus(), ZValue::invalid);
  }
  EXPECT_EQ(rig.recorder->values[-50010].back()->GetStatus(), ZValue::invalid);
  EXPECT_EQ(rig.recorder->values[-50131].back()->GetStatus(), 0);
  EXPECT_EQ(rig.faults, GetParam().fault);
  EXPECT_EQ(Contains(rig.controller->notes, "failed 0;"), *GetParam().fault != 0);

  rig.Do({Stop, Start});
  rig.AwaitRows(50);
  ExpectSight(rig, rig.Rows() - 1, 1, 1, 0.06);

  // With the last camera gone the device itself fails. Resuming then leads to IDLE with an empty
  // configuration, not back to READY.
  rig.cameras[0].saysGoodbye = rig.cameras[1].saysGoodbye = true;
  rig.Until([&] { return rig.core.IsInError(); });
  EXPECT_TRUE(Contains(rig.faults, "ZCoreDeviceFaultEvent 216000:216800:210400")) << rig.faults;
  rig.core.Resume();
  EXPECT_EQ(rig.core.GetStateName(), "IDLE");
  EXPECT_EQ(rig.configuration, "<Configuration/>");
}

// The cycles only come later.
TEST(Measurement, LosesNothingWhileACameraOrTheServerIsAway) {
  MirelRig rig(twoCameras);
  const auto waitFor = [&](int time_ms) {
    rig.Until([watch = ZStopwatch(), time_ms] { return watch.GetElapsedMilliseconds() > time_ms; });
  };
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}, .cameraPeriod_us = 2000, .triggerPeriod_us = 2000});
  waitFor(4500);  // the last lifetick is old, and the next one not due yet
  const std::size_t first = rig.Rows();
  rig.cameras[0].isUnplugged = true;
  waitFor(6000);
  rig.cameras[0].isUnplugged = false;
  // The outage of six seconds is worth 3000 rows at 2 ms, so 4000 reach well past it and include
  // those that were held back.
  rig.AwaitRows(4000);
  // Now it is the server that is away: nothing is fetched during this sleep, and the cameras'
  // cycles have to wait.
  SleepMilliseconds(2500);
  rig.AwaitRows(2000);
  EXPECT_EQ(rig.faults, "");
  for (std::size_t row = first; row < rig.Rows(); ++row) {
    ASSERT_TRUE(IsSeenByBoth(rig, row)) << row;
    // An even spacing from before the outage to the end shows that no trigger was left out, merely
    // delivered late.
    ASSERT_NEAR(static_cast<double>(TimeOf(rig, row) - TimeOf(rig, row - 1)), 2e6, 1000) << row;
  }
  const std::size_t diagnostics = rig.recorder->values[-50000].size();
  rig.Until([&] { return rig.recorder->values[-50000].size() > diagnostics + 100; });
}

struct Rates {
  int cameraPeriod_us, triggerPeriod_us;
  bool withDiagnostics;
};
void PrintTo(const Rates& rates, std::ostream* text) {
  *text << rates.cameraPeriod_us << "_" << rates.triggerPeriod_us << (rates.withDiagnostics ? "_WithDiagnostics" : "");
}
class ACameraThatMeasuresNoMore : public testing::TestWithParam<Rates> {};
INSTANTIATE_TEST_SUITE_P(Measurement, ACameraThatMeasuresNoMore,
                         testing::Values(Rates{20000, 13000, true}, Rates{2000, 2000, true}, Rates{1000, 5000, false},
                                         Rates{10000, 1500, false}));

TEST_P(ACameraThatMeasuresNoMore, CostsTheOtherNothingAndMayComeBack) {
  const auto& [cameraPeriod_us, triggerPeriod_us, withDiagnostics] = GetParam();
  MirelRig rig(twoCameras);
  // Set before Measure, so that the run has diagnostics from its first cycle or not at all.
  for (std::size_t i = 0; i < 2; ++i) rig.cameras[i].sendsDiagnostics = withDiagnostics;
  const auto isSeen = [&](int position) { return PoseOf(rig, rig.Rows() - 1, position).GetStatus() == 0; };
  rig.Measure(
      {.cameras = {"MRL-1", "MRL-2"}, .cameraPeriod_us = cameraPeriod_us, .triggerPeriod_us = triggerPeriod_us});
  rig.AwaitRows(40);
  const std::size_t first = rig.Rows() - 1;
  ASSERT_TRUE(isSeen(0));
  const ZStopwatch wait;
  // More cycles than the test can last: even at 1 ms they would take over a quarter of an hour.
  // The camera stays connected all the while, it just measures nothing.
  rig.cameras[0].cyclesToSkip = 1000000;
  // Until may fail fatally inside its own function, which would not end this test; the macro makes
  // it do so.
  ASSERT_NO_FATAL_FAILURE(rig.Until([&] { return !isSeen(0); }));
  // The device waits almost ten seconds for the missing cycles before it gives the camera up. The
  // other camera's rows of that time must all be there afterwards, which is why the loop starts at
  // a row from before.
  EXPECT_GT(wait.GetElapsedMilliseconds(), 9500);
  rig.AwaitRows(100);
  for (std::size_t row = first; row < rig.Rows(); ++row) {
    ASSERT_EQ(PoseOf(rig, row, 1).GetStatus(), 0) << row;
    ASSERT_NEAR(static_cast<double>(TimeOf(rig, row) - TimeOf(rig, row - 1)), triggerPeriod_us * 1000, 1000) << row;
  }
  const auto& numbers = rig.recorder->values[-50122];
  for (std::size_t row = 1; row < numbers.size(); ++row) {
    ASSERT_EQ(numbers[row]->GetStatus(), 0);
    ASSERT_GT(numbers[row]->GetValue(), numbers[row - 1]->GetValue());
  }
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 205100\n");
  EXPECT_TRUE(Contains(rig.controller->notes, "failed 0;"));

  // A new start is enough to bring the camera back, without new settings. The faults are compared
  // as a whole again, so nothing may have been added.
  rig.cameras[0].cyclesToSkip = 0;
  rig.Do({Stop, Start});
  rig.AwaitRows(40);
  EXPECT_TRUE(isSeen(1) && isSeen(0));
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 205100\n");
}

TEST(Measurement, StopsACameraWhoseCyclesComeLate) {
  MirelRig rig(twoCameras);
  rig.cameras[0].lag_ms = 50;
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}, .cameraPeriod_us = 2000});
  rig.AwaitRows(40);
  rig.Do({Stop});
  // The lagging cycles come after the stop has been answered, and the next run must not begin
  // until they are out.
  rig.Until([&] { return !rig.device->IsCycleAvailable(0); });
  EXPECT_EQ(PoseOf(rig, rig.Rows() - 2, 1).GetStatus(), 0) << "the other's last rows";
  rig.Do({Start});
  rig.AwaitRows(40);
  EXPECT_TRUE(IsSeenByBoth(rig, rig.Rows() - 1));
  EXPECT_EQ(rig.cameras[0].diary.Get(sim::Stop).size(), 1u);
  EXPECT_EQ(rig.faults, "");
}

TEST(Measurement, EndsInOrderWhenACameraHasJustFallenSilentAndTheNextHasItAgain) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}});
  rig.AwaitRows(40);
  rig.cameras[0].isUnplugged = true;
  // Newest row more than 400 ms old: rows are being held back for the silent camera, and the stop
  // falls into that wait.
  rig.Until([&] { return Now() - TimeOf(rig, rig.Rows() - 1) > 400'000'000; });
  const std::int64_t stopped = Now();
  rig.Do({Stop});
  rig.Until([&] { return !rig.device->IsCycleAvailable(0); });
  EXPECT_EQ(rig.core.GetStateName(), "ARMED") << rig.faults;
  // One trigger period of 13 ms and a millisecond to spare, so the held rows came out up to the
  // moment of the stop.
  EXPECT_LT(stopped - TimeOf(rig, rig.Rows() - 1), 14'000'000) << "the other's last rows";
  EXPECT_EQ(PoseOf(rig, rig.Rows() - 10, 1).GetStatus(), 0);
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 216816\n");

  rig.Do({Start});
  // Plugged in only after Start has returned, so the run begins without the camera and takes it in
  // later.
  rig.cameras[0].isUnplugged = false;
  rig.AwaitRows(40);
  EXPECT_TRUE(IsSeenByBoth(rig, rig.Rows() - 1));
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 216816\n");
}

TEST(Measurement, EndsInOrderWhenACameraIsLostMeanwhile) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}});
  rig.AwaitRows(40);
  rig.cameras[1].isUnplugged = true;  // so that its answer is waited for
  // Puts the loss right into the stop: it waits until the first camera has the command, makes it
  // leave, and only then lets the second one answer. Declared after the rig, the thread is joined
  // before the rig is destroyed.
  const std::jthread loss([&] {
    while (rig.cameras[0].diary.Get(sim::Stop).empty()) SleepMilliseconds(1);
    rig.cameras[0].saysGoodbye = true;
    while (rig.cameras[0].isConnected) SleepMilliseconds(1);
    rig.cameras[1].isUnplugged = false;
  });
  rig.Do({Stop, Start});
  EXPECT_EQ(rig.core.GetStateName(), "MEASURING") << rig.faults;
  rig.AwaitRows(40);
  EXPECT_EQ(PoseOf(rig, rig.Rows() - 1, 1).GetStatus(), 0);
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 210400:210406\n");
}

// The other one has used up the time for which silent devices are waited for, and even the room for the rows.
TEST(Measurement, AShortSilenceAfterALongStopOfAnotherDeviceCostsNothing) {
  // The pointer to member picks the way in which the camera falls silent, cut off from the network
  // or too busy to answer, each with its own length of the other device's stop.
  for (const auto& [silence, stop_ms] :
       {std::pair{&sim::Camera::isUnplugged, 7600}, std::pair{&sim::Camera::isBusy, 14500}}) {
    MirelRig rig(twoCameras);
    rig.Measure({.cameras = {"MRL-1", "MRL-2"}, .withSimulatedDevice = true});
    rig.AwaitRows(40);
    rig.slowDevice->stop_ms = stop_ms;
    const std::jthread network([&] {
      // The silence begins 100 ms before the slow device has stopped and lasts 1100 ms beyond
      // that, so it covers the moment when the cameras' turn comes.
      SleepMilliseconds(stop_ms - 100);
      rig.cameras[0].*silence = true;
      SleepMilliseconds(1200);
      rig.cameras[0].*silence = false;
    });
    rig.Do({Stop});
    EXPECT_EQ(rig.core.GetStateName(), "ARMED");
    rig.slowDevice->stop_ms = 0;
    rig.Do({Start});
    rig.AwaitRows(40);
    EXPECT_TRUE(IsSeenByBoth(rig, rig.Rows() - 1));
    EXPECT_EQ(rig.faults, "");
  }
}

TEST(Measurement, ACameraThatIsLostInALongStopOfAnotherDeviceTakesPartInTheNextRun) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}, .withSimulatedDevice = true});
  rig.AwaitRows(40);
  rig.slowDevice->stop_ms = 7600;
  const std::jthread network([&] {
    // Away from 5 s to 9.5 s, while the other device stops until 7.6 s: the camera is missing
    // before its turn comes and for almost two seconds after.
    SleepMilliseconds(5000);
    rig.cameras[0].isUnplugged = true;
    SleepMilliseconds(4500);
    rig.cameras[0].isUnplugged = false;
  });
  rig.Do({Stop, Start});
  const std::int64_t started = Now();
  // The time has to be checked as well, since the last row of the old run may also have been seen
  // by both.
  rig.Until([&] { return TimeOf(rig, rig.Rows() - 1) > started && IsSeenByBoth(rig, rig.Rows() - 1); });
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 216816\n");
}

TEST(Measurement, ACameraHasItsTimeFromWhenTheNetworkHasBroughtItTheCommand) {
  MirelRig rig(Identities{{0}});
  rig.Measure({.cameras = {"MRL-1"}});
  rig.AwaitRows(40);
  rig.cameras[0].isUnplugged = true;
  SleepMilliseconds(10);
  const std::jthread network([&] {
    SleepMilliseconds(1000);
    // Busy before it is plugged in, so that the command meets a camera that cannot answer yet.
    // From sending, the answer takes about 4.7 s, from delivery 3.7 s, and only the latter may
    // count against the camera.
    rig.cameras[0].isBusy = true;
    rig.cameras[0].isUnplugged = false;
    SleepMilliseconds(3700);
    rig.cameras[0].isBusy = false;
  });
  rig.Do({Stop});
  EXPECT_EQ(rig.core.GetStateName(), "ARMED");
  EXPECT_EQ(rig.faults, "");
}

// While another one takes long to stop, it is idle: the network is not asked then whether it is there.
TEST(Measurement, AnOutageBetweenTheCommandsOfAStopCostsNoCamera) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}});
  rig.AwaitRows(40);
  rig.cameras[0].isBusy = true;
  const std::jthread network([&] {
    while (rig.cameras[1].diary.Get(sim::Stop).empty()) SleepMilliseconds(1);
    SleepMilliseconds(700);
    rig.cameras[1].isUnplugged = true;
    SleepMilliseconds(2000);
    rig.cameras[0].isBusy = false;
    SleepMilliseconds(900);
    rig.cameras[1].isUnplugged = false;
  });
  rig.Do({Stop, Start});
  rig.AwaitRows(40);
  EXPECT_TRUE(IsSeenByBoth(rig, rig.Rows() - 1));
  EXPECT_EQ(rig.faults, "");
}

TEST(Measurement, BeginsWithACameraThatTheNetworkHasLostForSeconds) {
  MirelRig rig(twoCameras);
  const auto loseCamera = [&] {
    SleepMilliseconds(300);  // so that all that it has said is acknowledged
    rig.cameras[0].isUnplugged = true;
    SleepMilliseconds(10);
    // The returned thread is joined when its owner goes out of scope. The block below therefore
    // ends with the camera back in place, before it is lost a second time.
    return std::jthread([&] {
      SleepMilliseconds(5000);
      rig.cameras[0].isUnplugged = false;
    });
  };
  {
    const std::jthread network = loseCamera();
    rig.Initialise(MirelSetup{.cameras = {"MRL-1", "MRL-2"}}.Document());
    EXPECT_EQ(rig.core.GetStateName(), "READY") << rig.faults;
  }
  const std::jthread network = loseCamera();
  rig.Do({Arm});
  EXPECT_EQ(rig.core.GetStateName(), "ARMED") << rig.faults;
}

TEST(Measurement, TakesACameraBackThatWasAwayAfterTheLastOne) {
  MirelRig rig(twoCameras);
  const std::string document = MirelSetup{.cameras = {"MRL-1", "MRL-2"}}.Document();
  rig.Initialise(document);
  rig.cameras[0].isOff = true;
  rig.Until([&] { return !rig.cameras[0].isConnected; });
  rig.cameras[0].isOff = false;
  // Back again, the camera is turned away because the settings are already in force; giving them
  // once more is what takes it in.
  rig.Until([&] { return Contains(rig.cameras[0].diary.Get(sim::Accept).back().Text(0), "216010"); });
  rig.Initialise(document);
  EXPECT_EQ(rig.core.GetStateName(), "READY") << rig.faults;
}

TEST(Measurement, GoesOnWhenACameraSendsAllButDiagnostics) {
  MirelRig rig(twoCameras);
  rig.cameras[1].sendsDiagnostics = false;
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}, .cameraPeriod_us = 2000});
  rig.AwaitRows(100);
  rig.cameras[1].sendsDiagnostics = true;
  rig.Until([&] { return rig.recorder->values[-50000].size() > 20; });
  EXPECT_EQ(rig.faults, "");
}

TEST(Measurement, WhatIsNoNumberIsInvalid) {
  MirelRig rig(twoCameras);
  rig.Measure({.cameras = {"MRL-1", "MRL-2"}});
  for (const double error : {std::numeric_limits<double>::quiet_NaN(), std::numeric_limits<double>::infinity()}) {
    rig.AwaitRows(20);
    rig.cameras[0].error = error;
    rig.AwaitRows(20);
    rig.cameras[0].error = 0;
  }
  rig.AwaitRows(20);

  for (const auto& [channel, rows] : rig.recorder->values) {
    SCOPED_TRACE("channel " + std::to_string(channel));
    // Everything that comes from the first camera: its two measuring channels and its diagnostic
    // ones, which end before -50121, where those of the second begin.
    const bool isSpoiled = channel == 1 || channel == 2 || (channel <= -50000 && channel > -50121);
    int invalid = 0;
    for (const auto& value : rows) {
      const auto* pose = ValueAs<ZValue6D>(value.get());
      // Of a pose, one matrix element is looked at too; channels of another type give a null
      // pointer and pass on their value alone.
      const bool isFinite = std::isfinite(value->GetValue()) && (!pose || std::isfinite(pose->data()[10]));
      EXPECT_TRUE(isFinite || value->GetStatus() == ZValue::invalid) << value->GetStatus();
      invalid += value->GetStatus() == ZValue::invalid;
    }
    // Works in both directions: the spoiled channels must have invalid rows, and the others must
    // have none.
    EXPECT_EQ(invalid > 0, isSpoiled);
    EXPECT_EQ(rows.back()->GetStatus(), 0);
  }
}

TEST(Measurement, NothingOfOneThatFailedComesOutInTheNext) {
  MirelRig rig;
  // At 500 us forty triggers fall into one camera cycle of 20 ms, so many are pending when the run
  // fails, and those are what might come out later.
  rig.Measure({.triggerPeriod_us = 500});
  rig.AwaitRows(10);
  rig.cameras[0].cyclesToSkip = 1000000;
  // With a single camera there is no other to go on with, so its loss is an error of the device
  // and not an ignored fault.
  rig.Until([&] { return rig.core.IsInError(); });
  EXPECT_TRUE(Contains(rig.faults, "ZCoreDeviceFaultEvent 216000:1264203:1264106:1264205:205301:1270000"))
      << rig.faults;

  rig.faults.clear();
  rig.Until([watch = ZStopwatch()] { return watch.GetElapsedMilliseconds() > 50; });
  rig.cameras[0].cyclesToSkip = 0;
  const std::size_t first = rig.Rows();
  const std::int64_t resumed = Now();
  rig.core.Resume();
  rig.Do({Arm, Start});
  rig.AwaitRows(10);
  EXPECT_GT(TimeOf(rig, first), resumed);
  EXPECT_EQ(rig.faults, "");
}

TEST(Measurement, StaysInStepWithAnotherDeviceAfterAFailureWithinACycle) {
  MirelRig rig;
  rig.Measure({.withSimulatedDevice = true});
  for (const int channel : {1, MirelSetup::simulatedChannel}) {
    rig.AwaitRows(5);
    // Refusing a value of one device and then of the other breaks off a cycle at two different
    // places, where one device may have handed over its values and the other not.
    rig.recorder->refusesOnce = channel;
    rig.Until([&] { return rig.core.IsInError(); });
    rig.core.Resume();
    ASSERT_EQ(rig.core.GetStateName(), "READY") << rig.faults;
    rig.Do({Arm, Start});
    rig.AwaitRows(5);
    // Equal timestamps show that both devices count on together after the failure; a leftover
    // cycle in one would shift it by one.
    EXPECT_EQ(rig.recorder->values[0].back()->GetTimestamp(),
              rig.recorder->values[MirelSetup::simulatedChannel].back()->GetTimestamp());
  }
  for (std::size_t row = 1; row < rig.Rows(); ++row)
    EXPECT_GT(TimeOf(rig, row), TimeOf(rig, row - 1)) << "a cycle came twice";
}

TEST(Measurement, BeginsWithNoCycleThatTheLastRunHasLeft) {
  MirelRig rig;
  rig.Measure({.triggerPeriod_us = 5000, .withSimulatedDevice = true});
  rig.AwaitRows(20);
  rig.Do({Stop});
  rig.Until([&] { return !rig.core.IsCycleAvailable(); });
  // Makes sure that the case is real: the core has no complete cycle left, yet the cameras' device
  // still holds one that must not open the next run.
  ASSERT_TRUE(rig.device->IsCycleAvailable(0));
  const std::size_t first = rig.Rows();
  const std::int64_t started = Now();
  rig.Do({Start});
  rig.AwaitRows(1);
  EXPECT_GT(TimeOf(rig, first), started);
}

TEST(Measurement, DoesNotBeginWithACameraThatRefusesOrDoesNotAnswer) {
  MirelRig rig;
  rig.Initialise(MirelSetup().Document());
  rig.cameras[0].refuses = sim::Start;
  // The refusal of sim::Start already shows when arming, before a run has been asked for.
  rig.Do({Arm});
  EXPECT_TRUE(Contains(rig.faults, "216406:216802:216814:210400:210402:17000:17004:210403:213501:216819:213502:999"))
      << rig.faults;

  rig.core.Resume();
  ASSERT_EQ(rig.core.GetStateName(), "READY");
  rig.cameras[0].isMute = true;
  rig.Do({Arm});
  EXPECT_TRUE(Contains(rig.faults, "216406:216802:216816")) << rig.faults;

  // One that is in error is resumed on the way back.
  rig.cameras[0].isMute = false;
  rig.cameras[0].Say(sim::StateChange, peers::U16(4));
  rig.cameras[0].Say(sim::CameraGetLifetick);
  // The answer to the lifetick, which was sent after the state change, tells that the server has
  // got that far and knows of the error.
  rig.Until([&] { return !rig.cameras[0].diary.Get(sim::ServerLifetick).empty(); });
  rig.core.Resume();
  EXPECT_EQ(rig.core.GetStateName(), "IDLE");
  EXPECT_EQ(rig.cameras[0].diary.Get(sim::Resume).size(), 1u);
}

TEST(Measurement, RunNumbersWrapToOne) {
  EXPECT_EQ(ZMirelInputDevice::GetNextMeasurementRun(65534), 65535);
  EXPECT_EQ(ZMirelInputDevice::GetNextMeasurementRun(65535), 1);
}

}  // namespace
