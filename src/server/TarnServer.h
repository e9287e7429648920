#pragma once

#include <cstdint>
#include <deque>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/CoreEvent.h"
#include "net/connections/NetworkStateMachine.h"
#include "net/sockets/SocketSet.h"
#include "server/ConnectionServer.h"
#include "server/Subscriptions.h"
#include "server/TarnAcceptor.h"

// All clients of one core. It passes on what they ask, and tells each of them what it wants to know. A client that
// fails, or does something wrong, costs the others nothing.
//
// A measurement run lasts from one initialisation of the core to the next, or until the core is disabled. Only clients
// that have its handle can command it: the one that started it with a document, and those that joined.
class ZTarnServer {
 public:
  explicit ZTarnServer(ZSocketSet& socketSet);
  ~ZTarnServer();
  ZTarnServer(const ZTarnServer&) = delete;
  ZTarnServer& operator=(const ZTarnServer&) = delete;

  // For the control device. The server runs from ConnectAll to DisconnectAll.
  void ConnectAll(ZPrivateControlLink& controlLink);
  void DisconnectAll();
  int HandleEvents();  // one pass, which never waits; whatever fails, everybody is served
  void ReplyToRequest(int clientId, std::uint16_t requestId, std::string errors);  // no errors: it succeeded
  int OnCoreStateChange();
  void OnEventNotification(const ZCoreEvent& event);
  void OnMeasurementRunStart();
  void OnMeasurementRunEnd();

  // For the feedback and the output device.
  int OnFeedbackMessage(int channel, const std::string& text);
  bool HasOutputSubscribers(int group) const { return !m_outputSubscriptions.GetClients(GetRun(), group).empty(); }
  void OnOutputChannelGroupCycleBlock(int group, std::span<std::byte> frame);
  std::uint16_t GetRun() const { return m_measurementHandle.value_or(Subscriptions::noRun); }

  // For the sessions.
  int CheckMeasurementHandle(std::uint16_t handle, int refused);
  int QueueAction(int clientId, std::uint16_t requestId, const ActionRequest& action);
  int EmitMessage(std::uint16_t handle, const std::string& text);
  int DoCoreDump(const std::string& name);
  int JoinMeasurementRun(int clientId, std::string& document);
  void SubscribeToNotifications(int clientId, bool on, std::uint16_t replayCount);
  int SubscribeToOutputChannelGroup(int clientId, int group, std::uint16_t format);  // format 0 ends it
  void SubscribeToFeedbackChannel(int clientId, int channel, bool on);

 private:
  using Connection = ZTarnConnectionServer::Connection;

  static constexpr auto never = std::numeric_limits<std::uint64_t>::max();

  struct Client {
    Client(int id, ZTarnServer& server, Connection command, Connection data)
        : session(id, server, std::move(command), std::move(data)) {}
    ZTarnConnectionServer session;
    std::uint64_t nextNotification = never;
    bool hasMeasurementHandle = false;
  };
  struct Initialisation {
    int clientId;
    std::uint16_t requestId;
    std::uint16_t handle;
    std::string document;
  };
  struct Reply {
    int clientId;
    std::uint16_t requestId;
    std::string errors;
  };
  struct Feedback {
    std::uint16_t run;
    int channel;
    std::string text;
  };

  void AddClient(Connection command, Connection data);
  void RemoveClients();
  Client* FindClient(int clientId);
  void Notify(Client& client);
  std::uint64_t GetNotificationsEnd() const { return m_firstNotification + m_notifications.size(); }
  int SendReply(const Reply& reply);
  void SendFeedback(const Feedback& feedback);
  int GrantMeasurementHandle(int clientId, std::uint16_t handle);

  ZSocketSet& m_socketSet;
  ZPrivateControlLink* m_controlLink = nullptr;
  std::unique_ptr<ZTarnAcceptor> m_acceptor;
  std::unique_ptr<ZZNetworkStateMachine> m_discovery;

  std::vector<std::unique_ptr<Client>> m_clients;
  int m_nextClientId = 0;
  std::vector<Reply> m_replies;      // for the next pass
  std::vector<Feedback> m_feedback;  // likewise

  // Past events as encoded frames, the oldest first. They are numbered, and m_firstNotification is the number of the
  // oldest.
  std::deque<std::vector<std::byte>> m_notifications;
  std::uint64_t m_firstNotification = 0;

  bool m_isRunStarted = false;
  std::optional<std::uint16_t> m_measurementHandle;  // of this run, if a client has started it
  std::string m_runDocument;
  std::uint16_t m_nextHandle = 0;
  std::deque<Initialisation> m_initialisations;  // not done yet
  Subscriptions m_outputSubscriptions, m_feedbackSubscriptions;
};
