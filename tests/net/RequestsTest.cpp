/*
 * Checks requests that wait for their answers, with a second process at the other end of a TCP
 * connection, and that a pass over pending events ends even if events never run out. The client
 * issues a question through a table that names the connection and the function that waits for the
 * reply. Messages that arrive during the wait go through the client's own reactions. The server
 * chooses its behaviour by the text of the question and answers with its sequence number. Failures
 * pile up in the common error handler, whose list of codes the tests compare.
 */
#include "net/Requests.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "foundation/ErrorHandler.h"
#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/Reactions.h"
#include "net/ferry/RouterMessages.h"

namespace {

constexpr std::uint16_t port = 50120;
constexpr int asking = 139200, noIssuer = 15032, noDestination = 15033;

using Question = ZMessageString;
using Event = ZMessageUnsignedShort;
using Answer = ZMessageAcknowledgement;
using Refusal = ZMessageFromRouter_Error;

// The program at the other end: a process of its own.
class Server {
 public:
  [[noreturn]] static void Run() {
    ZNetObjectEthernetTCP connection({.localPort = port, .connectTimeout_ms = 20000});
    Server server(connection);
    bool ready = false;
    // Ends when the connection is lost, when waiting fails, or after 20 seconds without data, so
    // the process does not stay behind if the test dies.
    while (!connection.IsConnectionLost() && !connection.WaitForIncomingData(20000, ready) && ready) {
      server.m_handler.ReactToAllPendingEvents();
    }
    // Leaves without the exit handlers and the buffered output that the child has inherited from
    // the test program.
    _exit(0);
  }

  int ReactToEvent(const ZMessage& message) {
    static constexpr Reaction<Server> reactions[] = {On<&Server::OnQuestion>::Or(0)};
    return React(*this, message, reactions, noDestination);
  }

 private:
  explicit Server(ZNetObject& connection) : m_connection(connection), m_handler(*this, connection) {}

  int OnQuestion(const Question& question) {
    const std::uint16_t number = question.GetSequenceNumber();
    if (question.text == "ask me back") {
      // No answer yet: the number is kept, and the event makes the client ask "and this?" while it
      // still waits for this one.
      m_open = number;
      Send(Event(1));
    } else if (question.text == "and this?") {
      // Answers the first question before the second, so the client gets a reply for which its
      // inner wait is not waiting.
      Send(Refusal("93001\xA7refused\xA7", m_open));
      Send(Answer(number));
    } else if (question.text == "nonsense") {
      Send(Event(2));
      // The client has no reaction to this type, so it fails in the middle of its wait, with an
      // event and the answer still behind it.
      Send(ZMessageByte());
      Send(Event(3));
      Send(Answer(number));
    } else if (question.text != "silence") {
      Send(Event(4));
      Send(Answer(number));
    }
    return 0;
  }
  void Send(ZMessage&& message) { m_connection.Send(message); }

  ZNetObject& m_connection;
  ZMessageEventHandler m_handler;
  std::uint16_t m_open = 0;
};

class Client {
 public:
  explicit Client(ZNetObject& connection) : handler(*this, connection), m_connection(&connection) {}

  int Ask(const char* text) {
    Question question(text);
    return GenerateEvent(question);
  }
  // A Question waits for its reply, and its failures come back as 139200. A ZMessageByte is only
  // sent, and as its way leads to no connection, it ends with 15701. A type that is not in the
  // table gives noIssuer.
  int GenerateEvent(ZMessage& message) {
    static constexpr Through<Client> command{&Client::GetConnection, &Client::WaitForReply};
    static constexpr Through<Client> data{&Client::GetNoConnection};
    static constexpr Request<Client> requests[] = {command.Ask<Question>(300, asking),
                                                   data.Send<ZMessageByte>(15700, 15701)};
    return Issue(*this, message, requests, noIssuer);
  }
  int ReactToEvent(const ZMessage& message) {
    static constexpr Reaction<Client> reactions[] = {On<&Client::OnEvent>::Or(0), On<&Client::OnAnswer>::Or(0),
                                                     On<&Client::OnRefusal>::Or(94301)};
    return React(*this, message, reactions, noDestination);
  }

  ZMessageEventHandler handler;
  std::vector<int> events;
  // Starts at -1, so that 0 proves that the inner question was asked and answered.
  int answerWithin = -1;

 private:
  ZNetObject* GetConnection() const { return m_connection; }
  ZNetObject* GetNoConnection() const { return nullptr; }
  int WaitForReply(std::uint16_t number, std::int64_t timeout_ms) { return handler.WaitForReply(number, timeout_ms); }
  int OnEvent(const Event& event) {
    events.push_back(event.value);
    // Runs inside the wait of the outer Ask, so the same handler waits for two replies at once,
    // one within the other.
    if (event.value == 1) answerWithin = Ask("and this?");
    return 0;
  }
  int OnAnswer(const Answer&) { return 0; }
  // Fails on purpose: the refusal's own code, such as 93001, goes into the error handler and ends
  // up behind 94301.
  int OnRefusal(const Refusal& refusal) {
    GetErrorHandler().SetErrorString(refusal.text);
    return 94301;
  }

  ZNetObject* m_connection;
};

std::string Codes() { return GetErrorHandler().GetErrorCodeList(0); }

}  // namespace

TEST(Requests, AreAnsweredByAnotherProcess) {
  const pid_t server = fork();
  // Run never returns, so the child does not go on with the tests.
  if (server == 0) Server::Run();
  std::unique_ptr<ZNetObjectEthernetTCP> connection;
  // The new process may not listen yet, so a failed attempt is repeated with a new object.
  for (; !connection || !connection->IsOpen(); SleepMilliseconds(1)) {
    connection = std::make_unique<ZNetObjectEthernetTCP>(
        NetObjectOptions{.peerAddress = "127.0.0.1", .peerPort = port, .connectTimeout_ms = 1000});
  }
  Client client(*connection);

  EXPECT_EQ(client.Ask("hello"), 0);
  EXPECT_EQ(client.events, std::vector{4}) << "what came before the answer is handled before it";

  EXPECT_EQ(client.Ask("silence"), asking);
  // No answer came, and the root error 17003 says so.
  EXPECT_EQ(Codes(), "139200:17003");

  // Each of two requests gets its own answer, though the first one's comes while the second is waited for.
  EXPECT_EQ(client.Ask("ask me back"), asking);
  // From the outside in: the request failed, because its reply failed, because the refusal was
  // handled as 94301, with the server's 93001 at the root.
  EXPECT_EQ(Codes(), "139200:17001:94301:93001");
  EXPECT_EQ(client.answerWithin, 0);

  client.events.clear();
  EXPECT_EQ(client.Ask("nonsense"), asking);
  EXPECT_EQ(Codes(), "139200:17001:15033");
  // Event 3 stands behind the message that failed. This call must succeed and leave it; the passes
  // below must still bring it.
  EXPECT_EQ(client.handler.ReactToSomePendingEvents(0), 0);
  EXPECT_EQ(client.events, std::vector{2});
  while (client.events.size() < 2) EXPECT_EQ(client.handler.ReactToAllPendingEvents(), 0);
  EXPECT_EQ(client.events.back(), 3) << "what stands behind a failure is not lost";

  ZMessageByte byte;
  EXPECT_EQ(client.GenerateEvent(byte), 15701);
  ZMessageEmpty unknown;
  EXPECT_EQ(client.GenerateEvent(unknown), noIssuer);
  EXPECT_EQ(unknown.GetSequenceNumber(), 0) << "it was not sent";

  // Ends the server's loop as well, so that waitpid returns and finds the exit status 0.
  connection->Close();
  EXPECT_EQ(client.Ask("hello"), asking);
  // Not 0, so that a failing waitpid cannot pass for a clean exit.
  int status = -1;
  waitpid(server, &status, 0);
  EXPECT_EQ(status, 0);
}

namespace {

// At the end of a link on which there is always another message.
struct Flooded {
  int ReactToEvent(const ZMessage& message) {
    if (message.GetClassId() != Event::classId) return Raise(noDestination, this);
    ++events;
    Event next;
    // Each event handled sends another one, so a reader that goes on until nothing is left would
    // never come back.
    return peer.Send(next);
  }
  ZNetObject& peer;
  int events = 0;
};

}  // namespace

TEST(Datagrams, CannotHoldOrEndTheirReader) {
  // Sends to its own port: what goes out comes in again at the same object.
  ZNetObjectEthernetUDP loop({.peerAddress = "127.0.0.1", .peerPort = port, .localPort = port});
  Flooded endpoint{loop};
  ZMessageEventHandler handler(endpoint, loop);
  ZMessageByte unknown;
  Event event;
  // The unknown message comes first. Its reaction fails, yet the pass must return 0 and the event
  // behind it must be handled.
  ASSERT_TRUE(loop.Send(unknown) == 0 && loop.Send(event) == 0);
  for (int pass = 0; pass < 10; ++pass) EXPECT_EQ(handler.ReactToAllPendingEvents(), 0);  // each ends by time
  EXPECT_GT(endpoint.events, 0);
}

TEST(Frames, CannotHoldTheirReader) {
  ZSocketTCP listener;
  ASSERT_EQ(listener.OpenServerSocket(port, 1), 0);
  ZNetObjectEthernetTCP peer({.peerAddress = "127.0.0.1", .peerPort = port, .connectTimeout_ms = 1000});
  std::unique_ptr<ZSocketTCP> accepted;
  ASSERT_EQ(listener.AcceptConnection(accepted, 1000), 0);
  ZNetObjectEthernetTCP link(std::move(accepted), {});
  // Answers through the peer, so that each event read from the link puts a new one on the link.
  Flooded endpoint{peer};
  ZMessageEventHandler handler(endpoint, link);
  Event event;
  // With two under way, one can be waiting already while the other is handled.
  ASSERT_TRUE(peer.Send(event) == 0 && peer.Send(event) == 0);
  for (int pass = 0; pass < 10; ++pass) EXPECT_EQ(handler.ReactToAllPendingEvents(), 0);  // each ends by time
  EXPECT_GT(endpoint.events, 0);
}
