/*
 * Starts the Ostra device module together with that of the client.
 */
#include "client/Module.h"
#include "ostra/device/Module.h"

void StartTestedModules() { StartModules({&ostraDeviceModule, &clientModule}); }
