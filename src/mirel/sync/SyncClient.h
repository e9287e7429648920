#pragma once

#include <optional>
#include <set>

#include "mirel/sync/ClockSyncer.h"
#include "mirel/sync/SyncConnector.h"
#include "mirel/wire/SyncMessages.h"
#include "net/MessageEventHandler.h"

class ZMirelClockSyncHandler {
 public:
  virtual ~ZMirelClockSyncHandler() = default;
  virtual int OnConversionParameters(const ZClockConversionParameters& parameters) = 0;  // after each sync message
};

struct SyncClientOptions {
  SyncServerChoice server;
  std::uint32_t slewSpan = 0;  // of the clock syncer, and so is the verbosity
  int verbosity = 0;
  std::int64_t connectTimeout_ms = 0, negotiateTimeout_ms = 0;
  std::int64_t syncTimeout_ms = 0;  // the longest silence of the server
};

// Connects to a sync server, agrees with it on the source of the time, and from then on keeps a clock model up to date
// for its handler. Whatever fails leaves it Idle, and it stays so until it is started again.
class ZMirelSyncClient : protected ZMirelSyncConnectorClient {
 public:
  enum class State : std::int32_t { Idle, Network, Negotiating, Synced };
  static constexpr std::int32_t localSource = -2;

  // What the server has found when it tried one of its connectors as the source.
  struct ConnectorTest {
    bool selected = false;
    std::uint16_t syncId = 0;
    std::int32_t id = 0;
    std::uint64_t localTime = 0, remoteTime = 0;
    double rate = 0;
  };

  void Start();  // returns at once: HandleEvents does the rest, and fails when it takes too long
  void Stop();
  int HandleEvents();
  // Starts the client if need be, and polls it until it has a model or gives up; never longer than its time-outs.
  bool WaitForModel();

  State GetState() const { return m_state; }
  bool HasModel() const;  // from the present connection
  int GetConversionParameters(ZClockConversionParameters& parameters) const;

  virtual int ReactToEvent(const ZMessage& message);
  virtual int RequireContinuity(std::uint16_t value) = 0;

 protected:
  ZMirelSyncClient(ZMirelClockSyncHandler& handler, const SyncClientOptions& options);

  int OnConnectionEstablished(ZConnector::Connection connection) override;
  int OnNegotiationStart(std::uint16_t syncId, const std::set<std::int32_t>& ids, std::uint16_t inReplyTo);
  int OnConnectorTest(const ConnectorTest& test);
  int ConcludeNegotiation(std::int32_t sourceId);
  int OnReplyMessage(const ZMessageMirelSyncServer2MirelSyncClient_reply& reply);
  int UpdateModel(const ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync& sync, std::int32_t sourceId);
  void ReplaceModel(std::uint64_t localTime, std::uint64_t remoteTime, double rate);
  virtual int SendReplyMessage(bool failed, std::uint16_t inReplyTo) = 0;  // a failure with the thread's error tree

  ZConnector::Connection m_connection;
  std::optional<ZMessageEventHandler> m_eventHandler;
  std::uint16_t m_syncId = 0;

 private:
  void ChangeState(State state);
  int Poll();
  int CheckTime();

  ZMirelClockSyncHandler& m_handler;
  const SyncClientOptions m_options;
  ZMirelSyncConnector m_connector;
  State m_state = State::Idle;
  ZStopwatch m_sinceProgress;  // the last change of state, or sync message
  std::optional<ZClockSyncer> m_clockSyncer;
  std::set<std::int32_t> m_pendingIds;  // of the connectors that the server has still to try
  std::int32_t m_sourceId = -1;
};
