/*
 * Tests the buffer that gathers output values per channel and gives them out as whole cycles.
 * PushBack fills one channel at a time; a cycle counts once every channel has a value for it, and
 * PopFront removes one. EndAnnouncement and DropIncompleteCycles take back values that must not be
 * paired with later ones. The fixture has two scalar channels with room for three values each.
 */
#include "devices/OutputChannelGroup.h"

#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"

namespace {

ZValue1D Scalar(double number) {
  ZValue1D value;
  value.SetValue(number);
  return value;
}

class OutputChannelGroup : public testing::Test {
 protected:
  int Push(int channel, double number) {
    const ZValue1D value = Scalar(number);
    // The value ends with this call, so the group has to keep a copy of its own.
    return group.PushBack(channel, &value);
  }
  // The channel must hold a value, since GetFrontValues gives null for an empty one.
  double Front(std::size_t channel) { return group.GetFrontValues()[channel]->GetValue(); }

  ZOutputDeviceChannelGroup group{std::array{ZValueType::Scalar, ZValueType::Scalar}, 3};
};

TEST_F(OutputChannelGroup, GivesOnlyWholeCycles) {
  EXPECT_EQ(ZOutputDeviceChannelGroup({}, 3).GetNumberOfCycles(), 0);
  for (int cycle = 0; cycle < 3; ++cycle) EXPECT_EQ(Push(0, cycle), 0);
  EXPECT_EQ(Push(0, 3), 106200);
  EXPECT_TRUE(GetErrorHandler().GetRootErrorText().ends_with("(ZCOREOUTPUTDEVICECHANNELGROUP_PUSHBACK_BUFFERFULL)"));
  // Channel 1 is still empty, so there is no whole cycle and nothing is removed: Front(0) is still
  // 0 below.
  group.PopFront();
  EXPECT_EQ(group.GetNumberOfCycles(), 0);
  EXPECT_FALSE(group.GetFrontValues()[1]);

  EXPECT_EQ(Push(1, 10), 0);
  EXPECT_EQ(group.GetNumberOfCycles(), 1);
  EXPECT_EQ(Front(0), 0);
  EXPECT_EQ(Front(1), 10);
  group.PopFront();
  EXPECT_EQ(Front(0), 1);
  EXPECT_FALSE(group.GetFrontValues()[1]);

  // The new channel has no values yet, so the cycle completed next in the two old ones does not
  // count.
  group.AddChannel(ZValueType::Pose);
  EXPECT_EQ(Push(1, 11), 0);
  EXPECT_EQ(group.GetNumberOfCycles(), 0);
}

TEST_F(OutputChannelGroup, RefusesValuesOfAnotherKind) {
  const ZValue3D point;
  EXPECT_EQ(group.PushBack(0, &point), 1270001);
  EXPECT_EQ(group.PushBack(0, nullptr), 1270001);
  // An age of 0 shows that neither refused value was kept.
  EXPECT_EQ(group.GetFrontAge(), 0);
  EXPECT_EQ(Push(0, 1), 0);
  EXPECT_EQ(Push(1, 2), 0);
  EXPECT_EQ(group.GetNumberOfCycles(), 1);
}

TEST_F(OutputChannelGroup, AnInterruptedCycleDoesNotMixWithTheNext) {
  Push(0, 1);
  Push(1, 1);
  Push(0, 2);
  // The 2 has no partner in channel 1. Left in place, it would be paired with the 3 pushed there
  // next.
  group.DropIncompleteCycles();
  Push(0, 3);
  Push(1, 3);
  ASSERT_EQ(group.GetNumberOfCycles(), 2);
  for (double cycle : {1, 3}) {
    EXPECT_EQ(Front(0), cycle);
    EXPECT_EQ(Front(1), cycle);
    group.PopFront();
  }
  EXPECT_EQ(group.GetFrontAge(), 0);
}

TEST_F(OutputChannelGroup, TakesBackOnlyWhatTheLastAnnouncementHasBrought) {
  Push(0, 1);
  Push(0, 2);
  // Confirms 1 and 2 in channel 0; later refusals must leave them alone.
  group.EndAnnouncement(true);
  for (int refusals = 0; refusals < 2; ++refusals) {
    for (int value = 0; value < 3; ++value) EXPECT_EQ(Push(1, -1), 0);
    EXPECT_EQ(Push(0, -1), 0);
    // Channel 0 holds 1, 2 and -1 and is full. The refused value must not be counted, or taking
    // back would remove the 2 as well.
    EXPECT_EQ(Push(0, -1), 106200);
    EXPECT_EQ(group.GetNumberOfCycles(), 3);
    group.EndAnnouncement(false);
    EXPECT_EQ(group.GetNumberOfCycles(), 0);
  }
  Push(1, 1);
  group.PopFront();  // has left when the rest is taken back
  Push(1, -1);
  // Two values came to channel 1, but the 1 has already left with its cycle, so only the -1 goes.
  // Channel 0 keeps its 2, which is why the loop does not push it again.
  group.EndAnnouncement(false);
  for (double cycle = 2; cycle < 9; ++cycle) {
    if (cycle > 2) Push(0, cycle);
    Push(1, cycle);
    ASSERT_EQ(group.GetNumberOfCycles(), 1);
    EXPECT_EQ(Front(0), cycle);
    EXPECT_EQ(Front(1), cycle);
    group.PopFront();
  }
  EXPECT_EQ(group.GetFrontAge(), 0);
}

TEST_F(OutputChannelGroup, MeasuresTheAgeOfTheOldestCycle) {
  // The age counts from the first value even while the cycle is incomplete; otherwise the loop
  // below would never end.
  Push(0, 1);
  while (group.GetFrontAge() < 2000) continue;
  Push(0, 2);
  Push(1, 1);
  const std::int64_t first = group.GetFrontAge();
  // The second cycle was begun only after the wait, so the age must drop once the first is gone.
  group.PopFront();
  EXPECT_LT(group.GetFrontAge(), first);
}

}  // namespace
