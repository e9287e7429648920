/*
 * Tests what the four interfaces share, and the mediator that stands between them and the rest of
 * the core. The first tests read the listings of devices and look up devices and channels by id or
 * by identity. Section gives device B the id b, so the case of a letter tells which of the two a
 * call goes by. The last two tests use the mediator directly, for the order of activation and for
 * the choice between two engines.
 */
#include "devices/Rig.h"

namespace {

TEST(Interfaces, ListTheirDevicesWhetherEnabledOrNot) {
  Rig rig;
  rig.Initialise(rig.control, Section("Control", "B"));
  std::string text;
  EXPECT_EQ(rig.control.Enumerate(text), 0);
  const auto listed = [](const std::string& identity, const std::string& state) {
    return "<ControlDevice><Class>Driver of a test</Class><Identity>" + identity + "</Identity><DeviceState>" + state +
           "</DeviceState></ControlDevice>";
  };
  EXPECT_EQ(WithoutLineEnds(text), "<Control><InterfaceState>RUNNING</InterfaceState>" + listed("A", "IDLE") +
                                       listed("B", "RUNNING") + listed("C", "IDLE") + "</Control>");

  // The input interface was never initialised, so Describe has to work in IDLE too. The text still
  // holds the control listing, and the comparison shows that it is replaced, not extended.
  EXPECT_EQ(rig.input.Describe(text), 0);
  const auto described = [](const std::string& identity) {
    return "<InputDevice><Class>Driver of a test</Class><Identity>" + identity +
           "</Identity><DriverVersion>1.2.3</DriverVersion><Configuration/></InputDevice>";
  };
  EXPECT_EQ(WithoutLineEnds(text), "<Input>" + described("A") + described("B") + described("C") + "</Input>");

  const std::string before = text;
  // C is not enabled, yet its failure makes the whole Describe fail, and the text stays as it was.
  rig.feedbacks[2]->knobs.cannotDescribe = true;
  EXPECT_EQ(rig.feedback.Describe(text), 101101);
  EXPECT_EQ(text, before);
}

TEST(Interfaces, KeepTheFirstOfTwoDevicesWithOneIdentity) {
  Rig rig;
  const DeviceMaker<ZOutputDevice> maker = [](const DeviceContext&) { return std::make_unique<OutputDriver>("twin"); };
  ZOutputInterface output({maker, maker}, rig.context);
  std::string text;
  output.Enumerate(text);
  // The first and the last place of the name agree only if it does not occur twice.
  EXPECT_EQ(text.find("twin"), text.rfind("twin"));
}

TEST(Interfaces, FindWhatTheDocumentHasEnabled) {
  Rig rig;
  ZControlDevice* control;
  std::unique_ptr<ZOutputChannel> output;
  std::unique_ptr<ZFeedbackChannel> feedback;
  rig.Initialise(rig.control, Section("Control", "B"));
  rig.Initialise(rig.output, Section("Output", "B"));
  rig.Initialise(rig.feedback, Section("Feedback", "B"));
  // Each Initialise above has created a mediator, so the instance is taken after the last of them.
  ZInitialisationMediator& mediator = *ZInitialisationMediator::GetInstance();

  EXPECT_EQ(mediator.GetControlDevice("b", control), 0);
  EXPECT_EQ(control, rig.controls[1]);
  EXPECT_EQ(mediator.GetOutputChannel("b", 1, output), 0);
  EXPECT_TRUE(output);
  EXPECT_EQ(mediator.GetFeedbackChannel("b", 1, feedback), 0);
  EXPECT_TRUE(feedback);

  // The lookups above have filled all three pointers, so these failures must also clear them.
  EXPECT_EQ(mediator.GetControlDevice("B", control), 101302);
  EXPECT_FALSE(control);
  EXPECT_EQ(mediator.GetOutputChannel("B", 1, output), 101203);
  EXPECT_FALSE(output);
  EXPECT_EQ(mediator.GetFeedbackChannel("B", 1, feedback), 101402);
  EXPECT_FALSE(feedback);

  // By signature every device is found, but only an enabled one takes new channels.
  EXPECT_EQ(mediator.GetOutputChannelBySignature("A", 1, output), 0);
  // Three refusals with codes of their own: A is not enabled, B is enabled but its driver
  // declines, and b is an id, which does not count as a signature.
  EXPECT_EQ(mediator.DefineImplicitOutputChannel("A", -1, -1, ZValueType::Scalar), 101206);
  EXPECT_EQ(mediator.DefineImplicitOutputChannel("B", -1, -1, ZValueType::Scalar), 101204);  // this driver takes none
  EXPECT_EQ(mediator.DefineImplicitOutputChannel("b", -1, -1, ZValueType::Scalar), 101205);
}

TEST(Interfaces, SayWhyADeviceCannotBeUpdatedRemotely) {
  Rig rig;
  rig.Initialise(rig.input, Section("Input", "B"));
  rig.Initialise(rig.output, Section("Output", "B"));
  const auto codes = [](auto& interface, const std::string& identity) {
    EXPECT_NE(interface.StartRemoteUpdate(identity, "1234", ""), 0);
    // The list runs from the outermost code to its cause, as in 101017:104400. The id b matches no
    // identity, so there is one code and no cause from a device. It must be read before another
    // failure.
    return GetErrorHandler().GetErrorCodeList(-1);
  };
  EXPECT_EQ(codes(rig.input, "A"), "101017:104400");
  EXPECT_EQ(codes(rig.input, "B"), "101017:104115");
  EXPECT_EQ(codes(rig.input, "b"), "101016");
  EXPECT_EQ(codes(rig.output, "A"), "101112:105200");
  EXPECT_EQ(codes(rig.output, "B"), "101112:105108");
  EXPECT_EQ(codes(rig.output, "b"), "101113");
}

TEST(InitialisationMediator, StopsAtTheFirstDeviceThatCannotBeActivated) {
  Rig rig;
  // Rig::Initialise is not used, since the test must look between the steps; the mediator
  // therefore has to be made here, before the interface is initialised.
  rig.NewMediator();
  rig.inputs[1]->knobs.broken = {{InputState::Initialised, InputState::Ready}};
  std::string text = R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/></InputDevice>
      <InputDevice id="b"><Identity>B</Identity><Priority><Initialise>5</Initialise></Priority><Settings/></InputDevice>
      <InputDevice id="c"><Identity>C</Identity><Priority><Initialise>3</Initialise></Priority><Settings/></InputDevice>
      </Input>)";
  ASSERT_EQ(rig.input.Initialise(text), 0);
  // Drops what initialising has written, so that front() is the first entry of the activation.
  rig.diary.clear();
  // C with 3 comes before B with 5, and A without a priority would come after both. B fails, so A
  // is never reached, and the interface is in ERROR although its Activate was not called.
  EXPECT_EQ(ZInitialisationMediator::GetInstance()->ActivateAll(), 100900);
  EXPECT_EQ(rig.diary.front(), "C READY");
  EXPECT_EQ(std::count(rig.diary.begin(), rig.diary.end(), "A READY"), 0);
  EXPECT_EQ(rig.input.GetStateName(), "ERROR");
}

TEST(InitialisationMediator, AsksBothEngines) {
  Rig rig;
  ZInitialisationMediator& mediator = rig.NewMediator();
  ZTimeSequence* sequence;
  // SmallEngine does not set the pointer, so only the answers count here.
  EXPECT_EQ(mediator.GetTimeSequence("first", sequence), 0);
  EXPECT_EQ(mediator.GetTimeSequence("second", sequence), 0);
  EXPECT_EQ(mediator.GetTimeSequence("third", sequence), 2);

  mediator.CreateOutputAction(GroupCommand::Sample, nullptr, "second")->Execute();
  EXPECT_EQ(rig.engine1.commanded, std::vector<std::string>{"second"});
  // No engine has this group, so the action is empty and must not be executed.
  EXPECT_FALSE(mediator.CreateOutputAction(GroupCommand::Stop, nullptr, "third"));

  // The path picks the engine by number. Neither engine has a group called any, yet engine 0 gets
  // the command, so the group is not looked up here.
  ZAction action = mediator.CreateOutputActionForPath(GroupCommand::Start, nullptr, 0);
  action.SetEvaluationGroupId("any");
  action.Execute();
  EXPECT_EQ(rig.engine0.commanded, std::vector<std::string>{"any"});
}

}  // namespace
