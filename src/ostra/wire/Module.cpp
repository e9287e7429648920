/*
 * Describes the ostra wire layer as one constant table and runs no code of its own. The table
 * joins three things under a name: the modules it builds on, the catalogues with error rows and
 * trace names, and the descriptors of the classes that can be sent or stored. The catalogues are
 * defined in the .cpp files of their subjects, while the descriptors come with the classes whose
 * headers are included here. The table merely collects addresses, so a new class or catalogue has
 * to be entered by hand to become part of it.
 */
#include "ostra/wire/Module.h"

#include "archive/Module.h"
#include "net/Module.h"
#include "ostra/wire/FTSocket.h"
#include "ostra/wire/SystemInfo.h"
#include "ostra/wire/cycles/CameraTemperature.h"
#include "ostra/wire/cycles/Centroids.h"
#include "ostra/wire/cycles/CycleData.h"
#include "ostra/wire/cycles/Pixels.h"
#include "ostra/wire/messages/ConfigurationMessages.h"
#include "ostra/wire/messages/ControllerMessages.h"
#include "ostra/wire/messages/CycleMessages.h"
#include "ostra/wire/messages/FileTransferMessages.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/ControllerInterfaceSettings.h"
#include "ostra/wire/settings/CycleSettings.h"
#include "ostra/wire/settings/DataExchangeMode.h"
#include "ostra/wire/settings/ThingsToObserve.h"

// Declared here by hand and not through headers, so name and type must agree with the definition
// in the .cpp file of each subject. A const object at namespace scope is private to its file by
// default, which is why the definitions say extern as well; without it the linker would not find
// them. A catalogue can hold error rows, as cameraTemperatureCatalogue does with 8100 to 8104, or
// trace names alone, as systemInfoProbeCatalogue does. A declaration is enough to take an address,
// so the contents of a catalogue can change without a change here.
extern const Catalogue cameraSettingsCatalogue, cameraTemperatureCatalogue, centroidsCatalogue,
    timingBoardSettingsCatalogue, controllerMessagesCatalogue, cycleDataCatalogue, cycleDataBufferCatalogue,
    cycleSettingsCatalogue, ftSocketCatalogue, pixelsCatalogue, systemInfoCatalogue, systemInfoProbeCatalogue,
    thingsToObserveCatalogue;

// With constinit the build fails unless the table can be initialised at compile time, so it is
// complete before the constructor of any global object runs. It needs only the addresses of the
// catalogues, which are constants even if a catalogue itself is initialised later. A descriptor
// belongs to a class with its own number and name in Message, such as 13 for
// ZSystemInfoTimingBoard. NodeInfo and ZSystemInfoProbe have no entry: they derive from
// ZSystemInfo without a Message of their own, so the descriptor they inherit is that of
// ZSystemInfo, which is listed already.
constinit const Module ostraWireModule{"ostra wire",
                                       {&netModule, &archiveModule},
                                       {
                                           &cameraSettingsCatalogue,
                                           &cameraTemperatureCatalogue,
                                           &centroidsCatalogue,
                                           &timingBoardSettingsCatalogue,
                                           &controllerMessagesCatalogue,
                                           &cycleDataCatalogue,
                                           &cycleDataBufferCatalogue,
                                           &cycleSettingsCatalogue,
                                           &ftSocketCatalogue,
                                           &pixelsCatalogue,
                                           &systemInfoCatalogue,
                                           &systemInfoProbeCatalogue,
                                           &thingsToObserveCatalogue,
                                       },
                                       {
                                           &ZMarker::descriptor,
                                           &ZCycleData::descriptor,
                                           &ZCycleXYZ::descriptor,
                                           &ZCycle6D::descriptor,
                                           &ZOstraExposureCentroid::descriptor,
                                           &ZOstraCycleCentroid::descriptor,
                                           &ZOstraCameraTemperature::descriptor,
                                           &ZOstraExposurePixel::descriptor,
                                           &ZOstraCyclePixel::descriptor,
                                           &ZThingsToObserve::descriptor,
                                           &ZDataExchangeMode::descriptor,
                                           &ZControllerInterfaceSettings::descriptor,
                                           &ZTimingBoardSettings::descriptor,
                                           &ZOstraCycleSettings::descriptor,
                                           &ZOstraSensorSettings::descriptor,
                                           &ZOstraCameraSettings::descriptor,
                                           &ZSystemInfo::descriptor,
                                           &ZSystemInfoTimingBoard::descriptor,
                                           &ZSystemInfoWarden::descriptor,
                                           &ZSystemInfoCamera::descriptor,
                                           &ZSystemInfoController::descriptor,
                                           &ZSystemInfoDriver::descriptor,
                                           &ZMessageFileTransfer::descriptor,
                                           &ZMessageFileTransferReply::descriptor,
                                           &ZOstraFTSocket::descriptor,
                                           &ZMessageApplicationPC2Controller_initialise::descriptor,
                                           &ZMessageApplicationPC2Controller_fileTransferCamera::descriptor,
                                           &ZMessageController2ApplicationPC_status::descriptor,
                                           &ZMessageController2ApplicationPC_ConnectedCameras::descriptor,
                                           &ZMessageController2ApplicationPC_fileTransferCameraReply::descriptor,
                                           &ZMessageApplicationPC2Controller_shutdown::descriptor,
                                           &ZMessageApplicationPC2Controller_AddCamera::descriptor,
                                           &ZMessageApplicationPC2Controller_startMeasuring::descriptor,
                                           &ZMessageApplicationPC2Controller_stopMeasuring::descriptor,
                                           &ZMessageApplicationPC2Controller_startStream::descriptor,
                                           &ZMessageApplicationPC2Controller_stopStream::descriptor,
                                           &ZMessageApplicationPC2Controller_getLastCycleData::descriptor,
                                           &ZMessageApplicationPC2Controller_CycleDataReceived::descriptor,
                                           &ZMessageApplicationPC2Controller_resume::descriptor,
                                           &ZMessageApplicationPC2Controller_fileTransfer::descriptor,
                                           &ZMessageApplicationPC2Controller_getLifeTick::descriptor,
                                           &ZMessageApplicationPC2Controller_RunUnitTests::descriptor,
                                           &ZMessageApplicationPC2Controller_getBufferedCycleData::descriptor,
                                           &ZMessageApplicationPC2Controller_RequestNumberOfBufferedCycles::descriptor,
                                           &ZMessageController2ApplicationPC_acknowledgement::descriptor,
                                           &ZMessageController2ApplicationPC_Error::descriptor,
                                           &ZMessageController2ApplicationPC_clearReceiveBuffer::descriptor,
                                           &ZMessageController2ApplicationPC_Nacknowledgement::descriptor,
                                           &ZMessageController2ApplicationPC_fileTransferReply::descriptor,
                                           &ZMessageController2ApplicationPC_lifeTick::descriptor,
                                           &ZMessageController2ApplicationPC_bufferSize::descriptor,
                                           &ZMessageController2ApplicationPC_numberOfBufferedCycles::descriptor,
                                           &ZMessageController2ApplicationPC_CycleData::descriptor,
                                           &ZMessageController2ApplicationPC_CycleXYZ::descriptor,
                                           &ZMessageController2ApplicationPC_Cycle6D::descriptor,
                                           &ZMessageController2ApplicationPC_cycleDataBuffer::descriptor,
                                           &ZMessageController2ApplicationPC_CycleData_Pixels::descriptor,
                                           &ZMessageController2ApplicationPC_CycleData_PixelsTemperature::descriptor,
                                           &ZMessageController2ApplicationPC_CycleData_Temperature::descriptor,
                                           &ZMessageProbeProcess2OstraConfig_registerWithDriver::descriptor,
                                           &ZMessageOstraConfig2Camera_acknowledgement::descriptor,
                                           &ZMessageCamera2OstraConfig_registerWithDriver::descriptor,
                                           &ZMessageCamera2OstraConfig_driverAlive::descriptor,
                                           &ZMessageOstraConfig2Controller_acknowledgement::descriptor,
                                           &ZMessageController2OstraConfig_registerWithDriver::descriptor,
                                           &ZMessageController2OstraConfig_acknowledgement::descriptor,
                                           &ZMessageController2OstraConfig_driverAlive::descriptor,
                                           &ZMessageOstraConfig2DriverProxy_acknowledgement::descriptor,
                                           &ZMessageDriverProxy2OstraConfig_registerWithDriver::descriptor,
                                           &ZMessageDriverProxy2OstraConfig_driverAlive::descriptor,
                                           &ZMessageProbeProcess2OstraConfig_acknowledgement::descriptor,
                                           &ZMessageProbeProcess2OstraConfig_driverAlive::descriptor,
                                           &ZMessageOstraConfig2ProbeProcess_acknowledgement::descriptor,
                                       }};
