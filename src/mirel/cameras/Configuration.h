#pragma once

#include "net/connections/EchoResponder.h"

// How cameras find the server: it answers them on UDP port 10004. Their requests for routes are checked, and dropped.
class ZMirelConfiguration : public ZEchoResponder {
 public:
  explicit ZMirelConfiguration(ZSocketSet& socketSet);

 private:
  int OnEchoRouteVersion2(const std::string& remote, const std::string& config) override;
};
