/*
 * Makes the feedback devices at construction and later has an enabled one, found by its id,
 * provide a channel that the caller owns.
 */
#include "devices/FeedbackInterface.h"

#include "foundation/Logger.h"

ZFeedbackInterface::ZFeedbackInterface(const std::vector<DeviceMaker<ZFeedbackDevice>>& makers,
                                       const DeviceContext& context)
    : ZSimpleInterface(InterfaceKind::Feedback, 101400, 101403) {
  for (const auto& make : makers) Register(make(context));
}

int ZFeedbackInterface::GetFeedbackChannel(const std::string& deviceId, int channelNumber,
                                           std::unique_ptr<ZFeedbackChannel>& channel) {
  LogTrace(1014, 2, this);
  auto* device = static_cast<ZFeedbackDevice*>(FindEnabled(deviceId));
  if (!device) {
    // Without this, a channel from an earlier call would survive the failed lookup.
    channel.reset();
    return Raise(101402, this);
  }
  // The device's own error lies beneath 101401.
  return device->GetFeedbackChannel(channelNumber, channel) ? Push(101401, this) : 0;
}
