/*
 * Checks that the stub's internal clock reports the ticks that fall between switching on and off,
 * one period apart, even when nobody handles events until later. Triggers owns the stub and is its
 * handler too, so each trigger travels from the stub's queue through OnTrigger into times, or
 * stays queued when takes is false.
 */
#include <gtest/gtest.h>

#include "mirel/trigger/TriggerDriverStub.h"

namespace {

constexpr std::uint32_t period = 1'000'000;

std::uint64_t Now() { return static_cast<std::uint64_t>(platform::PerformanceCounter()); }

struct Triggers : ZTriggerHandler {
  explicit Triggers(int capacity = 10) {
    ZTriggerDriver::Sockets sockets;
    stub.Initialise({}, capacity, sockets);
    stub.EnableInternalClock(period, 0);
  }
  int OnSwitchOn() override { return 0; }
  int OnSwitchOff() override { return 0; }
  int OnTriggerError() override { return 0; }
  // With takes false the trigger is left in the queue and 0 is still returned, so the queue fills
  // without the handler having failed.
  int OnTrigger() override { return !takes ? 0 : stub.Front(times.emplace_back()) + stub.PopFront(); }

  // When it happened is known only so well.
  std::pair<std::uint64_t, std::uint64_t> Do(int (ZTriggerDriverStub::*step)()) {
    SleepMilliseconds(5);
    const std::uint64_t before = Now();
    (stub.*step)();
    return {before, Now()};
  }

  ZTriggerDriverStub stub{*this};
  std::vector<std::uint64_t> times;
  bool takes = true;
};

TEST(Triggers, AreAllTicksOfTheWindowHoweverLateSomebodyLooks) {
  for (const auto end : {&ZTriggerDriverStub::DisableInternalOnOff, &ZTriggerDriverStub::DisableInternalClock}) {
    Triggers triggers;
    const auto opened = triggers.Do(&ZTriggerDriverStub::EnableInternalOnOff);
    const auto closed = triggers.Do(end);
    triggers.Do(end);  // changes nothing any more
    triggers.Do(&ZTriggerDriverStub::HandleEvents);
    triggers.Do(&ZTriggerDriverStub::HandleEvents);

    const auto& times = triggers.times;
    ASSERT_FALSE(times.empty());
    // The first tick may come up to one period after the opening, and the opening itself lies
    // somewhere between the two readings, hence the later reading for the upper bound.
    EXPECT_TRUE(times.front() > opened.first && times.front() <= opened.second + period);
    EXPECT_TRUE(times.back() + period >= closed.first && times.back() < closed.second);
    for (std::size_t i = 1; i < times.size(); ++i) EXPECT_EQ(times[i] - times[i - 1], period);
  }
}

TEST(Triggers, ThatNobodyTakesFillTheQueueUntilItIsDisabled) {
  Triggers triggers(2);
  triggers.takes = false;
  triggers.Do(&ZTriggerDriverStub::EnableInternalOnOff);
  SleepMilliseconds(5);
  // Nothing is taken from the 2 places, so later ticks find no room and that is reported.
  EXPECT_EQ(triggers.stub.HandleEvents(), 1264106);
  EXPECT_TRUE(triggers.stub.IsFull());

  ZTriggerDriver::Sockets sockets;
  EXPECT_EQ(triggers.stub.Disable(sockets), 0);
  EXPECT_EQ(triggers.stub.HandleEvents(), 0);
  EXPECT_TRUE(triggers.stub.IsFinished());
  // An error here shows that disabling has emptied the queue.
  EXPECT_EQ(triggers.stub.PopFront(), 1264300);
}

}  // namespace
