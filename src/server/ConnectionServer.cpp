/*
 * Runs the server's side of one client's session. HandleEvents takes the requests from the command
 * connection, ReactToEvent picks a handler by class id, and the handler calls the server or queues
 * an action. A queued action is answered twice: at once, whether it was accepted, and later
 * through ReplyToRequest, matched by the request id. Answers to requests go straight to
 * GenerateEvent, while news and results pass through Send or SendEncoded, which do nothing once
 * m_isConnected is false. A lost connection ends the session without being reported as an error.
 */
#include "server/ConnectionServer.h"

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "protocol/CycleMessage.h"
#include "protocol/ServerMessages.h"
#include "server/ServerErrors.h"
#include "server/ServerTrace.h"
#include "server/TarnServer.h"
#include "xml/Dump.h"

namespace {

// As a constexpr reference it lets its members serve as template arguments of Answered.
constexpr const auto& error = serverError.session;

// A client that never stops asking, or that asks with huge documents, must not hold the core.
constexpr int requestsPerPass = 100;
// The division drops the remainder: a document of 9,999 bytes adds nothing, while one of 250,000
// bytes adds 25, a quarter of a pass.
int CountAsRequests(const std::string& document) { return static_cast<int>(document.size() / 10000); }

}  // namespace

// Takes over both connections. The command connection must not be null, since the handler is given
// *m_command. That works because the class declares m_command ahead of m_eventHandler: members are
// built in the order of their declaration, not of this list.
ZTarnConnectionServer::ZTarnConnectionServer(int clientId, ZTarnServer& server, Connection command, Connection data)
    : m_clientId(clientId),
      m_server(server),
      m_command(std::move(command)),
      m_data(std::move(data)),
      m_eventHandler(*this, *m_command) {
  LogConstruction(session_trace::id, this);
  LogTrace(session_trace::id, session_trace::ConnectToClient, this, clientId);
  ZLogger::RegisterObjectName(m_command.get(), "Command connection for 0x" + AddressText(this));
  ZLogger::RegisterObjectName(m_data.get(), "Data connection for 0x" + AddressText(this));
  ZLogger::RegisterObjectName(&m_eventHandler,
                              "Message handler for command connection 0x" + AddressText(m_command.get()));
}

ZTarnConnectionServer::~ZTarnConnectionServer() {
  LogTrace(session_trace::id, session_trace::CloseConnection, this, m_clientId);
  // The names are registered by address. They are taken back here, while the members still exist,
  // or a name would stay on an address that a later object may get.
  ZLogger::UnregisterObjectName(&m_eventHandler);
  ZLogger::UnregisterObjectName(m_data.get());
  ZLogger::UnregisterObjectName(m_command.get());
  LogDestruction(session_trace::id, this);
}

// Requests that follow a disconnect request are still carried out, and so are those of a client that has gone without
// waiting for the answers: a measurement would go on without anybody. Requests that follow another failure wait for the
// next pass.
int ZTarnConnectionServer::HandleEvents() {
  for (const Connection* connection : {&m_command, &m_data}) {
    const int failed = (*connection)->SendUnsent();
    // A loss does not end the pass: EndIfLost dismisses the error, and the loop below still reads
    // what the client has sent. Another failure ends the pass at once.
    if (failed && !EndIfLost(**connection, failed)) return Push(error.handlingEvents, this);
  }
  const ZSocket& requests = *m_command->GetSocket();
  // The loop tests the socket and not m_isConnected, so that requests behind a disconnect are
  // still read. The count is a member because handlers raise it for long documents. It is tested
  // only between requests: one with a document of 2,000,000 bytes adds 200, is carried out whole
  // and ends the pass.
  for (m_requests = 0; m_requests < requestsPerPass && requests.GetHandle() >= 0; ++m_requests) {
    const int failed = m_eventHandler.ReactToPendingEvent();
    // This is tested ahead of the failures, because having nothing left to read is the normal end
    // of a pass.
    if (failed == ZMessageEventHandler::nothingPending) break;
    if (failed && !EndIfLost(*m_command, failed)) return Push(error.handlingEvents, this);
  }
  return 0;
}

// Wraps a handler so that its outcome is sent to the client. The row is constexpr, so the lambda
// can use it without a capture. The lambda returns the result of Answer and not that of the
// handler: a request that was refused, and whose refusal was sent, counts as handled.
template <auto handler, int refused>
constexpr Reaction<ZTarnConnectionServer> ZTarnConnectionServer::Answered() {
  constexpr Reaction<ZTarnConnectionServer> row = On<handler>::Or(refused);
  return {row.classId, ReactionError(row.classId), [](ZTarnConnectionServer& session, const ZMessage& request) {
            const int failed = row.react(session, request);
            // The extra error is pushed before Answer turns the errors into text, so the client
            // sees it too. With refused 0 the errors stay as the handler left them.
            return session.Answer(request, failed && refused ? Push(refused, &session) : failed);
          }};
}

int ZTarnConnectionServer::ReactToEvent(const ZMessage& message) {
  using S = ZTarnConnectionServer;
  using enum ActionKind;
  // Handlers in rows made by On send their own answer or none at all; those in rows made by
  // Answered must not, or the client would get two. The table is built at compile time and shared
  // by all sessions.
  static constexpr Reaction<S> reactions[] = {
      On<&S::OnPing>::OrItsError(),
      On<&S::OnDisconnect>::OrItsError(),
      On<&S::OnAcknowledgment>::Or(0),
      On<&S::OnJoinMeasurementRun>::OrItsError(),
      On<&S::OnDumpLog>::OrItsError(),
      On<&S::OnRemoteUpdate>::Or(0),
      Answered<&S::OnSubscribeToNotifications>(),
      Answered<&S::OnSubscribeToOutputChannelGroup, error.subscribingToGroup>(),
      Answered<&S::OnSubscribeToFeedbackChannel, error.subscribingToFeedback>(),
      Answered<&S::OnControlMessage, error.emittingMessage>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate, Enumerate>,
               error.queueingEnumerate>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionDescribe, Describe>,
               error.queueingDescribe>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionInitialise, Initialise>,
               error.queueingInitialise>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionResume, Resume>,
               error.queueingResume>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionDisable, Disable>,
               error.queueingDisable>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionShutdown, Shutdown>,
               error.queueingShutdown>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueGlobalActionKill, Kill>, error.queueingKill>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueInputActionArm, Arm>, error.queueingArm>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueInputActionStart, Start>, error.queueingStart>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueInputActionSample, Sample>, error.queueingSample>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueInputActionStop, Stop>, error.queueingStop>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueInputActionDisarm, Disarm>, error.queueingDisarm>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueOutputActionStart, GroupStart>,
               error.queueingGroupStart>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueOutputActionSample, GroupSample>,
               error.queueingGroupSample>(),
      Answered<&S::OnQueueAction<ZMessageTarnClient2TarnServer_queueOutputActionStop, GroupStop>,
               error.queueingGroupStop>(),
  };
  LogTrace(session_trace::id, session_trace::ReactToEvent, this, message.GetClassId());
  return React(*this, message, reactions, messageError.notForServer) ? Push(error.reacting, this) : 0;
}

// The sequence number lets the client match the answer to its request. All errors must have been
// pushed by now, as their text is taken here. The return value tells only whether the answer could
// be sent.
int ZTarnConnectionServer::Answer(const ZMessage& request, int failed) {
  if (failed) {
    return GenerateEvent(
        ZMessageTarnServer2TarnClient_error(GetErrorHandler().GetErrorString(), request.GetSequenceNumber()));
  }
  return GenerateEvent(ZMessageTarnServer2TarnClient_acknowledgment(request.GetSequenceNumber()));
}

// A ping has nothing that could fail, so the answer is a plain acknowledgment.
int ZTarnConnectionServer::OnPing(const ZMessageTarnClient2TarnServer_ping& request) { return Answer(request, 0); }

int ZTarnConnectionServer::OnDisconnect(const ZMessageTarnClient2TarnServer_disconnect&) {
  LogTrace(session_trace::id, session_trace::OnDisconnectMessage, this);
  // From here on Send and SendEncoded drop what they are given, but answers to the remaining
  // requests are still attempted.
  m_isConnected = false;
  return 0;
}

int ZTarnConnectionServer::OnJoinMeasurementRun(const ZMessageTarnClient2TarnServer_joinMeasurementRun& request) {
  LogTrace(session_trace::id, session_trace::OnJoinMeasurementRunMessage, this);
  std::string document;
  if (m_server.JoinMeasurementRun(m_clientId, document)) {
    // Pushed before the text is taken, so that the client's error includes it.
    Push(error.joining, this);
    return GenerateEvent(ZMessageTarnServer2TarnClient_resultStringFailure(
        request.requestId, {}, GetErrorHandler().GetErrorString(), request.GetSequenceNumber()));
  }
  // The size has to be counted before the document is moved away in the next statement.
  m_requests += CountAsRequests(document);
  return GenerateEvent(ZMessageTarnServer2TarnClient_resultStringSuccess(request.requestId, std::move(document),
                                                                         request.GetSequenceNumber()));
}

int ZTarnConnectionServer::OnDumpLog(const ZMessageTarnClient2TarnServer_dumpLog& request) {
  LogTrace(session_trace::id, session_trace::OnDumpLogMessage, this);
  // Nothing is sent to the client, whether the dump was started or not; a failure goes only to the
  // caller.
  return m_server.DoCoreDump(request.text) ? Push(error.dumping, this) : 0;
}

int ZTarnConnectionServer::OnSubscribeToNotifications(
    const ZMessageTarnClient2TarnServer_subscribeToNotifications& request) {
  LogTrace(session_trace::id, session_trace::OnSubscribeToNotificationsMessage, this);
  // Any value of subscribe other than 0 subscribes. No failure can come back, so the request is
  // acknowledged.
  m_server.SubscribeToNotifications(m_clientId, request.subscribe != 0, request.replayCount);
  return 0;
}

int ZTarnConnectionServer::OnSubscribeToOutputChannelGroup(
    const ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup& request) {
  LogTrace(session_trace::id, session_trace::OnSubscribeToOutputChannelGroupMessage, this);
  // A failure is not pushed further here, because the row in ReactToEvent adds subscribingToGroup
  // and sends the answer.
  return m_server.SubscribeToOutputChannelGroup(m_clientId, request.group, request.format);
}

int ZTarnConnectionServer::OnSubscribeToFeedbackChannel(
    const ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel& request) {
  LogTrace(session_trace::id, session_trace::OnSubscribeToFeedbackChannelMessage, this);
  m_server.SubscribeToFeedbackChannel(m_clientId, request.channel, request.subscribe != 0);
  return 0;
}

int ZTarnConnectionServer::OnControlMessage(const ZMessageTarnClient2TarnServer_controlMessage& request) {
  LogTrace(session_trace::id, session_trace::OnControlMessage, this);
  return m_server.EmitMessage(request.measurementHandle, request.text);
}

// A text without its root element is not even answered.
int ZTarnConnectionServer::OnRemoteUpdate(const ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate& request) {
  LogTrace(session_trace::id, session_trace::OnLaunchFtToolMessage, this);
  // The action has no document, so its later result is sent without one.
  ActionRequest action{.kind = ActionKind::RemoteUpdate};
  if (const int failed = action.update.Read(request.text)) return failed;
  const int refused = Queue(request.requestId, action);
  // A refusal goes to the client with updatingRemotely on top. The outer Push is reached only when
  // the answer itself could not be sent.
  return Answer(request, refused ? Push(error.updatingRemotely, this) : 0)
             ? Push(ReactionError(request.GetClassId()), this)
             : 0;
}

// One body serves every queue request in the table that has a kind. Each requires test asks at
// compile time whether the request type has a field, and only the parts that match are compiled.
// Giving a message a field with one of these names therefore changes what happens here.
template <class Request, ActionKind kind>
int ZTarnConnectionServer::OnQueueAction(const Request& request) {
  LogTrace(session_trace::id, TraceOf(kind).session, this, request.requestId);
  ActionRequest action{.kind = kind};
  // These two kinds start with an empty text for the action to fill; Queue keeps a second pointer
  // to it for the reply.
  if constexpr (kind == ActionKind::Enumerate || kind == ActionKind::Describe) {
    action.document = std::make_shared<std::string>();
  }
  // The text is copied because the action may run after the request is gone. It counts towards
  // this pass even if the request is refused further down.
  if constexpr (requires { request.document; }) {
    action.document = std::make_shared<std::string>(request.document.Get());
    m_requests += CountAsRequests(*action.document);
  }
  // Only evaluationGroupId is tested, so a request that has it must have enginePath too, or this
  // does not compile.
  if constexpr (requires { request.evaluationGroupId; }) {
    action.enginePath = request.enginePath;
    action.evaluationGroupId = request.evaluationGroupId;
  }
  // The handle is checked before queueing, so a bad one leaves neither an action nor a stored text
  // behind.
  if constexpr (requires { request.measurementHandle; }) {
    if (const int refused =
            m_server.CheckMeasurementHandle(request.measurementHandle, serverError.server.badHandleForAction))
      return refused;
  }
  return Queue(request.requestId, action);
}

// The text is stored only once the server has accepted the action, so a refused request leaves no
// entry. No reply may come between the two steps, since ReplyToRequest would find no text and send
// a result without a document.
int ZTarnConnectionServer::Queue(std::uint16_t requestId, const ActionRequest& action) {
  if (const int refused = m_server.QueueAction(m_clientId, requestId, action)) return refused;
  if (action.document) m_resultTexts[requestId] = action.document;
  return 0;
}

int ZTarnConnectionServer::ReplyToRequest(std::uint16_t requestId, const std::string& errors) {
  LogTrace(session_trace::id, session_trace::ReplyToRequest, this, requestId);
  // Taking the entry out means that a text is sent for one reply only, and the node keeps it alive
  // until the end of this method. An empty node means that the request had no document, as with a
  // remote update.
  const auto entry = m_resultTexts.extract(requestId);
  if (!entry) {
    return errors.empty() ? Send(ZMessageTarnServer2TarnClient_resultSuccess(requestId), error.replying)
                          : Send(ZMessageTarnServer2TarnClient_resultFailure(requestId, errors), error.replying);
  }
  const std::string& document = *entry.mapped();
  const int refused =
      errors.empty()
          ? Send(ZMessageTarnServer2TarnClient_resultStringSuccess(requestId, document), error.replying)
          : Send(ZMessageTarnServer2TarnClient_resultStringFailure(requestId, document, errors), error.replying);
  // Send also returns 0 when the session is over or the connection was lost, so what follows is
  // only for a failure on a connection that still stands.
  if (!refused) return 0;
  // The document does not fit a message. The client learns that, or it would wait for ever.
  const std::string reason = errors.empty() ? GetErrorHandler().GetErrorString() : errors;
  // The reason had to be copied first, as it may come from the very errors that are dismissed
  // here. If the action failed, its own errors are reported and not those of the sending.
  Dismiss(refused, this);
  return Send(ZMessageTarnServer2TarnClient_resultStringFailure(requestId, {}, reason), error.replying);
}

int ZTarnConnectionServer::SendStateChange(int coreState) {
  LogTrace(session_trace::id, session_trace::SendStateChange, this, coreState);
  return Send(ZMessageTarnServer2TarnClient_stateChange(static_cast<std::uint16_t>(coreState)), error.sendingState);
}
int ZTarnConnectionServer::SendFeedbackMessage(std::uint16_t measurementHandle, int channel, const std::string& text) {
  LogTrace(session_trace::id, session_trace::SendFeedbackMessage, this, channel);
  return Send(ZMessageTarnServer2TarnClient_feedbackMessage(measurementHandle, channel, text), error.sendingFeedback);
}
int ZTarnConnectionServer::GrantMeasurementHandle(std::uint16_t handle) {
  LogTrace(session_trace::id, session_trace::GrantMeasurementHandle, this, handle);
  return Send(ZMessageTarnServer2TarnClient_grantMeasurementHandle(handle), error.grantingHandle);
}
int ZTarnConnectionServer::RevokeMeasurementHandle(std::uint16_t handle) {
  LogTrace(session_trace::id, session_trace::RevokeMeasurementHandle, this, handle);
  return Send(ZMessageTarnServer2TarnClient_revokeMeasurementHandle(handle), error.revokingHandle);
}

int ZTarnConnectionServer::SendEventNotification(std::span<std::byte> frame) {
  LogTrace(session_trace::id, session_trace::SendEventNotification, this);
  // The class id is passed separately, because there is no message object to ask for it when an
  // error has to be named.
  return SendEncoded(*m_command, ZMessageTarnServer2TarnClient_eventNotification::classId, frame, error.sendingEvent);
}
int ZTarnConnectionServer::SendOutputChannelGroupCycleBlock(std::span<std::byte> frame) {
  LogTrace(session_trace::id, session_trace::SendOutputChannelGroupCycleBlock, this);
  return SendEncoded(*m_data, ZMessageTarnServer2TarnClient_cycle::classId, frame, error.sendingCycles);
}

// Does not look at m_isConnected, unlike Send, so that requests read after a disconnect can still
// be answered.
int ZTarnConnectionServer::GenerateEvent(ZMessage&& message) {
  return m_command->Send(message) ? Push(SendingError(message.GetClassId()), &message) : 0;
}

// Returns 0 in three cases: the session was already over, the message was sent, or the connection
// turned out to be lost. Any other failure comes back with code on top.
int ZTarnConnectionServer::Send(ZMessage&& message, int code) {
  if (!m_isConnected) return 0;
  const int failed = GenerateEvent(std::move(message));
  return !failed || EndIfLost(*m_command, failed) ? 0 : Push(code, this);
}

int ZTarnConnectionServer::SendEncoded(ZNetObjectEthernet& connection, std::int16_t classId, std::span<std::byte> frame,
                                       int code) {
  // The order of the tests matters: once the session is over, the connection is not touched.
  if (!m_isConnected || !connection.SendEncoded(classId, frame)) return 0;
  const int failed = Push(SendingError(classId), this);
  // The connection that failed is the one tested, so losing the data connection ends the session
  // just as losing the command connection does.
  return EndIfLost(connection, failed) ? 0 : Push(code, this);
}

// On true the errors have been dismissed, and the caller must not push another on top. On false
// they are untouched, and the caller has to report them.
bool ZTarnConnectionServer::EndIfLost(const ZNetObject& connection, int failed) {
  if (!connection.IsConnectionLost()) return false;
  Dismiss(failed, this);
  m_isConnected = false;
  return true;
}
