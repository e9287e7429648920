#pragma once

#include "ostra/wire/SystemInfoProbe.h"

// Whoever wants those that register on the configuration network. Each is handed to the first client that takes it; a
// failure to add it costs only that registration.
class ZOstraDriverNetworkClient {
 public:
  virtual ~ZOstraDriverNetworkClient() = default;

  virtual bool TakesDriverProxy(const ZSystemInfoDriver&) const { return false; }
  virtual bool TakesProbe(const ZSystemInfoProbe&) const { return false; }
  virtual bool TakesCamera(const ZSystemInfoCamera&) const { return false; }
  virtual bool TakesController(const ZSystemInfoController&) const { return false; }

  // These four fail unless a client overrides them.
  virtual int AddController(const ZSystemInfoController& controller);
  virtual int AddCamera(const ZSystemInfoCamera& camera);
  virtual int AddProbe(const ZSystemInfoProbe& probe);
  virtual int AddDriverProxy(const ZSystemInfoDriver& proxy);

  virtual int CheckAllControllers() { return 0; }  // asked before the network is opened anew
};
