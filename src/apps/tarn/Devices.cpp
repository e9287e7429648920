/*
 * Collects the functions that make the server's devices; a device comes into being only when its
 * maker is called with a context.
 */
#include "apps/tarn/Devices.h"

#include "devices/SimulatedInputDevice.h"
#include "mirel/device/InputDevice.h"
#include "ostra/device/OstraInputDevice.h"
#include "outputs/LinkDevices.h"
#include "probe/devices/Makers.h"
#include "probe/rl/Makers.h"
#include "server/ServerDevices.h"

namespace tarn {

DeviceMakers MakeDeviceMakers() {
  using Context = const DeviceContext&;
  DeviceMakers makers;
  // These two calls come first, because the makers below capture the getters they return. Each
  // getter runs inside its maker, with the context given there.
  const auto getProbeDriver = AddProbeDevices(makers);
  const auto getController = AddRLDevices(makers);
  makers.input.push_back([](Context) { return std::make_unique<TestInputDevice>(); });
  makers.input.push_back([getController](Context context) {
    return std::make_unique<ZMirelInputDevice>(getController(context), context.socketSet);
  });
  makers.input.push_back([getProbeDriver](Context context) {
    return std::make_unique<ZOstraInputDevice>(context, ZOstraInputDevice::NetworkClients{getProbeDriver(context)});
  });
  AddServerDevices(makers);
  AddLinkDevices(makers);
  return makers;
}

}  // namespace tarn
