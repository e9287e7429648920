#pragma once

#include "mirel/sync/SingleConnectionConnector.h"
#include "mirel/wire/NodeInfo.h"

class ZMirelSyncConnectorClient {
 public:
  virtual ~ZMirelSyncConnectorClient() = default;
  virtual ZMirelNodeInfo& GetNodeInfo() = 0;
  virtual int OnConnectionEstablished(ZConnector::Connection connection) = 0;
};

// Which sync servers a client talks to, and in which version.
struct SyncServerChoice {
  std::string address, mask;  // their subnet; "127.0.0.1" stands for every address of this PC
  std::string version;
};

// Finds a sync server for its client.
class ZMirelSyncConnector : public ZSingleConnectionConnector {
 public:
  ZMirelSyncConnector(ZMirelSyncConnectorClient& client, SyncServerChoice choice);

 private:
  int IsSuitable(const std::string& serverAddress, bool& suitable,
                 ZMessageConnector2Acceptor_manifest& manifest) override;
  int TransferSingleConnection(Connection connection) override;

  ZMirelSyncConnectorClient& m_client;
  const SyncServerChoice m_choice;
};
