// What the core does with its interfaces and engines when it changes from one state to another, and what it makes of
// the changes of its interfaces.

#include <algorithm>

#include "acquisition/Core.h"
#include "acquisition/CoreErrors.h"
#include "acquisition/CoreIdentity.h"
#include "core/EventNotifier.h"
#include "foundation/Logger.h"

namespace {

using enum CoreState;
using States = StateSet<CoreState>;

// The states of a simple interface have the numbers of the core's states, and Running counts as Ready. Only Error has
// another number.
CoreState AsCoreState(const ZDeviceInterface& interface, int state) {
  // An input interface is left out because its numbers are taken as the core's own, Error
  // included.
  const bool hasFailed = interface.GetKind() != InterfaceKind::Input && state == static_cast<int>(SimpleState::Error);
  return hasFailed ? Error : CoreState{state};
}
CoreState StateOf(const ZDeviceInterface& interface) { return AsCoreState(interface, interface.GetState()); }

// The first row that fits holds; what does not fit is refused.
struct InterfaceChange {
  // This is the state of the core; from and to are the change that the interface reports.
  States in;
  States from;
  States to;
  Marks during;  // one of these is in progress; 0: it does not matter
  Reaction reaction;
};
// The order of the rows below matters. The first three take every change to Error: it is accepted
// while the core is failing or has failed, and cascades otherwise. If the third row came first, a
// failure reported during LeaveForError would ask for Error once more.
constexpr States any{Idle, Initialised, Ready, Armed, Measuring, Error};
constexpr InterfaceChange interfaceChanges[] = {
    {any, any, Error, Failing, Reaction::Accept},
    {Error, any, Error, 0, Reaction::Accept},
    {any, any, Error, 0, Reaction::Cascade},

    {Idle, Idle, Initialised, Initialising, Reaction::Accept},
    {Idle, Initialised, Idle, Failing, Reaction::Accept},

    {Initialised, Initialised, {Idle, Ready}, 0, Reaction::Accept},

    {Ready, Ready, Initialised, Initialising, Reaction::Accept},
    {Ready, {Initialised, Ready}, Idle, Disabling | Failing, Reaction::Accept},
    {Ready, Ready, Armed, 0, Reaction::Follow},

    {{Armed, Measuring}, {Armed, Measuring}, {Ready, Armed}, Failing, Reaction::Accept},
    {Armed, Armed, {Ready, Measuring}, 0, Reaction::Follow},
    {Measuring, Measuring, Armed, 0, Reaction::Follow},

    {Error, Error, {Idle, Ready}, Resuming, Reaction::Accept},
    {Error, {Initialised, Ready}, Idle, 0, Reaction::Accept},  // also when one fails while the core disables them all
};

// By the core's state. In Error it follows nobody.
constexpr InterfaceChangeErrors inputChangeErrors[] = {
    coreError.idle.inputChange,  coreError.initialised.inputChange, coreError.ready.inputChange,
    coreError.armed.inputChange, coreError.measuring.inputChange,   {{}, coreError.inError.illegalInputChange}};
constexpr InterfaceChangeErrors simpleChangeErrors[] = {
    coreError.idle.simpleChange,  coreError.initialised.simpleChange, coreError.ready.simpleChange,
    coreError.armed.simpleChange, coreError.measuring.simpleChange,   {{}, coreError.inError.illegalSimpleChange}};
// There is no row for Error, so LeaveForError may only be called from one of the other five
// states.
constexpr TransitionErrors toErrorErrors[] = {coreError.idle.toError, coreError.initialised.toError,
                                              coreError.ready.toError, coreError.armed.toError,
                                              coreError.measuring.toError};

}  // namespace

int ZCore::Update(ZAnyObject* sender) {
  LogEvent(EventType::Update, 0, core_trace::id, 0, this, sender);
  const auto* interface = dynamic_cast<const ZDeviceInterface*>(sender);
  if (!interface) return Raise(coreError.badSender, this);
  if (!interface->IsStateNotification()) return Raise(coreError.badEvent, this);
  const auto [from, to] = interface->GetStateTransition();
  // Tested on the plain number, before AsCoreState makes a CoreState of it.
  if (to == noTransition.second) return Raise(coreError.badTransition, this);
  return React(*interface, AsCoreState(*interface, from), AsCoreState(*interface, to)) ? Push(coreError.updating, this)
                                                                                       : 0;
}

// Looks up the change by the core's state, the interface's two states and the marks, then accepts,
// follows or refuses it. With the core Ready, an input going from Ready to Armed fits a Follow
// row, so Change(Armed) is called; going from Ready to Measuring fits no row and is refused.
int ZCore::React(const ZDeviceInterface& sender, CoreState from, CoreState to) {
  if (from == to) return 0;  // it only says where it is
  const bool isInput = sender.GetKind() == InterfaceKind::Input;
  const CoreState asker = GetCurrent();
  const auto& error = (isInput ? inputChangeErrors : simpleChangeErrors)[static_cast<int>(asker)];
  const auto rule = std::ranges::find_if(interfaceChanges, [&](const InterfaceChange& change) {
    return change.in.Contains(asker) && change.from.Contains(from) && change.to.Contains(to) &&
           (!change.during || GetMarks() & change.during);
  });
  if (rule == std::end(interfaceChanges)) return Raise(error.illegal, this);
  if (rule->reaction == Reaction::Accept) return 0;
  if (rule->reaction == Reaction::Cascade) {
    // While the core is Armed, an interface other than the input is reported as Simple instead of
    // by its own kind.
    PostEvent<ZCoreCascadingInterfaceErrorStateEvent>(isInput || asker != Armed ? sender.GetKind()
                                                                                : InterfaceKind::Simple);
  }
  // Follow and Cascade both end here. In a cascade, to is Error, the one target its row allows.
  return Change(to) ? Push(error.following, this) : 0;
}

int ZCore::Announce() {
  LogStateChange(core_trace::id, GetState(), this);
  return ZStateSource::Notify();
}

void ZCore::PostFault() { PostEvent<ZCoreCoreFaultEvent>(); }

// Does the work of one transition and returns 0 if it succeeded. A pair without a case is refused:
// Idle to Ready, for instance, has to go through Initialised. Error is handled before the switch
// because its work is the same from each state.
int ZCore::Leave(CoreState from, CoreState to) {
  LogTrace(core_trace::id, core_trace::ChangeState, this, static_cast<int>(to));
  if (to == Error) return LeaveForError(from);
  switch (Step(from, to)) {
    case Step(Idle, Initialised): return ReadDocument(coreError.idle.document);
    case Step(Ready, Initialised): return ReadDocument(coreError.ready.document);

    case Step(Initialised, Ready):
      // Interfaces that are Ready already are passed over. The check afterwards also finds one
      // that returned 0 but did not become Ready.
      if (CommandInterfaces(Initialised, &ZDeviceInterface::Activate))
        return Push(coreError.initialised.toReady.leaving, this);
      return CheckInterfaces(coreError.initialised.toReady.illegalState, Ready);
    case Step(Initialised, Idle): return LeaveForIdle(Disabling, coreError.initialised.toIdle);
    case Step(Ready, Idle): return LeaveForIdle(Disabling, coreError.ready.toIdle);

    // In these four the input interface has changed first, and the core follows it.
    case Step(Ready, Armed): return 0;
    case Step(Armed, Ready): return CheckInterfaces(coreError.armed.notReady, Ready);
    // Only the input has to be Measuring; the others stay Ready throughout.
    case Step(Armed, Measuring): return CheckInterfaces(coreError.armed.notMeasuring, Measuring, Ready);
    case Step(Measuring, Armed):
      // Reset before the check, so this happens even when the check refuses the transition.
      m_lastStop = {};
      m_quietPolls = 0;
      return CheckInterfaces(coreError.measuring.notArmed, Armed, Ready);

    case Step(Error, Idle): return LeaveForIdle(Resuming, coreError.inError.toIdle);
    case Step(Error, Ready): return LeaveErrorForReady();
    default: return Raise(coreError.illegalTransition, this);
  }
}

// Commands the interfaces in list order and stops at the first failure, so those before it have
// already carried out the command. Each state is read just before its turn, and an interface in
// another state is skipped without an error.
int ZCore::CommandInterfaces(States in, int (ZDeviceInterface::*command)()) {
  for (ZDeviceInterface* interface : m_interfaces) {
    if (!in.Contains(StateOf(*interface))) continue;
    if (const int failed = (interface->*command)()) return failed;
  }
  return 0;
}

// The input has to be first in m_interfaces, as position 0 is measured against its own set. The
// same position picks the error, so the list and ErrorsByInterface must keep the same order.
int ZCore::CheckInterfaces(const ErrorsByInterface& illegal, States input, States others) const {
  for (int i = 0; const ZDeviceInterface* interface : m_interfaces) {
    if (!(i == 0 ? input : others).Contains(StateOf(*interface))) return Raise(illegal[i], this);
    ++i;
  }
  return 0;
}

void ZCore::DisableEngines() {
  // From here on LeaveErrorForReady refuses, until the engines are set again.
  m_enginesAreSet = false;
  m_theEventMapper.Disable();
  for (ZEngine& engine : m_engineList) engine.Disable();
}

// The mark in kind lets React accept what the interfaces report meanwhile: with the core Ready, a
// change from Ready to Idle fits a row only under Disabling or Failing. An input still Armed or
// Measuring gets no command here, and the final check then refuses it.
int ZCore::LeaveForIdle(Marks kind, const TransitionErrors& error) {
  auto work = Begin(kind);
  DisableEngines();
  if (CommandInterfaces({Initialised, Ready, Error}, &ZDeviceInterface::Disable)) return Push(error.leaving, this);
  work.Done();
  return CheckInterfaces(error.illegalState, Idle);
}

// Nothing goes on measuring, and nothing stays half initialised.
int ZCore::LeaveForError(CoreState from) {
  const TransitionErrors& error = toErrorErrors[static_cast<int>(from)];
  auto work = Begin(Failing);
  // The state is read again for the next line, so an input that Stop has brought from Measuring to
  // Armed is disarmed as well. The Failing mark makes React accept both steps instead of following
  // them.
  if (StateOf(m_theInputInterface) == Measuring && m_theInputInterface.Stop()) return Push(error.leaving, this);
  if (StateOf(m_theInputInterface) == Armed && m_theInputInterface.Disarm()) return Push(error.leaving, this);
  if (CommandInterfaces(Initialised, &ZDeviceInterface::Disable)) return Push(error.leaving, this);
  // The failure ends any initialising or disabling in progress. A mark left behind would let React
  // accept changes that belonged to that work.
  Clear(Initialising | Disabling);
  // Interfaces that are Ready may stay so, which is what makes a later return from Error to Ready
  // possible. One that is Idle rules it out, and the core then has to go through Idle.
  if (const int illegal = CheckInterfaces(error.illegalState, {Idle, Ready, Error})) return illegal;
  return work.Done();
}

int ZCore::LeaveErrorForReady() {
  if (!m_enginesAreSet) return Raise(coreError.illegalTransition, this);
  if (const int illegal = CheckInterfaces(coreError.inError.toReady.illegalState, {Ready, Error})) return illegal;
  auto work = Begin(Resuming);
  if (CommandInterfaces(Error, &ZDeviceInterface::Resume)) return Push(coreError.inError.toReady.leaving, this);
  work.Done();
  if (const int illegal = CheckInterfaces(coreError.inError.toReady.illegalState, Ready)) return illegal;
  // Reached only when all interfaces are Ready again, so an attempt that fails earlier leaves the
  // cycles and operations untouched.
  m_theOutputInterface.DropIncompleteCycles();
  for (ZEngine& engine : m_engineList) engine.ResetOperations();
  return 0;
}
