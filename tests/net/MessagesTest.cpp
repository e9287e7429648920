/*
 * Checks the byte layout of the network messages in both directions. A message is encoded and
 * compared with an expected body, then a fresh object, made from the class id alone, decodes that
 * body and must encode to the same bytes again. A message whose body carries no count is tested
 * apart, since its reader has to know the length beforehand.
 */
#include <gtest/gtest.h>

#include "net/BasicMessages.h"
#include "net/connections/EchoMessages.h"
#include "net/connections/HandshakeMessages.h"
#include "net/ferry/RouterMessages.h"
#include "peers/Connection.h"

using namespace std::string_literals;

namespace {

std::string Encoded(const ZMessage& message) {
  std::string body(message.GetEncodedSize(), '?');
  ByteWriter writer(std::as_writable_bytes(std::span(body)));
  EXPECT_EQ(message.Encode(writer), 0);
  // A GetEncodedSize larger than what Encode writes would leave '?' at the end; the writer must
  // stop exactly there.
  EXPECT_EQ(static_cast<void*>(writer.Position()), body.data() + body.size());
  return body;
}

int Decode(ZMessage& message, const std::string& body) {
  ByteReader reader(std::as_bytes(std::span(body)));
  return message.Decode(reader);
}

ZMessageConnector2Acceptor_manifest Manifest() {
  ZMessageConnector2Acceptor_manifest manifest;
  manifest.admissionValue = -7;
  manifest.identity = "3.1";
  manifest.description = "<Client/>";
  return manifest;
}

ZMessageAcceptor2Connector_accept Accept() {
  ZMessageAcceptor2Connector_accept accept(3);
  accept.reason = "full";
  accept.token = 0xA7B8;
  return accept;
}

}  // namespace

TEST(Messages, TravelAsTheProtocolsSay) {
  using namespace peers;
  const auto check = [](const ZMessage& message, const std::string& body) {
    EXPECT_EQ(Encoded(message), body) << message.GetClassName();
    const auto created = ZAnyObject::CreateObject(message.GetClassId());
    auto* received = dynamic_cast<ZMessage*>(created.get());
    // Ends this check only, before the null pointer is used; the messages after it are still
    // checked.
    ASSERT_TRUE(received) << message.GetClassName();
    EXPECT_EQ(Decode(*received, body), 0) << message.GetClassName();
    EXPECT_EQ(Encoded(*received), body) << message.GetClassName();
  };
  check(ZMessageAcknowledgement(5), "");
  // The s suffix keeps the zero inside the text. Three characters give the count 3, 0, low byte
  // first.
  check(ZMessageString("a\0c"s), "\3\0a\0c"s);
  check(ZMessageByte(0x7F), "\x7F");
  check(ZMessageUnsignedShort(0x1234), "\x34\x12");
  // 258 is 1 * 256 + 2, hence 2, 1, 0, 0.
  check(ZMessageUnsignedLong(258), "\2\1\0\0"s);
  check(Manifest(), I32(2) + I32(-7) + Text("3.1") + Text("<Client/>") + Text(""));
  check(Accept(), Text("") + Text("full") + U16(0xA7B8) + Text(""));
  check(ZMessageConnector2Acceptor_token(513), U16(513));
  check(ZMessage2RouterAddIPAddressWithInterface("10.0.0.2", "10.0.0.1"), Text("10.0.0.2") + Text("10.0.0.1"));
  check(ZMessageRemote2TarnConfig_echoRequest(), Text("<Request><Version>2</Version></Request>"));
}

TEST(Messages, BytesWithoutACountNeedTheirLengthFirst) {
  ZMessageNBytes message(4);
  message.SetByte(2, 0x7F);
  const std::uint8_t start[] = {1, 2};
  message.SetBytes(0, start);
  EXPECT_EQ(Encoded(message), "\1\2\x7F");

  ZMessageNBytes received;
  received.SetLength(3);
  EXPECT_EQ(Decode(received, "\1\2\x7F"), 0);
  EXPECT_EQ(Encoded(received), "\1\2\x7F");
  // Two bytes cannot fill the length of 3 set above.
  EXPECT_NE(Decode(received, "\1\2"), 0);
}
