/*
 * Follows a client's session with the server from the greeting to the end: admission, answers to
 * requests, queued actions and their results, events, dumps and the log. Two kinds of number are
 * checked throughout. The one in the frame comes back as inReplyTo in the direct answer, while the
 * request id in the body comes back in the later result. Each test has its own rig, so sessions
 * and remembered events do not carry over through the server.
 */
#include <filesystem>
#include <sstream>

#include "core/EventNotifier.h"
#include "foundation/Logger.h"
#include "foundation/files/FileHandler.h"
#include "server/ServerRig.h"
#include "support/Screen.h"

using namespace peers;

TEST(Session, BeginsForThoseWhoSpeakTheProtocol) {
  ServerRig rig;
  std::string incomplete = ClientDescription();
  // The length is that of the whole element with version 1, so ClientDescription has to hold
  // exactly this text. If it were absent, erase would throw.
  incomplete.erase(incomplete.find("<ClientVersion>"), std::string("<ClientVersion>1</ClientVersion>").size());
  const struct {
    std::string identity, description;
    // All of these must be found in the refusal. The byte \xA7 follows each code, so a code cannot
    // match the beginning of a longer number.
    std::vector<std::string> errors;  // none: admitted
  } cases[] = {{"3.1", ClientDescription(), {}},
               {"3.10", ClientDescription(), {}},
               {"3.0", ClientDescription(), {"132029\xA7", "Protocol version not supported.", "135112\xA7"}},
               {"", ClientDescription(), {"132029\xA7", "135112\xA7"}},
               {"3.1", "no document", {"135112\xA7"}},
               {"3.1", incomplete, {"134100\xA7", "135112\xA7"}}};
  for (const auto& [identity, description, errors] : cases) {
    TarnClient client({.identity = identity, .description = description});
    EXPECT_EQ(client.IsAdmitted(), errors.empty()) << identity << description;
    for (const std::string& error : errors) EXPECT_NE(client.GetRefusal().find(error), std::string::npos) << error;
    if (!errors.empty()) continue;
    // An admitted client is told the state without asking for it.
    EXPECT_EQ(client.Receive(StateChange).body, U16(0));
  }
}

TEST(Session, AnswersEveryRequest) {
  ServerRig rig;
  TarnClient client;
  // Stands for no measurement run. Subscriptions are accepted with it, but requests that act on a
  // run are refused.
  const std::string noHandle = U16(0xFFFF);
  const struct {
    unsigned request;
    std::string body;
    unsigned answer;
    // An empty text is found in any body, so those cases check the class of the answer alone.
    std::string text;  // somewhere in the answer
  } cases[] = {
      {Ping, "", Acknowledgment, ""},
      {SubscribeToNotifications, U16(0) + I32(1), Acknowledgment, ""},
      {JoinMeasurementRun, U16(7), ResultStringFailure, "Cannot join measurement run."},
      {ControlMessage, noHandle + Text("hello"), Error, "Invalid measurement handle."},
      {QueueArm, U16(7) + noHandle, Error, "Invalid measurement handle."},
      {QueueGroupSample, U16(7) + U16(0) + noHandle + Text("g"), Error, "Invalid measurement handle."},
      {SubscribeToOutputChannelGroup, noHandle + I32(0) + U16(3), Error, "Format descriptor not supported."},
      {SubscribeToOutputChannelGroup, noHandle + I32(-1) + U16(1), Acknowledgment, ""},
      {SubscribeToOutputChannelGroup, noHandle + I32(-1) + U16(0), Acknowledgment, ""},
      {SubscribeToOutputChannelGroup, noHandle + I32(-1) + U16(0), Acknowledgment, ""},
      {SubscribeToFeedbackChannel, noHandle + I32(2) + U16(0), Acknowledgment, ""},
  };
  // One client goes through all cases, so an error must not end its session. Sending the same
  // subscription with format 0 twice also shows that the second time is no error.
  for (const auto& [request, body, answer, text] : cases) {
    const auto message = client.Ask(request, body);
    EXPECT_EQ(message.classId, answer) << request;
    EXPECT_NE(message.body.find(text), std::string::npos) << request;
  }
}

TEST(Session, GoesOnWhenPartOfARequestIsLate) {
  ServerRig rig;
  TarnClient client;
  const std::string ping = Frame(Ping, "", 500);
  // The server has to keep these five bytes until the rest arrives, and must neither answer nor
  // give up the connection in between.
  client.GetCommandConnection().Send(ping.substr(0, 5));
  std::this_thread::sleep_for(std::chrono::milliseconds(300));  // as when TCP repeats a packet
  client.GetCommandConnection().Send(ping.substr(5));
  EXPECT_EQ(client.Receive(Acknowledgment).inReplyTo, 500u);
}

TEST(Session, ReportsResultsUnderTheirRequestIds) {
  ServerRig rig;
  TarnClient client;
  const struct {
    unsigned request;
    std::string body;
    unsigned result;
    std::string text;
  } cases[] = {
      {QueueEnumerate, "", ResultStringSuccess, "Tarn output driver"},
      {QueueDescribe, "", ResultStringSuccess, "Tarn for tests"},
      {QueueDisable, "", ResultSuccess, ""},
      {QueueKill, "", ResultSuccess, ""},
      {QueueResume, "", ResultFailure, "111600\xA7"},
  };
  // Counted up for each request, so a result that belongs to an earlier one would be noticed.
  unsigned id = 100;
  for (const auto& [request, body, expected, text] : cases) {
    EXPECT_EQ(client.Ask(request, U16(++id) + body).classId, Acknowledgment) << request;
    const auto result = client.Receive(expected);
    EXPECT_EQ(result.Number(), id) << request;
    // Only a ResultStringSuccess carries a document to be unpacked. The other bodies are searched
    // as they are.
    const std::string content = expected == ResultStringSuccess ? result.Document() : result.body;
    EXPECT_NE(content.find(text), std::string::npos) << content;
  }
  // The device is looked for by the name in the document, or by the one that every client means.
  for (const std::string update :
       {"4711", "<RemoteUpdateConfiguration><DeviceId>X</DeviceId></RemoteUpdateConfiguration>"}) {
    // Here the request id stands behind the text, unlike in the requests above.
    EXPECT_EQ(client.Ask(QueueRemoteUpdate, Text(update) + U16(++id)).classId, Acknowledgment);
    EXPECT_EQ(client.Receive(ResultFailure).Number(), id);
  }
}

TEST(Session, MayEndWhileItsActionsAreQueued) {
  ServerRig rig;
  TarnClient leaving, staying;
  // In one piece, so that all of it is read in one pass.
  leaving.GetCommandConnection().Send(Frame(QueueDescribe, U16(5), 2) + Frame(QueueDescribe, U16(5), 3) +
                                      Frame(Disconnect, "", 4) + Frame(QueueEnumerate, U16(6), 5));
  // The same id 5 is no duplicate here, as ids count within one session.
  staying.Send(QueueEnumerate, U16(5));
  EXPECT_EQ(leaving.Receive(Acknowledgment).inReplyTo, 2u);
  const auto duplicate = leaving.Receive(Error);
  EXPECT_EQ(duplicate.inReplyTo, 3u);
  EXPECT_NE(duplicate.Text().find("Duplicate request id."), std::string::npos);
  // Even the request behind the Disconnect is acknowledged before the connection closes.
  EXPECT_EQ(leaving.Receive(Acknowledgment).inReplyTo, 5u);
  EXPECT_TRUE(leaving.GetCommandConnection().IsClosed());

  // Actions left behind by the other session must not keep this one from getting its result.
  const auto result = staying.Receive(ResultStringSuccess);
  EXPECT_EQ(result.Number(), 5u);
  EXPECT_NE(result.Document().find("<Enumeration"), std::string::npos);
}

TEST(Session, HearsOfEventsOnceItHasSubscribed) {
  ServerRig rig;
  const auto post = [&](int first, int count) {
    // Events are posted on the core's thread. OnCore returns when all of them are posted.
    rig.OnCore([=](ZCore&) {
      for (int i = first; i < first + count; ++i) PostEvent<ZCoreDeviceFaultEvent>("device " + std::to_string(i));
    });
  };
  const auto expect = [](TarnClient& client, int first, int last) {
    for (int i = first; i <= last; ++i) {
      const auto event = client.Receive(EventNotification);
      EXPECT_EQ(event.Number(), 1293u);
      ASSERT_TRUE(event.body.ends_with(Text("device " + std::to_string(i)))) << i;
    }
  };
  // `past` is how many earlier events the client wants to have at most, and `on` whether it gets
  // any at all.
  const auto subscribe = [](TarnClient& client, unsigned past, int on) {
    EXPECT_EQ(client.Ask(SubscribeToNotifications, U16(past) + I32(on)).classId, Acknowledgment);
  };

  // These come before any client has connected, so they can only be delivered from memory.
  post(0, 10);
  TarnClient all, some, none;
  subscribe(all, 5000, 1);
  subscribe(some, 3, 1);
  subscribe(none, 5000, 0);
  expect(all, 0, 9);
  // Of the events 0 to 9, the last three are 7, 8 and 9.
  expect(some, 7, 9);
  post(10, 3000);  // more than are remembered
  // Those who have subscribed already get all 3000, although fewer are remembered.
  expect(all, 10, 3009);
  expect(some, 10, 3009);

  TarnClient late;
  subscribe(late, 0xFFFF, 1);
  // 3010 events were posted and 2000 are remembered, so the oldest one left is number 1010.
  expect(late, 1010, 3009);
  // The ping's answer comes behind whatever was sent before it, so the next line need not wait for
  // a notification.
  none.Ask(Ping);
  EXPECT_EQ(none.Receive(EventNotification, 0).classId, 0u);
}

TEST(Session, GetsItsDumpWhileAnotherIsStillBeingWritten) {
  {
    ServerRig rig;
    TarnClient client;
    // Sent in one piece, so that the second request is there while the first dump is being
    // written.
    client.GetCommandConnection().Send(Frame(DumpLog, Text("first_dump")) + Frame(DumpLog, Text("second_dump")));
    client.Ask(Ping);
  }
  // Each dump has two files. Removing them both checks that they exist and clears them away for
  // the next run.
  for (const char* name : {"/first_dump.core", "/first_dump.corelog", "/second_dump.core", "/second_dump.corelog"}) {
    EXPECT_TRUE(std::filesystem::remove(ZFileHandler::GetProgramDirectory() + name)) << name;
  }
}

TEST(Session, LeavesInTheLogWhatItsClientAsked) {
  ServerRig rig;
  {
    TarnClient client;
    client.Ask(QueueEnumerate, U16(1));
    // Format 0 ends a subscription, which is why the log is searched for the unsubscribing method.
    client.Ask(SubscribeToFeedbackChannel, U16(0) + I32(1) + U16(0));
  }
  const auto readLog = [] {
    std::ostringstream log;
    ZLogger::Get()->WriteEvents(log);
    return log.str();
  };
  // The server notices some time after the client is gone, so the log is read repeatedly until the
  // session's clearing up appears in it.
  EXPECT_TRUE(support::Eventually([&] { return readLog().find("CancelSubscriptions()") != std::string::npos; }));
  const std::string log = readLog();
  for (const char* method : {"ConnectToClient()", "SendStateChange()", "OnQueueGlobalActionEnumerateMessage()",
                             "QueueGlobalActionEnumerate()", "UnsubscribeFromFeedbackChannel()", "CloseConnection()"}) {
    EXPECT_NE(log.find(method), std::string::npos) << method;
  }
}

TEST(Session, EndsWithTheServer) {
  ServerRig rig;
  TarnClient client;
  // The shutdown is acknowledged first, and only then does the connection close.
  EXPECT_EQ(client.Ask(QueueShutdown, U16(1)).classId, Acknowledgment);
  EXPECT_TRUE(client.GetCommandConnection().IsClosed());
}
