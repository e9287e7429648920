/*
 * Checks how messages become frames on TCP and UDP and how frames become messages again: header,
 * numbering, bounds, and what partial, wrong, late or missing bytes do to the connection. A Link
 * joins the object under test to a bare Connection, so that tests can write and read raw bytes at
 * the other end. Receiving 0 without a message means that no whole frame has come yet.
 */
#include <gtest/gtest.h>

#include <future>
#include <thread>

#include "foundation/ErrorHandler.h"
#include "net/BasicMessages.h"
#include "net/NetObjectEthernet.h"
#include "peers/Connection.h"
#include "peers/Misdeeds.h"

using namespace peers;

namespace {

constexpr std::uint16_t port = 50110;

// The object under test, with a bare connection at its other end.
struct Link {
  // The peer can connect before anybody accepts, because the system completes the connection for a
  // listening socket. One thread is therefore enough. The listener closes at the end of the
  // constructor, which frees the port for the next Link.
  explicit Link(const NetObjectOptions& options = {}) {
    ZSocketTCP listener;
    EXPECT_EQ(listener.OpenServerSocket(port, 1), 0);
    peer = std::make_unique<Connection>(port);
    std::unique_ptr<ZSocketTCP> accepted;
    listener.AcceptConnection(accepted, 1000);
    object = std::make_unique<ZNetObjectEthernetTCP>(std::move(accepted), options);
  }

  // Gives the peer's bytes time to arrive.
  int Receive() {
    // Tries first without waiting, since a frame may already have been read along with an earlier
    // one. After the wait it tries only once more, so 0 with a null message is still possible.
    const int failed = object->Receive(message);
    if (failed || message) return failed;
    bool ready = false;
    object->WaitForIncomingData(1000, ready);
    return object->Receive(message);
  }
  std::string Text() const {
    // A null message gives a null pointer here as well, so both nothing and another type become
    // "no text".
    const auto* text = dynamic_cast<const ZMessageString*>(message.get());
    return text ? text->text : "no text";
  }

  std::unique_ptr<Connection> peer;
  std::unique_ptr<ZNetObjectEthernetTCP> object;
  std::unique_ptr<ZMessage> message;
};

// A body behind room for a header.
struct EncodedFrame {
  // SendEncoded writes the header into these 8 bytes, so header and body go out as one piece
  // without copying the body.
  explicit EncodedFrame(const std::string& body) : text(std::string(8, '?') + body) {}
  std::string text;
  // The span refers to the string inside, so it must not outlive this object. A temporary lasts
  // until the end of the call it is passed to, which is enough.
  operator std::span<std::byte>() { return std::as_writable_bytes(std::span(text)); }
};

}  // namespace

TEST(Frames, TravelAsTheProtocolSays) {
  Link link;
  ZMessageString text("abc", 7);
  ASSERT_EQ(link.object->Send(text), 0);
  // Little-endian pairs: length 13 (8 of header, 2 of text length, 3 of text), class 153, number
  // 2, in reply to 7, then the text. The size is given because the literal contains zeros.
  EXPECT_EQ(link.peer->Receive(13), std::string("\x0D\0\x99\0\x02\0\x07\0\x03\0abc", 13));
  EXPECT_EQ(text.GetSequenceNumber(), 2);

  ASSERT_EQ(link.object->SendEncoded(ZMessageString::classId, EncodedFrame(Text("abc")), 7), 0);
  EXPECT_EQ(ReceiveFrame(*link.peer), Frame(153, Text("abc"), 3, 7));

  ZMessageAcknowledgement nothing;
  // Numbers 2 and 3 are used up, so message i gets number i up to 65535. The last one would get 0
  // and gets 1 instead.
  for (int i = 4; i <= 65536; ++i) {
    link.object->Send(nothing);
    // A thousand empty frames are 8000 bytes. Reading them now and then keeps the connection from
    // filling up.
    if (i % 1000 == 3) link.peer->Receive(8000);
  }
  EXPECT_EQ(nothing.GetSequenceNumber(), 1) << "0 would answer nothing";

  link.peer->Send(Frame(153, Text("x"), 9, 1));
  ASSERT_EQ(link.Receive(), 0);
  EXPECT_EQ(link.Text(), "x");
  EXPECT_EQ(link.message->GetSequenceNumber(), 9);
  EXPECT_EQ(link.message->GetInReplyTo(), 1);
}

TEST(Frames, AreBoundedByTheirLengthAndTheSendBuffer) {
  Link link;
  // With the header of 8 this makes 65535, the most that the 16-bit length can say.
  std::string longest(65527, 'x');
  // Reads at the same time, so that sending does not depend on the system having room for the
  // whole frame.
  std::thread reader([&] { EXPECT_EQ(ReceiveFrame(*link.peer), Frame(158, longest)); });
  EXPECT_EQ(link.object->SendEncoded(158, EncodedFrame(longest)), 0);
  reader.join();
  EXPECT_EQ(link.object->SendEncoded(158, EncodedFrame(longest + "x")), 2114);
  // The text's own length takes 2 more bytes, which makes 65537.
  ZMessageString tooLong(longest);
  EXPECT_EQ(link.object->Send(tooLong), 2114);

  // "abc" needs 8 + 2 + 3 = 13 bytes and does not fit, while "ab" needs exactly 12.
  Link small({.sendSize = 12});
  ZMessageString three("abc"), two("ab");
  EXPECT_EQ(small.object->Send(three), 2102);
  EXPECT_EQ(small.object->Send(two), 0);
}

TEST(Frames, MayArriveInAnyPieces) {
  Link link({.receiveSize = 40});
  const std::string frame = Frame(153, Text("0123456789"));
  // A frame has 20 bytes, so these are 45 for a buffer of 40: two whole frames and the beginning
  // of a third.
  link.peer->Send(frame + frame + frame.substr(0, 5));
  ASSERT_EQ(link.Receive(), 0);
  EXPECT_EQ(link.Text(), "0123456789");
  bool ready = false;
  EXPECT_EQ(link.object->WaitForIncomingData(0, ready), 0);
  EXPECT_TRUE(ready) << "the next one was read together with the first";
  ASSERT_EQ(link.object->Receive(link.message), 0);
  EXPECT_EQ(link.Text(), "0123456789");
  ASSERT_EQ(link.object->Receive(link.message), 0);
  EXPECT_EQ(link.message, nullptr) << "half a header is no message, and is not waited for";
  EXPECT_EQ(link.object->WaitForIncomingData(0, ready), 0);
  EXPECT_FALSE(ready);

  for (int i = 0; i < 100; ++i) {  // many times around the ring
    // Completes the frame begun before and begins another, so the buffer is never left empty. In
    // 100 rounds 2000 bytes pass through its 40.
    link.peer->Send(frame.substr(5) + frame.substr(0, 5));
    ASSERT_EQ(link.Receive(), 0);
    EXPECT_EQ(link.Text(), "0123456789");
  }
}

TEST(Frames, ThatStayHalfCloseTheConnectionAfterTheirTime) {
  for (const bool nonBlocking : {true, false}) {
    Link link({.nonBlocking = nonBlocking, .remainderTimeout_ms = 30});
    // What Receive returns while it has nothing to report: a blocking object gives 2000 when its
    // wait is over.
    const int nothing = nonBlocking ? 0 : 2000;
    // Sends 9 of 13 bytes, the whole header and one byte of the body.
    link.peer->Send(Frame(153, Text("abc")).substr(0, 9));
    const ZStopwatch watch;
    int code = nothing;
    while (code == nothing && watch.GetElapsedMilliseconds() < 5000) code = link.object->Receive(link.message);
    EXPECT_EQ(code, 2115);
    EXPECT_TRUE(link.object->IsConnectionLost());
    EXPECT_TRUE(link.peer->IsClosed());
  }
}

TEST(Frames, MayTakeLongAsLongAsSomethingArrives) {
  constexpr std::int64_t longestGap_ms = 10;
  Link link({.remainderTimeout_ms = longestGap_ms});
  const std::string frame = Frame(153, Text(std::string(20, 'x')));
  // The 30 bytes take at least 60 ms, far more than the 10 allowed, so the time has to start
  // afresh with each arrival. The message may appear only after the last byte.
  for (const char byte : frame) {
    ASSERT_EQ(link.message, nullptr);
    SleepMilliseconds(longestGap_ms / 5);
    link.peer->Send({&byte, 1});
    bool ready = false;
    link.object->WaitForIncomingData(1000, ready);
    ASSERT_EQ(link.object->Receive(link.message), 0);
  }
  EXPECT_EQ(link.Text(), std::string(20, 'x'));
}

TEST(Frames, ThatMakeNoSenseCostOnlyThemselves) {
  struct Case {
    std::string bytes;
    int code;
    bool closes;
  };
  // With a believable length only the frame itself is lost, whatever its class or body. A length
  // below the header's 8, or above the buffer's 1000, leaves no way to tell where the next frame
  // starts, so the connection is closed.
  const Case cases[] = {{Frame(10), 2100, false},
                        {Frame(0), 2100, false},
                        {Frame(14999, "abc"), 2100, false},
                        {Frame(65535), 2100, false},
                        {Frame(153, U16(60000) + "abc"), 2107, false},
                        {Frame(153, Text("abc") + "d"), 2107, false},
                        {Frame(150), 2105, false},
                        {U16(0) + U16(153) + U16(2) + U16(0), 2107, true},
                        {U16(7) + U16(153) + U16(2) + U16(0), 2107, true},
                        {U16(1001) + U16(153) + U16(2) + U16(0), 2111, true}};
  for (const Case& wrong : cases) {
    Link link({.receiveSize = 1000});
    // Both frames go out together; reading "next" afterwards proves that exactly the wrong one was
    // skipped.
    link.peer->Send(wrong.bytes + Frame(153, Text("next")));
    EXPECT_EQ(link.Receive(), wrong.code) << wrong.bytes;
    EXPECT_EQ(link.message, nullptr);
    EXPECT_EQ(link.object->IsConnectionLost(), wrong.closes);
    if (wrong.closes) continue;
    EXPECT_EQ(link.Receive(), 0);
    EXPECT_EQ(link.Text(), "next");
  }
}

TEST(Frames, AreReceivedIntoPreparedMessages) {
  Link link;
  ZMessageByte byte;
  ZMessageUnsignedShort number;
  ZMessage* prepared[] = {&byte, &number};
  // Starts out pointing somewhere, to show that Receive resets it when nothing has come.
  ZMessage* received = &byte;
  EXPECT_EQ(link.object->Receive(prepared, received), 0);
  EXPECT_EQ(received, nullptr);

  // No prepared message takes a text, so the first frame is an error. The number has two different
  // bytes, so a wrong byte order would show.
  link.peer->Send(Frame(153, Text("unexpected")) + Frame(155, U16(0x1234)));
  bool ready = false;
  link.object->WaitForIncomingData(1000, ready);
  EXPECT_EQ(link.object->Receive(prepared, received), 2119);
  EXPECT_EQ(link.object->Receive(prepared, received), 0) << "reported once, then out of the way";
  EXPECT_EQ(received, &number);
  EXPECT_EQ(number.value, 0x1234);
}

TEST(Frames, ReportAPeerThatLeaves) {
  Link link;
  link.peer.reset();
  EXPECT_EQ(link.Receive(), 2111);
  EXPECT_TRUE(link.object->IsConnectionLost());
  ZMessageEmpty message;
  EXPECT_EQ(link.object->Send(message), 2103);

  Link unread({.sendTimeout_ms = 20});
  // One frame can be sent again and again, since only its header is written anew.
  EncodedFrame frame(std::string(60000, 'x'));
  int code = 0;
  // Nobody reads at the other end. The count only bounds the loop in case sending never fails.
  for (int i = 0; i < 1000 && code == 0; ++i) code = unread.object->SendEncoded(158, frame);
  EXPECT_EQ(code, 2118);
  EXPECT_TRUE(unread.object->IsConnectionLost());
}

TEST(Frames, WaitForAPeerThatReadsLate) {
  constexpr unsigned count = 200;
  const std::string body(60000, 'x');
  // Lets the object hold back 200 * 60000 = 12,000,000 bytes, so all the sends below succeed
  // before the peer has read anything.
  Link link({.mostUnsent = count * body.size()});
  for (unsigned i = 0; i < count; ++i) ASSERT_EQ(link.object->SendEncoded(158, EncodedFrame(body)), 0);
  const auto reader = std::async(std::launch::async, [&] {
    // The object numbers its frames from 2, so this also shows that none is lost or out of order.
    for (unsigned i = 0; i < count; ++i) ASSERT_EQ(ReceiveFrame(*link.peer), Frame(158, body, i + 2));
  });
  while (reader.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
    // Held-back bytes leave only when the object is called, so this goes on until the reader has
    // everything.
    ASSERT_EQ(link.object->SendUnsent(), 0);
  }

  int code = 0;
  // Up to twice the permitted amount with nobody reading, so the limit has to be reached.
  for (unsigned i = 0; i < 2 * count && code == 0; ++i) code = link.object->SendEncoded(158, EncodedFrame(body));
  EXPECT_EQ(code, 2118) << "there is an end to it";
  EXPECT_TRUE(link.object->IsConnectionLost());
}

TEST(Frames, CanBeWaitedFor) {
  Link link({.nonBlocking = false, .wait_ms = 20});
  EXPECT_EQ(link.object->Receive(link.message), 2000);
  link.object->SetWaitTime(5000);
  std::thread peer([&] { link.peer->Send(Frame(153, Text("late"))); });
  // Calls the object itself, because Link's Receive would do some waiting of its own and hide
  // whether the object waits.
  EXPECT_EQ(link.object->Receive(link.message), 0);
  EXPECT_EQ(link.Text(), "late");
  peer.join();
}

TEST(NetObjects, ThatCannotOpenSaySo) {
  // The constructors do not throw; a failure shows in IsOpen and in the codes, newest first and
  // the root cause last.
  EXPECT_FALSE(ZNetObjectEthernetTCP({.peerAddress = "127.0.0.1", .peerPort = port, .connectTimeout_ms = 10}).IsOpen());
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "2201:4202:4031");
  EXPECT_FALSE(ZNetObjectEthernetTCP({.localPort = port, .connectTimeout_ms = 10}).IsOpen());
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "2200:4201");
  EXPECT_FALSE(ZNetObjectEthernetTCP(NetObjectOptions{}).IsOpen());
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "2205");
  ZNetObjectEthernetTCP none(nullptr, {});
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "2204");
  std::unique_ptr<ZMessage> message;
  EXPECT_EQ(none.Receive(message), 2105);
  EXPECT_TRUE(none.IsConnectionLost());
}

TEST(Datagrams, AreOneFrameOrNothing) {
  ZNetObjectEthernetUDP object({.localPort = port, .sendSize = 256, .receiveSize = 256});
  std::unique_ptr<ZMessage> message;
  for (const Misdeed& misdeed : DatagramMisdeeds()) {
    SendDatagram(port, misdeed.bytes);
    // The message still holds the text of the round before, so Receive has to clear it as well as
    // drop the datagram.
    EXPECT_EQ(object.Receive(message), 0) << misdeed.name;
    EXPECT_EQ(message, nullptr) << misdeed.name;
    SendDatagram(port, misdeed.bytes);
    SendDatagram(port, Frame(153, Text("next")));
    // A single call has to pass over the bad datagram and return the good one behind it.
    EXPECT_EQ(object.Receive(message), 0) << misdeed.name;
    ASSERT_NE(message, nullptr) << misdeed.name;
    EXPECT_FALSE(object.IsConnectionLost()) << misdeed.name;
  }

  // The object was opened without a peer, so an answer needs the address and port of the last
  // sender.
  object.SetRemoteAddress(object.GetSenderAddress());
  object.SetRemotePort(object.GetSenderPort());
  EXPECT_EQ(object.Send(*message), 0);
}

TEST(Datagrams, TellWhenNobodyListens) {
  ZNetObjectEthernetUDP object({.peerAddress = "127.0.0.1", .peerPort = port});
  // Only a connected UDP socket is reliably told by the system that the port is closed.
  ASSERT_EQ(object.ConnectToPeer(), 0);
  std::unique_ptr<ZMessage> message;
  ZMessageEmpty request;
  // The second round shows that such an error does not end the use of the object.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(object.Send(request), 0);
    EXPECT_EQ(object.Receive(message), 2105);
    EXPECT_EQ(GetErrorHandler().GetRootError(), 4031);
  }
  EXPECT_FALSE(object.IsConnectionLost());
}
