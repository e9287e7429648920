/*
 * Runs a session against the installed server program, once through a whole measurement and a
 * restart, and once through log dumps and a shutdown. In the first test a second client drives the
 * server, while the session merely watches and must log each change of state. In the second the
 * session itself makes the requests through its worker. Since the log is never cleared, repeated
 * lines are awaited by their total count.
 */
#include <fstream>

#include "Watcher.h"
#include "client/ClientProgram.h"
#include "foundation/files/Programs.h"
#include "support/Program.h"

using namespace plumb;
using Lines = std::vector<std::string>;
namespace fs = std::filesystem;

namespace {

const std::string idle = "Tarn has gone from Unknown to Idle";

// Takes the bytes as they are, line ends included. A file that cannot be opened gives an empty
// string.
std::string ReadDocument(const char* path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

// The server writes dumps beside its program, where no other test should find them.
struct OwnInstallation : support::TemporaryFolder {
  OwnInstallation() {
    fs::create_directory(*this / "bin");
    // The program itself is a copy, so that its own folder is the temporary one. The folders it
    // needs are links, at the same place relative to the program as in the installation.
    fs::copy_file(Installed("bin/Tarn"), *this / "bin/Tarn");
    for (const char* folder : {"settings", "language"}) fs::create_directory_symlink(Installed(folder), *this / folder);
  }
};

}  // namespace

TEST(RealTarn, IsFollowedThroughItsStatesAndFoundAgainAfterARestart) {
  // Optional, so that the server can be ended and started again while the session lives on.
  std::optional<TarnProgram> tarn(std::in_place);
  RunningSession plumb;
  // The client must not begin earlier, or the session could miss the idle state and log other
  // changes than those listed below.
  ASSERT_TRUE(plumb.Hears(idle)) << tarn->GetOutput();
  {
    // Lives in a block of its own, so that it is gone before the server is ended.
    ClientProgram client;
    ASSERT_EQ(client.tarn.ConnectToTarn(), 0);
    ASSERT_EQ(client.ResultOf(client.tarn.QueueInitialise(ReadDocument(MEASUREMENT_DOCUMENT), &client)), 0);
    ASSERT_EQ(client.tarn.CreateMeasurementHandle(client.run), 0);
    ASSERT_EQ(client.ResultOf(client.run.QueueInputArm(&client)), 0);
    ASSERT_EQ(client.ResultOf(client.run.QueueInputStart(&client)), 0);
    EXPECT_TRUE(plumb.Hears(MeasurementCode::RecordsBuilt));
    // Awaited before the lines are copied, because it is the last one in the list expected below.
    EXPECT_TRUE(plumb.Hears("Tarn has gone from Armed to Measuring"));
    Lines lines = plumb.GetLines();
    std::erase_if(lines, [](const std::string& line) { return line.starts_with(' '); });  // what the drivers report
    EXPECT_EQ(lines, (Lines{"Looking for Tarn", "Connected to Tarn on 127.0.0.1", idle,
                            "Tarn has gone from Idle to Initialised", "Tarn has gone from Initialised to Ready",
                            "Tarn has gone from Ready to Armed", "Tarn has gone from Armed to Measuring"}));
    EXPECT_TRUE(Eventually([&] { return plumb.tree.GetCopy()->GetApplicationText().starts_with("Tarn"); }));

    ZDeviceChangeReport report;
    // The description goes through the reader of the session too, which shows that it can take
    // what the real server writes.
    ASSERT_EQ(client.ResultOf(client.tarn.QueueDescribe(&client)), 0) << GetErrorHandler().GetErrorString();
    EXPECT_EQ(ZDescriptionXMLReader().HandleDescriptionDocument(client.document, report), 0) << client.document;

    client.tarn.ForgetMeasurementHandle();
    EXPECT_EQ(client.tarn.JoinCurrentMeasurementRun(client.run), 0);
    EXPECT_TRUE(client.run.IsValid()) << "the server grants a handle again to a client that holds it";
  }
  EXPECT_EQ(tarn->End(), 0);
  ASSERT_TRUE(plumb.Hears("Disconnected from Tarn"));
  tarn.emplace();
  // The line of the first connection still counts, hence two.
  EXPECT_TRUE(plumb.Hears(idle, 2)) << tarn->GetOutput();
}

TEST(RealTarn, DumpsItsLogUnderANewNumberEachTimeAndShutsDown) {
  const OwnInstallation installation;
  // A dump with number 07 lies there already, so the next ones are expected as 08 and 09 and must
  // not start again at the beginning.
  std::ofstream(ResolveProgramPath("./plumb_dump07.core")).close();
  Program tarn(OnDisplay(installation / "bin/Tarn"));
  RunningSession plumb;
  int connections = 1;
  for (const std::string dump : {"bin/plumb_dump08", "bin/plumb_dump09"}) {
    // After each dump the idle line is awaited once more: for the first time before dump 08, the
    // second before 09 and the third before the shutdown. A request made earlier could meet a
    // session that is not connected.
    ASSERT_TRUE(plumb.Hears(idle, connections++)) << tarn.GetOutput();
    plumb.worker->RequestTarnLogDump();
    EXPECT_TRUE(Eventually([&] { return fs::exists(installation / (dump + ".corelog")); })) << dump << tarn.GetOutput();
  }
  ASSERT_TRUE(plumb.Hears(idle, connections));
  plumb.worker->ShutDownTarn();
  EXPECT_TRUE(tarn.Says("A remote application has requested Tarn to shut down.")) << tarn.GetOutput();
}
