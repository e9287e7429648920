/*
 * Starts the wand module and those it builds on before the service exists, then returns the
 * service's exit code.
 */
#include "services/wand/Module.h"
#include "services/wand/WandService.h"

int main(int argumentCount, char** arguments) {
  StartModules({&wandModule});
  return WandService().Main(argumentCount, arguments);
}
