/*
 * Runs calculator functions by name and holds the answers against tables. The first four tests
 * pass constants to Calculate and read its result: refused tells whether parameters or operands
 * were turned away, value and its status tell what was computed. The time stamp test needs values
 * that arrive through channels, so it builds a document for each function, starts a real engine
 * with it and publishes to a test camera. The last test compares the names in the library's
 * description with the names in the table of cases, so a function must appear in both.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/FunctionCases.h"
#include "engine/Surroundings.h"
#include "xml/Document.h"

namespace {

using namespace calculator;

TEST(Functions, Compute) {
  for (const Case& one : AllCases()) {
    const Result result = Calculate(one.function, one.parameters, one.operands);
    EXPECT_EQ(result.refused, 0) << one.function;
    EXPECT_TRUE(IsNear(result.value, one.result)) << one.function;
    // A right value is not enough: a case also fails when its computation reports an allocation.
    EXPECT_EQ(result.allocations, 0) << one.function;
  }
}

// Clients ignore results whose status is above 100, and only those.
TEST(Functions, SayThatTheyCannotCompute) {
  // Four points that lie neither on a line nor in a plane. The lists below spoil this shape in one
  // way each, and the rows compare them with it.
  const Operand model = List({Point(0, 0, 0), Point(50, 0, 0), Point(0, 80, 5), Point(-30, 20, 15)});
  const Operand line = List({Point(0, 0, 0), Point(1, 1, 1), Point(2, 2, 2), Point(5, 5, 5)});
  // Only the first point lacks numbers. Three good ones remain, while limits begins with 4.
  const Operand unknown =
      List({Point(notANumber, notANumber, notANumber), Point(50, 0, 0), Point(0, 80, 5), Point(-30, 20, 15)});
  // The last point stands at z 19 instead of 15, so no movement can lay this list exactly on
  // model.
  const Operand bent = List({Point(0, 0, 0), Point(50, 0, 0), Point(0, 80, 5), Point(-30, 20, 19)});
  // Status 101 is just above the limit of 100, so two of the four points count as missing. In the
  // next list all four do.
  const Operand two = List({Point(0, 0, 0), Point(50, 0, 0), Point(0, 80, 5, 101), Point(-30, 20, 15, 101)});
  const Operand no = List({Point(0, 0, 0, 101), Point(5, 0, 0, 101), Point(0, 8, 5, 101), Point(3, 2, 1, 101)});
  // This is model moved by 450 along y, with its shape unchanged, so the status 230 comes from the
  // place and not from a misfit.
  const Operand onACamera = List({Point(0, 450, 0), Point(50, 450, 0), Point(0, 530, 5), Point(-30, 470, 15)});
  const Operand any = Scalar(0);
  // The pose functions take the four limits first, then five numbers for each marker. Facing and
  // averted differ only in the sign of the last number.
  const std::vector<double> limits{4, 0.01, 100, 10}, facing{0.2, 0.9, 0, 0, -1}, averted{0.2, 0.9, 0, 0, 1};
  const std::vector<double> everythingIsAnOutlier{100, 100, 0, 1, -100, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0};
  // This is model moved by 900 along z. With it the markers alone decide: four facing ones give 0,
  // three give 260 and none gives 270.
  const Operand far = List({Point(0, 0, 900), Point(50, 0, 900), Point(0, 80, 905), Point(-30, 20, 915)});
  // Neighbouring rows differ in one input, which shows what causes a status. With bent, a first
  // operand of 0.5 gives 220 and -1 gives 0. With model laid on itself, a third limit of 1 instead
  // of 100 gives 210, and a fourth of 1000 instead of 10 gives 200. The invalid rows hold a NaN,
  // or make one by taking infinity from infinity.
  const struct {
    const char* function;
    std::vector<double> parameters;
    std::vector<Operand> operands;
    int status;
  } cases[] = {
      {"Subtract1D", {}, {Scalar(infinity), Scalar(infinity)}, invalid},
      {"Scale3D", {}, {Point(1, 2, 3), Scalar(notANumber)}, invalid},
      {"MakePose", {1, 1, 1}, {Point(1, 2, 3), Point(notANumber, 0, 0), Point(1, 0, 0)}, invalid},
      {"AmplitudeValid1D", {3, 1}, {Scalar(1), Window({Scalar(2), Scalar(notANumber), Scalar(3)})}, invalid},
      {"RegisterPose", limits, {any, line, model}, 250},
      {"RegisterPose", limits, {any, unknown, model}, 250},
      {"RegisterPose", limits, {Scalar(0.5), bent, model}, 220},
      {"RegisterPose", limits, {Scalar(-1), bent, model}, 0},
      {"RegisterPose", {4, 0.01, 1, 10}, {any, model, model}, 210},
      {"RegisterPose", {4, 0.01, 100, 1000}, {any, model, model}, 200},
      {"RegisterTransform", limits, {any, two, model}, 280},
      {"RegistrationResidual", limits, {no, model}, 290},
      {"FindProbePose2", limits, {any, line, model}, 250},
      {"FindProbePose2", limits, {Scalar(0.5), bent, model}, 220},
      {"FindProbePose2", limits, {any, onACamera, model}, 230},
      {"FindProbePose", limits + averted + averted + averted + averted, {any, far, model}, 270},
      {"FindProbePose", limits + facing + facing + facing + averted, {any, far, model}, 260},
      {"FindProbePose", limits + facing + facing + facing + facing, {any, far, model}, 0},
      {"FindProbePoseReflectionFiltered",
       limits + everythingIsAnOutlier + facing + facing + facing + facing,
       {any, bent, model},
       250},
  };
  for (const auto& one : cases) {
    const Result result = Calculate(one.function, one.parameters, one.operands);
    // A status is not a refusal. The call is accepted, and the failure travels inside the value.
    EXPECT_EQ(result.refused, 0) << one.function;
    EXPECT_EQ(result.value.status, one.status) << one.function;
  }
}

// The parameters are judged before the operands. Here are none, which no function accepts.
TEST(Functions, JudgeTheirParameters) {
  // These limits begin with 3, and FindProbePose accepts them with three markers, 4 + 3 * 5 = 19
  // numbers, but not with two.
  const std::vector<double> limits{3, 0.01, 1, 0}, marker{0, 1, 0, 0, 1};
  // Many rows sit right at a border: 1 passes and 0.9 fails for Add1D, 5 passes and 6 fails for
  // Switch3D, 32767 passes and 32768 fails for the filtered pose.
  const struct {
    const char* function;
    std::vector<double> parameters;
    bool isAccepted;
  } cases[] = {
      {"Add1D", {1}, true},
      {"Add1D", {0.9}, false},
      {"Add1D", {2, 2}, false},
      {"Subtract1D", {1}, false},
      {"CircularIncrement", {0.5}, false},
      {"Switch3D", {1, 5}, true},
      {"Switch3D", {1, 6}, false},
      {"Switch3D", {1, -1}, false},
      {"GetAxis", {3}, false},
      {"MakePose", {12, 0, 0}, true},
      {"MakePose", {11, 0, 0}, false},
      {"MakePose", {12, 0, -1}, false},
      {"AverageValid6D", {1, 0}, false},
      {"StandardDeviation1D", {1}, false},
      {"RegisterPose", limits, true},
      {"RegisterPose", {2, 0.01, 1, 0}, false},
      {"RegisterPose", {3, 0, 1, 0}, false},
      {"RegisterPose", {3, 0.01, 0.9, 0}, false},
      {"RegisterPose", {3, 0.01, 1, -1}, false},
      {"RegisterPoseFiltered", limits, false},
      {"RegisterPoseFiltered", {3, 0.01, 1, 0, 0, 32767}, true},
      {"RegisterPoseFiltered", {3, 0.01, 1, 0, -1, 0}, false},
      {"RegisterPoseFiltered", {3, 0.01, 1, 0, 0, 32768}, false},
      {"FindProbePose", limits + marker + marker + marker, true},
      {"FindProbePose", limits + marker + marker, false},
      {"FindProbePose", limits + marker + marker + std::vector<double>{0.5, 0.5, 0, 0, 1}, false},
      {"FindProbePose", limits + marker + marker + std::vector<double>{0, 1.01, 0, 0, 1}, false},
      {"FindProbePose", limits + marker + marker + std::vector<double>{0, 1, 0, 0, 0.99}, false},
      {"FindProbePoseFiltered", limits + marker + marker + marker, false},
      {"FindProbePoseReflectionFiltered", {1e300}, false},
      {"FindProbePose2", limits + std::vector{900., 0.1}, true},
      {"FindProbePose2", limits + std::vector{900., 0.}, false},
      {"FindProbePose2Filtered", limits, false},
  };
  for (const auto& one : cases) {
    // Since there are no operands, good parameters still end in a refusal, but in the later one.
    // 108016 therefore means that the parameters passed, and 108015 that they did not.
    EXPECT_EQ(Calculate(one.function, one.parameters, {}).refused, one.isAccepted ? 108016 : 108015)
        << one.function << " " << testing::PrintToString(one.parameters);
  }
}

// First their number, then each operand.
TEST(Functions, JudgeTheirOperands) {
  const Operand two = List({Scalar(1), Scalar(2)}), three = List({Scalar(1), Scalar(2), Scalar(3)});
  // 108016 stands for a wrong number or kind of operand, such as a scalar where a list belongs or
  // a point among scalars. 108017 stands for a list whose length differs from the parameter: three
  // scalars for a count of 2, or two for a count of 1e300.
  const struct {
    const char* function;
    std::vector<double> parameters;
    std::vector<Operand> operands;
    int refused;
  } cases[] = {{"Add1D", {2}, {two, two}, 108016},
               {"Add1D", {2}, {Scalar(1)}, 108016},
               {"Add1D", {2}, {three}, 108017},
               {"Add1D", {2}, {List({Scalar(1), Point(1, 2, 3)})}, 108016},
               {"Add1D", {1e300}, {two}, 108017},
               {"Subtract1D", {}, {Scalar(1), two}, 108016},
               {"Switch1D", {2, 0}, {two, three}, 108017},
               {"AverageValid3D", {3, 1}, {Window({Point(1, 2, 3), Point(1, 2, 3)})}, 108016}};
  for (const auto& one : cases) {
    EXPECT_EQ(Calculate(one.function, one.parameters, one.operands).refused, one.refused) << one.function;
  }
}

// Channel n delivers a value with time stamp n.
TEST(Functions, StampTheirResultsLikeAnOperand) {
  // The operands name variables, and the variable n is fed by channel n. Where two operands meet,
  // the expected stamp is the larger one, which AmplitudeValid1D finds in its second operand.
  // CircularIncrement has a time stamped operand too, yet its result carries -1.
  const struct {
    const char* call;
    int timestamp;
  } cases[] = {{"<Function>CopyTime</Function><Operand ref='3'/>", 3},
               {"<Function>Add1D</Function><Parameter>2</Parameter><OperandList><Operand ref='4'/><Operand "
                "ref='0'/></OperandList>",
                4},
               {"<Function>Multiply</Function><Operand ref='4'/><Operand ref='0'/>", 4},
               {"<Function>Transform3D</Function><Operand ref='5'/><Operand ref='2'/>", 5},
               {"<Function>AmplitudeValid1D</Function><Parameter>1</Parameter><Parameter>1</Parameter>"
                "<Operand ref='0'/><Operand ref='4'/>",
                4},
               {"<Function>Convolve3D</Function><Parameter>1</Parameter><Operand ref='5'/><Operand ref='4'/>", 5},
               {"<Function>CircularIncrement</Function><Parameter>7</Parameter><Operand ref='4'/>", -1}};
  // One engine serves all rows, so each row ends with Disable before the next one initialises it
  // again.
  Surroundings surroundings;
  ZEngine& engine = surroundings.unbuffered;
  for (const auto& [call, timestamp] : cases) {
    std::string channels, variables;
    // Six channels cover what the calls refer to. By TypeOfChannel 0 and 4 are scalars, 1 and 5
    // points, 2 a pose and 3 a time.
    for (int i = 0; i < 6; ++i) {
      const std::string number = std::to_string(i);
      channels += "<InputChannel device='camera' nr='" + number + "' id='channel " + number + "'/>";
      variables += "<Variable id='" + number + "'><Source ref='channel " + number + "'/></Variable>";
    }
    std::string document = "<Engine><Path>unbuffered</Path><InputChannelGroup>" + channels +
                           "</InputChannelGroup><Operation id='result'>" + call + "</Operation>" + variables +
                           "<Variable id='answer'><Source ref='result'/></Variable></Engine>";
    ASSERT_EQ(engine.Initialise(document), 0) << document;
    // All channels publish once in rising order, so by the time the answer is read every operand
    // has arrived.
    for (int i = 0; i < 6; ++i) {
      EXPECT_EQ(surroundings.camera->Publish(i, *CreateValue(TypeOfChannel(i), i)), 0);
    }
    ZTimeSequence* answer;
    ASSERT_EQ(engine.GetTimeSequence("answer", answer), 0);
    EXPECT_EQ(answer->Get(0)->GetTimestamp(), timestamp) << call;
    engine.Disable();
  }
}

// Clients that ask are told of every function that computes above, and of times, which no constant can hold.
TEST(Functions, AreDescribed) {
  // Sets, because a function may have several cases but is described under one name.
  std::set<std::string> computed{"CopyTime"}, described;
  for (const Case& one : AllCases()) computed.insert(one.function);
  std::string description;
  ASSERT_EQ(ZEngineFunctionLibrary().Describe(description), 0);
  xml::Document document;
  ASSERT_TRUE(document.Parse(description));
  xml::Cursor top = document.Top();
  ASSERT_TRUE(top.Find("Engine"));
  for (xml::Cursor functions = top.Inside(); functions.Find("Function");) {
    std::string name;
    functions.Inside().Read("Name", name);
    described.insert(name);
    if (name == "Add1D") {
      std::string markup = functions.Markup();
      // Line breaks are taken out before the comparison, so the description may be wrapped in any
      // way. Other spaces still count.
      std::erase_if(markup, [](char c) { return c == '\r' || c == '\n'; });
      EXPECT_EQ(markup,
                "<Function><Name>Add1D</Name><Parameter><Name>number of operands (n)</Name></Parameter>"
                "<OperandList><Name>scalars to add (n numbers)</Name><DataType>1D</DataType></OperandList>"
                "<Result><Name>Sum of all numbers</Name><DataType>1D</DataType></Result></Function>");
    }
  }
  // Equality works both ways: it fails for a function that is computed but not described, and for
  // one that is described but has no case.
  EXPECT_EQ(described, computed);
}

}  // namespace
