#pragma once

#include <memory>
#include <span>

#include "net/sockets/Socket.h"

// A connection, or the socket that waits for connections.
class ZSocketTCP : public ZSocket {
 public:
  // Connects within the time; the socket never blocks afterwards. A peer that refuses is known at once: whoever tries
  // again in a loop makes a pause.
  int OpenClientSocket(const std::string& host, std::uint16_t port, std::int64_t timeout_ms);
  // The same in two steps, for those who have other work meanwhile. The second may be repeated until it is connected.
  int BeginConnecting(const std::string& host, std::uint16_t port);
  int FinishConnecting(std::int64_t timeout_ms, bool& isConnected);

  int OpenServerSocket(std::uint16_t port, int backlog);
  int OpenServerSocketAndConnect(std::uint16_t port, std::int64_t timeout_ms);  // becomes the one client's connection
  int AcceptConnection(std::unique_ptr<ZSocketTCP>& client, std::int64_t timeout_ms);  // null when nobody came

  int Send(std::span<const std::byte> data, std::size_t& sent);     // one send, maybe of less
  int Receive(std::span<std::byte> buffer, std::size_t& received);  // 0 bytes: closed by the peer

  void ReadAhead() override;
};
