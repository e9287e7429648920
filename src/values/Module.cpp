#include "values/Module.h"

extern const Catalogue archiveMCatalogue, circularValueBufferCatalogue, fifoCatalogue, valueCatalogue;

constinit const Module valuesModule{
    "values",
    {&foundationModule},
    {&archiveMCatalogue, &circularValueBufferCatalogue, &fifoCatalogue, &valueCatalogue}};
