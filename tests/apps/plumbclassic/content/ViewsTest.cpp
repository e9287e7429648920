/*
 * Checks the tables, texts and forms of the views as plain data, without a window. The fixture
 * builds a network with one controller and one camera, and its settings put five markers on port 0
 * and two on port 3, which makes seven rows. The tests set states and measured values on these
 * nodes and compare what the List functions show. The form stores what is typed in m_new and tints
 * it by comparison with the controller's settings.
 */
#include "apps/plumbclassic/content/NetworkProfile.h"
#include "apps/plumbclassic/content/Properties.h"
#include "apps/plumbclassic/content/SettingsForm.h"
#include "apps/plumbclassic/content/States.h"
#include "apps/plumbclassic/content/Tables.h"
#include "gui/content/Liveness.h"
#include "legacy/Rig.h"

namespace classic {
namespace {

using namespace legacy;
using enum SettingsForm::Field;

class ViewsTest : public testing::Test {
 protected:
  ViewsTest() {
    m_controller.SetCycleSettings(&m_settings);
    m_network.SetState(Ready);
  }

  static ZSystemInfoController Info() {
    ZSystemInfoController info;
    info.serialNumber = "OCT1";
    info.timingBoard.SetCoreCodeVersion("1.8");
    info.camera.serialNumber = "OSC1";
    return info;
  }

  const ZOstraCycleSettings m_settings = CycleSettingsWith({5, 0, 0, 2, 0});
  ZOstraNetworkData m_network;
  ZOstraControllerData& m_controller = *m_network.AddController(Info());
  ZOstraCameraData& m_camera = *m_controller.AddCamera(Info().camera, 0);
  ZOstraCycleSettings m_new = m_settings;
  SettingsForm m_form{m_controller, m_new};
};

TEST_F(ViewsTest, AMarkerIsRedWhenAnyCoordinateIsMissingAndAlwaysShowsNumbers) {
  m_controller.GetPort(3).GetMarker(0)->SetPosition(1.2344, -2, 3000, true);
  // A single coordinate of -99999 makes the marker red, even though the last argument is true.
  m_controller.GetPort(3).GetMarker(1)->SetPosition(1, -99999, 3, true);
  m_network.SetState(Measuring);
  m_network.NotifyNewCycle();
  const gui::Cells cells = ListPositions(m_network);
  EXPECT_EQ(cells.at(5),
            (std::vector<gui::Cell>{{"marker 1-3-1", gui::green, true}, {" 1.234"}, {"-2.000"}, {" 3000.000"}}));
  EXPECT_EQ(cells.at(6),
            (std::vector<gui::Cell>{{"marker 1-3-2", gui::red, true}, {" 1.000"}, {"-99999.000"}, {" 3.000"}}));
  EXPECT_EQ(ListControllerSpans(m_network), (std::vector<gui::Span>{{"Controller1", 7}}));
  EXPECT_EQ(ExplainNoQuality(ZOstraNetworkData()), "The Halden network contains no markers.");
}

TEST_F(ViewsTest, WithoutValuesOfNowNothingHasAColour) {
  // Looks at both views: the bars, whose frame is red when live because no centroid has been set,
  // and the positions.
  const auto isNeutral = [&] {
    const bool isLive = m_network.IsLive();
    EXPECT_EQ(ListBars(m_camera, isLive).at(0)[0].bar->frame, isLive ? gui::red : gui::neutral);
    return ListPositions(m_network).at(0)[0].ground == gui::neutral;
  };
  m_controller.SetState(static_cast<int>(OstraState::Measure));
  EXPECT_TRUE(isNeutral());  // not measured yet
  m_network.SetState(Measuring);
  EXPECT_TRUE(isNeutral());
  // Being in Measuring is not enough; a cycle has to arrive after the network entered that state.
  m_network.NotifyNewCycle();
  EXPECT_FALSE(isNeutral());

  // Under these settings the positions lose their colour; the former settings bring it back
  // without a new cycle.
  const ZOstraCycleSettings poses = CycleSettingsWith({5, 0, 0, 2, 0}, 32 | 4);
  m_controller.SetCycleSettings(&poses);
  EXPECT_TRUE(isNeutral());
  m_controller.SetCycleSettings(&m_settings);
  EXPECT_FALSE(isNeutral());
  m_network.SetState(Ready);
  m_network.SetState(Measuring);
  EXPECT_TRUE(isNeutral());  // what is there is from the last measurement
}

TEST_F(ViewsTest, ABarCanBeFullAndIsGreenWithACentroidWhateverTheErrorCode) {
  // A bar has a frame, a lower and an upper end, the ends as fractions of 4095. A maximum of 5000
  // is cut to 1. A minimum of 900 above a maximum of 300 becomes 299, one below the maximum, but
  // with a maximum of 0 it stays at 0.
  const struct {
    float centroid;
    std::uint16_t minimum, maximum;
    gui::Bar bar;
  } cases[] = {{5, 100, 5000, {gui::green, 100 / 4095., 1}},
               {5, 900, 300, {gui::green, 299 / 4095., 300 / 4095.}},
               {5, 900, 0, {gui::green, 0, 0}},
               {-99999, 1, 2, {gui::red, 1 / 4095., 2 / 4095.}}};
  ZOstraSensorQuality& sensor = m_camera.GetMarkerRecord(6)->at(2);
  sensor.SetErrorCode(13);
  for (const auto& [centroid, minimum, maximum, bar] : cases) {
    sensor.SetCentroid(centroid);
    sensor.SetMinIntensity(minimum);
    sensor.SetMaxIntensity(maximum);
    EXPECT_EQ(ListBars(m_camera, true).at(6).at(2).bar, bar) << maximum;
  }
  EXPECT_EQ(ListErrorTexts(m_camera).at(6).at(2).text, "Automatic window starts at pixel 0");
}

TEST_F(ViewsTest, EachKindOfNodeHasItsProperties) {
  m_camera.SetState(9);
  const std::pair<const ZOstraNodeData*, std::string> cases[] = {
      {nullptr, "No device selected.|Please select a device in the tree view.|"},
      {&m_network,
       "Device type: Halden network driver|State: Ready|Number of controllers: 1|Number of cameras: 1|Number of "
       "markers: 7|"},
      {&m_controller, "PCB firmware version: core 1.8, ext. Undefined|  |Name: Controller1|State: Running-Unit Test|"},
      {&m_camera, "Name: Camera1|State: Running-Camera Error|Parent controller: Controller1|Connector #: 0|"},
      {&m_controller.GetPort(0),
       "Device type: Wand Port|Name: Port 1-SP|Parent controller: Controller1|Number of markers: 5|"},
      {&m_controller.GetPort(2), "Device type: Smart Port|"},
      {m_controller.GetPort(3).GetMarker(1), "Device type: Marker|Name: marker 1-3-2|Parent port: Port 1-3|"}};
  for (const auto& [node, expected] : cases) {
    std::string text;
    for (const auto& [label, value] : ListProperties(node)) text += label + value + "|";
    EXPECT_NE(text.find(expected), text.npos) << text;
  }
}

TEST(Commands, AreOfferedByTheStateOfTheNetwork) {
  // One group for each state, with an x for an offered command. The fifth group alone lacks the m:
  // where the third command is offered, the menus are not.
  std::string table;
  for (int state = LookingForDriver; state <= Undefined; ++state) {
    for (const Command command : commands) table += IsOffered(command, state) ? 'x' : '-';
    table += AreMenusOffered(state) ? "m " : " ";
  }
  EXPECT_EQ(table, "----m ----m x---m xx--m --x- ---xm ----m ");
}

TEST_F(ViewsTest, APeriodAndItsFrequencyFollowEachOtherAndOneThatCannotBeIsNotStored) {
  // Periods are in microseconds: 1000000 / 10000 gives 100.00 Hz, and 30 Hz gives 33333. Refused
  // input shows NAN in the partner and leaves the stored 2000. 4294967296 is one more than 32 bits
  // hold, 1000001 Hz would need less than a microsecond, and 0.0001 Hz would need 10000000000 of
  // them.
  const struct {
    SettingsForm::Field field;
    const char *typed, *partner;
    std::uint32_t stored;
  } cases[] = {{CyclePeriod, "10000", "100.00", 10000},
               {CycleFrequency, "30", "33333", 33333},
               {CycleFrequency, "0.5", "2000000", 2000000},
               {CyclePeriod, "0", "NAN", 2000},
               {CyclePeriod, "", "NAN", 2000},
               {CyclePeriod, "1e3", "NAN", 2000},
               {CyclePeriod, "4294967296", "NAN", 2000},
               {CycleFrequency, "1000001", "NAN", 2000},
               {CycleFrequency, "0.0001", "NAN", 2000},
               {CycleFrequency, "-5", "NAN", 2000},
               {CycleFrequency, "1e999", "NAN", 2000},
               {CycleFrequency, "nan", "NAN", 2000}};
  for (const auto& [field, typed, partner, stored] : cases) {
    // Each case starts from the same settings; UpdateFields is needed so that the form shows them
    // again after m_new has changed behind its back.
    m_new = m_settings;
    m_form.UpdateFields();
    m_form.Type(field, typed);
    EXPECT_EQ(m_form.GetText(field), typed);
    EXPECT_EQ(m_form.GetText(field == CyclePeriod ? CycleFrequency : CyclePeriod), partner) << typed;
    EXPECT_EQ(m_new.cyclePeriod, stored) << typed;
    EXPECT_EQ(m_form.GetTint(CycleFrequency), SettingsForm::lightYellow) << typed;
  }

  m_form.Type(MarkerFrequency, "500");
  m_form.Type(OnTime, "0");
  m_form.Type(Port3, "300");
  m_form.Type(Port4, "65540");
  m_form.SetProbe(true);
  // 500 Hz becomes a period of 2000. The probe raises port 0 from 5 to 9, and 65540 is cut to the
  // largest 16-bit value.
  EXPECT_EQ(std::tuple(m_new.exposurePeriod, m_new.exposureActiveInterval), std::tuple(2000u, 0u));
  EXPECT_EQ(m_new.pulsesToSendToStroberPort, (std::array<std::uint16_t, 5>{9, 0, 0, 300, 65535}));
}

TEST_F(ViewsTest, TheSettingsOfAllControllersAreEditedWithTheFirst) {
  ZOstraControllerData& next = *m_network.AddController(Info());
  // Both forms share m_new, but input to the second is dropped while its controller is not the
  // first. UpdateFields then shows the 3 typed into the first form.
  SettingsForm form(next, m_new);
  m_form.Type(Port3, "3");
  form.SetProbe(false);
  form.Type(Port3, "7");
  form.UpdateFields();
  EXPECT_EQ(form.GetText(Port3), "3");
  EXPECT_TRUE(form.HasProbe());

  m_network.RemoveController(&m_controller);
  // This controller is the first now, so the same input is taken.
  form.Type(Port3, "7");
  EXPECT_EQ(m_new.pulsesToSendToStroberPort[3], 7);
}

TEST_F(ViewsTest, YellowIsWhatTheControllerDoesNotHaveYet) {
  const auto tints = [&] {
    std::string letters;
    for (const SettingsForm::Field field : {Wand, Port1, Port3, CyclePeriod}) {
      const auto tint = m_form.GetTint(field);
      letters += !tint ? '-' : tint == gui::white ? 'w' : tint == SettingsForm::darkYellow ? 'D' : 'L';
    }
    return letters;
  };
  EXPECT_EQ(tints(), "--ww");
  m_form.SetProbe(true);
  m_form.Type(Port3, "3");
  // Port 0 has gone from 5 to 9 and port 3 from 2 to 3; the two unchanged fields keep their look.
  EXPECT_EQ(tints(), "D-Lw");

  m_form.ShowCurrent(true);
  m_form.Type(Port3, "7");
  // While the current settings are shown, typing is ignored and the controller's 2 appears. The
  // edited 3 returns afterwards.
  EXPECT_EQ(tints() + m_form.GetText(Port3), "----2");
  m_form.ShowCurrent(false);
  m_network.SetState(Idle);
  // In Idle all four fields count as not sent yet, even the two that were never edited.
  EXPECT_EQ(tints() + m_form.GetText(Port3), "DDLL3");
}

TEST_F(ViewsTest, ACamerasNameSurvivesAnEmptyMapOfControllersButNotADamagedOne) {
  const support::TemporaryFolder folder;
  ZNetworkProfile profile;
  profile.AddCameraName(m_camera);
  profile.Save(folder / "names");
  profile.Load(folder / "names");
  ASSERT_NE(profile.GetCameraName("OSC1"), nullptr);

  profile.AddControllerProfile(m_controller);
  profile.Save(folder / "names");
  std::string text = folder.Read("names");
  profile.Load(folder.Write("names", text.replace(text.find("\"553\""), 5, "\"554\"")));
  // The name was in memory before this Load, so a damaged file also clears what the profile held.
  EXPECT_EQ(profile.GetCameraName("OSC1"), nullptr);
  EXPECT_TRUE(GetErrorHandler().IsEmpty());
}

}  // namespace
}  // namespace classic
