/*
 * Tests the driver proxy against a simulated driver that speaks the real messages over sockets.
 * Most tests start registered through ProxyTest, call the proxy or let the driver send something,
 * and then look at the returned code, the chain of error codes, the requests the driver received
 * or the tree of nodes that the observer keeps up to date. Messages are taken in only while the
 * proxy is being called, so a test that sends a report follows it with a call such as GetLastError
 * or AwaitFailure before it looks at the result.
 */
#include "legacy/Module.h"
#include "legacy/Rig.h"
#include "peers/DatagramPort.h"
#include "peers/legacy/DriverTexts.h"
#include "support/TemporaryFolder.h"

void StartTestedModules() { legacy::StartOlderProgram(legacy::module); }

namespace legacy {
namespace {

using peers::Frame, peers::I32, peers::U16;

TEST_F(ProxyTest, ARegistrationBringsTheDevicesTheirStatesAndTheirSettings) {
  EXPECT_EQ(m_proxy.GetServerId(), 1);
  EXPECT_EQ(m_root.GetState(), LookingForDevices);
  EXPECT_EQ(Controller().GetName(), "Controller-SIM01");
  EXPECT_EQ(Controller().GetCameras().At(0)->GetDeviceState(), OstraState::Idle);
  EXPECT_EQ(Controller().GetPort(3).GetNumberOfMarkers(), 4);
  EXPECT_EQ(m_proxy.GetCameraState(0, 1), OstraState::Undefined);
  // The request may still be under way when registration returns, so its arrival is awaited.
  ASSERT_TRUE(Eventually([&] { return !m_driver->GetRequests(284).empty(); }));
  EXPECT_EQ(m_driver->GetRequests(284)[0].inReplyTo, 3u);  // the list of devices came second
}

TEST_F(ProxyTest, EachCommandSendsItsRequestWithTheServerId) {
  Initialise(CycleSettingsWith({0, 0, 0, 4, 0}));
  const FileTransferOrder tool{FileTransferCommand::LaunchTool};
  const std::string toolBody = I32(4) + U16(0) + U16(0) + I32(0);
  const struct {
    unsigned classId;
    std::function<int()> command;
    // The server id, 1 here, is the whole body of a plain command. Commands with arguments list
    // their own body below.
    std::string body = U16(1);
  } cases[] = {{273, [&] { return m_proxy.StartMeasuring(); }},
               {275, [&] { return m_proxy.StartStream(); }},
               {276, [&] { return m_proxy.StopStream(); }},
               {274, [&] { return m_proxy.StopMeasuring(); }},
               {278, [&] { return m_proxy.Resume(); }},
               {285, [&] { return m_proxy.RunUnitTests(); }},
               {1290, [&] { return m_proxy.GetLastError(); }},
               {277, [&] { return m_proxy.ShutDown(7); }, U16(7) + U16(1)},
               {282, [&] { return m_proxy.FileTransferController(0, tool); }, U16(1) + U16(0) + toolBody},
               {283, [&] { return m_proxy.FileTransferCamera(0, 0, tool); }, U16(1) + U16(0) + U16(0) + toolBody}};
  // All commands run on one proxy in the order of the table, so each stop comes after its start
  // and every command has to succeed in the state left by those before it.
  for (const auto& [classId, command, body] : cases) {
    ASSERT_EQ(command(), 0) << classId << " " << Codes();
    EXPECT_EQ(m_driver->GetRequests(classId).at(0).body, body) << classId;
  }
  // This request was sent by Initialise at the beginning. The 2000 is the period that
  // CycleSettingsWith sets.
  EXPECT_EQ(m_driver->GetRequests(271).at(0).body, U16(1) + peers::SettingsBody({.period_us = 2000}));
}

TEST_F(ProxyTest, AStreamReachesTheTreeAndEveryThirteenthCycleIsAcknowledged) {
  Initialise(CycleSettingsWith({1, 0, 0, 2, 0}));
  ASSERT_EQ(m_proxy.StartMeasuring() + m_proxy.StartStream(), 0);
  // The simulated driver numbers the markers through all ports. Port 0 has marker 0 and port 3 has
  // markers 1 and 2, so the second one of port 3 stands at x = 2.
  const ZOstraMarkerData& last = *Controller().GetPort(3).GetMarker(1);
  while (m_driver->CountSentCycles() < 300) ASSERT_EQ(m_proxy.NextCycle(), 0) << Codes();  // three windows
  ASSERT_EQ(m_proxy.StopStream(), 0) << Codes();

  EXPECT_FALSE(m_proxy.IsCycleWaiting());
  // Its y is the number of the cycle, so this shows that the tree holds the same cycle as the
  // proxy's record and not an older one.
  EXPECT_EQ(last.GetPosition(),
            (ZOstraMarkerData::Position{2, 1.0 * m_proxy.GetCycleRecord(0)->GetCycleNumber(), -2000}));
  EXPECT_EQ(Controller().GetCameras().At(0)->GetMarkerRecords().at(2)[1].GetMaxIntensity(), 2000);
  ASSERT_EQ(m_proxy.StopMeasuring(), 0);
  // The division drops the remainder: 300 cycles sent would make 23 requests, with one cycle not
  // yet acknowledged.
  EXPECT_EQ(std::ssize(m_driver->GetRequests(280)), m_driver->CountSentCycles() / 13);
  for (const peers::DriverRequest& request : m_driver->GetRequests(280)) EXPECT_EQ(request.body, U16(13) + U16(1));
}

TEST_F(ProxyTest, TheWindowFollowsThePeriod) {
  ZOstraCycleSettings settings = CycleSettingsWith({0, 0, 0, 1, 0});
  // A period of 1000 gives a window of 200, while the long period and 0 both give 100. A period of
  // 1 is held at 65535, the largest number that 16 bits can carry.
  for (const auto& [period_us, window] : {std::pair(1000, 200), {66666, 100}, {0, 100}, {1, 65535}}) {
    settings.cyclePeriod = period_us;
    Initialise(settings);
    EXPECT_EQ(m_proxy.GetAcknowledgeWindow(), window);
  }
}

TEST_F(ProxyTest, WithoutAStreamEachCycleIsAskedForWithAllItsRecords) {
  Initialise(CycleSettingsWith({0, 0, 0, 2, 0}, 32 | 8 | 4 | 1));
  ASSERT_EQ(m_proxy.NextCycle(), 0) << Codes();
  // Exactly one request 279 shows that the cycle was asked for and did not come from a stream.
  EXPECT_EQ(m_driver->GetRequests(279).size(), 1u);
  EXPECT_EQ(dynamic_cast<const ZCycle6D&>(*m_proxy.GetCycleRecord(0)).pose(2, 3), -2000);
  EXPECT_EQ(m_proxy.GetPixelCycle(0, 0)->GetExposure(1).sensors[2].pixels.at(1), 2000);
  EXPECT_NE(m_proxy.GetCameraTemperature(0, 0), nullptr);
  // Only one controller is registered, so position 1 has no record.
  EXPECT_EQ(m_proxy.GetCycleRecord(1), nullptr);
}

TEST_F(ProxyTest, WhatIsNotSetUpIsRefusedWithItsOwnCode) {
  const ZOstraCameraSettings camera;
  const ZOstraCycleSettings none, some = CycleSettingsWith({0, 0, 0, 1, 0});
  std::uint32_t count = 0;
  // This proxy has never been registered, unlike m_proxy in the lines that follow.
  EXPECT_EQ(ZOstraDriverProxy("").ReactToAllPendingEvents(), 35342);
  EXPECT_EQ(m_proxy.Initialise(), 35335);
  EXPECT_EQ(m_proxy.InitialiseDriver(&some, nullptr), 35341);
  EXPECT_EQ(m_proxy.InitialiseDriver(&none, &camera), 35340);
  EXPECT_EQ(m_proxy.GetNumberOfBufferedCycles(count), 35345);
  EXPECT_EQ(m_proxy.NextCycleAll(), 35323);
  EXPECT_EQ(m_proxy.FileTransferCamera(3, 0, {}), 35326);
  // From here on the driver has no controllers. The call below makes the proxy take in the new
  // list before the settings are tried again.
  m_driver->ListControllers({});
  ASSERT_EQ(m_proxy.GetLastError(), 0);
  EXPECT_EQ(m_proxy.InitialiseDriver(&some, &camera), 35348);
  // None of the refused settings may have reached the driver, so the refusals come before anything
  // is sent.
  EXPECT_TRUE(m_driver->GetRequests(271).empty());
}

TEST_F(ProxyTest, TheDriversReportBecomesTheErrorTree) {
  // The report alternates codes and texts, separated by the byte A7. The literal is cut after each
  // \xA7 because a hexadecimal escape runs on over following hex digits and would swallow the f of
  // "first" or the 12.
  m_driver->Fail(
      "7\xA7"
      "first\xA7"
      "12\xA7"
      "second");
  EXPECT_EQ(AwaitFailure(), "35303:17000:17004:35301:29100:12:7");
  // The same report now arrives below the codes of another call: the outer codes differ, while the
  // tail 35301:29100:12:7 stays. The first pair of the report, 7 with "first", is the root and
  // stands last.
  EXPECT_EQ(m_proxy.GetLastError(), 35346);
  EXPECT_EQ(Codes(), "35346:129000:35312:17001:35301:29100:12:7");
  EXPECT_EQ(GetErrorHandler().GetRootErrorText(), "first");
}

TEST_F(ProxyTest, AReportThatMakesNoSenseFailsAndChangesNothing) {
  std::string nine = U16(9);
  for (int i = 0; i < 9; ++i) nine += U16(7) + U16(7);
  // The bodies break different rules: a count of 65535 with nothing behind it runs out of data,
  // U16(16) is far too short for settings, and 273 is a request that the proxy itself sends and
  // does not expect to receive.
  const struct {
    unsigned classId;
    std::string body;
    int root;
  } cases[] = {{297, U16(2) + U16(7) + U16(3) + U16(0) + U16(3), 29700},
               {297, U16(1) + U16(7) + U16(12), 29700},
               {297, nine, 29700},
               {297, U16(65535), 2107},
               {290, peers::SettingsBody({.markers = {0, 0, 0, 2700, 1}}), 29003},
               {290, U16(16), 29003},
               {273, U16(1), 15006}};
  for (const auto& [classId, body, root] : cases) {
    m_driver->Report(classId, body);
    EXPECT_TRUE(AwaitFailure().ends_with(":" + std::to_string(root))) << Codes();
    // Idle and 4 markers are what registration brought. A report must be checked as a whole before
    // any of it is applied, or these would change.
    EXPECT_EQ(m_proxy.GetControllerState(0), OstraState::Idle);
    EXPECT_EQ(m_root.GetNumberOfMarkers(), 4);
  }
}

// One element of positions: the cycle number, the count of markers and three doubles of 8 bytes
// for each marker. With one marker that is 2 + 2 + 24 = 28 bytes, with two 52.
std::string Positions(unsigned number, unsigned markers) {
  return U16(number) + U16(markers) + std::string(24 * markers, 1);
}
std::string CycleOf(char invalid, unsigned markers) {
  return Frame(295, invalid + U16(1) + U16(16) + U16(1) + Positions(5, markers));
}

TEST_F(ProxyTest, ACycleWithWrongCountsFailsAndAnInvalidOneBlocksUntilResume) {
  Initialise(CycleSettingsWith({0, 0, 0, 2, 0}, 16));
  ASSERT_EQ(m_proxy.StartStream(), 0);  // nothing is measured: all cycles are this test's
  // The settings promise two markers for one controller. The frames bring three markers, nine
  // controllers, and a count of 60000 markers with no data behind it.
  for (const std::string& frame : {CycleOf(0, 3), Frame(295, '\0' + U16(9) + U16(16) + std::string(100, 0)),
                                   Frame(295, '\0' + U16(1) + U16(16) + U16(1) + U16(5) + U16(60000))}) {
    m_driver->SendData(frame);
    ASSERT_TRUE(Eventually([&] { return m_proxy.NextCycle() != 0; }));
    EXPECT_EQ(Codes(), "35313:35322:35314:2105:29503");
  }

  // The counts are right this time and only the invalid flag is set. That ends the stream, and
  // NextCycle keeps failing until Resume clears the state.
  m_driver->SendData(CycleOf(1, 2));
  ASSERT_TRUE(Eventually([&] { return m_proxy.NextCycle() != 0; }));
  EXPECT_FALSE(m_proxy.IsStreaming());
  EXPECT_EQ(m_proxy.NextCycle(), 35313);
  EXPECT_EQ(Codes(), "35313:35315");
  ASSERT_EQ(m_proxy.Resume(), 0);
  EXPECT_FALSE(m_proxy.IsCycleInvalid());
}

// The older driver leaves out a controller that it has lost. Its last positions are not those of now.
TEST(CycleData, AControllerThatIsNotNamedHasMeasuredNothing) {
  const ZOstraCycleSettings settings = CycleSettingsWith({0, 0, 0, 2, 0}, 16);
  std::vector<OstraCycle> cycles;
  for (int controller = 0; controller < 2; ++controller) cycles.emplace_back(settings, true);
  ZMessageDriver2DriverProxy_CycleData message;
  message.Prepare(cycles, 2);
  // The third round names both again: a controller that was missing for one cycle must become
  // valid as soon as it is back.
  for (const unsigned named : {2, 1, 2}) {
    std::string body = '\0' + U16(named) + U16(16);
    for (unsigned i = 0; i < named; ++i) body += U16(1);
    for (unsigned i = 0; i < named; ++i) body += Positions(5, 2);
    // The reader only looks into body, which therefore has to live until Decode is done.
    ByteReader reader(std::as_bytes(std::span(body)));
    ASSERT_EQ(message.Decode(reader), 0);
    EXPECT_TRUE(cycles[0].GetCycleData()->IsValid());
    EXPECT_EQ(cycles[1].GetCycleData()->IsValid(), named == 2);
  }
}

TEST_F(ProxyTest, TheLastCycleOfAStreamMayComeAfterTheNewsOfIt) {
  ZOstraCycleSettings settings = CycleSettingsWith({0, 0, 0, 2, 0}, 16);
  settings.dataExchangeMode.Set(ExchangeMode::StreamLatest);  // whose cycles are not waited for
  Initialise(settings);
  ASSERT_EQ(m_proxy.StartStream(), 0);
  // Announces cycle 5 before its data exist. The thread below sends them 50 ms later, and
  // GetLastError must wait for them instead of failing.
  m_driver->Report(296, U16(5));
  const std::jthread slowLine([this] {
    SleepMilliseconds(50);
    m_driver->SendData(CycleOf(0, 2));
  });
  EXPECT_EQ(m_proxy.GetLastError(), 0) << Codes();
  EXPECT_EQ(m_proxy.GetCycleRecord(0)->GetCycleNumber(), 5);
}

TEST_F(ProxyTest, NewsOfACycleThatHasPassedIsAFailureAndHoldsUpNothingForLong) {
  Initialise(CycleSettingsWith({0, 0, 0, 1, 0}));
  ASSERT_EQ(m_proxy.StartMeasuring() + m_proxy.StartStream(), 0);
  for (int i = 0; i < 1000; ++i) m_driver->Report(296, U16(65535));  // most are read while the first is obeyed
  const std::string codes = AwaitFailure();
  // Cutting at the last 29600 leaves exactly this prefix only if the code occurs once. Had the
  // failures piled up in one tree, an earlier 29600 would remain in it.
  EXPECT_EQ(codes.substr(0, codes.rfind("29600")), "35303:17000:17004:35301:") << codes;  // once
  EXPECT_EQ(m_proxy.NextCycle(), 0) << Codes();
}

TEST_F(ProxyTest, ValuesGoToTheControllerWithTheirSerialNumberWhereverTheDriverListsIt) {
  // The driver now lists serial number 2 first, while the tree keeps number 1 at position 0.
  // Values must be matched by serial number and not by position.
  m_driver->ListControllers({2, 1});
  ASSERT_EQ(m_proxy.GetLastError(), 0);
  Initialise(CycleSettingsWith({0, 0, 0, 1, 0}));
  ASSERT_EQ(m_proxy.NextCycle(), 0) << Codes();
  ASSERT_EQ(Controller(0).GetName(), "Controller-SIM01");
  EXPECT_EQ(Controller(0).GetPort(3).GetMarker(0)->GetPosition()[0], 1000);  // the second of the list
  EXPECT_EQ(Controller(1).GetPort(3).GetMarker(0)->GetPosition()[0], 0);

  m_driver->Report(297, U16(2) + U16(9) + U16(9) + U16(6) + U16(6));
  ASSERT_EQ(m_proxy.GetLastError(), 0);
  EXPECT_EQ(Controller(1).GetDeviceState(), OstraState::Error);

  // Number 1 is gone, so its node leaves the tree and number 2 moves up to position 0.
  m_driver->ListControllers({2});
  ASSERT_EQ(m_proxy.GetLastError(), 0);
  EXPECT_EQ(m_root.GetNumberOfControllers(), 1);
  EXPECT_EQ(Controller().GetName(), "Controller-SIM02");
}

TEST_F(ProxyTest, SettingsAreIgnoredWhileTheNetworkIsIdle) {
  // The settings name 3 + 4 = 7 markers. Idle has to come first, while the tree still holds the 4
  // of the registration; in Ready the same report is taken over.
  for (const auto& [state, markers] : {std::pair(Idle, 4), {Ready, 7}}) {
    m_root.SetState(state);
    m_driver->Report(290, peers::SettingsBody({.markers = {0, 0, 0, 3, 4}}));
    ASSERT_EQ(m_proxy.GetLastError(), 0);
    EXPECT_EQ(m_root.GetNumberOfMarkers(), markers);
  }
}

TEST_F(ProxyTest, ADriverThatHasListedSpareCamerasCanBeReachedAgain) {
  m_driver->Report(292, peers::DevicesBody({1}, 3));
  ASSERT_EQ(m_proxy.StartStream(), 0);
  ASSERT_EQ(m_proxy.GetSystemInfo().cameras.size(), 3u);
  // Replaces the driver with a new one, which cuts the connection under a running stream. The loss
  // has to be noticed before the proxy registers anew, and the new registration must not keep the
  // old streaming state.
  m_driver.emplace();
  EXPECT_NE(AwaitFailure(), "none");
  Register();
  EXPECT_FALSE(m_proxy.IsStreaming());
}

// Starts each test with two controllers, one marker, buffered cycles and the download enabled.
// Tests only have to send blocks and call Download.
class BufferedTest : public ProxyTest {
 protected:
  void SetUp() override {
    Register();
    m_driver->ListControllers({1, 2});
    ASSERT_EQ(m_proxy.GetLastError(), 0);
    ZOstraCycleSettings settings = CycleSettingsWith({0, 0, 0, 1, 0}, 16);
    settings.dataExchangeMode.Set(ExchangeMode::BufferedLinear);
    Initialise(settings);
    // Until the download is enabled, asking for a buffered cycle is refused.
    EXPECT_EQ(m_proxy.NextCycleOne(), 35351);
    ASSERT_EQ(m_proxy.EnableBufferedCyclesDownload(), 0);
  }

  // The header tells the number of elements and the size of one. The number is worked out from the
  // bytes given, so a test can send a size that does not suit the settings; 28 is an element with
  // one marker.
  static std::string Block(char controller, char isLast, const std::string& elements, int size = 28) {
    return Frame(300, I32(static_cast<int>(elements.size()) / size) + I32(size) + controller + isLast + elements);
  }

  // Of both controllers, until it fails.
  std::vector<int> Download() {
    std::vector<int> numbers;
    // Each successful NextCycle yields one cycle of both controllers, so their numbers alternate
    // in the result.
    while (!m_proxy.NextCycle()) {
      for (const int controller : {0, 1}) numbers.push_back(m_proxy.GetCycleRecord(controller)->GetCycleNumber());
    }
    return numbers;
  }
};

TEST_F(BufferedTest, BlocksComeInAnyOrderAndTheLastOneEndsTheDownload) {
  m_driver->Report(299, I32(3));
  std::uint32_t count = 0;
  ASSERT_EQ(m_proxy.GetNumberOfBufferedCycles(count), 0);
  EXPECT_EQ(count, 3u);

  // The blocks of controller 1 come before those of controller 0, and its last one comes at the
  // very end. The cycles are still paired by their place in each controller's sequence: 1 with 11,
  // 2 with 12, 3 with 13.
  m_driver->SendData(Block(1, 0, Positions(11, 1) + Positions(12, 1)) + Block(0, 0, Positions(1, 1) + Positions(2, 1)) +
                     Block(0, 1, Positions(3, 1)) + Block(1, 1, Positions(13, 1)));
  EXPECT_EQ(Download(), (std::vector{1, 11, 2, 12, 3, 13}));
  EXPECT_EQ(Codes(), "35313:35321:35805");
  EXPECT_TRUE(Download().empty());
  EXPECT_EQ(m_driver->GetRequests(287).size(), 2u);
  EXPECT_EQ(ZDriverObserverBufferedCycleData().SelfTest(), 0);
}

TEST_F(BufferedTest, AnElementOfZerosEndsItToo) {
  // The second element has the cycle number 0 and no markers. The cycle before it is still
  // delivered.
  const std::string elements = Positions(1, 1) + std::string(28, 0);
  m_driver->SendData(Block(0, 1, elements) + Block(1, 1, elements));
  EXPECT_EQ(Download(), (std::vector{1, 1}));
  EXPECT_EQ(Codes(), "35313:35321:35803:12807");
}

TEST_F(BufferedTest, ABlockThatDoesNotFitIsRefused) {
  // A cycle where a block is due, controllers 8 and 5 where there are only two, and element sizes
  // other than 28. In the last case 2^30 elements of 28 bytes are 7 * 2^32, which becomes 0 in 32
  // bits and would seem to fit the empty block.
  const std::pair<std::string, int> cases[] = {{CycleOf(0, 1), 35802},
                                               {Block(8, 0, Positions(1, 1)), 2107},
                                               {Block(5, 0, Positions(1, 1)), 2107},
                                               {Block(0, 0, Positions(1, 2), 52), 2107},
                                               {Block(0, 0, std::string(65500, 1), 100), 2107},
                                               {Frame(300, I32(1 << 30) + I32(28) + U16(0)), 2107}};
  for (const auto& [frame, root] : cases) {
    m_driver->SendData(frame);
    EXPECT_TRUE(Download().empty());
    EXPECT_EQ(GetErrorHandler().GetRootError(), root);
  }
}

TEST_F(ProxyTest, AFileGoesStraightToTheController) {
  const support::TemporaryFolder folder;
  FileTransferOrder order{FileTransferCommand::Put, folder.Write("image", std::string(5000, 'x')), "/flash/image"};
  // Also fills in the size of the file, which belongs to the order, so this comes before the
  // transfer.
  ASSERT_EQ(m_proxy.FileTransferPossible(order.command, order.localPath, &order.fileSize_bytes), 0);
  ZSocketTCP device;
  // The test plays the controller here and must be listening before the transfer starts.
  ASSERT_EQ(device.OpenServerSocket(50007, 1), 0);
  ASSERT_EQ(m_proxy.FileTransferController(0, order), 0) << Codes();
  // Asks for more than the 5000 bytes of the file, so anything sent beyond them would show in the
  // comparison.
  EXPECT_EQ(peers::Connection(peers::Listener{device.GetHandle()}).Receive(6000), std::string(5000, 'x'));
  EXPECT_EQ(m_proxy.FileTransferPossible(order.command, "relative", nullptr), 35327);
}

TEST(Registration, FailsWhenNoDriverAnswers) {
  EXPECT_EQ(ZOstraDriverProxy("").RegisterWithOstraDriver(""), 35300);
  EXPECT_EQ(Codes(), "35300:34201:34202");
}

TEST(Registration, GivesUpADriverThatSendsNoServerId) {
  peers::DatagramPort searches(10000);
  searches.Join("225.0.0.37");
  ZSocketTCP commands, data;
  ASSERT_EQ(commands.OpenServerSocket(50010, 1) + data.OpenServerSocket(50011, 1), 0);
  // Answers the search with the class id two below that of the question. It needs its own thread
  // because the registration does not return meanwhile. Both sockets listen but send nothing, so
  // no server id ever arrives.
  const std::jthread answering([&] { searches.Answer(Frame(peers::U16At(searches.Receive(), 2) - 2)); });
  EXPECT_EQ(ZOstraDriverProxy("").RegisterWithOstraDriver(""), 35337);
}

TEST(Registration, AmongSeveralDriversOneMustBeNamedUnlessOnlyTheLocalOneCounts) {
  const support::TemporaryFolder folder;
  peers::Driver driver;
  {
    // The inner block ends the life of the proxy while the driver is still there to count its
    // requests 272.
    ZOstraDriverProxy proxy(folder / "settings");
    proxy.AddDriverAddress("10.1.2.3");
    ASSERT_EQ(proxy.RegisterWithOstraDriver("10.1.2.3"), 0) << Codes();

    ASSERT_EQ(proxy.SetDefaultSettings(folder / "settings"), 0);
    std::string text = folder.Read("settings");
    // Turns off the restriction to local drivers, so that both known addresses count. An empty
    // name is then ambiguous, an unknown address is refused, and the local one is accepted.
    folder.Write("settings", text.replace(text.find("Drivers>1"), 9, "Drivers>0"));
    ASSERT_EQ(proxy.LoadSettings(""), 0) << Codes();
    EXPECT_EQ(proxy.FinishRegistration(""), 35332);
    EXPECT_EQ(proxy.FinishRegistration("10.9.9.9"), 35333);
    EXPECT_EQ(proxy.FinishRegistration("127.0.0.1"), 0);
  }
  EXPECT_TRUE(Eventually([&] { return driver.GetRequests(272).size() == 1; }));
}

TEST(SettingsFile, ComesBackAsItWasSavedAndLeavesTheDefaultsWhenItCannotBeRead) {
  const support::TemporaryFolder folder;
  ZOstraDriverProxy proxy(folder / "settings");
  EXPECT_EQ(proxy.LoadSettings(""), 35320);
  proxy.GetCycleSettings()->cyclePeriod = 1234;
  ASSERT_EQ(proxy.SaveSettings(""), 0);
  const std::string text = folder.Read("settings");
  // Writes a copy of the saved text that lacks one element, under the name of its tag. The 3
  // covers the "</" and the ">" around the closing tag's name.
  const auto without = [&](const std::string& tag) {
    return folder.Write(tag,
                        text.substr(0, text.find("<" + tag)) + text.substr(text.find("</" + tag) + tag.size() + 3));
  };
  EXPECT_NE(text.find("Language=\"english\""), text.npos);

  EXPECT_EQ(proxy.LoadSettings(without("OnlyConnectToLocalDrivers")), 0) << Codes();
  EXPECT_EQ(proxy.GetCycleSettings()->cyclePeriod, 1234u);
  // The file contains the period 1234, yet the default 66666 is found afterwards: a failed load
  // leaves nothing of what it had read.
  EXPECT_EQ(proxy.LoadSettings(without("CameraSettings")), 35320);
  EXPECT_TRUE(GetErrorHandler().ContainsError(35317));
  EXPECT_EQ(proxy.GetCycleSettings()->cyclePeriod, 66666u);
}

}  // namespace
}  // namespace legacy
