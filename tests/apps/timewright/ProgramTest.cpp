/*
 * Operates the installed Timewright program as a user would, with keys sent to its windows, and
 * judges it by its output, its windows and the file config.dat. Each test has its own temporary
 * folder, which Command makes the program's working directory. Settings saved by one run are thus
 * found by the next run of the same test, but not by another test. A window manager runs as long
 * as the test does.
 */
#include <gtest/gtest.h>

#include "support/Screen.h"

using namespace support;

namespace {

constexpr char title[] = "Halden Led timing settings assistant";

struct Timewright : testing::Test {
  // The option -C makes env change into the folder before it starts the program, which is how
  // config.dat ends up there.
  std::string Command() const { return OnDisplay("env -C " + folder / "" + " " + Installed("bin/Timewright")); }
  static void EndsInOrder(Program& program) {
    // An exit code of 0 is not enough: an assertion message in the output fails the test as well.
    EXPECT_EQ(program.End(), 0) << program.GetOutput();
    EXPECT_EQ(program.GetOutput().find("Assertion"), std::string::npos) << program.GetOutput();
  }
  const TemporaryFolder folder;
  const WindowManager manager;
};

}  // namespace

TEST_F(Timewright, CalculatesByKeysAndRemembersWhatWasSaved) {
  Program first(Command());
  ASSERT_TRUE(first.Says("Aidor 1.8 initialised")) << first.GetOutput();
  // Until the window exists an empty Area is tested in its place, so the wait also covers the time
  // before it appears.
  EXPECT_TRUE(Eventually([] { return FindWindow(title).value_or(Area{}).x >= 50; }));
  ASSERT_TRUE(PressIn(title, "shift+Tab shift+Tab shift+Tab Up Up Up Tab space"));
  ASSERT_TRUE(first.Says("conflict-free")) << first.GetOutput();
  ASSERT_TRUE(PressIn(title, "alt+d"));
  ASSERT_TRUE(PressIn("Save default combobox values", "Return"));
  ASSERT_TRUE(first.Says("Changes are saved.")) << first.GetOutput();
  EndsInOrder(first);

  const std::string saved = folder.Read("config.dat");
  ASSERT_EQ(saved.size(), 328u);
  // The length is given because the bytes contain zeros, at which a plain literal would end. The
  // literal is split because the A of Arial is a hexadecimal digit and would otherwise be read as
  // part of the escape before it.
  EXPECT_EQ(saved.substr(36, 14), std::string("\1\0\0\0\0\0\x40\x40"
                                              "Arial\0",
                                              14));
  // Started in the same folder, the second run must announce the values that the first one
  // calculated and saved.
  Program second(Command());
  for (const char* line : {"Cycle Period set to 10640", "Marker Period set to 590", "Marker ON Period set to 565",
                           "Distance set to 3.00 m."}) {
    EXPECT_TRUE(second.Says(line)) << second.GetOutput();
  }
  ASSERT_TRUE(PressIn(title, "alt+x"));
  EXPECT_EQ(second.GetExitCode(), 0);
}

TEST_F(Timewright, TakesAnyFile) {
  // A saved file has 328 bytes; these have that length, one byte more or one less, and are filled
  // with a single value. The program must start and calculate with each of them.
  for (const std::string& bytes :
       {std::string(328, '\xFF'), std::string(329, '\x7F'), std::string(328, '\0'), std::string(327, '\1')}) {
    folder.Write("config.dat", bytes);
    Program program(Command());
    ASSERT_TRUE(program.Says("initialised")) << program.GetOutput();
    ASSERT_TRUE(PressIn(title, "shift+Tab shift+Tab space"));
    EXPECT_TRUE(
        Eventually([&] { return program.GetOutput().find("- - -") + 100 < program.GetOutput().rfind("- - -"); }));
    EndsInOrder(program);
  }
}

TEST_F(Timewright, TakesALargerFontAndTheRoomForIt) {
  {
    Program program(Command());
    ASSERT_TRUE(PressIn(title, "alt+f"));
    ASSERT_TRUE(PressIn("Choose font", "shift+Tab Return"));  // Select, which can be pressed since a font is selected
    ASSERT_TRUE(PressIn("Settings read notification", "Return"));
    ASSERT_TRUE(PressIn("Settings change notification", "Return"));
    EndsInOrder(program);
  }
  // The run above has ended, so its file is complete. It serves as a valid base in which a single
  // byte is changed.
  std::string saved = folder.Read("config.dat");
  // Byte 304 holds the font size. The window has to grow beyond a width of 700 for 16 as well as
  // for 60, yet its right edge may not pass 1280.
  for (const char points : {16, 60}) {
    saved[304] = points;
    folder.Write("config.dat", saved);
    Program program(Command());
    EXPECT_TRUE(Eventually([] {
      const Area window = FindWindow(title).value_or(Area{});
      return window.width > 700 && window.x + window.width <= 1280;
    })) << FindWindow(title).value_or(Area{});
    EndsInOrder(program);
  }
}

TEST_F(Timewright, EndsWhileAFontIsChosen) {
  Program program(Command());
  ASSERT_TRUE(PressIn(title, "alt+f"));
  ASSERT_TRUE(Eventually([] { return FindWindow("Choose font").has_value(); }));
  EndsInOrder(program);
  // Nothing was confirmed in the dialog, so ending the program must not have saved any settings.
  EXPECT_EQ(folder.Read("config.dat"), "");
}
