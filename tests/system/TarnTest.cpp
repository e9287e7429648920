/*
 * Runs the installed Tarn as a process of its own and checks it from outside: by its output and
 * exit code, over its client interface, through /proc, and with mouse and keyboard on the shared
 * display. Most tests wait for the message that initialisation is complete before they go on, as
 * clients and clicks need a server that is ready. Measurement drives a run from connecting to
 * starting and then checks the cycles that arrive. Programs are killed when their objects go out
 * of scope, so a failed assertion leaves none behind.
 */
#include <dirent.h>
#include <signal.h>

#include <fstream>
#include <future>

#include "client/ClientProgram.h"
#include "net/sockets/SocketTCP.h"
#include "peers/TarnClient.h"
#include "support/Installation.h"
#include "support/Screen.h"

namespace {

const std::string& Document() {
  static const std::string document = [] {
    std::ifstream file(MEASUREMENT_DOCUMENT);
    return std::string(std::istreambuf_iterator<char>(file), {});
  }();
  return document;
}

// Measures with the server from the first cycle on.
class Measurement : public ClientProgram {
 public:
  // The steps build on each other: the document must be accepted before there is a run to hold,
  // and Follow comes before the start because AwaitCycles expects the cycles from 0 on.
  void Start() {
    ASSERT_EQ(tarn.ConnectToTarn(), 0) << GetErrorHandler().GetErrorString();
    ASSERT_EQ(ResultOf(tarn.QueueInitialise(Document(), this)), 0);
    ASSERT_EQ(tarn.CreateMeasurementHandle(run), 0);
    Follow();
    ASSERT_EQ(ResultOf(run.QueueInputArm(this)), 0);
    ASSERT_EQ(ResultOf(run.QueueInputStart(this)), 0);
  }
  void AwaitCycles(std::size_t count) {
    // `numbers` grows while polling. The check after it goes back to cycle 0 each time, so a later
    // call also covers what came between two calls.
    PollUntil([&] { return numbers.size() >= count; });
    ExpectEveryCycleSince(0);
  }
};

}  // namespace

TEST(Tarn, MeasuresForAClientAndEndsWhenItIsAskedTo) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Balloon: Initialisation complete.")) << tarn.GetOutput();
  {
    Measurement measurement;
    measurement.Start();
    measurement.AwaitCycles(30);
    EXPECT_EQ(measurement.ResultOf(measurement.run.QueueInputStop(&measurement)), 0);
    EXPECT_EQ(measurement.ResultOf(measurement.run.QueueInputDisarm(&measurement)), 0);
  }
  EXPECT_NE(tarn.GetOutput().find("Tooltip: Z-Network|0 controllers - 0 cameras\n"), std::string::npos);
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

TEST(Tarn, MeasureEndsAlsoWhenAnotherClientStartsTheRunAgainAndAgain) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  Program measure(Installed("bin/Measure"));
  ASSERT_TRUE(measure.Says("  (")) << measure.GetOutput();
  ClientProgram other;
  ASSERT_EQ(other.tarn.ConnectToTarn(), 0);
  ASSERT_EQ(other.tarn.JoinCurrentMeasurementRun(other.run), 0);
  // Serves as the condition of PollUntil, so it runs again and again: whenever the server is
  // Ready, it starts the run anew, until Measure has ended. The results are ignored, since Measure
  // works on the same run and a request may well be refused.
  const auto restart = [&] {
    if (other.tarn.GetServerState() == TarnState::Ready) {
      other.ResultOf(other.run.QueueInputArm(&other));
      other.ResultOf(other.run.QueueInputStart(&other));
    }
    return !measure.IsRunning();
  };
  ASSERT_EQ(kill(measure.GetId(), SIGINT), 0);
  other.PollUntil(restart);
  EXPECT_EQ(measure.GetExitCode(), 0) << measure.GetOutput();
}

// Its machine hangs, and hears only later what it was told.
TEST(Tarn, MeasureLeavesNothingBehindAlsoWhenTheServerDoesNotAnswer) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  Program measure(Installed("bin/Measure"));
  ASSERT_TRUE(measure.Says("  (")) << measure.GetOutput();
  // A stopped process keeps its connections open, so Measure meets silence rather than a lost
  // connection.
  ASSERT_EQ(kill(tarn.GetId(), SIGSTOP), 0);
  ASSERT_EQ(kill(measure.GetId(), SIGINT), 0);
  // Two waits of 10 s make 20 s, which fits into the 30 s that GetExitCode waits.
  EXPECT_EQ(measure.GetExitCode(), 0) << "it waits for two answers, 10 s each: " << measure.GetOutput();
  ASSERT_EQ(kill(tarn.GetId(), SIGCONT), 0);
  ClientProgram other;
  ASSERT_EQ(other.tarn.ConnectToTarn(), 0);
  // Once it goes on, the server works off what Measure had sent. Ready shows that the run was
  // ended and not left measuring.
  other.PollUntil([&] { return other.tarn.GetServerState() == TarnState::Ready; });
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

TEST(Tarn, EndsAtOnceWhereOneRuns) {
  TarnProgram first;
  ASSERT_TRUE(first.Says("Initialisation complete.")) << first.GetOutput();
  TarnProgram second;
  EXPECT_EQ(second.GetExitCode(), 0);
  EXPECT_EQ(second.GetOutput(), "Tarn already runs on this machine.\n") << "it has not made a core";
  EXPECT_EQ(first.End(), 0) << first.GetOutput();
}

TEST(Tarn, EndsWhenAClientShutsItDownAndLeavesItsPlaceAtOnce) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  Measurement client;
  client.Start();
  EXPECT_EQ(client.tarn.QueueShutdown(), 0);
  // This message is the sign to start the next server. The first may still be busy ending, which
  // is why its exit code is looked at last.
  ASSERT_TRUE(tarn.Says("A remote application has requested Tarn to shut down.")) << tarn.GetOutput();
  TarnProgram next;
  EXPECT_TRUE(next.Says("Initialisation complete.")) << next.GetOutput();
  EXPECT_EQ(tarn.GetExitCode(), 0) << tarn.GetOutput();
}

TEST(Tarn, WritesItsErrorCatalogueWithoutADisplay) {
  // Program puts the command line behind `env`, so `-u DISPLAY` is an option of env that removes
  // the variable, and only `-d` reaches Tarn.
  Program tarn("-u DISPLAY " + Installed("bin/Tarn") + " -d");
  EXPECT_EQ(tarn.GetExitCode(), 0) << tarn.GetOutput();
  EXPECT_GT(tarn.GetFolder().Read("TarnWinErrorCodes.lmx").size(), 100000U);
  EXPECT_NE(tarn.GetFolder().Read("ErrorMap.csv").find("\n1240100;0;TarnWinWorkerThread::Entry() Error "),
            std::string::npos);
}

namespace {

struct Usage {
  std::int64_t memory_kB = 0, threads = 0, files = 0;
};

Usage GetUsage(int process) {
  Usage usage;
  const std::string folder = "/proc/" + std::to_string(process);
  std::ifstream status(folder + "/status");
  // Reads the file word by word. From "VmRSS:   5120 kB" the name is taken first, then 5120 as the
  // number; "kB" is read as the next name and matches nothing.
  for (std::string name; status >> name;) {
    if (name == "VmRSS:") status >> usage.memory_kB;
    if (name == "Threads:") status >> usage.threads;
  }
  // The path of an entry is never empty, so each open file adds one.
  for (const auto& file : std::filesystem::directory_iterator(folder + "/fd")) usage.files += !file.path().empty();
  return usage;
}

}  // namespace

TEST(Tarn, AClientMissesNothingWhateverAnotherOneDoes) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  Measurement measurement;
  measurement.Start();
  std::atomic<bool> isOver = false;
  // Misbehaves in a thread of its own, while this one goes on receiving cycles.
  auto stranger = std::async(std::launch::async, peers::Misbehave, std::cref(isOver));
  measurement.AwaitCycles(80);
  // Must come before get(), which waits for the other thread to return.
  isOver = true;
  EXPECT_TRUE(stranger.get());
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

// One client measures all the time, others come and go.
TEST(Tarn, KeepsWhatItHasAndNoMore) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  Measurement measurement;
  measurement.Start();
  const auto serveFor = [&](std::int64_t duration_ms) {
    for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < duration_ms;) {
      // A new visitor for each pass, gone at its end. The wait for one more cycle shows that the
      // measuring client is still served meanwhile.
      peers::TarnClient visitor;
      ASSERT_EQ(visitor.Ask(peers::Ping).classId, peers::Acknowledgment);
      measurement.AwaitCycles(measurement.numbers.size() + 1);
    }
    measurement.AwaitCycles(measurement.numbers.size() + 3);  // by then it has noticed that the last one has gone
  };
  serveFor(20000);  // it settles
  // Measured only after the first 20 s, so that what the server sets up once doesn't count as
  // growth.
  const Usage before = GetUsage(tarn.GetId());
  serveFor(50000);
  const Usage after = GetUsage(tarn.GetId());
  EXPECT_EQ(after.threads, before.threads);
  EXPECT_EQ(after.files, before.files);
  // Memory may vary a little: from 60000 kB, 60499 still passes and 60500 fails. Threads and files
  // must match exactly.
  EXPECT_LT(after.memory_kB, before.memory_kB + 500);
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

namespace {

// A search with --sync waits until a window appears. The timeout turns a fruitless wait into an
// exit code other than 0, and the caller can try again.
int Press(const std::string& keys) { return Program(OnDisplay("timeout 2 xdotool " + keys)).GetExitCode(); }

// Beside the menu, the server has no window of its own on the screen. Its icon may still be on its way to the tray.
void OpenMenu() {
  const std::string attempt = "mousemove 10 10 click 3 search --sync --onlyvisible --maxdepth 1 --class tarn";
  // The assertion leaves only this function; the test that called it goes on.
  for (const ZStopwatch watch; Press(attempt) != 0;) ASSERT_LT(watch.GetElapsedMilliseconds(), 20000);
}

}  // namespace

TEST(Tarn, APersonEndsItFromTheTray) {
  Program tray(OnDisplay("trayer --edge top --align left --height 24"));
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  OpenMenu();
  EXPECT_EQ(Press("key Down Down Return"), 0);
  ASSERT_TRUE(tarn.Says("Are you sure?")) << tarn.GetOutput();
  // The question may still be on its way to the screen.
  for (const ZStopwatch watch; tarn.IsRunning() && watch.GetElapsedMilliseconds() < 20000;) {
    // The result is ignored, as a press may come too early. The loop repeats it until the server
    // has ended.
    Press("mousemove 640 512 key Return");
  }
  EXPECT_EQ(tarn.GetExitCode(), 0) << tarn.GetOutput();
}

TEST(Tarn, ADoubleClickOnItsIconOpensOnePlumb) {
  Program tray(OnDisplay("trayer --edge top --align left --height 24"));
  const support::Installation installation{"Tarn"};
  // Stands in for the real program and adds one empty line to `opened` at each start, so the
  // file's length counts the starts.
  installation.Write("bin/Plumb", "#!/bin/sh\necho >>" + installation / "opened\n");
  std::filesystem::permissions(installation / "bin/Plumb", std::filesystem::perms::owner_all);
  Program tarn(OnDisplay(installation / "bin/Tarn"));
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();

  constexpr std::int64_t longerThanADoubleClick_ms = 1000;
  for (const ZStopwatch watch; installation.Read("opened").empty();) {  // its icon may still be on its way to the tray
    ASSERT_LT(watch.GetElapsedMilliseconds(), 20000);
    Press("mousemove 10 10 click --repeat 2 --delay 50 1");
    // Without this pause, the clicks of one attempt could join with those of the next into another
    // double click.
    SleepMilliseconds(longerThanADoubleClick_ms);
  }
  // A single click must open nothing more: a second start would make the file "\n\n".
  Press("click 1");
  SleepMilliseconds(longerThanADoubleClick_ms);
  EXPECT_EQ(installation.Read("opened"), "\n");
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

TEST(Tarn, EndsWhileItsMenuIsOpen) {
  Program tray(OnDisplay("trayer --edge top --align left --height 24"));
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  OpenMenu();
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

TEST(Tarn, SaysWhichPortAnotherProgramUses) {
  ZSocketTCP other;
  // Taken before Tarn starts, in the same network, so that Tarn finds the port in use.
  ASSERT_EQ(other.OpenServerSocket(50505, 1), 0);
  TarnProgram tarn;
  EXPECT_TRUE(tarn.Says("Another program uses the port of the public TCP interface.")) << tarn.GetOutput();
  std::optional<support::Area> box;
  // The condition also keeps the area it found, for the check of the width.
  ASSERT_TRUE(support::Eventually([&] { return (box = support::FindWindow("Tarn - Error")).has_value(); }));
  EXPECT_LT(box->width, 800) << "all of the advice can be read on a small screen";
  EXPECT_EQ(tarn.End(), 1) << tarn.GetOutput();
}

TEST(Tarn, EndsInOrderWhenItsDisplayGoes) {
  TarnProgram tarn;
  ASSERT_TRUE(tarn.Says("Initialisation complete.")) << tarn.GetOutput();
  Measurement measurement;
  measurement.Start();
  // The display server is one for the whole process and isn't started again, so a test that ran
  // after this one in the same process would have no display.
  GetDisplayServer().End();
  EXPECT_EQ(tarn.GetExitCode(), 0) << tarn.GetOutput();
  // Says also works after the end, since it searches the output once more before it gives up on a
  // program that no longer runs.
  EXPECT_TRUE(tarn.Says("The display has gone.")) << tarn.GetOutput();
}
