#include "platform/SingleInstance.h"

#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstddef>

namespace platform {

// A local address without a file: the system knows it for as long as its socket is open. It exists once for each
// network, as the program's ports do. Where there are no such sockets, nobody is kept from starting.
bool ClaimSingleInstance(std::string_view name) {
  sockaddr_un address{};
  address.sun_family = AF_UNIX;
  const std::size_t length = std::min(name.size(), sizeof address.sun_path - 1);
  std::copy_n(name.begin(), length, address.sun_path + 1);
  const int claim = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const auto size = static_cast<socklen_t>(offsetof(sockaddr_un, sun_path) + 1 + length);
  if (bind(claim, reinterpret_cast<const sockaddr*>(&address), size) == 0 || errno != EADDRINUSE) return true;
  close(claim);
  return false;
}

}  // namespace platform
