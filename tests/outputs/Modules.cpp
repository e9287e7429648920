#include "acquisition/Module.h"
#include "outputs/Module.h"

void StartTestedModules() { StartModules({&acquisitionModule, &outputsModule}); }
