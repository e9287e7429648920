#pragma once

#include <vector>

#include "devices/DeviceMakers.h"
#include "devices/interfaces/SimpleInterface.h"

// Holds the devices that take short texts: a beep, an LED, a note for a client.
class ZFeedbackInterface : public ZSimpleInterface {
 public:
  ZFeedbackInterface(const std::vector<DeviceMaker<ZFeedbackDevice>>& makers, const DeviceContext& context);

  int GetFeedbackChannel(const std::string& deviceId, int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel);
};
