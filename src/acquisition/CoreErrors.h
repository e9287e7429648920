/*
 * Gathers errors of the core, each with its number, kind and text, into one compile-time object,
 * coreError. Code that finds a fault raises a Root row, and callers on the way out push Cascade
 * rows over it, so that a failure can be read from its cause up to the command. Rows that belong
 * to one state sit in a member for that state. The small structs group the rows that one piece of
 * code needs together, so that it can be handed the set of whichever state is concerned:
 * ReadDocument takes a DocumentErrors and need not know which state asked.
 */
#pragma once

#include "foundation/Catalogue.h"

using ErrorsByInterface = std::array<ErrorRow, 4>;  // input, output, control, feedback

// What can be wrong with an initialisation document.
struct DocumentErrors {
  // reading is the one Cascade row of the set, pushed when the reader of a part has returned a
  // failure; the others start an error. noRoot stands for a root of any other name. missingSection
  // means that the document ended before all four sections were found, wrongSection that another
  // element stood in the place of one.
  ErrorRow reading, malformed, noRoot, missingSection, wrongSection;
  // Both are indexed by interface. sectionFailed is for a reader that returned 0 but left the core
  // in error, and is raised straight after that section. notInitialised is for the check of the
  // interfaces at the end of ReadParts, when the whole document has been read.
  ErrorsByInterface sectionFailed, notInitialised;
  // The two path rows concern an Engine element. badNamespace is declared last, so initialisers
  // must name it last as well, whatever its number: C++20 takes designators only in the order of
  // declaration.
  ErrorRow missingPath, wrongPath, badNamespace;
};

// An interface has changed its state: the core could not follow, or did not expect it.
struct InterfaceChangeErrors {
  // following is a Cascade row, for the core's own change has then failed with an error already
  // recorded. illegal is a Root row, as the unexpected change is itself the fault.
  ErrorRow following, illegal;
};

// The core changes its state: a command to an interface failed, or an interface has not reached the state that it
// should.
struct TransitionErrors {
  // A Cascade row in every state that has it: the failed command left an error of its own, and
  // this row adds which change of the core it spoiled.
  ErrorRow leaving;
  // Root rows, since an interface can be in the wrong state without any call having failed. The
  // index names the interface, so entry 2 is the control interface in each set.
  ErrorsByInterface illegalState;
};

// Each state has errors of its own.
inline constexpr struct CoreErrors {
  // Members carry their initialisers here because coreError is constexpr and gets no values
  // elsewhere; a new row needs number, kind and text. Adjacent literals are joined without a gap,
  // so a text split over lines must keep its space at the end of a piece. Numbers 100000 to 100013
  // are for ZCore itself, 1001nn for rules common to the states, and after that each state has a
  // hundred of its own.
  ErrorRow executingActions{100000, Cascade, "ZCore::Go() Error  \n\t Unrecoverable error. (ZCORECORE_GO)"};
  ErrorRow noMediator{100002, Root,
                      "ZCore::CommonInitialiseActivate() Error  \n\t Could not instantiate ZInitialisationMediator. "
                      "(ZCORECORE_INITIALISE_MEDIATOR)"};
  // Pushed by CommonInitialiseActivate when Initialise returns a failure, so it lies above the
  // rows of the state. For a wrong section met in Idle the chain is 100210 from ReadSections, then
  // 100200, which Initialise hands to FallBack, then 100003.
  ErrorRow initialising{100003, Cascade, "ZCore::CommonInitialiseActivate() Error  \n\t (ZCORECORE_INITIALISE)"};
  // For a failure of the mediator's ActivateAll. The command ends there, so activatingInterfaces
  // cannot be pushed in the same call.
  ErrorRow activatingDevices{100004, Cascade,
                             "ZCore::CommonInitialiseActivate() Error  \n\t (ZCORECORE_ACTIVATE_DEVICES)"};
  // For the last step, the core's own move by activateRow. The devices have been activated by
  // then, which is what tells this failure from 100004.
  ErrorRow activatingInterfaces{100005, Cascade,
                                "ZCore::CommonInitialiseActivate() Error  \n\t (ZCORECORE_ACTIVATE_INTERFACES)"};
  // Adds to a fault found deeper down, unlike illegalTransition and workLeft, which are Root rows
  // for faults in the change of state itself.
  ErrorRow changingState{100006, Cascade, "ZCore::ChangeState() Error  \n\t (ZCORECORE_CHANGESTATE)"};
  // The first of three Root rows for Update, which go from the argument to its meaning: a sender
  // of the wrong type, an event that announces no state transition, and a transition that is not
  // valid. All three texts open with the same method, so the number is what to look for.
  ErrorRow badSender{100007, Root,
                     "ZCore::Update() Error  \n\t Argument is not a pointer to ZInputInterface or ZSimpleInterface.  "
                     "(ZCORECORE_UPDATE_BADSENDER)"};
  ErrorRow badEvent{
      100008, Root,
      "ZCore::Update() Error  \n\t Argument does not announce a state transition. (ZCORECORE_UPDATE_BADEVENT)"};
  ErrorRow badTransition{100009, Root,
                         "ZCore::Update() Error  \n\t Invalid state transition. (ZCORECORE_UPDATE_BADTRANSITION)"};
  // The Cascade companion of the three rows above, for an Update that fails because something
  // beneath it has already reported an error.
  ErrorRow updating{100010, Cascade, "ZCore::Update() Error  \n\t (ZCORECORE_UPDATE)"};
  // Pushed when an interface fails to enumerate itself. The loop stops there, so one call pushes
  // this row at most once.
  ErrorRow enumerating{100011, Cascade, "ZCore::CommonEnumerate() Error  \n\t (ZCORECORE_COMMONENUMERATE)"};
  // Shared by the interfaces and the engine function library. The row alone does not tell which of
  // them failed to describe itself; look at the error beneath it.
  ErrorRow describing{100012, Cascade, "ZCore::CommonDescribe() Error  \n\t (ZCORECORE_COMMONDESCRIBE)"};
  // The second Cascade row whose text names Go(), beside executingActions. The two differ in
  // number and in the token at the end.
  ErrorRow polling{100013, Cascade, "ZCore::Go() Error  \n\t We've had a problem. (ZCORECORE_GO_MAINBUSUNDERVOLT)"};
  // From here to activateNotAllowed the rows are refusals, for a command that came in a state
  // where it is not allowed. They are Root rows because nothing has been tried yet. The texts say
  // which command was refused but not in which state, as one row serves every state that refuses
  // it.
  ErrorRow resumeNotAllowed{
      100104, Root,
      "ZCoreState::Resume() Error  \n\t Command is illegal in current state. (ZCORECORESTATE_ILLEGALCOMMAND_RESUME)"};
  // Only for a refused enumeration; one that was allowed and then failed is reported with
  // enumerating, 100011.
  ErrorRow enumerateNotAllowed{100105, Root,
                               "ZCoreState::Enumerate() Error  \n\t Command is illegal in current state. "
                               "(ZCORECORESTATE_ILLEGALCOMMAND_ENUMERATE)"};
  // In the same way this is the refusal, and describing, 100012, the failure of a description that
  // was under way.
  ErrorRow describeNotAllowed{100106, Root,
                              "ZCoreState::Describe() Error  \n\t Command is illegal in current state. "
                              "(ZCORECORESTATE_ILLEGALCOMMAND_DESCRIBE)"};
  // initialiseRow uses this in four columns: Initialised, Armed, Measuring and Error. A core that
  // is Initialised must therefore go to another state before it can take a new document.
  ErrorRow initialiseNotAllowed{100107, Root,
                                "ZCoreState::Initialise() Error  \n\t Command is illegal in current state. "
                                "(ZCORECORESTATE_ILLEGALCOMMAND_INITIALISE)"};
  // Kept apart from initialiseNotAllowed because the client's single command consists of two
  // steps, Initialise and Activate, and each of these has a table and a refusal of its own.
  ErrorRow initialiseActivateNotAllowed{
      100108, Root,
      "ZCoreState::InitialiseActivate() Error  \n\t Command is illegal in current state. "
      "(ZCORECORESTATE_ILLEGALCOMMAND_INITIALISEACTIVATE)"};
  // For a Disable that was allowed but failed there are rows in three states: Initialised, Ready
  // and Error.
  ErrorRow disableNotAllowed{
      100109, Root,
      "ZCoreState::Disable() Error  \n\t Command is illegal in current state. (ZCORECORESTATE_ILLEGALCOMMAND_DISABLE)"};
  // activateRow uses this in five columns, all but Initialised. Activating a core that is already
  // Ready is thus refused, not silently accepted.
  ErrorRow activateNotAllowed{100110, Root,
                              "ZCoreState::Activate() Error  \n\t Command is illegal in current state. "
                              "(ZCORECORESTATE_ILLEGALCOMMAND_ACTIVATE)"};
  // Names neither of the two states. The moves that have rows of their own further down are Idle
  // to Initialised, Initialised to Idle or Ready, Ready to Idle or Initialised, Armed to Ready or
  // Measuring, Measuring to Armed, Error to Idle or Ready, and from each of the other five states
  // to Error.
  ErrorRow illegalTransition{
      100111, Root,
      "ZCoreState::TransitionTo() Error  \n\t State transition illegal. (ZCORECORESTATE_ILLEGALTRANSITION)"};
  // Its text names the same method as changingState, 100006, but this row starts an error where
  // that one adds to an error.
  ErrorRow workLeft{
      100112, Root,
      "ZCoreState::ChangeState() Error  \n\t State invariant violated. (ZCORECORESTATE_CHANGESTATE_INVARIANT)"};

  struct {
    // Handed to FallBack by ZCore::Initialise when the state that asked was Idle. The hundreds
    // rise with the number that the trace names give to a state: IDLE is 0 and has 1002nn, READY
    // is 2 and has 1004nn, ERROR is 5 and has 1007nn.
    ErrorRow initialising{100200, Cascade, "ZCoreStateIdle::Initialise() Error  \n\t (ZCORECORESTATEIDLE_INITIALISE)"};
    // Every state has a polling row, so that a failure while handling events shows which state the
    // core was in. coreError.polling, 100013, is the one that speaks of Go().
    ErrorRow polling{100201, Cascade, "ZCoreStateIdle::HandleEvents() Error  \n\t (ZCORECORESTATEIDLE_HANDLEEVENTS)"};
    // There are two sets for changes of interfaces because Update accepts two kinds of sender, a
    // ZInputInterface and a ZSimpleInterface.
    InterfaceChangeErrors inputChange{
        .following{100202, Cascade,
                   "ZCoreStateIdle::HandleInputInterfaceTransition() Error  \n\t (ZCORECORESTATEIDLE_INPUTTRANSITION)"},
        .illegal{
            100203, Root,
            "ZCoreStateIdle::HandleInputInterfaceTransition() Error  \n\t Illegal input interface state transition. "
            "(ZCORECORESTATEIDLE_INPUTTRANSITION_ILL)"},
    };
    // One set serves any simple interface, so the text does not tell which of them changed.
    InterfaceChangeErrors simpleChange{
        .following{
            100204, Cascade,
            "ZCoreStateIdle::HandleSimpleInterfaceTransition() Error  \n\t (ZCORECORESTATEIDLE_SIMPLETRANSITION)"},
        .illegal{
            100205, Root,
            "ZCoreStateIdle::HandleSimpleInterfaceTransition() Error  \n\t Illegal simple interface state transition. "
            "(ZCORECORESTATEIDLE_SIMPLETRANSITION_ILL)"},
    };
    // The texts speak of TransitionTo(ZCoreStateInitialised*), but the checks are made by
    // ReadDocument, CheckRoot, ReadSections and ReadEngines. The rows run from 100206 to 100220:
    // an Input section that leaves the core in error gives 100211, a Feedback section, index 3,
    // gives 100214. badNamespace stands outside the run at 100233, since 100221 is taken by
    // toError.
    DocumentErrors document{
        .reading{100206, Cascade,
                 "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t "
                 "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED)"},
        .malformed{100207, Root,
                   "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Initialisation XML document is "
                   "not well-formed. "
                   "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_MALFORMEDXML)"},
        .noRoot{100208, Root,
                "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Initialisation XML document does not "
                "have "
                "<Initialisation> as the root element. (ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGROOT)"},
        .missingSection{
            100209, Root,
            "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Mandatory element is missing. "
            "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
        .wrongSection{
            100210, Root,
            "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Element is invalid at this position. "
            "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_INVALIDELEMENT)"},
        .sectionFailed{
            {{100211, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise input interface. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_INPUT)"},
             {100212, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise output interface. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_OUTPUT)"},
             {100213, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise control "
              "interface. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_CONTROL)"},
             {100214, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise feedback "
              "interface. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_FEEDBACK)"}}},
        .notInitialised{
            {{100215, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_ILL_INPUT)"},
             {100216, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_ILL_OUTPUT)"},
             {100217, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Control interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_ILL_CONTROL)"},
             {100218, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Feedback interface is in illegal "
              "state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_ILL_FEEDBACK)"}}},
        .missingPath{
            100219, Root,
            "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Mandatory element <Path> is missing from "
            "<Engine> element. (ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_MISSINGPATH)"},
        .wrongPath{
            100220, Root,
            "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Contents of <Path> element are invalid. "
            "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_INVALIDPATH)"},
        .badNamespace{100233, Root,
                      "ZCoreStateIdle::TransitionTo(ZCoreStateInitialised*) Error  \n\t Unrecognised namespace. "
                      "(ZCORECORESTATEIDLE_TRANSITIONTO_INITIALISED_NAMESPACE)"},
    };
    // The index added to 100222 gives the number, so a control interface in the wrong state, index
    // 2, is reported as 100224.
    TransitionErrors toError{
        .leaving{100221, Cascade,
                 "ZCoreStateIdle::TransitionTo(ZCoreStateError*) Error  \n\t (ZCORECORESTATEIDLE_TRANSITIONTO_ERROR)"},
        .illegalState{
            {{100222, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateError*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_ERROR_ILL_INPUT)"},
             {100223, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateError*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_ERROR_ILL_OUTPUT)"},
             {100224, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateError*) Error  \n\t Control interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_ERROR_ILL_CONTROL)"},
             {100225, Root,
              "ZCoreStateIdle::TransitionTo(ZCoreStateError*) Error  \n\t Feedback interface is in illegal state. "
              "(ZCORECORESTATEIDLE_TRANSITIONTO_ERROR_ILL_FEEDBACK)"}}},
    };
    // For the command as a whole, while initialising, 100200, is for its first step. Idle has no
    // row for activating, because activateRow refuses that until the core is Initialised.
    ErrorRow initialisingAndActivating{
        100226, Cascade, "ZCoreStateIdle::InitialiseActivate() Error  \n\t (ZCORECORESTATEIDLE_INITIALISEACTIVATE)"};
  } idle;

  struct {
    // This state has rows for disabling and activating but none for initialising, which
    // initialiseRow refuses here.
    ErrorRow disabling{100300, Cascade,
                       "ZCoreStateInitialised::Disable() Error  \n\t (ZCORECORESTATEINITIALISED_DISABLE)"};
    // Named in activateRow together with the move to Ready. When that move fails,
    // CommonInitialiseActivate pushes 100005 above it: this row speaks of the state, that one of
    // the client's command.
    ErrorRow activating{100301, Cascade,
                        "ZCoreStateInitialised::Activate() Error  \n\t (ZCORECORESTATEINITIALISED_ACTIVATE)"};
    ErrorRow polling{100302, Cascade,
                     "ZCoreStateInitialised::HandleEvents() Error  \n\t (ZCORECORESTATEINITIALISED_HANDLEEVENTS)"};
    // The same pair as in Idle under other numbers, 100303 and 100304. With a pair for each state,
    // the number alone shows in which state the change came.
    InterfaceChangeErrors inputChange{
        .following{100303, Cascade,
                   "ZCoreStateInitialised::HandleInputInterfaceTransition() Error  \n\t "
                   "(ZCORECORESTATEINITIALISED_INPUTTRANSITION)"},
        .illegal{100304, Root,
                 "ZCoreStateInitialised::HandleInputInterfaceTransition() Error  \n\t Illegal input interface state "
                 "transition. "
                 "(ZCORECORESTATEINITIALISED_INPUTTRANSITION_ILL)"},
    };
    InterfaceChangeErrors simpleChange{
        .following{100305, Cascade,
                   "ZCoreStateInitialised::HandleSimpleInterfaceTransition() Error  \n\t "
                   "(ZCORECORESTATEINITIALISED_SIMPLETRANSITION)"},
        .illegal{100306, Root,
                 "ZCoreStateInitialised::HandleSimpleInterfaceTransition() Error  \n\t Illegal simple interface state "
                 "transition. "
                 "(ZCORECORESTATEINITIALISED_SIMPLETRANSITION_ILL)"},
    };
    // Each set of this kind in this state takes five numbers in a row, one for leaving and four by
    // interface: here 100307, then 100308 for input up to 100311 for feedback.
    TransitionErrors toIdle{
        .leaving{100307, Cascade,
                 "ZCoreStateInitialised::TransitionTo(ZCoreStateIdle*) Error  \n\t "
                 "(ZCORECORESTATEINITIALISED_TRANSITIONTO_IDLE)"},
        .illegalState{
            {{100308, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal input interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_IDLE_ILL_INPUT)"},
             {100309, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal output interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_IDLE_ILL_OUTPUT)"},
             {100310, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal control interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_IDLE_ILL_CONTROL)"},
             {100311, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal feedback interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_IDLE_ILL_FEEDBACK)"}}},
    };
    // For the move that activateRow asks for. 100312 means that a command to an interface failed;
    // 100313 to 100316 mean that an interface was not in the state it should have reached.
    TransitionErrors toReady{
        .leaving{100312, Cascade,
                 "ZCoreStateInitialised::TransitionTo(ZCoreStateReady*) Error  \n\t "
                 "(ZCORECORESTATEINITIALISED_TRANSITIONTO_READY)"},
        .illegalState{
            {{100313, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal input interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_READY_ILL_INPUT)"},
             {100314, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal output interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_READY_ILL_OUTPUT)"},
             {100315, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal control interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_READY_ILL_CONTROL)"},
             {100316, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal feedback interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_READY_ILL_FEEDBACK)"}}},
    };
    // Even the way into Error can fail, so it has the same five rows, 100317 to 100321. They tell
    // of the move itself, not of what led to it.
    TransitionErrors toError{
        .leaving{100317, Cascade,
                 "ZCoreStateInitialised::TransitionTo(ZCoreStateError*) Error  \n\t "
                 "(ZCORECORESTATEINITIALISED_TRANSITIONTO_ERROR)"},
        .illegalState{
            {{100318, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateError*) Error  \n\t Illegal input interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_ERROR_ILL_INPUT)"},
             {100319, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateError*) Error  \n\t Illegal output interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_ERROR_ILL_OUTPUT)"},
             {100320, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateError*) Error  \n\t Illegal control interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_ERROR_ILL_CONTROL)"},
             {100321, Root,
              "ZCoreStateInitialised::TransitionTo(ZCoreStateError*) Error  \n\t Illegal feedback interface state. "
              "(ZCORECORESTATEINITIALISED_TRANSITIONTO_ERROR_ILL_FEEDBACK)"}}},
    };
  } initialised;

  struct {
    // The other branch of the choice in ZCore::Initialise. That code takes this row for any state
    // but Idle, which is enough because initialiseRow lets only Idle and Ready through. If another
    // state is ever let through, the choice there must be widened.
    ErrorRow initialising{100400, Cascade,
                          "ZCoreStateReady::Initialise() Error  \n\t (ZCORECORESTATEREADY_INITIALISE)"};
    ErrorRow disabling{100401, Cascade, "ZCoreStateReady::Disable() Error  \n\t (ZCORECORESTATEREADY_DISABLE)"};
    ErrorRow polling{100402, Cascade, "ZCoreStateReady::HandleEvents() Error  \n\t (ZCORECORESTATEREADY_HANDLEEVENTS)"};
    // The pair for a core in Ready, 100403 and 100404. The first lies over an earlier error, the
    // second stands at the bottom of its chain.
    InterfaceChangeErrors inputChange{
        .following{
            100403, Cascade,
            "ZCoreStateReady::HandleInputInterfaceTransition() Error  \n\t (ZCORECORESTATEREADY_INPUTTRANSITION)"},
        .illegal{
            100404, Root,
            "ZCoreStateReady::HandleInputInterfaceTransition() Error  \n\t Illegal input interface state transition. "
            "(ZCORECORESTATEREADY_INPUTTRANSITION_ILL)"},
    };
    InterfaceChangeErrors simpleChange{
        .following{
            100405, Cascade,
            "ZCoreStateReady::HandleSimpleInterfaceTransition() Error  \n\t (ZCORECORESTATEREADY_SIMPLETRANSITION)"},
        .illegal{
            100406, Root,
            "ZCoreStateReady::HandleSimpleInterfaceTransition() Error  \n\t Illegal simple interface state transition. "
            "(ZCORECORESTATEREADY_SIMPLETRANSITION_ILL)"},
    };
    // Worded differently from initialised.toIdle, which says "Illegal input interface state" where
    // this says "Input interface is in illegal state". Search for the number or the token rather
    // than the wording.
    TransitionErrors toIdle{
        .leaving{100407, Cascade,
                 "ZCoreStateReady::TransitionTo(ZCoreStateIdle*) Error  \n\t (ZCORECORESTATEREADY_TRANSITIONTO_IDLE)"},
        .illegalState{
            {{100408, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateIdle*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_IDLE_ILL_INPUT)"},
             {100409, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateIdle*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_IDLE_ILL_OUTPUT)"},
             {100410, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateIdle*) Error  \n\t Control interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_IDLE_ILL_CONTROL)"},
             {100411, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateIdle*) Error  \n\t Feedback interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_IDLE_ILL_FEEDBACK)"}}},
    };
    // Repeats idle.document for a core that is Ready and gets a new document. The first fifteen
    // numbers are 206 higher, so wrongPath goes from 100220 to 100426, while badNamespace is 200
    // higher, 100433 against 100233. A new check on documents needs a member in DocumentErrors and
    // a row in both sets.
    DocumentErrors document{
        .reading{100412, Cascade,
                 "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t "
                 "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED)"},
        .malformed{
            100413, Root,
            "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Initialisation XML document is not "
            "well-formed. (ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_MALFORMEDXML)"},
        .noRoot{100414, Root,
                "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Initialisation XML document does "
                "not have "
                "<Initialisation> as the root element. (ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGROOT)"},
        .missingSection{
            100415, Root,
            "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Mandatory element is missing. "
            "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGELEMENT)"},
        .wrongSection{
            100416, Root,
            "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Element is invalid at this position. "
            "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_INVALIDELEMENT)"},
        .sectionFailed{
            {{100417, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise input interface. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_INPUT)"},
             {100418, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise output "
              "interface. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_OUTPUT)"},
             {100419, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise control "
              "interface. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_CONTROL)"},
             {100420, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Failed to initialise feedback "
              "interface. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_FEEDBACK)"}}},
        .notInitialised{
            {{100421, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_ILL_INPUT)"},
             {100422, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_ILL_OUTPUT)"},
             {100423, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Control interface is in illegal "
              "state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_ILL_CONTROL)"},
             {100424, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Feedback interface is in illegal "
              "state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_ILL_FEEDBACK)"}}},
        .missingPath{100425, Root,
                     "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Mandatory element <Path> is "
                     "missing from "
                     "<Engine> element. (ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_MISSINGPATH)"},
        .wrongPath{
            100426, Root,
            "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Contents of <Path> element are invalid. "
            "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_INVALIDPATH)"},
        .badNamespace{100433, Root,
                      "ZCoreStateReady::TransitionTo(ZCoreStateInitialised*) Error  \n\t Unrecognised namespace. "
                      "(ZCORECORESTATEREADY_TRANSITIONTO_INITIALISED_NAMESPACE)"},
    };
    // Follows straight on wrongPath, 100426: leaving is 100427, and the index added to 100428
    // gives the interface, so feedback is 100431.
    TransitionErrors toError{
        .leaving{
            100427, Cascade,
            "ZCoreStateReady::TransitionTo(ZCoreStateError*) Error  \n\t (ZCORECORESTATEREADY_TRANSITIONTO_ERROR)"},
        .illegalState{
            {{100428, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateError*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_ERROR_ILL_INPUT)"},
             {100429, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateError*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_ERROR_ILL_OUTPUT)"},
             {100430, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateError*) Error  \n\t Control interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_ERROR_ILL_CONTROL)"},
             {100431, Root,
              "ZCoreStateReady::TransitionTo(ZCoreStateError*) Error  \n\t Feedback interface is in illegal state. "
              "(ZCORECORESTATEREADY_TRANSITIONTO_ERROR_ILL_FEEDBACK)"}}},
    };
    // Idle and Ready are the two states with such a row, the same two in which initialiseRow runs
    // its own code.
    ErrorRow initialisingAndActivating{
        100432, Cascade, "ZCoreStateReady::InitialiseActivate() Error  \n\t (ZCORECORESTATEREADY_INITIALISEACTIVATE)"};
  } ready;

  struct {
    // None of the rows of this state is for a client's command. They concern polling, changes of
    // the interfaces and the core's own moves.
    ErrorRow polling{100500, Cascade, "ZCoreStateArmed::HandleEvents() Error  \n\t (ZCORECORESTATEARMED_HANDLEEVENTS)"};
    InterfaceChangeErrors inputChange{
        .following{
            100501, Cascade,
            "ZCoreStateArmed::HandleInputInterfaceTransition() Error  \n\t (ZCORECORESTATEARMED_INPUTTRANSITION)"},
        .illegal{
            100502, Root,
            "ZCoreStateArmed::HandleInputInterfaceTransition() Error  \n\t Illegal input interface state transition. "
            "(ZCORECORESTATEARMED_INPUTTRANSITION_ILL)"},
    };
    InterfaceChangeErrors simpleChange{
        .following{
            100503, Cascade,
            "ZCoreStateArmed::HandleSimpleInterfaceTransition() Error  \n\t (ZCORECORESTATEARMED_SIMPLETRANSITION)"},
        .illegal{
            100504, Root,
            "ZCoreStateArmed::HandleSimpleInterfaceTransition() Error  \n\t Illegal simple interface state transition. "
            "(ZCORECORESTATEARMED_SIMPLETRANSITION_ILL)"},
    };
    // Only a check, without the leaving row of TransitionErrors: this set can report an interface
    // in the wrong state but not a command that failed. The numbers go from 100505 for input to
    // 100508 for feedback.
    ErrorsByInterface notReady{
        {{100505, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateReady*) Error  \n\t Input interface is in illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_READY_ILL_INPUT)"},
         {100506, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateReady*) Error  \n\t Output interface is in illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_READY_ILL_OUTPUT)"},
         {100507, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateReady*) Error  \n\t Control interface is in illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_READY_ILL_CONTROL)"},
         {100508, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateReady*) Error  \n\t Feedback interface is in illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_READY_ILL_FEEDBACK)"}}};
    // Also without a leaving row. Since each move has four numbers of its own, 100506 and 100510
    // both speak of the output interface, the first on the way to Ready and the second on the way
    // to Measuring.
    ErrorsByInterface notMeasuring{
        {{100509, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateMeasuring*) Error  \n\t Input interface is in illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_MEASURING_ILL_INPUT)"},
         {100510, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateMeasuring*) Error  \n\t Output interface isin illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_MEASURING_ILL_OUTPUT)"},
         {100511, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateMeasuring*) Error  \n\t Control interface isin illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_MEASURING_ILL_CONTROL)"},
         {100512, Root,
          "ZCoreStateArmed::TransitionTo(ZCoreStateMeasuring*) Error  \n\t Feedback interface isin illegal state. "
          "(ZCORECORESTATEARMED_TRANSITIONTO_MEASURING_ILL_FEEDBACK)"}}};
    // Here the full TransitionErrors is used again, so a command that fails on the way to Error,
    // 100513, can be told from an interface that ends in the wrong state, 100514 to 100517.
    TransitionErrors toError{
        .leaving{
            100513, Cascade,
            "ZCoreStateArmed::TransitionTo(ZCoreStateError*) Error  \n\t (ZCORECORESTATEARMED_TRANSITIONTO_ERROR)"},
        .illegalState{
            {{100514, Root,
              "ZCoreStateArmed::TransitionTo(ZCoreStateError*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEARMED_TRANSITIONTO_ERROR_ILL_INPUT)"},
             {100515, Root,
              "ZCoreStateArmed::TransitionTo(ZCoreStateError*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEARMED_TRANSITIONTO_ERROR_ILL_OUTPUT)"},
             {100516, Root,
              "ZCoreStateArmed::TransitionTo(ZCoreStateError*) Error  \n\t Control interface is in illegal state. "
              "(ZCORECORESTATEARMED_TRANSITIONTO_ERROR_ILL_CONTROL)"},
             {100517, Root,
              "ZCoreStateArmed::TransitionTo(ZCoreStateError*) Error  \n\t Feedback interface is in illegal state. "
              "(ZCORECORESTATEARMED_TRANSITIONTO_ERROR_ILL_FEEDBACK)"}}},
    };
  } armed;

  struct {
    // Like Armed, this state has no rows for a client's command; the tables for initialising and
    // activating refuse both commands in these two states with the common 1001nn rows.
    ErrorRow polling{100600, Cascade,
                     "ZCoreStateMeasuring::HandleEvents() Error  \n\t (ZCORECORESTATEMEASURING_HANDLEEVENTS)"};
    InterfaceChangeErrors inputChange{
        .following{100601, Cascade,
                   "ZCoreStateMeasuring::HandleInputInterfaceTransition() Error  \n\t "
                   "(ZCORECORESTATEMEASURING_INPUTTRANSITION)"},
        .illegal{100602, Root,
                 "ZCoreStateMeasuring::HandleInputInterfaceTransition() Error  \n\t Illegal input interface state "
                 "transition. "
                 "(ZCORECORESTATEMEASURING_INPUTTRANSITION_ILL)"},
    };
    InterfaceChangeErrors simpleChange{
        .following{100603, Cascade,
                   "ZCoreStateMeasuring::HandleSimpleInterfaceTransition() Error  \n\t "
                   "(ZCORECORESTATEMEASURING_SIMPLETRANSITION)"},
        .illegal{100604, Root,
                 "ZCoreStateMeasuring::HandleSimpleInterfaceTransition() Error  \n\t Illegal simple interface state "
                 "transition. "
                 "(ZCORECORESTATEMEASURING_INPUTTRANSITION_ILL)"},
    };
    // The reverse of armed.notMeasuring and again a check alone, from 100605 for input to 100608
    // for feedback.
    ErrorsByInterface notArmed{
        {{100605, Root,
          "ZCoreStateMeasuring::TransitionTo(ZCoreStateArmed*) Error  \n\t Input interface is in illegal state. "
          "(ZCORECORESTATEMEASURING_TRANSITIONTO_ARMED_ILL_INPUT)"},
         {100606, Root,
          "ZCoreStateMeasuring::TransitionTo(ZCoreStateArmed*) Error  \n\t Output interface is in illegal state. "
          "(ZCORECORESTATEMEASURING_TRANSITIONTO_ARMED_ILL_OUTPUT)"},
         {100607, Root,
          "ZCoreStateMeasuring::TransitionTo(ZCoreStateArmed*) Error  \n\t Control interface is in illegal state. "
          "(ZCORECORESTATEMEASURING_TRANSITIONTO_ARMED_ILL_CONTROL)"},
         {100608, Root,
          "ZCoreStateMeasuring::TransitionTo(ZCoreStateArmed*) Error  \n\t Feedback interface is in illegal state. "
          "(ZCORECORESTATEMEASURING_TRANSITIONTO_ARMED_ILL_FEEDBACK)"}}};
    // The rows by interface start at 100611 and do not follow directly on leaving, 100609, so
    // count from the first of them: control, index 2, is 100613.
    TransitionErrors toError{
        .leaving{100609, Cascade,
                 "ZCoreStateMeasuring::TransitionTo(ZCoreStateError*) Error  \n\t "
                 "(ZCORECORESTATEMEASURING_TRANSITIONTO_ERROR)"},
        .illegalState{
            {{100611, Root,
              "ZCoreStateMeasuring::TransitionTo(ZCoreStateError*) Error  \n\t Input interface is in illegal state. "
              "(ZCORECORESTATEMEASURING_TRANSITIONTO_ERROR_ILL_INPUT)"},
             {100612, Root,
              "ZCoreStateMeasuring::TransitionTo(ZCoreStateError*) Error  \n\t Output interface is in illegal state. "
              "(ZCORECORESTATEMEASURING_TRANSITIONTO_ERROR_ILL_OUTPUT)"},
             {100613, Root,
              "ZCoreStateMeasuring::TransitionTo(ZCoreStateError*) Error  \n\t Control interface is in illegal state. "
              "(ZCORECORESTATEMEASURING_TRANSITIONTO_ERROR_ILL_CONTROL)"},
             {100614, Root,
              "ZCoreStateMeasuring::TransitionTo(ZCoreStateError*) Error  \n\t Feedback interface is in illegal state. "
              "(ZCORECORESTATEMEASURING_TRANSITIONTO_ERROR_ILL_FEEDBACK)"}}},
    };
  } measuring;

  struct {
    // No other state has a row for resuming. It is a Cascade row, so the reason why resuming
    // failed lies beneath it.
    ErrorRow resuming{100700, Cascade, "ZCoreStateError::Resume() Error  \n\t (ZCORECORESTATEERROR_RESUME)"};
    ErrorRow disabling{100701, Cascade, "ZCoreStateError::Disable() Error  \n\t (ZCORECORESTATEERROR_DISABLE)"};
    ErrorRow polling{100702, Cascade, "ZCoreStateError::HandleEvents() Error  \n\t (ZCORECORESTATEERROR_HANDLEEVENTS)"};
    // A single Root row in place of InterfaceChangeErrors: in this state there is a row for a
    // change that is not allowed, but none for the core failing to follow one.
    ErrorRow illegalInputChange{
        100703, Root,
        "ZCoreStateError::HandleInputInterfaceTransition() Error  \n\t Illegal input interface state transition. "
        "(ZCORECORESTATEERROR_INPUTTRANSITION_ILL)"};
    // The same for the simple interfaces, with one number for any of them.
    ErrorRow illegalSimpleChange{
        100704, Root,
        "ZCoreStateError::HandleSimpleInterfaceTransition() Error  \n\t Illegal simple interface state transition. "
        "(ZCORECORESTATEERROR_SIMPLETRANSITION_ILL)"};
    // With toReady this covers the ways out of Error that have rows; a toError set would have no
    // meaning in a core that is already there.
    TransitionErrors toIdle{
        .leaving{100705, Cascade,
                 "ZCoreStateError::TransitionTo(ZCoreStateIdle*) Error  \n\t (ZCORECORESTATEERROR_TRANSITIONTOIDLE)"},
        .illegalState{{{100706, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal input interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_IDLE_ILL_INPUT)"},
                       {100707, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal output interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_IDLE_ILL_OUTPUT)"},
                       {100708, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal control interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_IDLE_ILL_CONTROL)"},
                       {100709, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateIdle*) Error  \n\t Illegal feedback interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_IDLE_ILL_FEEDBACK)"}}},
    };
    // Runs five numbers above toIdle throughout: leaving is 100710 against 100705, input 100711
    // against 100706. The same trouble with an interface therefore shows by its number whether the
    // core was on its way to Ready or to Idle.
    TransitionErrors toReady{
        .leaving{100710, Cascade,
                 "ZCoreStateError::TransitionTo(ZCoreStateReady*) Error  \n\t (ZCORECORESTATEERROR_TRANSITIONTOREADY)"},
        .illegalState{{{100711, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal input interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_READY_ILL_INPUT)"},
                       {100712, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal output interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_READY_ILL_OUTPUT)"},
                       {100713, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal control interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_READY_ILL_CONTROL)"},
                       {100714, Root,
                        "ZCoreStateError::TransitionTo(ZCoreStateReady*) Error  \n\t Illegal feedback interface state. "
                        "(ZCORECORESTATEERROR_TRANSITIONTO_READY_ILL_FEEDBACK)"}}},
    };
  } inError;
} coreError;
