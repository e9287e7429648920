/*
 * Starts real children, mostly shells, and checks what they receive, how they end and what remains
 * of them. StartProcess returns an error code, so false means that the child runs, and fills the
 * Process that the waiting, asking and killing functions then take.
 */
#include "platform/Processes.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>

#include "support/TemporaryFolder.h"

using platform::Process;

namespace {

constexpr std::int64_t longEnough = 60'000;

// Gives the script's exit code, -1 if it could not be started, or -2 if it still runs after a
// minute. The "sh" after the script becomes $0, so the arguments begin at $1 and "$@" holds just
// them.
int RunScript(const std::string& script, const std::vector<std::string>& arguments = {},
              const std::string& folder = "") {
  std::vector<std::string> all{"-c", script, "sh"};
  all.insert(all.end(), arguments.begin(), arguments.end());
  Process process;
  if (platform::StartProcess("sh", all, folder, process)) return -1;
  return platform::WaitForProcess(process, longEnough) ? process.exitCode : -2;
}

}  // namespace

TEST(Processes, ArgumentsAreNeverInterpreted) {
  const support::TemporaryFolder folder;
  // printf repeats its format for each argument; the empty last one still shows, as the final bar.
  EXPECT_EQ(RunScript("printf '%s|' \"$@\" > out", {"a b", "$(touch hacked)", "\"", ""}, folder / ""), 0);
  EXPECT_EQ(folder.Read("out"), "a b|$(touch hacked)|\"||");
}

TEST(Processes, AChildInheritsNoFileAndNoSignalSettings) {
  // Opened without O_CLOEXEC, so a child would inherit it by default, as it would the ignored
  // signal.
  const int file = open("/dev/null", O_RDONLY);
  const auto handler = std::signal(SIGTERM, SIG_IGN);
  EXPECT_EQ(RunScript("test ! -e /proc/$$/fd/" + std::to_string(file)), 0);
  // Were SIGTERM still ignored, the shell would go on and exit with 0.
  EXPECT_EQ(RunScript("kill -TERM $$; exit 0"), 128 + SIGTERM);
  std::signal(SIGTERM, handler);
  close(file);
}

TEST(Processes, AKilledOneIsGone) {
  Process process;
  ASSERT_FALSE(platform::StartProcess("sleep", {"1000"}, "", process));
  const pid_t id = process.id;
  EXPECT_TRUE(platform::IsProcessRunning(process));
  EXPECT_FALSE(platform::WaitForProcess(process, 10));
  platform::KillProcess(process);
  // Signal 0 only asks whether the process exists. A zombie still would, so -1 shows that it was
  // collected as well.
  EXPECT_EQ(kill(id, 0), -1);
  EXPECT_FALSE(platform::IsProcessRunning(process));
  platform::KillProcess(process);
}

TEST(Processes, AnAbandonedOneGoesOnAndLeavesNoTrace) {
  const support::TemporaryFolder folder;
  // The child blocks on the pipe until the test writes to it, so it surely outlives its Process
  // object.
  ASSERT_EQ(mkfifo((folder / "go").c_str(), 0600), 0);
  pid_t id = 0;
  {
    Process process;
    ASSERT_FALSE(platform::StartProcess("sh", {"-c", "read line < go"}, folder / "", process));
    id = process.id;
  }
  EXPECT_EQ(kill(id, 0), 0);
  // Lets the child end. The loop below is left only when the child has been collected, since kill
  // finds a zombie too.
  folder.Write("go", "on\n");
  while (kill(id, 0) == 0) EXPECT_EQ(RunScript("exit 0"), 0);
}

TEST(Processes, SaysWhatCannotBeStarted) {
  Process process;
  EXPECT_EQ(platform::StartProcess("./missing", {}, "", process), std::errc::no_such_file_or_directory);
  // The program exists, so the error is that of the folder.
  EXPECT_EQ(platform::StartProcess("true", {}, "/missing", process), std::errc::no_such_file_or_directory);
  EXPECT_FALSE(platform::IsProcessRunning(process));
}
