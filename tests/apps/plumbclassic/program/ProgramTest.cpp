/*
 * Drives the installed program as a user would, with mouse and keyboard, and judges it by its
 * output, the colours on the screen and the files it leaves. A test prepares an installation,
 * starts the program and waits for a line or a colour before it acts. The driver runs within the
 * test where its cycles or requests matter, and as a process of its own where it has to end and
 * return.
 */
#include <algorithm>
#include <atomic>
#include <csignal>

#include "ClassicProgram.h"

using support::ClickIn, support::Eventually, support::Operate, support::PressIn, support::PressServiceKeyIn;

namespace {

class PlumbClassic : public testing::Test {
 protected:
  const support::WindowManager manager;
};

// Of the editable fields, when they differ from what the controller has; in the order of reading.
std::vector<support::Area> AwaitYellowFields(std::size_t count) {
  std::vector<support::Area> fields;
  // The last list is kept even if the number is never reached, so callers check the size before
  // they index.
  support::ScreenShows([&](const auto& screen) { return (fields = screen.FindSpots(0xECE3A4, 20)).size() == count; });
  return fields;
}

bool TypeInto(const support::Area& field, const std::string& text) {
  // Home and shift+End select the old text, so that typing replaces it.
  return Operate("mousemove " + std::to_string(field.x + field.width / 2) + " " +
                 std::to_string(field.y + field.height / 2) + " click 1 key Home shift+End type " + text);
}

// The camera is the last line of the tree.
bool RenameCamera(const std::string& name) {
  return ClickIn(classicTitle, 250, 450) && PressIn(classicTitle, "End F2") && Operate("type " + name) &&
         Operate("key Return");
}

}  // namespace

TEST_F(PlumbClassic, MeasuresWithTheNamedFileAndWhatWasEdited) {
  // The driver's function refers to this flag, which is declared first and so outlives the driver.
  std::atomic<bool> isHidden = false;
  peers::Driver driver({.shape = [&](peers::Cycle& cycle) {
    if (isHidden) cycle.markers.back() = peers::Cycle::invisible;
  }});
  const ClassicInstallation installation("<ViewShown>2</ViewShown>");
  installation.Write("mine.lmx", installation.Read(installation.settings));
  // The named file now differs from the normal one in port 3, so the markers sent later show which
  // of them was read.
  installation.Replace("mine.lmx", "<cell3>4<", "<cell3>2<");
  Program classic(installation.Command(installation / "mine.lmx"));
  ASSERT_TRUE(classic.Says("] [Plumb] Connected to Tarn\n")) << classic.GetOutput();

  // Seven fields are yellow because the controller has not been given these settings yet; Init
  // clears them.
  const auto fields = AwaitYellowFields(7);
  ASSERT_EQ(fields.size(), 7u);
  ASSERT_TRUE(TypeInto(fields[1], "1") && TypeInto(fields[2], "200") && Click(Button::Init));
  ASSERT_TRUE(classic.Says("Port 1-4 modified: number of markers changed to 1")) << classic.GetOutput();
  const peers::CycleSettings sent(driver.GetRequests(271).back().body.substr(2));
  // 200 Hz makes 5000 microseconds. The two markers of port 3 and the new one of port 4 make 3.
  EXPECT_EQ(std::tuple(sent.things, sent.period_us, sent.markers), std::tuple(20u, 5000u, 3u));
  EXPECT_TRUE(AwaitYellowFields(0).empty());

  ASSERT_TRUE(Click(Button::Start) && Click(Tab::Positions));
  EXPECT_TRUE(ShowsColours("ggg", cellSize));
  isHidden = true;
  EXPECT_TRUE(ShowsColours("ggr", cellSize));
  ASSERT_TRUE(Click(Tab::Quality));
  // Three cells for each of the three markers; hiding the last one's position does not affect its
  // quality.
  EXPECT_TRUE(ShowsColours("ggggggggg", cellSize));
  ASSERT_TRUE(Click(Button::Stop));
  EXPECT_TRUE(ShowsColours("", cellSize));

  driver.Fail("77\xA7The camera is too warm.");
  ASSERT_TRUE(classic.Says("The camera is too warm.") && Click(Button::Acknowledge));
  // Idle was logged once on connecting, so the second time is the answer to the acknowledgement.
  ASSERT_TRUE(Eventually([&] { return Count(classic.GetOutput(), "state to 'Idle'") == 2; })) << classic.GetOutput();

  ASSERT_TRUE(PressIn(classicTitle, "alt+x"));
  EXPECT_TRUE(EndsWell(classic, false));
  EXPECT_TRUE(Eventually([&] { return driver.GetRequests(272).size() == 1; }));
  EXPECT_TRUE(installation.Holds("mine.lmx", "<CyclePeriod>5000<") && installation.Holds("mine.lmx", "<cell4>1<"));
  EXPECT_TRUE(installation.Holds(installation.profile, "<ViewShown>4<"));
}

TEST_F(PlumbClassic, CanBeReadInADarkTheme) {
  const peers::Driver driver;
  const ClassicInstallation installation("<ViewShown>2</ViewShown>");
  Program classic("GTK_THEME=Adwaita:dark " + installation.Command());
  const auto fields = AwaitYellowFields(7);
  ASSERT_EQ(fields.size(), 7u);
  EXPECT_TRUE(support::ScreenShows([&](const support::Screenshot& screen) {
    const auto hasBlackText = [&](const support::Area& field) {
      const int middle = field.y + field.height / 2;
      for (int x = field.x; x < field.x + field.width; ++x) {
        // One pure black pixel on the middle row is enough to show that the text has not taken a
        // light colour from the theme.
        if (screen.At(x, middle) == 0) return true;
      }
      return false;
    };
    return std::ranges::all_of(fields, hasBlackText);
  }));
  EXPECT_FALSE(support::Screenshot().FindSpots(0xE8EEF2).empty());  // the letters of the logo
}

TEST_F(PlumbClassic, FindsBackToADriverThatHasEndedAndKeepsNamesAndPlumbsKeys) {
  const std::string measuringDriver = Installed("bin/SimulatedDriver") + " --measuring";
  std::optional<Program> driver(measuringDriver);
  const ClassicInstallation installation("<ViewShown>3</ViewShown>");
  // Names that cannot be read must not keep the program from starting.
  installation.Write("settings/plumb_network.xml", "<damaged");
  {
    Program classic(installation.Command());
    ASSERT_TRUE(ShowsColours("gggg", cellSize)) << classic.GetOutput();
    // The driver already has this name, so it is refused with a box, which must be gone before the
    // next attempt.
    ASSERT_TRUE(RenameCamera("Tarn"));
    ASSERT_TRUE(classic.Says("'Tarn'|This name already exists. Choose a unique name.") && PressIn("^Error$", "Return"));
    ASSERT_TRUE(Eventually([] { return !support::FindWindow("^Error$"); }) && RenameCamera("left"));
    ASSERT_TRUE(Click(Tab::Properties) && ShowsColours("", cellSize) && Click(Tab::Positions));

    EXPECT_EQ(driver->End(), 0);
    EXPECT_TRUE(classic.Says("left disconnected from Controller-SIM01") && ShowsColours("", cellSize));
    driver.emplace(measuringDriver);
    EXPECT_TRUE(ShowsColours("gggg", cellSize)) << classic.GetOutput();
    EXPECT_TRUE(EndsWell(classic));
    EXPECT_TRUE(driver->Says("Client 1 has left."));
  }
  EXPECT_TRUE(installation.Holds(installation.profile, "<HostIPAddress>127.0.0.1<"));

  // The first run has ended, so the camera's name has to come from what that run saved.
  Program classic(installation.Command());
  ASSERT_TRUE(classic.Says("left changes state to 'Running-Stream'") && classic.Says("Connected to Tarn"));
  ASSERT_TRUE(PressServiceKeyIn(classicTitle, "F3") && PressIn("^Shutdown Tarn$", "Return"));
  EXPECT_EQ(driver->GetExitCode(), 0);
  EXPECT_TRUE(EndsWell(classic));
}

TEST_F(PlumbClassic, CopesWithAnyProfileAndSaysWhatIsMissing) {
  const peers::Driver driver({.isMeasuring = true});
  // A view that does not exist, a position that is no number and, below, a sash at the largest
  // 32-bit value must not stop the program.
  const ClassicInstallation installation(
      "<ViewShown>9</ViewShown><MainFramePosX>x</MainFramePosX><Command3DView>Oriel; true</Command3DView>");
  installation.Replace(installation.profile, "SashPosition>550", "SashPosition>2147483647");
  Program classic(installation.Command("nothing.lmx"));
  EXPECT_TRUE(
      classic.Says("[Plumb] WARNING : 'nothing.lmx' not found. Normal settings file '../settings/plumb_settings.lmx' "
                   "will be loaded instead."));
  ASSERT_TRUE(classic.Says("Connected to Tarn") && Click(Tab::Positions) && ShowsColours("gggg", cellSize));
  ASSERT_TRUE(ClickIn(classicTitle, 370, 130));
  // The message quotes the command with its semicolon, so the whole text is looked up as one path.
  EXPECT_TRUE(classic.Says("Message: Could not find path to 3D View: 'Oriel; true'."));
  EXPECT_TRUE(EndsWell(classic));  // while the box is open
}

TEST_F(PlumbClassic, EndsWithoutItsSettings) {
  const ClassicInstallation installation;
  std::filesystem::remove(installation / installation.settings);
  Program classic(installation.Command());
  EXPECT_TRUE(
      classic.Says("Message: [Plumb] WARNING : Could not load settings file: '../settings/plumb_settings.lmx\n"));
  ASSERT_TRUE(PressIn("^Error$", "Return"));
  EXPECT_EQ(classic.GetExitCode(), 1);
}

TEST_F(PlumbClassic, LeavesARecordOfACrash) {
  const ClassicInstallation installation;
  Program classic(installation.Command());
  // Without this wait the signal could arrive before the program is ready to record it.
  ASSERT_TRUE(classic.Says("Looking for Tarn"));
  kill(classic.GetId(), SIGSEGV);
  // This is the value a shell reports for a process that a signal has ended.
  EXPECT_EQ(classic.GetExitCode(), 128 + SIGSEGV);
  EXPECT_TRUE(installation.Holds("bin/crashdump.txt", "PlumbClassic caused an EXCEPTION_ACCESS_VIOLATION in module "));
  EXPECT_TRUE(classic.Says("A serious program error occurred."));
}
