/*
 * Makes the control devices at construction and later hands out an enabled one by its id, while
 * the interface stays its owner.
 */
#include "devices/ControlInterface.h"

#include "foundation/Logger.h"

ZControlInterface::ZControlInterface(const std::vector<DeviceMaker<ZControlDevice>>& makers,
                                     const DeviceContext& context)
    : ZSimpleInterface(InterfaceKind::Control, 101300, 101301) {
  for (const auto& make : makers) Register(make(context));
}

int ZControlInterface::GetControlDevice(const std::string& deviceId, ZControlDevice*& device) {
  LogTrace(1013, 2, this);
  // The constructor registers nothing but control devices, so the cast fits.
  device = static_cast<ZControlDevice*>(FindEnabled(deviceId));
  return device ? 0 : Raise(101302, this);
}
