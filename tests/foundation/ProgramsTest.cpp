/*
 * Runs small system programs to check how argument texts are split, what the start functions
 * return, and how program paths are resolved. Results come back as exit codes or through a file in
 * a temporary folder.
 */
#include "foundation/files/Programs.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/InstallationRoot.h"
#include "support/TemporaryFolder.h"

TEST(Programs, RunWithTheArgumentsOfOneText) {
  const support::TemporaryFolder folder;
  platform::Process process;
  // Quotes group words and are removed: sh gets the script, then one, "two 2" and an empty
  // argument. Its unquoted $@ splits "two 2" again and drops the empty one. The file out lands in
  // the folder given last.
  ASSERT_TRUE(RunProgram("sh", R"(-c "printf '%s|' $0 $@ > out"  one "two 2" "")", process, folder / ""));
  ASSERT_TRUE(WaitForProcess(process, 60'000));
  EXPECT_EQ(process.exitCode, 0);
  EXPECT_EQ(folder.Read("out"), "one|two|2|");
  EXPECT_FALSE(RunProgram("sh", std::string(251, 'x'), process));
  EXPECT_FALSE(RunProgram("./missing", "", process));
}

TEST(Programs, SpawnedOnesTakeOneArgument) {
  const support::TemporaryFolder folder;
  // The text stays one argument. Split in two, "a b" would make test fail with a status other than
  // 0.
  EXPECT_EQ(SpawnProgram("/usr/bin/test", "a b", SpawnMode::Wait), 0);
  EXPECT_EQ(SpawnProgram("/usr/bin/test", "", SpawnMode::Wait), 1);
  EXPECT_GT(SpawnProgram("/usr/bin/test", "", SpawnMode::NoWait), 0);
  EXPECT_EQ(SpawnProgram("./missing", "", SpawnMode::NoWait), -1);
}

TEST(Programs, ACommandLineTakesTheProgramsPlace) {
  const pid_t child = fork();
  // On success this call does not return, so it runs in a child. test then exits with 1; a return
  // of -1 would give 99 instead.
  if (child == 0) _exit(ExecuteCommandLine("/usr/bin/test 1 -eq 2") + 100);
  int status = 0;
  ASSERT_EQ(waitpid(child, &status, 0), child);
  EXPECT_EQ(WEXITSTATUS(status), 1);
  EXPECT_EQ(ExecuteCommandLine("./missing program"), -1);
  EXPECT_EQ(ExecuteCommandLine(" "), -1);
}

TEST(Programs, PathsLeadFromTheProgram) {
  // Only paths that begin with a "." or ".." part are joined to the base; others just get their
  // slashes turned. Surplus ".." stops at a drive or root but stays for a relative base.
  const struct {
    const char *path, *base, *expected;
  } cases[] = {
      {".\\a.txt", "C:\\x\\", "C:/x/a.txt"},
      {"..\\..\\a.txt", "C:\\x\\y", "C:/a.txt"},
      {"..\\..\\a.txt", "x", "../a.txt"},
      {"../../a.txt", "/x", "/a.txt"},
      {"./.hidden", "/x", "/x/.hidden"},
      {"..", "/x/y", "/x/"},
      {"a.txt", "/x", "a.txt"},
      {"dir\\b.txt", "/x", "dir/b.txt"},
      {"", "/x", ""},
  };
  for (const auto& [path, base, expected] : cases) EXPECT_EQ(ResolveProgramPath(path, base), expected) << path;
  EXPECT_EQ(ResolveProgramPath("../settings"), platform::GetInstallationRoot() + "/settings");
}
