/*
 * Ties the server's catalogue to the devices and protocol modules.
 */
#include "server/Module.h"

#include "devices/Module.h"
#include "protocol/Module.h"

extern const Catalogue serverCatalogue;

constinit const Module serverModule{"server", {&devicesModule, &protocolModule}, {&serverCatalogue}};
