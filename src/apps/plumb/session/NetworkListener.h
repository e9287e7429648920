#pragma once

#include <functional>
#include <string>

#include "apps/plumb/session/DescriptionReader.h"
#include "apps/plumb/session/Frontend.h"
#include "apps/plumb/session/TreeViewData.h"
#include "client/TarnConnection.h"

class ZCoreDeviceHardwareEvent;

namespace plumb {

// Turns what the server says about itself into the lines of the message log, and into the tree of its devices.
class ZPlumbNetworkListener : public ZStateChangeHandler,
                              public ZEventNotificationHandler,
                              public ZResultDocumentCallbackHandler {
 public:
  // `onDescribed` is called with true when the server's description has come, and with false when it is needed again.
  ZPlumbNetworkListener(PlumbTreeViewDataHolder& tree, const Frontend& frontend,
                        std::function<void(bool isDescribed)> onDescribed);
  ~ZPlumbNetworkListener() override;

  void OnConnected(const std::string& serverAddress);
  void OnDisconnected();
  void OnStateChange(TarnState state) override;
  void OnEventNotification(const ZCoreEvent& event) override;
  void OnResultDocument(int failed, const std::string& document) override;

  // Hands the tree to the window if the server has said anything about its devices since the last call. Called once
  // after each pass, however many messages that has brought.
  void PublishTree();

 private:
  void OnDeviceHardwareEvent(const ZCoreDeviceHardwareEvent& event, const std::string& prefix);
  void LogDeviceChanges(const ZDeviceChangeReport& report, const std::string& prefix) const;

  PlumbTreeViewDataHolder& m_treeViewDataHolder;
  const Frontend& m_frontend;
  const std::function<void(bool)> m_onDescribed;
  ZDescriptionXMLReader m_descriptionReader;
  std::string m_serverAddress;
  TarnState m_lastServerState = TarnState::Unknown;
  bool m_isTreeToPublish = false;
};

}  // namespace plumb
