/*
 * Drives a real server through client programs in one process, from connecting to the end of a
 * measurement run. A program connects, then initialises or joins a run, and only then has a valid
 * run handle to arm, start and stop. Results, cycles, events and feedback arrive while a program
 * polls, so the tests wait with ResultOf or PollUntil before they look at what was collected.
 */
#include "client/ClientProgram.h"
#include "core/EventNotifier.h"
#include "server/ServerRig.h"

using enum TarnState;

TEST(Measurement, IsDrivenByOneProgramAndFollowedByAnother) {
  ServerRig server;
  ClientProgram program, other;
  // Registered before connecting, so that the Idle reported at the start is the first entry of the
  // states compared at the end.
  ASSERT_EQ(program.tarn.RegisterStateChangeHandler(&program), 0);
  ASSERT_EQ(program.tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
  ASSERT_EQ(other.tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
  EXPECT_EQ(program.tarn.GetServerState(), Idle);
  // Nothing has been initialised yet, so there is no run to join. The failure comes back as the
  // result of the queued command, with its cause 132016 in the error tree, and leaves the handle
  // invalid.
  EXPECT_EQ(other.ResultOf(other.tarn.JoinCurrentMeasurementRun(other.run, &other)), 137002);
  EXPECT_TRUE(GetErrorHandler().ContainsError(132016)) << "there is none";
  EXPECT_FALSE(other.run.IsValid());

  EXPECT_EQ(program.ResultOf(program.tarn.QueueInitialise(MeasurementDocument(), &program)), 0);
  ASSERT_EQ(program.tarn.CreateMeasurementHandle(program.run), 0);
  // The same call succeeds now that the first program has initialised, and hands over the document
  // of the run.
  EXPECT_EQ(other.ResultOf(other.tarn.JoinCurrentMeasurementRun(other.run, &other)), 0);
  EXPECT_EQ(other.document, MeasurementDocument());
  program.Follow();
  other.Follow();
  EXPECT_EQ(program.ResultOf(program.run.QueueInputArm(&program)), 0);
  EXPECT_EQ(program.ResultOf(program.run.QueueInputStart(&program)), 0);
  // Both wait for 200 cycles, so that the check for gaps at the end has something to look at.
  program.PollUntil([&] { return program.numbers.size() >= 200; });
  other.PollUntil([&] { return other.numbers.size() >= 200; });

  ASSERT_EQ(other.run.RegisterFeedbackMessageHandler(5, &other), 0);
  ASSERT_EQ(other.run.SubscribeToFeedbackChannel(5), 0);
  // One program sends and the other one hears the answer: the server turns "hello" into "hello
  // yourself", and the handler notes it behind its channel number 5.
  ASSERT_EQ(program.run.EmitMessage("hello"), 0);
  other.PollUntil([&] { return !other.feedback.empty(); });
  EXPECT_EQ(other.feedback, std::vector<std::string>{"5 hello yourself"});

  EXPECT_EQ(program.ResultOf(program.run.QueueInputStop(&program)), 0);
  EXPECT_EQ(program.ResultOf(program.run.QueueInputDisarm(&program)), 0);
  EXPECT_EQ(program.ResultOf(program.tarn.QueueDisable(&program)), 0);
  // The handle turns invalid only once the client has heard of the end, so the program must go on
  // polling after the command has succeeded.
  program.PollUntil([&] { return !program.run.IsValid(); });
  EXPECT_EQ(program.states, (std::vector{Idle, Initialised, Ready, Armed, Measuring, Armed, Ready, Idle}));
  program.ExpectEveryCycleSince(0);
  other.ExpectEveryCycleSince(0);
  // Without a callback there is nobody to tell later: the refusal is the return value itself.
  EXPECT_EQ(program.run.QueueInputArm(), 134919) << "the run is over";
}

TEST(Measurement, IsReportedToWhoeverWantsToKnow) {
  ServerRig server;
  // These three are posted before any client is connected, so they can reach the program only as
  // past events.
  server.OnCore([](ZCore&) {
    for (const char* name : {"one", "two", "three"}) PostEvent<ZCoreDeviceFaultEvent>(name);
  });
  ClientProgram program;
  ASSERT_EQ(program.tarn.RegisterEventNotificationHandler(&program), 0);
  // Asks for the last two past events as well as the coming ones. Of "one", "two" and "three" the
  // first is therefore left out, and "four" follows live.
  ASSERT_EQ(program.tarn.SubscribeToNotifications(true, 2), 0);
  ASSERT_EQ(program.tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
  EXPECT_EQ(program.ResultOf(program.tarn.QueueDescribe(&program)), 0);  // events may come while it is asked for
  EXPECT_NE(program.document.find("Simulated input device"), std::string::npos);
  server.OnCore([](ZCore&) { PostEvent<ZCoreDeviceFaultEvent>("four"); });
  program.PollUntil([&] { return program.events.size() >= 3; });
  for (std::size_t i = 0; const char* name : {"two", "three", "four"}) {
    EXPECT_NE(program.events.at(i++).find(std::string("Device ") + name + " going to Error state."), std::string::npos);
  }
}

// From within a handler everything is allowed, even to end the connection over which its cycle came.
TEST(Measurement, GoesOnWhateverItsHandlersDo) {
  ServerRig server;
  ClientProgram program, other;
  ASSERT_EQ(program.tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
  ASSERT_EQ(program.ResultOf(program.tarn.QueueInitialise(
                MeasurementDocument("<BlockSize>20</BlockSize><BlockLag>1000</BlockLag>"), &program)),
            0);
  ASSERT_EQ(program.tarn.CreateMeasurementHandle(program.run), 0);
  program.Follow();

  std::size_t last = 0;
  // One deed for each cycle that the program hears, chosen by the count so far: the first cycle
  // runs deed 0, the fourth runs deed 3. Registering the other handler does not replace the first
  // one, which still hears the fourth cycle and unregisters itself there. A fifth would reach the
  // failure.
  const std::vector<std::function<void()>> deeds{[&] { EXPECT_EQ(program.tarn.HandleEvents(), 0); },
                                                 [&] { EXPECT_EQ(program.tarn.VerifyConnection(), 0); },
                                                 [&] { EXPECT_EQ(program.run.RegisterCycleHandler(0, &other), 0); },
                                                 [&] { EXPECT_EQ(program.run.UnregisterCycleHandler(0, &program), 0); },
                                                 [&] { ADD_FAILURE() << "it is no more registered"; }};
  program.onCycle = [&] { deeds.at(program.numbers.size() - 1)(); };
  other.onCycle = [&] {
    // The connection is changed once, at the fifth cycle; the others are merely counted.
    if (other.numbers.size() != 5) return;
    last = other.numbers.size();
    EXPECT_EQ(program.tarn.DisconnectFromTarn(), 0);
    EXPECT_EQ(program.tarn.HandleEvents(), 0);
    EXPECT_EQ(program.tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
    // Still five: neither handling events without a connection nor connecting again delivers
    // cycles of the old connection.
    EXPECT_EQ(other.numbers.size(), last);
    // Joining and subscribing must be repeated on the new connection. The cycle handler is not
    // registered again, and yet the count goes on to 50.
    EXPECT_EQ(program.tarn.JoinCurrentMeasurementRun(program.run), 0);
    EXPECT_EQ(program.run.SubscribeToOutputChannelGroup(0), 0);
  };
  EXPECT_EQ(program.run.QueueInputArm(), 0);
  EXPECT_EQ(program.run.QueueInputStart(), 0);
  program.PollUntil([&] { return other.numbers.size() >= 50; });
  EXPECT_EQ(program.numbers.size(), 4u);
  // Index 4 is the last cycle before the disconnection and index 5 the first after it. If the
  // former had number 5, the latter must have at least 106.
  EXPECT_GT(other.numbers.at(5), other.numbers.at(4) + 100) << "what it had not yet heard is gone with the connection";

  // Cycles come faster than they are handled: the program gets its turn, and can stop them.
  const std::size_t tooMany = other.numbers.size() + 3000;
  // At 3 ms each, 3000 cycles would keep the program busy for at least 9 seconds. HandleEvents
  // must return before that; the disconnection at the limit merely keeps a failing test from going
  // on.
  other.onCycle = [&] {
    SleepMilliseconds(3);
    if (other.numbers.size() == tooMany) program.tarn.DisconnectFromTarn();
  };
  EXPECT_EQ(program.tarn.HandleEvents(), 0);
  EXPECT_LT(other.numbers.size(), tooMany);
}

TEST(Measurement, ReachesThreeProgramsWhateverAFourthOneDoes) {
  ServerRig server;
  std::array<ClientProgram, 3> programs;
  for (ClientProgram& program : programs) {
    ASSERT_EQ(program.tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
    // The first program sets up the run. The others can only join it, so their turn has to come
    // later in the loop.
    if (&program == &programs.front()) {
      ASSERT_EQ(program.ResultOf(program.tarn.QueueInitialise(MeasurementDocument(), &program)), 0);
      ASSERT_EQ(program.tarn.CreateMeasurementHandle(program.run), 0);
    } else {
      ASSERT_EQ(program.tarn.JoinCurrentMeasurementRun(program.run), 0);
    }
    program.Follow();
  }
  std::atomic<bool> isOver = false;
  // The stranger runs in a thread of its own and holds a reference to the flag, which therefore
  // has to be declared before it.
  auto stranger = std::async(std::launch::async, peers::Misbehave, std::cref(isOver));
  ASSERT_EQ(programs[0].run.QueueInputArm(), 0);
  ASSERT_EQ(programs[0].run.QueueInputStart(), 0);
  // The programs share this thread, so they take turns in steps of 100 cycles; otherwise the last
  // one would not be polled until the first had all 3000.
  for (std::size_t count = 100; count <= 3000; count += 100) {
    for (ClientProgram& program : programs) {
      program.PollUntil([&] { return program.numbers.size() >= count; });
    }
  }
  // Set before get(), which waits until the stranger has returned.
  isOver = true;
  EXPECT_TRUE(stranger.get());
  for (const ClientProgram& program : programs) program.ExpectEveryCycleSince(0);
  EXPECT_EQ(programs[0].tarn.GetServerState(), Measuring);
}

TEST(Measurement, LeavesAProgramItsTurnHoweverSlowItsFeedbackHandlerIs) {
  struct Slow : ClientProgram {
    void OnFeedbackMessage(int channel, const std::string& text) override {
      ClientProgram::OnFeedbackMessage(channel, text);
      // Each message asks for the next one, so there is always more to handle until 500 have come.
      if (feedback.size() < 500) run.EmitMessage("hello");
      SleepMilliseconds(20);
    }
  } program;
  ServerRig server;
  ASSERT_EQ(program.tarn.ConnectToTarn(), 0);
  ASSERT_EQ(program.ResultOf(program.tarn.QueueInitialise(MeasurementDocument(), &program)), 0);
  ASSERT_EQ(program.tarn.CreateMeasurementHandle(program.run), 0);
  ASSERT_EQ(program.run.RegisterFeedbackMessageHandler(5, &program), 0);
  ASSERT_EQ(program.run.SubscribeToFeedbackChannel(5), 0);
  ASSERT_EQ(program.run.EmitMessage("hello"), 0);
  // Polling ends once two messages have come, provided that it gets to look at its condition. At
  // 20 ms each, a hundred messages in one go would take two seconds.
  program.PollUntil([&] { return program.feedback.size() > 1; });
  EXPECT_LT(program.feedback.size(), 100u);
}

TEST(Server, AdmitsThirtyProgramsAtOnce) {
  ServerRig server;
  std::vector<std::future<bool>> sessions;
  for (int i = 0; i < 30; ++i) {
    // With the async policy each session has its own thread, so that they connect side by side and
    // not one after the other.
    sessions.push_back(std::async(std::launch::async, [] {
      ZTarnConnection tarn(4711, "Test", "1.0");
      return tarn.ConnectToTarn() == 0 && tarn.VerifyConnection() == 0;
    }));
  }
  for (auto& session : sessions) EXPECT_TRUE(session.get());
}
