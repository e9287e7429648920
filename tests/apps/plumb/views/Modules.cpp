/*
 * Hands plumbContentModule to StartModules, as the single module these tests run.
 */
#include "apps/plumb/content/Module.h"

void StartTestedModules() { StartModules({&plumbContentModule}); }
