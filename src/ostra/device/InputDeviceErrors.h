#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct OstraDeviceErrors {
  ErrorRow updating{115000, Cascade, "ZOstraInputDevice::Update() Error  \n\t (ZCOREOSTRAINPUTDEVICE_UPDATE)"};
  ErrorRow unknownSender{
      115001, Root,
      "ZOstraInputDevice::Update() Error  \n\t Update by unknown sender. (ZCOREOSTRAINPUTDEVICE_UPDATE_BADSENDER)"};
  ErrorRow handlingEvents{
      115002, Cascade,
      "ZOstraInputDevice::CommonHandleEvents() Error  \n\t (ZCOREOSTRAINPUTDEVICE_COMMONHANDLEEVENTS)"};
  ErrorRow initialising{115003, Cascade,
                        "ZOstraInputDevice::CommonInitialise() Error  \n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE)"};
  ErrorRow noMediator{115004, Root,
                      "ZOstraInputDevice::CommonInitialise() \n\t This should never happen. \n\t "
                      "(ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_IMPOSSIBLE)"};
  ErrorRow otherHardware{115005, Root,
                         "ZOstraInputDevice::CommonInitialise() \n\t Current hardware configuration does not match "
                         "settings in initialisation. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_CONFIGURATION)"};
  ErrorRow noMatrix{115006, Root,
                    "ZOstraInputDevice::CommonInitialise() \n\t Failed to read matrix. \n\t "
                    "(ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_FLTMATRIXREADFAILED)"};
  ErrorRow unsupportedMeasureMode{115008, Root,
                                  "ZOstraInputDevice::CommonInitialise() \n\t Specified measure mode is not supported. "
                                  "\n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_MEASUREMODE)"};
  ErrorRow unsupportedExchangeMode{115009, Root,
                                   "ZOstraInputDevice::CommonInitialise() \n\t Specified data exchange mode is not "
                                   "supported. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_DATAEXCHANGEMODE)"};
  ErrorRow noCalibration{115012, Root,
                         "ZOstraInputDevice::CommonInitialise() \n\t No calibration available for camera "
                         "${cameraSerial}. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_NOCOMPENSATOR)"};
  ErrorRow noChannelType{115014, Root,
                         "ZOstraInputDevice::GetValueDataType() \n\t Channel number is illegal. \n\t "
                         "(ZCOREOSTRAINPUTDEVICE_GETDATATYPE_CHANNELNOTFOUND)"};
  ErrorRow converting{115015, Cascade, nullptr};
  ErrorRow otherExposureCount{115017, Root,
                              "ZOstraInputDevice::CommonHandleCycleData() \n\t Content of cycle message does not match "
                              "current settings. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONHANDLECYCLEDATA_MISMATCHCENTROIDS)"};
  ErrorRow overflow{115018, Root,
                    "ZOstraInputDevice::CommonHandleCycleData() \n\t Outgoing value buffer overflow. \n\t "
                    "(ZCOREOSTRAINPUTDEVICE_COMMONHANDLECYCLEDATA_BUFFEROVERFLOW)"};
  ErrorRow sampling{115019, Cascade,
                    "ZOstraInputDevice::CommonSample() Error  \n\t (ZCOREOSTRAINPUTDEVICE_COMMONSAMPLE)"};
  ErrorRow watchingTemperatures{
      115020, Cascade,
      "ZOstraInputDevice::HandleTemperatureData() Error  \n\t (ZCOREOSTRAINPUTDEVICE_HANDLETEMPERATUREDATA)"};
  ErrorRow malformedSettings{115021, Root,
                             "ZOstraInputDevice::CommonInitialise() Error \n\t Settings XML is malformed. \n\t "
                             "(ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_MALFORMEDXML)"};
  ErrorRow unknownPlatform{115022, Root,
                           "ZOstraInputDevice::CommonInitialise() Error \n\t Target platform not supported. \n\t "
                           "(ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_UNKNOWNPLATFORM)"};
  ErrorRow missingElement{115023, Root,
                          "ZOstraInputDevice::CommonInitialise() Error \n\t Mandatory XML element is missing in "
                          "settings. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_MISSINGELEMENT)"};
  ErrorRow invalidContent{115024, Root,
                          "ZOstraInputDevice::CommonInitialise() Error \n\t Invalid content in settings. \n\t "
                          "(ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_INVALIDDATA)"};
  ErrorRow otherMarkerCount{
      115025, Root,
      "ZOstraInputDevice::CommonHandleCycleData() \n\t Content of cycle message does not match current settings: wrong "
      "number of markers. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONHANDLECYCLEDATA_MISMATCHMARKERS)"};
  ErrorRow incompleteCycle{115026, Root,
                           "ZOstraInputDevice::CommonHandleCycleData() \n\t Received invalid cycle. \n\t "
                           "(ZCOREOSTRAINPUTDEVICE_COMMONHANDLECYCLEDATA_INVALIDCYCLE)"};
  ErrorRow otherControllerCount{115027, Root,
                                "ZOstraInputDevice::HandleTemperatureData() \n\t Invalid number of controllers. \n\t "
                                "(ZCOREOSTRAINPUTDEVICE_HANDLETEMPERATUREDATA_WRONGNUMBEROFCONTROLLERS)"};
  ErrorRow noSubsampler{115028, Root,
                        "ZOstraInputDevice::CommonHandleCycleData() \n\t Invalid number of controllers. \n\t "
                        "(ZCOREOSTRAINPUTDEVICE_COMMONHANDLECYCLEDATA_NOSUBSAMPLER)"};
  ErrorRow noSuchDevice{115029, Root,
                        "ZOstraInputDevice::LaunchFtTool() \n\t The requested device ${deviceId} was not found. \n\t "
                        "(ZCOREOSTRAINPUTDEVICE_LAUNCHFTTOOL_DEVICENOTFOUND)"};
  ErrorRow secondMaster{115030, Root,
                        "ZOstraInputDevice::CommonInitialise() \n\t Invalid master, only the first controller is "
                        "allowed to be a master. \n\t (ZCOREOSTRAINPUTDEVICE_COMMONINITIALISE_INVALIDMASTER)"};
  ErrorRow unknownModel{
      115031, Root,
      "ZOstraInputDevice::GetCameraParameters() \n\t The requested serial number ${serialNumber} is outside the valid "
      "range. \n\t (ZCOREOSTRAINPUTDEVICE_GETCAMERAPARAMETERS_SERIALNBROUTOFRANGE)"};
  ErrorRow findingModel{
      115032, Cascade,
      "ZOstraInputDevice::GetCameraParameters() Error  \n\t (ZCOREOSTRAINPUTDEVICE_GETCAMERAPARAMETERS)"};
  ErrorRow loadingModels{115033, Cascade, nullptr};
  ErrorRow describing{115034, Cascade,
                      "ZOstraInputDevice::CommonDescribe() Error \n\t (ZCOREOSTRAINPUTDEVICE_COMMONDESCRIBE)"};
  struct {
    ErrorRow initialising{
        115100, Cascade,
        "ZOstraInputDeviceStateIdle::Initialise() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEIDLE_INITIALISE)"};
    ErrorRow malformedSettings{115101, Root,
                               "ZOstraInputDeviceStateIdle::Initialise() Error  \n\t Malformed <Settings> element. "
                               "(ZCOREOSTRAINPUTDEVICESTATEIDLE_INITIALISE_MALFORMEDSETTINGS)"};
    ErrorRow polling{
        115102, Cascade,
        "ZOstraInputDeviceStateIdle::HandleEvents() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEIDLE_HANDLEEVENTS)"};
    ErrorRow followingDriver{115103, Cascade,
                             "ZOstraInputDeviceStateIdle::HandleDriverTransition() Error  \n\t "
                             "(ZCOREOSTRAINPUTDEVICESTATEIDLE_HANDLEDRIVERTRANSITION)"};
  } idle;
  struct {
    ErrorRow driverNotReady{115200, Root,
                            "ZOstraInputDeviceStateInitialised::TransitionTo(Ready*) Error  \n\t ZOstraDriver is in "
                            "illegal state. (ZCOREOSTRAINPUTDEVICESTATEINITIALISED_TRANSITIONTOREADY_ILLEGALSTATE)"};
    ErrorRow activating{115201, Cascade,
                        "ZOstraInputDeviceStateInitialised::TransitionTo(Ready*) Error  \n\t "
                        "(ZCOREOSTRAINPUTDEVICESTATEINITIALISED_TRANSITIONTOREADY)"};
    ErrorRow polling{115202, Cascade,
                     "ZOstraInputDeviceStateInitialised::HandleEvents() Error  \n\t "
                     "(ZCOREOSTRAINPUTDEVICESTATEINITIALISED_HANDLEEVENTS)"};
    ErrorRow followingDriver{115203, Cascade,
                             "ZOstraInputDeviceStateInitialised::HandleDriverTransition() Error  \n\t "
                             "(ZCOREOSTRAINPUTDEVICESTATEINITIALISED_HANDLEDRIVERTRANSITION)"};
    ErrorRow noSuchChannel{115204, Root,
                           "ZOstraInputDeviceStateInitialised::GetInputChannel() \n\t Channel number is illegal for "
                           "this path. (ZCOREOSTRAINPUTDEVICESTATEINITIALISED_GETCHANNEL_CHANNELNOTFOUND)"};
    ErrorRow channelTwice{
        115205, Root,
        "ZOstraInputDeviceStateInitialised::GetInputChannel() \n\t An input channel already exists for this path and "
        "channel number. (ZCOREOSTRAINPUTDEVICESTATEINITIALISED_GETCHANNEL_DUPLICATECHANNEL)"};
  } initialised;
  struct {
    ErrorRow initialising{
        115300, Cascade,
        "ZOstraInputDeviceStateReady::Initialise() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEREADY_INITIALISE)"};
    ErrorRow malformedSettings{115301, Root,
                               "ZOstraInputDeviceStateReady::Initialise() Error  \n\t Malformed <Settings> element. "
                               "(ZCOREOSTRAINPUTDEVICESTATEREADY_INITIALISE_MALFORMEDSETTINGS)"};
    ErrorRow delivering{
        115302, Cascade,
        "ZOstraInputDeviceStateReady::GetCycle() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEREADY_GETCYCLE)"};
    ErrorRow noCycle{115303, Root,
                     "ZOstraInputDeviceStateReady::GetCycle() Error  \n\t No cycle available on the specified path. "
                     "(ZCOREOSTRAINPUTDEVICESTATEREADY_GETCYCLE_NOCYCLE)"};
    ErrorRow polling{
        115304, Cascade,
        "ZOstraInputDeviceStateReady::HandleEvents() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEREADY_HANDLEEVENTS)"};
    ErrorRow followingDriver{115305, Cascade,
                             "ZOstraInputDeviceStateReady::HandleDriverTransition() Error  \n\t "
                             "(ZCOREOSTRAINPUTDEVICESTATEREADY_HANDLEDRIVERTRANSITION)"};
    ErrorRow cannotDisable{115306, Root,
                           "ZOstraInputDeviceStateReady::TransitionTo(Idle*) Error  \n\t Driver is in illegal state. "
                           "(ZCOREOSTRAINPUTDEVICESTATEREADY_TRANSITIONTOIDLE_ILLEGALSTATE)"};
    ErrorRow cannotInitialise{115307, Root,
                              "ZOstraInputDeviceStateReady::TransitionTo(Initialised*) Error  \n\t Driver is in "
                              "illegal state. (ZCOREOSTRAINPUTDEVICESTATEREADY_TRANSITIONTOINITIALISED_ILLEGALSTATE)"};
    ErrorRow cannotArm{115308, Root,
                       "ZOstraInputDeviceStateReady::TransitionTo(Armed*) Error  \n\t Driver is in illegal state. "
                       "(ZCOREOSTRAINPUTDEVICESTATEREADY_TRANSITIONTOARMED_ILLEGALSTATE)"};
  } ready;
  struct {
    ErrorRow delivering{
        115400, Cascade,
        "ZOstraInputDeviceStateArmed::GetCycle() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEARMED_GETCYCLE)"};
    ErrorRow noCycle{115401, Root,
                     "ZOstraInputDeviceStateArmed::GetCycle() Error \n\t No cycle available on the specified path. "
                     "(ZCOREOSTRAINPUTDEVICESTATEARMED_GETCYCLE_NOCYCLE)"};
    ErrorRow polling{
        115402, Cascade,
        "ZOstraInputDeviceStateArmed::HandleEvents() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEARMED_HANDLEEVENTS)"};
    ErrorRow followingDriver{115403, Cascade,
                             "ZOstraInputDeviceStateArmed::HandleDriverTransition() Error  \n\t "
                             "(ZCOREOSTRAINPUTDEVICESTATEARMED_HANDLEDRIVERTRANSITION)"};
    ErrorRow cannotDisarm{115404, Root,
                          "ZOstraInputDeviceStateArmed::TransitionTo(Ready*) Error  \n\t "
                          "(ZCOREOSTRAINPUTDEVICESTATEARMED_TRANSITIONTOREADY)"};
    ErrorRow starting{115405, Cascade,
                      "ZOstraInputDeviceStateArmed::TransitionTo(Measuring*) Error  \n\t "
                      "(ZCOREOSTRAINPUTDEVICESTATEARMED_TRANSITIONTOMEASURING)"};
    ErrorRow notStarted{115406, Root,
                        "ZOstraInputDeviceStateArmed::TransitionTo(Measuring*) Error \n\t Driver is in illegal state. "
                        "(ZCOREOSTRAINPUTDEVICESTATEARMED_TRANSITIONTOMEASURING_ILLEGALSTATE)"};
    ErrorRow failing{115407, Cascade,
                     "ZOstraInputDeviceStateArmed::TransitionTo(Error*) Error  \n\t "
                     "(ZCOREOSTRAINPUTDEVICESTATEARMED_TRANSITIONTOERROR)"};
    ErrorRow cannotStart{115408, Root,
                         "ZOstraInputDeviceStateArmed::TransitionTo(Measuring*) Error \n\t Precondition violated. "
                         "(ZCOREOSTRAINPUTDEVICESTATEARMED_TRANSITIONTOMEASURING_PRECONDITION)"};
  } armed;
  struct {
    ErrorRow delivering{
        115500, Cascade,
        "ZOstraInputDeviceStateMeasuring::GetCycle() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEMEASURING_GETCYCLE)"};
    ErrorRow noCycle{115501, Root,
                     "ZOstraInputDeviceStateMeasuring::GetCycle() Error \n\t No cycle available on the specified path. "
                     "(ZCOREOSTRAINPUTDEVICESTATEMEASURING_GETCYCLE_NOCYCLE)"};
    ErrorRow polling{115502, Cascade,
                     "ZOstraInputDeviceStateMeasuring::HandleEvents() Error  \n\t "
                     "(ZCOREOSTRAINPUTDEVICESTATEMEASURING_HANDLEEVENTS)"};
    ErrorRow followingDriver{115503, Cascade,
                             "ZOstraInputDeviceStateMeasuring::HandleDriverTransition() Error  \n\t "
                             "(ZCOREOSTRAINPUTDEVICESTATEMEASURING_HANDLEDRIVERTRANSITION)"};
    ErrorRow stopping{115504, Cascade,
                      "ZOstraInputDeviceStateMeasuring::TransitionTo(Armed*) Error  \n\t "
                      "(ZCOREOSTRAINPUTDEVICESTATEMEASURING_TRANSITIONTOARMED)"};
    ErrorRow notStopped{115505, Root,
                        "ZOstraInputDeviceStateMeasuring::TransitionTo(Armed*) Error \n\t Driver is in illegal state. "
                        "(ZCOREOSTRAINPUTDEVICESTATEMEASURING_TRANSITIONTOARMED_ILLEGALSTATE)"};
  } measuring;
  struct {
    ErrorRow delivering{
        115600, Cascade,
        "ZOstraInputDeviceStateError::GetCycle() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEERROR_GETCYCLE)"};
    ErrorRow polling{
        115601, Cascade,
        "ZOstraInputDeviceStateError::HandleEvents() Error  \n\t (ZCOREOSTRAINPUTDEVICESTATEERROR_HANDLEEVENTS)"};
    ErrorRow disabling{115602, Cascade,
                       "ZOstraInputDeviceStateError::TransitionTo(Idle*) Error  \n\t "
                       "(ZCOREOSTRAINPUTDEVICESTATEERROR_TRANSITIONTOIDLE)"};
    ErrorRow resuming{115603, Cascade,
                      "ZOstraInputDeviceStateError::TransitionTo(Ready*) Error  \n\t "
                      "(ZCOREOSTRAINPUTDEVICESTATEERROR_TRANSITIONTOREADY)"};
    ErrorRow notResumed{115604, Root,
                        "ZOstraInputDeviceStateError::TransitionTo(Ready*) Error  \n\t Driver is in illegal state. "
                        "(ZCOREOSTRAINPUTDEVICESTATEERROR_TRANSITIONTOREADY_ILLEGALSTATE)"};
  } inError;
} ostraDeviceError;
