#include "services/ferry/FerryHelper.h"

#include <algorithm>
#include <cstdio>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/sockets/Socket.h"
#include "platform/IgnoreCase.h"

namespace {

constexpr struct {
  ErrorRow adding{93000, Cascade, "FerryHelper::AddRoute(): Error. \n \t (FERRYHELPER_ADDROUTE)"};
  ErrorRow routeRefused{93001, Root,
                        "FerryHelper::AddRoute(): Error \n \t Failed to add the requested IP address to the routing "
                        "table.\n\t(FERRYHELPER_ADDROUTE_CREATEIPFORWARDENTRY)"};
  ErrorRow deletionRefused{93002, Root,
                           "FerryHelper::DeleteRoute(): Error \n \t Failed to delete the requested IP address from the "
                           "routing table.\n\t(FERRYHELPER_DELETEROUTE)"};
  ErrorRow noAdapter{93003, Root,
                     "FerryHelper::UpdateLANnetworkGateway(): Error \n \t Failed to query the network "
                     "configuration.\n\t(FERRYHELPER_READNETWORKSETTINGS)"};
  ErrorRow noAddress{93004, Root,
                     "FerryHelper::UpdateLANnetworkGateway(): Error \n \t No valid IP address found for the Ostra "
                     "gateway.\n\t(FERRYHELPER_READNETWORKSETTINGS_GATEWAY)"};
  ErrorRow noHostAddresses{93005, Root,
                           "FerryHelper::TestNetworkConnection(): Error \n \t GetHostByName function call "
                           "failed.\n\t(FERRYHELPER_TESTNETWORKCONNECTION_GETHOSTBYNAME)"};
  ErrorRow gatewayDown{93006, Root,
                       "FerryHelper::TestNetworkConnection(): Error \n \t The Ostra gateway is "
                       "down.\n\t(FERRYHELPER_TESTNETWORKCONNECTION)"};
  ErrorRow neighbourStays{93012, Root,
                          "FerryHelper::AddRoute(): Error \n \t Failed to delete the ARP table entry for the given IP "
                          "address.\n\t(FERRYHELPER_ADDROUTE_DELETEIPNETENTRY)"};
  ErrorRow noNeighbourTable{
      93013, Root,
      "FerryHelper::AddRoute(): Error \n \t Failed to retrieve the ARP table.\n\t(FERRYHELPER_ADDROUTE_GETIPNETTABLE)"};
  ErrorRow deletingAll{93014, Cascade, nullptr};
  ErrorRow unknownInterface{93100, Root,
                            "FerryHelper::AddRoute(): Error \n \t Failed to query the network "
                            "configuration.\n\t(FERRYHELPER_ADDROUTE_READNETWORKSETTINGS)"};
} error;

constexpr std::int32_t traceId = 931;
enum Trace { Testing = 1, Tested, AddingToDestination, AddingThroughInterface, Adding };
constexpr TraceNames names[] = {{traceId,
                                 "FerryHelper",
                                 {{Testing, "TestNetworkConnection(): begin"},
                                  {Tested, "TestNetworkConnection(): end"},
                                  {AddingToDestination, "AddRoute(): destination"},
                                  {AddingThroughInterface, "AddRoute(): destination and interface"},
                                  {Adding, "AddRoute(): private"}}}};

constexpr const char *thisMachine = "127.0.0.1", *noAddress = "0.0.0.0";

std::string GetAddress(const platform::NetworkAdapter& adapter) {
  return adapter.isUp && !adapter.addresses.empty() ? ToDottedAddress(adapter.addresses.front()) : noAddress;
}

bool HasAddress(const platform::NetworkAdapter& adapter, const std::string& address) {
  return adapter.isUp && std::ranges::count(adapter.addresses, address, ToDottedAddress) > 0;
}

// The answer to the client has no room for the system's reason.
bool Failed(std::error_code reason, const char* symbol) {
  if (reason) std::fprintf(stderr, "ROOT ERROR: %s\n%s\n", symbol, reason.message().c_str());
  return static_cast<bool>(reason);
}

}  // namespace

extern const Catalogue ferryHelperCatalogue{error, names};

FerryHelper::FerryHelper() { FerryHelperBase::SetLANname("Z-Network"); }

bool FerryHelper::ListNetworkAdapters(std::vector<platform::NetworkAdapter>& adapters) const {
  if (platform::ListNetworkAdapters(adapters)) {
    std::puts("Call to GetAdaptersInfo failed.");
    return false;
  }
  std::erase_if(adapters, [&](const platform::NetworkAdapter& adapter) {
    return adapter.isLoopback && !platform::EqualsIgnoringCase(adapter.name, GetLANname());
  });
  return true;
}

// Without a name an adapter is only chosen where there is little doubt: among at most two, and never a dial-up
// connection.
std::optional<FerryHelper::Way> FerryHelper::FindAdapterByConnectionName(const std::string& name) const {
  std::vector<platform::NetworkAdapter> adapters;
  if (!ListNetworkAdapters(adapters)) return std::nullopt;
  for (const platform::NetworkAdapter& adapter : adapters) {
    if (name.empty() ? adapters.size() <= 2 && adapter.name != "PPP Adapter."
                     : platform::EqualsIgnoringCase(adapter.name, name))
      return Way{GetAddress(adapter), adapter.index};
  }
  return std::nullopt;
}

std::optional<FerryHelper::Way> FerryHelper::FindAdapterByAddress(const std::string& address) const {
  std::vector<platform::NetworkAdapter> adapters;
  if (!ListNetworkAdapters(adapters)) return std::nullopt;
  const auto found = std::ranges::find_if(adapters, [&](const auto& adapter) { return HasAddress(adapter, address); });
  if (found == adapters.end()) return std::nullopt;
  return Way{address, found->index};
}

int FerryHelper::UpdateLANnetworkGateway(std::int64_t) {
  const auto way = FindAdapterByConnectionName(GetLANname());
  if (!way) return Raise(error.noAdapter, this);
  SetGatewayIPaddress(way->nextHop);
  if (way->nextHop == noAddress) return Raise(error.noAddress, this);
  m_adapter = way->adapter;
  return 0;
}

int FerryHelper::TestNetworkConnection() {
  LogTrace(traceId, Testing, this);
  std::vector<platform::NetworkAdapter> adapters;
  if (!ListNetworkAdapters(adapters)) return Raise(error.noHostAddresses, this);
  // An adapter that was removed and made anew counts as lost, even if it has the same address: only when they hear of a
  // loss do clients join their multicast group again, on the new adapter.
  const auto hasGateway = [&](const auto& adapter) {
    return adapter.index == m_adapter && HasAddress(adapter, GetGatewayIPaddress());
  };
  if (std::ranges::none_of(adapters, hasGateway)) return Raise(error.gatewayDown, this);
  LogTrace(traceId, Tested, this);
  return 0;
}

int FerryHelper::AddRoute(const std::string& destination) {
  LogTrace(traceId, AddingToDestination, this);
  return AddRoute(destination, GetGatewayWay()) ? Push(error.adding, this) : 0;
}

int FerryHelper::AddRoute(const std::string& destination, const std::string& interface) {
  LogTrace(traceId, AddingThroughInterface, this);
  const auto way = FindAdapterByAddress(interface);
  if (!way) return Raise(error.unknownInterface, this);
  return AddRoute(destination, *way) ? Push(error.adding, this) : 0;
}

// The host's entry in the neighbour table is deleted too: another device may have taken over the address.
int FerryHelper::AddRoute(const std::string& destination, const Way& way) {
  LogTrace(traceId, Adding, this);
  if (destination.empty() || destination == thisMachine) return 0;
  if (!ZSocket::IsValidIpAddress(destination)) return Raise(error.routeRefused, this);
  if (!Find(destination)) m_routes.push_back({destination});
  if (destination == way.nextHop) return 0;

  if (DeleteRoute(destination)) return Push(error.adding, this);
  Remembered& remembered = *Find(destination);
  remembered.way = way;
  const platform::HostRoute route = way.To(destination);
  if (Failed(platform::DeleteNeighbour(route.destination, route.adapter), "FERRYHELPER_ADDROUTE_DELETEIPNETENTRY"))
    return Raise(error.neighbourStays, this);
  if (Failed(platform::AddHostRoute(route), "FERRYHELPER_ADDROUTE_CREATEIPFORWARDENTRY"))
    return Raise(error.routeRefused, this);
  remembered.isInUse = true;
  return 0;
}

void FerryHelper::RestoreRoutes() {
  for (Remembered& route : m_routes) {
    const auto way = route.isInUse ? FindAdapterByAddress(route.way->nextHop) : std::nullopt;
    if (!way) continue;
    route.way = way;  // the adapter may be a new one
    Failed(platform::AddHostRoute(way->To(route.destination)), "FERRYHELPER_ADDROUTE_CREATEIPFORWARDENTRY");
  }
}

int FerryHelper::DeleteRoute(const std::string& destination) {
  if (destination == thisMachine || !ZSocket::IsValidIpAddress(destination)) return 0;
  Remembered* const remembered = Find(destination);
  const Way way = remembered && remembered->way ? *remembered->way : GetGatewayWay();
  if (Failed(platform::DeleteHostRoute(way.To(destination)), "FERRYHELPER_DELETEROUTE"))
    return Raise(error.deletionRefused, this);
  if (remembered) remembered->isInUse = false;
  return 0;
}

int FerryHelper::DeleteRoutes() {
  bool failed = false;
  for (const Remembered& route : m_routes) {
    if (route.destination != GetGatewayIPaddress() && DeleteRoute(route.destination)) failed = true;
  }
  m_routes.clear();
  return failed ? Push(error.deletingAll, this) : 0;
}

platform::HostRoute FerryHelper::Way::To(const std::string& destination) const {
  return {ParseDottedAddress(destination), ParseDottedAddress(nextHop), adapter};
}

FerryHelper::Remembered* FerryHelper::Find(const std::string& destination) {
  const auto found = std::ranges::find(m_routes, destination, &Remembered::destination);
  return found == m_routes.end() ? nullptr : &*found;
}
