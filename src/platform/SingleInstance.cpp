#include "platform/SingleInstance.h"

#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <algorithm>
#include <cstddef>

namespace platform {

// A local address without a file: the system knows it for as long as its socket is open. Each network namespace has
// such addresses of its own, as it has ports of its own: there the program can run once more.
SingleInstance::SingleInstance(std::string_view name) : m_place(socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  sockaddr_un address{};
  address.sun_family = AF_UNIX;
  const std::size_t length = std::min(name.size(), sizeof address.sun_path - 1);
  std::copy_n(name.begin(), length, address.sun_path + 1);
  const auto size = static_cast<socklen_t>(offsetof(sockaddr_un, sun_path) + 1 + length);
  if (bind(m_place, reinterpret_cast<const sockaddr*>(&address), size) != 0) GiveUp();
}

void SingleInstance::GiveUp() {
  if (m_place >= 0) close(m_place);
  m_place = -1;
}

}  // namespace platform
