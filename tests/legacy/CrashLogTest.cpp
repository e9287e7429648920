/*
 * Crashes child processes in three ways and reads the record each leaves in the log file. RecordOf
 * runs the crash as a death test, so the parent survives, checks the exit code and picks out the
 * newest record.
 */
#include "legacy/CrashLog.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "archive/CrashHandler.h"
#include "platform/Files.h"

namespace legacy {
namespace {

// Not inlined, so that its name appears in the stack trace. The sanitizers would step in ahead of
// the signal, and volatile keeps the compiler from reasoning about the null pointer.
__attribute__((noinline, no_sanitize("undefined", "address"))) void WriteNowhere() {
  int* volatile nowhere = nullptr;
  *nowhere = 1;
}

[[gnu::noinline]] void JumpNowhere() {
  void (*volatile nowhere)() = reinterpret_cast<void (*)()>(16);
  nowhere();
}

std::string RecordOf(void (*crash)(), int signal = SIGSEGV) {
  const auto run = [crash] {
    unsetenv("DISPLAY");
    unsetenv("WAYLAND_DISPLAY");
    ZInstallSEHTranslator("Error");
    InstallExceptionFilter();
    crash();
  };
  EXPECT_EXIT(run(), testing::ExitedWithCode(128 + signal), "A serious program error occurred");
  std::string log;
  EXPECT_FALSE(platform::ReadFile(ZCrashLog::GetLogPath(), log));
  // Records are appended, so the last rule of 94 dashes begins the newest one.
  return log.substr(log.rfind(std::string(94, '-')));
}

// One test: there is one log for this program.
TEST(CrashLog, TellsWhatHappenedWhereAndBeginsAnewWhenItIsLarge) {
  std::filesystem::remove(ZCrashLog::GetOldLogPath());
  // Exactly 1000000 bytes are still accepted, and the first crash appends to them. That takes the
  // file over the limit, so the second crash moves it aside and begins a new one.
  ASSERT_FALSE(platform::ReplaceFile(ZCrashLog::GetLogPath(), std::string(1'000'000, '\n')));

  const std::string record = RecordOf(WriteNowhere);
  EXPECT_FALSE(platform::IsFile(ZCrashLog::GetOldLogPath()));
  std::size_t place = 0;
  for (const char* part :
       {"-\nTIME OF CRASH : ", "\nLast error ",
        "\ntest_legacy caused an EXCEPTION_ACCESS_VIOLATION in module test_legacy at ", "::WriteNowhere()+",
        "CrashLogTest.cpp, line ", "\nEAX=", "  GS=0000\n", ") test_legacy, ", "::WriteNowhere()+", "::RecordOf()+"}) {
    // Each search starts where the previous part was found, so the order is checked too.
    ASSERT_NE(place = record.find(part, place), record.npos) << part << " is missing in\n" << record;
  }

  EXPECT_NE(RecordOf(JumpNowhere).find(" in module <UNKNOWN> at 0033:0000000000000010\nEAX="), record.npos);
  EXPECT_GT(std::filesystem::file_size(ZCrashLog::GetOldLogPath()), 1'000'000u);
  EXPECT_LT(std::filesystem::file_size(ZCrashLog::GetLogPath()), 10'000u);
  EXPECT_NE(RecordOf(std::abort, SIGABRT).find(" caused an Aborted in module "), record.npos);
}

}  // namespace
}  // namespace legacy
