/*
 * Checks a simulated input device that produces numbered cycles at a fixed period once it is
 * started. The fixture derives from the device, brings it as far as armed and attaches a listener
 * to each of three channels. The tests start it and fetch cycles with IsCycleAvailable and
 * GetCycle, which makes the channels update the listeners. What the listeners have collected is
 * then compared with the elapsed time and with the exact values.
 */
#include "devices/SimulatedInputDevice.h"

#include <gtest/gtest.h>

#include "devices/Channels.h"

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

struct Listener : ZAnyObject {
  int Update(ZAnyObject* sender) override {
    const ZValue* value = static_cast<ZInputChannel*>(sender)->GetValue();
    stamps.push_back(value->GetTimestamp());
    distances.push_back(value->GetStatus() ? -1 : value->GetValue());
    return 0;
  }
  std::vector<std::int32_t> stamps;
  std::vector<double> distances;  // of the origin; -1 for an empty value
};

struct Simulated : TestInputDevice {
  explicit Simulated(Period period) : TestInputDevice(period, 1h) {
    std::string settings = "<Settings>ignored</Settings>";
    EXPECT_EQ(Initialise(settings), 0);
    for (int i = 0; i < 3; ++i) {
      EXPECT_EQ(GetInputChannel(0, i, channels[i]), 0);
      channels[i]->Attach(&listeners[i]);
    }
    EXPECT_EQ(Activate(), 0);
    EXPECT_EQ(Arm(), 0);
  }
  ~Simulated() override {
    // Gives back the channels fetched in the constructor. This body runs before the members are
    // destroyed, so the listeners still exist.
    for (ZInputChannel* channel : channels) channel->Release();
  }
  ZInputChannel* channels[3];
  Listener listeners[3];
};

TEST(SimulatedInputDevice, LosesNoCycleHoweverLateItIsAsked) {
  constexpr auto period = 100us;
  Simulated device(period);
  const auto beforeStart = Clock::now();
  device.Start();
  const auto afterStart = Clock::now();
  while (Clock::now() < afterStart + 20ms) continue;
  const auto beforeStop = Clock::now();
  device.Stop();
  const auto afterStop = Clock::now();

  // Nothing was fetched during the run, so every cycle is still waiting here.
  for (; device.IsCycleAvailable(0); device.GetCycle(0)) continue;
  const auto& numbers = device.listeners[0].distances;
  // The device ran at least from afterStart to beforeStop and at most from beforeStart to
  // afterStop. With 20 ms at 100 us the lower bound is 200 or slightly more.
  EXPECT_GE(std::ssize(numbers), (beforeStop - afterStart) / period);
  EXPECT_LE(std::ssize(numbers), (afterStop - beforeStart) / period);
  // A cycle's value is its number, so a lost or repeated cycle shows at the first index that
  // differs.
  for (std::size_t n = 0; n < numbers.size(); ++n) ASSERT_EQ(numbers[n], n);
  EXPECT_EQ(device.listeners[1].distances, numbers);
  EXPECT_EQ(device.listeners[2].distances, numbers);
  EXPECT_FALSE(device.IsCycleAvailable(1));
  EXPECT_FALSE(device.IsCycleAvailable(2));
}

TEST(SimulatedInputDevice, DeliversExactValues) {
  Simulated device(1us);
  device.Start();
  for (int n = 0; n < 3; ++n) {
    while (!device.IsCycleAvailable(0)) continue;
    device.GetCycle(0);
  }
  const auto* point = ValueAs<ZValue3D>(device.GetChannelValue(0, 1));
  const auto* pose = ValueAs<ZValue6D>(device.GetChannelValue(0, 2));
  ASSERT_TRUE(point && pose);
  // The third cycle has number 2, which is the x of the point and, as matrices are stored column
  // by column, element 12 of the pose.
  EXPECT_EQ(std::vector(point->data(), point->data() + 4), (std::vector<double>{2, 0, 0, 1}));
  EXPECT_EQ(std::vector(pose->data(), pose->data() + 16),
            (std::vector<double>{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 2, 0, 0, 1}));
  EXPECT_EQ(device.listeners[2].stamps, (std::vector<std::int32_t>{0, 1, 2}));

  ZInputChannel* channel;
  device.Disable();  // illegal now: to Error, where only empty cycles are left
  device.GetCycle(0);
  EXPECT_EQ(device.listeners[1].distances, (std::vector<double>{0, 1, 2, -1}));
  device.Disable();
  std::string settings;
  device.Initialise(settings);
  EXPECT_EQ(device.GetInputChannel(0, 3, channel), 117005);
}

}  // namespace
