#pragma once

#include <poll.h>

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace platform {

struct SocketAddress {
  std::array<std::uint8_t, 4> host{};  // as they are written: 10, 0, 0, 1
  std::uint16_t port = 0;
  bool operator==(const SocketAddress&) const = default;
};

// Sockets of IPv4. A negative answer is a failure with its reason in errno; signals neither end nor interrupt anything.
int OpenStreamSocket();
int OpenDatagramSocket();
int CloseSocket(int socket);

int Bind(int socket, const SocketAddress& local);
int Listen(int socket, int backlog);                 // accepting never blocks from now on
int Accept(int listener);                            // EAGAIN also when the client has gone meanwhile
int Connect(int socket, const SocketAddress& peer);  // EINPROGRESS while it is under way
int FinishConnect(int socket);                       // what became of that, once the socket can be written
bool HasPeerClosed(int socket);                      // also while what it has sent is still to be read

std::int64_t Send(int socket, std::span<const std::byte> data);
std::int64_t SendTo(int socket, std::span<const std::byte> data, const SocketAddress& peer);
std::int64_t Receive(int socket, std::span<std::byte> buffer);
// EMSGSIZE for a datagram that is longer than the buffer, which is lost.
// The adapter that it came over is told, by its index, on a socket that has the option ArrivalAdapter; else it is 0.
std::int64_t ReceiveFrom(int socket, std::span<std::byte> buffer, SocketAddress& sender, int* adapter = nullptr);

enum class SocketOption { NoDelay, ReceiveBuffer, ReuseAddress, ForeignMulticast, ArrivalAdapter };
int SetOption(int socket, SocketOption option, int value);
int GetReceiveBufferSize(int socket);  // as the system has granted it
int SetBlocking(int socket, bool blocking);
int SetLinger(int socket, bool on, std::uint16_t seconds);
// Asks the peer for a sign of life whenever the connection was silent for `question_s`; the connection breaks when an
// answer is missing for `patience_s`.
int SetKeepAlive(int socket, int question_s, int patience_s);
// How long ago the peer's system has last sent or acknowledged anything; 0 for a socket that is no connection.
std::int64_t GetPeerSilence_ms(int socket);
bool HasPeerReceived(int socket);  // all that was sent

using HostAddress = std::array<std::uint8_t, 4>;
bool ReadHostAddress(const std::string& text, HostAddress& address);  // false for anything but four numbers
int ListHostAddresses(std::vector<HostAddress>& addresses);           // see ZSocket::GetHostIpAddresses
int SetMulticastInterface(int socket, const HostAddress& interface);
int JoinGroup(int socket, const HostAddress& group, const HostAddress& interface);   // 1 for one who is a member
int LeaveGroup(int socket, const HostAddress& group, const HostAddress& interface);  // succeeds also for a non-member

// Answer 1 when the socket is ready, 0 when the time has passed. A negative time has no end.
int WaitUntilReadable(int socket, std::int64_t timeout_ms);
int WaitUntilWritable(int socket, std::int64_t timeout_ms);

// Waits for many sockets at once, and keeps its memory from one wait to the next.
class SocketWait {
 public:
  void Clear() { m_sockets.clear(); }
  void Add(int socket) { m_sockets.push_back({socket, POLLIN, 0}); }  // a closed one is never readable
  int Wait(std::int64_t timeout_ms);                                  // 0 when the time has passed
  bool IsReadable(std::size_t index) const { return m_sockets[index].revents & ~POLLNVAL; }

 private:
  std::vector<pollfd> m_sockets;
};

}  // namespace platform
