#pragma once

#include <optional>
#include <vector>

#include "net/ferry/FerryHelperBase.h"
#include "platform/network/Routing.h"

// Does the router work of this machine: finds the adapter of the camera network by its name, and keeps routes to single
// hosts on its link. The routes stay when the service ends.
class FerryHelper : public FerryHelperBase {
 public:
  FerryHelper();

  int UpdateLANnetworkGateway(std::int64_t timeout_ms) override;  // never waits
  int TestNetworkConnection() override;
  int AddRoute(const std::string& destination, const std::string& interface) override;
  int AddRoute(const std::string& destination) override;
  int DeleteRoute(const std::string& destination) override;
  int DeleteRoutes() override;

  // Adds the routes again that the system has dropped together with an adapter's address.
  void RestoreRoutes();

 private:
  struct Way {
    std::string nextHop;  // this machine's address on that adapter
    int adapter = 0;
    platform::HostRoute To(const std::string& destination) const;
  };
  struct Remembered {
    std::string destination;
    std::optional<Way> way{};  // none until a route was tried
    bool isInUse = false;
  };

  bool ListNetworkAdapters(std::vector<platform::NetworkAdapter>& adapters) const;
  std::optional<Way> FindAdapterByConnectionName(const std::string& name) const;
  std::optional<Way> FindAdapterByAddress(const std::string& address) const;

  int AddRoute(const std::string& destination, const Way& way);
  Way GetGatewayWay() const { return {GetGatewayIPaddress(), m_adapter}; }
  Remembered* Find(const std::string& destination);

  int m_adapter = 0;
  std::vector<Remembered> m_routes;  // every destination that was asked for, in the order of first appearance
};
