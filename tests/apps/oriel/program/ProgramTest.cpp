/*
 * Starts the real program under a window manager and judges it by what the screen shows, by its
 * exit code and by the files it leaves. The markers come from a driver within the test, whose
 * cycles a callback shapes, or from the simulated driver as a process of its own. Most steps wait
 * for the screen to reach the expected state, so a change of input needs no pause after it.
 */
#include <atomic>
#include <csignal>

#include "OrielProgram.h"
#include "foundation/Stopwatch.h"

using support::Area, support::ClickIn, support::Eventually, support::PressIn;

namespace {

class Oriel : public testing::Test {
 protected:
  const support::WindowManager manager;
};

// The middles of the spots of a colour, in the order of reading, as they would lie on a canvas that is 800 high.
testing::AssertionResult ShowsSpots(const Area& canvas, std::uint32_t colour,
                                    const std::vector<std::pair<int, int>>& places) {
  std::vector<std::pair<int, int>> seen;
  // Allows one pixel of rounding in each direction. The comparison also fails when the numbers of
  // spots differ, so an empty list demands that there are none.
  const auto isNear = [](auto a, auto b) {
    return std::abs(a.first - b.first) <= 1 && std::abs(a.second - b.second) <= 1;
  };
  const bool shows = support::ScreenShows([&](const support::Screenshot& screen) {
    // The condition may run many times, and what is left at the end should be the last screen
    // alone, for the message.
    seen.clear();
    for (const Area& spot : screen.FindSpots(colour, 3)) {
      // Spots are measured from the middle of the height: on a canvas 700 high, one at 350 is
      // moved by (800 - 700) / 2 = 50 and counts as 400.
      seen.emplace_back(spot.x + spot.width / 2 - canvas.x,
                        spot.y + spot.height / 2 - canvas.y + (800 - canvas.height) / 2);
    }
    return std::ranges::equal(seen, places, isNear);
  });
  return shows ? testing::AssertionSuccess()
               : testing::AssertionFailure() << "it shows " << testing::PrintToString(seen);
}

}  // namespace

TEST_F(Oriel, ShowsEachMarkerInItsPlaceAndItsDeviationAndFindsBackToItsDriver) {
  // Both are changed by the test while the driver's callback reads them. They stand before the
  // driver, so they outlive it.
  std::atomic<double> height = 0;
  std::atomic<bool> isMute = false;
  const peers::DriverOptions options{
      .isMeasuring = true, .settings = {.markers = {0, 0, 0, 2, 0}}, .shape = [&](peers::Cycle& cycle) {
        cycle.markers = {{0, height, -3000}, {500, 400, -4000}};
        cycle.skipped = isMute;
      }};
  const OrielInstallation installation;
  // The reference is the place of the first marker at height 0, so that marker has no deviation
  // until it is moved.
  const std::string reference =
      installation.Write("reference", "<ZArchiveXML><InitialDynRef>[0; 0; -3000; 1]</InitialDynRef></ZArchiveXML>");
  Program oriel(installation.Command(reference + " 5"));
  const std::optional<Area> canvas = AwaitCanvas(false);
  ASSERT_TRUE(canvas && canvas->width == 1000) << oriel.GetOutput();

  std::optional<peers::Driver> driver(options);
  // In the order of reading, the second marker comes first, as it lies higher. The first one is at
  // {477, 399}.
  EXPECT_TRUE(ShowsSpots(*canvas, markerGreen, {{595, 352}, {477, 399}}));
  EXPECT_TRUE(ShowsSpots(*canvas, red, {}));
  // Takes the first marker away from its reference: it turns red and sinks from 399 to 450, while
  // its column stays 477.
  height = -900;
  EXPECT_TRUE(ShowsSpots(*canvas, red, {{477, 450}}));
  height = 0;
  isMute = true;
  EXPECT_TRUE(ShowsSpots(*canvas, markerGreen, {}));
  isMute = false;
  EXPECT_TRUE(ShowsSpots(*canvas, markerGreen, {{595, 352}, {477, 399}}));

  driver.reset();
  // Grey again, as before the first driver came. Without this wait, spots left from the old driver
  // could pass for those of the new one.
  ASSERT_TRUE(AwaitCanvas(false));
  driver.emplace(options);
  EXPECT_TRUE(ShowsSpots(*canvas, markerGreen, {{595, 352}, {477, 399}}));
  // The markers stay where they are, but the view changes, and with it their places on the canvas.
  ASSERT_TRUE(PressIn(orielTitle, "Return"));
  EXPECT_TRUE(ShowsSpots(*canvas, markerGreen, {{415, 357}, {522, 399}}));

  ASSERT_TRUE(ClickIn(orielTitle, 590, 18));
  // The click has already told the program to end, so it isn't asked again, and its exit code is
  // awaited.
  EXPECT_TRUE(EndsWell(oriel, false));
  EXPECT_TRUE(Eventually([&] { return driver->GetRequests(272).size() == 1; }));
  // The width that the canvas had above has been saved at the end.
  EXPECT_EQ(Count(installation.Read("settings/oriel_ui.xml"), "<MainFrameSizeX>1000<"), 1);
}

TEST_F(Oriel, IsStartedByPlumbClassicAndBothShowTheSameStream) {
  Program driver(Installed("bin/SimulatedDriver"));
  const ClassicInstallation installation("<ViewShown>3</ViewShown>");
  std::filesystem::copy(Installed("bin/Oriel"), installation / "bin");
  // Oriel's window is given its place beforehand, since both programs are read from the same
  // screen and neither may cover the spots of the other.
  installation.Write("settings/oriel_ui.xml",
                     "<ZArchiveXML><UIProfile classID=\"601\"><MainFramePosY>500</MainFramePosY>"
                     "<MainFrameSizeY>400</MainFrameSizeY></UIProfile></ZArchiveXML>");
  Program classic(installation.Command());
  ASSERT_TRUE(classic.Says("Connected to Tarn") && Click(Button::Init) && classic.Says("New device settings received"));
  ASSERT_TRUE(Click(Button::Start) && ShowsColours("gggg", cellSize) && ClickIn(classicTitle, 370, 130));

  const auto showsMarkers = [](bool shows) {
    // With true it waits for at least one spot, with false until there are none.
    return support::ScreenShows([=](const auto& screen) { return screen.FindSpots(markerGreen, 3).empty() != shows; });
  };
  EXPECT_TRUE(showsMarkers(true) && ShowsColours("gggg", cellSize)) << classic.GetOutput();
  ASSERT_TRUE(Click(Button::Stop));
  EXPECT_TRUE(ShowsColours("", cellSize) && PressIn(orielTitle, "space") && showsMarkers(false));
  ASSERT_TRUE(ClickIn(orielTitle, 590, 18));
  // Oriel has left while PlumbClassic is still running, which then has to end well by itself.
  EXPECT_TRUE(driver.Says("Client 2 has left."));
  EXPECT_TRUE(EndsWell(classic));
}

TEST_F(Oriel, AndPlumbClassicPaintAndObeyHoweverLongTheDriverTakes) {
  // The callback holds up each cycle by 20 ms, so a program that waited for the driver without end
  // would neither paint nor obey.
  const peers::Driver driver({.isMeasuring = true,
                              .settings = {.mode = 4},  // in which each cycle is asked for, and waited for
                              .shape = [](peers::Cycle&) { SleepMilliseconds(20); }});
  const OrielInstallation installation;
  Program oriel(installation.Command());
  EXPECT_TRUE(support::ScreenShows([](const auto& screen) { return !screen.FindSpots(markerGreen, 3).empty(); }));
  EXPECT_TRUE(EndsWell(oriel));

  const ClassicInstallation classicInstallation("<ViewShown>3</ViewShown>");
  Program classic(classicInstallation.Command());
  EXPECT_TRUE(ShowsColours("gggg", cellSize));
  EXPECT_TRUE(EndsWell(classic));
}

TEST_F(Oriel, DoesNotStartWithoutItsReference) {
  const OrielInstallation installation;
  Program oriel(installation.Command("nothing 5"));
  EXPECT_TRUE(oriel.Says("Message: Failed to load the Dynamic Reference file:|nothing - File not found."));
  // The message has to be dismissed before the program can end with its code.
  ASSERT_TRUE(PressIn("^Error$", "Return"));
  EXPECT_EQ(oriel.GetExitCode(), 1);
}

TEST_F(Oriel, EndsInOrderAtASignalAndLeavesARecordOfACrash) {
  const OrielInstallation installation;
  {
    Program oriel(installation.Command());
    ASSERT_TRUE(AwaitCanvas(false));
    EXPECT_TRUE(EndsWell(oriel));
  }
  Program oriel(installation.Command());
  ASSERT_TRUE(AwaitCanvas(false));
  kill(oriel.GetId(), SIGSEGV);
  // The code that a shell gives for a process killed by a signal: 128 + 11 = 139 on Linux.
  EXPECT_EQ(oriel.GetExitCode(), 128 + SIGSEGV);
  EXPECT_EQ(Count(installation.Read("bin/crashdump.txt"), "Oriel caused an EXCEPTION_ACCESS_VIOLATION in module "), 1);
}
