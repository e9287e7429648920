/*
 * Describes the legacy proxy as one Module: the module it builds on, its error catalogues and the
 * descriptors of its classes. It contains no code that runs, only constant tables of addresses.
 * The messages listed are the twenty requests in the table of ZOstraDriverProxy::Send() and the
 * eleven messages that ReactToEvent() handles, so a message added there belongs here as well.
 */
#include "legacy/proxy/Module.h"

#include "legacy/proxy/BufferedCycles.h"
#include "legacy/proxy/DriverMessageErrors.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "legacy/proxy/Requests.h"
#include "ostra/wire/Module.h"

namespace legacy {
namespace {
// Each catalogue wraps one object of error rows. Both have static storage, so the module can keep
// their addresses for the whole run, and the unnamed namespace keeps their names out of other
// files.
constexpr Catalogue proxyCatalogue{proxyError}, messageCatalogue{driverMessageError};
}

// The extern is needed because a const object at namespace scope is otherwise local to its file.
// This line only declares the catalogue; its definition must lie in the same namespace, or linking
// fails.
extern const Catalogue bufferedCyclesCatalogue;

// With constinit the compiler refuses an initialiser that would have to run at start-up. The
// module is therefore complete before any dynamic initialisation, whatever the order of the files.
// It needs only the addresses of the other objects, not their contents. It is visible outside this
// file despite being const, because Module.h declares it extern.
constinit const Module proxyModule{"legacy proxy",
                                   {&ostraWireModule},
                                   {&proxyCatalogue, &messageCatalogue, &bufferedCyclesCatalogue},
                                   {
                                       &ZDriverObserverBufferedCycleData::descriptor,
                                       &ZMessageDriverProxy2Driver_Initialise::descriptor,
                                       &ZMessageDriverProxy2Driver_exit::descriptor,
                                       &ZMessageDriverProxy2Driver_startMeasuring::descriptor,
                                       &ZMessageDriverProxy2Driver_stopMeasuring::descriptor,
                                       &ZMessageDriverProxy2Driver_startStream::descriptor,
                                       &ZMessageDriverProxy2Driver_stopStream::descriptor,
                                       &ZMessageDriverProxy2Driver_resume::descriptor,
                                       &ZMessageDriverProxy2Driver_nextCycle::descriptor,
                                       &ZMessageDriverProxy2Driver_RunUnitTests::descriptor,
                                       &ZMessageDriverProxy2Driver_RequestNumberOfBufferedCycles::descriptor,
                                       &ZMessageDriverProxy2Driver_getBufferedCycleData::descriptor,
                                       &ZMessageDriverProxy2Driver_enableBufferedCyclesDownload::descriptor,
                                       &ZMessageDriverProxy2Driver_getLastError::descriptor,
                                       &ZMessageDriverProxy2Driver_InitialiseDriver::descriptor,
                                       &ZMessageDriverProxy2Driver_shutdown::descriptor,
                                       &ZMessageDriverProxy2Driver_CycleDataReceived::descriptor,
                                       &ZMessageDriverProxy2Driver_getDevicesAndStatus::descriptor,
                                       &ZMessageDriverProxy2Driver_fileTransferController::descriptor,
                                       &ZMessageDriverProxy2Driver_fileTransferCamera::descriptor,
                                       &ZMessageDriverProxy2Driver_acknowledgement::descriptor,
                                       &ZMessageDriver2DriverProxy_Error::descriptor,
                                       &ZMessageDriver2DriverProxy_serverID::descriptor,
                                       &ZMessageDriver2DriverProxy_acknowledgement::descriptor,
                                       &ZMessageDriver2DriverProxy_clearReceiveBuffer::descriptor,
                                       &ZMessageDriver2DriverProxy_bufferSize::descriptor,
                                       &ZMessageDriver2DriverProxy_numberOfBufferedCycles::descriptor,
                                       &ZMessageDriver2DriverProxy_deviceSettings::descriptor,
                                       &ZMessageDriver2DriverProxy_ConnectedDevices::descriptor,
                                       &ZMessageDriver2DriverProxy_Status::descriptor,
                                       &ZMessageDriver2DriverProxy_CycleData::descriptor,
                                       &ZMessageDriver2DriverProxy_cycleDataBuffer::descriptor,
                                   }};

}  // namespace legacy
