/*
 * Runs Oriel: the older program's start gets the module first, then the application is made with
 * the arguments after the program's name, and gui::Run supplies the exit code.
 */
#include "apps/oriel/Application.h"
#include "legacy/Module.h"
#include "legacy/SocketFunctions.h"

namespace {
constinit const Module orielModule{"oriel", {&legacy::module}, {}, {&oriel::ZOrielUIProfile::descriptor}};
}

// Oriel [reference file, threshold in millimetres]
int main(int argumentCount, char** arguments) {
  legacy::StartOlderProgram(orielModule);
  legacy::printsReceiveBufferSize = true;
  auto application =
      std::make_unique<oriel::ZOrielApp>(std::vector<std::string>(arguments + 1, arguments + argumentCount));
  return gui::Run(std::move(application), argumentCount, arguments);
}
