/*
 * Starts the modules first, then writes the error file when the sole argument is -d; otherwise
 * runs the GUI with that argument as profile path.
 */
#include <string>

#include "apps/plumb/Application.h"
#include "apps/plumb/Module.h"
#include "archive/ErrorCatalogue.h"

// Plumb [-d | profile]
int main(int argumentCount, char** arguments) {
  StartModules({&plumbModule});
  const std::string argument = argumentCount == 2 ? arguments[1] : "../settings/plumb_ui.xml";
  if (argument == "-d") return WriteErrorFiles("PlumbErrorCodes.lmx");
  return gui::Run(std::make_unique<plumb::ZPlumbApp>(argument), argumentCount, arguments);
}
