/*
 * Declares the session module with the two modules it builds on and the three catalogues that
 * belong to it.
 */
#include "apps/plumb/session/Module.h"

#include "archive/Module.h"
#include "client/Module.h"

extern const Catalogue plumbListenerCatalogue, plumbNetworkListenerCatalogue, plumbDescriptionReaderCatalogue;

constinit const Module plumbSessionModule{
    "plumb session",
    {&clientModule, &archiveModule},
    {&plumbListenerCatalogue, &plumbNetworkListenerCatalogue, &plumbDescriptionReaderCatalogue}};
