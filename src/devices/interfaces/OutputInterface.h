#pragma once

#include <vector>

#include "devices/DeviceMakers.h"
#include "devices/interfaces/SimpleInterface.h"

// Holds the devices through which results leave the server. A signature is a device's identity, whether or not the
// document has enabled it; an id is what the document calls an enabled one.
class ZOutputInterface : public ZSimpleInterface {
 public:
  ZOutputInterface(const std::vector<DeviceMaker<ZOutputDevice>>& makers, const DeviceContext& context);

  int DefineImplicitOutputChannel(const std::string& deviceSignature, int group, int channelNumber, ZValueType type);
  int GetOutputChannel(const std::string& deviceId, int channelNumber, std::unique_ptr<ZOutputChannel>& channel);
  int GetOutputChannelBySignature(const std::string& deviceSignature, int channelNumber,
                                  std::unique_ptr<ZOutputChannel>& channel);

  int EndAnnouncement(int failed);  // in the enabled devices; answers `failed`
  void SendRest();                  // in the enabled devices, before a run begins
  void DropIncompleteCycles();      // in all devices, when the core resumes after an error
};
