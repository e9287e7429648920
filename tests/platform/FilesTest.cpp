/*
 * Checks the file operations on real files in temporary folders, from replacing and renaming to
 * the translation of written Windows paths. Most operations return an error code, so EXPECT_FALSE
 * stands for success and EXPECT_TRUE for some failure. Failures are provoked for real: a limit on
 * file size plays the full disk, and dropped rights play an ordinary user, since root may write
 * nearly anywhere. The lists of names at the end of several tests show that no temporary file was
 * left behind.
 */
#include "platform/Files.h"

#include <grp.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include "platform/InstallationRoot.h"
#include "platform/ReplacementFile.h"
#include "support/FileSizeLimit.h"
#include "support/PlainRights.h"
#include "support/TemporaryFolder.h"

using platform::LocalPath;

namespace {

// Keeps the order in which ListDirectory gives them; the test of that order depends on it.
std::vector<std::string> Names(const std::string& folder) {
  std::vector<std::string> names;
  for (const auto& entry : platform::ListDirectory(folder)) names.push_back(entry.name);
  return names;
}

}  // namespace

TEST(ReplacementFile, KeepsLinkAndMode) {
  const support::TemporaryFolder folder;
  std::filesystem::create_directory(folder / "real");
  // A mode that a newly made file would hardly get by itself, so a replacement that forgot to copy
  // it shows.
  chmod(folder.Write("real/settings.xml", "old").c_str(), 0640);
  std::filesystem::create_symlink("real/settings.xml", folder / "link.xml");

  EXPECT_FALSE(platform::ReplaceFile(folder / "link.xml", "new"));
  EXPECT_EQ(folder.Read("real/settings.xml"), "new");
  EXPECT_TRUE(std::filesystem::is_symlink(folder / "link.xml"));
  EXPECT_EQ(std::filesystem::status(folder / "real/settings.xml").permissions(), std::filesystem::perms{0640});
  EXPECT_EQ(Names(folder / "real"), std::vector<std::string>{"settings.xml"});
}

TEST(ReplacementFile, AFailureCostsNothing) {
  const support::TemporaryFolder folder;
  // The large file is written before the limit of 1000 bytes applies, or making it would fail too.
  const std::string file = folder.Write("a.xml", "old"), large(100'000, 'x');
  const std::string source = folder.Write("large", large);
  {
    const support::FileSizeLimit fullDisk(1000);
    EXPECT_EQ(platform::ReplaceFile(file, large), std::errc::file_too_large);
    EXPECT_EQ(platform::CopyFile(source, file), std::errc::file_too_large);
  }
  EXPECT_EQ(platform::CopyFile(folder / "missing", file), std::errc::no_such_file_or_directory);
  EXPECT_EQ(platform::CopyFile(folder / "", file), std::errc::is_a_directory);
  EXPECT_EQ(platform::ReplaceFile(folder / "missing/a.xml", "new"), std::errc::no_such_file_or_directory);
  // Root could rename a file over the device; that it is still one is checked below.
  EXPECT_TRUE(platform::ReplaceFile("/dev/null", "a device is no file to replace"));
  std::string contents;
  // It has no end, so reading it to the end would never return.
  EXPECT_EQ(platform::ReadFile("/dev/zero", contents), std::errc::invalid_argument) << "nor one to read to its end";
  EXPECT_TRUE(std::filesystem::is_character_file("/dev/null"));
  EXPECT_EQ(folder.Read("a.xml"), "old");
  EXPECT_EQ(Names(folder / ""), (std::vector<std::string>{"a.xml", "large"}));
}

// Several people share the settings: whoever saves them must not shut the others out.
TEST(ReplacementFile, StaysInItsGroup) {
  constexpr gid_t group = 4711;
  const support::TemporaryFolder folder;
  const std::string file = folder.Write("settings.xml", "old");
  // The file and its folder belong to a stranger, and the saver shares only the group with them.
  if (chown(file.c_str(), 4712, group) != 0) GTEST_SKIP() << "only root can give a file to somebody else";
  chmod(file.c_str(), 0664);
  chown((folder / "").c_str(), 4712, group);
  // 01775 has the sticky bit: members may add files, but only an owner may rename over or remove
  // one. The text must then get into the existing file. With 0775 it may also be replaced by a new
  // one, which must end up with the same group and mode.
  for (const mode_t folderMode : {01775, 0775}) {  // in the first, nobody may replace what belongs to others
    chmod((folder / "").c_str(), folderMode);
    // A different text each time, so the second round cannot pass on what the first one saved.
    const std::string text = "saved with mode " + std::to_string(folderMode);
    const auto saveAsMember = [&] {
      // Needs root, so it comes before the rights are dropped. EXPECT_EXIT runs all this in a
      // child process, and the test itself keeps its rights for the next round.
      setgroups(1, &group);
      const support::PlainRights rights;
      _exit(platform::ReplaceFile(file, text) ? 1 : 0);
    };
    EXPECT_EXIT(saveAsMember(), testing::ExitedWithCode(0), "");
    EXPECT_EQ(folder.Read("settings.xml"), text);
    struct stat saved;
    ASSERT_EQ(stat(file.c_str(), &saved), 0);
    EXPECT_EQ(saved.st_gid, group);
    // The mask takes off the type of the file, which st_mode holds too.
    EXPECT_EQ(saved.st_mode & 07777, 0664u);
  }
  EXPECT_EQ(Names(folder / ""), std::vector<std::string>{"settings.xml"});
}

TEST(ReplacementFile, WritesIntoTheOldOneWhereTheFolderTakesNoOther) {
  const support::TemporaryFolder folder;
  // Longer than "new", so that a remainder of the old text would show if the file were not
  // shortened.
  const std::string file = folder.Write("settings.xml", "the old and longer one"), large(100'000, 'x');
  // No file can be made beside the old one, so ReplaceFile has to write into it.
  chmod((folder / "").c_str(), 0555);
  {
    const support::PlainRights rights;
    EXPECT_FALSE(platform::ReplaceFile(file, "new"));
    EXPECT_EQ(folder.Read("settings.xml"), "new");
    const support::FileSizeLimit fullDisk(1000);
    // The old content is overwritten in place here, so a failure half-way has to bring it back;
    // this is checked once the limit is gone.
    EXPECT_TRUE(platform::ReplaceFile(file, large));
    EXPECT_EQ(platform::ReplaceFile(folder / "another.xml", "new"), std::errc::permission_denied);
  }
  EXPECT_EQ(folder.Read("settings.xml"), "new") << "a full disk costs nothing here either";
  // Lets an ordinary user empty the folder again when the test is over.
  chmod((folder / "").c_str(), 0755);
}

// A plain rename would silently replace b. After the refusal a is still there, as the second
// renaming shows.
TEST(Files, RenamingNeverReplaces) {
  const support::TemporaryFolder folder;
  const std::string a = folder.Write("a", "A"), b = folder.Write("b", "B");
  EXPECT_EQ(platform::RenameToNew(a, b), std::errc::file_exists);
  EXPECT_EQ(folder.Read("b"), "B");
  EXPECT_FALSE(platform::RenameToNew(a, folder / "c"));
  EXPECT_EQ(Names(folder / ""), (std::vector<std::string>{"b", "c"}));
}

TEST(Files, RemovingAFolderSparesWhatLinksPointTo) {
  const support::TemporaryFolder folder;
  std::filesystem::create_directories(folder / "old/deep");
  std::filesystem::create_directory(folder / "kept");
  folder.Write("kept/file");
  // The link lies inside the folder to be removed and leads to one outside it; only the link may
  // go.
  std::filesystem::create_symlink(folder / "kept", folder / "old/deep/link");
  EXPECT_FALSE(platform::RemoveDirectory(folder / "old"));
  EXPECT_TRUE(platform::RemoveDirectory(folder / "kept/file"));
  EXPECT_TRUE(platform::IsFile(folder / "kept/file"));
  EXPECT_FALSE(platform::IsDirectory(folder / "old"));
}

TEST(Files, ListsWithoutRegardToCase) {
  const support::TemporaryFolder folder;
  for (const char* name : {"log_1", "b", "Log2", "A", "log1"}) folder.Write(name);
  // By bytes it would be A, Log2, b, log1, log_1. Without regard to case, b comes before the logs
  // and log1 before Log2, and digits precede the underscore.
  EXPECT_EQ(Names(folder / ""), (std::vector<std::string>{"A", "b", "log1", "Log2", "log_1"}));
}

TEST(LocalPath, FindsWhatAWrittenPathMeans) {
  const support::TemporaryFolder folder;
  std::filesystem::create_directory(folder / "Settings");
  folder.Write("Settings/Tarn.xml");
  folder.Write("Settings/TARN.XML");
  const std::string program = platform::GetProgramPath(), root = platform::GetInstallationRoot();
  ASSERT_TRUE(program.starts_with(root + '/'));

  // A name that exists exactly as written wins; otherwise case does not count, and of the two
  // files TARN.XML is taken. A last name that does not exist stays as written, in the folder that
  // was found. C:\ZCamera stands for the installation root, but ZCameras, which merely begins
  // alike, does not, nor does the same name on another drive.
  const std::pair<std::string, std::string> cases[] = {
      {folder / "settings\\tarn.XML", folder / "Settings/TARN.XML"},
      {folder / "Settings/Tarn.xml", folder / "Settings/Tarn.xml"},
      {folder / "settings/New.xml", folder / "Settings/New.xml"},
      {"c:\\zcamera\\" + program.substr(root.size() + 1), program},
      {"C:/ZCAMERA", root},
      {"C:\\ZCameras\\a", "C:/ZCameras/a"},
      {"D:\\ZCamera", "D:/ZCamera"},
      {"", ""},
  };
  for (const auto& [written, local] : cases) EXPECT_EQ(LocalPath(written), local) << written;
}

// To Linux such a path is a relative one, and a folder named "C:" could well be made in the
// working folder. It has to fail instead.
TEST(LocalPath, NothingCanBeMadeOnOtherDrives) {
  for (const char* written : {"C:\\ZCameras", "D:\\ZCamera", "d:run"}) {
    EXPECT_TRUE(platform::CreateDirectories(LocalPath(written))) << written;
    EXPECT_TRUE(platform::ReplaceFile(LocalPath(written), "text")) << written;
  }
}

TEST(LocalPath, ProgramsHaveNoExtension) {
  const support::TemporaryFolder folder;
  const std::string program = folder.Write("Oriel"), script = folder.Write("tool.exe");
  // No file has this name in any case, so the extension is dropped and Oriel found. The script
  // below does exist with its extension and keeps it.
  EXPECT_EQ(platform::LocalProgramPath(folder / "oriel.EXE"), program);
  EXPECT_EQ(platform::LocalProgramPath(script), script);
  // A bare name is found as the running test program itself; one that is not found, like gdb,
  // stays as it is.
  EXPECT_EQ(platform::LocalProgramPath("TEST_PLATFORM.exe"), platform::GetProgramPath());
  EXPECT_EQ(platform::LocalProgramPath("gdb"), "gdb");
}
