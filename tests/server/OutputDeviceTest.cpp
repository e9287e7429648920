/*
 * Tests how the output device reads its settings and which channels it then offers, without a
 * running core. The fixture's tests go through ZPrivateOutputDevice and look at its error codes
 * and state, while the OutputSettings tests call the parser directly. In both, the settings text
 * is handed over by reference and comes back with marks around what was wrong, so a test reads its
 * findings from the same string that it passed in.
 */
#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "net/sockets/SocketSet.h"
#include "server/PrivateOutputDevice.h"
#include "server/TarnServer.h"

namespace {

struct OutputDevice : testing::Test {
  // Must stand before `device`: members are made in this order and destroyed in reverse, so the
  // set outlasts the device whose server was made from it.
  ZSocketSet sockets;
  ZPrivateOutputDevice device{std::make_shared<ZTarnServer>(sockets)};
};

std::string Group(const std::string& content) {
  return "<Settings><ChannelGroup>" + content + "</ChannelGroup></Settings>";
}

}  // namespace

TEST_F(OutputDevice, MarksWhatIsWrongInItsSettings) {
  // The last case puts this channel into two groups, since a number may be used once in the whole
  // device and not once in each group.
  const std::string channel = "<Channel><Number>7</Number><DataType>1D</DataType></Channel>";
  const auto offending = [](const std::string& element) {
    return "<!--begin_offending_input-->" + element + "<!--end_offending_input-->";
  };
  std::string manyGroups = "<Settings><BufferSize>1000000</BufferSize>";
  // The groups are empty, so it is the buffer size that gets marked and not one of them.
  for (int i = 0; i < 100; ++i) manyGroups += "<ChannelGroup/>";
  std::string longRow;  // of more bytes than a message can have
  for (int i = 0; i < 1986; ++i)
    longRow += "<Channel><Number>" + std::to_string(i) + "</Number><DataType>3D</DataType></Channel>";
  // The code tells the kind of mistake: 133010 for text that is no complete document, 133011 for a
  // missing element, 133012 for a value that cannot be used and 133013 for a number used twice. A
  // missing element is shown as an empty one, such as <Number/>. The block size 4294967297 is 2^32
  // + 1, which would pass as 1 if it were cut to 32 bits.
  const struct {
    std::string settings;
    int code;
    std::string marked;
  } cases[] = {
      {"<Settings", 133010, "<Settings"},
      {"<Other/>", 133011, "<Settings/>"},
      {"<Settings><BufferSize>0</BufferSize></Settings>", 133012, offending("<BufferSize>0</BufferSize>")},
      {"<Settings><BufferSize>2000000000</BufferSize></Settings>", 133012, "<!--begin_offending_input-->"},
      {manyGroups + "</Settings>", 133012, offending("<BufferSize>1000000</BufferSize>")},
      {"<Settings><DiagnosticBlockSize>0</DiagnosticBlockSize></Settings>", 133012, "<!--begin_offending_input-->"},
      {Group("<CyclePeriod>-1</CyclePeriod>"), 133012, offending("<CyclePeriod>-1</CyclePeriod>")},
      {Group("<BlockSize>4294967297</BlockSize>"), 133012, "<!--begin_offending_input-->"},
      {Group("<BlockLag>0,5</BlockLag>"), 133012, offending("<BlockLag>0,5</BlockLag>")},
      {Group(longRow), 133012, offending("<ChannelGroup>" + longRow + "</ChannelGroup>")},
      {Group("<Channel><DataType>1D</DataType></Channel>"), 133011, "<Number/>"},
      {Group("<Channel><Number>1st</Number></Channel>"), 133012, offending("<Number>1st</Number>")},
      {Group("<Channel><Number>1</Number></Channel>"), 133011, "<DataType/>"},
      {Group("<Channel><Number>1</Number><DataType>6d</DataType></Channel>"), 133012,
       offending("<DataType>6d</DataType>")},
      {Group(channel + "</ChannelGroup><ChannelGroup>" + channel), 133013, offending("<Number>7</Number>")},
  };
  for (const auto& [settings, code, marked] : cases) {
    // Initialise writes its marks into the text, so each case hands over a copy.
    std::string text = settings;
    EXPECT_EQ(device.Initialise(text), 133200) << settings;
    // The list runs from the outermost error to its cause, so the code of the case stands last.
    EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "133200:105000:133201:" + std::to_string(code)) << settings;
    EXPECT_NE(text.find(marked), std::string::npos) << text;
    // A failed attempt leaves the device idle, which lets the next case use the same one.
    EXPECT_EQ(device.GetState(), SimpleState::Idle);
  }
}

TEST(OutputSettings, TakeAnEmptyNumberForAnAbsentOne) {
  std::string text =
      "<Settings><BufferSize/><DiagnosticCyclePeriod> </DiagnosticCyclePeriod>"
      "<ChannelGroup><BlockSize></BlockSize><BlockLag/><CyclePeriod>7</CyclePeriod></ChannelGroup></Settings>";
  OutputSettings settings;
  // Empty and blank elements must give the defaults 1000, 100 and 1, while the 7 beside them shows
  // that the rest of the group is still read.
  ASSERT_EQ(settings.Read(text, 0), 0) << text;
  EXPECT_EQ(settings.bufferSize, 1000);
  EXPECT_EQ(settings.diagnostic.cyclePeriod_ms, 100);
  EXPECT_EQ(settings.groups.at(0).blockSize, 1);
  EXPECT_EQ(settings.groups.at(0).cyclePeriod_ms, 7);
}

// Cameras send ten values for each marker by themselves: a point, and nine numbers of the line sensors.
TEST(OutputSettings, LimitTheBuffersByWhatTheyTake) {
  // Answers the marked text after a failure and an empty string after success, so one comparison
  // covers both.
  const auto read = [](int markers, std::string text) {
    OutputSettings settings;
    const int failed = settings.Read(text, markers * (sizeof(ZValue3D) + 9 * sizeof(ZValue1D)));
    return failed ? text : "";
  };
  // 512 markers fit with the default buffer size of 1000. With 7072 markers 400 still fits, but
  // 500 and the default do not. When the default is too large there is no element to blame, so the
  // missing one is marked instead.
  EXPECT_EQ(read(8 * 64, "<Settings/>"), "");
  EXPECT_EQ(read(8 * 884, "<Settings><BufferSize>400</BufferSize></Settings>"), "");
  EXPECT_NE(read(8 * 884, "<Settings/>").find("<!--begin_missing_input--><BufferSize/>"), std::string::npos);
  EXPECT_NE(read(8 * 884, "<Settings><BufferSize>500</BufferSize></Settings>").find("<!--begin_offending_input-->"),
            std::string::npos);
}

TEST_F(OutputDevice, OffersChannelsForWhatInputDevicesTell) {
  const auto define = [this](int group, int channel, ZValueType type) {
    return device.DefineImplicitOutputChannel(group, channel, type);
  };
  // Before the settings are read no channel can be defined, not even the one that is accepted
  // below.
  EXPECT_EQ(define(-4, -10, ZValueType::Pose), 133015);
  std::string settings = Group("<Channel><Number>7</Number><DataType>time</DataType></Channel>");
  ASSERT_EQ(device.Initialise(settings), 0);
  // The order counts: the first case makes channel -10, so the fifth, which asks for it once more,
  // gets 133003. The last one shows that the refusals before it do not keep a further channel from
  // being made.
  const struct {
    int group, channel;
    ZValueType type;
    int result;
  } cases[] = {{-4, -10, ZValueType::Pose, 0},      {-4, -11, ZValueType::Time, 133001},
               {-1, 5, ZValueType::Point, 133002},  {-5, -1, ZValueType::Scalar, 133000},
               {-4, -10, ZValueType::Pose, 133003}, {0, -1, ZValueType::Time, 133001},
               {-6, -12, ZValueType::Centroid, 0}};
  for (const auto& [group, channel, type, result] : cases) EXPECT_EQ(define(group, channel, type), result) << channel;

  // Channels from the settings and those defined afterwards are found in the same way, by number
  // alone.
  for (const auto& [number, type] : {std::pair(-12, ZValueType::Centroid), std::pair(7, ZValueType::Time)}) {
    std::unique_ptr<ZOutputChannel> channel;
    ASSERT_EQ(device.GetOutputChannel(number, channel), 0);
    EXPECT_EQ(channel->GetValueDataType(), type);
    xml::Document dump;
    xml::Cursor top = dump.Top();
    top.Add("ZOutputChannel");
    channel->Dump(top);
    int dumped = 0;
    // The number is read back from the dump, to show that the channel handed out is the one that
    // was asked for.
    EXPECT_TRUE(top.Inside().Read("m_channelNumber", dumped));
    EXPECT_EQ(dumped, number);
  }
  std::unique_ptr<ZOutputChannel> channel;
  // Number 8 is neither in the settings nor defined above.
  EXPECT_EQ(device.GetOutputChannel(8, channel), 133004);
}
