/*
 * Tests mapping functions that are read from text and move points from raw to corrected positions
 * with Map and back with InverseMap. Grids store deviations at their nodes: InverseMap adds the
 * interpolated deviation, and Map searches for the place that leads to the given one. Each point
 * gets a flag: 1 when it is inside, -1 when it is a little outside and still corrected, 0 when it
 * is left as it was. Further tests cover damaged texts, class checks and functions kept in other
 * files.
 */
#include "ostra/calibration/GridMappingFunction.h"
#include "ostra/calibration/LinearMappingFunction.h"
#include "ostra/calibration/Points.h"
#include "support/TemporaryFolder.h"

namespace {

// Reads quietly and gives null for a text that is refused. It also checks that the result of the
// reader and the pointer agree.
std::unique_ptr<TMappingFunction> Read(const std::string& text) {
  std::istringstream stream(text);
  std::unique_ptr<TMappingFunction> function;
  const bool isRead = ReadMappingFunction(stream, function, true);
  EXPECT_EQ(isRead, function != nullptr);
  return function;
}

std::vector<int> Flags(const math::IntMatrix& flags) { return {flags.begin(), flags.end()}; }

// 3 x 2 x 2 nodes, 100 mm apart. Along x they deviate by 0, 1 and 3 mm in x; at y = 100 by 2 mm in z.
const std::string gridFields =
    "(LINEARMAP([100,0,0,0; 0,100,0,0; 0,0,100,-2000]) 3, 2, 2 0.01 "
    "[0,0,0; 1,0,0; 3,0,0;  0,0,2; 1,0,2; 3,0,2;  0,0,0; 1,0,0; 3,0,0;  0,0,2; 1,0,2; 3,0,2])";

// Compresses first and encrypts second, so a reader has to undo the two in the opposite order. The
// fields come without the word GRIDMAP.
std::string Sealed(const std::string& fields) {
  std::string compressed, sealed;
  ZCodecZLib().Encode(compressed, fields);
  ZCodecBlowFish().Encode(sealed, compressed);
  return "VSG" + sealed;
}

std::string Repeated(const std::string& text, int count) { return count ? text + Repeated(text, count - 1) : ""; }

}  // namespace

TEST(MappingFunction, MapsAndMapsBack) {
  // A matrix smaller than 4 x 4 replaces only the corner of the identity that it covers, and the
  // fourth row has no effect. A composite takes the mean of its components: for x = 1 they give 3
  // and 5, hence 4.
  const std::tuple<std::string, const char*, const char*> cases[] = {
      {"NONE", "1, 2, 3", "1, 2, 3"},
      {"// shifts\n LINEARMAP /* x */ (\x1A [1,0,0,5; 0,1,0,0; 0,0,1,0; 9,9,9,9] )", "1, 2, 3", "6, 2, 3"},
      {"LINEARMAP([2])", "1, 2, 3", "2, 2, 3"},
      {"LINEARMAP([])", "1, 2, 3", "1, 2, 3"},
      {"TESTMAP()", "1002, 1000, 2003", "1000, 1000, 2000"},
      {"OPTOTRAKMAP([2])", "50, 100, -4000; 50, 100, -1735", "100, 100, -4000; 43.375, 34.0216149103, -1735"},
      {"PELLOMAP([2])", "175, 650, -1000; 175, 650, -3000", "200, 220, -1000; 600, 880, -3000"},
      {"COMPOSITEMAP(LINEARMAP([1,0,0,2]), LINEARMAP([1,0,0,4]))", "1, 2, 3", "4, 2, 3"}};
  for (const auto& [text, raw, corrected] : cases) {
    SCOPED_TRACE(text);
    std::ostringstream written;
    // Reading, cloning, writing and reading again must keep the function, so the checks below
    // cover all four steps.
    Read(text)->Clone()->Write(written);
    const auto function = Read(written.str());
    math::VectorArray points;
    math::IntMatrix flags;
    function->Map(points, Points(raw), &flags);
    EXPECT_TRUE(Near(points, Points(corrected), 1e-6));
    EXPECT_EQ(Flags(flags), std::vector(points.cols(), 1));
    // The way back starts from the positions just computed and not from the rounded ones in the
    // table, so the stricter default tolerance holds.
    function->InverseMap(points, nullptr);
    EXPECT_TRUE(Near(points, Points(raw)));
  }
}

TEST(MappingFunction, DirectionsGoWithTheirPoints) {
  const math::VectorArray points = Points("50, 100, -1500; -70, 200, -3500"), given = Points("1, 2, 3; -3, 1, 2", 0);
  for (const char* text : {"LINEARMAP([1,2,0,5; 0,1,3,6])", "OPTOTRAKMAP([])", "PELLOMAP([])"}) {
    const auto function = Read(text);
    math::VectorArray from, to, directions = given;
    function->Map(from, points, nullptr);
    // The difference quotient over a step of 1e-4 stands in for the derivative. The directions
    // have w = 0, so the sum keeps w = 1 and the shifts of 5 and 6 do not enter.
    function->Map(to, points + given * 1e-4, nullptr);
    function->MapDirections(points, directions);
    EXPECT_TRUE(Near(directions.submatrix(0, 2, 0, 1), ((to - from) * 1e4).submatrix(0, 2, 0, 1), 1e-5)) << text;
    // The inverse takes the mapped points, whereas MapDirections takes the points before mapping.
    function->InverseMapDirections(from, directions);
    EXPECT_TRUE(Near(directions, given)) << text;
  }
}

TEST(MappingFunction, GridInterpolatesAndKnowsItsVolume) {
  // The first point lies halfway between x deviations 0 and 1 and a quarter of the way between z
  // deviations 0 and 2, so it moves by 0.5 in both. At x = 240 the last cell is continued: 1 + 1.4
  // * 2 = 3.8. That is 40 mm outside and flagged -1; at 60 mm the point stays where it is, flagged
  // 0.
  const math::VectorArray truth = Points(
      "50,25,-1950; 150,50,-1990; 100,75,-1925; 240,25,-1950; -40,25,-1950; 260,25,-1950; 50,25,-2051; 1e300,0,0");
  const math::VectorArray raw = Points(
      "50.5,25,-1949.5; 152,50,-1989; 101,75,-1923.5; 243.8,25,-1949.5; -40,25,-1949.5; 260,25,-1950; 50,25,-2051; "
      "1e300,0,0");
  const std::vector expected{1, 1, 1, -1, -1, 0, 0, 0};
  for (const std::string& text : {"GRIDMAP" + gridFields, Sealed(gridFields)}) {
    const auto grid = Read(text);
    math::VectorArray points;
    math::IntMatrix flags;
    grid->InverseMap(points, truth, &flags);
    EXPECT_TRUE(Near(points, raw));
    EXPECT_EQ(Flags(flags), expected);
    grid->Map(points, raw, &flags);
    // Looser than the check of InverseMap, because Map gets its result by searching.
    EXPECT_TRUE(Near(points, truth, 3e-4));
    EXPECT_EQ(Flags(flags), expected);
    grid->Map(points, Points("nan, 25, -1950"), &flags);
    EXPECT_EQ(flags[0], 0);
  }
}

TEST(MappingFunction, GridStandsInItsFrameAndHasHoles) {
  // Turned by 90 degrees about z. Its last node was not measured.
  const auto grid = Read(
      "GRIDMAP([0,-1,0,10; 1,0,0,0; 0,0,1,0; 0,0,0,1] LINEARMAP([10,0,0; 0,10,0; 0,0,10]) 3,2,2 0.1 "
      "[1,1,1,1,1,1,1,1,1,1,1,1; 0,0,0,0,0,0,0,0,0,0,0,-99999; 0,0,0,0,0,0,0,0,0,0,0,0])");
  // In the frame of the grid the points are 5, 5, 5 and 15, 5, 5. The deviation of 1 along the
  // grid's x lies along y outside, so the first y becomes 4. The second point is in the cell with
  // the missing node and stays unchanged.
  math::VectorArray points = Points("5, 5, 5; 5, 15, 5");
  math::IntMatrix flags;
  grid->Map(points, &flags);
  EXPECT_TRUE(Near(points, Points("5, 4, 5; 5, 15, 5")));
  EXPECT_EQ(Flags(flags), (std::vector{1, 0}));
}

TEST(MappingFunction, GridWhoseDeviationsAreTooSteepToSolveKnowsNoPlace) {
  const auto grid = Read(
      "GRIDMAP(LINEARMAP([100,0,0; 0,100,0; 0,0,100]) 2,2,2 0.01 "
      "[0,0,0; 90,0,0; 0,0,0; 90,0,0; 0,0,0; 90,0,0; 0,0,0; 90,0,0])");
  // The deviation grows from 0 to 90 over one spacing, so 50 goes to 50 + 45 = 95. The point must
  // come back as it was, not half solved.
  math::VectorArray points = Points("95, 5, 5");  // 50 in truth, where the search comes no nearer than some millimetres
  math::IntMatrix flags;
  grid->Map(points, &flags);
  EXPECT_TRUE(Near(points, Points("95, 5, 5")));
  EXPECT_EQ(flags[0], 0);
}

TEST(MappingFunction, CompositePrefersComponentsThatHaveThePointInside) {
  const auto composite =
      Read("COMPOSITEMAP(GRIDMAP(LINEARMAP([100,0,0,-100; 0,100,0,0; 0,0,100,-2000]) 2,2,2 1 []), GRIDMAP" +
           gridFields + ")");
  // The first grid ends at x = 0 and has no deviations; the second begins there. At x = 20 only
  // the second has the point inside, so it alone counts. At y = 125 both have it slightly outside,
  // and the mean of 0 and 2.5 raises z by 1.25. The last point is out of reach of both.
  math::VectorArray points = Points("20, 25, -1950; -20, 25, -1950; 20, 125, -1950; 20, 500, -1950");
  math::IntMatrix flags;
  composite->InverseMap(points, &flags);
  EXPECT_TRUE(Near(points, Points("20.2, 25, -1949.5; -20, 25, -1950; 20.1, 125, -1948.75; 20, 500, -1950")));
  EXPECT_EQ(Flags(flags), (std::vector{1, 1, -1, 0}));
}

TEST(MappingFunction, DamagedTextsAreNotRead) {
  const support::TemporaryFolder folder;
  // A file that names itself would be read without end, so the reader must give up on it. Cutting
  // eight bytes, one Blowfish block, off the sealed text must be noticed too.
  const std::string loop = "MAPPINGFUNCTION(\"" + folder / "loop" + "\")", sealed = Sealed(gridFields);
  folder.Write("loop", loop);
  const std::string texts[] = {"",
                               "linearmap([])",
                               "LINEARMAP([1, 2)",
                               "LINEARMAP([nan])",
                               "TESTMAP(",
                               "GRIDMAP(NONE 2,2,2 1 [])",
                               "GRIDMAP(LINEARMAP([0]) 2,2,2 1 [])",
                               "GRIDMAP(LINEARMAP([]) 2,1,2 1 [])",
                               "GRIDMAP(LINEARMAP([]) -2,-2,2 1 [])",
                               "GRIDMAP(LINEARMAP([]) 2000,2000,2000 1 [])",
                               "GRIDMAP(LINEARMAP([]) 2,2,2 1 [1,2,3])",
                               "GRIDMAP([2,0,0,0; 0,1,0,0; 0,0,1,0; 0,0,0,1] LINEARMAP([]) 2,2,2 1 [])",
                               sealed.substr(0, sealed.size() - 8),
                               Sealed("(NONE)"),
                               "VSG",
                               "MAPPINGFUNCTION(\"" + folder / "missing" + "\")",
                               "MAPPINGFUNCTION(\"" + folder / "" + "\")",
                               loop,
                               "COMPOSITEMAP(" + Repeated("NONE,", 21) + "NONE)",
                               Repeated("COMPOSITEMAP(", 8) + "NONE" + Repeated(")", 8)};
  for (const std::string& text : texts) EXPECT_FALSE(Read(text)) << text;
  for (std::size_t size = 0; size < gridFields.size(); ++size)
    EXPECT_FALSE(Read("GRIDMAP" + gridFields.substr(0, size))) << size;
  // The largest composites that are still read: 21 components side by side, or seven nested. One
  // more of either is refused above.
  EXPECT_TRUE(Read("COMPOSITEMAP(" + Repeated("NONE,", 20) + "NONE)"));
  EXPECT_TRUE(Read(Repeated("COMPOSITEMAP(", 7) + "NONE" + Repeated(")", 7)));
}

TEST(MappingFunction, AnotherClassStaysInTheStream) {
  std::istringstream stream("PELLOMAP([])");
  auto function = Read("TESTMAP()");
  EXPECT_FALSE(ReadMappingFunction(stream, function, true, &TLinearMappingFunction::descriptor));
  EXPECT_TRUE(function->IsSameClass(TTestMappingFunction()));
  // Resets the error state but not the position, so the second read succeeds only if the first
  // left the class name in the stream. A descendant of the wanted class is refused as well.
  stream.clear();
  EXPECT_TRUE(ReadMappingFunction(stream, function, true));
  EXPECT_TRUE(function->IsDescendantOf(TLinearMappingFunction()));
  EXPECT_EQ(TLinearMappingFunction().GetDescendants().size(), 2u);
}

TEST(MappingFunction, StandsInAnotherFile) {
  const support::TemporaryFolder folder;
  EXPECT_TRUE(Read("LINEARMAP([1.23456789012])")->WriteToFile(folder / "scale", true));
  // An existing file is not replaced here; the first scale is read back below, with all its
  // digits.
  EXPECT_FALSE(Read("NONE")->WriteToFile(folder / "scale", true));
  math::VectorArray points = Points("1, 2, 3");
  Read("MAPPINGFUNCTION(\"" + folder / "scale" + "\")")->Map(points, nullptr);
  EXPECT_TRUE(Near(points, Points("1.23456789012, 2, 3"), 0));
}
