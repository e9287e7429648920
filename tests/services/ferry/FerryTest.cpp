/*
 * Tests the program that sets routes to cameras, against the kernel's real routing table in a
 * network of the test's own. The fixture makes two adapters, FerryProgram runs the service, and
 * FerryHelperProxy sends it requests and answers an error code, or 0. What happened is then judged
 * by the output of the ip command and not by the service's word alone. Routes outlive the process
 * that made them, so several tests look at what is left after an outage or a restart.
 */
#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "net/Module.h"
#include "net/ferry/FerryHelperProxy.h"
#include "peers/Connection.h"
#include "peers/Misdeeds.h"
#include "support/CameraNetwork.h"
#include "support/Installation.h"
#include "support/OwnNetwork.h"
#include "support/Screen.h"

void StartTestedModules() { StartModules({&netModule}); }

namespace {

using support::FerryProgram;
using support::Ip;

// A machine with a camera adapter and an office adapter.
class Ferry : public testing::Test {
 protected:
  // The own network must be entered first, or the adapters would be made among those of the
  // machine.
  Ferry() {
    support::EnterOwnNetwork();
    AddAdapter("camera", "10.1.0.1/24");
    AddAdapter("office", "10.2.0.1/24");
    // The service finds its adapter by alias or by name and ignores case: this one is found as
    // well as the adapter Z-Network in a later test.
    Ip("link set camera alias z-NETWORK");
  }

  static void AddAdapter(const std::string& name, const std::string& address) {
    // A veth adapter has a carrier only while its other end is up too, hence the second command.
    Ip("link add " + name + " up type veth peer name " + name + "-end");
    Ip("link set " + name + "-end up");
    Ip("address add " + address + " dev " + name);
  }

  // Without those that the kernel makes for the adapters' own networks; "linkdown" passes a moment after their start.
  static std::string Routes() {
    std::string routes = Ip("route show proto boot");
    // 9 is the length of "linkdown " with its blank. What remains can be compared with the
    // constants below.
    for (std::size_t at; (at = routes.find("linkdown ")) != std::string::npos;) routes.erase(at, 9);
    return routes;
  }

  // The error handler is asked only after a failure, so an error from an earlier call is not taken
  // for a new one.
  static int RootOf(int failed) { return failed ? GetErrorHandler().GetRootError() : 0; }

  FerryHelperProxy m_proxy;
};

// Exactly as the ip command prints it, with the blank before the line's end.
constexpr char toCamera[] = "10.7.0.7 dev camera scope link src 10.1.0.1 metric 1 \n";
constexpr char toOffice[] = "10.8.0.8 dev office scope link src 10.2.0.1 metric 1 \n";

}  // namespace

TEST_F(Ferry, AddsAndDeletesRoutes) {
  FerryProgram ferry;
  ASSERT_EQ(m_proxy.UpdateLANnetworkGateway(5000), 0);
  EXPECT_EQ(m_proxy.GetGatewayIPaddress(), "10.1.0.1");

  // Permanent neighbour entries for the same address on both adapters. Adding the route through
  // the camera adapter must remove the entry there and leave the office's alone.
  Ip("neigh add 10.7.0.7 lladdr 02:00:00:00:00:07 dev camera");
  Ip("neigh add 10.7.0.7 lladdr 02:00:00:00:00:08 dev office");
  // Adding a route that exists already succeeds and makes no second one.
  for (int again = 0; again < 2; ++again) {
    EXPECT_EQ(m_proxy.AddRoute("10.7.0.7"), 0);
    EXPECT_EQ(m_proxy.AddRoute("10.8.0.8", "10.2.0.1"), 0);
    EXPECT_EQ(Routes(), std::string(toCamera) + toOffice);
  }
  EXPECT_EQ(Ip("-4 neigh show nud permanent"), "10.7.0.7 dev office lladdr 02:00:00:00:00:08 PERMANENT \n");

  EXPECT_EQ(m_proxy.DeleteRoute("10.8.0.8"), 0);
  // Deleting what is no longer there counts as success.
  EXPECT_EQ(m_proxy.DeleteRoute("10.8.0.8"), 0);
  EXPECT_EQ(Routes(), toCamera);
  // A destination has one route of the service at a time, so the new gateway replaces the old one.
  EXPECT_EQ(m_proxy.AddRoute("10.7.0.7", "10.2.0.1"), 0);
  EXPECT_EQ(Routes(), "10.7.0.7 dev office scope link src 10.2.0.1 metric 1 \n");
  // Without a gateway the route goes through the camera adapter. Together with the one above there
  // are two routes for DeleteRoutes to clear.
  EXPECT_EQ(m_proxy.AddRoute("10.9.0.9"), 0);
  EXPECT_EQ(m_proxy.DeleteRoutes(), 0);
  EXPECT_EQ(Routes(), "");
}

TEST_F(Ferry, LeavesItsRoutesWhenItStopsAndTakesThemOverAgain) {
  const support::Installation installation({"Ferry"});
  // The second run meets the route that the first one left, and has to end with that single route
  // and not fail over it.
  for (int run = 0; run < 2; ++run) {
    FerryProgram ferry(installation / "bin/Ferry");
    EXPECT_EQ(m_proxy.AddRoute("10.8.0.8", "10.2.0.1"), 0);
    EXPECT_EQ(ferry.End(), 0);
    EXPECT_EQ(Routes(), toOffice);
  }
}

TEST_F(Ferry, LeavesTheRoutesOfOthersAlone) {
  // The first has the same destination and metric as the service's own route would have, the
  // second goes to a gateway. Both must survive everything below.
  Ip("route add 10.7.0.7 dev office metric 1");
  Ip("route add 10.7.0.7 via 10.1.0.2 metric 5");
  const std::string before = Routes();
  // With this alias no adapter has the name that the service looks for.
  Ip("link set camera alias other");
  FerryProgram ferry;
  EXPECT_EQ(m_proxy.DeleteRoute("10.7.0.7"), 0);
  EXPECT_EQ(RootOf(m_proxy.AddRoute("10.7.0.7")), 93001);  // it knows no adapter yet
  EXPECT_EQ(m_proxy.SetLANname("Other"), 0);
  EXPECT_EQ(m_proxy.UpdateLANnetworkGateway(5000), 0);
  EXPECT_EQ(m_proxy.AddRoute("10.7.0.7"), 0);
  EXPECT_EQ(m_proxy.DeleteRoute("10.7.0.7"), 0);
  EXPECT_EQ(m_proxy.DeleteRoute("10.7.0.7"), 0);
  // The service added its route and deleted it again, while the equal destination of the others
  // was never touched.
  EXPECT_EQ(Routes(), before);
}

TEST_F(Ferry, MakesNoRouteOfWhatIsNone) {
  FerryProgram ferry;
  const std::pair<const char*, int> cases[] = {{"", 0},           {"127.0.0.1", 0},      {"10.1.0.1", 0},
                                               {"camera", 93001}, {"10.7.0.256", 93001}, {"10.7.0.7; reboot", 93001}};
  for (const auto& [destination, root] : cases) {
    EXPECT_EQ(RootOf(m_proxy.AddRoute(destination)), root) << destination;
    EXPECT_EQ(Routes(), "") << destination;
    EXPECT_EQ(m_proxy.DeleteRoute(destination), 0) << destination;
  }
  EXPECT_EQ(RootOf(m_proxy.AddRoute("10.7.0.7", "10.3.0.1")), 93100);
  EXPECT_EQ(RootOf(m_proxy.AddRoute("10.7.0.7", "127.0.0.1")), 93100);
}

TEST_F(Ferry, TellsWhetherTheNetworkIsUpAndAddsItsRoutesAgain) {
  FerryProgram ferry;
  for (const char* device : {"10.7.0.7", "10.9.0.9"}) ASSERT_EQ(m_proxy.AddRoute(device), 0);
  // Deleted before the outages, so it must not return with the routes that are added again.
  ASSERT_EQ(m_proxy.DeleteRoute("10.9.0.9"), 0);
  Ip("address add 10.4.0.1/24 dev camera");  // the first one comes back behind it
  // Three ways to lose the network: the link goes down, one address is deleted, or all of them
  // are. The kernel drops the routes in each case, and the service has to put them back.
  const std::pair<const char*, const char*> outages[] = {
      {"link set camera down", "link set camera up"},
      {"address delete 10.1.0.1/24 dev camera", "address add 10.1.0.1/24 dev camera"},
      {"address flush dev camera", "address add 10.1.0.1/24 dev camera"}};
  for (const auto& [begin, end] : outages) {
    Ip(begin);
    EXPECT_EQ(RootOf(m_proxy.TestNetworkConnection()), 93303) << begin;
    EXPECT_EQ(Routes(), "") << begin;
    Ip(end);
    EXPECT_EQ(m_proxy.TestNetworkConnection(), 0) << end;
    EXPECT_TRUE(support::Eventually([] { return Routes() == toCamera; })) << end;
  }

  Ip("link set camera down");
  // An adapter that is there but down gives 93004, and one that is not there gives 93003.
  EXPECT_EQ(RootOf(m_proxy.UpdateLANnetworkGateway(5000)), 93004);
  Ip("link delete camera");
  EXPECT_EQ(RootOf(m_proxy.UpdateLANnetworkGateway(5000)), 93003);
  EXPECT_EQ(RootOf(m_proxy.TestNetworkConnection()), 93303);
  // Found by its own name this time, without an alias.
  AddAdapter("Z-Network", "10.5.0.1/24");
  EXPECT_EQ(m_proxy.UpdateLANnetworkGateway(5000), 0);
  EXPECT_EQ(m_proxy.GetGatewayIPaddress(), "10.5.0.1");
  EXPECT_EQ(m_proxy.TestNetworkConnection(), 0);
}

TEST_F(Ferry, IsRemindedOfTheAdaptersNameWhenItWasStartedAgain) {
  Ip("link set camera alias Cameras");
  {
    FerryProgram ferry;
    // Only this first process is told the name. The proxy outlives it and remembers.
    ASSERT_EQ(m_proxy.SetLANname("Cameras"), 0);
  }
  FerryProgram ferry;
  // The new process looks for the usual name and fails. The proxy then passes on the remembered
  // one, so the second attempt succeeds.
  EXPECT_EQ(RootOf(m_proxy.UpdateLANnetworkGateway(5000)), 93003);
  EXPECT_EQ(m_proxy.UpdateLANnetworkGateway(5000), 0);
  EXPECT_EQ(m_proxy.GetGatewayIPaddress(), "10.1.0.1");
}

TEST_F(Ferry, ServesLoopbackWhenItHasTheName) {
  // With this adapter gone, no other than loopback can have the name.
  Ip("link delete camera");
  support::CameraNetwork network;
  EXPECT_EQ(m_proxy.UpdateLANnetworkGateway(5000), 0);
  EXPECT_EQ(m_proxy.GetGatewayIPaddress(), "127.0.0.1");
  EXPECT_EQ(m_proxy.TestNetworkConnection(), 0);
  EXPECT_EQ(m_proxy.AddRoute("127.0.0.2"), 0);
}

TEST_F(Ferry, ObeysOnlyThisMachineAndOutlivesAnyDatagram) {
  FerryProgram ferry;
  // A second service ends with exit code 1 while the first one is running.
  EXPECT_EQ(Program(Installed("bin/Ferry")).GetExitCode(), 1);
  // None of these datagrams may stop the service or change a route. The requests further down show
  // that it still answers.
  for (const peers::Misdeed& misdeed : peers::DatagramMisdeeds()) peers::SendDatagram(22022, misdeed.bytes);
  peers::SendDatagram(22022, peers::Frame(936));
  peers::SendDatagram(22022, peers::Frame(944, peers::Text("10.6.0.6")));
  peers::SendDatagram(22022, peers::Frame(937, peers::Text(std::string(300, '1'))));

  const std::pair<const char*, const char*> ways[] = {
      {"127.0.0.2", "127.0.0.1"}, {"10.2.0.1", "127.0.0.1"}, {"10.2.0.1", "10.2.0.1"}, {"127.0.0.1", "10.2.0.1"}};
  for (const auto& [from, to] : ways) {
    ZNetObjectEthernetUDP stranger({.peerAddress = to, .peerPort = 22022, .localAddress = from});
    ZMessage2RouterAddIPAddress request("10.6.0.6");
    ASSERT_EQ(stranger.Send(request), 0);
    EXPECT_EQ(m_proxy.AddRoute("10.7.0.7"), 0);  // requests are served in order
    std::unique_ptr<ZMessage> answer;
    // Receive succeeds without a message, so the request was passed over in silence and not
    // answered with an error.
    EXPECT_EQ(stranger.Receive(answer), 0);
    EXPECT_FALSE(answer) << from << " to " << to;
  }
  // Only the proxy's route is there, and none to 10.6.0.6.
  EXPECT_EQ(Routes(), toCamera);
}

TEST_F(Ferry, SaysSoWhenItMayNotChangeRoutes) {
  // Takes away the capability to administer the network, which even root needs to change routes.
  FerryProgram ferry("setpriv --bounding-set -net_admin --inh-caps -net_admin " + Installed("bin/Ferry"));
  EXPECT_EQ(RootOf(m_proxy.AddRoute("10.7.0.7")), 93002);
  // The root error 93002 is wrapped in 93000, and the system's own words go to the program's
  // output.
  EXPECT_EQ(GetErrorHandler().GetErrorCode(1), 93000);
  EXPECT_TRUE(ferry.Says("Operation not permitted"));
  EXPECT_EQ(RootOf(m_proxy.DeleteRoutes()), 93002);
  EXPECT_EQ(m_proxy.DeleteRoutes(), 0);
}
