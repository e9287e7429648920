#pragma once

#include "devices/SimpleDevice.h"
#include "devices/interfaces/DeviceInterface.h"

// What the control, feedback and output interfaces are: four states, and devices that either run or do not.
class ZSimpleInterface : public DeviceInterface<ZSimpleDevice, SimpleState> {
 public:
  int Activate() override;
  int Disable() override;
  int HandleEvents(bool& moreWork) override;  // polls all devices, and never sets `moreWork`

 protected:
  ZSimpleInterface(InterfaceKind kind, int handleEventsFailed, int describeFailed);

 private:
  bool FindSection(xml::Cursor& section) override;
  void ReadMarkers(xml::Cursor part, ZSimpleDevice& device, bool isEnabled) override;

  int Leave(SimpleState from, SimpleState to) override;
  void ForgetFailedSection();
  int LeaveForError(int failed, int illegal);
  int LeaveErrorForRunning();

  const int m_handleEventsFailed;
};
