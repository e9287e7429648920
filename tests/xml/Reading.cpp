/*
 * Pins down what Document::Parse accepts and how a Cursor reads the result. A successful Parse
 * keeps the text byte for byte; a failed one leaves an empty document and a message with the place
 * where it can name one. Cursors then search forward within a level and return names, decoded text
 * and attributes. Numbers are taken from text in two ways: ToInteger and ToNumber are lenient,
 * ParseInteger and ParseNumber want the whole text to be a number.
 */
#include <gtest/gtest.h>

#include <climits>
#include <string>
#include <vector>

#include "xml/Document.h"

namespace xml {
namespace {

TEST(Reading, EveryByteComesOutAsItCameIn) {
  const std::string texts[] = {
      "<a/>",
      "\xEF\xBB\xBF<?xml version='1.0'?>\r\n<!DOCTYPE a>\n<!-- > < & -->\n<a  x = 'y\"'\n/>\n\n",
      "<SerialNumber>7</SerialNumber><ProtocolVersion>2</ProtocolVersion>",
      "<a>\r\n\t<b k=\"\xA7\xFF\">\xA7&amp;&#65;\r\n </b >text<![CDATA[<&]]]>]]><?do it?></a\n>",
      std::string("<a>\0</a>", 8),
  };
  for (const std::string& text : texts) {
    Document document;
    ASSERT_TRUE(document.Parse(text)) << document.Error();
    EXPECT_EQ(document.Markup(), text);
  }
}

TEST(Reading, RefusesWhatIsNotWellFormedAndSaysWhere) {
  const struct {
    const char *text, *error;
  } cases[] = {
      {"", "the text holds no element"},
      {"<!-- only a remark -->", "the text holds no element"},
      {"<a>\n<b></a>", "line 2, column 4: </a> stands inside <b>"},
      {"<a>\n <b>\n", "line 3, column 1: the text ends inside <b>"},
      {"<a/></a>", "line 1, column 5: </a> ends nothing"},
      {"<a/> more", "line 1, column 6: text outside of all elements"},
      {"settings", "line 1, column 1: text outside of all elements"},
      {"<a x=1/>", "line 1, column 4: the tag is not well-formed here"},
      {"<a x=\"1/>", "line 1, column 4: the tag is not well-formed here"},
      {"<a x='1'y='2'/>", "line 1, column 9: the tag is not well-formed here"},
      {"<a x='<'/>", "line 1, column 7: an attribute holds <"},
      {"<a", "line 1, column 3: the tag is not well-formed here"},
      {"<1a/>", "line 1, column 1: no name follows <"},
      {"<a><!-- </a>", "line 1, column 4: a comment is not ended"},
      {"<a><![CDATA[ </a>", "line 1, column 4: a CDATA section is not ended"},
      {"<a>x & y</a>", "line 1, column 6: & begins no known character"},
      {"<a>&#0;</a>", "line 1, column 4: & begins no known character"},
      {"<a>&file;</a>", "line 1, column 4: & begins no known character"},
      {"<!DOCTYPE a [<!ENTITY file SYSTEM 'file:///etc/passwd'>]><a>&file;</a>",
       "line 1, column 1: a document type with declarations is not accepted"},
  };
  // Positions count from 1 and point to where the faulty piece begins. In <a x=1/> that is the
  // attribute name in column 4, not the unquoted value. An unclosed element is reported at the end
  // of the text instead.
  for (const auto& [text, error] : cases) {
    Document document;
    // Gives the document some content first, to show that a failed Parse does not leave the old
    // content behind.
    ASSERT_TRUE(document.Parse("<old/>"));
    EXPECT_FALSE(document.Parse(text)) << text;
    EXPECT_EQ(document.Error(), error) << text;
    EXPECT_EQ(document.Markup(), "");
  }
}

TEST(Reading, BoundsDepth) {
  const auto nested = [](int depth) {
    std::string text;
    for (int i = 0; i < depth; ++i) text += "<a>";
    for (int i = 0; i < depth; ++i) text += "</a>";
    return text;
  };
  Document document;
  EXPECT_TRUE(document.Parse(nested(Document::maxDepth)));
  EXPECT_FALSE(document.Parse(nested(Document::maxDepth + 1)));
  // Far beyond the limit, so that a parser which recursed to the end before checking would run out
  // of stack.
  EXPECT_FALSE(document.Parse(nested(1000000)));

  // Nor does a text that is put in somewhere make the whole too deep.
  ASSERT_TRUE(document.Parse("<a><b/></a>"));
  Cursor inside = document.Top();
  ASSERT_TRUE(inside.Find("a") && inside.Enter());
  // The added text alone is just within the limit, but inside <a> it would reach one level too
  // many.
  EXPECT_FALSE(inside.AddMarkup(nested(Document::maxDepth)));
  EXPECT_EQ(document.Markup(), "<a><b/></a>");

  // What can be written can be read back.
  document.Clear();
  Cursor deep = document.Top();
  int depth = 0;
  while (deep.Add("a") && deep.Enter()) ++depth;
  EXPECT_EQ(depth, Document::maxDepth);
  // Also proves that it was Add that failed in the end. Had it succeeded and only Enter failed,
  // the markup would be one level too deep to parse.
  EXPECT_TRUE(document.Parse(document.Markup()));
}

TEST(Reading, SearchesForwardAndStaysWhereNothingIsFound) {
  Document document;
  ASSERT_TRUE(document.Parse("<Priority><Start>1</Start><Arm>2</Arm><Stop> +3 ms</Stop><Arm>4</Arm></Priority>"));
  Cursor priority = document.Top();
  EXPECT_FALSE(priority.Find("priority"));
  ASSERT_TRUE(priority.Find("Priority"));
  Cursor inside = priority.Inside();
  // INT_MAX stands for a variable that was not written, since none of the elements holds it.
  std::int32_t arm = INT_MAX, start = INT_MAX, stop = INT_MAX;
  EXPECT_TRUE(inside.Read("Arm", arm));
  // Start lies before the Arm just found, and searches do not turn back. The failed Read leaves
  // both the variable and the place alone, so Stop is still found next.
  EXPECT_FALSE(inside.Read("Start", start));
  EXPECT_TRUE(inside.Read("Stop", stop));
  EXPECT_EQ(arm, 2);
  EXPECT_EQ(start, INT_MAX);
  // Read is lenient about what surrounds the number: " +3 ms" gives 3.
  EXPECT_EQ(stop, 3);

  const Cursor remembered = inside;
  EXPECT_TRUE(inside.Next());
  EXPECT_FALSE(inside.Next());
  // A Next that fails stays on the last element.
  EXPECT_EQ(inside.Text(), "4");
  inside = remembered;
  EXPECT_EQ(inside.Name(), "Stop");
  // Rewinding is the way to reach elements that were already passed.
  EXPECT_TRUE(inside.Rewind().Find("Start"));
  EXPECT_FALSE(inside.Inside().Next());

  EXPECT_TRUE(inside.Leave());
  EXPECT_EQ(inside.Name(), "Priority");
  EXPECT_FALSE(inside.Leave());
}

TEST(Reading, GivesCharacterDataAndAttributesDecoded) {
  Document document;
  ASSERT_TRUE(document.Parse(
      "<a x='&lt;&apos;\xA7' y=\"\">\n&#xA7;&#8364;&amp;lt;<!-- no --><![CDATA[&lt;]]>\n</a><b> <c/>5</b>"));
  Cursor top = document.Top();
  ASSERT_TRUE(top.Next());
  // References are decoded once: &amp;lt; gives &lt; and not <. CDATA is taken literally, comments
  // vanish, &#xA7; becomes the single byte A7, and &#8364; becomes three bytes of UTF-8.
  EXPECT_EQ(top.Text(), "\n\xA7\xE2\x82\xAC&lt;&lt;\n");
  EXPECT_EQ(top.Attribute("x"), "<'\xA7");
  EXPECT_EQ(top.Attribute("y"), "");
  // A missing attribute reads the same as an empty one, so callers cannot tell them apart this
  // way.
  EXPECT_EQ(top.Attribute("z"), "");
  EXPECT_EQ(top.Markup().substr(0, 3), "<a ");
  ASSERT_TRUE(top.Next());
  EXPECT_EQ(top.Text(), "") << "an element that holds elements has no text";
}

TEST(Reading, TakesTheNumberAtTheFront) {
  const struct {
    const char* text;
    std::int64_t integer;
    double number;
  } cases[] = {{"12abc", 12, 12},
               {" \r\n-7", -7, -7},
               {"+5", 5, 5},
               {"+-5", 0, 0},
               {"", 0, 0},
               {"abc", 0, 0},
               {"2.5e1;", 2, 25},
               {"1e-400", 1, 0},
               {"4294967295", 4294967295, 4294967295.0},
               {"-99999999999999999999", INT64_MIN, -1e20}};
  // Reading stops at the first character that does not fit, and without any digits the result is
  // 0. The integer reader ends at the point, so "2.5e1;" is 2 there but 25 as a number. Integers
  // out of range are clamped to the nearest limit.
  for (const auto& [text, integer, number] : cases) {
    EXPECT_EQ(ToInteger(text), integer) << text;
    EXPECT_DOUBLE_EQ(ToNumber(text), number) << text;
  }
}

TEST(Reading, TakesNothingButANumber) {
  const struct {
    const char* text;
    std::optional<std::int32_t> integer;
    std::optional<double> number;
  } cases[] = {{"\r\n +12.0 ", 12, 12},
               {"-2147483648", INT32_MIN, -2147483648.0},
               {"2147483648", {}, 2147483648.0},
               {"4.9", {}, 4.9},
               {"4,9", {}, {}},
               {"5 s", {}, {}},
               {" ", {}, {}},
               {"+-5", {}, {}},
               {"inf", {}, INFINITY}};
  // Blanks around the number are allowed, a unit or a decimal comma is not. An integer may be
  // written as 12.0 but not as 4.9, and 2147483648 gives nothing because it is one more than 32
  // bits hold.
  for (const auto& [text, integer, number] : cases) {
    EXPECT_EQ(ParseInteger<std::int32_t>(text), integer) << text;
    EXPECT_EQ(ParseNumber(text), number) << text;
  }
}

}  // namespace
}  // namespace xml
