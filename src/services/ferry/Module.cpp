#include "services/ferry/Module.h"

#include "archive/Module.h"
#include "net/Module.h"

extern const Catalogue ferryServiceCatalogue, ferryHelperCatalogue, threadCatalogue;

constinit const Module ferryModule{
    "ferry", {&netModule, &archiveModule}, {&ferryServiceCatalogue, &ferryHelperCatalogue, &threadCatalogue}};
