/*
 * Starts devicesModule, the only module these tests ask for.
 */
#include "devices/Module.h"

void StartTestedModules() { StartModules({&devicesModule}); }
