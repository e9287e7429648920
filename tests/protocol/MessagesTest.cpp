/*
 * Checks the messages between client and server byte by byte, without a connection. Requests of
 * clients are encoded and compared with bodies put together from the peers helpers; messages of
 * the server are decoded from such bodies, including ones that break off or claim too much. The
 * text of a remote update is read separately, with the error code and the resulting fields
 * compared for each case.
 */
#include <gtest/gtest.h>

#include "core/CoreEvent.h"
#include "foundation/ErrorHandler.h"
#include "peers/TarnClient.h"
#include "protocol/ClientMessages.h"
#include "protocol/CycleMessage.h"
#include "protocol/ServerMessages.h"

using namespace peers;

namespace {

int Decode(ZMessage& message, const std::string& body) {
  ByteReader reader(std::as_bytes(std::span(body)));
  const int failed = message.Decode(reader);
  // Bytes left over count as a failure too, so a message that reads too little does not pass for a
  // good one.
  return failed || reader.Rest() == 0 ? failed : -1;
}

std::string Encode(const ZMessage& message) {
  std::string body(message.GetEncodedSize(), '\0');
  ByteWriter writer(std::as_writable_bytes(std::span(body)));
  EXPECT_EQ(message.Encode(writer), 0);
  return body;
}

}  // namespace

TEST(Protocol, WritesTheRequestsOfClients) {
  const std::string groupId = "g", document = "<Initialisation/>";
  // The flag takes four bytes here but only two in the subscription to a feedback channel below.
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_subscribeToNotifications(5, true)), U16(5) + I32(1));
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_controlMessage(3, "stop")), U16(3) + Text("stop"));
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_queueInputActionArm(1, 2)), U16(1) + U16(2));
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_queueOutputActionStop(1, 0, 2, groupId)),
            U16(1) + U16(0) + U16(2) + Text(groupId));
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(1, -2, 1)), U16(1) + I32(-2) + U16(1));
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel(1, 2, true)), U16(1) + I32(2) + U16(1));
  // The document is compressed before it is framed as text, unlike the group name and the control
  // message above.
  EXPECT_EQ(Encode(ZMessageTarnClient2TarnServer_queueGlobalActionInitialise(7, document)),
            U16(7) + Text(Compress(document)));
}

TEST(Protocol, ReadsWhichDeviceIsToUpdate) {
  // Each case gives the text, the expected code, and then device, serial number and parameters.
  const struct {
    std::string text;
    int code;
    std::array<std::string, 3> parts;
  } cases[] = {
      {"4711", 0, {"Z-Network driver", "4711", ""}},
      {RemoteUpdate{"Camera", "<7>", "-f"}.ToText(), 0, {"Camera", "<7>", "-f"}},
      {"<RemoteUpdateConfiguration><SerialNumber>7</SerialNumber></RemoteUpdateConfiguration>",
       0,
       {"Z-Network driver", "7", ""}},
      {"<Other/>", 140403, {"Z-Network driver", "<Other/>", ""}},
  };
  for (const auto& [text, code, parts] : cases) {
    RemoteUpdate update;
    EXPECT_EQ(update.Read(text), code) << text;
    EXPECT_EQ((std::array{update.deviceId, update.serialNumber, update.parameters}), parts) << text;
  }
}

TEST(Protocol, BelievesNoMessageMoreThanItHolds) {
  ZMessageTarnServer2TarnClient_cycle cycle;
  // The header announces one cycle of two values, and each value takes 17 bytes.
  const std::string header = U16(1) + I32(0) + U16(1) + U16(2) + U16(13), number(17, '\1');
  EXPECT_EQ(Decode(cycle, header + number + number), 0);
  EXPECT_EQ(cycle.GetCycle(0).size(), 2u);
  EXPECT_NE(Decode(cycle, header + number), 0);
  EXPECT_NE(Decode(cycle, header + number + std::string(17, '\x09')), 0);  // no kind of value
  // Both counts are 65535, which multiply to 4294836225, more than a signed 32-bit integer can
  // hold, and no value follows. The message must be refused all the same.
  EXPECT_NE(Decode(cycle, U16(1) + I32(0) + U16(0xFFFF) + U16(0xFFFF) + U16(0)), 0);

  ZMessageTarnServer2TarnClient_eventNotification notification;
  EXPECT_EQ(Decode(notification, U16(1293) + I32(0) + Text("errors") + Text("camera")), 0);
  // The cast to a reference throws if the event has another type, so it checks the type too. The
  // device is the second text, not the first.
  EXPECT_EQ(dynamic_cast<const ZCoreDeviceFaultEvent&>(notification.GetEvent()).GetDeviceName(), "camera");
  EXPECT_EQ(Decode(notification, U16(1380) + I32(0)), 137202);
  EXPECT_NE(Decode(notification, U16(1293) + I32(0)), 0);

  // A document that cannot be read is an empty one, whatever length it claims.
  ZMessageTarnServer2TarnClient_resultStringSuccess result;
  // NOLINTNEXTLINE(bugprone-string-constructor): it is meant to be huge
  for (const std::string& block : {I32(5) + "no stream", Compress(std::string(10'000'000, 'x')), std::string()}) {
    // Decoding the message succeeds even so; only its document comes out empty.
    EXPECT_EQ(Decode(result, U16(1) + Text(block)), 0);
    EXPECT_EQ(result.document.Get(), "");
  }
}
