#include "server/ServerDevices.h"

#include "server/PrivateControlDevice.h"
#include "server/PrivateFeedbackDevice.h"
#include "server/PrivateOutputDevice.h"
#include "server/TarnServer.h"

void AddServerDevices(DeviceMakers& makers) {
  // The devices of one core share its server.
  struct Running {
    const ZCoreCommands* core = nullptr;
    std::weak_ptr<ZTarnServer> server{};
  };
  const auto getServer = [running = std::make_shared<Running>()](const DeviceContext& context) {
    std::shared_ptr<ZTarnServer> server = running->server.lock();
    if (!server || running->core != &context.core) {
      server = std::make_shared<ZTarnServer>(context.socketSet);
      *running = {&context.core, server};
    }
    return server;
  };
  makers.output.push_back(
      [getServer](const DeviceContext& context) { return std::make_unique<ZPrivateOutputDevice>(getServer(context)); });
  makers.control.push_back([getServer](const DeviceContext& context) {
    return std::make_unique<ZPrivateControlDevice>(getServer(context), context);
  });
  makers.feedback.push_back([getServer](const DeviceContext& context) {
    return std::make_unique<ZPrivateFeedbackDevice>(getServer(context));
  });
}
