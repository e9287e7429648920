/*
 * Runs whole measurements through a ZCore, with simulated cameras as inputs, a Recorder as output
 * and a Commander as client, and checks the rows that arrive. DocumentFor writes the basic
 * document, which some tests edit to add a camera or an operation. Do queues commands and expects
 * one Go to answer them; RunUntil keeps turning the core until a condition holds. Cycle n is
 * expected to carry n in its number, point and pose, so lost, doubled or mixed cycles show in the
 * rows.
 */
#include <chrono>

#include "acquisition/CoreRig.h"
#include "devices/OutputChannelGroup.h"
#include "devices/SimulatedInputDevice.h"

namespace {

// Sends whole cycles of a number, a point and a pose, and keeps what it has sent.
class Recorder : public SimpleDriver<ZOutputDevice> {
 public:
  using Row = std::array<double, 3>;  // all three along x

  Recorder() : SimpleDriver("Recorder") {}
  int GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) override {
    channel = std::make_unique<ZOutputChannel>(*this, channelNumber);
    return 0;
  }
  int GetValueDataType(int channelNumber, ZValueType& type) const override {
    // The table has three entries, so a document may give this device only the channels 0, 1 and
    // 2.
    type = types[channelNumber];
    return 0;
  }
  int SendValue(int channelNumber, const ZValue* value) override {
    // Refuses every value of one channel until the test sets the number back. Channels count from
    // 0, so -1 matches none.
    if (channelNumber == brokenChannel) return Raise(1, this);
    // Refuses the point of a single cycle. The timestamp is compared with a cycle number, as the
    // simulated cameras count their cycles from 0.
    if (channelNumber == 1 && value->GetTimestamp() == refusedCycle) return Raise(1, this);
    return m_group.PushBack(channelNumber, value);
  }
  void EndAnnouncement(bool isKept) override { m_group.EndAnnouncement(isKept); }
  // Values of unfinished cycles lie in the group, not in rows, so the request has to be handed on
  // to it.
  void DropIncompleteCycles() override { m_group.DropIncompleteCycles(); }

  std::vector<Row> rows;
  int brokenChannel = -1, refusedCycle = -1;

 protected:
  int Poll(SimpleState) override {
    // Takes all complete cycles there are. PopFront comes only after the body, so the front values
    // are still held while they are read.
    for (; m_group.GetNumberOfCycles() > 0; m_group.PopFront()) {
      const auto values = m_group.GetFrontValues();
      for (const ZValue* value : values) EXPECT_EQ(value->GetStatus(), 0);
      rows.push_back(
          {values[0]->GetValue(), ValueAs<ZValue3D>(values[1])->data()[0], ValueAs<ZValue6D>(values[2])->data()[12]});
    }
    return 0;
  }

 private:
  // The index is the channel number. Poll relies on this order when it treats the second value as
  // a point and the third as a pose.
  static constexpr ZValueType types[] = {ZValueType::Scalar, ZValueType::Point, ZValueType::Pose};
  ZOutputDeviceChannelGroup m_group{types, 100};
};

// Has an identity of its own, so that a document can ask for it beside the first camera.
struct SecondCamera : TestInputDevice {
  using TestInputDevice::TestInputDevice;
  std::string GetIdentity() const override { return "Second camera"; }
};

// The id is the kind followed by the number, for example InputChannel2, and sources refer to
// channels by it. A kind and number used twice in one document would give the same id twice.
std::string Channel(const std::string& kind, const std::string& device, int number, const std::string& content = {}) {
  const std::string nr = std::to_string(number);
  return "<" + kind + " id=\"" + kind + nr + "\" device=\"" + device + "\" nr=\"" + nr + "\">" + content + "</" + kind +
         ">";
}

// Output channel i takes its value straight from input channel i, so the basic document computes
// nothing.
std::string DocumentFor(const std::string& path) {
  std::string inputChannels, outputChannels;
  for (int i = 0; i < 3; ++i) {
    inputChannels += Channel("InputChannel", "camera", i);
    outputChannels += Channel("OutputChannel", "file", i, "<Source ref=\"InputChannel" + std::to_string(i) + "\"/>");
  }
  return InitialisationDocument(
      "<Input><InputDevice id=\"camera\"><Identity>Simulated input device</Identity><Settings/></InputDevice></Input>"
      "<Output><OutputDevice id=\"file\"><Identity>Recorder</Identity><Settings/></OutputDevice></Output>"
      "<Control><ControlDevice id=\"client\"><Identity>Client</Identity><Settings/></ControlDevice></Control>"
      "<Feedback/>"
      "<Engine><Path>" +
      path + "</Path><InputChannelGroup>" + inputChannels + "</InputChannelGroup><OutputChannelGroup>" +
      outputChannels + "</OutputChannelGroup></Engine>");
}

struct Measurement : testing::Test {
  DeviceMakers Makers() {
    using std::chrono::milliseconds;
    // The lists hold the makers of input, output, control and feedback devices; the last is empty,
    // as the documents here name no feedback device.
    return {{[](const DeviceContext&) { return std::make_unique<TestInputDevice>(milliseconds(1), milliseconds(3)); },
             [this](const DeviceContext&) {
               auto made = std::make_unique<SecondCamera>(milliseconds(1));
               // Ownership goes to the caller with the return, so the plain pointer is noted
               // before that and is good only while the device lives.
               secondCamera = made.get();
               return made;
             }},
            {[this](const DeviceContext&) {
              auto made = std::make_unique<Recorder>();
              recorder = made.get();
              return made;
            }},
            {[this](const DeviceContext& context) {
              auto made = std::make_unique<Commander>("Client", context.actionQueue, context.core);
              client = made.get();
              return made;
            }},
            {}};
  }
  // All commands are queued before the one Go, which must answer each of them with 0. The results
  // are cleared so that the next call can count from nothing. A failed ASSERT leaves only this
  // function, not the test that called it.
  void Do(std::initializer_list<Commander::Command> commands) {
    for (const auto command : commands) client->Queue(command);
    ASSERT_EQ(core.Go(), 0);
    EXPECT_EQ(client->results, std::vector<int>(commands.size(), 0));
    client->results.clear();
  }
  // As the program does, until something is true; not for ever.
  void RunUntil(const std::function<bool()>& isTrue) {
    // The limit of 20 seconds turns a condition that never comes true into a failure at the last
    // line instead of a test that hangs.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!isTrue() && std::chrono::steady_clock::now() < end) {
      core.WaitForEvents(1);
      // Must return 0 in each round, also when a device fails meanwhile: that shows in the state
      // of the core, not in this result.
      ASSERT_EQ(core.Go(), 0);
    }
    ASSERT_TRUE(isTrue());
  }

  SecondCamera* secondCamera = nullptr;
  Recorder* recorder = nullptr;
  Commander* client = nullptr;
  // Declared after the pointers because makers that run during its construction write to them;
  // initialised later, the pointers would be set back to null.
  ZCore core{"Tarn for tests", Makers(), {}};
};

}  // namespace

TEST_F(Measurement, DeliversEveryCycleOnceAndInOrder) {
  for (const char* path : {"unbuffered", "buffered"}) {
    // A fresh text for each path, as the core may write into the one it is given.
    std::string document = DocumentFor(path);
    ASSERT_EQ(core.InitialiseActivate(document, 0), 0);
    ASSERT_EQ(core.GetStateName(), "READY") << document;
    Do({Commander::Arm, Commander::Start});
    RunUntil([&] { return recorder->rows.size() >= 10; });
    // Sample comes in the middle of a running measurement. A row that it doubled, or left out
    // between others, would shift all later rows against their index in the loop below.
    Do({Commander::Sample, Commander::Stop, Commander::Disarm});
    EXPECT_EQ(core.GetStateName(), "READY");
    for (std::size_t i = 0; i < recorder->rows.size(); ++i) {
      const auto n = static_cast<double>(i);
      ASSERT_EQ(recorder->rows[i], (Recorder::Row{n, n, n})) << path;
    }
    // The second path starts again with cycle 0, so the rows of the first must not be in front of
    // it.
    recorder->rows.clear();
  }
  EXPECT_EQ(core.Disable(), 0);
  EXPECT_EQ(core.GetStateName(), "IDLE");
}

TEST_F(Measurement, NeverMixesTheValuesOfTwoCyclesAfterAFailure) {
  std::string document = DocumentFor("unbuffered");
  ASSERT_EQ(core.InitialiseActivate(document, 0), 0);
  Do({Commander::Arm, Commander::Start});
  RunUntil([&] { return recorder->rows.size() >= 3; });
  // The number of a cycle comes before its point, so this can leave a cycle half sent. That number
  // must not be joined to a point of the next run.
  recorder->brokenChannel = 1;
  RunUntil([&] { return core.IsInError(); });
  recorder->brokenChannel = -1;
  const std::size_t sent = recorder->rows.size();

  ASSERT_EQ(core.Resume(), 0);
  ASSERT_EQ(core.GetStateName(), "READY");
  Do({Commander::Arm, Commander::Start});
  // Waits for five rows beyond those from before the failure, so that the check covers both runs.
  RunUntil([&] { return recorder->rows.size() >= sent + 5; });
  double last = -1;
  for (const auto& [number, point, pose] : recorder->rows) {
    EXPECT_EQ(number, point);
    EXPECT_EQ(number, pose);
    // Cycles may be missing around the failure, but the count must not fall back or repeat, not
    // even across Resume.
    EXPECT_GT(number, last);
    last = number;
  }
  core.Kill();
  EXPECT_EQ(core.GetStateName(), "IDLE");
}

// The point of the first camera is refused, so its pose does not come; the values of the second camera do. What falls
// due until the cameras have stopped is delivered while the core is in Error.
TEST_F(Measurement, KeepsAllOfACycleOrNothing) {
  std::string document = DocumentFor("unbuffered");
  const auto insert = [&](const std::string& before, const std::string& text) {
    document.insert(document.find(before), text);
  };
  // Replaces the last match, which is the source within the output channel.
  const auto replaceSource = [&](const std::string& output, const std::string& source) {
    const std::string old = "<Source ref=\"InputChannel" + output + "\"/>";
    document.replace(document.rfind(old), old.size(), "<Source ref=\"" + source + "\"/>");
  };
  // A row now holds the number from the second camera, the point from the first and a pose
  // computed from both.
  replaceSource("0", "InputChannel3");
  // Done before the variable with the same source is inserted below, so there is only one match at
  // this time.
  replaceSource("2", "sum");
  insert("</Input>", "<InputDevice id=\"second\"><Identity>Second camera</Identity><Settings/></InputDevice>");
  insert("</InputChannelGroup>",
         "<InputChannel id=\"InputChannel3\" device=\"second\" nr=\"0\"/>"
         "<InputChannel id=\"InputChannel4\" device=\"second\" nr=\"2\"/>");
  insert("<OutputChannelGroup>",
         "<Operation id=\"sum\"><Function>Transform6D</Function><Operand ref=\"a\"/><Operand ref=\"b\"/></Operation>"
         "<Variable id=\"a\"><Source ref=\"InputChannel2\"/></Variable>"
         "<Variable id=\"b\"><Source ref=\"InputChannel4\"/></Variable>");
  ASSERT_EQ(core.InitialiseActivate(document, 0), 0);
  ASSERT_EQ(core.GetStateName(), "READY") << document;
  // From here the core is not turned until the second camera counts 20 cycles, so its values are
  // already waiting when a point of the first camera is refused.
  Do({Commander::Arm, Commander::Start});
  while (secondCamera->CountCycles(ZInputDevice::UnbufferedPath) < 20) continue;
  const std::size_t refused = recorder->rows.size() + 5;
  recorder->refusedCycle = static_cast<int>(refused);
  // Waits for ten rows from beyond the refused cycle, to see that later cycles still come whole.
  RunUntil([&] { return recorder->rows.size() >= refused + 10; });
  EXPECT_TRUE(core.IsInError());
  for (std::size_t i = 0; i < recorder->rows.size(); ++i) {
    // The refused cycle leaves no row, so the later ones move up by one. If cycle 5 is refused,
    // row 4 holds 4 and row 5 holds {6, 6, 12}, the poses of the two cameras adding up along x.
    const auto n = static_cast<double>(i < refused ? i : i + 1);
    ASSERT_EQ(recorder->rows[i], (Recorder::Row{n, n, 2 * n}));
  }
  core.Kill();
}

TEST_F(Measurement, ComputesAgainAfterAnOutputHasRefusedAResult) {
  std::string document = DocumentFor("unbuffered");
  const std::string number = "<Source ref=\"InputChannel0\"/>";
  // Has to come before the insertion below, which brings the same source text back in front of the
  // output channels; the search would then hit the variable and let it refer to its own result.
  document.replace(document.find(number), number.size(), "<Source ref=\"copy\"/>");
  document.insert(document.find("<OutputChannelGroup>"),
                  "<Operation id=\"copy\"><Function>Copy1D</Function><Operand ref=\"x\"/></Operation>"
                  "<Variable id=\"x\">" +
                      number + "</Variable>");
  ASSERT_EQ(core.InitialiseActivate(document, 0), 0);
  ASSERT_EQ(core.GetStateName(), "READY") << document;
  Do({Commander::Arm, Commander::Start});
  recorder->brokenChannel = 0;
  RunUntil([&] { return core.IsInError(); });
  recorder->brokenChannel = -1;
  // Only rows of the second run shall count towards the five awaited below.
  recorder->rows.clear();

  ASSERT_EQ(core.Resume(), 0);
  Do({Commander::Arm, Commander::Start});
  RunUntil([&] { return recorder->rows.size() >= 5; });
  // The first value is computed and the second passed on directly. A result left over from before
  // the failure would differ from the point of its cycle.
  EXPECT_EQ(recorder->rows.back()[0], recorder->rows.back()[1]);
  core.Kill();
}
