/*
 * Tests the clock synchronisation from the arithmetic up to the whole core. The first tests check
 * the conversion between local and remote time and how new pairs adjust it. The next ones run a
 * sync client against a simulated server that sends wrong times, falls silent or is the wrong one,
 * and compare the chain of error codes, which runs from the general failure to its cause. The last
 * ones use the rig to show what losing the server means before, during and after a measurement.
 */
#include "foundation/ErrorHandler.h"
#include "mirel/MirelRig.h"

namespace {

TEST(ClockModel, ConvertsBothWaysAlsoBeforeItsStart) {
  // Without an earlier pair, rate1 also holds before L1: 999 gives 5000 - 2 = 4998.
  const ZClockConversionParameters fresh{.L1 = 1000, .R1 = 5000, .rate1 = 2};
  // Between L0 and L1 the older rate holds: 600 gives 3000 + 100 * 4 = 3400. Before L0 it counts
  // back from R0 at rate1: 400 gives 3000 - 100 * 2 = 2800. Both pieces meet at L1, as 3000 + 500
  // * 4 = 5000.
  const ZClockConversionParameters adjusted{.L0 = 500, .L1 = 1000, .R0 = 3000, .R1 = 5000, .rate0 = 4, .rate1 = 2};
  const std::tuple<const ZClockConversionParameters&, std::uint64_t, std::uint64_t> cases[] = {
      {fresh, 1500, 6000}, {fresh, 999, 4998}, {adjusted, 1500, 6000}, {adjusted, 600, 3400}, {adjusted, 400, 2800}};
  for (const auto& [model, local, remote] : cases) {
    EXPECT_EQ(model.LocalToRemote(local), remote);
    EXPECT_EQ(model.RemoteToLocal(remote), local);
  }
  // 1001 / 2 = 500.5 comes out as 500, and 8000000000 does not fit into 32 bits, so it stops at
  // the largest value.
  EXPECT_EQ(adjusted.RemoteDurationToLocal(1001), 500u);
  EXPECT_EQ(adjusted.LocalDurationToRemote(4000000000), 0xFFFFFFFFu);
}

TEST(ClockModel, FollowsPairsWithoutAJumpAndSmoothsFromTheThirdOn) {
  constexpr std::uint64_t second = 1'000'000'000, start = 1'700'000'000'000'000'001;
  ZClockSyncer syncer(second, start, 1, 1000, 0);
  const auto& model = syncer.GetConversionParameters();
  for (const std::uint64_t step : {2, 3, 4}) {
    // A copy, whereas model is a reference and changes with Adjust.
    const auto before = model;
    const std::uint64_t local = step * second, predicted = model.LocalToRemote(local), remote = predicted + 800;
    ASSERT_EQ(syncer.Adjust(local, remote), 0);
    const double raw = static_cast<double>(remote - before.R1) / static_cast<double>(local - before.L1);
    EXPECT_DOUBLE_EQ(model.rate1, step < 4 ? raw : 0.875 * raw + 0.125 * before.rate1);
    // At the moment of the adjustment the converted time stays as predicted; the error of 800 is
    // made up over the next 2000. From the third pair on only 0.875 * 800 = 700 of it is, which
    // gives 2700 instead of 2800.
    EXPECT_EQ(model.LocalToRemote(local), predicted);
    EXPECT_NEAR(static_cast<double>(model.LocalToRemote(local + 2000) - predicted), step < 4 ? 2800 : 2700, 3);
  }
}

TEST(ClockModel, RefusesPairsThatTurnTimeBack) {
  // The remote time must advance, the local time too, and the rate must not be 0. At 101000 the
  // model predicts 105000: being 1100 behind is refused, 800 behind is accepted.
  const struct {
    double rate;
    std::uint64_t local, remote;
    int code;
  } cases[] = {{1, 101000, 4000, 208800},   {1, 1000, 6000, 208800},     {1, 1000, 5000, 208800},
               {0, 101000, 105000, 208800}, {1, 101000, 103900, 208801}, {1, 101000, 104200, 0}};
  for (const auto& [rate, local, remote, code] : cases) {
    ZClockSyncer syncer(1000, 5000, rate, 1000, 0);
    EXPECT_EQ(syncer.Adjust(local, remote), code) << local << " " << remote;
    // A refused pair leaves the model as it was.
    EXPECT_EQ(syncer.GetConversionParameters().L1 == 1000, code != 0);
  }
}

struct Client : ZMirelClockSyncHandler {
  int OnConversionParameters(const ZClockConversionParameters& parameters) override { return model = parameters, 0; }
  // Polls until HandleEvents fails and returns the codes of that failure, or "no failure" after 30
  // seconds.
  std::string RunUntilItFails() {
    for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 30000; SleepMilliseconds(5)) {
      if (client.HandleEvents()) return GetErrorHandler().GetErrorCodeList(-1);
    }
    return "no failure";
  }
  ZClockConversionParameters model;
  ZMirelLocalSyncClient client{{100, "Test", 4711}, *this, 0};
};

TEST(SyncClient, EndsWithAServerThatIsWrongAndSaysWhy) {
  sim::SyncServer server;
  Client one;
  ASSERT_TRUE(one.client.WaitForModel());
  const std::int64_t now = sim::LocalTime();
  // Both times are made signed before the subtraction, as the difference may be negative.
  EXPECT_NEAR(static_cast<double>(static_cast<std::int64_t>(one.model.LocalToRemote(static_cast<std::uint64_t>(now))) -
                                  sim::RemoteTime(now)),
              0, 10);
  const peers::ReceivedFrame manifest = server.diary.Get(sim::Manifest).at(0);
  EXPECT_EQ(manifest.Number<std::int32_t>(4), 3);
  EXPECT_EQ(manifest.Text(8), "2.0");
  EXPECT_TRUE(Contains(server.diary.Get(1377).at(0).Text(0), "<IpAddressConfig>127.0.0.1<"));

  // Sets the server's clock back far enough for the next pair to be refused with 208801, the last
  // code in the chain.
  server.timeError_ns = -2000;
  EXPECT_EQ(one.RunUntilItFails(), "220000:220500:17000:17004:209600:221000:220502:208801");
  // Without a connection, continuity cannot be promised.
  EXPECT_EQ(one.client.RequireContinuity(100), 220604);

  server.timeError_ns = 0;
  // The client connects again by itself once the times are right. By then the server has also
  // recorded the reply that told it the reason.
  ASSERT_TRUE(one.client.WaitForModel());
  EXPECT_TRUE(std::ranges::any_of(server.diary.Get(sim::ClientReply),
                                  [](const auto& reply) { return reply.Text(0).starts_with("208801"); }));
  server.idError = 1;
  // A wrong id ends the connection with a code of its own and no further cause.
  EXPECT_EQ(one.RunUntilItFails(), "220000:220500:17000:17004:209600:221000:220503");
}

TEST(SyncClient, EndsWithAServerThatFallsSilent) {
  sim::SyncServer server;
  Client waiting, asking;
  ASSERT_TRUE(asking.client.WaitForModel() && waiting.client.WaitForModel());
  server.isMute = true;
  // Asking for continuity notices the silence and drops the model, while the other client, which
  // only handles events, finds out by itself.
  EXPECT_EQ(asking.client.RequireContinuity(100), 220603);
  EXPECT_FALSE(asking.client.HasModel());
  EXPECT_EQ(waiting.RunUntilItFails(), "220000:220501");
}

TEST(SyncClient, GoesOnAskingEverybodyWhenTheWrongOneAnswers) {
  peers::DatagramPort group(10008), stranger(0);
  group.Join("225.0.0.37");
  Client one;
  int scans = 0;
  for (const ZStopwatch watch; scans < 2 && watch.GetElapsedMilliseconds() < 30000;) {
    // Each round starts the client again and lets it work, then looks for a scan. Every scan is
    // answered with its own number, and a second one proves that the answer did not stop the
    // search.
    one.client.Start();
    one.client.HandleEvents();
    const peers::ReceivedFrame scan(group.Receive(5));
    if (scan.classId != sim::EchoRequest) continue;
    ++scans;
    const std::string reply = "<Reply><Version>2</Version><IpAddressRemote>127.0.0.1</IpAddressRemote></Reply>";
    // The port goes back to host order, and the reply goes to the port the scan came from.
    stranger.Send("225.0.0.38", ntohs(group.GetSender().sin_port),
                  peers::Frame(sim::EchoReply, peers::Text(reply), 2, scan.number));
  }
  EXPECT_EQ(scans, 2);
  // The client did write to the stranger, so the answer had arrived and was not merely lost.
  EXPECT_EQ(peers::ReceivedFrame(stranger.Receive(0)).classId, 1377u);
}

// A client of a server that has several sources to choose from.
struct Negotiator : ZMirelSyncClient {
  // Brings the client to the state after connecting, with a TCP object that has no peer; the
  // overrides below send nothing, so a test can call the handlers directly.
  explicit Negotiator(ZMirelClockSyncHandler& handler) : ZMirelSyncClient(handler, {}) {
    Start();
    OnConnectionEstablished(std::make_unique<ZNetObjectEthernetTCP>(NetObjectOptions{}));
  }
  ZMirelNodeInfo& GetNodeInfo() override { return node; }
  int RequireContinuity(std::uint16_t) override { return 0; }
  int SendReplyMessage(bool, std::uint16_t) override { return 0; }
  using ZMirelSyncClient::OnConnectorTest, ZMirelSyncClient::OnNegotiationStart;
  ZMirelNodeInfo node;
};

TEST(SyncClient, NegotiatesUntilASourceIsChosenOrNoneIsLeft) {
  for (const bool selected : {false, true}) {
    Client handler;
    Negotiator client(handler);
    ASSERT_EQ(client.OnNegotiationStart(7, {1, 2}, 0), 0);
    // A result counts only if it carries the id of this negotiation and names a source that is
    // still open, so another id and a repeated source are both refused.
    EXPECT_EQ(client.OnConnectorTest({.syncId = 8, .id = 1}), 220401);
    EXPECT_EQ(client.OnConnectorTest({.syncId = 7, .id = 1}), 0);
    EXPECT_EQ(client.OnConnectorTest({.syncId = 7, .id = 1}), 220401);
    EXPECT_EQ(client.GetState(), ZMirelSyncClient::State::Negotiating);
    // Source 2 is the last one, so the negotiation ends either way; a model exists only if it was
    // selected.
    EXPECT_EQ(client.OnConnectorTest({.selected = selected, .syncId = 7, .id = 2, .rate = 1}), 0);
    EXPECT_EQ(client.GetState(), ZMirelSyncClient::State::Synced);
    ZClockConversionParameters model;
    EXPECT_EQ(client.GetConversionParameters(model), selected ? 0 : 220005);
    // Once the negotiation is over, a new start is refused.
    EXPECT_EQ(client.OnNegotiationStart(7, {}, 0), 220009);
  }
}

TEST(SyncServer, ThatComesLateOrComesBackIsUsedAtTheNextInitialise) {
  MirelRig rig({{0}}, false);
  // With no server the rig comes up all the same, and the failed search is reported only as an
  // ignored fault.
  rig.Until([&] { return !rig.faults.empty(); });
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 220003\n");
  for (int life = 0; life < 2; ++life) {
    EXPECT_EQ(rig.core.GetStateName(), "IDLE");
    rig.syncServer.emplace();
    rig.Measure({});
    rig.AwaitRows(3);
    rig.core.Kill();
    // Cleared before the server goes, so that the wait below sees only the fault from its loss.
    rig.faults.clear();
    rig.syncServer.reset();
    rig.Until([&] { return !rig.faults.empty(); });
    EXPECT_TRUE(rig.faults.starts_with("ZCoreIgnoredFaultEvent 220000:220500")) << rig.faults;
  }
  rig.Initialise(MirelSetup().Document());
  // With the server gone, initialising fails instead of going on with the model from the last
  // life.
  EXPECT_TRUE(Contains(rig.faults, "216001:1264206\n")) << "the old model counts no longer: " << rig.faults;
}

TEST(SyncServer, ThatEndsEndsTheMeasurement) {
  MirelRig rig;
  rig.Measure({});
  rig.syncServer.reset();
  // While measuring, the loss is a device fault that puts the core into error, unlike the ignored
  // fault when idle; Resume leads back to IDLE.
  rig.Until([&] { return rig.core.IsInError(); });
  EXPECT_TRUE(rig.faults.starts_with("ZCoreDeviceFaultEvent 216000:220000")) << rig.faults;
  rig.core.Resume();
  EXPECT_EQ(rig.core.GetStateName(), "IDLE");
}

}  // namespace
