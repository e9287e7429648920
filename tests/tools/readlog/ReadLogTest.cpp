/*
 * Writes a binary log in the test's own process, lets the installed ReadLog print it, and compares
 * the text. A second test gives the reader arguments that are no log and expects a message and
 * exit code 1.
 */
#include <gtest/gtest.h>

#include "archive/LoggerDump.h"
#include "archive/Module.h"
#include "support/Program.h"

TEST(ReadLog, PrintsWhatAProgramHasLeft) {
  StartModules({&archiveModule});
  const support::TemporaryFolder folder;
  int camera = 0;
  // The reader is another process and knows nothing of these registrations, so the names it prints
  // must have travelled in the file.
  ZLogger::RegisterObjectName(&camera, "camera 4711");
  ZLogger::RegisterClassName(77, "ZThing");
  LogTrace(77, 3, &camera);
  LogEvent(EventType::RootError, 1240100, 77, 1);  // only Tarn knows its text
  ASSERT_EQ(WriteBinary(folder / "Tarn.log", "Tarn", "Jan  7 2009 12:33:03"), 0);

  Program reader(Installed("bin/ReadLog") + " " + folder / "Tarn.log");
  EXPECT_EQ(reader.GetExitCode(), 0);
  const std::string text = reader.GetOutput();
  // The comparison stops before the reference time, which differs from run to run.
  EXPECT_TRUE(text.starts_with("ApplicationTarn\nBuildJan  7 2009 12:33:03\n%% Reference time: ")) << text;
  EXPECT_NE(text.find("% Timing_point in_class ZThing at_point 3 for_object "), text.npos) << text;
  EXPECT_NE(text.find(" (camera 4711) in_thread "), text.npos) << text;
  EXPECT_NE(text.find("% Root_error TarnWinWorkerThread::Entry() Error "), text.npos) << text;
}

TEST(ReadLog, TellsOfWhatIsNoLog) {
  const support::TemporaryFolder folder;
  folder.Write("settings.xml", "<ZArchiveXML version=\"2.0\">\n<Application>Tarn</Application>\n</ZArchiveXML>\n");
  const struct {
    std::string argument, text;
  } cases[] = {{"", "Usage: ReadLog FILE\n"},
               {folder / "none", folder / "none" + " cannot be read: No such file or directory\n"},
               {folder / "settings.xml", folder / "settings.xml" + " is no log of these programs.\n"}};
  for (const auto& [argument, text] : cases) {
    Program reader(Installed("bin/ReadLog") + " " + argument);
    EXPECT_EQ(reader.GetExitCode(), 1) << argument;
    // Compared as a whole, so nothing may be printed besides the one message.
    EXPECT_EQ(reader.GetOutput(), text);
  }
}
