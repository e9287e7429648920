/*
 * Initialises the interfaces of a rig from XML sections and checks what becomes of the text and
 * the devices. A faulty section is not refused by the return value: the interface goes to Error,
 * marks the text in place and posts the codes. For good sections the tests follow the devices,
 * through their states and the common diary, to see which are driven and in what order. The
 * devices at index 0, 1 and 2 are A, B and C.
 */
#include "devices/Rig.h"

namespace {

// A section as it comes back, in short: {?...?} is around what was missing, {!...!} around what is wrong.
std::string Abbreviate(std::string text) {
  constexpr std::pair<std::string_view, std::string_view> marks[] = {{"<!--begin_missing_input-->", "{?"},
                                                                     {"<!--end_missing_input-->", "?}"},
                                                                     {"<!--begin_offending_input-->", "{!"},
                                                                     {"<!--end_offending_input-->", "!}"}};
  for (const auto& [mark, abbreviation] : marks) {
    // The search starts anew after each replacement. It ends because no abbreviation contains a
    // mark.
    for (auto at = text.find(mark); at != std::string::npos; at = text.find(mark)) {
      text.replace(at, mark.size(), abbreviation);
    }
  }
  return WithoutLineEnds(text);
}

// One faulty section, the abbreviated form in which it is to come back, and the error code
// expected in each of two situations.
struct FaultySection {
  const char *section, *comesBack;
  const char* code;          // when it is the first one
  const char* codeRepeated;  // when the interface was at work with other devices
};

// The interface is given as a pointer to a member of Rig, because each round builds a new rig and
// needs the same interface of it.
template <class Interface>
void ExpectMarked(Interface Rig::*interfaceOf, const std::string& goodSection,
                  std::initializer_list<FaultySection> cases) {
  for (const FaultySection& one : cases) {
    // Each case runs twice: on an interface that has done nothing yet, and on one that already
    // works with the devices of the good section. The text comes back the same, but the codes
    // differ.
    for (const char* code : {one.code, one.codeRepeated}) {
      SCOPED_TRACE(std::string(one.section) + " " + code);
      Rig rig;
      Interface& interface = rig.*interfaceOf;
      // Compares pointers, not texts. That is enough to tell the rounds apart, as long as the two
      // codes of a case differ.
      if (code == one.codeRepeated) rig.Initialise(interface, goodSection);
      rig.NewMediator();

      std::string text = one.section;
      // Returns 0 although the section is faulty; the failure shows in the state, the text and the
      // posted codes.
      EXPECT_EQ(interface.Initialise(text), 0);
      EXPECT_EQ(interface.GetStateName(), "ERROR");
      EXPECT_EQ(Abbreviate(text), one.comesBack);
      EXPECT_NE(rig.faultCodes.find(code), std::string::npos) << rig.faultCodes;

      // The error must not be final: after Resume a good section works again. The 2 is what the
      // rig returns for success, whether the section names one device or two.
      EXPECT_EQ(interface.Resume(), 0);
      EXPECT_EQ(rig.Initialise(interface, goodSection), 2);
    }
  }
}

// Something missing is added as an example at the place where it belongs: <Output/> gets an
// <Input/> in front of it, and a device without an identity gets an <Identity/> before its
// settings. Something wrong is wrapped as it stands. The wrapping shows which part is meant: an
// empty or repeated id marks the whole device, an unknown or repeated identity only that element.
// A section that is not well-formed comes back unchanged.
TEST(InitialisationSection, AFaultyInputSectionComesBackMarked) {
  ExpectMarked<ZInputInterface>(
      &Rig::input, Section("Input", "B"),
      {
          {"<Input>", "<Input>", "101610", "101811"},
          {"<Output/>", "{?<Input/>?}<Output/>", "101610", "101811"},
          {R"(<Input><InputDevice id=""><Identity>A</Identity></InputDevice></Input>)",
           R"(<Input>{!<InputDevice id=""><Identity>A</Identity></InputDevice>!}</Input>)", "101605", "101808"},
          {R"(<Input><InputDevice id="a"><Settings/></InputDevice></Input>)",
           R"(<Input><InputDevice id="a">{?<Identity/>?}<Settings/></InputDevice></Input>)", "101606", "101809"},
          {R"(<Input><InputDevice id="a"><Identity>D</Identity><Settings/></InputDevice></Input>)",
           R"(<Input><InputDevice id="a">{!<Identity>D</Identity>!}<Settings/></InputDevice></Input>)", "101607",
           "101810"},
          // One device, enabled twice; one id for two devices.
          {R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/></InputDevice>)"
           R"(<InputDevice id="b"><Identity>A</Identity><Disable/></InputDevice></Input>)",
           R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/></InputDevice>)"
           R"(<InputDevice id="b">{!<Identity>A</Identity>!}<Disable/></InputDevice></Input>)",
           "101612", "101818"},
          {R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/></InputDevice>)"
           R"(<InputDevice id="a"><Identity>B</Identity><Settings/></InputDevice></Input>)",
           R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/></InputDevice>)"
           R"({!<InputDevice id="a"><Identity>B</Identity><Settings/></InputDevice>!}</Input>)",
           "101609", "101813"},
          // Settings in front of the priorities do not count.
          {R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/><Priority/></InputDevice></Input>)",
           R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/><Priority/>{?<Disable/>?}</InputDevice>)"
           "</Input>",
           "101606", "101809"},
      });
}

// Differs from the input section in places: a foreign element is marked as wrong and no example is
// added, and an empty text stays empty. A device without an id comes back with an empty one
// written into it. Identities are compared with regard to case, so "a" is not found although there
// is an A. A device needs either settings or <Disable/>, and the latter is offered when both are
// missing.
TEST(InitialisationSection, AFaultyOutputSectionComesBackMarked) {
  ExpectMarked<ZOutputInterface>(
      &Rig::output, Section("Output", "B"),
      {
          {"", "", "102305", "102507"},
          {"<Input/>", "{!<Input/>!}", "102305", "102507"},
          {"<Output><OutputDevice><Identity>A</Identity></OutputDevice></Output>",
           R"(<Output>{!<OutputDevice id=""><Identity>A</Identity></OutputDevice>!}</Output>)", "102306", "102508"},
          {R"(<Output><OutputDevice id="a"><Identity>A</Identity></OutputDevice></Output>)",
           R"(<Output><OutputDevice id="a"><Identity>A</Identity>{?<Disable/>?}</OutputDevice></Output>)", "102307",
           "102509"},
          {R"(<Output><OutputDevice id="a"><Identity>a</Identity><Settings/></OutputDevice></Output>)",
           R"(<Output><OutputDevice id="a">{!<Identity>a</Identity>!}<Settings/></OutputDevice></Output>)", "102308",
           "102510"},
      });
}

TEST(InitialisationSection, ADeviceMarksItsOwnSettings) {
  Rig rig;
  rig.NewMediator();
  // This is B, the second device, so that A has already accepted its settings when the refusal
  // comes.
  rig.inputs[1]->knobs.refusesSettings = true;
  std::string text =
      R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/></InputDevice>)"
      R"(<InputDevice id="b"><Identity>B</Identity><Settings>1</Settings><Master/></InputDevice></Input>)";
  EXPECT_EQ(rig.input.Initialise(text), 0);
  // The text from the driver takes the place of the old settings, 1, and what stands around them
  // is kept.
  EXPECT_NE(text.find("<Identity>B</Identity><Settings><!--bad--></Settings><Master/>"), std::string::npos) << text;
  EXPECT_EQ(rig.input.GetStateName(), "ERROR");
  // One refusal undoes the whole selection, also for the device that had agreed.
  EXPECT_EQ(rig.inputs[0]->GetStateName(), "IDLE");  // undone
}

TEST(InitialisationSection, DevicesAreDrivenInTheOrderOfTheirPriorities) {
  Rig rig;
  // B comes first in everything but Stop, which stands in front of Start and is not read. A number too large counts as
  // the largest; devices without a number come last, in the order of the document.
  const std::string text = R"(<Input>
      <InputDevice id="1"><Identity>C</Identity><Priority><Initialise>99999999999</Initialise></Priority>
        <Settings/></InputDevice>
      <InputDevice id="2"><Identity>A</Identity><Settings/></InputDevice>
      <InputDevice id="3"><Identity>B</Identity>
        <Priority><Initialise>-1</Initialise><Arm>1</Arm><Stop>1</Stop><Start> 2x</Start><Disarm>3</Disarm></Priority>
        <Settings/></InputDevice></Input>)";
  // The number for Initialise orders the step to READY, not the settings before it, which are
  // handed out in the order of the document.
  ASSERT_EQ(rig.Initialise(rig.input, text), 2);
  rig.input.Arm();
  rig.input.Start();
  rig.input.Stop();
  rig.input.Disarm();
  // B has -1 for Initialise, so it is ready before C with its huge number and A with none. " 2x"
  // still counts as a number and puts B first in Start. Its Stop is not read, so there it has no
  // number and comes last, as in the document: C, A, B. Its 3 for Disarm puts it first again.
  EXPECT_EQ(rig.diary, (Diary{"C INITIALISED", "A INITIALISED", "B INITIALISED",  //
                              "B READY", "C READY", "A READY",                    //
                              "B ARMED", "C ARMED", "A ARMED",                    //
                              "B MEASURING", "C MEASURING", "A MEASURING",        //
                              "C ARMED", "A ARMED", "B ARMED",                    //
                              "B READY", "C READY", "A READY"}));
}

TEST(InitialisationSection, ANewSectionReplacesTheSelection) {
  Rig rig;
  ASSERT_EQ(rig.Initialise(rig.input, Section("Input", "AB")), 2);
  ASSERT_EQ(rig.Initialise(rig.input, Section("Input", "BC")), 2);
  // A is no longer named and is released, while B is in both sections and ends up ready like the
  // new C.
  EXPECT_EQ(rig.inputs[0]->GetStateName(), "IDLE");
  EXPECT_EQ(rig.inputs[1]->GetStateName(), "READY");
  EXPECT_EQ(rig.inputs[2]->GetStateName(), "READY");

  // Also in place of a device that has failed meanwhile.
  ASSERT_EQ(rig.Initialise(rig.output, Section("Output", "A")), 2);
  // The device fails without a command. The next section does not name it, and must still bring it
  // back to IDLE before B can run alone.
  rig.outputs[0]->GoBy(SimpleState::Error);
  ASSERT_EQ(rig.Initialise(rig.output, Section("Output", "B")), 2);
  EXPECT_EQ(rig.outputs[0]->GetStateName(), "IDLE");
  EXPECT_EQ(rig.outputs[1]->GetStateName(), "RUNNING");
}

}  // namespace
