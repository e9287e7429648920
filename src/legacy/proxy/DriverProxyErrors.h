/*
 * Gives failures of the driver proxy a number, a kind and a text, held as rows of one compile-time
 * object. The proxy's methods hand a row to Push when a call they made has failed, so that the row
 * adds their own context, and to Raise when a check of their own finds the failure. Module.cpp
 * wraps the object in a Catalogue and lists that in the module. The numbers run from 35300 to
 * 35351 with gaps and are written out in each row, so moving a row does not change its number.
 */
#pragma once

#include "foundation/Catalogue.h"

namespace legacy {

// Being inline, this is one object shared by the whole program, however many files include the
// header. Being constexpr, it is ready before any dynamic initialisation runs, so the constexpr
// Catalogue in Module.cpp can be built from it.
inline constexpr struct DriverProxyErrors {
  ErrorRow registering{
      35300, Cascade,
      "ZOstraDriverProxy::RegisterWithOstraDriver(): Error \n \t(ZOSTRADRIVERPROXY_REGISTERWITHOSTRADRIVER)"};
  // ReactToEvent() pushes this after the reaction to a message has failed, or when no reaction
  // fits the message. It therefore stands above the more precise error of the reaction.
  ErrorRow reacting{35301, Cascade, "ZOstraDriverProxy::ReactToEvent(): Error \n \t(ZOSTRADRIVERPROXY_REACTTOEVENT)"};
  // Added by GenerateEvent() alone. Methods that call Send() directly push their own row instead,
  // as the file transfers do.
  ErrorRow sending{35302, Cascade, "ZOstraDriverProxy::GenerateEvent(): Error \n \t(ZOSTRADRIVERPROXY_GENERATEEVENT)"};
  // Pushed only after the handler has reported a failure. A handler that does not exist is a
  // different case, with the Root row noHandlerToReact.
  ErrorRow reactingToAll{
      35303, Cascade,
      "ZOstraDriverProxy::ReactToAllPendingEvents(): Error \n \t(ZOSTRADRIVERPROXY_REACTTOALLPENDINGEVENTS)"};
  ErrorRow initialising{35304, Cascade, "ZOstraDriverProxy::Initialise(): Error \n \t(ZOSTRADRIVERPROXY_INITIALISE)"};
  ErrorRow initialisingDriver{35305, Cascade,
                              "ZOstraDriverProxy::InitialiseDriver(): Error \n \t(ZOSTRADRIVERPROXY_INITIALISEDRIVER)"};
  ErrorRow startingMeasuring{35306, Cascade,
                             "ZOstraDriverProxy::StartMeasuring(): Error \n \t(ZOSTRADRIVERPROXY_STARTMEASURING)"};
  ErrorRow stoppingMeasuring{35307, Cascade,
                             "ZOstraDriverProxy::StopMeasuring(): Error \n \t(ZOSTRADRIVERPROXY_STOPMEASURING)"};
  ErrorRow startingStream{35308, Cascade,
                          "ZOstraDriverProxy::StartStream(): Error \n \t(ZOSTRADRIVERPROXY_STARTSTREAM)"};
  ErrorRow stoppingStream{35309, Cascade, "ZOstraDriverProxy::StopStream(): Error \n \t(ZOSTRADRIVERPROXY_STOPSTREAM)"};
  ErrorRow shuttingDown{35310, Cascade, "ZOstraDriverProxy::ShutDown(): Error \n \t(ZOSTRADRIVERPROXY_SHUTDOWN)"};
  ErrorRow resuming{35311, Cascade, "ZOstraDriverProxy::Resume(): Error \n \t(ZOSTRADRIVERPROXY_RESUME)"};
  // Covers a wait that the command handler ended with a failure. Waiting without a handler is
  // reported through noHandlerToWait.
  ErrorRow waitingForReply{35312, Cascade,
                           "ZOstraDriverProxy::WaitForReply(): Error \n \t(ZOSTRADRIVERPROXY_WAITFORREPLY)"};
  ErrorRow nextCycle{35313, Cascade, "ZOstraDriverProxy::NextCycle(): Error \n \t(ZOSTRADRIVERPROXY_NEXTCYCLE)"};
  ErrorRow readingCycle{35314, Cascade,
                        "ZOstraDriverProxy::ReadCycleData(): Error \n \t(ZOSTRADRIVERPROXY_READCYCLEDATA)"};
  // A Root row beside the Cascade row nextCycle, although both texts name the same method: this
  // one stands for a finding about the data, the other for a call that failed.
  ErrorRow invalidCycle{35315, Root,
                        "ZOstraDriverProxy::NextCycle(): Error. An invalid data cycle has\n\t  been received. "
                        "(ZOSTRADRIVERPROXY_INVALIDDATACYCLE)"};
  // By the time this is pushed, the default settings are already in use in memory. Only the
  // writing of the file has failed.
  ErrorRow writingDefaults{35316, Cascade,
                           "ZOstraDriverProxy::SetDefaultSettings(): Error creating default file.\n "
                           "\t(ZOSTRADRIVERPROXY_SETDEFAULTSETTINGS)"};
  // Pushed when the cycle settings or the camera settings cannot be read. The element between them
  // in the file may be absent without leading here.
  ErrorRow readingSettings{
      35317, Cascade, "ZOstraDriverProxy::ReadObject(): Error reading settings.\n \t(ZOSTRADRIVERPROXY_READOBJECT)"};
  // Serves two cases in WriteObject(): it is raised when one of the two settings objects is
  // absent, and pushed when the archive refuses an element.
  ErrorRow writingSettings{
      35318, Cascade, "ZOstraDriverProxy::WriteObject(): Error writing settings.\n \t(ZOSTRADRIVERPROXY_WRITEOBJECT)"};
  // Goes on top of writingSettings when an element could not be written. When the file could not
  // be opened or closed, writingSettings is not involved.
  ErrorRow savingSettings{
      35319, Cascade,
      "ZOstraDriverProxy::SaveSettings(): Error while saving the settings.\n \t(ZOSTRADRIVERPROXY_SAVESETTINGS)"};
  // Tells the caller that the file was not taken over. The proxy is still usable then, because
  // LoadSettings() has put default settings in place before it pushes this.
  ErrorRow loadingSettings{
      35320, Cascade,
      "ZOstraDriverProxy::LoadSettings(): Error while loading the settings.\n \t(ZOSTRADRIVERPROXY_LOADSETTINGS)"};
  ErrorRow nextCycleOne{35321, Cascade,
                        "ZOstraDriverProxy::NextCycleOne(): Error \n \t(ZOSTRADRIVERPROXY_NEXTCYCLEONE)"};
  ErrorRow nextCycleAll{35322, Cascade,
                        "ZOstraDriverProxy::NextCycleAll(): Error \n \t(ZOSTRADRIVERPROXY_NEXTCYCLEALL)"};
  ErrorRow notStreaming{35323, Root,
                        "ZOstraDriverProxy::NextCycleAll(): Error \n \t The system is not in measure stream "
                        "state\n\t(ZOSTRADRIVERPROXY_NEXTCYCLEALL_NOTINMEASURESTREAMSTATE)"};
  // The one row without a text, so code that prints rows must expect a null pointer here. It is
  // pushed when announcing a new device list fails, in which case the driver gets no
  // acknowledgement of the list.
  ErrorRow announcingDevices{35324, Cascade, nullptr};
  // One row for three stages of the transfer: the request to the driver failed, the controller is
  // not in the device list, or the exchange with the device failed. The errors beneath it tell the
  // stages apart; for an unlisted controller there are none from a lower call.
  ErrorRow transferringToController{
      35325, Cascade,
      "ZOstraDriverProxy::FileTransferController(): Error \n \t(ZOSTRADRIVERPROXY_ERROR_FILETRANSFERCONTROLLER)"};
  // Used at the same three stages as the row for controllers. The lookup fails here for an
  // unlisted controller as well as for an unlisted camera.
  ErrorRow transferringToCamera{
      35326, Cascade,
      "ZOstraDriverProxy::FileTransferCamera(): Error \n \t(ZOSTRADRIVERPROXY_ERROR_FILETRANSFERCAMERA)"};
  ErrorRow checkingTransfer{
      35327, Cascade,
      "ZOstraDriverProxy::FileTransferPossible(): Error \n \t (ZOSTRADRIVERPROXY_ERROR_FILETRANSFERPOSSIBLE)"};
  // The number jumps from 35327 to 35331. Because it is given explicitly, a row put in between
  // leaves this one and those after it as they are.
  ErrorRow runningUnitTests{35331, Cascade,
                            "ZOstraDriverProxy::RunUnitTests(): Error \n \t(ZOSTRADRIVERPROXY_RUNUNITTESTS)"};
  ErrorRow severalDrivers{35332, Root,
                          "ZOstraDriverProxy::RegisterWithOstraDriver(): Error \n \t No OstraDriver found\n \t "
                          "(ZOSTRADRIVERPROXY_REGISTERWITHOSTRADRIVER_NODRIVERSFOUND)"};
  ErrorRow preferredDriverMissing{
      35333, Root,
      "ZOstraDriverProxy::RegisterWithOstraDriver(): Error \n \t The preferred OstraDriver was not found\n \t "
      "(ZOSTRADRIVERPROXY_REGISTERWITHOSTRADRIVER_PREFERREDDRIVERNOTFOUND)"};
  ErrorRow countingBufferedCycles{
      35334, Cascade,
      "ZOstraDriverProxy::GetNumberOfBufferedCycles(): Error \n \t(ZOSTRADRIVERPROXY_GETNUMBEROFBUFFEREDCYCLES)"};
  // A Root row: what is lacking is an earlier step, the call of InitialiseDriver() that the text
  // asks for, so there is no failed call beneath it.
  ErrorRow nothingToInitialise{35335, Root,
                               "ZOstraDriverProxy::Initialise(): Error \n \t No cycleSettings loaded. Execute "
                               "InitialiseDriver() first.\n \t (ZOSTRADRIVERPROXY_INITIALISE_NOCYCLESETTINGS)"};
  ErrorRow noServerId{35337, Root,
                      "ZOstraDriverProxy::RegisterWithOstraDriver(): Error \n \t No server ID received from the "
                      "driver. \n \t (ZOSTRADRIVERPROXY_REGISTERWITHOSTRADRIVER_NOSERVERIDRECEIVED)"};
  ErrorRow enablingDownload{
      35339, Cascade,
      "ZOstraDriverProxy::EnableBufferedCyclesDownload(): Error\n \t (ZOSTRADRIVERPROXY_ENABLEBUFFEREDCYCLESDOWNLOAD)"};
  ErrorRow noMarkers{35340, Root,
                     "ZOstraDriverProxy::InitialiseDriver(): Error \n \t No markers present. \n \t "
                     "(ZOSTRADRIVERPROXY_INITIALISEDRIVER_0MARKERS)"};
  ErrorRow noSettings{35341, Root,
                      "ZOstraDriverProxy::InitialiseDriver(): Error \n \t cycleSettings or cameraSettings missing. \n "
                      "\t (ZOSTRADRIVERPROXY_INITIALISEDRIVER_NOSETTINGS)"};
  // Raised before the handler is touched. Without that check ReactToAllPendingEvents() would call
  // through a null pointer.
  ErrorRow noHandlerToReact{
      35342, Root,
      "ZOstraDriverProxy::ReactToAllPendingEvents(): Error \n \t The messageEventHandler object is not allocated. \n "
      "\t (ZOSTRADRIVERPROXY_REACTTOALLPENDINGEVENTS_NO_MESSAGE_EVENTHANDLER)"};
  // The counterpart of noHandlerToReact for WaitForReply(). Two rows are kept so that the error
  // tells which of the two calls came without a handler.
  ErrorRow noHandlerToWait{35343, Root,
                           "ZOstraDriverProxy::WaitForReply(): Error \n \t The messageEventHandler object is not "
                           "allocated. \n \t (ZOSTRADRIVERPROXY_WAITFORREPLY_NO_MESSAGE_EVENTHANDLER)"};
  ErrorRow noSettingsToCount{35344, Root,
                             "ZOstraDriverProxy::GetNumberOfBufferedCycles(): Error \n \t The cycleSettings object is "
                             "not allocated. \n \t (ZOSTRADRIVERPROXY_GETNUMBEROFBUFFEREDCYCLES_NO_CYCLESETTINGS)"};
  // Separate from noSettingsToCount: there the settings object is absent, here the measurement
  // runs in a mode that has no buffered cycles to count.
  ErrorRow notBuffered{35345, Root,
                       "ZOstraDriverProxy::GetNumberOfBufferedCycles(): Error \n \t The system is not measuring in "
                       "buffered mode. \n \t (ZOSTRADRIVERPROXY_GETNUMBEROFBUFFEREDCYCLES_STREAMMODE)"};
  ErrorRow gettingLastError{35346, Cascade,
                            "ZOstraDriverProxy::GetLastError(): Error\n \t (ZOSTRADRIVERPROXY_GETLASTERROR)"};
  ErrorRow noCycleRecord{35347, Root,
                         "ZOstraDriverProxy::NextCycleAll(): Error \n \t No cycleData allocated. Initialise system "
                         "first\n \t (ZOSTRADRIVERPROXY_NEXTCYCLEALL_NOCYCLEDATA)"};
  ErrorRow noCamera{35348, Root,
                    "ZOstraDriverProxy::Initialise(): Error \n \t No cameras present in the system. \n \t "
                    "(ZOSTRADRIVERPROXY_INITIALISEDRIVER_NO_CAMERA)"};
  // The text names the call that has to come first, EnableBufferedCyclesDownload(), whose own
  // failure has the row enablingDownload.
  ErrorRow downloadNotEnabled{35351, Root,
                              "ZOstraDriverProxy::NextCycleOne(): Error \n \t Failed to download buffered cycles. \n "
                              "\t EnableBufferedCyclesDownload() not called or failed.\n \t "
                              "(ZOSTRADRIVERPROXY_NEXTCYCLEONE_DOWNLOADINGBUFFERS_NOTALLOWED)"};
} proxyError;

}  // namespace legacy
