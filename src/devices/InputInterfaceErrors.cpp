/*
 * Supplies the error texts of the input interface and its names for the trace, as two constant
 * tables joined in one catalogue object. The error table gives each number a kind, Root or
 * Cascade, and a text; the name table gives each trace id a class name and, for ZInputInterface,
 * the names of methods and states as well. Numbers tie the two together: an error number divided
 * by 100, remainder dropped, is the trace id of the class its text names, so 101605 leads to 1016,
 * ZInputInterfaceStateIdle. Both tables are private to this file, and other code gets at them
 * through inputInterfaceCatalogue.
 */
#include "foundation/Catalogue.h"

namespace {

// Numbers ascend, none occurs twice, and each block of a hundred runs without a gap, so a new row
// takes the next number of its class. Root rows state a reason; Cascade rows name only the method
// and the tag, as the reason belongs to the error beneath them. The same reason has different
// numbers in different states, at no fixed distance: a duplicate identity tag is 101609 from Idle
// but 101813 from Ready. Class and method names are plain text here, so the compiler notices no
// renaming. Where a text is split into several literals, the space before the break must stay,
// since the compiler joins them directly.
constexpr ErrorRow errors[] = {
    {101001, Cascade, "ZInputInterface::Enumerate() Error  \n\t (ZCOREINPUTINTERFACE_ENUMERATE)"},
    {101002, Cascade, "ZInputInterface::Describe() Error  \n\t (ZCOREINPUTINTERFACE_DESCRIBE)"},
    {101003, Cascade, "ZInputInterface::Initialise() Error  \n\t (ZCOREINPUTINTERFACE_INITIALISE)"},
    {101004, Root,
     "ZInputInterface::GetInputChannel() Error  \n\t Device id not found. \n\t "
     "(ZCOREINPUTINTERFACE_GETINPUTCHANNEL_DEVICEID)"},
    {101005, Cascade, "ZInputInterface::GetInputChannel() Error  \n\t (ZCOREINPUTINTERFACE_GETINPUTCHANNEL)"},
    {101006, Cascade, "ZInputInterface::Disable() Error  \n\t (ZCOREINPUTINTERFACE_DISABLE)"},
    {101007, Cascade, "ZInputInterface::Activate() Error  \n\t (ZCOREINPUTINTERFACE_ACTIVATE)"},
    {101008, Cascade, "ZInputInterface::ChangeState() Error  \n\t (ZCOREINPUTINTERFACE_CHANGESTATE)"},
    {101009, Root,
     "ZInputInterface::Update() Error  \n\t Argument is not a pointer to ZInputDevice. \n\t "
     "(ZCOREINPUTINTERFACE_UPDATE_BADSENDER)"},
    {101010, Root,
     "ZInputInterface::Update() Error  \n\t Argument does not announce a state transition. \n\t "
     "(ZCOREINPUTINTERFACE_UPDATE_BADEVENT)"},
    {101011, Root,
     "ZInputInterface::Update() Error  \n\t Invalid state transition. \n\t (ZCOREINPUTINTERFACE_UPDATE_BADTRANSITION)"},
    {101012, Cascade, "ZInputInterface::Update() Error  \n\t (ZCOREINPUTINTERFACE_UPDATE)"},
    {101013, Cascade, "ZInputInterface::HandleEvents() Error  \n\t (ZCOREINPUTINTERFACE_HANDLEEVENTS)"},
    {101014, Root,
     "ZInputInterface::RegisterDeviceSignature() Error  \n\t Insertion failed. \n\t "
     "(ZCOREINPUTINTERFACE_REGISTERSIGNATURE)"},
    {101015, Cascade, "ZInputInterface::CommonDescribe() Error  \n\t (ZCOREINPUTINTERFACE_COMMONDESCRIBE)"},
    {101016, Root,
     "ZInputInterface::StartRemoteUpdate() Error  \n\t Device id not found. \n\t "
     "(ZCOREINPUTINTERFACE_LAUNCHFTTOOL_DEVICEID)"},
    {101017, Cascade, "ZInputInterface::StartRemoteUpdate() Error  \n\t (ZCOREINPUTINTERFACE_LAUNCHFTTOOL)"},
    {101500, Root,
     "ZInputInterfaceState::Arm() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_ARM)"},
    {101501, Root,
     "ZInputInterfaceState::Start() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_START)"},
    {101502, Root,
     "ZInputInterfaceState::Sample() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_SAMPLE)"},
    {101503, Root,
     "ZInputInterfaceState::Stop() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_STOP)"},
    {101504, Root,
     "ZInputInterfaceState::Disarm() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_DISARM)"},
    {101505, Root,
     "ZInputInterfaceState::Resume() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_RESUME)"},
    {101506, Root,
     "ZInputInterfaceState::Enumerate() Error  \n\t Command is illegal in this state. "
     "(ZCOREINPUTINTERFACESTATE_ENUMERATE)"},
    {101507, Root,
     "ZInputInterfaceState::Describe() Error  \n\t Command is illegal in this state. "
     "(ZCOREINPUTINTERFACESTATE_DESCRIBE)"},
    {101508, Root,
     "ZInputInterfaceState::Initialise() Error  \n\t Command is illegal in this state. "
     "(ZCOREINPUTINTERFACESTATE_INITIALISE)"},
    {101509, Cascade, "ZInputInterfaceState::Activate() Error  \n\t (ZCOREINPUTINTERFACESTATE_ACTIVATE)"},
    {101510, Root,
     "ZInputInterfaceState::Disable() Error  \n\t Command is illegal in this state. "
     "(ZCOREINPUTINTERFACESTATE_DISABLE)"},
    {101511, Root,
     "ZInputInterfaceState::TransitionTo() Error  \n\t State transition illegal. "
     "(ZCOREINPUTINTERFACESTATE_ILLEGALTRANSITION)"},
    {101512, Root,
     "ZInputInterfaceState::ChangeState() Error  \n\t State invariant violated. "
     "(ZCOREINPUTINTERFACESTATE_CHANGESTATE_INVARIANT)"},
    {101600, Root,
     "ZInputInterfaceStateIdle::HandleDeviceTransition() Error  \n\t Device state transition illegal in this interface "
     "state. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITION)"},
    {101601, Cascade,
     "ZInputInterfaceStateIdle::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITION_CHANGESTATE)"},
    {101602, Cascade, "ZInputInterfaceStateIdle::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEIDLE_DISABLE)"},
    {101603, Cascade, "ZInputInterfaceStateIdle::Initialise() Error  \n\t (ZCOREINPUTINTERFACESTATEIDLE_INITIALISE)"},
    {101604, Cascade,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED)"},
    {101605, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory attribute missing "
     "in <InputDevice> element in initialisation XML document. "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
    {101606, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory subelement "
     "missing in <InputDevice> element in initialisation XML document. "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
    {101607, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Input device with specified "
     "identity not available. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
    {101608, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_ILL)"},
    {101609, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Duplicate identity tag. "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
    {101610, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t This should never happen. "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
    {101611, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_ERROR_ILL)"},
    {101612, Root,
     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Device with specified "
     "identity appears as enabled more than once. "
     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    {101700, Cascade,
     "ZInputInterfaceStateInitialised::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEINITIALISED_DISABLE)"},
    {101701, Cascade,
     "ZInputInterfaceStateInitialised::Activate() Error  \n\t (ZCOREINPUTINTERFACESTATEINITIALISED_ACTIVATE)"},
    {101702, Root,
     "ZInputInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITION)"},
    {101703, Cascade,
     "ZInputInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITION_CHANGESTATE)"},
    {101704, Root,
     "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t Some devices are in "
     "illegal state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_READY_ILL)"},
    {101705, Root,
     "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in "
     "illegal state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_ERROR_ILL)"},
    {101706, Cascade,
     "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE)"},
    {101707, Root,
     "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE_ILL)"},
    {101800, Root,
     "ZInputInterfaceStateReady::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITION)"},
    {101801, Cascade,
     "ZInputInterfaceStateReady::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITION_CHANGESTATE)"},
    {101802, Cascade, "ZInputInterfaceStateReady::Arm() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_ARM)"},
    {101803, Cascade, "ZInputInterfaceStateReady::Sample() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_SAMPLE)"},
    {101804, Cascade, "ZInputInterfaceStateReady::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_DISABLE)"},
    {101805, Cascade,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_IDLE)"},
    {101806, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_IDLE_ILL)"},
    {101807, Cascade,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED)"},
    {101808, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory attribute "
     "missing in <InputDevice> element in initialisation XML document. "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
    {101809, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory subelement "
     "missing in <InputDevice> element in initialisation XML document. "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
    {101810, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Input device with "
     "specified identity not available. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
    {101811, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t This should never happen. "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
    {101812, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Some devices are in "
     "illegal state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_ILL)"},
    {101813, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Duplicate identity tag. "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
    {101814, Cascade,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_ARMED)"},
    {101815, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_ARMED_ILL)"},
    {101816, Cascade, "ZInputInterfaceStateReady::Initialise() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_INITIALISE)"},
    {101817, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_ERROR_ILL)"},
    {101818, Root,
     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Device with specified "
     "identity appears as enabled more than once. "
     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    {101900, Root,
     "ZInputInterfaceStateArmed::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITION)"},
    {101901, Cascade, "ZInputInterfaceStateArmed::Start() Error  \n\t (ZCOREINPUTINTERFACESTATEARMED_START)"},
    {101902, Cascade, "ZInputInterfaceStateArmed::Disarm() Error  \n\t (ZCOREINPUTINTERFACESTATEARMED_DISARM)"},
    {101903, Cascade, "ZInputInterfaceStateArmed::Sample() Error  \n\t (ZCOREINPUTINTERFACESTATEARMED_SAMPLE)"},
    {101904, Cascade,
     "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_READY)"},
    {101905, Root,
     "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_READY_ILL)"},
    {101906, Cascade,
     "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateMeasuring*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_MEASURING)"},
    {101907, Root,
     "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateMeasuring*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_MEASURING_ILL)"},
    {101908, Root,
     "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_ERROR_ILL)"},
    {101909, Cascade,
     "ZInputInterfaceStateArmed::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEARMED_TRANSITION_START)"},
    {101910, Cascade,
     "ZInputInterfaceStateArmed::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEARMED_TRANSITION_CHANGESTATE)"},
    {102000, Root,
     "ZInputInterfaceStateMeasuring::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCOREINPUTINTERFACESTATEMEASURING_TRANSITION)"},
    {102001, Cascade, "ZInputInterfaceStateMeasuring::Sample() Error  \n\t (ZCOREINPUTINTERFACESTATEMEASURING_SAMPLE)"},
    {102002, Cascade, "ZInputInterfaceStateMeasuring::Stop() Error  \n\t (ZCOREINPUTINTERFACESTATEMEASURING_STOP)"},
    {102003, Cascade,
     "ZInputInterfaceStateMeasuring::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEMEASURING_TRANSITION_STOP)"},
    {102004, Cascade,
     "ZInputInterfaceStateMeasuring::HandleDeviceTransition() Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEMEASURING_TRANSITION_CHANGESTATE)"},
    {102005, Cascade,
     "ZInputInterfaceStateMeasuring::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEMEASURING_TRANSITIONTO_ARMED)"},
    {102006, Root,
     "ZInputInterfaceStateMeasuring::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEMEASURING_TRANSITIONTO_ARMED_ILL)"},
    {102007, Root,
     "ZInputInterfaceStateMeasuring::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEMEASURING_TRANSITIONTO_ERROR_ILL)"},
    {102100, Root,
     "ZInputInterfaceStateError::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
     "interface state. (ZCOREINPUTINTERFACESTATEERROR_TRANSITION)"},
    {102101, Cascade, "ZInputInterfaceStateError::Resume() Error  \n\t (ZCOREINPUTINTERFACESTATEERROR_RESUME)"},
    {102102, Cascade, "ZInputInterfaceStateError::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEERROR_DISABLE)"},
    {102103, Cascade,
     "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_IDLE)"},
    {102104, Root,
     "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_IDLE_ILL)"},
    {102105, Cascade,
     "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t "
     "(ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_READY)"},
    {102106, Root,
     "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t Some devices are in illegal "
     "state. (ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_READY_ILL)"},
};

// Each row holds a trace id, a class name and, for 1010 alone, two more lists: method numbers with
// their names, then state numbers with theirs. The numbers are written out because position does
// not give them: 14 is absent, so HandleEvents() is 15 although it stands fourteenth. A number
// must agree with what the tracing code passes, or the trace shows a wrong name. Method 16 reads
// LaunchFtTool(), while errors 101016 and 101017 speak of StartRemoteUpdate() and have
// LAUNCHFTTOOL in their tags, so a search for one spelling misses the others. The state classes,
// 1015 to 1021, have a name only.
constexpr TraceNames names[] = {
    {1010,
     "ZInputInterface",
     {{1, "Arm()"},
      {2, "Start()"},
      {3, "Sample()"},
      {4, "Stop()"},
      {5, "Disarm()"},
      {6, "Resume()"},
      {7, "Enumerate()"},
      {8, "Describe()"},
      {9, "Initialise()"},
      {10, "Activate()"},
      {11, "Disable()"},
      {12, "GetInputChannel()"},
      {13, "ChangeState()"},
      {15, "HandleEvents()"},
      {16, "LaunchFtTool()"}},
     {{0, "IDLE"}, {1, "INITIALISED"}, {2, "READY"}, {3, "ARMED"}, {4, "MEASURING"}, {5, "ERROR"}}},
    {1015, "ZInputInterfaceState"},
    {1016, "ZInputInterfaceStateIdle"},
    {1017, "ZInputInterfaceStateInitialised"},
    {1018, "ZInputInterfaceStateReady"},
    {1019, "ZInputInterfaceStateArmed"},
    {1020, "ZInputInterfaceStateMeasuring"},
    {1021, "ZInputInterfaceStateError"}};

}  // namespace

// The word extern is needed: a const object at namespace scope is otherwise visible only in its
// own file, and devices/Module.cpp, which declares this name itself and takes its address, would
// not link. It stands outside the unnamed namespace for the same reason. A change of name or type
// has to be made in both places, as no header shared by the two declares it. The tables come first
// because the initialiser uses them.
extern const Catalogue inputInterfaceCatalogue{errors, names};
