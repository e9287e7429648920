/*
 * Turns the XML description of a condition into a callable that computes a number from a time
 * sequence. The element's name picks a row from one of two tables: a term reads its attributes and
 * becomes a leaf, an operator reads two child elements by recursion and combines their results.
 * What was parsed is kept in the callable, so evaluating a condition does not need the document.
 * An unknown value travels through the evaluation as NaN, and each operator decides what to make
 * of it.
 */
#include "engine/Condition.h"

#include <array>
#include <cmath>
#include <limits>

#include "foundation/Raise.h"
#include "xml/Numbers.h"

namespace {

constexpr double unknown = std::numeric_limits<double>::quiet_NaN(), infinity = std::numeric_limits<double>::infinity();

using Reading = double (*)(const ZValue&);

double ValueOf(const ZValue& value) { return value.GetValue(); }
double QualityOf(const ZValue& value) { return value.GetQuality(); }
double StatusOf(const ZValue& value) { return value.GetStatus(); }

// A failed lookup is dismissed here and not passed on as a code. The pointer starts as null, which
// callers take for a missing item and turn into NaN.
const ZValue* ItemOf(const ZTimeSequence& sequence, int index) {
  const ZValue* item = nullptr;
  if (int code = sequence.GetValueItem(index, item)) Dismiss(code, &sequence);
  return item;
}

double Read(const ZTimeSequence& sequence, int index, Reading reading) {
  const ZValue* item = ItemOf(sequence, index);
  return item ? reading(*item) : unknown;
}

// Time stamps count cycles, and look negative after 2^31 of them. The values that a document gives are not counted: the
// one at index i has the stamp -(i + 1), or a higher one once newer values have moved it back.
std::int64_t CountOf(const ZValue& item, int index) {
  const std::int64_t timestamp = item.GetTimestamp();
  // The sum needs 64 bits. At index 0 a stamp of -5 is below -1 and becomes 4294967291, while -1
  // itself stays as it is.
  return timestamp < -(index + 1) ? timestamp + (std::int64_t{1} << 32) : timestamp;
}

// A modulus of 0 stands for none.
double Timestamp(const ZTimeSequence& sequence, int index, int modulus) {
  const ZValue* item = ItemOf(sequence, index);
  if (!item) return unknown;
  const std::int64_t count = CountOf(*item, index);
  // The remainder takes the sign of the count: -3 with a modulus of 2 gives -1.
  return static_cast<double>(modulus ? count % modulus : count);
}

// `sign` is 1 for the smallest value, -1 for the largest.
double Extreme(const ZTimeSequence& sequence, int from, int to, double sign) {
  double least = infinity;
  // The index has 64 bits so that it can pass `to` even when that is the largest int.
  for (std::int64_t index = from; index <= to; ++index) {
    const ZValue* item = ItemOf(sequence, static_cast<int>(index));
    if (!item) return unknown;
    // For the largest of 3 and 7 the loop keeps -3, then -7, and the end turns that back into 7. A
    // NaN fails the comparison and is passed over. An empty range leaves infinity, which is
    // answered as unknown.
    if (sign * item->GetValue() < least) least = sign * item->GetValue();
  }
  return least == infinity ? unknown : sign * least;
}

// A 0 settles the result even when the other operand is unknown: 0 with NaN gives 0, but 1 with
// NaN gives NaN.
double And(double a, double b) { return a == 0 || b == 0 ? 0 : std::isnan(a) || std::isnan(b) ? unknown : 1; }
// NaN differs from 0 in C++, so it would count as true without the second test.
bool IsTrue(double a) { return a != 0 && !std::isnan(a); }
double Or(double a, double b) { return IsTrue(a) || IsTrue(b) ? 1 : std::isnan(a) || std::isnan(b) ? unknown : 0; }

struct Term {
  const char* element;
  std::array<const char*, 2> attributes;                     // those that must be there
  ZConditionExpression (*make)(const xml::Cursor& element);  // none when an attribute is no number
};

std::optional<int> Number(const xml::Cursor& element, const char* attribute) {
  return xml::ParseInteger<int>(element.Attribute(attribute));
}

template <Reading reading>
ZConditionExpression MakeReading(const xml::Cursor& element) {
  const auto index = Number(element, "index");
  if (!index) return {};
  return [index = *index](const ZTimeSequence& s) { return Read(s, index, reading); };
}

template <int sign>
ZConditionExpression MakeExtreme(const xml::Cursor& element) {
  const auto from = Number(element, "from"), to = Number(element, "to");
  if (!from || !to) return {};
  return [from = *from, to = *to](const ZTimeSequence& s) { return Extreme(s, from, to, sign); };
}

ZConditionExpression MakeConst(const xml::Cursor& element) {
  const auto value = xml::ParseNumber(element.Attribute("value"));
  if (!value) return {};
  return [value = *value](const ZTimeSequence&) { return value; };
}

ZConditionExpression MakeTimestamp(const xml::Cursor& element) {
  const auto index = Number(element, "index");
  // An absent modulus becomes an optional that holds 0, so `!modulus` below is true only for text
  // that is no number.
  const auto modulus = element.Attribute("modulus").empty() ? 0 : Number(element, "modulus");
  if (!index || !modulus) return {};
  return [index = *index, modulus = *modulus](const ZTimeSequence& s) { return Timestamp(s, index, modulus); };
}

constexpr Term terms[] = {{"Const", {"value"}, MakeConst},
                          {"Value", {"index"}, MakeReading<ValueOf>},
                          {"Quality", {"index"}, MakeReading<QualityOf>},
                          {"Status", {"index"}, MakeReading<StatusOf>},
                          {"Timestamp", {"index"}, MakeTimestamp},
                          {"Min", {"from", "to"}, MakeExtreme<1>},
                          {"Max", {"from", "to"}, MakeExtreme<-1>}};

// A comparison with NaN is false, so Greater and Equal answer 0 for an unknown operand, whereas
// Sum passes the NaN on.
constexpr struct {
  const char* element;
  double (*combine)(double a, double b);
} operators[] = {{"Greater", [](double a, double b) -> double { return a > b; }},
                 {"Equal", [](double a, double b) -> double { return a == b; }},
                 {"Sum", [](double a, double b) { return a + b; }},
                 {"And", And},
                 {"Or", Or}};

}  // namespace

int ReadCondition(const ClientDocument& document, xml::Cursor& inside, ZConditionExpression& condition) {
  if (!inside.Next()) {
    inside.AddMissing("ConditionExpression");
    return document.Refuse(document.codes.missingElement);
  }
  const std::string name = inside.Name();
  for (const Term& term : terms) {
    if (name != term.element) continue;
    for (const char* attribute : term.attributes) {
      std::string value;
      // A term with one attribute leaves the second place null.
      if (!attribute) continue;
      if (int code = document.ReadAttribute(inside, attribute, value)) return code;
    }
    condition = term.make(inside);
    return condition ? 0 : document.Refuse(inside, document.codes.invalidAttribute);
  }
  for (const auto& [element, combine] : operators) {
    if (name != element) continue;
    xml::Cursor operands = inside.Inside();
    ZConditionExpression first, second;
    if (int code = ReadCondition(document, operands, first)) return code;
    // The first call has moved `operands` onto the first child, so this one reads the next.
    if (int code = ReadCondition(document, operands, second)) return code;
    condition = [combine = combine, first = std::move(first),
                 second = std::move(second)](const ZTimeSequence& sequence) {
      const double a = first(sequence), b = second(sequence);
      return combine(a, b);
    };
    return 0;
  }
  return document.Refuse(inside, document.codes.invalidElement);
}
