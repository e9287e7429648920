/*
 * Registers the wire format of cameras and sync nodes as one module: the modules it builds on, its
 * two error catalogues and the descriptors of its node descriptions and messages. There is no
 * logic here, only tables that point to objects defined elsewhere or, for the message errors, just
 * below. A new message or node class becomes part of the module through a line in the last list,
 * in addition to its own declaration.
 */
#include "mirel/wire/Module.h"

#include "archive/Module.h"
#include "mirel/wire/CameraMessages.h"
#include "mirel/wire/MessageErrors.h"
#include "mirel/wire/NodeInfo.h"
#include "mirel/wire/SyncMessages.h"
#include "net/Module.h"
#include "values/Module.h"

// NodeInfo.cpp defines this catalogue with extern too, which gives the const object the external
// linkage that this declaration relies on.
extern const Catalogue nodeInfoCatalogue;

namespace {

// The rows of the message errors come from a header, so the catalogue over them can be made here
// and stay private to this file.
constexpr Catalogue messageCatalogue{mirelMessageError};

}  // namespace

// With constinit the compiler rejects an initialiser that is not constant, so the table is
// complete before any dynamic initialisation runs, and other modules can point to it whatever the
// order of the source files. Addresses of static objects are constants, which is why the lists
// hold pointers. The error rows of a message are kept in mirelMessageError and are not derived
// from this list, so a new message may need an entry in both.
constinit const Module mirelWireModule{"mirel_wire",
                                       {&archiveModule, &netModule, &valuesModule},
                                       {&nodeInfoCatalogue, &messageCatalogue},
                                       {
                                           &ZMirelNodeInfo::descriptor,
                                           &ZMirelCameraNodeInfo::descriptor,
                                           &ZMirelLensUnitInfo::descriptor,
                                           &ZMirelLocalSyncNodeInfo::descriptor,
                                           &ZMessageMirelSyncClient2MirelSyncServer_reply::descriptor,
                                           &ZMessageMirelSyncServer2MirelSyncClient_reply::descriptor,
                                           &ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync::descriptor,
                                           &ZMessageMirelSyncClient2MirelSyncServer_continuityRequest::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_disconnect::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_lifetick::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_getLifetick::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_initialise::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_start::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_stop::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_disable::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_resume::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_shutdown::descriptor,
                                           &ZMessageMirelCameraClient2MirelCameraServer_dumpLog::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_disconnect::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_lifetick::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_getLifetick::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_result::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_stateChange::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_error::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_realTimeCycle::descriptor,
                                           &ZMessageMirelCameraServer2MirelCameraClient_diagnosticCycle::descriptor,
                                       }};
