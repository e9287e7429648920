/*
 * Checks what the scene and its buttons are to show, without drawing anything. Viewpoint gives the
 * viewport and the angles, GetLook the state of a button, MarkerScene the spots and arrows, and
 * ReadDynamicReference the reference positions the arrows lead to. The marker tests share a
 * network with one controller that is measuring: they place markers, call Update and then ask the
 * scene.
 */
#include "apps/oriel/content/Controls.h"
#include "apps/oriel/content/Markers.h"
#include "apps/oriel/content/Viewpoint.h"
#include "legacy/Rig.h"

namespace oriel {
namespace {

using Three = std::array<float, 3>;

TEST(Viewpoint, TheSideViewIsLetterBoxedAndTheCameraViewIsNot) {
  Viewpoint view;
  // 1000 / 1.83 gives a height of 546, and half of the remaining 254 lies on each side: 127.
  EXPECT_EQ(view.GetViewport(1000, 800), (Viewpoint::Viewport{127, 1000, 546, 1.83F}));
  // 183 / 1.83F is slightly less than 100, as the float lies just above 1.83, and the fraction is
  // cut off.
  EXPECT_EQ(view.GetViewport(183, 100).height, 99);
  // A width of 200 would need a height of 109. Only 100 are there, so the whole window is used
  // with its own aspect.
  EXPECT_EQ(view.GetViewport(200, 100), (Viewpoint::Viewport{0, 200, 100, 2}));
  view.SetCameraView(true);
  EXPECT_EQ(view.GetViewport(1000, 800), (Viewpoint::Viewport{0, 1000, 800, 1.25}));
  // A height of 0 must not lead to a division by zero.
  EXPECT_EQ(view.GetViewport(1000, 0).aspect, 1);
}

TEST(Viewpoint, OnlyTheSideViewTurnsAndItComesBackAsItWasLeft) {
  Viewpoint view;
  const auto turn = [&] {
    view.Drag(0.25, 0.125);
    view.RotateZ(90);
    view.Flip();
  };
  turn();
  view.SetCameraView(true);
  turn();
  // Neither the turns nor this call may touch the side view while the camera view is on; its own
  // angles are checked after switching back.
  view.GoHome();
  EXPECT_EQ(std::pair(view.GetOffset(), view.GetAngles_deg()), std::pair(Three{}, Three{0, 0, 90}));
  view.SetCameraView(false);
  EXPECT_EQ(view.GetAngles_deg(), (Three{45, 67.5, 90}));
  view.GoHome();
  EXPECT_EQ(std::pair(view.GetOffset(), view.GetAngles_deg()), std::pair(Three{3200, 0, -8000}, Three{0, 90, 90}));
}

TEST(Outlines, TheCameraDoesNotSeeWhatLiesBetweenItAndItsVolume) {
  const Segment front{{{-279, 0, -933}, {-755, 769, -2488}}}, flank{{{844, -860, -2800}, {1835, -1295, -6000}}};
  const auto count = [](bool isCameraView, const Segment& line) {
    // Counts exact matches, so 1 also means that the line is not drawn twice.
    return std::ranges::count(ListOutlines(isCameraView), line);
  };
  EXPECT_EQ(std::tuple(count(false, front), count(false, flank), count(true, front), count(true, flank)),
            std::tuple(1, 1, 0, 1));
  EXPECT_EQ(ListOutlines(false).size(), 40u);
}

TEST(Controls, FollowTheStateAndTheView) {
  // Gives one letter for each of the six buttons in turn; pressed takes precedence over enabled.
  const auto looks = [](int state, bool isCameraView) {
    std::string letters;
    for (int button = 0; button < 6; ++button) {
      const ButtonLook look = GetLook(static_cast<Button>(button), state, isCameraView);
      letters += look.isPressed ? 'P' : look.isEnabled ? 'e' : '-';
    }
    return letters;
  };
  EXPECT_EQ(looks(legacy::LookingForDevices, false), "----e-");
  EXPECT_EQ(looks(legacy::Idle, false), "ePeee-");
  EXPECT_EQ(looks(legacy::InError, true), "Pe--e-");
  EXPECT_TRUE(ShowsScene(legacy::InError, true) && !ShowsScene(legacy::InError, false) && !ShowsScene(0, true));
}

class MarkerSceneTest : public testing::Test {
 protected:
  MarkerSceneTest() {
    m_controller.SetCycleSettings(&m_settings);
    m_network.SetState(legacy::Measuring);
  }
  void Place(int port, int marker, const Point& place) {
    m_controller.GetPort(port).GetMarker(marker)->SetPosition(place[0], place[1], place[2], false);
  }

  // The controller gets only a pointer to these settings, so they are declared before the network
  // and outlive it. The ports have 1, 0, 0, 3 and 1 markers.
  const ZOstraCycleSettings m_settings = legacy::CycleSettingsWith({1, 0, 0, 3, 1});
  legacy::ZOstraNetworkData m_network;
  legacy::ZOstraControllerData& m_controller = *m_network.AddController({});
};

TEST_F(MarkerSceneTest, AMarkerThatIsLostStaysInRedUntilTheMarkersChange) {
  MarkerScene scene(m_network, {});
  Place(0, 0, {1, 2, 3});
  scene.Update();
  EXPECT_TRUE(scene.GetSpots().empty());  // no cycle has come yet
  m_network.NotifyNewCycle();
  scene.Update();
  EXPECT_EQ(scene.GetSpots().at(0), (Spot{{1, 2, 3}, MarkerScene::seen}));
  // This x alone means that the marker is not seen; the other two coordinates do not matter.
  Place(0, 0, {-99999, 5, 5});
  scene.Update();
  EXPECT_EQ(scene.GetSpots().at(0), (Spot{{1, 2, 3}, MarkerScene::lost}));

  // Makes the scene forget former places. Of the 1 + 3 + 1 = 5 markers the lost one then has no
  // place to be shown at, which leaves 4.
  scene.OnTreeNotification(legacy::SettingsChanged);
  scene.Update();
  EXPECT_EQ(scene.GetSpots().size(), 4u);
  m_network.SetState(legacy::Ready);
  scene.Update();
  EXPECT_TRUE(scene.GetSpots().empty());
}

TEST_F(MarkerSceneTest, AnArrowLeadsFromAMarkerToItsReferenceFromTheThresholdOn) {
  Place(0, 0, {900, 0, 0});  // the probe has no reference, and neither has the last marker
  Place(3, 0, {-99999, 0, 0});
  // 4.999 from its reference at the origin, just below the threshold of 5, so without an arrow.
  Place(3, 1, {0, 4.999, 0});
  // Its distance to {13, 4, 0} is the root of 9 + 16, exactly 5, and the threshold itself already
  // gives an arrow.
  Place(3, 2, {10, 0, 0});
  Place(4, 0, {900, 0, 0});
  m_network.NotifyNewCycle();
  MarkerScene scene(m_network, {{{}, {}, {13, 4, 0}}, 5});
  scene.Update();
  ASSERT_EQ(scene.GetArrows().size(), 1u);
  EXPECT_EQ(scene.GetArrows()[0].shaft, (Segment{{{10, 0, 0}, {13, 4, 0}}}));
  EXPECT_EQ(std::ranges::count(scene.GetSpots(), Spot{{13, 4, 0}, MarkerScene::wanted}), 1);

  // With a threshold of 0 a marker that lies exactly on its reference would still reach it, but an
  // arrow without length must not appear.
  MarkerScene exact(m_network, {{{}, {0, 4.999, 0}}, 0});
  exact.Update();
  EXPECT_TRUE(exact.GetArrows().empty());
}

TEST(Arrow, ItsHeadIsAThirdOfItAndWideEnoughToBeSeen) {
  // The length of 30 gives a head of 10 that begins at y = 20. A third of that height would be too
  // thin, so the radius stays at 40.
  const Arrow small({0, 0, 0}, {0, 30, 0});
  EXPECT_EQ(std::tuple(small.headHeight, small.headRadius, small.headFrame[9], small.headFrame[13]),
            std::tuple(10, 40, 1, 20));
  // All three are 900 long, the last as the root of 90000 + 360000 + 360000. The axes of the head
  // must keep unit length even where the arrow runs along z.
  for (const Point& to : {Point{900, 0, 0}, {0, 0, -900}, {300, 600, 600}}) {
    const Arrow large({}, to);
    EXPECT_NEAR(large.headRadius, 100, 1e-9);
    for (const int axis : {0, 4, 8}) {
      EXPECT_NEAR(std::hypot(large.headFrame[axis], large.headFrame[axis + 1], large.headFrame[axis + 2]), 1, 1e-12);
    }
  }
}

TEST(DynamicReference, IsReadFromItsElementOrTheUserIsToldWhyNot) {
  const support::TemporaryFolder folder;
  // Writes to the same file each time, so a call replaces the content of the one before.
  const auto holding = [&](const std::string& text) {
    return folder.Write("reference", "<ZArchiveXML version=\"2.0\">" + text + "</ZArchiveXML>");
  };
  DynamicReference reference;
  // Each column is a point and the fourth row holds ones, so the two columns give {1, 2, 3} and
  // {4, 5, 6}. An empty text means success.
  EXPECT_EQ(ReadDynamicReference(holding("<InitialDynRef>[1, 4; 2, 5; 3, 6; 1, 1]</InitialDynRef>"), "2.5", reference),
            "");
  EXPECT_EQ(reference.positions, (std::vector<Point>{{1, 2, 3}, {4, 5, 6}}));
  EXPECT_EQ(reference.threshold_mm, 2.5);
  // An empty matrix is valid and clears the former positions; a threshold that is not a number
  // becomes 0 without a failure.
  EXPECT_EQ(ReadDynamicReference(holding("<InitialDynRef>[]</InitialDynRef>"), "far", reference), "");
  EXPECT_TRUE(reference.positions.empty() && reference.threshold_mm == 0);

  const std::string failure = "Failed to load the Dynamic Reference file: \n";
  EXPECT_EQ(ReadDynamicReference(holding(""), "5", reference), failure + folder / "reference");
  // Each text has one defect: nothing at all, a missing bracket, comma, number or last entry, or
  // no fourth row.
  for (const char* damaged : {"", "1, 4; 2, 5; 3, 6; 1, 1]", "[1, 4; 2, 5; 3, 6; 1, 1", "[1, 4; 2 5; 3, 6; 1, 1]",
                              "[1, 4; 2, 5; 3, ; 1, 1]", "[1, 4; 2, 5; 3, 6; 1]", "[1, 4; 2, 5; 3, 6]"}) {
    const std::string file = holding("<InitialDynRef>" + std::string(damaged) + "</InitialDynRef>");
    EXPECT_EQ(ReadDynamicReference(file, "5", reference), failure + file) << damaged;
  }
  EXPECT_EQ(ReadDynamicReference("none", "5", reference), failure + "none - File not found.");
}

}  // namespace
}  // namespace oriel
