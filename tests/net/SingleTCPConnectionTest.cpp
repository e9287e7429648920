/*
 * Checks a server that has one TCP client at a time: how it cuts and answers lines, when it drops
 * a client, and how it gets its port back. TextInterface owns the connection and is also its
 * handler. Activate must come first; then each HandleEvents, called by GoUntil, may deliver texts,
 * which are recorded and echoed, or the code of a disconnect. The tests wait for these records and
 * not for a time.
 */
#include "net/connections/SingleTCPConnection.h"

#include <gtest/gtest.h>

#include <functional>
#include <optional>

#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"
#include "peers/Connection.h"

namespace {

constexpr std::uint16_t port = 50505;

struct TextInterface : ZSingleTCPConnectionReceivedMessageHandler {
  int OnRawMessageReceived(const std::string& text) override {
    received.push_back(text);
    // Sends from within the callback, while HandleEvents is still running.
    return connection.SendRaw("got " + text, 0);
  }
  void OnDisconnect(int code) override { disconnects.push_back(code); }

  int Activate(const MessageEnd& end) { return connection.Activate({.localPort = port}, end, *this); }
  // Has no time limit. A failing HandleEvents ends this function only, not the test that called
  // it.
  void GoUntil(const std::function<bool()>& reached) {
    while (!reached()) ASSERT_EQ(connection.HandleEvents(), 0);
  }

  std::vector<std::string> received;
  std::vector<int> disconnects;
  // Declared last and so destroyed first: the vectors that its callbacks fill outlive it.
  ZSingleTCPConnection connection;
};

}  // namespace

TEST(SingleTCPConnection, ServesOneClientAfterTheOther) {
  TextInterface server;
  ASSERT_EQ(server.Activate({.terminators = "\r\n"}), 0);
  // Without a client the text is dropped, and that is no error.
  EXPECT_EQ(server.connection.SendRaw("nobody hears this", 0), 0);
  for (int clients = 1; clients <= 2; ++clients) {
    server.received.clear();
    std::optional<peers::Connection> client(std::in_place, port);
    // The last line is cut in two: "st" has to be kept until "op" and the line end arrive.
    client->Send("arm\nstart\nst");
    server.GoUntil([&] { return server.received.size() == 2; });
    EXPECT_EQ(server.received, (std::vector<std::string>{"arm\n", "start\n"}));
    // "got arm" and "got start" with their line ends are 8 + 10 = 18 bytes.
    EXPECT_EQ(client->Receive(18), "got arm\ngot start\n");
    EXPECT_FALSE(peers::Connection(port).IsOpen()) << "one client at a time";
    client->Send("op\n");
    server.GoUntil([&] { return server.received.size() == 3; });
    EXPECT_EQ(server.received.back(), "stop\n");
    client.reset();
    // The next client may connect only after the server has noticed the end of this one; before
    // that it would be refused.
    server.GoUntil([&] { return server.disconnects.size() == static_cast<std::size_t>(clients); });
  }
}

TEST(SingleTCPConnection, DropsAClientThatDoesNotRead) {
  constexpr int patience_ms = 1000;
  TextInterface server;
  const NetObjectOptions options{.localPort = port, .sendTimeout_ms = patience_ms};
  ASSERT_EQ(server.connection.Activate(options, {.terminators = "\n"}, server), 0);
  peers::Connection client(port, 4096);
  server.GoUntil([&] { return server.connection.GetState() == ZSingleTCPConnection::CONNECTED; });
  const std::string line(60000, 'x');
  const ZStopwatch sending;
  // 100 * 60000 bytes are 6 MB that the client never reads, and still no call may fail.
  for (int i = 0; i < 100; ++i) EXPECT_EQ(server.connection.SendRaw(line, 0), 0);
  // He may be dropped while the loop is running, but not before the full second has passed.
  EXPECT_TRUE(server.disconnects.empty() || sending.GetElapsedMilliseconds() >= patience_ms)
      << "his lines wait for him";
  server.GoUntil([&] { return !server.disconnects.empty(); });
  EXPECT_EQ(server.disconnects, std::vector{120712});
  // The port must be open to the next client after the drop.
  EXPECT_TRUE(peers::Connection(port).IsOpen());
}

TEST(SingleTCPConnection, IsNotHeldByAClientWhoseMachineHasGone) {
  TextInterface server;
  ASSERT_EQ(server.Activate({.terminators = "\n"}), 0);
  peers::Connection client(port);
  server.GoUntil([&] { return server.connection.GetState() == ZSingleTCPConnection::CONNECTED; });
  if (!client.Vanish()) GTEST_SKIP() << "needs a network of its own";
  server.GoUntil([&] { return !server.disconnects.empty(); });
  EXPECT_TRUE(peers::Connection(port).IsOpen());
}

TEST(SingleTCPConnection, KeepsAskingForAPortThatItLost) {
  TextInterface server;
  ASSERT_EQ(server.Activate({.terminators = "\n"}), 0);
  ZSocketTCP other;
  {
    peers::Connection client(port);
    server.GoUntil([&] { return server.connection.GetState() == ZSingleTCPConnection::CONNECTED; });
    // Works only because the server does not hold the port while it has a client.
    ASSERT_EQ(other.OpenServerSocket(port, 1), 0);
  }
  // The client has gone but the other socket has the port. HandleEvents must still return 0, as
  // GoUntil demands, and try again until the port is free.
  server.GoUntil([&] { return !server.disconnects.empty(); });
  other.Close();
  server.GoUntil([&] { return peers::Connection(port).IsOpen(); });
}

TEST(SingleTCPConnection, RefusesWhatCannotWork) {
  TextInterface server;
  // With neither a terminator nor a fixed length, no message would ever end.
  EXPECT_EQ(server.Activate({}), 144310);
  ZSocketTCP other;
  ASSERT_EQ(other.OpenServerSocket(port, 1), 0);
  EXPECT_EQ(server.Activate({.fixedLength = 16}), 144300);
  // 144300 only says that activation failed; the reason, the occupied port, stands further down in
  // the list.
  EXPECT_TRUE(GetErrorHandler().ContainsError(144306));
}
