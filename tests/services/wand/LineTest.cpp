/*
 * Tests the layers between the serial line and the wand service within one process, from the port
 * up to alarms, tips and temperatures. In the command tests a simulated probe takes the place of
 * the line: a request is answered at once and the answer is kept until the receive call fetches
 * it, so sending must come before receiving. These tests identify the probe first, because that
 * supplies the commands object which the rest of the test uses. The last two tests do without this
 * transport: one opens a simulated port, the other feeds replies straight to a timing board.
 */
#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "peers/wand/Probe.h"
#include "probe/wire/Messages.h"
#include "services/wand/line/TimingBoardMessages.h"
#include "services/wand/line/Transport.h"
#include "services/wand/models/Temperatures.h"
#include "services/wand/models/Tip.h"
#include "support/Screen.h"
#include "support/TemporaryFolder.h"

using namespace probe_line;

namespace {

// A probe that is reached without a line.
struct DirectTransport : ZProbeMetaCommunicator {
  explicit DirectTransport(const peers::ProbeState& state, Port port = WandPort) : probe(state) { SetProbePort(port); }
  bool IsProbeConnectionOk() const override { return true; }
  int ConfigureProbePort() override { return 0; }
  int ConnectToProbe() override { return 0; }
  int DisconnectFromProbe() override { return 0; }
  // The answer is worked out from the probe's state at this moment, so a change of state shows in
  // the next answer and not in one already kept.
  int SendMessageToProbe(Request request) override {
    answer = probe.Answer({request.begin(), request.end()});
    return 0;
  }
  int ReceiveMessageFromProbe(std::size_t length, Reply& reply) override {
    // The first byte is the status, so a caller that asks for 4 bytes of data needs an answer of
    // 5.
    EXPECT_EQ(answer.size(), length + 1);
    reply.status = static_cast<std::uint8_t>(answer[0]);
    // With loses set, a reply that should carry data comes as a status alone and reply.data stays
    // untouched. A reply without data is whole either way.
    reply.isWhole = length == 0 || !loses;
    if (reply.isWhole) std::copy(answer.begin() + 1, answer.end(), reply.data.begin());
    return 0;
  }
  // Gives the root error instead of the call's own result, because the tests compare with that
  // code; 0 means identified.
  int Identify() { return SetSystemInfoProbe(info, commands) ? GetErrorHandler().GetRootError() : 0; }

  peers::ProbeState probe;
  bool loses = false;  // all of an answer but its status
  std::string answer;
  ZSystemInfoProbe info;
  // Null until Identify() has succeeded, hence the ASSERT on it before the commands are used.
  ZProbeCommunicator* commands = nullptr;
};

struct Listener final : ZConnectionToProbeLink {
  int OnButtonEvent(ProbeButtonEvent, int) override { return 0; }
  int OnNewTipNumber(int tip) override { return tips.push_back(tip), 0; }
  int OnTemperatureEvent(int temperature, int) override { return temperatures.push_back(temperature), 0; }
  std::vector<int> tips, temperatures;
};

}  // namespace

TEST(Transport, KnowsWhichProbeBelongsOnWhichPort) {
  // Serial number, port and tip decide together. Numbers from 1000 to 3999 are in range, so 999
  // and 4000 give 45210, while 1000 passes that check and fails on the wand port with 45211. Tip
  // 11 becomes 12 on the wand port, as tip 0 does, but stays 11 on the other.
  const struct {
    peers::ProbeState probe;
    Port port;
    const char* found;  // serial number, type, markers and tip; or the error
  } cases[] = {{{.serialNumber = 3999, .tip = 5}, WandPort, "WPX-3999 0 9 5"},
               {{.tip = 0}, WandPort, "WPX-2001 0 9 12"},
               {{.tip = 11}, WandPort, "WPX-2001 0 9 12"},
               {{.tip = 11}, TesselPort, "WPX-2001 1 9 11"},
               {{.serialNumber = 1999}, TesselPort, "ZWP-1999 1 20 3"},
               {{}, TesselPort, "45124"},
               {{.serialNumber = 1000}, WandPort, "45211"},
               {{.serialNumber = 999}, WandPort, "45210"},
               {{.serialNumber = 4000}, WandPort, "45210"},
               {{.status = 0xE0}, WandPort, "45215"}};
  for (const auto& [probe, port, found] : cases) {
    DirectTransport transport(probe, port);
    const int root = transport.Identify();
    const ZSystemInfoProbe& info = transport.info;
    std::ostringstream text;
    text << info.probeSerialNumber << ' ' << info.probeType << ' ' << info.numberOfMarkers << ' ' << info.tipNumber;
    EXPECT_EQ(root ? std::to_string(root) : text.str(), found);
  }
}

TEST(Commands, TurnAStatusIntoAnAlarm) {
  // Broken LEDs are a bit mask. For serial number 1001, 0x080085 has bits 0, 2, 7 and 19 set and
  // the alarm names 1, 3 and 8, while 0xF00000 leaves no alarm at all. On the nine-marker probe
  // with version 3.0, bit 2 comes out as LED 6, and version 2.8 gives NA in place of numbers.
  const struct {
    peers::ProbeState probe;
    int status;
    const char* alarms;
  } cases[] = {{{}, 0x20, "V-in low;"},
               {{}, 0x55, "unknown;"},
               {{}, 0xE0, "Wireless not responding;"},
               {{.minorVersion = 8}, 0x10, "led current low NA;"},
               {{.majorVersion = 3, .minorVersion = 0, .brokenLeds = 4}, 0x10, "led current low 6;"},
               {{.serialNumber = 1001, .majorVersion = 1, .minorVersion = 42}, 0x10, "led current low;"},
               {{.serialNumber = 1001, .brokenLeds = 0x080085}, 0x10, "led current low 1 3 8;"},
               {{.serialNumber = 1001, .brokenLeds = 0xF00000}, 0x10, ""}};
  for (const auto& [probe, status, expected] : cases) {
    DirectTransport transport(probe, probe.serialNumber < 2000 ? TesselPort : WandPort);
    ASSERT_EQ(transport.Identify(), 0);
    // Set after identification, which a status such as 0xE0 would make fail with 45215.
    transport.probe.status = status;
    // Asked twice under the same status: the alarm must be pending once, and the tip must be read
    // in spite of it.
    for (int tip = 0, i = 0; i < 2; ++i) EXPECT_TRUE(transport.commands->GetProbeTipNumber(tip) == 0 && tip == 3);
    std::string alarms;
    for (const std::string& text : transport.commands->GetPendingProbeAlarms()) {
      const auto alarm = ZMessageProbeProcess2ApplicationPC_probeAlarm(text).GetContent();
      EXPECT_EQ(alarm.probeSerialNumber, transport.info.probeSerialNumber);
      alarms += alarm.condition;
      for (const std::string& led : alarm.brokenLeds) alarms += ' ' + led;
      alarms += ';';
    }
    EXPECT_EQ(alarms, expected);
  }
}

TEST(Commands, TakeNoByteThatDidNotComeForZero) {
  DirectTransport transport({.temperatures = {21, 21, 21, 21}});
  ASSERT_EQ(transport.Identify(), 0);
  transport.probe.status = LedCurrentLow;
  // From here on the status byte comes alone. As tip starts at 0, the 3 below can only be what
  // identification learnt.
  transport.loses = true;
  int tip = 0;
  std::optional<double> temperature;
  EXPECT_EQ(transport.commands->GetProbeTipNumber(tip), 0);
  EXPECT_EQ(tip, 3);
  EXPECT_EQ(transport.commands->GetTemperature(0, temperature), 0);
  EXPECT_FALSE(temperature);
  ASSERT_EQ(transport.commands->GetPendingProbeAlarms().size(), 1u);
  EXPECT_NE(transport.commands->GetPendingProbeAlarms().begin()->find("<BrokenLed>NA<"), std::string::npos);
  EXPECT_EQ(transport.Identify(), 45706);
}

TEST(Temperatures, AreNotTakenFromAWirelessKitThatCannotReachItsProbe) {
  // The -127.5 is read as 10000, which stands for a sensor without a reading, whereas -1.5 is an
  // ordinary temperature.
  DirectTransport transport({.temperatures = {-1.5, 21, 22, -127.5}});
  ASSERT_EQ(transport.Identify(), 0);
  Listener server;
  ZProbeTemperatures sensors(server, *transport.commands);
  std::vector<double> read;
  EXPECT_EQ(sensors.ReadTemperature(read), 0);
  EXPECT_EQ(read, (std::vector<double>{-1.5, 21, 22, 10000}));

  transport.probe.status = WirelessNotResponding;
  ASSERT_TRUE(support::Eventually([&] { return sensors.Go() || transport.commands->IsWirelessNotResponding(); }));
  EXPECT_EQ(server.temperatures, std::vector<int>{});
  EXPECT_EQ(sensors.ReadTemperature(read), 0);
  EXPECT_EQ(read, std::vector<double>(4, 10000));
}

TEST(Tip, IsWatchedOnlyWhileItsDetectionIsOn) {
  DirectTransport transport({.tip = 5});
  ASSERT_EQ(transport.Identify(), 0);
  Listener ofOn, ofOff;
  // Both start from tip 3 while the probe has 5, so a watcher that is on has a change to report.
  ZProbeTip off(ofOff, *transport.commands, 3), on(ofOn, *transport.commands, 3);
  for (ZProbeTip* tip : {&off, &on}) tip->SetAutoTipDetection(false);
  on.SetAutoTipDetection(true);
  ASSERT_TRUE(support::Eventually([&] { return off.Go() || on.Go() || !ofOn.tips.empty(); }));
  // One more round gives the watcher that is off a last chance to report something.
  EXPECT_EQ(off.Go(), 0);
  EXPECT_EQ(ofOn.tips, std::vector{5});
  EXPECT_EQ(ofOff.tips, std::vector<int>{});
}

TEST(SerialPort, PassesEveryByteBelongsToOneAndClosesWhenItHangsUp) {
  const support::TemporaryFolder folder;
  // The bytes 0x03, 0x0D and 0x13 are control characters that a terminal driver may swallow or
  // change, so they arrive intact only on a raw line.
  std::optional<peers::Probe> probe(std::in_place, folder / "COM", peers::ProbeState{.brokenLeds = 0x030D13});
  platform::SerialPort port, second;
  // A refused line must not keep the port taken, since the same object opens it right afterwards.
  for (const platform::SerialLine& line : {platform::SerialLine{12345, 8}, {19200, 9}, {19200, 8, 0, 2}}) {
    EXPECT_FALSE(port.Open(folder / "COM", line));
  }
  ASSERT_TRUE(port.Open(folder / "COM", {19200, 8}));
  EXPECT_FALSE(second.Open(folder / "COM", {19200, 8}));
  const std::uint8_t request = LedStatus;
  std::array<std::uint8_t, 4> reply{};
  EXPECT_TRUE(WriteComPort(port, {&request, 1}));
  EXPECT_EQ(port.Read(reply, 10000), 4u);
  EXPECT_EQ(reply, (std::array<std::uint8_t, 4>{0, 0x03, 0x0D, 0x13}));
  probe.reset();
  // With the far end gone the read gives 0 bytes, and the port closes without being told to.
  EXPECT_EQ(port.Read(reply, 10000), 0u);
  EXPECT_FALSE(port.IsOpen());
}

TEST(TimingBoard, LearnsFromItsReplies) {
  using Reply = ZMessageTimingBoard2Controller_commandWithData;
  ZTimingBoard board;
  // The serial number comes low byte first: 0x39, 0x30 is 0x3039, which is 12345. The bytes 1 and
  // 5 become version 1.5, both as text and as a number.
  for (const Reply& reply : {Reply(0x0104, 2, 0x39, 0x30), Reply(0x0201, 2, 1, 5), Reply(12)})
    EXPECT_EQ(board.ReactToEvent(reply), 0);
  EXPECT_EQ(board.info.serialNumber, "12345");
  EXPECT_EQ(board.info.GetExtensionCodeVersion(), "1.5");
  EXPECT_EQ(board.extensionVersion, 1.5f);
  EXPECT_EQ(board.ReactToEvent(Reply(3)), 32608);
  EXPECT_EQ(board.ReactToEvent(Reply(11)), 32607);
  EXPECT_EQ(board.ReactToEvent(ZMessageController2TimingBoard_Command(1)), 15008);
  EXPECT_EQ(Reply(0x0104, 2).GetEncodedSize(), 4u);
}
