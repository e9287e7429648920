/*
 * Drives the network state machine with a network that counts its calls, and checks when it tries
 * again, what it reports and what it dumps. The tests call Go until a counter or a state is
 * reached, so they depend on steps and not on fixed sleeps. The machine owns the network; the
 * tests keep a plain reference to read the counters, which is valid only while the machine lives.
 */
#include "net/connections/NetworkStateMachine.h"

#include <gtest/gtest.h>

#include <future>

#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "net/ferry/FerryHelperProxy.h"
#include "peers/Connection.h"
#include "peers/DatagramPort.h"

namespace {

constexpr std::uint16_t port = 50130;

// A network that is there while somebody listens at its port.
class Network : public ZNetworkConnection {
 public:
  // The comma counts the attempt first and then returns the router's result, so failed attempts
  // count too.
  int SetLANname(const std::string& name) override { return ++namings, m_router.SetLANname(name); }
  int OpenSockets() override {
    ++openings;
    m_netObject = std::make_unique<ZNetObjectEthernetTCP>(
        NetObjectOptions{.peerAddress = "127.0.0.1", .peerPort = port, .connectTimeout_ms = 5});
    return m_netObject->IsOpen() ? 0 : 2201;
  }
  void CloseSockets() override { m_netObject.reset(); }
  int TestNetworkConnection() override { return ++tests, 0; }
  // May be asked only between OpenSockets and CloseSockets, which make and destroy the object
  // behind the pointer.
  bool IsConnectionLost() const override { return m_netObject->IsConnectionLost(); }
  int HandleConnectionReset(std::int64_t, std::int64_t) override { return CloseSockets(), OpenSockets(); }
  int ReactToAllPendingEvents() override {
    std::unique_ptr<ZMessage> message;
    return m_netObject->Receive(message);
  }

  int namings = 0, openings = 0, tests = 0;

 private:
  FerryHelperProxy m_router;
  std::unique_ptr<ZNetObjectEthernetTCP> m_netObject;
};

}  // namespace

TEST(NetworkStateMachine, FindsALostNetworkAgain) {
  auto connection = std::make_unique<Network>();
  // Taken before the move: moving a unique_ptr leaves the object where it is.
  Network& network = *connection;
  std::vector<int> reports;
  ZZNetworkStateMachine machine("Z-Network", std::move(connection), {.connect_ms = 2, .test_ms = 2},
                                [&] { reports.push_back(GetErrorHandler().GetRootError()); });
  const auto goUntil = [&](const auto& reached) {
    while (!reached()) ASSERT_EQ(machine.Go(), 0);
  };
  machine.Start();
  // Three attempts fail in the same way, but only the first is reported.
  goUntil([&] { return network.namings == 3; });
  EXPECT_EQ(reports, std::vector{17003}) << "the router service is missing: said once";
  {
    peers::DatagramPort service(22022);
    // Declared after the service, so destroyed before it, and the future of std::async waits for
    // its thread: the thread cannot outlive the service.
    const auto answer = std::async(std::launch::async, [&] {
      const std::string request = service.Receive();
      // Without the cast, a byte above 127 would become a negative number where char is signed.
      service.Answer(peers::Frame(936, "", 2, static_cast<unsigned char>(request.at(4))));
    });
    goUntil([&] { return network.openings == 3; });
  }
  EXPECT_EQ(reports, (std::vector{17003, 4031})) << "nobody is there yet: said once";

  // The second round shows that a recovery makes the same errors worth reporting again.
  for (int time = 0; time < 2; ++time) {
    reports.clear();
    ZSocketTCP listener;
    ASSERT_EQ(listener.OpenServerSocket(port, 1), 0);
    goUntil([&] { return machine.GetState() == ZZNetworkStateMachine::RUNNING; });
    const int tests = network.tests;
    goUntil([&] { return network.tests > tests; });

    std::unique_ptr<ZSocketTCP> peer;
    // The machine is already running: the system completes a connection in the listener's queue
    // before anybody accepts it.
    ASSERT_EQ(listener.AcceptConnection(peer, 1000), 0);
    // The listener goes before the peer, so that the attempts after the loss find nobody.
    listener.Close();
    peer.reset();
    const int openings = network.openings;
    goUntil([&] { return network.openings == openings + 3; });
    EXPECT_EQ(reports, (std::vector{2111, 4031}));
  }
  // Three failures and one success make 4; the two losses since then added none.
  EXPECT_EQ(network.namings, 4) << "the name is given once";
}

TEST(NetworkStateMachine, LeavesTimeBetweenAttempts) {
  constexpr std::int64_t period_ms = 100;
  struct SlowNetwork : Network {
    int SetLANname(const std::string&) override {
      SleepMilliseconds(period_ms + 10);
      return ++namings, Raise(17003);
    }
  };
  auto connection = std::make_unique<SlowNetwork>();
  const SlowNetwork& network = *connection;
  ZZNetworkStateMachine machine("", std::move(connection), {.connect_ms = period_ms}, [] {});
  machine.Start();
  while (network.namings == 0) machine.Go();
  // The attempt began at least 110 ms ago, more than the period of 100, so a period counted from
  // its start would be over by now.
  machine.Go();
  EXPECT_EQ(network.namings, 1) << "an attempt that took longer than the period is not followed by the next at once";
}

TEST(NetworkStateMachine, ShowsItself) {
  // Two different periods, so that a mix-up would show in the dump.
  ZZNetworkStateMachine machine("", std::make_unique<Network>(), {.connect_ms = 1001, .test_ms = 2887}, [] {});
  machine.Start();
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("machine");
  EXPECT_EQ(machine.Dump(top), 0);
  EXPECT_EQ(top.Attribute("class"), "ZZNetworkStateMachine");
  xml::Cursor inside = top.Inside();
  std::string state;
  int period = 0;
  EXPECT_TRUE(inside.Read("m_currentState", state) && inside.Read("m_networkTestPeriod_ms", period));
  EXPECT_EQ(state, "ZNETWORKSTATEMACHINESTATE_CONNECTING");
  EXPECT_EQ(period, 2887);
}
