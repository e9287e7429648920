/*
 * Runs the installed simulator, server and Measure together and judges them by what Measure
 * prints. They are processes of their own, so a test waits for a phrase in their output before it
 * goes on. The first test turns the printed rows back into numbers and compares them with the
 * geometry of the rigid body. The second alters the example document and looks for what Measure
 * then tells.
 */
#include <cmath>
#include <numbers>

#include "math/Frame.h"
#include "ostra/device/Document.h"
#include "ostra/device/Rig.h"

// The programs of ./run, with its document and its calibration.
TEST(OstraExample, PrintsARigidBodyThatMoves) {
  const support::CameraNetwork network;
  Program simulator(Installed("bin/SimulatedController"));
  Program tarn("-C " + Installed("examples") + " " + OnDisplay(Installed("bin/Tarn")));
  ASSERT_TRUE(simulator.Says("attached")) << tarn.GetOutput();
  ASSERT_TRUE(tarn.Says("220003"));  // the other line of cameras is not there: Measure would tell it among the rows
  Program measure(Installed("bin/Measure") + " " + Installed("examples/RigidBody.xml"));
  // Twelve line ends, since ten rows are read below, something may precede the first parenthesis,
  // and the last line may still be incomplete.
  for (const ZStopwatch watch; std::ranges::count(measure.GetOutput(), '\n') < 12; SleepMilliseconds(10))
    ASSERT_TRUE(measure.IsRunning() && watch.GetElapsedMilliseconds() < 60000) << measure.GetOutput();
  EXPECT_EQ(measure.End(), 0);

  std::string text = measure.GetOutput();
  text.erase(0, text.find('('));
  std::ranges::replace_if(
      text, [](char c) { return std::string_view("(),;").find(c) != std::string_view::npos; }, ' ');
  std::istringstream numbers(text);
  const auto read = [&] {
    math::Vector point(0, 0, 0);
    numbers >> point[0] >> point[1] >> point[2];
    return point;
  };
  const math::Vector body[] = {{-50, -30, 0}, {50, -30, 0}, {0, 50, 0}, {0, 0, 30}};
  std::vector<math::Vector> origins;
  for (int line = 0; line < 10; ++line) {
    // A row has 18 numbers: four markers, the origin and three angles. Braced initialisers are
    // evaluated from left to right, so the calls of read follow the order of the text.
    const math::Vector markers[] = {read(), read(), read(), read()}, origin = read();
    const math::Vector angles = read() * (std::numbers::pi / 180);
    ASSERT_TRUE(numbers) << measure.GetOutput();
    math::Frame pose = math::Translation(origin, 0);
    pose.setrollpitchyaw(angles[0], angles[1], angles[2]);
    // Rounding turns an angle by up to 0.05 degrees, which moves a marker 58 away from the origin
    // by about 0.05; three angles make 0.15.
    for (int m = 0; m < 4; ++m) EXPECT_LT(Norm(pose * body[m] - markers[m]), 0.15) << line;  // angles have one decimal
    origins.push_back(origin);
  }
  EXPECT_LT(Norm(origins.front() - math::Vector(0, 0, -2000.015)), 0.002);  // the calibration moves it by 15 um
  EXPECT_GT(Norm(origins.back() - origins.front()), 1);
}

TEST(OstraExample, TellsWhatIsWrongAndWhichValuesAreDoubtful) {
  const support::CameraNetwork network;
  const support::TemporaryFolder folder;
  Program simulator(Installed("bin/SimulatedController"));
  Program tarn("-C " + Installed("examples") + " " + OnDisplay(Installed("bin/Tarn")));
  ASSERT_TRUE(simulator.Says("attached")) << tarn.GetOutput();
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {"OSC-SIM01", "OSC-SIM99", "The cameras that are connected are not those of the settings."},
      {"45, 45, 45, 45, 45, 45, 45, 45", "20, 20, 20, 20, 20, 20, 20, 20", ") [40]"}};  // it is warmer than that
  // The simulator and the server stay for both cases; Measure is started anew with the altered
  // document.
  for (const auto& [good, bad, told] : cases) {
    folder.Write("document.xml", Replaced(ExampleDocument(), good, bad));
    Program measure(Installed("bin/Measure") + " " + folder / "document.xml");
    EXPECT_TRUE(measure.Says(told)) << measure.GetOutput();
    measure.End();
  }
}
