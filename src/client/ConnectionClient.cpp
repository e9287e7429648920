#include "client/ConnectionClient.h"

#include <utility>

#include "client/ConnectionClientErrors.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "protocol/ClientMessages.h"

namespace {

constexpr int traceId = 1344;
constexpr std::int64_t search_ms = 5000, connect_ms = 5000, connectPoll_ms = 100;
constexpr std::int64_t reply_ms = 10000;  // after an outage, TCP repeats what was lost only seconds later

// Handlers may be slower than the measurement. Their program has to get its turn even so, or nobody could stop it.
constexpr std::int64_t longestTurn_ms = 1000;

}  // namespace

ZTarnConnectionClient::Connections::Connections(ZTarnConnectionClient& owner, Connection first, Connection second)
    : client(owner), command(std::move(first)), data(std::move(second)), eventHandler(*this, *command) {
  ZLogger::RegisterObjectName(command.get(), "Tarn command connection");
  ZLogger::RegisterObjectName(data.get(), "Tarn data connection");
  ZLogger::RegisterObjectName(&eventHandler, "Message handler for Tarn command connection");
}

ZTarnConnectionClient::Connections::~Connections() {
  ZLogger::UnregisterObjectName(&eventHandler);
  ZLogger::UnregisterObjectName(data.get());
  ZLogger::UnregisterObjectName(command.get());
}

// What has arrived over a connection that is over means nothing any more.
int ZTarnConnectionClient::Connections::ReactToEvent(const ZMessage& message) {
  return AreCurrent() ? client.m_dispatcher.ReactToEvent(message) : Raise(clientError.notConnected, this);
}

ZTarnConnectionClient::ZTarnConnectionClient(TarnDispatcher& dispatcher, const ZTarnClientInfo& clientInfo,
                                             std::int64_t eventTimeBudget_ms)
    : m_dispatcher(dispatcher), m_eventTimeBudget_ms(eventTimeBudget_ms), m_connector(*this, clientInfo) {
  LogConstruction(traceId, this);
}

ZTarnConnectionClient::~ZTarnConnectionClient() {
  ChangeState(IDLE);
  LogDestruction(traceId, this);
}

void ZTarnConnectionClient::ChangeState(State state) {
  if (state == IDLE) {
    m_connector.Stop();
    if (const auto connections = std::exchange(m_connections, nullptr)) {
      connections->command->Close();
      connections->data->Close();
    }
    m_dispatcher.OnConnectionEnd();
  }
  if (std::exchange(m_state, state) != state) LogStateChange(traceId, state, this);
}

int ZTarnConnectionClient::ConnectToServer(const TarnServerChoice& choice, std::string* serverAddress) {
  if (m_connections && m_connections->IsLost()) ChangeState(IDLE);  // a request may have noticed that
  if (m_state != IDLE) return Raise(clientError.alreadyConnected, this);
  m_choice = choice;
  const ZStopwatch watch;
  ChangeState(CONNECTING);
  for (m_connector.Start();; SleepMilliseconds(connectPoll_ms)) {
    if (const int failed = m_connector.Go()) Dismiss(failed, this);
    if (m_state == CONNECTED) break;
    const bool isConnecting = m_connector.GetState() == ZConnector::NEGOTIATING;
    if (watch.GetElapsedMilliseconds() <= search_ms + (isConnecting ? connect_ms : 0)) continue;
    ChangeState(IDLE);
    if (m_connector.GetRefusal().empty()) return Raise(clientError.timedOut, this);
    GetErrorHandler().SetErrorString(m_connector.GetRefusal());
    return Push(clientError.connecting, this);
  }
  if (serverAddress) *serverAddress = m_serverAddress;
  return 0;
}

bool ZTarnConnectionClient::IsSuitable(const std::string& serverAddress) {
  return IsInSameSubnet(m_choice.hostAddress, m_choice.hostNetMask, serverAddress) &&
         !IsInSameSubnet(m_choice.excludedAddress, m_choice.excludedNetMask, serverAddress);
}

int ZTarnConnectionClient::OnConnectionEstablished(const std::string& serverAddress, Connection command,
                                                   Connection data) {
  m_serverAddress = serverAddress;
  m_connections = std::make_shared<Connections>(*this, std::move(command), std::move(data));
  ChangeState(CONNECTED);
  return 0;
}

int ZTarnConnectionClient::DisconnectFromServer() {
  if (m_state == IDLE) return 0;
  ZMessageTarnClient2TarnServer_disconnect message;
  if (const int failed = IsDisconnected() ? 0 : GenerateEvent(message)) Dismiss(failed, this);
  ChangeState(IDLE);
  return 0;
}

int ZTarnConnectionClient::VerifyConnection() {
  const auto connections = m_connections;
  if (!connections) return Raise(clientError.nothingToVerify, this);
  ZMessageTarnClient2TarnServer_ping ping;
  if (!GenerateEvent(ping) && !connections->eventHandler.WaitForReply(ping.GetSequenceNumber(), reply_ms)) return 0;
  if (connections->AreCurrent()) ChangeState(IDLE);
  return Push(clientError.verifying, this);
}

int ZTarnConnectionClient::Request(ZMessage& request, int code) {
  const auto connections = m_connections;
  if (!connections) return Raise(clientError.notConnected, this);
  const bool failed =
      GenerateEvent(request) || connections->eventHandler.WaitForReply(request.GetSequenceNumber(), reply_ms);
  return failed ? Push(code, this) : 0;
}

int ZTarnConnectionClient::DumpCoreLogs(const std::string& fileName) {
  ZMessageTarnClient2TarnServer_dumpLog message(fileName);
  return GenerateEvent(message) ? Push(clientError.dumpingLogs, this) : 0;
}

int ZTarnConnectionClient::GenerateEvent(ZMessage& message) {
  if (!m_connections) return Raise(NoConnectionError(message.GetClassId()), &message);
  return m_connections->command->Send(message) ? Push(SendingError(message.GetClassId()), &message) : 0;
}

int ZTarnConnectionClient::HandleEvents() {
  const auto connections = m_connections;
  if (!connections) return 0;
  ++m_handleEventsDepth;
  const int failed = ReactToAllPendingEvents(*connections);
  --m_handleEventsDepth;
  if (!connections->AreCurrent()) return 0;  // a handler has ended the connection
  const bool isOver = failed ? IsDisconnected() : m_dispatcher.isServerLeaving && m_handleEventsDepth == 0;
  if (isOver) ChangeState(IDLE);
  return failed ? Push(clientError.handlingEvents, this) : 0;
}

// When the data connection fails, the command connection may still hold a result, or the message that the server is
// leaving.
int ZTarnConnectionClient::ReactToAllPendingEvents(Connections& from) {
  int failed = ReactToCycles(from);
  const ZStopwatch watch;
  const std::int64_t budget_ms = m_eventTimeBudget_ms != 0 ? m_eventTimeBudget_ms : longestTurn_ms;
  while (from.AreCurrent() && watch.GetElapsedMilliseconds() < budget_ms) {
    const int result = from.eventHandler.ReactToPendingEvent();
    if (result == ZMessageEventHandler::nothingPending) break;
    if (result) {
      failed = Push(clientError.reactingToPending, this);
      break;
    }
  }
  return failed ? Push(clientError.handlingEventsWhileConnected, this) : 0;
}

int ZTarnConnectionClient::ReactToCycles(Connections& from) {
  const ZStopwatch watch;
  while (from.AreCurrent() && watch.GetElapsedMilliseconds() < longestTurn_ms) {
    std::unique_ptr<ZMessage> message;
    if (from.data->Receive(message)) return Push(clientError.reactingToPending, this);
    if (!message) break;
    if (from.ReactToEvent(*message)) return Push(clientError.reactingToPending, this);
  }
  return 0;
}
