/*
 * Runs the installed Plumb as a program of its own on the test display and checks what becomes of
 * its profile through normal, damaged and interrupted sessions. After the first test, which has no
 * display, a test builds a PlumbInstallation with chosen keys, starts a Program from its command,
 * works the window by key presses and waits for windows or output. The profile is read back after
 * EndsWell, so that what the program saves on its way out is in it.
 */
#include "PlumbProgram.h"

using support::Area, support::Eventually, support::FindWindow, support::PressIn;

namespace {

Area AwaitWindow(const std::function<bool(const Area&)>& condition) {
  // The area outlives the polling, so a failure prints what the last poll found. If that was no
  // window, an empty Area is printed and returned, and the test goes on.
  std::optional<Area> area;
  EXPECT_TRUE(Eventually([&] { return (area = FindWindow(plumbTitle)) && condition(*area); })) << area.value_or(Area());
  return area.value_or(Area());
}

bool IsMaximized(const Area& window) { return window.width == 1280; }

}  // namespace

TEST(Plumb, WritesItsErrorsWithoutADisplay) {
  Program plumb("-u DISPLAY " + Installed("bin/Plumb") + " -d");
  EXPECT_EQ(plumb.GetExitCode(), 0) << plumb.GetOutput();
  EXPECT_GT(plumb.GetFolder().Read("PlumbErrorCodes.lmx").size(), 10000U);
  EXPECT_NE(plumb.GetFolder().Read("ErrorMap.csv").find("130806;0;Hardware alarm"), std::string::npos);
  // No file can be created in /proc, so the same call has to end with 1 there.
  EXPECT_EQ(Program("-C /proc " + Installed("bin/Plumb") + " -d").GetExitCode(), 1);
}

TEST(Plumb, ComesBackAsItWasLeft) {
  const support::WindowManager manager;
  const PlumbInstallation installation({{"MainFrameSimpleSizeX", 500}});
  // The profile gets a name other than the usual one, and the space in it needs the inner quotes.
  const std::string file = "settings/my own.xml", command = installation.Command("'../" + file + "'");
  std::filesystem::rename(installation / PlumbInstallation::profile, installation / file);
  const auto getExpert = [&] {
    return installation.GetValues({"MainFrameExpertPosX", "MainFrameExpertPosY", "MainFrameExpertSizeX",
                                   "MainFrameExpertSizeY", "ExpertIsMaximized"},
                                  file);
  };
  Area simple;
  {
    Program plumb(command);
    ASSERT_TRUE(PressIn(plumbTitle, "ctrl+q ctrl+t"));
    // The expert window is 1000 wide, so this is 972 across. The negative height lies above the
    // content, in the title bar.
    ASSERT_TRUE(support::ClickIn(plumbTitle, 1000 - 28, -10));  // the window manager's button that maximises
    AwaitWindow(IsMaximized);
    ASSERT_TRUE(PressIn(plumbTitle, "ctrl+e"));
    // The profile makes the simple window 500 wide, so a width under 520 tells it from the
    // maximised one.
    AwaitWindow([](const Area& window) { return window.width < 520; });
    support::Operate("getactivewindow windowmove 200 100");
    simple = AwaitWindow([](const Area& window) { return window.x >= 200; });
    ASSERT_TRUE(PressIn(plumbTitle, "alt+x"));
    ASSERT_TRUE(EndsWell(plumb, false));
  }
  EXPECT_EQ(installation.GetValues({"ExpertView", "ViewShown", "TreeShown", "OutputShown"}, file), "0 4 0 1");
  // Beside the flag 1 stand the place and size from before maximising. A width of 1280 here would
  // mean that the former size was lost.
  EXPECT_EQ(getExpert(), "12 9 1000 700 1");

  Program plumb(command);
  AwaitWindow([&](const Area& window) { return window == simple; });
  ASSERT_TRUE(PressIn(plumbTitle, "ctrl+e"));
  AwaitWindow(IsMaximized);
  ASSERT_TRUE(EndsWell(plumb));
  EXPECT_EQ(installation.GetValues({"ExpertView", "ViewShown", "TreeShown", "SecondarySashPosition"}, file),
            "1 4 0 300");
  // This run ended maximised too, and must not have put that size over the 1000 by 700.
  EXPECT_EQ(getExpert(), "12 9 1000 700 1");
  EXPECT_EQ(Count(plumb.GetOutput(), "Message:"), 0) << plumb.GetOutput();
}

TEST(Plumb, NoValueOfItsProfileLosesItsWindow) {
  const std::map<std::string, int> cases[] = {
      {{"ViewShown", 9}, {"MainFrameExpertSizeX", -5}, {"PrimarySashPosition", INT32_MIN}, {"TreeShown", -3}},
      {{"ViewShown", -1}, {"MainFrameExpertSizeY", INT32_MAX}, {"SecondarySashPosition", INT32_MAX}},
      {{"ExpertView", 2}, {"MainFrameSimplePosX", -2000000}, {"MainFrameSimpleSizeX", 2000001}}};
  for (const auto& keys : cases) {
    const PlumbInstallation installation(keys);
    Program plumb(installation.Command());
    AwaitWindow([](const Area& window) { return window.width >= 960 && window.height >= 700 && window.x < 100; });
    EXPECT_TRUE(EndsWell(plumb));
    // Both 9 and -1 come back as 1, the value that the third case, which leaves the key alone, has
    // as well.
    EXPECT_EQ(installation.GetValues({"ViewShown"}), "1");
  }
}

TEST(Plumb, SaysThatItsProfileIsMissingAndGoesOn) {
  const PlumbInstallation installation;
  std::filesystem::remove(installation / PlumbInstallation::profile);
  Program plumb(installation.Command());
  EXPECT_TRUE(plumb.Says("Error Codes: 61100:61101:1104")) << plumb.GetOutput();
  EXPECT_TRUE(Eventually([] { return FindWindow("^Plumb Error") && FindWindow(plumbTitle); }));
  EXPECT_TRUE(EndsWell(plumb)) << "also while the box is open";
  // The file was removed, so these values come from one that the program wrote anew.
  EXPECT_EQ(installation.GetValues({"HostIPAddress", "SimpleIsMaximized"}), "127.0.0.1 0");
}

TEST(Plumb, LeavesADamagedProfileAsItIsAndSaysSo) {
  const PlumbInstallation installation;
  installation.Write(PlumbInstallation::profile, "<ZArchiveXML><UIProf");
  Program plumb(installation.Command());
  EXPECT_TRUE(plumb.Says("Error Codes: 61100:61101:")) << plumb.GetOutput();
  EXPECT_TRUE(EndsWell(plumb));
  EXPECT_TRUE(plumb.Says("Error Codes: 61102:")) << plumb.GetOutput();
  EXPECT_EQ(installation.Read(PlumbInstallation::profile), "<ZArchiveXML><UIProf");
}

TEST(Plumb, SavesItsProfileWhenItsDisplayGoes) {
  const PlumbInstallation installation;
  Program plumb(installation.Command());
  ASSERT_TRUE(plumb.Says("Looking for Tarn")) << plumb.GetOutput();
  // With the display gone no key can be pressed, so EndsWell gets false, as it does after alt+x
  // above.
  GetDisplayServer().End();
  EXPECT_TRUE(EndsWell(plumb, false));
  EXPECT_EQ(installation.GetValues({"ViewShown"}), "1");
}
