#pragma once

#include <memory>

#include "foundation/Stopwatch.h"
#include "net/sockets/SocketTCP.h"
#include "ostra/wire/SystemInfo.h"

struct ControllerSockets {
  std::unique_ptr<ZSocketTCP> commands, data;
};

// Connects to a controller that has registered, while the passes go on.
class ZOstraControllerConnector {
 public:
  explicit ZOstraControllerConnector(const ZSystemInfoController& registration);

  const ZSystemInfoController& GetRegistration() const { return m_registration; }
  int Go();             // once in each pass, until it is over; fails once at most
  bool IsOver() const;  // after a failure with a pause, in which the controller's registrations are to be ignored
  bool IsConnected() const { return m_connected == 2; }
  bool HasFailed() const { return m_hasFailed; }
  ControllerSockets TakeSockets() { return std::move(m_sockets); }

 private:
  int Connect();

  ZSystemInfoController m_registration;
  ControllerSockets m_sockets;
  int m_connected = 0;  // of the two
  bool m_hasFailed = false;
  ZStopwatch m_watch;  // since the last one began to connect, was connected, or failed
};
