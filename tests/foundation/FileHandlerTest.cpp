/*
 * Exercises the path, search, copy, conversion and numbering functions of ZFileHandler, together
 * with the ZStringList that carries their results. Pure path functions are checked against tables
 * of input and expected text. The others work on real files in a TemporaryFolder that each test
 * makes for itself, and the results are read back from disk. Failures show up as false, as a code
 * other than 0, or as an entry in the handler of GetErrorHandler.
 */
#include "foundation/files/FileHandler.h"

#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <thread>

#include "foundation/ErrorHandler.h"
#include "platform/InstallationRoot.h"
#include "support/TemporaryFolder.h"

namespace {

std::vector<std::string> Entries(const ZStringList& list) { return {list.begin(), list.end()}; }

// Moves the modification time back by the given seconds, so that two files differ in age without
// the test having to wait.
void SetAge(const std::string& path, int seconds) {
  std::filesystem::last_write_time(path, std::filesystem::file_time_type::clock::now() - std::chrono::seconds(seconds));
}

}  // namespace

TEST(StringList, TakesTextsApart) {
  ZStringList list;
  EXPECT_EQ(list.GetAt(0), nullptr);
  // Empty parts at the start and in the middle are kept, but the separator at the end opens no
  // further part.
  list.Split(",a,,b,", ',');
  EXPECT_EQ(Entries(list), (std::vector<std::string>{"", "a", "", "b"}));
  // An index past the end gives the last text; only the empty list above gives null.
  EXPECT_STREQ(list.GetAt(9), "b");
  // Both kinds of slash and the dots separate here, and empty parts are dropped, unlike in Split.
  // The earlier contents are replaced.
  list.SplitPathAndExtensions("\\dir//run.a.txt");
  EXPECT_EQ(Entries(list), (std::vector<std::string>{"dir", "run", "a", "txt"}));
  std::string path;
  // Both bounds are included. The list has four parts, so a range up to index 4 fails.
  EXPECT_TRUE(list.Join(0, 1, path));
  EXPECT_EQ(path, "dir/run");
  EXPECT_FALSE(list.Join(2, 4, path));
}

TEST(FileHandler, NormalisesPaths) {
  // A ".." takes away the folder before it, but is kept at the start of a relative path and
  // dropped at the root. "a\\.." stays as it is, because reducing it would leave an empty text.
  const std::pair<std::string, std::string> cases[] = {
      {"C:\\a\\.\\b\\..\\c", "C:/a/c"},
      {"..\\..\\x", "../../x"},
      {"a\\..", "a/.."},
      {"/a//b/../c/", "/a/c"},
      {"/../a", "/a"},
      {"/a/..", "/"},
      {"", ""},
  };
  for (const auto& [path, normal] : cases) EXPECT_EQ(ZFileHandler::NormalisePath(path), normal) << path;

  const std::string current = ZFileHandler::GetCurrentDirectory();
  EXPECT_EQ(ZFileHandler::MakeAbsolutePath(""), current);
  EXPECT_EQ(ZFileHandler::MakeAbsolutePath("x\\..\\y"), current + "/y");
  // A path with a drive letter counts as absolute even without a slash after the colon.
  EXPECT_EQ(ZFileHandler::MakeAbsolutePath("C:x"), "C:x");
  EXPECT_EQ(ZFileHandler::MakeAbsolutePath("/a/./b", "c"), "/a/b/c");
  // This one folder name is mapped to the installation root, whatever base is given and in lower
  // case too.
  EXPECT_EQ(ZFileHandler::MakeAbsolutePath("/a", "c:\\ZCamera"), platform::GetInstallationRoot());
}

TEST(FileHandler, FindsParents) {
  const std::pair<std::string, std::string> cases[] = {
      {"C:\\file.txt", "C:"}, {"C:\\a\\b.txt", "C:/a"}, {"/a/b/", "/a"}, {"/a", "/"}, {"file.txt", "none"},
      {"/", "none"},
  };
  for (const auto& [path, expected] : cases) {
    // The preset value shows that the output stays untouched when there is no parent, as for "/"
    // and a bare name.
    std::string parent = "none";
    EXPECT_EQ(ZFileHandler::GetParentDirectory(path, parent), expected != "none");
    EXPECT_EQ(parent, expected) << path;
  }
}

TEST(FileHandler, KnowsValidNames) {
  EXPECT_TRUE(ZFileHandler::IsValidFileName("C:\\dir\\file.txt", false));
  EXPECT_TRUE(ZFileHandler::IsValidFileName("/dir/file.txt", false));
  // A colon is accepted only as part of the drive at the start. With true as second argument the
  // name must have no folder in front.
  EXPECT_FALSE(ZFileHandler::IsValidFileName("C:\\dir\\a:b.txt", false));
  EXPECT_FALSE(ZFileHandler::IsValidFileName("C:\\dir\\file.txt", true));
  EXPECT_FALSE(ZFileHandler::IsValidFileName("file?.txt", true));
  EXPECT_TRUE(ZFileHandler::IsValidFileName("file.txt", true));
}

TEST(FileHandler, MatchesPatterns) {
  const support::TemporaryFolder folder;
  for (const char* name : {"A.VSG", "x.y.vsg", "a.vsgx", "log_a_b.txt"}) folder.Write(name);
  std::filesystem::create_directories(folder / "sub.vsg/deep.vsg");
  // The link leads back to the top folder. A recursive search that followed it would find the same
  // files again, or never end.
  std::filesystem::create_directory_symlink(folder / "", folder / "sub.vsg/back");
  folder.Write("sub.vsg/b.vsg");

  // Matching ignores case and covers the whole name, so "*.vsg" leaves out a.vsgx. A star may
  // stand for nothing, as in "LOG*_a_b.txt", and must try later places, as "*_B*" does after the
  // first underscore. A question mark is no wildcard: "?.VSG" does not find A.VSG. The folder
  // sub.vsg is not listed as a file.
  const std::pair<std::string, std::vector<std::string>> cases[] = {
      {"*.vsg", {folder / "A.VSG", folder / "x.y.vsg"}},
      {"LOG*_a_b.txt", {folder / "log_a_b.txt"}},
      {"*_B*", {folder / "log_a_b.txt"}},
      {"?.VSG", {}},
      {"", {}},
      {"sub.vsg/*", {}},
  };
  for (const auto& [pattern, expected] : cases) {
    ZStringList files;
    EXPECT_EQ(ZFileHandler::ListFiles(folder / "", files, pattern), static_cast<int>(expected.size()));
    EXPECT_EQ(Entries(files), expected) << pattern;
  }
  ZStringList all;
  // Two files at the top, the folder sub.vsg, and deep.vsg and b.vsg inside it make 5.
  EXPECT_EQ(ZFileHandler::ListRecursively(folder / "", all, ZFileHandler::Kind::Both, "*.vsg"), 5);
  EXPECT_EQ(all.GetAt(9), folder / "sub.vsg/deep.vsg");

  EXPECT_TRUE(ZFileHandler::FileExists(folder / "a.vsg"));
  EXPECT_TRUE(ZFileHandler::FileExists(folder / "*.txt"));
  EXPECT_FALSE(ZFileHandler::FileExists(folder / "*.xml"));
  EXPECT_FALSE(ZFileHandler::FileExists(folder / "sub.vsg"));
  EXPECT_TRUE(ZFileHandler::DirectoryExists(folder / "SUB.vsg"));
}

TEST(FileHandler, LookingAroundLeavesTheCurrentFolderAlone) {
  const support::TemporaryFolder folder;
  folder.Write("a.txt", "12345");
  const std::string current = ZFileHandler::GetCurrentDirectory();
  std::atomic<bool> isDone = false;
  // The current folder belongs to the whole process. If a look-up changed it even for a moment,
  // the loop in the main thread could see that, which is why the look-ups are repeated 300 times
  // beside it.
  std::thread lookUps([&] {
    ZStringList files;
    for (int i = 0; i < 300; ++i) {
      EXPECT_EQ(ZFileHandler::GetFileSize(folder / "a.txt"), 5);
      EXPECT_GT(ZFileHandler::GetModificationTime(folder / "*.txt"), 0);
      EXPECT_TRUE(ZFileHandler::DirectoryExists(folder / ""));
      EXPECT_EQ(ZFileHandler::ListFiles(folder / "", files), 1);
    }
    isDone = true;
  });
  while (!isDone) EXPECT_EQ(ZFileHandler::GetCurrentDirectory(), current);
  lookUps.join();
}

TEST(FileHandler, CopiesAndMovesWithoutLoss) {
  const support::TemporaryFolder folder;
  const std::string older = folder.Write("older", "old"), newer = folder.Write("newer", "new"),
                    empty = folder.Write("empty");
  SetAge(older, 100);
  // With true as third argument a newer target is not overwritten; further down, the move from
  // newer to older passes the same check.
  EXPECT_FALSE(ZFileHandler::CopyFile(older, newer, true));
  EXPECT_FALSE(ZFileHandler::MoveFile(older, newer, true));
  EXPECT_FALSE(ZFileHandler::MoveFile(folder / "missing", newer));
  EXPECT_FALSE(ZFileHandler::CopyFile(older, folder / "missing/a"));
  // Source and target are the same file here. Opening the target for writing first would empty it,
  // so the content is checked afterwards.
  EXPECT_TRUE(ZFileHandler::MoveFile(newer, newer));
  EXPECT_TRUE(ZFileHandler::CopyFile(newer, newer));
  EXPECT_EQ(folder.Read("newer"), "new");

  // An empty file has no bytes to copy, yet the copy must exist and count as a success.
  EXPECT_TRUE(ZFileHandler::CopyFile(empty, folder / "copy"));
  EXPECT_TRUE(ZFileHandler::FileExists(folder / "copy"));
  EXPECT_TRUE(ZFileHandler::MoveFile(newer, older, true));
  EXPECT_EQ(folder.Read("older"), "new");
  EXPECT_FALSE(ZFileHandler::FileExists(newer));
}

TEST(FileHandler, FailuresAreRaised) {
  const support::TemporaryFolder folder;
  const std::string a = folder.Write("a", "A"), b = folder.Write("b", "B");
  EXPECT_EQ(ZFileHandler::CheckPermissions(a, 2), 0);
  EXPECT_EQ(ZFileHandler::CheckPermissions(folder / "missing", 0), 1900);
  // Renaming onto an existing file is refused and leaves that file's content, whereas the plain
  // POSIX rename would replace it.
  EXPECT_EQ(ZFileHandler::Rename(a, b), 1901);
  EXPECT_EQ(folder.Read("b"), "B");
  EXPECT_EQ(ZFileHandler::DeleteFile(folder / "missing"), 1902);
  // The latest failure has become the root; the codes 1900 and 1901 raised before it no longer
  // stand there.
  EXPECT_EQ(GetErrorHandler().GetRootErrorText(),
            "ZFileHandler::DeleteFile() Error \n\t Removing the file failed. (ZFILEHANDLER_DELETEFILE_REMOVEFAILED)");
  EXPECT_EQ(ZFileHandler::DeleteFile(a), 0);
  EXPECT_FALSE(ZFileHandler::RemoveDirectory(""));
}

TEST(FileHandler, RemovesALinkAndNotWhatItLeadsTo) {
  const support::TemporaryFolder folder;
  ASSERT_TRUE(ZFileHandler::CreateDirectory(folder / "kept"));
  folder.Write("kept/file", "A");
  std::filesystem::create_directory_symlink("kept", folder / "link");
  // With the slash at its end the path leads through the link into kept. Even so, only the link
  // may go, and the folder with its file must stay.
  EXPECT_TRUE(ZFileHandler::RemoveDirectory(folder / "link/"));
  EXPECT_FALSE(std::filesystem::is_symlink(folder / "link"));
  EXPECT_EQ(folder.Read("kept/file"), "A");
}

TEST(FileHandler, ConvertsLineEnds) {
  const support::TemporaryFolder folder;
  // CR is at offset 65535 and LF at 65536, so the converter has to remember the CR from one block
  // to the next.
  const std::string block(65535, 'x');  // a pair of CR and LF lies across two blocks
  // To DOS, only an LF without a CR before it gains one, so existing pairs are not doubled. To
  // Unix, a pair and a lone CR each become one LF: "c\r\r\n\nd" has a lone CR, a pair and an LF,
  // which gives three.
  const struct {
    bool (*convert)(const std::string&);
    std::string before, after;
  } cases[] = {
      {ZFileHandler::ConvertUnixToDos, "a\nb\r\n\nc", "a\r\nb\r\n\r\nc"},
      {ZFileHandler::ConvertDosToUnix, "a\r\nb\rc\r\r\n\nd", "a\nb\nc\n\n\nd"},
      {ZFileHandler::ConvertUnixToDos, block + "\r\n", block + "\r\n"},
      {ZFileHandler::ConvertDosToUnix, block + "\r\n", block + "\n"},
  };
  for (const auto& [convert, before, after] : cases) {
    EXPECT_TRUE(convert(folder.Write("text", before)));
    EXPECT_EQ(folder.Read("text"), after);
  }
  EXPECT_FALSE(ZFileHandler::ConvertDosToUnix(folder / "missing"));
}

TEST(FileHandler, NumbersFiles) {
  const support::TemporaryFolder folder;
  // Returns the numbered name without its folder, or "none" on failure. The function under test
  // writes its result into the path it is given, hence the local copy.
  const auto next = [&](const std::string& name, int digits, int minimum) {
    std::string path = folder / name;
    return ZFileHandler::GetNextNumberedFileName(path, digits, minimum) ? path.substr((folder / "").size()) : "none";
  };
  EXPECT_EQ(next("log.txt", 2, 0), "log01.txt");
  folder.Write("log01.txt");
  folder.Write("LOG02.txt");
  // LOG02.txt counts although its case differs, so 3 is next; a digit count of 0 still gives two
  // digits here.
  EXPECT_EQ(next("log.txt", 0, 0), "log03.txt");
  EXPECT_EQ(next("log.txt", 3, 50), "log050.txt");
  // The minimum 10 does not fit into one digit, so there is no name to give.
  EXPECT_EQ(next("log.txt", 1, 10), "none");
  EXPECT_EQ(next("run.1.txt", 2, 0), "run.101.txt");

  std::string path = folder / "run";
  int number = -1;
  // This form takes the start and the ending separately and reports the number as well. Its first
  // number is the minimum itself, 0, where the other form began with 1.
  EXPECT_TRUE(ZFileHandler::GetNextNumberedFileName(path, "_a.txt", 2, number, 0));
  EXPECT_EQ(path, folder / "run00_a.txt");
  // Numbers are compared by value: 10 is the highest though "run9" sorts after "run10". runs_a.txt
  // has no number and is skipped.
  for (const char* name : {"run9_a.txt", "run10_a.txt", "runs_a.txt"}) folder.Write(name);
  path = folder / "run";
  EXPECT_TRUE(ZFileHandler::GetNextNumberedFileName(path, "_a.txt", 2, number, 0));
  EXPECT_EQ(path, folder / "run11_a.txt");
  EXPECT_EQ(number, 11);
  EXPECT_FALSE(ZFileHandler::GetNextNumberedFileName(path, "_a.txt", 2, number, 100));
}
