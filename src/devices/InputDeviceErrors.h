#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct InputDeviceErrors {
  ErrorRow changingState{104000, Cascade, "ZInputDevice::ChangeState() Error  \n\t (ZCOREINPUTDEVICE_CHANGESTATE)"};
  ErrorRow armNotAllowed{104100, Cascade,
                         "ZInputDeviceState::Arm() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_ARM)"};
  ErrorRow startNotAllowed{104101, Cascade,
                           "ZInputDeviceState::Start() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_START)"};
  ErrorRow sampleNotAllowed{104102, Root,
                            "ZInputDeviceState::Sample() Error  \n\t Command illegal in current state. "
                            "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_SAMPLE)"};
  ErrorRow cycleNotAllowed{104103, Root,
                           "ZInputDeviceState::GetCycle() Error  \n\t Command illegal in current state. "
                           "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_GETCYCLE)"};
  ErrorRow stopNotAllowed{104104, Cascade,
                          "ZInputDeviceState::Stop() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_STOP)"};
  ErrorRow disarmNotAllowed{104105, Cascade,
                            "ZInputDeviceState::Disarm() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_DISARM)"};
  ErrorRow resumeNotAllowed{104106, Root,
                            "ZInputDeviceState::Resume() Error  \n\t Command illegal in current state. "
                            "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_RESUME)"};
  ErrorRow describeNotAllowed{104108, Root,
                              "ZInputDeviceState::Describe() Error  \n\t Command illegal in current state. "
                              "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_DESCRIBE)"};
  ErrorRow initialiseNotAllowed{104109, Root,
                                "ZInputDeviceState::Initialise() Error  \n\t Command illegal in current state. "
                                "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_INITIALISE)"};
  ErrorRow channelNotAllowed{104110, Root,
                             "ZInputDeviceState::GetInputChannel() Error  \n\t Command illegal in current state. "
                             "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_GETINPUTCHANNEL)"};
  ErrorRow activateNotAllowed{104111, Root,
                              "ZInputDeviceState::Activate() Error  \n\t Command illegal in current state. "
                              "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_ACTIVATE)"};
  ErrorRow disableNotAllowed{104112, Cascade,
                             "ZInputDeviceState::Disable() Error  \n\t (ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_DISABLE)"};
  ErrorRow pollNotAllowed{104113, Root,
                          "ZInputDeviceState::HandleEvents() Error  \n\t Command illegal in current state. "
                          "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_HANDLEEVENTS)"};
  ErrorRow illegalTransition{104114, Root,
                             "ZInputDeviceState::TransitionTo() Error  \n\t State transition illegal. "
                             "(ZCOREINPUTDEVICESTATE_ILLEGALTRANSITION)"};
  ErrorRow remoteUpdateNotAllowed{
      104115, Root,
      "ZInputDeviceState::StartRemoteUpdate() Error  \n\t Command illegal in current state. "
      "(ZCOREINPUTDEVICESTATE_ILLEGALCOMMAND_STARTREMOTEUPDATE)"};
  ErrorRow disarming{104200, Cascade,
                     "ZInputDeviceStateArmed::Disarm() Error  \n\t (ZCOREINPUTDEVICESTATEARMED_DISARM)"};
  ErrorRow starting{104201, Cascade, "ZInputDeviceStateArmed::Start() Error  \n\t (ZCOREINPUTDEVICESTATEARMED_START)"};
  ErrorRow resuming{104300, Cascade,
                    "ZInputDeviceStateError::Resume() Error  \n\t (ZCOREINPUTDEVICESTATEERROR_RESUME)"};
  ErrorRow disablingInError{104301, Cascade,
                            "ZInputDeviceStateError::Disable() Error  \n\t (ZCOREINPUTDEVICESTATEERROR_DISABLE)"};
  ErrorRow noRemoteUpdate{
      104400, Root,
      "ZInputDeviceStateIdle::StartRemoteUpdate() Error  \n\t This device does not support remote update. "
      "(ZCOREINPUTDEVICESTATEIDLE_STARTREMOTEUPDATE_NOTSUPPORTED)"};
  ErrorRow activating{
      104500, Cascade,
      "ZInputDeviceStateInitialised::Activate() Error  \n\t (ZCOREINPUTDEVICESTATEINITIALISED_ACTIVATE)"};
  ErrorRow disablingInitialised{
      104501, Cascade,
      "ZInputDeviceStateInitialised::Disable() Error  \n\t (ZCOREINPUTDEVICESTATEINITIALISED_DISABLE)"};
  ErrorRow cannotActivate{104502, Root,
                          "ZInputDeviceStateInitialised::Activate() Error  \n\t Cannot activate device. "
                          "(ZCOREINPUTDEVICESTATEINITIALISED_ACTIVATE_FAILED)"};
  ErrorRow stopping{104600, Cascade,
                    "ZInputDeviceStateMeasuring::Stop() Error  \n\t (ZCOREINPUTDEVICESTATEMEASURING_STOP)"};
  ErrorRow arming{104700, Cascade, "ZInputDeviceStateReady::Arm() Error  \n\t (ZCOREINPUTDEVICESTATEREADY_ARM)"};
  ErrorRow disablingReady{104701, Cascade,
                          "ZInputDeviceStateReady::Disable() Error  \n\t (ZCOREINPUTDEVICESTATEREADY_DISABLE)"};
} inputDeviceError;
