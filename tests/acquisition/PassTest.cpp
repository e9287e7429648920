/*
 * Checks how much a single call of core.Go does before it returns, with actions, input cycles and
 * polls competing for it. Pass adds to CoreRig a way to queue any function as an action of the
 * first control device. The functions mostly count in local variables of the test, so they have to
 * run before the test ends. Go is expected to return 0 after an ordinary pass, even an overloaded
 * one, and 100000 when it ends on a refused result or a shutdown.
 */
#include <limits>

#include "acquisition/CoreRig.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"

namespace {

struct Pass : CoreRig, testing::Test {
  void Queue(ActionKind kind, std::function<int()> run) {
    // The function is captured by value, since the action may run long after this call has
    // returned.
    ZAction(kind, controls[0]->GetQueue(), controls[0], [run](const ZAction&) { return run(); }).Initiate();
  }
};

}  // namespace

TEST_F(Pass, PollsDevicesHoweverManyActionsThereAre) {
  int executed = 0, polls = 0;
  for (int i = 0; i < 100001; ++i) {
    Queue(ActionKind::Resume, [&] {
      // Noted from within the last action, before further polls can raise the count.
      if (++executed == 100001) polls = inputs[0]->knobs.polls;
      return 0;
    });
  }
  while (executed < 100001) ASSERT_EQ(core.Go(), 0);
  EXPECT_EQ(polls, 2);
  EXPECT_EQ(events, std::vector<std::string>{"ZCoreActionOverloadEvent"});
}

TEST_F(Pass, EndsWithAnActionWhoseResultNobodyTakes) {
  int executed = 0;
  controls[0]->answer = 7;
  // The action itself succeeds with 0; it is the answer of the control device, set to 7 above,
  // that makes the pass fail.
  Queue(ActionKind::Resume, [&] { return ++executed, 0; });
  EXPECT_EQ(core.Go(), 100000);
  EXPECT_EQ(core.Go(), 100000);
  EXPECT_EQ(executed, 2) << "it stays at the front";
}

TEST_F(Pass, EndsWithAShutdown) {
  Initialise();
  Do(Commander::Arm);
  ZGlobalActionShutdown(controls[0]->GetQueue(), controls[0], core).Initiate();
  EXPECT_EQ(core.Go(), 100000);
  // Go returns the same 100000 for a refused result, so the root error is what tells a shutdown
  // apart.
  EXPECT_EQ(GetErrorHandler().GetRootError(), 111200);
  EXPECT_EQ(core.GetStateName(), "IDLE");
}

TEST_F(Pass, WorksOffABurstOfCycles) {
  Initialise();
  Do(Commander::Arm);
  Do(Commander::Start);
  inputs[0]->waiting[0] = inputs[1]->waiting[0] = 500;
  EXPECT_EQ(core.Go(), 0);
  EXPECT_EQ(inputs[0]->delivered[0], 500);
  EXPECT_EQ(inputs[1]->delivered[0], 500);
}

// Else nobody could stop a program whose measurement takes longer to compute than to make, nor command it through its
// devices while samples cause one another.
TEST_F(Pass, EndsThoughThereIsAlwaysAnotherCycleAndAction) {
  Initialise();
  Do(Commander::Arm);
  Do(Commander::Start);
  inputs[0]->waiting[0] = inputs[1]->waiting[0] = std::numeric_limits<int>::max();
  int executed = 0;
  // Each run queues the next one, so the queue never empties. The function refers to itself and
  // must outlive the passes.
  std::function<int()> sample = [&] {
    SleepMilliseconds(10);
    Queue(ActionKind::GroupSample, sample);
    return ++executed, 0;
  };
  Queue(ActionKind::GroupSample, sample);
  EXPECT_EQ(core.Go(), 0);
  EXPECT_GT(inputs[0]->waiting[0], 0);
  // At 10 ms each, 200 runs would take 2 seconds; the pass has to end sooner.
  EXPECT_LT(executed, 200);
  EXPECT_EQ(events.back(), "ZCoreActionOverloadEvent");
}

// Samples that cause one another must not keep the commands behind them waiting for long.
TEST_F(Pass, TakesLittleTimeForActionsThatCauseOthers) {
  constexpr int count = 100000;
  Initialise();
  Do(Commander::Arm);
  int executed = 0;
  for (int i = 0; i < count; ++i) {
    // Each of the 100000 samples queues a second one, and only the second ones are counted. A cost
    // per action that grew with the length of the queue would break the time limit below.
    Queue(ActionKind::GroupSample, [&] {
      Queue(ActionKind::GroupSample, [&] { return ++executed, 0; });
      return 0;
    });
  }
  const ZStopwatch watch;
  while (executed < count) ASSERT_EQ(core.Go(), 0);
  EXPECT_LT(watch.GetElapsedMilliseconds(), 10000);
}

// After a Stop that has waited for a late device, a program starts again at once, or goes.
TEST_F(Pass, LeavesARunWhenItsRowsHaveCome) {
  constexpr int rows = 5000;
  Initialise();
  Do(Commander::Arm);
  Do(Commander::Start);
  // Start comes first because it leaves the core measuring, which the second round needs for its
  // own Stop.
  for (const Commander::Command next : {Commander::Start, Commander::Disarm}) {
    inputs[0]->backlog = inputs[1]->waiting[0] = rows;
    inputs[1]->delivered[0] = 0;
    controls[0]->results.clear();
    int before = 0;
    std::vector<std::string> states;
    const auto noteState = [&](const ZAction&) { return states.push_back(core.GetStateName()), 0; };
    // Notes the state now and once more from an action that it queues itself. Two rows do this,
    // which makes the four states expected below.
    const auto noteTwice = [&](const ZAction& action) {
      ZAction(ActionKind::GroupSample, controls[0]->GetQueue(), nullptr, noteState).Initiate();
      return noteState(action);
    };
    inputs[1]->onCycle = [&] {
      const int row = inputs[1]->delivered[0];
      if (row != 2 && row != rows) return;  // the first one after the Stop, and the last
      ZAction(ActionKind::GroupSample, controls[0]->GetQueue(), nullptr, noteTwice).Initiate();
      controls[0]->Queue(Commander::Start);  // has to wait too, and comes too late
    };
    controls[0]->Queue(Commander::Stop);
    Queue(ActionKind::Resume, [] { return SleepMilliseconds(1000), 0; });
    Queue(ActionKind::Describe, [] { return 0; });
    controls[0]->Queue(next);
    // Runs behind the next command, so it shows that this command waited until all 5000 rows had
    // come.
    Queue(ActionKind::Resume, [&] { return before = inputs[1]->delivered[0], 0; });
    while (controls[0]->results.size() < 5) ASSERT_EQ(core.Go(), 0);
    EXPECT_EQ(before, rows);
    EXPECT_EQ(states, std::vector<std::string>(4, "ARMED")) << "what a row causes belongs to its run";
    EXPECT_EQ(core.GetStateName(), next == Commander::Start ? "MEASURING" : "READY");
    EXPECT_TRUE(events.empty()) << events.back();  // it is no overload
  }
}
