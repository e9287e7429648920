/*
 * Starts the core module alone for the core tests.
 */
#include "core/Module.h"

void StartTestedModules() { StartModules({&coreModule}); }
