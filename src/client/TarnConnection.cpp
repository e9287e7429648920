#include "client/TarnConnection.h"

#include "client/ConnectionClientErrors.h"
#include "client/TarnConnectionErrors.h"
#include "client/TarnSession.h"

namespace {

using Trace = TarnSession::Trace;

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
    : m_session(std::make_unique<TarnSession>(Introduce(applicationIdentifier, std::move(applicationDisplayName),
                                                        std::move(applicationVersion), applicationIntent),
                                              eventTimeBudget_ms)) {}

ZTarnConnection::~ZTarnConnection() = default;

int ZTarnConnection::ConnectToTarn(const TarnServerChoice& choice, std::string* serverAddress) {
  m_session->Log(Trace::ConnectToTarn);
  if (m_session->connection.ConnectToServer(choice, serverAddress)) return Push(connectionError.connecting, this);
  if (!m_session->SendSubscription()) return 0;
  const int failed = Push(connectionError.connecting, this);
  m_session->connection.DisconnectFromServer();  // so that the program can try again
  return failed;
}

int ZTarnConnection::DisconnectFromTarn() {
  m_session->Log(Trace::DisconnectFromTarn);
  m_session->connection.DisconnectFromServer();
  return 0;
}

bool ZTarnConnection::IsDisconnected() const { return m_session->connection.IsDisconnected(); }

int ZTarnConnection::VerifyConnection() {
  m_session->Log(Trace::VerifyConnection);
  return m_session->connection.VerifyConnection();
}

int ZTarnConnection::HandleEvents() {
  m_session->dispatcher.MergeHandlerLists();
  return m_session->connection.HandleEvents() ? Push(connectionError.handlingEvents, this) : 0;
}

TarnState ZTarnConnection::GetServerState() const { return m_session->dispatcher.serverState; }

int ZTarnConnection::RegisterStateChangeHandler(ZStateChangeHandler* handler) {
  return m_session->Register(Trace::RegisterStateChangeHandler, m_session->dispatcher.stateChangeHandlers, handler,
                             connectionError.stateHandlerTwice);
}
int ZTarnConnection::UnregisterStateChangeHandler(ZStateChangeHandler* handler) {
  return m_session->Unregister(Trace::UnregisterStateChangeHandler, m_session->dispatcher.stateChangeHandlers, handler,
                               connectionError.noStateHandler);
}
int ZTarnConnection::RegisterEventNotificationHandler(ZEventNotificationHandler* handler) {
  return m_session->Register(Trace::RegisterEventNotificationHandler, m_session->dispatcher.eventNotificationHandlers,
                             handler, connectionError.eventHandlerTwice);
}
int ZTarnConnection::UnregisterEventNotificationHandler(ZEventNotificationHandler* handler) {
  return m_session->Unregister(Trace::UnregisterEventNotificationHandler,
                               m_session->dispatcher.eventNotificationHandlers, handler,
                               connectionError.noEventHandler);
}

int ZTarnConnection::SubscribeToNotifications(bool enabled, std::uint16_t backlog) {
  m_session->Log(Trace::SubscribeToNotifications);
  m_session->subscription.replayCount = backlog;
  m_session->subscription.subscribe = enabled;
  if (m_session->connection.GetState() != ZTarnConnectionClient::CONNECTED) return 0;  // sent with the next connection
  return m_session->SendSubscription() ? Push(connectionError.subscribingToNotifications, this) : 0;
}

int ZTarnConnection::QueueEnumerate(ZResultDocumentCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueEnumerate, connectionError.queueingEnumerate, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate());
}
int ZTarnConnection::QueueDescribe(ZResultDocumentCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueDescribe, connectionError.queueingDescribe, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionDescribe());
}
int ZTarnConnection::QueueInitialise(const std::string& document, ZResultDocumentCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueInitialise, connectionError.queueingInitialise, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionInitialise(0, document));
}
int ZTarnConnection::QueueResume(ZResultCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueResume, connectionError.queueingResume, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionResume());
}
int ZTarnConnection::QueueDisable(ZResultCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueDisable, connectionError.queueingDisable, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionDisable());
}
int ZTarnConnection::QueueShutdown(ZResultCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueShutdown, connectionError.queueingShutdown, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionShutdown());
}
int ZTarnConnection::QueueKill(ZResultCallbackHandler* handler) {
  return m_session->Queue(Trace::QueueKill, connectionError.queueingKill, handler,
                          ZMessageTarnClient2TarnServer_queueGlobalActionKill());
}
int ZTarnConnection::QueueRemoteUpdate(ZResultCallbackHandler* handler, const std::string& deviceId,
                                       const std::string& serialNumber, const std::string& parameters) {
  return m_session->Queue(
      Trace::QueueRemoteUpdate, connectionError.queueingRemoteUpdate, handler,
      ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate(0, {deviceId, serialNumber, parameters}));
}

int ZTarnConnection::CreateMeasurementHandle(ZTarnMeasurementHandle& run) {
  m_session->Log(Trace::CreateMeasurementHandle);
  const auto& handle = m_session->dispatcher.measurementHandle;
  run = handle ? ZTarnMeasurementHandle(*m_session, *handle) : ZTarnMeasurementHandle();
  return handle ? 0 : Raise(connectionError.noRun, this);
}

// The handle is granted and the result handled while Queue waits for the server's answer, so both are known after it.
int ZTarnConnection::JoinCurrentMeasurementRun(ZTarnMeasurementHandle& run, ZResultDocumentCallbackHandler* handler) {
  TarnDispatcher& dispatcher = m_session->dispatcher;
  run = {};
  if (dispatcher.measurementHandle) return Raise(connectionError.alreadyJoined, this);
  const int failed =
      m_session->Queue(Trace::JoinCurrentMeasurementRun, {clientError.joining, connectionError.joining},
                       dispatcher.pendingJoins, handler, ZMessageTarnClient2TarnServer_joinMeasurementRun());
  if (!failed && dispatcher.measurementHandle) run = {*m_session, *dispatcher.measurementHandle};
  return failed;
}

void ZTarnConnection::ForgetMeasurementHandle() { m_session->dispatcher.measurementHandle.reset(); }

int ZTarnConnection::DumpCoreLogs(const std::string& fileName) {
  m_session->Log(Trace::DumpCoreLogs);
  return m_session->connection.DumpCoreLogs(fileName) ? Push(connectionError.dumpingLogs, this) : 0;
}
