/*
 * Hands StartModules the client module as the only module to start.
 */
#include "client/Module.h"

void StartTestedModules() { StartModules({&clientModule}); }
