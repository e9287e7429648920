#include <cstdio>
#include <string>

#include "apps/plumb/Application.h"
#include "apps/plumb/Module.h"
#include "archive/ErrorCatalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"

namespace {

int Fail(const std::string& reason) {
  std::fprintf(stderr, "%s\n", reason.c_str());
  return 1;
}

// Into the current folder: every error of the program, and a message for each that starts a failure.
int WriteErrorFiles() {
  ZErrorHandler& errors = GetErrorHandler();
  if (WriteXml(GetErrorMap(), "PlumbErrorCodes.lmx")) return Fail(errors.GetRootErrorText());
  errors.BuildMessageMap();
  return errors.SaveMessageMap() ? 0 : Fail("ErrorMap.csv cannot be written.");
}

}  // namespace

// Plumb [-d | profile]
int main(int argumentCount, char** arguments) {
  StartModules({&plumbModule});
  const std::string argument = argumentCount == 2 ? arguments[1] : "../settings/plumb_ui.xml";
  if (argument == "-d") return WriteErrorFiles();
  return gui::Run(std::make_unique<plumb::ZPlumbApp>(argument), argumentCount, arguments);
}
