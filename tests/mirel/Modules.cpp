/*
 * Starts the acquisition and device modules that the tests run on.
 */
#include "acquisition/Module.h"
#include "mirel/device/Module.h"

void StartTestedModules() { StartModules({&acquisitionModule, &mirelDeviceModule}); }
