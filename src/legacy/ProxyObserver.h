#pragma once

#include "legacy/proxy/DriverProxy.h"
#include "legacy/tree/NetworkData.h"

namespace legacy {

// Keeps the tree in line with what the driver reports to the proxy. Devices are known by their serial numbers: the
// driver lists them in an order of its own.
class ZOstraDriverProxyObserver : public ZAnyObject {
 public:
  ZOstraDriverProxyObserver(ZOstraNetworkData& root, ZOstraDriverProxy& proxy);
  ~ZOstraDriverProxyObserver() override { m_proxy.Detach(this); }

  int Update(ZAnyObject* subject) override;

 private:
  void ApplyConnectedDevices();
  void ApplyCameras(ZOstraControllerData& controller);
  void ApplyCycle();
  void ApplyStatus();
  void ApplyDeviceSettings();
  int FindInReport(const ZOstraControllerData& controller) const;  // -1 when the driver does not list it

  ZOstraNetworkData& m_root;
  ZOstraDriverProxy& m_proxy;
};

}  // namespace legacy
