/*
 * Sends files between two sockets on the loopback address and checks the code each step answers,
 * where 0 is success. Fetch runs the sending side in a second thread and the receiving side in its
 * own, so that neither waits for the other to be called. The tests share one port, and each works
 * in a temporary folder of its own.
 */
#include <future>

#include "Bytes.h"
#include "foundation/Stopwatch.h"
#include "ostra/wire/FTSocket.h"
#include "peers/Connection.h"
#include "support/TemporaryFolder.h"

using enum FileTransferCommand;

namespace {

constexpr std::uint16_t port = 50007;

// The device sends this many bytes of its file; the client has been told that `announced` come.
int Fetch(const std::string& source, std::uint32_t sent, const std::string& destination, std::uint32_t announced) {
  auto device = std::async(std::launch::async, [&] {
    ZOstraFTSocket server;
    // The || skips SendFile when the port can't be opened, and reduces either error code to true.
    return server.OpenServer(port) || server.SendFile(source, sent);
  });
  ZOstraFTSocket client;
  // A refused connection is closed and tried again for up to ten seconds, because the other thread
  // may not have reached OpenServer.
  for (const ZStopwatch watch; client.OpenClient("127.0.0.1", port) && watch.GetElapsedMilliseconds() < 10000;) {
    client.Close();
    SleepMilliseconds(1);  // it does not listen yet
  }
  const int failed = client.ReceiveFile(destination, announced);
  // This waits for the sender to end. It must succeed even when the receiver fails: sending 3000
  // bytes is no error on its side, though 5000 were announced.
  EXPECT_FALSE(device.get());
  return failed;
}

TEST(FileTransfer, AFileArrivesWholeOrNotAtAll) {
  const support::TemporaryFolder folder;
  std::string contents;
  for (int i = 0; contents.size() < 12'000'000; ++i) contents += std::to_string(i);  // more than the sockets hold
  const auto size = static_cast<std::uint32_t>(contents.size());
  const std::string source = folder.Write("source", contents), destination = folder.Write("destination", "old");

  EXPECT_EQ(Fetch(source, 3000, destination, 5000), 8609);
  EXPECT_EQ(folder.Read("destination"), "old");
  EXPECT_EQ(Fetch(source, size, destination, size), 0);
  EXPECT_TRUE(folder.Read("destination") == contents);
  EXPECT_EQ(Fetch(source, 10, folder / "missing/file", 10), 8610);
  // Only source and destination are there, so neither failed transfer left a partial file behind.
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder / ""), {}), 2);
  EXPECT_EQ(ZOstraFTSocket().SendFile(folder.Write("short", "123"), 4), 8614);
}

TEST(FileTransfer, EachSideChecksWhatItCanDo) {
  const support::TemporaryFolder folder;
  const std::string file = folder.Write("file", "12345"), absent = folder / "absent", lost = folder / "absent/file";
  // The codes expected from the client's check and the server's check of the same command and
  // path. "file" has no folder in front, which both sides refuse for Put, while the server accepts
  // it for LaunchTool.
  const struct {
    FileTransferCommand command;
    std::string path;
    int client, server;
  } cases[] = {{Put, "file", 8616, 8621}, {LaunchTool, "file", 8616, 0}, {None, file, 8617, 8622},
               {Put, file, 0, 0},         {Put, lost, 8618, 8624},       {Get, file, 0, 0},
               {Get, absent, 0, 8623},    {Get, lost, 8619, 8623},       {List, file, 8617, 8625}};
  for (const auto& [command, path, client, server] : cases) {
    std::uint32_t size = 0;
    EXPECT_EQ(ZOstraFTSocket().ClientFileTransferPossible(command, path, &size), client) << path;
    EXPECT_EQ(ZOstraFTSocket().ServerFileTransferPossible(command, path, &size), server) << path;
    // Both checks write to the same size, so 5 may come from either side; it stays 0 where the
    // client refuses or the path is another one.
    EXPECT_EQ(size, path == file && client == 0 ? 5U : 0U) << path;
  }

  // Held by pointer so that the socket can be destroyed before the end of the test: its listing
  // has to last through Fetch and vanish with it.
  auto device = std::make_unique<ZOstraFTSocket>();
  std::uint32_t size = 0;
  ASSERT_EQ(device->ServerFileTransferPossible(List, folder / "", &size), 0);
  const std::string listing = device->GetListingPath();
  ASSERT_EQ(Fetch(listing, size, absent, size), 0);
  EXPECT_EQ(folder.Read("absent"), "file\n");
  device.reset();
  EXPECT_FALSE(std::filesystem::exists(listing));
}

TEST(FileTransfer, OnlyTheOlderProgramsRefuseASocketThatIsNotOpen) {
  ZOstraFTSocket socket;
  std::size_t count = 0;
  EXPECT_EQ(socket.Close(), 0);
  ZOstraFTSocket::refusesMisuse = true;
  EXPECT_EQ(socket.Close(), 8604);
  EXPECT_EQ(socket.Send({}, count), 8607);
  // The flag is static and would otherwise change the sockets of later tests.
  ZOstraFTSocket::refusesMisuse = false;
}

TEST(FileTransfer, AnUnknownCommandIsNone) {
  ZMessageFileTransfer request;
  // An unknown command doesn't make decoding fail; the request arrives with None and with its
  // paths intact.
  ASSERT_EQ(Decode(request, peers::I32(7) + peers::Text("here") + peers::Text("there") + peers::I32(5)), 0);
  EXPECT_EQ(request.order.command, None);
  EXPECT_EQ(request.order.remotePath, "there");
}

}  // namespace
