#include "system/TarnProgram.h"

#include <cctype>
#include <csignal>
#include <memory>

#include "foundation/Stopwatch.h"

namespace {

constexpr std::int64_t patience_ms = 30000;

// Only programs in this test's own network find it there, and no file tells others of it.
const std::string& GetDisplay() {
  static std::unique_ptr<Program> server;
  static std::string display;
  // Servers that start at the same moment write their keymaps to the same file. One that reads another's gives up.
  for (int attempt = 0; display.empty() && attempt < 20; ++attempt) {
    server = std::make_unique<Program>("Xvfb -displayfd 3 -nolisten unix -nolisten tcp 3>&1");
    const std::string output = server->Says("\n") ? server->GetOutput() : "";
    if (std::isdigit(output[0])) display = ":" + output.substr(0, output.find('\n'));
  }
  return display;
}

}  // namespace

Program::Program(const std::string& command) {
  const std::string line = "exec env " + command + " 2>&1";
  StartProcess("setpriv", {"--pdeathsig", "KILL", "sh", "-c", "exec >output; " + line}, m_folder / "", m_process);
}

Program::~Program() { KillProcess(m_process); }

bool Program::Says(const std::string& text) {
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < patience_ms; SleepMilliseconds(1)) {
    const bool isRunning = IsProcessRunning(m_process);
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

// Nothing outside the test's folder changes, and no service of the desktop is started. The sanitizer gives freed memory
// back as a program without it does, and knows the toolkit's leaks.
std::string OnDisplay(const std::string& command) {
  return "HOME=. XDG_RUNTIME_DIR=. DBUS_SESSION_BUS_ADDRESS=disabled: NO_AT_BRIDGE=1 "
         "ASAN_OPTIONS=quarantine_size_mb=0:thread_local_quarantine_size_kb=0 "
         "LSAN_OPTIONS=print_suppressions=0:suppressions=" TOOLKIT_LEAKS " DISPLAY=" + GetDisplay() + " " + command;
}

TarnProgram::TarnProgram() : Program(OnDisplay(TARN_PROGRAM)) {}
