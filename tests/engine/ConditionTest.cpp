/*
 * Reads conditions written as markup and computes them over a short sequence of points. Read wraps
 * the markup in a root element and returns the code of ReadCondition. The first test calls the
 * resulting expression on the sequence and compares numbers, with NaN for an unknown result; the
 * second expects a certain code for each faulty text. Small helpers write the markup of the
 * elements.
 */
#include "engine/Condition.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {

// Each kind of fault has a code of its own, so a test can tell which one was reported.
constexpr ClientDocument::Codes codes{.failed = 1,
                                      .missingElement = 2,
                                      .invalidElement = 3,
                                      .invalidContent = 4,
                                      .missingAttribute = 5,
                                      .invalidAttribute = 6,
                                      .duplicateId = 7};

// The document is destroyed on return, while the tests use the condition afterwards, so the
// condition must not depend on it.
int Read(const std::string& markup, ZConditionExpression& condition) {
  xml::Document document;
  EXPECT_TRUE(document.Parse("<Condition>" + markup + "</Condition>")) << markup;
  xml::Cursor top = document.Top();
  top.Next();
  xml::Cursor inside = top.Inside();
  return ReadCondition(ClientDocument(codes, nullptr), inside, condition);
}

// Either operand may be empty or hold several elements, which the tests use for too few and too
// many operands.
std::string Two(const std::string& name, const std::string& a, const std::string& b) {
  return "<" + name + ">" + a + b + "</" + name + ">";
}
std::string Const(const std::string& value) { return "<Const value=\"" + value + "\"/>"; }
std::string At(const std::string& name, const std::string& index, const std::string& rest = {}) {
  return "<" + name + " index=\"" + index + "\" " + rest + "/>";
}

TEST(Condition, IsComputedFromRecentItems) {
  // The newest first: the points are 5, 13 and 3 from the origin.
  ZTimeSequence::InitialValues values;
  for (const char* text :
       {"value = [3; 4; 0]; quality = 0.5; status = 0;", "value = [0; 5; 12]; quality = 2; status = 200;",
        "value = [3; 0; 0]; quality = 1; status = 7;"}) {
    values.push_back(CreateValue(ZValueType::Point, -1));
    ASSERT_EQ(values.back()->ReadFrom(text, -1), 0);
  }
  ZConstantTimeSequence sequence(values);
  sequence.Get(0)->SetTimestamp(-17);  // the 17th cycle before 2^32, while a document's own values are not counted

  constexpr double unknown = std::numeric_limits<double>::quiet_NaN();
  // Only the indices 0 to 2 exist, so this operand is unknown wherever it is used.
  const std::string outside = At("Value", "99");
  // An unknown operand makes a Sum unknown, but Greater and Equal give 0, even for two unknowns.
  // And and Or still decide when the other operand is enough: And with 0 is 0, Or with 1 is 1. A
  // negative number counts as true, and a third operand of Or has no effect. A range that runs
  // backwards or past the last item is unknown. As for time stamps, -17 is read as 4294967279,
  // which leaves 9 for modulus 10, while item 2 keeps its negative number; a modulus of 0 changes
  // nothing.
  const struct {
    std::string markup;
    double result;
  } cases[] = {{Const(" -2.5e1 "), -25},
               {At("Value", "0"), 5},
               {At("Value", "3"), unknown},
               {At("Value", "-1"), unknown},
               {At("Quality", "1"), 2},
               {At("Status", "1"), 200},
               {At("Timestamp", "0"), 4294967279},
               {At("Timestamp", "0", "modulus=\"0\""), 4294967279},
               {At("Timestamp", "0", "modulus=\"10\""), 9},
               {At("Timestamp", "2", "modulus=\"10\""), -3},
               {At("Timestamp", "0", "modulus=\"-1\""), 0},
               {"<Min from=\"0\" to=\"2\"/>", 3},
               {"<Max from=\"0\" to=\"2\"/>", 13},
               {"<Max from=\"2\" to=\"1\"/>", unknown},
               {"<Min from=\"0\" to=\"2147483647\"/>", unknown},
               {Two("Sum", At("Value", "0"), Const("1")), 6},
               {Two("Sum", outside, Const("1")), unknown},
               {Two("Greater", Const("2"), Const("1")), 1},
               {Two("Greater", outside, Const("1")), 0},
               {Two("Equal", Const("1"), Const("1.0")), 1},
               {Two("Equal", outside, outside), 0},
               {Two("And", Const("0"), outside), 0},
               {Two("And", Const("2"), outside), unknown},
               {Two("And", Const("2"), Const("-1")), 1},
               {Two("Or", outside, Const("1")), 1},
               {Two("Or", outside, Const("0")), unknown},
               {Two("Or", Const("0"), Const("0")), 0},
               {Two("Or", Const("0"), Const("0") + Const("1")), 0}};
  for (const auto& [markup, result] : cases) {
    ZConditionExpression condition;
    ASSERT_EQ(Read(markup, condition), 0) << markup;
    const double found = condition(sequence);
    // NaN is not equal to itself, so an unknown result needs its own comparison.
    EXPECT_TRUE(found == result || (std::isnan(found) && std::isnan(result))) << markup << " gives " << found;
  }
}

TEST(Condition, IsRefusedWhenSomethingIsMissingOrNoNumber) {
  // A missing operand and an unknown element in its place have different codes. Numbers need a
  // point, not a comma, and a modulus must be whole. In the last case the backslash is an ordinary
  // character of the attribute, which is then no number.
  const std::pair<std::string, int> cases[] = {{"", codes.missingElement},
                                               {Two("And", Const("1"), ""), codes.missingElement},
                                               {Two("And", Const("1"), "<Not/>"), codes.invalidElement},
                                               {"<Value/>", codes.missingAttribute},
                                               {"<Min from=\"1\"/>", codes.missingAttribute},
                                               {Const("4,9"), codes.invalidAttribute},
                                               {At("Value", "x"), codes.invalidAttribute},
                                               {At("Timestamp", "0", "modulus=\"1.5\""), codes.invalidAttribute},
                                               {"<Min from=\"1\" to=\"2 \\\"/>", codes.invalidAttribute}};
  for (const auto& [markup, code] : cases) {
    ZConditionExpression condition;
    EXPECT_EQ(Read(markup, condition), code) << markup;
  }
}

}  // namespace
