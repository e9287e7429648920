/*
 * Shows Plumb a played server and checks that its views, tree and log follow what that server
 * sends. The fixture holds the window manager and the PlayedRun, while each test starts Plumb
 * itself and then admits it to the server. From there a test alternates: the server sends a cycle,
 * a state or an event, and the screen or the output is polled until it agrees. Cycles and state
 * changes leave their marks on later steps, so the steps cannot be reordered.
 */
#include "PlayedRun.h"
#include "peers/TarnClient.h"

using namespace peers;
using namespace peers::texts;
using support::PressIn;

namespace {

constexpr std::uint32_t grey = 0x808080;

// Both members exist before a test starts Plumb and outlive it, since the Program is a local of
// the test body.
class Watching : public testing::Test {
 protected:
  const support::WindowManager manager;
  PlayedRun tarn;
};

}  // namespace

TEST_F(Watching, EveryViewFollowsTheMarkersOfEachRun) {
  const PlumbInstallation installation({{"ExpertView", 0}});
  Program plumb(installation.Command());
  // The five numbers are markers for each port: 2 + 1 = 3, hence three grey discs before the first
  // cycle.
  ASSERT_TRUE(tarn.Admit(PlayedRun::With({0, 0, 0, 2, 1})) && tarn.IsJoined()) << plumb.GetOutput();
  EXPECT_TRUE(support::ScreenShows([](const auto& screen) { return screen.FindSpots(grey, discSize).size() == 3; }))
      << "nothing has come yet";
  // One status for each marker, in order: 0 shows as g, 80 as o, and 90 or 120 as r.
  tarn.Measure({0, 80, 0});
  EXPECT_TRUE(ShowsColours("gog", discSize));
  tarn.Measure({0, 0, 120});
  EXPECT_TRUE(ShowsColours("ggr", discSize));

  tarn.Pause();
  EXPECT_TRUE(ShowsColours("", discSize)) << "no more come, and nobody says why";
  tarn.Measure({0, 0, 0});
  EXPECT_TRUE(ShowsColours("ggg", discSize));
  tarn.Pause();
  tarn.EndRun();
  EXPECT_TRUE(ShowsColours("", discSize));
  tarn.Change(PlayedRun::With({2, 0, 0, 0, 0}));
  // Plumb has to join a second time before the two values for the new markers can fit.
  ASSERT_TRUE(tarn.IsJoined(2)) << tarn.GetRequests();
  tarn.Measure({80, 0});
  EXPECT_TRUE(ShowsColours("og", discSize));

  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+e"));
  EXPECT_TRUE(ShowsColours("", cellSize));
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+p"));
  EXPECT_TRUE(ShowsColours("og", cellSize));
  tarn.Measure({0, 90});
  EXPECT_TRUE(ShowsColours("gr", cellSize));
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+q"));
  // Three cells stand together for each marker: 0 gives ggg, then 90 gives rrr.
  EXPECT_TRUE(ShowsColours("gggrrr", cellSize));
  tarn.Measure({0, 0});
  EXPECT_TRUE(ShowsColours("gggggg", cellSize));
  tarn.Announce(PlayedRun::Armed);
  EXPECT_TRUE(ShowsColours("", cellSize)) << "also when a cycle still comes";
  tarn.Pause();
  EXPECT_TRUE(EndsWell(plumb));
}

TEST_F(Watching, TheTreeAndTheLogFollowDevicesAndAlarms) {
  constexpr std::uint32_t smartPort = 0xFFD84A;  // of which each controller has two
  const auto showsControllers = [&](std::size_t count) {
    return support::ScreenShows([&](const auto& screen) { return screen.FindSpots(smartPort, 9).size() == 2 * count; });
  };
  const PlumbInstallation installation;
  Program plumb(installation.Command());
  ASSERT_TRUE(tarn.Admit()) << plumb.GetOutput();
  EXPECT_TRUE(plumb.Says("Log: Corvex Plumb v3.1.31.46243\n") && plumb.Says("Log: Connected to Tarn on "));
  tarn.Send(ConfigurationChange(ostraDriver, Controller("A", "10.0.0.1", Camera("c")) + Controller("B", "10.0.0.2")));
  EXPECT_TRUE(showsControllers(2));
  // A notification lists what is there now, so A and its camera go by being left out.
  tarn.Send(ConfigurationChange(ostraDriver, Controller("B", "10.0.0.2")));
  EXPECT_TRUE(showsControllers(1));

  constexpr unsigned alarmEvent = 1308;
  // The message is put together field by field. The code 130806 picks the alarm's text, and the
  // serial number in the last field fills in W-7.
  tarn.Send(Frame(EventNotification, U16(alarmEvent) + I32(0) + Text(probeDriver) + Text("") + I32(130806) +
                                         Text("($SerialNumber=\"W-7\")")));
  EXPECT_TRUE(plumb.Says("Hardware alarm: Probe W-7 has a low V-in")) << plumb.GetOutput();
  EXPECT_TRUE(EndsWell(plumb));
}
