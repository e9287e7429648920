#include "peers/Connection.h"

#include <arpa/inet.h>
#include <linux/filter.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

namespace peers {
namespace {

sockaddr_in LocalAddress(std::uint16_t port) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(port);
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  return address;
}

// While nobody listens on a port from the range of outgoing connections, a socket can connect to itself.
bool IsItsOwnPeer(int socket) {
  sockaddr_in local{}, peer{};
  socklen_t size = sizeof local;
  getsockname(socket, reinterpret_cast<sockaddr*>(&local), &size);
  getpeername(socket, reinterpret_cast<sockaddr*>(&peer), &size);
  return local.sin_port == peer.sin_port;
}

}  // namespace

Connection::Connection(std::uint16_t port, int receiveBuffer)
    : Connection(LocalAddress(port).sin_addr, port, receiveBuffer) {}

Connection::Connection(in_addr host, std::uint16_t port, int receiveBuffer)
    : m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  const int yes = 1;  // a port that we took by chance is free for its server as soon as we leave it
  setsockopt(m_socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  if (receiveBuffer > 0) setsockopt(m_socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
  sockaddr_in address = LocalAddress(port);
  address.sin_addr = host;
  if (connect(m_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 && !IsItsOwnPeer(m_socket)) {
    return;
  }
  close(m_socket);
  m_socket = -1;
}

Connection::Connection(Listener listener) : m_socket(accept4(listener.socket, nullptr, nullptr, SOCK_CLOEXEC)) {}

Connection::~Connection() {
  if (IsOpen()) close(m_socket);
}

bool Connection::Send(std::string_view bytes) {
  while (!bytes.empty()) {
    const auto sent = send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (sent <= 0) return false;
    bytes.remove_prefix(static_cast<std::size_t>(sent));
  }
  return true;
}

std::string Connection::Receive(std::size_t count, int timeout_ms) {
  using namespace std::chrono;
  const auto end = steady_clock::now() + milliseconds(timeout_ms);
  std::string bytes;
  while (bytes.size() < count) {
    pollfd readable{m_socket, POLLIN, 0};
    const auto left = duration_cast<milliseconds>(end - steady_clock::now()).count();
    if (left < 0 || poll(&readable, 1, static_cast<int>(left)) <= 0) break;
    std::string part(count - bytes.size(), '\0');
    const auto received = recv(m_socket, part.data(), part.size(), 0);
    if (received <= 0) break;
    bytes.append(part, 0, static_cast<std::size_t>(received));
  }
  return bytes;
}

bool Connection::Vanish() {
  const int yes = 1;
  if (setsockopt(m_socket, IPPROTO_TCP, TCP_REPAIR, &yes, sizeof yes) != 0) return false;
  close(m_socket);
  m_socket = -1;
  return true;
}

bool Connection::IsClosed(int timeout_ms) {
  char skipped[4096];
  for (;;) {
    pollfd readable{m_socket, POLLIN, 0};
    if (poll(&readable, 1, timeout_ms) <= 0) return false;
    if (recv(m_socket, skipped, sizeof skipped, 0) <= 0) return true;
  }
}

void PullCable(int socket, bool isPulled) {
  sock_filter nothing{.code = BPF_RET | BPF_K, .jt = 0, .jf = 0, .k = 0};
  const sock_fprog filter{1, &nothing};
  setsockopt(socket, SOL_SOCKET, isPulled ? SO_ATTACH_FILTER : SO_DETACH_FILTER, &filter, sizeof filter);
}

void SendDatagram(std::uint16_t port, std::string_view bytes) {
  const int sender = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  const sockaddr_in address = LocalAddress(port);
  sendto(sender, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&address), sizeof address);
  close(sender);
}

std::string U16(unsigned number) { return {static_cast<char>(number & 0xFF), static_cast<char>(number >> 8 & 0xFF)}; }

std::string I32(std::int32_t number) {
  const auto bits = static_cast<std::uint32_t>(number);
  return U16(bits & 0xFFFF) + U16(bits >> 16);
}

std::string Text(std::string_view text) { return U16(static_cast<unsigned>(text.size())).append(text); }

std::string Frame(unsigned classId, std::string_view body, unsigned sequenceNumber, unsigned inReplyTo) {
  const auto length = static_cast<unsigned>(8 + body.size());
  return (U16(length) + U16(classId) + U16(sequenceNumber) + U16(inReplyTo)).append(body);
}

std::string ReceiveFrame(Connection& connection, int timeout_ms) {
  const std::string start = connection.Receive(2, timeout_ms);
  if (start.size() < 2) return start;
  const unsigned length = static_cast<unsigned char>(start[0]) + 256u * static_cast<unsigned char>(start[1]);
  return start + connection.Receive(length - 2, timeout_ms);
}

}  // namespace peers
