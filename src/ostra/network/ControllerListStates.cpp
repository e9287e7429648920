/*
 * Drives the controllers of the list through its states as one. A command finds its cell for the
 * present state in a row of its table, and ChangeState then does the work: Leave sends the
 * commands, the controllers' own states are compared, and Enter sets m_state and tells the
 * observers. A change that fails before Enter leaves m_state as it was, so the caller decides
 * whether to go on to Error with FallToError. Halt goes past the table and ends directly in Ready
 * or Error. While m_goingToError is set, a further change to Error does nothing.
 */
#include <algorithm>

#include "core/IgnoreFault.h"
#include "ostra/network/ControllerList.h"
#include "ostra/network/ControllerListErrors.h"
#include "ostra/network/KeptErrors.h"

// What each command does in each state of the list, and the work of each change.

using namespace controller_list;
using State = ZOstraControllerList::State;
using enum State;

namespace {

constexpr auto& error = controllerListError;

constexpr Nothing nothing;
constexpr Refuse noStart{error.illegal.startMeasuring}, noStream{error.illegal.startStream};

// Idle, Ready, Measure, MeasureStream, Error
constexpr Row<State> startMeasuringRow{noStart, Go{Measure, error.ready.startingMeasuring}, nothing, nothing, noStart};
// StopMeasuring deals with MeasureStream itself before it gets to this row, since two changes are
// needed from there; Command would only return 0 for Own.
constexpr Row<State> stopMeasuringRow{nothing, nothing, Go{Ready, error.measure.stoppingMeasuring}, Own{}, nothing};
constexpr Row<State> startStreamRow{noStream, noStream, Go{MeasureStream, error.measure.startingStream}, nothing,
                                    noStream};
constexpr Row<State> stopStreamRow{nothing, nothing, nothing, Go{Measure, error.stream.stoppingStream}, nothing};

// Holds only while State lists its values from zero in the order that OstraState has from Idle on:
// Measure is 2, so it becomes Idle + 2.
OstraState AsOstraState(State state) {
  return static_cast<OstraState>(static_cast<int>(OstraState::Idle) + static_cast<int>(state));
}

// Leaves Idle and Ready alone, so LeaveError can run it twice in one Resume without repeating
// commands to those already at rest.
int BringToRest(ZOstraControllerProxy& controller) {
  switch (controller.GetState()) {
    case OstraState::Idle:
    case OstraState::Ready: return 0;
    case OstraState::Measure:
    case OstraState::MeasureStream: return controller.StopMeasuring();
    default: return controller.Resume();
  }
}

}  // namespace

OstraState ZOstraControllerList::GetState() const { return AsOstraState(m_state); }

int ZOstraControllerList::Initialise(std::span<const int> alignmentIndices,
                                     std::span<const ZOstraCycleSettings> cycleSettings,
                                     std::span<const ZOstraCameraSettings> cameraSettings, bool useCache) {
  LogTrace(traceId, Initialising, this);
  for (const ZOstraCycleSettings& settings : cycleSettings) {
    if (settings.IsCompatible(cycleSettings.front())) return Push(error.incompatibleSettings, this);
  }
  // Before anything is renumbered: the cycles of a running measurement would go into each other's groups.
  if (m_state != Idle && m_state != Ready) return Raise(error.illegal.initialise, this);
  // Surplus indices are ignored; with fewer, the loop below would read beyond the span.
  if (alignmentIndices.size() < m_controllers.size()) return Raise(error.precondition, this);
  for (std::size_t i = 0; i < m_controllers.size(); ++i) m_controllers[i]->SetAlignmentIndex(alignmentIndices[i]);
  // Settings are matched to controllers by their place after this sort. With indices 3 and 1 for
  // controllers A and B the order becomes B, A, and the first cycle settings go to B.
  std::ranges::sort(m_controllers, {}, &Controller::GetAlignmentIndex);

  m_cycleSettings.assign(cycleSettings.begin(), cycleSettings.end());
  m_cameraSettings.assign(cameraSettings.begin(), cameraSettings.end());
  m_useCache = useCache;
  // A first initialisation that fails leaves the list Idle. In Ready there is no change of state
  // to make, as Leave knows no step from Ready to Ready, and a failure there leads to Error since
  // some controllers may already have the new settings.
  if (m_state == Idle) return ChangeState(Ready) ? Push(error.idle.initialising, this) : 0;
  return CommonInitialise() ? FallToError(error.ready.initialising) : 0;
}

int ZOstraControllerList::StartMeasuring() { return Command(StartingMeasuring, startMeasuringRow); }
int ZOstraControllerList::StartStream() { return Command(StartingStream, startStreamRow); }
int ZOstraControllerList::StopStream() { return Command(StoppingStream, stopStreamRow); }

int ZOstraControllerList::StopMeasuring() {
  if (m_state != MeasureStream) return Command(StoppingMeasuring, stopMeasuringRow);
  LogTrace(traceId, StoppingMeasuring, this);
  return ChangeState(Measure) || ChangeState(Ready) ? FallToError(error.stream.stoppingMeasuring) : 0;
}

int ZOstraControllerList::Halt() {
  constexpr std::int64_t command_ms = 1400;
  // The flag also keeps a Halt that arrives during the waits below from starting a second one.
  if (m_goingToError || (m_state != Measure && m_state != MeasureStream)) return 0;
  const KeptErrors why;
  // Counted before the stops, because HaltMeasuring removes whoever fails to stop. If three become
  // two, the list goes to Error even though both are Ready.
  const int count = GetNumberOfControllers();
  m_goingToError = true;
  m_patience.Halt(command_ms);
  if (const int failed = m_state == MeasureStream ? CommonStopStream() : 0) IgnoreFault(failed, this);
  // Set again, so that the time spent on the stream is not taken from the 1400 ms for the
  // measurement.
  m_patience.Halt(command_ms);
  HaltMeasuring();
  m_patience.Renew();
  // Left set, it would turn later calls of Halt and later changes to Error into nothing.
  m_goingToError = false;
  why.Restore();
  // Who is lost comes back without settings. Resume looks for that only where the list has failed too.
  return Enter(GetNumberOfControllers() == count && AreAllIn({OstraState::Ready}) ? Ready : Error);
}

// Many controllers take no longer than one, since they are all told before anybody is waited for.
void ZOstraControllerList::HaltMeasuring() {
  for (Controller* controller : Walk(*this, LastToFirst)) {
    if (const int failed = controller->RequestStop()) Dismiss(failed, this);
  }
  for (Controller* controller : Walk(*this)) {
    const int failed = controller->AwaitStop();
    if (!failed) continue;
    IgnoreFault(failed, this);
    // The controller leaves the list in the middle of the walk, so Walk has to bear losing the one
    // it stands on.
    RemoveController(*controller);
  }
}

int ZOstraControllerList::Resume() {
  LogTrace(traceId, Resuming, this);
  if (m_state != Error) return 0;
  const int notReady = ChangeState(Ready);
  if (!notReady) return 0;
  // Idle is the weaker aim. With one controller Idle and one Ready, the change to Ready fails
  // because they differ, but the one to Idle succeeds, so the first failure is dropped.
  Dismiss(notReady, this);
  return ChangeState(Idle) ? Push(error.inError.resuming, this) : 0;
}

int ZOstraControllerList::Command(int trace, const Row<State>& row) {
  LogTrace(traceId, trace, this);
  const Cell<State>& cell = row[static_cast<std::size_t>(m_state)];
  if (cell.kind == Cell<State>::Refuse) return Raise(cell.code, this);
  // Only a change that was begun and failed leads to Error; a refused command does not disturb a
  // running measurement.
  return cell.kind == Cell<State>::Go && ChangeState(cell.to) ? FallToError(cell.code) : 0;
}

int ZOstraControllerList::FallToError(int code) {
  const KeptErrors why;
  if (const int failed = ChangeState(Error)) Dismiss(failed, this);
  why.Restore();
  return Push(code, this);
}

int ZOstraControllerList::ChangeState(State to) {
  LogTrace(traceId, ChangingState, this, static_cast<int>(AsOstraState(to)));
  if (to == Error) {
    if (m_goingToError) return 0;  // controllers that are stopped on the way there report their error again
    StopAfterFailure(m_state);
  } else {
    if (Leave(m_state, to)) return Push(error.changingState, this);
    // Idle asks the least, so controllers that are already Ready may stay so; for any other state
    // each must report exactly that one.
    const bool agree = to == Idle ? AreAllIn({OstraState::Running, OstraState::Idle, OstraState::Ready})
                                  : AreAllIn({AsOstraState(to)});
    if (!agree) return Raise(error.statesDiffer, this);
  }
  return Enter(to);
}

int ZOstraControllerList::Enter(State to) {
  // Set before anybody is told, so that whoever is told reads the new state; it stays even when
  // telling fails.
  m_state = to;
  LogStateChange(traceId, static_cast<int>(GetState()), this);
  return Tell(OstraHint::StateReported) ? Push(error.changingState, this) : 0;
}

int ZOstraControllerList::Leave(State from, State to) {
  switch (Step(from, to)) {
    case Step(Idle, Ready): return CommonInitialise();
    case Step(Ready, Measure): return CommonStartMeasuring();
    case Step(Measure, MeasureStream):
      return CommandEach(StartingEachStream, LastToFirst, error.startingStream, &Controller::StartStream);
    case Step(MeasureStream, Measure): return CommonStopStream() ? Push(error.stream.leaving, this) : 0;
    case Step(Measure, Ready): return CommonStopMeasuring();
    case Step(Error, Ready):
    case Step(Error, Idle): return LeaveError(to);
    default: return Raise(error.illegal.transition, this);
  }
}

int ZOstraControllerList::LeaveError(State to) {
  if (CommandEach(ResumingEach, FirstToLast, error.resuming, BringToRest)) {
    return Push(to == Ready ? error.inError.leavingForReady : error.inError.leavingForIdle, this);
  }
  // Without any controller nothing is ready: those that come later have yet to be initialised.
  const bool mayBeReady =
      !m_controllers.empty() && AreAllInitialised() && AreAllIn({OstraState::Idle, OstraState::Ready});
  return to == Ready && !mayBeReady ? Raise(error.inError.notReady, this) : 0;
}

void ZOstraControllerList::StopAfterFailure(State from) {
  if (from != Measure && from != MeasureStream) return;
  const KeptErrors why;
  m_goingToError = true;
  if (const int failed = from == MeasureStream ? CommonStopStream() : 0) Dismiss(failed, this);
  if (const int failed = CommonStopMeasuring()) Dismiss(failed, this);
  m_goingToError = false;
  why.Restore();
}

bool ZOstraControllerList::AreAllIn(std::initializer_list<OstraState> states) const {
  // True for an empty list, so callers that need a controller must check for that themselves.
  return std::ranges::all_of(m_controllers,
                             [&](const auto& one) { return std::ranges::count(states, one->GetState()) > 0; });
}

int ZOstraControllerList::CommonInitialise() {
  if (m_controllers.empty()) return Raise(error.noneToInitialise, this);
  if (m_cycleSettings.size() != m_controllers.size()) return Raise(error.cycleSettingsMissing, this);
  if (m_cameraSettings.size() != m_controllers.size()) return Raise(error.cameraSettingsMissing, this);
  // front() is valid here, since the checks above leave at least one entry.
  m_bufferedDataExchange = m_cycleSettings.front().IsBufferedDataExchange();
  std::size_t next = 0;
  return CommandEach(InitialisingEach, FirstToLast, error.initialising, [&](Controller& controller) {
    // Counts the visits, so it fits the settings only with FirstToLast.
    const std::size_t i = next++;
    return controller.Initialise(m_cycleSettings[i], m_cameraSettings[i], m_useCache);
  });
}

int ZOstraControllerList::CommonStartMeasuring() {
  if (m_controllers.empty()) return Raise(error.noneToStart, this);
  // One that has come since the initialisation would refuse and be removed, or send cycles that nobody reads.
  if (!AreAllInitialised()) return Raise(error.statesDiffer, this);
  return CommandEach(StartingEach, FirstToLast, error.startingMeasuring, &Controller::StartMeasuring);
}

// When one fails, the list tells them all once more on its way to Error: those that are Ready need not hear it twice.
int ZOstraControllerList::CommonStopMeasuring() {
  return CommandEach(StoppingEach, LastToFirst, error.stoppingMeasuring, [](Controller& controller) {
    return controller.GetState() == OstraState::Ready ? 0 : controller.StopMeasuring();
  });
}

// All are told before anybody is waited for. Then they take turns, since the time until one has answered tells what it
// has measured before. One that is given up costs the others nothing.
int ZOstraControllerList::CommonStopStream() {
  LogTrace(traceId, StoppingEachStream, this);
  // With a turn of 0 ms the proxy sends its Stop and returns without waiting, which makes the
  // first round the telling.
  std::int64_t turn_ms = 0;
  do {
    for (Controller* controller : Walk(*this)) {
      if (turn_ms > 0 && !controller->IsStopping()) continue;
      const int failed = controller->StopStream(turn_ms);
      if (!failed) continue;
      Dismiss(failed, this);
      if (GiveUp(*controller) || m_controllers.empty()) return Push(error.stoppingStream, this);
    }
    turn_ms = 1;
  } while (std::ranges::any_of(m_controllers, [](const auto& one) { return one->IsStopping(); }));
  return 0;
}
