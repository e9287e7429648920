#include "PlumbProgram.h"
#include "peers/TarnClient.h"
#include "peers/tarn/PlayedTarn.h"

using namespace peers;
using namespace peers::texts;
using support::PressIn;

namespace {

// It sends the same rows again and again, as a server does.
class Watching : public testing::Test {
 protected:
  static std::string RunOf(const std::array<std::int64_t, 5>& markersOnPorts) {
    return Initialisation(OstraInput(CameraSettings("O1", markersOnPorts)));
  }

  void Measure(const std::vector<int>& statuses) {
    std::vector<std::string> positions, images;
    for (const int status : statuses) {
      positions.push_back(PointValue(1, 2, -3000, status));
      for (int sensor = 0; sensor < 3; ++sensor) {
        images.insert(images.end(), {ScalarValue(500), ScalarValue(3000), ScalarValue(0.9)});
      }
    }
    m_rows = {};
    m_rows = std::jthread([=, this](const std::stop_token& stop) {
      for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(100))) {
        tarn.SendRow(-2, images);
        tarn.SendRow(-1, positions);
      }
    });
  }
  void Pause() { m_rows = {}; }

  bool HasJoined(int times) {
    return support::Eventually([&] { return Count(tarn.GetRequests(), "group -6") == times; });
  }

  const support::WindowManager manager;
  PlayedTarn tarn;

 private:
  std::jthread m_rows;
};

}  // namespace

TEST_F(Watching, EveryViewFollowsTheMarkersOfEachRun) {
  const PlumbInstallation installation({{"ExpertView", 0}});
  Program plumb(installation.Command());
  ASSERT_TRUE(tarn.Admit({.run = RunOf({0, 0, 0, 2, 1})}) && HasJoined(1)) << plumb.GetOutput();
  EXPECT_TRUE(ShowsColours("rrr", discSize)) << "nothing has been seen yet";
  Measure({0, 80, 0});
  EXPECT_TRUE(ShowsColours("gog", discSize));
  Measure({0, 0, 120});
  EXPECT_TRUE(ShowsColours("ggr", discSize));

  Pause();
  tarn.EndRun();
  EXPECT_TRUE(ShowsColours("", discSize));
  tarn.Change({.run = RunOf({2, 0, 0, 0, 0})});
  ASSERT_TRUE(HasJoined(2)) << tarn.GetRequests();
  Measure({80, 0});
  EXPECT_TRUE(ShowsColours("og", discSize));

  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+e"));
  EXPECT_TRUE(ShowsColours("", cellSize));
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+p"));
  EXPECT_TRUE(ShowsColours("og", cellSize));
  Measure({0, 90});
  EXPECT_TRUE(ShowsColours("gr", cellSize));
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+q"));
  EXPECT_TRUE(ShowsColours("gggrrr", cellSize));
  Measure({0, 0});
  EXPECT_TRUE(ShowsColours("gggggg", cellSize));
  Pause();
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
  tarn.Send(ConfigurationChange(ostraDriver, Controller("B", "10.0.0.2")));
  EXPECT_TRUE(showsControllers(1));

  constexpr unsigned alarmEvent = 1308;
  tarn.Send(Frame(EventNotification, U16(alarmEvent) + I32(0) + Text(probeDriver) + Text("") + I32(130806) +
                                         Text("($SerialNumber=\"W-7\")")));
  EXPECT_TRUE(plumb.Says("Hardware alarm: Probe W-7 has a low V-in")) << plumb.GetOutput();
  EXPECT_TRUE(EndsWell(plumb));
}
