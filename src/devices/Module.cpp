/*
 * Binds the error and trace catalogues of the devices code, and the modules it builds on, into one
 * constant Module object.
 */
#include "devices/Module.h"

#include "core/Module.h"
#include "net/Module.h"
#include "values/Module.h"

// Declared here by hand, so each name must match its definition; a new catalogue needs this
// declaration and an entry in the list below.
extern const Catalogue channelsCatalogue, initialisationMediatorCatalogue, inputDeviceCatalogue,
    inputInterfaceCatalogue, outputChannelGroupCatalogue, simpleDeviceCatalogue, simpleInterfaceCatalogue,
    simulatedInputDeviceCatalogue, temperatureMonitorCatalogue;

// Only addresses are used, so constinit holds whatever order the catalogues are initialised in.
constinit const Module devicesModule{
    "devices",
    {&coreModule, &netModule, &valuesModule},
    {&channelsCatalogue, &initialisationMediatorCatalogue, &inputDeviceCatalogue, &inputInterfaceCatalogue,
     &outputChannelGroupCatalogue, &simpleDeviceCatalogue, &simpleInterfaceCatalogue, &simulatedInputDeviceCatalogue,
     &temperatureMonitorCatalogue}};
