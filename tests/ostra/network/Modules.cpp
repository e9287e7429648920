/*
 * Lets a test program start the network module by itself.
 */
#include "ostra/network/Module.h"

void StartTestedModules() { StartModules({&ostraNetworkModule}); }
