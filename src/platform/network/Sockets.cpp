/*
 * Wraps the system's IPv4 socket calls and converts addresses and ports between SocketAddress and
 * the system's structures. Several functions set errno themselves, for faults that no system call
 * has reported. Sending, receiving and accepting are repeated through Uninterrupted when a signal
 * breaks in. Waiting for one socket and for many both go through Poll, which measures its time
 * against a single deadline.
 */
#include "platform/network/Sockets.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <climits>
#include <cstring>
#include <optional>

#include "platform/Clock.h"

namespace platform {
namespace {

auto Uninterrupted(auto call) {
  auto result = call();
  while (result < 0 && errno == EINTR) result = call();
  return result;
}

// The bytes of a HostAddress stand in the order they are written, which is network order, so they
// are copied as they are. Only the port has to be swapped.
in_addr ToSystem(const HostAddress& host) {
  in_addr address;
  std::memcpy(&address, host.data(), sizeof address);
  return address;
}

sockaddr_in ToSystem(const SocketAddress& address) {
  sockaddr_in system{};
  system.sin_family = AF_INET;
  system.sin_port = htons(address.port);
  system.sin_addr = ToSystem(address.host);
  return system;
}

HostAddress FromSystem(const in_addr& address) {
  HostAddress host;
  std::memcpy(host.data(), &address, sizeof address);
  return host;
}

SocketAddress FromSystem(const sockaddr_in& address) { return {FromSystem(address.sin_addr), ntohs(address.sin_port)}; }

std::optional<SocketAddress> AskAddress(int socket, int (*ask)(int, sockaddr*, socklen_t*)) {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  if (ask(socket, reinterpret_cast<sockaddr*>(&address), &size) < 0) return std::nullopt;
  return FromSystem(address);
}

template <class T>
int Set(int socket, int level, int option, const T& value) {
  // The size passed on is that of T, so callers must hand over exactly the type that the option
  // expects.
  return setsockopt(socket, level, option, &value, sizeof value);
}

int ChangeMembership(int socket, int option, const HostAddress& group, const HostAddress& interface) {
  return Set(socket, IPPROTO_IP, option, ip_mreq{ToSystem(group), ToSystem(interface)});
}

// Reads the control data that came with a datagram. They are all zero when the socket has not the option
// ArrivalAdapter.
int ReadArrivalAdapter(std::span<const std::byte> remark) {
  cmsghdr header;
  std::memcpy(&header, remark.data(), sizeof header);
  // IPPROTO_IP is itself 0, so an untouched buffer passes the first test; it is the type that
  // gives it away.
  if (header.cmsg_level != IPPROTO_IP || header.cmsg_type != IP_PKTINFO) return 0;
  in_pktinfo arrival;
  // CMSG_LEN(0) is the size of the header with its padding, and so the place where the data
  // begins.
  std::memcpy(&arrival, remark.data() + CMSG_LEN(0), sizeof arrival);
  return arrival.ipi_ifindex;
}

// What accept reports of a connection that broke before it was taken: the listener itself is well.
bool IsTroubleOfTheClient(int error) {
  constexpr int errors[] = {ECONNABORTED, EPROTO, ENETDOWN,     ENOPROTOOPT, EHOSTDOWN,
                            ENONET,       EPERM,  EHOSTUNREACH, EOPNOTSUPP,  ENETUNREACH};
  return std::find(std::begin(errors), std::end(errors), error) != std::end(errors);
}

constexpr std::int64_t countsPerMillisecond = performanceFrequency / 1000;

// Like poll, but a signal does not end it: a wait of 500 ms that is interrupted after 200 goes on
// for the 300 that are left. A negative timeout waits without end.
int Poll(std::span<pollfd> sockets, std::int64_t timeout_ms) {
  const std::int64_t end = PerformanceCounter() + timeout_ms * countsPerMillisecond;
  for (std::int64_t left_ms = timeout_ms;;) {
    const int ready =
        poll(sockets.data(), sockets.size(), static_cast<int>(std::clamp<std::int64_t>(left_ms, -1, INT_MAX)));
    if (ready >= 0 || errno != EINTR) return ready;
    // The limit of 0 matters: a deadline that has just passed would otherwise give a negative
    // rest, which means waiting for ever.
    if (timeout_ms >= 0) left_ms = std::max<std::int64_t>(0, (end - PerformanceCounter()) / countsPerMillisecond);
  }
}

int WaitForOne(int socket, std::int16_t event, std::int64_t timeout_ms) {
  pollfd polled{socket, event, 0};
  // poll ignores a negative descriptor, and with an endless timeout it would never return, so it
  // is not called for one.
  if (socket >= 0 && Poll({&polled, 1}, timeout_ms) < 0) return -1;
  if (socket < 0 || polled.revents & POLLNVAL) {
    errno = EBADF;
    return -1;
  }
  // Also 1 for POLLERR and POLLHUP, which poll reports unasked. The next operation on the socket
  // then shows what has happened.
  return polled.revents != 0;
}

}  // namespace

// SOCK_CLOEXEC keeps the sockets from being inherited by programs that this process starts.
int OpenStreamSocket() { return socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0); }
int OpenDatagramSocket() { return socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0); }
int CloseSocket(int socket) { return close(socket); }

int Bind(int socket, const SocketAddress& local) {
  const sockaddr_in address = ToSystem(local);
  return bind(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address);
}

// A client that poll has announced can be gone before it is accepted; on a blocking listener,
// accept would then wait for the next one.
int Listen(int socket, int backlog) { return SetBlocking(socket, false) < 0 ? -1 : listen(socket, backlog); }

int Accept(int listener) {
  // On Linux the new socket does not inherit O_NONBLOCK from the listener, so it starts out
  // blocking.
  const int client = Uninterrupted([&] { return accept4(listener, nullptr, nullptr, SOCK_CLOEXEC); });
  // To the caller this looks like an empty queue, so it can simply go on listening.
  if (client < 0 && IsTroubleOfTheClient(errno)) errno = EAGAIN;
  return client;
}

int Connect(int socket, const SocketAddress& peer) {
  const sockaddr_in address = ToSystem(peer);
  return connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address);
}

// Repeated attempts at a port of this host, where nobody listens, can connect a socket to itself.
int FinishConnect(int socket) {
  int reason = 0;
  socklen_t size = sizeof reason;
  // Reading SO_ERROR also clears it, so the reason for a failed connect can be fetched only once.
  if (getsockopt(socket, SOL_SOCKET, SO_ERROR, &reason, &size) < 0) return -1;
  if (reason == 0 && AskAddress(socket, getpeername) == AskAddress(socket, getsockname)) reason = ECONNREFUSED;
  errno = reason;
  return reason == 0 ? 0 : -1;
}

// Returns how many bytes were taken, which can be fewer than given. MSG_NOSIGNAL makes a broken
// connection answer EPIPE where SIGPIPE would end the process.
std::int64_t Send(int socket, std::span<const std::byte> data) {
  return Uninterrupted([&] { return send(socket, data.data(), data.size(), MSG_NOSIGNAL); });
}

std::int64_t SendTo(int socket, std::span<const std::byte> data, const SocketAddress& peer) {
  const sockaddr_in address = ToSystem(peer);
  return Uninterrupted([&] {
    return sendto(socket, data.data(), data.size(), MSG_NOSIGNAL, reinterpret_cast<const sockaddr*>(&address),
                  sizeof address);
  });
}

std::int64_t Receive(int socket, std::span<std::byte> buffer) {
  // On a stream, 0 for a buffer that is not empty means that the peer has finished sending.
  return Uninterrupted([&] { return recv(socket, buffer.data(), buffer.size(), 0); });
}

std::int64_t ReceiveFrom(int socket, std::span<std::byte> buffer, SocketAddress& sender, int* adapter) {
  sockaddr_in address{};
  iovec content{buffer.data(), buffer.size()};
  // Zeroed, so that a datagram without control data gives adapter 0, and aligned as the kernel's
  // header needs it.
  alignas(cmsghdr) std::array<std::byte, CMSG_SPACE(sizeof(in_pktinfo))> remark{};
  const auto length = Uninterrupted([&] {
    // Built anew for each try, because recvmsg writes the lengths it has used back into it.
    msghdr message{&address, sizeof address, &content, 1, remark.data(), remark.size(), 0};
    // MSG_TRUNC makes the result the true length of the datagram: 1500 bytes for a buffer of 1000
    // return 1500, which ends as EMSGSIZE below.
    return recvmsg(socket, &message, MSG_TRUNC);
  });
  sender = FromSystem(address);
  if (adapter) *adapter = ReadArrivalAdapter(remark);
  // A failed recvmsg leaves here too, with its -1 and its errno.
  if (length <= static_cast<std::int64_t>(buffer.size())) return length;
  errno = EMSGSIZE;
  return -1;
}

int SetOption(int socket, SocketOption option, int value) {
  switch (option) {
    case SocketOption::NoDelay: return Set(socket, IPPROTO_TCP, TCP_NODELAY, value);
    case SocketOption::ReceiveBuffer: return Set(socket, SOL_SOCKET, SO_RCVBUF, value);
    case SocketOption::ReuseAddress: return Set(socket, SOL_SOCKET, SO_REUSEADDR, value);
    // 1 also lets in groups that other sockets of this machine have joined, 0 only those that this
    // socket has joined.
    case SocketOption::ForeignMulticast: return Set(socket, IPPROTO_IP, IP_MULTICAST_ALL, value);
    case SocketOption::ArrivalAdapter: return Set(socket, IPPROTO_IP, IP_PKTINFO, value);
  }
  errno = ENOPROTOOPT;
  return -1;
}

int GetReceiveBufferSize(int socket) {
  int bytes = 0;
  socklen_t size = sizeof bytes;
  // Linux doubles the size it is asked for, to cover its own bookkeeping, and reports the doubled
  // one: 65536 comes back as 131072 if the system's limit allows it.
  return getsockopt(socket, SOL_SOCKET, SO_RCVBUF, &bytes, &size) < 0 ? -1 : bytes;
}

int SetBlocking(int socket, bool blocking) {
  // F_SETFL replaces all the flags, so the present ones are read first and kept.
  const int flags = fcntl(socket, F_GETFL);
  if (flags < 0) return -1;
  return fcntl(socket, F_SETFL, blocking ? flags & ~O_NONBLOCK : flags | O_NONBLOCK);
}

int SetLinger(int socket, bool on, std::uint16_t seconds) {
  return Set(socket, SOL_SOCKET, SO_LINGER, linger{on, seconds});
}

// With 5 and 20, a silent connection is probed after 5 s and every 5 s from then on, and breaks
// once 20 s have brought no answer. TCP_USER_TIMEOUT counts in milliseconds, so the patience times
// 1000 must fit an int. Keep-alive is switched on last, when its times are in place.
int SetKeepAlive(int socket, int question_s, int patience_s) {
  const bool set = Set(socket, IPPROTO_TCP, TCP_KEEPIDLE, question_s) == 0 &&
                   Set(socket, IPPROTO_TCP, TCP_KEEPINTVL, question_s) == 0 &&
                   Set(socket, IPPROTO_TCP, TCP_USER_TIMEOUT, 1000 * patience_s) == 0;
  return set ? Set(socket, SOL_SOCKET, SO_KEEPALIVE, 1) : -1;
}

std::int64_t GetPeerSilence_ms(int socket) {
  tcp_info info{};
  socklen_t size = sizeof info;
  if (getsockopt(socket, IPPROTO_TCP, TCP_INFO, &info, &size) < 0) return 0;
  // Both are ages in milliseconds, so the smaller one belongs to the latest sign of life.
  return std::min(info.tcpi_last_ack_recv, info.tcpi_last_data_recv);
}

bool HasPeerReceived(int socket) {
  tcp_info info{};
  socklen_t size = sizeof info;
  // A socket that cannot be asked answers true, so nobody is left waiting for it.
  return getsockopt(socket, IPPROTO_TCP, TCP_INFO, &info, &size) < 0 || info.tcpi_unacked == 0;
}

bool ReadHostAddress(const std::string& text, HostAddress& address) {
  // c_str() ends at the first zero, so without the search a valid address followed by a zero and
  // more text would pass.
  return text.find('\0') == text.npos && inet_pton(AF_INET, text.c_str(), address.data()) == 1;
}

int ListHostAddresses(std::vector<HostAddress>& addresses) {
  ifaddrs* interfaces = nullptr;
  if (getifaddrs(&interfaces) < 0) return -1;
  std::vector<HostAddress> loopback;
  const std::size_t before = addresses.size();
  for (const ifaddrs* interface = interfaces; interface; interface = interface->ifa_next) {
    // An interface without an address is listed with a null ifa_addr.
    if (!(interface->ifa_flags & IFF_UP) || !interface->ifa_addr || interface->ifa_addr->sa_family != AF_INET) continue;
    auto& list = interface->ifa_flags & IFF_LOOPBACK ? loopback : addresses;
    list.push_back(FromSystem(reinterpret_cast<const sockaddr_in*>(interface->ifa_addr)->sin_addr));
  }
  freeifaddrs(interfaces);
  // Loopback addresses serve only when this call has found no others; what the list held before
  // does not count.
  if (addresses.size() == before) addresses.insert(addresses.end(), loopback.begin(), loopback.end());
  return 0;
}

int SetMulticastInterface(int socket, const HostAddress& interface) {
  return Set(socket, IPPROTO_IP, IP_MULTICAST_IF, ToSystem(interface));
}

int JoinGroup(int socket, const HostAddress& group, const HostAddress& interface) {
  const int failed = ChangeMembership(socket, IP_ADD_MEMBERSHIP, group, interface);
  // EADDRINUSE means that this socket has already joined the group on that interface.
  return failed && errno == EADDRINUSE ? 1 : failed;
}

int LeaveGroup(int socket, const HostAddress& group, const HostAddress& interface) {
  const int failed = ChangeMembership(socket, IP_DROP_MEMBERSHIP, group, interface);
  return failed && errno == EADDRNOTAVAIL ? 0 : failed;
}

// A socket that cannot be polled, which gives -1, counts as closed as well.
bool HasPeerClosed(int socket) { return WaitForOne(socket, POLLRDHUP, 0) != 0; }

int WaitUntilReadable(int socket, std::int64_t timeout_ms) { return WaitForOne(socket, POLLIN, timeout_ms); }
int WaitUntilWritable(int socket, std::int64_t timeout_ms) { return WaitForOne(socket, POLLOUT, timeout_ms); }

int SocketWait::Wait(std::int64_t timeout_ms) {
  for (;;) {
    const int ready = Poll(m_sockets, timeout_ms);
    const auto isReadable = [](const pollfd& socket) { return socket.revents & ~POLLNVAL; };
    if (ready <= 0 || std::any_of(m_sockets.begin(), m_sockets.end(), isReadable)) return ready;
    // Nothing is readable. Some handles of the list were closed elsewhere; they would end every wait at once, so they
    // are left out from now on.
    for (pollfd& socket : m_sockets) {
      // poll passes over negative descriptors. The entry itself stays, so that the indexes given
      // to IsReadable keep their meaning.
      if (socket.revents) socket.fd = -1;
    }
  }
}

}  // namespace platform
