/*
 * Starts the session module, and no other, for these tests.
 */
#include "apps/plumb/session/Module.h"

void StartTestedModules() { StartModules({&plumbSessionModule}); }
