/*
 * Asks the system for this machine's name and its resolver for the IPv4 addresses of others, with
 * failures told through errno.
 */
#include "platform/network/HostNames.h"

#include <netdb.h>
#include <netinet/in.h>
#include <unistd.h>

#include <bit>
#include <cerrno>

namespace platform {

std::string GetHostName() {
  char name[256] = "";
  // One byte is held back, so that a name cut to fit still ends in a zero.
  gethostname(name, sizeof name - 1);
  return name;
}

int LookUpHost(const std::string& name, std::vector<HostAddress>& addresses) {
  addrinfo wanted{}, *found = nullptr;
  wanted.ai_family = AF_INET;
  wanted.ai_socktype = SOCK_STREAM;  // or each address would come once for every kind of socket
  if (const int failure = getaddrinfo(name.c_str(), nullptr, &wanted, &found)) {
    // With EAI_SYSTEM, errno already holds the reason.
    if (failure != EAI_SYSTEM) errno = EHOSTUNREACH;
    return -1;
  }
  for (const addrinfo* entry = found; entry; entry = entry->ai_next) {
    addresses.push_back(std::bit_cast<HostAddress>(reinterpret_cast<const sockaddr_in*>(entry->ai_addr)->sin_addr));
  }
  freeaddrinfo(found);
  return 0;
}

}  // namespace platform
