#include "Bytes.h"
#include "ostra/wire/messages/ConfigurationMessages.h"
#include "ostra/wire/messages/ControllerMessages.h"
#include "peers/Connection.h"
#include "peers/ostra/Announcer.h"

using namespace peers;

namespace {

TEST(SystemInfo, ADriverTellsOfAtMostEightControllers) {
  std::string head = Text("") + Text("2.7.61") + Text("d") + Text("t") + Text("10.0.0.1") + I32(10);
  for (int number = 1; number <= 8; ++number) head += ControllerInfo(number, number == 2);
  ZSystemInfoDriver driver;
  ASSERT_EQ(Decode(driver, head + I32(1) + CameraInfo(3)), 0);
  EXPECT_EQ(Encoded(driver), head + I32(1) + CameraInfo(3));
  EXPECT_FALSE(driver.controllers[0].GetCamera());
  EXPECT_EQ(driver.controllers[1].timingBoard.softwareVersion, "Core code v3 extension code v12");
  EXPECT_NE(Printed(driver).find("  Software version (ext) : 12\n\nConnected cameras: \n-------------------\n"
                                 "OSTRA CAMERA SYSTEM INFORMATION: \n  Hardware Serial Number: OSC-SIM02\n"),
            std::string::npos);

  EXPECT_EQ(Decode(driver, head + I32(-1)), 0);
  EXPECT_TRUE(driver.cameras.empty());
  EXPECT_NE(Decode(driver, head + I32(0x7FFFFFFF) + CameraInfo(3)), 0);
}

TEST(SystemInfo, VersionsAgreeInTheirFirstTwoNumbers) {
  for (const auto& [version, fits] : {std::pair{"2.7", true},
                                      {"2.7.61", true},
                                      {"2.7beta", true},
                                      {"2.8.1", false},
                                      {"2.70", false},
                                      {"3.7", false},
                                      {"2", false},
                                      {"Undefined", false}}) {
    ZSystemInfo info;
    info.softwareVersion = version;
    EXPECT_EQ(info.IsSoftwareVersionCompatible("2.7"), fits) << version;
  }
}

TEST(SystemInfo, AProbeTravelsAsItsBaseAndPrintsTheRest) {
  const ZSystemInfoProbe probe;
  EXPECT_EQ(probe.GetClassId(), 12);
  EXPECT_EQ(Encoded(probe), Text("Undefined") + Text("Undefined"));
  EXPECT_TRUE(Printed(probe).ends_with(
      "Probe type:                No Probe\nPort number                65535\nProbe Tip Number:          No Tip\n"));
}

TEST(ControllerMessages, AStatusHoldsStatesFromOneToEleven) {
  for (const auto& [controller, camera, code] : {std::tuple{1, 11, 0}, {0, 6, 25201}, {12, 6, 25201}, {6, 12, 25201}}) {
    ZMessageController2ApplicationPC_status status;
    EXPECT_EQ(Decode(status, U16(controller) + 'x' + U16(camera)), code);
  }
}

}  // namespace
