#pragma once

#include <string>
#include <system_error>
#include <vector>

#include "platform/network/Sockets.h"

// The network adapters of this machine, and what it knows of the way to single hosts.
namespace platform {

struct NetworkAdapter {
  std::string name;  // its alias, if it has been given one
  int index = 0;
  bool isLoopback = false;
  bool isUp = false;
  std::vector<HostAddress> addresses{};
};
std::error_code ListNetworkAdapters(std::vector<NetworkAdapter>& adapters);
int OpenAdapterWatch();  // a socket that has something to read whenever an adapter or an address has changed

// One host that is reached directly on the link of one adapter.
struct HostRoute {
  HostAddress destination;
  HostAddress source;  // an address of that adapter
  int adapter;
};

// These need the right to administer the network. What is so already counts as done.
std::error_code AddHostRoute(const HostRoute& route);
std::error_code DeleteHostRoute(const HostRoute& route);  // never another route to that host; a source of 0 is any
std::error_code DeleteNeighbour(const HostAddress& address, int adapter);

}  // namespace platform
