/*
 * Sends poses through an analog output device and compares the levels that end up in its IO
 * driver. Run sets up connectors 3 and 0, and a cycle reaches the driver once both have their
 * value; until then the former levels stay. The remaining tests cover the Error state, refused
 * settings and a device without a driver.
 */
#include <numbers>

#include "foundation/ErrorHandler.h"
#include "math/Rotation.h"
#include "probe/Documents.h"
#include "probe/rl/AnalogOutputDevice.h"
#include "probe/rl/IODriver.h"
#include "support/TemporaryFolder.h"

namespace {

struct FailingDevice : ZAnalogOutputDevice {
  using ZAnalogOutputDevice::ZAnalogOutputDevice;
  int Fail() { return Change(SimpleState::Error); }
};

struct AnalogOutput : testing::Test {
  // Connector 3 comes first, and has offsets and scales.
  void Run() {
    // The apostrophe turns the row of offsets into the column that is wanted; the same kind of row
    // without it is refused in the table of bad settings below.
    std::string text = Tag("Settings", Tag("InvalidStatusThreshold", "50") +
                                           Tag("ChannelGroup", AnalogChannel("3", "[1,2,3,4,5,6]'", "[2;2;2;1;1;-1]") +
                                                                   AnalogChannel("0")));
    ASSERT_FALSE(device.Initialise(text) || device.Activate());
  }
  int Send(int connector, double x, int status = 0) {
    constexpr double degree = std::numbers::pi / 180;
    math::Frame frame = math::FrameFromRollPitchYaw(10 * degree, 20 * degree, 30 * degree);
    frame(0, 3) = x;
    ZValue6D pose;
    pose.SetFrame(frame);
    pose.SetStatus(status);
    return device.SendValue(connector, &pose);
  }
  void ExpectLevels(int connector, const ZRLIODriver::Levels& levels) {
    for (int k = 0; k < 6; ++k) EXPECT_NEAR(driver.GetLevels(connector)[k], levels[k], 1e-9) << connector << ", " << k;
  }

  support::TemporaryFolder root;
  std::unique_ptr<ZRLIODriver> made = MakeIODriver<ZRLIODriver>(root / "none.xml", root / "");
  // Bound before the pointer is moved into the device, which owns the driver from then on. The
  // order of these members must stay.
  const ZRLIODriver& driver = *made;
  FailingDevice device{"Analog", std::move(made)};
};

}  // namespace

TEST_F(AnalogOutput, PutsEachPoseOnItsOwnConnectorAndHoldsTheLastGoodOne) {
  Run();
  std::unique_ptr<ZOutputChannel> channel;
  EXPECT_EQ(device.GetOutputChannel(1, channel), 1260000);
  ASSERT_EQ(device.GetOutputChannel(3, channel), 0);
  EXPECT_EQ(channel->GetValueDataType(), ZValueType::Pose);

  ASSERT_FALSE(Send(3, 300) || Send(0, 7));
  ExpectLevels(0, {7, 0, 0, 10, 20, 30});
  // A level is the value plus its offset, times its scale: x gives (300 + 1) * 2 = 602, roll (10 +
  // 4) * 1 = 14 and yaw (30 + 6) * -1 = -36.
  ExpectLevels(3, {602, 4, 6, 14, 25, -36});
  // The threshold of 50 itself is already invalid: status 49 passes, while status 50 leaves
  // connector 3 at 602 instead of (400 + 1) * 2 = 802. The dropped pose still completes the cycle.
  ASSERT_FALSE(Send(0, 8, 49) || Send(3, 400, 50));
  EXPECT_EQ(driver.GetLevels(0)[0], 8);
  EXPECT_EQ(driver.GetLevels(3)[0], 602);
  EXPECT_EQ(Send(1, 0), 1260008);
}

TEST_F(AnalogOutput, MixesHalfACycleNeitherWithTheNextNorWithTheRest) {
  Run();
  ASSERT_EQ(Send(0, 1), 0);
  device.EndAnnouncement(false);
  ASSERT_EQ(Send(0, 1), 0);
  // A second value for a connector within one cycle is an error. That the send before it succeeded
  // shows that EndAnnouncement had thrown away the half cycle.
  EXPECT_EQ(Send(0, 2), 1260008);
  device.DropIncompleteCycles();
  // The first two sends complete a cycle with 3, and the 4 begins another that Disable must not
  // put out. Rest is a pose of zeros with offset and scale applied, so connector 3 goes to (0 + 1)
  // * 2 = 2.
  ASSERT_FALSE(Send(3, 3) || Send(0, 3) || Send(0, 4));
  EXPECT_EQ(driver.GetLevels(0)[0], 3);
  ASSERT_EQ(device.Disable(), 0);
  ExpectLevels(0, {});
  ExpectLevels(3, {2, 4, 6, 4, 5, -6});
}

TEST_F(AnalogOutput, DropsValuesInErrorAndResumesToRest) {
  Run();
  ASSERT_FALSE(Send(0, 1) || Send(3, 1) || device.Fail());
  // Sending to connector 0 twice would fail in a running device; in Error values are dropped with
  // success.
  EXPECT_FALSE(Send(0, 2) || Send(0, 2) || Send(3, 2));
  EXPECT_EQ(driver.GetLevels(0)[0], 1);
  EXPECT_EQ(device.Resume(), 0);
  EXPECT_EQ(device.GetStateName(), "IDLE");
  ExpectLevels(0, {});
}

TEST_F(AnalogOutput, MarksWhatIsWrongWithItsSettingsAndKeepsTheFormerOnes) {
  const std::string good = AnalogChannel("1"), scale = Tag("Scale", "[1;1;1;1;1;1]");
  // The number 01 counts as a second 1, and 4294967296 is 2 to the power of 32, which would become
  // 0 if cut to 32 bits. With quaternion it is the six offsets that are marked, not the
  // convention.
  const struct {
    std::string channels;
    int code;
    std::string offending, missing{};
  } cases[] = {
      {good + AnalogChannel("01"), 1260005, "<Number>01</Number>"},
      {AnalogChannel("5"), 1260006, "<Number>5</Number>"},
      {AnalogChannel("-1"), 1260006, "<Number>-1</Number>"},
      {AnalogChannel("1,2"), 1260006, "<Number>1,2</Number>"},
      {AnalogChannel("4294967296"), 1260006, "<Number>4294967296</Number>"},
      {Replaced(good, "roll-pitch-yaw", "none"), 1260006, Tag("RotationConvention", "none")},
      {Replaced(good, "roll-pitch-yaw", "quaternion"), 1260006, Tag("Offset", "[0;0;0;0;0;0]")},
      {AnalogChannel("1", "[0,0,0,0,0,0]"), 1260006, Tag("Offset", "[0,0,0,0,0,0]")},
      {Replaced(good, scale, ""), 1260004, "", "<Scale/>"},
      {"<Channel>", 1260003, ""},
  };
  Run();
  for (const auto& [channels, code, offending, missing] : cases) {
    std::string text = Tag("Settings", Tag("ChannelGroup", channels));
    EXPECT_NE(device.Initialise(text), 0);
    EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "1260300:105000:1260301:" + std::to_string(code));
    EXPECT_EQ(Marked(text, "offending"), offending);
    EXPECT_EQ(Marked(text, "missing"), missing);
  }
  // Both connectors of Run still take values, and (1 + 1) * 2 = 4 shows the former offsets and
  // scales at work.
  EXPECT_FALSE(Send(0, 1) || Send(3, 1));
  EXPECT_EQ(driver.GetLevels(3)[0], 4);
}

TEST_F(AnalogOutput, TakesAnEmptyThresholdForAnAbsentOne) {
  std::string text = Tag("Settings", Tag("InvalidStatusThreshold", "") + Tag("ChannelGroup", AnalogChannel("0")));
  ASSERT_FALSE(device.Initialise(text) || device.Activate()) << text;
  // Without a threshold in force from the settings, 99 still passes and 100 does not.
  ASSERT_FALSE(Send(0, 8, 99) || Send(0, 9, 100));
  EXPECT_EQ(driver.GetLevels(0)[0], 8);
}

TEST(AnalogOutputWithoutDriver, IsDescribedAndNotInitialised) {
  ZAnalogOutputDevice device("Analog", nullptr);
  std::string text;
  ASSERT_EQ(device.Describe(text), 0);
  EXPECT_TRUE(text.starts_with("<Configuration/>"));
  EXPECT_EQ(device.Initialise(text), 1260100);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 1260011);
}
