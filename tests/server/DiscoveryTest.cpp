/*
 * Lets clients ask a running server for its presence by multicast, and checks who gets which
 * answer. Discover repeats its question until a reply comes, which also serves to wait for the
 * server's port to open. The remaining tests add and remove network adapters while the server
 * runs, and stand in for the router service to see which route requests are passed on.
 */
#include <arpa/inet.h>

#include <fstream>
#include <optional>

#include "peers/DatagramPort.h"
#include "server/ServerRig.h"
#include "support/CameraNetwork.h"

using namespace peers;

namespace {

constexpr char serverGroup[] = "225.0.0.39", clientGroup[] = "225.0.0.40";
constexpr std::uint16_t serverPort = 10002;
constexpr unsigned echoRequest = 1360, echoReply = 1361, echoRoute = 1377, addRoute = 944;

// Asks again, as clients do, until the server has opened its port.
std::string Discover(DatagramPort& client, const std::string& text, in_addr adapter = {htonl(INADDR_LOOPBACK)}) {
  // A hundred tries of 100 ms each give the server about ten seconds.
  for (int i = 0; i < 100; ++i) {
    client.Send(serverGroup, serverPort, Frame(echoRequest, Text(text), 77), adapter);
    const std::string reply = client.Receive(100);
    if (!reply.empty()) return reply.substr(2, 2) + reply.substr(6);  // without its length and number
  }
  return "";
}

}  // namespace

TEST(Discovery, AnswersThoseWhoAskTheGroup) {
  ServerRig rig;
  DatagramPort client(23456);
  EXPECT_EQ(Discover(client, ""), U16(echoReply) + U16(77) + Text(""));

  // These are sent without a check of their own; the exchange after them shows that the server
  // still answers, and the last line that its state is unchanged.
  for (const Misdeed& misdeed : DatagramMisdeeds()) SendDatagram(serverPort, misdeed.bytes);
  SendDatagram(serverPort, Frame(echoReply, Text("")));
  SendDatagram(serverPort, Frame(echoRequest, Text("<Request>")));
  client.Join(clientGroup);
  EXPECT_EQ(Discover(client, "<Request><Version>2</Version></Request>"),
            U16(echoReply) + U16(77) +
                Text("<Reply><Version>2</Version><IpAddressRemote>127.0.0.1</IpAddressRemote></Reply>"));
  EXPECT_EQ(rig.GetStateName(), "IDLE");
}

TEST(Discovery, ReachesANewAdapterHoweverManyHaveGone) {
  const auto addAdapter = [](const std::string& network) {
    // The port lives on the heap, so its address stays the same for the callback that opens it and
    // for the caller, who dereferences twice: the pointer, then the optional.
    auto other = std::make_unique<std::optional<DatagramPort>>();  // the adapter goes with it
    support::AddAdapter("to" + network, network + "1/24", network + "2", [&] { other->emplace(network + "2"); });
    return other;
  };
  const auto office = addAdapter("10.1.0.");
  // The kernel now allows a socket two multicast memberships, fewer than the adapters that come
  // and go here. The flush forces the write, so that a failure shows in the check.
  ASSERT_TRUE(std::ofstream("/proc/sys/net/ipv4/igmp_max_memberships") << 2 << std::flush);
  ServerRig rig;
  for (const std::string network : {"10.2.0.", "10.3.0."}) {
    // Destroyed at the end of each round, before the next adapter is added.
    const auto client = addAdapter(network);
    EXPECT_NE(Discover(**client, "", {inet_addr((network + "2").c_str())}), "") << network;
  }
}

TEST(Discovery, HandsRoutesToTheRouterService) {
  ServerRig rig;
  DatagramPort client(23456), router(22022);
  // Routes are sent just once each, so the server's port must be known to be open first.
  ASSERT_NE(Discover(client, ""), "");
  const auto ask = [](const std::string& remote, const std::string& config) {
    SendDatagram(serverPort,
                 Frame(echoRoute, Text("<Route><Version>2</Version><IpAddressRemote>" + remote +
                                       "</IpAddressRemote><IpAddressConfig>" + config + "</IpAddressConfig></Route>")));
  };
  ask("10.0.0.1; reboot", "10.0.0.2");
  ask("", "10.0.0.2");
  ask("10.0.0.1", "10.0.0.2");  // on behalf of another host
  ask("127.0.0.1", "127.0.0.1; reboot");
  ask("127.0.0.1", "10.0.0.2");  // over an adapter by which it has not come
  ask("127.0.0.1", "127.0.0.1");
  // Only the last request is acceptable. Had an earlier one been passed on, it would arrive here
  // first and fail the comparison.
  const std::string request = router.Receive();
  EXPECT_EQ(request.substr(2, 2), U16(addRoute));
  EXPECT_EQ(request.substr(8), Text("127.0.0.1") + Text("127.0.0.1"));
}
