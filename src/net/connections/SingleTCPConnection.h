#pragma once

#include <memory>
#include <string>

#include "foundation/Stopwatch.h"
#include "net/NetObjectRaw.h"

class ZSingleTCPConnectionReceivedMessageHandler {
 public:
  virtual ~ZSingleTCPConnectionReceivedMessageHandler() = default;
  virtual int OnRawMessageReceived(const std::string& text) = 0;
  virtual void OnClientConnected() {}
  virtual void OnDisconnect(int code) = 0;  // the client is gone, because of this failure
};

// Plain text over a port that serves one client at a time: while he is there nobody else can connect, and when he is
// gone the next one may come. His owner hears of that from the handler; it is no failure.
class ZSingleTCPConnection {
 public:
  enum State : std::int32_t { IDLE, LISTENING, CONNECTED };

  ZSingleTCPConnection();
  ~ZSingleTCPConnection();
  ZSingleTCPConnection(const ZSingleTCPConnection&) = delete;
  ZSingleTCPConnection& operator=(const ZSingleTCPConnection&) = delete;

  // Listens at the options' localPort from now on. The handler is not owned.
  int Activate(const NetObjectOptions& options, const MessageEnd& end,
               ZSingleTCPConnectionReceivedMessageHandler& handler);
  int HandleEvents();                                          // one step, with at most one message
  int SendRaw(const std::string& text, std::uint16_t number);  // nothing happens while nobody is connected
  State GetState() const { return m_state; }

 private:
  int OpenServerSocket();
  int AcceptWaitingClient();
  int OnFailure(int code, int pushed);
  void ChangeState(State state);

  NetObjectOptions m_options;
  MessageEnd m_end;
  ZSingleTCPConnectionReceivedMessageHandler* m_handler = nullptr;

  State m_state = IDLE;
  ZSocketTCP m_server;
  std::unique_ptr<ZNetObjectRawTCP> m_client;
  ZStopwatch m_sinceOpened;
};
