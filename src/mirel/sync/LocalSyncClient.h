#pragma once

#include "mirel/sync/SyncClient.h"

// The client of a sync server on this PC. Both read the same local clock, so there is nothing to negotiate.
class ZMirelLocalSyncClient : public ZMirelSyncClient {
 public:
  ZMirelLocalSyncClient(ZMirelLocalSyncNodeInfo nodeInfo, ZMirelClockSyncHandler& handler, int verbosity);

  int ReactToEvent(const ZMessage& message) override;
  // Waits for the server's answer, a second at most. A failure stops the client.
  int RequireContinuity(std::uint16_t value) override;

 private:
  ZMirelNodeInfo& GetNodeInfo() override { return m_nodeInfo; }
  int OnConnectionEstablished(ZConnector::Connection connection) override;
  int OnSyncMessage(const ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync& sync);
  int OnReply(const ZMessageMirelSyncServer2MirelSyncClient_reply& reply) { return OnReplyMessage(reply); }
  int SendReplyMessage(bool failed, std::uint16_t inReplyTo) override;

  ZMirelLocalSyncNodeInfo m_nodeInfo;
};
