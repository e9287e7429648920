#pragma once

#include "probe/wire/Commands.h"

// Whom the parts of a probe tell what they have noticed.
class ZConnectionToProbeLink {
 public:
  virtual int OnButtonEvent(ProbeButtonEvent event, int button) = 0;
  virtual int OnNewTipNumber(int tip) = 0;
  virtual int OnTemperatureEvent(int temperature, int sensor) = 0;

 protected:
  ~ZConnectionToProbeLink() = default;
};
