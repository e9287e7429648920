/*
 * Tests ZTarnConnection against a peers::TarnServer that plays its part in the same process. The
 * client's calls wait for answers, so the server's side runs on another thread through Meanwhile,
 * and getting its future tells when it is done. Answer takes one request and replies under its
 * number; Serve and Connect build on it to set up a connection. The tests cover finding the
 * server, refusals, lost connections, connecting again and the delivery of results.
 */
#include <gtest/gtest.h>

#include <future>
#include <optional>

#include "client/TarnConnection.h"
#include "foundation/ErrorHandler.h"
#include "peers/DatagramPort.h"
#include "peers/TarnClient.h"
#include "peers/TarnServer.h"
#include "support/CameraNetwork.h"

using namespace peers;

namespace {

constexpr unsigned leaving = 1364;

// What a server does while the client is waiting for it.
template <class Action>
auto Meanwhile(Action&& action) {
  // Without launch::async the action might be put off until get(), which comes after the client's
  // call, and the client would wait for a server that has not started. The future also waits in
  // its destructor, so the action does not outlive the locals declared before it.
  return std::async(std::launch::async, std::forward<Action>(action));
}

// Bytes 4 and 5 hold the request number, low byte first: 0x2C 0x01 gives 44 + 256 = 300. The casts
// keep bytes from 0x80 up from turning negative.
unsigned NumberOf(const std::string& frame) {
  return static_cast<unsigned char>(frame[4]) + 256u * static_cast<unsigned char>(frame[5]);
}

// Waits for exactly one frame and sends its number back, by which the client matches the answer to
// its request. A script therefore needs one Answer for each request that is to be answered.
void Answer(TarnServer& server, unsigned classId = Acknowledgment, const std::string& body = {}) {
  const unsigned request = NumberOf(ReceiveFrame(server.GetCommandConnection()));
  server.GetCommandConnection().Send(Frame(classId, body, 2, request));
}

// Use this where connecting is expected to succeed. Where the client gives up earlier, the tests
// call server.Serve() itself, because the further request would not come.
bool Serve(TarnServer& server) {
  const bool connected = server.Serve();
  if (connected) Answer(server);  // the client says which notifications it wants
  return connected;
}

// The server has to be listening on its own thread before ConnectToTarn blocks this one.
int Connect(ZTarnConnection& tarn, TarnServer& server) {
  auto served = Meanwhile([&] { return Serve(server); });
  const int failed = tarn.ConnectToTarn();
  EXPECT_TRUE(served.get());
  return failed;
}

}  // namespace

TEST(Connection, IntroducesTheProgramAndFindsAWayBetweenComputers) {
  TarnServer server({.address = "127.0.0.2", .clientAddress = "127.0.0.1"});
  DatagramPort router(22022);
  // Shared, because both the router's thread and the test itself wait for this result.
  const auto served = Meanwhile([&] { return Serve(server); }).share();
  auto routed = Meanwhile([&] {
    const std::string request = router.Receive();
    // The connection must not be complete while the router holds back its answer; half a second
    // without a result shows that the client waits for the route.
    EXPECT_NE(served.wait_for(std::chrono::milliseconds(500)), std::future_status::ready) << "without a route";
    router.Answer(Frame(943, Text("93001\xA7There is one."), 2, NumberOf(request)));
    return request;
  });
  ZTarnConnection tarn(4711, "Test", "1.5", 3);
  std::string address;
  ASSERT_EQ(tarn.ConnectToTarn({.hostAddress = "127.0.0.9", .hostNetMask = "255.255.255.0"}, &address), 0)
      << GetErrorHandler().GetErrorString();
  EXPECT_TRUE(served.get());
  // The address handed back is that of the server that was found, not the host address passed in.
  EXPECT_EQ(address, "127.0.0.2");
  EXPECT_FALSE(tarn.IsDisconnected());
  // A second attempt is refused and leaves the existing connection alone.
  EXPECT_EQ(tarn.ConnectToTarn(), 134902) << "there is a connection";
  EXPECT_FALSE(tarn.IsDisconnected());

  // The request to the router ends with the server's address followed by the client's.
  EXPECT_TRUE(routed.get().ends_with(Text("127.0.0.2") + Text("127.0.0.1")));
  EXPECT_NE(server.GetRoute().find("<IpAddressRemote>127.0.0.1</IpAddressRemote><IpAddressConfig>127.0.0.2<"),
            std::string::npos);
  for (const char* part : {"3.1", "<ApplicationIdentifier>4711<", "<ApplicationDisplayName>Test<",
                           "<ApplicationVersion>1.5<", "<ApplicationIntent>3<", "<ClientVersion>3.1.3<"}) {
    EXPECT_NE(server.GetManifest().find(part), std::string::npos) << part;
  }
}

TEST(Connection, IsMadeAlthoughPacketsAreLost) {
  TarnServer server({.losesFirstPackets = true});
  ZTarnConnection tarn(4711, "Test", "1.0");
  EXPECT_EQ(Connect(tarn, server), 0) << GetErrorHandler().GetErrorString();
}

// It drops what is sent to the group until it has heard of the member.
TEST(Connection, IsMadeThroughASwitchThatForwardsMulticastOnlyToMembers) {
  // Optional, so that the server can be constructed inside the callback of AddAdapter and still be
  // used afterwards.
  std::optional<TarnServer> server;
  support::AddAdapter("port", "10.9.0.1/24", "10.1.0.2",
                      [&] { server.emplace(TarnServerKnobs{.address = "10.1.0.2", .clientAddress = "10.1.0.1"}); });
  // The client's address moves from the port to the bridge, because a port that belongs to a
  // bridge hands its traffic over to it.
  support::Ip("address flush dev port");
  support::Ip("link add switch up type bridge mcast_snooping 1 mcast_query_response_interval 10");
  // A Linux bridge floods multicast to all ports while it knows of no querier; acting as one
  // itself makes the snooping take effect.
  support::Ip("link set switch type bridge mcast_querier 1");
  support::Ip("link set port master switch");
  support::Ip("link set port type bridge_slave mcast_router 2");  // the server hears everything
  support::Ip("address add 10.1.0.1/24 dev switch");
  ZTarnConnection tarn(4711, "Test", "1.0");
  EXPECT_EQ(Connect(tarn, *server), 0) << GetErrorHandler().GetErrorString();
}

TEST(Connection, TellsWhyTheServerRefuses) {
  // The literal is split because a hexadecimal escape takes in all digits that follow: \xA7135112
  // would be read as one character that is out of range.
  TarnServer server({.refusal = "1001\xA7Not you.\xA7"
                                "135112\xA7Go away."});
  auto served = Meanwhile([&] { return server.Serve(); });
  ZTarnConnection tarn(4711, "Test", "1.0");
  EXPECT_EQ(tarn.ConnectToTarn(), 134902);
  EXPECT_TRUE(served.get());
  EXPECT_EQ(GetErrorHandler().GetRootErrorText(), "Not you.");
  // The server's pairs appear at the end in reverse: its first one, 1001, is the root, and the
  // client's own codes stand before them.
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "134902:134404:142100:135112:1001");
  EXPECT_TRUE(tarn.IsDisconnected());
}

TEST(Connection, IsNotMadeWhereTheServersAnswerWouldChangeRoutes) {
  for (const char* address : {"127.0.0.1 gw 10.0.0.1", "10.0.0.2"}) {  // not that of the adapter by which it comes
    TarnServer server({.address = "127.0.0.2", .clientAddress = address});
    auto served = Meanwhile([&] { return server.Serve(); });
    // Listens where a request for a route would arrive. Receive(0) below finds none, so the client
    // has refused the address before asking for any change.
    DatagramPort router(22022);
    ZTarnConnection tarn(4711, "Test", "1.0");
    EXPECT_EQ(tarn.ConnectToTarn(), 134902);
    EXPECT_EQ(GetErrorHandler().GetRootError(), 134426);
    EXPECT_EQ(router.Receive(0), "") << address;
    EXPECT_FALSE(served.get());
    EXPECT_EQ(server.GetRoute(), "");
  }
}

// The server says that it leaves, and is gone before the client reads that.
TEST(Connection, CanBeMadeAgainAfterEveryEnd) {
  TarnServer server;
  ZTarnConnection tarn(4711, "Test", "1.0");
  ASSERT_EQ(Connect(tarn, server), 0);
  server.GetCommandConnection().Send(Frame(leaving));
  server.Disconnect();
  while (!tarn.IsDisconnected()) tarn.HandleEvents();
  // An end that the server announced is no error. Further down the same call returns 134900 after
  // the server has gone without a word.
  EXPECT_EQ(tarn.HandleEvents(), 0);

  ASSERT_EQ(Connect(tarn, server), 0);
  auto answered = Meanwhile([&] { Answer(server); });
  EXPECT_EQ(tarn.HandleEvents(), 0);
  EXPECT_EQ(tarn.VerifyConnection(), 0);
  EXPECT_FALSE(tarn.IsDisconnected());

  // The server takes the request and leaves without answering, so QueueResume has to notice the
  // loss while it waits.
  auto lost = Meanwhile([&] {
    ReceiveFrame(server.GetCommandConnection());
    server.Disconnect();
  });
  EXPECT_EQ(tarn.QueueResume(), 134916);
  EXPECT_TRUE(tarn.IsDisconnected());

  // Calls server.Serve() directly, so the server is gone before it answers the client's request
  // for notifications, and connecting fails at its last step.
  lost = Meanwhile([&] {
    server.Serve();
    server.Disconnect();
  });
  EXPECT_EQ(tarn.ConnectToTarn(), 134902);
  EXPECT_NE(GetErrorHandler().GetRootError(), 4001) << "that there is no socket any more says nothing";
  // The old connection must be closed before the same server is asked to serve again.
  lost.get();
  ASSERT_EQ(Connect(tarn, server), 0) << GetErrorHandler().GetErrorString();

  server.Disconnect();
  EXPECT_EQ(tarn.HandleEvents(), 134900);
  EXPECT_TRUE(tarn.IsDisconnected());
  EXPECT_EQ(tarn.QueueResume(), 134916);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 134422);
}

// Results overtake the answers of their requests, handlers ask for the next thing at once, and some results are for
// nobody.
TEST(Connection, BringsEveryResultToItsHandler) {
  struct Handler : ZResultCallbackHandler, ZResultDocumentCallbackHandler {
    // The result is stored before next runs, as next may make a request and bring in further
    // results before it returns. A result of -1 means that the handler has not been called.
    void OnResult(int failed) override {
      result = failed;
      if (next) next();
    }
    void OnResultDocument(int failed, const std::string& document) override {
      result = failed;
      text = document;
    }
    int result = -1;
    std::string text{};
    std::function<void()> next{};
  };
  TarnServer server;
  ZTarnConnection tarn(4711, "Test", "1.0");
  ASSERT_EQ(Connect(tarn, server), 0);
  // The result numbers follow the order of the requests below: first 0, second 1, refused 2,
  // description 3, join 4 and last 5.
  auto script = Meanwhile([&] {
    Connection& client = server.GetCommandConnection();
    const unsigned first = NumberOf(ReceiveFrame(client));
    // This result goes out before the request is acknowledged. Handling it makes first.next send
    // the second request, which the script waits for next.
    client.Send(Frame(ResultSuccess, U16(0)));
    const unsigned second = NumberOf(ReceiveFrame(client));
    // The second request is acknowledged before the first, which is still waiting around it.
    // Result 7 belongs to no request and must be passed over.
    client.Send(Frame(ResultSuccess, U16(1)) + Frame(Acknowledgment, "", 2, second) +
                Frame(Acknowledgment, "", 2, first) + Frame(ResultSuccess, U16(7)));
    Answer(server, Error, Text("1\xA7No."));
    Answer(server);  // to a description, which takes its time
    // Joining is answered by its result at once, without an acknowledgment before it.
    Answer(server, ResultStringSuccess, U16(4) + Text(Compress("joined")));
    Answer(server);
    // Result 2 belongs to the refused request, whose handler must not hear of it any more. Results
    // 5 and 3 arrive in the opposite order of their requests.
    client.Send(Frame(ResultSuccess, U16(2)) + Frame(ResultSuccess, U16(5)) +
                Frame(ResultStringSuccess, U16(3) + Text(Compress("described"))));
  });

  Handler first, second, refused, description, join, last;
  ZTarnMeasurementHandle run;
  first.next = [&] { EXPECT_EQ(tarn.QueueDisable(&second), 0); };
  // Returns after both requests are through, since the second is made from within the first one's
  // callback; hence both results can be checked at once.
  EXPECT_EQ(tarn.QueueResume(&first), 0);
  EXPECT_EQ(first.result, 0);
  EXPECT_EQ(second.result, 0);
  EXPECT_EQ(tarn.QueueResume(&refused), 134916);
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "134916:134415:17001:134411:136602:1");
  EXPECT_EQ(tarn.QueueDescribe(&description), 0);
  EXPECT_EQ(tarn.JoinCurrentMeasurementRun(run, &join), 0);
  EXPECT_EQ(join.text, "joined");
  EXPECT_EQ(tarn.QueueResume(&last), 0);
  while (description.result != 0) ASSERT_EQ(tarn.HandleEvents(), 0);
  EXPECT_EQ(description.text, "described");
  EXPECT_EQ(last.result, 0);
  EXPECT_EQ(refused.result, -1);
}

TEST(Connection, KnowsItsHandlers) {
  struct Handler : ZStateChangeHandler {
    void OnStateChange(TarnState) override {}
  } handler;
  ZTarnConnection tarn(4711, "Test", "1.0");
  EXPECT_EQ(tarn.UnregisterStateChangeHandler(&handler), 134905);
  // The second round shows that a handler can be registered again once it has been removed.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(tarn.RegisterStateChangeHandler(&handler), 0);
    EXPECT_EQ(tarn.RegisterStateChangeHandler(&handler), 134904);
    EXPECT_EQ(tarn.UnregisterStateChangeHandler(&handler), 0);
  }
  // A handle that was not obtained from a run refuses both uses with the same code.
  ZTarnMeasurementHandle none;
  EXPECT_FALSE(none.IsValid());
  EXPECT_EQ(tarn.CreateMeasurementHandle(none), 134934);
  EXPECT_EQ(none.QueueInputArm(), 134934);
}
