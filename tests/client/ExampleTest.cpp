#include <csignal>
#include <sstream>

#include "foundation/Stopwatch.h"
#include "platform/Processes.h"
#include "server/ServerRig.h"
#include "support/TemporaryFolder.h"

// What newcomers start first, in a process of its own.
TEST(Example, PrintsEveryCycleUntilItIsInterrupted) {
  ServerRig server;
  const support::TemporaryFolder folder;
  platform::Process measure, guest;
  const auto start = [&](const std::string& output, platform::Process& process) {
    const std::string command = "exec " MEASURE_PROGRAM " > " + output;
    ASSERT_FALSE(platform::StartProcess("sh", {"-c", command}, folder / "", process));
    const auto hasMeasured = [&] {
      const std::string lines = folder.Read(output);
      return std::count(lines.begin(), lines.end(), '\n') >= 50;
    };
    while (!hasMeasured() && platform::IsProcessRunning(process)) SleepMilliseconds(1);
  };
  start("output", measure);
  start("guest", guest);
  kill(measure.id, SIGINT);
  for (platform::Process* process : {&measure, &guest}) {
    ASSERT_TRUE(platform::WaitForProcess(*process, 10000));
    EXPECT_EQ(process->exitCode, 0);
  }
  EXPECT_EQ(server.GetStateName(), "READY");

  std::istringstream output(folder.Read("output"));
  int number = 0;
  for (std::string line; std::getline(output, line); ++number) {
    const std::string n = std::to_string(number), x = "(" + n + ".000, 0.000, 0.000";
    ASSERT_EQ(line, "  " + n + "  " + x + ")  " + x + "; 0.0 0.0 0.0)");
  }
  EXPECT_GE(number, 50);
}

TEST(Example, TellsOfAFullDisk) {
  ServerRig server;
  const support::TemporaryFolder folder;
  for (const auto& [output, exitCode, hint] :
       {std::tuple("/dev/full", 1, "cannot be written: No space left"), {">(head -n 1 >line)", 0, ""}}) {
    platform::Process measure;
    const std::string command = std::string("exec " MEASURE_PROGRAM " 2>messages > ") + output;
    ASSERT_FALSE(platform::StartProcess("bash", {"-c", command}, folder / "", measure));
    ASSERT_TRUE(platform::WaitForProcess(measure, 30000)) << output;
    EXPECT_EQ(measure.exitCode, exitCode) << folder.Read("messages");
    EXPECT_NE(folder.Read("messages").find(hint), std::string::npos) << folder.Read("messages");
    EXPECT_EQ(folder.Read("messages").find("Broken pipe"), std::string::npos);
  }
}
