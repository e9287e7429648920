/*
 * Checks how the server treats documents and files with faults, and what its own settings change.
 * Initialise returns the root error and resumes the server, so one server can be given many
 * documents in a row; the document it sends back carries a mark at the element to blame, which
 * GetMark extracts. Other tests work on an installation of their own, whose files they alter
 * before the server starts, or begin without the network service. The last one follows update
 * requests to the controllers.
 */
#include "foundation/Fields.h"
#include "ostra/device/Rig.h"
#include "support/Installation.h"

namespace {

// "missing BufferSize", or empty.
std::string GetMark(const std::string& document) {
  // Goes to the first mark, takes the word after "begin_" as its kind, and skips to the next tag
  // for the name of the element. From "<!--begin_offending_", the rest of that comment and
  // "<BufferSize>" it makes "offending BufferSize".
  std::string_view text = document;
  // Without a mark find returns npos, and removing more than the length is undefined; the minimum
  // empties the text instead, and the result is empty.
  text.remove_prefix(std::min(text.find("<!--begin_"), text.size()));
  if (TakeField(text, '_').empty()) return "";
  const std::string kind(TakeField(text, '_'));
  TakeField(text, '<');
  return kind + " " + std::string(text.substr(0, text.find_first_of(" />")));
}

}  // namespace

TEST(OstraSettings, ComeBackMarkedAndTheServerLivesOn) {
  OstraRig rig({.count = 2}, {{"OSC-SIM01.grd", "NONE"}, {"OSC-SIM02.grd", "NONE"}});
  // The document from which the cases are made, with one change in most of them. It must be valid
  // in itself, or another error would hide the one that is expected.
  const std::string good =
      OstraDocument{
          .cameras = {1, 2},
          .filtering =
              "<Passband_Hz>10</Passband_Hz><Stopband_Hz>20</Stopband_Hz><Attenuation_dB>60</Attenuation_dB>"
              "<MonitoringRetention>0.5</MonitoringRetention><MonitoringWarningLevel>9</MonitoringWarningLevel>"
              "<MonitoringCutoffLevel>9</MonitoringCutoffLevel>"}
          .Text();
  const auto with = [&](const char* name, const char* content) { return WithContent(good, name, content); };
  // Replaced throws when the text is not found, so a case cannot silently test the unchanged
  // document.
  const auto without = [&](const char* name) { return Replaced(good, ElementOf(good, name), ""); };
  const auto cameras = [](std::vector<int> numbers) { return OstraDocument{.cameras = numbers}.Text(); };
  // Document, root error and mark; the mark is empty where no element is blamed. Some values lie
  // just at a limit: 4294967297 would become 1 in 32 bits, and a passband of 50 Hz is half the
  // rate of 100 Hz that a period of 10000 us gives. A stopband equal to the passband is itself to
  // blame, but one higher by 0.00000001 passes that comparison and the whole filter is refused.
  const std::tuple<std::string, int, const char*> cases[] = {
      {without("TargetPlatform"), 115023, "missing TargetPlatform"},
      {with("TargetPlatform", "2.70"), 115022, ""},
      {with("BufferSize", "abc"), 115024, "offending BufferSize"},
      {with("BufferSize", "-1"), 115024, "offending BufferSize"},
      {with("BufferSize", "2000000000"), 115024, "offending BufferSize"},
      {with("BufferSize", "4294967297"), 115024, "offending BufferSize"},
      {without("AlarmRefreshPeriod"), 115023, "missing AlarmRefreshPeriod"},
      {cameras({}), 115023, "missing Camera"},
      {Replaced(good, "OSC-SIM01", "osc-SIM01"), 115024, "offending Identity"},
      {cameras({1}), 115005, ""},
      {cameras({1, 1}), 115005, ""},
      {cameras({1, 2, 3, 4, 5, 6, 7, 8, 9, 1}), 115005, ""},
      {without("CompensationParameters"), 115023, "missing CompensationParameters"},
      {with("CompensationParameters", "[1, 2"), 115006, "offending CompensationParameters"},
      {Replaced(good, "[2, 0, 0", "[8, 0, 0"), 115803, "offending CompensationParameters"},
      {with("TemperatureMonitoring", "[]"), 115902, "offending TemperatureMonitoring"},
      {Replaced(good, "60;\n              2,", "1e9;\n 2,"), 115903, "offending TemperatureMonitoring"},
      {with("CameraSettingsArchive", ""), 115023, "missing ZArchiveXML"},
      {without("Voltage"), 1113, "offending ZArchiveXML"},
      {WithContent(with("StreamAll", "0"), "BufferedRing", "1"), 115009, "offending ZArchiveXML"},
      {with("CyclePeriod", "0"), 115024, "offending ZArchiveXML"},
      {with("CyclePeriod", "910223"), 115024, "offending ZArchiveXML"},
      {with("cell0", "65535"), 115024, "offending ZArchiveXML"},
      {Replaced(good, "<MeasureMode>0", "<MeasureMode>4"), 115030, "offending ZArchiveXML"},
      {with("Passband_Hz", "50"), 115024, "offending Passband_Hz"},
      {with("Passband_Hz", "4,9"), 115024, "offending Passband_Hz"},
      {with("AlarmRefreshPeriod", "5 s"), 115024, "offending AlarmRefreshPeriod"},
      {with("Stopband_Hz", "10"), 115024, "offending Stopband_Hz"},
      {with("Stopband_Hz", "10.00000001"), 115024, "offending Filtering"},
      {without("Attenuation_dB"), 115023, "missing Attenuation_dB"},
      {with("Attenuation_dB", "100000"), 115024, "offending Filtering"},
      {with("MonitoringRetention", "1"), 115024, "offending MonitoringRetention"},
      {with("MonitoringWarningLevel", "10"), 115024, "offending MonitoringCutoffLevel"},
      // Room for the channels of the document, but not for what the cameras send by themselves.
      {Replaced(good, "<DiagnosticCyclePeriod>", "<BufferSize>500000</BufferSize><DiagnosticCyclePeriod>"), 133012,
       "offending BufferSize"}};
  for (const auto& [document, root, mark] : cases) {
    // Initialise has to come first, as it brings the marked document that GetMark reads.
    EXPECT_EQ(rig.client.Initialise(document), root) << mark;
    EXPECT_EQ(GetMark(rig.client.document), mark) << root;
  }
  // Two cameras with two markers and the time stamp make the channels 0 to 4. Replaced changes the
  // first match, an input channel, which then asks for a number that does not exist.
  EXPECT_EQ(rig.client.Initialise(Replaced(good, "nr='4'", "nr='5'")), 115204);

  // No rows are awaited here; it is enough that the run starts, stops and disarms.
  rig.client.Measure(OstraDocument{.cameras = {1, 2}, .markers = 0}.Text());  // such cycles have no time stamp
  ASSERT_EQ(rig.client.ResultOf(rig.client.run.QueueInputStop(&rig.client)), 0);
  ASSERT_EQ(rig.client.ResultOf(rig.client.run.QueueInputDisarm(&rig.client)), 0);
  rig.client.Measure(with("AlarmRefreshPeriod", ""));  // as good as 0
  rig.client.WaitForRows(3);
  // An exit code of 0 after all these documents shows that the server survived them.
  EXPECT_EQ(rig.tarn.End(), 0) << rig.tarn.GetOutput();
}

TEST(OstraSettings, TheServersOwnFileChoosesAdapterFolderAndLeniency) {
  support::CameraNetwork network;
  // The alias has to match the network name written into Server.cfg below.
  support::Ip("link set lo alias Cameras");
  const support::Installation installation({"Tarn"});
  std::filesystem::create_directory(installation / "grids");
  // Removed to see that the server writes it anew, which is checked after the description.
  std::filesystem::remove(installation / "settings/ZCameraParams.xml");
  // Relative to the installation, grids is the folder made above. The last line has no valid
  // value, and the one before it must stay in force: camera 1 has no grid and is measured
  // nevertheless.
  installation.Write("settings/Server.cfg", installation.Read("settings/Server.cfg") +
                                                "Z-Network name=Cameras\n"
                                                "Z-Network driver calibration file path=grids\n"
                                                "Z-Network driver allow uncalibrated=on\n"
                                                "Z-Network driver allow uncalibrated=perhaps\n");
  installation.Write("grids/OSC-SIM02.grd", "NONE");
  peers::Controllers controllers({.count = 2});
  Program tarn("-C " + installation / " " + OnDisplay("bin/Tarn"));
  OstraClient client;
  client.Connect();
  client.PollUntil([&] { return controllers.AreAllIn(peers::Controller::Idle); });

  ASSERT_EQ(client.ResultOf(client.tarn.QueueDescribe(&client)), 0);
  EXPECT_NE(client.document.find("<h>550</h>\r\n<TanAlpha>0.1579</TanAlpha>"), std::string::npos) << client.document;
  EXPECT_NE(installation.Read("settings/ZCameraParams.xml"), "");

  const std::string document = OstraDocument{.cameras = {1, 2}, .markers = 1}.Text();
  // The name is put in behind the identity of camera 1 and must be found again in the next
  // description.
  client.Measure(Replaced(document, "OSC-SIM01</Identity>", "OSC-SIM01</Identity><Name>left</Name>"), {0});
  client.WaitForRows(1);
  // Camera 1 is uncalibrated and has status 90. Camera 2 has its file in grids and status 0.
  EXPECT_EQ(client.rows[0][0][1].status, 90);
  EXPECT_EQ(client.rows[0][0][2].status, 0);
  ASSERT_EQ(client.ResultOf(client.tarn.QueueDescribe(&client)), 0);
  EXPECT_NE(client.document.find("<Name>left</Name>"), std::string::npos);
  ASSERT_EQ(client.tarn.DumpCoreLogs("dump"), 0);
  // Polls, because the dump may not be complete when the call returns.
  client.PollUntil(
      [&] { return installation.Read("bin/dump.core").find("m_privilegedChannelMapping") != std::string::npos; });
}

TEST(OstraSettings, FilesThatCannotBeReadAreNamedAndTheCamerasDescribed) {
  const support::CameraNetwork network;
  const support::Installation installation({"Tarn"});
  std::filesystem::remove(installation / "settings/Server.cfg");
  // A folder in place of the file exists but cannot be read as one, which gives a different
  // message from the empty file below.
  std::filesystem::create_directory(installation / "settings/Server.cfg");
  installation.Write("settings/ZCameraParams.xml", "");
  peers::Controllers controllers({.count = 2});
  Program tarn("-C " + installation / " " + OnDisplay("bin/Tarn"));
  OstraClient client;
  client.Connect();
  client.PollUntil([&] { return controllers.AreAllIn(peers::Controller::Idle); });

  ASSERT_EQ(client.ResultOf(client.tarn.QueueDescribe(&client)), 0);
  EXPECT_NE(client.document.find("<Identity>OSC-SIM02</Identity>"), std::string::npos) << client.document;
  // The cameras are known and described, but neither has a calibration.
  EXPECT_EQ(client.Initialise(OstraDocument{.cameras = {1, 2}}.Text()), 115012);
  // The path ends with a slash, which parent_path takes off. With no readable Server.cfg,
  // calibrations are expected in this folder itself.
  const std::string root = std::filesystem::path(installation / "").parent_path();
  for (const std::string& told : {root + "/settings/Server.cfg cannot be read: Is a directory.",
                                  root + "/settings/ZCameraParams.xml cannot be read.",
                                  "Camera OSC-SIM01 has no calibration. Put its file into the folder " + root + ","})
    EXPECT_EQ(client.CountEvents(told), 1) << told;
}

TEST(OstraSettings, WithoutFerryTheServerSaysSoOnceAndWorksOn) {
  // No CameraNetwork exists yet, so the server starts without the service.
  TarnProgram tarn;
  OstraClient client;
  client.Connect();  // which takes longer than two attempts to reach the service
  client.PollUntil([&] { return client.CountEvents("Z-Network Plug&Play connection") > 0; });
  // The camera of the document is not connected, which is the same error as for a wrong set of
  // cameras.
  EXPECT_EQ(client.Initialise(OstraDocument{}.Text()), 115005);
  EXPECT_EQ(client.CountEvents("The Ferry Service does not answer"), 1);

  // The service and the controllers come later, and the server that is already running must still
  // find them.
  const support::CameraNetwork network;
  peers::Controllers controllers;
  client.PollUntil([&] { return controllers.AreAllIn(peers::Controller::Idle); });
}

TEST(OstraSettings, ARemoteUpdateReachesTheDeviceOfThatSerialNumber) {
  OstraRig rig({.count = 2});
  OstraClient& client = rig.client;
  const auto update = [&](const char* serialNumber) {
    // Returns the result of the update, 0 when a device took it.
    return client.ResultOf(client.tarn.QueueRemoteUpdate(&client, "Z-Network driver", serialNumber, ""));
  };
  const auto countRequests = [&](int controller, unsigned classId) {
    return std::ranges::count(rig.controllers.TakeRequests(controller), classId, &peers::Request::classId);
  };
  // The serial number of a camera leads to its controller as class 240, that of a controller as
  // class 241. An unknown number must fail.
  EXPECT_EQ(update("OSC-SIM02"), 0);
  EXPECT_EQ(countRequests(2, 240), 1);
  EXPECT_EQ(update("CTL-SIM01"), 0);
  EXPECT_EQ(countRequests(1, 241), 1);
  EXPECT_NE(update("OSC-SIM09"), 0);
}
