#include "server/TarnServer.h"

#include <algorithm>

#include "core/EventNotifier.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "protocol/ServerMessages.h"
#include "server/ServerErrors.h"
#include "server/ServerTrace.h"
#include "server/TarnConfiguration.h"
#include "xml/Dump.h"

namespace {

constexpr const auto& error = serverError.server;
constexpr NetworkPeriods discoveryPeriods{.connect_ms = 1001, .test_ms = 2887};

// Of past notifications, so that a new subscriber does not hold up the core; the rest follows with the next passes.
constexpr int notificationsPerPass = 100;

constexpr std::uint16_t unsupportedFormat = 2;

}  // namespace

ZTarnServer::ZTarnServer(ZSocketSet& socketSet) : m_socketSet(socketSet) { LogConstruction(server_trace::id, this); }
ZTarnServer::~ZTarnServer() { LogDestruction(server_trace::id, this); }

void ZTarnServer::ConnectAll(ZPrivateControlLink& controlLink) {
  LogTrace(server_trace::id, server_trace::ConnectAll, this);
  m_controlLink = &controlLink;
  m_acceptor = std::make_unique<ZTarnAcceptor>(
      [this](Connection command, Connection data) { AddClient(std::move(command), std::move(data)); });
  auto configuration = std::make_unique<ZTarnConfiguration>(m_socketSet);
  const std::string name = "State machine for Tarn UDP configuration connection 0x" + AddressText(configuration.get());
  m_discovery = std::make_unique<ZZNetworkStateMachine>("Tarn", std::move(configuration), discoveryPeriods,
                                                        [] { PostEvent<ZCoreComponentFaultEvent>("Tarn server"); });
  ZLogger::RegisterObjectName(m_discovery.get(), name);
  m_discovery->Start();
}

void ZTarnServer::DisconnectAll() {
  m_acceptor.reset();
  ZLogger::UnregisterObjectName(m_discovery.get());
  m_discovery.reset();
  m_outputSubscriptions = m_feedbackSubscriptions = {};
  m_replies.clear();
  m_feedback.clear();
  m_clients.clear();
  m_controlLink = nullptr;
}

int ZTarnServer::HandleEvents() {
  ZErrorTree errors;  // of the last failure: later work may have replaced the error tree
  const auto note = [&](int code) {
    if (!code) return;
    Push(error.handlingEvents, this);
    errors = GetErrorHandler().GetErrors();
  };
  // Results and feedback have waited for this pass. So the cycles that an action has measured are sent before its
  // result, and the feedback that it has caused is sent after it.
  for (const Reply& reply : std::exchange(m_replies, {})) note(SendReply(reply));
  for (const Feedback& feedback : std::exchange(m_feedback, {})) SendFeedback(feedback);
  note(m_acceptor->Go());
  note(m_discovery->Go());
  for (const auto& client : m_clients) {
    for (int i = 0; i < notificationsPerPass && client->nextNotification < GetNotificationsEnd(); ++i) Notify(*client);
  }
  for (const auto& client : m_clients) note(client->session.HandleEvents());
  RemoveClients();
  if (errors.IsEmpty()) return 0;
  GetErrorHandler().SetErrors(errors);
  return error.handlingEvents;
}

void ZTarnServer::AddClient(Connection command, Connection data) {
  LogTrace(server_trace::id, server_trace::AddClient, this, m_nextClientId);
  m_socketSet.Insert(*command, nullptr);  // requests wake the core; nothing is ever read from the data connection
  m_clients.push_back(std::make_unique<Client>(m_nextClientId++, *this, std::move(command), std::move(data)));
  m_clients.back()->session.SendStateChange(m_controlLink->GetCoreState());
}

void ZTarnServer::RemoveClients() {
  std::erase_if(m_clients, [this](const auto& client) {
    if (client->session.IsConnected()) return false;
    const int id = client->session.GetClientId();
    LogTrace(server_trace::id, server_trace::CancelSubscriptions, this, id);
    m_outputSubscriptions.RemoveClient(id);
    m_feedbackSubscriptions.RemoveClient(id);
    return true;
  });
}

ZTarnServer::Client* ZTarnServer::FindClient(int clientId) {
  const auto found = std::ranges::find(m_clients, clientId, [](const auto& c) { return c->session.GetClientId(); });
  return found == m_clients.end() ? nullptr : found->get();
}

void ZTarnServer::OnEventNotification(const ZCoreEvent& event) {
  LogTrace(server_trace::id, server_trace::OnEventNotification, this);
  m_notifications.push_back(ZMessageTarnServer2TarnClient_eventNotification::EncodeFrame(event));
  if (m_notifications.size() > ZCoreEventNotifier::historySize) {
    m_notifications.pop_front();
    ++m_firstNotification;
  }
  for (const auto& client : m_clients) {  // clients that wait for earlier events get this one after them
    if (client->nextNotification + 1 == GetNotificationsEnd()) Notify(*client);
  }
}

void ZTarnServer::Notify(Client& client) {
  client.nextNotification = std::max(client.nextNotification, m_firstNotification);
  const std::uint64_t place = client.nextNotification++ - m_firstNotification;
  if (const int failed = client.session.SendEventNotification(m_notifications[place])) Dismiss(failed, this);
}

void ZTarnServer::SubscribeToNotifications(int clientId, bool on, std::uint16_t replayCount) {
  LogTrace(server_trace::id, server_trace::SubscribeToNotifications, this, clientId);
  const std::uint64_t next = GetNotificationsEnd() - std::min<std::uint64_t>(replayCount, m_notifications.size());
  FindClient(clientId)->nextNotification = on ? next : never;
}

int ZTarnServer::OnCoreStateChange() {
  LogTrace(server_trace::id, server_trace::OnCoreStateChange, this);
  int failed = 0;
  for (const auto& client : m_clients) {
    if (client->session.SendStateChange(m_controlLink->GetCoreState())) failed = Push(error.handlingEvents, this);
  }
  return failed;
}

int ZTarnServer::CheckMeasurementHandle(std::uint16_t handle, int refused) {
  return m_measurementHandle == handle ? 0 : Raise(refused, this);
}

int ZTarnServer::QueueAction(int clientId, std::uint16_t requestId, const ActionRequest& action) {
  LogTrace(server_trace::id, TraceOf(action.kind).server, this, clientId);
  const bool isInitialisation = action.kind == ActionKind::Initialise;
  if (const int refused = m_controlLink->QueueAction(clientId, requestId, action)) {
    return isInitialisation ? Push(error.queueingAction, this) : refused;
  }
  if (isInitialisation) m_initialisations.push_back({clientId, requestId, m_nextHandle++, *action.document});
  return 0;
}

int ZTarnServer::EmitMessage(std::uint16_t handle, const std::string& text) {
  LogTrace(server_trace::id, server_trace::EmitMessage, this);
  if (const int refused = CheckMeasurementHandle(handle, error.badHandleForMessage)) return refused;
  return m_controlLink->EmitMessage(text) ? Push(error.emittingMessage, this) : 0;
}

int ZTarnServer::DoCoreDump(const std::string& name) {
  LogTrace(server_trace::id, server_trace::DoCoreDump, this);
  return m_controlLink->DoCoreDump(name) ? Push(error.dumping, this) : 0;
}

void ZTarnServer::ReplyToRequest(int clientId, std::uint16_t requestId, std::string errors) {
  LogTrace(server_trace::id, server_trace::ReplyToRequest, this, requestId);
  if (!m_initialisations.empty()) {
    Initialisation& first = m_initialisations.front();
    if (first.clientId == clientId && first.requestId == requestId) {
      if (errors.empty() && m_isRunStarted) {
        m_measurementHandle = first.handle;
        m_runDocument = std::move(first.document);
        if (const int failed = GrantMeasurementHandle(clientId, first.handle)) Dismiss(failed, this);
      }
      m_initialisations.pop_front();
    }
  }
  m_replies.push_back({clientId, requestId, std::move(errors)});
}

int ZTarnServer::SendReply(const Reply& reply) {
  Client* client = FindClient(reply.clientId);
  return client && client->session.ReplyToRequest(reply.requestId, reply.errors) ? Push(error.replying, this) : 0;
}

int ZTarnServer::GrantMeasurementHandle(int clientId, std::uint16_t handle) {
  LogTrace(server_trace::id, server_trace::GrantMeasurementHandle, this, clientId);
  Client* client = FindClient(clientId);
  if (!client) return 0;
  if (client->session.GrantMeasurementHandle(handle)) return Push(error.grantingHandle, this);
  client->hasMeasurementHandle = true;
  return 0;
}

int ZTarnServer::JoinMeasurementRun(int clientId, std::string& document) {
  LogTrace(server_trace::id, server_trace::JoinMeasurementRun, this, clientId);
  if (!m_measurementHandle) return Raise(error.noRunToJoin, this);
  if (GrantMeasurementHandle(clientId, *m_measurementHandle)) return Push(error.joining, this);
  document = m_runDocument;
  return 0;
}

void ZTarnServer::OnMeasurementRunStart() {
  LogTrace(server_trace::id, server_trace::OnMeasurementRunStart, this);
  m_isRunStarted = true;
}

void ZTarnServer::OnMeasurementRunEnd() {
  LogTrace(server_trace::id, server_trace::OnMeasurementRunEnd, this);
  m_isRunStarted = false;
  if (!m_measurementHandle) return;
  for (const auto& client : m_clients) {
    if (!std::exchange(client->hasMeasurementHandle, false)) continue;
    LogTrace(server_trace::id, server_trace::RevokeMeasurementHandle, this, client->session.GetClientId());
    if (const int failed = client->session.RevokeMeasurementHandle(*m_measurementHandle)) Dismiss(failed, this);
  }
  m_outputSubscriptions.EndRun(*m_measurementHandle);
  m_feedbackSubscriptions.EndRun(*m_measurementHandle);
  m_measurementHandle.reset();
  m_runDocument.clear();
}

int ZTarnServer::SubscribeToOutputChannelGroup(int clientId, int group, std::uint16_t format) {
  const bool isEnd = format == 0;
  LogTrace(server_trace::id,
           isEnd ? server_trace::UnsubscribeFromOutputChannelGroup : server_trace::SubscribeToOutputChannelGroup, this,
           clientId);
  if (format & unsupportedFormat) return Raise(error.unsupportedFormat, this);
  if (isEnd) {
    if (!m_outputSubscriptions.Remove(clientId, GetRun(), group)) Dismiss(Raise(error.groupNotSubscribed, this), this);
  } else if (!m_outputSubscriptions.Add(clientId, GetRun(), group)) {
    Dismiss(Raise(error.groupSubscribedTwice, this), this);
  }
  return 0;
}

void ZTarnServer::SubscribeToFeedbackChannel(int clientId, int channel, bool on) {
  LogTrace(server_trace::id,
           on ? server_trace::SubscribeToFeedbackChannel : server_trace::UnsubscribeFromFeedbackChannel, this,
           clientId);
  if (!on) {
    if (!m_feedbackSubscriptions.Remove(clientId, GetRun(), channel))
      Dismiss(Raise(error.feedbackNotSubscribed, this), this);
  } else if (!m_feedbackSubscriptions.Add(clientId, GetRun(), channel)) {
    Dismiss(Raise(error.feedbackSubscribedTwice, this), this);
  }
}

void ZTarnServer::OnOutputChannelGroupCycleBlock(int group, std::span<std::byte> frame) {
  LogTrace(server_trace::id, server_trace::OnOutputChannelGroupCycleBlock, this, group);
  for (const int clientId : m_outputSubscriptions.GetClients(GetRun(), group)) {
    if (!FindClient(clientId)->session.SendOutputChannelGroupCycleBlock(frame)) continue;
    Dismiss(Push(error.sendingCycles, this), this);
  }
}

int ZTarnServer::OnFeedbackMessage(int channel, const std::string& text) {
  LogTrace(server_trace::id, server_trace::OnFeedbackMessage, this, channel);
  if (!m_isRunStarted) return Raise(error.noRunForFeedback, this);
  m_feedback.push_back({GetRun(), channel, text});
  return 0;
}

void ZTarnServer::SendFeedback(const Feedback& feedback) {
  const std::uint16_t run = feedback.run == Subscriptions::noRun ? GetRun() : feedback.run;  // run had no handle yet
  for (const int clientId : m_feedbackSubscriptions.GetClients(GetRun(), feedback.channel)) {
    const int failed = FindClient(clientId)->session.SendFeedbackMessage(run, feedback.channel, feedback.text);
    if (failed) Dismiss(failed, this);
  }
}
