/*
 * Drives the interfaces with the four states Idle, Initialised, Running and Error. Constant tables
 * say what a command does in each state and how the interface reacts when a device changes its own
 * state; the base class receives them through `rules`. Activate and Disable hand their row to
 * Command, while Leave does or checks the device work that a change of state needs and answers 0
 * on success. Marks such as Initialising or Failing are set during that work, and the device
 * changes it causes are matched against them.
 */
#include "devices/interfaces/SimpleInterface.h"

#include "core/EventNotifier.h"
#include "devices/interfaces/InterfaceTrace.h"
#include "devices/interfaces/SimpleInterfaceErrors.h"
#include "foundation/Logger.h"

namespace {

constexpr const auto& error = simpleInterfaceError;
using enum SimpleState;
using SimpleRow = Row<SimpleState>;
using Rules = InterfaceRules<SimpleState>;

constexpr Refuse noResume{error.resumeNotAllowed};
constexpr Fail noActivate{error.activateNotAllowed};
constexpr Refuse noEnumerate{error.enumerateNotAllowed};
constexpr Refuse noDescribe{error.describeNotAllowed};
constexpr Refuse noInitialise{error.initialiseNotAllowed};

// Commands: what they do in Idle, Initialised, Running and Error.
constexpr SimpleRow resumeRow{noResume, noResume, noResume, Own{}};
// Going to Running does not activate the devices: Leave only checks that the enabled ones are
// there. They have to get there first, which the Initialised rows of deviceChanges accept.
constexpr SimpleRow activateRow{noActivate, Go{Running, error.initialised.activating}, noActivate, noActivate};
constexpr SimpleRow disableRow{Go{Idle, error.idle.disabling}, Go{Idle, error.initialised.disabling},
                               Go{Idle, error.running.disabling}, Go{Idle, error.inError.disabling}};
constexpr SimpleRow enumerateRow{Own{}, noEnumerate, Own{}, Own{}};
constexpr SimpleRow describeRow{Own{}, noDescribe, Own{}, Own{}};
// Idle and Running are the two states from which Leave reads a section. That is why
// errorAfterSectionFailed below holds 0 in its second place, the one for Initialised.
constexpr SimpleRow initialiseRow{Own{}, noInitialise, Own{}, noInitialise};

constexpr StateSet<SimpleState> any{Idle, Initialised, Running, Error};
// Columns: the interface's state, the device's state before and after, the work mark the row is
// tied to (0 for none), and the reaction. Rows overlap: with the interface Running, a device going
// from Running to Error is ignored under Initialising but judged otherwise. The marked row stands
// above the general one; keep that order when adding rows.
constexpr Rules::DeviceChange deviceChanges[] = {
    {Idle, Idle, Initialised, Initialising, Reaction::Accept},
    {Idle, Initialised, Idle, Initialising, Reaction::Accept},
    {Idle, {Idle, Initialised}, Error, Initialising, Reaction::Ignore},
    {Idle, any, Error, 0, Reaction::Cascade},

    {Initialised, Initialised, Idle, 0, Reaction::Accept},
    {Initialised, Initialised, Running, 0, Reaction::Accept},
    {Initialised, any, Error, Failing, Reaction::Accept},
    {Initialised, Running, Idle, Disabling, Reaction::Accept},
    {Initialised, any, Error, 0, Reaction::Cascade},

    {Running, {Running, Error}, Idle, Disabling, Reaction::Accept},
    {Running, any, Idle, Initialising, Reaction::Accept},
    {Running, {Idle, Running}, Initialised, Initialising, Reaction::Accept},
    {Running, Running, Error, Initialising, Reaction::Ignore},
    {Running, any, Error, 0, Reaction::Judge},

    {Error, any, Error, 0, Reaction::Accept},
    {Error, any, Idle, Resuming, Reaction::Accept},
    {Error, Error, Running, Resuming, Reaction::Accept},
};

// Designated initialisers must follow the order in which InterfaceRules declares its members. The
// lists go by state, Idle first. errorAfterDeviceFailed has no fourth entry because an interface
// already in Error accepts further failures.
constexpr Rules rules{
    .traceId = simple_trace::id,
    .className = "ZSimpleInterface",
    .deviceClassName = "ZSimpleDevice",
    .stateClassName = "ZSimpleInterfaceState",
    .ownerName = "m_theSimpleInterface",
    .stateNamePrefix = "SIMPLEINTERFACESTATE_",
    .changeFailed = error.changingState,
    .marksLeft = error.workLeft,
    .identityTwice = error.identityTwice,
    .enumerate = enumerateRow,
    .describe = describeRow,
    .initialise = initialiseRow,
    .enumerateFailed = error.enumerating,
    .describeFailed = error.describing,
    .initialiseFailed = error.initialising,
    .errorAfterSectionFailed = {error.idle.initialising, 0, error.running.initialising},
    .resume = resumeRow,
    .resumed = Running,
    .resumeFailed = error.inError.resuming,
    .remoteUpdateTrace = simple_trace::StartRemoteUpdate,
    .unknownDeviceToUpdate = error.unknownDeviceToUpdate,
    .remoteUpdateFailed = error.updatingRemotely,
    .deviceChanges = deviceChanges,
    .badSender = error.badSender,
    .badEvent = error.badEvent,
    .badTransition = error.badTransition,
    .updateFailed = error.updating,
    .refused = {error.idle.illegalDeviceChange, error.initialised.illegalDeviceChange,
                error.running.illegalDeviceChange, error.inError.illegalDeviceChange},
    .errorAfterDeviceFailed = {error.idle.followingDevice, error.initialised.followingDevice,
                               error.running.followingDevice},
};

}  // namespace

ZSimpleInterface::ZSimpleInterface(InterfaceKind kind, int handleEventsFailed, int describeFailed)
    : DeviceInterface(kind, rules, describeFailed), m_handleEventsFailed(handleEventsFailed) {}

int ZSimpleInterface::HandleEvents(bool&) { return PollDevices() ? Push(m_handleEventsFailed, this) : 0; }

int ZSimpleInterface::Activate() {
  LogTrace(simple_trace::id, simple_trace::Activate, this);
  return Command(activateRow) ? Push(error.activating, this) : 0;
}

int ZSimpleInterface::Disable() {
  LogTrace(simple_trace::id, simple_trace::Disable, this);
  return Command(disableRow) ? Push(error.disabling, this) : 0;
}

bool ZSimpleInterface::FindSection(xml::Cursor& section) {
  section.Next();
  const std::string name = section.Name();
  if (name == "Output" || name == "Control" || name == "Feedback") return true;
  section.MarkOffending();
  return false;
}

// The cursor is a copy, so searching inside the part does not move the caller's. The element
// counts only for an enabled device, and the set stores the device's address, not the device.
void ZSimpleInterface::ReadMarkers(xml::Cursor part, ZSimpleDevice& device, bool isEnabled) {
  if (isEnabled && part.Inside().Find("Critical")) m_deviceCriticalSet.insert(&device);
}

int ZSimpleInterface::Leave(SimpleState from, SimpleState to) {
  LogTrace(simple_trace::id, simple_trace::ChangeState, this, static_cast<int>(to));
  switch (Step(from, to)) {
    // What a failed attempt left behind has to go first, or devices still Initialised from it
    // would be mixed with those of the new section.
    case Step(Idle, Initialised): ForgetFailedSection(); return ReadSection(error.idle.section);
    case Step(Idle, Error): return LeaveForError(error.idle.failing, error.idle.notAtRest);

    case Step(Initialised, Idle):
      return DisableSelection(error.initialised.disablingDevices, error.initialised.notIdle);
    case Step(Initialised, Running):
      return EveryEnabledDeviceReached(Running) ? 0 : Raise(error.initialised.notRunning, this);
    case Step(Initialised, Error): return LeaveForError(error.initialised.failing, error.initialised.notAtRest);

    case Step(Running, Idle): return DisableSelection(error.running.disablingDevices, error.running.notIdle);
    case Step(Running, Initialised): return ReadSection(error.running.section);
    case Step(Running, Error): return LeaveForError(error.running.failing, error.running.notAtRest);

    case Step(Error, Idle): return DisableEveryDevice(error.inError.notIdle);
    case Step(Error, Running): return LeaveErrorForRunning();
    // Staying in a state needs no work, so Idle to Idle answers 0. A pair not listed above, such
    // as Idle to Running or Error to Initialised, is refused.
    default: return from == to ? 0 : Raise(error.illegalTransition, this);
  }
}

// Does nothing unless there is an Initialising mark to undo. `undo` lives until the selection is
// cleared, since an Idle interface accepts a device going from Initialised to Idle under that
// mark. A device that fails to disable is dismissed, so the others still get their turn.
void ZSimpleInterface::ForgetFailedSection() {
  if (const auto undo = Undoing(Initialising)) {
    for (const auto& [id, device] : m_deviceIdTagMap) {
      if (device->GetState() != Initialised) continue;
      if (const int failed = device->Disable()) Dismiss(failed, this);
    }
    ClearSelection();
  }
}

// Devices that are initialised but do not run yet are disabled.
int ZSimpleInterface::LeaveForError(int failed, int illegal) {
  auto work = Begin(Failing);
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    if (device->GetState() == Initialised && device->Disable()) return Push(failed, this);
  }
  // Cleared after the loop, not before: when the interface is Idle or Running, deviceChanges
  // accepts the step from Initialised to Idle under Initialising.
  Clear(Initialising | Disabling);
  // Looks at all devices, enabled or not. Running ones may go on while the interface is in Error;
  // Initialised is the one state not allowed to remain.
  return EveryDevice({Idle, Running, Error}) ? work.Done() : Raise(illegal, this);
}

// Resumes the enabled devices that are in Error and leaves those still Running alone. One failure
// does not end the loop: if the first of three devices fails, the other two are still tried, and
// the check at the end refuses the change if any enabled device is not Running.
int ZSimpleInterface::LeaveErrorForRunning() {
  auto work = Begin(Resuming);
  for (const auto& [id, device] : m_deviceIdTagMap) {
    if (device->GetState() != Error) continue;
    if (const int failed = device->Resume()) {
      // The fault is posted before Dismiss drops it; the other way round there would be nothing
      // left to post.
      PostFault();
      Dismiss(failed, this);
    }
  }
  // The work ends before the check, so it counts as done even when a device is found not Running.
  work.Done();
  return EveryEnabledDevice(Running) ? 0 : Raise(error.inError.notRunning, this);
}
