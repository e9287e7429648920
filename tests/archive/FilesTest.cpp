/*
 * Checks what ZArchiveXML does to its file: creating it, saving on Close, refusing contents it
 * cannot read, surviving a failed write and enciphering. The fixture's Write and Read go past the
 * archive, so the tests compare the very bytes on disk. Open(true) is for reading and Open(false)
 * for writing as well; written objects stay in memory until Close stores them.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "archive/ArchiveXML.h"
#include "foundation/ErrorHandler.h"
#include "support/FileSizeLimit.h"
#include "support/TemporaryFolder.h"

namespace {

namespace fs = std::filesystem;

// The folder is declared before the path because the path is built from it. GoogleTest makes a new
// fixture for each test, so no test finds the file of another.
class ArchiveFile : public testing::Test {
 protected:
  void Write(const std::string& text) const { folder.Write("settings.xml", text); }
  std::string Read() const { return folder.Read("settings.xml"); }

  const support::TemporaryFolder folder;
  const std::string path = folder / "settings.xml";
};

std::string Codes() { return GetErrorHandler().GetErrorCodeList(-1); }

}  // namespace

TEST_F(ArchiveFile, IsCreatedAndSaved) {
  ZArchiveXML archive(path);
  // Opening for reading does not create a missing file; it fails, and the error text names the
  // path.
  EXPECT_EQ(archive.Open(true), 1125);
  EXPECT_NE(GetErrorHandler().GetRootErrorText().find(path), std::string::npos);
  EXPECT_EQ(archive.Open(false), 0);
  // The new file is on the disk as soon as Open returns, before any Close.
  EXPECT_EQ(Read(), "<ZArchiveXML version=\"2.0\"/>\r\n");
  archive.WriteObject("A", 1);
  EXPECT_EQ(archive.Close(), 0);
  archive.WriteObject("A", 2);  // never saved

  ZArchiveXML again(path);
  int value = 0;
  EXPECT_EQ(again.Open(true) | again.ReadObject("A", value), 0);
  EXPECT_EQ(value, 1);
  EXPECT_EQ(ZArchiveXML().Open(false), 1124);
  EXPECT_EQ(ZArchiveXML(folder / "none/a.xml").Open(false), 1122);
  EXPECT_EQ(Codes(), "1122:1120:1134");
}

TEST_F(ArchiveFile, StaysUntouchedWhenItCannotBeRead) {
  std::string deep;
  // The elements are nested and not closed, which gives a parser that recurses without a limit
  // 100,000 levels to go down.
  for (int i = 0; i < 100000; ++i) deep += "<a>";
  const std::string cases[] = {"",
                               "x",
                               "<ZArchiveXML><A>1</A>",
                               "<ZArchiveXML><A>1</B></ZArchiveXML>",
                               "<html></html>",
                               deep,
                               "<!DOCTYPE a [<!ENTITY b SYSTEM \"file:///etc/passwd\">]><ZArchiveXML>&b;</ZArchiveXML>",
                               std::string(100, '\0')};
  for (const std::string& contents : cases) {
    Write(contents);
    ZArchiveXML archive(path);
    // Open(false) would create a missing file, but one that exists and cannot be read must not be
    // replaced by an empty archive.
    EXPECT_EQ(archive.Open(false), 1121);
    EXPECT_EQ(Codes(), "1121:1126") << contents.substr(0, 80);
    const std::string& text = GetErrorHandler().GetRootErrorText();
    // The text has to name the file and, by the next check, give a reason that is not empty.
    EXPECT_NE(text.find("($filepath=\"" + path + "\"$xmlError=\""), std::string::npos) << text;
    EXPECT_EQ(text.find("$xmlError=\"\""), std::string::npos) << text;
    // After the failed Open both writing and closing are refused, which is what keeps the contents
    // as they were.
    EXPECT_EQ(archive.WriteObject("A", 1), 1115);
    EXPECT_EQ(archive.Close(), 1120);
    EXPECT_EQ(Read(), contents);
  }
  fs::resize_file(path, std::uintmax_t{1} << 40);  // takes no room on the disk
  EXPECT_EQ(ZArchiveXML(path).Open(true), 1121);
}

TEST_F(ArchiveFile, OutlivesAFullDisk) {
  for (const bool enciphered : {false, true}) {
    // Without the file of the previous round, Open creates a new one in the mode under test.
    fs::remove(path);
    ZArchiveXML archive(path, 0, enciphered);
    ASSERT_EQ(archive.Open(false), 0);
    const std::string before = Read();
    archive.WriteObject("A", std::string(100000, 'x'));

    {
      // The text of 100,000 characters cannot fit into 4096 bytes. The limit ends with this block,
      // so the second Close can succeed.
      const support::FileSizeLimit fullDisk(4096);
      EXPECT_EQ(archive.Close(), 1120);
    }
    EXPECT_EQ(Codes(), "1120:1134");
    // The failed Close has left the old file whole rather than cut off at the limit.
    EXPECT_EQ(Read(), before);
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / ""), {}), 1) << "nothing is left beside it";

    EXPECT_EQ(archive.Close(), 0) << "the settings are still in memory";
    EXPECT_GT(Read().size(), 100000);
  }
}

TEST_F(ArchiveFile, IsEncipheredAsAWhole) {
  // Three archives share one file and differ in the key alone; the last one uses the default.
  ZArchiveXML archive(path, 0, true, "key"), other(path, 0, true, "another key"), shared(path, 0, true);
  EXPECT_EQ(archive.Open(false) | archive.WriteObject("A", 12345) | archive.Close(), 0);
  const std::string text = Read();
  EXPECT_EQ(text.find_first_not_of("0123456789ABCDEF"), std::string::npos);
  // The text is padded to blocks of 8 bytes, by at least one byte, and a byte takes two digits: 20
  // bytes become 24 and give 48 digits, and 16 bytes also become 24.
  EXPECT_EQ(text.size(), 2 * (archive.GetContents().size() / 8 + 1) * 8);
  int value = 0;
  EXPECT_EQ(archive.Open(true) | archive.ReadObject("A", value), 0);
  EXPECT_EQ(value, 12345);

  std::string kept;
  // The explicit length keeps the zero byte in the string. What comes back ends before it.
  EXPECT_EQ(archive.Open(false) | archive.WriteObject("Text", std::string("a\0b", 3)) | archive.Close(), 0);
  EXPECT_EQ(archive.Open(true) | archive.ReadObject("Text", kept), 0) << "a zero byte would end the whole file";
  EXPECT_EQ(kept, "a");

  // A wrong key gives the same code as a file that is not readable XML.
  EXPECT_EQ(other.Open(true), 1121);
  EXPECT_EQ(shared.Open(true), 1121);
  fs::remove(path);
  EXPECT_EQ(shared.Open(false) | shared.Open(true), 0);
}
