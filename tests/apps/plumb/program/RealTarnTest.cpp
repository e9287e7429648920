#include "PlumbProgram.h"

using support::Eventually, support::PressIn, support::PressServiceKeyIn;

TEST(PlumbAndTarn, ItsHiddenKeysDumpBothLogsAndShutTheServerDown) {
  const support::WindowManager manager;
  const PlumbInstallation installation({{"ExpertView", 0}});
  std::filesystem::copy(Installed("bin/Tarn"), installation / "bin");  // it writes its dumps beside itself
  Program tarn(OnDisplay(installation / "bin/Tarn"));
  Program plumb(installation.Command());
  ASSERT_TRUE(plumb.Says("Connected to Tarn on ")) << plumb.GetOutput();

  ASSERT_TRUE(PressServiceKeyIn(plumbTitle, "Return") && PressIn("^Plumb$", "Return")) << plumb.GetOutput();
  EXPECT_TRUE(Eventually([&] {
    return std::filesystem::exists(installation / "bin/PlumbLogDump.log") &&
           std::filesystem::exists(installation / "bin/plumb_dump01.core");
  }));

  ASSERT_TRUE(Eventually([&] { return Count(plumb.GetOutput(), "Connected to Tarn on ") == 2; })) << plumb.GetOutput();
  ASSERT_TRUE(PressServiceKeyIn(plumbTitle, "F3") && PressIn("^Shutdown Tarn$", "Return")) << plumb.GetOutput();
  EXPECT_TRUE(tarn.Says("A remote application has requested Tarn to shut down.")) << tarn.GetOutput();
  EXPECT_TRUE(EndsWell(plumb));
  EXPECT_EQ(Count(plumb.GetOutput(), "Message: You pressed"), 2) << plumb.GetOutput();
}
