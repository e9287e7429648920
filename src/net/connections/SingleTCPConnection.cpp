#include "net/connections/SingleTCPConnection.h"

#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow activating{144300, Cascade, "ZSingleTCPConnection::Activate() Error \n\t (ZSINGLETCPCONNECTION_ACTIVATE)"};
  ErrorRow handlingEvents{144301, Cascade,
                          "ZSingleTCPConnection::HandleEvents() Error \n\t (ZSINGLETCPCONNECTION_HANDLEEVENTS)"};
  ErrorRow changingState{144302, Cascade,
                         "ZSingleTCPConnection::ChangeState() Error \n\t (ZSINGLETCPCONNECTION_CHANGESTATE)"};
  ErrorRow accepting{
      144303, Cascade,
      "ZSingleTCPConnection::AcceptWaitingClient() Error \n\t (ZSINGLETCPCONNECTION_ACCEPTWAITINGCLIENT)"};
  ErrorRow sending{144304, Cascade, "ZSingleTCPConnection::SendRaw() Error \n\t (ZSINGLETCPCONNECTION_SENDRAW)"};
  ErrorRow illegalTransition{144305, Root,
                             "ZSingleTCPConnection::ChangeState() Error \n\t State transition not allowed. "
                             "(ZSINGLETCPCONNECTION_CHANGESTATE_ILLEGAL)"};
  ErrorRow openingServer{144306, Cascade,
                         "ZSingleTCPConnection::OpenServerSocket() Error \n\t Cannot open server socket. "
                         "(ZSINGLETCPCONNECTION_OPENSERVERSOCKET_NOK)"};
  ErrorRow clientLost{144307, Root,
                      "ZSingleTCPConnection::VerifyClientConnection() Error \n\t Client connection not OK. "
                      "(ZSINGLETCPCONNECTION_VERIFYCLIENTCONNECTION_NOK)"};
  ErrorRow connectionsLost{
      144308, Root, "ZSingleTCPConnection::VerifyConnections() Error \n\t (ZSINGLETCPCONNECTION_VERIFYCONNECTIONS)"};
  ErrorRow invalidMessage{144309, Root,
                          "ZSingleTCPConnection::HandleEvents() Error \n\t Invalid message received. "
                          "(ZSINGLETCPCONNECTION_HANDLEEVENTS_INVALIDMESSAGE)"};
  ErrorRow unterminated{
      144310, Root,
      "ZSingleTCPConnection::Activate() Error \n\t Incorrect termination specification. Messages must be terminated by "
      "terminator characters or must have a fixed length. (ZSINGLETCPCONNECTION_ACTIVATE_UNTERMINATED)"};
  ErrorRow alreadyConnected{144312, Root,
                            "ZSingleTCPConnection::Activate() Error \n\t A client is already connected. "
                            "(ZSINGLETCPCONNECTION_ACCEPTWAITINGCLIENT_ALREADYCONNECTED)"};
} error;

constexpr int traceId = 1443;
enum Trace { SendingRaw = 1 };
using enum ZSingleTCPConnection::State;
constexpr TraceNames names[] = {{traceId,
                                 "ZSingleTCPConnection",
                                 {{SendingRaw, "SendRaw()"}},
                                 {{IDLE, "IDLE"}, {LISTENING, "LISTENING"}, {CONNECTED, "CONNECTED"}}}};

constexpr std::int64_t reopen_ms = 2875;
constexpr std::size_t mostUnsent = 16 << 20;  // bytes kept for a client who reads late: Send never waits for him

}  // namespace

extern const Catalogue singleTcpConnectionCatalogue{error, names};

ZSingleTCPConnection::ZSingleTCPConnection() { LogConstruction(traceId, this); }
ZSingleTCPConnection::~ZSingleTCPConnection() { LogDestruction(traceId, this); }

int ZSingleTCPConnection::Activate(const NetObjectOptions& options, const MessageEnd& end,
                                   ZSingleTCPConnectionReceivedMessageHandler& handler) {
  if (end.terminators.empty() && end.fixedLength == 0) return Raise(error.unterminated, this);
  m_options = options;
  m_options.noDelay = true;
  m_options.mostUnsent = mostUnsent;
  m_end = end;
  m_handler = &handler;

  m_client.reset();
  if (OpenServerSocket()) {
    ChangeState(IDLE);
    Push(error.changingState, this);
    return Push(error.activating, this);
  }
  ChangeState(LISTENING);
  return 0;
}

int ZSingleTCPConnection::OpenServerSocket() {
  m_sinceOpened.Start();
  m_server.Close();
  return m_server.OpenServerSocket(m_options.localPort, 1) ? Push(error.openingServer, this) : 0;
}

void ZSingleTCPConnection::ChangeState(State state) {
  if (std::exchange(m_state, state) != state) LogStateChange(traceId, state, this);
}

int ZSingleTCPConnection::HandleEvents() {
  if (m_state == LISTENING) {
    // While a client is connected this port is closed, and another program may take it. Opening it is then tried again
    // until it is free.
    const bool failed = m_server.GetHandle() < 0 || AcceptWaitingClient();
    if (failed && m_sinceOpened.GetElapsedMilliseconds() > reopen_ms) {
      if (const int code = OpenServerSocket()) Dismiss(code, this);
    }
  } else if (m_state == CONNECTED) {
    if (const int failed = m_client->SendUnsent()) return OnFailure(failed, error.handlingEvents);
    std::unique_ptr<ZMessage> message;
    if (const int failed = m_client->Receive(message)) return OnFailure(failed, error.handlingEvents);
    if (message && m_handler->OnRawMessageReceived(static_cast<const ZMessageRaw&>(*message).text)) {
      return Push(error.handlingEvents, this);
    }
  }
  return 0;
}

int ZSingleTCPConnection::AcceptWaitingClient() {
  if (m_server.IsQuiet()) return 0;
  std::unique_ptr<ZSocketTCP> socket;
  if (m_server.AcceptConnection(socket, 0)) return Push(error.accepting, this);
  if (!socket) return 0;
  // A client whose cable is pulled or whose power fails never closes his connection. Without keep-alive he would keep
  // everybody else out for ever.
  if (socket->SetKeepAlive()) return Push(error.accepting, this);
  auto client = std::make_unique<ZNetObjectRawTCP>(std::move(socket), m_end, m_options);
  if (!client->IsOpen()) return Push(error.accepting, this);
  m_server.Close();
  m_client = std::move(client);
  ChangeState(CONNECTED);
  m_handler->OnClientConnected();
  return 0;
}

int ZSingleTCPConnection::SendRaw(const std::string& text, std::uint16_t number) {
  LogTrace(traceId, SendingRaw, this, number);
  if (m_state != CONNECTED) return 0;
  ZMessageRaw message(text, number);
  const int failed = m_client->Send(message);
  return failed ? OnFailure(failed, error.sending) : 0;
}

// A lost client makes room for the next one.
int ZSingleTCPConnection::OnFailure(int code, int pushed) {
  if (!m_client->IsConnectionLost()) return Push(pushed, this);
  m_client.reset();
  ChangeState(LISTENING);
  m_handler->OnDisconnect(code);
  if (const int taken = OpenServerSocket()) Dismiss(taken, this);
  return 0;
}
