/*
 * Defines the constant for the resampling module: the sync and trigger modules it names, and the
 * catalogues of buffer and driver.
 */
#include "mirel/resampling/Module.h"

#include "mirel/sync/Module.h"
#include "mirel/trigger/Module.h"

extern const Catalogue interpolationBufferCatalogue, externalSyncDriverCatalogue;

constinit const Module mirelResamplingModule{"mirel_resampling",
                                             {&mirelSyncModule, &mirelTriggerModule},
                                             {&interpolationBufferCatalogue, &externalSyncDriverCatalogue}};
