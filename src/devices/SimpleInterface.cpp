#include "devices/SimpleInterface.h"

#include "core/EventNotifier.h"
#include "foundation/Logger.h"

namespace {

using enum SimpleState;
using SimpleRow = Row<SimpleState>;
using Rules = InterfaceRules<SimpleState>;

constexpr int traceId = 1011;

// Commands: what they do in Idle, Initialised, Running and Error.
constexpr SimpleRow resumeRow{Refuse{102200}, Refuse{102200}, Refuse{102200}, Own{}};
constexpr SimpleRow activateRow{Fail{102204}, Go{Running, 102401}, Fail{102204}, Fail{102204}};
constexpr SimpleRow disableRow{Go{Idle, 102302}, Go{Idle, 102400}, Go{Idle, 102502}, Go{Idle, 102602}};
constexpr SimpleRow enumerateRow{Own{}, Refuse{102201}, Own{}, Own{}};
constexpr SimpleRow describeRow{Own{}, Refuse{102202}, Own{}, Own{}};
constexpr SimpleRow initialiseRow{Own{}, Refuse{102203}, Own{}, Refuse{102203}};

constexpr StateSet<SimpleState> any{Idle, Initialised, Running, Error};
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

    {Running, Running, Idle, Disabling, Reaction::Accept},
    {Running, any, Idle, Initialising, Reaction::Accept},
    {Running, {Idle, Running}, Initialised, Initialising, Reaction::Accept},
    {Running, Running, Error, Initialising, Reaction::Ignore},
    {Running, any, Error, 0, Reaction::Judge},

    {Error, any, Error, 0, Reaction::Accept},
    {Error, any, Idle, Resuming, Reaction::Accept},
    {Error, Error, Running, Resuming, Reaction::Accept},
};

constexpr Rules rules{
    .traceId = traceId,
    .className = "ZSimpleInterface",
    .deviceClassName = "ZSimpleDevice",
    .stateClassName = "ZSimpleInterfaceState",
    .ownerName = "m_theSimpleInterface",
    .stateNamePrefix = "SIMPLEINTERFACESTATE_",
    .changeFailed = 101105,
    .marksLeft = 102207,
    .identityTwice = 101111,
    .enumerate = enumerateRow,
    .describe = describeRow,
    .initialise = initialiseRow,
    .enumerateFailed = 101100,
    .describeFailed = 101101,
    .initialiseFailed = 101102,
    .errorAfterSectionFailed = {102303, 0, 102503},
    .resume = resumeRow,
    .resumed = Running,
    .resumeFailed = 102601,
    .deviceChanges = deviceChanges,
    .badSender = 101106,
    .badEvent = 101107,
    .badTransition = 101108,
    .updateFailed = 101109,
    .refused = {102300, 102402, 102500, 102600},
    .errorAfterDeviceFailed = {102301, 102403, 102501},
};

constexpr SectionCodes firstSection{102304, 102306, 102307, 102308, 102309, 102310, 102305, 102313};
constexpr SectionCodes newSection{102506, 102508, 102509, 102510, 102511, 102512, 102507, 102515};

}  // namespace

ZSimpleInterface::ZSimpleInterface(InterfaceKind kind, int handleEventsFailed, int describeFailed)
    : DeviceInterface(kind, rules, describeFailed), m_handleEventsFailed(handleEventsFailed) {}

int ZSimpleInterface::HandleEvents(bool&) { return PollDevices() ? Push(m_handleEventsFailed, this) : 0; }

int ZSimpleInterface::Activate() {
  LogTrace(traceId, 10, this);
  return Command(activateRow) ? Push(101103, this) : 0;
}

int ZSimpleInterface::Disable() {
  LogTrace(traceId, 11, this);
  return Command(disableRow) ? Push(101104, this) : 0;
}

bool ZSimpleInterface::FindSection(xml::Cursor& section) {
  section.Next();
  const std::string name = section.Name();
  if (name == "Output" || name == "Control" || name == "Feedback") return true;
  section.MarkOffending();
  return false;
}

void ZSimpleInterface::ReadMarkers(xml::Cursor part, ZSimpleDevice& device, bool isEnabled) {
  if (isEnabled && part.Inside().Find("Critical")) m_deviceCriticalSet.insert(&device);
}

int ZSimpleInterface::Leave(SimpleState from, SimpleState to) {
  LogTrace(traceId, 1, this, static_cast<int>(to));
  switch (Step(from, to)) {
    case Step(Idle, Initialised): ForgetFailedSection(); return ReadSection(firstSection);
    case Step(Idle, Error): return LeaveForError(102311, 102312);

    case Step(Initialised, Idle): return DisableSelection(102405, 102406);
    case Step(Initialised, Running): return EveryEnabledDeviceReached(Running) ? 0 : Raise(102404, this);
    case Step(Initialised, Error): return LeaveForError(102407, 102408);

    case Step(Running, Idle): return DisableSelection(102504, 102505);
    case Step(Running, Initialised): return ReadSection(newSection);
    case Step(Running, Error): return LeaveForError(102513, 102514);

    case Step(Error, Idle): return DisableEveryDevice(102604);
    case Step(Error, Running): return LeaveErrorForRunning();
    default: return from == to ? 0 : Raise(102206, this);
  }
}

void ZSimpleInterface::ForgetFailedSection() {
  if (const auto undo = Undoing(Initialising)) {
    for (const auto& [id, device] : m_deviceIdTagMap) {
      if (device->GetState() != Initialised) continue;
      if (const int failed = device->Disable()) Dismiss(failed, this);
    }
    ClearSelection();
  }
}

// Nothing stays half initialised.
int ZSimpleInterface::LeaveForError(int failed, int illegal) {
  auto work = Begin(Failing);
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    if (device->GetState() == Initialised && device->Disable()) return Push(failed, this);
  }
  Undoing(Initialising | Disabling);
  return EveryDevice({Idle, Running, Error}) ? work.Done() : Raise(illegal, this);
}

int ZSimpleInterface::LeaveErrorForRunning() {
  auto work = Begin(Resuming);
  for (const auto& [id, device] : m_deviceIdTagMap) {
    if (device->GetState() != Error) continue;
    if (const int failed = device->Resume()) {
      PostFault();
      Dismiss(failed, this);
    }
  }
  work.Done();
  return EveryEnabledDevice(Running) ? 0 : Raise(102606, this);
}
