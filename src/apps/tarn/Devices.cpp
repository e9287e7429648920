#include "apps/tarn/Devices.h"

#include "devices/SimulatedInputDevice.h"

namespace tarn {
namespace {

template <class Device>
auto Make() {
  return [](const DeviceContext&) { return std::make_unique<Device>(); };
}

}  // namespace

DeviceMakers MakeDeviceMakers() {
  DeviceMakers makers;
  makers.input = {Make<TestInputDevice>()};
  return makers;
}

}  // namespace tarn
