#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/TarnConnector.h"
#include "client/TarnDispatcher.h"
#include "net/MessageEventHandler.h"

// The way to the server: connects, sends requests and waits for their answers, and hands on all that arrives. Requests
// and what the server says travel over the command connection, cycles over the data connection.
class ZTarnConnectionClient : private ZTarnConnectorClient {
 public:
  enum State : std::int32_t { IDLE, CONNECTING, CONNECTED };

  ZTarnConnectionClient(TarnDispatcher& dispatcher, const ZTarnClientInfo& clientInfo, std::int64_t eventTimeBudget_ms);
  ~ZTarnConnectionClient() override;

  int ConnectToServer(const TarnServerChoice& choice, std::string* serverAddress);
  int DisconnectFromServer();
  int VerifyConnection();
  int HandleEvents();
  bool IsDisconnected() const { return !m_connections || m_connections->IsLost(); }
  State GetState() const { return m_state; }

  int Request(ZMessage& request, int code);  // waits for the answer; the code goes on top of a failure
  int DumpCoreLogs(const std::string& fileName);

 private:
  using Connection = ZDoubleConnectionConnector::Connection;

  // There are connections while the client is CONNECTED. Whoever handles their messages holds them as well: a handler
  // may end the connection, or even begin another one, while their messages are still being handled further up on the
  // stack.
  struct Connections {
    Connections(ZTarnConnectionClient& owner, Connection command, Connection data);
    ~Connections();
    bool AreCurrent() const { return client.m_connections.get() == this; }
    bool IsLost() const { return command->IsConnectionLost() || data->IsConnectionLost(); }
    int ReactToEvent(const ZMessage& message);

    ZTarnConnectionClient& client;
    const Connection command, data;
    ZMessageEventHandler eventHandler;
  };

  bool IsSuitable(const std::string& serverAddress) override;
  int OnConnectionEstablished(const std::string& serverAddress, Connection command, Connection data) override;
  void ChangeState(State state);

  int ReactToAllPendingEvents(Connections& from);
  int ReactToCycles(Connections& from);
  int GenerateEvent(ZMessage& message);

  TarnDispatcher& m_dispatcher;
  const std::int64_t m_eventTimeBudget_ms;  // 0 stands for a second
  State m_state = IDLE;
  int m_handleEventsDepth = 0;
  TarnServerChoice m_choice;
  std::string m_serverAddress;
  std::shared_ptr<Connections> m_connections;
  ZTarnConnector m_connector;
};
