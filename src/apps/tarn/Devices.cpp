#include "apps/tarn/Devices.h"

#include "devices/SimulatedInputDevice.h"
#include "outputs/LinkDevices.h"
#include "server/ServerDevices.h"

namespace tarn {

DeviceMakers MakeDeviceMakers() {
  DeviceMakers makers;
  makers.input.push_back([](const DeviceContext&) { return std::make_unique<TestInputDevice>(); });
  AddServerDevices(makers);
  AddLinkDevices(makers);
  return makers;
}

}  // namespace tarn
