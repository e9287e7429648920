/*
 * Sends datagrams as cameras, controllers and probes would, from loopback addresses or through
 * made-up adapters, and checks who is answered, who gets a route and which client is handed a
 * registration. The simple tests open the driver's network with three clients and let Pass run its
 * events until a last question has been answered, so what was sent before it has been dealt with.
 * The tests with two adapters leave opening and reacting to the network's state machine, which
 * they drive by Go.
 */
#include "ostra/network/DriverNetwork.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>

#include "Faults.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "net/connections/NetworkStateMachine.h"
#include "peers/Connection.h"
#include "peers/ostra/Announcer.h"
#include "support/CameraNetwork.h"
#include "support/OwnNetwork.h"

using namespace peers;

namespace {

struct Client : ZOstraDriverNetworkClient {
  bool TakesCamera(const ZSystemInfoCamera&) const override { return true; }
  bool TakesController(const ZSystemInfoController&) const override { return true; }
  bool TakesProbe(const ZSystemInfoProbe&) const override { return true; }
  int AddCamera(const ZSystemInfoCamera& camera) override { return Take(camera.serialNumber + " " + camera.ipAddress); }
  int AddController(const ZSystemInfoController& one) override { return Take(one.serialNumber + " " + one.ipAddress); }
  int AddProbe(const ZSystemInfoProbe& probe) override {
    return Take(probe.probeSerialNumber + " " + probe.softwareVersion + " " + probe.ipAddress);
  }
  int Take(const std::string& who) {
    taken.push_back(who);
    return 0;
  }
  std::vector<std::string> taken;
};

// Datagrams on loopback are there as soon as they are sent.
class DriverNetwork : public testing::Test {
 protected:
  void Open(bool simulation = false) {
    network.emplace(simulation);
    // Registrations are offered in this order: the first client declines them, and second should
    // stay empty as long as client accepts.
    network->AddNetworkClient(takesNothing);
    network->AddNetworkClient(client);
    network->AddNetworkClient(second);
    ASSERT_EQ(network->SetLANname("Z-Network"), 0);
    ASSERT_EQ(network->HandleConnectionReset(0, 10000), 0) << GetErrorHandler().GetErrorCodeList(0);
  }
  void Pass() {  // until a question that was sent last is answered
    Announcer proxy("127.0.0.9");
    // Sent after the devices' datagrams, so its answer, 340 with the same number 77, means that
    // theirs have been read. Up to 1000 passes of 10 ms are allowed.
    proxy.Send(Frame(342, {}, 77));
    std::string answer;
    for (int pass = 0; pass < 1000 && answer.empty(); ++pass) {
      EXPECT_EQ(network->ReactToAllPendingEvents(), 0);
      answer = proxy.Receive(10);
    }
    EXPECT_EQ(Gist(answer), U16(340) + U16(77));
  }
  // Keeps bytes 2 and 3, the class, and 6 and 7, the number of the request that is answered. A
  // frame of another length is returned whole, so that a failed comparison shows it.
  static std::string Gist(const std::string& frame) {
    return frame.size() == 8 ? frame.substr(2, 2) + frame.substr(6) : frame;
  }

  support::CameraNetwork cameraNetwork;
  Faults faults;
  ZOstraDriverNetworkClient takesNothing;
  Client client, second;
  std::optional<ZOstraDriverNetwork> network;
};

TEST_F(DriverNetwork, WhoAsksIsAnsweredOnceHeHasARoute) {
  Open();
  for (const auto& [address, question, answer] :
       {std::tuple{"127.0.0.2", 308, 305}, {"127.0.0.3", 313, 310}, {"127.0.0.1", 445, 446}}) {
    Announcer device(address);
    device.Send(Frame(question, {}, 5));
    Pass();
    EXPECT_EQ(Gist(device.Receive()), U16(answer) + U16(5));
  }
  const std::string routes = support::Ip("route");
  EXPECT_NE(routes.find("127.0.0.2"), routes.npos);
  EXPECT_NE(routes.find("127.0.0.3"), routes.npos);
  EXPECT_EQ(routes.find("127.0.0.9"), routes.npos);
  EXPECT_EQ(faults, Texts{});
  EXPECT_EQ(network->OpenSockets(), 35105);

  cameraNetwork.ferry.reset();
  Announcer unrouted("127.0.0.4");
  unrouted.Send(Frame(313));
  Pass();
  EXPECT_EQ(unrouted.Receive(0), "");
  ASSERT_EQ(faults.size(), 1U);
  EXPECT_TRUE(faults[0].starts_with("35121:35110:93300")) << faults[0];
}

TEST_F(DriverNetwork, ARegistrationGoesToTheFirstClientThatTakesIt) {
  Open();
  std::string unsure = CameraInfo(2);
  unsure.replace(unsure.find("127.0.2.2"), 9, "Undefined");
  Announcer device("127.0.0.5");
  device.Send(Frame(306, CameraInfo(1)));
  device.Send(Frame(306, unsure));
  device.Send(Frame(311, ControllerInfo(1, true)));
  device.Send(Frame(341, Text("") + Text("") + Text("") + Text("") + Text("") + I32(0) + I32(0)));
  device.Send(Frame(443, Text("<Probe><SerialNumber>P1</SerialNumber><SoftwareVersion>1.2</SoftwareVersion></Probe>")));
  device.Send(Frame(443, Text("<Probe")));
  // A stray byte, a body that is too short, a class that the driver itself sends: none of it may
  // reach a client or be told as a fault.
  for (const std::string& nonsense :
       {std::string("?"), Frame(311, "short"), Frame(310), Frame(9999), Frame(261, "12345")})
    device.Send(nonsense);
  Pass();
  EXPECT_EQ(client.taken, (Texts{"OSC-SIM01 127.0.2.1", "OSC-SIM02 127.0.0.5", "CTL-SIM01 127.0.0.5",
                                 "P1 1.2 127.0.0.1", "Undefined Undefined 127.0.0.1"}));
  EXPECT_TRUE(second.taken.empty());
  EXPECT_EQ(faults, Texts{});
}

TEST_F(DriverNetwork, WhoHasRegisteredCanBeSpokenToAndAwaited) {
  Open();
  Announcer device("127.0.0.5");
  // The last argument, 8, is the number that the wait below looks for; nobody sends a 9, so the
  // wait for it runs out with 35101.
  device.Send(Frame(311, ControllerInfo(1, false), 1, 8));
  ASSERT_EQ(network->WaitForReplyOnConfigConnection(8, 10000), 0);
  EXPECT_EQ(network->WaitForReplyOnConfigConnection(9, 1), 35101);
  ASSERT_EQ(network->GenerateEvent(ZMessageOstraConfig2Controller_acknowledgement(1)), 0);
  EXPECT_EQ(Gist(device.Receive()), U16(310) + U16(1));
  EXPECT_EQ(network->GenerateEvent(ZMessageController2OstraConfig_driverAlive()), 35116);
  network->CloseSockets();
  EXPECT_EQ(network->GenerateEvent(ZMessageOstraConfig2Controller_acknowledgement()), 35116);
}

TEST_F(DriverNetwork, TheServersOwnAddressCostsOnlyItsSenderAndIsToldOnceASecond) {
  Open();
  Announcer impostor("127.0.0.1"), honest("127.0.0.2");
  const ZStopwatch watch;
  // Twenty refusals in a row may give one message and one more for each further second; the honest
  // device behind them is still registered.
  for (int i = 0; i < 20; ++i) impostor.Send(Frame(311, ControllerInfo(1, false)));
  honest.Send(Frame(311, ControllerInfo(2, false)));
  Pass();
  EXPECT_EQ(client.taken, (Texts{"CTL-SIM02 127.0.0.2"}));
  ASSERT_FALSE(faults.empty());
  EXPECT_EQ(faults.front(), "35115:31100:35113:35107");
  EXPECT_LE(std::ssize(faults), 1 + watch.GetElapsedMilliseconds() / 1000);

  // In a simulation the devices run on the server itself, so the same address is accepted.
  Open(true);
  impostor.Send(Frame(311, ControllerInfo(1, false)));
  Pass();
  EXPECT_TRUE(client.taken.back().ends_with("127.0.0.1"));
}

// A machine with an adapter for the cameras and one for the office, run as in the server.
class TwoAdapters : public testing::Test {
 protected:
  TwoAdapters() {
    // Has to come first, for the adapters and routes that follow belong to the network entered
    // here; the machine starts last, when both adapters are there.
    support::EnterOwnNetwork();
    ConnectCameras();
    support::AddAdapter("office", "10.2.0.1/24", "10.6.0.6", [&] { office.emplace("10.6.0.6"); });
    ferry.emplace();
    machine.Start();
  }
  void ConnectCameras() {
    support::AddAdapter("cameras", "10.1.0.1/24", "10.7.0.7", [&] { camera.emplace("10.7.0.7"); });
    support::Ip("link set cameras alias Z-Network");
  }
  // Asks until it is answered.
  static void Ask(DatagramPort& port, const char* to, unsigned question, const char* through, const auto& pass) {
    // Sends again after each vain wait and lets the other side react in between, since a question
    // that comes before the network is ready gets no answer.
    for (const ZStopwatch watch; port.Receive(1).empty(); pass()) {
      ASSERT_LT(watch.GetElapsedMilliseconds(), 20000);
      port.Send(to, 10000, Frame(question), {inet_addr(through)});
    }
  }

  std::optional<DatagramPort> camera, office;
  std::optional<support::FerryProgram> ferry;
  ZZNetworkStateMachine machine{"Z-Network", std::make_unique<ZOstraDriverNetwork>(false), {1, 1}, [] {}};
};

TEST_F(TwoAdapters, OnlyTheCamerasGetRoutes) {
  const auto pass = [&] {
    // The office asks the same question in each pass, and must still have left no route at the
    // end.
    for (const char* address : {"10.1.0.1", "10.2.0.1"}) office->Send(address, 10000, Frame(313));
    EXPECT_EQ(machine.Go(), 0);
  };
  DatagramPort service(23456), other(23457);
  Ask(*camera, "225.0.0.37", 313, "10.7.0.7", pass);
  Ask(service, "225.0.0.37", 445, "10.1.0.1", pass);
  Ask(other, "127.0.0.1", 445, "127.0.0.1", pass);
  EXPECT_EQ(support::Ip("route show proto boot"), "10.7.0.7 dev cameras scope link src 10.1.0.1 metric 1 \n");
}

TEST_F(TwoAdapters, CamerasAreFoundAgainOnAnAdapterThatWasMadeAnew) {
  const auto pass = [&] { EXPECT_EQ(machine.Go(), 0); };
  Ask(*camera, "225.0.0.37", 313, "10.7.0.7", pass);
  support::Ip("link delete cameras");
  // Same name, alias and addresses, yet another adapter to the kernel: what was tied to the old
  // one is gone, so the machine has to set itself up again.
  ConnectCameras();
  Ask(*camera, "225.0.0.37", 313, "10.7.0.7", pass);
}

}  // namespace
