/*
 * Tests two calibration compensators: one takes its mapping from a .grd or .vsg file, the other
 * takes grid and camera geometry from a .vsc container. The tests write such files into a
 * temporary folder, call Initialise and then look at how Compensate moves points and sets flags.
 * Initialise looks into the folder at each call, so a test can add a file and call it again on the
 * same object.
 */
#include "archive/ArchiveXML.h"
#include "core/CameraGeometry.h"
#include "foundation/ErrorHandler.h"
#include "ostra/calibration/CalibrationCompensators.h"
#include "ostra/calibration/GridMappingAlgorithm.h"
#include "ostra/calibration/Points.h"
#include "ostra/calibration/VSContainer.h"
#include "support/TemporaryFolder.h"

namespace {

// Column 0 gives each row its thermometer, an index into the eight temperatures. Column 7 holds
// the geometry, the same 900 and 0.1579 that OstraCameraGeometry is given below.
const math::FltMatrix parameters = Matrix(
    "[2, 4e-6, 3e-5, 1e-6, 2e-6, 1e-4, 2e-5, 900; 3, 5e-6, 2e-5, 3e-6, 4e-6, 2e-4, -1e-5, 0.1579;"
    " 4, 6e-6, 1e-5, 5e-6, 6e-6, -3e-4, 3e-5, 0]");

// Gives 0 for a success, whatever error the handler may still hold from an earlier failure.
int RootOf(int failed) { return failed ? GetErrorHandler().GetRootError() : 0; }

math::VectorArray Compensated(const ZCalibrationCompensator& compensator, const std::string& text,
                              const math::FltArray* temperatures = nullptr) {
  math::VectorArray points = Points(text);
  EXPECT_EQ(compensator.Compensate(points, nullptr, temperatures), 0);
  return points;
}

std::string Archived(ZAnyObject&& object) {
  ZArchiveXML archive;
  archive.SetContents("", false);
  EXPECT_EQ(object.WriteObject(archive), 0);
  return archive.GetContents();
}

}  // namespace

// The expected positions were computed from the formulas, apart from this code.
TEST(Compensator, CorrectsForHeatAndColour) {
  const support::TemporaryFolder folder;
  folder.Write("OSC-12345.grd", "NONE");
  const math::FltMatrix leds = Matrix("[5, 2, 0.5; 6, 7, 9]");
  ZOstraCalibrationCompensator compensator("OSC-12345", folder / "", &parameters, nullptr, &leds);
  ASSERT_EQ(compensator.Initialise(), 0);
  // The same place twice comes back as two different places, since the correction also depends on
  // a point's position in the array.
  const std::string twice = "300, -200, -2500; 300, -200, -2500";
  EXPECT_TRUE(Near(
      Compensated(compensator, twice),
      Points("299.941688729, -200.091612411, -2500.255431645; 299.934418736, -200.087047829, -2500.257946656"), 1e-8));
  const math::FltArray warm = Matrix("[21; 22; 29; 0; 31; 37; 38; 39]");
  EXPECT_TRUE(Near(
      Compensated(compensator, twice, &warm),
      Points("299.958282484, -200.117567745, -2500.435963548; 299.955374487, -200.115741913, -2500.436969552"), 1e-8));

  const std::string untouched = "0, 0, 0; -99999, -99999, -99999; 300, -200, 0";
  EXPECT_TRUE(Near(Compensated(compensator, untouched), Points(untouched), 0));
  math::FltMatrix withoutBaseline = parameters;
  withoutBaseline(0, 7) = 0;
  ASSERT_EQ(compensator.SetParameters(withoutBaseline), 0);
  EXPECT_TRUE(Near(Compensated(compensator, twice), Points(twice), 0));
}

TEST(Compensator, RefusesParametersThatReadOutsideItsTemperatures) {
  ZOstraCalibrationCompensator compensator("OSC-12345", ".");
  EXPECT_EQ(compensator.SetParameters(parameters.submatrix(0, 2, 0, 6)), 115803);
  // A NaN makes every ordered comparison false, and converting NaN or 1e30 to an integer is
  // undefined in C++, so the range has to be checked on the double, in a form that NaN fails.
  for (const double thermometer : {-1.0, 8.0, 1e30, std::nan("")}) {
    math::FltMatrix wrong = parameters;
    wrong(2, 0) = thermometer;
    EXPECT_EQ(compensator.SetParameters(wrong), 115803) << thermometer;
  }
}

TEST(Compensator, TakesTheOneFileOfItsCamera) {
  const support::TemporaryFolder folder;
  EXPECT_EQ(RootOf(ZOstraCalibrationCompensator("OSC-12345", folder / "missing").Initialise()), 115807);
  ZOstraCalibrationCompensator compensator("OSC-12345", folder / "");
  const std::tuple<const char*, const char*, int> additions[] = {{"OSC-12346.grd", "NONE", 115805},
                                                                 {"osc-12345_a.GRD", "no function", 115806},
                                                                 {"OSC-12345_b.grd", "NONE", 115804},
                                                                 {"OSC-12345.vsg", "NONE", 0},
                                                                 {"OSC-12345_old.vsg", "NONE", 115804}};
  // The files pile up, so each step sees those before it. Names match without regard to case, two
  // .grd files for one camera are an error, and a single .vsg file settles that. The second .vsg
  // makes Initialise fail after a success, and the flag of 0 shows that the earlier mapping is no
  // longer applied.
  for (const auto& [file, text, root] : additions) {
    folder.Write(file, text);
    EXPECT_EQ(RootOf(compensator.Initialise()), root) << file;
    math::VectorArray points = Points("1, 2, 3");
    math::IntMatrix flags;
    compensator.Compensate(points, &flags, nullptr);
    EXPECT_EQ(flags[0], root == 0) << file;
  }
  EXPECT_NE(GetErrorHandler().GetRootErrorText().find("\"OSC-12345\""), std::string::npos);
}

TEST(Compensator, ReadsGridAndGeometryFromAContainer) {
  const support::TemporaryFolder folder;
  ZOstraCalibrationCompensatorVSG2 compensator("OSC-12345", folder / "");
  EXPECT_EQ(compensator.Initialise(), 1340102);

  ZGridMappingAlgorithm grid;
  // Deviations of 1, times the step of 0.25 and the scale of 8, make 2 along each axis, which is
  // why 5, 6, -93 becomes 3, 4, -95 at the end.
  ASSERT_TRUE(grid.SetGrid({{2, 2, 2},
                            0.25,
                            math::IntMatrix(math::Ones(3, 8)),
                            math::Translation(0, 0, -100),
                            Matrix("[8,0,0,0; 0,8,0,0; 0,0,8,0; 0,0,0,1]")}));
  ZVSContainer container;
  container.New();
  container.AddObject(Archived(std::move(grid)), ZVSContainer::Xml, ZVSContainer::Sealed, 13400, "grid");
  container.Save(folder / "OSC-12345.vsc");
  EXPECT_EQ(RootOf(compensator.Initialise()), 1331012);
  container.AddObject(Archived(OstraCameraGeometry(900, 0.1579)), ZVSContainer::Xml, ZVSContainer::Plain, 13402, "");
  container.Save(folder / "OSC-12345.vsc");
  ASSERT_EQ(compensator.Initialise(), 0);
  EXPECT_EQ(compensator.GetCameraGeometry(), OstraCameraGeometry(900, 0.1579));
  EXPECT_TRUE(Near(Compensated(compensator, "5, 6, -93"), Points("3, 4, -95")));

  // A geometry of 550 contradicts the 900 from the container and is refused. Without column 7
  // there is nothing to contradict, so seven columns are enough here, while the other compensator
  // refuses them.
  math::FltMatrix other = parameters;
  other(0, 7) = 550;
  EXPECT_EQ(compensator.SetParameters(other), 1340105);
  EXPECT_EQ(compensator.SetParameters(other.submatrix(0, 2, 0, 5)), 1340104);
  EXPECT_EQ(compensator.SetParameters(other.submatrix(0, 2, 0, 6)), 0);
  EXPECT_EQ(compensator.SetParameters(parameters), 0);
}
