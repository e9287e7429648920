/*
 * Checks the probe messages from the side of a service: those it sends are encoded or built as
 * text and compared with the expected bytes or elements, and those it receives are decoded from
 * bytes made by hand. The helpers turn a message into a string of bytes and back, and bring texts
 * into a form that can be compared.
 */
#include "probe/wire/Messages.h"

#include <gtest/gtest.h>

#include <sstream>

#include "ostra/wire/SystemInfoProbe.h"
#include "peers/Connection.h"
#include "probe/wire/Module.h"

void StartTestedModules() { StartModules({&probeWireModule}); }

// The server's half is tested against a simulated service. This is the half that a service uses.
namespace {

using peers::I32;
using peers::U16;

std::string BodyOf(const ZMessage& message) {
  // The buffer is as long as the message claims to be, so comparing the bytes checks that claim as
  // well.
  std::string bytes(message.GetEncodedSize(), '\0');
  ByteWriter writer(std::as_writable_bytes(std::span(bytes)));
  EXPECT_EQ(message.Encode(writer), 0);
  return bytes;
}

int Decode(ZMessage& message, const std::string& bytes) {
  // The reader only views the bytes, which must therefore outlive the decoding.
  ByteReader reader(std::as_bytes(std::span(bytes)));
  return message.Decode(reader);
}

std::string OnOneLine(std::string text) {
  // Line breaks go, so that the expected texts do not depend on layout.
  std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
  return text;
}

std::string Printed(const ZSystemInfoProbe& info) {
  std::ostringstream text;
  info.Print(text);
  return text.str();
}

}  // namespace

TEST(ProbeMessages, OfAServiceAreWrittenAsTheServerReadsThem) {
  // Negative temperatures travel as 16-bit two's complement: -3 becomes 65536 - 3 = 65533.
  EXPECT_EQ(BodyOf(ZMessageProbeProcess2ApplicationPC_temperatureEvent(1, -3)), U16(1) + U16(65533));
  EXPECT_EQ(BodyOf(ZMessageProbeProcess2ApplicationPC_buttonEvent(4, ProbeButtonEvent::LongPressed)), U16(4) + U16(2));
  EXPECT_EQ(OnOneLine(ZMessageProbeProcess2ApplicationPC_requestConnection(1, "A&B").text),
            "<SerialNumber>A&amp;B</SerialNumber><ProtocolVersion>1</ProtocolVersion>");
  using Alarm = ZMessageProbeProcess2ApplicationPC_probeAlarm;
  // Each broken LED gets an element of its own, in the order given.
  EXPECT_EQ(OnOneLine(Alarm(Alarm::Content{"W", "led current low", {"2", "5"}}).text),
            "<Alarm><ProbeSerialNumber>W</ProbeSerialNumber><Condition>led current "
            "low</Condition><BrokenLed>2</BrokenLed><BrokenLed>5</BrokenLed></Alarm>");
}

TEST(ProbeMessages, CarryTheIdentityOfAProbe) {
  ZSystemInfoProbe info;
  info.softwareVersion = "2.7";
  info.buildDate = "today";
  info.ipAddress = "10.0.0.1";
  info.probeType = ZSystemInfoProbe::TesselProbe;
  info.probeSerialNumber = "ZWP-3";
  info.probeSoftwareVersion = "14";
  info.tipNumber = 5;
  info.numberOfMarkers = 9;
  info.markerOffset = -1;
  const ZMessageProbeProcess2ApplicationPC_probeConnected message(info, 1);
  EXPECT_NE(message.text.find("<PortNumber>65535</PortNumber>"), std::string::npos);
  EXPECT_EQ(Printed(message.GetInfo()), Printed(info));
  EXPECT_EQ(message.GetInfo().markerOffset, -1);
  // Text that breaks off inside a tag gives the same printed identity as a default one.
  EXPECT_EQ(Printed(ZMessageProbeProcess2ApplicationPC_probeConnected("<Probe").GetInfo()), Printed({}));
}

TEST(ProbeMessages, OfTheServerAreReadWithinTheirBytes) {
  ZMessageApplicationPC2ProbeProcess_setBeeper beeper;
  // The layout is the total time, a 16-bit count of steps, then tone and time for each step. A
  // total of -1 must keep its sign.
  ASSERT_EQ(Decode(beeper, I32(-1) + U16(1) + I32(3) + I32(100)), 0);
  ASSERT_EQ(beeper.tune.steps.size(), 1u);
  EXPECT_EQ(std::tuple(beeper.tune.totalTime, beeper.tune.steps[0].tone, beeper.tune.steps[0].time),
            std::tuple(-1, 3, 100));
  // The count promises two steps but the bytes hold one, so decoding has to fail instead of
  // reading on.
  EXPECT_NE(Decode(beeper, I32(-1) + U16(2) + I32(3) + I32(100)), 0);

  const auto reply = ZMessageApplicationPC2ProbeProcess_replyToRequestConnection(
                         "<Probe><SerialNumberOk>1</SerialNumberOk><ProtocolOk>0</ProtocolOk></Probe>")
                         .GetContent();
  EXPECT_TRUE(reply.serialNumberOk);
  EXPECT_FALSE(reply.protocolOk);
}
