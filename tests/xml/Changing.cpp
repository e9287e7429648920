/*
 * Pins down what changes made through a Cursor do to the text of its Document. Top gives a cursor
 * on the outermost level, Enter, Leave and Inside change the level, and Add, Insert, Replace,
 * Remove and the setters edit at the cursor's place. Copies of a cursor keep places of their own
 * but edit the same document, whose Markup then shows the result. The cases cover layout,
 * untouched surroundings, remarks around wrong or missing input, escaping, cursors whose element
 * is gone, and searches in long lists.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <random>
#include <string>
#include <vector>

#include "xml/Document.h"

namespace xml {
namespace {

TEST(Changing, WritesOneElementALine) {
  Document document;
  Cursor top = document.Top();
  ASSERT_TRUE(top.Add("Archive"));
  EXPECT_EQ(document.Markup(), "<Archive/>\r\n");
  top.SetAttribute("version", "2.0");
  Cursor values = top.Inside();
  values.Add("Gain", 5);
  values.Add("Lens", "a < b && \"c\"");
  values.SetAttribute("type", "'<\">'");
  values.SetAttribute("ref", 12);
  // Setting an attribute again replaces its value in place, so type still comes before ref.
  values.SetAttribute("type", "T");
  values.Add("Empty");
  // Insert puts the new element in front of the current one and moves onto it. That is why List
  // precedes Empty and Enter leads into List.
  values.Insert("List");
  values.Enter();
  values.Add("cell0", -4);
  values.Leave();
  // A rewound cursor stands on no element, and Add then appends at the end of the level.
  values.Rewind().Add("Last");
  EXPECT_EQ(document.Markup(),
            "<Archive version=\"2.0\">\r\n"
            "<Gain>5</Gain>\r\n"
            "<Lens type=\"T\" ref=\"12\">a &lt; b &amp;&amp; \"c\"</Lens>\r\n"
            "<List>\r\n<cell0>-4</cell0>\r\n</List>\r\n"
            "<Empty/>\r\n"
            "<Last/>\r\n"
            "</Archive>\r\n");
  EXPECT_FALSE(values.Add("two words"));
  EXPECT_FALSE(values.SetAttribute("a=b", "c"));
}

TEST(Changing, TouchesNothingElse) {
  // The odd blanks, the single quotes and the lone byte A7 are deliberate: a writer that rebuilt
  // the text from a tree would normalise them and fail here.
  const std::string before = "<In  a='1' >\n  <One k = 'v' >1</One >\n  <Two/>  <!-- \xA7 -->\n</In>";
  const struct {
    const char* name;
    std::function<void(Cursor)> change;
    const char* after;
  } cases[] = {
      {"attribute kept in place", [](Cursor c) { c.SetAttribute("k", "w"); },
       "<In  a='1' >\n  <One k = 'w' >1</One >\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"attribute added", [](Cursor c) { c.SetAttribute("l", "'"); },
       "<In  a='1' >\n  <One k = 'v' l=\"&apos;\" >1</One >\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"text", [](Cursor c) { c.SetText("2"); },
       "<In  a='1' >\n  <One k = 'v' >2</One >\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"no text", [](Cursor c) { c.SetText({}); }, "<In  a='1' >\n  <One k = 'v' />\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"added", [](Cursor c) { c.Add("New"); },
       "<In  a='1' >\n  <One k = 'v' >1</One >\n<New/>\r\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"replaced", [](Cursor c) { c.Replace("One", "2"); },
       "<In  a='1' >\n  <One>2</One>\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"replaced by markup", [](Cursor c) { c.ReplaceMarkup("<!--x--><X><Y/></X>\r\n"); },
       "<In  a='1' >\n  <!--x--><X><Y/></X>\n  <Two/>  <!-- \xA7 -->\n</In>"},
      {"removed", [](Cursor c) { c.Remove(); }, "<In  a='1' >\n    <Two/>  <!-- \xA7 -->\n</In>"},
      {"bad markup refused",
       [](Cursor c) { EXPECT_FALSE(c.ReplaceMarkup("<X>") || c.AddMarkup("x") || c.InsertMarkup("<")); },
       before.c_str()},
  };
  // Line breaks need care when editing these cases. An added element goes behind the line break
  // that follows its predecessor, a removed one takes its line break along but leaves its
  // indentation, and a line break at the end of replacing markup is dropped.
  for (const auto& [name, change, after] : cases) {
    Document document;
    ASSERT_TRUE(document.Parse(before));
    Cursor one = document.Top();
    ASSERT_TRUE(one.Find("In") && one.Enter() && one.Find("One"));
    change(one);
    EXPECT_EQ(document.Markup(), after) << name;
    // The result must also be well-formed, not merely equal to the expected text.
    EXPECT_TRUE(document.Parse(document.Markup())) << name;
  }
}

TEST(Changing, MarksTheSendersOwnText) {
  const struct {
    const char* name;
    std::function<void(Cursor)> mark;
    const char* after;
  } cases[] = {
      {"wrong element", [](Cursor c) { c.Find("Path"), c.MarkOffending(); },
       "<Engine>\n  <!--begin_offending_input--><Path>Buffered</Path><!--end_offending_input-->\n</Engine>"},
      {"missing attribute", [](Cursor c) { c.Find("Path"), c.MarkMissingAttribute("id"); },
       "<Engine>\n  <!--begin_offending_input--><Path id=\"\">Buffered</Path><!--end_offending_input-->\n</Engine>"},
      {"missing at the start", [](Cursor c) { c.InsertMissing("Id"); },
       "<Engine>\n<!--begin_missing_input--><Id/><!--end_missing_input-->\r\n  <Path>Buffered</Path>\n</Engine>"},
      {"missing after the last found, twice", [](Cursor c) { c.Find("Path"), c.AddMissing("A"), c.AddMissing("B"); },
       "<Engine>\n  <Path>Buffered</Path>\n<!--begin_missing_input--><A/><!--end_missing_input-->\r\n"
       "<!--begin_missing_input--><B/><!--end_missing_input-->\r\n</Engine>"},
      {"missing root", [](Cursor c) { c.Leave(), c.InsertMissing("Initialisation"); },
       "<!--begin_missing_input--><Initialisation/><!--end_missing_input-->\r\n"
       "<Engine>\n  <Path>Buffered</Path>\n</Engine>"},
  };
  // The marks are comments, so the sender's text stays readable as XML. AddMissing moves onto what
  // it added, which puts B behind A when it is called twice. InsertMissing on a cursor that has
  // found nothing yet writes at the start of the level.
  for (const auto& [name, mark, after] : cases) {
    Document document;
    ASSERT_TRUE(document.Parse("<Engine>\n  <Path>Buffered</Path>\n</Engine>"));
    Cursor engine = document.Top();
    ASSERT_TRUE(engine.Find("Engine") && engine.Enter());
    mark(engine);
    EXPECT_EQ(document.Markup(), after) << name;
  }
}

TEST(Changing, KeepsAnXmlDeclarationFirst) {
  Document document;
  // XML allows a declaration only at the very start of a text, so an insertion at the front has to
  // go behind it.
  ASSERT_TRUE(document.Parse("<?xml version=\"1.0\"?><Other/>"));
  Cursor top = document.Top();
  top.InsertMissing("Input");
  EXPECT_EQ(document.Markup(),
            "<?xml version=\"1.0\"?><!--begin_missing_input--><Input/><!--end_missing_input-->\r\n<Other/>");
}

TEST(Changing, CarriesAnyTextAsCharacterDataOrCData) {
  Document document;
  Cursor top = document.Top();
  // The sequence ]]> would end a CDATA section early, so text that contains it cannot be written
  // there as it is.
  for (const std::string text : {"", "]]>", "a]]>]]>b", "<Input>\r\n&amp;\xA7</Input>"}) {
    top.Add("T", text);
    EXPECT_EQ(top.Text(), text);
    top.SetCData(text);
    EXPECT_EQ(top.Text(), text);
    // The elements pile up in one document, so each copy also reads back the texts of earlier
    // rounds.
    Document copy;
    ASSERT_TRUE(copy.Parse(document.Markup())) << copy.Error();
    EXPECT_EQ(copy.Markup(), document.Markup());
  }
}

// Texts come from devices and clients. Every reader must still understand the rest of the document.
TEST(Changing, WritesAnyTextSoThatTheDocumentStaysWellFormed) {
  const struct {
    // Where a case leaves out read, the text must come back unchanged.
    std::string text, written, read = text;
  } cases[] = {
      {std::string("a\0b\x01\x1F", 5), "a?b??", "a?b??"},
      {"\t\r\n\x7F", "\t\r\n\x7F"},
      {"\xC3\xA9 \xE2\x82\xAC \xF0\x9F\x93\xB7", "\xC3\xA9 \xE2\x82\xAC \xF0\x9F\x93\xB7"},
      {"5 \xA7\xA7<", "5 &#167;&#167;&lt;"},  // one byte for a character
      {"\xC3", "&#195;"},
      {"\xC0\x80", "&#192;&#128;"},            // too long for its character,
      {"\xED\xA0\x80", "&#237;&#160;&#128;"},  // half a character,
      {"\xEF\xBF\xBF", "&#239;&#191;&#191;"},  // and those that no text has
      {"\xF4\x90\x80\x80", "&#244;&#144;&#128;&#128;"},
  };
  // Control characters that XML forbids become question marks and are lost for good. Bytes that do
  // not form valid UTF-8 are written as one reference each, such as &#167; for A7, and turn into
  // the same single bytes on reading.
  for (const auto& [text, written, read] : cases) {
    Document document;
    Cursor top = document.Top();
    top.Add("T", text);
    top.SetAttribute("a", text);
    EXPECT_EQ(document.Markup(), "<T a=\"" + written + "\">" + written + "</T>\r\n");
    EXPECT_EQ(top.Text(), read);
    EXPECT_EQ(top.Attribute("a"), read);
    top.SetCData(text);
    EXPECT_EQ(top.Text(), read);
  }
}

TEST(Changing, ACursorOutlivesWhatItStoodOn) {
  Document document;
  ASSERT_TRUE(document.Parse("<a><b><c/></b><d/></a>"));
  Cursor a = document.Top();
  ASSERT_TRUE(a.Find("a") && a.Enter() && a.Find("b"));
  // One cursor stands on b and the other inside it, so removing b must invalidate both.
  Cursor onB = a, inB = a.Inside();
  a.Remove();
  a.Add("new");  // takes the place in memory of what was removed
  EXPECT_FALSE(onB);
  EXPECT_EQ(onB.Text(), "");
  EXPECT_FALSE(inB.Next() || inB.Leave() || inB.Add("x") || inB.AddMarkup("<x/>"));

  // Cursors follow the content when a document is moved: the cursor a still finds d afterwards.
  const Document moved = std::move(document);
  EXPECT_TRUE(a.Rewind().Find("d"));
  EXPECT_FALSE(Cursor().Next() || Cursor().Add("x") || Cursor().Enter());
}

// Long lists are searched through an index. It must find what a plain walk finds, whatever was changed in between.
TEST(Changing, FindsTheFirstOfEachNameInLongLists) {
  Document document;
  Cursor top = document.Top();
  // Mirrors the elements of the document in order, as the plain model that the searches are
  // checked against.
  std::vector<std::string> names;
  // The fixed seed makes a failure repeatable.
  std::mt19937 random(7);
  // Draws from 0 to count - 1, so count must not be 0.
  const auto any = [&](std::size_t count) { return std::uniform_int_distribution<std::size_t>(0, count - 1)(random); };
  for (int step = 0; step < 3000; ++step) {
    const std::string name = "n" + std::to_string(any(150));
    const std::string wanted = "n" + std::to_string(any(150));
    // This rewinds top as well, which makes top.Add in case 0 append at the end.
    Cursor at = top.Rewind();
    const std::size_t place = names.empty() ? 0 : any(names.size());
    if (!names.empty()) {
      // A rewound cursor needs place + 1 steps to stand on the element with index place.
      for (std::size_t i = 0; i <= place; ++i) ASSERT_TRUE(at.Next());
    }
    const auto here = names.begin() + static_cast<std::ptrdiff_t>(place);
    // Below 100 elements the list only grows. After that, appending, inserting, adding, replacing
    // and removing are equally likely.
    switch (names.size() < 100 ? 0 : any(5)) {
      case 0: top.Add(name), names.push_back(name); break;
      case 1: at.Insert(name), names.insert(here, name); break;
      case 2: at.Add(name), names.insert(here + 1, name); break;
      case 3: at.Replace(name), *here = name; break;
      default: at.Remove(), names.erase(here);
    }
    // Must be looked up after the change, which may have invalidated earlier iterators. With 150
    // possible names, duplicates are common, and the first one counts.
    const auto expected = std::find(names.begin(), names.end(), wanted);
    Cursor found = document.Top();
    ASSERT_EQ(found.Find(wanted), expected != names.end());
    if (!found) continue;
    std::ptrdiff_t behind = 0;
    while (found.Next()) ++behind;
    // A cursor does not tell its index, so the elements behind it are counted. A hit at index 2 of
    // 5 must leave 2 behind.
    ASSERT_EQ(names.end() - expected - 1, behind);
  }
}

}  // namespace
}  // namespace xml
