#pragma once

#include <cstdint>
#include <string>

// A network that has to stay usable for hours, while adapters come and go. ZZNetworkStateMachine drives it; operations
// answer 0 or the code of their failure.
class ZNetworkConnection {
 public:
  virtual ~ZNetworkConnection() = default;

  virtual int SetLANname(const std::string& name) = 0;  // tells the router service which network this is
  virtual int OpenSockets() = 0;
  virtual void CloseSockets() = 0;  // harmless when they are closed
  virtual int TestNetworkConnection() = 0;
  virtual bool IsConnectionLost() const = 0;  // the last failure can only be mended by new sockets
  virtual int HandleConnectionReset(std::int64_t delay_ms, std::int64_t gatewayTimeout_ms) = 0;  // opens new sockets
  virtual int ReactToAllPendingEvents() = 0;
};
