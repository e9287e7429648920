#pragma once

#include <optional>

#include "legacy/DriverSession.h"

namespace oriel {

// Oriel only watches: whatever somebody has set the driver up to measure, it asks for the positions.
class Session : public legacy::DriverSession {
 public:
  explicit Session(legacy::ZOstraNetworkData& network);

  void InitialiseDriver();
  void StartStream();

 private:
  struct Sent {
    ZOstraCycleSettings cycle;
    ZOstraCameraSettings camera;
    int controllers;  // for so many the proxy has prepared records
  };

  void OnConnected() override { m_sent.reset(); }
  void OnFailure() override;
  void SendSettings();

  std::optional<Sent> m_sent;  // what was last sent on this connection
};

// Hears every node of the tree, passes that on, and lets the state of the network follow that of its devices.
class ZOrielObserver : public ZAnyObject {
 public:
  using Listener = std::function<void(const legacy::ZOstraNodeData&, legacy::NodeChange)>;
  ZOrielObserver(legacy::ZOstraNetworkData& network, Session& session, Listener listener);

  int Update(ZAnyObject* subject) override;

 private:
  void OnStateChange(const legacy::ZOstraNodeData& node);

  legacy::ZOstraNetworkData& m_network;
  Session& m_session;
  const Listener m_listener;
};

}  // namespace oriel
