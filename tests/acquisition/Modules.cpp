/*
 * Starts the acquisition module, and no other, for these tests.
 */
#include "acquisition/Module.h"

void StartTestedModules() { StartModules({&acquisitionModule}); }
