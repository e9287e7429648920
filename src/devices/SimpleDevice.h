#pragma once

#include "core/StateMachine.h"
#include "devices/Device.h"

enum class SimpleState { Idle, Initialised, Running, Error };
const char* StateName(SimpleState state);  // "IDLE"

// Base of the control, feedback and output devices. What a command means in each state is settled here; a driver writes
// what only it can know: its description, its settings, the work of a change, and its polling step.
class ZSimpleDevice : public ZDevice, protected StateMachine<SimpleState, true> {
 public:
  SimpleState GetState() const { return GetCurrent(); }
  std::string GetStateName() const override;
  StateTransition GetStateTransition() const override { return Transition(); }
  int Dump(xml::Cursor element) const override;

  int Describe(std::string& description) final;
  int Initialise(std::string& settings) final;
  int Activate() final;
  int Disable();
  int Resume();
  int HandleEvents() { return Poll(GetCurrent()); }  // on every pass of the core; returns at once

 protected:
  ZSimpleDevice();

  // In Idle and Running. Configure keeps the settings and ends with Change(SimpleState::Initialised); when it fails the
  // state stays.
  virtual int GetDescription(std::string& description) = 0;
  virtual int Configure(std::string& settings) = 0;
  virtual int Poll(SimpleState /*state*/) { return 0; }
  // The work of a legal change, done before it. A device that fails here stays as it is, unless it goes to Error.
  virtual int Transit(SimpleState /*from*/, SimpleState /*to*/) { return 0; }

 private:
  int Leave(SimpleState from, SimpleState to) final;
  int Announce() final { return ZStateSource::Notify(); }
  void PostFault() final;
};
