#include "apps/tarn/Devices.h"

#include "devices/SimulatedInputDevice.h"
#include "mirel/device/InputDevice.h"
#include "ostra/device/OstraInputDevice.h"
#include "outputs/LinkDevices.h"
#include "server/ServerDevices.h"

namespace tarn {

DeviceMakers MakeDeviceMakers() {
  DeviceMakers makers;
  makers.input.push_back([](const DeviceContext&) { return std::make_unique<TestInputDevice>(); });
  makers.input.push_back(
      [](const DeviceContext& context) { return std::make_unique<ZMirelInputDevice>(nullptr, context.socketSet); });
  makers.input.push_back([](const DeviceContext& context) { return std::make_unique<ZOstraInputDevice>(context); });
  AddServerDevices(makers);
  AddLinkDevices(makers);
  return makers;
}

}  // namespace tarn
