/*
 * Runs simulated cameras against the device in a MirelRig, from finding the server and being
 * accepted or refused to falling silent, and then gives the device settings with mistakes in them.
 * A test changes a camera or lets it speak, keeps the rig going with Until, and reads the outcome
 * from the camera's diary, the core's description, the controller's notes or the collected faults.
 * Since faults pile up in one string, comparing it with a full text also proves that nothing else
 * was reported.
 */
#include "mirel/MirelRig.h"
#include "peers/Misdeeds.h"

namespace {

using peers::Frame, peers::Text;

std::string Describe(MirelRig& rig) {
  std::string description;
  EXPECT_EQ(rig.core.Describe(description), 0);
  return description;
}

// Lets one more camera knock while the rig runs on. The answer begins with the code, which atoi
// reads up to the first character that is no digit; an answer without a leading number would give
// 0.
int RefusalOf(MirelRig& rig, const sim::CameraIdentity& identity) {
  sim::Cameras stranger({identity});
  rig.Until([&] { return !stranger[0].diary.Get(sim::Accept).empty(); });
  return std::atoi(stranger[0].diary.Get(sim::Accept).at(0).Text(0).c_str());
}

TEST(Cameras, FindTheServerWhateverStrangersSend) {
  MirelRig rig;
  // Nothing is expected of these datagrams themselves. That they did no harm shows afterwards,
  // when proper requests are still answered and no fault has been noted.
  for (const auto& misdeed : peers::DatagramMisdeeds()) peers::SendDatagram(10004, misdeed.bytes);
  for (const unsigned classId : {1360u, 1361u, 1377u}) peers::SendDatagram(10004, Frame(classId, Text("<Request")));
  const std::pair<const char*, const char*> versions[] = {
      {"", ""},
      {"<Request><Version>2</Version></Request>",
       "<Reply><Version>2</Version><IpAddressRemote>127.0.0.1</IpAddressRemote></Reply>"}};
  for (const auto& [request, reply] : versions) {
    peers::DatagramPort camera(0);
    if (*request) camera.Join("225.0.0.38");
    camera.Send("225.0.0.37", 10004, Frame(1360, Text(request), 9));
    std::string frame;
    rig.Until([&] { return !(frame = camera.Receive(0)).empty(); });
    EXPECT_EQ(peers::ReceivedFrame(frame).inReplyTo, 9u);
    EXPECT_EQ(peers::ReceivedFrame(frame).Text(0), reply);
  }
  EXPECT_EQ(rig.faults, "");
}

TEST(Cameras, AreDescribedOrToldWhyNot) {
  MirelRig rig({{.connector = 3, .serialNumber = "MRL-1", .model = "R&amp;D &lt;2&gt;"}});
  const std::string camera =
      "<Camera>\n<Identity>MRL-1</Identity>\n<Class>RLMirel</Class>\n<IpAddress>127.0.0.1</IpAddress>\n"
      "<Connector>3</Connector>\n<MaxFrequency>1000</MaxFrequency>\n<Calibration>R&amp;D &lt;2&gt;</Calibration>\n"
      "<SoftwareVersion>1.0.0</SoftwareVersion>\n<FirmwareImage>firmware-1</FirmwareImage>\n<FPGAImage>0.0</"
      "FPGAImage>\n"
      "<LensUnit>\n<PCBVersion>B</PCBVersion>\n<PCBSerial>MRL-1-L</PCBSerial>\n<DSPImage>dsp-1</DSPImage>\n"
      "<CPLDImage>cpld-1</CPLDImage>\n</LensUnit>\n<EnabledZonesBitfield>2</EnabledZonesBitfield>\n</Camera>\n";
  EXPECT_TRUE(Contains(Describe(rig), camera)) << Describe(rig);

  const std::pair<sim::CameraIdentity, int> strangers[] = {
      {{.connector = 1, .nodeType = 3}, 210001},    {{.connector = 1, .classId = 2107}, 210001},
      {{.connector = 1, .classId = 2105}, 216807},  {{.connector = 1, .model = "<"}, 1147},
      {{.connector = 1, .version = "1.1"}, 216812}, {{.connector = 0}, 216808}};
  for (const auto& [identity, code] : strangers) EXPECT_EQ(RefusalOf(rig, identity), code);

  const MirelSetup setup;
  rig.Measure(setup);
  // With a measurement running, a camera on a free connector is refused too, and the description
  // stays as it was.
  EXPECT_EQ(RefusalOf(rig, {1}), 216010);
  EXPECT_TRUE(Contains(Describe(rig), camera));
  EXPECT_EQ(rig.controller->notes, "connected 3;internal clock;internal on/off;reset;");
  EXPECT_EQ(rig.cameras[0].diary.Get(sim::Initialise).at(0).Text(2).find("<RLCamera>"), 0u);
  xml::Document sent;
  sent.Parse(rig.cameras[0].diary.Get(sim::Initialise).at(0).Text(2));
  xml::Cursor part = sent.Top();
  // The order of the calls matters, as they walk one cursor down into the document. The same
  // cursor then takes the Dump element and is handed to the device.
  EXPECT_TRUE(part.Next() && part.Enter() && part.Find("Synchronisation") && part.Find("Identity"));

  part.Add("Dump");
  rig.device->Dump(part);
  rig.Until([&] { return !rig.cameras[0].diary.Get(sim::DumpLog).empty(); });
  EXPECT_EQ(rig.cameras[0].diary.Get(sim::DumpLog).at(0).Text(2), "/logs/MRL-1_dependent_dump");
}

TEST(Cameras, ThatSayGoodbyeOrFallSilentLeaveTheDescription) {
  MirelRig rig({{0}, {1}, {2}});
  rig.cameras[0].saysGoodbye = true;
  rig.Until([&] { return !rig.Lists("MRL-1"); });

  // Started before the camera's last word, so the measured silence cannot come out too short.
  // After about five seconds the server asks, after about ten it gives the camera up, having asked
  // once.
  const ZStopwatch silence;
  rig.cameras[1].Say(sim::CameraGetLifetick);
  rig.cameras[1].isMute = true;
  rig.Until([&] { return !rig.cameras[1].diary.Get(sim::GetLifetick).empty(); });
  EXPECT_GE(silence.GetElapsedMilliseconds(), 5002);
  rig.Until([&] { return !rig.Lists("MRL-2"); });
  EXPECT_GE(silence.GetElapsedMilliseconds(), 10021);
  EXPECT_EQ(rig.cameras[1].diary.Get(sim::GetLifetick).size(), 1u);
  EXPECT_EQ(rig.cameras[1].diary.Get(sim::ServerLifetick).at(0).inReplyTo, 41u);
  EXPECT_TRUE(rig.Lists("MRL-3"));
  EXPECT_TRUE(Contains(rig.controller->notes, "removed 0;removed 1;"));
  EXPECT_EQ(rig.faults, "ZCoreIgnoredFaultEvent 210400:210406\nZCoreIgnoredFaultEvent 210409\n");
  EXPECT_EQ(rig.core.GetStateName(), "IDLE");
}

TEST(Cameras, StayWhenItIsTheServerThatWasBusy) {
  MirelRig rig;
  rig.cameras[0].Say(sim::CameraGetLifetick);
  rig.Until([&] { return !rig.cameras[0].diary.Get(sim::ServerLifetick).empty(); });
  // Sleeping here, unlike Until, leaves the server idle for longer than the ten seconds after
  // which a silent camera is given up. When it wakes it has to ask first and not judge the camera
  // by its own absence.
  SleepMilliseconds(10100);
  rig.Until([&] { return !rig.cameras[0].diary.Get(sim::GetLifetick).empty(); });
  rig.Measure({});
  EXPECT_EQ(rig.faults, "");
}

// They may have lost their power, and be back.
TEST(Cameras, AreAskedAtOnceWhenTheirNamesakeComes) {
  MirelRig rig;
  const ZStopwatch silence;
  rig.cameras[0].Say(sim::CameraGetLifetick);
  sim::Cameras namesake(Identities{{0}});
  rig.Until([&] { return !rig.cameras[0].diary.Get(sim::GetLifetick).empty(); });
  // Well below the five seconds of silence after which the question would come anyway, so it was
  // the namesake that prompted it.
  EXPECT_LT(silence.GetElapsedMilliseconds(), 4000);
  EXPECT_FALSE(namesake[0].isConnected);
}

TEST(Cameras, StayWhenTheyMissAQuestionButGoOnTalking) {
  MirelRig rig;
  rig.cameras[0].isMute = true;
  rig.Until([&] { return !rig.cameras[0].diary.Get(sim::GetLifetick).empty(); });
  // Lasts more than twice the time a silent camera is granted, with a word from the camera about
  // once a second. The question stays unanswered throughout, so it is the talking that keeps the
  // camera.
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 21000;) {
    rig.cameras[0].Say(sim::CameraGetLifetick);
    rig.Until([pause = ZStopwatch()] { return pause.GetElapsedMilliseconds() > 1000; });
  }
  EXPECT_TRUE(rig.Lists("MRL-1"));
  EXPECT_EQ(rig.faults, "");
}

TEST(Settings, ComeBackMarked) {
  MirelRig rig(Identities{{0}, {-1}});
  const auto offending = [](const std::string& text) {
    return "<!--begin_offending_input-->" + text + "<!--end_offending_input-->";
  };
  const auto missing = [](const std::string& name) {
    return "<!--begin_missing_input--><" + name + "/><!--end_missing_input-->";
  };
  // Each case replaces one piece of a valid document and names the end of the expected fault chain
  // and the marked element, if one is to be marked. Some sit on a limit: 4294968 us are 4294968000
  // ns, just more than 32 bits hold. The latency of 900 is accepted with a camera period of 20000
  // but not with 11000, and then the latency is marked, not the period.
  const struct {
    std::string from, to, codes, mark{};
  } cases[] = {
      {">13000<", ">0<", "216005", offending("<CyclePeriod_us>0</CyclePeriod_us>")},
      {">13000<", ">fast<", "216005", offending("<CyclePeriod_us>fast</CyclePeriod_us>")},
      {">13000<", ">4294968<", "216005", offending("<CyclePeriod_us>4294968</CyclePeriod_us>")},
      {">20000<", ">0<", "216005", offending("<CyclePeriod_us>0</CyclePeriod_us>")},
      {">20000<", ">20,5<", "216005", offending("<CyclePeriod_us>20,5</CyclePeriod_us>")},
      {">900<", ">1000<", "216005", offending("<TriggerLatencyAmount>1000</TriggerLatencyAmount>")},
      {">20000<", ">11000<", "216005", offending("<TriggerLatencyAmount>900</TriggerLatencyAmount>")},
      {"<CyclePeriod_us>20000</CyclePeriod_us>", "", "216004", missing("CyclePeriod_us")},
      {"<Identity>MRL-0</Identity>", "", "216004", missing("Identity")},
      {"MRL-0", "MRL-1", "216014", offending("<Identity>MRL-1</Identity>")},
      {"MRL-0", "MRL-7", "216009"},
      {"<RLCamera><Identity>MRL-0</Identity></RLCamera>", "", "216009"},
      {"<UseBNCClockOut>0</UseBNCClockOut>", "", "216001:1264202", missing("UseBNCClockOut")},
      {"linear", "Linear", "216001:1264209", offending("<Resampling>Linear</Resampling>")},
      {"<UseExternalOnOff>0", "<UseExternalOnOff>1", "216001:1264200:1264100"},
      {"linear", "linear", "216001:216813"},  // one of the two is not wired to the sync server
  };
  for (const auto& [from, to, codes, mark] : cases) {
    SCOPED_TRACE(from + " -> " + to);
    std::string document = MirelSetup{.cameras = {"MRL-1", "MRL-0"}}.Document();
    document.insert(document.find("</ExternalSynchronisation>"), "<TriggerLatencyAmount>900</TriggerLatencyAmount>");
    // Only the first occurrence is replaced. If from does not occur in the document, replace
    // throws, so a change to the wording of MirelSetup has to be followed in the cases.
    document = rig.Initialise(document.replace(document.find(from), from.size(), to));
    // The exchange empties the faults, so that no case can pass on the codes of the one before.
    EXPECT_TRUE(Contains(std::exchange(rig.faults, {}), ":216201:104000:" + codes + "\n"));
    std::erase_if(document, [](char c) { return c == '\r' || c == '\n'; });
    EXPECT_TRUE(Contains(document, mark)) << document;
    rig.core.Resume();
    ASSERT_EQ(rig.core.GetStateName(), "IDLE");
  }
}

TEST(Settings, CanBeGivenAgainWhenTheDeviceIsReady) {
  MirelRig rig(Identities{{0}, {1}});
  std::string document = MirelSetup{.cameras = {"MRL-1", "MRL-2"}}.Document();
  rig.Initialise(document.insert(document.find("</ExternalSynchronisation>"), "<TriggerLatencyAmount/>"));
  EXPECT_EQ(rig.faults, "") << "an empty number is an absent one";
  rig.Measure({.cameras = {"MRL-2", "MRL-1"}});
  rig.AwaitRows(5);
  // A height of 100 belongs to MRL-2, which the second settings name first; a 0 here would mean
  // that the old order was still in force.
  EXPECT_EQ(ValueAs<ZValue6D>(rig.recorder->values[1].back().get())->data()[14], 100);
  EXPECT_EQ(rig.cameras[0].diary.Get(sim::Disable).size(), 1u);
}

}  // namespace
