/*
 * Loads and saves the profile of Plumb's windows in a temporary folder and compares it as a whole
 * with the expected one. Errors are checked twice over: by the code that a call returns and by the
 * cause that the global error handler holds. Whatever the file lacks, the profile must end up
 * usable, with defaults in the gaps.
 */
#include <gtest/gtest.h>

#include "apps/plumb/content/UIProfile.h"
#include "foundation/ErrorHandler.h"
#include "support/Program.h"

using namespace plumb;

namespace {

// With 601 the profile is accepted. A test passes 602 to have it refused.
std::string File(const std::string& keys, int classId = 601) {
  return "<ZArchiveXML version=\"2.0\"><UIProfile type=\"ZPlumbUIProfile\" classID=\"" + std::to_string(classId) +
         "\">" + keys + "</UIProfile></ZArchiveXML>";
}

}  // namespace

TEST(Profile, TheInstalledOneIsWholeAndHasTheDefaults) {
  ZPlumbUIProfile installed, expected;
  EXPECT_EQ(LoadUIProfile(Installed("settings/plumb_ui.xml"), installed), 0);
  EXPECT_TRUE(installed == expected);
}

TEST(Profile, ComesBackAndLeavesTheKeysOfOthers) {
  const support::TemporaryFolder folder;
  // A key that isn't Plumb's own: saving has to change the file, not write it anew, or the key
  // would be lost.
  const std::string path = folder.Write("ui.xml", File("<Command3DView>./Oriel.exe</Command3DView>"));
  ZPlumbUIProfile saved, loaded;
  saved.SetPlacement(Mode::Simple, {-1, 2, 3, 4, true});
  saved.SetMode(Mode::Simple);
  saved.SetQualityAdvanced(true);
  ASSERT_EQ(SaveUIProfile(path, saved), 0);
  ASSERT_EQ(LoadUIProfile(path, loaded), 0);
  EXPECT_TRUE(loaded == saved);
  // It was set before saving but doesn't come back, and the profiles still count as equal: this
  // choice is neither stored nor compared.
  EXPECT_FALSE(loaded.IsQualityAdvanced());
  for (const char* kept : {"<Command3DView>./Oriel.exe<", "<MainFrameSimplePosX>-1<", "<SimpleIsMaximized>1<"}) {
    EXPECT_NE(folder.Read("ui.xml").find(kept), std::string::npos) << kept;
  }
  EXPECT_EQ(SaveUIProfile(folder / "no folder/ui.xml", saved), 61102);
}

TEST(Profile, WhatAFileLacksIsTheDefaultAndAnError) {
  // The first file is read, so its 3 stays, yet the missing keys are an error. The third is cut
  // off within the tag of the profile, and an empty text stands for no file at all.
  const struct {
    std::string file;
    int viewShown, cause;
  } cases[] = {{File("<ViewShown>3</ViewShown>"), 3, 60100},
               {File("<ViewShown>3</ViewShown>", 602), 0, 61101},
               {File("").substr(0, 40), 0, 61101},
               {"", 0, 1104}};
  for (const auto& [file, viewShown, cause] : cases) {
    const support::TemporaryFolder folder;
    if (!file.empty()) folder.Write("ui.xml", file);
    ZPlumbUIProfile profile, expected;
    expected.viewShown = viewShown;
    EXPECT_EQ(LoadUIProfile(folder / "ui.xml", profile), 61101) << file;
    EXPECT_TRUE(GetErrorHandler().ContainsError(cause)) << GetErrorHandler().GetErrorCodeList(0);
    EXPECT_TRUE(profile == expected) << file;
    // Holds for the missing file too: loading leaves one behind.
    EXPECT_TRUE(std::filesystem::exists(folder / "ui.xml"));
  }
}

TEST(Profile, WhenOneWindowIsLostBothBeginAfresh) {
  ZPlumbUIProfile profile;
  profile.expertIsMaximized = 1;
  profile.BringOnto({0, 0, 1280, 1024});
  EXPECT_EQ(profile.GetPlacement(Mode::Expert), (gui::Placement{12, 9, 1000, 700, true}));
  // One beyond the right edge at 1280. The expert window is still in sight but is reset as well,
  // to three quarters of the screen: 960 by 768.
  profile.simplePosX = 1281;
  profile.BringOnto({0, 0, 1280, 1024});
  for (const Mode mode : {Mode::Simple, Mode::Expert}) {
    EXPECT_EQ(profile.GetPlacement(mode), (gui::Placement{0, 0, 960, 768}));
  }
}
