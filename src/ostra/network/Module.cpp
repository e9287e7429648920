#include "ostra/network/Module.h"

#include "core/Module.h"
#include "ostra/wire/Module.h"
#include "values/Module.h"

extern const Catalogue bufferedCyclesCatalogue, cameraListCatalogue, controllerListCatalogue,
    controllerNetworkCatalogue, controllerProxyCatalogue, cycleReaderCatalogue, driverCatalogue, driverNetworkCatalogue,
    networkClientCatalogue;

constinit const Module ostraNetworkModule{
    "ostra network",
    {&ostraWireModule, &valuesModule, &coreModule},
    {&bufferedCyclesCatalogue, &cameraListCatalogue, &controllerListCatalogue, &controllerNetworkCatalogue,
     &controllerProxyCatalogue, &cycleReaderCatalogue, &driverCatalogue, &driverNetworkCatalogue,
     &networkClientCatalogue}};
