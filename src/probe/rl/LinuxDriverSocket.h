#pragma once

#include <span>

#include "net/sockets/Socket.h"

// A device file, for which a socket set can wait as for a socket. It never blocks.
class ZLinuxDriverSocket : public ZSocket {
 public:
  int Open(const std::string& path, bool readOnly);
  int Send(std::span<const std::byte> data, std::size_t& sent);     // one write, maybe of less
  int Receive(std::span<std::byte> buffer, std::size_t& received);  // 0 bytes: nothing is waiting
};
