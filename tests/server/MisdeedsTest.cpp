/*
 * Checks that a client which sends nonsense, stops reading or floods the server with work disturbs
 * neither the other clients nor the core. Each test makes a ServerRig of its own and speaks to it
 * through TarnClient connections. Where a measurement runs, one client initialises it, all
 * subscribe with its handle, and only then is it armed and started, so that cycle 0 reaches each
 * of them.
 */
#include <filesystem>

#include "foundation/Stopwatch.h"
#include "foundation/files/FileHandler.h"
#include "server/CoreDumps.h"
#include "server/ServerRig.h"

using namespace peers;

TEST(Misdeeds, CostNobodyElseAnything) {
  ServerRig rig;
  std::array<TarnClient, 3> clients;
  const unsigned handle = Initialise(clients[0], MeasurementDocument("", 60));
  for (TarnClient& client : clients) Subscribe(client, handle);
  // One more subscribes, and reads nothing until all is over.
  TarnClient late({.identity = "3.1", .description = ClientDescription(), .receiveBuffer = 1});
  Subscribe(late, handle);
  Command(clients[0], {QueueArm, QueueStart}, handle);

  std::atomic<bool> isOver = false;
  auto stranger = std::async(std::launch::async, Misbehave, std::cref(isOver));
  std::array<double, 3> next{};
  for (double last = 100; last <= 3000; last += 100) {
    // `next[i]` goes on from round to round, so a gap is noticed even where it falls between two
    // rounds of 100 cycles.
    for (std::size_t i = 0; i < clients.size(); ++i) ExpectEveryCycle(clients[i], next[i], last);
  }
  isOver = true;
  EXPECT_TRUE(stranger.get());
  EXPECT_EQ(rig.GetStateName(), "MEASURING");
  double first = 0;
  // Nothing was read here before, so the whole backlog from cycle 0 must still come.
  ExpectEveryCycle(late, first, 3000);
}

TEST(Misdeeds, APauseCostsNoCycleButNeverToReadEndsTheSession) {
  ServerRig rig(std::chrono::milliseconds(2));
  TarnClient steady, pausing, deaf;
  const unsigned handle = Initialise(steady, MeasurementDocument("", 128));  // the bytes of 256 markers
  for (TarnClient* client : {&steady, &pausing, &deaf}) Subscribe(*client, handle);
  Command(steady, {QueueArm, QueueStart}, handle);
  double next = 0, afterPause = 0;
  ExpectEveryCycle(steady, next, 2500);
  // `deaf` subscribes but never receives cycles. The loop goes on until its ping is no longer
  // acknowledged.
  for (const ZStopwatch watch; deaf.Ask(Ping).classId == Acknowledgment;) {
    ASSERT_LT(watch.GetElapsedMilliseconds(), 60000);
    // `pausing` catches up with `steady`, which then runs at least 100 cycles ahead again.
    ExpectEveryCycle(pausing, afterPause, next);
    ExpectEveryCycle(steady, next, next + 100);
  }
  ExpectEveryCycle(pausing, afterPause, next);
  EXPECT_TRUE(deaf.GetCommandConnection().IsClosed());
}

// A small message becomes a document of 8 MB, with which the core is busy for a while. Others have their turn between
// two of them.
TEST(Misdeeds, HoldNobodyUpWithHugeDocuments) {
  ServerRig rig;
  TarnClient client, stranger;
  const std::string document = Text(Compress(std::string(8'000'000, ' ')));
  for (unsigned id = 0; id < 20; ++id) stranger.Send(QueueInitialise, U16(id) + document);
  int results = 0, answers = 0;
  for (; results < 20; ++answers) {
    ASSERT_EQ(client.Ask(Ping).classId, Acknowledgment);
    while (stranger.Receive(ResultStringFailure, 5).classId != 0) ++results;
  }
  // With 20 documents, this asks for about one answered ping to every second document at least.
  EXPECT_GE(answers, 10);
}

TEST(Misdeeds, NeverLeadADumpToAnotherPlace) {
  {
    ServerRig rig;
    TarnClient client;
    client.Send(DumpLog, Text("/tmp/../C:\\else\\where\\test_dump"));
    client.Ask(Ping);
    rig.OnCore([](ZCore& core) {
      CoreDumps dumps;
      for (const char* name : {"", "..", "a/", "a\nb", "a*"}) EXPECT_EQ(dumps.Begin(core, name), 132409) << name;
    });
  }
  // The rig has ended by now, so both files are complete. Only the last part of the path,
  // test_dump, may have been used.
  for (const char* name : {"/test_dump.core", "/test_dump.corelog"}) {
    EXPECT_TRUE(std::filesystem::remove(ZFileHandler::GetProgramDirectory() + name)) << name;
  }
}
