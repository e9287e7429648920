/*
 * Puts the input interface into READY, ARMED or MEASURING, disturbs its test drivers, and checks
 * what becomes of the interface, the other drivers and the waiting cycles. WorkingInterface does
 * the first part by initialising from one section and running a list of commands. From there a
 * test acts on the drivers through GoBy, their knobs and their counts of waiting cycles, and on
 * the interface through commands and HandleEvents. The outcome is read from state names, recorded
 * events and delivered counts.
 */
#include "devices/Rig.h"

namespace {

// A is critical, B the master, C takes no part.
constexpr const char* section =
    R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/><Critical/></InputDevice>)"
    R"(<InputDevice id="b"><Identity>B</Identity><Settings/><Master/></InputDevice></Input>)";

using Commands = std::vector<int (ZInputInterface::*)()>;
// Run in the order given: Start is refused in READY, so measure has to arm first.
const Commands none{}, arm{&ZInputInterface::Arm}, measure{&ZInputInterface::Arm, &ZInputInterface::Start};

// The expected 2 is READY. The references below can be bound before the constructor body runs,
// because the base Rig has by then built the interfaces and with them the drivers.
struct WorkingInterface : Rig {
  explicit WorkingInterface(const Commands& commands) {
    EXPECT_EQ(Initialise(input, section), 2);
    for (const auto& command : commands) EXPECT_EQ((input.*command)(), 0);
  }
  InputDriver &a = *inputs[0], &b = *inputs[1], &c = *inputs[2];
};

// In READY the failure of B, or even of C, takes the interface to ERROR. Once armed, only the
// critical A does that, and B then falls back to READY; a failure of B or C is reported as
// ignored.
TEST(InputInterface, ADeviceThatFailsCostsOnlyItselfUnlessItIsCritical) {
  const struct {
    Commands commands;
    int failing;
    const char *state, *event, *otherDevice;
  } cases[] = {
      {none, 1, "ERROR", "ZCoreCascadingDeviceErrorStateEvent", "READY"},
      {none, 2, "ERROR", "ZCoreCascadingDeviceErrorStateEvent", "READY"},
      {arm, 0, "ERROR", "ZCoreCascadingDeviceErrorStateEvent", "READY"},
      {arm, 1, "ARMED", "ZCoreIgnoredDeviceErrorStateEvent", "ARMED"},
      {arm, 2, "ARMED", "ZCoreIgnoredDeviceErrorStateEvent", "ARMED"},
      {measure, 0, "ERROR", "ZCoreCascadingDeviceErrorStateEvent", "READY"},
      {measure, 1, "MEASURING", "ZCoreIgnoredDeviceErrorStateEvent", "MEASURING"},
      {measure, 2, "MEASURING", "ZCoreIgnoredDeviceErrorStateEvent", "MEASURING"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(std::string(one.state) + " after device " + std::to_string(one.failing));
    WorkingInterface rig(one.commands);
    EXPECT_EQ(rig.inputs[static_cast<std::size_t>(one.failing)]->GoBy(InputState::Error), 0);
    EXPECT_EQ(rig.input.GetStateName(), one.state);
    // Compares the whole list, so a second event would fail the case as well.
    EXPECT_EQ(rig.events, std::vector<std::string>{one.event});
    // Looks at A, or at B when A is the one that failed.
    EXPECT_EQ(rig.inputs[one.failing == 0 ? 1 : 0]->GetStateName(), one.otherDevice);
  }
}

TEST(InputInterface, ACriticalDeviceThatCannotArmTakesTheOthersBack) {
  WorkingInterface rig(none);
  // Only the step from Ready to Armed is broken, so A can still take other steps.
  rig.a.knobs.broken = {{InputState::Ready, InputState::Armed}};
  // Arm answers 0 although A fails; the failure shows in the state and in the two events, the
  // device's before the interface's.
  EXPECT_EQ(rig.input.Arm(), 0);
  EXPECT_EQ(rig.input.GetStateName(), "ERROR");
  EXPECT_EQ(rig.b.GetStateName(), "READY");
  EXPECT_EQ(rig.events, (std::vector<std::string>{"ZCoreDeviceFaultEvent", "ZCoreInterfaceFaultEvent"}));

  // Resume leads back to READY, and the Arm after it succeeds only because the step is mended.
  rig.a.knobs.broken.clear();
  EXPECT_EQ(rig.input.Resume(), 0);
  EXPECT_EQ(rig.input.GetStateName(), "READY");
  EXPECT_EQ(rig.input.Arm(), 0);
  EXPECT_EQ(rig.input.GetStateName(), "ARMED");
}

TEST(InputInterface, FollowsAMasterAndNoOther) {
  WorkingInterface rig(arm);
  EXPECT_NE(rig.a.GoBy(InputState::Measuring), 0);
  EXPECT_EQ(rig.input.GetStateName(), "ARMED");
  // Puts A back to Armed by hand, so that the MEASURING expected of it below comes from following
  // B.
  rig.a.GoBy(InputState::Armed);

  EXPECT_EQ(rig.b.GoBy(InputState::Measuring), 0);
  EXPECT_EQ(rig.input.GetStateName(), "MEASURING");
  EXPECT_EQ(rig.a.GetStateName(), "MEASURING");
  EXPECT_EQ(rig.b.GoBy(InputState::Armed), 0);
  EXPECT_EQ(rig.input.GetStateName(), "ARMED");
  EXPECT_EQ(rig.a.GetStateName(), "ARMED");
}

// The first two counts go out only in rows that A and B both have: min(3, 2) = 2 and min(1, 0) =
// 0. The third waits for nobody, so A gives its 1 alone. C delivers nothing but is polled in each
// of the three passes.
TEST(InputInterface, HandsOnCyclesInStep) {
  WorkingInterface rig(measure);
  rig.a.waiting = {3, 1, 1};
  rig.b.waiting = {2, 0, 0};
  rig.c.waiting = {5, 5, 5};

  bool moreWork = false;
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);
  EXPECT_TRUE(moreWork);
  moreWork = false;
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);
  EXPECT_FALSE(moreWork);  // A has another cycle, B has none
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);

  using Counts = std::array<int, 3>;
  EXPECT_EQ(rig.a.delivered, (Counts{2, 0, 1}));
  EXPECT_EQ(rig.b.delivered, (Counts{2, 0, 0}));
  EXPECT_EQ(rig.c.delivered, (Counts{0, 0, 0}));
  EXPECT_EQ(rig.c.knobs.polls, 3);
}

// Whole rows are min(5, 2) = 2 and min(2, 3) = 2. With no pass between the runs Start drops even
// these; with three passes they come out first and only the rest is dropped. The third count of A
// is delivered in each case.
TEST(InputInterface, BeginsNoRunWithHalfARowOfTheLastOne) {
  const struct {
    int passes, rows;  // between the runs; the core lets as many passes by as there are whole rows
    Commands between;
  } cases[] = {{0, 0, {}}, {3, 2, {}}, {3, 2, {&ZInputInterface::Disarm, &ZInputInterface::Arm}}};
  for (const auto& [passes, rows, between] : cases) {
    SCOPED_TRACE(std::to_string(passes) + " passes, " + std::to_string(between.size()) + " commands");
    WorkingInterface rig(measure);
    rig.a.waiting = {5, 2, 1};
    rig.b.waiting = {2, 3, 0};
    const auto pass = [&](int times) {
      for (bool moreWork; times > 0; --times) EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);
    };
    rig.input.Stop();
    pass(passes);
    for (const auto& command : between) EXPECT_EQ((rig.input.*command)(), 0);
    rig.input.Start();
    pass(3);

    using Counts = std::array<int, 3>;
    EXPECT_EQ(rig.a.waiting, (Counts{0, 0, 0}));
    EXPECT_EQ(rig.b.waiting, (Counts{0, 0, 0}));
    EXPECT_EQ(rig.a.delivered, (Counts{rows, rows, 1})) << "whole rows still come out";
    EXPECT_EQ(rig.b.delivered, (Counts{rows, rows, 0}));
  }
}

// They have waited for a device that was late, until it was given up.
TEST(InputInterface, BeginsNoRunWithTheBacklogOfTheLastOne) {
  WorkingInterface rig(measure);
  rig.a.waiting[0] = 1'000'000'000;
  rig.b.GoBy(InputState::Error);
  // No HandleEvents runs here, so the backlog of A must be gone through Stop and Start alone. B,
  // still failed, does not keep the interface from MEASURING.
  rig.input.Stop();
  rig.input.Start();
  EXPECT_EQ(rig.input.GetStateName(), "MEASURING");
  EXPECT_EQ(rig.a.waiting[0], 0);
}

TEST(InputInterface, AsksForAnotherTurnWhileDiagnosticCyclesWait) {
  WorkingInterface rig(measure);
  rig.b.waiting = {0, 0, 2};
  // One cycle goes out per pass: after the first pass one of the two still waits, after the second
  // none.
  for (const bool expected : {true, false}) {
    bool moreWork = false;
    EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);
    EXPECT_EQ(moreWork, expected);
  }
}

TEST(InputInterface, ADeviceInErrorNeitherHoldsUpTheOthersNorKeepsTheCoreBusy) {
  WorkingInterface rig(measure);
  rig.b.GoBy(InputState::Error);
  rig.b.deliveryResult = 1;  // it may refuse: nobody expects values of it
  rig.a.waiting = {2, 0, 0};

  bool moreWork = false;
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);
  EXPECT_TRUE(moreWork);
  moreWork = false;
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 0);
  EXPECT_FALSE(moreWork);
  EXPECT_EQ(rig.a.delivered[0], 2);

  // Alone it would always have another cycle.
  WorkingInterface alone(none);
  // Replaces the set-up made by the constructor, which is allowed from READY. Now only B is
  // enabled, and it is neither critical nor master.
  alone.Initialise(alone.input, Section("Input", "B"));
  alone.input.Arm();
  alone.b.GoBy(InputState::Error);
  EXPECT_EQ(alone.input.GetStateName(), "ARMED");
  EXPECT_EQ(alone.input.HandleEvents(moreWork), 0);
  EXPECT_FALSE(moreWork);
}

TEST(InputInterface, ReportsADeviceThatCannotBePolledOrRead) {
  bool moreWork;
  WorkingInterface rig(measure);
  rig.a.waiting = rig.b.waiting = {1, 0, 0};
  rig.a.deliveryResult = 1;
  // A delivery that fails and a poll that fails give the same code; what B did tells that the pass
  // went on after A.
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 101013);
  EXPECT_EQ(rig.b.delivered[0], 1) << "the others give up their cycles all the same";
  rig.a.knobs.pollResult = 1;
  EXPECT_EQ(rig.input.HandleEvents(moreWork), 101013);
  EXPECT_EQ(rig.b.knobs.polls, 2) << "the others are polled all the same";
}

}  // namespace
