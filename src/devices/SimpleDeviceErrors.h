#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct SimpleDeviceErrors {
  ErrorRow changingState{105000, Cascade, "ZSimpleDevice::ChangeState() Error  \n\t (ZCORESIMPLEDEVICE_CHANGESTATE)"};
  ErrorRow resumeNotAllowed{105100, Root,
                            "ZSimpleDeviceState::Resume() Error  \n\t Command illegal in current state. "
                            "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_RESUME)"};
  ErrorRow describeNotAllowed{105102, Root,
                              "ZSimpleDeviceState::Describe() Error  \n\t Command illegal in current state. "
                              "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_DESCRIBE)"};
  ErrorRow initialiseNotAllowed{105103, Root,
                                "ZSimpleDeviceState::Initialise() Error  \n\t Command illegal in current state. "
                                "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_INITIALISE)"};
  ErrorRow activateNotAllowed{
      105104, Root, "ZSimpleDeviceState::Activate() Error  \n\t (ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_ACTIVATE)"};
  ErrorRow disableNotAllowed{
      105105, Cascade, "ZSimpleDeviceState::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_DISABLE)"};
  ErrorRow pollNotAllowed{105106, Root,
                          "ZSimpleDeviceState::HandleEvents() Error  \n\t Command illegal in current state. "
                          "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_HANDLEEVENTS)"};
  ErrorRow illegalTransition{105107, Root,
                             "ZSimpleDeviceState::TransitionTo() Error  \n\t State transition illegal. "
                             "(ZCORESIMPLEDEVICESTATE_ILLEGALTRANSITION)"};
  ErrorRow remoteUpdateNotAllowed{105108, Root,
                                  "ZSimpleDeviceState::StartRemoteUpdate() Error  \n\t "
                                  "(ZCORESIMPLEDEVICESTATE_ILLEGALCOMMAND_STARTREMOTEUPDATE)"};
  ErrorRow noRemoteUpdate{
      105200, Root,
      "ZSimpleDeviceStateIdle::StartRemoteUpdate() Error  \n\t This device does not support remote update. "
      "(ZCORESIMPLEDEVICESTATEIDLE_STARTREMOTEUPDATE_NOTSUPPORTED)"};
  ErrorRow disablingInitialised{
      105300, Cascade,
      "ZSimpleDeviceStateInitialised::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATEINITIALISED_DISABLE)"};
  ErrorRow activating{
      105301, Cascade,
      "ZSimpleDeviceStateInitialised::Activate() Error  \n\t (ZCORESIMPLEDEVICESTATEINITIALISED_ACTIVATE)"};
  ErrorRow disablingRunning{105400, Cascade,
                            "ZSimpleDeviceStateRunning::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATERUNNING_DISABLE)"};
  ErrorRow resuming{105500, Cascade,
                    "ZSimpleDeviceStateError::Resume() Error  \n\t (ZCORESIMPLEDEVICESTATEERROR_RESUME)"};
  ErrorRow disablingInError{105501, Cascade,
                            "ZSimpleDeviceStateError::Disable() Error  \n\t (ZCORESIMPLEDEVICESTATEERROR_DISABLE)"};
} simpleDeviceError;
