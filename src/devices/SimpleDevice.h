#pragma once

#include "devices/StatefulDevice.h"

enum class SimpleState { Idle, Initialised, Running, Error };
const char* StateName(SimpleState state);  // "IDLE"

// Base of the control, feedback and output devices. What a command means in each state is settled here; a driver writes
// what only it can know: its description, its settings, the work of a change, and its polling step.
class ZSimpleDevice : public StatefulDevice<SimpleState> {
 public:
  int Initialise(std::string& settings) final;
  int Activate() final;
  int Disable();

 protected:
  ZSimpleDevice();

  // In Idle and Running: keeps the settings and ends with Change(SimpleState::Initialised); when it fails the state
  // stays.
  virtual int Configure(std::string& settings) = 0;
};
