/*
 * Checks the sockets themselves: looking up and judging addresses, connecting over TCP, datagrams,
 * multicast, and the set that waits for many sockets at once. Most tests run on the loopback
 * address with fixed ports, so each has to release its port before the next one starts. Others
 * change kernel settings or lay a virtual cable with the ip command; they skip themselves where
 * this is not permitted, and put things back at their end. Failures are judged twice, by the code
 * returned and by the root error in the common error handler.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <fstream>
#include <thread>

#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"
#include "net/BasicMessages.h"
#include "net/NetObjectEthernet.h"
#include "net/sockets/HostNames.h"
#include "net/sockets/SocketSet.h"
#include "net/sockets/SocketTCP.h"
#include "net/sockets/SocketUDP.h"
#include "peers/Connection.h"

namespace {

constexpr std::uint16_t port = 50100;
constexpr char here[] = "127.0.0.1";
constexpr char group[] = "225.0.0.37";

std::span<const std::byte> Bytes(std::string_view text) { return std::as_bytes(std::span(text)); }

// Two connected TCP sockets in one thread: the connection waits in the listener's queue until it
// is accepted. The listener closes with the constructor, so further pairs can be made on the same
// port.
struct Pair {
  ZSocketTCP client;
  std::unique_ptr<ZSocketTCP> server;

  Pair() {
    ZSocketTCP listener;
    EXPECT_EQ(listener.OpenServerSocket(port, 5), 0);
    EXPECT_EQ(client.OpenClientSocket(here, port, 1000), 0);
    EXPECT_EQ(listener.AcceptConnection(server, 1000), 0);
  }
  void Send(std::string_view text = "x") {
    std::size_t sent = 0;
    EXPECT_EQ(client.Send(Bytes(text), sent), 0);
  }
};

}  // namespace

TEST(Addresses, AreFoundByName) {
  std::vector<std::string> addresses;
  EXPECT_EQ(GetHostByName("no such host", addresses), 4112);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 4034);
  EXPECT_TRUE(addresses.empty());
  // In this short form the last number fills the remaining three bytes, which gives 127.0.0.1.
  ASSERT_EQ(GetHostByName("127.1", addresses), 0);  // known even to a machine without a list of hosts
  EXPECT_EQ(addresses.at(0), here);
}

TEST(Addresses, AreTakenOnlyAsTheyAreWritten) {
  EXPECT_TRUE(ZSocket::IsValidIpAddress("10.0.0.1"));
  // Among them are forms that looser parsers take: a leading zero, which may be read as octal, and
  // an address of only three numbers.
  for (const std::string wrong : {"010.0.0.1", "10.0.0", "256.0.0.1", " 10.0.0.1", "10.0.0.1.", "localhost", ""}) {
    EXPECT_FALSE(ZSocket::IsValidIpAddress(wrong)) << wrong;
  }
  // Eight characters and a zero: a check that stops at the zero, as C functions do, would accept
  // it.
  EXPECT_FALSE(ZSocket::IsValidIpAddress({"10.0.0.1\0", 9}));
  // Multicast addresses begin with 224 to 239; both ends and their neighbours 223 and 240 are
  // tried.
  EXPECT_TRUE(IsMulticastAddress("224.0.0.1") && IsMulticastAddress("239.255.255.255"));
  EXPECT_FALSE(IsMulticastAddress("223.1.1.1") || IsMulticastAddress("240.0.0.1"));
  EXPECT_TRUE(IsInSameSubnet("10.1.2.3", "255.255.0.0", "10.1.9.9"));
  EXPECT_FALSE(IsInSameSubnet("10.1.2.3", "255.255.0.0", "10.2.2.3"));
  // A mask of zeros leaves nothing to compare, so any two addresses match.
  EXPECT_TRUE(IsInSameSubnet(here, "0.0.0.0", "8.8.8.8"));
}

TEST(Connecting, FailsAtOnceWherePossible) {
  ZSocketTCP socket;
  const ZStopwatch watch;
  // A refusal must come back as such and not use up the 60 seconds.
  EXPECT_EQ(socket.OpenClientSocket(here, port, 60000), 4202);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 4031) << "nobody listens there";
  EXPECT_EQ(socket.OpenClientSocket("localhost", port, 60000), 4202);
  EXPECT_LT(watch.GetElapsedMilliseconds(), 60000);
}

TEST(Connecting, EndsWhenTheServersMachineHasGone) {
  ZSocketTCP listener, client;
  ASSERT_EQ(listener.OpenServerSocket(port, 1), 0);
  ASSERT_EQ(client.OpenClientSocket(here, port, 1000), 0);
  peers::Connection server(peers::Listener{listener.GetHandle()});
  if (!server.Vanish()) GTEST_SKIP() << "needs a network of its own";
  bool ready = false;
  // The wait itself succeeds; only the Receive after it tells that the connection is lost.
  EXPECT_EQ(client.WaitForIncomingData(10000, ready), 0);
  std::byte byte;
  std::size_t count = 0;
  EXPECT_EQ(client.Receive({&byte, 1}, count), 4208);
  EXPECT_TRUE(client.IsConnectionLost());
}

TEST(Connecting, FromAServersPortTakesNothingFromTheServer) {
  constexpr std::uint16_t serverPort = 50200;
  const char* setting = "/proc/sys/net/ipv4/ip_local_port_range";
  std::string before;
  std::getline(std::ifstream(setting), before);
  // Leaves the system a single port for outgoing connections. The flush belongs to the condition,
  // because only then does the stream know whether the kernel took the value.
  if (!(std::ofstream(setting) << "50200 50200" << std::flush)) GTEST_SKIP() << "needs a network of its own";

  ZSocketTCP toItself, listener;
  // The only port to connect from is also the one to connect to, and TCP lets a socket connect to
  // itself. This must count as nobody listening.
  EXPECT_EQ(toItself.OpenClientSocket(here, serverPort, 1000), 4202);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 4031);
  EXPECT_EQ(listener.OpenServerSocket(serverPort, 1), 0);
  listener.Close();
  {
    // The client's own port can only be 50200 here, and a server must still be able to open it.
    const Pair fromThere;
    EXPECT_EQ(listener.OpenServerSocket(serverPort, 1), 0);
  }
  // The setting holds for the whole network namespace. The checks above use EXPECT, since leaving
  // early would keep it at one port.
  std::ofstream(setting) << before;
}

TEST(Datagrams, GetAFreePortThatIsNobodyElses) {
  const char* setting = "/proc/sys/net/ipv4/ip_local_port_range";
  std::string before;
  std::getline(std::ifstream(setting), before);
  if (!(std::ofstream(setting) << "50201 50201" << std::flush)) GTEST_SKIP() << "needs a network of its own";

  ZSocketUDP first, second;
  EXPECT_EQ(first.Open(0), 0);
  // The only port is taken, so the second socket must fail and not share it.
  EXPECT_NE(second.Open(0), 0) << "it would get the answers to the first";
  std::ofstream(setting) << before;
}

TEST(Datagrams, SayWhatHappenedToThem) {
  ZSocketUDP receiver, sender;
  ASSERT_EQ(receiver.Open(port), 0);
  ASSERT_EQ(sender.Open(0), 0);
  receiver.SetNonBlocking();
  sender.SetNonBlocking();
  std::array<std::byte, 4> buffer;
  std::string from;
  std::uint16_t fromPort = 0;
  std::size_t count = 0;

  GetErrorHandler().SetRootError(0, "");
  // Having nothing to read is a normal result here and must leave no trace in the error handler.
  EXPECT_EQ(receiver.Receive(buffer, from, fromPort, count), ZSocket::wouldBlock);
  EXPECT_TRUE(GetErrorHandler().IsEmpty());

  sender.Send(Bytes("12345"), here, port, count);
  // Five bytes do not fit the buffer of four: an error, not a shortened text. The datagram is used
  // up, so the next Receive gets the next one.
  EXPECT_EQ(receiver.Receive(buffer, from, fromPort, count), 4303);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 4010);
  sender.Send(Bytes("1234"), here, port, count);
  EXPECT_EQ(receiver.Receive(buffer, from, fromPort, count), 0);
  EXPECT_EQ(count, 4u);
  EXPECT_EQ(from, here);

  // Only a connected socket learns that nobody listens.
  receiver.Close();
  sender.Send(Bytes("1"), here, port, count);
  EXPECT_EQ(sender.Receive(buffer, from, fromPort, count), ZSocket::wouldBlock);
  ASSERT_EQ(sender.Connect(here, port), 0);
  sender.Send(Bytes("1"), here, port, count);
  EXPECT_EQ(sender.Receive(buffer, from, fromPort, count), 4303);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 4031);
  // The refusal concerns one datagram; the socket can go on.
  EXPECT_FALSE(sender.IsConnectionLost());
}

TEST(Multicast, ReachesMembersOnly) {
  ZSocketUDP member, other, sender;
  for (ZSocketUDP* socket : {&member, &other}) {
    // Unlike Open(0), a given port may be shared by several sockets.
    ASSERT_EQ(socket->Open(port), 0);
    socket->SetNonBlocking();
  }
  ASSERT_EQ(sender.Open(0), 0);
  ASSERT_EQ(member.JoinMulticastGroup(group, ""), 0);
  EXPECT_EQ(member.JoinMulticastGroup(group, ""), 0) << "joining again refreshes";

  std::size_t count = 0;
  EXPECT_EQ(sender.Send(Bytes("1"), group, port, count), 0);
  bool ready = false;
  EXPECT_EQ(member.WaitForIncomingData(1000, ready), 0);
  EXPECT_TRUE(ready);
  // Linux by default also gives a socket the datagrams of groups that others on the host have
  // joined; this one must get nothing.
  EXPECT_EQ(other.WaitForIncomingData(0, ready), 0);
  EXPECT_FALSE(ready);

  EXPECT_EQ(member.LeaveMulticastGroup("10.0.0.1"), 4307);
  EXPECT_EQ(member.LeaveMulticastGroup(group), 0);
  EXPECT_EQ(member.JoinMulticastGroup("10.0.0.1", ""), 4305);
  EXPECT_EQ(member.JoinMulticastGroup(group, "10.9.8.7"), 4308);
  // By now the failed joins have closed the socket.
  EXPECT_EQ(member.GetHandle(), -1);
}

namespace {

bool Ip(const std::string& command) { return std::system(("ip " + command).c_str()) == 0; }

// A cable of which this host has both ends.
bool LayCable() {
  return Ip("link add near type veth peer name far") && Ip("address add 10.9.0.1/24 dev near") &&
         Ip("link set near up") && Ip("link set far up");
}

}  // namespace

TEST(Connecting, EndsAfterItsTime) {
  if (!LayCable()) GTEST_SKIP() << "needs a network of its own";
  ZSocketTCP socket;
  EXPECT_EQ(socket.OpenClientSocket("10.9.0.2", port, 20), 4210);
  // The same attempt on the same socket ends with another code the second time.
  EXPECT_EQ(socket.OpenClientSocket("10.9.0.2", port, 20), 4203);
  // Removing one end of a veth pair removes the other too.
  Ip("link delete near");
}

TEST(Datagrams, DoNotWaitForThoseWhoCannotBeReached) {
  if (!LayCable()) GTEST_SKIP() << "needs a network of its own";
  ZNetObjectEthernetUDP object({.peerAddress = "10.9.0.2", .peerPort = port});
  ZMessageEmpty message;
  int failed = 0;
  // The datagrams pile up while the system looks for the receiver's hardware address. Send must
  // then fail with wouldBlock, and not wait; the limit of 10000 only ends the loop if it never
  // does.
  for (int i = 0; i < 10000 && !failed; ++i) failed = object.Send(message);
  EXPECT_EQ(failed, 2103);
  EXPECT_EQ(GetErrorHandler().GetRootError(), ZSocket::wouldBlock);
  EXPECT_FALSE(object.IsConnectionLost());
  Ip("link delete near");
}

// A host with many virtual networks has more interfaces than a socket may listen on.
TEST(Multicast, IsHeardWhereItCanBe) {
  const auto limitTo = [](int count) {
    return static_cast<bool>(std::ofstream("/proc/sys/net/ipv4/igmp_max_memberships") << count << std::flush);
  };
  if (!LayCable() || !Ip("address add 10.9.1.1/24 dev far") || !limitTo(1)) {
    GTEST_SKIP() << "needs a network of its own";
  }
  ZSocketUDP member, sender;
  ASSERT_TRUE(member.Open(port) == 0 && sender.Open(0) == 0);
  // No interface is named, and there is room for one membership only. Joining on some of the
  // interfaces is enough for success.
  EXPECT_EQ(member.JoinMulticastGroup(group, ""), 0);
  std::size_t count = 0;
  EXPECT_EQ(sender.Send(Bytes("1"), group, port, count), 0);
  bool ready = false;
  EXPECT_EQ(member.WaitForIncomingData(1000, ready), 0);
  EXPECT_TRUE(ready);

  limitTo(0);
  EXPECT_EQ(sender.JoinMulticastGroup(group, ""), 4304) << "nowhere at all";
  // 20 is the usual value in Linux.
  limitTo(20);
  Ip("link delete near");
}

TEST(Multicast, GoesOutWhereItCan) {
  const std::string refusal = "dir out src 127.0.0.1 dst " + std::string(group);
  if (!(std::ofstream("/proc/sys/net/ipv4/conf/lo/disable_xfrm") << 0 << std::flush) ||
      !Ip("address add 10.9.0.1/32 dev lo") || !Ip("xfrm policy add action block " + refusal)) {
    GTEST_SKIP() << "needs a network of its own";
  }
  ZSocketUDP member, sender;
  ASSERT_TRUE(member.Open(port) == 0 && member.JoinMulticastGroup(group, "") == 0 && sender.Open(0) == 0);
  std::size_t count = 0;
  EXPECT_EQ(sender.Send(Bytes("1"), group, port, count), 0);
  bool ready = false;
  EXPECT_EQ(member.WaitForIncomingData(1000, ready), 0);
  EXPECT_TRUE(ready);

  Ip("address delete 10.9.0.1/32 dev lo");
  // With the second address gone the blocked one is all that is left, so nothing is sent.
  EXPECT_EQ(sender.Send(Bytes("1"), group, port, count), 4302) << "nobody took it";
  Ip("xfrm policy delete " + refusal);
}

namespace {

struct Counter : ZSocketHandler {
  int calls = 0, result = 0;
  // Does nothing by default, because calling an empty std::function would throw.
  std::function<void()> then = [] {};
  int OnDataAvailable(ZSocket*) override {
    ++calls;
    then();
    return result;
  }
};

}  // namespace

TEST(SocketSet, ServesEverybodyWhateverOneOfThemDoes) {
  std::vector<Pair> pairs(3);
  std::vector<Counter> handlers(3);
  ZSocketSet set;
  for (std::size_t i = 0; i < pairs.size(); ++i) {
    // The set gets pointers into both vectors, which therefore must not grow from here on.
    set.Insert(pairs[i].server.get(), &handlers[i]);
    pairs[i].Send();
  }
  const auto served = [&] { return std::array{handlers[0].calls, handlers[1].calls, handlers[2].calls}; };

  handlers[0].result = 1;
  // One handler's failure shows in the result but keeps nobody else from being served. Nobody
  // reads the data, so the sockets stay readable for the calls below.
  EXPECT_EQ(set.SelectReadable(1000), 4701);
  EXPECT_EQ(served(), (std::array{1, 1, 1}));

  // The first one deletes the second socket, which has data waiting, and closes its own.
  handlers[0].result = 0;
  handlers[0].then = [&] {
    pairs[1].server.reset();
    pairs[0].server->Close();
  };
  EXPECT_EQ(set.SelectReadable(1000), 0);
  // The second was deleted before its turn and is not called; the third still is.
  EXPECT_EQ(served(), (std::array{2, 1, 2}));

  bool timedOut = true;
  EXPECT_EQ(set.SelectReadable(1000, &timedOut), 0);
  EXPECT_FALSE(timedOut);
  EXPECT_EQ(served(), (std::array{2, 1, 3}));
}

TEST(SocketSet, KeepsWhatItHasReadAheadForItsOwner) {
  Pair pair;
  ASSERT_EQ(pair.server->SetNonBlocking(), 0);
  ZSocketSet set;
  set.Insert(pair.server.get(), nullptr);
  // One byte more than is sent: a surplus would show, and the last Receive still has room, so that
  // its count of 0 really means the end.
  std::vector<std::byte> sent(4'000'000), received(sent.size() + 1);  // far more than a connection holds
  // The values change every 7 bytes and repeat after 7 * 256 = 1792, so that lost or displaced
  // parts show up.
  for (std::size_t i = 0; i < sent.size(); ++i) sent[i] = static_cast<std::byte>(i / 7);
  std::atomic<bool> isSent = false;
  // Declared after all that it uses, and so joined before any of it is destroyed.
  std::jthread peer([&] {
    for (std::size_t count = 0, done = 0; done < sent.size(); done += count) {
      const int failed = pair.client.Send(std::span(sent).subspan(done), count);
      ASSERT_TRUE(!failed || failed == ZSocket::wouldBlock);
    }
    isSent = true;
  });
  // Nobody receives yet, so the peer can finish only if ReadAhead takes the bytes out of the
  // connection.
  for (const ZStopwatch watch; !isSent && watch.GetElapsedMilliseconds() < 10000; SleepMilliseconds(1)) set.ReadAhead();
  ASSERT_TRUE(isSent);
  pair.client.Close();
  // Once more after the closing, so that the last bytes can be taken in too.
  set.ReadAhead();

  std::size_t count = 0, all = 0;
  do {
    bool timedOut = true, ready = false;
    // What was read ahead no longer waits in the system, yet the set and the socket must both say
    // that there is something to read, up to the end of the stream.
    EXPECT_EQ(set.SelectReadable(1000, &timedOut), 0);
    EXPECT_EQ(pair.server->WaitForIncomingData(1000, ready), 0);
    ASSERT_TRUE(ready && !timedOut);
    ASSERT_EQ(pair.server->Receive(std::span(received).subspan(all), count), 0);
    all += count;
  } while (count > 0);
  received.resize(all);
  EXPECT_EQ(received, sent);
}

TEST(SocketSet, WaitsOnlyWhileNothingIsThere) {
  ZSocketSet set;
  bool timedOut = false;
  const ZStopwatch watch;
  // An empty set still waits its full time, and does not return at once or fail.
  EXPECT_EQ(set.SelectReadable(10, &timedOut), 0);
  EXPECT_TRUE(timedOut);
  EXPECT_GE(watch.GetElapsedMilliseconds(), 10);
  EXPECT_EQ(set.Insert(nullptr, nullptr), 4700);

  std::vector<ZSocketUDP> sockets(100);
  Counter last;
  for (ZSocketUDP& socket : sockets) {
    socket.Open(0);
    set.Insert(&socket, nullptr);
  }
  ASSERT_EQ(sockets.back().Close(), 0);
  ASSERT_EQ(sockets.back().Open(port), 0) << "a socket that is opened again is waited for again";
  // Inserting a socket again gives it the new handler in place of none.
  set.Insert(&sockets.back(), &last);
  std::size_t sent = 0;
  sockets.front().Send(Bytes("1"), here, port, sent);
  EXPECT_EQ(set.SelectReadable(-1), 0);
  EXPECT_EQ(last.calls, 1);
}

TEST(SocketSet, EndsTheQuietOfASocketThatItFinds) {
  ZSocketUDP receiver, sender;
  ASSERT_FALSE(receiver.Open(port) || sender.Open(0));
  ZSocketSet set;
  set.Insert(&receiver, nullptr);
  receiver.SetQuiet();
  std::size_t sent = 0;
  sender.Send(Bytes("1"), here, port, sent);
  // There is no handler that could read the datagram, so it is the set itself that has to end the
  // quiet.
  EXPECT_EQ(set.SelectReadable(1000), 0);
  EXPECT_FALSE(receiver.IsQuiet()) << "who sleeps in the set would wake in vain, again and again";
}
