/*
 * Gathers the catalogues of the values code into one module, initialized at compile time. A new
 * catalogue must be both declared and listed here.
 */
#include "values/Module.h"

extern const Catalogue alignmentBufferCatalogue, archiveMCatalogue, archiveZmatCatalogue, circularValueBufferCatalogue,
    fifoCatalogue, valueCatalogue;

constinit const Module valuesModule{"values",
                                    {&foundationModule},
                                    {&alignmentBufferCatalogue, &archiveMCatalogue, &archiveZmatCatalogue,
                                     &circularValueBufferCatalogue, &fifoCatalogue, &valueCatalogue}};
