#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {101100, Cascade, "ZSimpleInterface::Enumerate() Error  \n\t (ZCORESIMPLEINTERFACE_ENUMERATE)"},
    {101101, Cascade, "ZSimpleInterface::Describe() Error  \n\t (ZCORESIMPLEINTERFACE_DESCRIBE)"},
    {101102, Cascade, "ZSimpleInterface::Initialise() Error  \n\t (ZCORESIMPLEINTERFACE_INITIALISE)"},
    {101103, Cascade, "ZSimpleInterface::Activate() Error  \n\t (ZCORESIMPLEINTERFACE_ACTIVATE)"},
    {101104, Cascade, "ZSimpleInterface::Disable() Error  \n\t (ZCORESIMPLEINTERFACE_DISABLE)"},
    {101105, Cascade, "ZSimpleInterface::ChangeState() Error  \n\t (ZCORESIMPLEINTERFACE_CHANGESTATE)"},
    {101106, Root,
     "ZSimpleInterface::Update() Error  \n\t Argument is not a pointer to ZSimpleDevice. "
     "(ZCORESIMPLEINTERFACE_UPDATE_BADSENDER)"},
    {101107, Root,
     "ZSimpleInterface::Update() Error  \n\t Argument does not announce a state transition. "
     "(ZCORESIMPLEINTERFACE_UPDATE_BADEVENT)"},
    {101108, Root,
     "ZSimpleInterface::Update() Error  \n\t Invalid state transition. (ZCORESIMPLEINTERFACE_UPDATE_BADTRANSITION)"},
    {101109, Cascade, "ZSimpleInterface::Update() Error  \n\t (ZCORESIMPLEINTERFACE_UPDATE)"},
    {101111, Root,
     "ZSimpleInterface::RegisterDeviceSignature() Error  \n\t Insertion failed. "
     "(ZCORESIMPLEINTERFACE_REGISTERSIGNATURE)"},
    {101112, Cascade, "ZSimpleInterface::StartRemoteUpdate() Error  \n\t (ZCORESIMPLEINTERFACE_STARTREMOTEUPDATE)"},
    {101113, Root,
     "ZSimpleInterface::StartRemoteUpdate() Error  \n\t Device id not found. "
     "(ZCORESIMPLEINTERFACE_STARTREMOTEUPDATE_DEVICEID)"},
    {101200, Cascade, "ZOutputInterface::HandleEvents() Error  \n\t (ZCOREOUTPUTINTERFACE_HANDLEEVENTS)"},
    {101201, Cascade, "ZOutputInterface::CommonDescribe() Error  \n\t (ZCOREOUTPUTINTERFACE_COMMONDESCRIBE)"},
    {101202, Cascade, "ZOutputInterface::GetOutputChannel() Error  \n\t (ZCOREOUTPUTINTERFACE_GETOUTPUTCHANNEL)"},
    {101203, Root,
     "ZOutputInterface::GetOutputChannel() Error  \n\t Device id not found. "
     "(ZCOREOUTPUTINTERFACE_GETOUTPUTCHANNEL_DEVICEID)"},
    {101204, Cascade,
     "ZOutputInterface::DefineImplicitOutputChannel() Error  \n\t (ZCOREOUTPUTINTERFACE_DEFINEIMPLICITOUTPUTCHANNEL)"},
    {101205, Root,
     "ZOutputInterface::DefineImplicitOutputChannel() Error  \n\t Device id not found. "
     "(ZCOREOUTPUTINTERFACE_DEFINEIMPLICITOUTPUTCHANNEL_DEVICEID)"},
    {101206, Root,
     "ZOutputInterface::DefineImplicitOutputChannel() Error  \n\t Device is disabled in the current initialisation. "
     "(ZCOREOUTPUTINTERFACE_DEFINEIMPLICITOUTPUTCHANNEL_DISABLED)"},
    {101300, Cascade, "ZControlInterface::HandleEvents() Error  \n\t (ZCORECONTROLINTERFACE_HANDLEEVENTS)"},
    {101301, Cascade, "ZControlInterface::CommonDescribe() Error  \n\t (ZCORECONTROLINTERFACE_COMMONDESCRIBE)"},
    {101302, Root,
     "ZControlInterface::GetControlDevice() Error  \n\t Device is not available. "
     "(ZCORECONTROLINTERFACE_GETCONTROLDEVICE)"},
    {101400, Cascade, "ZFeedbackInterface::HandleEvents() Error  \n\t (ZCOREFEEDBACKINTERFACE_HANDLEEVENTS)"},
    {101401, Cascade,
     "ZFeedbackInterface::GetFeedbackChannel() Error  \n\t (ZCOREFEEDBACKINTERFACE_GETFEEDBACKCHANNEL)"},
    {101402, Root,
     "ZFeedbackInterface::GetFeedbackChannel() Error  \n\t Device id not found. "
     "(ZCOREFEEDBACKINTERFACE_GETFEEDBACKCHANNEL_DEVICEID)"},
    {101403, Cascade, "ZFeedbackInterface::CommonDescribe() Error  \n\t (ZCOREFEEDBACKINTERFACE_COMMONDESCRIBE)"},
    {102200, Root,
     "ZSimpleInterfaceState::Resume() Error  \n\t Command is illegal in this state. "
     "(ZCORESIMPLEINTERFACESTATE_RESUME)"},
    {102201, Root,
     "ZSimpleInterfaceState::Enumerate() Error  \n\t Command is illegal in this state. "
     "(ZCORESIMPLEINTERFACESTATE_ENUMERATE)"},
    {102202, Root,
     "ZSimpleInterfaceState::Describe() Error  \n\t Command is illegal in this state. "
     "(ZCORESIMPLEINTERFACESTATE_DESCRIBE)"},
    {102203, Root,
     "ZSimpleInterfaceState::Initialise() Error  \n\t Command is illegal in this state. "
     "(ZCORESIMPLEINTERFACESTATE_INITIALISE)"},
    {102204, Cascade, "ZSimpleInterfaceState::Activate() Error  \n\t (ZCORESIMPLEINTERFACESTATE_ACTIVATE)"},
    {102205, Root,
     "ZSimpleInterfaceState::Disable() Error  \n\t Command is illegal in this state. "
     "(ZCORESIMPLEINTERFACESTATE_DISABLE)"},
    {102206, Root,
     "ZSimpleInterfaceState::TransitionTo() Error  \n\t State transition illegal. "
     "(ZCORESIMPLEINTERFACESTATE_ILLEGALTRANSITION)"},
    {102207, Root,
     "ZSimpleInterfaceState::ChangeState() Error  \n\t State invariant violated. "
     "(ZCORESIMPLEINTERFACESTATE_CHANGESTATE_INVARIANT)"},
    {102300, Root,
     "ZSimpleInterfaceStateIdle::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCORESIMPLEINTERFACESTATEIDLE_TRANSITION)"},
    {102301, Cascade,
     "ZSimpleInterfaceStateIdle::HandleDeviceTransition() Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITION_CHANGESTATE)"},
    {102302, Cascade, "ZSimpleInterfaceStateIdle::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATEIDLE_DISABLE)"},
    {102303, Cascade, "ZSimpleInterfaceStateIdle::Initialise() Error  \n\t (ZCORESIMPLEINTERFACESTATEIDLE_INITIALISE)"},
    {102304, Cascade,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED)"},
    {102305, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t This should never happen. "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
    {102306, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory attribute "
     "missing in <*Device> element in initialisation XML document. "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
    {102307, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory subelement "
     "missing in <*Device> element in initialisation XML document. "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
    {102308, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device with specified "
     "identity not available. (ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
    {102309, Root,
     "ZSimpleInterfaceStateIdle::HandleDeviceTransition() Error  \n\t Some devices are in illegal state. "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_ILL)"},
    {102310, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Duplicate identity tag. "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
    {102311, Cascade,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_ERROR)"},
    {102312, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t Some devices are in illegal "
     "state. (ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_ERROR_ILL)"},
    {102313, Root,
     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device with specified "
     "identity appears as enabled more than once. "
     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    {102400, Cascade,
     "ZSimpleInterfaceStateInitialised::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATEINITIALISED_DISABLE)"},
    {102401, Cascade,
     "ZSimpleInterfaceStateInitialised::Activate() Error  \n\t (ZCORESIMPLEINTERFACESTATEINITIALISED_ACTIVATE)"},
    {102402, Root,
     "ZSimpleInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITION)"},
    {102403, Cascade,
     "ZSimpleInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITION_CHANGESTATE)"},
    {102404, Root,
     "ZSimpleInterfaceStateInitialised::TransitionTo(ZSimpleInterfaceStateRunning*) Error  \n\t Some devices are in "
     "illegal state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_RUNNING_ILL)"},
    {102405, Cascade,
     "ZSimpleInterfaceStateInitialised::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE)"},
    {102406, Root,
     "ZSimpleInterfaceStateInitialised::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t Some devices are in "
     "illegal state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE_ILL)"},
    {102407, Cascade,
     "ZSimpleInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateError*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_ERROR)"},
    {102408, Root,
     "ZSimpleInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in "
     "illegal state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_ERROR_ILL)"},
    {102500, Root,
     "ZSimpleInterfaceStateRunning::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITION)"},
    {102501, Cascade,
     "ZSimpleInterfaceStateRunning::HandleDeviceTransition() Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITION_CHANGESTATE)"},
    {102502, Cascade, "ZSimpleInterfaceStateRunning::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATERUNNING_DISABLE)"},
    {102503, Cascade,
     "ZSimpleInterfaceStateRunning::Initialise() Error  \n\t (ZCORESIMPLEINTERFACESTATERUNNING_INITIALISE)"},
    {102504, Cascade,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_IDLE)"},
    {102505, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
     "state. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_IDLE_ILL)"},
    {102506, Cascade,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED)"},
    {102507, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t This should never "
     "happen. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
    {102508, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory attribute "
     "missing in <*Device> element in initialisation XML document. "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
    {102509, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory subelement "
     "missing in <*Device> element in initialisation XML document. "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
    {102510, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device with specified "
     "identity not available. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
    {102511, Root,
     "ZSimpleInterfaceStateRunning::HandleDeviceTransition() Error  \n\t Some devices are in illegal state. "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_ILL)"},
    {102512, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Duplicate identity "
     "tag. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
    {102513, Cascade,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_ERROR)"},
    {102514, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t Some devices are in illegal "
     "state. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_ERROR_ILL)"},
    {102515, Root,
     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device with specified "
     "identity appears as enabled more than once. "
     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    {102600, Root,
     "ZSimpleInterfaceStateError::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCORESIMPLEINTERFACESTATEERROR_TRANSITION)"},
    {102601, Cascade, "ZSimpleInterfaceStateError::Resume() Error  \n\t (ZCORESIMPLEINTERFACESTATEERROR_RESUME)"},
    {102602, Cascade, "ZSimpleInterfaceStateError::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATEERROR_DISABLE)"},
    {102603, Cascade,
     "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_IDLE)"},
    {102604, Root,
     "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
     "state. (ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_IDLE_ILL)"},
    {102605, Cascade,
     "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateRunning*) Error  \n\t "
     "(ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_RUNNING)"},
    {102606, Root,
     "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateRunning*) Error  \n\t Some devices are in illegal "
     "state. (ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_RUNNING_ILL)"},
};

constexpr TraceNames names[] = {
    {1011,
     "ZSimpleInterface",
     {{1, "ChangeState()"},
      {2, "StartRemoteUpdate()"},
      {6, "Resume()"},
      {7, "Enumerate()"},
      {8, "Describe()"},
      {9, "Initialise()"},
      {10, "Activate()"},
      {11, "Disable()"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "RUNNING"}, {3, "ERROR"}}},
    {1012,
     "ZOutputInterface",
     {{1, "HandleEvents()"}, {2, "DefineImplicitOutputChannel()"}, {3, "GetOutputChannel()"}}},
    {1013, "ZControlInterface", {{1, "HandleEvents()"}, {2, "GetControlDevice()"}}},
    {1014, "ZFeedbackInterface", {{1, "HandleEvents()"}, {2, "GetFeedbackChannel()"}}},
    {1022, "ZSimpleInterfaceState"},
    {1023, "ZSimpleInterfaceStateIdle"},
    {1024, "ZSimpleInterfaceStateInitialised"},
    {1025, "ZSimpleInterfaceStateRunning"},
    {1026, "ZSimpleInterfaceStateError"}};

}  // namespace

extern const Catalogue simpleInterfaceCatalogue{errors, names};
