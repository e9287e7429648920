/*
 * Opens TCP connections as client or server and moves bytes over them without treating "not now"
 * as an error. A client goes through BeginConnecting and FinishConnecting, which OpenClientSocket
 * joins into one call; a server listens first and then takes connections with AcceptConnection.
 * Send and Receive return wouldBlock when the socket cannot serve them at once. Receive empties
 * m_ahead, which ReadAhead fills, before it asks the operating system, so the bytes stay in order.
 */
#include "net/sockets/SocketTCP.h"

#include <algorithm>
#include <array>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/sockets/SocketTCPErrors.h"
#include "platform/network/Sockets.h"

namespace {

constexpr std::int32_t traceId = 42;
enum Trace { OpeningServerSocketAndConnect = 1, OpeningClientSocket, OpeningServerSocket };
constexpr TraceNames names[] = {{traceId,
                                 "ZSocketTCP",
                                 {{OpeningServerSocketAndConnect, "OpenServerSocketAndConnect()"},
                                  {OpeningClientSocket, "OpenClientSocket()"},
                                  {OpeningServerSocket, "OpenServerSocket()"}}}};

}  // namespace

extern const Catalogue socketTcpCatalogue{tcpError, names};

int ZSocketTCP::OpenClientSocket(const std::string& host, std::uint16_t port, std::int64_t timeout_ms) {
  if (const int failed = BeginConnecting(host, port)) return failed;
  bool isConnected = false;
  if (const int failed = FinishConnecting(timeout_ms, isConnected)) return failed;
  // FinishConnecting returns 0 for an expired time as well, so isConnected has to tell the two
  // apart.
  return isConnected ? 0 : Raise(tcpError.timedOut, this);
}

int ZSocketTCP::BeginConnecting(const std::string& host, std::uint16_t port) {
  LogTrace(traceId, OpeningClientSocket, this);
  if (GetHandle() >= 0) return Raise(tcpError.clientAlreadyOpen, this);
  platform::SocketAddress peer;
  if (!ToSocketAddress(host, port, peer)) return Fail(tcpError.openingClient);
  SetHandle(platform::OpenStreamSocket());
  // The operating system chooses the local port, and may take one at which a server on this host wants to listen. With
  // ReuseAddress the server can still open it.
  if (GetHandle() < 0 || platform::SetOption(GetHandle(), platform::SocketOption::ReuseAddress, 1) < 0) {
    return Fail(tcpError.openingClient);
  }
  if (SetNonBlocking()) return Push(tcpError.openingClient, this);
  // A non-blocking connect normally reports "would block" while the handshake is still running.
  // That is no failure here; FinishConnecting learns the outcome.
  const bool failed = platform::Connect(GetHandle(), peer) < 0 && !IsWouldBlock();
  return failed ? FailAndClose(tcpError.openingClient) : 0;
}

int ZSocketTCP::FinishConnecting(std::int64_t timeout_ms, bool& isConnected) {
  isConnected = false;
  const int answered = platform::WaitUntilWritable(GetHandle(), timeout_ms);
  // Still undecided: success with isConnected false, so the caller can ask again.
  if (answered == 0) return 0;
  // A socket also becomes writable when its connection attempt fails, so being writable proves
  // nothing until FinishConnect has given the result.
  if (answered < 0 || platform::FinishConnect(GetHandle()) < 0) return FailAndClose(tcpError.openingClient);
  isConnected = true;
  // Without keep-alive, a client that only receives could not tell a server that has lost its power from one that has
  // nothing to send.
  return SetBigReceiveBuffer() || SetKeepAlive() ? Push(tcpError.openingClient, this) : 0;
}

int ZSocketTCP::OpenServerSocket(std::uint16_t port, int backlog) {
  LogTrace(traceId, OpeningServerSocket, this);
  if (GetHandle() >= 0) return Raise(tcpError.serverAlreadyOpen, this);
  SetHandle(platform::OpenStreamSocket());
  // The chain stops at the first step that fails. ReuseAddress must come before Bind to have an
  // effect on it, and Listen needs the bound port.
  const bool listening = GetHandle() >= 0 &&
                         platform::SetOption(GetHandle(), platform::SocketOption::ReuseAddress, 1) == 0 &&
                         platform::Bind(GetHandle(), {{}, port}) == 0 && platform::Listen(GetHandle(), backlog) == 0;
  return listening ? 0 : FailAndClose(tcpError.openingServer);
}

int ZSocketTCP::OpenServerSocketAndConnect(std::uint16_t port, std::int64_t timeout_ms) {
  LogTrace(traceId, OpeningServerSocketAndConnect, this);
  if (OpenServerSocket(port, 1)) return Push(tcpError.awaitingClient, this);
  std::unique_ptr<ZSocketTCP> client;
  if (AcceptConnection(client, timeout_ms)) return Push(tcpError.awaitingClient, this);
  // The client gives up its handle before it is destroyed, and this object, which was listening
  // until now, carries on as the connection.
  return client ? SetHandle(client->ReleaseHandle()) : Raise(tcpError.noClient, this);
}

int ZSocketTCP::AcceptConnection(std::unique_ptr<ZSocketTCP>& client, std::int64_t timeout_ms) {
  // Reset at the start, so that a timeout or an error never leaves the caller with a former
  // connection.
  client.reset();
  const int waiting = platform::WaitUntilReadable(GetHandle(), timeout_ms);
  if (waiting < 0) return Fail(tcpError.accepting);
  if (waiting == 0) {
    SetQuiet();
    return 0;
  }
  const int handle = platform::Accept(GetHandle());
  // A peer may withdraw between the wait and the accept. Then nobody came, which is the same
  // result as a timeout: 0 and a null client.
  if (handle < 0) return IsWouldBlock() ? 0 : Fail(tcpError.accepting);
  auto accepted = std::make_unique<ZSocketTCP>();
  accepted->SetHandle(handle);
  // On failure the local pointer destroys the new socket, and client stays null.
  if (accepted->SetBigReceiveBuffer()) return Push(tcpError.accepting, this);
  client = std::move(accepted);
  return 0;
}

int ZSocketTCP::Send(std::span<const std::byte> data, std::size_t& sent) {
  const auto count = platform::Send(GetHandle(), data);
  // Set on failure too, so the caller can add it to a total without looking at the result first.
  sent = count > 0 ? static_cast<std::size_t>(count) : 0;
  if (count >= 0) return 0;
  return IsWouldBlock() ? wouldBlock : Fail(tcpError.sending);
}

int ZSocketTCP::Receive(std::span<std::byte> buffer, std::size_t& received) {
  if (HasReadAhead()) {
    const auto block = m_ahead.GetFirstBlock();
    // With a first block of 250 bytes and a buffer of 100, this call delivers 100 and leaves 150
    // for later calls.
    received = std::min(block.size(), buffer.size());
    std::copy_n(block.begin(), received, buffer.begin());
    m_ahead.Remove(received);
    return 0;
  }
  const auto count = platform::Receive(GetHandle(), buffer);
  received = count > 0 ? static_cast<std::size_t>(count) : 0;
  if (count >= 0) return 0;
  return IsWouldBlock() ? wouldBlock : Fail(tcpError.receiving);
}

// The end of the connection, or its failure, is left to Receive, which finds it again.
void ZSocketTCP::ReadAhead() {
  // 32 << 20 is 33554432 bytes. The size is checked before a read, so the last chunk may go beyond
  // it: from 33554431 bytes, a full chunk leads to 33619967.
  constexpr std::size_t mostAhead = 32 << 20;
  std::array<std::byte, 65536> chunk;
  while (m_ahead.GetSize() < mostAhead) {
    const auto count = platform::Receive(GetHandle(), chunk);
    if (count <= 0) return;
    m_ahead.Add(std::span(chunk).first(static_cast<std::size_t>(count)));
  }
}
