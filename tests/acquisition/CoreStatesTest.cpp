/*
 * Checks in which state commands, failing devices and devices that act by themselves leave the
 * core, and which events it sends. Most tests bring a fresh rig to a state with Reach, upset a
 * driver through its pointer, and compare state names and events. Initialised is only passed
 * through, so the table test gets there by Interruption, an observer that runs a check from inside
 * Initialise. The last test drives one rig through random sequences and asks that it can always
 * return to Idle.
 */
#include <random>

#include "acquisition/CoreRig.h"
#include "foundation/ErrorHandler.h"

namespace {

using enum CoreState;

// Runs something in the only moment at which others see the core Initialised.
struct Interruption : ZAnyObject {
  int Update(ZAnyObject* subject) override {
    // The exchange empties run before calling it, so an update during the call does not start it
    // again, and the test can see afterwards that it ran.
    if (static_cast<ZCore*>(subject)->GetState() == static_cast<int>(Initialised) && run) std::exchange(run, {})();
    return 0;
  }
  std::function<void()> run;
};

// Expects a rig in Idle. Initialised cannot be reached this way, since Initialise goes on to
// Ready.
void Reach(CoreRig& rig, CoreState state) {
  if (state == Idle) return;
  rig.Initialise();
  if (state == Armed || state == Measuring) rig.Do(Commander::Arm);
  if (state == Measuring) rig.Do(Commander::Start);
  // Output A is critical, so its failure takes the core along.
  if (state == Error) rig.outputs[0]->GoBy(SimpleState::Error);
}

}  // namespace

// What each command answers (0, or the code at the root of its failure), and the state in which it leaves the core.
TEST(CoreStates, EveryCommandIsAnsweredInEveryState) {
  struct Expected {
    int code, state;
  };
  struct CommandCase {
    const char* name;
    int (*run)(CoreRig&);
    // Indexed by the number of the state in which the command is given. Under Disable, index 3
    // holds {100109, 3}: refused with that code, and still in state 3. Under InitialiseActivate,
    // index 0 holds {0, 2}: done, and now in state 2.
    std::array<Expected, 6> byState;
  };
  const CommandCase commands[] = {
      {"Enumerate",
       [](CoreRig& rig) { return rig.core.Enumerate(rig.document); },
       {{{0, 0}, {100105, 1}, {0, 2}, {0, 3}, {0, 4}, {0, 5}}}},
      // Devices do not describe themselves while they have failed.
      {"Describe",
       [](CoreRig& rig) { return rig.core.Describe(rig.document); },
       {{{0, 0}, {100106, 1}, {0, 2}, {0, 3}, {0, 4}, {105102, 5}}}},
      {"InitialiseActivate",
       [](CoreRig& rig) { return rig.Initialise(); },
       {{{0, 2}, {100108, 1}, {0, 2}, {100108, 3}, {100108, 4}, {100108, 5}}}},
      {"Resume",
       [](CoreRig& rig) { return rig.core.Resume(); },
       {{{100104, 0}, {100104, 1}, {100104, 2}, {100104, 3}, {100104, 4}, {0, 2}}}},
      {"Disable",
       [](CoreRig& rig) { return rig.core.Disable(); },
       {{{0, 0}, {0, 0}, {0, 0}, {100109, 3}, {100109, 4}, {0, 0}}}},
      {"Kill", [](CoreRig& rig) { return rig.core.Kill(); }, {{{0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}}}},
  };
  for (const CommandCase& command : commands) {
    for (int state = 0; state < 6; ++state) {
      const std::string cell = std::string(command.name) + " in state " + std::to_string(state);
      // A new rig for each of the 36 cells, so no command sees what an earlier one left.
      CoreRig rig;
      Interruption interruption;
      rig.core.Attach(&interruption);
      const auto check = [&] {
        // In a lambda this ends only the check; the loop goes on to the next cell.
        ASSERT_EQ(rig.core.GetState(), state) << cell;
        const int failed = command.run(rig);
        const Expected& expected = command.byState[static_cast<std::size_t>(state)];
        // The error handler is asked only after a failure; success counts as 0.
        EXPECT_EQ(failed ? GetErrorHandler().GetRootError() : 0, expected.code) << cell;
        EXPECT_EQ(rig.core.GetState(), expected.state) << cell;
      };
      if (CoreState{state} == Initialised) {
        // Initialise calls the check midway, from the observer's Update, so a command such as Kill
        // here cuts into a running initialisation.
        interruption.run = check;
        rig.Initialise();
        // An empty function proves that the moment came. Without this a check that never ran would
        // pass.
        EXPECT_FALSE(interruption.run);
      } else {
        Reach(rig, CoreState{state});
        check();
      }
    }
  }
}

TEST(CoreStates, FollowTheInputInterface) {
  CoreRig rig;
  ASSERT_EQ(rig.Initialise(), 0);
  for (const auto& [command, state] : {std::pair(Commander::Arm, Armed),
                                       {Commander::Start, Measuring},
                                       {Commander::Sample, Measuring},
                                       {Commander::Stop, Armed},
                                       {Commander::Disarm, Ready}}) {
    EXPECT_EQ(rig.Do(command), 0);
    EXPECT_EQ(rig.core.GetState(), static_cast<int>(state));
  }
  // From Ready, without Arm: the refusal comes back as the result of the action.
  EXPECT_EQ(rig.Do(Commander::Start), 112200);

  rig.Do(Commander::Arm);
  rig.inputs[0]->GoBy(InputState::Measuring);  // the master starts by itself
  EXPECT_EQ(rig.core.GetStateName(), "MEASURING");
  // Input B was not touched; the core has taken it along behind the master.
  EXPECT_EQ(rig.inputs[1]->GetState(), InputState::Measuring);
  // Neither the refused Start nor the master's own start counts as an event.
  EXPECT_TRUE(rig.events.empty());
}

TEST(CoreStates, ADeviceThatFailsCostsOnlyItselfUnlessItIsCritical) {
  CoreRig rig;
  Reach(rig, Measuring);
  // Input B, output B and input C fail, none of them critical, which gives the three ignored
  // events below.
  rig.inputs[1]->GoBy(InputState::Error);
  rig.outputs[1]->GoBy(SimpleState::Error);
  rig.inputs[2]->GoBy(InputState::Error);  // takes no part
  EXPECT_EQ(rig.core.GetStateName(), "MEASURING");
  EXPECT_EQ(rig.events, std::vector<std::string>(3, "ZCoreIgnoredDeviceErrorStateEvent"));
  EXPECT_EQ(rig.core.Go(), 0) << "with devices that always have an empty cycle";

  // Cleared so that the places 0 and 1 below belong to the critical failure alone.
  rig.events.clear();
  rig.outputs[0]->GoBy(SimpleState::Error);
  EXPECT_EQ(rig.core.GetStateName(), "ERROR");
  // Ends the test here if there are too few events, before they are indexed.
  ASSERT_GE(rig.events.size(), 2u);
  EXPECT_EQ(rig.events[0], "ZCoreCascadingDeviceErrorStateEvent");
  EXPECT_EQ(rig.events[1], "ZCoreCascadingInterfaceErrorStateEvent");
  EXPECT_EQ(rig.inputs[0]->GetState(), InputState::Ready) << "the measurement has been stopped";

  EXPECT_EQ(rig.core.Resume(), 0);
  EXPECT_EQ(rig.core.GetStateName(), "READY");
  EXPECT_EQ(rig.Do(Commander::Arm), 0);
  // B had failed, and takes part again after Resume.
  EXPECT_EQ(rig.inputs[1]->GetState(), InputState::Armed);
}

TEST(CoreStates, AMeasurementThatGoesOnWithoutADeviceCanBeDescribed) {
  CoreRig rig;
  Reach(rig, Measuring);
  std::string before, after;
  ASSERT_EQ(rig.core.Describe(before), 0);
  rig.inputs[1]->GoBy(InputState::Error);
  rig.outputs[1]->GoBy(SimpleState::Error);
  // In state Error the table expects Describe to fail with 105102; here only devices have failed
  // and the core is still measuring, so it has to succeed.
  EXPECT_EQ(rig.core.Describe(after), 0);
  EXPECT_EQ(after, before) << "these drivers have an empty configuration anyway";
}

TEST(CoreStates, AMeasurementEndsInOrderAfterADeviceThatTakesNoPartHasFailed) {
  CoreRig rig;
  Reach(rig, Measuring);
  rig.inputs[2]->GoBy(InputState::Error);
  // The failure of C has been reported by now; what counts is that the orderly end adds nothing.
  rig.events.clear();
  rig.Do(Commander::Stop);
  rig.Do(Commander::Disarm);
  EXPECT_EQ(rig.core.Disable(), 0);
  EXPECT_EQ(rig.core.GetStateName(), "IDLE");
  // The failed device is brought back to Idle too, although it took no part.
  EXPECT_EQ(rig.inputs[2]->GetState(), InputState::Idle);
  EXPECT_EQ(rig.events, std::vector<std::string>{});
}

TEST(CoreStates, AnInterfaceThatCannotBePolledEndsTheMeasurementAndNotTheProgram) {
  CoreRig rig;
  Reach(rig, Measuring);
  rig.inputs[0]->knobs.pollResult = 1;
  // Counted from 0, to show below that the outputs are still polled in the cycle in which the
  // input fails.
  rig.outputs[0]->knobs.polls = 0;
  // The failed poll shows as a state and an event, not as a result of Go.
  EXPECT_EQ(rig.core.Go(), 0);
  EXPECT_EQ(rig.core.GetStateName(), "ERROR");
  EXPECT_EQ(rig.events, std::vector<std::string>{"ZCoreCoreFaultEvent"});
  // The newest code stands first, so the first six characters are that code.
  EXPECT_EQ(rig.faultCodes.substr(0, 6), "101013");
  EXPECT_GT(rig.outputs[0]->knobs.polls, 0);
}

// Commands, failures and devices that change by themselves, in any order. Whatever came of it, a core whose devices
// work again must be back in Idle after four commands, and then measure anew.
TEST(CoreStates, ThereIsAlwaysAWayBack) {
  // One rig serves all seeds, so each seed starts from what the one before left: Idle, with mended
  // drivers.
  CoreRig rig;
  for (unsigned seed = 0; seed < 3000; ++seed) {
    std::mt19937 random(seed);
    const auto upset = [&](const auto& drivers) {
      using State = decltype(drivers[0]->GetState());
      auto& driver = *drivers[random() % drivers.size()];
      // Any value from 0 up to that of Error, which is included.
      const auto anyState = [&] { return static_cast<State>(random() % (static_cast<unsigned>(State::Error) + 1)); };
      switch (random() % 6) {
        case 0: driver.knobs.broken.insert({anyState(), anyState()}); break;
        case 1: driver.knobs.refusesSettings = random() % 2; break;
        case 2: driver.knobs.pollResult = random() % 2; break;
        case 3: driver.knobs.broken.clear(); break;
        // Two of the six draws end here, so a plain failure is the most frequent upset.
        default: driver.GoBy(State::Error);
      }
    };
    // Resets the knobs only. The drivers stay in the states they are in, and the core has to bring
    // them back.
    const auto mend = [](const auto& drivers) {
      for (auto* driver : drivers) {
        driver->knobs.broken.clear();
        driver->knobs.refusesSettings = false;
        driver->knobs.pollResult = 0;
      }
    };

    for (unsigned steps = random() % 40; steps > 0; --steps) {
      InputDriver& driver = *rig.inputs[random() % 3];
      switch (random() % 12) {
        case 0: rig.Initialise(); break;
        // A valid document without any device, so the core may also have to drop the ones it had.
        case 1: rig.Initialise(InitialisationDocument("<Input/><Output/>")); break;
        case 2: upset(rig.inputs); break;
        case 3: upset(rig.outputs); break;
        case 4: upset(rig.controls); break;
        case 5: upset(rig.feedbacks); break;
        // An input that starts or stops by itself; in other states nothing happens.
        case 6:
          if (driver.GetState() == InputState::Armed)
            driver.GoBy(InputState::Measuring);
          else if (driver.GetState() == InputState::Measuring)
            driver.GoBy(InputState::Armed);
          break;
        case 7: rig.core.Resume(); break;
        case 8: rig.core.Disable(); break;
        case 9: rig.core.Kill(); break;
        default:
          // Before the first initialisation there are no actions, and Queue would throw.
          if (rig.controls[0]->IsReady()) rig.Do(static_cast<Commander::Command>(random() % 5));
      }
      ASSERT_EQ(rig.core.Go(), 0) << "seed " << seed;
      const auto state = CoreState{rig.core.GetState()};
      // Input A is critical and the master, so its state must be the core's unless the core is in
      // Error.
      ASSERT_TRUE(state == Error || rig.inputs[0]->GetState() == state) << "seed " << seed;
    }

    // Has to come before the way back, which a broken transition could otherwise block.
    mend(rig.inputs), mend(rig.outputs), mend(rig.controls), mend(rig.feedbacks);
    // Even seeds take the orderly way, from Measuring by Stop, Disarm and Disable; odd ones use
    // Kill.
    for (int i = 0; i < 4 && rig.core.GetState() != 0; ++i) {
      const std::string state = rig.core.GetStateName();
      if (seed % 2)
        rig.core.Kill();
      else if (state == "MEASURING")
        rig.Do(Commander::Stop);
      else if (state == "ARMED")
        rig.Do(Commander::Disarm);
      else
        rig.core.Disable();
    }
    ASSERT_EQ(rig.core.GetStateName(), "IDLE") << "seed " << seed;
    // Reach ignores the results of its commands, so the state below is what shows a full recovery.
    Reach(rig, Measuring);
    ASSERT_EQ(rig.core.GetStateName(), "MEASURING") << "seed " << seed;
    rig.core.Kill();
    ASSERT_EQ(rig.core.GetStateName(), "IDLE") << "seed " << seed;
    // Otherwise the list would grow through all 3000 seeds.
    rig.events.clear();
  }
}
