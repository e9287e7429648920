#include "net/connections/DoubleConnectionAcceptor.h"

#include <algorithm>
#include <random>
#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/connections/HandshakeMessages.h"
#include "platform/network/Sockets.h"

namespace {

constexpr struct {
  ErrorRow going{142000, Cascade, "ZDoubleConnectionAcceptor::Go() Error  \n\t (ZDOUBLECONNECTIONACCEPTOR_GO)"};
  ErrorRow badHandshake{142001, Root,
                        "ZDoubleConnectionAcceptor::Go() Error  \n\t Violation of metaprotocol. "
                        "(ZDOUBLECONNECTIONACCEPTOR_GO_METAPROTOCOL)"};
  ErrorRow changingState{
      142002, Cascade, "ZDoubleConnectionAcceptor::ChangeState() Error  \n\t (ZDOUBLECONNECTIONACCEPTOR_CHANGESTATE)"};
  ErrorRow badTransition{142003, Root,
                         "ZDoubleConnectionAcceptor::ChangeState() Error  \n\t Bug. "
                         "(ZDOUBLECONNECTIONACCEPTOR_CHANGESTATE_BADTRANSITION)"};
  ErrorRow accepting{142004, Cascade,
                     "ZDoubleConnectionAcceptor::Accept(): Error \n \t (ZDOUBLECONNECTIONACCEPTOR_ACCEPT)"};
  ErrorRow openingPrimary{
      142005, Cascade,
      "ZDoubleConnectionAcceptor::OpenServerSockets() Error  \n\t Cannot open server socket for control connection. "
      "(ZDOUBLECONNECTIONACCEPTOR_OPENSERVERSOCKETS_CONTROL)"};
  ErrorRow openingSecondary{
      142006, Cascade,
      "ZDoubleConnectionAcceptor::OpenServerSockets() Error  \n\t Cannot open server socket for data connection. "
      "(ZDOUBLECONNECTIONACCEPTOR_OPENSERVERSOCKETS_DATA)"};
} error;

constexpr int traceId = 1420;
enum Trace {
  Starting = 3,
  Stopping,
  OpeningServerSockets,
  ClosingServerSockets,
  AcceptingPrimary = 8,
  AcceptingSecondary
};
using enum ZDoubleConnectionAcceptor::State;
constexpr TraceNames names[] = {{traceId,
                                 "ZDoubleConnectionAcceptor",
                                 {{Starting, "Start()"},
                                  {Stopping, "Stop()"},
                                  {OpeningServerSockets, "OpenServerSockets()"},
                                  {ClosingServerSockets, "CloseServerSockets()"},
                                  {AcceptingPrimary, "AcceptPrimary()"},
                                  {AcceptingSecondary, "AcceptSecondary()"}},
                                 {{IDLE, "IDLE"},
                                  {OPENING, "OPENING"},
                                  {LISTENINGPRIMARY, "LISTENINGPRIMARY"},
                                  {NEGOTIATINGPRIMARY, "NEGOTIATINGPRIMARY"},
                                  {LISTENINGSECONDARY, "LISTENINGSECONDARY"},
                                  {NEGOTIATINGSECONDARY, "NEGOTIATINGSECONDARY"}}}};

// Callers for whom the acceptor's list has no room wait in this queue of the operating system. If that were full too, a
// caller's next attempt would come only a second later.
constexpr int systemBacklog = 128;
constexpr std::size_t mostAdmitted = 128;
constexpr std::int64_t firstWord_ms = 250;  // a client speaks at once, but its machine may be busy

}  // namespace

extern const Catalogue doubleConnectionAcceptorCatalogue{error, names};

ZDoubleConnectionAcceptor::ZDoubleConnectionAcceptor(const DoubleConnectionOptions& options)
    : m_options(options),
      m_primary{AcceptingPrimary, options.primary},
      m_secondary{AcceptingSecondary, options.secondary} {
  m_secondary.options.noDelay = true;
  LogConstruction(traceId, this);
}

ZDoubleConnectionAcceptor::~ZDoubleConnectionAcceptor() {
  Stop();
  LogDestruction(traceId, this);
}

void ZDoubleConnectionAcceptor::Start() {
  LogTrace(traceId, Starting, this);
  if (m_state != IDLE) return;
  m_openRetry.Start();
  ChangeState(OPENING);
}

void ZDoubleConnectionAcceptor::Stop() {
  LogTrace(traceId, Stopping, this);
  CloseServerSockets();
  ChangeState(IDLE);
}

int ZDoubleConnectionAcceptor::Go() {
  if (m_state == IDLE) return 0;
  if (m_state == OPENING) return Open();
  int failed = NegotiateSecondary();
  if (!failed && m_state > OPENING) failed = NegotiatePrimary();
  if (m_state <= OPENING) return failed;  // closed meanwhile, by a failure or by the owner
  if (!m_admitted.empty()) {
    ChangeState(m_secondary.callers.empty() ? LISTENINGSECONDARY : NEGOTIATINGSECONDARY);
  } else {
    ChangeState(m_primary.callers.empty() ? LISTENINGPRIMARY : NEGOTIATINGPRIMARY);
  }
  return failed;
}

void ZDoubleConnectionAcceptor::ChangeState(State state) {
  if (std::exchange(m_state, state) != state) LogStateChange(traceId, state, this);
}

int ZDoubleConnectionAcceptor::Open() {
  if (m_openRetry.GetElapsedMilliseconds() <= m_options.openRetry_ms) return 0;
  m_openRetry.Start();
  if (OpenServerSockets()) return Push(error.changingState, this);
  ChangeState(LISTENINGPRIMARY);
  return 0;
}

int ZDoubleConnectionAcceptor::OpenServerSockets() {
  LogTrace(traceId, OpeningServerSockets, this);
  if (m_primary.socket.OpenServerSocket(m_primary.options.localPort, systemBacklog))
    return Push(error.openingPrimary, this);
  if (!m_secondary.socket.OpenServerSocket(m_secondary.options.localPort, systemBacklog)) return 0;
  m_primary.socket.Close();
  return Push(error.openingSecondary, this);
}

void ZDoubleConnectionAcceptor::CloseServerSockets() {
  LogTrace(traceId, ClosingServerSockets, this);
  for (Port* port : {&m_primary, &m_secondary}) {
    port->socket.Close();
    port->callers.clear();
  }
  m_admitted.clear();
}

// Where the list is full, a newcomer takes the place of the caller who has been silent for the longest time.
int ZDoubleConnectionAcceptor::Accept(Port& port) {
  if (port.socket.IsQuiet()) return 0;
  const auto isSilent = [](const Caller& caller) {
    bool hasSpoken = false;
    return caller.since.GetElapsedMilliseconds() > firstWord_ms &&
           (caller.connection->WaitForIncomingData(0, hasSpoken) || !hasSpoken);
  };
  for (int waiting = 0; waiting <= m_options.backlog; ++waiting) {
    const bool isFull = std::ssize(port.callers) > m_options.backlog;
    const auto silent = isFull ? std::ranges::find_if(port.callers, isSilent) : port.callers.end();
    if (isFull && silent == port.callers.end()) break;
    std::unique_ptr<ZSocketTCP> socket;
    if (port.socket.AcceptConnection(socket, 0)) return Push(error.accepting, this);
    if (!socket) break;
    LogTrace(traceId, port.tracePoint, this);
    if (isFull) port.callers.erase(silent);
    port.callers.push_back({std::make_unique<ZNetObjectEthernetTCP>(std::move(socket), port.options)});
  }
  return 0;
}

int ZDoubleConnectionAcceptor::OnPortFailure() {
  CloseServerSockets();  // to be opened again one period later
  m_openRetry.Start();
  ChangeState(OPENING);
  return Push(error.going, this);
}

// Receives the first message of one of the callers, who then leaves the list. A caller who fails, or has been silent
// for too long, is disconnected.
int ZDoubleConnectionAcceptor::Hear(Port& port, Caller& speaker, std::unique_ptr<ZMessage>& message) {
  if (Accept(port)) return OnPortFailure();
  for (auto caller = port.callers.begin(); caller != port.callers.end(); ++caller) {
    const int failed = caller->connection->Receive(message);
    if (!failed && !message && caller->since.GetElapsedMilliseconds() <= m_options.negotiation_ms) continue;
    speaker = std::move(*caller);
    port.callers.erase(caller);
    return failed ? Push(error.going, this) : 0;
  }
  return 0;
}

int ZDoubleConnectionAcceptor::NegotiatePrimary() {
  Caller client;
  std::unique_ptr<ZMessage> message;
  if (const int failed = Hear(m_primary, client, message)) return failed;
  if (!message) return 0;
  const auto* manifest = dynamic_cast<const ZMessageConnector2Acceptor_manifest*>(message.get());
  if (!manifest) return Raise(error.badHandshake, this);

  ZMessageAcceptor2Connector_accept accept(manifest->GetSequenceNumber());
  const int refused =
      CheckAcceptable(manifest->admissionValue, manifest->identity, manifest->description, accept.reason);
  if (refused && GetErrorHandler().IsEmpty()) Raise(refused, this);  // an empty text would mean: accepted
  if (refused) accept.error = GetErrorHandler().GetErrorString();
  accept.token = NextToken();
  if (client.connection->Send(accept)) return Push(error.going, this);
  if (refused) return 0;
  if (m_admitted.size() >= mostAdmitted) GiveUpOne();
  m_admitted.push_back({std::move(client.connection), manifest->description, m_token});
  return 0;
}

// One who has closed his connection, or else the oldest. Nobody leaves before his place is needed: he may only have
// ended his side of the connection, or his token may still be on its way.
void ZDoubleConnectionAcceptor::GiveUpOne() {
  const auto gone = std::ranges::find_if(m_admitted, [](const Admitted& client) {
    return platform::HasPeerClosed(client.primary->GetSocket()->GetHandle());
  });
  m_admitted.erase(gone == m_admitted.end() ? m_admitted.begin() : gone);
}

// Random, and different from the tokens of all clients that are still expected: the late second connection of one
// client must not be taken for that of another.
std::uint16_t ZDoubleConnectionAcceptor::NextToken() {
  do {
    m_token += static_cast<std::uint16_t>(1 + std::random_device()() % 0xFFFF);
  } while (std::ranges::find(m_admitted, m_token, &Admitted::token) != m_admitted.end());
  return m_token;
}

int ZDoubleConnectionAcceptor::NegotiateSecondary() {
  if (m_admitted.empty()) {  // nobody is expected: callers are sent away, or the next client would wait behind them
    if (Accept(m_secondary)) return OnPortFailure();
    m_secondary.callers.clear();
    return 0;
  }
  Caller caller;
  std::unique_ptr<ZMessage> message;
  if (const int failed = Hear(m_secondary, caller, message)) return failed;
  if (!message) {
    std::erase_if(m_admitted, [&](const Admitted& client) {
      return client.since.GetElapsedMilliseconds() > m_options.negotiation_ms;
    });
    return 0;
  }
  const auto* token = dynamic_cast<const ZMessageConnector2Acceptor_token*>(message.get());
  if (!token) return Raise(error.badHandshake, this);
  const auto found = std::ranges::find(m_admitted, token->value, &Admitted::token);
  if (found == m_admitted.end()) return 0;

  Admitted client = std::move(*found);
  m_admitted.erase(found);
  const int refused =
      TransferDoubleConnection(client.description, std::move(client.primary), std::move(caller.connection));
  if (refused) Dismiss(refused, this);
  return 0;
}
