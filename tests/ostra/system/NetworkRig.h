#pragma once

#include "ostra/device/Rig.h"

// Tarn and Ferry as they are installed, a client, and controllers that come and go. Their cameras see one marker each,
// and are calibrated to change nothing.
class CameraNetworkTest : public testing::Test, public OstraClient {
 protected:
  void SetUp() override;
  void TearDown() override { EXPECT_EQ(server.End(), 0) << server.GetOutput(); }

  // Controllers without a clock, whose markers tell the number of the cycle (x) and of the controller (y).
  void Play(peers::ControllerOptions options);
  void Measure(std::vector<int> cameras);
  void Start();
  void Stop();
  void Disable();

  // Lets the controllers count so many cycles, and answers the rows of those that arrive: "7:1,2" for cycle 7 of both
  // controllers, with a "-" for one that has no position.
  std::vector<std::string> Count(int cycles, std::size_t expected);
  std::string Describe();

  void OnEventNotification(const ZCoreEvent& event) override;

  support::CameraNetwork network;
  support::TemporaryFolder folder;
  Program server{"-C " + OstraRig::Fill(folder, {{"OSC-SIM01.grd", "NONE"}, {"OSC-SIM02.grd", "NONE"}}) + " " +
                 OnDisplay(Installed("bin/Tarn"))};
  std::optional<peers::Controllers> controllers;
  std::vector<std::string> faults;  // the ignored ones, each as its codes from the newest to the root
};

std::vector<std::string> Rows(int first, int count, const std::string& senders);  // Rows(7, 2, "1,2"): 7:1,2 and 8:1,2
