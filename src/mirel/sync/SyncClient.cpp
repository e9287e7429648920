/*
 * Leads a client from Idle through Network and Negotiating to Synced. HandleEvents(), called again
 * and again, moves it on: in Network it drives the connector, which delivers a connection to
 * OnConnectionEstablished(), and afterwards it lets the event handler pass on incoming messages.
 * These conclude the negotiation and then feed UpdateModel(). One stopwatch, restarted by state
 * changes and sync messages, serves the three time-outs. A failure that leaves HandleEvents() has
 * already gone through Stop(), which drops connection, event handler and model together.
 */
#include "mirel/sync/SyncClient.h"

#include <utility>

#include "foundation/CommonErrors.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "mirel/sync/SyncClientErrors.h"

namespace {

using enum ZMirelSyncClient::State;
constexpr const auto& error = syncClientError;

constexpr std::int32_t traceId = 2200;
enum Trace { ChangingState = 1, Starting, Stopping, Establishing, StartingNegotiation, HearingReply };
constexpr TraceNames names[] = {
    {traceId,
     "ZMirelSyncClient",
     {{ChangingState, "ChangeState()"},
      {Starting, "Start()"},
      {Stopping, "Stop()"},
      {Establishing, "OnConnectionEstablished()"},
      {StartingNegotiation, "OnNegotiationStart()"},
      {HearingReply, "OnReplyMessage()"}},
     {{int(Idle), "IDLE"}, {int(Network), "NETWORK"}, {int(Negotiating), "NEGOTIATING"}, {int(Synced), "SYNCED"}}},
    {2201, "ZMirelSyncClientState"},
    {2202, "ZMirelSyncClientStateIdle"},
    {2204, "ZMirelSyncClientStateNegotiating"},
    {2205, "ZMirelSyncClientStateSynced"},
    {2206, "ZMirelLocalSyncClient"},
    {2210, "ZMirelLocalSyncClientStateSynced"}};

// Sync messages with an index from 1 to 99 adjust the model; from 100 on they leave it as it is,
// but the handler is still called.
constexpr std::uint16_t firstIndexThatKeeps = 100;
constexpr std::int64_t pollPeriod_ms = 10;

}  // namespace

extern const Catalogue syncClientCatalogue{syncClientError, names};

ZMirelSyncClient::ZMirelSyncClient(ZMirelClockSyncHandler& handler, const SyncClientOptions& options)
    : m_handler(handler), m_options(options), m_connector(*this, options.server) {}

void ZMirelSyncClient::Start() {
  LogTrace(traceId, Starting, this);
  // Starting a client that is under way does nothing, so it keeps its connection and model.
  if (m_state == Idle) ChangeState(Network);
}

void ZMirelSyncClient::Stop() {
  LogTrace(traceId, Stopping, this);
  ChangeState(Idle);
}

void ZMirelSyncClient::ChangeState(State state) {
  LogTrace(traceId, ChangingState, this, static_cast<std::int32_t>(state));
  // The connector runs in Network alone. OnConnectionEstablished() has taken over the connection
  // before the change to Negotiating stops it here.
  state == Network ? m_connector.Start() : m_connector.Stop();
  if (state == Idle) {
    m_syncId = 0;
    m_pendingIds.clear();
    // The event handler was built on the connection, so it goes first.
    m_eventHandler.reset();
    m_connection.reset();
    m_clockSyncer.reset();
  }
  m_sinceProgress.Start();
  // The change is logged only if the state differs, so stopping an idle client logs none.
  if (std::exchange(m_state, state) != state) LogStateChange(traceId, static_cast<std::int32_t>(state), this);
}

int ZMirelSyncClient::HandleEvents() {
  if (m_state == Idle) return 0;
  const int failed = Poll() ? Push(error.polling, this) : CheckTime();
  if (failed) Stop();
  return failed;
}

int ZMirelSyncClient::Poll() {
  if (m_state == Network) {
    // A failed attempt is not the end while connecting: the error is dismissed, the next poll
    // tries again, and the connect time-out sets the limit.
    if (const int failed = m_connector.Go()) Dismiss(failed, this);
    return 0;
  }
  // Chosen before the events are handled, because a reaction can change the state.
  const int code = m_state == Synced ? error.pollingSynced : error.pollingNegotiating;
  if (m_eventHandler->ReactToAllPendingEvents()) return Push(code, this);
  // Silence is measured after the waiting messages have been handled, so a sync message that was
  // still queued during a long pause between polls counts as heard.
  const bool isSilent = m_state == Synced && m_sinceProgress.GetElapsedMilliseconds() > m_options.syncTimeout_ms;
  return isSilent ? Raise(error.syncTimeout, this) : 0;
}

int ZMirelSyncClient::CheckTime() {
  const std::int64_t elapsed_ms = m_sinceProgress.GetElapsedMilliseconds();
  if (m_state == Network && elapsed_ms > m_options.connectTimeout_ms) return Raise(error.connectTimeout, this);
  if (m_state == Negotiating && elapsed_ms > m_options.negotiateTimeout_ms) return Raise(error.negotiateTimeout, this);
  return 0;
}

// The client may be in the middle of an attempt, or hold a connection that has ended unnoticed. When that fails, it is
// started once more before this gives up.
bool ZMirelSyncClient::WaitForModel() {
  // For the local client this is 5000 + 3000 = 8000 ms. It is looked at between polls, and a poll
  // under way is not cut short.
  const std::int64_t limit_ms = m_options.connectTimeout_ms + m_options.negotiateTimeout_ms;
  bool hasStarted = false;
  // The sleep is in the loop header so that it also follows the continue below.
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < limit_ms; SleepMilliseconds(pollPeriod_ms)) {
    if (const int failed = HandleEvents()) Dismiss(failed, this);
    if (HasModel()) return true;
    if (m_state != Idle) continue;
    if (std::exchange(hasStarted, true)) break;
    Start();
  }
  return false;
}

// Both tests are needed: a syncer may exist with a rate of 0, as it does for the local client
// right after connecting.
bool ZMirelSyncClient::HasModel() const { return m_clockSyncer && m_clockSyncer->GetConversionParameters().IsUsable(); }

int ZMirelSyncClient::GetConversionParameters(ZClockConversionParameters& parameters) const {
  if (!m_clockSyncer) return Raise(error.notSynced, this);
  parameters = m_clockSyncer->GetConversionParameters();
  return 0;
}

int ZMirelSyncClient::ReactToEvent(const ZMessage&) { return Raise(commonError.notImplemented, this); }

int ZMirelSyncClient::OnConnectionEstablished(ZConnector::Connection connection) {
  LogTrace(traceId, Establishing, this);
  if (m_state != Network) return Raise(error.unexpectedConnection, this);
  m_connection = std::move(connection);
  m_eventHandler.emplace(*this, *m_connection);
  ChangeState(Negotiating);
  return 0;
}

int ZMirelSyncClient::OnNegotiationStart(std::uint16_t syncId, const std::set<std::int32_t>& ids,
                                         std::uint16_t inReplyTo) {
  LogTrace(traceId, StartingNegotiation, this);
  if (m_state != Negotiating) return Raise(error.unexpectedNegotiation, this);
  m_syncId = syncId;
  m_pendingIds = ids;
  // The server gets its reply before the state changes. Without ids there is no test to wait for,
  // and the local source is taken at once.
  const bool failed = SendReplyMessage(false, inReplyTo) || (ids.empty() && ConcludeNegotiation(localSource));
  return failed ? Push(error.startingNegotiation, this) : 0;
}

int ZMirelSyncClient::OnConnectorTest(const ConnectorTest& test) {
  const bool isExpected = m_state == Negotiating && test.syncId == m_syncId;
  // With ids 3 and 5 pending, an unselected test of 3 leaves 5 and the client waits on; one of 5
  // then concludes with localSource. A second test of 3 erases nothing and is refused. A selected
  // test ends the negotiation whatever is pending.
  if (!isExpected || (!test.selected && !m_pendingIds.erase(test.id))) return Raise(error.badConnectorTest, this);
  if (!test.selected && !m_pendingIds.empty()) return 0;
  if (test.selected) ReplaceModel(test.localTime, test.remoteTime, test.rate);
  return ConcludeNegotiation(test.selected ? test.id : localSource) ? Push(error.testingConnector, this) : 0;
}

int ZMirelSyncClient::ConcludeNegotiation(std::int32_t sourceId) {
  if (m_state != Negotiating) {
    // Three rows, innermost first, since ChangeState() returns nothing and cannot report the bad
    // transition itself.
    Raise(error.noWayToSynced, this);
    Push(error.changingState, this);
    return Push(error.concluding, this);
  }
  m_sourceId = sourceId;
  ChangeState(Synced);
  return 0;
}

int ZMirelSyncClient::OnReplyMessage(const ZMessageMirelSyncServer2MirelSyncClient_reply& reply) {
  LogTrace(traceId, HearingReply, this);
  if (reply.text.empty()) return 0;
  // The server's text goes in first, so that the row pushed next stands on top of it.
  GetErrorHandler().SetErrorString(reply.text);
  return Push(error.negativeReply, this);
}

void ZMirelSyncClient::ReplaceModel(std::uint64_t localTime, std::uint64_t remoteTime, double rate) {
  // The new syncer starts unsettled, so its first adjustments are not smoothed.
  m_clockSyncer.emplace(localTime, remoteTime, rate, m_options.slewSpan, m_options.verbosity);
}

int ZMirelSyncClient::UpdateModel(const ZMessageMirelLocalSyncServer2MirelLocalSyncClient_sync& sync,
                                  std::int32_t sourceId) {
  if (m_state != Synced || !m_clockSyncer) return Raise(error.unexpectedSync, this);
  m_sinceProgress.Start();
  if (sync.value != m_syncId || sourceId != m_sourceId) return Raise(error.foreignSync, this);
  if (sync.index == 0) {
    ReplaceModel(sync.localTime, sync.remoteTime, sync.rate);
  } else if (sync.index < firstIndexThatKeeps && m_clockSyncer->Adjust(sync.localTime, sync.remoteTime)) {
    return Push(error.updatingModel, this);
  }
  // A refusal by the handler counts as a failed update, although the model has already changed.
  const bool refused = m_handler.OnConversionParameters(m_clockSyncer->GetConversionParameters());
  return refused ? Push(error.updatingModel, this) : 0;
}
