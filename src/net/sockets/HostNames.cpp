/*
 * Turns a host name into dotted addresses, through the platform's lookup or, for an empty name,
 * from this host's interfaces.
 */
#include "net/sockets/HostNames.h"

#include "foundation/Raise.h"
#include "net/sockets/Socket.h"
#include "net/sockets/SocketBaseErrors.h"
#include "platform/network/HostNames.h"

int GetHostByName(const std::string& name, std::vector<std::string>& addresses) {
  if (name.empty()) return ZSocket::GetHostIpAddresses(addresses);  // the host's name may only give loopback
  std::vector<platform::HostAddress> hosts;
  if (platform::LookUpHost(name, hosts) < 0) {
    // The system's error goes in first, the operation's code on top.
    Raise(GetLastSocketError());
    return Push(socketBaseError.findingHost);
  }
  for (const platform::HostAddress& host : hosts) addresses.push_back(ToDottedAddress(host));
  return 0;
}
