/*
 * Lists the engine's catalogues as one module that rests on the devices module; a new catalogue
 * must be declared and entered here.
 */
#include "engine/Module.h"

#include "devices/Module.h"

extern const Catalogue engineBypassCatalogue, engineCatalogue, engineFunctionCatalogue, eventCatalogue,
    eventMapperCatalogue, functionCallCatalogue, functionLibraryCatalogue, operandCatalogue, timeSequenceCatalogue;

// Initialised at compile time, so start-up code elsewhere cannot find it unfinished.
constinit const Module engineModule{
    "engine",
    {&devicesModule},
    {&engineBypassCatalogue, &engineCatalogue, &engineFunctionCatalogue, &eventCatalogue, &eventMapperCatalogue,
     &functionCallCatalogue, &functionLibraryCatalogue, &operandCatalogue, &timeSequenceCatalogue}};
