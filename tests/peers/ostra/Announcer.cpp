#include "peers/ostra/Announcer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <unistd.h>

#include <system_error>

#include "peers/Connection.h"

namespace peers {
namespace {

sockaddr_in SocketAddress(const std::string& address, int port) {
  return {AF_INET, htons(static_cast<std::uint16_t>(port)), {inet_addr(address.c_str())}, {}};
}

std::string Node(const std::string& serial, const std::string& version, const std::string& address) {
  return Text(serial) + Text(version) + Text("Jan  7 2009") + Text("12:00:00") + Text(address);
}

}  // namespace

int BoundSocket(int type, const std::string& address, int port) {
  const int made = socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), on = 1;
  if (port != 0) setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  const sockaddr_in local = SocketAddress(address, port);
  if (bind(made, reinterpret_cast<const sockaddr*>(&local), sizeof local) == 0) return made;
  const std::system_error error(errno, std::generic_category(), address + ":" + std::to_string(port));
  close(made);
  throw error;
}

Announcer::Announcer(const std::string& address) : m_socket(BoundSocket(SOCK_DGRAM, address, 0)) {
  const in_addr own = SocketAddress(address, 0).sin_addr;
  setsockopt(m_socket, IPPROTO_IP, IP_MULTICAST_IF, &own, sizeof own);
}

Announcer::~Announcer() { close(m_socket); }

void Announcer::Send(std::string_view bytes) {
  const sockaddr_in group = SocketAddress("225.0.0.37", 10000);
  sendto(m_socket, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&group), sizeof group);
}

std::string Announcer::Receive(int timeout_ms) {
  pollfd wait{m_socket, POLLIN, 0};
  char bytes[256];
  const ssize_t count = poll(&wait, 1, timeout_ms) == 1 ? recv(m_socket, bytes, sizeof bytes, 0) : 0;
  return {bytes, count > 0 ? static_cast<std::size_t>(count) : 0};
}

std::string ControllerAddress(int number) { return "127.0.0." + std::to_string(number + 1); }
std::string CameraAddress(int number) { return "127.0.2." + std::to_string(number); }
std::string CameraSerial(int number) { return "OSC-SIM0" + std::to_string(number); }

std::string CameraInfo(int number, const std::string& version) {
  return Node(CameraSerial(number), version, CameraAddress(number)) + Text("1.0") + Text("simulated") + Text("1.0");
}

std::string ControllerInfo(int number, bool withCamera, const std::string& version) {
  const std::string serial = "SIM0" + std::to_string(number);
  const std::string timingBoard = Text("TB-" + serial) + Text("1") + Text("3") + Text("12");
  return Node("CTL-" + serial, version, ControllerAddress(number)) + timingBoard + U16(withCamera) +
         (withCamera ? CameraInfo(number) : "");
}

}  // namespace peers
