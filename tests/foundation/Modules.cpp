/*
 * Starts the foundation module, and no other, for the tests.
 */
#include "foundation/Module.h"

void StartTestedModules() { StartModules({&foundationModule}); }
