// Prints a log that one of the programs has left, as a text for people.

#include <cstdio>
#include <iostream>
#include <string>

#include "apps/plumb/Module.h"
#include "apps/tarn/Module.h"
#include "archive/LoggerDump.h"
#include "archive/Module.h"
#include "foundation/ErrorHandler.h"
#include "foundation/codecs/Keys.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "services/ferry/Module.h"
#include "services/wand/Module.h"

namespace {

int Fail(const std::string& reason) {
  std::fprintf(stderr, "%s\n", reason.c_str());
  return 1;
}

}  // namespace

int main(int argumentCount, char** arguments) {
  StartModules({&archiveModule});
  if (argumentCount != 2) return Fail("Usage: ReadLog FILE");
  const std::string path = arguments[1];
  std::string text;
  if (const std::error_code error = platform::ReadFile(platform::LocalPath(path), text)) {
    return Fail(path + " cannot be read: " + error.message());
  }
  if (!GetKeys()) return Fail(GetErrorHandler().GetRootErrorText());
  LoggerDump dump;
  if (!ReadBinary(text, dump)) return Fail(path + " is no log of these programs.");

  // The two services use some numbers twice.
  const Module& service = dump.application.starts_with("Ferry") ? ferryModule : wandModule;
  StartModules({&tarnModule, &plumbModule, &service});
  std::cout << "Application" << dump.application << "\nBuild" << dump.build << "\n";
  WriteEvents(std::cout, dump.log);
  return std::cout.flush() ? 0 : Fail("The log cannot be written.");
}
