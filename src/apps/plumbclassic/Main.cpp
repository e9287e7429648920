/*
 * Hands the program's module to the legacy start before the application is made, then lets
 * gui::Run take it over and give the exit code. A first argument names the settings file.
 */
#include "apps/plumbclassic/Application.h"
#include "apps/plumbclassic/content/Module.h"
#include "legacy/Module.h"

namespace classic {

extern const Catalogue treeViewCatalogue;
constinit const Module programModule{"plumbclassic", {&contentModule}, {&treeViewCatalogue}};

}  // namespace classic

// PlumbClassic [settings file]
int main(int argumentCount, char** arguments) {
  legacy::StartOlderProgram(classic::programModule);
  auto application = std::make_unique<classic::ZPlumbClassicApp>(argumentCount > 1 ? arguments[1] : "");
  return gui::Run(std::move(application), argumentCount, arguments);
}
