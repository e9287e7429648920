/*
 * Checks the tree of network, controllers, ports, cameras and markers, and the files in which its
 * names are kept. The fixture attaches a Diary to the root, and Add hangs in a controller and
 * gives it markers through cycle settings; the notifications on the way become lines of code and
 * name in the Diary. Take hands out the lines gathered since the last call, so a step that is not
 * to be seen again has to be taken before the next one.
 */
#include "legacy/Profiles.h"

#include <linux/capability.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "legacy/Rig.h"
#include "support/TemporaryFolder.h"

namespace legacy {
namespace {

using Lines = std::vector<std::string>;

class TreeTest : public testing::Test {
 protected:
  TreeTest() { m_root.Attach(&m_diary); }

  // The array markers holds one count per port, index 0 being the port named SP. The names take
  // their digits from the serial number: OCT7 becomes Controller7, and A just Controller.
  ZOstraControllerData& Add(const std::string& serialNumber, std::array<std::uint16_t, 5> markers = {}) {
    ZSystemInfoController info;
    info.serialNumber = serialNumber;
    info.camera.serialNumber = serialNumber + "c";
    ZOstraControllerData& controller = *m_root.AddController(info);
    controller.AddCamera(info.camera, 0);
    const ZOstraCycleSettings settings = CycleSettingsWith(markers);
    controller.SetCycleSettings(&settings);
    return controller;
  }

  Diary m_diary;
  ZOstraNetworkData m_root;
};

TEST_F(TreeTest, AControllerComesWithItsPortsAndGoesWithAllThatItHas) {
  ZOstraControllerData& controller = Add("OCT7", {3, 0, 0, 2, 0});
  EXPECT_EQ(m_diary.Take(),
            (Lines{"100 Controller7", "100 Port 1-SP", "100 Port 1-1", "100 Port 1-2", "100 Port 1-3", "100 Port 1-4",
                   "102 ", "100 Camera7c", "103 Controller7", "105 Controller7", "104 Port 1-SP", "104 Port 1-3"}));
  for (const char* name : {"marker 1-SP-3", "marker 1-3-2", "Port 1-4", "Camera7c", "Controller7"}) {
    EXPECT_TRUE(m_root.NameExists(name)) << name;
  }
  EXPECT_FALSE(m_root.NameExists("marker 1-3-3"));
  ZOstraCameraData& camera = *controller.GetCameras().At(0);
  // 3 markers on SP and 2 on port 3 give the camera 5 records, numbered 0 to 4.
  EXPECT_NE(camera.GetMarkerRecord(4), nullptr);
  EXPECT_EQ(camera.GetMarkerRecord(5), nullptr);

  controller.GetPort(3).RemoveMarkers(1, true);
  EXPECT_EQ(m_diary.Take(), (Lines{"101 marker 1-3-2", "104 Port 1-3"}));
  EXPECT_EQ(camera.GetNumberOfMarkers(), 4);

  m_root.RemoveAllControllers();
  EXPECT_EQ(Lines(m_diary.lines.begin() + 5, m_diary.lines.end()),
            (Lines{"101 Camera7c", "103 Controller7", "101 Controller7", "102 "}));
}

TEST_F(TreeTest, ThoseBehindAControllerThatGoesAreNamedAfterTheirNewPlace) {
  ZOstraControllerData& first = Add("A");
  Add("OCT2");
  const ZOstraControllerData& third = Add("OCT3", {0, 0, 0, 0, 1});
  EXPECT_EQ(first.GetName(), "Controller");
  m_root.RemoveController(&first);
  // Removing index 0 moves OCT3 from index 2 to 1. Names count from 1, hence Port 2-SP and marker
  // 2-4-1.
  EXPECT_EQ(third.GetIndex(), 1);
  EXPECT_EQ(third.GetPort(0).GetName(), "Port 2-SP");
  EXPECT_EQ(third.GetPort(4).GetMarker(0)->GetName(), "marker 2-4-1");
}

TEST_F(TreeTest, CursorsWalkSideBySide) {
  ZOstraControllerData *first = &Add("OCT1"), *second = &Add("OCT2");
  int one = 0, other = 0;
  // The cursor lives with the caller, and 0 means not started: GetNextController finds nothing
  // until GetFirstController has set it.
  EXPECT_EQ(m_root.GetNextController(&one), nullptr);
  EXPECT_EQ(m_root.GetFirstController(&one), first);
  EXPECT_EQ(m_root.GetNextController(&one), second);
  EXPECT_EQ(m_root.GetFirstController(&other), first);
  EXPECT_EQ(m_root.GetNextController(&one), nullptr);
  EXPECT_EQ(m_root.GetNextController(&other), second);
}

TEST_F(TreeTest, OnlyAnErrorIsAnnouncedTwiceAndTheNetworkFindsBackFromIt) {
  for (const int state : {Ready, Ready, InError, InError}) m_root.SetState(state);
  // Ready is announced once and InError both times, which makes 3.
  EXPECT_EQ(m_diary.Take().size(), 3u);
  m_root.UpdateState();
  EXPECT_EQ(m_root.GetState(), LookingForDevices);

  ZOstraControllerData& controller = Add("OCT1");
  // The last two rows share device state 6 but end in Idle and Ready, so the state before the
  // error counts too, and the second InError must not overwrite it.
  for (const auto& [before, device, after] :
       {std::tuple(Idle, 7, Measuring), {Measuring, 6, Idle}, {Ready, 6, Ready}}) {
    for (const int state : {before, InError, InError}) m_root.SetState(state);
    controller.SetState(device);
    m_root.UpdateState();
    EXPECT_EQ(m_root.GetState(), after);
  }
}

TEST(Marker, OnlyAPositionWithoutAnyCoordinateStaysOutOfTheStatistics) {
  ZOstraMarkerData marker;
  marker.SetPosition(0, 5, 5, true);
  marker.SetPosition(4, 5, 5, true);
  // A coordinate of -99999 is a missing one. With all three missing the position is left out, as
  // is the next one for its false flag, so the deviation still comes from x = 0 and x = 4 alone.
  marker.SetPosition(-99999, -99999, -99999, true);
  marker.SetPosition(100, 5, 5, false);
  EXPECT_EQ(marker.GetMeanDeviation(), 1);
  // One missing coordinate makes the position invalid, yet it enters the statistics with its
  // -99999 and drives the deviation up.
  marker.SetPosition(-99999, 5, 5, true);
  EXPECT_FALSE(marker.IsPositionValid());
  EXPECT_GT(marker.GetMeanDeviation(), 1000);
}

TEST(SensorQuality, TellsItsErrorInWordsWhereTheTableHasThem) {
  ZOstraSensorQuality sensor;
  EXPECT_EQ(sensor.GetErrorText(), "No valid image");
  // A code without a text is shown as its number, but with an empty table the answer is Unknown
  // Error.
  for (const auto& [code, text] : {std::pair(0, "No error"), {7, "7"}, {8000, "8000"}, {20000, "No valid image"}}) {
    sensor.SetErrorCode(code);
    EXPECT_EQ(sensor.GetErrorText(), text);
  }
  EXPECT_EQ(ZOstraSensorQuality(std::make_shared<ZStringTable>()).GetErrorText(), "Unknown Error");
}

// From now on the modes of files count for root too.
void BecomePlainUser() {
  __user_cap_header_struct header{_LINUX_CAPABILITY_VERSION_3, 0};
  // Version 3 of the interface reads two data blocks, and leaving both at zero drops all
  // capabilities of the calling thread, which pid 0 stands for.
  const __user_cap_data_struct none[_LINUX_CAPABILITY_U32S_3]{};
  syscall(SYS_capset, &header, none);
}

TEST_F(TreeTest, ANamesFileOfSomebodyElseStays) {
  ZOstraControllerData& controller = Add("OCT1", {});
  for (const auto& [mode, lacking] : {std::pair(0000, "read"), {0200, "read"}, {0400, "write"}}) {
    const support::TemporaryFolder folder;
    const std::string path = folder.Write("names.xml", "<ZArchiveXML></ZArchiveXML>");
    EXPECT_EQ(ExplainLoss(path), "");
    const std::string loss = std::string("No right to ") + lacking + " '" + path + "': nothing will be saved there.";
    chmod(path.c_str(), mode);
    const auto save = [&] {
      BecomePlainUser();
      // _exit ends the child without destructors or exit handlers. Its code carries the verdict: 0
      // only if saving failed and the loss is explained word for word.
      _exit(!SaveProfile(path, "Names", controller) && ExplainLoss(path) == loss ? 0 : 1);
    };
    // The call runs in a child process, so the parent keeps the capabilities that the child gives
    // up.
    EXPECT_EXIT(save(), testing::ExitedWithCode(0), "");
    EXPECT_EQ(folder.Read("names.xml"), "<ZArchiveXML></ZArchiveXML>");
  }
}

TEST_F(TreeTest, NamesOutliveADamagedFile) {
  const support::TemporaryFolder folder;
  const std::string path = folder.Write("names.xml", "<ZArchiveXML><half");
  ZOstraControllerData& controller = Add("OCT1", {0, 0, 0, 2, 0});
  // The angle brackets would break the XML if they were written unescaped.
  controller.GetPort(3).GetMarker(1)->SetName("<knee>", false);
  ZOstraControllerData stored;
  EXPECT_FALSE(LoadProfile(path, "Names", stored));

  ASSERT_TRUE(SaveProfile(path, "Names", controller));
  EXPECT_EQ(folder.Read("names.xml.damaged"), "<ZArchiveXML><half");
  ASSERT_TRUE(LoadProfile(path, "Names", stored));
  EXPECT_EQ(stored.GetName(), "Controller1");
  ASSERT_EQ(stored.GetNumberOfMarkers(), 2);
  EXPECT_EQ(stored.GetPort(3).GetMarker(1)->GetName(), "<knee>");
}

}  // namespace
}  // namespace legacy
