/*
 * Pairs error codes with a kind and a message, all in one constant object that is read by member
 * path, as in simpleInterfaceError.idle.section.noId. The rows at the top belong to the interface
 * as a whole and to what its states have in common; the nested groups belong to one sort of
 * interface or to the state that is being left. A Root row gives a reason in its text, while a
 * Cascade row only names the operation under way and says little without the error beneath it. The
 * leading four digits of a code tell the group.
 */
#pragma once

#include "devices/interfaces/SectionErrors.h"

/* Being inline, this is one object for all the sources that include the header, not a copy in
   each. The values come from the default member initialisers, so the variable at the end needs no
   braces. */
inline constexpr struct SimpleInterfaceErrors {
  /* The first five rows name the command as called on the interface. The state groups have rows
     for the same commands one level down: a failed Initialise() in IDLE has 101102 here and 102303
     there. */
  ErrorRow enumerating{101100, Cascade, "ZSimpleInterface::Enumerate() Error  \n\t (ZCORESIMPLEINTERFACE_ENUMERATE)"};
  ErrorRow describing{101101, Cascade, "ZSimpleInterface::Describe() Error  \n\t (ZCORESIMPLEINTERFACE_DESCRIBE)"};
  ErrorRow initialising{101102, Cascade,
                        "ZSimpleInterface::Initialise() Error  \n\t (ZCORESIMPLEINTERFACE_INITIALISE)"};
  ErrorRow activating{101103, Cascade, "ZSimpleInterface::Activate() Error  \n\t (ZCORESIMPLEINTERFACE_ACTIVATE)"};
  ErrorRow disabling{101104, Cascade, "ZSimpleInterface::Disable() Error  \n\t (ZCORESIMPLEINTERFACE_DISABLE)"};
  /* Does not tell which states were involved. That is in the TransitionTo() rows of the groups,
     such as 102405 for INITIALISED to IDLE. */
  ErrorRow changingState{101105, Cascade,
                         "ZSimpleInterface::ChangeState() Error  \n\t (ZCORESIMPLEINTERFACE_CHANGESTATE)"};
  /* Update() has separate reasons for a sender of the wrong type, an event that is no transition
     and a transition that is invalid, so the code alone tells which of its arguments was at fault. */
  ErrorRow badSender{101106, Root,
                     "ZSimpleInterface::Update() Error  \n\t Argument is not a pointer to ZSimpleDevice. "
                     "(ZCORESIMPLEINTERFACE_UPDATE_BADSENDER)"};
  ErrorRow badEvent{101107, Root,
                    "ZSimpleInterface::Update() Error  \n\t Argument does not announce a state transition. "
                    "(ZCORESIMPLEINTERFACE_UPDATE_BADEVENT)"};
  /* This text does not mention the interface state. A device change that merely does not suit the
     current state has the illegalDeviceChange row of that state instead, for example 102300 in
     IDLE. */
  ErrorRow badTransition{
      101108, Root,
      "ZSimpleInterface::Update() Error  \n\t Invalid state transition. (ZCORESIMPLEINTERFACE_UPDATE_BADTRANSITION)"};
  ErrorRow updating{101109, Cascade, "ZSimpleInterface::Update() Error  \n\t (ZCORESIMPLEINTERFACE_UPDATE)"};
  /* The number 101110 is skipped before this row, so a code cannot be worked out by counting rows. */
  ErrorRow identityTwice{101111, Root,
                         "ZSimpleInterface::RegisterDeviceSignature() Error  \n\t Insertion failed. "
                         "(ZCORESIMPLEINTERFACE_REGISTERSIGNATURE)"};
  /* Covers failures that come from further down. An unknown device id has no error beneath it,
     which is why it needs the Root row that follows. */
  ErrorRow updatingRemotely{
      101112, Cascade, "ZSimpleInterface::StartRemoteUpdate() Error  \n\t (ZCORESIMPLEINTERFACE_STARTREMOTEUPDATE)"};
  ErrorRow unknownDeviceToUpdate{101113, Root,
                                 "ZSimpleInterface::StartRemoteUpdate() Error  \n\t Device id not found. "
                                 "(ZCORESIMPLEINTERFACE_STARTREMOTEUPDATE_DEVICEID)"};
  /* The refusals from here to 102205 say "in this state" without naming it, so the message alone
     does not tell which state the interface was in. */
  ErrorRow resumeNotAllowed{102200, Root,
                            "ZSimpleInterfaceState::Resume() Error  \n\t Command is illegal in this state. "
                            "(ZCORESIMPLEINTERFACESTATE_RESUME)"};
  ErrorRow enumerateNotAllowed{102201, Root,
                               "ZSimpleInterfaceState::Enumerate() Error  \n\t Command is illegal in this state. "
                               "(ZCORESIMPLEINTERFACESTATE_ENUMERATE)"};
  ErrorRow describeNotAllowed{102202, Root,
                              "ZSimpleInterfaceState::Describe() Error  \n\t Command is illegal in this state. "
                              "(ZCORESIMPLEINTERFACESTATE_DESCRIBE)"};
  /* Only the idle and running groups have an initialising row of their own. The initialised and
     error groups have none, so this is the row that fits Initialise() there. */
  ErrorRow initialiseNotAllowed{102203, Root,
                                "ZSimpleInterfaceState::Initialise() Error  \n\t Command is illegal in this state. "
                                "(ZCORESIMPLEINTERFACESTATE_INITIALISE)"};
  /* Differs from its neighbours: it is a Cascade row and its text gives no reason. Do not expect
     the words "Command is illegal" for Activate(). Only the initialised group has a row for
     activating. */
  ErrorRow activateNotAllowed{102204, Cascade,
                              "ZSimpleInterfaceState::Activate() Error  \n\t (ZCORESIMPLEINTERFACESTATE_ACTIVATE)"};
  /* All four state groups also have a disabling row, for a Disable() that was under way when
     something failed. */
  ErrorRow disableNotAllowed{102205, Root,
                             "ZSimpleInterfaceState::Disable() Error  \n\t Command is illegal in this state. "
                             "(ZCORESIMPLEINTERFACESTATE_DISABLE)"};
  /* Stands for a pair of states that has no way between them. IDLE to RUNNING is one that no group
     below has a row for: the way described there leads through INITIALISED. */
  ErrorRow illegalTransition{102206, Root,
                             "ZSimpleInterfaceState::TransitionTo() Error  \n\t State transition illegal. "
                             "(ZCORESIMPLEINTERFACESTATE_ILLEGALTRANSITION)"};
  /* Concerns the state machine's own invariant, where the row before it concerns the choice of the
     target state. */
  ErrorRow workLeft{102207, Root,
                    "ZSimpleInterfaceState::ChangeState() Error  \n\t State invariant violated. "
                    "(ZCORESIMPLEINTERFACESTATE_CHANGESTATE_INVARIANT)"};

  /* The output, control and feedback groups each have a polling and a describing row. They
     correspond to the two codes, handleEventsFailed and describeFailed, that the constructor of
     ZSimpleInterface takes, so the shared code can report under the name of the actual interface. */
  struct {
    ErrorRow polling{101200, Cascade,
                     "ZOutputInterface::HandleEvents() Error  \n\t (ZCOREOUTPUTINTERFACE_HANDLEEVENTS)"};
    ErrorRow describing{101201, Cascade,
                        "ZOutputInterface::CommonDescribe() Error  \n\t (ZCOREOUTPUTINTERFACE_COMMONDESCRIBE)"};
    ErrorRow findingChannel{101202, Cascade,
                            "ZOutputInterface::GetOutputChannel() Error  \n\t (ZCOREOUTPUTINTERFACE_GETOUTPUTCHANNEL)"};
    /* The same reason as in 101205, but for another operation. With two codes a caller can tell a
       failed lookup from a failed definition without reading the text. */
    ErrorRow unknownDevice{101203, Root,
                           "ZOutputInterface::GetOutputChannel() Error  \n\t Device id not found. "
                           "(ZCOREOUTPUTINTERFACE_GETOUTPUTCHANNEL_DEVICEID)"};
    ErrorRow definingChannel{101204, Cascade,
                             "ZOutputInterface::DefineImplicitOutputChannel() Error  \n\t "
                             "(ZCOREOUTPUTINTERFACE_DEFINEIMPLICITOUTPUTCHANNEL)"};
    ErrorRow unknownImplicitDevice{101205, Root,
                                   "ZOutputInterface::DefineImplicitOutputChannel() Error  \n\t Device id not found. "
                                   "(ZCOREOUTPUTINTERFACE_DEFINEIMPLICITOUTPUTCHANNEL_DEVICEID)"};
    /* For an implicit channel it is not enough that the device exists; it must also be enabled in
       the current initialisation. GetOutputChannel() has no row of this sort. */
    ErrorRow deviceDisabled{
        101206, Root,
        "ZOutputInterface::DefineImplicitOutputChannel() Error  \n\t Device is disabled in the current initialisation. "
        "(ZCOREOUTPUTINTERFACE_DEFINEIMPLICITOUTPUTCHANNEL_DISABLED)"};
  } output;

  /* GetControlDevice() has just a Root row here. There is no Cascade row for it, unlike the
     lookups of channels in the output and feedback groups. */
  struct {
    ErrorRow polling{101300, Cascade,
                     "ZControlInterface::HandleEvents() Error  \n\t (ZCORECONTROLINTERFACE_HANDLEEVENTS)"};
    ErrorRow describing{101301, Cascade,
                        "ZControlInterface::CommonDescribe() Error  \n\t (ZCORECONTROLINTERFACE_COMMONDESCRIBE)"};
    ErrorRow unknownDevice{101302, Root,
                           "ZControlInterface::GetControlDevice() Error  \n\t Device is not available. "
                           "(ZCORECONTROLINTERFACE_GETCONTROLDEVICE)"};
  } control;

  /* The order differs from the other two groups, so pick rows by name and never by adding to a
     code: polling + 1 is describing for output (101201) and control (101301), but findingChannel
     here (101401). */
  struct {
    ErrorRow polling{101400, Cascade,
                     "ZFeedbackInterface::HandleEvents() Error  \n\t (ZCOREFEEDBACKINTERFACE_HANDLEEVENTS)"};
    ErrorRow findingChannel{
        101401, Cascade,
        "ZFeedbackInterface::GetFeedbackChannel() Error  \n\t (ZCOREFEEDBACKINTERFACE_GETFEEDBACKCHANNEL)"};
    ErrorRow unknownDevice{101402, Root,
                           "ZFeedbackInterface::GetFeedbackChannel() Error  \n\t Device id not found. "
                           "(ZCOREFEEDBACKINTERFACE_GETFEEDBACKCHANNEL_DEVICEID)"};
    ErrorRow describing{101403, Cascade,
                        "ZFeedbackInterface::CommonDescribe() Error  \n\t (ZCOREFEEDBACKINTERFACE_COMMONDESCRIBE)"};
  } feedback;

  /* The groups from here on are named after the state being left, and the target stands in the
     text. From IDLE the rows lead to INITIALISED and to ERROR. */
  struct {
    /* For a device change that does not suit IDLE at all. The row after it is for a change that
       the interface does follow, but where its own change of state then fails. */
    ErrorRow illegalDeviceChange{
        102300, Root,
        "ZSimpleInterfaceStateIdle::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCORESIMPLEINTERFACESTATEIDLE_TRANSITION)"};
    ErrorRow followingDevice{102301, Cascade,
                             "ZSimpleInterfaceStateIdle::HandleDeviceTransition() Error  \n\t "
                             "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITION_CHANGESTATE)"};
    /* IDLE has this row although it has none for a transition to IDLE. */
    ErrorRow disabling{102302, Cascade,
                       "ZSimpleInterfaceStateIdle::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATEIDLE_DISABLE)"};
    /* Names the command, whereas section.reading names the transition that the command leads to.
       Both are Cascade rows, and the reason is in one of the Root rows of the section. */
    ErrorRow initialising{
        102303, Cascade,
        "ZSimpleInterfaceStateIdle::Initialise() Error  \n\t (ZCORESIMPLEINTERFACESTATEIDLE_INITIALISE)"};
    /* Designated initialisers must follow the order in which SectionErrors declares its members,
       so the codes do not ascend: unreadable is 102305 but comes after duplicateId, 102310.
       Whoever reorders that struct must reorder this list and the one in the running group. */
    SectionErrors section{
        .reading{102304, Cascade,
                 "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t "
                 "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED)"},
        .noId{102306, Root,
              "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory "
              "attribute "
              "missing in <*Device> element in initialisation XML document. "
              "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
        .noElement{102307, Root,
                   "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory "
                   "subelement "
                   "missing in <*Device> element in initialisation XML document. "
                   "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
        .unknownDevice{
            102308, Root,
            "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device with "
            "specified "
            "identity not available. (ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
        .notInitialised{
            102309, Root,
            "ZSimpleInterfaceStateIdle::HandleDeviceTransition() Error  \n\t Some devices are in illegal state. "
            "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_ILL)"},
        .duplicateId{102310, Root,
                     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Duplicate "
                     "identity tag. "
                     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
        .unreadable{102305, Root,
                    "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t This "
                    "should never happen. "
                    "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
        .deviceTwice{102313, Root,
                     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device "
                     "with specified "
                     "identity appears as enabled more than once. "
                     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    };
    /* A move to ERROR has two rows: this one when a step beneath it fails, and notAtRest when the
       devices are in states that do not fit. The codes 102311 and 102312 lie between those of the
       section, whose deviceTwice is 102313, so the next unused number in this block is 102314. */
    ErrorRow failing{102311, Cascade,
                     "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t "
                     "(ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_ERROR)"};
    ErrorRow notAtRest{
        102312, Root,
        "ZSimpleInterfaceStateIdle::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t Some devices are in illegal "
        "state. (ZCORESIMPLEINTERFACESTATEIDLE_TRANSITIONTO_ERROR_ILL)"};
  } idle;

  /* There is no section here, because the rows lead from INITIALISED only to RUNNING, IDLE and
     ERROR, and none of these reads the initialisation document. */
  struct {
    ErrorRow disabling{
        102400, Cascade,
        "ZSimpleInterfaceStateInitialised::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATEINITIALISED_DISABLE)"};
    /* Also serves as the Cascade row for the way to RUNNING, which has only the Root row
       notRunning of its own. */
    ErrorRow activating{
        102401, Cascade,
        "ZSimpleInterfaceStateInitialised::Activate() Error  \n\t (ZCORESIMPLEINTERFACESTATEINITIALISED_ACTIVATE)"};
    ErrorRow illegalDeviceChange{102402, Root,
                                 "ZSimpleInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t Device state "
                                 "transition illegal in this "
                                 "interface state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITION)"};
    /* As in IDLE, the device has changed already when this applies; what failed is the interface's
       attempt to follow it. */
    ErrorRow followingDevice{102403, Cascade,
                             "ZSimpleInterfaceStateInitialised::HandleDeviceTransition() Error  \n\t "
                             "(ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITION_CHANGESTATE)"};
    /* The error group has a row of the same name, 102606. The two keep apart a start by Activate()
       and one by Resume(). */
    ErrorRow notRunning{
        102404, Root,
        "ZSimpleInterfaceStateInitialised::TransitionTo(ZSimpleInterfaceStateRunning*) Error  \n\t Some devices are in "
        "illegal state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_RUNNING_ILL)"};
    /* For a failure while the devices are being disabled. If that raises nothing but some device
       is still not idle, notIdle is the row that fits. */
    ErrorRow disablingDevices{102405, Cascade,
                              "ZSimpleInterfaceStateInitialised::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t "
                              "(ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE)"};
    ErrorRow notIdle{
        102406, Root,
        "ZSimpleInterfaceStateInitialised::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t Some devices are in "
        "illegal state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_IDLE_ILL)"};
    /* The same pair as 102311 and 102312 in IDLE, with codes of its own so that the state left can
       be told from the number. */
    ErrorRow failing{102407, Cascade,
                     "ZSimpleInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateError*) Error  \n\t "
                     "(ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_ERROR)"};
    ErrorRow notAtRest{
        102408, Root,
        "ZSimpleInterfaceStateInitialised::TransitionTo(ZInputInterfaceStateError*) Error  \n\t Some devices are in "
        "illegal state. (ZCORESIMPLEINTERFACESTATEINITIALISED_TRANSITIONTO_ERROR_ILL)"};
  } initialised;

  /* Both Initialise() and Disable() have rows here, since a running interface can go back to
     INITIALISED with a new section or to IDLE. There is no row for activating. */
  struct {
    ErrorRow illegalDeviceChange{
        102500, Root,
        "ZSimpleInterfaceStateRunning::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITION)"};
    /* Unlike the error group, this one has a row for following a device, so a device's change can
       take the interface out of RUNNING. */
    ErrorRow followingDevice{102501, Cascade,
                             "ZSimpleInterfaceStateRunning::HandleDeviceTransition() Error  \n\t "
                             "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITION_CHANGESTATE)"};
    ErrorRow disabling{
        102502, Cascade,
        "ZSimpleInterfaceStateRunning::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATERUNNING_DISABLE)"};
    ErrorRow initialising{
        102503, Cascade,
        "ZSimpleInterfaceStateRunning::Initialise() Error  \n\t (ZCORESIMPLEINTERFACESTATERUNNING_INITIALISE)"};
    /* Repeats the pair of the initialised group, 102405 and 102406, for the way from RUNNING to
       IDLE. */
    ErrorRow disablingDevices{102504, Cascade,
                              "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t "
                              "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_IDLE)"};
    ErrorRow notIdle{102505, Root,
                     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t Some devices "
                     "are in illegal "
                     "state. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_IDLE_ILL)"};
    /* The same members as idle.section, so code that reads a section can report with either set.
       Each code is 202 above its counterpart: noId is 102306 there and 102508 here. Keep the two
       lists in step when a member is added. */
    SectionErrors section{
        .reading{102506, Cascade,
                 "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t "
                 "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED)"},
        .noId{102508, Root,
              "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Mandatory "
              "attribute "
              "missing in <*Device> element in initialisation XML document. "
              "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_MISSINGATTRIBUTE)"},
        .noElement{102509, Root,
                   "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t "
                   "Mandatory subelement "
                   "missing in <*Device> element in initialisation XML document. "
                   "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
        .unknownDevice{
            102510, Root,
            "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device with "
            "specified "
            "identity not available. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_DEVICENOTAVAILABLE)"},
        .notInitialised{
            102511, Root,
            "ZSimpleInterfaceStateRunning::HandleDeviceTransition() Error  \n\t Some devices are in illegal state. "
            "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_ILL)"},
        .duplicateId{102512, Root,
                     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t "
                     "Duplicate identity "
                     "tag. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_DUPLICATEID)"},
        .unreadable{102507, Root,
                    "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t This "
                    "should never "
                    "happen. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_IMPOSSIBLE)"},
        .deviceTwice{102515, Root,
                     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateInitialised*) Error  \n\t Device "
                     "with specified "
                     "identity appears as enabled more than once. "
                     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_INITIALISED_DEVICEALREADYUSED)"},
    };
    /* These two codes also interrupt the numbers of the section: duplicateId is 102512, this pair
       takes 102513 and 102514, and deviceTwice is 102515. */
    ErrorRow failing{102513, Cascade,
                     "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t "
                     "(ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_ERROR)"};
    ErrorRow notAtRest{102514, Root,
                       "ZSimpleInterfaceStateRunning::TransitionTo(ZSimpleInterfaceStateError*) Error  \n\t Some "
                       "devices are in illegal "
                       "state. (ZCORESIMPLEINTERFACESTATERUNNING_TRANSITIONTO_ERROR_ILL)"};
  } running;

  /* The only group without a followingDevice row, and without rows for a move to ERROR, as the
     interface is there already. Its rows lead to IDLE and to RUNNING, not to INITIALISED. */
  struct {
    ErrorRow illegalDeviceChange{
        102600, Root,
        "ZSimpleInterfaceStateError::HandleDeviceTransition() Error  \n\t Device state transition illegal in this "
        "interface state. (ZCORESIMPLEINTERFACESTATEERROR_TRANSITION)"};
    /* Only ERROR has a row for resuming. For the other states there is the common refusal
       resumeNotAllowed, 102200. */
    ErrorRow resuming{102601, Cascade,
                      "ZSimpleInterfaceStateError::Resume() Error  \n\t (ZCORESIMPLEINTERFACESTATEERROR_RESUME)"};
    ErrorRow disabling{102602, Cascade,
                       "ZSimpleInterfaceStateError::Disable() Error  \n\t (ZCORESIMPLEINTERFACESTATEERROR_DISABLE)"};
    /* Leaving ERROR by Disable() can fail on a device, as here, or end with devices that are not
       idle, as in the next row. */
    ErrorRow disablingDevices{102603, Cascade,
                              "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t "
                              "(ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_IDLE)"};
    ErrorRow notIdle{
        102604, Root,
        "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateIdle*) Error  \n\t Some devices are in illegal "
        "state. (ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_IDLE_ILL)"};
    /* Unlike the way from INITIALISED to RUNNING, this one has a Cascade row for the transition
       itself, besides resuming for the command. */
    ErrorRow resumingDevices{102605, Cascade,
                             "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateRunning*) Error  \n\t "
                             "(ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_RUNNING)"};
    ErrorRow notRunning{102606, Root,
                        "ZSimpleInterfaceStateError::TransitionTo(ZSimpleInterfaceStateRunning*) Error  \n\t Some "
                        "devices are in illegal "
                        "state. (ZCORESIMPLEINTERFACESTATEERROR_TRANSITIONTO_RUNNING_ILL)"};
  } inError;
} simpleInterfaceError;
