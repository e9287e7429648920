/*
 * Tests the helpers round the calibration: reports on faulty texts, file search and table reading,
 * corrections for several cameras at once, and the estimate of a baseline error from a bar of
 * known length. Most expected values can be worked out by hand from the inputs.
 */
#include "math/Frame.h"
#include "ostra/calibration/CalibrationTools.h"
#include "ostra/calibration/MappingFunction.h"
#include "ostra/calibration/Points.h"
#include "ostra/calibration/TextFiles.h"
#include "ostra/calibration/TextTokens.h"
#include "support/TemporaryFolder.h"

using namespace calibration;

TEST(CalibrationTools, ShowWhereATextIsWrong) {
  const support::TemporaryFolder folder;
  std::unique_ptr<TMappingFunction> function;
  testing::internal::CaptureStdout();
  // The semicolon stands where a comma or bracket is due: second line, after two blanks and four
  // letters, hence column 7.
  EXPECT_FALSE(ReadMappingFunction(folder.Write("a.grd", "COMPOSITEMAP(\n  NONE; NONE)"), function, false));
  EXPECT_FALSE(ReadMappingFunction(folder / "b.grd", function, false));
  EXPECT_EQ(testing::internal::GetCapturedStdout(),
            "in " + folder / "a.grd at Ln 2, Col 7\n  NONE; NONE)\n      ^\nError Opening " + folder / "b.grd\n");
}

TEST(CalibrationTools, FindAndReadFiles) {
  const support::TemporaryFolder folder;
  folder.Write("leds.txt", "[6, 1, 2; 8, 3, 4]");
  std::string name = ReplacePathParts("C:grids\\leds.grd", {.drive = "", .directory = "", .extension = ".txt"});
  // A failed search must leave name alone, as the next search uses it again. After a success it
  // holds the path that was found.
  EXPECT_FALSE(FindOnSearchPath(name, "/nowhere", 0));
  ASSERT_TRUE(FindOnSearchPath(name, "/nowhere;" + folder / ".", 0));
  math::FltMatrix table;
  EXPECT_TRUE(ReadThermometerTable(name, table, false));
  // The first column counts from 1 in the file and from 0 in the table, so 6 and 8 become 5 and 7.
  EXPECT_TRUE(Near(table, Matrix("[5, 1, 2; 7, 3, 4]")));
  EXPECT_FALSE(ReadThermometerTable(folder.Write("empty", "[]"), table, false));
  EXPECT_TRUE(ReadColumn(folder.Write("row", "[1, 2]"), table));
  EXPECT_TRUE(Near(table, Matrix("[1; 2]")));

  std::istringstream text(" _a.1 1a");
  EXPECT_TRUE(ReadName(text, name) && name == "_a.1");
  EXPECT_FALSE(ReadName(text, name));
}

TEST(CalibrationTools, CorrectSeveralCameras) {
  std::vector cameras(2, Points("300, -200, -2500; 99999, 99999, 99999"));
  // The factor is 1 - 0.01 * (temperature - 20): 1 for the first camera and 0.9 for the second.
  // Coordinates of 99999 mark a missing point and are not scaled.
  UndoExpansion(cameras, 0.01, Matrix("[20; 30]"), 20);
  EXPECT_TRUE(Near(cameras[0], Points("300, -200, -2500; 99999, 99999, 99999")));
  EXPECT_TRUE(Near(cameras[1], Points("270, -180, -2250; 99999, 99999, 99999")));

  SensorModel model;
  model.h = 900;
  ASSERT_TRUE(SpreadOuterScales(model.parameters, 0.002));
  EXPECT_TRUE(Near(model.parameters.submatrix(0, 2, 5, 5), Matrix("[0.001; 0; -0.001]")));
  math::FltMatrix temperatures = math::Ones(8, 2) * 40;
  const math::FltArray factory = GetFactoryTemperatures();
  temperatures.setcolumn(1, factory);
  // Corrected alone as a reference, to show that CorrectCameras gives the second camera its own
  // column of temperatures.
  math::VectorArray alone = cameras[1];
  model.Correct(alone, &factory);
  // Seven rows are refused; a column needs all eight temperatures.
  EXPECT_FALSE(CorrectCameras(model, cameras, temperatures.submatrix(0, 6, 0, 1)));
  EXPECT_TRUE(CorrectCameras(model, cameras, temperatures));
  EXPECT_TRUE(Near(cameras[1], alone));
}

TEST(CalibrationTools, EstimateTheErrorOfTheBaseline) {
  const auto end = [](double z) {
    const math::Vector point(0, 0, z);
    return BarEnd{math::Translation(0, 0, z) * Points("30,0,0; -30,0,0; 0,30,0; 0,-30,0"), point};
  };
  EXPECT_EQ(EstimateBaselineError(end(-3000), end(-4000), 1000, 900), 0);
  // The bar is taken to be 0.1 shorter than measured. Depth errors grow with the square of the
  // distance, so the result is 0.1 * 900 / 7000000, about 1.29e-5.
  const double once = EstimateBaselineError(end(-3000), end(-4000), 999.9, 900).value();
  EXPECT_NEAR(once, 0.1 * 900 / (4000 * 4000 - 3000 * 3000), 1e-7);
  EXPECT_FALSE(EstimateBaselineError({Points("0, 0, -3000"), {0, 0, -3000}}, end(-4000), 1000, 900));
}
