/*
 * Checks what an engine gives back when it refuses a document: a chain of error codes, and the
 * client's own text with a mark at the fault. A table drives the main test, and after each fault
 * the same engine must still take values, commands and a new document. Further tests cover
 * documents that are not meant for this engine, and commands to an evaluation left behind by a
 * refused document.
 */
#include <gtest/gtest.h>

#include "engine/Surroundings.h"
#include "foundation/ErrorHandler.h"

namespace {

constexpr const char* inputs =
    "<InputChannelGroup><InputChannel id=\"a\" device=\"camera\" nr=\"0\"/>"
    "<InputChannel id=\"p\" device=\"camera\" nr=\"1\"/></InputChannelGroup>";
constexpr const char* variable = "<Variable id=\"x\"><Source ref=\"a\"/></Variable>";

// An offending element stays as the client wrote it, between two comments.
std::string Wrong(const std::string& element) {
  return "<!--begin_offending_input-->" + element + "<!--end_offending_input-->";
}
// A missing element has no place in the client's text, so an empty one of that name is expected
// between the marks.
std::string Missing(const std::string& name) {
  return "<!--begin_missing_input--><" + name + "/><!--end_missing_input-->";
}

// The expected marks are written without line ends, so those of the answer are removed before the
// search.
std::string WithoutLineEnds(std::string text) {
  std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
  return text;
}

// The id is fixed, so two copies in one document make a duplicate.
std::string Copy(const std::string& inside) {
  return "<Operation id=\"c\"><Function>Copy1D</Function>" + inside + "</Operation>";
}

struct Fault {
  std::string document;  // behind "Path"
  const char* codes;     // newest first
  std::string mark;      // in what comes back
};

// The client gets its own text back, with one mark.
TEST(EngineFaults, ComeBackMarkedInTheClientsText) {
  // Strings rather than character pointers, so that the plus signs below can join them with
  // literals.
  const std::string in = inputs, group = "</InputChannelGroup>";
  const auto input = [](const std::string& attributes) {
    return "<InputChannelGroup><InputChannel " + attributes + "/></InputChannelGroup>";
  };
  const auto constant = [&](const std::string& inside) { return in + "<Constant id=\"k\">" + inside + "</Constant>"; };
  const auto variableOf = [&](const std::string& inside) {
    return in + "<Variable id=\"k\"><Source ref=\"a\"/>" + inside + "</Variable>";
  };
  const auto output = [&](const std::string& inside) {
    return in + "<OutputChannelGroup><OutputChannel id=\"o\" device=\"recorder\" nr=\"0\">" + inside +
           "</OutputChannel></OutputChannelGroup>";
  };
  // Codes run from the outermost element to the root cause, so a deeper fault has a longer chain.
  // Some rows show rules that are easy to miss: an operation may refer to the variable x defined
  // behind it, but not directly to the channel a; an operation behind a variable is refused; of
  // two elements with the same id only the second is marked; a missing attribute comes back empty.
  const Fault faults[] = {
      {input("id=\"a\" device=\"camera\""), "108004:108004:108007",
       Wrong("<InputChannel id=\"a\" device=\"camera\" nr=\"\"/>")},
      {input("id=\"a\" device=\"camera\" nr=\"+3\""), "108004:108004:108008",
       Wrong("<InputChannel id=\"a\" device=\"camera\" nr=\"+3\"/>")},
      {input("id=\"a\" device=\"camera\" nr=\"99999999999\""), "108004:108004:108004:101005:1",
       Wrong("<InputChannel id=\"a\" device=\"camera\" nr=\"99999999999\"/>")},
      {in + input("id=\"a\" device=\"camera\" nr=\"8\""), "108004:108004:108012",
       Wrong("<InputChannel id=\"a\" device=\"camera\" nr=\"8\"/>")},
      {in + "<Surprise/>", "108010", Wrong("<Surprise/>")},
      {in + variable + Copy(""), "108010", Wrong(Copy(""))},
      {"<Operation id=\"c\"/>", "108004:108009", Missing("Function")},
      {"<Operation id=\"c\"><Function>copy1D</Function></Operation>", "108004:108004:108500",
       Wrong("<Function>copy1D</Function>")},
      {"<EvaluationGroup id=\"g\"><Evaluation id=\"e\"><Function>?</Function></Evaluation></EvaluationGroup>",
       "108004:108004:108004:108500", Wrong("<Function>?</Function>")},
      {Copy("<Parameter></Parameter>"), "108004:108011", Wrong("<Parameter></Parameter>")},
      {Copy("<Parameter>4,9</Parameter>"), "108004:108011", Wrong("<Parameter>4,9</Parameter>")},
      {in + Copy("<Parameter>1</Parameter><Operand ref=\"x\"/>") + variable, "108004:108015",
       Wrong(Copy("<Parameter>1</Parameter><Operand ref=\"x\"/>"))},
      {in + Copy("<Operand ref=\"x\"/><Operand ref=\"x\"/>") + variable, "108004:108016",
       Wrong(Copy("<Operand ref=\"x\"/><Operand ref=\"x\"/>"))},
      {in + Copy("<Operand ref=\"x\"/><Operand ref=\"a\"/>") + variable, "108004:108013",
       Wrong("<Operand ref=\"a\"/>")},
      {in + Copy("<Operand ref=\"x\"/><Other/>") + variable, "108004:108010", Wrong("<Other/>")},
      {in + Copy("") + Copy(""), "108004:108012", Copy("") + Wrong(Copy(""))},
      {constant(""), "108004:108009", Missing("Source")},
      {constant("<Source ref=\"x\"/>"), "108004:108013", Wrong("<Source ref=\"x\"/>")},
      {constant("<Source ref=\"a\"/><DataType>2D</DataType>"), "108004:108011", Wrong("<DataType>2D</DataType>")},
      {constant("<Source ref=\"a\"/><DataType>1D</DataType>"), "108004:108009", Missing("Value")},
      {variableOf("<Value>much</Value>"), "108004:108004:107600:1000100", Wrong("<Value>much</Value>")},
      {variableOf("<Length>0</Length>"), "108004:108011", Wrong("<Length>0</Length>")},
      {variableOf("<Length>4.9</Length>"), "108004:108011", Wrong("<Length>4.9</Length>")},
      {variableOf("<Length>2147483647</Length>"), "108004:108011", Wrong("<Length>2147483647</Length>")},
      {output("<Source ref=\"p\"/>"), "108004:108014", Wrong("<Source ref=\"p\"/>")},
  };
  for (const Fault& fault : faults) {
    Surroundings surroundings;
    std::string document = "<Engine><Path>unbuffered</Path>" + fault.document + "</Engine>";
    // Initialise writes its answer into the document, so the search below and the messages see the
    // marked text and not what was sent.
    EXPECT_NE(surroundings.unbuffered.Initialise(document), 0) << document;
    EXPECT_EQ(GetErrorHandler().GetErrorCodeList(-1), fault.codes) << document;
    EXPECT_NE(WithoutLineEnds(document).find(fault.mark), std::string::npos) << document;
    // What was built before the fault takes values without harm, and commands.
    EXPECT_EQ(surroundings.camera->Publish(0, 1), 0) << document;
    surroundings.unbuffered.Disable();
    std::string empty = "<Engine><Path>unbuffered</Path></Engine>";
    // A plain document is accepted afterwards, so a refusal does not block the engine.
    EXPECT_EQ(surroundings.unbuffered.Initialise(empty), 0) << document;
  }
}

TEST(EngineFaults, ADocumentForAnotherEngineComesBackAsItWas) {
  Surroundings surroundings;
  // Another path, a path that does not come first, another root and unfinished text all give the
  // same code.
  for (const std::string document :
       {"<Engine><Path>buffered</Path></Engine>", "<Engine><InputChannelGroup/><Path>unbuffered</Path></Engine>",
        "<Motor/>", "<Engine>"}) {
    // Initialise may change its argument, so it gets a copy and the original stays for the
    // comparison.
    std::string text = document;
    EXPECT_EQ(surroundings.unbuffered.Initialise(text), 108006) << document;
    EXPECT_EQ(text, document);
  }
}

// Clients may still command what a refused document has left behind.
TEST(EngineFaults, AnEvaluationWithoutOperandsFails) {
  Surroundings surroundings;
  std::string document =
      "<Engine><Path>unbuffered</Path><EvaluationGroup id=\"g\"><Evaluation id=\"e\"><Function>Copy1D</Function>"
      "<Operand ref=\"?\"/></Evaluation></EvaluationGroup></Engine>";
  // The operand refers to nothing, so the document is refused, but the group g already exists and
  // can be commanded.
  EXPECT_EQ(surroundings.unbuffered.Initialise(document), 108004);
  // The result of Start is left open; only Sample has to report the missing operand.
  surroundings.unbuffered.CommandEvaluationGroup("g", GroupCommand::Start);
  EXPECT_EQ(surroundings.unbuffered.CommandEvaluationGroup("g", GroupCommand::Sample), 108900);
}

}  // namespace
