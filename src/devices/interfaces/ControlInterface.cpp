/*
 * Has each maker build its device from the same context, registers it with the base interface, and
 * lends out enabled devices by their id.
 */
#include "devices/interfaces/ControlInterface.h"

#include "devices/interfaces/InterfaceTrace.h"
#include "devices/interfaces/SimpleInterfaceErrors.h"
#include "foundation/Logger.h"

ZControlInterface::ZControlInterface(const std::vector<DeviceMaker<ZControlDevice>>& makers,
                                     const DeviceContext& context)
    : ZSimpleInterface(InterfaceKind::Control, simpleInterfaceError.control.polling,
                       simpleInterfaceError.control.describing) {
  for (const auto& make : makers) Register(make(context));
}

int ZControlInterface::GetControlDevice(const std::string& deviceId, ZControlDevice*& device) {
  LogTrace(control_trace::id, control_trace::GetControlDevice, this);
  // The downcast relies on the constructor, which registers only what the makers of control
  // devices return. An id that is not enabled gives null.
  device = static_cast<ZControlDevice*>(FindEnabled(deviceId));
  return device ? 0 : Raise(simpleInterfaceError.control.unknownDevice, this);
}
