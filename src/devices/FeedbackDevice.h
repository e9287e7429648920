/*
 * Lets a feedback device hand out channels, which send their messages back to it with their
 * channel number.
 */
#pragma once

#include <memory>

#include "devices/Channels.h"
#include "devices/SimpleDevice.h"

class ZFeedbackDevice : public ZSimpleDevice {
 public:
  virtual int GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) = 0;
  virtual int SendFeedbackMessage(int channelNumber, const std::string& message) = 0;
};
