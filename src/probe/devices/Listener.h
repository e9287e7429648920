#pragma once

#include <deque>
#include <memory>

#include "foundation/Stopwatch.h"
#include "net/sockets/SocketTCP.h"

// The port on which probe services connect. A service connects first and then registers on the configuration network;
// its connection waits here until it has.
class ProbeListener {
 public:
  // Any outgoing connection may hold the port for a while: that is told once, and HandleEvents tries again.
  void Open();
  void HandleEvents();

  // The one that has waited longest and is still there; null when none comes in time.
  int TakeClient(std::unique_ptr<ZSocketTCP>& client, std::int64_t timeout_ms);

 private:
  int Accept(std::int64_t timeout_ms);

  ZSocketTCP m_socket;
  std::deque<std::unique_ptr<ZSocketTCP>> m_waiting;
  bool m_isWanted = false, m_hasToldFailure = false;
  ZStopwatch m_sinceLastLook;
};
