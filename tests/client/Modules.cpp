/*
 * Starts the acquisition, server and client modules for these tests.
 */
#include "acquisition/Module.h"
#include "client/Module.h"
#include "server/Module.h"

void StartTestedModules() { StartModules({&acquisitionModule, &serverModule, &clientModule}); }
