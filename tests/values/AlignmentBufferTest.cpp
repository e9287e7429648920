/*
 * Feeds numbered cycles of several groups into an alignment buffer and checks which sets of equal
 * number come out. Play turns a short script into calls and answers the sets as text, so that a
 * table can hold the cases; the later tests call the buffer directly to check its limits and its
 * reset. A small Cycle takes the place of ZValueCycle until the last test.
 */
#include "values/AlignmentBuffer.h"

#include <gtest/gtest.h>

#include <sstream>

#include "foundation/ErrorHandler.h"

namespace {

struct Cycle {
  std::uint16_t number = 0;
  char source = '-';
};
std::uint16_t CycleNumberOf(const Cycle& cycle) { return cycle.number; }
void MakeStandIn(Cycle& cycle) { cycle.source = '-'; }

// "a7" pushes cycle 7 of the first group, "B" disables the second, "!" clears. After each the sets are taken, but not
// after "a7,". Answers them: "a7b7 a8-8 ".
std::string Play(int groups, const std::string& script) {
  // Four places for each group: in "one stalls" a5 is refused, then b1 completes a1b1, and a6
  // finds the place that a1 left.
  ZAlignmentBuffer<Cycle> buffer(groups, 4);
  std::string sets;
  const auto takeSets = [&] {
    for (std::vector<Cycle> set; buffer.GetAlignedCycle(set); sets += ' ') {
      for (const Cycle& cycle : set) sets += cycle.source + std::to_string(cycle.number);
    }
  };
  std::istringstream steps(script);
  // A step of one letter disables a group, 'B' giving index 1. In "a7," the comma survives until
  // here, since std::stoi stops at it, and leaves the sets in the buffer.
  for (std::string step; steps >> step; step.back() == ',' ? void() : takeSets()) {
    if (step == "!") {
      buffer.Clear();
    } else if (step.size() == 1) {
      buffer.DisableGroup(step[0] - 'A');
    } else if (buffer.PushBack(step[0] - 'a', {static_cast<std::uint16_t>(std::stoi(step.substr(1))), step[0]})) {
      sets += "overflow ";
    }
  }
  return sets;
}

// A number without a partner is dropped as soon as the other group has passed it. With a65534
// a65535 a0 a1 stored, b65535 gives the first set and b1 the second; a0 goes, because 0 follows
// 65535.
TEST(AlignmentBuffer, EverySetBelongsToOneInstant) {
  // A cycle with a number far from the last is held in doubt until the next one of its group.
  // After a1 the a502 is dropped, because a3 does not agree with it; a503 would agree, and the
  // jump counts. Steps of 40 or 80 are not far, and neither is a small step back. When all groups
  // begin again at 0, the sets still stored go out first. A clear drops a cycle in doubt but
  // leaves disabled groups disabled.
  const struct {
    const char* what;
    int groups;
    const char *script, *sets;
  } cases[] = {{"one begins later", 3, "a100 b100 a101 b101 a102 b102 c101 c102", "a101b101c101 a102b102c102 "},
               {"one begins earlier", 2, "a5 b3 b4 b5", "a5b5 "},
               {"one skips a number", 2, "a1 a2 a3 b1 b3 a4 b4", "a1b1 a3b3 a4b4 "},
               {"each skips another", 2, "a1 a3 a5 b2 b4 b5", "a5b5 "},
               {"across the wrap", 2, "a65534 a65535 a0 a1 b65535 b1", "a65535b65535 a1b1 "},
               {"one was ahead at a stop", 2, "a7 a8 b7 ! a0 b0", "a7b7 a0b0 "},
               {"one stalls", 2, "a1 a2 a3 a4 a5 b1 a6", "overflow a1b1 "},
               {"a stalled one is given up", 2, "a1 b1 a2 a3 B a4 b4", "a1b1 a2-2 a3-3 a4-4 "},
               {"what a lost one stored goes out", 2, "a1 a3 A b1 b2 b3 b4", "a1b1 -2b2 a3b3 -4b4 "},
               {"lost before it began", 2, "A b40000 b40001", "-40000b40000 -40001b40001 "},
               {"a lost one never overflows", 2, "A a1 a2 a3 a4 a5 a6 b6", "-6b6 "},
               {"a lost one stays lost", 2, "B ! a65535 a0", "a65535-65535 a0-0 "},
               {"all are lost", 2, "A B a1 b1 b2 a2", "-1-1 -2-2 "},
               {"no such group", 1, "b1 B a1", "a1 "},
               {"one cycle far ahead", 2, "a1 b1 a502 b2 a3 b3", "a1b1 a3b3 "},
               {"one far behind", 2, "a601 b601 a2 b602 a603 b603", "a601b601 a603b603 "},
               {"two that are far off", 2, "a1 b1 a502 b2 a20003 b3 a4 b4", "a1b1 a4b4 "},
               {"the first one of all", 2, "a500 b1 a2 b2 a3 b3 a4 b4", "a3b3 a4b4 "},
               {"the first one of the second", 2, "a1 b20001 a2 b2 a3 b3", "a2b2 a3b3 "},
               {"two that agree", 2, "a1 b1 a502 b2 a503 b3 a4 b4 a5 b5", "a1b1 a5b5 "},
               {"from a lost one, with all lost", 2, "A B a1 a30002 a3 a4", "-1-1 -3-3 -4-4 "},
               {"without a partner", 1, "a1 a500 a3 a2 a5", "a1 a3 a2 a5 "},
               {"all jump ahead", 2, "a1 b1 a900 b900 a901 b901", "a1b1 a900b900 a901b901 "},
               {"all begin again", 2, "a900 b900 a901 a0 b901 a1 b0 b1", "a900b900 a901b901 a0b0 a1b1 "},
               {"one begins again behind a backlog", 1, "a908, a909, a0, a1", "a908 a909 a0 a1 "},
               {"all do", 2, "a908, b908, a909, b909, a0, b0, a1, b1", "a908b908 a909b909 a0b0 a1b1 "},
               {"cycles that come seldom", 1, "a0 a40 a80 a120 a200 a240", "a0 a40 a80 a120 a200 a240 "},
               {"a jump before the end", 1, "a1 a500 ! a0 a1", "a1 a0 a1 "},
               {"one in doubt takes a place", 2, "a1 a2 a3 a500 a501", "overflow "}};
  for (const auto& [what, groups, script, sets] : cases) EXPECT_EQ(Play(groups, script), sets) << what;
}

TEST(AlignmentBuffer, TakesMoreWhileNoSetIsCompleteAndThenAsMuchAsItGives) {
  ZAlignmentBuffer<Cycle> buffer(2, 3, {}, 4);
  const auto push = [&](char source, int number) {
    return buffer.PushBack(source - 'a', {static_cast<std::uint16_t>(number), source});
  };
  // Three places and four more are seven while the other group has sent nothing; the eighth cycle
  // is refused with 205100.
  for (int number = 0; number < 7; ++number) ASSERT_FALSE(buffer.IsGroupFull(0) || push('a', number));
  EXPECT_TRUE(buffer.IsGroupFull(0));
  EXPECT_EQ(push('a', 7), 205100);

  buffer.Clear();
  for (int number = 0; number < 6; ++number) push('a', number);
  ASSERT_EQ(push('a', 500), 0);
  EXPECT_TRUE(buffer.IsGroupFull(0)) << "the one in doubt takes a place";
  buffer.Clear();
  for (int number = 0; number < 7; ++number) push('a', number);

  // Completes the first set while the first group holds seven, more than its ordinary three.
  push('b', 0);
  std::vector<Cycle> set;
  // Round 0 takes a0 and leaves a1 to a6. Although b1 already completes the next set, a7 may enter
  // the place that became free, so the backlog stays at seven and no cycle is lost.
  for (int number = 0; number < 20; ++number) {
    push('b', number + 1);
    ASSERT_TRUE(buffer.IsGroupFull(0) && buffer.GetAlignedCycle(set));
    EXPECT_EQ(set[0].source + std::to_string(set[0].number), "a" + std::to_string(number));
    ASSERT_FALSE(buffer.IsGroupFull(0) || push('a', number + 7));
  }
}

TEST(AlignmentBuffer, TakesMoreWhileTheSetsAreNotWanted) {
  // With a single group each cycle is a complete set, so the limit is three until the sets are no
  // longer wanted; then the four further places count too.
  ZAlignmentBuffer<Cycle> buffer(1, 3, {}, 4);
  for (std::uint16_t number = 0; number < 3; ++number) ASSERT_EQ(buffer.PushBack(0, {number, 'a'}), 0);
  EXPECT_TRUE(buffer.IsGroupFull(0));
  buffer.SetWanted(false);
  for (std::uint16_t number = 3; number < 7; ++number)
    ASSERT_FALSE(buffer.IsGroupFull(0) || buffer.PushBack(0, {number, 'a'}));
  EXPECT_TRUE(buffer.IsGroupFull(0));
}

TEST(AlignmentBuffer, CyclesOfValuesAreAlignedAndAResetEnablesAllGroups) {
  ZAlignmentBuffer<ZValueCycle> buffer(2, 1);
  ZValueCycle cycle(0, 1, 0, 0);
  cycle.timestamp = 100000;
  cycle.points[0].SetStatus(0);
  buffer.DisableGroup(0);
  ASSERT_EQ(buffer.PushBack(1, cycle), 0);
  std::vector<ZValueCycle> set;
  ASSERT_TRUE(buffer.GetAlignedCycle(set));
  EXPECT_EQ(set[0].timestamp, 100000);
  EXPECT_EQ(set[0].points[0].GetStatus(), ZValue::invalid);
  EXPECT_EQ(set[1].points[0].GetStatus(), 0);

  // 100000 and 165536 both leave 34464 when divided by 65536, so this looks like the number that
  // has just gone out and gives no set.
  cycle.timestamp = 100000 + 65536;  // whose lower half is the same
  ASSERT_EQ(buffer.PushBack(1, cycle), 0);
  EXPECT_FALSE(buffer.HasAlignedCycle());

  // Forgets the last number and enables the first group again, so the same cycle is now stored and
  // waits for a partner. It fills the single place, and the next push is refused.
  buffer.Reset();
  ASSERT_EQ(buffer.PushBack(1, cycle), 0);
  EXPECT_TRUE(buffer.IsWaitingFor(0) && buffer.IsGroupFull(1) && buffer.IsBufferFull());
  EXPECT_EQ(buffer.PushBack(1, cycle), 205100);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 205100);
}

}  // namespace
