/*
 * Tests a running server against camera controllers simulated on loopback addresses. Play starts
 * the controllers with handlers that answer requests or reshape cycles, Measure initialises and
 * starts, and Count takes a number of cycles and yields the rows to compare with Rows. Stop and
 * Disable come before the controllers are replaced. Handlers run beside the test body, so what
 * they share with it is atomic, and changes that take time are polled for.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>

#include "NetworkRig.h"
#include "peers/Connection.h"
#include "peers/Ports.h"

using namespace peers;

namespace {

using Texts = std::vector<std::string>;

bool Holds(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// Codes are joined by colons, the root last. The colon put before both sides lets only whole codes
// match: 35022 is found in 35022 and 1:35022, but not in 135022.
bool HasRoot(const Texts& faults, const std::string& root) {
  return std::ranges::any_of(faults, [&](const std::string& codes) { return (":" + codes).ends_with(":" + root); });
}

Texts operator+(Texts a, const Texts& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

TEST_F(CameraNetworkTest, TheInstalledSimulatorIsFoundMeasuredAndMissed) {
  Program simulator(Installed("bin/SimulatedController"));
  ASSERT_TRUE(simulator.Says("camera OSC-SIM01 is attached")) << simulator.GetOutput();
  EXPECT_TRUE(Holds(support::Ip("route"), "127.0.0.2"));
  EXPECT_TRUE(server.Says("Tooltip: Z-Network|1 controller - 1 camera"));
  EXPECT_TRUE(Holds(Describe(), "CTL-SIM01") && Holds(document, "OSC-SIM01")) << document;
  PollUntil([&] { return CountEvents("<IpAddress>127.0.2.1") > 0; });

  Measure({1});
  WaitForRows(100);
  for (const Row& row : rows[0]) EXPECT_NEAR(row[1].point[2], -2000, 200);
  EXPECT_NE(rows[0].front()[1].point, rows[0].back()[1].point);
  Stop();
  Disable();

  // Only output from here on counts, as the server may have shown the same tooltip before it found
  // the simulator.
  const std::size_t said = server.GetOutput().size();
  EXPECT_EQ(simulator.End(), 0);
  PollUntil([&] { return Holds(server.GetOutput().substr(said), "0 controllers - 0 cameras"); });
  EXPECT_FALSE(Holds(Describe(), "-SIM01")) << document;

  const Controllers newer({.version = "2.8.1"});
  PollUntil([&] { return HasRoot(faults, "35022"); });
  EXPECT_FALSE(Holds(Describe(), "CTL-SIM01"));
  EXPECT_EQ(tarn.GetServerState(), TarnState::Idle);
}

TEST_F(CameraNetworkTest, CommandsReachTheControllerAndCyclesAreConfirmedInBatches) {
  Play({});
  Measure({1});
  EXPECT_EQ(Count(30, 30), Rows(0, 30, "1"));
  Stop();

  const std::string sensor =
      "\1" + U16(0) + U16(2046) + I32(0) + U16(10) + U16(4086) + U16(3000) + U16(500) + I32(0x3F000000);
  const std::string settings = U16(28) + U16(1) + I32(0) + I32(1100) + I32(800) + I32(10000) + "\x8C" + U16(2000) +
                               "\x96" + I32(0) + U16(0) + U16(1) + std::string(8, '\0') + U16(0) + I32(1) + U16(92) +
                               std::string(24, '\0') + U16(0) + sensor + sensor + sensor;
  using Sent = std::vector<std::pair<unsigned, std::string>>;
  Sent sent;
  // Requests of class 242 come by the clock, so how many there are depends on how long the test
  // took.
  for (const Request& request : controllers->TakeRequests(1)) {
    if (request.classId != 242) sent.emplace_back(request.classId, request.body);
  }
  // The order matters too. The 30 cycles fill two batches of 13, hence two requests of class 238;
  // the 4 left over are too few for a third.
  EXPECT_EQ(sent, (Sent{{232, Text("127.0.2.1")},
                        {231, settings},
                        {233, ""},
                        {235, ""},
                        {238, U16(13)},
                        {238, U16(13)},
                        {236, ""},
                        {234, ""}}));
}

TEST_F(CameraNetworkTest, AfterARefusedStartAndAResumeItMeasuresAgain) {
  // The fixture's controllers keep the handler beyond this body, so it shares ownership of the
  // value. The exchange makes each value refuse one start only, and returning true holds back the
  // usual answer.
  const auto refusal = std::make_shared<std::atomic<unsigned>>(0);
  Play({.answer = [=](Controller& controller, const Request& request) {
    const unsigned answer = request.classId == 233 ? refusal->exchange(0) : 0;
    if (answer) controller.Send(answer, {}, request.sequenceNumber);
    return answer != 0;
  }});
  // Needs a running measurement to stop. The result of the start is dropped, because the Error
  // state is what shows the refusal.
  const auto refuseAndResume = [&](unsigned answer) {
    Stop();
    *refusal = answer;
    ResultOf(run.QueueInputStart(this));
    WaitFor(TarnState::Error);
    ASSERT_EQ(ResultOf(tarn.QueueResume(this)), 0);
  };
  Measure({1});
  refuseAndResume(250);  // it says yes, and does nothing
  ArmAndStart();
  EXPECT_EQ(Count(3, 3), Rows(0, 3, "1"));

  // One that says no is removed. It registers anew, and then has to be initialised.
  refuseAndResume(259);
  WaitFor(TarnState::Idle);
  PollUntil([&] { return controllers->AreAllIn(Controller::Idle); });
  Measure({1});
  // Cycles are numbered on across starts: the Count above took 0 to 2, so this one gets 3 to 5.
  EXPECT_EQ(Count(3, 3), Rows(3, 3, "1"));
}

TEST_F(CameraNetworkTest, AnInitialisationWaitsForAControllerThatIsComingBackButNotForLong) {
  // The first request of class 232 belongs to Play and is answered as usual. The second follows
  // the closed links; it stays unanswered and its sequence number is kept for the late reply. An
  // offer of 0 means none yet.
  std::atomic<unsigned> offers = 0, offer = 0;
  Play({.answer = [&](Controller&, const Request& request) {
    const bool isSlow = request.classId == 232 && ++offers == 2;
    if (isSlow) offer = request.sequenceNumber;
    return isSlow;
  }});
  controllers->With(1, &Controller::CloseLinks);
  PollUntil([&] { return offer != 0; });
  // Replies while Measure below is already initialising, which therefore has to wait for the
  // camera instead of failing.
  std::jthread camera([&] {
    SleepMilliseconds(300);
    controllers->With(1, [&](Controller& first) {
      first.ReportCamera(true);
      first.Send(250, {}, offer);
    });
  });
  Measure({1});
  EXPECT_EQ(Count(3, 3), Rows(0, 3, "1"));
  Stop();
  Disable();

  // The order is needed: the one place in the queue must be taken before the announcement makes
  // the server connect, so that its attempt hangs. The initialisation must not wait for it.
  const int deaf = ListeningSocket(ControllerAddress(8), 50005);
  listen(deaf, 0);
  const Connection first(in_addr{inet_addr(ControllerAddress(8).c_str())}, 50005);  // there is no room for another one
  Announcer(ControllerAddress(8)).Send(Frame(311, ControllerInfo(8, false)));
  SleepMilliseconds(300);
  const ZStopwatch watch;
  Measure({1});
  EXPECT_LT(watch.GetElapsedMilliseconds(), 3000);
  close(deaf);
}

TEST_F(CameraNetworkTest, EveryRowHoldsTheSameCycleOfBothControllers) {
  // Numbers wrap after 65535, so 26 cycles run from 65520 to 9. Controller 2 skips 65520 to 65524,
  // 8 and 9, and controller 1 skips 65530. That leaves 26 - 8 = 18 rows: 65525 to 65529, then
  // 65531 to 7.
  Play({.count = 2, .firstCycle = 65520, .shape = [](int controller, Cycle& cycle) {
          const int n = cycle.number;
          cycle.skipped = controller == 2 ? (n >= 65520 && n < 65525) || n == 8 || n == 9 : n == 65530;
          if (n >= 10 && n < 65520) cycle.number -= 10;  // the second run counts from 0, behind what the first has left
        }});
  Measure({1, 2});
  EXPECT_EQ(Count(26, 18), Rows(65525, 5, "1,2") + Rows(65531, 13, "1,2"));
  Stop();
  Start();
  EXPECT_EQ(Count(5, 5), Rows(10, 5, "1,2"));
  EXPECT_EQ(faults, Texts{});
}

TEST_F(CameraNetworkTest, AControllerThatFailsCostsOnlyItself) {
  const struct {
    const char* what;
    std::function<void(Controller&)> deed;
    std::function<void(Cycle&)> shape;
    Texts rows;
    // Null means that no fault may be told, an empty text that one is told whose root is not
    // checked.
    const char* root;  // of the one fault that is told; for closed links it depends on which is noticed first
  } cases[] = {
      {"closes its links", &Controller::CloseLinks, {}, Rows(10, 1100, "-,2"), ""},
      {"reports an error",
       [](Controller& first) { first.Report(Controller::Error); },
       {},
       Rows(10, 1100, "-,2"),
       "35449"},
      {"loses its camera", [](Controller& first) { first.ReportCamera(false); }, {}, Rows(10, 1100, "-,2"), nullptr},
      {"stops sending", {}, [](Cycle& cycle) { cycle.skipped = cycle.number >= 10; }, Rows(10, 1100, "-,2"), "35432"},
      {"marks a cycle",
       {},
       [](Cycle& cycle) { cycle.invalid = cycle.number == 10; },
       Rows(10, 1, "-,2") + Rows(11, 1099, "1,2"),
       nullptr},
      {"marks a cycle that holds nothing but heat",
       {},
       [](Cycle& cycle) {
         // Controller 2 still delivers cycle 10, yet the whole row is missing: 1100 cycles give
         // 1099 rows.
         if (cycle.number != 10) return;
         cycle.invalid = true;
         cycle.markers.clear();
         cycle.temperatures.fill(99);
       },
       Rows(11, 1099, "1,2"),  // it was to date the row
       nullptr}};
  for (const auto& failure : cases) {
    SCOPED_TRACE(failure.what);
    Play({.count = 2, .shape = [shape = failure.shape](int controller, Cycle& cycle) {
            if (shape && controller == 1) shape(cycle);
          }});
    Measure({1, 2});
    ASSERT_EQ(Count(10, 10), Rows(0, 10, "1,2"));
    // The size checked after Stop must count this failure's faults alone.
    faults.clear();
    if (failure.deed) controllers->With(1, failure.deed);
    EXPECT_EQ(Count(1100, failure.rows.size()), failure.rows);
    EXPECT_EQ(tarn.GetServerState(), TarnState::Measuring);
    Stop();
    EXPECT_EQ(faults.size(), failure.root ? 1U : 0U);
    EXPECT_TRUE(!failure.root || !*failure.root || HasRoot(faults, failure.root));

    Disable();
    controllers.reset();
    // The next case brings controllers of the same names, so the old ones must be gone from the
    // description first.
    PollUntil([&] { return !Holds(Describe(), "CTL-SIM"); });
  }
}

TEST_F(CameraNetworkTest, ACameraThatItsControllerIsAboutToReachIsWaitedFor) {
  constexpr unsigned takeCamera = 232;
  std::atomic<bool> isAsked = false;
  controllers.emplace(ControllerOptions{.answer = [&](Controller&, const Request& request) {
    if (request.classId == takeCamera && !isAsked.exchange(true)) SleepMilliseconds(1500);
    return false;
  }});
  PollUntil([&] { return isAsked.load(); });
  EXPECT_EQ(Initialise(OstraDocument{}.Text()), 0);
  // The handler refers to isAsked, so the controllers must end before this body does.
  controllers.reset();
}

TEST_F(CameraNetworkTest, AStartTellsOfACameraThatIsMissing) {
  Play({.count = 2});
  Measure({1, 2});
  Stop();
  controllers->With(1, [](Controller& first) { first.ReportCamera(false); });
  // The server must have noticed the loss before the start, or it would be one during a
  // measurement, which tells no fault.
  PollUntil([&] { return !Holds(Describe(), "OSC-SIM01"); });
  Start();
  EXPECT_EQ(Count(3, 3), Rows(0, 3, "-,2"));
  EXPECT_EQ(faults, Texts{"115005"});
}

TEST_F(CameraNetworkTest, NothingOnTheConfigurationNetworkDisturbsAMeasurement) {
  Play({});
  Measure({1});
  int next = 0;
  // Takes 10 cycles a round and expects them without a gap. Afterwards next is the first cycle not
  // yet taken, so later calls carry on from there. A failed ASSERT leaves only this lambda.
  const auto measureUntil = [&](const std::function<bool()>& isOver) {
    for (const ZStopwatch watch; !isOver(); next += 10, SleepMilliseconds(20)) {
      ASSERT_EQ(Count(10, 10), Rows(next, 10, "1"));
      ASSERT_LT(watch.GetElapsedMilliseconds(), 30000);
    }
  };

  Announcer stranger("127.0.0.7"), impostor("127.0.0.1");
  Controllers late({.first = 2});
  measureUntil([&] {
    for (const std::string& stray :
         {std::string("?"), Frame(311, "short"), Frame(261), Frame(310), std::string(2000, 'x')})
      stranger.Send(stray);
    impostor.Send(Frame(311, ControllerInfo(3, false)));
    return HasRoot(faults, "35107") && Holds(support::Ip("route"), "127.0.0.3");
  });

  network.ferry.reset();
  network.ferry.emplace("setpriv --bounding-set -net_admin --inh-caps -net_admin " +
                        Installed("bin/Ferry"));  // which has no right to add a route
  measureUntil([&] {
    stranger.Send(Frame(313));
    return HasRoot(faults, "93002");
  });

  // Cleared before the ferry ends, so that an older event cannot pass for the awaited one, nor
  // that one be lost.
  events.clear();
  network.ferry.reset();
  measureUntil([&] { return CountEvents("Z-Network Plug&Play connection") > 0; });
  EXPECT_EQ(Count(10, 10), Rows(next, 10, "1"));
  EXPECT_EQ(tarn.GetServerState(), TarnState::Measuring);

  network.ferry.emplace();
  Stop();
  PollUntil([&] { return late.AreAllIn(Controller::Idle); });
}

TEST_F(CameraNetworkTest, AControllerThatLeavesALifeTickUnansweredIsRemoved) {
  // Started before the controllers, so the time measured is never shorter than their connection
  // has lasted and the lower bounds hold.
  const ZStopwatch watch;
  Play({.count = 2, .answer = [](Controller& one, const Request& request) {
          return one.GetNumber() == 1 && request.classId == 242;
        }});
  const auto ticksOf = [&](int number) {
    return std::ranges::count(controllers->TakeRequests(number), 242U, &Request::classId);
  };
  // TakeRequests hands out each request once, so the ticks are summed over the polls.
  PollUntil([&, ticks = 0L]() mutable { return (ticks += ticksOf(1)) == 1; });
  EXPECT_GE(watch.GetElapsedMilliseconds(), 10000);
  EXPECT_EQ(faults, Texts{});

  PollUntil([&] { return !faults.empty(); });
  EXPECT_GE(watch.GetElapsedMilliseconds(), 20000);
  EXPECT_EQ(faults, Texts{"10319"});
  // The tick taken above was the only one: the controller is removed for leaving it unanswered,
  // without being asked again.
  EXPECT_EQ(ticksOf(1), 0);
  EXPECT_GE(ticksOf(2), 1);
  EXPECT_TRUE(Holds(Describe(), "CTL-SIM02"));
}

}  // namespace
