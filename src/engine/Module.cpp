#include "engine/Module.h"

#include "core/Module.h"
#include "values/Module.h"

extern const Catalogue engineFunctionCatalogue, functionLibraryCatalogue, operandCatalogue, timeSequenceCatalogue;

constinit const Module engineModule{
    "engine",
    {&coreModule, &valuesModule},
    {&engineFunctionCatalogue, &functionLibraryCatalogue, &operandCatalogue, &timeSequenceCatalogue}};
