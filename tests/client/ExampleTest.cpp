#include <csignal>
#include <sstream>

#include "platform/Processes.h"
#include "server/ServerRig.h"
#include "support/TemporaryFolder.h"

// What newcomers start first, in a process of its own.
TEST(Example, PrintsEveryCycleUntilItIsInterrupted) {
  ServerRig server;
  const support::TemporaryFolder folder;
  platform::Process measure;
  const std::string command = "exec " MEASURE_PROGRAM " > output";
  ASSERT_FALSE(platform::StartProcess("sh", {"-c", command}, folder / "", measure));
  const auto count = [&] {
    const std::string output = folder.Read("output");
    return std::count(output.begin(), output.end(), '\n');
  };
  while (count() < 50 && platform::IsProcessRunning(measure)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  kill(measure.id, SIGINT);
  ASSERT_TRUE(platform::WaitForProcess(measure, 10000));
  EXPECT_EQ(measure.exitCode, 0);
  EXPECT_EQ(server.GetStateName(), "READY");

  std::istringstream output(folder.Read("output"));
  int number = 0;
  for (std::string line; std::getline(output, line); ++number) {
    const std::string n = std::to_string(number), x = "(" + n + ".000, 0.000, 0.000";
    ASSERT_EQ(line, "  " + n + "  " + x + ")  " + x + "; 0.0 0.0 0.0)");
  }
  EXPECT_GE(number, 50);
}
