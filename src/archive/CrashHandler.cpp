#include "archive/CrashHandler.h"

#include <cstdio>
#include <cstdlib>
#include <limits>

#include "archive/LoggerDump.h"
#include "foundation/BuildTime.h"
#include "foundation/Fields.h"
#include "foundation/NanosecondTime.h"
#include "foundation/codecs/Keys.h"
#include "platform/Crashes.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/Processes.h"

namespace {

constexpr unsigned patience_s = 30;  // with a dump that may hang on a broken heap

struct Tools {
  std::string memoryDump, messageBox;
} tools;

void Start(const std::string& tool, const std::vector<std::string>& arguments, platform::Process& process) {
  if (tool.empty() || !StartProcess(tool, arguments, {}, process)) return;
  std::fprintf(stderr, "%s could not be started!\n", tool.c_str());
}

bool HasDisplay() { return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"); }

// The message stays on the screen until somebody has read it. The program does not wait for that: it still holds what
// it needs when it is started again, such as ports.
void ShowMessage() {
  if (crashTexts.caption.empty() || crashTexts.message.empty() || !HasDisplay()) return;
  platform::Process showing;
  Start(tools.messageBox, {"-center", "-title", crashTexts.caption, crashTexts.message}, showing);
}

void TopLevelExceptionFilter() {
  platform::LimitLifetime(patience_s);
  if (crashRecorder) {
    crashRecorder();
    std::fprintf(stderr, "%s\n", crashTexts.message.c_str());
    return ShowMessage();
  }
  const std::string dump = platform::GetProgramPath() + ".dmp", process = std::to_string(platform::AllowInspection());
  platform::Process dumping;
  std::fprintf(stderr, "Creating userdump: %s %s\n", process.c_str(), dump.c_str());
  Start(tools.memoryDump, {"-o", dump, process}, dumping);
  ShowMessage();

  platform::LimitLifetime(0);  // a large memory takes its time
  WaitForProcess(dumping, std::numeric_limits<std::int64_t>::max());
  (void)platform::MoveOver(dump + "." + process, dump);
  platform::LimitLifetime(patience_s);
  const std::string log = platform::GetProgramDirectory() + FormatLocalTime("/crashDump %Y%m%d-%H%M.log");
  if (WriteBinary(log, crashTexts.application, GetBuildStamp())) {
    std::fprintf(stderr, "%s cannot be written.\n", log.c_str());
  }
}

}  // namespace

void InstallExceptionFilter() {
  // A crashed program had better read no settings any more.
  GetKeys();
  std::string settings;
  (void)platform::ReadFile(platform::GetInstallationRoot() + "/settings/CrashHandler.cfg", settings);
  tools = {FindValue(settings, "memoryDump"), FindValue(settings, "messageBox")};
  platform::SetCrashHandler(TopLevelExceptionFilter);
  platform::ProtectCrashHandler();
}
