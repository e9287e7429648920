/*
 * Wraps the platform's sockets in the calling conventions of the older programs. The platform
 * reports failure with a negative result and leaves the reason in errno; FailAndClose and
 * CountOrFailure turn that into a recorded error text and the 0 or -1 that callers expect. The
 * openers chain their steps with || so that the first failure skips the rest and reaches
 * FailAndClose with errno still intact. Whoever receives a handle other than 0 owns it and gives
 * it back through ZCloseSocket.
 */
#include "legacy/SocketFunctions.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>

#include "legacy/SocketErrorTexts.h"
#include "net/sockets/Socket.h"
#include "platform/network/HostNames.h"

namespace legacy {
namespace {

using platform::SocketOption;

constexpr int streamReceiveBuffer = 131070;

// The error is recorded before the socket is closed, because closing may overwrite errno. A
// negative handle comes from an open that failed, so there is nothing to close. The 0 returned
// serves both as "no socket" and as "failed".
SocketHandle FailAndClose(SocketHandle socket) {
  ZSocketErrorText();
  if (socket > 0) platform::CloseSocket(socket);
  return 0;
}

int CountOrFailure(std::int64_t result) {
  if (result < 0) ZSocketErrorText();
  return result < 0 ? -1 : static_cast<int>(result);
}

// Names are not looked up.
bool ToAddress(const std::string& text, std::uint16_t port, platform::SocketAddress& address) {
  address.port = port;
  if (platform::ReadHostAddress(text, address.host)) return true;
  // Set by hand, since a text that cannot be read as an address is no failure of the system. The
  // caller's usual path then records it as 10049.
  errno = EADDRNOTAVAIL;
  return false;
}

SocketHandle WithBigBuffer(SocketHandle socket, const char* opener) {
  // Accepts the negative result of a failed open or accept too, so callers pass theirs on
  // unchecked.
  if (socket < 0 || platform::SetOption(socket, SocketOption::ReceiveBuffer, streamReceiveBuffer) < 0)
    return FailAndClose(socket);
  if (printsReceiveBufferSize)
    std::printf("%s receive buffer size = %d \n", opener, platform::GetReceiveBufferSize(socket));
  return socket;
}

bool ChangeMemberships(SocketHandle socket, const std::string& group, const HostEntry& host, auto change) {
  for (const std::string& address : host.addresses) {
    // Stops at the first address that fails; changes already made to earlier addresses are not
    // undone here.
    if (CountOrFailure(change(socket, ParseDottedAddress(group), ParseDottedAddress(address))) < 0) return false;
  }
  return true;
}

}  // namespace

void ZCloseSocket(SocketHandle& socket) {
  if (socket != 0) platform::CloseSocket(socket);
  // With the handle back at 0, a second call does nothing.
  socket = 0;
}

SocketHandle OpenServerSocketTCPStream(std::uint16_t port) {
  SocketHandle listener = platform::OpenStreamSocket();
  // The timeout of -1 makes the wait endless. The empty host in Bind stands for every local
  // address.
  if (listener < 0 || platform::SetOption(listener, SocketOption::ReuseAddress, 1) < 0 ||
      platform::Bind(listener, {{}, port}) < 0 || platform::Listen(listener, 1) < 0 ||
      platform::WaitUntilReadable(listener, -1) < 0) {
    return FailAndClose(listener);
  }
  const SocketHandle client = WithBigBuffer(platform::Accept(listener), "OpenServerSocketTCPStream_Halden");
  // The listener has served its one client. Closing it does not touch the accepted connection, and
  // if accepting failed, the reason is already recorded.
  ZCloseSocket(listener);
  return client;
}

SocketHandle AcceptConnectionToServerSocketTCP_Halden(SocketHandle listener, bool nonBlocking, bool noDelay,
                                                      std::int32_t seconds, std::int32_t microseconds) {
  const int waiting = WaitForIncomingData_Halden(listener, seconds, microseconds);
  // A wait that runs out is no system error, so errno is set here to have it recorded as 10060.
  if (waiting == 0) errno = ETIMEDOUT;
  const SocketHandle client = waiting > 0 ? platform::Accept(listener) : -1;
  if (client < 0) return FailAndClose(client);
  // A setter that fails has already closed the client, so only 0 is left to return. The && keeps
  // ZSetNoDelay away from a handle that SetNonBlocking has closed.
  return (!nonBlocking || SetNonBlocking(client)) && (!noDelay || ZSetNoDelay(client)) ? client : 0;
}

SocketHandle OpenClientSocketTCPStream(const std::string& address, std::uint16_t port) {
  platform::SocketAddress peer;
  const SocketHandle socket = ToAddress(address, port, peer) ? platform::OpenStreamSocket() : -1;
  // A connection that is still being set up counts as success; only another error closes the
  // socket.
  if (socket < 0 || (platform::Connect(socket, peer) < 0 && !IsWouldBlock())) return FailAndClose(socket);
  return WithBigBuffer(socket, "OpenClientSocketTCPStream_Halden");
}

int SetNonBlocking(SocketHandle socket) { return platform::SetBlocking(socket, false) < 0 ? FailAndClose(socket) : 1; }

int ZSetNoDelay(SocketHandle socket) {
  return platform::SetOption(socket, SocketOption::NoDelay, 1) < 0 ? FailAndClose(socket) : 1;
}

int Send_Halden(SocketHandle socket, const void* bytes, int length) {
  return CountOrFailure(platform::Send(socket, std::span(static_cast<const std::byte*>(bytes), length)));
}

int Recv_Halden(SocketHandle socket, void* buffer, int size) {
  return CountOrFailure(platform::Receive(socket, std::span(static_cast<std::byte*>(buffer), size)));
}

int WaitForIncomingData_Halden(SocketHandle socket, std::int32_t seconds, std::int32_t microseconds) {
  // The platform waits in whole milliseconds, so microseconds are rounded up: 2 s and 1500 µs give
  // 2002 ms. Rounded down, a wait of 1 µs would become none at all.
  return CountOrFailure(
      platform::WaitUntilReadable(socket, std::int64_t{seconds} * 1000 + (microseconds + 999) / 1000));
}

SocketHandle OpenSocketUDP_Halden(bool nonBlocking, std::uint16_t port) {
  const SocketHandle socket = platform::OpenDatagramSocket();
  if (socket < 0 || platform::SetOption(socket, SocketOption::ReuseAddress, 1) < 0 ||
      platform::Bind(socket, {{}, port}) < 0) {
    return FailAndClose(socket);
  }
  return !nonBlocking || SetNonBlocking(socket) ? socket : 0;
}

int SendDatagram_Halden(SocketHandle socket, const void* bytes, int length, const std::string& address,
                        std::uint16_t port) {
  const std::span datagram(static_cast<const std::byte*>(bytes), length);
  platform::SocketAddress peer;
  return CountOrFailure(ToAddress(address, port, peer) ? platform::SendTo(socket, datagram, peer) : -1);
}

int RecvDatagram_Halden(SocketHandle socket, void* buffer, int size, std::string& sender, std::uint16_t& senderPort) {
  platform::SocketAddress from;
  const int count =
      CountOrFailure(platform::ReceiveFrom(socket, std::span(static_cast<std::byte*>(buffer), size), from));
  // On failure the sender and its port keep the values the caller had.
  if (count < 0) return count;
  sender = ToDottedAddress(from.host);
  senderPort = from.port;
  return count;
}

SocketHandle JoinOstraConfigurationNetwork(const std::string& group, std::uint16_t port, SocketHandle previous,
                                           const std::string& interface) {
  // Closed first, so that the old socket no longer holds the port when the new one is bound to it.
  ZCloseSocket(previous);
  SocketHandle socket = OpenSocketUDP_Halden(true, port);
  const auto host = socket ? GetHostByName_Halden(nullptr) : std::nullopt;
  // The test for the interface comes after the joining. If either fails, closing the socket also
  // ends the memberships it has gained, and ZCloseSocket leaves 0 to be returned.
  const bool isJoined = host && ChangeMemberships(socket, group, *host, platform::JoinGroup) &&
                        std::ranges::count(host->addresses, interface) > 0;
  if (!isJoined) ZCloseSocket(socket);
  return socket;
}

// Answers 1 when the group has been left on every address, otherwise 0. The socket stays open
// either way.
int LeaveOstraConfigurationNetwork(SocketHandle socket, const std::string& group) {
  const auto host = GetHostByName_Halden(nullptr);
  return host && ChangeMemberships(socket, group, *host, platform::LeaveGroup);
}

// This host's own name leads to loopback, so its interfaces are listed instead.
std::optional<HostEntry> GetHostByName_Halden(const char* name) {
  std::vector<platform::HostAddress> addresses;
  if (!name) {
    if (CountOrFailure(platform::ListHostAddresses(addresses)) < 0) return std::nullopt;
  } else if (platform::LookUpHost(name, addresses) < 0) {
    // A failed lookup has no errno value of its own here, so it is recorded through a separate
    // entry.
    RecordUnknownHost();
    return std::nullopt;
  }
  HostEntry host{name ? name : platform::GetHostName(), {}};
  for (const platform::HostAddress& address : addresses) host.addresses.push_back(ToDottedAddress(address));
  return host;
}

}  // namespace legacy
