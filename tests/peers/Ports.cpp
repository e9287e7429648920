#include "peers/Ports.h"

#include <arpa/inet.h>
#include <unistd.h>

#include <cstdint>
#include <system_error>

namespace peers {

int BoundSocket(int type, const std::string& address, int port) {
  const int made = socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), on = 1;
  if (port != 0) setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  const sockaddr_in local{AF_INET, htons(static_cast<std::uint16_t>(port)), {inet_addr(address.c_str())}, {}};
  if (bind(made, reinterpret_cast<const sockaddr*>(&local), sizeof local) == 0) return made;
  const std::system_error error(errno, std::generic_category(), address + ":" + std::to_string(port));
  close(made);
  throw error;
}

int ListeningSocket(const std::string& address, int port) {
  const int listener = BoundSocket(SOCK_STREAM, address, port);
  listen(listener, 5);
  return listener;
}

}  // namespace peers
