/*
 * Lets a program crash in three ways inside a small installation built in a temporary folder, and
 * checks the memory dump, the log and the message that it leaves. The tools for dump and message
 * are shell scripts named in the settings; they write what they were given into files that the
 * test reads. Each round removes these files at its end, so that the next one cannot pass on old
 * results.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "archive/ArchiveXML.h"
#include "foundation/Stopwatch.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/Processes.h"
#include "support/TemporaryFolder.h"

namespace {

namespace fs = std::filesystem;

void WriteTool(const fs::path& path, const char* commands) {
  // The unnamed stream is closed at the end of this statement, so the script is complete before it
  // can be run.
  std::ofstream(path) << "#!/bin/sh\n" << commands;
  fs::permissions(path, fs::perms::owner_all);
}

std::string Read(const fs::path& path) {
  std::string text;
  EXPECT_FALSE(platform::ReadFile(path, text)) << path;
  return text;
}

}  // namespace

// Nobody reads the message before the folder is gone: a crashed server leaves its place to the next one all the same.
TEST(CrashHandler, LeavesMemoryLogAndMessage) {
  const support::TemporaryFolder folder;
  const fs::path root = folder / "", program = root / "bin" / "Tarn";
  for (const char* name : {"bin", "settings"}) fs::create_directory(root / name);
  // The copy is called Tarn, the name that the dump file and the message are expected to bear.
  fs::copy(platform::GetProgramDirectory() + "/crashing_program", program);
  fs::copy(platform::GetInstallationRoot() + "/settings/Keys.cfg", root / "settings");
  WriteTool(root / "dump", "echo memory > \"$2.$3\"\n");
  // Writes its arguments, each followed by a bar, to show.txt and then runs for as long as its own
  // script exists, like a message that nobody closes.
  WriteTool(root / "show", "printf '%s|' \"$@\" > \"$0.txt\"\nwhile [ -e \"$0\" ]; do sleep 0.1; done\n");
  std::ofstream(root / "settings" / "CrashHandler.cfg")
      << "memoryDump=" << (root / "dump").string() << "\nmessageBox=" << (root / "show").string() << "\n";
  setenv("DISPLAY", ":99", 1);

  // The exit codes are 128 plus the number of the signal: 139 for a segmentation fault (11), 134
  // for an abort (6).
  for (const auto& [way, exitCode] : {std::pair("fault", 139), {"exception", 134}, {"overflow", 139}}) {
    platform::Process crashing;
    ASSERT_FALSE(StartProcess(program, {way}, "/", crashing));
    // The message is still on show at this point, so the crashed program must end without waiting
    // for it.
    ASSERT_TRUE(WaitForProcess(crashing, 60'000)) << way;
    EXPECT_EQ(crashing.exitCode, exitCode) << way;
    EXPECT_EQ(Read(program.string() + ".dmp"), "memory\n");
    // The message tool runs on its own and may write its file only after the program has ended,
    // hence the wait for a text.
    for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 60'000 && folder.Read("show.txt").empty();) {
      SleepMilliseconds(1);
    }
    EXPECT_EQ(folder.Read("show.txt"),
              "-center|-title|Tarn - Error|A fatal program error occurred.\nTarn will now exit.|");

    const auto entries = platform::ListDirectory(root / "bin");
    // The program, its dump and the log; the log is expected first in the listing.
    ASSERT_EQ(entries.size(), 3u) << way;
    EXPECT_TRUE(entries[0].name.starts_with("crashDump 20") && entries[0].name.ends_with(".log")) << entries[0].name;
    ZArchiveXML log(root / "bin" / entries[0].name);
    std::string application;
    EXPECT_EQ(log.Open(true) | log.ReadObject("Application", application), 0);
    EXPECT_EQ(application, "Tarn 3.0");
    for (const std::string& file : {"bin/" + entries[0].name, std::string("bin/Tarn.dmp"), std::string("show.txt")}) {
      fs::remove(root / file);
    }
  }
}
