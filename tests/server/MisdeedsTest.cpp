#include <filesystem>

#include "foundation/FileHandler.h"
#include "server/ServerRig.h"

using namespace peers;

namespace {

// All that a client can do wrong, again and again.
void Misbehave(std::atomic<bool>& isOver) {
  while (!isOver) {
    TarnClient client;
    if (!client.IsAdmitted()) continue;
    client.Send(Acknowledgment);  // not for a server
    client.Send(10);              // no message
    client.Send(QueueInitialise, U16(1) + Text("no document"));
    client.Send(QueueInitialise, U16(2) + Text(Compress("<Initialisation")));
    client.Send(QueueRemoteUpdate, Text("<Other/>") + U16(3));
    client.Send(DumpLog, Text("../../settings/.."));
    client.Send(DumpLog, Text({"program\0", 8}));
    client.Send(SubscribeToNotifications, U16(0xFFFF) + I32(1));
    EXPECT_EQ(client.Ask(Ping).classId, Acknowledgment);  // it is served nevertheless
    client.GetDataConnection().Send("something");         // nobody reads this
    client.GetCommandConnection().Send(U16(60000) + std::string(100, 'x'));
    SendDatagram(10002, "x");
  }
}

}  // namespace

TEST(Misdeeds, CostNobodyElseAnything) {
  ServerRig rig;
  std::array<TarnClient, 3> clients;
  const unsigned handle = Initialise(clients[0], MeasurementDocument("", 60));
  for (TarnClient& client : clients) Subscribe(client, handle);
  // One more subscribes, and never reads.
  TarnClient lazy({.identity = "3.1", .description = ClientDescription(), .receiveBuffer = 1});
  Subscribe(lazy, handle);
  Command(clients[0], {QueueArm, QueueStart}, handle);

  std::atomic<bool> isOver = false;
  std::thread stranger(Misbehave, std::ref(isOver));
  std::array<double, 3> next{};
  for (double last = 100; last <= 3000; last += 100) {
    for (std::size_t i = 0; i < clients.size(); ++i) ExpectEveryCycle(clients[i], next[i], last);
  }
  isOver = true;
  stranger.join();
  EXPECT_EQ(rig.GetStateName(), "MEASURING");
  EXPECT_TRUE(lazy.GetDataConnection().IsClosed());
}

TEST(Misdeeds, NeverLeadADumpToAnotherPlace) {
  {
    ServerRig rig;
    TarnClient client;
    client.Send(DumpLog, Text("/tmp/../C:\\else\\where\\test_dump"));
    client.Ask(Ping);
  }
  for (const char* name : {"/test_dump.core", "/test_dump.corelog"}) {
    EXPECT_TRUE(std::filesystem::remove(ZFileHandler::GetProgramDirectory() + name)) << name;
  }
}
