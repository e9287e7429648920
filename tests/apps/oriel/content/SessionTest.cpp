/*
 * Runs a Session against a peer driver in the same process and judges it by the state of the
 * network data and by the requests that the driver has recorded. The fixture polls the session
 * while it waits, and an observer counts the new cycles, so a test can demand that the stream goes
 * on after a changed report, an error or a new driver.
 */
#include "apps/oriel/content/Session.h"
#include "legacy/Module.h"
#include "legacy/Rig.h"

void StartTestedModules() { legacy::StartOlderProgram(legacy::module); }

namespace oriel {
namespace {

using namespace legacy;
using peers::U16;

class OrielSession : public testing::Test {
 protected:
  bool PollUntil(const std::function<bool()>& condition) {
    return Eventually([&] { return m_session.Poll(), condition(); });
  }
  bool Streams() {
    // Forgets the cycles counted so far, so that four new ones must come and a stream that has
    // stopped can't pass on its past.
    m_cycles = 0;
    return PollUntil([&] { return m_cycles > 3; });
  }

  // Optional, so that a test can put another driver in its place while the session lives on.
  std::optional<peers::Driver> m_driver{peers::DriverOptions{.isMeasuring = true, .measuresOn = true}};
  ZOstraNetworkData m_network;
  Session m_session{m_network};
  int m_cycles = 0;
  const ZOrielObserver m_observer{m_network, m_session,
                                  [&](const auto&, NodeChange change) { m_cycles += change == NewCycle; }};
};

TEST_F(OrielSession, AsksOnceForThePositionsOfEachSetUpAndFollowsTheFirstCamera) {
  ASSERT_TRUE(Streams());
  // Settings reported in the midst of the stream must not lead to a second request for positions.
  m_driver->Report(290, peers::SettingsBody({}));
  ASSERT_TRUE(Streams());
  ASSERT_EQ(m_driver->GetRequests(271).size(), 1u);
  EXPECT_EQ(m_driver->GetRequests(271)[0].body, U16(1) + peers::SettingsBody({.things = 16}));
  EXPECT_LT(m_driver->GetRequests(271)[0].number, m_driver->GetRequests(275).at(0).number)
      << "before the stream begins";

  m_driver->ListControllers({1, 2});
  m_driver->Report(297, U16(2) + U16(8) + U16(8) + U16(8) + U16(6));
  ASSERT_TRUE(PollUntil([&] { return m_driver->GetRequests(271).size() == 2; }) && Streams());
  EXPECT_TRUE(m_network.GetControllers().At(1)->GetPort(3).GetMarker(0)->IsPositionValid());
  EXPECT_EQ(m_network.GetState(), Measuring);
  // Differs from the report above in one value, 9 for 8, and that alone must bring the error.
  m_driver->Report(297, U16(2) + U16(8) + U16(8) + U16(9) + U16(6));
  ASSERT_TRUE(PollUntil([&] { return m_network.GetState() == InError; }));

  // The old driver is destroyed before the new one is made, so the session has to notice the loss
  // first.
  m_driver.emplace(peers::DriverOptions{.isMeasuring = true});  // in the same state, with the same settings
  ASSERT_TRUE(PollUntil([&] { return m_network.GetState() == LookingForDriver; }) && Streams());
  EXPECT_EQ(m_network.GetState(), Measuring);
}

TEST_F(OrielSession, WaitsForTheCameraOfAControllerThatIsOn) {
  m_driver->ListControllers({-1});
  ASSERT_TRUE(PollUntil([&] { return m_network.GetNumberOfControllers() == 1; }));
  m_driver->ListControllers({1});
  EXPECT_TRUE(Streams());
}

// It has no Acknowledge of its own.
TEST_F(OrielSession, AnErrorThatTheDriverReportsEndsWithThatOfItsDevices) {
  // Split, because a hex escape takes in the hex digits that follow it, and the A would become
  // part of it.
  constexpr char report[] =
      "2111\xA7"
      "A controller has closed its connection.";
  const auto isInError = [&] { return m_network.GetState() == InError; };
  ASSERT_TRUE(Streams());
  m_driver->Report(291, peers::Text(report));
  m_driver->ListControllers({1, 2});
  ASSERT_TRUE(PollUntil([&] { return m_network.GetNumberOfControllers() == 2; }) && Streams());

  m_driver->Report(297, U16(2) + U16(8) + U16(8) + U16(3) + U16(6));
  ASSERT_TRUE(PollUntil(isInError));
  m_driver->Report(297, U16(2) + U16(8) + U16(8) + U16(8) + U16(8));
  EXPECT_TRUE(Streams());

  m_driver->Fail(report);
  ASSERT_TRUE(PollUntil(isInError));
  ZOstraDriverProxy other("");
  ASSERT_EQ(other.RegisterWithOstraDriver("") + other.Resume(), 0);
  EXPECT_TRUE(Streams());
  // Two clients and two requests: the session has kept its connection through the failure.
  EXPECT_EQ(m_driver->GetRequests(281).size(), 2u) << "each has connected once";
}

}  // namespace
}  // namespace oriel
