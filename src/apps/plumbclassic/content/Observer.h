#pragma once

#include "apps/plumbclassic/content/NetworkProfile.h"
#include "apps/plumbclassic/content/Session.h"

namespace classic {

// Hears every node of the tree. It writes the log, keeps the user's names, tells the window, and lets the state of the
// network follow that of its devices.
class ZPlumbClassicObserver : public ZAnyObject {
 public:
  ZPlumbClassicObserver(legacy::ZOstraNetworkData& network, ZNetworkProfile& profile, Session& session,
                        Frontend& frontend);

  int Update(ZAnyObject* subject) override;

 private:
  void LogNotification(const legacy::ZOstraNodeData& node, legacy::NodeChange change);
  void OnStateChange(const legacy::ZOstraNodeData& node);
  void OnNetworkState(int state);
  void OnLeadingCameraState(OstraState state);

  void StoreName(const legacy::ZOstraNodeData& node);
  void ApplyStoredNames(legacy::ZOstraNodeData& node);
  void ApplyMarkerNames(const legacy::ZOstraPortData& port);

  legacy::ZOstraNetworkData& m_network;
  ZNetworkProfile& m_profile;
  Session& m_session;
  Frontend& m_frontend;
  int m_previousState = legacy::LookingForDriver;
};

}  // namespace classic
