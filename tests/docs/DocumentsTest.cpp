// What docs/documents.md tells people to write is what the server takes.

#include <gtest/gtest.h>

#include <sstream>

#include "ostra/device/Rig.h"
#include "peers/mirel/Cameras.h"
#include "peers/mirel/SyncServer.h"
#include "peers/probe/ProbeService.h"
#include "support/Installation.h"
#include "xml/Document.h"

namespace {

using Texts = std::vector<std::string>;

std::string ReadPage() {
  std::string page;
  EXPECT_FALSE(platform::ReadFile(DOCUMENTS_PAGE, page));
  return page;
}

// Collects what stands between each opening and the next closing, without the marks themselves.
// The search goes on behind the closing, so equal marks pair up: with backquotes as both, two
// quoted words give two results and the text between them is left out.
Texts Between(const std::string& text, const std::string& opening, const std::string& closing) {
  Texts found;
  for (std::size_t begin = 0; (begin = text.find(opening, begin)) != text.npos;) {
    begin += opening.size();
    // Without a closing, find gives npos and the rest of the text is taken. The next search then
    // begins past the end, finds nothing and ends the loop.
    const std::size_t end = std::min(text.find(closing, begin), text.size());
    found.push_back(text.substr(begin, end - begin));
    begin = end + closing.size();
  }
  return found;
}

Texts ReadExamples() { return Between(ReadPage(), "```xml\n", "```"); }

bool Holds(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// The cursor points into the document, so the caller owns the document and keeps it for as long as
// the cursor is used. Next steps from the top onto the root element.
xml::Cursor InsideRoot(xml::Document& document, const std::string& text) {
  EXPECT_TRUE(document.Parse(text)) << text;
  xml::Cursor root = document.Top();
  root.Next();
  return root.Inside();
}

// The document with an example in it: in place of the element of the same name and id, or else behind its like.
std::string With(const std::string& whole, const std::string& example) {
  xml::Document document, part;
  EXPECT_TRUE(part.Parse(example)) << example;
  xml::Cursor element = part.Top();
  element.Next();
  const std::string name = element.Name();
  xml::Cursor place = InsideRoot(document, whole);
  // An InputDevice, for example, is looked for inside the element Input, if there is one, and
  // otherwise directly below the root.
  if (name.ends_with("Device") && place.Find(name.substr(0, name.rfind("Device")))) place.Enter();
  for (xml::Cursor other = place; other.Find(name);) {
    // The same name with another id is a different element and stays, so an example can add a
    // second device beside the first.
    if (other.Attribute("id") != element.Attribute("id")) continue;
    other.ReplaceMarkup(example);
    return document.Markup();
  }
  place.Rewind().AddMarkup(example);
  return document.Markup();
}

// Lets texts be compared regardless of their layout. Blanks inside contents and between attributes
// go too, so a difference there is not noticed.
std::string WithoutBlanks(std::string text) {
  std::erase_if(text, [](char c) { return c == ' ' || c == '\r' || c == '\n' || c == '\t'; });
  return text;
}

// Turns a marked answer back into the text a client would have sent. What stands between the marks
// for missing input was never in the client's text and goes first, while its marks can still be
// found. After that all comments go, which leaves an offending element in place without its marks.
// Between returns copies, so the example may change during the loops.
std::string WithoutFaultMarks(std::string example) {
  for (const std::string& added : Between(example, "<!--begin_missing_input-->", "<!--end_missing_input-->")) {
    example = Replaced(example, added, "");
  }
  for (const std::string& mark : Between(example, "<!--", "-->"))
    example = Replaced(example, "<!--" + mark + "-->", "");
  return example;
}

// By name: the kinds of the operands, and of the result.
using Signatures = std::map<std::string, Texts>;

Signatures ReadFunctionTable() {
  Signatures functions;
  // The end of the header and the separator row lead to the table, which lasts until the next
  // blank line. If the page has no such table, at throws and the test fails.
  std::istringstream table(Between(ReadPage(), "| result |\n|---|---|---|---|\n", "\n\n").at(0));
  for (std::string row; std::getline(table, row);) {
    // The quoted words of a row are the name, the kinds of the operands and, last, the kind of the
    // result.
    Texts words = Between(row, "`", "`");
    for (std::string& word : words) word = word.substr(0, word.find("(n)"));  // a description has no lengths
    // A function listed twice is reported, as try_emplace does not replace the first entry.
    EXPECT_TRUE(functions.try_emplace(words.at(0), words.begin() + 1, words.end()).second) << row;
  }
  return functions;
}

// Builds the same map from the server's description, so that the two can be compared directly. The
// kinds are taken from the parts that follow the name, in their order; a part without a data type
// is passed over. A list of operands gets the suffix [n], as in the table.
Signatures ReadDescribedFunctions(const std::string& description) {
  Signatures functions;
  xml::Document document;
  xml::Cursor engine = InsideRoot(document, description);
  engine.Find("Engine");
  for (xml::Cursor function = engine.Inside(); function.Find("Function");) {
    xml::Cursor part = function.Inside();
    part.Find("Name");
    for (Texts& kinds = functions[part.Text()]; part.Next();) {
      std::string kind;
      if (part.Inside().Read("DataType", kind)) kinds.push_back(kind + (part.Name() == "OperandList" ? "[n]" : ""));
    }
  }
  return functions;
}

// Runs the server in an installation of its own, with a client connected to it. The order of the
// members matters: PrepareTarn writes into the installation and so needs it built before the
// program starts, and on destruction the client goes first, then the program, then the
// installation.
class DocumentsPage : public testing::Test {
 protected:
  DocumentsPage() { client.Connect(); }

  std::string Describe() {
    EXPECT_EQ(client.ResultOf(client.tarn.QueueDescribe(&client)), 0);
    return client.document;
  }
  // Asks for the description every 100 ms, for up to 30 s. A failed ASSERT leaves only this
  // method, so the calling test still goes on.
  void WaitForHardware(const std::string& serialNumber) {
    for (const ZStopwatch watch; !Holds(Describe(), serialNumber); SleepMilliseconds(100)) {
      ASSERT_LT(watch.GetElapsedMilliseconds(), 30000) << serialNumber;
    }
  }
  std::string PrepareTarn() {
    installation.Write("OSC-SIM01.grd", "NONE");
    installation.Write("settings/Server.cfg", "Controller settings location=../settings/Controller.xml\n");
    return "-C " + installation / "" + " " + OnDisplay(installation / "bin/Tarn");
  }

  const Texts examples = ReadExamples();
  support::CameraNetwork network;
  support::Installation installation{"Tarn"};
  Program tarn{PrepareTarn()};
  OstraClient client;
};

}  // namespace

// Each device of the page has its peer here.
TEST_F(DocumentsPage, InputDevicesMeasureWithItsSettings) {
  peers::Controllers controllers;
  const peers::mirel::SyncServer syncServer;
  const peers::mirel::Cameras cameras({peers::mirel::CameraIdentity{}});
  client.PollUntil([&] { return controllers.AreAllIn(peers::Controller::Idle); });
  WaitForHardware("OSC-SIM01");
  WaitForHardware("MRL-1");

  int tried = 0;
  for (std::string example : examples) {
    if (!example.starts_with("<InputDevice")) continue;
    SCOPED_TRACE(example);
    if (const std::string archive = "CameraSettingsArchive"; Holds(example, archive)) {
      example = Replaced(example, ElementOf(example, archive), ElementOf(ExampleDocument(), archive));
    }
    std::string document = examples.front();  // which sends channel 1 of the device "camera", as a point
    if (Holds(example, "RLCamera")) document = WithContent(document, "DataType", "6D");
    // Rows of the previous device would otherwise satisfy the wait below at once.
    client.rows.clear();
    ASSERT_NO_FATAL_FAILURE(client.Measure(With(document, example), {0})) << tarn.GetOutput();
    // Only the newest row counts, so rows with another status may come before it.
    client.PollUntil([&] { return !client.rows[0].empty() && client.rows[0].back().at(0).status == 0; });
    // Stopping, disarming and unregistering leave the client ready to measure the next example
    // with the same group 0.
    ASSERT_EQ(client.ResultOf(client.run.QueueInputStop(&client)), 0);
    ASSERT_EQ(client.ResultOf(client.run.QueueInputDisarm(&client)), 0);
    ASSERT_EQ(client.run.UnregisterCycleHandler(0, &client), 0);
    ++tried;
  }
  // Without this, a page in which no example is found would pass.
  EXPECT_GE(tried, 2);
}

TEST_F(DocumentsPage, ItsOtherExamplesAddUpToAMeasurementThatAProbeCommands) {
  peers::ProbeService probe("WPX-1234");
  for (const ZStopwatch watch; !probe.Join(); SleepMilliseconds(100)) ASSERT_LT(watch.GetElapsedMilliseconds(), 30000);
  WaitForHardware("WPX-1234");

  std::string document = examples.front();
  for (const std::string& example : examples) {
    if (example.starts_with("<InputDevice") || Holds(example, "<!--begin_")) continue;
    // The examples are merged one by one onto the first, and the document is initialised after
    // each, so a refusal names the example that caused it.
    if (example != examples.front()) document = With(document, example);
    ASSERT_EQ(client.Initialise(document), 0) << example << tarn.GetOutput();
    probe.Send(peers::ProbeService::Lifetick);
  }

  ASSERT_NO_FATAL_FAILURE(client.Measure(document, {0, 1}));
  ASSERT_EQ(client.run.RegisterFeedbackMessageHandler(0, &client), 0);
  ASSERT_EQ(client.run.SubscribeToFeedbackChannel(0), 0);
  client.PollUntil([&] { return !client.feedback.empty(); });
  EXPECT_EQ(client.feedback.at(0), "0 ten more");
  client.WaitForRows(5);
  EXPECT_EQ(client.rows[0].at(4).at(0).point, (peers::Point{4, 0, -120}));
  // Group 1 must be empty up to here, which shows that its row below comes from the button.
  EXPECT_TRUE(client.rows[1].empty());

  probe.SendButton(0, peers::ProbeService::ShortPressed);
  client.WaitForRows(1, 1);
  EXPECT_EQ(client.rows[1].at(0).at(0).status, 0);
  EXPECT_EQ(client.rows[1].at(0).at(0).point[2], -120);
  // Skips other commands until the expected one arrives. An empty answer fails the test, so the
  // loop cannot run on without input.
  for (std::string command; !Holds(command, "2000 for 100");) ASSERT_NE(command = probe.Receive(), "");
}

TEST_F(DocumentsPage, RefusalsComeBackMarkedAsItShows) {
  int tried = 0;
  for (const std::string& example : examples) {
    if (!Holds(example, "<!--begin_")) continue;
    // The example is sent without its marks, and the answer must carry them where the page shows
    // them.
    EXPECT_NE(client.Initialise(With(examples.front(), WithoutFaultMarks(example))), 0);
    EXPECT_EQ(WithoutBlanks(client.document), WithoutBlanks(With(examples.front(), example)));
    ++tried;
  }
  EXPECT_GE(tried, 2);
}

TEST_F(DocumentsPage, ItsTableHasTheFunctionsOfTheServerWithTheirOperandsAndResults) {
  // Comparing whole maps works both ways: a function missing from the page fails as well as one
  // missing from the server.
  EXPECT_EQ(ReadFunctionTable(), ReadDescribedFunctions(Describe()));
}
