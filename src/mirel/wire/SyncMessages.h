#pragma once

#include "net/BasicMessages.h"

// What a sync server and its client say to each other. The text of a reply is an error tree, or empty for success; the
// `value` of a sync message is the client's sync id.

struct ZMessageMirelSyncClient2MirelSyncServer_reply
    : Message<ZMessageMirelSyncClient2MirelSyncServer_reply, 2093, "ZMessageMirelSyncClient2MirelSyncServer_reply",
              ZMessageString> {
  using Message::Message;
};

struct ZMessageMirelSyncServer2MirelSyncClient_reply
    : Message<ZMessageMirelSyncServer2MirelSyncClient_reply, 2094, "ZMessageMirelSyncServer2MirelSyncClient_reply",
              ZMessageString> {
  using Message::Message;
};

struct ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync
    : Message<ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync, 2096,
              "ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync", ZMessageUnsignedShort> {
  using Message::Message;
  std::uint64_t localTime = 0, remoteTime = 0;  // of one instant
  double rate = 0;                              // remote nanoseconds for each local tick
  std::uint16_t index = 0;                      // 0: a new model; up to 99: adjust the model; above: keep it
  static void Body(auto& m, auto& io) { io(m.value, m.localTime, m.remoteTime, m.rate, m.index); }
};

struct ZMessageMirelSyncClient2MirelSyncServer_continuityRequest
    : Message<ZMessageMirelSyncClient2MirelSyncServer_continuityRequest, 2097,
              "ZMessageMirelSyncClient2MirelSyncServer_continuityRequest", ZMessageUnsignedShort> {
  using Message::Message;
};
