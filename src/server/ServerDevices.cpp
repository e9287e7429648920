/*
 * Adds one maker each for an output, a control and a feedback device. All three makers hold a copy
 * of the same getServer, through which the devices of a core come to share one server; copies are
 * needed because the makers outlive this function.
 */
#include "server/ServerDevices.h"

#include "devices/SharedByCore.h"
#include "server/PrivateControlDevice.h"
#include "server/PrivateFeedbackDevice.h"
#include "server/PrivateOutputDevice.h"
#include "server/TarnServer.h"

void AddServerDevices(DeviceMakers& makers) {
  const SharedByCore<ZTarnServer> getServer(
      [](const DeviceContext& context) { return std::make_shared<ZTarnServer>(context.socketSet); });
  makers.output.push_back(
      [getServer](const DeviceContext& context) { return std::make_unique<ZPrivateOutputDevice>(getServer(context)); });
  makers.control.push_back([getServer](const DeviceContext& context) {
    return std::make_unique<ZPrivateControlDevice>(getServer(context), context);
  });
  makers.feedback.push_back([getServer](const DeviceContext& context) {
    return std::make_unique<ZPrivateFeedbackDevice>(getServer(context));
  });
}
