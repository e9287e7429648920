#pragma once

#include "net/connections/EchoResponder.h"
#include "net/ferry/FerryHelperProxy.h"

// How clients find the server: it answers them on UDP port 10002, and has packets routed to those who sit in another
// network.
class ZTarnConfiguration : public ZEchoResponder {
 public:
  explicit ZTarnConfiguration(ZSocketSet& socketSet);

 private:
  int OnEchoRouteVersion2(const std::string& remote, const std::string& config) override;

  FerryHelperProxy m_ferryHelper;
};
