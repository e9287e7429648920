/*
 * Runs TarnSwitcher on harmless programs and checks that it ends one by name, waits for it, starts
 * the next and reports failures by its exit code. Where a test needs a running program, it copies
 * sleep or bash under a name with the test's process number and waits until it runs before it
 * starts the switcher.
 */
#include <unistd.h>

#include <filesystem>

#include "platform/RunningPrograms.h"
#include "support/Program.h"
#include "support/Screen.h"

namespace {

// Programs under names that nothing else on this machine has.
struct Switcher : testing::Test {
  // Programs are sought by file name, so a copy gives a common tool a name of its own. Answers the
  // path, ready for a command line.
  std::string Copy(const char* program, const std::string& name) {
    std::filesystem::copy_file(program, folder / name);
    return folder / name;
  }
  const support::TemporaryFolder folder;
  const std::string switcher = Installed("bin/TarnSwitcher") + " ", mark = std::to_string(getpid());
};

}  // namespace

TEST_F(Switcher, EndsOneProgramAndStartsAnotherWithoutArguments) {
  Program old(Copy("/bin/sleep", "AProgramWithALongName" + mark) + " 100");
  // Without this wait the switcher could look before the program runs and find nothing to end. The
  // name is longer than the 15 characters Linux keeps as a process name.
  ASSERT_TRUE(support::Eventually([&] { return platform::FindRunningProgram("AProgramWithALongName" + mark); }));
  folder.Write("next", "#!/bin/sh\necho started with $# arguments\n");
  std::filesystem::permissions(folder / "next", std::filesystem::perms::owner_all);

  // Letter case, ".EXE" and the backslash differ from the real file names and must not matter. The
  // last argument ends in false, yet the switcher's own exit code stays 0.
  Program change(switcher + "aprogramwithalongname" + mark + ".EXE '" + folder / "" +
                 "\\Next.exe' 'echo extra; false'");
  EXPECT_EQ(change.GetExitCode(), 0);
  // 15 is SIGTERM, which sleep does not handle.
  EXPECT_EQ(old.GetExitCode(), 128 + 15);
  EXPECT_TRUE(support::Eventually([&] { return change.Says("started with 0 arguments"); }));
  EXPECT_TRUE(change.Says("extra"));
}

// As in an update: the new program has the name of the old one, which needs a while to end.
TEST_F(Switcher, WaitsForTheEndOfTheOldProgram) {
  const std::string name = "Updated" + mark;
  // "ready" is printed after the trap is set, so a signal sent once it has been read cannot hit
  // bash unprepared. The naps are short because bash runs a trap only when the command in the
  // foreground has ended.
  Program old(Copy("/bin/bash", name) +
              " -c 'trap \"sleep 1; exit 7\" TERM; echo ready; while true; do sleep 0.1; done'");
  ASSERT_TRUE(old.Says("ready"));
  const support::TemporaryFolder update;
  update.Write(name, "#!/bin/sh\necho the new one\n");
  std::filesystem::permissions(update / name, std::filesystem::perms::owner_all);

  Program change(switcher + name + " " + update / name);
  EXPECT_EQ(change.GetExitCode(), 0);
  // 7 comes from the end of the trap, so the old program was given its second and not killed
  // meanwhile.
  EXPECT_EQ(old.GetExitCode(), 7);
  EXPECT_TRUE(support::Eventually([&] { return change.Says("the new one"); }));
}

TEST_F(Switcher, StartsNoProgramTwice) {
  Program running(Copy("/bin/sleep", "Running" + mark) + " 100");
  ASSERT_TRUE(support::Eventually([&] { return platform::FindRunningProgram("Running" + mark); }));
  // Nothing runs at /nowhere, and launching from there would fail with 2. Code 0 shows that the
  // file name alone was found among the running programs and the launch was left out, while the
  // further command still ran.
  Program change(switcher + "Nobody" + mark + " /nowhere/Running" + mark + " 'echo extra'");
  EXPECT_EQ(change.GetExitCode(), 0);
  EXPECT_EQ(change.GetOutput(), "extra\n");
  EXPECT_TRUE(running.IsRunning());
}

TEST_F(Switcher, TellsWhatWentWrong) {
  folder.Write("text", "no program");
  // A link to itself exists but cannot be resolved, which gives code 3 instead of 2.
  std::filesystem::create_symlink("loop", folder / "loop");
  const std::string nobody = "Nobody" + mark + " ";
  const struct {
    std::string arguments;
    int code;
    std::string text;
  } cases[] = {{nobody, 1, "Usage: TarnSwitcher <quitProgram.exe>"},
               {nobody + "b c d", 1, "Usage: "},
               {nobody + "/nowhere/none 'echo extra'", 2, "The specified file /nowhere/none could not be launched\n\n"},
               {nobody + folder / "text", 2, "The specified file "},
               {nobody + folder / "loop", 3, "Failed to execute "}};
  for (const auto& [arguments, code, text] : cases) {
    Program change(switcher + arguments);
    EXPECT_EQ(change.GetExitCode(), code) << arguments;
    EXPECT_TRUE(change.GetOutput().starts_with(text)) << change.GetOutput();
    // In the third case a further command is given, and it must not run after the failed launch.
    EXPECT_EQ(change.GetOutput().find("extra\n"), std::string::npos);
  }
}
