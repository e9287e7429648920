/*
 * Tests the table that gives a camera its geometry by serial number. A table whose file is missing
 * falls back on defaults and writes them where it can; the later part of the test edits that
 * written file to make faulty ones.
 */
#include "ostra/device/CameraParameters.h"

#include <gtest/gtest.h>

#include "support/Program.h"

TEST(CameraParameters, DefaultsAreInstalledAndElseWrittenWhereTheyCanBe) {
  const support::TemporaryFolder folder;
  const std::pair<const char*, OstraCameraGeometry> cases[] = {{"OSC-12850", OstraCameraGeometry(1350, 0.2126)},
                                                               {"OSC-12100", OstraCameraGeometry(900, 0.1579)},
                                                               {"OSC-99099", OstraCameraGeometry(550, 0.1579)},
                                                               {"OSC", OstraCameraGeometry(550, 0.1579)}};
  for (const std::string& file :
       {folder / "models.xml", folder / "missing/models.xml", Installed("settings/ZCameraParams.xml")}) {
    for (const auto& [serialNumber, expected] : cases) {
      OstraCameraGeometry geometry;
      EXPECT_EQ(CameraParameterTable(file).GetCameraParameters(serialNumber, geometry), 0);
      EXPECT_EQ(geometry, expected) << serialNumber;
    }
  }

  std::string text = folder.Read("models.xml");
  OstraCameraGeometry geometry;
  // A range that ended at 799 now ends at 700, so no entry covers 12750.
  text.replace(text.find(">799<"), 5, ">700<");
  EXPECT_EQ(CameraParameterTable(folder.Write("gap.xml", text)).GetCameraParameters("OSC-12750", geometry), 115031);
  text.replace(text.rfind("<h>"), text.rfind("</h>") + 4 - text.rfind("<h>"), "");
  CameraParameterTable damaged(folder.Write("damaged.xml", text));
  // Asked twice, because the failure must be reported again and not give way to a half-read table.
  for (int again = 0; again < 2; ++again) EXPECT_EQ(damaged.GetCameraParameters("OSC-12000", geometry), 115032);
}
