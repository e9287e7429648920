/*
 * Checks how a raw TCP object cuts a stream of bytes into texts, when it gives up on an unfinished
 * one, and how it sends. A TextLink joins a plain peer with the object under test. A test sends
 * through the peer, waits for the data and then takes one message after the other from the object.
 */
#include <gtest/gtest.h>

#include <thread>

#include "foundation/ErrorHandler.h"
#include "net/NetObjectRaw.h"
#include "peers/Connection.h"

using namespace peers;
using namespace std::string_literals;

namespace {

constexpr std::uint16_t port = 50120;

struct TextLink {
  TextLink(const MessageEnd& end, const NetObjectOptions& options = {}) {
    ZSocketTCP listener;
    EXPECT_EQ(listener.OpenServerSocket(port, 1), 0);
    // The peer connects before anybody accepts; the listener's queue holds it, so one thread is
    // enough.
    peer = std::make_unique<Connection>(port);
    std::unique_ptr<ZSocketTCP> accepted;
    listener.AcceptConnection(accepted, 1000);
    object = std::make_unique<ZNetObjectRawTCP>(std::move(accepted), end, options);
  }

  // Makes one string of each outcome, so that a test can compare them all alike: the digits of an
  // error code, the text, or "nothing".
  std::string Receive() {
    std::unique_ptr<ZMessage> message;
    if (const int failed = object->Receive(message)) return std::to_string(failed);
    return message ? static_cast<const ZMessageRaw&>(*message).text : "nothing";
  }
  void WaitForData() {
    bool ready = false;
    object->WaitForIncomingData(1000, ready);
  }

  std::unique_ptr<Connection> peer;
  std::unique_ptr<ZNetObjectRawTCP> object;
};

}  // namespace

TEST(RawText, IsCutWhereAMessageEnds) {
  struct Case {
    MessageEnd end;
    std::string bytes;
    std::vector<std::string> messages;
  };
  // Each terminator ends a message by itself, so "\r\n" makes two. With a length of 4 as well,
  // whichever comes first cuts: "bcdefg;h" gives "bcde" by length, "fg;" by terminator, and "h"
  // waits.
  const Case cases[] = {{{"\r\n;\0"s}, "abc\r\n", {"abc\r", "\n", "nothing"}},
                        {{"\r\n;\0"s}, "x;y;\0z"s, {"x;", "y;", "\0"s, "nothing"}},
                        {{"", 4}, "abcdefghi", {"abcd", "efgh", "nothing"}},
                        {{";", 4}, "a;bcdefg;h", {"a;", "bcde", "fg;", "nothing"}}};
  for (const Case& text : cases) {
    TextLink link(text.end);
    link.peer->Send(text.bytes);
    link.WaitForData();
    for (const std::string& message : text.messages) EXPECT_EQ(link.Receive(), message) << text.bytes;
  }
}

TEST(RawText, DoesNotWaitForTheRestOfALine) {
  TextLink link({"\n"}, {.receiveSize = 100, .remainderTimeout_ms = 30});
  EXPECT_EQ(link.Receive(), "nothing");
  link.peer->Send("half");
  link.WaitForData();
  EXPECT_EQ(link.Receive(), "nothing");
  link.peer->Send(" and half\n");
  link.WaitForData();
  EXPECT_EQ(link.Receive(), "half and half\n");

  // Now the rest never comes: Receive says "nothing" until the 30 ms are over, then fails and
  // closes the connection.
  link.peer->Send("half");
  const ZStopwatch watch;
  std::string answer = "nothing";
  while (answer == "nothing" && watch.GetElapsedMilliseconds() < 5000) answer = link.Receive();
  EXPECT_EQ(answer, "120709");
  EXPECT_TRUE(link.peer->IsClosed());

  TextLink endless({"\n"}, {.receiveSize = 100});
  // 100 bytes fill the receive size without a terminator, so no room is left for one to arrive.
  endless.peer->Send(std::string(100, 'x'));
  endless.WaitForData();
  EXPECT_EQ(endless.Receive(), "120713");
  EXPECT_TRUE(endless.object->IsConnectionLost());

  TextLink leaving({"\n"});
  leaving.peer.reset();
  leaving.WaitForData();
  EXPECT_EQ(leaving.Receive(), "120706");
}

TEST(RawText, IsSentWholeAndAsItStands) {
  const std::string text(200000, 'x');
  TextLink link({"\n"}, {.sendSize = 0x100000});
  // Reads at the same time, since the text may be more than the connection holds and Send may have
  // to wait for a reader.
  std::thread reader([&] { EXPECT_EQ(link.peer->Receive(text.size()), text); });
  ZMessageRaw message(text);
  EXPECT_EQ(link.object->Send(message), 0);
  reader.join();

  // Four bytes do not fit a send size of 3, and the message is refused.
  TextLink small({"\n"}, {.sendSize = 3});
  ZMessageRaw longer("abcd");
  EXPECT_EQ(small.object->Send(longer), 120702);
}
