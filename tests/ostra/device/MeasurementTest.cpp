/*
 * Runs a real server against simulated controllers and checks the rows and events that reach the
 * client. The shape function of a test determines what the cameras send, so the expected values
 * can be computed from cycle, camera and marker. Measure initialises, subscribes and starts;
 * without a clock, SendCycles then provides the cycles, and the test waits for rows before it
 * reads them. Later tests add a Mirel camera through TwoLines, where a row needs a cycle of both
 * lines, and see what the loss or delay of one line does to the other.
 */
#include <atomic>

#include "mirel/Documents.h"
#include "ostra/calibration/GridMappingFunction.h"
#include "ostra/device/KaiserFilter.h"
#include "ostra/device/Rig.h"
#include "ostra/device/Timestamp.h"
#include "peers/mirel/Cameras.h"
#include "peers/mirel/SyncServer.h"

namespace {

using peers::Cycle;
using peers::Point;

// Marker m of a camera is at (cycle, camera, -2000 - m): a mix-up cannot hide.
void Number(int camera, Cycle& cycle) {
  for (std::size_t m = 0; m < cycle.markers.size(); ++m)
    cycle.markers[m] = {1.0 * cycle.number, 1.0 * camera, -2000.0 - m};
}

// Channel 0 of a row of group 0 is the time stamp.
std::int64_t TimeOf(const OstraClient::Row& row) { return ToNanoseconds(row[0].point[0]); }

}  // namespace

TEST(OstraDevice, EachCameraHasItsOwnCorrectionAndChannels) {
  const auto shape = [](int camera, Cycle& cycle) {
    Number(camera, cycle);
    // Two ways to have no position, in the same cycle: marker 1 is invisible for camera 1 and has
    // a NaN coordinate for camera 2. Both are expected as zeros with status 22222.
    if (cycle.number == 1) cycle.markers[1] = camera == 1 ? Cycle::invisible : Point{NAN, 0, -2000};
    for (int s = 0; s < 8; ++s) cycle.temperatures[s] = static_cast<float>(10 * camera + 1 + s);
  };
  // The maps add 1000 to x for camera 1 and 2000 for camera 2, so a swapped correction shows. The
  // file names also differ from the serial numbers, one by its case and one by a suffix.
  OstraRig rig({.count = 2, .hasClock = false, .shape = shape},
               {{"osc-sim01.grd", "LINEARMAP([1,0,0,1000])"}, {"OSC-SIM02_new.grd", "LINEARMAP([1,0,0,2000])"}});
  OstraClient& client = rig.client;

  // In one of the two orders, that of the document is not the one in which they have registered.
  for (int cycle = 0; const std::vector<int>& cameras : {std::vector{2, 1}, {1, 2}}) {
    client.rows.clear();
    client.Measure(OstraDocument{.cameras = cameras}.Text());
    rig.controllers.SendCycles(3);
    for (const int group : {0, -1, -2, -3}) client.WaitForRows(3, group);
    for (std::size_t row = 0; row < 3; ++row, ++cycle) {
      // Channels go by the order of the document, two markers to a camera. With cameras {2, 1}, k
      // = 3 is marker 1 of camera 1, in cycle 0 at (1000, 1, -2001). Group 0 has it one place
      // later, behind the time stamp.
      for (std::size_t k = 0; k < 4; ++k) {
        const int camera = cameras[k / 2];
        const bool isSeen = cycle != 1 || k % 2 == 0;
        const Point expected = isSeen ? Point{1000.0 * camera + cycle, 1.0 * camera, -2000.0 - k % 2} : Point{};
        for (const auto& value : {client.rows[0][row][1 + k], client.rows[-1][row][k]}) {
          EXPECT_EQ(value.point, expected);
          EXPECT_EQ(value.status, isSeen ? 0 : 22222);
        }
      }
    }
    for (int i = 0; i < 16; ++i) EXPECT_EQ(client.rows[-3][0].at(i).point[0], 10 * cameras[i / 8] + 1 + i % 8);
    const OstraClient::Row& sensors = client.rows[-2][0];
    // Nine values for each of the four markers, three to a sensor. Index 18 is thus where the
    // second camera begins, and 18 + 3 its middle sensor.
    ASSERT_EQ(sensors.size(), 4 * 9u);
    EXPECT_EQ(sensors[18 + 3].point[0], 100);  // the middle sensor, at the first marker of the second camera
    EXPECT_EQ(sensors[18 + 4].point[0], 2000);
    EXPECT_EQ(sensors[18 + 5].point[0], 1024 + 0.75 * cameras[1]);
    EXPECT_EQ(sensors[18 + 5].status, 1);

    ASSERT_EQ(client.ResultOf(client.tarn.QueueDescribe(&client)), 0);
    EXPECT_NE(client.document.find("<Identity>OSC-SIM02</Identity>"), std::string::npos);
    // The run is stopped and disarmed before the next round initialises the server with the other
    // order.
    ASSERT_EQ(client.ResultOf(client.run.QueueInputStop(&client)), 0);
    ASSERT_EQ(client.ResultOf(client.run.QueueInputDisarm(&client)), 0);
  }
  EXPECT_EQ(rig.tarn.End(), 0) << rig.tarn.GetOutput();
}

TEST(OstraDevice, GridsComeFromBothKindsOfFileAndDamagedOnesAreRefused) {
  // The grid shifts x by 0 at one node and by 2 at the next, 100 further on. A true x of 50 is
  // halfway, is shifted by 1 and measured as 51. At 120, beyond the last node, the shift continues
  // to 2.4, which gives 122.4.
  const std::string fields =
      "(LINEARMAP([100,0,0,0; 0,100,0,0; 0,0,100,-2050]) 2,2,2 0.01 [0,0,0; 2,0,0; 0,0,0; 2,0,0; 0,0,0; 2,0,0; 0,0,0; "
      "2,0,0])";
  std::string sealed;
  ASSERT_EQ(MakeSealingCodec().Encode(sealed, fields), 0);
  const auto shape = [](int, Cycle& cycle) { cycle.markers = {{51, 10, -2000}, {122.4, 10, -2000}, {200, 10, -2000}}; };
  // The same grid as plain text for camera 1 and sealed for camera 2, so both must correct alike.
  // The file of camera 3 breaks off after 17 characters of its sealed part.
  OstraRig rig({.count = 2, .shape = shape}, {{"OSC-SIM01.grd", "GRIDMAP" + fields},
                                              {"OSC-SIM02.vsg", "VSG" + sealed},
                                              {"OSC-SIM03.vsg", "VSG" + sealed.substr(0, 17)}});
  OstraClient& client = rig.client;
  EXPECT_TRUE(rig.tarn.Says("OSC-SIM02... done.\nLoading calibration model for camera OSC-SIM03... failed.\n"));
  client.PollUntil([&] { return client.CountEvents("OSC-SIM03.vsg") > 0; });

  // An optional, so that reset can take the third controller away while the other two stay.
  std::optional<peers::Controllers> third(peers::ControllerOptions{.first = 3});
  client.PollUntil([&] { return third->AreAllIn(peers::Controller::Idle); });
  EXPECT_EQ(client.Initialise(OstraDocument{.cameras = {1, 2, 3}}.Text()), 115012);
  third.reset();
  // The server may take a while to notice that the third controller has gone; until then
  // Initialise fails, resumes the server and is tried again.
  client.PollUntil([&] { return client.Initialise(OstraDocument{.cameras = {1, 2}}.Text()) == 0; });

  client.Measure(OstraDocument{.cameras = {1, 2}, .markers = 3}.Text());
  client.WaitForRows(1);
  // Inside the grid the status is 0. Status 80 marks a value corrected from beyond its edge, and
  // 90 one that is too far out and comes back as it was measured.
  const std::pair<double, int> expected[] = {{50, 0}, {120, 80}, {200, 90}};
  for (std::size_t k = 0; k < 6; ++k) {
    const auto& [x, status] = expected[k % 3];
    const OstraClient::Value& value = client.rows[0][0][1 + k];
    EXPECT_NEAR(value.point[0], x, 1e-4);
    EXPECT_EQ(value.status, status);
  }
}

TEST(OstraDevice, TimeStampsFollowTheTimingClockThroughABurst) {
  const auto shape = [](int camera, Cycle& cycle) {
    // Four disturbances. Cycles 10 and 40, with the largest time stamp and a foreign number, give
    // no row, so 898 of 900 remain. Cycle 20, one past twice the period, gives a row whose time
    // has status 32767. Cycle 30, with time stamp 0, gets a time one cycle earlier.
    Number(camera, cycle);
    if (cycle.number == 10) cycle.timeStamp = 0xFFFFFFFF;
    if (cycle.number == 20) cycle.timeStamp = 2 * 33333 + 1;
    if (cycle.number == 30) cycle.timeStamp = 0;
    if (cycle.number == 40) cycle.number = 20000;
  };
  OstraRig rig({.hasClock = false, .firstCycle = 65500, .shape = shape});
  rig.client.Measure(OstraDocument{.period_us = 33333}.Text(), {0});
  rig.controllers.SendCycles(900);
  rig.client.WaitForRows(898);

  const auto& rows = rig.client.rows[0];
  for (std::int64_t cycle = 0; const OstraClient::Row& row : rows) {
    // Cycle numbers have 16 bits: from 65500 on, the 36th step arrives at 0 again.
    const auto number = static_cast<std::uint16_t>(65500 + cycle);
    ASSERT_EQ(row[1].point[0], number);
    ASSERT_EQ(row[0].status, number == 20 ? 32767 : 0);
    if (number != 20) {
      // The clock has 72000 ticks a second, and 33333 us are 2399.976 of them, cut to 2399.
      // Counting with the nominal period would drift away from the tolerance of 1 ns at once.
      const std::int64_t ticks = (number == 30 ? cycle - 1 : cycle) * 2399;
      ASSERT_NEAR(TimeOf(row) - TimeOf(rows[0]), ticks * 1e9 / 72000, 1) << number;
    }
    // Steps over the cycles 10 and 40, which have no row.
    cycle += number == 9 || number == 39 ? 2 : 1;
  }
  EXPECT_NEAR(TimeOf(rows[0]) / 1e9, std::time(nullptr), 100);
}

TEST(OstraDevice, FiltersAndCarriesNothingOverToTheNextRun) {
  const auto shape = [](int, Cycle& cycle) {
    // A single 1 in cycle 15 makes the filter show its own coefficients. The jump to 500 comes
    // with cycle 40, the first of the second run, where any remainder of the zeros before it would
    // be seen.
    cycle.markers[0] = {cycle.number == 15 ? 1.0 : cycle.number >= 40 ? 500.0 : 0.0, 0, -2000};
    cycle.temperatures[0] = 20 + cycle.number / 100.0F;
  };
  OstraRig rig({.hasClock = false, .shape = shape});
  OstraClient& client = rig.client;
  const std::string document =
      OstraDocument{
          .period_us = 66666,
          .filtering = "<Passband_Hz>2</Passband_Hz><Stopband_Hz>4</Stopband_Hz><Attenuation_dB>40</Attenuation_dB>"}
          .Text();
  client.Measure(WithContent(document, "BufferSize", "2"));  // far less than the filter's lag
  rig.controllers.SendCycles(40);
  // The filter needs later cycles for a row, so the last ten of a run give none: 40 cycles make 30
  // rows, and the 15 of the second run make 5.
  client.WaitForRows(30);
  ASSERT_EQ(client.ResultOf(client.run.QueueInputStop(&client)), 0);
  ASSERT_EQ(client.ResultOf(client.run.QueueInputStart(&client)), 0);
  rig.controllers.SendCycles(15);
  for (const int group : {0, -1, -3}) client.WaitForRows(35, group);

  const ZKaiserFilter filter({1e6 / 66666, 2, 2, 40});
  EXPECT_NEAR(client.rows[0][15][1].point[0], 0.400637, 1e-6);
  for (int row = 0; row < 35; ++row) {
    // Row 30 is cycle 40, since the ten cycles left in the filter at the stop are dropped. Raw
    // positions and temperatures are expected in step with the filtered row: the 1 is in row 15 of
    // group -1, where the filtered value has its peak.
    const int cycle = row < 30 ? row : row + 10;
    EXPECT_NEAR(client.rows[0][row][1].point[0], row < 30 ? filter.GetCoefficient(row - 6) : 500, 1e-9) << row;
    EXPECT_EQ(client.rows[-1][row][0].point[0], row < 30 ? row == 15 : 500) << row;
    EXPECT_NEAR(client.rows[-3][row][0].point[0], 20 + cycle / 100.0, 1e-4) << row;
  }
}

TEST(OstraDevice, AWarmCameraWarnsAndAHotOneStops) {
  // Atomic, because the test changes it while the controllers shape their cycles.
  std::atomic<float> degrees = 45;
  const auto shape = [&](int camera, Cycle& cycle) {
    Number(camera, cycle);
    if (camera == 1) cycle.temperatures[3] = degrees;
  };
  OstraRig rig({.count = 2, .hasClock = false, .shape = shape}, {{"OSC-SIM01.grd", "NONE"}, {"OSC-SIM02.grd", "NONE"}});
  OstraClient& client = rig.client;
  client.Measure(WithContent(OstraDocument{.cameras = {2, 1}, .markers = 1}.Text(), "AlarmRefreshPeriod", "600000"),
                 {0});
  rig.controllers.SendCycles(200);
  client.WaitForRows(200);
  // The document names camera 2 first, so the warm camera 1 is in channel 2. Its status 40 must
  // not spread to the other camera.
  for (const OstraClient::Row& row : client.rows[0])
    ASSERT_EQ(std::pair(row[1].status, row[2].status), std::pair(0, 40));

  degrees = 60;
  rig.controllers.SendCycles(200);
  client.WaitFor(TarnState::Error);
  client.PollUntil([&] { return client.CountEvents(":115901") > 0; });
  EXPECT_EQ(client.CountEvents("Error code:130818\nString parameters:$Sensor=\"3\"$SerialNumber=\"OSC-SIM01\""), 1);
  EXPECT_EQ(client.CountEvents("Camera OSC-SIM01 is too hot"), 1);

  degrees = 30;
  ASSERT_EQ(client.ResultOf(client.tarn.QueueResume(&client)), 0);
  client.WaitFor(TarnState::Ready);
  // Old rows would satisfy WaitForRows at once and still carry status 40. The handle and its
  // subscriptions outlast the failure, so arming and starting is enough.
  client.rows.clear();
  client.ArmAndStart();
  rig.controllers.SendCycles(5);
  client.WaitForRows(5);
  for (const OstraClient::Row& row : client.rows[0])
    EXPECT_EQ(std::pair(row[1].status, row[2].status), std::pair(0, 0));
}

TEST(OstraDevice, ACycleWithOtherMarkersIsAFault) {
  OstraRig rig({.shape = [](int, Cycle& cycle) {
    // One marker remains where the document has two.
    if (cycle.number == 50) cycle.markers.pop_back();
  }});
  rig.client.Measure(OstraDocument{}.Text(), {0});
  rig.client.WaitFor(TarnState::Error);
  rig.client.PollUntil([&] { return rig.client.CountEvents(":115025") > 0; });
}

TEST(OstraDevice, MeasuresAgainAfterItsControllerWasSwitchedOffAndOn) {
  OstraRig rig({});
  OstraClient& client = rig.client;
  ASSERT_EQ(client.Initialise(OstraDocument{}.Text()), 0);
  rig.controllers.With(1, [](peers::Controller& controller) { controller.CloseLinks(); });
  // The document may be sent again once the controller is back in Idle after the loss of its
  // links.
  client.PollUntil([&] { return rig.controllers.AreAllIn(peers::Controller::Idle); });
  client.Measure(OstraDocument{}.Text(), {0});
  client.WaitForRows(3);
}

// One camera of each line. Every row needs a cycle of both.
struct TwoLines {
  static constexpr int period_us = 2000;

  // Runs after the members are made, so the Mirel camera and its sync server are there for the
  // driver to find.
  TwoLines() {
    rig.client.PollUntil([&] { return rig.client.CountEvents("device Z-Series Mirel driver") > 0; });
  }

  static std::string Document(int mirelPeriod_us = period_us) {
    const MirelSetup setup{.cameraPeriod_us = period_us, .triggerPeriod_us = mirelPeriod_us};
    const std::string device = "<InputDevice id='mirel'><Identity>Z-Series Mirel driver</Identity>";
    std::string text = OstraDocument{.markers = 1, .period_us = period_us}.Text();
    text = Replaced(WithContent(text, "BufferSize", "200"), "<Critical/>", "");
    return Replaced(text, "</Input>", device + setup.Settings() + "</InputDevice></Input>");
  }
  // The stopwatch starts when the lambda is made. Waiting through PollUntil instead of sleeping
  // lets the client go on receiving.
  void GoOnFor(int time_ms) {
    rig.client.PollUntil([watch = ZStopwatch(), time_ms] { return watch.GetElapsedMilliseconds() > time_ms; });
  }
  // Needs at least one row, because it looks at the last. A status other than 0 in the Ostra
  // channel tells that the rows go on without that line; another 100 prove that they do.
  void GoOnUntilOstraIsGivenUp() {
    rig.client.PollUntil([&] { return rig.client.rows[0].back()[1].status != 0; });
    rig.client.WaitForRows(rig.client.rows[0].size() + 100);
    EXPECT_EQ(rig.client.tarn.GetServerState(), TarnState::Measuring);
  }

  // Declared before the rig, whose lambdas read both: they exist before its controllers start and
  // until these have ended.
  std::atomic<bool> isGone = false;        // the controller
  std::atomic<int> initialisation_ms = 0;  // how long that takes the controller
  OstraRig rig{{.shape =
                    [&](int camera, Cycle& cycle) {
                      Number(camera, cycle);
                      cycle.skipped = isGone;
                    },
                .answer =
                    [&](peers::Controller&, const peers::Request& request) {
                      if (request.classId == 231) SleepMilliseconds(initialisation_ms);
                      return isGone.load();
                    }}};
  peers::mirel::SyncServer syncServer;
  peers::mirel::Cameras mirel{{{0}}};
};

TEST(OstraDevice, WaitsForALateMirelCameraAndCostsItNothingWhenItIsLostItself) {
  TwoLines lines;
  lines.rig.client.Measure(TwoLines::Document(), {0});
  lines.rig.client.WaitForRows(100);
  lines.mirel[0].isUnplugged = true;
  lines.GoOnFor(5000);
  lines.mirel[0].isUnplugged = false;
  // 5.5 s of cycles at 2 ms are 2750 rows. Those of the 5 s without the camera are included, as
  // the loop below finds consecutive Ostra cycles without a gap.
  lines.rig.client.WaitForRows(5'500'000 / TwoLines::period_us);
  const auto& rows = lines.rig.client.rows[0];
  for (std::size_t row = 1; row < rows.size(); ++row) {
    ASSERT_EQ(rows[row][1].status, 0);
    ASSERT_EQ(rows[row][1].point[0], rows[0][1].point[0] + static_cast<double>(row));
  }
  // Part of a code, so it covers 115030 to 115039.
  EXPECT_EQ(lines.rig.client.CountEvents("11503"), 0);

  lines.isGone = true;
  lines.GoOnUntilOstraIsGivenUp();
  EXPECT_EQ(lines.rig.client.CountEvents(":10319"), 1);
}

TEST(OstraDevice, FailsWhenTheOtherLineHasFewerCyclesForGood) {
  TwoLines lines;
  // One Mirel trigger in 2.5 s against 1250 Ostra cycles.
  lines.rig.client.Measure(TwoLines::Document(2'500'000), {0});
  lines.GoOnFor(15000);
  lines.rig.client.PollUntil([&] { return lines.rig.client.CountEvents(":115018") == 1; });
}

TEST(OstraDevice, AStopThatWaitsForALongSilentControllerCostsTheMirelCamerasNothing) {
  TwoLines lines;
  OstraClient& client = lines.rig.client;
  client.Measure(TwoLines::Document(), {0});
  client.WaitForRows(100);
  lines.isGone = true;
  lines.GoOnFor(100);  // what it has sent is acknowledged by then
  lines.rig.controllers.With(1, [](peers::Controller& controller) { controller.PullCable(); });
  lines.GoOnFor(7000);
  EXPECT_EQ(client.ResultOf(client.run.QueueInputStop(&client)), 0);
  EXPECT_EQ(client.ResultOf(client.run.QueueInputStart(&client)), 0);
  // The 7 s of silence alone are 3500 cycles.
  EXPECT_GT(client.rows[0].size(), 7000000U / TwoLines::period_us);  // with what they have measured meanwhile
  client.WaitForRows(client.rows[0].size() + 100);
}

TEST(OstraDevice, MirelCamerasMayLeaveWhileAControllerIsInitialised) {
  TwoLines lines;
  lines.initialisation_ms = 1000;
  // Half a second is in the middle of the initialisation, which takes at least one. The thread is
  // declared after the lines and joined before they are destroyed.
  const std::jthread network([&] {
    SleepMilliseconds(500);
    lines.mirel[0].isOff = true;
  });
  EXPECT_NE(lines.rig.client.Initialise(TwoLines::Document()), 0);
  // Without the Mirel camera in the document the server must work again.
  EXPECT_EQ(lines.rig.client.Initialise(OstraDocument{}.Text()), 0);
}
