#pragma once

#include <string>

#include "platform/Faults.h"

namespace legacy {

// From now on a crash leaves a record in the crash log, shows the user that the program has to end, and ends it. It
// takes effect with InstallExceptionFilter, which gui::Run calls.
void ZInstallSEHTranslator(const std::string& caption);

// "crashdump.txt" in the program's folder: a record in plain text for each crash.
class ZCrashLog {
 public:
  static int WriteException(const platform::Fault& fault);  // always 0: there is nobody left to tell
  static void RotateIfLarge();
  static std::string GetLogPath();
  static std::string GetOldLogPath();

  static std::string DescribeFault(const platform::Fault& fault);
  static std::string DescribeRegisters(const platform::Fault& fault);
  static const char* ExceptionName(const platform::Fault& fault);  // null when it has none
};

}  // namespace legacy
