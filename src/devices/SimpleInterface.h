#pragma once

#include "devices/DeviceInterface.h"
#include "devices/SimpleDevice.h"

// What the control, feedback and output interfaces are: four states, and devices that either run or do not.
class ZSimpleInterface : public DeviceInterface<ZSimpleDevice, SimpleState> {
 public:
  int Activate() override;
  int Disable() override;
  int Resume() override;
  int HandleEvents(bool& moreWork) override;  // never sets the flag

 protected:
  explicit ZSimpleInterface(InterfaceKind kind);

 private:
  int Leave(SimpleState from, SimpleState to) override;
};
