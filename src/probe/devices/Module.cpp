/*
 * Defines the module of the probe devices: its name, the three modules it builds on and the four
 * catalogues it contributes.
 */
#include "probe/devices/Module.h"

#include "devices/Module.h"
#include "ostra/network/Module.h"
#include "probe/wire/Module.h"

extern const Catalogue probeDriverCatalogue, probeConnectionCatalogue, probeControlDeviceCatalogue,
    probeFeedbackDeviceCatalogue;

constinit const Module probeDevicesModule{
    "probe_devices",
    {&devicesModule, &ostraNetworkModule, &probeWireModule},
    {&probeDriverCatalogue, &probeConnectionCatalogue, &probeControlDeviceCatalogue, &probeFeedbackDeviceCatalogue}};
