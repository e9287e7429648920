/*
 * Moves the process into a fresh network namespace, if need be together with a user namespace, and
 * brings up loopback there. A flag remembers the move for later queries.
 */
#include "support/OwnNetwork.h"

#include <fcntl.h>
#include <net/if.h>
#include <sched.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <string>

namespace support {
namespace {

bool entered = false;

bool WriteText(const char* path, const std::string& text) {
  const int file = open(path, O_WRONLY | O_CLOEXEC);
  if (file < 0) return false;
  const bool written = write(file, text.data(), text.size()) == static_cast<ssize_t>(text.size());
  close(file);
  return written;
}

bool RaiseLoopback() {
  const int socket = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  if (socket < 0) return false;
  ifreq request{};
  std::strcpy(request.ifr_name, "lo");
  request.ifr_flags = IFF_UP | IFF_RUNNING;
  const bool raised = ioctl(socket, SIOCSIFFLAGS, &request) == 0;
  close(socket);
  return raised;
}

}  // namespace

bool EnterOwnNetwork() {
  // Both ids are read before unshare: in a new user namespace without maps they would come back as
  // the overflow ids, and the maps below would name the wrong owner.
  const auto user = getuid();
  const auto group = getgid();
  if (unshare(CLONE_NEWNET) != 0) {
    if (unshare(CLONE_NEWUSER | CLONE_NEWNET) != 0) return false;
    // An unprivileged process may write its gid_map only after setgroups is denied.
    WriteText("/proc/self/setgroups", "deny");
    WriteText("/proc/self/uid_map", "0 " + std::to_string(user) + " 1");
    WriteText("/proc/self/gid_map", "0 " + std::to_string(group) + " 1");
  }
  entered = true;
  return RaiseLoopback();
}

bool IsInOwnNetwork() { return entered; }

}  // namespace support
