/*
 * Tests the trigger driver with named pipes in place of the timer devices. A test writes time
 * stamps of 8 bytes into a pipe, Serve lets the driver read them, and the fixture, itself the
 * driver's handler, notes the callbacks as words in the order they come. The clock is simulated
 * and advances by 1000 with each question, so instants can be foretold.
 */
#include "probe/rl/TriggerDriver.h"

#include <sys/stat.h>

#include "foundation/ErrorHandler.h"
#include "support/TemporaryFolder.h"

namespace {

// The values are the numbers at the end of the device names, from 2 to 5.
enum Timer { OnOff = 2, Clock, ExternalOnOff, ExternalClock };

// A pipe hands back what the driver writes into it, as does a timer that switches right on time.
struct RLTrigger : testing::Test, ZTriggerHandler {
  RLTrigger() {
    std::filesystem::create_directories(root / "dev/misc");
    for (const Timer timer : {OnOff, Clock, ExternalOnOff, ExternalClock}) mkfifo(Path(timer).c_str(), 0600);
  }
  std::string Path(Timer timer) const { return root / ("dev/misc/mpc52xx-gpt." + std::to_string(timer)); }
  void Write(Timer timer, const void* bytes, std::size_t count) const {
    // Opening a pipe just for writing waits for a reader, so the driver must have the device open
    // before a test stamps it.
    std::ofstream(Path(timer), std::ios::binary)
        .write(static_cast<const char*>(bytes), static_cast<std::streamsize>(count));
  }
  void Stamp(Timer timer, const std::vector<std::uint64_t>& times) const {
    Write(timer, times.data(), times.size() * 8);
  }
  std::string Serve() {
    EXPECT_EQ(driver.OnDataAvailable(nullptr), 0);
    return std::exchange(heard, {});
  }

  int OnSwitchOn() override { return heard += "on ", 0; }
  int OnSwitchOff() override { return heard += "off ", 0; }
  int OnTriggerError() override { return heard += "error ", 0; }
  int OnTrigger() override {
    std::uint64_t time = 0;
    // While triggers are not taken, they stay in the driver's queue and fill it up.
    if (!takesTriggers || driver.Front(time) || driver.PopFront()) return 0;
    return heard += std::to_string(time) + " ", 0;
  }

  static constexpr TriggerOptions external{.useExternalClock = true, .useExternalOnOff = true};
  support::TemporaryFolder root;
  std::int64_t now = 10'000'000;
  bool takesTriggers = true;
  std::string heard;
  ZTriggerDriver::Sockets sockets;
  // Declared last, as it is built from the folder and asks the clock kept in the members above.
  ZRLTriggerDriver driver{*this, root / "", [this] { return now += 1000; }};
};

}  // namespace

TEST_F(RLTrigger, LetsThroughTheTicksWithinTheWindow) {
  ASSERT_EQ(driver.Initialise(external, 4, sockets), 0);
  ZSocketSet set;
  ASSERT_EQ(sockets.size(), 2u);
  for (ZSocket* socket : sockets) set.Insert(socket, &driver);
  // The window opens at 20, closes at 40 and opens again at 55. A tick at the instant of opening
  // passes and one at the instant of closing does not, so 20, 30 and 60 are heard.
  Stamp(ExternalClock, {10, 20, 30, 40, 50, 60});
  Stamp(ExternalOnOff, {20, 40, 55});
  ASSERT_EQ(set.SelectReadable(5000), 0);
  EXPECT_EQ(Serve(), "on 20 30 off on 60 ");
  EXPECT_EQ(driver.DisableInternalOnOff(), 0);

  // Larger than 32 bits, so that both parts of the record matter: the 3 bytes must be kept until
  // the other 5 arrive.
  const std::uint64_t split = 0x100000046;
  Write(ExternalClock, &split, 3);
  EXPECT_EQ(Serve(), "") << "it does not wait for the rest";
  Write(ExternalClock, reinterpret_cast<const char*>(&split) + 3, 5);
  EXPECT_EQ(Serve(), std::to_string(split) + " ");
}

TEST_F(RLTrigger, TellsOfAFullQueueLaterAndMissesNoSwitchForIt) {
  ASSERT_EQ(driver.Initialise(external, 1, sockets), 0);
  takesTriggers = false;
  // With room for one, tick 10 fills the queue and 20 has to wait, and so does the switch at 30.
  // The full queue is told once by HandleEvents. After Clear drops the 10, the 20 comes through,
  // then off; 40 lies outside the window.
  Stamp(ExternalClock, {10, 20, 40});
  Stamp(ExternalOnOff, {5, 30});
  EXPECT_EQ(Serve(), "on ");
  EXPECT_EQ(driver.HandleEvents(), 1264027);
  EXPECT_EQ(driver.HandleEvents(), 0);
  EXPECT_FALSE(driver.IsFinished());
  driver.Clear();
  takesTriggers = true;
  EXPECT_EQ(Serve(), "20 off ");
  EXPECT_TRUE(driver.IsFinished());
}

TEST_F(RLTrigger, SwitchesHalfAPeriodAfterATickOfItsOwnClock) {
  ASSERT_EQ(driver.Initialise({}, 4, sockets), 0);
  ASSERT_EQ(driver.EnableInternalClock(100003, 10), 0);  // which runs as 100000, and is stamped a period late
  Stamp(Clock, {10'007'000});
  ASSERT_EQ(driver.EnableInternalOnOff(), 0);
  EXPECT_EQ(Serve(), "on ");
  EXPECT_FALSE(driver.IsFinished());
  // Less the period of 100000 this is 10707000, the time that is heard.
  Stamp(Clock, {10'807'000});
  ASSERT_EQ(driver.DisableInternalOnOff(), 0);
  EXPECT_EQ(Serve(), "10707000 off ");

  std::filesystem::remove(Path(OnOff));  // a plain file keeps the instant, and never switches
  root.Write("dev/misc/mpc52xx-gpt.2");
  ASSERT_EQ(driver.Initialise(external, 4, sockets), 0);
  ASSERT_EQ(driver.Disable(sockets), 0);
  driver.EnableInternalClock(100000, 10);
  now = 11'000'000;
  EXPECT_EQ(driver.EnableInternalOnOff(), 1264004);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 1264020);
  // Ticks at 10007000 and every 100000 after it include 11607000, and half a period later is
  // 11657000.
  const std::uint64_t instant = 11'657'000;
  EXPECT_EQ(root.Read("dev/misc/mpc52xx-gpt.2"), std::string(reinterpret_cast<const char*>(&instant), 8));
}

TEST_F(RLTrigger, FailsForASwitchOutOfTime) {
  std::filesystem::remove(Path(OnOff));
  for (const auto& [lateness, code] : {std::pair{-1, 1264026}, {16000, 0}, {16001, 1264026}}) {
    // The driver writes over the first record of a plain file, and then reads the second.
    root.Write("dev/misc/mpc52xx-gpt.2");
    // Fills the file just once, at the first question, and does not advance the clock, so the
    // second record differs from the planned instant, 640000 ahead, by exactly the lateness. From
    // 0 to 16000 is accepted; early by 1 is not.
    ZRLTriggerDriver late(*this, root / "", [this, lateness] {
      if (std::filesystem::is_empty(Path(OnOff)))
        Stamp(OnOff, {0, static_cast<std::uint64_t>(now + 640000 + lateness)});
      return now;
    });
    ASSERT_EQ(late.Initialise({}, 4, sockets), 0);
    EXPECT_EQ(late.EnableInternalOnOff() ? GetErrorHandler().GetRootError() : 0, code) << lateness;
  }
}

TEST_F(RLTrigger, ClosesBothDevicesWhenOneIsMissing) {
  // One pipe of the two remains, yet no socket may be left over from it, and after the Disable
  // below the handler hears nothing more.
  std::filesystem::remove(Path(ExternalOnOff));
  EXPECT_EQ(driver.Initialise(external, 4, sockets), 1264006);
  EXPECT_TRUE(GetErrorHandler().ContainsError(4803));
  EXPECT_TRUE(sockets.empty());
  EXPECT_EQ(Serve(), "error ");
  EXPECT_EQ(driver.Disable(sockets), 0);
  EXPECT_EQ(Serve(), "");
}
