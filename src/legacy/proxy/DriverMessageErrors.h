#pragma once

#include "foundation/Catalogue.h"

namespace legacy {

inline constexpr struct DriverMessageErrors {
  struct {
    ErrorRow initialise{27005, Cascade,
                        "ZMessageDriverProxy2Driver_Initialise::GenerateEvent(): Error. \n \t "
                        "(ZMESSAGEDRIVERPROXY2DRIVER_INITIALISE_GENERATEEVENT)"};
    ErrorRow initialiseDriver{27105, Cascade,
                              "ZMessageDriverProxy2Driver_InitialiseDriver::GenerateEvent(): Error. \n \t "
                              "(ZMESSAGEDRIVERPROXY2DRIVER_INITIALISEDRIVER_GENERATEEVENT)"};
    ErrorRow exit{27200, Cascade,
                  "ZMessageDriverProxy2Driver_exit::GenerateEvent(): Error. \n \t "
                  "(ZMESSAGEDRIVERPROXY2DRIVER_EXIT_GENERATEEVENT)"};
    ErrorRow startMeasuring{27301, Cascade,
                            "ZMessageDriverProxy2Driver_StartMeasuring::GenerateEvent(): Error. \n \t "
                            "(ZMESSAGEDRIVERPROXY2DRIVER_STARTMEASURING_REACTTOEVENT)"};
    ErrorRow stopMeasuring{27401, Cascade,
                           "ZMessageDriverProxy2Driver_StopMeasuring::GenerateEvent(): Error. \n \t "
                           "(ZMESSAGEDRIVERPROXY2DRIVER_STOPMEASURING_GENERATEEVENT)"};
    ErrorRow startStream{27501, Cascade,
                         "ZMessageDriverProxy2Driver_StartStream::GenerateEvent(): Error. \n \t "
                         "(ZMESSAGEDRIVERPROXY2DRIVER_STARTSTREAM_GENERATEEVENT)"};
    ErrorRow stopStream{27601, Cascade,
                        "ZMessageDriverProxy2Driver_StopStream::GenerateEvent(): Error. \n \t "
                        "(ZMESSAGEDRIVERPROXY2DRIVER_STOPSTREAM_GENERATEEVENT)"};
    ErrorRow shutdown{27700, Cascade,
                      "ZMessageDriverProxy2Driver_ShutDown::GenerateEvent(): Error. \n \t "
                      "(ZMESSAGEDRIVERPROXY2DRIVER_SHUTDOWN_GENERATEEVENT)"};
    ErrorRow resume{27800, Cascade,
                    "ZMessageDriverProxy2Driver_Resume::GenerateEvent(): Error. \n \t "
                    "(ZMESSAGEDRIVERPROXY2DRIVER_RESUME_GENERATEEVENT)"};
    ErrorRow nextCycle{27900, Cascade,
                       "ZMessageDriverProxy2Driver_NextCycle::GenerateEvent(): Error. \n \t "
                       "(ZMESSAGEDRIVERPROXY2DRIVER_NEXTCYCLE_GENERATEEVENT)"};
    ErrorRow cyclesReceived{28001, Cascade,
                            "ZMessageDriverProxy2Driver_CycleDataReceived::GenerateEvent(): Error. \n \t "
                            "(ZMESSAGEDRIVERPROXY2DRIVER_CYCLEDATARECEIVED_GENERATEEVENT)"};
    ErrorRow getDevices{28100, Cascade,
                        "ZMessageDriverProxy2Driver_getDevicesAndStatus::GenerateEvent(): Error. \n \t "
                        "(ZMESSAGEDRIVERPROXY2DRIVER_GETDEVICESANDSTATUS_GENERATEEVENT)"};
    ErrorRow transferController{28200, Cascade,
                                "ZMessageDriverProxy2Driver_FileTransferController::GenerateEvent(): Error. \n \t "
                                "(ZMESSAGEDRIVERPROXY2DRIVER_FILETRANSFERCONTROLLER_GENERATEEVENT)"};
    ErrorRow transferCamera{28300, Cascade,
                            "ZMessageDriverProxy2Driver_FileTransferCamera::GenerateEvent(): Error. \n \t "
                            "(ZMESSAGEDRIVERPROXY2DRIVER_FILETRANSFERCAMERA_GENERATEEVENT)"};
    ErrorRow acknowledgement{28400, Cascade,
                             "ZMessageDriverProxy2Driver_acknowledgement::GenerateEvent(): Error. \n \t "
                             "(ZMESSAGEDRIVERPROXY2DRIVER_ACKNOWLEDGEMENT_GENERATEEVENT)"};
    ErrorRow runUnitTests{28500, Cascade,
                          "ZMessageDriverProxy2Driver_RunUnitTests::GenerateEvent(): Error. \n \t "
                          "(ZMESSAGEDRIVERPROXY2DRIVER_RUNUNITTESTS_GENERATEEVENT)"};
    ErrorRow countBufferedCycles{28600, Cascade,
                                 "ZMessageDriverProxy2Driver_RequestNumberOfBufferedCycles::GenerateEvent(): Error. \n "
                                 "\t (ZMESSAGEDRIVERPROXY2DRIVER_REQUESTNUMBEROFBUFFEREDCYCLES_GENERATEEVENT)"};
    ErrorRow getBufferedCycles{28700, Cascade,
                               "ZMessageDriverProxy2Driver_getBufferedCycleData::GenerateEvent(): Error. \n \t "
                               "(ZMESSAGEDRIVERPROXY2DRIVER_GETBUFFEREDCYCLEDATA_GENERATEEVENT)"};
    ErrorRow enableDownload{28800, Cascade,
                            "ZMessageDriverProxy2Driver_enableBufferedCyclesDownload::GenerateEvent(): Error. \n \t "
                            "(ZMESSAGEDRIVERPROXY2DRIVER_ENABLEBUFFEREDCYCLESDOWNLOAD_GENERATEEVENT)"};
    ErrorRow getLastError{129000, Cascade,
                          "ZMessageDriverProxy2Driver_getLastError::GenerateEvent(): Error. \n \t "
                          "(ZMESSAGEDRIVERPROXY2DRIVER_GETLASTERROR_GENERATEEVENT)"};
  } sending;
  ErrorRow encodingSettings{27102, Cascade,
                            "ZMessageDriverProxy2Driver_InitialiseDriver::Encode(): Error. \n \t "
                            "(ZMESSAGEDRIVERPROXY2DRIVER_INITIALISEDRIVER_ENCODE)"};
  ErrorRow decodingSettings{29003, Cascade, nullptr};
  ErrorRow driverReported{
      29100, Cascade,
      "ZMessageDriver2DriverProxy_Error::ReactToEvent():\n \t (successfully) received a string with error codes from "
      "the Ostra driver\n \t (ZMESSAGEDRIVER2DRIVERPROXY_ERROR_REACTTOEVENT_ERRORRECEIVED)"};
  ErrorRow takingDevices{29200, Cascade,
                         "ZMessageDriver2DriverProxy_ConnectedDevices::ReactToEvent(): Error. \n \t "
                         "(ZMESSAGEDRIVER2DRIVERPROXY_CONNECTEDDEVICES_REACTTOEVENT)"};
  ErrorRow takingCycle{29500, Cascade,
                       "ZMessageDriver2DriverProxy_CycleData::ReactToEvent(): Error. \n \t "
                       "(ZMESSAGEDRIVER2DRIVERPROXY_CYCLEDATA_REACTTOEVENT)"};
  ErrorRow decodingCycle{
      29503, Cascade,
      "ZMessageDriver2DriverProxy_CycleData::Decode(): Error. \n \t (ZMESSAGEDRIVER2DRIVERPROXY_CYCLEDATA_DECODE)"};
  ErrorRow clearing{29600, Cascade,
                    "ZMessageDriver2DriverProxy_clearReceiveBuffer::ReactToEvent(): Error. \n \t "
                    "(ZMESSAGEDRIVER2DRIVERPROXY_CLEARRECEIVEBUFFER_REACTTOEVENT)"};
  ErrorRow unknownState{29700, Root,
                        "ZMessageDriver2DriverProxy_Status::Decode(): Error. \n \t Received an unknown status in the "
                        "message.\n \t (ZMESSAGEDRIVER2DRIVERPROXY_STATUS_RECEIVEDILLEGALSTATUS)"};
} driverMessageError;

}  // namespace legacy
