/*
 * Drives a state machine of three phases by two commands. A command looks up the entry for the
 * current phase in its row; a change then goes through Leave, which does the work, and Announce,
 * which tells the observers. The flags of Machine make single steps fail, to show when the machine
 * falls back to Error.
 */
#include "core/StateMachine.h"

#include <gtest/gtest.h>

namespace {

enum class Phase { Off, On, Error };
using enum Phase;

// One entry for each phase, in the order Off, On, Error: Start goes from Off to On or fails with
// 11, is refused with 12 when On, and does nothing in Error.
constexpr Row<Phase> startRow{Go{On, 11}, Refuse{12}, Nothing{}};
constexpr Row<Phase> stopRow{Fail{13}, Go{Off, 14}, Go{Off, 15}};

struct Machine final : StateMachine<Phase, true> {
  enum : Marks { Starting = 1 };

  Machine() : StateMachine(1, 2) {}
  int Start() { return Command(startRow); }
  int Stop() { return Command(stopRow); }

  // Any result but 0 prevents the change.
  int Leave(Phase from, Phase to) override {
    if (to == Error && errorIsShut) return 3;
    if (to == Error) {
      // True only if the start was begun and not completed.
      if (const auto undo = Undoing(Starting)) ++undone;
      return 0;
    }
    if (Step(from, to) != Step(Off, On)) return 0;
    // Marks the start as begun. Only Done takes the mark away, so returning 4 leaves it for the
    // way into Error to undo.
    auto work = Begin(Starting);
    if (failsMeanwhile) Change(Error);
    return startFails ? 4 : work.Done();
  }
  int Announce() override { return announced = Transition(), refused; }
  void PostFault() override { ++faults; }
  using StateMachine::DumpStates;
  using StateMachine::Transition;

  StateTransition announced;
  int undone = 0, faults = 0, refused = 0;
  bool startFails = false, failsMeanwhile = false, errorIsShut = false;
};

}  // namespace

TEST(StateMachine, DoesWhatItsRowsSay) {
  Machine machine;
  EXPECT_EQ(machine.Start(), 0);
  EXPECT_EQ(machine.announced, StateTransition(0, 1));
  EXPECT_EQ(machine.Transition(), noTransition);
  EXPECT_EQ(machine.Start(), 12);
  EXPECT_EQ(machine.GetCurrent(), On);
  EXPECT_EQ(machine.Stop(), 0);
  EXPECT_EQ(machine.Stop(), 0) << "an illegal command that is answered with Error";
  EXPECT_EQ(machine.GetCurrent(), Error);
  EXPECT_EQ(machine.faults, 0);
}

TEST(StateMachine, UndoesInErrorWhatItBegan) {
  Machine machine;
  machine.startFails = true;
  // The command succeeds although its work failed, because the machine found its way into Error
  // and posted a fault.
  EXPECT_EQ(machine.Start(), 0);
  EXPECT_EQ(machine.GetCurrent(), Error);
  EXPECT_EQ(machine.undone, 1);
  EXPECT_EQ(machine.faults, 1);

  machine.Stop();
  machine.startFails = false;
  machine.Start();
  machine.Stop();
  machine.Stop();
  EXPECT_EQ(machine.undone, 1) << "work that was done needs no undoing";
}

TEST(StateMachine, StaysWhereItsOwnWorkHasTakenIt) {
  Machine machine;
  machine.failsMeanwhile = true;
  EXPECT_EQ(machine.Start(), 0);
  EXPECT_EQ(machine.GetCurrent(), Error);
  // The work went to Error by itself. The machine does not carry on to On afterwards, and the last
  // change announced is that from Off to Error.
  EXPECT_EQ(machine.announced, StateTransition(0, 2));
}

TEST(StateMachine, FailsOnlyWhenThereIsNoWayToErrorEither) {
  Machine machine;
  machine.startFails = machine.errorIsShut = true;
  EXPECT_EQ(machine.Start(), 11);
  EXPECT_EQ(machine.GetCurrent(), Off);

  machine.startFails = false;
  EXPECT_EQ(machine.Start(), 0);
  machine.refused = 5;
  EXPECT_EQ(machine.Stop(), 14) << "an observer refuses, and Error is shut";
  // The change to Off came before the announcement, and the refusal does not take it back.
  EXPECT_EQ(machine.GetCurrent(), Off);
}

TEST(StateMachine, ADumpTellsWhichWorkWasBrokenOff) {
  Machine machine;
  machine.startFails = machine.errorIsShut = true;
  machine.Start();
  xml::Document document;
  xml::Cursor states = document.Top();
  machine.DumpStates(states, "Phase", "m_machine", std::array{"m_starting"});
  xml::Cursor phase = states.Inside();
  // The phases are dumped in their order. The mark stands at Off, the phase in which the start was
  // broken off.
  for (const bool isStarting : {true, false, false}) {
    ASSERT_TRUE(phase.Next());
    EXPECT_EQ(phase.Inside().Find("m_starting"), isStarting);
  }
}
