#pragma once

#include <string>

#include "core/StateMachine.h"
#include "devices/Device.h"

namespace device_trace {  // what the log knows of all devices by the same number
enum Method { Describe = 2 };
}

// StatefulDevice serves both input devices and simple devices. This is all in which these two differ there.
template <class State>
struct DeviceRules {
  int traceId, changeTrace, resumeTrace;
  const char *className, *stateClassName, *ownerName, *stateNamePrefix;  // in dumps

  bool (*isLegal)(State from, State to);
  int illegalTransition, changeFailed;
  Row<State> describe, remoteUpdate, resume;
  int noRemoteUpdate;
  State resumed;
  int resumeFailed;
};

// What the bases of all drivers have in common: a state, whose changes they announce. State is InputState or
// SimpleState.
template <class State>
class StatefulDevice : public ZDevice, protected StateMachine<State, true> {
 public:
  State GetState() const { return this->GetCurrent(); }
  std::string GetStateName() const override;
  StateTransition GetStateTransition() const override { return this->Transition(); }
  int Dump(xml::Cursor element) const override;

  int Describe(std::string& description) final;
  int Resume();  // from Error; to Idle when the device cannot work again
  int StartRemoteUpdate(const std::string& serialNumber, const std::string& parameters);
  int HandleEvents() { return Poll(GetState()); }  // on every pass of the core; returns at once

 protected:
  explicit StatefulDevice(const DeviceRules<State>& rules);

  virtual int GetDescription(std::string& description) = 0;  // in any state but Initialised and Error
  virtual int UpdateRemotely(const std::string& serialNumber, const std::string& parameters);  // in Idle
  virtual int Poll(State /*state*/) { return 0; }
  // The work of a legal change, done before the state changes. A device that fails here stays as it is, unless it goes
  // to Error.
  virtual int Transit(State /*from*/, State /*to*/) { return 0; }

 private:
  int Leave(State from, State to) final;
  int Announce() final { return ZStateSource::Notify(); }
  void PostFault() final;

  const DeviceRules<State>& m_rules;
};
