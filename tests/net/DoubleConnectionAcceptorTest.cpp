/*
 * Checks how an acceptor joins two TCP connections, one to each port, into the pair of one client,
 * and how it treats strangers, late or refused clients and crowds. The acceptor works inside Go,
 * so clients act on threads of their own while Serve keeps calling it. A finished pair arrives in
 * TransferDoubleConnection, where the tests pick it up as primary and secondary.
 */
#include "net/connections/DoubleConnectionAcceptor.h"

#include <gtest/gtest.h>

#include <future>

#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "net/BasicMessages.h"
#include "peers/Misdeeds.h"

namespace {

constexpr std::uint16_t primaryPort = 50020, secondaryPort = 50021;
constexpr int unwelcome = 1001;

struct Acceptor : ZDoubleConnectionAcceptor {
  explicit Acceptor(std::int64_t negotiation_ms = 60000)
      : ZDoubleConnectionAcceptor({.negotiation_ms = negotiation_ms,
                                   .backlog = 2,
                                   .primary = {.localPort = primaryPort},
                                   .secondary = {.localPort = secondaryPort}}) {
    Start();
  }

  // A failed assertion ends only this method, and the test goes on.
  void Open() {
    while (GetState() == OPENING) ASSERT_EQ(Go(), 0);
  }

  // Goes on until a client, on a thread of its own, has had its way.
  template <class Action>
  auto Serve(Action&& action) {
    // The policy has to be async: a deferred task would never be ready and the loop would not end.
    // Actions may capture the caller's locals by reference, because Serve returns only when they
    // are done.
    auto client = std::async(std::launch::async, std::forward<Action>(action));
    while (client.wait_for(std::chrono::seconds(0)) != std::future_status::ready) Go();
    return client.get();
  }
  std::unique_ptr<peers::TwoConnectionClient> Connect(const peers::HandshakeKnobs& knobs = {}) {
    return Serve([&] { return std::make_unique<peers::TwoConnectionClient>(primaryPort, secondaryPort, knobs); });
  }
  // Tries again where this machine was too slow for the time given.
  std::unique_ptr<peers::TwoConnectionClient> ConnectPair() {
    // The client can be finished before the acceptor has handed over the pair, so the inner loop
    // goes on while negotiation is still under way. If that ends without a pair, a new client
    // tries. A pair left in primary from an earlier call would count as success at once.
    for (;;) {
      auto client = Connect();
      while (!primary && GetState() > NEGOTIATINGPRIMARY) Go();
      if (primary) return client;
    }
  }

  int CheckAcceptable(std::int32_t, const std::string& identity, const std::string&, std::string&) override {
    return identity == refused ? Raise(unwelcome, this) : 0;
  }
  // Takes over both connections, so they stay open until the test replaces them or the Acceptor
  // goes.
  int TransferDoubleConnection(const std::string& text, Connection first, Connection second) override {
    description = text;
    primary = std::move(first);
    secondary = std::move(second);
    return 0;
  }

  std::string refused, description;
  Connection primary, secondary;
};

}  // namespace

TEST(DoubleConnectionAcceptor, TakesAClientWhateverStrangersDo) {
  Acceptor acceptor;
  acceptor.Open();
  // Keeps every stranger's connection until the test ends, so that none gets out of the way by
  // being destroyed.
  std::vector<std::unique_ptr<peers::Connection>> strangers;
  auto misdeeds = peers::FramedMisdeeds();
  misdeeds.insert(misdeeds.begin(), 3, {});  // more who stay silent than may wait
  for (const peers::Misdeed& misdeed : misdeeds) {
    for (const std::uint16_t port : {primaryPort, secondaryPort}) {
      strangers.push_back(acceptor.Serve([&] { return std::make_unique<peers::Connection>(port); }));
      strangers.back()->Send(misdeed.bytes);
    }
  }
  const auto client = acceptor.ConnectPair();
  EXPECT_EQ(acceptor.description, "<Client/>");

  // Calls Receive until there is a message or an error. The cast relies on the frames sent below
  // being texts.
  const auto receives = [](ZNetObjectEthernetTCP& connection, const char* text) {
    std::unique_ptr<ZMessage> message;
    while (!message && connection.Receive(message) == 0) continue;
    return message && static_cast<const ZMessageString&>(*message).text == text;
  };
  // Both frames are under way before either is read, and their texts differ, so swapped
  // connections would show.
  client->GetPrimary().Send(peers::Frame(153, peers::Text("command")));
  client->GetSecondary().Send(peers::Frame(153, peers::Text("data")));
  EXPECT_TRUE(receives(*acceptor.primary, "command"));
  EXPECT_TRUE(receives(*acceptor.secondary, "data"));
}

TEST(DoubleConnectionAcceptor, JoinsNoConnectionToTheWrongClient) {
  Acceptor acceptor(300);
  acceptor.Open();
  // A wrong token costs the second connection at once, while the first stays until the 300 ms for
  // negotiation are over. That is why the secondary is asked about first.
  const auto wrong = acceptor.Connect({.tokenError = 1});
  EXPECT_TRUE(acceptor.Serve([&] { return wrong->GetSecondary().IsClosed(); }));
  EXPECT_TRUE(acceptor.Serve([&] { return wrong->GetPrimary().IsClosed(); })) << "its time is over";

  // The token is sent after 600 ms, twice the time allowed, so it arrives when the negotiation has
  // already been given up.
  const auto late = acceptor.Connect({.tokenDelay_ms = 600});
  EXPECT_FALSE(acceptor.primary);
  const auto next = acceptor.ConnectPair();
  EXPECT_NE(late->GetAnswer(), next->GetAnswer()) << "each has a token of its own";
  EXPECT_TRUE(late->GetPrimary().IsClosed() && late->GetSecondary().IsClosed());
}

TEST(DoubleConnectionAcceptor, SaysWhyAClientIsRefused) {
  Acceptor acceptor;
  acceptor.Open();
  acceptor.refused = "stranger";
  const auto client = acceptor.Connect();
  EXPECT_FALSE(client->IsAdmitted());
  // The answer carries the code that CheckAcceptable raised and the place it came from, separated
  // by the byte A7. The escape ends before the Z, which is no hexadecimal digit.
  EXPECT_NE(client->GetAnswer().find("1001\xA7ZAnyObject::Notify()"), std::string::npos);
  EXPECT_TRUE(client->GetPrimary().IsClosed());

  acceptor.refused = "";
  // One refusal must not spoil the acceptor for the next client.
  EXPECT_TRUE(acceptor.Connect()->IsAdmitted());
}

TEST(DoubleConnectionAcceptor, OpensBothPortsOrNone) {
  Acceptor acceptor;
  {
    // Occupies the second port, so that opening fails halfway. Leaving the block frees the port,
    // and the same acceptor then has to open without another Start.
    ZSocketTCP other;
    ASSERT_EQ(other.OpenServerSocket(secondaryPort, 1), 0);
    int failed = 0;
    while (!failed) failed = acceptor.Go();
    EXPECT_EQ(failed, 142002);
    EXPECT_TRUE(GetErrorHandler().ContainsError(142006));
    // The first port was free, yet it must not stay open alone, or clients could begin a handshake
    // that cannot be finished.
    EXPECT_FALSE(peers::Connection(primaryPort).IsOpen());
  }
  while (acceptor.GetState() == ZDoubleConnectionAcceptor::OPENING) acceptor.Go();
  EXPECT_TRUE(acceptor.Connect()->IsAdmitted());
  acceptor.Stop();
  EXPECT_FALSE(peers::Connection(primaryPort).IsOpen());
}

TEST(DoubleConnectionAcceptor, LosesNobodyOfACrowd) {
  Acceptor acceptor;
  acceptor.Open();
  // All 30 clients set out before the acceptor is driven again, many more than the backlog of 2.
  std::vector<std::future<std::unique_ptr<peers::TwoConnectionClient>>> crowd;
  for (int i = 0; i < 30; ++i) {
    crowd.push_back(std::async(std::launch::async, [] {
      return std::make_unique<peers::TwoConnectionClient>(primaryPort, secondaryPort, peers::HandshakeKnobs{});
    }));
  }
  // Getting the client blocks until its handshake is over, so it happens inside Serve, where the
  // acceptor keeps going meanwhile.
  for (auto& client : crowd) EXPECT_TRUE(acceptor.Serve([&] { return client.get()->IsAdmitted(); }));
}

TEST(DoubleConnectionAcceptor, HasAPlaceForWhoeverComes) {
  constexpr int moreThanPlaces = 200;
  Acceptor acceptor;
  acceptor.Open();
  const auto introduce = [&] { return acceptor.Connect({.comesNoFurther = true}); };
  const auto slow = introduce();
  // Each of these clients is destroyed at the end of its statement, so its place has to become
  // free again for slow to keep its own.
  for (int i = 0; i < moreThanPlaces; ++i) ASSERT_NE(introduce()->GetAnswer(), "") << i << " have come and gone";
  const std::string& answer = slow->GetAnswer();  // ends with the token and an empty text
  peers::Connection second(secondaryPort);
  // The last four bytes are the token and the length of the empty text, two bytes each: in an
  // answer of 20 bytes the token is at 16 and 17. Sending it on the second port completes the
  // handshake by hand.
  second.Send(peers::Frame(1424, answer.substr(answer.size() - 4, 2)));
  while (!acceptor.primary && !second.IsClosed(0)) acceptor.Go();
  EXPECT_TRUE(acceptor.primary) << "others have gone, so nobody had to make room";

  std::vector<std::unique_ptr<peers::TwoConnectionClient>> idlers;
  for (int i = 0; i < moreThanPlaces; ++i) {
    // These clients stay, so at some point there is no place left. The oldest has to give way
    // then, and the newest is kept.
    idlers.push_back(introduce());
    ASSERT_NE(idlers.back()->GetAnswer(), "") << i << " stay";
  }
  EXPECT_TRUE(idlers.front()->GetPrimary().IsClosed());
  EXPECT_FALSE(idlers.back()->GetPrimary().IsClosed(0));
}

TEST(DoubleConnectionAcceptor, SendsASilentCallerAwayWhileOthersComeAndGo) {
  Acceptor acceptor(1000);
  acceptor.Open();
  peers::Connection silent(primaryPort);
  // Others keep the acceptor busy for longer than the 1000 ms of the silent caller, whose time
  // must run on regardless of them.
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 1100;) acceptor.Connect();
  // Drives the acceptor once more after that time; nobody calls Go while the last line waits for
  // the closing.
  acceptor.Connect();
  EXPECT_TRUE(silent.IsClosed());
}
