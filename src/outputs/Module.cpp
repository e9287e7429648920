/*
 * Declares the outputs module with the modules it needs and its catalogue.
 */
#include "outputs/Module.h"

#include "devices/Module.h"
#include "net/Module.h"

extern const Catalogue linkDevicesCatalogue;

constinit const Module outputsModule{"outputs", {&devicesModule, &netModule}, {&linkDevicesCatalogue}};
