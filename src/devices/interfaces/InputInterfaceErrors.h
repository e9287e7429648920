/*
 * Defines the errors of the input interface as one constant object, from which the command rows,
 * the rules and the error catalogue take their entries. Root rows begin a chain and go with
 * Raise(); Cascade rows are put on top of an earlier failure with Push(). Rows at the top level
 * concern the interface as a whole, and each nested group belongs to one state. The leading digits
 * of a state's codes match the id of its class in the trace names: 101802 belongs to 1018, the
 * Ready state.
 */
#pragma once

#include "devices/interfaces/SectionErrors.h"

/* Has to stay constexpr, because the command rows and the rules are themselves constants built
   from it. Being inline, it is one and the same object in all source files that include it. */
inline constexpr struct InputInterfaceErrors {
  /* This row and the next two reach the common interface code through the rules, as
     enumerateFailed, describeFailed and initialiseFailed. */
  ErrorRow enumerating{101001, Cascade, "ZInputInterface::Enumerate() Error  \n\t (ZCOREINPUTINTERFACE_ENUMERATE)"};
  ErrorRow describing{101002, Cascade, "ZInputInterface::Describe() Error  \n\t (ZCOREINPUTINTERFACE_DESCRIBE)"};
  ErrorRow initialising{101003, Cascade, "ZInputInterface::Initialise() Error  \n\t (ZCOREINPUTINTERFACE_INITIALISE)"};
  /* The search covers enabled devices only, so a device that is registered but not enabled gives
     this error too. The caller's channel pointer is then null. */
  ErrorRow unknownDevice{101004, Root,
                         "ZInputInterface::GetInputChannel() Error  \n\t Device id not found. \n\t "
                         "(ZCOREINPUTINTERFACE_GETINPUTCHANNEL_DEVICEID)"};
  /* Here the device was found, but its own GetInputChannel() failed. That failure lies below this
     row. */
  ErrorRow findingChannel{101005, Cascade,
                          "ZInputInterface::GetInputChannel() Error  \n\t (ZCOREINPUTINTERFACE_GETINPUTCHANNEL)"};
  /* Outermost row of a failed Disable(). Below it lies 101804 if the way from Ready to Idle
     failed, or 101510 if the call came in Armed or Measuring. */
  ErrorRow disabling{101006, Cascade, "ZInputInterface::Disable() Error  \n\t (ZCOREINPUTINTERFACE_DISABLE)"};
  /* Also covers a refusal: Activate() called in Ready gives this row on top of 101509. */
  ErrorRow activating{101007, Cascade, "ZInputInterface::Activate() Error  \n\t (ZCOREINPUTINTERFACE_ACTIVATE)"};
  ErrorRow changingState{101008, Cascade,
                         "ZInputInterface::ChangeState() Error  \n\t (ZCOREINPUTINTERFACE_CHANGESTATE)"};
  /* The three Root rows of Update() separate a wrong sender, an event that is no change of state,
     and a change that is invalid in itself. A change that is merely not allowed in the present
     state has a row of its own, illegalDeviceChange, in each state group. */
  ErrorRow badSender{101009, Root,
                     "ZInputInterface::Update() Error  \n\t Argument is not a pointer to ZInputDevice. \n\t "
                     "(ZCOREINPUTINTERFACE_UPDATE_BADSENDER)"};
  ErrorRow badEvent{101010, Root,
                    "ZInputInterface::Update() Error  \n\t Argument does not announce a state transition. \n\t "
                    "(ZCOREINPUTINTERFACE_UPDATE_BADEVENT)"};
  ErrorRow badTransition{101011, Root,
                         "ZInputInterface::Update() Error  \n\t Invalid state transition. \n\t "
                         "(ZCOREINPUTINTERFACE_UPDATE_BADTRANSITION)"};
  ErrorRow updating{101012, Cascade, "ZInputInterface::Update() Error  \n\t (ZCOREINPUTINTERFACE_UPDATE)"};
  /* HandleEvents() uses this one row whether the polling, a set of cycles or a diagnostic cycle
     failed. Only the rows below it tell these cases apart. */
  ErrorRow polling{101013, Cascade, "ZInputInterface::HandleEvents() Error  \n\t (ZCOREINPUTINTERFACE_HANDLEEVENTS)"};
  /* Two devices may not share an identity, since the initialisation section picks a device by its
     identity alone. */
  ErrorRow identityTwice{101014, Root,
                         "ZInputInterface::RegisterDeviceSignature() Error  \n\t Insertion failed. \n\t "
                         "(ZCOREINPUTINTERFACE_REGISTERSIGNATURE)"};
  /* Reaches the base class as an argument of the constructor and not through the rules. */
  ErrorRow describingDevices{101015, Cascade,
                             "ZInputInterface::CommonDescribe() Error  \n\t (ZCOREINPUTINTERFACE_COMMONDESCRIBE)"};
  /* The symbol in the text says LAUNCHFTTOOL, as does the trace name of the same command, although
     the method is called StartRemoteUpdate. */
  ErrorRow unknownDeviceToUpdate{101016, Root,
                                 "ZInputInterface::StartRemoteUpdate() Error  \n\t Device id not found. \n\t "
                                 "(ZCOREINPUTINTERFACE_LAUNCHFTTOOL_DEVICEID)"};
  ErrorRow updatingRemotely{101017, Cascade,
                            "ZInputInterface::StartRemoteUpdate() Error  \n\t (ZCOREINPUTINTERFACE_LAUNCHFTTOOL)"};
  /* One row serves all states that refuse the command, so the code does not tell in which state
     the call came. This one is the answer in Idle, Initialised, Armed, Measuring and Error alike. */
  ErrorRow armNotAllowed{
      101500, Root,
      "ZInputInterfaceState::Arm() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_ARM)"};
  /* Only Armed allows a start. Start() straight after Activate(), with no Arm() between them, ends
     here. */
  ErrorRow startNotAllowed{
      101501, Root,
      "ZInputInterfaceState::Start() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_START)"};
  /* Given in Idle, Initialised and Error, where no sampling is possible. */
  ErrorRow sampleNotAllowed{
      101502, Root,
      "ZInputInterfaceState::Sample() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_SAMPLE)"};
  /* A second Stop() in a row ends here, because the first has already led to Armed. */
  ErrorRow stopNotAllowed{
      101503, Root,
      "ZInputInterfaceState::Stop() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_STOP)"};
  /* Disarm() does not stop a measurement. In Measuring it is refused, and Stop() has to come
     first. */
  ErrorRow disarmNotAllowed{
      101504, Root,
      "ZInputInterfaceState::Disarm() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_DISARM)"};
  /* Resume() is for leaving Error and is refused in the other five states. */
  ErrorRow resumeNotAllowed{
      101505, Root,
      "ZInputInterfaceState::Resume() Error  \n\t Command is illegal in this state. (ZCOREINPUTINTERFACESTATE_RESUME)"};
  /* Enumerate and Describe are refused in Initialised alone, the state between reading the section
     and activating the devices. */
  ErrorRow enumerateNotAllowed{101506, Root,
                               "ZInputInterfaceState::Enumerate() Error  \n\t Command is illegal in this state. "
                               "(ZCOREINPUTINTERFACESTATE_ENUMERATE)"};
  ErrorRow describeNotAllowed{101507, Root,
                              "ZInputInterfaceState::Describe() Error  \n\t Command is illegal in this state. "
                              "(ZCOREINPUTINTERFACESTATE_DESCRIBE)"};
  /* Given in Initialised, Armed, Measuring and Error. An interface in Error first has to reach
     Idle through Disable() or Ready through Resume(). */
  ErrorRow initialiseNotAllowed{101508, Root,
                                "ZInputInterfaceState::Initialise() Error  \n\t Command is illegal in this state. "
                                "(ZCOREINPUTINTERFACESTATE_INITIALISE)"};
  /* The only Cascade row among the codes from 101500 on that belong to no single state, and the
     reason why Activate is refused with a Fail. */
  ErrorRow activateNotAllowed{101509, Cascade,
                              "ZInputInterfaceState::Activate() Error  \n\t (ZCOREINPUTINTERFACESTATE_ACTIVATE)"};
  /* Given in Armed and Measuring only; Disable() is allowed even in Idle and in Error. */
  ErrorRow disableNotAllowed{101510, Root,
                             "ZInputInterfaceState::Disable() Error  \n\t Command is illegal in this state. "
                             "(ZCOREINPUTINTERFACESTATE_DISABLE)"};
  ErrorRow illegalTransition{101511, Root,
                             "ZInputInterfaceState::TransitionTo() Error  \n\t State transition illegal. "
                             "(ZCOREINPUTINTERFACESTATE_ILLEGALTRANSITION)"};
  /* The rules pass it on as marksLeft. It is a Root row, as it reports a broken rule of the
     interface itself and not the failure of a device. */
  ErrorRow workLeft{101512, Root,
                    "ZInputInterfaceState::ChangeState() Error  \n\t State invariant violated. "
                    "(ZCOREINPUTINTERFACESTATE_CHANGESTATE_INVARIANT)"};

  /* Holds a set of section rows, because a first Initialise starts from Idle. Ready has a second
     set for a repeated one. */
  struct {
    /* Answers a device change that the table does not list for Idle, such as a jump from Idle
       straight to Ready. */
    ErrorRow illegalDeviceChange{101600, Root,
                                 "ZInputInterfaceStateIdle::HandleDeviceTransition() Error  \n\t Device state "
                                 "transition illegal in this interface "
                                 "state. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITION)"};
    /* Stands in errorAfterDeviceFailed, for trouble while reacting to a device. Trouble after a
       command has the row of that command instead. */
    ErrorRow followingDevice{101601, Cascade,
                             "ZInputInterfaceStateIdle::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITION_CHANGESTATE)"};
    /* Disable() in Idle goes to Idle once more, so it can fail here as well. */
    ErrorRow disabling{101602, Cascade,
                       "ZInputInterfaceStateIdle::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEIDLE_DISABLE)"};
    /* Names the command that failed; the section rows say what was wrong with the document or the
       device. */
    ErrorRow initialising{
        101603, Cascade,
        "ZInputInterfaceStateIdle::Initialise() Error  \n\t (ZCOREINPUTINTERFACESTATEIDLE_INITIALISE)"};
    /* Designated initialisers have to follow the order of the members in SectionErrors, whatever
       the codes are. Only reading is a Cascade row, as it stands on top of a device's failure; the
       others are faults found while reading. noElement serves a missing Identity as well as an
       element with neither Settings nor Disable. unreadable serves text that does not parse, a
       missing section and a missing mediator. */
    SectionErrors section{
        .reading{101604, Cascade,
                 "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t "
                 "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED)"},
        .noId{101605, Root,
              "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory "
              "attribute missing "
              "in <InputDevice> element in initialisation XML document. "
              "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
        .noElement{
            101606, Root,
            "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory subelement "
            "missing in <InputDevice> element in initialisation XML document. "
            "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
        .unknownDevice{
            101607, Root,
            "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Input device with "
            "specified "
            "identity not available. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
        .notInitialised{101608, Root,
                        "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Some "
                        "devices are in illegal "
                        "state. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_ILL)"},
        .duplicateId{101609, Root,
                     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Duplicate "
                     "identity tag. "
                     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
        .unreadable{101610, Root,
                    "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t This should "
                    "never happen. "
                    "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
        .deviceTwice{101612, Root,
                     "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Device with "
                     "specified "
                     "identity appears as enabled more than once. "
                     "(ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    };
    /* The groups from Idle to Measuring each have such a row for their way to Error; the Error
       group has none. */
    ErrorRow notAtRest{
        101611, Root,
        "ZInputInterfaceStateIdle::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEIDLE_TRANSITIONTO_ERROR_ILL)"};
  } idle;

  /* Rows for arming, sampling or a new section are absent, because Initialised allows only
     Activate and Disable. */
  struct {
    ErrorRow disabling{
        101700, Cascade,
        "ZInputInterfaceStateInitialised::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEINITIALISED_DISABLE)"};
    /* Goes with the Go from Initialised to Ready. Activate() then puts 101007 on top of it. */
    ErrorRow activating{
        101701, Cascade,
        "ZInputInterfaceStateInitialised::Activate() Error  \n\t (ZCOREINPUTINTERFACESTATEINITIALISED_ACTIVATE)"};
    /* A device that falls back from Ready to Initialised gets this row, whereas its step forward
       to Ready is accepted. */
    ErrorRow illegalDeviceChange{
        101702, Root,
        "ZInputInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITION)"};
    ErrorRow followingDevice{101703, Cascade,
                             "ZInputInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITION_CHANGESTATE)"};
    /* The way to Ready has three such rows, told apart by where it began: 101704 from Initialised,
       101905 from Armed and 102106 from Error. */
    ErrorRow notReady{
        101704, Root,
        "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t Some devices are in "
        "illegal state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_READY_ILL)"};
    ErrorRow notAtRest{
        101705, Root,
        "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in "
        "illegal state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_ERROR_ILL)"};
    /* Disabling has two Cascade rows in this group: 101700 for the command and this one for the
       step to Idle that it causes. */
    ErrorRow disablingDevices{101706, Cascade,
                              "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t "
                              "(ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE)"};
    /* Begins a chain of its own for devices found in the wrong state, while 101706 needs an
       earlier failure to stand on. */
    ErrorRow notIdle{101707, Root,
                     "ZInputInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t Some "
                     "devices are in illegal "
                     "state. (ZCOREINPUTINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE_ILL)"};
  } initialised;

  /* The largest group, since Ready allows arming, sampling, disabling and a new Initialise. */
  struct {
    /* A device that goes from Ready to Armed by itself gets this row, because that change is
       listed for Ready only while Arming is under way. */
    ErrorRow illegalDeviceChange{
        101800, Root,
        "ZInputInterfaceStateReady::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITION)"};
    ErrorRow followingDevice{101801, Cascade,
                             "ZInputInterfaceStateReady::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEREADY_TRANSITION_CHANGESTATE)"};
    /* Arm() puts no general row on top of this one, unlike Activate() and Disable(), which add
       101007 and 101006. */
    ErrorRow arming{101802, Cascade,
                    "ZInputInterfaceStateReady::Arm() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_ARM)"};
    /* Sample() chooses between this row, 101903 and 102001 by the state of the interface, although
       it treats the devices alike in all three. */
    ErrorRow sampling{101803, Cascade,
                      "ZInputInterfaceStateReady::Sample() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_SAMPLE)"};
    ErrorRow disabling{101804, Cascade,
                       "ZInputInterfaceStateReady::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_DISABLE)"};
    ErrorRow disablingDevices{101805, Cascade,
                              "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t "
                              "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_IDLE)"};
    ErrorRow notIdle{
        101806, Root,
        "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_IDLE_ILL)"};
    /* The same eight rows as in Idle, under other codes. No fixed offset leads from one set to the
       other: reading goes from 101604 to 101807, which is 203 more, but unreadable goes from
       101610 to 101811, which is 201 more. */
    SectionErrors section{
        .reading{101807, Cascade,
                 "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t "
                 "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED)"},
        .noId{
            101808, Root,
            "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory attribute "
            "missing in <InputDevice> element in initialisation XML document. "
            "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
        .noElement{101809, Root,
                   "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Mandatory "
                   "subelement "
                   "missing in <InputDevice> element in initialisation XML document. "
                   "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
        .unknownDevice{
            101810, Root,
            "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Input device with "
            "specified identity not available. "
            "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
        .notInitialised{
            101812, Root,
            "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Some devices are in "
            "illegal state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_ILL)"},
        .duplicateId{101813, Root,
                     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Duplicate "
                     "identity tag. "
                     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
        .unreadable{101811, Root,
                    "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t This should "
                    "never happen. "
                    "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
        .deviceTwice{101818, Root,
                     "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateInitialised*) Error  \n\t Device "
                     "with specified "
                     "identity appears as enabled more than once. "
                     "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    };
    ErrorRow armingDevices{101814, Cascade,
                           "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t "
                           "(ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_ARMED)"};
    /* The interface goes on arming when a device falls to Error, so a fault may show only in the
       check at the end. That is why a Root row is needed beside 101814. */
    ErrorRow notArmed{
        101815, Root,
        "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_ARMED_ILL)"};
    /* Used when reading a section failed and the interface had started from Ready. From Idle it is
       101603. */
    ErrorRow initialising{
        101816, Cascade,
        "ZInputInterfaceStateReady::Initialise() Error  \n\t (ZCOREINPUTINTERFACESTATEREADY_INITIALISE)"};
    ErrorRow notAtRest{
        101817, Root,
        "ZInputInterfaceStateReady::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEREADY_TRANSITIONTO_ERROR_ILL)"};
  } ready;

  /* Two ways lead on from Armed, Start to Measuring and Disarm to Ready, so there is a pair of
     rows for each: one for a failure on the way and one for a wrong state at the end. */
  struct {
    /* A device that disarms itself gets this row, because Armed to Ready is listed only for
       Disarming and Failing. */
    ErrorRow illegalDeviceChange{
        101900, Root,
        "ZInputInterfaceStateArmed::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITION)"};
    /* Used for a start ordered from outside and also for one that follows a master, since both go
       through the same command row. */
    ErrorRow starting{101901, Cascade,
                      "ZInputInterfaceStateArmed::Start() Error  \n\t (ZCOREINPUTINTERFACESTATEARMED_START)"};
    ErrorRow disarming{101902, Cascade,
                       "ZInputInterfaceStateArmed::Disarm() Error  \n\t (ZCOREINPUTINTERFACESTATEARMED_DISARM)"};
    ErrorRow sampling{101903, Cascade,
                      "ZInputInterfaceStateArmed::Sample() Error  \n\t (ZCOREINPUTINTERFACESTATEARMED_SAMPLE)"};
    ErrorRow disarmingDevices{101904, Cascade,
                              "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t "
                              "(ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_READY)"};
    ErrorRow notReady{
        101905, Root,
        "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_READY_ILL)"};
    ErrorRow startingDevices{101906, Cascade,
                             "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateMeasuring*) Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_MEASURING)"};
    ErrorRow notMeasuring{101907, Root,
                          "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateMeasuring*) Error  \n\t Some "
                          "devices are in illegal "
                          "state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_MEASURING_ILL)"};
    ErrorRow notAtRest{
        101908, Root,
        "ZInputInterfaceStateArmed::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEARMED_TRANSITIONTO_ERROR_ILL)"};
    /* FollowMaster() puts it on top when the start of the other devices failed. The chain 101909
       over 101901 shows that a master device, and not a caller, set off the start. */
    ErrorRow followingMaster{101909, Cascade,
                             "ZInputInterfaceStateArmed::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEARMED_TRANSITION_START)"};
    /* For other reactions to a device than following a master, which has 101909. */
    ErrorRow followingDevice{101910, Cascade,
                             "ZInputInterfaceStateArmed::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEARMED_TRANSITION_CHANGESTATE)"};
  } armed;

  /* Measuring allows Sample and Stop but neither Disarm nor Disable, so there are no rows for
     those two. */
  struct {
    /* Measuring to Ready in one step is not listed, so a device that skips Armed gets this row. */
    ErrorRow illegalDeviceChange{
        102000, Root,
        "ZInputInterfaceStateMeasuring::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCOREINPUTINTERFACESTATEMEASURING_TRANSITION)"};
    ErrorRow sampling{102001, Cascade,
                      "ZInputInterfaceStateMeasuring::Sample() Error  \n\t (ZCOREINPUTINTERFACESTATEMEASURING_SAMPLE)"};
    ErrorRow stopping{102002, Cascade,
                      "ZInputInterfaceStateMeasuring::Stop() Error  \n\t (ZCOREINPUTINTERFACESTATEMEASURING_STOP)"};
    /* Counterpart of 101909 for a master that has stopped by itself; 102002 then lies below it. */
    ErrorRow followingMaster{102003, Cascade,
                             "ZInputInterfaceStateMeasuring::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEMEASURING_TRANSITION_STOP)"};
    ErrorRow followingDevice{102004, Cascade,
                             "ZInputInterfaceStateMeasuring::HandleDeviceTransition() Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEMEASURING_TRANSITION_CHANGESTATE)"};
    ErrorRow stoppingDevices{102005, Cascade,
                             "ZInputInterfaceStateMeasuring::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEMEASURING_TRANSITIONTO_ARMED)"};
    /* Concerns the way down from Measuring after a stop. The way up from Ready has its own
       notArmed, 101815. */
    ErrorRow notArmed{102006, Root,
                      "ZInputInterfaceStateMeasuring::TransitionTo(ZInputInterfaceStateArmed*) Error  \n\t Some "
                      "devices are in illegal "
                      "state. (ZCOREINPUTINTERFACESTATEMEASURING_TRANSITIONTO_ARMED_ILL)"};
    ErrorRow notAtRest{102007, Root,
                       "ZInputInterfaceStateMeasuring::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some "
                       "devices are in illegal "
                       "state. (ZCOREINPUTINTERFACESTATEMEASURING_TRANSITIONTO_ERROR_ILL)"};
  } measuring;

  /* There is no followingDevice here, and the rules accordingly list no errorAfterDeviceFailed for
     Error. */
  struct {
    /* In Error the table lists changes to Idle and Ready while Resuming, and a change to Error
       outside any work. A device that goes to Initialised gets this row. */
    ErrorRow illegalDeviceChange{
        102100, Root,
        "ZInputInterfaceStateError::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCOREINPUTINTERFACESTATEERROR_TRANSITION)"};
    /* Passed on in the rules as resumeFailed, beside Ready as the state to be reached. */
    ErrorRow resuming{102101, Cascade,
                      "ZInputInterfaceStateError::Resume() Error  \n\t (ZCOREINPUTINTERFACESTATEERROR_RESUME)"};
    /* Takes two failures: the way to Idle fails and is dismissed, and then the return to Error
       fails too. Disable() puts 101006 on top. */
    ErrorRow disabling{102102, Cascade,
                       "ZInputInterfaceStateError::Disable() Error  \n\t (ZCOREINPUTINTERFACESTATEERROR_DISABLE)"};
    /* When Disable() is called in Error, a failed way to Idle is dismissed, so its caller may get
       0 in spite of it. */
    ErrorRow disablingDevices{102103, Cascade,
                              "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t "
                              "(ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_IDLE)"};
    ErrorRow notIdle{
        102104, Root,
        "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_IDLE_ILL)"};
    ErrorRow resumingDevices{102105, Cascade,
                             "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t "
                             "(ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_READY)"};
    ErrorRow notReady{
        102106, Root,
        "ZInputInterfaceStateError::TransitionTo(ZInputInterfaceStateReady*) Error  \n\t Some devices are in illegal "
        "state. (ZCOREINPUTINTERFACESTATEERROR_TRANSITIONTO_READY_ILL)"};
  } inError;
} inputInterfaceError;
