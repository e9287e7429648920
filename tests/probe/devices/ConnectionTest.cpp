/*
 * Checks how connections of probe services come about, are replaced and end, with played services
 * on real sockets. A service connects, is registered, makes its request and plugs its probe in;
 * Admit and Join of the rig shorten this way. The tests then compare what the service was sent,
 * the configurations that were announced and the faults that were reported. A service that
 * misbehaves must cost no more than its own connection, unless its probe is in use by the device.
 */
#include <atomic>
#include <thread>

#include "probe/devices/ProbeRig.h"

TEST(ProbeConnection, DescribesItsProbesAndTellsEveryChange) {
  ProbeRig rig;
  ProbeService three("ZWP-3"), twenty("ZWP-20");
  rig.Join(three);
  rig.Join(twenty);
  std::string description;
  ASSERT_EQ(rig.feedback->Describe(description), 0);
  EXPECT_EQ(description, rig.configurations.back());
  // The line breaks are of no interest here and would only clutter the expected text.
  std::erase_if(description, [](char c) { return c == '\r' || c == '\n'; });
  const std::string rest =
      "<Class>TesselProbe</Class><Tip>3</Tip><NumberOfMarkers>9</NumberOfMarkers><MarkerOffset>4</"
      "MarkerOffset><PortNumber>65535</PortNumber><ProbeSoftwareVersion>simulated</"
      "ProbeSoftwareVersion><ProbeProcessSoftwareVersion>2.7.61</ProbeProcessSoftwareVersion><IpAddress>10.1.2.3</"
      "IpAddress>";
  // ZWP-20 comes first although it joined later and 3 is the smaller number: serial numbers are
  // ordered as text.
  EXPECT_EQ(description, Tag("Configuration", Tag("Probe", Tag("Identity", "ZWP-20") + rest) +
                                                  Tag("Probe", Tag("Identity", "ZWP-3") + rest)));

  three.Send(ProbeService::NewTip, peers::U16(7));
  three.Send(ProbeService::ProbeDisconnected);
  three.Send(ProbeService::NewTip, peers::U16(8));  // of no probe
  three.PlugIn(9);
  three.PlugIn(10);  // the first one stays
  EXPECT_EQ(rig.Commands(three), Lines{});
  // Two for the joining, then one each for tip 7, the disconnection and the probe with tip 9. Tip
  // 8 without a probe and the second plugging in add none.
  ASSERT_EQ(rig.configurations.size(), 5u);
  EXPECT_TRUE(Contains(rig.configurations[2], "<Tip>7<"));
  EXPECT_FALSE(Contains(rig.configurations[3], "ZWP-3"));
  EXPECT_TRUE(Contains(rig.configurations[4], "<Tip>9<"));

  twenty.Connect();  // and so leaves its old connection
  rig.Until([&] { return !Contains(rig.configurations.back(), "ZWP-20"); });
  EXPECT_EQ(rig.faults, Lines{});
}

TEST(ProbeConnection, RefusesAnotherProtocolAndClosesForAnotherSerialNumber) {
  ProbeRig rig;
  ProbeService service("WPX-1"), impostor("WPX-1");
  rig.Admit(service);
  service.Request("WPX-1", 2);
  // A refused protocol leaves the connection open, so the same service can ask again. The replies
  // name the numbers of the requests, 2 and 3.
  service.Request("WPX-1", 1);
  service.PlugIn();
  EXPECT_EQ(rig.Commands(service), (Lines{"serial number accepted, protocol refused, in reply to 2",
                                          "serial number accepted, protocol accepted, in reply to 3"}));

  ASSERT_TRUE(impostor.Connect());
  // Registered in lower case but requested in capitals: the serial number has to agree exactly, or
  // the connection is closed.
  ASSERT_EQ(rig.Register("wpx-1"), 0);
  impostor.Request("WPX-1");
  impostor.PlugIn();
  EXPECT_EQ(rig.Commands(impostor), (Lines{"serial number refused, protocol accepted, in reply to 2", "closed"}));
  EXPECT_EQ(rig.Commands(service), Lines{});
  // The one of the accepted service; the impostor's probe was never announced.
  EXPECT_EQ(rig.configurations.size(), 1u);
}

TEST(ProbeConnection, GivesWayToANewerOneOfTheSameProbe) {
  ProbeRig rig;
  ProbeService first("WPX-1"), second("WPX-1"), third("WPX-1");
  rig.Join(first);
  rig.Join(second);
  EXPECT_EQ(rig.Commands(first), Lines{"closed"});
  ASSERT_EQ(rig.configurations.size(), 3u);
  // The old connection goes before the new probe comes, so the configuration in between has no
  // WPX-1.
  EXPECT_FALSE(Contains(rig.configurations[1], "WPX-1"));

  ASSERT_TRUE(third.Connect());  // the probe was moved to another service
  // The registration names another probe, so it is the plugging in that shows whose place is
  // taken. Going and coming are then told in one configuration: four in all, not five.
  ASSERT_EQ(rig.Register("WPX-2"), 0);
  third.PlugIn();
  EXPECT_EQ(rig.Commands(third), Lines{});
  EXPECT_EQ(rig.Commands(second), Lines{"closed"});
  ASSERT_EQ(rig.configurations.size(), 4u);
  EXPECT_TRUE(Contains(rig.configurations[3], "WPX-1"));
}

// A computer sends the registration once from each of its addresses.
TEST(ProbeConnection, StaysWhenItsRegistrationIsRepeated) {
  ProbeRig rig;
  ProbeService service("WPX-1");
  rig.Admit(service);
  // Once before the probe is plugged in and once after. A repetition without a new connection must
  // neither close the old one nor announce anything.
  ASSERT_EQ(rig.Register("WPX-1"), 0);
  service.PlugIn();
  EXPECT_EQ(rig.Commands(service), Lines{});

  ASSERT_EQ(rig.Register("WPX-1"), 0);
  EXPECT_EQ(rig.Commands(service), Lines{});
  ASSERT_EQ(rig.configurations.size(), 1u);
  EXPECT_TRUE(Contains(rig.configurations[0], "WPX-1"));
}

TEST_F(Probe, MeasuresOnWhateverAStrangerSendsWhoWasTakenForAService) {
  // A long press of button 1 starts the measurement that the strangers must not disturb.
  service.SendButton(1, ProbeService::LongPressed);
  Commands(service);
  ASSERT_EQ(core.GetStateName(), "MEASURING");

  using peers::Frame, peers::Text;
  const std::string otherProtocol =
      Frame(ProbeService::RequestConnection, Text(Tag("SerialNumber", "WPX-2") + Tag("ProtocolVersion", "2")));
  // An unknown class, one that is not for a service to send, a button with too short a body, an
  // incomplete list of errors, and a refused protocol with an unknown class after it.
  for (const std::string& bytes : {Frame(60000), Frame(447), Frame(ProbeService::Button, "x"),
                                   Frame(ProbeService::Error, Text("77\xA7"
                                                                   "broken")),
                                   otherProtocol + Frame(60000)}) {
    ProbeService stranger("WPX-2");
    Admit(stranger);
    stranger.GetConnection().Send(bytes);
    const Lines answers = Commands(stranger);
    // Only the last answer is compared, because the refused protocol is answered before the
    // connection closes.
    EXPECT_TRUE(!answers.empty() && answers.back() == "closed");
  }
  EXPECT_EQ(faults, Lines{});
  EXPECT_EQ(core.GetStateName(), "MEASURING");
  EXPECT_EQ(Commands(service), Lines{});
}

// The server has no time to wait for it. Of very many registrations it keeps the newest.
TEST(ProbeConnection, MayFollowItsRegistration) {
  ProbeRig rig;
  // That makes 17 registrations, from WPX-0 to WPX-16. The oldest one may be forgotten, but WPX-1
  // must still be known when it connects.
  for (int i = 0; i <= 16; ++i) ASSERT_EQ(rig.Register("WPX-" + std::to_string(i)), 0);
  ProbeService one("WPX-1"), two("WPX-2");
  ASSERT_TRUE(one.Connect() && two.Connect());
  for (ProbeService* service : {&one, &two}) {
    service->Request(service->GetSerialNumber());
    EXPECT_EQ(rig.Commands(*service), Lines{"serial number accepted, protocol accepted, in reply to 2"});
  }
}

TEST(ProbeConnection, ComesAboutAfterMoreStrangersThanTheBacklogHolds) {
  ProbeRig rig;
  ProbeService service("WPX-1");
  std::atomic<bool> hasConnected = false;
  // In a thread of its own, since connecting may have to wait while the queue is full and the rig
  // has to go on serving meanwhile. It is declared last and so joined before the service and the
  // flag it uses are gone.
  const std::jthread callers([&] {
    for (int i = 0; i < 20; ++i) peers::Connection(50012).Send("GET /\n");
    hasConnected = service.Connect();
  });
  rig.Until([&] { return hasConnected.load(); });
  ASSERT_EQ(rig.Register("WPX-1"), 0);
  EXPECT_EQ(rig.Commands(service), Lines{});
}

TEST(ProbeConnection, WaitsForItsPortAndSaysSoOnce) {
  // Optional, so that the port can be given back in the middle of the test.
  std::optional<ZSocketTCP> other(std::in_place);
  ASSERT_EQ(other->OpenServerSocket(50012, 1), 0);
  ProbeRig rig;
  // Long enough for more than one attempt, of which only the first may be reported.
  rig.Until([watch = ZStopwatch()] { return watch.GetElapsedMilliseconds() > 2500; });
  EXPECT_EQ(rig.Register("WPX-1"), 0);
  other.reset();
  // The port is taken over some time after it became free, so the test tries until a connection
  // stands.
  rig.Until([] { return peers::Connection(50012).IsOpen(); });
  ASSERT_EQ(rig.faults.size(), 1u);
  EXPECT_TRUE(rig.faults[0].starts_with("ZCoreIgnoredFaultEvent 150200:") && rig.faults[0].ends_with(":4018"))
      << rig.faults[0];
  ProbeService service("WPX-1");
  rig.Join(service);
}

TEST(ProbeConnection, AsksASilentServiceOnceAndThenClosesIt) {
  ProbeRig rig;
  ProbeService silent("WPX-1"), quiet("WPX-2");
  silent.answersLifeticks = false;
  // Started before the services join, so the silence of each is no longer than the time measured
  // and the lower bounds hold.
  const ZStopwatch watch;
  rig.Join(silent);
  rig.Join(quiet);
  EXPECT_EQ(rig.Next(silent), "are you there");
  EXPECT_GE(watch.GetElapsedMilliseconds(), 10000);
  EXPECT_EQ(rig.Next(quiet), "are you there");
  // The one that did not answer is not asked again but closed, while the one that answered is
  // asked a second time and stays.
  EXPECT_EQ(rig.Next(silent), "");
  EXPECT_GE(watch.GetElapsedMilliseconds(), 20000);
  EXPECT_EQ(rig.Next(quiet), "are you there");
  EXPECT_FALSE(Contains(rig.configurations.back(), "WPX-1"));
  EXPECT_TRUE(Contains(rig.configurations.back(), "WPX-2"));
  EXPECT_EQ(rig.faults, Lines{});
}

// Unlike a stranger, this service has a probe that the initialised device uses, so the same kinds
// of frames lead to Error.
TEST(ProbeConnection, TakesTheDeviceToErrorForWhatItCannotTake) {
  const struct {
    unsigned classId;
    std::string body, codes;
  } cases[] = {
      {ProbeService::Error,
       peers::Text("77\xA7"
                   "broken\xA7"
                   "78\xA7"
                   "so"),
       "150304:42901:78:77"},
      {ProbeService::Temperature, peers::U16(0) + peers::U16(60), "150304:43101:150306:115901"},
      {ProbeService::RequestConnection, peers::Text(""), "150304:45500:150319"},
      {447, "", "150304:15038"},
  };
  for (const auto& [classId, body, codes] : cases) {
    // A new rig for each case, so its state and faults come from this frame alone.
    ProbeRig rig;
    ProbeService service("WPX-1");
    rig.Join(service);
    rig.Initialise();
    service.Send(classId, body);
    EXPECT_EQ(rig.Commands(service).size(), 1u) << "it is served in Error too";
    EXPECT_EQ(rig.feedback->GetStateName(), "ERROR");
    ASSERT_FALSE(rig.faults.empty());
    // The beginning is common to all cases; the end tells the cause. Of the two errors 77 and 78
    // the later one stands first.
    EXPECT_TRUE(rig.faults[0].starts_with("ZCoreDeviceFaultEvent 150403:150206:150300:150322:") &&
                rig.faults[0].ends_with(codes))
        << rig.faults[0];
  }
}
