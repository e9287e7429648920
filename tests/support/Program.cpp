#include "support/Program.h"

#include <csignal>
#include <fstream>

#include "foundation/Stopwatch.h"

namespace {

constexpr std::int64_t patience_ms = 30000;

}  // namespace

Program::Program(const std::string& command) {
  const std::string line = "exec env " + command + " 2>&1";
  StartProcess("setpriv", {"--pdeathsig", "KILL", "sh", "-c", "exec >output; " + line}, m_folder / "", m_process);
}

Program::~Program() { KillProcess(m_process); }

bool Program::Says(const std::string& text) {
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < patience_ms; SleepMilliseconds(1)) {
    const bool isRunning = IsRunning();
    if (GetOutput().find(text) != std::string::npos) return true;
    if (!isRunning) break;
  }
  return false;
}

int Program::GetExitCode() { return WaitForProcess(m_process, patience_ms) ? m_process.exitCode : -1; }

int Program::End() {
  kill(m_process.id, SIGTERM);
  return GetExitCode();
}

double Program::GetProcessorSeconds() const {
  double nanoseconds = 0;
  for (const auto& thread : std::filesystem::directory_iterator("/proc/" + std::to_string(GetId()) + "/task")) {
    double one = 0;
    std::ifstream(thread.path() / "schedstat") >> one;
    nanoseconds += one;
  }
  return nanoseconds / 1e9;
}

std::string Installed(const std::string& path) { return ZCAMERA_ROOT "/" + path; }

// Only programs in this test's own network find it there, and no file tells others of it. Its number is that of its
// process, since display servers of one number that start at the same moment write their keymaps to the same file.
Program& GetDisplayServer() {
  static Program server("Xvfb :$$ -displayfd 3 -nolisten unix -nolisten tcp -noreset -fbdir . 3>&1");
  return server;
}

const std::string& GetDisplay() {
  static const std::string number = std::to_string(GetDisplayServer().GetId());
  static const std::string display = GetDisplayServer().Says(number + "\n") ? ":" + number : "";  // once it can be used
  return display;
}

// Nothing outside the test's folder changes, and no service of the desktop is started. The sanitizer gives freed memory
// back as a program without it does, and knows the toolkit's leaks.
std::string OnDisplay(const std::string& command) {
  return "HOME=. XDG_RUNTIME_DIR=. DBUS_SESSION_BUS_ADDRESS=disabled: NO_AT_BRIDGE=1 "
         "ASAN_OPTIONS=quarantine_size_mb=0:thread_local_quarantine_size_kb=0 "
         "LSAN_OPTIONS=print_suppressions=0:suppressions=" TOOLKIT_LEAKS " DISPLAY=" +
         GetDisplay() + " " + command;
}

TarnProgram::TarnProgram() : Program(OnDisplay(Installed("bin/Tarn"))) {}
