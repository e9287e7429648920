#include "engine/Module.h"

#include "devices/Module.h"

extern const Catalogue engineCatalogue, engineFunctionCatalogue, eventCatalogue, eventMapperCatalogue,
    functionCallCatalogue, functionLibraryCatalogue, operandCatalogue, timeSequenceCatalogue;

constinit const Module engineModule{
    "engine",
    {&devicesModule},
    {&engineCatalogue, &engineFunctionCatalogue, &eventCatalogue, &eventMapperCatalogue, &functionCallCatalogue,
     &functionLibraryCatalogue, &operandCatalogue, &timeSequenceCatalogue}};
