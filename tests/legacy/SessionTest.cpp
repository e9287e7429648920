/*
 * Runs a session against a peers::Driver and checks what the network data tell while the driver
 * streams, ends, comes back or reports a lost connection. Watcher is both the session and its
 * observer: PollUntil calls Poll until a condition holds, and Update notes cycles and states and
 * answers some notifications with a driver command. Such a command goes through Do, because it
 * must not run while Update is still on the stack.
 */
#include "legacy/DriverSession.h"
#include "legacy/Rig.h"

namespace legacy {
namespace {

// Asks for the stream of a measuring driver from within the notifications, as the programs do.
class Watcher : public DriverSession, public ZAnyObject {
 public:
  explicit Watcher(ZOstraNetworkData& network) : DriverSession(network, "", {0, 100}) { network.Attach(this); }

  int Update(ZAnyObject* subject) override {
    const auto& node = static_cast<ZOstraNodeData&>(*subject);
    m_isNotified = true;
    if (node.HasChanged() == NewCycle) ++cycles;
    if (node.HasChanged() == StateChanged && node.GetType() == NodeType::Network) states.push_back(node.GetState());
    // Only the leading camera asks, so that several cameras reaching MeasureStream do not each
    // start a stream.
    if (node.HasChanged() == StateChanged && IsLeadingCamera(node) &&
        node.GetDeviceState() == OstraState::MeasureStream) {
      Command([this] { return m_proxy.StartStream(); });
    }
    if (node.HasChanged() == SettingsChanged && node.GetType() == NodeType::Controller) {
      Command([this] {
        return m_proxy.InitialiseDriver(&m_proxy.GetDeviceCycleSettings(), &m_proxy.GetDeviceCameraSettings());
      });
    }
    m_isNotified = false;
    return 0;
  }

  bool PollUntil(const std::function<bool()>& condition) {
    return Eventually([&] {
      Poll();
      return condition();
    });
  }

  int cycles = 0;
  std::vector<int> states;

 private:
  void Command(std::function<int()> command) {
    Do([this, command] {
      // Fails if Do runs the command at once from within Update, where m_isNotified is still true.
      EXPECT_FALSE(m_isNotified);
      EXPECT_EQ(command(), 0) << Codes();
    });
  }

  bool m_isNotified = false;
};

TEST(Session, FollowsADriverThatEndsInTheMiddleOfAStreamAndComesBack) {
  ZOstraNetworkData network;
  Watcher watcher(network);
  for (const unsigned mode : {2, 1}) {  // the latest cycle; every cycle
    std::optional<peers::Driver> driver(
        peers::DriverOptions{.isMeasuring = true, .settings = {.period_us = 2000, .mode = mode}});
    // The watcher outlives both drivers, so cycles counted under the first must not satisfy the
    // wait under the second.
    watcher.cycles = 0;
    ASSERT_TRUE(watcher.PollUntil([&] { return watcher.cycles > 300; }));
    driver.reset();
    ASSERT_TRUE(watcher.PollUntil([&] { return !watcher.IsConnected(); }));
    EXPECT_EQ(network.GetNumberOfControllers(), 0);
    // The exchange empties the list, so the second round has to show the same three states by
    // itself.
    EXPECT_EQ(std::exchange(watcher.states, {}), (std::vector<int>{LookingForDevices, InError, LookingForDriver}));
  }
}

TEST(Session, AConnectionWhoseLossTheDriverReportsIsNotItsOwn) {
  // The literals are split after \xA7 because a hex escape takes in all hex digits that follow,
  // and the first letter of the text is one.
  for (const char* report : {"4024\xA7"
                             "a controller has reset it",
                             "2111\xA7"
                             "a controller has closed it"}) {
    peers::Driver driver;
    ZOstraNetworkData network;
    Watcher watcher(network);
    ASSERT_TRUE(watcher.PollUntil([&] { return watcher.IsConnected(); }));
    driver.Fail(report);
    ASSERT_TRUE(watcher.PollUntil([&] { return network.GetState() != Idle; }));
    EXPECT_EQ(network.GetState(), InError) << report;
    EXPECT_TRUE(watcher.IsConnected()) << report;
  }
}

}  // namespace
}  // namespace legacy
