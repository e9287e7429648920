#pragma once

#include <deque>
#include <memory>

#include "foundation/Stopwatch.h"
#include "net/sockets/SocketTCP.h"

// The port on which probe services connect. A service connects and registers on the configuration network; a connection
// that comes first waits here for its registration.
class ProbeListener {
 public:
  // Any outgoing connection may hold the port for a while: that is told once, and HandleEvents tries again.
  void Open();
  void HandleEvents();

  int TakeClient(std::unique_ptr<ZSocketTCP>& client);  // the one that has waited longest; null when there is none

 private:
  int Accept();

  ZSocketTCP m_socket;
  std::deque<std::unique_ptr<ZSocketTCP>> m_waiting;
  bool m_isWanted = false, m_hasToldFailure = false;
  ZStopwatch m_sinceLastLook;
};
