/*
 * Serves one TCP client at a time with plain text. Activate opens the port; after that
 * HandleEvents must be called again and again, as it accepts the client, sends what is unsent and
 * passes received texts to the handler. The server socket is closed while a client is connected,
 * and OnFailure opens it again when he is lost. HandleEvents and SendRaw go by m_state and use
 * m_client without a check when it is CONNECTED.
 */
#include "net/SingleTCPConnection.h"

#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr ErrorRow errors[] = {
    {144300, Cascade, "ZSingleTCPConnection::Activate() Error \n\t (ZSINGLETCPCONNECTION_ACTIVATE)"},
    {144301, Cascade, "ZSingleTCPConnection::HandleEvents() Error \n\t (ZSINGLETCPCONNECTION_HANDLEEVENTS)"},
    {144302, Cascade, "ZSingleTCPConnection::ChangeState() Error \n\t (ZSINGLETCPCONNECTION_CHANGESTATE)"},
    {144303, Cascade,
     "ZSingleTCPConnection::AcceptWaitingClient() Error \n\t (ZSINGLETCPCONNECTION_ACCEPTWAITINGCLIENT)"},
    {144304, Cascade, "ZSingleTCPConnection::SendRaw() Error \n\t (ZSINGLETCPCONNECTION_SENDRAW)"},
    {144305, Root,
     "ZSingleTCPConnection::ChangeState() Error \n\t State transition not allowed. "
     "(ZSINGLETCPCONNECTION_CHANGESTATE_ILLEGAL)"},
    {144306, Cascade,
     "ZSingleTCPConnection::OpenServerSocket() Error \n\t Cannot open server socket. "
     "(ZSINGLETCPCONNECTION_OPENSERVERSOCKET_NOK)"},
    {144307, Root,
     "ZSingleTCPConnection::VerifyClientConnection() Error \n\t Client connection not OK. "
     "(ZSINGLETCPCONNECTION_VERIFYCLIENTCONNECTION_NOK)"},
    {144308, Root, "ZSingleTCPConnection::VerifyConnections() Error \n\t (ZSINGLETCPCONNECTION_VERIFYCONNECTIONS)"},
    {144309, Root,
     "ZSingleTCPConnection::HandleEvents() Error \n\t Invalid message received. "
     "(ZSINGLETCPCONNECTION_HANDLEEVENTS_INVALIDMESSAGE)"},
    {144310, Root,
     "ZSingleTCPConnection::Activate() Error \n\t Incorrect termination specification. Messages must be terminated by "
     "terminator characters or must have a fixed length. (ZSINGLETCPCONNECTION_ACTIVATE_UNTERMINATED)"},
    {144312, Root,
     "ZSingleTCPConnection::Activate() Error \n\t A client is already connected. "
     "(ZSINGLETCPCONNECTION_ACCEPTWAITINGCLIENT_ALREADYCONNECTED)"}};

constexpr int traceId = 1443;
constexpr TraceNames names[] = {
    {traceId, "ZSingleTCPConnection", {{1, "SendRaw()"}}, {{0, "IDLE"}, {1, "LISTENING"}, {2, "CONNECTED"}}}};

constexpr std::int64_t reopen_ms = 2875;
constexpr std::size_t mostUnsent = 16 << 20;  // texts wait for a client who reads late, and keep nobody else waiting

}  // namespace

extern const Catalogue singleTcpConnectionCatalogue{errors, names};

ZSingleTCPConnection::ZSingleTCPConnection() { LogConstruction(traceId, this); }
ZSingleTCPConnection::~ZSingleTCPConnection() { LogDestruction(traceId, this); }

int ZSingleTCPConnection::Activate(const NetObjectOptions& options, const MessageEnd& end,
                                   ZSingleTCPConnectionReceivedMessageHandler& handler) {
  // With neither of them FindEnd would never report an end, and the ring would fill up until the
  // connection is closed.
  if (end.terminators.empty() && end.fixedLength == 0) return Raise(144310, this);
  m_options = options;
  m_options.noDelay = true;
  m_options.mostUnsent = mostUnsent;
  m_end = end;
  // Only the address is kept, so the handler must live as long as events are handled.
  m_handler = &handler;

  m_client.reset();
  if (OpenServerSocket()) {
    // HandleEvents does nothing in IDLE, so the port is not tried again until the next Activate.
    ChangeState(IDLE);
    Push(144302, this);
    return Push(144300, this);
  }
  ChangeState(LISTENING);
  return 0;
}

int ZSingleTCPConnection::OpenServerSocket() {
  // Started even if opening then fails, which spaces out the attempts made by HandleEvents.
  m_sinceOpened.Start();
  m_server.Close();
  return m_server.OpenServerSocket(m_options.localPort, 1) ? Push(144306, this) : 0;
}

void ZSingleTCPConnection::ChangeState(State state) {
  if (std::exchange(m_state, state) != state) LogStateChange(traceId, state, this);
}

int ZSingleTCPConnection::HandleEvents() {
  if (m_state == LISTENING) {
    // The port may be taken by somebody else while a client is connected and nobody listens: it is asked for until it
    // is free again.
    const bool failed = m_server.GetHandle() < 0 || AcceptWaitingClient();
    // At 2875 ms since the last attempt it still waits, at 2876 it tries again.
    if (failed && m_sinceOpened.GetElapsedMilliseconds() > reopen_ms) {
      if (const int code = OpenServerSocket()) Dismiss(code, this);
    }
  } else if (m_state == CONNECTED) {
    // OnFailure may have removed m_client, so nothing here may touch it afterwards.
    if (const int failed = m_client->SendUnsent()) return OnFailure(failed, 144301);
    std::unique_ptr<ZMessage> message;
    if (const int failed = m_client->Receive(message)) return OnFailure(failed, 144301);
    // The cast holds because ZNetObjectRawTCP::Receive makes nothing but ZMessageRaw. One call
    // handles at most one message, and a failure of the handler is reported without dropping the
    // client.
    if (message && m_handler->OnRawMessageReceived(static_cast<const ZMessageRaw&>(*message).text)) {
      return Push(144301, this);
    }
  }
  return 0;
}

int ZSingleTCPConnection::AcceptWaitingClient() {
  std::unique_ptr<ZSocketTCP> socket;
  if (m_server.AcceptConnection(socket, 0)) return Push(144303, this);
  // No failure and no socket: nobody is waiting.
  if (!socket) return 0;
  // He may never say that he leaves, his cable pulled or his power off, and would keep everybody else out for ever.
  if (socket->SetKeepAlive()) return Push(144303, this);
  auto client = std::make_unique<ZNetObjectRawTCP>(std::move(socket), m_end, m_options);
  if (!client->IsOpen()) return Push(144303, this);
  // Closed only once the client is ready, so one who fails earlier leaves the port open for the
  // next. m_client and the state are set before OnClientConnected, so the handler can call SendRaw
  // at once.
  m_server.Close();
  m_client = std::move(client);
  ChangeState(CONNECTED);
  m_handler->OnClientConnected();
  return 0;
}

int ZSingleTCPConnection::SendRaw(const std::string& text, std::uint16_t number) {
  LogTrace(traceId, 1, this, number);
  // Without a client the text is dropped, and that counts as success.
  if (m_state != CONNECTED) return 0;
  ZMessageRaw message(text, number);
  const int failed = m_client->Send(message);
  return failed ? OnFailure(failed, 144304) : 0;
}

// A lost client makes room for the next one.
int ZSingleTCPConnection::OnFailure(int code, int pushed) {
  if (!m_client->IsConnectionLost()) return Push(pushed, this);
  // Client and state change before the handler is told, so a SendRaw from within OnDisconnect
  // drops its text and does not reach for a client that is gone.
  m_client.reset();
  ChangeState(LISTENING);
  m_handler->OnDisconnect(code);
  // A port that cannot be had now is asked for again by HandleEvents, so the error is dismissed.
  // The caller gets 0, as the handler already knows of the loss.
  if (const int taken = OpenServerSocket()) Dismiss(taken, this);
  return 0;
}
