/*
 * Describes the acquisition module as a constant that refers to four other modules and one
 * catalogue.
 */
#include "acquisition/Module.h"

#include "core/Module.h"
#include "devices/Module.h"
#include "engine/Module.h"
#include "net/Module.h"

extern const Catalogue coreCatalogue;

constinit const Module acquisitionModule{
    "acquisition", {&coreModule, &devicesModule, &engineModule, &netModule}, {&coreCatalogue}};
