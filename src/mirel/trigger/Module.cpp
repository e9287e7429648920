/*
 * Registers the error catalogues of the trigger drivers in a module that builds on networking and
 * values.
 */
#include "mirel/trigger/Module.h"

#include "net/Module.h"
#include "values/Module.h"

extern const Catalogue triggerDriverCatalogue, triggerDriverStubCatalogue;

constinit const Module mirelTriggerModule{
    "mirel_trigger", {&netModule, &valuesModule}, {&triggerDriverCatalogue, &triggerDriverStubCatalogue}};
