/*
 * Checks the input and the output interface against tables of command and state, then with random
 * sequences. WalkEveryCell brings a fresh Rig into each state, runs one command and compares the
 * answer and the state left behind. The random tests mix commands with Upset, which breaks
 * drivers, then call Mend and expect the interface to reach IDLE and initialise again. Their
 * generators are seeded with the loop counter, so a failing seed can be repeated.
 */
#include <random>

#include "devices/Rig.h"
#include "foundation/ErrorHandler.h"

namespace {

// A is critical, and the master if there is one; C takes no part.
constexpr const char* inputSection =
    R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/><Critical/><Master/></InputDevice>)"
    R"(<InputDevice id="b"><Identity>B</Identity><Settings/></InputDevice></Input>)";
// Here Critical stands inside Settings, whereas in the input section it stands beside them.
constexpr const char* outputSection =
    R"(<Output><OutputDevice id="a"><Identity>A</Identity><Settings><Critical/></Settings></OutputDevice>)"
    R"(<OutputDevice id="b"><Identity>B</Identity><Settings/></OutputDevice></Output>)";

// What a command answers (0, or the code at the root of its failure) and the state it leaves.
struct Expected {
  int code;
  int state;
};

template <class Interface>
struct CommandCase {
  const char* name;
  std::function<int(Interface&)> run;
  // The index is the number of the state the command starts from, so the order of the entries must
  // follow the state numbers.
  std::vector<Expected> byState;
};

// Goes no further than INITIALISED; ActivateDevices does the second half. A mediator must exist
// already.
int InitialiseFrom(ZDeviceInterface& interface, const char* section) {
  std::string text = section;
  return interface.Initialise(text);
}

// Receives what Enumerate and Describe write. The tables check only code and state, not this text.
std::string document;

// The devices come first, then the interface. Only from INITIALISED does this lead to READY or
// RUNNING; from the other states it answers 0 but ends in ERROR.
int ActivateDevices(ZDeviceInterface& interface) {
  ZInitialisationMediator::GetInstance()->ActivateAll();
  return interface.Activate();
}

template <class Interface>
void WalkEveryCell(Interface Rig::*interfaceOf, const std::vector<CommandCase<Interface>>& commands,
                   const std::vector<std::function<void(Interface&)>>& ways) {
  // A new Rig for each cell keeps one command from influencing the next. The function has to
  // return void, because ASSERT_ leaves it with a plain return.
  for (const auto& command : commands) {
    ASSERT_EQ(command.byState.size(), ways.size());
    for (std::size_t state = 0; state < ways.size(); ++state) {
      Rig rig;
      Interface& interface = rig.*interfaceOf;
      rig.NewMediator();
      ways[state](interface);
      // Makes sure that the way at this index really leads to the state of this number; otherwise
      // the cell would be compared with the wrong row.
      ASSERT_EQ(interface.GetState(), static_cast<int>(state));

      const int failed = command.run(interface);
      // The root error is asked for only after a failure, so 0 in the table stands for success.
      const int code = failed ? GetErrorHandler().GetRootError() : 0;
      const std::string cell = std::string(command.name) + " in state " + std::to_string(state);
      EXPECT_EQ(code, command.byState[state].code) << cell;
      EXPECT_EQ(interface.GetState(), command.byState[state].state) << cell;
    }
  }
}

TEST(InterfaceStates, TheInputInterfaceAnswersEveryCommandInEveryState) {
  using Way = std::function<void(ZInputInterface&)>;
  const Way none = [](ZInputInterface&) {};
  const Way initialised = [](ZInputInterface& input) { InitialiseFrom(input, inputSection); };
  // Each way from here to measuring begins with the one before it, so measuring means initialise,
  // activate, arm, start.
  const Way ready = [=](ZInputInterface& input) { initialised(input), ActivateDevices(input); };
  const Way armed = [=](ZInputInterface& input) { ready(input), input.Arm(); };
  const Way measuring = [=](ZInputInterface& input) { armed(input), input.Start(); };
  // A second Activate is enough to get from READY to ERROR; no driver has to fail.
  const Way error = [=](ZInputInterface& input) { ready(input), input.Activate(); };

  // The entries stand for IDLE, INITIALISED, READY, ARMED, MEASURING and ERROR, 0 to 5. For Stop,
  // entry 4 is {0, 3}: from MEASURING it succeeds and leaves ARMED. Its other entries hold 101503
  // and the state they started from, since a refused command changes nothing.
  WalkEveryCell<ZInputInterface>(
      &Rig::input,
      {
          {"Arm", &ZInputInterface::Arm, {{101500, 0}, {101500, 1}, {0, 3}, {101500, 3}, {101500, 4}, {101500, 5}}},
          {"Start", &ZInputInterface::Start, {{101501, 0}, {101501, 1}, {101501, 2}, {0, 4}, {101501, 4}, {101501, 5}}},
          {"Sample", &ZInputInterface::Sample, {{101502, 0}, {101502, 1}, {0, 2}, {0, 3}, {0, 4}, {101502, 5}}},
          {"Stop", &ZInputInterface::Stop, {{101503, 0}, {101503, 1}, {101503, 2}, {101503, 3}, {0, 3}, {101503, 5}}},
          {"Disarm",
           &ZInputInterface::Disarm,
           {{101504, 0}, {101504, 1}, {101504, 2}, {0, 2}, {101504, 4}, {101504, 5}}},
          {"Resume",
           &ZInputInterface::Resume,
           {{101505, 0}, {101505, 1}, {101505, 2}, {101505, 3}, {101505, 4}, {0, 2}}},
          {"Enumerate",
           [](auto& input) { return input.Enumerate(document); },
           {{0, 0}, {101506, 1}, {0, 2}, {0, 3}, {0, 4}, {0, 5}}},
          {"Describe",
           [](auto& input) { return input.Describe(document); },
           {{0, 0}, {101507, 1}, {0, 2}, {0, 3}, {0, 4}, {0, 5}}},
          {"Initialise",
           [](auto& input) { return InitialiseFrom(input, inputSection); },
           {{0, 1}, {101508, 1}, {0, 1}, {101508, 3}, {101508, 4}, {101508, 5}}},
          {"Activate", &ActivateDevices, {{0, 5}, {0, 2}, {0, 5}, {0, 5}, {0, 5}, {0, 5}}},
          {"Disable", &ZInputInterface::Disable, {{0, 0}, {0, 0}, {0, 0}, {101510, 3}, {101510, 4}, {0, 0}}},
      },
      {none, initialised, ready, armed, measuring, error});
}

TEST(InterfaceStates, ASimpleInterfaceAnswersEveryCommandInEveryState) {
  using Way = std::function<void(ZOutputInterface&)>;
  const Way none = [](ZOutputInterface&) {};
  const Way initialised = [](ZOutputInterface& output) { InitialiseFrom(output, outputSection); };
  const Way running = [=](ZOutputInterface& output) { initialised(output), ActivateDevices(output); };
  const Way error = [=](ZOutputInterface& output) { running(output), output.Activate(); };

  // Only four states here: 2 is RUNNING and 3 is ERROR. Disable succeeds in all of them, whereas
  // the input interface refuses it while ARMED or MEASURING.
  WalkEveryCell<ZOutputInterface>(
      &Rig::output,
      {
          {"Resume", &ZOutputInterface::Resume, {{102200, 0}, {102200, 1}, {102200, 2}, {0, 2}}},
          {"Enumerate", [](auto& output) { return output.Enumerate(document); }, {{0, 0}, {102201, 1}, {0, 2}, {0, 3}}},
          {"Describe", [](auto& output) { return output.Describe(document); }, {{0, 0}, {102202, 1}, {0, 2}, {0, 3}}},
          {"Initialise",
           [](auto& output) { return InitialiseFrom(output, outputSection); },
           {{0, 1}, {102203, 1}, {0, 1}, {102203, 3}}},
          {"Activate", &ActivateDevices, {{0, 3}, {0, 2}, {0, 3}, {0, 3}}},
          {"Disable", &ZOutputInterface::Disable, {{0, 0}, {0, 0}, {0, 0}, {0, 0}}},
      },
      {none, initialised, running, error});
}

TEST(InterfaceStates, OneDisableIsEnoughAfterAFailureThatCostNothing) {
  Rig rig;
  // Both rounds use the same Rig, so the second Initialise also shows that the first Disable has
  // left the interface usable.
  for (const int failing : {1, 2}) {  // B is not critical, and C takes no part
    ASSERT_EQ(rig.Initialise(rig.output, outputSection), 2);
    rig.outputs[static_cast<std::size_t>(failing)]->GoBy(SimpleState::Error);
    ASSERT_EQ(rig.output.GetStateName(), "RUNNING");
    EXPECT_EQ(rig.output.Disable(), 0);
    EXPECT_EQ(rig.output.GetStateName(), "IDLE") << failing;
  }
}

// Commands, failures and devices that change by themselves, in any order. Whatever came of it, an interface whose
// devices work again must be back in Idle after four commands, and then start anew.

// Breaks one of the devices in some way.
template <class Driver>
void Upset(const std::vector<Driver*>& drivers, std::mt19937& random) {
  using State = decltype(drivers[0]->GetState());
  Driver& driver = *drivers[random() % drivers.size()];
  // Draws from 0 up to and including Error, so a state numbered above Error would never come up.
  const auto anyState = [&] { return static_cast<State>(random() % (static_cast<unsigned>(State::Error) + 1)); };
  // Of five draws, two send the driver to Error, and one mends the broken steps that earlier draws
  // have left.
  switch (random() % 5) {
    // Braces evaluate from left to right, so a seed gives the same pair of states with every
    // compiler.
    case 0: driver.knobs.broken.insert({anyState(), anyState()}); break;
    case 1: driver.knobs.refusesSettings = random() % 2; break;
    case 2: driver.knobs.broken.clear(); break;
    default: driver.GoBy(State::Error);
  }
}

template <class Driver>
void Mend(const std::vector<Driver*>& drivers) {
  // Removes only what hinders the drivers; one that is in Error stays there until the interface
  // brings it back.
  for (Driver* driver : drivers) driver->knobs.broken.clear(), driver->knobs.refusesSettings = false;
}

TEST(InterfaceStates, TheInputInterfaceAlwaysFindsItsWayBack) {
  using Input = ZInputInterface;
  constexpr int (Input::*commands[])() = {&Input::Arm,    &Input::Start,  &Input::Sample,   &Input::Stop,
                                          &Input::Disarm, &Input::Resume, &Input::Activate, &Input::Disable};
  Rig rig;
  Input& input = rig.input;
  // The Rig is kept from seed to seed: seed 0 starts from IDLE, the later ones from the READY
  // reached by the last Initialise below.
  for (unsigned seed = 0; seed < 3000; ++seed) {
    std::mt19937 random(seed);
    for (unsigned steps = random() % 40; steps > 0; --steps) {
      InputDriver& driver = *rig.inputs[random() % 3];
      bool moreWork;
      switch (random() % 8) {
        case 0: rig.Initialise(input, inputSection); break;
        case 1: Upset(rig.inputs, random); break;
        // A driver moves by itself only between Armed and Measuring; in other states this step
        // does nothing.
        case 2:
          if (driver.GetState() == InputState::Armed || driver.GetState() == InputState::Measuring) {
            driver.GoBy(driver.GetState() == InputState::Armed ? InputState::Measuring : InputState::Armed);
          }
          break;
        case 3: input.HandleEvents(moreWork); break;
        // Four of the eight draws end here, so about half of the steps are commands. Many are
        // refused in the state they meet, and their answers are ignored on purpose of the test.
        default: (input.*commands[random() % std::size(commands)])();
      }
    }

    Mend(rig.inputs);
    // Disable is refused while ARMED or MEASURING, so the longest regular way is Stop, Disarm,
    // Disable, which leaves one command to spare. The state is read anew each time, because a
    // command may end elsewhere than planned.
    for (int i = 0; i < 4 && input.GetState() != 0; ++i) {
      const std::string state = input.GetStateName();
      state == "MEASURING" ? input.Stop() : state == "ARMED" ? input.Disarm() : input.Disable();
    }
    ASSERT_EQ(input.GetStateName(), "IDLE") << "seed " << seed;
    ASSERT_EQ(rig.Initialise(input, inputSection), 2) << "seed " << seed;
  }
}

TEST(InterfaceStates, ASimpleInterfaceAlwaysFindsItsWayBack) {
  Rig rig;
  ZOutputInterface& output = rig.output;
  for (unsigned seed = 0; seed < 3000; ++seed) {
    std::mt19937 random(seed);
    for (unsigned steps = random() % 40; steps > 0; --steps) {
      switch (random() % 6) {
        case 0: rig.Initialise(output, outputSection); break;
        case 1: output.Activate(); break;
        case 2: output.Disable(); break;
        case 3: output.Resume(); break;
        // Two of six draws come here, so drivers are upset more often than any single command is
        // given.
        default: Upset(rig.outputs, random);
      }
    }

    Mend(rig.outputs);
    // Disable is accepted in each state of this interface, so the way back needs no choice by
    // state.
    for (int i = 0; i < 4 && output.GetState() != 0; ++i) output.Disable();
    ASSERT_EQ(output.GetStateName(), "IDLE") << "seed " << seed;
    ASSERT_EQ(rig.Initialise(output, outputSection), 2) << "seed " << seed;
  }
}

}  // namespace
