#include "apps/tarn/Module.h"

#include "acquisition/Module.h"
#include "archive/Module.h"

extern const Catalogue workerThreadCatalogue, observerCatalogue;

constinit const Module tarnModule{
    "tarn", {&acquisitionModule, &archiveModule}, {&workerThreadCatalogue, &observerCatalogue}};
