/*
 * Opens TCP connections from either end and moves bytes over them. A client connects without
 * blocking and waits up to its timeout; a server binds, listens and hands out each accepted peer
 * as a new ZSocketTCP, or takes over the peer's handle itself in OpenServerSocketAndConnect. Send
 * and Receive keep wouldBlock apart from real errors, which go through Fail.
 */
#include "net/SocketTCP.h"

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "foundation/Stopwatch.h"
#include "platform/Sockets.h"

namespace {

constexpr ErrorRow errors[] = {
    {4200, Cascade, "ZSocketTCP::OpenServerSocketAndConnect() Error  \n\t (ZSOCKETTCP_OPENSERVERSOCKETANDCONNECT)"},
    {4201, Root,
     "ZSocketTCP::OpenServerSocketAndConnect() Error  \n\t Timeout waiting for client to connect. "
     "(ZSOCKETTCP_OPENSERVERSOCKETANDCONNECT_TIMEOUT)"},
    {4202, Cascade, "ZSocketTCP::OpenClientSocket() Error  \n\t (ZSOCKETTCP_OPENCLIENTSOCKET)"},
    {4203, Root,
     "ZSocketTCP::OpenClientSocket() Error  \n\t Socket is already open. (ZSOCKETTCP_OPENCLIENTSOCKET_ALREADYOPEN)"},
    {4204, Cascade, "ZSocketTCP::OpenServerSocket() Error  \n\t (ZSOCKETTCP_OPENSERVERSOCKET)"},
    {4205, Root,
     "ZSocketTCP::OpenServerSocket() Error  \n\t Socket is already open. (ZSOCKETTCP_OPENSERVERSOCKET_ALREADYOPEN)"},
    {4206, Cascade, "ZSocketTCP::AcceptConnection() Error  \n\t (ZSOCKETTCP_ACCEPTCONNECTION)"},
    {4207, Cascade, "ZSocketTCP::Send() Error  \n\t (ZSOCKETTCP_SEND)"},
    {4208, Cascade, "ZSocketTCP::Receive() Error  \n\t (ZSOCKETTCP_RECEIVE)"},
    {4209, Cascade, "ZSocketTCP::WaitForIncomingData() Error  \n\t (ZSOCKETTCP_WAITFORINCOMINGDATA)"},
    {4210, Root,
     "ZSocketTCP::OpenClientSocket() Error  \n\t Failed to connect before timeout. "
     "(ZSOCKETTCP_OPENCLIENTSOCKET_TIMEOUT)"}};

constexpr std::int32_t traceId = 42;
enum Method { OpeningServerSocketAndConnect = 1, OpeningClientSocket, OpeningServerSocket };
constexpr TraceNames names[] = {
    {traceId,
     "ZSocketTCP",
     {{1, "OpenServerSocketAndConnect()"}, {2, "OpenClientSocket()"}, {3, "OpenServerSocket()"}}}};

}  // namespace

extern const Catalogue socketTcpCatalogue{errors, names};

// Raises 4203 while a handle is held, so an open socket must be closed before another attempt.
// Success leaves the socket non-blocking.
int ZSocketTCP::OpenClientSocket(const std::string& host, std::uint16_t port, std::int64_t timeout_ms) {
  LogTrace(traceId, OpeningClientSocket, this);
  if (GetHandle() >= 0) return Raise(4203, this);
  const ZStopwatch watch;
  platform::SocketAddress peer;
  if (!ToSocketAddress(host, port, peer)) return Fail(4202);
  SetHandle(platform::OpenStreamSocket());
  // The system chooses the local port, maybe that of a server on this host, which can then still be opened.
  if (GetHandle() < 0 || platform::SetOption(GetHandle(), platform::SocketOption::ReuseAddress, 1) < 0) {
    return Fail(4202);
  }
  if (SetNonBlocking()) return Push(4202, this);
  // In progress and refused both go on: the first is normal for a non-blocking connect, the second
  // ends in the timeout result below.
  if (platform::Connect(GetHandle(), peer) < 0 && !IsWouldBlock() && !IsRefused()) return Fail(4202);

  if (platform::WaitUntilWritable(GetHandle(), timeout_ms) < 0) return Fail(4202);
  // A socket also turns writable when its connect has failed, so the wait alone proves nothing.
  if (platform::IsConnected(GetHandle())) {
    if (!platform::IsConnectedToItself(GetHandle())) {
      // Who only listens would otherwise take a server that has lost its power for one that has nothing to say.
      return SetBigReceiveBuffer() || SetKeepAlive() ? Push(4202, this) : 0;
    }
    Close();  // who tries again and again on this host can end up there
  }
  // A refusal comes back at once. Sleeping out the rest, about 497 of 500 ms after 3 have passed,
  // keeps a retrying caller from spinning.
  SleepMilliseconds(timeout_ms - watch.GetElapsedMilliseconds());
  return Raise(4210, this);
}

int ZSocketTCP::OpenServerSocket(std::uint16_t port, int backlog) {
  LogTrace(traceId, OpeningServerSocket, this);
  if (GetHandle() >= 0) return Raise(4205, this);
  SetHandle(platform::OpenStreamSocket());
  // The chain stops at the first failing step, so errno still belongs to that step when
  // FailAndClose reads it.
  const bool listening = GetHandle() >= 0 &&
                         platform::SetOption(GetHandle(), platform::SocketOption::ReuseAddress, 1) == 0 &&
                         platform::Bind(GetHandle(), {{}, port}) == 0 && platform::Listen(GetHandle(), backlog) == 0;
  return listening ? 0 : FailAndClose(4204);
}

int ZSocketTCP::OpenServerSocketAndConnect(std::uint16_t port, std::int64_t timeout_ms) {
  LogTrace(traceId, OpeningServerSocketAndConnect, this);
  if (OpenServerSocket(port, 1)) return Push(4200, this);
  std::unique_ptr<ZSocketTCP> client;
  if (AcceptConnection(client, timeout_ms)) return Push(4200, this);
  // ReleaseHandle empties client before SetHandle closes the listening socket and stores the
  // peer's handle, so client's destructor has nothing left to close.
  return client ? SetHandle(client->ReleaseHandle()) : Raise(4201, this);
}

// Returns 0 with client empty when nobody came in time, so callers must test client as well. A
// client passed in is destroyed first.
int ZSocketTCP::AcceptConnection(std::unique_ptr<ZSocketTCP>& client, std::int64_t timeout_ms) {
  client.reset();
  const int waiting = platform::WaitUntilReadable(GetHandle(), timeout_ms);
  if (waiting < 0) return Fail(4206);
  if (waiting == 0) return 0;
  const int handle = platform::Accept(GetHandle());
  if (handle < 0) return IsWouldBlock() ? 0 : Fail(4206);
  auto accepted = std::make_unique<ZSocketTCP>();
  accepted->SetHandle(handle);
  // On failure accepted goes out of scope here and closes the new connection.
  if (accepted->SetBigReceiveBuffer()) return Push(4206, this);
  client = std::move(accepted);
  return 0;
}

// May take fewer bytes than offered: 0 with sent 600 of 1000 leaves the last 400 to the caller.
int ZSocketTCP::Send(std::span<const std::byte> data, std::size_t& sent) {
  const auto count = platform::Send(GetHandle(), data);
  sent = count > 0 ? static_cast<std::size_t>(count) : 0;
  if (count >= 0) return 0;
  return IsWouldBlock() ? wouldBlock : Fail(4207);
}

// Result 0 with received 0 is how a stream shows that the peer has closed, provided buffer is not
// empty; having no data yet gives wouldBlock.
int ZSocketTCP::Receive(std::span<std::byte> buffer, std::size_t& received) {
  const auto count = platform::Receive(GetHandle(), buffer);
  received = count > 0 ? static_cast<std::size_t>(count) : 0;
  if (count >= 0) return 0;
  return IsWouldBlock() ? wouldBlock : Fail(4208);
}
