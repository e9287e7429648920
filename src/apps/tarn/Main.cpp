#include <cstdio>
#include <string_view>

#include "apps/tarn/Application.h"
#include "apps/tarn/Module.h"
#include "archive/ErrorCatalogue.h"
#include "platform/SingleInstance.h"

// What needs no window comes before the toolkit, which ends the program where there is no display.
int main(int argumentCount, char** arguments) {
  StartModules({&tarnModule});
  if (argumentCount == 2 && std::string_view(arguments[1]) == "-d") return WriteErrorFiles("TarnWinErrorCodes.lmx");
  platform::SingleInstance instance("ZCamera Tarn");
  if (!instance) {
    std::puts("Tarn already runs on this machine.");
    return 0;
  }
  return gui::Run(std::make_unique<tarn::TarnWinApp>(instance), argumentCount, arguments);
}
