#include "peers/DatagramPort.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "peers/Ports.h"

namespace peers {

std::vector<in_addr> HostAddresses() {
  std::vector<in_addr> addresses;
  ifaddrs* list = nullptr;
  if (getifaddrs(&list) != 0) return addresses;
  for (const ifaddrs* entry = list; entry; entry = entry->ifa_next) {
    if (!entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET || !(entry->ifa_flags & IFF_UP)) continue;
    addresses.push_back(reinterpret_cast<const sockaddr_in*>(entry->ifa_addr)->sin_addr);
  }
  freeifaddrs(list);
  return addresses;
}

DatagramPort::DatagramPort(std::uint16_t port) : m_socket(BoundSocket(SOCK_DGRAM, "0.0.0.0", port)) {}

DatagramPort::DatagramPort(const std::string& address) : m_socket(BoundSocket(SOCK_DGRAM, address, 0)) {}

DatagramPort::~DatagramPort() { close(m_socket); }

std::string DatagramPort::Receive(int timeout_ms) {
  pollfd readable{m_socket, POLLIN, 0};
  if (poll(&readable, 1, timeout_ms) <= 0) return "";
  std::string bytes(65536, '\0');
  socklen_t size = sizeof m_sender;
  const auto received =
      recvfrom(m_socket, bytes.data(), bytes.size(), 0, reinterpret_cast<sockaddr*>(&m_sender), &size);
  bytes.resize(received > 0 ? static_cast<std::size_t>(received) : 0);
  return bytes;
}

void DatagramPort::Answer(std::string_view bytes) {
  sendto(m_socket, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&m_sender), sizeof m_sender);
}

void DatagramPort::Join(const char* group, in_addr interface) {
  const ip_mreqn request{{inet_addr(group)}, interface, 0};
  setsockopt(m_socket, IPPROTO_IP, IP_ADD_MEMBERSHIP, &request, sizeof request);
}

void DatagramPort::Send(const char* group, std::uint16_t port, std::string_view bytes, in_addr interface) {
  setsockopt(m_socket, IPPROTO_IP, IP_MULTICAST_IF, &interface, sizeof interface);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(port);
  address.sin_addr.s_addr = inet_addr(group);
  sendto(m_socket, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&address), sizeof address);
}

}  // namespace peers
