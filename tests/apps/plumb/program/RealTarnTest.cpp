/*
 * Runs Plumb against the real server, Tarn, instead of a played one. The first test builds the
 * whole chain of simulated controller, server and measuring client, and waits for the output of
 * one link before it starts the next. The other two put Tarn into Plumb's own installation,
 * because there the server has to start Plumb or dump beside it. Progress is read from the
 * programs' output, from colours on the screen and from files.
 */
#include "PlumbProgram.h"
#include "support/CameraNetwork.h"

using support::Eventually, support::PressIn, support::PressServiceKeyIn;

namespace {

// It looks for Plumb, and writes its dumps, beside itself. Answers its command line.
std::string AddTarn(const PlumbInstallation& installation) {
  std::filesystem::copy(Installed("bin/Tarn"), installation / "bin");
  return OnDisplay(installation / "bin/Tarn");
}

}  // namespace

TEST(PlumbAndTarn, StartedDuringARunItShowsTheMarkersOfTheCamera) {
  const support::CameraNetwork network;
  const support::WindowManager manager;
  Program controller(Installed("bin/SimulatedController"));
  Program tarn("-C " + Installed("examples") + " " + OnDisplay(Installed("bin/Tarn")));  // there is the calibration
  ASSERT_TRUE(controller.Says("attached")) << tarn.GetOutput();
  Program client(Installed("bin/Measure") + " " + Installed("examples/RigidBody.xml"));
  ASSERT_TRUE(client.Says(")\n")) << client.GetOutput();

  // Plumb starts after the client has printed results, so it has to join a run that is already
  // going on.
  const PlumbInstallation installation({{"ExpertView", 0}});
  Program plumb(installation.Command());
  EXPECT_TRUE(plumb.Says("Ostra Camera OSC-SIM01 connected")) << plumb.GetOutput();
  EXPECT_TRUE(ShowsColours("gggg", discSize)) << plumb.GetOutput();
  // The expert view shows no coloured cells until ctrl+p. Waiting for none in between makes sure
  // that the cells found next belong to that key.
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+e") && ShowsColours("", cellSize) && PressIn(plumbTitle, "ctrl+p"));
  EXPECT_TRUE(ShowsColours("gggg", cellSize));
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+q"));
  // Four markers seen by three sensors give 4 * 3 = 12 cells.
  EXPECT_TRUE(ShowsColours("gggggggggggg", cellSize)) << "each of three sensors sees each marker";

  controller.End();
  EXPECT_TRUE(plumb.Says("Ostra Camera OSC-SIM01 disconnected")) << plumb.GetOutput();
  EXPECT_TRUE(EndsWell(plumb));
  EXPECT_EQ(Count(plumb.GetOutput(), "Message:"), 0) << plumb.GetOutput();
}

TEST(PlumbAndTarn, ADoubleClickOnTheServersIconStartsIt) {
  const support::WindowManager manager;
  const PlumbInstallation installation;
  Program tray(OnDisplay("trayer --edge top --align left --height 24"));
  Program tarn(AddTarn(installation));
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  constexpr std::uint32_t iconWithoutControllers = 0x6B7580;
  ASSERT_TRUE(
      support::ScreenShows([](const auto& screen) { return !screen.FindSpots(iconWithoutControllers).empty(); }));
  // The tray sits at the top left and is 24 high, so 10, 10 falls on its first icon. The wait
  // above makes sure that the icon is drawn before the click.
  ASSERT_TRUE(support::Operate("mousemove 10 10 click --repeat 2 --delay 20 1"));
  ASSERT_TRUE(tarn.Says("Log: Connected to Tarn on ")) << "it shares the server's output: " << tarn.GetOutput();
  ASSERT_TRUE(PressIn(plumbTitle, "alt+x"));
  // Tarn started this Plumb, so there is no Program to ask for its end. The value in the saved
  // profile shows it instead.
  EXPECT_TRUE(Eventually([&] { return installation.GetValues({"ViewShown"}) == "1"; }));
}

TEST(PlumbAndTarn, ItsHiddenKeysDumpBothLogsAndShutTheServerDown) {
  const support::WindowManager manager;
  const PlumbInstallation installation({{"ExpertView", 0}});
  Program tarn(AddTarn(installation));
  Program plumb(installation.Command());
  ASSERT_TRUE(plumb.Says("Connected to Tarn on ")) << plumb.GetOutput();

  ASSERT_TRUE(PressServiceKeyIn(plumbTitle, "Return") && PressIn("^Plumb$", "Return")) << plumb.GetOutput();
  EXPECT_TRUE(Eventually([&] {
    return std::filesystem::exists(installation / "bin/PlumbLogDump.log") &&
           std::filesystem::exists(installation / "bin/plumb_dump01.core");
  }));

  // The first connection was counted before the dump, so 2 means that Plumb has connected again.
  // The shutdown key needs that connection.
  ASSERT_TRUE(Eventually([&] { return Count(plumb.GetOutput(), "Connected to Tarn on ") == 2; })) << plumb.GetOutput();
  ASSERT_TRUE(PressServiceKeyIn(plumbTitle, "F3") && PressIn("^Shutdown Tarn$", "Return")) << plumb.GetOutput();
  EXPECT_TRUE(tarn.Says("A remote application has requested Tarn to shut down.")) << tarn.GetOutput();
  EXPECT_TRUE(EndsWell(plumb));
  // One message for the dump key and one for the shutdown key.
  EXPECT_EQ(Count(plumb.GetOutput(), "Message: You pressed"), 2) << plumb.GetOutput();
}
