#pragma once

#include <vector>

#include "ostra/wire/SystemInfo.h"

struct ZOstraDriverCameraData {
  ZSystemInfoCamera info;
  std::string controllerAddress{};  // of the controller that has reported it

  bool IsConnected() const { return !controllerAddress.empty(); }
};

// The cameras that have registered, the last one last. A camera is known by its address. Of those that no controller
// takes, only the newest are kept: anybody can register.
class ZOstraDriverCameraList {
 public:
  void Add(const ZSystemInfoCamera& camera);  // as unconnected, also when it was known before
  int Update(const ZOstraDriverCameraData& camera);
  void DisconnectCameras(const std::string& controllerAddress);  // they must register again

  std::vector<ZSystemInfoCamera> GetUnconnected() const;

 private:
  ZOstraDriverCameraData* Find(const ZSystemInfoCamera& camera);

  std::vector<ZOstraDriverCameraData> m_cameras;
};
