/*
 * Drives the installed settings dialog by key presses and checks what it prints, how it ends and
 * which port it leaves in the settings file. The fixture gives a test its own installation and
 * window manager. Simulated probes stand behind the names of ports in the installation's settings
 * folder, so trying a port needs no device.
 */
#include "peers/wand/Probe.h"
#include "support/Installation.h"
#include "support/Screen.h"

using namespace support;

namespace {

constexpr char title[] = "Wand COM Settings", settings[] = "settings/WPXcomSettings.xml";

struct ProbeSettings : testing::Test {
  std::string Command() const { return OnDisplay(installation / "bin/OstraProbeSettings"); }
  // The "<" after the number closes the match, so that port 5 is not found in a saved 55.
  bool IsSaved(const std::string& port) const {
    return installation.Read(settings).find("<ComPort>" + port + "<") != std::string::npos;
  }

  Installation installation{"OstraProbeSettings"};
  WindowManager manager;
};

}  // namespace

TEST_F(ProbeSettings, TriesPortsAndKeepsTheOneTriedLast) {
  const peers::Probe silent(installation / "settings/COM3", {.isSilent = true});
  const peers::Probe cut(installation / "settings/COM4", {.cutAnswers = 1});
  const peers::Probe good(installation / "settings/COM5", {.serialNumber = 12345});
  // A link without a target makes opening COM2 fail, which is another failure than a port that
  // opens but has no good answer.
  std::filesystem::create_symlink("nowhere", installation / "settings/COM2");
  Program dialog(Command());
  for (const auto& [port, box] : {std::pair{"2", "^Error"}, {"3", "^Error"}, {"4", "^Error"}, {"5", "^Success"}}) {
    ASSERT_TRUE(PressIn(title, std::string(port) + " Tab space"));
    ASSERT_TRUE(PressIn(box, "Return"));
    ASSERT_TRUE(Eventually([&] { return !FindWindow(box); }));
    // Goes back from the button to the field and selects its text, so that the next number
    // replaces the old one.
    ASSERT_TRUE(PressIn(title, "shift+Tab ctrl+a"));
  }
  // The 9 is typed but not tried, and must not displace the 5 in the file.
  ASSERT_TRUE(PressIn(title, "9 Escape"));
  EXPECT_EQ(dialog.GetExitCode(), 0);
  std::size_t place = 0;
  for (const char* text :
       {"Failed to Initialize COM port", "No Wand present", "No Wand present", "Found Wand WPX-12345"}) {
    // Searching on from the last match demands this order and two separate "No Wand present".
    place = dialog.GetOutput().find(text, place + 1);
    ASSERT_NE(place, std::string::npos) << dialog.GetOutput();
  }
  EXPECT_TRUE(IsSaved("5")) << installation.Read(settings);
}

TEST_F(ProbeSettings, SavesTheNumberAndLeavesADamagedFileAlone) {
  std::filesystem::remove(installation / settings);
  Program dialog(Command());
  // The field must drop the letter, which leaves 12, and Return saves it without a trial into a
  // file that has to be made anew.
  ASSERT_TRUE(PressIn(title, "1 x 2 Return"));
  EXPECT_EQ(dialog.GetExitCode(), 0);
  EXPECT_TRUE(IsSaved("12")) << installation.Read(settings);

  installation.Write(settings, "damaged");
  Program second(Command());
  EXPECT_TRUE(second.Says("Failed to open settings file C:\\ZCamera\\settings\\WPXcomSettings.xml"));
  EXPECT_EQ(second.End(), 0);
  EXPECT_EQ(installation.Read(settings), "damaged");
}
