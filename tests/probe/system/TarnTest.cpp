/*
 * Runs the installed Tarn program as a process of its own and checks it from outside, through a
 * client connection, its printed output and its exit code. Probes are played either by the
 * simulator program, driven through a pipe, or by a service within the test. A run follows one
 * order: initialise a document, receive the granted handle, subscribe, arm, start, and afterwards
 * stop, disarm and disable. The handle from the grant goes into each command that concerns that
 * measurement.
 */
#include <sys/stat.h>

#include "foundation/Module.h"
#include "platform/Files.h"
#include "probe/system/Client.h"
#include "support/CameraNetwork.h"

void StartTestedModules() { StartModules({&foundationModule}); }

namespace {

using peers::U16;

int Count(const std::string& text, const std::string& part) {
  int count = 0;
  // The search resumes one character after each match, so overlapping matches count too: "aa" is
  // found twice in "aaa".
  for (std::size_t at = 0; (at = text.find(part, at)) != text.npos; ++at) ++count;
  return count;
}

// Poses go to both connectors, and to the client, who so sees that they do.
std::string AnalogDocument(const std::string& first, const std::string& second) {
  const auto output = [](const std::string& id, const std::string& device, const std::string& number) {
    return Tag("OutputChannel", "<Source ref=\"pose\"/>",
               "id=\"" + id + "\" device=\"" + device + "\" nr=\"" + number + "\"");
  };
  // The client's single channel takes the whole pose, whereas the analog driver gets two channels,
  // whose numbers the caller chooses.
  const std::string toClient = Tag("ChannelGroup", Tag("Channel", Tag("Number", "0") + Tag("DataType", "6D")));
  const std::string analog = Tag("ChannelGroup", AnalogChannel(first) + AnalogChannel(second)) + "<Critical/>";
  return WithClient(Document(
      Tag("Output", Device("Output", "analog", "Analog output driver for rimlog", analog) +
                        Device("Output", "client", "Tarn output driver", toClient)) +
      "<Control></Control>" + Tag("Feedback", Device("Feedback", "rl", "RL feedback driver")) +
      Tag("Engine",
          Tag("Path", "unbuffered") + Tag("InputChannelGroup", R"(<InputChannel id="pose" device="camera" nr="2"/>)") +
              Tag("OutputChannelGroup",
                  output("a", "analog", first) + output("b", "analog", second) + output("c", "client", "0")))));
}

}  // namespace

TEST(TarnWithProbe, IsFoundByTheSimulatorAndAnswersItsButtons) {
  const support::CameraNetwork network;
  TarnProgram tarn;
  Client client;
  const std::string description = client.Describe();
  for (const char* driver :
       {"Probe control driver", "Probe feedback driver", "RL feedback driver", "Analog output driver for rimlog",
        "Analog test output driver for rimlog", "<NumberOfAnalogChannels>0<"})
    EXPECT_TRUE(Contains(description, driver)) << driver;
  EXPECT_FALSE(Contains(description, "NumberOfAnalogConnectors")) << "as installed, there is no controller";
  // The connection is a temporary, closed at the end of this statement; everything below then has
  // to work in spite of it.
  ASSERT_TRUE(peers::Connection(50012).IsOpen()) << "a stranger, who goes at once";

  const support::TemporaryFolder folder;
  mkfifo((folder / "keys").c_str(), 0600);
  // Opened for both reading and writing, since on Linux this does not wait for the other end. It
  // also keeps a writer on the pipe, so the shell can open it for the simulator and the simulator
  // meets no end of file between keys.
  std::fstream keys(folder / "keys", std::ios::in | std::ios::out);
  Program simulator(Installed("bin/SimulatedProbeService") + " WPX-1 <" + folder / "keys");
  ASSERT_TRUE(simulator.Says("WPX-1 is connected.")) << tarn.GetOutput();
  ASSERT_TRUE(tarn.Says("0 cameras|1 Wand\n")) << tarn.GetOutput();
  EXPECT_TRUE(Contains(client.Describe(), "<Identity>WPX-1</Identity>"));

  const std::string document = WithClient(ProbeDocument());
  ASSERT_EQ(client.Initialise(document), document) << tarn.GetOutput();
  EXPECT_TRUE(simulator.Says(settingsInWords));
  // One flush hands over all three lines; their effects are then looked for in the simulator's
  // output and in the handle that the client is granted without having asked to arm or start.
  keys << "1 long\n3\n2" << std::endl;
  EXPECT_TRUE(simulator.Says(beepInWords));
  EXPECT_TRUE(simulator.Says("red\n"));
  const std::string handle = U16(client->Receive(peers::GrantMeasurementHandle).Number());
  EXPECT_TRUE(client.Do(peers::QueueStop, handle)) << "so it was measuring";
  EXPECT_TRUE(client.Do(peers::QueueDisarm, handle) && client.Do(peers::QueueDisable));
  EXPECT_TRUE(simulator.Says("coloured LED off"));

  // The simulator ends first, while Tarn still runs and can report that the probe is gone.
  EXPECT_EQ(simulator.End(), 0);
  EXPECT_TRUE(tarn.Says("Lost communication with Wand")) << tarn.GetOutput();
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}

TEST(TarnWithProbe, SendsASampleForEachPressAsTheExampleSays) {
  const support::CameraNetwork network;
  TarnProgram tarn;
  Client client;
  std::string document;
  // ReadFile answers zero or false on success, hence the inverted check.
  ASSERT_FALSE(platform::ReadFile(Installed("examples/Probe.xml"), document));
  ASSERT_EQ(client.Initialise(document), document) << tarn.GetOutput();
  const std::string handle = U16(client->Receive(peers::GrantMeasurementHandle).Number());
  // Subscribing comes before the start, so that no cycle can be sent while nobody listens.
  client->Ask(peers::SubscribeToOutputChannelGroup, handle + peers::I32(0) + U16(1));
  ASSERT_TRUE(client.Do(peers::QueueArm, handle) && client.Do(peers::QueueStart, handle));

  peers::ProbeService service("WPX-2001");
  ASSERT_TRUE(JoinSoon(service));
  for (int press = 0; press < 2; ++press) {
    service.SendButton(0, peers::ProbeService::ShortPressed);
    service.SendButton(0, peers::ProbeService::ShortReleased);
    // Reading after each press keeps the two samples apart: each press with its release must give
    // exactly one cycle.
    EXPECT_EQ(client->ReceiveCycles().cycles.size(), 1u);
  }
}

TEST(TarnWithProbe, TellsItsClientsOfAlarms) {
  const support::CameraNetwork network;
  TarnProgram tarn;
  Client client;
  client->Ask(peers::SubscribeToNotifications, U16(1) + peers::I32(1));
  peers::ProbeService service("WPX-1");
  ASSERT_TRUE(JoinSoon(service));
  service.SendAlarm("led current low", "<BrokenLed>7</BrokenLed>");
  // Other notifications may come first and are skipped until one contains the number 130805. An
  // empty body ends the test, which would otherwise loop for ever.
  for (std::string event; !Contains(event, peers::I32(130805));) {
    event = client->Receive(peers::EventNotification).body;
    ASSERT_FALSE(event.empty());
  }
}

TEST(TarnWithController, WritesItsSettingsAndSendsPosesToItsConnectors) {
  // Declared before the program, so it is destroyed after it and the files outlast the process
  // that uses them.
  const support::TemporaryFolder installation;
  std::filesystem::create_directory(installation / "bin");
  // Without options, copying a directory takes the files directly in it but no subdirectories.
  for (const char* part : {"bin/Tarn", "settings"}) std::filesystem::copy(Installed(part), installation / part);
  installation.Write("settings/Server.cfg", "Controller settings location=../settings/Controller.xml\n");
  Program tarn(OnDisplay(installation / "bin/Tarn"));
  Client client;
  EXPECT_EQ(Count(client.Describe(), "<NumberOfAnalogConnectors>5<"), 2);
  const std::string settings = installation.Read("settings/Controller.xml");
  EXPECT_TRUE(!settings.empty() && !Contains(settings, "RL-12000"));

  ASSERT_EQ(client.Initialise(AnalogDocument("3", "0")), AnalogDocument("3", "0")) << tarn.GetOutput();
  const std::string handle = U16(client->Receive(peers::GrantMeasurementHandle).Number());
  client->Ask(peers::SubscribeToOutputChannelGroup, handle + peers::I32(0) + U16(1));
  ASSERT_TRUE(client.Do(peers::QueueArm, handle) && client.Do(peers::QueueStart, handle));
  // Several blocks are awaited, so that poses are seen to keep coming and not just to begin.
  for (int block = 0; block < 3; ++block) ASSERT_FALSE(client->ReceiveCycles().cycles.empty()) << tarn.GetOutput();
  ASSERT_TRUE(client.Do(peers::QueueStop, handle) && client.Do(peers::QueueDisarm, handle) &&
              client.Do(peers::QueueDisable));

  // Both texts denote connector 2, in different spellings. The document must fail, and the mark
  // must enclose the second number exactly as it was written.
  EXPECT_EQ(Marked(client.Initialise(AnalogDocument("2", "02"), peers::ResultStringFailure), "offending"),
            "<Number>02</Number>");
  EXPECT_EQ(tarn.End(), 0) << tarn.GetOutput();
}
