/*
 * Describes the program as a module: its name, the modules it builds on and its own catalogues.
 */
#include "apps/tarn/Module.h"

#include "acquisition/Module.h"
#include "archive/Module.h"
#include "mirel/device/Module.h"
#include "ostra/device/Module.h"
#include "outputs/Module.h"
#include "probe/devices/Module.h"
#include "probe/rl/Module.h"
#include "server/Module.h"

extern const Catalogue workerThreadCatalogue, observerCatalogue;

// With constinit the compiler ensures that this is ready before any dynamic initialisation; only
// addresses of the catalogues are needed.
constinit const Module tarnModule{"tarn",
                                  {&acquisitionModule, &mirelDeviceModule, &ostraDeviceModule, &probeDevicesModule,
                                   &probeRLModule, &serverModule, &outputsModule, &archiveModule},
                                  {&workerThreadCatalogue, &observerCatalogue}};
