#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct MirelDeviceErrors {
  ErrorRow polling{216000, Cascade,
                   "ZMirelInputDevice::CommonHandleEvents() Error  \n\t (ZCOREMIRELINPUTDEVICE_COMMONHANDLEEVENTS)"};
  ErrorRow initialising{216001, Cascade,
                        "ZMirelInputDevice::CommonInitialise() Error  \n\t (ZCOREMIRELINPUTDEVICE_COMMONINITIALISE)"};
  ErrorRow noInitialisation{216002, Root,
                            "ZMirelInputDevice::CommonInitialise() \n\t This should never happen. \n\t "
                            "(ZCOREMIRELINPUTDEVICE_COMMONINITIALISE_IMPOSSIBLE)"};
  ErrorRow malformedSettings{216003, Root,
                             "ZMirelInputDevice::CommonInitialise() Error \n\t Settings XML is malformed. \n\t "
                             "(ZCOREMIRELINPUTDEVICE_COMMONINITIALISE_MALFORMEDXML)"};
  ErrorRow missingElement{216004, Root,
                          "ZMirelInputDevice::CommonInitialise() Error \n\t Mandatory XML element is missing in "
                          "settings. \n\t (ZCOREMIRELINPUTDEVICE_COMMONINITIALISE_MISSINGELEMENT)"};
  ErrorRow invalidContent{216005, Root,
                          "ZMirelInputDevice::CommonInitialise() Error \n\t Invalid content in settings. \n\t "
                          "(ZCOREMIRELINPUTDEVICE_COMMONINITIALISE_INVALIDDATA)"};
  ErrorRow sampling{216006, Cascade,
                    "ZMirelInputDevice::CommonSample() Error  \n\t (ZCOREMIRELINPUTDEVICE_COMMONSAMPLE)"};
  ErrorRow overflow{216007, Root,
                    "ZMirelInputDevice::CommonHandleEvents() \n\t Outgoing value buffer overflow. \n\t "
                    "(ZCOREMIRELINPUTDEVICE_COMMONHANDLEEVENTS_BUFFEROVERFLOW)"};
  ErrorRow noSuchChannel{216008, Root,
                         "ZMirelInputDevice::GetValueDataType() \n\t Channel number is illegal. \n\t "
                         "(ZCOREMIRELINPUTDEVICE_GETDATATYPE_CHANNELNOTFOUND)"};
  ErrorRow otherCameras{216009, Root,
                        "ZMirelInputDevice::CommonInitialise() \n\t The camera configuration in the XML does not match "
                        "the present configuration. \n\t (ZCOREMIRELINPUTDEVICE_COMMONINITIALISE_CONFIGURATION)"};
  ErrorRow notIdle{216010, Root,
                   "ZMirelInputDevice::IsAcceptable() \n\t The InputDevice is not in Idle state, no new connections "
                   "are allowed. \n\t (ZCOREMIRELINPUTDEVICE_ISACCEPTABLE_NOT_IN_IDLE_STATE)"};
  ErrorRow wrongCameraCount{
      216011, Root,
      "ZMirelInputDevice::CommonHandleCycleData() \n\t The cycle data for the measurement does not match the current "
      "number of cameras. \n\t (ZCOREMIRELINPUTDEVICE_COMMONHANDLECYCLEDATA_MISMATCHCAMERAS)"};
  ErrorRow takingCycles{
      216012, Cascade,
      "ZMirelInputDevice::CommonHandleCycleData() Error  \n\t (ZCOREMIRELINPUTDEVICE_COMMONHANDLECYCLEDATA)"};
  ErrorRow describing{216013, Cascade,
                      "ZMirelInputDevice::CommonDescribe() Error  \n\t (ZCOREMIRELINPUTDEVICE_COMMONDESCRIBE)"};
  ErrorRow duplicateCamera{216014, Root,
                           "ZMirelInputDevice::CommonHandleCycleData() \n\t The camera configuration in the XML has a "
                           "duplicate camera ID. \n\t (ZCOREMIRELINPUTDEVICE_COMMONINITIALISE_DUPLICATE_CAMERAID)"};

  struct {
    ErrorRow polling{
        216200, Cascade,
        "ZMirelInputDeviceStateIdle::HandleEvents() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEIDLE_HANDLEEVENTS)"};
    ErrorRow initialising{
        216201, Cascade,
        "ZMirelInputDeviceStateIdle::Initialise() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEIDLE_INITIALISE)"};
  } idle;
  struct {
    ErrorRow polling{216300, Cascade,
                     "ZMirelInputDeviceStateInitialised::HandleEvents() Error  \n\t "
                     "(ZCOREMIRELINPUTDEVICESTATEINITIALISED_HANDLEEVENTS)"};
    ErrorRow noSuchChannel{216301, Root,
                           "ZMirelInputDeviceStateInitialised::GetInputChannel() \n\t Channel number is illegal for "
                           "this path. (ZCOREMIRELINPUTDEVICESTATEINITIALISED_GETCHANNEL_CHANNELNOTFOUND)"};
    ErrorRow duplicateChannel{
        216302, Root,
        "ZMirelInputDeviceStateInitialised::GetInputChannel() \n\t An input channel already exists for this path and "
        "channel number. (ZCOREMIRELINPUTDEVICESTATEINITIALISED_GETCHANNEL_DUPLICATECHANNEL)"};
    ErrorRow activating{216303, Cascade,
                        "ZMirelInputDeviceStateInitialised::TransitionTo(Ready*) Error  \n\t "
                        "(ZCOREMIRELINPUTDEVICESTATEINITIALISED_TRANSITIONTOREADY)"};
    ErrorRow camerasNotReady{
        216304, Root,
        "ZMirelInputDeviceStateInitialised::TransitionTo(Ready*) \n\t State transition failed: not all cameras are in "
        "ready state. (ZCOREMIRELINPUTDEVICESTATEINITIALISED_TRANSITIONTOREADY_FAILED)"};
  } initialised;
  struct {
    ErrorRow polling{
        216400, Cascade,
        "ZMirelInputDeviceStateReady::HandleEvents() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEREADY_HANDLEEVENTS)"};
    ErrorRow delivering{
        216401, Cascade,
        "ZMirelInputDeviceStateReady::GetCycle() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEREADY_GETCYCLE)"};
    ErrorRow noCycle{216402, Root,
                     "ZMirelInputDeviceStateReady::GetCycle() Error  \n\t No cycle available on the specified path. "
                     "(ZCOREMIRELINPUTDEVICESTATEREADY_GETCYCLE_NOCYCLE)"};
    ErrorRow initialising{
        216403, Cascade,
        "ZMirelInputDeviceStateReady::Initialise() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEREADY_INITIALISE)"};
    ErrorRow disabling{216404, Cascade,
                       "ZMirelInputDeviceStateReady::TransitionTo(Idle*) Error  \n\t "
                       "(ZCOREMIRELINPUTDEVICESTATEREADY_TRANSITIONTOIDLE)"};
    ErrorRow releasingCameras{216405, Cascade,
                              "ZMirelInputDeviceStateReady::TransitionTo(Initialised*) Error  \n\t "
                              "(ZCOREMIRELINPUTDEVICESTATEREADY_TRANSITIONTOINITIALISED)"};
    ErrorRow arming{216406, Cascade,
                    "ZMirelInputDeviceStateReady::TransitionTo(Armed*) Error  \n\t "
                    "(ZCOREMIRELINPUTDEVICESTATEREADY_TRANSITIONTOARMED)"};
  } ready;
  struct {
    ErrorRow polling{
        216500, Cascade,
        "ZMirelInputDeviceStateArmed::HandleEvents() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEARMED_HANDLEEVENTS)"};
    ErrorRow delivering{
        216501, Cascade,
        "ZMirelInputDeviceStateArmed::GetCycle() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEARMED_GETCYCLE)"};
    ErrorRow noCycle{216502, Root,
                     "ZMirelInputDeviceStateArmed::GetCycle() Error \n\t No cycle available on the specified path. "
                     "(ZCOREMIRELINPUTDEVICESTATEARMED_GETCYCLE_NOCYCLE)"};
    ErrorRow disarming{216503, Cascade,
                       "ZMirelInputDeviceStateArmed::TransitionTo(Ready*) Error  \n\t "
                       "(ZCOREMIRELINPUTDEVICESTATEARMED_TRANSITIONTOREADY)"};
    ErrorRow starting{216504, Cascade,
                      "ZMirelInputDeviceStateArmed::TransitionTo(Measuring*) Error  \n\t "
                      "(ZCOREMIRELINPUTDEVICESTATEARMED_TRANSITIONTOMEASURING)"};
  } armed;
  struct {
    ErrorRow polling{216600, Cascade,
                     "ZMirelInputDeviceStateMeasuring::HandleEvents() Error  \n\t "
                     "(ZCOREMIRELINPUTDEVICESTATEMEASURING_HANDLEEVENTS)"};
    ErrorRow delivering{
        216601, Cascade,
        "ZMirelInputDeviceStateMeasuring::GetCycle() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEMEASURING_GETCYCLE)"};
    ErrorRow noCycle{216602, Root,
                     "ZMirelInputDeviceStateMeasuring::GetCycle() Error \n\t No cycle available on the specified path. "
                     "(ZCOREMIRELINPUTDEVICESTATEMEASURING_GETCYCLE_NOCYCLE)"};
    ErrorRow stopping{216603, Cascade,
                      "ZMirelInputDeviceStateMeasuring::TransitionTo(Armed*) Error  \n\t "
                      "(ZCOREMIRELINPUTDEVICESTATEMEASURING_TRANSITIONTOARMED)"};
  } measuring;
  struct {
    ErrorRow polling{
        216700, Cascade,
        "ZMirelInputDeviceStateError::HandleEvents() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEERROR_HANDLEEVENTS)"};
    ErrorRow delivering{
        216701, Cascade,
        "ZMirelInputDeviceStateError::GetCycle() Error  \n\t (ZCOREMIRELINPUTDEVICESTATEERROR_GETCYCLE)"};
    ErrorRow disabling{216702, Cascade,
                       "ZMirelInputDeviceStateError::TransitionTo(Idle*) Error  \n\t "
                       "(ZCOREMIRELINPUTDEVICESTATEERROR_TRANSITIONTOIDLE)"};
    ErrorRow resuming{216703, Cascade,
                      "ZMirelInputDeviceStateError::TransitionTo(Ready*) Error  \n\t "
                      "(ZCOREMIRELINPUTDEVICESTATEERROR_TRANSITIONTOREADY)"};
    ErrorRow camerasChanged{
        216704, Root,
        "ZMirelInputDeviceStateError::TransitionTo(Ready*) Error\n\t Illegal state transition: the hardware "
        "configuration has changed. \n\t (ZCOREMIRELINPUTDEVICESTATEERROR_TRANSITIONTOREADY_HW_CONFIGCHANGED)"};
    ErrorRow camerasNotReady{
        216705, Root,
        "ZMirelInputDeviceStateError::TransitionTo(Ready*) Error\n\t State transition failed: not all cameras are in "
        "ready state. \n\t (ZCOREMIRELINPUTDEVICESTATEERROR_TRANSITIONTOREADY_FAILED)"};
    ErrorRow camerasNotIdle{
        216706, Root,
        "ZMirelInputDeviceStateError::TransitionTo(Idle*) Error\n\t State transition failed: not all cameras are in "
        "idle state. \n\t (ZCOREMIRELINPUTDEVICESTATEERROR_TRANSITIONTOIDLE_FAILED)"};
  } failed;
} mirelDeviceError;
