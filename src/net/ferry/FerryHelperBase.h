#pragma once

#include <cstdint>
#include <string>

// Manages this machine's routes to cameras and clients, and the address of the adapter through which they go. The
// router service does this work itself (FerryHelper); other programs ask the service to do it (FerryHelperProxy). The
// operations answer 0 or the code of their failure.
class FerryHelperBase {
 public:
  virtual ~FerryHelperBase() = default;

  virtual int SetLANname(const std::string& name) {  // of the adapter's network connection
    m_lanName = name;
    return 0;
  }
  const std::string& GetLANname() const { return m_lanName; }
  const std::string& GetGatewayIPaddress() const { return m_gateway; }

  virtual int UpdateLANnetworkGateway(std::int64_t timeout_ms) = 0;
  virtual int TestNetworkConnection() = 0;
  virtual int AddRoute(const std::string& destination, const std::string& interface) = 0;
  virtual int AddRoute(const std::string& destination) = 0;
  virtual int DeleteRoute(const std::string& destination) = 0;
  virtual int DeleteRoutes() = 0;

 protected:
  void SetGatewayIPaddress(const std::string& address) { m_gateway = address; }

 private:
  std::string m_lanName, m_gateway = "0.0.0.0";
};
