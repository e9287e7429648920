/*
 * Bundles four catalogues into one module on top of mirelWireModule, constant-initialised and so
 * ready before dynamic initialisation begins.
 */
#include "mirel/sync/Module.h"

#include "mirel/wire/Module.h"

extern const Catalogue clockSyncerCatalogue, singleConnectionConnectorCatalogue, syncConnectorCatalogue,
    syncClientCatalogue;

constinit const Module mirelSyncModule{
    "mirel_sync",
    {&mirelWireModule},
    {&clockSyncerCatalogue, &singleConnectionConnectorCatalogue, &syncConnectorCatalogue, &syncClientCatalogue}};
