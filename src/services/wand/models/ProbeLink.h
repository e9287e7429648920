#pragma once

#include "probe/wire/Commands.h"

// What the models of a probe's parts call to report a change.
class ZConnectionToProbeLink {
 public:
  virtual int OnButtonEvent(ProbeButtonEvent event, int button) = 0;
  virtual int OnNewTipNumber(int tip) = 0;
  virtual int OnTemperatureEvent(int temperature, int sensor) = 0;

 protected:
  ~ZConnectionToProbeLink() = default;
};
