#pragma once

#include <netinet/in.h>

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace peers {

std::vector<in_addr> HostAddresses();  // of the interfaces that are up

// A service of this host that is asked in datagrams: it takes one after the other, and answers whoever sent the last.
class DatagramPort {
 public:
  explicit DatagramPort(std::uint16_t port);
  explicit DatagramPort(const std::string& address);  // any port there; throws when this host has no such address
  ~DatagramPort();
  DatagramPort(const DatagramPort&) = delete;
  DatagramPort& operator=(const DatagramPort&) = delete;

  std::string Receive(int timeout_ms = 5000);  // empty when nothing came
  void Answer(std::string_view bytes);
  int GetSocket() const { return m_socket; }
  const sockaddr_in& GetSender() const { return m_sender; }

  // Multicast, on this host alone unless an interface is named by its address.
  void Join(const char* group, in_addr interface = {htonl(INADDR_LOOPBACK)});
  void Send(const char* group, std::uint16_t port, std::string_view bytes,
            in_addr interface = {htonl(INADDR_LOOPBACK)});

 private:
  int m_socket;
  sockaddr_in m_sender{};
};

}  // namespace peers
