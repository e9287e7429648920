#pragma once

#include <string>

// Sockets that never block. Both throw when the address or the port cannot be had.
namespace peers {

int BoundSocket(int type, const std::string& address, int port);
int ListeningSocket(const std::string& address, int port);

}  // namespace peers
