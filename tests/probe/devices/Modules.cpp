/*
 * Starts the acquisition and probe device modules for the device tests.
 */
#include "acquisition/Module.h"
#include "probe/devices/Module.h"

void StartTestedModules() { StartModules({&acquisitionModule, &probeDevicesModule}); }
