#include "services/ferry/FerryService.h"
#include "services/ferry/Module.h"

int main(int argumentCount, char** arguments) {
  StartModules({&ferryModule});
  return CFerryService().Main(argumentCount, arguments);
}
