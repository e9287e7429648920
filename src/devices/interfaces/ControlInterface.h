#pragma once

#include <vector>

#include "devices/DeviceMakers.h"
#include "devices/interfaces/SimpleInterface.h"

// Holds the devices through which commands reach the core.
class ZControlInterface : public ZSimpleInterface {
 public:
  ZControlInterface(const std::vector<DeviceMaker<ZControlDevice>>& makers, const DeviceContext& context);

  int GetControlDevice(const std::string& deviceId, ZControlDevice*& device);  // still owned here
};
