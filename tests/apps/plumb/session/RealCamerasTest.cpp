/*
 * Lets a session follow a server whose cameras are simulated, and holds what the session logs,
 * lists in its tree and keeps in its records against what those cameras do or another client
 * receives. The peers are changed step by step, and the tests wait for the session to show a
 * change before they make the next. The helpers bring both sides into plain lists that can be
 * compared with ==. Positions are compared in order, so cameras and markers must come in the same
 * order on both ways.
 */
#include <cmath>

#include "Watcher.h"
#include "ostra/device/Rig.h"

using namespace plumb;
using Lines = std::vector<std::string>;

namespace {

// "Controller CTL-SIM01: OSC-SIM01", in the order of their identities.
Lines ListControllers(const Watcher& plumb) {
  // Without a tree the list is empty, just as for a tree without controllers, so an empty list
  // alone does not prove that the session is still connected.
  Lines lines;
  if (const auto root = plumb.tree.GetCopy()) {
    for (const auto& controller : root->GetOstraControllers()) {
      // The reference stays valid because no further line is added until the cameras of this
      // controller have been appended.
      std::string& line = lines.emplace_back(controller.GetLabel() + ":");
      for (const auto& camera : controller.GetCameras()) line += " " + camera.GetDescription().identity;
    }
  }
  // Sorted, so that the order in which the devices came into the tree does not matter to a
  // comparison.
  std::ranges::sort(lines);
  return lines;
}

// The end is compared and not the whole line, as a line may have something in front of these
// words.
bool HearsAtTheEnd(const Watcher& plumb, const std::string& words) {
  return Eventually([&] {
    return std::ranges::any_of(plumb.GetLines(), [&](const std::string& line) { return line.ends_with(words); });
  });
}

using Position = std::pair<peers::Point, int>;  // and its status

std::vector<Position> PositionsOf(const OstraClient::Row& row) {
  std::vector<Position> positions;
  for (const auto& [point, status] : row) positions.emplace_back(point, status);
  return positions;
}

// Reads the first port of each camera, and appends marker by marker, so that the result lines up
// with the row that the other overload reads.
std::vector<Position> PositionsOf(const CameraRecords& cameras) {
  std::vector<Position> positions;
  for (const auto& camera : cameras) {
    for (const ZMarkerStatistics& marker : camera.GetPorts()[0].GetMarkers()) {
      const auto [x, y, z] = marker.GetPosition();
      positions.push_back({{x, y, z}, marker.GetPositionStatus()});
    }
  }
  return positions;
}

// No two positions are the same. The second camera sees its second marker in every other cycle only.
void NumberTheMarkers(int controller, peers::Cycle& cycle) {
  // Starts anew in each call: the first marker is at -2100 and the second at -2200. Controller 2
  // in cycle 4 thus has {4.25, 20, -2100} and {4.25, 20, -2200}, while in cycle 5 its second
  // marker is invisible.
  double height = -2000;
  for (peers::Point& marker : cycle.markers) marker = {cycle.number + 0.25, 10.0 * controller, height -= 100};
  if (controller == 2 && cycle.number % 2) cycle.markers[1] = peers::Cycle::invisible;
}

}  // namespace

TEST(RealCameras, ComeAndGoInTheLogAndInTheTree) {
  const support::CameraNetwork network;
  const TarnProgram tarn;
  const RunningSession plumb;
  ASSERT_TRUE(plumb.Hears("Tarn has gone from Unknown to Idle")) << tarn.GetOutput();
  const auto shows = [&](const Lines& lines) { return Eventually([&] { return ListControllers(plumb) == lines; }); };

  // Optional, so that the controllers can leave the network in the middle of the test.
  std::optional<peers::Controllers> controllers(std::in_place);
  EXPECT_TRUE(HearsAtTheEnd(plumb, "Ostra Controller CTL-SIM01 connected to the network"));
  EXPECT_TRUE(HearsAtTheEnd(plumb, "Ostra Camera OSC-SIM01 connected to Ostra Controller CTL-SIM01"));
  ASSERT_TRUE(shows({"Controller CTL-SIM01: OSC-SIM01"})) << testing::PrintToString(plumb.GetLines());

  // The camera goes while its controller stays, so the label remains in the tree with nothing
  // after its colon.
  controllers->With(1, [](peers::Controller& controller) { controller.ReportCamera(false); });
  EXPECT_TRUE(HearsAtTheEnd(plumb, "Ostra Camera OSC-SIM01 disconnected from Ostra Controller CTL-SIM01"));
  ASSERT_TRUE(shows({"Controller CTL-SIM01:"})) << testing::PrintToString(plumb.GetLines());

  controllers.reset();
  EXPECT_TRUE(HearsAtTheEnd(plumb, "Ostra Controller CTL-SIM01 disconnected from the network"));
  EXPECT_TRUE(shows({})) << testing::PrintToString(plumb.GetLines());
  // This tells a tree that lost its controllers from one that went with the connection, since both
  // give an empty list.
  EXPECT_EQ(plumb.Count("Disconnected from Tarn"), 0);
}

TEST(RealCameras, TheRecordsHoldThePositionsThatAnotherClientReceivesUntilAFault) {
  // There is no clock, so the test decides when a cycle is sent and can compare the session with
  // exactly one row at a time.
  OstraRig rig({.count = 2, .hasClock = false, .shape = NumberTheMarkers},
               {{"OSC-SIM01.grd", "NONE"}, {"OSC-SIM02.grd", "NONE"}});
  // A fatal failure in a helper only returns from that helper, so it is passed on here to end the
  // test.
  ASSERT_NO_FATAL_FAILURE(rig.client.Measure(OstraDocument{.cameras = {1, 2}}.Text(), {OstraPositions}));
  rig.client.PollUntil([&] { return rig.controllers.AreAllIn(peers::Controller::Stream); });
  // A reference, because the row count and the last row are read again after each further cycle.
  const auto& rows = rig.client.rows[OstraPositions];
  const auto measureOnce = [&] {
    rig.controllers.SendCycles(1);
    rig.client.WaitForRows(rows.size() + 1, OstraPositions);
  };

  const RunningSession plumb;
  // Cycles are sent until one arrives after the session has joined, as the earlier ones may pass
  // it by. A failure in the helper ends the loop at once instead of repeating for thirty seconds.
  ASSERT_TRUE(Eventually([&] { return measureOnce(), HasFailure() || plumb.Count(MeasurementCode::SensorsUpdated); }));
  ASSERT_TRUE(plumb.Hears(MeasurementCode::RecordsBuilt));
  int unseen = 0;
  for (int cycle = 0; cycle < 4; ++cycle) {
    ASSERT_NO_FATAL_FAILURE(measureOnce());
    const std::vector<Position> received = PositionsOf(rows.back());
    ASSERT_EQ(received.size(), 4u);
    // The result is not needed: the assertion below repeats the comparison and prints both lists
    // when they differ.
    Eventually([&] { return PositionsOf(plumb.records.GetCopy()) == received; });
    ASSERT_EQ(PositionsOf(plumb.records.GetCopy()), received);
    // The last position is the second marker of the second camera. Any four successive cycles have
    // two odd numbers, so it is unseen twice, whichever number comes first.
    unseen += received.back().second > positionStatus::missing;
  }
  EXPECT_EQ(unseen, 2);
  EXPECT_EQ(plumb.records.GetCopy().at(1).GetName(), "OSC-SIM02");
  EXPECT_EQ(plumb.Count(MeasurementCode::RecordsCleared), 0) << "every row has fitted";

  for (const int number : {1, 2}) rig.controllers.With(number, &peers::Controller::CloseLinks);
  ASSERT_TRUE(plumb.Hears("Tarn has gone from Measuring to Error")) << testing::PrintToString(plumb.GetLines());
  // Counts from the start of the session: the first building was for the run, the second follows
  // the fault.
  ASSERT_TRUE(plumb.Hears(MeasurementCode::RecordsBuilt, 2));
  EXPECT_FALSE(plumb.records.GetCopy().at(1).GetPorts()[0].GetMarkers()[0].HasPosition()) << "nobody sees it any more";
}

TEST(RealCameras, TheMirelExampleIsFollowed) {
  const TarnProgram tarn;
  const Program simulator(Installed("bin/SimulatedMirel"));
  const RunningSession plumb;
  ASSERT_TRUE(Eventually([&] {
    const auto root = plumb.tree.GetCopy();
    // The order of the conditions matters: there may be no tree yet, and the first controller is
    // read only once there is one.
    return root && root->GetMirelControllers().size() == 1 && root->GetMirelControllers()[0].GetCameras().size() == 1;
  })) << simulator.GetOutput()
      << tarn.GetOutput();
  const Program client(Installed("bin/Measure") + " " + Installed("examples/Mirel.xml"));
  ASSERT_TRUE(plumb.Hears(MeasurementCode::PositionsUpdated) && plumb.Hears(MeasurementCode::SensorsUpdated))
      << client.GetOutput();

  const CameraRecords cameras = plumb.records.GetCopy();
  ASSERT_EQ(GetMarkerCount(cameras), 3);
  // Refers into the copy above, which must therefore live as long as the pose is used.
  const ZValue6D& pose = cameras[0].GetPorts()[0].GetMarkerData()[0].GetPosition();
  // The distance from the axis is the same at every angle, for example 600 and 800 give 1000, so
  // the moment of the measurement does not matter.
  EXPECT_NEAR(std::hypot(pose.data()[12], pose.data()[13]), 1000, 0.01) << "the body goes round its circle";
}
