/*
 * Checks that a camera's node info survives being written to XML and read back, and that a
 * description with a missing element or too many lens units is refused with the right error codes.
 */
#include <gtest/gtest.h>

#include "archive/ArchiveXML.h"
#include "foundation/ErrorHandler.h"
#include "mirel/wire/NodeInfo.h"
#include "peers/mirel/Camera.h"

namespace {

int Read(const std::string& description, ZMirelCameraNodeInfo& camera) {
  ZArchiveXML archive;
  return archive.SetContents(description, true) + archive.ReadObject("NodeInfo", camera);
}

TEST(NodeInfo, ComesBackAsItWasWritten) {
  ZMirelCameraNodeInfo written, read;
  ASSERT_EQ(Read(peers::mirel::CameraIdentity().GetDescription(), written), 0);
  // A negative value shows that the sign survives the round trip, and index 3 that a lens unit
  // keeps its place when the ones between are absent.
  written.enabledZonesBitfield = -3;
  EXPECT_EQ(written.AddLensUnitInfo(-1, {}), 210602);
  EXPECT_EQ(written.AddLensUnitInfo(3, ZMirelLensUnitInfo(written.lensUnits[0])), 0);
  ZArchiveXML archive;
  archive.SetContents({}, false);
  ASSERT_EQ(archive.WriteObject("NodeInfo", written), 0);
  ASSERT_EQ(Read(archive.GetContents(), read), 0);
  EXPECT_TRUE(read == written);
  EXPECT_EQ(read.lensUnits.at(3).pcbSerialNumber, "MRL-1-L");

  // Another address still means the same node.
  read.ipAddress = "10.0.0.9";
  EXPECT_TRUE(read.IsSameNode(written));
  EXPECT_FALSE(read.IsSameNode(ZMirelLocalSyncNodeInfo()));
}

TEST(NodeInfo, OfACameraIsRefusedWhenItIsIncompleteOrHuge) {
  const struct {
    std::string from, to;
    int below;  // the camera's own code; 0: it is read
  } cases[] = {{"<IpAddress>127.0.0.1</IpAddress>", "", 210500},
               {"<DSPImageName>dsp-1</DSPImageName>", "", 210700},
               {"Units>1<", "Units>1025<", 210600},
               {"Units>1<", "Units>1024<", 0},
               {"Units>1<", "Units>-5<", 0}};
  for (const auto& [from, to, below] : cases) {
    std::string description = peers::mirel::CameraIdentity().GetDescription();
    ZMirelCameraNodeInfo camera;
    // The text to replace must occur in the description, or replace() throws because find()
    // returned npos.
    EXPECT_EQ(Read(description.replace(description.find(from), from.size(), to), camera) != 0, below != 0) << to;
    EXPECT_TRUE(!below || (GetErrorHandler().ContainsError(below) && GetErrorHandler().ContainsError(210600))) << to;
  }
}

}  // namespace
