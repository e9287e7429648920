/*
 * Holds the error rows and trace numbers of the controller list. A Root row names a cause, and a
 * Cascade row names a call through which the error has passed, so that a failure reads as a chain
 * from the cause up to the command. The rows form one constant object, in which nested structs
 * keep apart the errors that belong to single states. ControllerList.cpp picks its rows from this
 * object and hands it, together with the trace texts, to the catalogue.
 */
#pragma once

#include "foundation/Catalogue.h"

// The object is inline, so all source files that include this header share a single one. Each row
// carries its number explicitly, and the numbers have gaps, as between 35412 and 35414, so a row's
// number cannot be had by counting.
inline constexpr struct ControllerListErrors {
  // MayAddController() tests for this before it looks at the state, so a new serial number at a
  // full list gets this error even during a stream.
  ErrorRow full{35400, Root,
                "ZOstraControllerList::AddController(): Error.\n \t The number of controllers in the Ostra network "
                "exceeds OSTRA_MAXNROFCONTROLLERS \n\t (ZOSTRACONTROLLERLIST_ADDCONTROLLER_LISTFULL)"};
  ErrorRow addingCamera{35401, Cascade,
                        "ZOstraControllerList::AddCamera(): Error.\n \t (ZOSTRACONTROLLERLIST_ADDCAMERA)"};
  ErrorRow reactingToAll{
      35402, Cascade,
      "ZOstraControllerList::ReactToAllPendingEvents(): Error.\n \t (ZOSTRACONTROLLERLIST_REACTTOALLPENDINGEVENTS)"};
  ErrorRow initialising{35403, Cascade,
                        "ZOstraControllerList::CommonInitialise(): Error. \n\t(ZOSTRACONTROLLERLIST_INITIALISE)"};
  ErrorRow startingMeasuring{
      35404, Cascade,
      "ZOstraControllerList::CommonStartMeasuring(): Error.\n \t (ZOSTRACONTROLLERLIST_STARTMEASURING)"};
  ErrorRow stoppingMeasuring{
      35405, Cascade, "ZOstraControllerList::CommonStopMeasuring(): Error.\n \t (ZOSTRACONTROLLERLIST_STOPMEASURING)"};
  ErrorRow startingStream{35406, Cascade,
                          "ZOstraControllerList::CommonStartStream(): Error.\n \t (ZOSTRACONTROLLERLIST_STARTSTREAM)"};
  ErrorRow stoppingStream{35407, Cascade,
                          "ZOstraControllerList::CommonStopStream(): Error.\n \t (ZOSTRACONTROLLERLIST_STOPSTREAM)"};
  // CommandEach() pushes this once, after its loop, however many controllers have failed. Below it
  // stands the error that was kept from the loop.
  ErrorRow shuttingDown{35408, Cascade,
                        "ZOstraControllerList::ShutDown(): Error.\n \t (ZOSTRACONTROLLERLIST_SHUTDOWN)"};
  ErrorRow resuming{35409, Cascade, "ZOstraControllerList::Resume(): Error.\n \t (ZOSTRACONTROLLERLIST_RESUME)"};
  // NextCycle() passes this to FallToError(), so the list does not stay in its measuring state
  // after such a failure. In an unbuffered stream without controllers, the errors come in the
  // order noneLeft, fetchingAll, fetchingCycles; in Measure the middle one is left out.
  ErrorRow fetchingCycles{35410, Cascade,
                          "ZOstraControllerList::NextCycle(): Error.\n \t (ZOSTRACONTROLLERLIST_NEXTCYCLE)"};
  ErrorRow fetchingBufferedCycle{
      35411, Cascade,
      "ZOstraControllerList::NextBufferedCycle(): Error.\n \t (ZOSTRACONTROLLERLIST_NEXTBUFFEREDCYCLE)"};
  // Stands for two different outcomes: inside a nested loop the controller is still listed, but
  // when telling the observers has failed, it has already been erased.
  ErrorRow removing{35412, Cascade,
                    "ZOstraControllerList::RemoveController(): Error \n \t (OSTRACONTROLLERLIST_REMOVECONTROLLER)"};
  // Pushed when a controller fails its check outside a stream but can still be reached, or when
  // one that is gone cannot be removed.
  ErrorRow checking{
      35414, Cascade,
      "ZOstraControllerList::CheckAllControllers(): Error \n\t (ZOSTRACONTROLLERLIST_CHECKALLCONTROLLERS)"};
  ErrorRow noSuchPosition{35415, Root,
                          "ZOstraControllerList::RemoveController(): controller index out of range \n \t "
                          "(OSTRACONTROLLERLIST_REMOVECONTROLLER_OUTOFRANGE)"};
  // Tells that adding was begun and then failed: at the change to Error, at the removal of the
  // former controller, or when the clients were told. In the last case the new controller is
  // already in the list. A refusal by MayAddController() is returned without this row.
  ErrorRow addingController{35416, Cascade,
                            "ZOstraControllerList::AddController(): Error.\n \t (OSTRACONTROLLERLIST_ADDCONTROLLER)"};
  // The index is a place in the list, not an alignment index: with two controllers 0 and 1 are
  // accepted, and -1 and 2 are refused.
  ErrorRow noControllerToTransfer{
      35417, Root,
      "ZOstraControllerList::FileTransfer(controllerIndex): Error.\n \t controller controllerIndex does not exist \n\t "
      "(ZOSTRACONTROLLERLIST_FILETRANSFER_NOCONTROLLER)"};
  // The controller itself has failed the transfer. It stays in the list, unlike one that fails a
  // command of CommandEach().
  ErrorRow transferring{35418, Cascade,
                        "ZOstraControllerList::FileTransfer(): Error.\n \t (ZOSTRACONTROLLERLIST_FILETRANSFER)"};
  // This too is about the index of the controller. The number of the camera is passed on to the
  // controller, which has to judge it.
  ErrorRow noCameraToTransfer{
      35419, Root,
      "ZOstraControllerList::FileTransferCamera(controllerIndex): Error.\n \t controller controllerIndex does not "
      "exist \n\t (ZOSTRACONTROLLERLIST_FILETRANSFERCAMERA_NOCONTROLLER)"};
  ErrorRow transferringToCamera{
      35420, Cascade,
      "ZOstraControllerList::FileTransferCamera(): Error.\n \t (ZOSTRACONTROLLERLIST_FILETRANSFERCAMERA)"};
  ErrorRow notMeasuring{35421, Root,
                        "ZOstraControllerList::CommonStartStream(): Error.\n \t Not in measure state. \n\t "
                        "(ZOSTRACONTROLLERLIST_STARTSTREAM_NOT_IN_MEASURESTATE)"};
  // Has two sources: Update() raises it when a controller reports an error state outside a stream,
  // and CommandEach() when the state of the list has changed during a command. The second becomes
  // the result only if no controller had failed before.
  ErrorRow statesDiffer{35422, Root,
                        "ZOstraControllerList::ChangeState(): Error.\n \t Not all controllers are in valid state. \n\t "
                        "(ZOSTRACONTROLLERLIST_CONTROLLERSTATES_INCONSISTENT)"};
  // Covers the first controller that fails its tests, since the run ends there.
  ErrorRow runningUnitTests{35423, Cascade,
                            "ZOstraControllerList::RunUnitTests(): Error.\n \t (ZOSTRACONTROLLERLIST_RUNUNITTESTS)"};
  ErrorRow changingState{35425, Cascade,
                         "ZOstraControllerList::ChangeState(): Error.\n \t (ZOSTRACONTROLLERLIST_CHANGESTATE)"};
  // The outermost row for whatever goes wrong while the list reacts to a report. If only passing
  // on a hint fails, it is pushed alone; if the change to Error fails, it comes on top of
  // followingController.
  ErrorRow updating{35427, Cascade, "ZOstraControllerList::Update(): Error.\n \t (ZOSTRACONTROLLERLIST_UPDATE)"};
  ErrorRow noneToInitialise{35428, Root,
                            "ZOstraControllerList::CommonInitialise(): Error.\n \t No controllers present in the list. "
                            "\n\t (ZOSTRACONTROLLERLIST_INITIALISE_NO_CONTROLLERS)"};
  ErrorRow noneToStart{35429, Root,
                       "ZOstraControllerList::CommonStartMeasuring(): Error.\n \t No controllers present in the list. "
                       "\n\t (ZOSTRACONTROLLERLIST_STARTMEASURING_NO_CONTROLLERS)"};
  ErrorRow fetchingAll{35430, Cascade,
                       "ZOstraControllerList::NextCycleAll(): Error.\n \t (ZOSTRACONTROLLERLIST_NEXTCYCLEALL)"};
  // Used for a single turn of reading, when a controller cannot be given up or the last one has
  // just been lost. CheckAllControllers() also passes it to FallToError() when a stream has no
  // controllers left.
  ErrorRow fetchingOneEach{35431, Cascade,
                           "ZOstraControllerList::NextCycleOne(): Error.\n \t (ZOSTRACONTROLLERLIST_NEXTCYCLEONE)"};
  // Raised for the late controller, not for the list, and dismissed at once: the controller is
  // given up, and the others go on measuring.
  ErrorRow cyclesLate{
      35432, Root,
      "ZOstraControllerList::NextCycleOne(): Error.\n \t Not all controllers returned data within the timeout limit. "
      "Check synchronisation and network cables.  \n\t (ZOSTRACONTROLLERLIST_NEXTCYCLEONE_TIMEOUT)"};
  // Pushed only when the list could not change to Error after a controller's report; a change that
  // works leaves statesDiffer as the explanation.
  ErrorRow followingController{35433, Cascade,
                               "ZOstraControllerList::HandleControllerTransition(): Error.\n \t "
                               "(ZOSTRACONTROLLERLIST_HANDLECONTROLLERTRANSITION)"};
  ErrorRow listedTwice{35434, Root,
                       "ZOstraControllerList::Update(): Controller appears in the list more than once.\n \t "
                       "(ZOSTRACONTROLLERLIST_UPDATE_IMPOSSIBLE)"};
  ErrorRow cycleSettingsMissing{35435, Root,
                                "ZOstraControllerList::CommonInitialise(): Error.\n \t Not enough cycle settings. \n\t "
                                "(ZOSTRACONTROLLERLIST_INITIALISE_NO_CYCLESETTINGS)"};
  ErrorRow noPlaceForCamera{35436, Root,
                            "ZOstraControllerList::AddCamera(): No elegible controllers to add a camera to.\n \t "
                            "(ZOSTRACONTROLLERLIST_ADDCAMERA_NO_ELEGIBLE_CONTROLLERS)"};
  ErrorRow removalDelayed{35438, Root,
                          "ZOstraControllerList::ReactToAllPendingEvents(): Error.\n \t Delayed remove not allowed in "
                          "this state. (ZOSTRACONTROLLERLIST_REACTTOALLPENDINGEVENTS_DELAYEDREMOVE)"};
  ErrorRow activeController{35439, Root,
                            "ZOstraControllerList::ReactToAllPendingEvents(): Error.\n \t Active controller not "
                            "allowed in this state. (ZOSTRACONTROLLERLIST_REACTTOALLPENDINGEVENTS_CONTROLLERACTIVE)"};
  ErrorRow inactiveController{
      35440, Root,
      "ZOstraControllerList::ReactToAllPendingEvents(): Error.\n \t Inactive controller not allowed in this state. "
      "(ZOSTRACONTROLLERLIST_REACTTOALLPENDINGEVENTS_CONTROLLERINACTIVE)"};
  ErrorRow allInactive{
      35441, Root,
      "ZOstraControllerList::ReactToAllPendingEvents(): Error.\n \t All controllers have become inactive while in "
      "measureStream state. (ZOSTRACONTROLLERLIST_REACTTOALLPENDINGEVENTS_NOACTIVECONTROLLERS)"};
  // Returned in Idle, Ready and Error before any controller is asked. It does not go through
  // FallToError(), so a call at the wrong time leaves the state as it was.
  ErrorRow noCyclesNow{35442, Root,
                       "ZOstraControllerList::NextCycle(): Error.\n \t Command is illegal in current state. \n\t "
                       "(ZOSTRACONTROLLERLIST_NEXTCYCLE_ILLEGALSTATE)"};
  ErrorRow precondition{35444, Root,
                        "ZOstraControllerList::Initialise(): Error.\n \t A precondition is violated. \n\t "
                        "(ZOSTRACONTROLLERLIST_INITIALISE_PRECONDITION)"};
  ErrorRow incompatibleSettings{
      35445, Cascade,
      "ZOstraControllerList::Initialise(): Error. \n\t(ZOSTRACONTROLLERLIST_INITIALISE_INCOMPATIBLECYCLESETTINGS)"};
  ErrorRow cameraSettingsMissing{35446, Root,
                                 "ZOstraControllerList::CommonInitialise(): Error.\n \t Not enough camera settings. "
                                 "\n\t (ZOSTRACONTROLLERLIST_COMMONINITIALISE_NO_CAMERASETTINGS)"};
  ErrorRow noCycle{35447, Root,
                   "ZOstraControllerList::*(): Error.\n \t None of the controllers has a cycle (probe again later). "
                   "(ZOSTRACONTROLLERLIST_NEXTCYCLEONE_NOCYCLE)"};
  // For a list that is empty before the turn begins. One that loses its last controller to a
  // failed read during the turn reports fetchingOneEach instead.
  ErrorRow noneLeft{35448, Root,
                    "ZOstraControllerList::*(): Error.\n \t No active controllers left, aborting measurement. "
                    "(ZOSTRACONTROLLERLIST_NEXTCYCLEONE_NOACTIVECONTROLLER)"};
  // Raised only in a stream, for a controller whose check has succeeded but whose state is an
  // error. It always leads to GiveUp(), even though the connection may still work.
  ErrorRow becameInactive{35449, Root,
                          "ZOstraControllerList::*(): Error.\n \t Controller became inactive. "
                          "(ZOSTRACONTROLLERLIST_NEXTCYCLEONE_CONTROLLERINACTIVE)"};
  // Applies to replacements as well: in MeasureStream even a known serial number has to wait until
  // the stream is over.
  ErrorRow noControllersNow{35450, Root,
                            "ZOstraControllerList::AddController(): Cannot add controller at this time. Try again "
                            "later.\n \t (ZOSTRACONTROLLERLIST_ADDCONTROLLER_PLEASEWAIT)"};
  ErrorRow noCamerasNow{35451, Root,
                        "ZOstraControllerList::AddCamera(): Cannot add camera at this time. Try again later.\n \t "
                        "(ZOSTRACONTROLLERLIST_ADDCAMERA_PLEASEWAIT)"};
  ErrorRow ignoringError{35453, Cascade,
                         "ZOstraControllerList::OnIgnoredError(): Error.\n \t (ZOSTRACONTROLLERLIST_ONIGNOREDERROR)"};
  // For commands that the current state does not allow, as opposed to commands that were begun and
  // then failed. All are Root rows, because the refusal itself is the cause.
  struct {
    ErrorRow initialise{35900, Root,
                        "ZOstraControllerListState::Initialise(): Error.\n \t Command is illegal in current state. "
                        "\n\t (ZOSTRACONTROLLERLISTSTATE_INITIALISE_ILLEGALSTATE)"};
    ErrorRow resume{35901, Root,
                    "ZOstraControllerListState::Resume(): Error.\n \t Command is illegal in current state. \n\t "
                    "(ZOSTRACONTROLLERLISTSTATE_RESUME_ILLEGALSTATE)"};
    ErrorRow startMeasuring{35902, Root,
                            "ZOstraControllerListState::StartMeasuring(): Error.\n \t Command is illegal in current "
                            "state. \n\t (ZOSTRACONTROLLERLISTSTATE_STARTMEASURING_ILLEGALSTATE)"};
    ErrorRow stopMeasuring{35903, Root,
                           "ZOstraControllerListState::StopMeasuring(): Error.\n \t Command is illegal in current "
                           "state. \n\t (ZOSTRACONTROLLERLISTSTATE_STOPMEASURING_ILLEGALSTATE)"};
    ErrorRow startStream{35904, Root,
                         "ZOstraControllerListState::StartStream(): Error.\n \t Command is illegal in current state. "
                         "\n\t (ZOSTRACONTROLLERLISTSTATE_STARTSTREAM_ILLEGALSTATE)"};
    ErrorRow stopStream{35905, Root,
                        "ZOstraControllerListState::StopStream(): Error.\n \t Command is illegal in current state. "
                        "\n\t (ZOSTRACONTROLLERLISTSTATE_STOPSTREAM_ILLEGALSTATE)"};
    ErrorRow transition{35906, Root,
                        "ZOstraControllerListState::TransitionTo(): Error.\n \t State transition is illegal. \n\t "
                        "(ZOSTRACONTROLLERLISTSTATE_ILLEGALSTATETRANSITION)"};
  } illegal;
  // From here on the rows are grouped by state, and each group starts a new hundred: 36000 for
  // idle, 36100 for ready, up to 36400 for inError. The same member name can so occur in several
  // groups: error.initialising, error.idle.initialising and error.ready.initialising are three
  // rows with different numbers.
  struct {
    ErrorRow initialising{
        36000, Cascade,
        "ZOstraControllerListStateIdle::Initialise(): Error.\n \t (ZOSTRACONTROLLERLISTSTATEIDLE_INITIALISE)"};
  } idle;
  struct {
    ErrorRow initialising{
        36100, Cascade,
        "ZOstraControllerListStateReady::Initialise(): Error.\n \t (ZOSTRACONTROLLERLISTSTATEREADY_INITIALISE)"};
    ErrorRow startingMeasuring{36101, Cascade,
                               "ZOstraControllerListStateReady::StartMeasuring(): Error.\n \t "
                               "(ZOSTRACONTROLLERLISTSTATEREADY_STARTMEASURING)"};
  } ready;
  struct {
    ErrorRow stoppingMeasuring{36200, Cascade,
                               "ZOstraControllerListStateMeasure::StopMeasuring(): Error.\n \t "
                               "(ZOSTRACONTROLLERLISTSTATEMEASURE_STOPMEASURING)"};
    ErrorRow startingStream{
        36201, Cascade,
        "ZOstraControllerListStateMeasure::StartStream(): Error.\n \t (ZOSTRACONTROLLERLISTSTATEMEASURE_STARTSTREAM)"};
  } measure;
  // Both ways out of a stream have their row here: stopping the stream alone, and stopping to
  // measure altogether.
  struct {
    ErrorRow stoppingMeasuring{36300, Cascade,
                               "ZOstraControllerListStateMeasureStream::StopMeasuring(): Error.\n \t "
                               "(ZOSTRACONTROLLERLISTSTATEMEASURESTREAM_STOPMEASURING)"};
    ErrorRow stoppingStream{36301, Cascade,
                            "ZOstraControllerListStateMeasureStream::StopStream(): Error.\n \t "
                            "(ZOSTRACONTROLLERLISTSTATEMEASURESTREAM_STOPSTREAM)"};
    ErrorRow leaving{36302, Cascade,
                     "ZOstraControllerListStateMeasureStream::TransitionTo(Measure*): Error.\n \t "
                     "(ZOSTRACONTROLLERLISTSTATEMEASURESTREAM_TRANSITIONTOMEASURE)"};
  } stream;
  struct {
    ErrorRow resuming{36400, Cascade,
                      "ZOstraControllerListStateError::Resume(): Error.\n \t (ZOSTRACONTROLLERLISTSTATEERROR_RESUME)"};
    ErrorRow leavingForIdle{36401, Cascade,
                            "ZOstraControllerListStateError::TransitionTo(Idle*): Error.\n \t "
                            "(ZOSTRACONTROLLERLISTSTATEERROR_TRANSITIONTOIDLE)"};
    ErrorRow leavingForReady{36402, Cascade,
                             "ZOstraControllerListStateError::TransitionTo(Ready*): Error.\n \t "
                             "(ZOSTRACONTROLLERLISTSTATEERROR_TRANSITIONTOREADY)"};
    // The one Root row of this group: it names a cause, while the others tell which step out of
    // Error has failed.
    ErrorRow notReady{36403, Root,
                      "ZOstraControllerListStateError::TransitionTo(Ready*): Error.\n \t Not all controllers are in "
                      "Ready state. \n\t (ZOSTRACONTROLLERLISTSTATEERROR_TRANSITIONTOREADY_NOTREADY)"};
  } inError;
} controllerListError;

namespace controller_list {
// Goes with each Trace number into LogTrace(), and heads the table of texts in ControllerList.cpp,
// so both use this one constant.
constexpr int traceId = 354;
// The numbers follow from the order, except where one is written out. An enumerator put in between
// shifts those after it up to the next written number, so new ones belong at the end or in a gap.
enum Trace {
  AddingController = 1,
  Removing,
  CollectingGarbage,
  ChangingState,
  AddingCamera,
  Initialising,
  StartingMeasuring,
  StoppingMeasuring,
  StartingStream,
  StoppingStream,
  FetchingCycles,
  FetchingAll,
  FetchingOneEach,
  ShuttingDown,
  Resuming,
  ReactingToAll,
  // Leaves out 17, as ReactingToAll is 16; the next ones count on from here, up to
  // FollowingController with 23.
  Checking = 18,
  Transferring,
  TransferringToCamera,
  RunningUnitTests,
  InitialisingEach,
  FollowingController,
  // Leaves out 24 to 26, and the count goes on to CycleFetched with 32.
  StartingEach = 27,
  StoppingEach,
  StartingEachStream,
  StoppingEachStream,
  ResumingEach,
  CycleFetched
};
}  // namespace controller_list
