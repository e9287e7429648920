/*
 * Sends initialisation documents, broken and good, to a core built by CoreRig and checks the
 * state, the fault codes and the text that comes back with marker comments around what is wrong.
 * The helpers write the expected markers and bring the returned text to one plain form, so that
 * the two can be compared as strings. The later tests go on to repeated initialisation, an older
 * namespace and the documents in which the core describes itself. Each rig is local to its test,
 * so nothing passes from one test to another.
 */
#include "acquisition/CoreRig.h"

namespace {

const std::string otherSections = "<Output/><Control/><Feedback/>";
// Has to stay below otherSections, as objects at namespace scope are initialised in the order of
// their definition within a file.
const std::string emptySections = "<Input/>" + otherSections;

std::string Offending(const std::string& element) {
  return "<!--begin_offending_input-->" + element + "<!--end_offending_input-->";
}
std::string Missing(const std::string& element) {
  return "<!--begin_missing_input-->" + element + "<!--end_missing_input-->";
}

// Line ends, and the two ways to write an empty element, are nobody's business.
std::string Plain(std::string text) {
  // Line ends go first, so that a start tag and an end tag on neighbouring lines stand side by
  // side for the search below. Blanks stay.
  std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
  // Each round shortens one empty element. With the name A, the five characters from the closing
  // bracket of the start tag to the end of the end tag (1 + 4) are replaced by the two of the
  // short form.
  for (std::size_t end; (end = text.find("></")) != std::string::npos;) {
    const std::size_t begin = text.rfind('<', end);
    // The name ends at the first blank or bracket, so attributes do not become part of it.
    const std::string name = text.substr(begin + 1, text.find_first_of(" >", begin) - begin - 1);
    // An end tag with another name closes an outer element. The search begins at the front again
    // each time and would find this same place for ever, so the loop ends here.
    if (text.compare(end + 3, name.size() + 1, name + ">") != 0) break;
    text.replace(end, name.size() + 4, "/>");
  }
  return text;
}

// The code that says what was wrong, from "100006:100208".
std::string FirstCode(const std::string& codes) { return codes.substr(codes.rfind(':') + 1); }

}  // namespace

// InitialiseActivate's caller gets 0 even for a broken document: the failure shows only in the
// state, the codes and the marked text. Each case runs on a new rig and on one that is already
// initialised, since most faults have a different code there.
TEST(Documents, ComeBackMarkedWhereTheyAreWrong) {
  struct Case {
    const char* code;  // of a first initialisation
    const char* codeFromReady;
    // The returned text is compared after Plain, so it is written here without line ends and with
    // empty elements in their short form.
    std::string sent, returned;
  };
  // The device lacks its id attribute; it is expected back as offending, with an id added.
  const std::string wrongId = "<Input><InputDevice><Identity>A</Identity><Settings/></InputDevice></Input>";
  // Only the first fault is marked. With Input and Output alone, for example, Feedback is absent
  // as well as Control, yet only Control gets a marker, at the place where it was expected.
  const Case cases[] = {
      {"100207", "100413", "", ""},
      {"100207", "100413", "<Initialisation>", "<Initialisation>"},
      {"100208", "100414", "<Configuration/>", Missing("<Initialisation/>") + "<Configuration/>"},
      {"100233", "100433", "<Initialisation><Input/></Initialisation>", Missing(InitialisationDocument("<Input/>"))},
      {"100233", "100433", "<Initialisation xmlns=\"a\"/>", Offending("<Initialisation xmlns=\"a\"/>")},
      {"100209", "100415", InitialisationDocument("<Input/><Output/>"),
       InitialisationDocument("<Input/>" + Missing("<Control/>") + "<Output/>")},
      {"100210", "100416", InitialisationDocument("<Output/><Input/>"),
       InitialisationDocument(Offending("<Output/>") + "<Input/>")},
      {"100211", "100417", InitialisationDocument(wrongId + otherSections),
       InitialisationDocument("<Input>" +
                              Offending("<InputDevice id=\"\"><Identity>A</Identity><Settings/></InputDevice>") +
                              "</Input>" + otherSections)},
      {"100219", "100425", InitialisationDocument(emptySections + "<Engine><A/></Engine>"),
       InitialisationDocument(emptySections + "<Engine>" + Missing("<Path/>") + "<A/></Engine>")},
      {"100220", "100426", InitialisationDocument(emptySections + "<Engine><Path>Buffered</Path></Engine>"),
       InitialisationDocument(emptySections + "<Engine>" + Offending("<Path>Buffered</Path>") + "</Engine>")},
      {"108010", "108010", InitialisationDocument(emptySections + "<Engine><Path>buffered</Path><A/></Engine>"),
       InitialisationDocument(emptySections + "<Engine><Path>buffered</Path>" + Offending("<A/>") + "</Engine>")},
  };
  for (const Case& one : cases) {
    for (const bool fromReady : {false, true}) {
      CoreRig rig;
      if (fromReady) rig.Initialise();
      EXPECT_EQ(rig.Initialise(one.sent), 0);
      EXPECT_EQ(Plain(rig.document), one.returned);
      EXPECT_EQ(rig.core.GetStateName(), "ERROR") << one.sent;
      EXPECT_EQ(FirstCode(rig.faultCodes), fromReady ? one.codeFromReady : one.code) << one.sent;

      // The devices are as they were before, or free.
      EXPECT_EQ(rig.core.Resume(), 0);
      EXPECT_EQ(rig.Initialise(), 0);
      EXPECT_EQ(rig.core.GetStateName(), "READY") << one.sent;
    }
  }
}

// Without what its engines were to compute, a measurement would run and deliver nothing.
TEST(Documents, ACoreWithoutEnginesDoesNotResumeToReady) {
  CoreRig rig;
  rig.Initialise();
  // This cannot be read as a document at all, so the engines of the first initialisation remain
  // and Resume can lead back to READY.
  rig.Initialise("no document");
  rig.core.Resume();
  EXPECT_EQ(rig.core.GetStateName(), "READY") << "the old one still holds";
  // This one can be read but lacks its Input section. After it the former engines no longer count,
  // and Resume gets only as far as IDLE.
  rig.Initialise(InitialisationDocument("<Output/>"));
  rig.core.Resume();
  EXPECT_EQ(rig.core.GetStateName(), "IDLE");
}

TEST(Documents, GiveADeviceThatHasFailedANewStart) {
  CoreRig rig;
  rig.Initialise();
  rig.outputs[1]->GoBy(SimpleState::Error);  // is not critical
  // Shows that the failed output has not taken the core out of READY, without which the second
  // initialisation would start from another state.
  ASSERT_EQ(rig.core.GetStateName(), "READY");
  rig.Initialise();
  EXPECT_EQ(rig.core.GetStateName(), "READY");
  // The core was READY with the failed device too, so only the device itself can show that it was
  // started again.
  EXPECT_EQ(rig.outputs[1]->GetStateName(), "RUNNING");
}

TEST(Documents, AreReadWithTheNamespaceOfOlderClients) {
  CoreRig rig;
  // The root is written out here to carry the former namespace. Other and EventMapping after the
  // engine must not count as offending elements.
  rig.Initialise(std::string("<Initialisation xmlns=\"") + formerInitialisationNamespace + "\">" + emptySections +
                 "<Engine><Path>buffered</Path></Engine><Other/><EventMapping/></Initialisation>");
  EXPECT_EQ(rig.core.GetStateName(), "READY");
}

TEST(Documents, TellWhatTheServerHolds) {
  CoreRig rig;
  rig.Initialise();
  std::string text;
  ASSERT_EQ(rig.core.Enumerate(text), 0);
  xml::Document document;
  ASSERT_TRUE(document.Parse(text));
  xml::Cursor root = document.Top();
  ASSERT_TRUE(root.Find("Enumeration"));
  EXPECT_EQ(root.Attribute("xmlns"), enumerationNamespace);
  xml::Cursor part = root.Inside();
  for (const std::string name : {"Input", "Output", "Control", "Feedback"}) {
    // Next goes from section to section, so the loop checks their order as well as their presence.
    ASSERT_TRUE(part.Next());
    EXPECT_EQ(part.Name(), name);
    xml::Cursor devices = part.Inside();
    ASSERT_TRUE(devices.Find(name + "Device"));
    std::string state;
    xml::Cursor device = devices.Inside();
    EXPECT_TRUE(device.Read("DeviceState", state));
    // After an initialisation the input devices only stand ready, while those of the other three
    // kinds are already running.
    EXPECT_EQ(state, name == "Input" ? "READY" : "RUNNING");
  }

  ASSERT_EQ(rig.core.Describe(text), 0);
  EXPECT_TRUE(text.starts_with("<?xml version=\"1.0\" encoding=\"UTF-8\"?>"));
  ASSERT_TRUE(document.Parse(text));
  // The second Parse has given the document new content, so the cursors are taken from it afresh.
  root = document.Top();
  ASSERT_TRUE(root.Find("Description"));
  part = root.Inside();
  std::string application;
  // Reading Application first leaves the cursor where the next step yields Core.
  EXPECT_TRUE(part.Read("Application", application));
  EXPECT_EQ(application, "Tarn for tests");
  for (const char* name : {"Core", "Input", "Output", "Control", "Feedback", "Engine"}) {
    EXPECT_TRUE(part.Next());
    EXPECT_EQ(part.Name(), name);
  }
}

TEST(Documents, TheCoreDrawsItselfForItsDevelopers) {
  CoreRig rig;
  rig.Initialise();
  xml::Document document;
  xml::Cursor top = document.Top();
  // Dump writes below the element it is given, so the test has to make that element first.
  top.Add("m_theCore");
  EXPECT_EQ(rig.core.Dump(top), 0);
  xml::Cursor inside = top.Inside();
  std::map<std::string, std::string> texts;
  for (const char* name :
       {"Application", "SoftwareVersion", "SoftwareBuildDate", "SoftwareBuildTime", "ZSystemStateSource",
        "m_theCalibrationLibrary", "m_theEngineFunctionLibrary", "m_theActionQueue", "m_theInputInterface",
        "m_theOutputInterface", "m_theControlInterface", "m_theFeedbackInterface", "m_engineList", "m_currentState",
        "m_previousState", "m_stateList", "m_initialisationXML", "ZCoreEventNotifier"}) {
    // A member that is added, dropped or moved in the dump fails here, because names are compared
    // in order.
    EXPECT_TRUE(inside.Next());
    EXPECT_EQ(inside.Name(), name);
    texts[name] = inside.Text();
  }
  EXPECT_EQ(texts["m_currentState"], "CORESTATE_READY");
  // The core keeps the document in the form in which it handed it back.
  EXPECT_EQ(texts["m_initialisationXML"], rig.document);
}
