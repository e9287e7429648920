/*
 * Runs the installed programs together with simulated cameras: once through MirelMeasurement,
 * until each of the three groups has 100 rows, and once through the Measure program with the
 * example document.
 */
#include "mirel/system/MirelMeasurement.h"

namespace {

TEST(Tarn, MeasuresWithMirelCameras) {
  MirelMeasurement measurement({.cameras = {"MRL-1", "MRL-2"}});
  ASSERT_NO_FATAL_FAILURE(measurement.Start());
  // Indexing the map creates a count of 0 for a group that has sent nothing yet, so the loop waits
  // for it.
  while (std::min({measurement.rows[0], measurement.rows[-4], measurement.rows[-6]}) < 100) {
    ASSERT_TRUE(measurement.Receive()) << measurement.tarn.GetOutput();
  }
  EXPECT_EQ(measurement.gaps, 0);
  EXPECT_EQ(measurement.wrongValues, 0);
  // The server has to end first, since the simulator reports the disconnection only then.
  EXPECT_EQ(measurement.tarn.End(), 0) << measurement.tarn.GetOutput();
  EXPECT_TRUE(measurement.simulator.Says("MRL-2 is disconnected."));
  EXPECT_EQ(measurement.simulator.End(), 0) << measurement.simulator.GetOutput();
}

TEST(Tarn, MeasuresTheMirelExample) {
  TarnProgram tarn;
  Program simulator(Installed("bin/SimulatedMirel"));
  ASSERT_TRUE(simulator.Says("MRL-1 is connected.")) << simulator.GetOutput();
  Program measure(Installed("bin/Measure") + " " + Installed("examples/Mirel.xml"));
  EXPECT_TRUE(measure.Says(", 0.000; 0.0 0.0 ")) << measure.GetOutput();
}

}  // namespace
