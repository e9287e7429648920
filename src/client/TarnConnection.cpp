#include "client/TarnConnection.h"

#include "client/TarnClient.h"

namespace {

using Trace = TarnClient::Trace;

constexpr char clientVersion[] = "3.1.3";

ZTarnClientInfo Introduce(int identifier, std::string&& displayName, std::string&& version, int intent) {
  ZTarnClientInfo info;
  info.applicationIdentifier = identifier;
  info.applicationDisplayName = std::move(displayName);
  info.applicationVersion = std::move(version);
  info.applicationIntent = intent;
  info.clientVersion = clientVersion;
  return info;
}

}  // namespace

ZTarnConnection::ZTarnConnection(int applicationIdentifier, std::string applicationDisplayName,
                                 std::string applicationVersion, int applicationIntent, std::int64_t eventTimeBudget_ms)
    : m_client(std::make_unique<TarnClient>(Introduce(applicationIdentifier, std::move(applicationDisplayName),
                                                      std::move(applicationVersion), applicationIntent),
                                            eventTimeBudget_ms)) {
  LogConstruction(connection_trace::id, this);
}

ZTarnConnection::~ZTarnConnection() { LogDestruction(connection_trace::id, this); }

int ZTarnConnection::ConnectToTarn(const TarnServerChoice& choice, std::string* serverAddress) {
  LogTrace(connection_trace::id, Trace::ConnectToTarn, this);
  const bool failed = m_client->connection.ConnectToServer(choice, serverAddress) || m_client->SendSubscription();
  return failed ? Push(134902, this) : 0;
}

int ZTarnConnection::DisconnectFromTarn() {
  LogTrace(connection_trace::id, Trace::DisconnectFromTarn, this);
  m_client->connection.DisconnectFromServer();
  return 0;
}

bool ZTarnConnection::IsDisconnected() const { return m_client->connection.IsDisconnected(); }

int ZTarnConnection::VerifyConnection() {
  LogTrace(connection_trace::id, Trace::VerifyConnection, this);
  return m_client->connection.VerifyConnection();
}

int ZTarnConnection::HandleEvents() {
  m_client->dispatcher.MergeHandlerLists();
  return m_client->connection.HandleEvents() ? Push(134900, this) : 0;
}

TarnState ZTarnConnection::GetServerState() const { return m_client->dispatcher.serverState; }

int ZTarnConnection::RegisterStateChangeHandler(ZStateChangeHandler* handler) {
  return m_client->Register(Trace::RegisterStateChangeHandler, m_client->dispatcher.stateChangeHandlers, handler,
                            134904);
}
int ZTarnConnection::UnregisterStateChangeHandler(ZStateChangeHandler* handler) {
  return m_client->Unregister(Trace::UnregisterStateChangeHandler, m_client->dispatcher.stateChangeHandlers, handler,
                              134905);
}
int ZTarnConnection::RegisterEventNotificationHandler(ZEventNotificationHandler* handler) {
  return m_client->Register(Trace::RegisterEventNotificationHandler, m_client->dispatcher.eventNotificationHandlers,
                            handler, 134906);
}
int ZTarnConnection::UnregisterEventNotificationHandler(ZEventNotificationHandler* handler) {
  return m_client->Unregister(Trace::UnregisterEventNotificationHandler, m_client->dispatcher.eventNotificationHandlers,
                              handler, 134907);
}

int ZTarnConnection::SubscribeToNotifications(bool enabled, std::uint16_t backlog) {
  LogTrace(connection_trace::id, Trace::SubscribeToNotifications, this);
  m_client->subscription.replayCount = backlog;
  m_client->subscription.subscribe = enabled;
  if (m_client->connection.GetState() != ZTarnConnectionClient::CONNECTED) return 0;  // sent with the next connection
  return m_client->SendSubscription() ? Push(134912, this) : 0;
}

int ZTarnConnection::QueueEnumerate(ZResultDocumentCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueEnumerate, 134913, handler,
                         ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate());
}
int ZTarnConnection::QueueDescribe(ZResultDocumentCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueDescribe, 134914, handler,
                         ZMessageTarnClient2TarnServer_queueGlobalActionDescribe());
}
int ZTarnConnection::QueueInitialise(const std::string& document, ZResultDocumentCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueInitialise, 134915, handler,
                         ZMessageTarnClient2TarnServer_queueGlobalActionInitialise(0, document));
}
int ZTarnConnection::QueueResume(ZResultCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueResume, 134916, handler, ZMessageTarnClient2TarnServer_queueGlobalActionResume());
}
int ZTarnConnection::QueueDisable(ZResultCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueDisable, 134917, handler,
                         ZMessageTarnClient2TarnServer_queueGlobalActionDisable());
}
int ZTarnConnection::QueueShutdown(ZResultCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueShutdown, 134918, handler,
                         ZMessageTarnClient2TarnServer_queueGlobalActionShutdown());
}
int ZTarnConnection::QueueKill(ZResultCallbackHandler* handler) {
  return m_client->Queue(Trace::QueueKill, 134940, handler, ZMessageTarnClient2TarnServer_queueGlobalActionKill());
}
int ZTarnConnection::QueueRemoteUpdate(ZResultCallbackHandler* handler, const std::string& deviceId,
                                       const std::string& serialNumber, const std::string& parameters) {
  return m_client->Queue(
      Trace::QueueRemoteUpdate, 134941, handler,
      ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate(0, {deviceId, serialNumber, parameters}));
}

int ZTarnConnection::CreateMeasurementHandle(ZTarnMeasurementHandle& run) {
  LogTrace(connection_trace::id, Trace::CreateMeasurementHandle, this);
  const auto& handle = m_client->dispatcher.measurementHandle;
  run = handle ? ZTarnMeasurementHandle(*m_client, *handle) : ZTarnMeasurementHandle();
  return handle ? 0 : Raise(134934, this);
}

// Grant and result come while the answer is awaited.
int ZTarnConnection::JoinCurrentMeasurementRun(ZTarnMeasurementHandle& run, ZResultDocumentCallbackHandler* handler) {
  Dispatcher& dispatcher = m_client->dispatcher;
  run = {};
  if (dispatcher.measurementHandle) return Raise(134932, this);
  const int failed = m_client->Queue(Trace::JoinCurrentMeasurementRun, {134416, 134931}, dispatcher.pendingJoins,
                                     handler, ZMessageTarnClient2TarnServer_joinMeasurementRun());
  if (!failed && dispatcher.measurementHandle) run = {*m_client, *dispatcher.measurementHandle};
  return failed;
}

int ZTarnConnection::DumpCoreLogs(const std::string& fileName) {
  LogTrace(connection_trace::id, Trace::DumpCoreLogs, this);
  return m_client->connection.DumpCoreLogs(fileName) ? Push(134939, this) : 0;
}
