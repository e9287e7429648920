/*
 * Hands StartModules the engine module alone, for these tests.
 */
#include "engine/Module.h"

void StartTestedModules() { StartModules({&engineModule}); }
