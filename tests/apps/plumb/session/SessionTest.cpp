/*
 * Plays the server's part towards a session, to check what the session asks for, in which order,
 * and how it recovers when answers are missing, wrong or changed. A test admits the session with a
 * set of answers, sends it frames or rows, and then reads the recorded requests, the log, the tree
 * and the records. The session works on its own meanwhile, so results are polled for, except where
 * a test has already waited for something that comes later. Two tests do without the fixture, as
 * they need their own server or none.
 */
#include <gtest/gtest.h>

#include <optional>

#include "Watcher.h"
#include "peers/TarnClient.h"
#include "peers/tarn/PlayedTarn.h"
#include "support/CameraNetwork.h"

using namespace peers;
using namespace peers::texts;
using namespace plumb;
using enum MeasurementCode;
using Lines = std::vector<std::string>;

namespace {

// The requests with which the session joins a run and then subscribes to its groups, in this
// order.
const std::string following = "join, group -2, group -1, group -4, group -6";
const std::string recovering = "An unknown error occurred. Plumb will disconnect from Tarn and recover from the error";

class Session : public testing::Test {
 protected:
  // Compares the end, so that a test need not know what was asked before. It also means that
  // nothing else may have been asked since.
  bool HasAsked(const std::string& requests) {
    return Eventually([&] { return tarn.GetRequests().ends_with(requests); });
  }
  // Measures until the marker is shown there.
  bool Follows(double x) {
    // A row is sent in each try, since one that comes before the session has joined would be lost.
    // Every call in a test needs another value: with the same one the old record would satisfy it
    // at once.
    return Eventually([&] {
      tarn.SendRow(-1, {PointValue(x, 0, 0)});
      const CameraRecords cameras = plumb.records.GetCopy();
      return !cameras.empty() && cameras[0].GetPorts()[2].GetMarkers()[0].GetPosition().x == x;
    });
  }

  const std::string run =
      Initialisation(OstraInput(CameraSettings("O", {0, 0, 1, 0, 0})) + MirelInput(MirelCameraSettings("M")));
  // Declared before the session, so that the server is there when the session starts to look for
  // it and outlives it.
  PlayedTarn tarn;
  RunningSession plumb;
};

}  // namespace

TEST_F(Session, AsksForTheSameOnEachConnectionAndOtherwiseOnlyPings) {
  const PlayedTarnKnobs knobs{.run = run,
                              .backlog = {ConfigurationChange(probeDriver, Probe("W", "Wand", "10.0.0.1"))}};
  const std::string requests = "backlog 100, describe, " + following;
  ASSERT_TRUE(tarn.Admit(knobs));
  for (const char* part : {"<ApplicationIdentifier>1000<", "<ApplicationDisplayName>Plumb<", "<ApplicationVersion>3.0<",
                           "<ApplicationIntent>4<"})
    EXPECT_NE(tarn.GetManifest().find(part), std::string::npos) << part;
  ASSERT_TRUE(Follows(1));
  // The whole text is compared, so one request too many fails as well as one that is missing.
  EXPECT_EQ(tarn.GetRequests(), requests);

  constexpr unsigned leaving = 1364;
  tarn.Send(Frame(leaving));
  ASSERT_TRUE(plumb.Hears("Disconnected from Tarn"));
  EXPECT_EQ(plumb.tree.GetCopy(), nullptr);
  EXPECT_TRUE(plumb.records.GetCopy().empty());
  ASSERT_TRUE(tarn.Admit(knobs));
  ASSERT_TRUE(Follows(2));
  SleepMilliseconds(1500);  // all that is repeated is due within a second
  // The same text and not twice as much: what is recorded starts anew with each admission.
  EXPECT_EQ(tarn.GetRequests(), requests);

  const std::string connected = "Connected to Tarn on 127.0.0.1", idle = "Tarn has gone from Unknown to Idle";
  const std::string probe = " Ostra Probe W connected to the network";
  // The search is logged once, though there are two connections. The probe comes twice because its
  // change is in the backlog that both connections are given.
  EXPECT_EQ(plumb.GetLines(),
            (Lines{"Looking for Tarn", connected, idle, probe, "Disconnected from Tarn", connected, idle, probe}));
}

TEST_F(Session, JoinsAgainAfterARowThatDoesNotFitAndWhenThereIsANewRun) {
  ASSERT_TRUE(tarn.Admit({.description = ""}));
  ASSERT_TRUE(HasAsked("join")) << "both fail, and are asked for again";
  // The answers change on the open connection, so it is the repeated request that succeeds, not a
  // new connection.
  tarn.Change({.run = run});
  ASSERT_TRUE(Follows(1));
  EXPECT_TRUE(Eventually([&] { return plumb.tree.GetCopy()->GetApplicationText() == "Tarn 3.0"; }));

  // Two points, where the rows sent by Follows have one, so this row cannot belong to the run as
  // the session knows it.
  tarn.SendRow(-1, {PointValue(5, 0, 0), PointValue(6, 0, 0)});
  ASSERT_TRUE(plumb.Hears(RecordsBuilt, 2));
  ASSERT_TRUE(Follows(2));
  // The new join comes straight after the last group, without another description or connection in
  // between.
  EXPECT_TRUE(tarn.GetRequests().ends_with("group -6, " + following)) << tarn.GetRequests();

  tarn.EndRun();
  // Awaited before there is a new run, so that the records seen later cannot be those of the old
  // one.
  ASSERT_TRUE(Eventually([&] { return plumb.records.GetCopy().empty(); }));
  tarn.Change({.run = run});
  ASSERT_TRUE(Follows(3));
  // Once for the first join, once after the row that did not fit and once for the new run.
  EXPECT_EQ(plumb.Count(RecordsBuilt), 3);
  // The three are the search, the connection and the idle state. A second connection would have
  // added to them.
  EXPECT_EQ(plumb.GetLines().size(), 3U) << "all of it on one connection";
}

TEST_F(Session, FindsTheDevicesThatHadFailedWhenTheServerHasAnotherState) {
  const auto describe = [](const std::string& cameras, const std::string& probes) {
    return PlayedTarnKnobs{.description =
                               Description(FeedbackDevice(probeDriver, probes), InputDevice(ostraDriver, cameras))};
  };
  ASSERT_TRUE(tarn.Admit(describe("", "")));
  // The empty description must have arrived first, or the devices could come from the first
  // request and the change of state would prove nothing.
  ASSERT_TRUE(Eventually([&] {
    const auto root = plumb.tree.GetCopy();
    return root && root->GetApplicationText() == "Tarn 3.0";
  }));
  // The new description is in place before the state is sent, as the session may ask for it at
  // once.
  tarn.Change(describe(Controller("A", "10.0.0.1", Camera("c")), Probe("W", "Wand", "10.0.0.1")));
  tarn.Send(Frame(StateChange, U16(2)));
  EXPECT_TRUE(plumb.Hears("Ostra Camera c connected to Ostra Controller A"));
  EXPECT_TRUE(plumb.Hears("Ostra Probe W connected to Ostra Controller A"));
}

TEST_F(Session, LeavesAServerThatDoesNotAnswerTheSubscription) {
  ASSERT_TRUE(tarn.Admit({.answersSubscription = false}));
  // Neither a description nor a join is requested before the session leaves.
  ASSERT_TRUE(HasAsked("backlog 100, disconnect")) << tarn.GetRequests();
  ASSERT_TRUE(tarn.Admit({.run = run}));
  EXPECT_TRUE(Follows(1));
  EXPECT_EQ(plumb.Count(recovering), 1);
}

TEST_F(Session, ConnectsAgainAfterWhatMakesNoSense) {
  const std::string absurdCount = Frame(Cycle, U16(3) + I32(-1) + U16(65535) + U16(65535) + U16(5));
  // In turn: the first 11 bytes of a frame without its rest, a frame with the number 14999, and
  // the frame with the absurd counts sent as data.
  const std::function<void()> misdeeds[] = {[&] { tarn.SendData(absurdCount.substr(0, 11)); },
                                            [&] { tarn.Send(Frame(14999)); }, [&] { tarn.SendData(absurdCount); }};
  ASSERT_TRUE(tarn.Admit({.run = run}));
  for (int connections = 1; const auto& misdeed : misdeeds) {
    // Each misdeed must meet a session that has joined and subscribed, not one that is still
    // connecting.
    ASSERT_TRUE(HasAsked(following));
    misdeed();
    // The count is a total, so the first misdeed waits for one such line, the second for two and
    // the third for three.
    ASSERT_TRUE(plumb.Hears("Disconnected from Tarn", connections++));
    ASSERT_TRUE(tarn.Admit({.run = run}));
  }
  EXPECT_TRUE(Follows(1));
}

TEST(Worker, FindsTheServerAlsoWhenItsComputerHasChangedToAnotherNetwork) {
  // Starts before either network exists, so the search has to notice adapters that come later.
  RunningSession plumb;
  for (const std::string network : {"10.1.0.", "10.2.0."}) {
    std::optional<PlayedTarn> tarn;  // the adapter goes with it
    support::AddAdapter("to" + network + "2", network + "1/24", network + "2", [&] {
      tarn.emplace(TarnServerKnobs{.address = network + "2", .clientAddress = network + "1"});
    });
    ASSERT_TRUE(tarn->Admit());
    EXPECT_TRUE(plumb.Hears("Connected to Tarn on " + network + "2"));
  }
}

TEST(Worker, AnswersARequestToStopButNotItsDestruction) {
  RunningSession plumb;
  plumb.worker.reset();
  EXPECT_EQ(plumb.Count(Notice::WorkerStopped), 0);
  // The listener stays the same, so the count goes on from zero, and the one notice can only come
  // from this second worker.
  plumb.worker.emplace(plumb.listener).RequestStop();
  plumb.worker.reset();
  EXPECT_EQ(plumb.Count(Notice::WorkerStopped), 1);
}
