#include "values/Module.h"

extern const Catalogue alignmentBufferCatalogue, archiveMCatalogue, circularValueBufferCatalogue, fifoCatalogue,
    valueCatalogue;

constinit const Module valuesModule{
    "values",
    {&foundationModule},
    {&alignmentBufferCatalogue, &archiveMCatalogue, &circularValueBufferCatalogue, &fifoCatalogue, &valueCatalogue}};
