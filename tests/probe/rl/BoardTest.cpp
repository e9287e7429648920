/*
 * Checks how the RL board's drivers are made from a settings file and a tree of system files,
 * which offsets, scales and values they refuse, and how the beeper keeps time. The fixture builds
 * the tree in a temporary folder, and Make hands the settings path and that root to the driver.
 * Files are absent until a test writes them, so the order of writing and making matters.
 */
#include "archive/ArchiveXML.h"
#include "foundation/ErrorHandler.h"
#include "probe/rl/Beeper.h"
#include "probe/rl/IODriver.h"
#include "probe/rl/IOTestDriver.h"
#include "support/TemporaryFolder.h"

namespace {

struct RLBoardFiles : testing::Test {
  RLBoardFiles() {
    for (const char* folder : {"dev/mtd", "dev/misc", "proc/men/sysparam"})
      std::filesystem::create_directories(root / folder);
  }
  void WriteSettings(std::uint32_t connectors, std::uint32_t channels, std::uint32_t extra) {
    ZControllerSettings settings;
    settings.analogConnectors = connectors;
    settings.channelsPerConnector = channels;
    settings.extraAnalogChannels = extra;
    ZArchiveXML archive(path, 0, true);
    // The chain stops at the first failure, so nothing is written to an archive that did not open.
    ASSERT_FALSE(archive.Open(false) || settings.WriteObject(archive) || archive.Close());
  }
  template <class Driver>
  std::unique_ptr<Driver> Make() {
    return MakeIODriver<Driver>(path, root / "");
  }

  support::TemporaryFolder root;
  const std::string path = root / "Controller.xml";
};

OffsetAndScale Pair(int offsets, int scales) {
  OffsetAndScale pair{math::FltArray(offsets), math::FltArray(scales)};
  std::ranges::fill(pair.offset, 1);
  std::ranges::fill(pair.scale, 2);
  return pair;
}

}  // namespace

TEST_F(RLBoardFiles, SettingsAreWrittenWhenMissingAndNeverOverWhatIsThere) {
  EXPECT_FALSE(MakeIODriver<ZRLIOTestDriver>(""));
  EXPECT_EQ(Make<ZRLIODriver>()->GetNumberOfAnalogConnectors(), 5);
  // Both drivers fall back on five connectors without a file, but it is the test driver that
  // writes one.
  EXPECT_FALSE(std::filesystem::exists(path));
  EXPECT_EQ(Make<ZRLIOTestDriver>()->GetNumberOfAnalogConnectors(), 5);
  EXPECT_EQ(root.Read("Controller.xml").find("RL-12000"), std::string::npos);
  ZArchiveXML archive(path, 0, true);
  ZControllerSettings read;
  // Set to something else first, so that equality with the defaults shows that the value was
  // really read.
  read.probeInvisiblePriority = 9;
  ASSERT_FALSE(archive.Open(true) || read.ReadObject(archive));
  EXPECT_EQ(read, ZControllerSettings());

  WriteSettings(2, 6, 0);
  EXPECT_EQ(Make<ZRLIODriver>()->GetNumberOfAnalogConnectors(), 2);
  EXPECT_EQ(Make<ZRLIOTestDriver>()->GetNumberOfAnalogConnectors(), 2);
  // This fits into 32 bits without a sign but is far more than a board can have; no driver is
  // made. A damaged file, in contrast, leads to the defaults and stays as it is.
  WriteSettings(4'000'000'000, 0, 0);
  EXPECT_FALSE(Make<ZRLIODriver>());
  root.Write("Controller.xml", "damaged");
  EXPECT_EQ(Make<ZRLIOTestDriver>()->GetNumberOfAnalogConnectors(), 5);
  EXPECT_EQ(root.Read("Controller.xml"), "damaged");
}

TEST_F(RLBoardFiles, GiveWhatTheSettingsLack) {
  ZArchiveXML archive;
  ASSERT_EQ(archive.SetContents("<ZArchiveXML><StartupPriority>8</StartupPriority></ZArchiveXML>", true), 0);
  ZControllerSettings settings(root / "");
  EXPECT_EQ(settings.ReadObject(archive), 1261102);
  root.Write("proc/men/sysparam/u00", "7\n");
  root.Write("proc/men/sysparam/u01", "3\n");
  // Still returns a code, yet the gaps are filled: 7 from u00 gives RL-12007 and 3 from u01 the
  // connectors. The startup priority of 8 from the archive is kept.
  EXPECT_EQ(settings.ReadObject(archive), 1261100);
  EXPECT_EQ(settings.controllerSerial, "RL-12007");
  EXPECT_EQ(settings.analogConnectors, 3u);
  EXPECT_EQ(settings.startupPriority, 8u);
  EXPECT_EQ(settings.noExternalPowerPriority, 1u);
}

TEST_F(RLBoardFiles, OfABoardThatNeedsItsTimerMustHaveOne) {
  root.Write("dev/mtd/1ro", "....too short");
  EXPECT_EQ(Make<ZRLIODriver>()->GetBoardIdentity(), "unknown");
  // The identity begins after four bytes and has 14 characters; with fewer it is unknown. The
  // board ending in B7 gets a driver only once the timer file exists, the one ending in A2 without
  // it.
  root.Write("dev/mtd/1ro", "....EM01A02IC002A2....");
  EXPECT_EQ(Make<ZRLIODriver>()->GetBoardIdentity(), "EM01A02IC002A2");
  root.Write("dev/mtd/1ro", "....EM01A02IC002B7....");
  EXPECT_FALSE(Make<ZRLIODriver>());
  root.Write("dev/misc/mpc52xx-gpt.6");
  EXPECT_TRUE(Make<ZRLIODriver>());
}

TEST_F(RLBoardFiles, DriverRefusesWhatDoesNotFitItsConnectors) {
  WriteSettings(2, 6, 0);
  const auto driver = Make<ZRLIODriver>();
  // Three pairs are too many for two connectors, while a single one is refused here for its sizes.
  // Offsets and scales must both fill the six channels, or both be empty for a connector without
  // any.
  EXPECT_EQ(driver->SetOffsetAndScale(std::vector(3, Pair(6, 6))), 1261001);
  EXPECT_EQ(driver->SetOffsetAndScale(std::vector{Pair(3, 3)}), 1261003);
  EXPECT_EQ(driver->SetOffsetAndScale(std::vector{Pair(6, 5)}), 1261003);
  ASSERT_EQ(driver->SetOffsetAndScale(std::vector{Pair(0, 0), Pair(6, 6)}), 0);

  const auto put = [&](const ZValue& value, unsigned convention) {
    ZOutputDeviceChannelGroup group(std::vector{value.GetType()}, 1);
    group.PushBack(0, &value);
    return driver->SetOutputChannelGroup(group, std::vector{0u, convention});
  };
  EXPECT_EQ(put(ZValue6D(), 1), 1261000);
  EXPECT_EQ(put(ZValue1D(), 3), 1261005);
  EXPECT_EQ(put(ZValue6D(), 3), 0);
  // The angle of a default pose is 0, so the level is (0 + 1) * 2 = 2.
  EXPECT_EQ(driver->GetLevels(1)[5], 2) << "the very last channel";
}

TEST_F(RLBoardFiles, TestDriverWantsAPairForEveryChannelAndReadsOnlyThoseOfTheGroup) {
  const auto driver = Make<ZRLIOTestDriver>();
  EXPECT_EQ(driver->SetOffsetAndScale(std::vector(5, Pair(1, 1))), 1261201);
  // The number of pairs is right here, but a scale is missing in them.
  EXPECT_EQ(driver->SetOffsetAndScale(std::vector(31, Pair(1, 0))), 1261202);
  EXPECT_EQ(driver->SetOffsetAndScale(std::vector(31, Pair(1, 1))), 0);
  ZOutputDeviceChannelGroup group(std::vector{ZValueType::Scalar}, 1);
  EXPECT_EQ(driver->SetOutputChannelGroup(group, {}), 1261204);
  const ZValue1D value;
  group.PushBack(0, &value);
  EXPECT_EQ(driver->SetOutputChannelGroup(group, {}), 0);
}

TEST(RLBeeper, PlaysItsPatternUntilTheTimeIsOver) {
  ZBeeper beeper;
  const auto play = [&](std::initializer_list<std::int64_t> times_ms) {
    std::string actions;
    // Writes a step as a dot for no change, a plus for on and a minus for off.
    for (const std::int64_t time : times_ms) actions += ".+-"[static_cast<int>(beeper.Step({5000 + time}))];
    return actions;
  };
  // The pattern lasts 150 ms and repeats until 350. A late step does not shift it: on is due at
  // 150 and noticed at 160, yet off still comes at 250 and not at 260. At 350 the beeper goes off
  // in the middle of a pattern's on time.
  beeper.Start(350, {{true, 100}, {false, 50}});
  EXPECT_EQ(play({0, 99, 100, 149, 160, 250, 300, 349, 350, 400}), "+.-.+-+.-.");
  // A total of 0 sets no end, and a tone of 0 ms holds on, so the 50 ms of silence are not
  // reached.
  beeper.Start(0, {{true, 0}, {false, 50}});
  EXPECT_EQ(play({0, 100000}), "+.");
  beeper.Start(0, {});
  EXPECT_EQ(play({0, 1}), "-.");
}
