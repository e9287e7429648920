/*
 * Runs the commands and state changes that input and simple devices share, taking their
 * differences from a DeviceRules table. A command hands its work to Command together with a row of
 * that table. A change of state is checked in Leave, which then lets the driver do its part in
 * Transit. The template bodies stand here, so other code can link only against the two
 * instantiations at the end.
 */
#include "devices/StatefulDevice.h"

#include "core/EventNotifier.h"
#include "devices/InputDevice.h"
#include "devices/SimpleDevice.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

// Only a reference to the rules is kept, so they must outlive the device.
template <class State>
StatefulDevice<State>::StatefulDevice(const DeviceRules<State>& rules)
    : StateMachine<State, true>(rules.changeFailed, 0), m_rules(rules) {}

template <class State>
std::string StatefulDevice<State>::GetStateName() const {
  return StateName(GetState());
}

template <class State>
int StatefulDevice<State>::Describe(std::string& description) {
  LogTrace(m_rules.traceId, device_trace::Describe, this);
  return this->Command(m_rules.describe, [&] { return GetDescription(description); });
}

template <class State>
int StatefulDevice<State>::Resume() {
  LogTrace(m_rules.traceId, m_rules.resumeTrace, this);
  return this->Command(m_rules.resume, [&] {
    const int failed = this->Change(m_rules.resumed);
    if (!failed) return 0;
    // Failing to work again is not yet a failure of the command: the device falls back to Idle. An
    // answer of 0 therefore does not tell which of the two states was reached.
    Dismiss(failed, this);
    return this->Change(State::Idle) ? Push(m_rules.resumeFailed, this) : 0;
  });
}

template <class State>
int StatefulDevice<State>::StartRemoteUpdate(const std::string& serialNumber, const std::string& parameters) {
  return this->Command(m_rules.remoteUpdate, [&] { return UpdateRemotely(serialNumber, parameters); });
}

// A driver that does not override this refuses the update.
template <class State>
int StatefulDevice<State>::UpdateRemotely(const std::string&, const std::string&) {
  return Raise(m_rules.noRemoteUpdate, this);
}

template <class State>
int StatefulDevice<State>::Leave(State from, State to) {
  LogTrace(m_rules.traceId, m_rules.changeTrace, this, static_cast<int>(to));
  // Legality comes first, so Transit is not called for a pair of states that the rules forbid.
  if (!m_rules.isLegal(from, to)) return Raise(m_rules.illegalTransition, this);
  if (const int failed = Transit(from, to)) {
    if (to != State::Error) return failed;
    Dismiss(failed, this);  // a failure here must not keep the device from going to Error
  }
  LogStateChange(m_rules.traceId, static_cast<int>(to), this);
  return 0;
}

template <class State>
void StatefulDevice<State>::PostFault() {
  PostEvent<ZCoreDeviceFaultEvent>(GetIdentity());
}

template <class State>
int StatefulDevice<State>::Dump(xml::Cursor element) const {
  const auto state = [&](State one) { return std::string(m_rules.stateNamePrefix) + StateName(one); };
  xml::Cursor inside = BeginDump(element, m_rules.className, this);
  inside.Add("ZStateSource");
  ZStateSource::Dump(inside);
  inside.Add("m_currentState", state(GetState()));
  inside.Add("m_previousState", state(this->GetPrevious()));
  this->DumpStates(inside, m_rules.stateClassName, m_rules.ownerName);
  return 0;
}

template class StatefulDevice<InputState>;
template class StatefulDevice<SimpleState>;
