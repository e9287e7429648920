#include "apps/oriel/content/Session.h"
#include "legacy/Module.h"
#include "legacy/Rig.h"

void StartTestedModules() { legacy::StartOlderProgram(legacy::module); }

namespace oriel {
namespace {

using namespace legacy;
using peers::U16;

TEST(OrielSession, AsksOnceForThePositionsOfEachSetUpAndFollowsTheFirstCamera) {
  std::optional<peers::Driver> driver(peers::DriverOptions{.isMeasuring = true});
  ZOstraNetworkData network;
  Session session(network);
  int cycles = 0;
  const ZOrielObserver observer(network, session,
                                [&](const auto&, NodeChange change) { cycles += change == NewCycle; });
  const auto pollUntil = [&](auto condition) { return Eventually([&] { return session.Poll(), condition(); }); };
  const auto streams = [&] { return cycles = 0, pollUntil([&] { return cycles > 3; }); };

  ASSERT_TRUE(streams());
  driver->Report(290, peers::SettingsBody({}));
  ASSERT_TRUE(streams());
  ASSERT_EQ(driver->GetRequests(271).size(), 1u);
  EXPECT_EQ(driver->GetRequests(271)[0].body, U16(1) + peers::SettingsBody({.things = 16}));
  EXPECT_LT(driver->GetRequests(271)[0].number, driver->GetRequests(275).at(0).number) << "before the stream begins";

  driver->ListControllers({1, 2});
  driver->Report(297, U16(2) + U16(8) + U16(8) + U16(8) + U16(6));
  ASSERT_TRUE(pollUntil([&] { return driver->GetRequests(271).size() == 2; }) && streams());
  EXPECT_TRUE(network.GetControllers().At(1)->GetPort(3).GetMarker(0)->IsPositionValid());
  EXPECT_EQ(network.GetState(), Measuring);
  driver->Report(297, U16(2) + U16(8) + U16(8) + U16(9) + U16(6));
  ASSERT_TRUE(pollUntil([&] { return network.GetState() == InError; }));

  driver.emplace(peers::DriverOptions{.isMeasuring = true});  // in the same state, with the same settings
  ASSERT_TRUE(pollUntil([&] { return network.GetState() == LookingForDriver; }) && streams());
  EXPECT_EQ(network.GetState(), Measuring);
}

}  // namespace
}  // namespace oriel
