/*
 * Tests the container that keeps named, typed items in an XML file. Items are added in one of
 * several formats and storage methods, saved, opened again and found by class number. A container
 * has a current position: searches move it forward, and reading, writing out and removing apply to
 * the item it stands on.
 */
#include <gtest/gtest.h>

#include "core/CameraGeometry.h"
#include "foundation/ErrorHandler.h"
#include "ostra/calibration/VSContainer.h"
#include "support/TemporaryFolder.h"

namespace {

template <class Stored>
std::string Record(std::int32_t type, const std::string& name, Stored number, std::int32_t rows = 1) {
  // Five 32-bit integers in native byte order, then the name with its closing zero, which the
  // length counts, then one number. The type has to suit Stored: 30 goes with 16 bits, 0 with a
  // double.
  const std::int32_t header[] = {type, rows, 1, 0, static_cast<std::int32_t>(name.size() + 1)};
  return std::string(reinterpret_cast<const char*>(header), sizeof header) + name + '\0' +
         std::string(reinterpret_cast<const char*>(&number), sizeof number);
}

}  // namespace

TEST(Container, ReadsEveryKindOfArchive) {
  const std::string mat = Record<std::int16_t>(30, "h", 900) + Record(0, "tgAlpha", 0.25);
  const std::tuple<int, std::string, int> cases[] = {
      {0, mat, 0},
      {1, Record(51, "meta", 'x') + Record(1, "h", 65.0) + mat, 0},
      {2, "h = 900;\ntgAlpha = 0.25;", 0},
      {3, "<ZArchiveXML version=\"2.0\"><h>900</h><tgAlpha>0.25</tgAlpha></ZArchiveXML>", 0},
      {0, Record(0, "x", 1.0, INT32_MAX) + mat, 1000000},
      {0, mat.substr(0, mat.size() - 1), 1000000},
      {4, mat, 1331018}};
  // ReadObject reports 1331013 for each failure here, and the cause stands in the root error. In
  // the second case a text record also named h comes first with 65, and the result must still be
  // 900. The record that claims INT32_MAX rows must fail although good records follow it.
  for (const auto& [format, bytes, root] : cases) {
    for (const int method : {0, 1}) {
      ZVSContainer container;
      container.New();
      ASSERT_EQ(container.AddObject(bytes, format, method, 13402, "geometry"), 0);
      std::unique_ptr<ZAnyObject> object;
      ASSERT_EQ(container.ReadObject(object), root ? 1331013 : 0) << format;
      if (root) {
        EXPECT_EQ(GetErrorHandler().GetRootError(), root);
      } else {
        EXPECT_EQ(dynamic_cast<OstraCameraGeometry&>(*object), OstraCameraGeometry(900, 0.25));
      }
    }
  }
}

TEST(Container, KeepsItemsInOrderInItsFile) {
  const support::TemporaryFolder folder;
  // The length is given because the first byte is zero and would otherwise end the string at once.
  const std::string file = folder / "a.vsc", bytes("\0\1\r\n\xFF", 5);
  ZVSContainer written, read;
  std::string name;
  int classId = 0;
  EXPECT_EQ(read.Open(file), 0);
  EXPECT_EQ(read.FindData(1, name), 1331006);

  written.New();
  EXPECT_EQ(written.AddObject("abc", 2, 0, 7, "a<b"), 0);
  EXPECT_EQ(written.AddObject("", 2, 0, 8, "gone"), 0);
  // Removes the item just added, so class 8 is not found later.
  EXPECT_EQ(written.RemoveObject(), 0);
  EXPECT_EQ(written.AddObject(bytes, 0, 1, 9, "last"), 0);
  EXPECT_EQ(written.AddObject(bytes, 0, 2, 9, ""), 1331014);
  ASSERT_EQ(written.Save(file), 0);
  EXPECT_NE(folder.Read("a.vsc").find("<Data name=\"a&lt;b\" classID=\"7\" format=\"2\" method=\"0\">\r\nYWJj</Data>"),
            std::string::npos);

  ASSERT_EQ(read.Open(file), 0);
  // Right after Open no item is current, so there is nothing to remove.
  EXPECT_EQ(read.RemoveObject(), 1331016);
  EXPECT_EQ(read.FindData(9, name), 0);
  EXPECT_EQ(read.WriteObjectToFile(folder / "bytes"), 0);
  EXPECT_EQ(folder.Read("bytes"), bytes);
  EXPECT_EQ(read.WriteObjectToFile(folder / "missing/bytes"), 1331019);
  // Class 7 stands before the current item of class 9, and the search does not wrap round;
  // ResetPos is needed first.
  EXPECT_EQ(read.FindData(7, name), 1331012);
  EXPECT_EQ(read.ResetPos(), 0);
  EXPECT_EQ(read.FindData(8, name), 1331012);
  EXPECT_EQ(read.ResetPos(), 0);
  EXPECT_EQ(read.FindNext(classId, name), 0);
  EXPECT_EQ(std::pair(classId, name), std::pair(7, std::string("a<b")));
}

TEST(Container, RefusesOtherFiles) {
  const support::TemporaryFolder folder;
  ZVSContainer container;
  EXPECT_EQ(container.Open(folder.Write("other", "<Container xmlns=\"other\"/>")), 1331001);
  EXPECT_EQ(container.ResetPos(), 1331010);
  EXPECT_EQ(container.Open(folder.Write("cut", "<Container")), 1331000);
  EXPECT_EQ(container.AddObject("", 0, 0, 1, ""), 1331015);
  EXPECT_EQ(container.Save(folder / "cut"), 1331002);
}
