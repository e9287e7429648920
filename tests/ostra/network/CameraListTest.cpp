/*
 * Floods the list with cameras that nobody connects to and checks that it stays short without
 * losing the newest, one that keeps asking, or a connected one.
 */
#include "ostra/network/CameraList.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(CameraList, KeepsTheNewestOfThoseThatNoControllerTakes) {
  const auto camera = [](int number) {
    ZSystemInfoCamera info;
    info.ipAddress = "10.0.0." + std::to_string(number);
    return info;
  };
  ZOstraDriverCameraList list;
  list.Add(camera(0));
  ASSERT_EQ(list.Update({camera(0), "10.0.1.1"}), 0);
  for (int number = 2; number < 500; ++number) {
    list.Add(camera(1));  // it goes on asking
    list.Add(camera(number));
  }
  const auto kept = list.GetUnconnected();
  const auto holds = [&](int number) {
    return std::ranges::count(kept, camera(number).ipAddress, &ZSystemInfoCamera::ipAddress) == 1;
  };
  EXPECT_LT(kept.size(), 50U);
  // Camera 1 is an early one but was added again in each round, and 480 is among the newest 20.
  EXPECT_TRUE(holds(1) && holds(480) && holds(499));
  EXPECT_EQ(list.Update({camera(0)}), 0) << "a camera that is connected stays";
}
