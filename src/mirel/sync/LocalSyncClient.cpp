/*
 * Talks to a sync server on the same machine. An established connection goes straight to Synced
 * with localSource, and from then on OnSyncMessage() passes sync messages to UpdateModel() and
 * answers them with a reply that refers to their sequence number. RequireContinuity() works the
 * other way round: it sends a request and blocks until the reply arrives or the time runs out.
 */
#include "mirel/sync/LocalSyncClient.h"

#include "foundation/ErrorHandler.h"
#include "mirel/sync/SyncClientErrors.h"
#include "mirel/wire/MessageErrors.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"

namespace {

constexpr const auto& error = syncClientError.local;
constexpr std::int64_t replyTimeout_ms = 1000;

}  // namespace

ZMirelLocalSyncClient::ZMirelLocalSyncClient(ZMirelLocalSyncNodeInfo nodeInfo, ZMirelClockSyncHandler& handler,
                                             int verbosity)
    : ZMirelSyncClient(handler, {.server = {.address = "127.0.0.1", .mask = "255.255.255.255", .version = "2.0"},
                                 .slewSpan = 1000,
                                 .verbosity = verbosity,
                                 .connectTimeout_ms = 5000,
                                 .negotiateTimeout_ms = 3000,
                                 .syncTimeout_ms = 9893}),
      m_nodeInfo(std::move(nodeInfo)) {}

int ZMirelLocalSyncClient::OnConnectionEstablished(ZConnector::Connection connection) {
  if (ZMirelSyncClient::OnConnectionEstablished(std::move(connection))) return Push(error.establishing, this);
  m_syncId = m_nodeInfo.instanceHash;
  // UpdateModel() refuses messages while there is no clock syncer, so one is made here. Its rate
  // of 0 keeps HasModel() false and makes Adjust() fail until a sync message with index 0 brings a
  // real model.
  ReplaceModel(0, 0, 0);
  return ConcludeNegotiation(localSource) ? Push(error.establishing, this) : 0;
}

int ZMirelLocalSyncClient::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<ZMirelLocalSyncClient> reactions[] = {
      On<&ZMirelLocalSyncClient::OnSyncMessage>::Or(mirelMessageError.reactingToSync),
      On<&ZMirelLocalSyncClient::OnReply>::Or(0)};
  return React(*this, message, reactions, messageError.notForRecipient);
}

int ZMirelLocalSyncClient::OnSyncMessage(const ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync& sync) {
  const bool failed = UpdateModel(sync, localSource);
  // The reply stands first in the condition because it has to go out in both cases; on failure it
  // carries the error text to the server.
  return SendReplyMessage(failed, sync.GetSequenceNumber()) || failed ? Push(error.reactingToSync, this) : 0;
}

int ZMirelLocalSyncClient::SendReplyMessage(bool failed, std::uint16_t inReplyTo) {
  if (!m_connection) return Raise(error.nobodyToReplyTo, this);
  ZMessageMirelSyncClient2MirelSyncServer_reply reply(failed ? GetErrorHandler().GetErrorString() : "", inReplyTo);
  return m_connection->Send(reply) ? Push(error.replying, this) : 0;
}

int ZMirelLocalSyncClient::RequireContinuity(std::uint16_t value) {
  if (!m_connection) return Raise(error.nobodyToAsk, this);
  ZMessageMirelSyncClient2MirelSyncServer_continuityRequest request(value);
  if (!m_connection->Send(request) && !m_eventHandler->WaitForReply(request.GetSequenceNumber(), replyTimeout_ms)) {
    return 0;
  }
  // Stop() destroys the event handler, so it has to come after the wait.
  Stop();
  return Push(error.requiringContinuity, this);
}
