#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <string>

#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/Reactions.h"
#include "protocol/ClientMessages.h"
#include "server/PrivateControlLink.h"

class ZTarnServer;

// The session of one client. Its requests and everything that it is told travel over the command connection, cycles
// over the data connection. When one of them is lost the session is over: it sends nothing more, and the server drops
// it.
class ZTarnConnectionServer {
 public:
  using Connection = std::unique_ptr<ZNetObjectEthernetTCP>;

  ZTarnConnectionServer(int clientId, ZTarnServer& server, Connection command, Connection data);
  ~ZTarnConnectionServer();
  ZTarnConnectionServer(const ZTarnConnectionServer&) = delete;
  ZTarnConnectionServer& operator=(const ZTarnConnectionServer&) = delete;

  int GetClientId() const { return m_clientId; }
  bool IsConnected() const { return m_isConnected; }
  int HandleEvents();  // the requests that have arrived
  int ReactToEvent(const ZMessage& message);

  int SendStateChange(int coreState);
  int SendEventNotification(std::span<std::byte> frame);
  int SendFeedbackMessage(std::uint16_t measurementHandle, int channel, const std::string& text);
  int SendOutputChannelGroupCycleBlock(std::span<std::byte> frame);
  int GrantMeasurementHandle(std::uint16_t handle);
  int RevokeMeasurementHandle(std::uint16_t handle);
  int ReplyToRequest(std::uint16_t requestId, const std::string& errors);  // no errors: it succeeded

 private:
  int OnPing(const ZMessageTarnClient2TarnServer_ping& request);
  int OnDisconnect(const ZMessageTarnClient2TarnServer_disconnect& request);
  int OnAcknowledgment(const ZMessageTarnClient2TarnServer_acknowledgment&) { return 0; }
  int OnJoinMeasurementRun(const ZMessageTarnClient2TarnServer_joinMeasurementRun& request);
  int OnDumpLog(const ZMessageTarnClient2TarnServer_dumpLog& request);
  int OnRemoteUpdate(const ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate& request);
  int OnSubscribeToNotifications(const ZMessageTarnClient2TarnServer_subscribeToNotifications& request);
  int OnSubscribeToOutputChannelGroup(const ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup& request);
  int OnSubscribeToFeedbackChannel(const ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel& request);
  int OnControlMessage(const ZMessageTarnClient2TarnServer_controlMessage& request);
  template <class Request, ActionKind kind>
  int OnQueueAction(const Request& request);

  // A request that is answered as soon as it has been handled: it was accepted, or refused because of the errors, with
  // `refused` on top.
  template <auto handler, int refused = 0>
  static constexpr Reaction<ZTarnConnectionServer> Answered();
  int Answer(const ZMessage& request, int failed);

  int Queue(std::uint16_t requestId, const ActionRequest& action);
  int GenerateEvent(ZMessage&& message);
  int Send(ZMessage&& message, int code);
  int SendEncoded(ZNetObjectEthernet& connection, std::int16_t classId, std::span<std::byte> frame, int code);
  bool EndIfLost(const ZNetObject& connection, int failed);

  const int m_clientId;
  ZTarnServer& m_server;
  const Connection m_command, m_data;
  ZMessageEventHandler m_eventHandler;
  bool m_isConnected = true;
  int m_requests = 0;                                 // of this pass; a long document counts as many
  std::map<std::uint16_t, SharedText> m_resultTexts;  // by request id: documents that queued actions write
};
