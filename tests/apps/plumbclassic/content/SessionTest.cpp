/*
 * Runs a session against a driver within the test and checks what the user would be told. The
 * fixture is itself the frontend: it is called back with log lines, message boxes and changes of
 * nodes, and keeps them for comparison. A test starts a driver, loads the settings and polls until
 * something has happened. Then it changes the driver or acts as the user, and looks at the
 * network's state and the log.
 */
#include <atomic>

#include "apps/plumbclassic/content/Module.h"
#include "apps/plumbclassic/content/Observer.h"
#include "apps/plumbclassic/content/Tables.h"
#include "gui/content/Liveness.h"
#include "legacy/Module.h"
#include "legacy/Rig.h"

void StartTestedModules() { legacy::StartOlderProgram(classic::contentModule); }

namespace classic {
namespace {

using namespace legacy;
using peers::U16;

// All of the program but its window.
class SessionTest : public testing::Test, Frontend {
 protected:
  // The members are already built here, so the session has its path before the file exists. The
  // copy has to be in place before LoadSettings.
  SessionTest() {
    std::filesystem::copy(Installed("settings/plumb_settings.lmx"), m_folder / "settings");
    m_network.SetName("Tarn", false);
  }

  // The driver is started first, so that the session finds it while PollUntil waits. A failed
  // ASSERT leaves just this function; the test that called it goes on.
  void Connect(peers::DriverOptions options = {}) {
    m_driver.emplace(options);
    ASSERT_EQ(m_session.LoadSettings(), "");
    ASSERT_TRUE(PollUntil([&] { return m_session.IsConnected(); }));
  }

  bool PollUntil(const std::function<bool()>& condition) {
    // The comma makes each attempt poll first and judge afterwards, so the condition sees what
    // this very poll has brought.
    return Eventually([&] { return m_session.Poll(), condition(); });
  }
  bool Streams() {
    // Cycles from before must not count: four new ones have to arrive, or the wait ends with
    // false.
    m_cycles = 0;
    return PollUntil([&] { return m_cycles > 3; });
  }
  bool HasLogged(const std::string& text) const { return m_log.find(text) != m_log.npos; }
  ZOstraControllerData& Controller(int position = 0) { return *m_network.GetControllers().At(position); }

  void AppendLog(const std::string& text) override { m_log += text + "\n"; }
  void ShowError(const std::string& text) override { m_boxes += text; }
  // Notes the address, then accepts the local one and refuses others; the answer is what follows
  // the comma.
  bool AskForDriver(const std::string& address) override { return m_boxes += address + "?", address == "127.0.0.1"; }
  void OnNodeChanged(ZOstraNodeData& node, NodeChange change) override {
    m_cycles += change == NewCycle;
    // The table is taken at the moment the network itself reports a change, so its colours are
    // those of that moment.
    if (&node == &m_network) m_positions = ListPositions(m_network);
  }
  void ShowRootNode() override { m_showsRoot = true; }
  void ResetViews() override { m_showsRoot = false; }
  void SetControllerSettings(const ZOstraCycleSettings& settings) override { m_new = settings; }

  // Members are built in this order and destroyed in reverse. Folder, driver, log and network
  // therefore outlast the session that uses them, and the observer, which refers to the session,
  // goes first.
  const support::TemporaryFolder m_folder;
  std::optional<peers::Driver> m_driver;
  std::string m_log, m_boxes;
  gui::Cells m_positions;
  int m_cycles = 0;
  bool m_showsRoot = false;
  ZOstraCycleSettings m_new;
  ZOstraNetworkData m_network;
  ZNetworkProfile m_names;
  Session m_session{m_network, m_folder / "settings", *this};
  ZPlumbClassicObserver m_observer{m_network, m_names, m_session, *this};
};

TEST_F(SessionTest, InitStartAndStopLeadThroughAMeasurementAndTheLogTellsIt) {
  Connect({.settings = {.markers = {}}});
  // The settings file brings four pulses for port 3, so two more on port 4 make the six markers
  // expected below.
  m_new.pulsesToSendToStroberPort[4] = 2;
  m_session.InitialiseByUser(&m_new);
  const peers::CycleSettings sent(m_driver->GetRequests(271).at(0).body.substr(2));
  EXPECT_EQ(std::tuple(sent.things, sent.markers), std::tuple(16u | 4u, 6u));
  EXPECT_EQ(ExplainNoQuality(m_network), "Not in measure state.");

  m_session.StartByUser();
  EXPECT_TRUE(Streams());
  EXPECT_EQ(ExplainNoQuality(m_network), "");
  m_session.StopByUser();
  EXPECT_FALSE(m_session.IsConfigured());
  EXPECT_EQ(m_boxes, "");  // that the driver had no markers was nobody's mistake

  // Each search starts where the last one succeeded, so the order counts as well as the text. The
  // second 'Ready' has to come after the user's stop and cannot be the first one again.
  std::size_t place = 0;
  for (const char* line :
       {"[Plumb] Plumb changes state to 'Looking for devices'\n",
        "[Halden network] Controller-SIM01 connected to Tarn\n",
        "[Halden network] Camera-SIM01 connected to Controller-SIM01\n",
        "Camera-SIM01 changes state to 'Running-Idle'\n", "state to 'Idle'\n",
        "[Plumb] Connected to Tarn\n[Plumb] System running in streaming mode\n", "[Plumb] User initialises system\n",
        "state to 'Ready'\n",
        "New device settings received\n[Halden network] Port 1-3 modified: number of markers changed to 4\n",
        "[Plumb] User starts measurement\n", "state to 'Measure'\n", "[Plumb] User stops measurement\n",
        "state to 'Ready'\n"}) {
    ASSERT_NE(place = m_log.find(line, place), m_log.npos) << line << " is missing in\n" << m_log;
  }
  EXPECT_FALSE(HasLogged("Error"));
}

TEST_F(SessionTest, InitWithoutMarkersSaysSoAndSendsNothing) {
  Connect();
  // Cleared after Connect, because SetControllerSettings replaces m_new as a whole and could bring
  // markers back.
  m_new.pulsesToSendToStroberPort = {};
  m_session.InitialiseByUser(&m_new);
  EXPECT_EQ(m_boxes, "No markers present in the current settings.\nUpdate the settings view.");
  EXPECT_EQ(m_network.GetState(), Idle);
  EXPECT_TRUE(m_driver->GetRequests(270).empty());
}

TEST_F(SessionTest, TheMarkersLoseTheirColourInSilenceAndGetItBackWithTheNextValue) {
  static std::atomic<bool> isMute = false, isInvalid = false;  // the driver outlives this function
  Connect({.isMeasuring = true, .shape = [](peers::Cycle& cycle) {
             cycle.skipped = isMute;
             // The exchange resets the flag as it reads it, so a single cycle is spoilt for each
             // time it is set.
             cycle.invalid = isInvalid.exchange(false);
             if (cycle.invalid) cycle.markers = {};
           }});
  const auto areAll = [&](gui::Colour colour) {
    return PollUntil([&] {
      // Without the size, an empty table would pass, as all_of is true for no rows.
      return m_positions.size() == 4 &&
             std::ranges::all_of(m_positions, [&](const auto& row) { return row[0].ground == colour; });
    });
  };
  ASSERT_TRUE(areAll(gui::green));
  isMute = true;
  EXPECT_TRUE(areAll(gui::neutral));
  isMute = false;
  EXPECT_TRUE(areAll(gui::green));
  EXPECT_FALSE(HasLogged("invalid"));

  isInvalid = true;
  // No values follow the invalid cycle, so the colours go, while the network stays in Measuring
  // and the marker keeps its last good position.
  EXPECT_TRUE(areAll(gui::neutral));
  EXPECT_TRUE(HasLogged("[Plumb] Tarn has sent an invalid cycle, which ends the stream\n"));
  EXPECT_EQ(m_network.GetState(), Measuring);
  EXPECT_TRUE(Controller().GetPort(3).GetMarker(0)->IsPositionValid());  // it had no position in the invalid one
}

TEST_F(SessionTest, ErrorsLeadToAcknowledgeAndThatLeadsBack) {
  Connect({.isMeasuring = true});
  ASSERT_TRUE(Streams());
  m_driver->Report(291, peers::Text("35519\xA7"
                                    "harmless"));
  ASSERT_TRUE(Streams());

  m_driver->Fail(
      "77\xA7"
      "The camera is too warm.");
  ASSERT_TRUE(PollUntil([&] { return Controller().GetDeviceState() == OstraState::Error; }));
  EXPECT_EQ(m_network.GetState(), InError);
  EXPECT_TRUE(HasLogged("Error: \nThe camera is too warm.\nError Codes: ") && HasLogged(":29100:77\n")) << m_log;
  // The state is compared without another poll, so AcknowledgeByUser has to settle it before it
  // returns.
  m_session.AcknowledgeByUser();
  EXPECT_EQ(m_network.GetState(), Idle);

  m_driver->Report(297, U16(1) + U16(99) + U16(99));
  ASSERT_TRUE(PollUntil([&] { return m_network.GetState() == InError; }));
  m_session.AcknowledgeByUser();
  EXPECT_EQ(m_network.GetState(), Idle);
}

TEST_F(SessionTest, ADriverThatMeasuresOnAfterItsErrorIsAskedForTheStream) {
  Connect({.isMeasuring = true, .measuresOn = true});
  ASSERT_TRUE(Streams());
  m_driver->Fail(
      "77\xA7"
      "The camera is too warm.");
  ASSERT_TRUE(PollUntil([&] { return Controller().GetDeviceState() == OstraState::Error; }));
  m_session.AcknowledgeByUser();
  // This driver keeps measuring, so acknowledging leads to Measuring instead of Idle. Streams then
  // proves that new cycles arrive.
  EXPECT_EQ(m_network.GetState(), Measuring);
  EXPECT_TRUE(Streams());
}

TEST_F(SessionTest, ADriverThatIsFoundInItsErrorCanBeAcknowledged) {
  // Connect would start the driver and find it in one step, but here the failure must come before
  // the connection.
  m_driver.emplace().Fail(
      "77\xA7"
      "Long ago.");
  ASSERT_EQ(m_session.LoadSettings(), "");
  ASSERT_TRUE(PollUntil([&] { return m_session.IsConnected(); }));
  EXPECT_TRUE(HasLogged("[Plumb] Retrieved the previous error report.") && HasLogged("Long ago.")) << m_log;
  EXPECT_EQ(m_network.GetState(), InError);
  m_session.AcknowledgeByUser();
  EXPECT_EQ(m_network.GetState(), Idle);
}

TEST_F(SessionTest, WithoutCamerasNothingFailsByItselfAndWhatTheDriverReportsCanBeAcknowledged) {
  m_driver.emplace().ListControllers({-1});
  ASSERT_EQ(m_session.LoadSettings(), "");
  ASSERT_TRUE(PollUntil([&] { return m_session.IsConnected(); }));
  EXPECT_EQ(m_network.GetState(), LookingForDevices);
  EXPECT_FALSE(HasLogged("Error")) << m_log;

  m_driver->ListControllers({1});
  ASSERT_TRUE(PollUntil([&] { return m_network.GetState() == Idle; }));
  m_driver->ListControllers({});
  m_driver->Fail(
      "77\xA7"
      "The controllers have gone.");
  ASSERT_TRUE(PollUntil([&] { return m_network.GetState() == InError; }));
  m_session.AcknowledgeByUser();
  // With no controller left, acknowledging leads back to the search for devices rather than to
  // Idle.
  EXPECT_EQ(m_network.GetState(), LookingForDevices);
}

TEST_F(SessionTest, AfterALossTheStreamTheNamesAndTheUsersSettingsAreBack) {
  // The driver measures with settings of its own: two markers on port 3 and no quality data. The
  // user's settings have four markers and centroids, and the last check finds that neither driver
  // has changed them.
  Connect({.isMeasuring = true, .settings = {.things = 16, .markers = {0, 0, 0, 2, 0}}});
  ASSERT_TRUE(Streams());
  EXPECT_EQ(ExplainNoQuality(m_network), "Re-initialise with Plumb to get quality data.");
  Controller().GetPort(3).GetMarker(1)->SetName("knee", true);
  Controller().GetPort(3).SetName("leg", true);
  Controller().GetCameras().At(0)->SetName("left", true);

  m_driver.reset();
  ASSERT_TRUE(PollUntil([&] { return !m_showsRoot; }));
  EXPECT_TRUE(HasLogged("left disconnected from Controller-SIM01"));
  m_driver.emplace(peers::DriverOptions{.isMeasuring = true, .settings = {.markers = {0, 0, 0, 3, 0}}});
  ASSERT_TRUE(Streams());

  EXPECT_TRUE(m_showsRoot);
  EXPECT_EQ(ListPortSpans(m_network).at(3), (gui::Span{"leg", 3}));
  // Row 1 is the second marker, which has its name back. Row 2 came with the new driver and is
  // called after its place.
  EXPECT_EQ(ListPositions(m_network).at(1)[0].text + ListPositions(m_network).at(2)[0].text, "kneemarker 1-3-3");
  EXPECT_EQ(Controller().GetCameras().At(0)->GetName(), "left");
  EXPECT_TRUE(m_new.GetTotalStroberPulses() == 4 &&
              m_new.Observes(Observed::Centroids));  // not what the first driver had
}

TEST_F(SessionTest, NamesFollowTheSerialNumberAndOutliveTheProgram) {
  Connect({.isMeasuring = true, .settings = {.markers = {0, 0, 0, 1, 0}}});
  m_driver->ListControllers({1, 2});
  ASSERT_TRUE(PollUntil([&] { return m_network.GetNumberOfMarkers() == 2; }));
  Controller(1).SetName("far", true);
  Controller(1).GetPort(3).SetNumberOfMarkers(3);
  Controller(1).GetPort(3).GetMarker(2)->SetName("toe", true);
  Controller(1).GetPort(3).SetName("leg", true);

  m_names.Save(m_folder / "names");  // no camera has a name
  ZNetworkProfile loaded;
  loaded.Load(m_folder / "names");
  EXPECT_EQ(loaded.GetControllerProfile("OCT-SIM01"), nullptr);
  ASSERT_NE(loaded.GetControllerProfile("OCT-SIM02"), nullptr);
  const gui::Cells markers = ListDeviations(*loaded.GetControllerProfile("OCT-SIM02"));
  EXPECT_EQ(markers.at(1)[0].text + markers.at(2)[0].text, "marker 2-3-2toe") << "older versions show both";

  m_driver->ListControllers({2});  // which builds its ports anew
  ASSERT_TRUE(PollUntil([&] { return m_network.GetNumberOfControllers() == 1; }));
  // The second controller is now at position 0 and still has its own names, since they go by
  // serial number.
  EXPECT_EQ(Controller().GetName() + Controller().GetPort(3).GetName(), "farleg");
}

TEST_F(SessionTest, WhatNobodyHasNamedIsCalledAfterItsPlace) {
  Connect({.isMeasuring = true, .settings = {.markers = {0, 0, 0, 2, 0}}});
  const auto listsPort = [&](int position, const std::string& names) {
    return PollUntil([&] {
      // Two controllers with two markers make four; before that, the port or its markers may not
      // be there yet.
      if (m_network.GetNumberOfMarkers() != 4) return false;
      const ZOstraPortData& port = Controller(position).GetPort(3);
      return port.GetName() + ", " + port.GetMarker(0)->GetName() + ", " + port.GetMarker(1)->GetName() == names;
    });
  };
  m_driver->ListControllers({1, 2});
  ASSERT_TRUE(listsPort(1, "Port 2-3, marker 2-3-1, marker 2-3-2"));
  // As files of older versions have it: with all the names that the controller had at that time.
  ZOstraControllerData& older = *m_names.AddControllerProfile(Controller(0));
  older.GetPort(3).SetName("Port 1-3", false);
  older.GetPort(3).AddMarker("marker 1-3-1", false);
  older.GetPort(2).SetName("", false);  // as some have it, which older ones cannot use
  Controller(0).GetPort(3).GetMarker(1)->SetName("knee", true);

  // The controllers come back in swapped places. The one with the stored names is now second, so
  // its 'Port 1-3' must become 'Port 2-3' and 'marker 1-3-1' become 'marker 2-3-1', while 'knee'
  // stays.
  m_driver->ListControllers({});
  m_driver->ListControllers({2, 1});
  EXPECT_TRUE(listsPort(0, "Port 1-3, marker 1-3-1, marker 1-3-2"));
  EXPECT_TRUE(listsPort(1, "Port 2-3, marker 2-3-1, knee"));
  EXPECT_EQ(older.GetPort(2).GetName(), "Port 2-2");
}

TEST_F(SessionTest, TheServiceKeysReachTheDriver) {
  Connect();
  m_session.StartFileServerOfController();
  m_session.StartFileServerOfCamera();
  m_session.ShutDownDriver();
  for (const unsigned classId : {282, 283, 277}) EXPECT_EQ(m_driver->GetRequests(classId).size(), 1u) << classId;
  EXPECT_EQ(m_network.GetState(), LookingForDriver);
}

TEST_F(SessionTest, AmongSeveralDriversTheUserChooses) {
  std::string text = m_folder.Read("settings");
  // Both texts have nine characters. The file must change before Connect loads it, and replace
  // throws if the key is not found.
  m_folder.Write("settings", text.replace(text.find("Drivers>1"), 9, "Drivers>0"));
  struct Other : Session {
    // Naming the member through the derived class satisfies the rule for protected access, yet the
    // resulting pointer belongs to the base and so works on any Session.
    static void Add(Session& session) { (session.*&Other::m_proxy).AddDriverAddress("10.1.2.3"); }
  };
  Other::Add(m_session);
  Connect();
  EXPECT_EQ(m_boxes, "10.1.2.3?127.0.0.1?");
}

TEST_F(SessionTest, OnlyWhatCanBeEditedGoesIntoTheSettingsFile) {
  const std::string before = m_folder.Read("settings");
  ZOstraCycleSettings edited = CycleSettingsWith({9, 0, 0, 0, 1});
  // The voltage is not for editing, so the file must keep its 150, whereas the 9 for port 0 goes
  // in.
  edited.voltage = 1;
  EXPECT_EQ(m_session.SaveSettings(nullptr), "");
  EXPECT_EQ(m_folder.Read("settings"), before);
  EXPECT_EQ(m_session.SaveSettings(&edited), "");
  for (const char* kept : {"<CyclePeriod>2000<", "<cell0>9<", "<Voltage>150<", "<Centroids>0<"}) {
    EXPECT_NE(m_folder.Read("settings").find(kept), before.npos) << kept;
  }
  m_folder.Write("settings", "damaged");
  EXPECT_EQ(m_session.SaveSettings(&edited),
            "[Plumb] WARNING : Could not load settings file: '" + m_folder / "settings");
  EXPECT_EQ(m_folder.Read("settings"), "damaged");
}

}  // namespace
}  // namespace classic
