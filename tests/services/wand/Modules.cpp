/*
 * Starts the modules under test, here the wand module alone.
 */
#include "services/wand/Module.h"

void StartTestedModules() { StartModules({&wandModule}); }
