/*
 * Each test builds a graph from a small XML document, feeds it numbers through a camera and
 * compares what reaches the recorder, in order, as pairs of output number and value. The fixture
 * owns the engine and its devices and shortens the XML, so a test first calls Build and then
 * publishes or commands a group. The cases cover when operations run, what variables remember,
 * evaluation groups, a full output, loading and unloading, and dumps.
 */
#include <gtest/gtest.h>

#include "engine/Surroundings.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"

namespace {

using Sent = std::vector<std::pair<int, double>>;

// Two channels of numbers, in the graph that a test asks for.
class EngineTest : public testing::Test {
 protected:
  // Input a is camera number 0, written as 000, and b is number 4, so Publish(0, ...) feeds a and
  // Publish(4, ...) feeds b. A failed ASSERT only leaves Build; the test itself runs on.
  void Build(const std::string& groupsAndOperations, const std::string& sequences, const std::string& outputs = {}) {
    std::string document =
        "<Engine><Path>unbuffered</Path><InputChannelGroup><InputChannel id=\"a\" device=\"camera\" nr=\"000\"/>"
        "<InputChannel id=\"b\" device=\"camera\" nr=\"4\"/></InputChannelGroup>" +
        groupsAndOperations + sequences + "<OutputChannelGroup>" + outputs + "</OutputChannelGroup></Engine>";
    ASSERT_EQ(engine.Initialise(document), 0) << document << GetErrorHandler().GetErrorReport(-1);
  }
  static std::string Sum(const std::string& kind, const std::string& id, const std::string& x, const std::string& y) {
    return "<" + kind + " id=\"" + id +
           "\"><Function>Add1D</Function><Parameter>2</Parameter><OperandList><Operand ref=\"" + x +
           "\"/><Operand ref=\"" + y + "\"/></OperandList></" + kind + ">";
  }
  static std::string Variable(const std::string& id, const std::string& source, const std::string& rest = {}) {
    return "<Variable id=\"" + id + "\"><Source ref=\"" + source + "\"/>" + rest + "</Variable>";
  }
  static std::string Output(const std::string& id, int number, const std::string& source) {
    return "<OutputChannel id=\"" + id + "\" device=\"recorder\" nr=\"" + std::to_string(number) + "\"><Source ref=\"" +
           source + "\"/></OutputChannel>";
  }
  // Age 0 is the newest item. The walk ends at the first age for which GetValueItem returns an
  // error.
  std::vector<double> Items(const std::string& id) {
    ZTimeSequence* sequence = nullptr;
    EXPECT_EQ(engine.GetTimeSequence(id, sequence), 0);
    std::vector<double> items;
    const ZValue* item;
    for (int age = 0; sequence && !sequence->GetValueItem(age, item); ++age) items.push_back(item->GetValue());
    return items;
  }
  int Command(GroupCommand command) { return engine.CommandEvaluationGroup("group", command); }

  // The references below are bound to parts of this object, and members are initialised in the
  // order of declaration, so it has to stand before them.
  Surroundings surroundings;
  ZEngine& engine = surroundings.unbuffered;
  Camera& camera = *surroundings.camera;
  Sent& sent = surroundings.recorder->sent;
};

TEST_F(EngineTest, RunsAnOperationOnceAllItsOperandsAreNew) {
  Build(Sum("Operation", "sum", "x", "y"), Variable("x", "a") + Variable("y", "b"),
        Output("out", 0, "sum") + Output("copy", 4, "a"));
  // The 1 and 2 only reach the copy, as y has no value yet. The 10 meets the newest x, 2 + 10 =
  // 12. The 20 waits until x is new again, and then 3 + 20 = 23 is sent before the copy of that 3.
  camera.Publish(0, 1);
  camera.Publish(0, 2);
  camera.Publish(4, 10);
  camera.Publish(4, 20);
  camera.Publish(0, 3);
  EXPECT_EQ(sent, (Sent{{4, 1}, {4, 2}, {0, 12}, {0, 23}, {4, 3}}));
}

TEST_F(EngineTest, KeepsTheNewestValues) {
  // The first Value element is the newest item. A single one fills the whole Length of 3, while
  // two of them give two items in spite of the Length of 9.
  Build("",
        Variable("three", "a", "<Value>value = 7; quality = 0;</Value><Length>3</Length>") +
            Variable("two", "a",
                     "<Value>value = 5; quality = 0;</Value><Value>value = 6; quality = 0;</Value><Length>9</Length>"));
  EXPECT_EQ(Items("two"), (std::vector<double>{5, 6}));
  for (const double number : {1, 2, 3, 4}) camera.Publish(0, number);
  EXPECT_EQ(Items("three"), (std::vector<double>{4, 3, 2}));
  engine.Reset();
  EXPECT_EQ(Items("three"), (std::vector<double>{7, 7, 7}));
  ZTimeSequence* three;
  ASSERT_EQ(engine.GetTimeSequence("three", three), 0);
  EXPECT_EQ(three->Get(2)->GetTimestamp(), -3);
}

// Each evaluation of a group sees what the ones before it have announced, and its own last result.
TEST_F(EngineTest, EvaluatesAGroupInOrderWhileItRuns) {
  const std::string one =
      "<Constant id=\"one\"><Source ref=\"a\"/><DataType>1D</DataType><Value>value = 1; quality = "
      "0;</Value></Constant>";
  // In the document "z count" stands before "a double", in the alphabet after it, so the sums show
  // which order counts. Counted becomes 1 and then 2, and doubled that is 2 and 4. The last
  // operation would need its own result first, so output 4 stays silent.
  Build("<EvaluationGroup id=\"group\">" + Sum("Evaluation", "z count", "counted", "one") +
            Sum("Evaluation", "a double", "counted", "counted") + "</EvaluationGroup>" +
            Sum("Operation", "waits for itself", "own", "one"),
        one + Variable("counted", "z count", "<Value>value = 0; quality = 0;</Value>") +
            Variable("own", "waits for itself"),
        Output("out", 0, "a double") + Output("never", 4, "waits for itself"));
  // A group that has not been started accepts Sample without an error but sends nothing.
  EXPECT_EQ(Command(GroupCommand::Sample), 0);
  EXPECT_EQ(sent, Sent());
  Command(GroupCommand::Start);
  Command(GroupCommand::Sample);
  Command(GroupCommand::Sample);
  camera.Publish(0, 5);
  Command(GroupCommand::Stop);
  Command(GroupCommand::Sample);
  EXPECT_EQ(sent, (Sent{{0, 2}, {0, 4}}));
}

// A buffer that is full for once costs the values of that time, not those of the rest of the measurement.
TEST_F(EngineTest, AnOperationWhoseResultWasRefusedRunsAgainWithTheNextValues) {
  // Both operands are x, so one publish makes both new. The first sum is refused and lost; the
  // second is 2 + 2 = 4.
  Build(Sum("Operation", "sum", "x", "x"), Variable("x", "a"), Output("out", 0, "sum"));
  surroundings.recorder->isFull = true;
  EXPECT_NE(camera.Publish(0, 1), 0);
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(-1),
            "107000:1001:108302:108100:1001:109100:109200:108700:108602:107000:1001:105900:1");
  surroundings.recorder->isFull = false;
  EXPECT_EQ(camera.Publish(0, 2), 0);
  EXPECT_EQ(sent, (Sent{{0, 4}}));
}

TEST_F(EngineTest, TakesADocumentOnlyWhileItIsEmpty) {
  std::string empty = "<Engine><Path>unbuffered</Path></Engine>";
  EXPECT_EQ(engine.Initialise(empty), 0);
  // The document with nothing but a path has left the engine empty, so this succeeds. The two
  // input channels that Build adds are enough for the next document to be refused.
  Build("", "");
  EXPECT_EQ(engine.Initialise(empty), 108005);
  engine.Disable();
  EXPECT_EQ(engine.Initialise(empty), 0);
}

// Compressed, such a document is small. Nobody gets an answer while it goes.
TEST_F(EngineTest, ManyOperandsGoFasterThanTheyHaveCome) {
  std::string operands;
  for (int i = 0; i < 30000; ++i) operands += "<Operand ref=\"x\"/>";
  const auto sum = [&](const std::string& id) {
    return "<Operation id=\"" + id + "\"><Function>Add1D</Function><Parameter>30000</Parameter><OperandList>" +
           operands + "</OperandList></Operation>";
  };
  ZStopwatch watch;
  // The two operations refer to x 60000 times. If Disable searched all users of x for each
  // reference, its time would grow with the square of that number. Building serves as the limit,
  // so no fixed time is tied to the speed of a machine.
  Build(sum("one") + sum("other"), Variable("x", "a"));
  const std::int64_t coming_ms = watch.GetElapsedMilliseconds();
  watch.Start();
  engine.Disable();
  EXPECT_LE(watch.GetElapsedMilliseconds(), coming_ms);
}

// What an engine dumps names all that it holds.
TEST_F(EngineTest, DumpsItsGraph) {
  Build("<EvaluationGroup id=\"group\">" + Sum("Evaluation", "double", "x", "x") + "</EvaluationGroup>" +
            Sum("Operation", "sum", "x", "x"),
        Variable("x", "a"), Output("out", 0, "sum"));
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("ZEngine");
  EXPECT_EQ(engine.Dump(top), 0);
  for (const char* name : {"COREPATH_UNBUFFERED", "ZEngineEvaluationGroup", "ZEngineEvaluation", "ZEngineOperation",
                           "ZTimeSequence", "ZOutputChannel", "ZOperandList"}) {
    EXPECT_NE(document.Markup().find(name), std::string::npos) << name;
  }
}

TEST_F(EngineTest, DumpsTheNewestItemsOfALongVariableAndWhatAnOperationStillWaitsFor) {
  Build(Sum("Operation", "sum", "x", "y"), Variable("x", "a", "<Length>5000</Length>") + Variable("y", "b"), "");
  camera.Publish(0, 1);
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("ZEngine");
  EXPECT_EQ(engine.Dump(top), 0);
  const auto count = [text = document.Markup()](const char* element) {
    int found = 0;
    for (auto place = text.find(element); place != text.npos; place = text.find(element, place + 1)) ++found;
    return found;
  };
  // Of the 5000 items of x the dump shows 1000, and y adds its single one.
  EXPECT_EQ(count("<ZValue>"), 1000 + 1);
  // Only x has been published, so the two operands of the sum differ in this mark.
  EXPECT_EQ(count("<m_updated/>"), 1);
}

}  // namespace
