/*
 * Starts acquisition and server for the tests linked with it.
 */
#include "acquisition/Module.h"
#include "server/Module.h"

void StartTestedModules() { StartModules({&acquisitionModule, &serverModule}); }
