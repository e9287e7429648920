/*
 * Checks that a ZStringTable comes back from its file with its texts, and that an entry with an
 * empty text counts as absent.
 */
#include "archive/StringTable.h"

#include "support/TemporaryFolder.h"

TEST(StringTable, KeepsItsTextsInAFileAndCountsAnEmptyOneAsAbsent) {
  const support::TemporaryFolder folder;
  ZStringTable written, read;
  // Key 7 can be added again while its text is empty; once it is "seven", a further Add is
  // refused.
  EXPECT_TRUE(written.Add(-3, "a < b") && written.Add(5, "") && written.Add(7, "") && written.Add(7, "seven"));
  EXPECT_FALSE(written.Add(7, "eight"));
  ASSERT_TRUE(written.Save(folder / "texts.xml"));

  EXPECT_FALSE(read.Load(folder / "none.xml"));
  // A table without entries fails to load, just like a missing file.
  EXPECT_FALSE(read.Load(folder.Write("empty.xml", "<ZArchiveXML version=\"2.0\"><StringTable/></ZArchiveXML>")));
  ASSERT_TRUE(read.Load(folder / "texts.xml"));
  EXPECT_EQ(read.GetText(-3), "a < b");
  EXPECT_EQ(read.GetText(7), "seven");
  EXPECT_FALSE(read.Contains(5));
  EXPECT_EQ(read.GetText(5), "Unknown Error");
}
