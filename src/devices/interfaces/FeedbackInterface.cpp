/*
 * Makes the feedback devices with the given makers, hands them to the base class and finds a
 * channel on an enabled device by its id. An unknown id raises a new error, while a device's own
 * failure gets a further row on top.
 */
#include "devices/interfaces/FeedbackInterface.h"

#include "devices/interfaces/InterfaceTrace.h"
#include "devices/interfaces/SimpleInterfaceErrors.h"
#include "foundation/Logger.h"

ZFeedbackInterface::ZFeedbackInterface(const std::vector<DeviceMaker<ZFeedbackDevice>>& makers,
                                       const DeviceContext& context)
    : ZSimpleInterface(InterfaceKind::Feedback, simpleInterfaceError.feedback.polling,
                       simpleInterfaceError.feedback.describing) {
  for (const auto& make : makers) Register(make(context));
}

int ZFeedbackInterface::GetFeedbackChannel(const std::string& deviceId, int channelNumber,
                                           std::unique_ptr<ZFeedbackChannel>& channel) {
  LogTrace(feedback_trace::id, feedback_trace::GetFeedbackChannel, this);
  auto* device = static_cast<ZFeedbackDevice*>(FindEnabled(deviceId));
  if (!device) {
    // The caller's old channel is dropped, so it cannot be mistaken for a result.
    channel.reset();
    return Raise(simpleInterfaceError.feedback.unknownDevice, this);
  }
  return device->GetFeedbackChannel(channelNumber, channel) ? Push(simpleInterfaceError.feedback.findingChannel, this)
                                                            : 0;
}
